namespace Purlpaws.Tests.Screens;

public class LevelWayTests : GameTest
{
    readonly string data = Directory.CreateTempSubdirectory("way-").FullName;

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static ProfileAssistant Profile => Core.Get<ProfileAssistant>()!;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public void A_won_level_leads_to_the_next_and_a_lost_one_can_be_tried_again()
    {
        GameStart.Run(new GameOptions { DataFolder = data, Seed = 1 });
        Await(() => IsPlaying(1));
        for (int i = 0; i < Session.countOfEachTargetCount.Count; i++)
            Session.countOfEachTargetCount[i] = Session.countOfEachTargetCount[i] with { count = 0 };
        Await(() => IsPlaying(2));
        Assert.Equal(2, Profile.CurrentLevel);
        Assert.InRange(Profile.userProfile.GetStars(1), 1, 3);

        Session.GameLose();
        Await(() => Core.Get<SceneManager>() is { IsSceneFullyLoaded: true, CurrentScene: MapBridge });
        Core.Get<SceneManager>()!.CurrentScene!.Node.GetBelow<Button>()!.Click();
        Await(() => IsPlaying(2));
        Assert.Equal(2, Profile.CurrentLevel);
    }

    [Fact]
    public void A_pause_stops_the_board_and_lets_go_of_it_again()
    {
        GameStart.Run(new GameOptions { DataFolder = data, Seed = 1 });
        Await(() => IsPlaying(1));
        ((IBackable)Core.Get<SceneManager>()!.CurrentScene!).Back();
        Play(1);
        Assert.Equal(0, Time.Scale);

        Nodes.First<GameScreenMenuUI>()!.backButton.Click();
        Play(1);
        Assert.Equal((1f, null), (Time.Scale, Nodes.First<GameScreenMenuUI>()));

        ((IBackable)Core.Get<SceneManager>()!.CurrentScene!).Back();
        Play(1);
        Nodes.First<GameScreenMenuUI>()!.quitButton.Click();
        Await(() => Core.Get<SceneManager>() is { IsSceneFullyLoaded: true, CurrentScene: MapBridge });
        Assert.Equal(1, Time.Scale);
    }

    static bool IsPlaying(int level) =>
        Game.CurrentLevelNumber == level
            && Core.GetOrDefault<SessionAssistant>()?.currentState == SessionAssistant.State.Field;

    static void Await(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 60 * 60, "The player has waited for a minute");
            GameLoop.Step();
        }
    }
}
