/*
 * Checks particle effects, their start colours, mesh emitters and trails. Effects start by
 * themselves once they are on an active node, so most tests only add one, let time pass and
 * compare the number of living particles. Small tolerances allow for a particle more or less at
 * the edge of a step.
 */
namespace Purlpaws.Tests;

public class ParticleTests : EngineTest
{
    static Particles Show(ParticleSettings settings, Node? parent = null) =>
        new Node("effect", parent).Add(new Particles(settings));

    /// <summary>
    /// A rate of 60 means about one particle a step, and with half a second to live about 30 exist
    /// at a time.
    /// </summary>
    static readonly ParticleSettings spring = new() { Duration = 1, Rate = 60, Lifetime = 0.5f, Speed = 100 };

    [Fact]
    public void An_effect_emits_for_its_duration_and_is_over_with_its_last_particle()
    {
        var effect = Show(spring);
        Play(0.5);
        Assert.Equal(30, effect.Count, 1.5);
        // At 1.1 seconds emission is over, but particles born shortly before 1 live until about
        // 1.5. Switching the node off and on then starts the effect afresh.
        Play(0.6);
        Assert.False(effect.IsEmitting);
        Assert.True(effect.IsRunning());
        Play(0.5);
        Assert.False(effect.IsRunning());

        effect.Node.Active = false;
        effect.Node.Active = true;
        GameLoop.Step(3);
        Assert.True(effect.IsEmitting);
        Assert.InRange(effect.Count, 2, 4);
    }

    [Theory]
    [InlineData(0, 1, 5)]
    [InlineData(0.5, 1, 5)]
    [InlineData(1, 1, 5)]
    [InlineData(0, 3, 15)]
    [InlineData(1, 3, 15)]
    public void Each_burst_comes_once_a_round(float at, int rounds, int expected)
    {
        // With a lifetime of 100 nothing dies, so the count is everything ever emitted.
        var effect = Show(new() { Duration = 1, Loops = rounds > 1, Lifetime = 100, Bursts = [new Burst(at, 5)] });
        // Three rounds stop at 2.949 for a burst at 0, before a fourth comes at 3. A burst at 1
        // falls on the end of the round, so that case runs to 3.049 to include the third.
        Play(rounds == 1 ? 2 : rounds - 0.001 + (at == 1 ? 0.05 : -0.05));
        Assert.Equal(expected, effect.Count);
    }

    [Fact]
    public void Effects_below_play_stop_and_clear_with_it_on_request()
    {
        // This effect emits nothing itself, so whatever it reports as running comes from the one
        // below.
        var above = Show(spring with { Rate = 0, Duration = 0 });
        var below = Show(spring with { Loops = true }, new Node("inner", above.Node));
        Play(0.5);
        Assert.False(above.IsRunning(withChildren: false));
        Assert.True(above.IsRunning());

        above.Stop(withChildren: false);
        Assert.True(below.IsEmitting);
        // Stopping ends only the emission. Living particles keep the effect running until Clear
        // removes them.
        above.Stop();
        Assert.False(below.IsEmitting);
        Assert.True(above.IsRunning());
        above.Clear();
        Assert.False(above.IsRunning());
        above.Play();
        Assert.True(below.IsEmitting);
    }

    [Fact]
    public void Speed_rate_and_the_time_scale_can_change_while_it_runs()
    {
        var effect = Show(spring with { Loops = true, Lifetime = 100 });
        // Twice the speed at a rate of 30 gives 60 particles in one second.
        effect.SimulationSpeed = 2;
        effect.Rate = 30;
        Play(1);
        Assert.Equal(60, effect.Count, 1.5);
        Time.Scale = 0;
        Play(1);
        Assert.Equal(60, effect.Count, 1.5);
    }

    static readonly Color red = new(1, 0, 0), blue = new(0, 0, 1), half = new(1, 1, 1, 0.5f);

    /// <summary>
    /// Each row holds a start colour, then the upper and the lower colour expected after
    /// recolouring with red and blue. Of two plain colours the upper one takes the first argument,
    /// of two gradients the lower one does.
    /// </summary>
    public static TheoryData<StartColor, Color, Color> Modes => new()
    {
        { half, red with { A = 0.5f }, red with { A = 0.5f } },
        { StartColor.Over(new Gradient(Color.White, half)), red, red },
        { StartColor.Between(lower: half, upper: Color.White), red, blue with { A = 0.5f } },
        { StartColor.Between(lower: new Gradient(half), upper: new Gradient(Color.White)), blue,
            red with { A = 0.5f } },
        { StartColor.AnyOf(half), half, half },
    };

    [Theory]
    [MemberData(nameof(Modes))]
    public void Recolouring_keeps_every_alpha_and_leaves_random_alone(StartColor color, Color upper, Color lower)
    {
        var changed = color.Recolored(red, blue);
        Assert.Equal((color.Mode, upper, lower), (changed.Mode, changed.Upper.At(0), changed.Lower.At(0)));
    }

    [Fact]
    public void Particles_are_born_all_over_a_mesh_and_only_there()
    {
        // Two triangles far apart, one three times as large.
        Vector2[] vertices = [new(0, 0), new(10, 0), new(0, 10), new(100, 0), new(130, 0), new(100, 10)];
        var shape = EmitterShape.Mesh(vertices, [0, 1, 2, 3, 4, 5]);
        var random = new RandomSource(5);
        int inLarge = 0;
        for (int i = 0; i < 4000; i++)
        {
            var at = shape.Pick(random);
            bool isLarge = at.X >= 100;
            if (isLarge) inLarge++;
            // Scales both triangles to a width of 1, so a point is inside when this and the scaled
            // height add up to at most 1. With areas of 50 and 150, three quarters of 4000 draws,
            // 3000, belong to the large one.
            float along = isLarge ? (at.X - 100) / 30 : at.X / 10;
            Assert.InRange(along + at.Y / 10, 0, 1.0001f);
        }
        Assert.InRange(inLarge, 2850, 3150);
    }

    [Fact]
    public void A_trail_shows_the_way_of_the_last_moments()
    {
        var runner = new Node("yarn");
        var trail = runner.Add(new TrailRenderer { Seconds = 0.5f, StartWidth = 10 });
        // The runner covers 600 in a second and the trail keeps half a second, so it should reach
        // from about 300 to 600, with some room for its width.
        for (int i = 0; i < 60; i++)
        {
            runner.Position += new Vector2(10, 0);
            GameLoop.Step();
        }
        Assert.InRange(trail.Bounds.Left, 270, 300);
        Assert.InRange(trail.Bounds.Right, 600, 620);
    }
}
