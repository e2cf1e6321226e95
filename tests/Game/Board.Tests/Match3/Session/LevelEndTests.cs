/*
 * Plays short levels to their end and checks which session events are raised and in what order, or
 * what is counted as left over. Most tests start through StartAndListen, which hooks the shared
 * event list to the bus only once the level is running. A swap then spends a move, and the list is
 * compared after enough game time has been stepped through.
 */
namespace Purlpaws.Tests.Match3;

public class LevelEndTests : BoardTest
{
    /// <summary>
    /// Rows are written from the top, so the first one is y = 2. Swapping (0, 2) down puts its red
    /// beside those at (1, 1) and (2, 1), which makes a match of three.
    /// </summary>
    const string Cells = """
        r g b g
        g r r b
        b g g r
        colours yellow purple pink lemon darkblue

        """;

    readonly List<string> events = new();

    void StartAndListen(string settings)
    {
        Start(Cells + settings);
        var bus = Core.Get<SessionEventBus>()!;
        bus.onTargetReached += () => events.Add("reached");
        bus.onNoMoreMoves += () => events.Add("no more");
        bus.onGameEnd += () => events.Add("end");
        bus.onWin += () => events.Add("win");
        bus.onLose += () => events.Add("lose");
    }

    [Fact]
    public void The_last_move_can_still_win()
    {
        StartAndListen("goal score 60 | moves 1 | stars 5000 7000 9000");
        Swap(0, 2, Side.Bottom);
        StepUntil(static () => !Session.isPlaying, seconds: 20);
        // The match passes the goal of 60 although it spends the only move, so "no more" must be
        // absent. The final score equals the first star's 5000.
        Assert.Equal(["end", "win", "reached"], events);
        Assert.Equal(5000, Session.score);
    }

    [Fact]
    public void Bought_moves_keep_a_level_going()
    {
        StartAndListen("goal score 1000000 | moves 1");
        Swap(0, 2, Side.Bottom);
        StepUntil(() => events.Contains("no more"), seconds: 5);
        Session.OnNoMoreMovesAddMoves(5);
        Session.ChangeState(SessionAssistant.State.Field);
        Play(10);
        Assert.Equal(["no more"], events);
        Assert.Equal(5, Session.movesCount);
        Assert.True(Session.isPlaying);
    }

    [Fact]
    public void Who_buys_nothing_loses()
    {
        StartAndListen("goal score 1000000 | moves 1");
        // Added after the listener that notes "no more", so that the note comes before the "end"
        // and "lose" that GameLose causes.
        Core.Get<SessionEventBus>()!.onNoMoreMoves += Session.GameLose;
        Swap(0, 2, Side.Bottom);
        Play(20);
        Assert.Equal(["no more", "end", "lose"], events);
        Assert.Equal((false, SessionAssistant.State.None), (Session.isPlaying, Session.currentState));
    }

    [Fact]
    public void On_a_timed_level_only_the_clock_runs_out()
    {
        StartAndListen("goal score 1000000 | seconds 12");
        int moves = Session.movesCount;
        Swap(0, 2, Side.Bottom);
        Assert.Equal((moves, 1), (Session.movesCount, Session.movesDone));
        Assert.Empty(events);

        StepUntil(() => events.Contains("no more"), seconds: 15);
        Session.OnNoMoreMovesAddMoves(5);
        Session.ChangeState(SessionAssistant.State.Field);
        // The clock had run out, and the same call that buys 5 moves elsewhere gives 15 seconds
        // here. The 10 seconds played next stay within them, so a second "no more" would be wrong.
        Assert.Equal(15, Session.timeLeft);
        Play(10);
        Assert.Equal(["no more"], events);
    }

    [Fact]
    public void A_timed_level_is_won_with_no_moves_left()
    {
        StartAndListen("goal score 60 | seconds 60");
        // Null until the event comes, so a report of 0 differs from no report.
        int? told = null;
        Core.Get<SessionEventBus>()!.onMovesLeft += (count, _) => told = count;
        Swap(0, 2, Side.Bottom);
        StepUntil(static () => !Session.isPlaying, seconds: 30);
        Assert.Equal((0, 0, 0), (told, Session.analyticsMovesLeft, Session.endLevelMovesLeft));
    }

    [Fact]
    public void A_move_that_is_being_made_when_the_goal_is_reached_is_not_left_over()
    {
        StartAndListen("goal score 1000000 | moves 5");
        int? told = null;
        Core.Get<SessionEventBus>()!.onMovesLeft += (count, _) => told = count;
        // Swaps without the helper, which would wait for the board to rest. The goal has to be
        // reached while this move is under way: 5 moves less this one leaves 4.
        Chip.Swap(ChipAt(0, 2), Side.Bottom, swipeSpeed: 1);
        GameLoop.Step(2);
        Session.score = 1000000;
        StepUntil(() => told != null, seconds: 5);
        Assert.Equal(4, told);
    }

    [Fact]
    public void Moves_that_are_still_flying_in_save_a_level()
    {
        StartAndListen("goal score 1000000 | moves 1");
        Session.AddDelayedMovesCount();
        Swap(0, 2, Side.Bottom);
        Play(5);
        // The moves arrive before the hold is released; in the other order the count would be 0
        // with nothing holding the level open.
        Session.movesCount += 3;
        Session.RemoveDelayedMovesCount();
        Play(5);
        Assert.Empty(events);
    }

    [Fact]
    public void Moves_that_stay_behind_in_chips_and_boxes_are_counted()
    {
        // The chip carries 5 moves and the box 3, which makes 8, apart from the 7 that were not
        // played.
        Start("goal score 1000000 | moves 7 | colours red green blue yellow\n+5 g r b\ng r box2(+3) y\nr b g r");
        Session.Abandon();
        Assert.Equal((8, 7), (Session.analyticsExtraMovesFromChip, Session.analyticsMovesLeft));
    }
}
