/*
 * Checks gestures, skippable waits, the arc tween, waiting on conditions and the timer text. Time
 * passes only through GameLoop.Step and Play, so the tests can count frames of a sixtieth of a
 * second and say exactly when something is due.
 */
namespace Purlpaws.Tests;

public class GestureTests : GameTest
{
    [Theory]
    [InlineData(0, 0.4f)]
    [InlineData(100, 0.4f)]
    [InlineData(800, 0.775f)]
    [InlineData(3000, 1.15f)]
    public void A_swap_is_as_brisk_as_the_last_moments_of_the_swipe(float unitsPerSecond, float expected)
    {
        var detector = new SwipeSpeedDetector(5, 0.4f, 1.15f);
        // The far start makes a huge first jump. It must drop out of the five latest samples, or
        // even a resting finger would count as fast.
        detector.StartTracking(new Vector2(-5000, 0));
        for (int i = 0; i < 6; i++)
        {
            GameLoop.Step();
            detector.UpdateTracking(new Vector2(i * unitsPerSecond / 60, 0));
        }

        // At 800 units per second the result lies halfway between the limits: (0.4 + 1.15) / 2 =
        // 0.775. Slower and faster swipes stop at the limits.
        Assert.Equal(expected, detector.GetSwipeSpeed(), 0.001f);
        // Reading the speed also forgets the track, so a second read gives the minimum.
        Assert.Equal(0.4f, detector.GetSwipeSpeed());
    }

    [Fact]
    public void A_tap_cuts_waits_short_until_the_next_reset()
    {
        var skip = new Node("Skip").Add(new CancelOnClick());
        var first = skip.Token;
        var wait = new WaitForSecondsCts(100, first);
        GameLoop.Step();
        Assert.False(wait.IsDone);

        Input.FeedPress(true, default);
        GameLoop.Step();
        Assert.True(wait.IsDone);

        skip.Reset();
        GameLoop.Step();
        // Reset hands out a new token and does not revive the old one, so waits already cut short
        // stay finished.
        Assert.True(first.IsCancellationRequested);
        Assert.False(skip.Token.IsCancellationRequested);
    }

    [Fact]
    public void An_arc_to_the_right_bends_upwards()
    {
        var node = new Node("Coin");
        // The height is a share of the distance: 0.5 * 200 = 100. With linear easing, sixty steps
        // fill the one second.
        node.DOParabola(new Vector2(200, 0), 0.5f, 1).WithEase(Ease.Linear);
        float highest = 0;
        for (int i = 0; i < 60; i++)
        {
            GameLoop.Step();
            highest = Math.Max(highest, node.Position.Y);
        }
        Assert.Equal(100, highest, 1f);
        Assert.Equal(new Vector2(200, 0), node.Position);
    }

    [Fact]
    public void A_condition_has_to_hold_without_a_break()
    {
        var waiter = new Node("Waiter").Add(new PointerHandler());
        bool holds = true;
        bool? isStable = null;
        var frames = waiter.StartRoutine(Utils.WaitFor(() => holds, 3));
        var time = waiter.StartRoutine(Utils.WaitFor(() => holds, 0.5f));
        waiter.StartRoutine(Utils.StableForFrames(() => holds, 5, stable => isStable = stable));

        GameLoop.Step(2);
        holds = false;
        GameLoop.Step();
        holds = true;
        GameLoop.Step(4);
        Assert.False(frames.IsDone);
        // Unlike WaitFor, which starts counting again, StableForFrames gives up and reports false.
        Assert.False(isStable);
        GameLoop.Step();
        Assert.True(frames.IsDone);

        // Since the break five frames have passed, about 0.08 seconds, so this makes 0.48 of the
        // 0.5 needed. Had the time before the break counted, it would be 0.53 and done.
        Play(0.4);
        Assert.False(time.IsDone);
        Play(0.1);
        Assert.True(time.IsDone);
    }

    /// <summary>
    /// A started second counts in full, so 59.01 becomes 60 and is shown as a minute. Minutes go on
    /// past 60, as there are no hours.
    /// </summary>
    [Theory]
    [InlineData(0, "00:00")]
    [InlineData(59.01f, "01:00")]
    [InlineData(75.2f, "01:16")]
    [InlineData(6000, "100:00")]
    public void The_time_left_is_rounded_up(float seconds, string expected) =>
        Assert.Equal(expected, Utils.ToTimerFormat(seconds));
}
