/*
 * Checks what is reported about daily quests: their progress, their failure and their reward. The
 * constructor brings a started game up to the level at which timed events are active, waits for
 * their controller, and clears what has gathered, so the tests see only their own events.
 */
namespace Purlpaws.Tests.Analytics;

public class QuestEventTests : AnalyticsTest
{
    static TimeLimitedEventsController Timed => Core.Get<TimeLimitedEventsController>()!;
    static Quest Daily => Timed.ActiveDailies[QuestDifficultyType.Medium]!;

    public QuestEventTests()
    {
        StartGame().SkipToMap();
        Core.Get<ProfileAssistant>()!.AddLevel(TimeLimitedEventsController.EventsActivationLevel - Saved.currentLevel);
        StepUntil(static () => Timed.IsInitialized);
        Play(2);
        // Fetching the event group uses up the pending quest progress, as the first test shows, so
        // nothing is left over for it.
        AnalyticHelper.GetPayload(PL.Event);
        NewEvents();
    }

    [Fact]
    public void Progress_goes_with_the_next_event_and_not_with_the_one_after()
    {
        Daily.SuccessConditions[0].currentProgress = 4;
        for (int i = 0; i < 2; i++)
            Logger<IQuestsAnalyticsLogger>().LogPlayerQuestStart(AnalyticHelper.GetQuestStartPayload(Daily));

        Assert.Equal(
            [$"{{'daily1':{{'name':'{Daily.description}','goal':{Daily.targetProgress},'progress':4}}}}", "{}"],
            NewEvents().Select(static sent => sent["eventData"]));
    }

    [Fact]
    public void Dailies_that_run_out_are_reported_as_failed()
    {
        // Kept beforehand, because Daily looks up the current quest and the reset replaces it.
        string name = Daily.description;
        MoveClock(Timed.NextDailyResetTime.AddSeconds(5) - UnbiasedTime.Now);
        // The controller looks at the time only at intervals, so more than one must pass.
        Play(TimeLimitedEventsController.UpdateIntervalSec + 1);
        Assert.Equal("meta Daily end fail", Assert.Single(NewEvents(), sent => sent["quest"] == name).Title);
    }

    [Fact]
    public void A_quests_reward_is_one_event_however_often_it_is_claimed()
    {
        var quest = Daily;
        quest.ForceComplete();
        for (int i = 0; i < 2; i++) Core.Get<QuestManager>()!.CollectItemReward(quest);

        var sent = Assert.Single(NewEvents(), static sent => sent.Title.StartsWith("economy"));
        Assert.Equal("economy quest_daily", sent.Title);
        Assert.NotEqual("{}", sent["rewardData"]);
    }
}
