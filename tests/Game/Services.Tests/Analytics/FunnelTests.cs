/*
 * Checks how the loggers number and pair the steps they report: which counters start again, which
 * go on, and which calls yield no event at all. A test takes a logger, calls it in a chosen order,
 * then compares what NewEvents or NewTitles returns with a full list, so a surplus event fails it
 * as surely as a missing one. xUnit builds a new instance for each test, so the constructor gives
 * each one its own start, and counters do not run on from one test to the next.
 */
using Purlpaws.MonthlyCollection;
using Purlpaws.Tests.Events;

namespace Purlpaws.Tests.Analytics;

public class FunnelTests : AnalyticsTest
{
    public FunnelTests() => StartQuietly();

    /// <summary>
    /// The five numbers belong to visit, entry, visit, entry and reward. The reset at the top of
    /// the second round puts the visits back to 1, while the entries go on to 2; the reward has a
    /// count of its own.
    /// </summary>
    [Fact]
    public void A_new_contest_counts_visits_from_one_again_but_not_entries()
    {
        var contest = Logger<IFashionAnalyticsLogger>();
        for (int week = 0; week < 2; week++)
        {
            contest.ResetFWSequenceEvents();
            contest.LogVisitFashionHut();
            contest.LogSubmitCat();
        }
        contest.LogFWRewardClaimed(30, "spring");

        var sent = NewEvents();
        Assert.Equal(["1", "1", "1", "2", "1"], sent.Select(static step => step["seq"]));
        Assert.Equal(("30", "{'fw_id':'spring'}"), (sent[^1]["score"], sent[^1]["eventData"]));
    }

    /// <summary>
    /// The list must hold just two events, the start and the reward. The move after the using block
    /// comes when the controller is disposed, so it must add nothing.
    /// </summary>
    [Fact]
    public void The_monthly_collection_is_reported_until_its_controller_is_disposed()
    {
        var bench = new CollectionBench(5, 6);
        Core.Get<MonthlyCollectionLogicInstaller>()!.CollectionLogic = bench.Logic;
        using (new MonthlyAnalyticsController(Logger<IMonthlyAnalyticsLogger>(), bench.Logic, null))
        {
            bench.Logic.Initialize();
            // The reward group is static and outlives the claim. It is filled beforehand so that
            // the last assertion can show that reporting the reward empties it; otherwise the five
            // coupons would also turn up in a later reward.
            AnalyticHelper.rewardCollectGroupData.AddPremium(EPryceType.coupons, 5);
            CollectionBench.Play(bench.Model.WeeklyTasks, 3);
            bench.Model.WeeklyTasks!.GetTaskAt(0)!.ClaimReward();
        }
        bench.GoTo(6, 2);

        Assert.Equal([("ctr monthly_collection mc_start start 1", "pack 5"), ("economy mc_reward", "pack 5")],
            NewEvents().Select(static sent => (sent.Title, sent["eventData/mc_id"]!)));
        Assert.True(AnalyticHelper.rewardCollectGroupData.IsEmpty());
    }

    /// <summary>
    /// The number at the end of a title is the day that was passed in, not a running count: the
    /// first step reported here is already 2. The economy event between them has no such number.
    /// </summary>
    [Fact]
    public void The_calendar_numbers_its_steps_by_their_day()
    {
        var logger = Logger<IRewardsCalendarLogger>();
        logger.LogRewardMissed("advent", 2);
        logger.LogCalendarReward("advent", 3, 24);
        logger.LogRewardCollected("advent", 3);

        var sent = NewEvents();
        Assert.Equal(
        [
            "ctr rewards_calendar reward_missed start 2", "economy rewards_calendar",
            "ctr rewards_calendar reward_collected start 3",
        ], sent.Select(static step => step.Title));
        Assert.All(sent, static step => Assert.Equal("{'rewards_calendar_id':'advent'}", step["eventData"]));
    }

    /// <summary>
    /// Five screens give only three events. Going to the knitting and back neither ends the visit
    /// nor begins another, so the end comes with the shop. A start names the screen the player came
    /// from, an end the one he goes to.
    /// </summary>
    [Fact]
    public void Knitting_is_part_of_a_visit_of_the_wardrobe()
    {
        Scene[] way = [Scene.Map, Scene.Wardrobe, Scene.Knitting, Scene.Wardrobe, Scene.Shop];
        foreach (var screen in way) Core.Get<SceneController>()!.SetSceneEnabled(screen);
        Assert.Equal(
        [
            ("ctr wardrobe visit_wardrobe start", "Map"), ("ctr wardrobe visit_wardrobe end", "Shop"),
            ("ctr shop visit_shop start", "Wardrobe"),
        ], NewEvents().Select(static sent => (sent.Title, sent["locationName"]!)));
    }

