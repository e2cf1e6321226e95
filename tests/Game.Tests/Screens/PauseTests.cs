/*
 * Checks what happens to a level and to the time scale when the pause menu is open at the wrong
 * moment. The constructor starts the whole game with a data folder of its own and waits until the
 * board is in play; each test then pauses, changes something behind the menu and steps on. Await
 * does the waiting in game frames.
 */
namespace Purlpaws.Tests.Screens;

/// <summary>The pause menu is open while the level ends, in the whole game.</summary>
public class PauseTests : GameTest
{
    readonly string data = Directory.CreateTempSubdirectory("pause-").FullName;

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static SceneManager Screens => Core.Get<SceneManager>()!;

    public PauseTests()
    {
        GameStart.Run(new GameOptions { DataFolder = data, Seed = 1 });
        // The session isn't there at first, so a missing one has to count as not ready.
        Await(static () => Core.GetOrDefault<SessionAssistant>()?.currentState == SessionAssistant.State.Field);
    }

    public override void Dispose()
    {
        // The game is ended before the folder it keeps its data in is deleted.
        base.Dispose();
        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public void No_level_is_lost_behind_the_menu()
    {
        // Without moves the level is due to end. Ten seconds under the menu must not end it;
        // closing the menu must.
        Session.movesCount = 0;
        Play(0.5);
        Pause();
        Play(10);
        Assert.True(Session.isPlaying);

        Nodes.First<GameScreenMenuUI>()!.Back();
        Await(static () => !Session.isPlaying);
    }

    [Fact]
    public void A_level_that_is_decided_while_the_board_slows_down_closes_the_menu()
    {
        Pause();
        // A tenth of a second is too short for time to have stopped, so the loss comes while it
        // still slows down.
        Play(0.1);
        Session.GameLose();
        Play(0.8);
        Assert.Equal((1f, null), (Time.Scale, Nodes.First<GameScreenMenuUI>()));
    }

    /// <summary>
    /// 0 plays no frame, so the level is left before time has slowed; after 1 second it stands
    /// still.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Time_runs_again_however_the_level_is_left(double pausedFor)
    {
        Pause();
        Play(pausedFor);
        Screens.LoadScene(SceneName.Map);
        // The scene must also be another than the game, or the wait could end on the level that is
        // being left.
        Await(static () => Screens is { IsSceneFullyLoaded: true, CurrentScene: not Game });
        Assert.Equal(1, Time.Scale);
    }

    static void Pause() => ((IBackable)Screens.CurrentScene!).Back();

    static void Await(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            // 3600 frames at 60 a second are a minute of game time, whatever the clock says.
            Assert.True(frame < 60 * 60, "The player has waited for a minute");
            GameLoop.Step();
        }
    }
}
