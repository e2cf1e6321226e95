/*
 * Starts boards on which no swap makes a match, and follows the session as it mixes the chips. A
 * board with three chips of one colour can be repaired, while Hopeless can't unless a test steps
 * in. Those tests wait for the Shuffle state or an event count, change the chips or the score at
 * that point, and check how the level goes on.
 */
namespace Purlpaws.Tests.Match3;

public class ShuffleTests : BoardTest
{
    [Fact]
    public void A_board_without_a_move_is_mixed_until_there_is_one()
    {
        Start("""
            r g r
            b y p
            k r l
            goal score 1000 | moves 5 | colours yellow purple
            """);
        Assert.False(Session.balancer.IsAnyMoveAvailable());
        Play(4);
        Assert.True(Session.balancer.IsAnyMoveAvailable());
        // Mixing must leave a move to make, but no match that is already complete.
        Assert.False(Session.IsAnySolution());
        Assert.Equal(3, Chip.GetAll(chip => chip.color == ChipColor.Red).Count);
        Assert.All(Chip.GetAll(), chip => Assert.Equal(chip.slot!.Node.Position, chip.Node.Position));
        Assert.Equal((true, SessionAssistant.State.Field), (Session.isPlaying, Session.currentState));
    }

    /// <summary>
    /// Nine cells with nine different colours: no order of them can put three of a kind together.
    /// </summary>
    const string Hopeless = """
        r g b
        y p k
        l darkblue darkgreen
        goal score 1000 | moves 5 | colours yellow purple
        """;

    [Fact]
    public void A_board_that_cannot_be_saved_is_lost()
    {
        Start(Hopeless);
        var heard = new List<string>();
        var bus = Core.Get<SessionEventBus>()!;
        bus.onGameAboutToEnd += () => heard.Add("about to end");
        bus.onGameEnd += () => heard.Add("end");
        bus.onStateChange += (_, state) => heard.Add($"{state}");
        bus.onReshuffleFailed += () => heard.Add("failed");
        StepUntil(() => heard.Contains("failed"), seconds: 8);
        // "about to end" is missing on purpose: a failed shuffle goes straight to the end, and the
        // failure is told after the state is None.
        Assert.Equal(["Shuffle", "end", "None", "failed"], heard);
    }

    [Fact]
    public void A_board_that_the_last_repair_saves_is_played_on()
    {
        Start(Hopeless);
        StepUntil(static () => Session.currentState == SessionAssistant.State.Shuffle);
        // Each time that the chips are mixed is an event: once at the start, and 201 times to repair it.
        int last = Session.eventCount + 202;
        StepUntil(() => Session.eventCount == last, seconds: 8);
        // Red in both lower corners and in the middle cell makes a move: swapping (1, 1) down
        // completes the bottom row. It is done at the last count so that no earlier try can find
        // it.
        foreach (var cell in (int2[])[new(0, 0), new(1, 1), new(2, 0)]) ChipAt(cell.x, cell.y).color = ChipColor.Red;
        Play(2);
        Assert.Equal((true, SessionAssistant.State.Field), (Session.isPlaying, Session.currentState));
    }

    /// <summary>Chips that count for a goal can still be on their way to it.</summary>
    [Fact]
    public void A_goal_that_is_reached_meanwhile_wins()
    {
        Start(Hopeless);
        var heard = new List<string>();
        var bus = Core.Get<SessionEventBus>()!;
        bus.onWin += () => heard.Add("win");
        bus.onLose += () => heard.Add("lose");
        StepUntil(static () => Session.currentState == SessionAssistant.State.Shuffle);
        // Reaches the goal of 1000 while the chips are being mixed, when the session would
        // otherwise be heading for a loss.
        Session.score = 1000;
        StepUntil(() => heard.Count > 0, seconds: 10);
        // Gives the shuffle time to fail, so that a loss told after the win would be noticed.
        Play(10);
        Assert.Equal(["win"], heard);
        Assert.Equal((false, SessionAssistant.State.None), (Session.isPlaying, Session.currentState));
    }
}
