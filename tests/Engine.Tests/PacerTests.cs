/*
 * Checks that the pacer turns the times of pictures into 60 game steps a second, whatever the
 * monitor's rate. Times count in seconds from 0 and are shaken by a seeded random source, so runs
 * repeat exactly.
 */
namespace Purlpaws.Tests;

public class PacerTests
{
    /// <summary>The steps of each picture, on a monitor whose pictures come a little early or late.</summary>
    static List<int> Steps(double picturesPerSecond, double seconds, double tremble = 0.001)
    {
        var random = new RandomSource(1);
        var pacer = new Pacer();
        var steps = new List<int>();
        for (int picture = 1; picture <= seconds * picturesPerSecond; picture++)
            steps.Add(pacer.StepsAt(picture / picturesPerSecond + random.Range(-1f, 1f) * tremble));
        return steps;
    }

    [Theory]
    [InlineData(30)]
    [InlineData(59.94)]
    [InlineData(60)]
    [InlineData(60.05)]
    [InlineData(75)]
    [InlineData(144)]
    public void The_game_runs_as_fast_on_every_monitor(double pictures) =>
        Assert.Equal(6000, Steps(pictures, 100).Sum(), 2d);

    /// <summary>
    /// At 59.94 there are 5994 pictures for 6000 steps, so about six must show two steps. Anything
    /// much above that would be visible stutter.
    /// </summary>
    [Theory]
    [InlineData(59.94)]
    [InlineData(60)]
    [InlineData(60.05)]
    public void A_monitor_of_about_the_same_pace_shows_every_step_once(double pictures) =>
        Assert.InRange(Steps(pictures, 100).Count(steps => steps != 1), 0, 8);

    [Fact]
    public void After_a_halt_the_game_goes_on_instead_of_racing()
    {
        var pacer = new Pacer();
        Assert.Equal(1, pacer.StepsAt(1 / 60.0));
        // An hour's gap yields four steps and the rest is dropped: a millisecond later nothing is
        // owed.
        Assert.Equal(4, pacer.StepsAt(3600));
        Assert.Equal(0, pacer.StepsAt(3600.001));
        Assert.Equal(1, pacer.StepsAt(3600.017));
    }
}
