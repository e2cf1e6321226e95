/*
 * Follows the mouse of the bonus mode through its routines: Intro, a run to a cell, and the exit.
 * Each routine is started on the mouse and driven by stepping the game loop, and position and
 * rotation are checked between steps.
 */
namespace Purlpaws.Tests.Match3;

public class BonusModeMouseTests : BoardTest
{
    [Fact]
    public void The_mouse_runs_over_the_board_and_leaves_looking_to_the_side()
    {
        Start("goal score 900000 | moves 30 | colours red green blue yellow\nr g r b\ng r b y");
        var mouse = Core.Get<BonusModeMouse>()!;
        Assert.False(mouse.rootArt.Active);

        mouse.StartRoutine(mouse.Intro());
        GameLoop.Step(2);
        Assert.True(mouse.rootArt.Active);
        // The run has to begin well to the left of the first column, at least 400 units away.
        Assert.True(mouse.Node.Position.X < SlotAt(0, 0).Node.Position.X - 400);

        var cell = SlotAt(3, 1).Node.Position;
        var run = mouse.StartRoutine(mouse.MoveTo(cell, default));
        Assert.InRange(mouse.Node.Rotation, 0, 10);
        StepUntil(() => run.IsDone, seconds: 4);
        Assert.Equal(cell, mouse.Node.Position);

        var exit = mouse.StartRoutine(mouse.Outro(new int2(3, 1), default));
        StepUntil(() => exit.IsDone, seconds: 4);
        Assert.True(Vector2.Distance(mouse.outroBoardPos, mouse.Node.Position) < 0.1f);
        // A half turn may be reported as 180 or as -180, so only its size counts.
        Assert.Equal(180, MathF.Abs(mouse.Node.Rotation), 0.1f);
    }

    [Fact]
    public void A_tap_takes_it_to_its_end_at_once()
    {
        Start("goal score 900000 | moves 30 | colours red green blue yellow\nr g r b\ng r b y");
        var mouse = Core.Get<BonusModeMouse>()!;
        using var tap = new CancellationTokenSource();
        mouse.StartRoutine(mouse.Outro(tap.Token));
        GameLoop.Step(3);
        // The exit is only three frames old here. Cancelling must put the mouse exactly on its
        // last position, without the tolerance of 0.1 that the uncut run gets.
        tap.Cancel();
        GameLoop.Step(3);
        Assert.Equal(mouse.outroBoardPos, mouse.Node.Position);
    }
}
