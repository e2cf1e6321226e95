/*
 * Exercises the containers and caches: growth and removal in RefList, VersionCache across threads,
 * the dirty flag of CacheData, pairs without order, and the JSON form of SerializableDictionary.
 * The tests build their own objects and share no fields. Expected contents are compared whole, so
 * order, length and values count together.
 */
using System.Text.Json;

namespace Purlpaws.Tests;

public class ContainerTests : GameTest
{
    [Fact]
    public void A_ref_list_changes_its_elements_in_place_and_grows()
    {
        // Room for two has to become room for three. The raw length of 4 asserted below shows that
        // the storage doubles, while Span covers only the three elements in use.
        var list = new RefList<int>(2);
        list.AddAll([1, 2, 3]);
        list[1] += 40;
        Assert.Equal([1, 42, 3], list.Span.ToArray());
        Assert.Equal(4, list.RawArray.Length);

        // Added from the array that has to give way.
        list.Add(4);
        // Length and capacity are both 4 here, so this call reallocates while its argument still
        // refers to a slot of the old array. The 42 has to survive that.
        list.Add(in list[1]);
        Assert.Equal([1, 42, 3, 4, 42], list.Span.ToArray());
    }

    [Fact]
    public void Removing_is_quick_or_keeps_the_order()
    {
        int[] letters = [1, 2, 3, 4];
        var quick = new RefList<int>([.. letters]);
        var ordered = new RefList<int>([.. letters]);

        // The quick removal fills the gap with the last element, so 1, 2, 3, 4 becomes 1, 4, 3.
        Assert.True(quick.RemoveNotOrdered(2));
        Assert.True(ordered.Remove(2));
        Assert.Equal([1, 4, 3], quick.Span.ToArray());
        Assert.Equal([1, 3, 4], ordered.Span.ToArray());

        // Index 3 is one past the end of three elements, and 9 is not in the list. Both give
        // false, not an exception.
        Assert.False(ordered.RemoveAtOrdered(3));
        Assert.False(ordered.Remove(9));
        // Asking for five of three elements empties the list instead of failing.
        ordered.RemoveLast(5);
        Assert.Equal(0, ordered.Length);
    }

    [Fact]
    public void A_value_that_another_thread_was_working_out_does_not_outlast_its_invalidation()
    {
        int source = 1;
        using var hasRead = new ManualResetEventSlim();
        var cache = new VersionCache<int>(static () => 0, () =>
        {
            int read = source;
            hasRead.Set();
            Thread.Sleep(50);
            return read;
        });
        var other = new Thread(() => _ = cache.Value);
        other.Start();
        // Only after the other thread has read 1 may the source change. The sleep in the factory
        // then leaves time for InvalidateCache to run before the old value is returned.
        hasRead.Wait();
        source = 2;
        cache.InvalidateCache();
        other.Join();
        Assert.Equal(2, cache.Value);
    }

    [Fact]
    public void Cached_data_is_worked_out_when_it_is_dirty()
    {
        int calls = 0;
        var cache = new CacheData<int>(-2);
        cache.Init(() => ++calls);
        // Two reads with one count show that the factory ran once, and that the initial -2 was not
        // handed out.
        Assert.Equal((1, 1), (cache.Value, cache.Value));

        cache.isDirty = true;
        Assert.Equal(2, cache.Value);
    }

    [Fact]
    public void The_order_of_a_pair_doesnt_matter()
    {
        var pair = new Pair(ChipType.Bird, ChipType.HorBomb);
        Assert.Equal(new Pair(ChipType.HorBomb, ChipType.Bird), pair);
        // A set finds the swapped pair only if the hash code ignores the order as well as Equals
        // does.
        Assert.Single(new HashSet<Pair> { pair, new(ChipType.HorBomb, ChipType.Bird) });
        Assert.NotEqual(new Pair(ChipType.Bird, ChipType.Bird), pair);

        Assert.Equal(new Tuple<int, int>(1, 2), new Tuple<int, int>(2, 1));
        // With two different type arguments the places mean different things, so here the order
        // counts.
        Assert.NotEqual(
            new Tuple<ChipType, ChipColor>((ChipType)1, (ChipColor)2),
            new Tuple<ChipType, ChipColor>((ChipType)2, (ChipColor)1));
    }

    [Fact]
    public void A_map_is_stored_whatever_its_keys()
    {
        var map = new SerializableDictionary<int2, string> { [new int2(1, 2)] = "egg", [new int2(3, 4)] = "net" };
        string text = DotNetJsonParser.Serialize(map);
        Assert.Equal(map, DotNetJsonParser.Deserialize<SerializableDictionary<int2, string>>(text));
        Assert.Empty(DotNetJsonParser.Deserialize<SerializableDictionary<int, int>>("{}")!);
    }

    [Theory]
    [InlineData("""{"keys":[1],"values":[]}""")]
    [InlineData("""{"keys":[1,1],"values":[2,3]}""")]
    public void A_map_whose_lists_dont_fit_cannot_be_read(string text) =>
        Assert.Throws<JsonException>(() => DotNetJsonParser.Deserialize<SerializableDictionary<int, int>>(text));

    [Fact]
    public void Elements_can_be_replaced_while_a_value_list_is_walked_but_not_added()
    {
        var list = new ListValueView<int> { 1, 2 };
        // Setting an element leaves the enumerator valid. An Add inside the loop makes it throw
        // instead.
        foreach (int number in list) list[1] = 5;
        Assert.Equal([1, 5], list);
        Assert.Throws<InvalidOperationException>(() =>
        {
            foreach (int number in list) list.Add(number);
        });
    }
}
