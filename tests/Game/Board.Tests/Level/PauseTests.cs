/*
 * Checks that the menu curtain and the question before giving up stop the board through
 * Time.Scale, and that the scale is 1 again once they are closed or the level is left. The tests
 * open them with the Menu button or the back key, let time run with Play and look at the scale,
 * the verdict and the screens on show. Several act at chosen moments, while something is still
 * opening or a move has just ended, so the lengths of their waits are part of what they check.
 */
namespace Purlpaws.Tests.Screens;

/// <summary>The curtain, and the question before a level is given up.</summary>
public class PauseTests : LevelFlowTest
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so none inherits a paused or decided level
    /// from another.
    /// </summary>
    public PauseTests() => LevelWay.Enter(3);

    static CurtainMenuUI Curtain => CurtainMenuUI.Current!;

    [Fact]
    public void The_curtain_and_the_question_stop_the_board_and_let_go_of_it_again()
    {
        // Both ways to pause run one after the other in the same level, so the second also shows
        // that the first has left nothing behind.
        foreach (var pause in (Action[])[static () => Tap("Menu"), PressBack])
        {
            pause();
            Play(1);
            Assert.Equal(0, Time.Scale);
            PressBack();
            Play(1);
            Assert.Equal((1f, true), (Time.Scale, IsPlayersTurn));
        }
    }

    [Theory]
    [InlineData("Quit", SceneName.Map)]
    [InlineData("Replay", SceneName.Game)]
    public void Giving_up_is_a_loss_without_a_lose_screen(string button, string screen)
    {
        int losses = 0;
        // The session is kept before the tap, because the property may point to the next level's
        // session afterwards.
        var givenUp = Session;
        Core.Get<SessionEventBus>()!.onLose += () => losses++;
        Tap("Menu");
        Play(1);
        Tap(button);
        Tap(LevelWay.Await<QuitLevelUI>(seconds: 1).crossButtonBig);
        Play(0.3);
        Assert.Null(Nodes.First<GameLostUI>());
        // Replay leads to the same scene name, so waiting for the screen alone could be satisfied
        // by the level that is being left.
        StepUntil(() => !givenUp.IsAlive());
        AwaitScreen(screen);
        Assert.Equal((1, 1f), (losses, Time.Scale));
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.15)]
    [InlineData(0.2)]
    [InlineData(0.25)]
    public void A_level_is_given_up_only_once_the_question_can_be_read(double seconds)
    {
        PressBack();
        var place = ScreenAreaOf(LevelWay.Await<QuitLevelUI>(seconds).crossButtonBig.Node).Center;
        // What counts is when the finger came, not when it goes.
        Input.FeedPress(true, place);
        // The finger stays down for 0.3 seconds, so it is lifted later than it came, when the
        // button may already answer. The verdict must still be null.
        Play(0.3);
        Input.FeedPress(false, place);
        Play(1);
        Assert.Null(Session.Verdict);
    }

    [Fact]
    public void No_level_is_lost_behind_the_menu()
    {
        // Without moves the level would soon offer NoMoreMovesUI. The open menu holds that back
        // for ten seconds, and closing it lets the popup come.
        Session.movesCount = 0;
        Play(0.3);
        Tap("Menu");
        Play(10);
        Assert.Null(Nodes.First<NoMoreMovesUI>());

        Curtain.Back();
        LevelWay.Await<NoMoreMovesUI>();
    }

    [Fact]
    public void A_level_that_is_decided_while_the_board_slows_down_closes_the_menu()
    {
        Tap("Menu");
        Play(0.45);
        Session.GameLose();
        Play(0.8);
        Assert.Equal((1f, ECurtainMenuStatus.Closed), (Time.Scale, Curtain.MenuStatus));
    }

    [Fact]
    public void Who_asks_for_the_menu_right_after_the_winning_move_has_won()
    {
        var (one, other) = (new int2(3, 3), new int2(4, 3));
        BonusGenerator.Generate(one, ChipType.SimpleBomb);
        BonusGenerator.Generate(other, ChipType.SimpleBomb);
        AwaitTurn();
        Swipe(one, other);
        // Both waits are needed: the flag is still down right after the swipe, so waiting for its
        // fall alone could end before the move has begun.
        StepUntil(static () => Session.swaping);
        StepUntil(static () => !Session.swaping);
        LevelWay.ReachGoal();
        // The back key comes after the goal is reached but before the win screen, and must open no
        // question.
        PressBack();
        Play(2);
        Assert.Equal((null, 1f), (Nodes.First<QuitLevelUI>(), Time.Scale));
        LevelWay.Await<GameWinUI>();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Time_runs_again_however_the_level_is_left(double pausedFor)
    {
        Tap("Menu");
        Play(pausedFor);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        AwaitScreen(SceneName.Map);
        Assert.Equal(1, Time.Scale);
    }
}
