/*
 * Checks the promises that the session's events make to their listeners: when they are raised, how
 * often, and what happens if a listener throws. Each test starts a level from the same cells,
 * subscribes through Bus, and then causes the event by a swap or a direct call to the session. The
 * rounding of the score is checked here too.
 */
namespace Purlpaws.Tests.Match3;

public class SessionEventTests : BoardTest
{
    const string OneMatch = """
        r g b g
        g r r b
        b g g r
        colours yellow purple pink lemon darkblue

        """;

    readonly List<string> heard = new();

    static SessionEventBus Bus => Core.Get<SessionEventBus>()!;

    [Fact]
    public void Listeners_that_throw_keep_neither_the_level_nor_other_listeners_from_the_win()
    {
        ExpectError("spilt milk");
        Start(OneMatch + "goal score 60 | moves 3");
        Bus.onChipSwapInit += Spill;
        Bus.onChipDestroy += (_, _, _) => Spill();
        Bus.onGameEnd += Spill;
        Bus.onWin += Spill;
        // Subscribed after Spill on the same event, so it is heard only if an exception doesn't
        // cut off the listeners behind it.
        Bus.onWin += () => heard.Add("win");

        Swap(0, 2, Side.Bottom);
        StepUntil(() => heard.Contains("win"), seconds: 30);
        Assert.Contains(Log, entry => entry.Text.Contains("spilt milk"));

        static void Spill() => throw new InvalidOperationException("spilt milk");
    }

    [Fact]
    public void A_swap_and_a_change_of_state_are_told_before_they_take_effect()
    {
        Start(OneMatch + "goal score 100000 | moves 3");
        Bus.onChipSwapInit += () => heard.Add($"init {Board.currentState}");
        Bus.onChipSwapAccepted += _ => heard.Add($"accepted {Session.movesCount}");
        Bus.onStateChange += (_, state) => heard.Add($"{state} {Board.currentState}");

        Swap(0, 2, Side.Bottom);
        Session.ChangeState(SessionAssistant.State.Booster);
        Session.ChangeState(SessionAssistant.State.Field);
        // The second entry still has all 3 moves, since the swap isn't paid for yet. In the last
        // two the board shows the state it is leaving: Idle before Booster, and None before Field.
        Assert.Equal(["init Idle", "accepted 3", "Booster Idle", "Field None"], heard);
    }

    [Fact]
    public void A_level_is_lost_only_once()
    {
        Start(OneMatch + "goal score 100000 | moves 3");
        Bus.onLose += () => heard.Add("lose");
        Bus.onLoseFirstTime += () => heard.Add("first time");
        Session.GameLose();
        Session.Abandon();
        Assert.Equal(["lose", "first time"], heard);
    }

    /// <summary>
    /// Both cases are needed: rounding halves up would turn 2.5 into 3, and cutting off the
    /// fraction would turn 3.5 into 3.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    public void Half_points_are_rounded_to_even(float points, int score)
    {
        Start(OneMatch + "goal score 100000 | moves 3");
        SessionAssistant.SetScore(points);
        Assert.Equal(score, Session.score);
    }
}
