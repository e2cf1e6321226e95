/*
 * Checks the random source, the curve and the float comparison on plain values, without an engine
 * behind them. Random tests use fixed seeds, so a run gives the same draws each time and the
 * tolerances can't fail by chance.
 */
namespace Purlpaws.Tests;

public class NumberTests
{
    [Fact]
    public void The_same_draws_follow_from_a_seed_or_a_state_put_back()
    {
        var source = new RandomSource(5);
        var other = new RandomSource(6);
        float first = source.Next();
        ulong state = source.State;
        var draws = Draws(source);
        Draws(other);
        source.State = state;
        Assert.Equal(draws, Draws(source));
        // Seeding again must act like a new source with that seed, whatever was drawn before.
        source.Seed(5);
        Assert.Equal(first, source.Next());
        Assert.NotEqual(draws, Draws(other));

        static int[] Draws(RandomSource source) => Enumerable.Range(0, 20).Select(_ => source.Range(0, 1000)).ToArray();
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(-1, 1)]
    [InlineData(5, 5)]
    [InlineData(int.MinValue, int.MaxValue)]
    public void Whole_numbers_come_evenly_and_never_reach_the_end(int min, int max)
    {
        var source = new RandomSource(1);
        var draws = Enumerable.Range(0, 3000).Select(_ => source.Range(min, max)).ToArray();
        Assert.All(draws, draw => Assert.True(draw >= min && (draw < max || min == max)));
        // The middle is worked out in long and double because the widest range, 4294967295,
        // overflows an int. Half of 3000 draws should fall below it, give or take 150.
        int below = draws.Count(draw => draw < (long)min + ((long)max - min) / 2d);
        if (max - (long)min == 3)
            Assert.All(draws.CountBy(draw => draw), count => Assert.InRange(count.Value, 900, 1100));
        else if (min != max) Assert.InRange(below, 1350, 1650);
    }

    [Fact]
    public void Fractions_never_reach_one_even_after_rounding()
    {
        var source = new RandomSource(1);
        // Floats near a million lie 0.0625 apart, so a fraction close to 1 would round up to the
        // excluded end.
        var draws = Enumerable.Range(0, 100_000).Select(_ => source.Range(1_000_000f, 1_000_001f)).ToArray();
        Assert.True(draws.Max() < 1_000_001f);
        Assert.Equal(1_000_000f, draws.Min());
        Assert.Equal(0.5, draws.Select(draw => (double)draw - 1_000_000).Average(), 0.05);
    }

    [Theory]
    [InlineData(-1, 2)]
    [InlineData(0, 2)]
    [InlineData(1, 3)]
    [InlineData(2, 4)]
    [InlineData(2.5f, 2.25f)]
    [InlineData(3, 0)]
    [InlineData(9, 0)]
    public void A_curve_runs_smoothly_through_its_keys_and_stays_outside(float time, float value)
    {
        // The keys are given out of order on purpose. Each holds time, value and the slopes in and
        // out: at 2.5 the middle of 4 and 0 is 2, and the slopes -3 and -5 add (-3 + 5) / 8, which
        // gives 2.25. Outside the keys the nearest value holds.
        var curve = new Curve(new(2, 4, 0, -3), new(0, 2), new(3, 0, -5, 0));
        Assert.Equal(value, curve.At(time), 0.00001);
    }

    /// <summary>
    /// The allowed gap grows with the numbers: 0.5 is little at a million, yet 1e-7 is too much
    /// next to 0. Only a tiny fixed gap, such as 1e-44, passes there.
    /// </summary>
    [Theory]
    [InlineData(1, 1.0000005f, true)]
    [InlineData(1, 1.000002f, false)]
    [InlineData(1e6f, 1e6f + 0.5f, true)]
    [InlineData(0, 1e-44f, true)]
    [InlineData(0, 1e-7f, false)]
    [InlineData(0, 0, true)]
    public void Floats_are_about_equal_by_their_size(float a, float b, bool equal) =>
        Assert.Equal(equal, Floats.AboutEqual(a, b));
}
