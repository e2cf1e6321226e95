/*
 * Walks through the running game as a player does, from level to map and back, by taps and the
 * back button. The helpers step frames until a state is reached, so each check follows a wait.
 * Session and Profile are looked up at each use and not kept over a change of screen.
 */
namespace Purlpaws.Tests.Screens;

public class LevelWayTests : GameTest
{
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static ProfileAssistant Profile => Core.Get<ProfileAssistant>()!;

    [Fact]
    public void A_won_level_leads_to_the_next_and_a_lost_one_can_be_tried_again()
    {
        StartGame();
        AwaitLevel(1);
        // Wins by setting what is left of each target to zero. The entries are copied with the new
        // count and written back.
        for (int i = 0; i < Session.countOfEachTargetCount.Count; i++)
            Session.countOfEachTargetCount[i] = Session.countOfEachTargetCount[i] with { count = 0 };
        AwaitLevel(2);
        Assert.Equal(2, Profile.CurrentLevel);
        Assert.InRange(Profile.userProfile.GetStars(1), 1, 3);

        Session.GameLose();
        AwaitScreen(SceneName.Map);
        Tap("Play");
        AwaitLevel(2);
        Assert.Equal(2, Profile.CurrentLevel);
    }

    [Fact]
    public void A_pause_stops_the_board_and_lets_go_of_it_again()
    {
        StartGame();
        AwaitLevel(1);
        PressBack();
        Play(1);
        // Frames still run at scale 0, so the menu can be tapped.
        Assert.Equal(0, Time.Scale);

        Tap(Nodes.First<GameScreenMenuUI>()!.backButton);
        Play(1);
        Assert.Equal((1f, null), (Time.Scale, Nodes.First<GameScreenMenuUI>()));

        PressBack();
        Play(1);
        // Leaving through the menu has to set time going again, just as closing it does.
        Tap(Nodes.First<GameScreenMenuUI>()!.quitButton);
        AwaitScreen(SceneName.Map);
        Assert.Equal(1, Time.Scale);
    }

    static void AwaitLevel(int level) => StepUntil(() => Game.CurrentLevelNumber == level && IsPlayersTurn);
}
