/*
 * Follows one seasonal quest through the dates of its schedule: announced, active, complete or
 * overdue, and then off the list. The constructor starts the game and schedules a window that
 * lasts from day 2 to day 14; xUnit runs it anew for each test case. Tests change the schedule
 * with Schedule and move the clock with Pass or WaitUntil, which also make the controller update.
 * Where the clock stands still, they call Timed.UpdateStatus after a new schedule. Listed and
 * Nap.state then show where the quest stands.
 */
using static Purlpaws.TimeLimitedEventsConfig;

namespace Purlpaws.Tests.Quests;

public class SeasonalTests : RunningQuestsTest
{
    readonly TimeLimitedEventData window;

    public SeasonalTests()
    {
        StartAt(21);
        var today = UnbiasedTime.Now.Date;
        // Day 2 announces the quest, day 4 starts it and day 14 ends it, each at midnight. The
        // jumps in the tests rely on these gaps: 3 days before the start falls before the
        // announcement, and 20 days after it falls beyond the end.
        window = new TimeLimitedEventData
        {
            QuestGuid = Nap.guid,
            AnounceTime = new(today.AddDays(2)), StartTime = new(today.AddDays(4)), EndTime = new(today.AddDays(14)),
        };
        Schedule(window);
    }

    /// <summary>
    /// Looked up on each use, as Restart and Publish may bring new quest objects.
    /// </summary>
    static Quest Nap => Named("long_nap");

    /// <summary>A tenth of what the quest asks for.</summary>
    static int Tenth => (Nap.targetProgress + 9) / 10;

    static SeasonalQuestsState? Listed => Timed.GetSeazonalQuestInfo(Nap.guid)?.Data.state;

    static void Schedule(params TimeLimitedEventData[] windows) =>
        Configuration.TimeLimitedEvents = new TimeLimitedEvents { Data = [.. windows] };

    static void Pass(SerializableDateTime time) => WaitUntil(time.DateTime.AddMinutes(1));

    [Fact]
    public void It_is_announced_runs_ends_and_is_compensated_once_also_after_a_restart()
    {
        Timed.UpdateStatus();
        Assert.Null(Listed);
        Pass(window.AnounceTime);
        Assert.Equal([Nap], Timed.GetAnnouncingSeasonalEvents());
        Assert.Equal(Quest.State.None, Nap.state);

        Pass(window.StartTime);
        Assert.True(QuestHelpers.IsQuestStateValid(Nap.guid, Quest.State.Active));
        Assert.Equal([Nap], Timed.GetReadyForAnnounce());
        Timed.UpdateAppearanceTime(Nap);
        Assert.Empty(Timed.GetReadyForAnnounce());
        int perPercent = Nap.GetCompensationReward()!.quantityPerType;
        // Tenth rounds up: a target of 400 gives 40 and one of 405 gives 41. Either must be paid
        // as 10 whole percent.
        Advance(Nap, to: Tenth);
        Assert.Equal(10 * perPercent, Nap.GetCompensationReward()!.Quantity);
        Advance(Nap, to: (Nap.targetProgress + 1) / 2);

        Pass(window.EndTime);
        Assert.Equal((SeasonalQuestsState.Overdue, Quest.State.None), (Listed, Nap.state));
        Restart();
        int coins = Owned("coins");
        Assert.True(Timed.HaveOverdueSeasonalQuest(out var overdue));
        Manager.CollectCompensation(overdue!);
        Manager.CollectCompensation(overdue!);
        Restart();
        // After a restart neither the compensation nor the gift can be had on top, so the coins
        // rise by one compensation and no pattern is owned.
        Manager.CollectCompensation(Nap);
        Manager.CollectItemReward(Nap);
        Assert.Equal((coins + 50 * perPercent, 0), (Owned("coins"), Owned("pattern_lavender")));
        Timed.RemoveOverdueTimedEvent(Nap);
        Assert.DoesNotContain(Saved.seasonalQuests!, static listed => listed.guid == Nap.guid);
    }

