/*
 * Checks the weighted draws, the shuffles and the saved states of the random source. Some results
 * are exact, such as a weight of zero never being drawn; others are shares of many draws, held
 * between bounds. The constructor seeds the shared source so that these shares don't vary between
 * runs.
 */
namespace Purlpaws.Tests;

public class ChanceTests : GameTest
{
    sealed class Mood(float weight, bool enabled = true) : IWeightable
    {
        public float Weight { get; set; } = weight;
        public float DefaultWeight { get; } = weight;
        public bool Enabled { get; private set; } = enabled;

        public void Enable() => Enabled = true;
        public void Disable() => Enabled = false;
    }

    public ChanceTests() => RandomSource.Shared.Seed(5);

    [Fact]
    public void A_remembered_moment_brings_the_same_draws_again()
    {
        var random = new Random(17);
        random.Range(0, 100);
        random.SaveState("before the throw");
        var draws = Draw();
        // Loading goes back to the state after the first draw, so the same three numbers follow. A
        // name that was never saved throws.
        random.LoadState("before the throw");
        Assert.Equal(draws, Draw());
        Assert.Throws<KeyNotFoundException>(() => random.LoadState("never"));

        List<int> Draw() => [random.Range(0, 100), random.Range(0, 100), random.Range(0, 100)];
    }

    [Fact]
    public void The_heavier_comes_more_often()
    {
        var moods = new[] { new Mood(1), new Mood(0), new Mood(3) };
        var counts = new int[3];
        // The weights add up to 4, so the first mood is due about 4000 * 1 / 4 = 1000 times.
        for (int i = 0; i < 4000; i++)
            counts[Array.IndexOf(moods, moods.GetRandomElementWithPropotion(noRepeats: false))]++;

        Assert.Equal(0, counts[1]);
        Assert.InRange(counts[0], 900, 1100);

        // The weight comes first and the value second, so 20 can't be drawn. An empty table gives
        // the default value, 0.
        var table = new WeightedArray<int>(new(1, 10), new(0, 20), new(3, 30));
        var drawn = Enumerable.Range(0, 400).Select(_ => table.Next()).ToHashSet();
        Assert.Equal([10, 30], drawn.Order());
        Assert.Equal(0, new WeightedArray<int>().Next());
    }

    [Fact]
    public void Without_repeats_none_comes_twice_in_a_row_unless_it_is_alone()
    {
        // The second mood has nine tenths of the weight and would often repeat itself if the draw
        // allowed it. The disabled one doesn't count as a choice, so below, the only enabled mood
        // has to repeat.
        var moods = new[] { new Mood(1), new Mood(9), new Mood(0, enabled: false) };
        Mood? last = null;
        for (int i = 0; i < 50; i++)
        {
            var mood = moods.GetRandomElementWithPropotion(noRepeats: true);
            Assert.NotSame(last, mood);
            last = mood;
        }

        var alone = new[] { new Mood(1), new Mood(0, enabled: false) };
        for (int i = 0; i < 3; i++) Assert.Same(alone[0], alone.GetRandomElementWithPropotion(noRepeats: true));
    }

    [Fact]
    public void Shuffling_loses_nothing()
    {
        var list = Enumerable.Range(0, 20).ToList();
        list.Shuffle();
        Assert.NotEqual(Enumerable.Range(0, 20), list);
        Assert.Equal(Enumerable.Range(0, 20), list.Order());

        // Also what has no weight stays in the list.
        int[] prizes = [5, 0, 3, 0, 2];
        prizes.ShuffleWeighted(prize => prize);
        Assert.Equal([0, 0, 2, 3, 5], prizes.Order());
        // The two prizes of weight 0 end up behind all the others.
        Assert.Equal([0, 0], prizes[3..]);
    }

    sealed record Prize(string Name, int Weight) : IWeighted;

    [Fact]
    public void The_heavier_tends_to_come_first_and_the_weightless_last()
    {
        Prize[] prizes = [new("air", 0), new("button", 1), new("bird", 9)];
        int birdsFirst = 0;
        for (int i = 0; i < 1000; i++)
        {
            var shuffled = prizes.WeightedShuffle();
            Assert.Equal(3, shuffled.Distinct().Count());
            Assert.Equal("air", shuffled[2].Name);
            if (shuffled[0].Name == "bird") birdsFirst++;
        }
        // The bird comes first in 9 / (1 + 9) of the shuffles, about 900 of 1000. The air has no
        // weight and is always last.
        Assert.InRange(birdsFirst, 850, 950);
    }
}