    /// <summary>
    /// The four answers belong to enter, exit, enter, exit. Only the first exit says true; the
    /// second visit is measured against the look at its own start, so the hat put on earlier no
    /// longer counts as a change.
    /// </summary>
    [Fact]
    public void Leaving_the_wardrobe_tells_whether_the_look_has_changed()
    {
        var (wardrobe, hat) = (Logger<IWardrobeAnalyticsLogger>(), ItemNamed("item/hat_egg_timer"));
        var owned = Belongings.CreateNewInventoryItem(hat);
        var worn = Core.Get<ProfileAssistant>()!.userProfile.persistedData.characterData.equippedItems;
        wardrobe.LogWardrobeEnter("Map");
        // The list of worn items is changed in place. A logger that merely kept a reference to it
        // on entering would find no difference on leaving, so this also checks that the earlier
        // look is remembered apart from the list.
        worn.Clear();
        worn.Add(new EquippedItemEntry(CharacterSlotType.Head, owned.referenceGUID));
        wardrobe.LogWardrobeExit("Map");
        wardrobe.LogWardrobeEnter("Map");
        wardrobe.LogWardrobeExit("Map");

        var sent = NewEvents();
        Assert.Equal(["false", "true", "false", "false"], sent.Select(static step => step["clothesData/userChange"]));
        Assert.Equal(hat.name, sent[1]["clothesData/hat/id"]);
    }

    /// <summary>
    /// Traced through the calls: an end with no open move is dropped, a start opens move01, a
    /// second start is dropped, an end closes it, another end is dropped, and the next start opens
    /// move02. Once the level has ended, the last end of a move is dropped too, so move02 has no
    /// end event.
    /// </summary>
    [Fact]
    public void Each_move_of_a_new_player_starts_and_ends_once()
    {
        var tracker = Logger<IOnboardingAnalyticsTracker>();
        tracker.TrackLevel(7, OnboardingAction.Start);
        OnboardingAction[] told = [OnboardingAction.End, OnboardingAction.Start, OnboardingAction.Start,
            OnboardingAction.End, OnboardingAction.End, OnboardingAction.Start];
        foreach (var action in told) tracker.TrackLevelMove(7, action);
        tracker.TrackLevel(7, OnboardingAction.End);
        tracker.TrackLevelMove(7, OnboardingAction.End);
        Assert.Equal(["start", "move01 start", "move01 end", "move02 start", "end"],
            NewTitles().Select(static title => title.Replace("onboarding level0007 ", "")));
    }

    /// <summary>
    /// The saved level decides, not the level in the call, which is 1 in both rows. At 10 the three
    /// calls give three events; at 11 only one of them does.
    /// </summary>
    [Theory]
    [InlineData(10, 3)]
    [InlineData(11, 1)]
    public void After_the_tenth_level_onboarding_tells_only_of_starts(int level, int events)
    {
        Saved.currentLevel = level;
        var tracker = Logger<IOnboardingAnalyticsTracker>();
        tracker.TrackAppOpen();
        tracker.TrackLevel(1, OnboardingAction.Start);
        tracker.TrackKnittingColorChange(new DrawCommand(ChipColor.Red));
        Assert.Equal(events, NewEvents().Count);
    }

    /// <summary>
    /// A lesson gets its number when it begins. Ending the second one repeats its 2 and does not
    /// take a 3.
    /// </summary>
    [Fact]
    public void Lessons_are_numbered_as_they_begin()
    {
        var lessons = Logger<ITutorialAnalyticsLogger>();
        lessons.LogPlayerBeginTutorialStep(new Lesson { tutorialName = "swap" });
        lessons.LogPlayerBeginTutorialStep(new Lesson { tutorialName = "bird" });
        lessons.LogPlayerEndTutorialStep(new Lesson { tutorialName = "bird" });
        Assert.Equal(["{'name':'swap','order':1}", "{'name':'bird','order':2}", "{'name':'bird','order':2}"],
            NewEvents().Select(static sent => sent["tutorialData"]));
    }

    /// <summary>
    /// The first asking ends without an answer and sends nothing, yet it counts: the only event
    /// carries the number 2.
    /// </summary>
    [Fact]
    public void An_answer_about_a_review_says_at_which_asking_it_came()
    {
        var reviews = Logger<IRateUsAnalyticsLogger>();
        reviews.OnPopupShown();
        reviews.LogRateResult(RatePopupResultType.None);
        reviews.OnPopupShown();
        reviews.LogRateResult(RatePopupResultType.Submit);
        Assert.Equal(["ctr rate_us Submit start 2"], NewTitles());
    }

    sealed class Lesson : BaseTutorialEntry;
}