    [Fact]
    public void A_season_that_is_prolonged_while_its_end_is_told_pays_what_the_popup_shows()
    {
        Pass(window.StartTime);
        Advance(Nap, to: (Nap.targetProgress + 1) / 2);
        Pass(window.EndTime);
        int coins = Owned("coins");
        Quester.Screens.InstantiateQuestPopup(Nap.guid, Quest.State.None, null);
        StepUntil(static () => Nodes.First<QuestPopupUI>() != null);
        Play(2);

        // The popup is already open when the season gets 5 more days. The quest is no longer
        // overdue then, but the button must still pay coins and not the gift.
        window.EndTime = new(window.EndTime.DateTime.AddDays(5));
        Schedule(window);
        Timed.UpdateStatus();
        Assert.NotEqual(SeasonalQuestsState.Overdue, Listed);
        Tap(Nodes.First<QuestPopupUI>()!._finishQuest);
        Assert.Equal(0, Owned("pattern_lavender"));
        Assert.True(Owned("coins") > coins);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void Compensation_begins_at_a_tenth(int missing, bool isOffered)
    {
        Pass(window.StartTime);
        // With a target of 400, progress 39 gets nothing and is dropped from the list at the end,
        // while 40 is offered compensation.
        Advance(Nap, Tenth - missing);
        Pass(window.EndTime);
        Assert.Equal(isOffered, Timed.HaveOverdueSeasonalQuest(out _));
        Assert.Equal(isOffered, Listed != null);
    }

    [Fact]
    public void A_completed_one_pays_its_gift_and_gets_no_compensation_when_the_schedule_drops_it()
    {
        Pass(window.StartTime);
        Nap.ForceComplete();
        Manager.CollectItemReward(Nap);
        Timed.UpdateStatus();
        Assert.Equal((SeasonalQuestsState.Complete, Nap.GetItemRewards()[0].Quantity),
            (Listed, Owned("pattern_lavender")));

        Schedule();
        Timed.UpdateStatus();
        Assert.False(Timed.HaveOverdueSeasonalQuest(out _));

        // Back on the schedule, it isn't earned again.
        Schedule(window);
        Timed.UpdateStatus();
        Assert.Equal((SeasonalQuestsState.Complete, Quest.State.Completed), (Listed, Nap.state));
        Pass(window.EndTime);
        Assert.Null(Listed);
    }

    [Fact]
    public void Who_completed_it_last_year_and_was_away_since_can_do_it_again()
    {
        Pass(window.StartTime);
        Nap.ForceComplete();
        Manager.CollectItemReward(Nap);
        var year = TimeSpan.FromDays(365);
        // A new object leaves window as it was, so the wait below can still reckon from last
        // year's start. The clock jumps past the old end and the new start in one go, with no
        // update between.
        Schedule(new TimeLimitedEventData
        {
            QuestGuid = Nap.guid, AnounceTime = new(window.AnounceTime.DateTime + year),
            StartTime = new(window.StartTime.DateTime + year), EndTime = new(window.EndTime.DateTime + year),
        });
        WaitUntil(window.StartTime.DateTime + year + TimeSpan.FromDays(1));
        Assert.Equal((SeasonalQuestsState.Active, Quest.State.Active), (Listed, Nap.state));
    }

    [Theory]
    [InlineData(500, 450)]
    [InlineData(300, 300)]
    public void One_whose_count_changes_pays_its_gift(int count, int reached)
    {
        Pass(window.StartTime);
        // 450 of 500 is unfinished until the count falls to 400, which completes the quest. 300 of
        // 300 is complete already, and the rise to 400 must not undo it.
        PublishCount("long_nap", count);
        Advance(Nap, to: reached);
        PublishCount("long_nap", 400);
        Assert.Equal((SeasonalQuestsState.Complete, Quest.State.Completed), (Listed, Nap.state));
        Pass(window.EndTime);
        Assert.Null(Listed);
        Assert.Equal([Nap.guid], Saved.completedQuestsGUIDs);
    }

    [Theory]
    [InlineData(SeasonalQuestsState.Announce, null)]
    [InlineData(SeasonalQuestsState.Active, SeasonalQuestsState.Overdue)]
    [InlineData(SeasonalQuestsState.Complete, null)]
    public void After_months_away_it_is_over_although_the_schedule_now_holds_next_years(
        SeasonalQuestsState left, SeasonalQuestsState? found)
    {
        Pass(left == SeasonalQuestsState.Announce ? window.AnounceTime : window.StartTime);
        if (left == SeasonalQuestsState.Complete) Nap.ForceComplete();
        Assert.Equal(left, Listed);

        (window.AnounceTime, window.StartTime, window.EndTime) =
            (NextYear(window.AnounceTime), NextYear(window.StartTime), NextYear(window.EndTime));
        Schedule(window);
        // Seven months on lies between the two windows: this year's is over and next year's isn't
        // announced yet. A season left active must still turn overdue; the others leave the list.
        WaitUntil(UnbiasedTime.Now.AddMonths(7));
        Assert.Equal(found, Listed);

        static SerializableDateTime NextYear(SerializableDateTime time) => new(time.DateTime.AddYears(1));
    }

    [Theory]
    [InlineData(false, 20)]
    [InlineData(true, 20)]
    [InlineData(false, -3)]
    [InlineData(true, -3)]
    public void A_wrong_date_takes_no_progress_and_lets_nobody_earn_it_twice(bool isDone, int daysOff)
    {
        Pass(window.StartTime);
        Advance(Nap, to: isDone ? Nap.targetProgress : Nap.targetProgress / 2);
        if (isDone) Manager.CollectItemReward(Nap);
        var before = (Listed, Nap.state, Nap.currentProgress);

        var now = UnbiasedTime.Now;
        // The schedule is written around the date.
        if (daysOff < 0) Schedule();
        WaitUntil(now.AddDays(daysOff));
        // Makes sure that the wrong date was noticed, or the comparison at the end would prove
        // nothing.
        Assert.NotEqual(before.Listed, Listed);
        Schedule(window);
        WaitUntil(now);
        Timed.UpdateStatus();
        Assert.Equal(before, (Listed, Nap.state, Nap.currentProgress));
    }

    [Fact]
    public void Who_took_the_compensation_on_a_wrong_date_does_not_begin_again()
    {
        Pass(window.StartTime);
        Advance(Nap, to: Nap.targetProgress / 2);
        var now = UnbiasedTime.Now;
        WaitUntil(now.AddDays(20));
        Manager.CollectCompensation(Nap);
        Timed.RemoveOverdueTimedEvent(Nap);
        WaitUntil(now);
        // Taking the compensation closes the season: back inside the window it is listed as
        // complete, while the quest itself stays at None.
        Assert.Equal((SeasonalQuestsState.Complete, Quest.State.None), (Listed, Nap.state));
    }

    [Fact]
    public void One_that_needs_a_newer_game_is_switched_off_and_leaves_the_list()
    {
        Pass(window.StartTime);
        // The window is still open, so the version alone takes the quest off.
        window.minClientVersion = "999.0";
        Schedule(window);
        Timed.UpdateStatus();
        Assert.Equal((null, Quest.State.None), (Listed, Nap.state));
    }
}
