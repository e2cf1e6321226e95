/*
 * Checks the helpers for lists, maps and arrays on small examples, mainly for what they do with
 * order, duplicates and empty input. The tests share nothing but a comparison of words that
 * ignores case.
 */
namespace Purlpaws.Tests;

public class CollectionTests : GameTest
{
    static readonly Func<string, string, bool> sameWord = static (a, b) =>
        a.Equals(b, StringComparison.OrdinalIgnoreCase);

    [Fact]
    public void Merging_keeps_the_first_list_whole_and_takes_only_news_from_the_second()
    {
        // "B" equals "b" of the first list, and "C" equals the "c" just taken. Concat below is
        // stricter and drops repeats within the first list too.
        Assert.Equal(["a", "A", "b", "c"], Helpers.Merge(["a", "A", "b"], ["B", "c", "C"], sameWord));
        Assert.Equal(["a", "b"], new string[][] { ["a", "A"], ["b", "B", "a"] }.Concat(sameWord));
    }

    [Fact]
    public void Choices_come_in_the_order_of_the_source()
    {
        Assert.Equal(["ab", "ac", "bc"], Choices(2));
        // There is one way to choose nothing, but none to choose more than there is or less than
        // nothing.
        Assert.Equal([""], Choices(0));
        Assert.Empty(Choices(4));
        Assert.Empty(Choices(-1));

        static IEnumerable<string> Choices(int count) =>
            "abc".Combinations(count).Select(letters => string.Concat(letters));
    }

    [Fact]
    public void Elements_move_to_a_list_of_their_own_though_others_equal_them()
    {
        List<int> stock = [7, 8, 7, 9];
        int seen = 0;
        // The test is true from its third call on, so it picks by position. The second 7 moves and
        // the first one stays, which a removal by value would get wrong.
        Assert.Equal([7, 9], stock.RemoveFromListToList(_ => ++seen > 2));
        Assert.Equal([7, 8], stock);
    }

    [Fact]
    public void Of_several_with_one_key_the_last_stays_in_a_map_and_all_in_a_map_of_lists()
    {
        string[] words = ["ball", "cat", "bow"];
        Assert.Equal("b=bow&c=cat", words.ToMap(word => word[0]).ToString("&", "="));
        Assert.Equal(["ball", "bow"], words.ToListMap(word => word[0])['b']);
    }

    [Fact]
    public void The_best_is_the_last_that_beat_the_best_before()
    {
        // The second 5 doesn't beat the first, so index 2 stays. An empty array gives -1.
        Assert.Equal(2, new[] { 3, 1, 5, 5 }.FindIndex((best, next) => next > best));
        Assert.Equal(-1, Array.Empty<int>().FindIndex((_, _) => true));
    }

    [Fact]
    public void An_array_closes_the_gap_with_its_last_element()
    {
        string[] letters = ["a", "b", "c", "d"];
        // The array is passed by ref because a shorter one takes its place. "d" fills the gap of
        // "b", so the order isn't kept.
        Assert.True(Helpers.Remove(ref letters, "b"));
        Assert.False(Helpers.Remove(ref letters, "b"));
        Assert.Equal(["a", "d", "c"], letters);
    }
}
