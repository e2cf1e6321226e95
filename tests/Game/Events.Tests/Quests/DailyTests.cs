/*
 * Plays through the daily quests, one slot each for easy, medium and hard, by moving the clock and
 * restarting the game. Timed holds the active quests and the time of the next reset, while Saved
 * keeps what a restart needs. A test moves a quest on with Advance or ForceComplete, turns the day
 * or restarts, and reads Slots to see which quests are up. Quests are looked up again after
 * Restart or Publish instead of being kept from before.
 */
namespace Purlpaws.Tests.Quests;

public class DailyTests : RunningQuestsTest
{
    /// <summary>
    /// One word for each slot, in the order easy, medium, hard, with "-" for a slot whose quest is
    /// done or has not begun.
    /// </summary>
    static string Slots => string.Join(' ', Timed.ActiveDailies.Values.Select(static it => it?.description ?? "-"));

    /// <summary>
    /// The ! only quiets the compiler: the slot holds null once its quest is completed, until the
    /// next turn.
    /// </summary>
    static Quest Easy => Timed.ActiveDailies[QuestDifficultyType.Easy]!;

    /// <summary>
    /// Lands five seconds behind the reset time, not exactly on it.
    /// </summary>
    static void TurnTheDay() => WaitUntil(Timed.NextDailyResetTime.AddSeconds(5));

    [Fact]
    public void Dailies_begin_at_level_21_and_turn_at_two_in_the_night()
    {
        StartAt(20);
        Play(2);
        Assert.Equal("- - -", Slots);
        Reach(21);
        Assert.Equal("easy_levels medium_birds hard_stars", Slots);
        var turn = Timed.NextDailyResetTime;
        Assert.Equal(TimeSpan.FromHours(2), turn.TimeOfDay);

        Advance(Easy, to: 1);
        // Ten seconds before the turn nothing may have changed; one update interval later all
        // three slots have, and the old quest is no longer active.
        WaitUntil(turn.AddSeconds(-10));
        Assert.Equal("easy_levels medium_birds hard_stars", Slots);
        Play(TimeLimitedEventsController.UpdateIntervalSec);
        Assert.Equal("easy_purple medium_pillows hard_flower_and_button", Slots);
        Assert.Equal((Quest.State.None, Quest.State.Active), (Named("easy_levels").state, Easy.state));
        Assert.Equal(turn.AddDays(1), Timed.NextDailyResetTime);
    }

    [Fact]
    public void Dailies_that_begin_while_the_map_is_open_are_counted_on_the_tab()
    {
        StartAt(21);
        // Cleared so that the three dailies of the coming turn are the only new quests to be
        // counted.
        Saved.newQuestsGUIDs.Clear();
        Quester.Screens.RefreshQuestBadgeStatus();
        TurnTheDay();
        Assert.Equal(3, Saved.newQuestsGUIDs.Count);
        Assert.Equal($"{Quester.Screens.GetNewQuestCount()}", Nodes.First<QuestBadge>(inactive: true)!.Count.Text.text);
    }

    [Fact]
    public void A_daily_goes_on_after_a_restart_or_a_newer_document_and_a_completed_one_stays_away()
    {
        StartAt(21);
        Advance(Named("medium_birds"), to: 4);
        Easy.ForceComplete();
        Restart();
        Assert.Equal("- medium_birds hard_stars", Slots);

        // Publishes a document without any change. The quests are replaced all the same, and the
        // progress of 4 has to carry over.
        Publish(static _ => { });
        var birds = Named("medium_birds");
        Assert.Equal((Quest.State.Active, 4), (birds.state, birds.currentProgress));
        // The delta runs from the progress last synced, 0, to the present 4. Syncing makes the two
        // equal, so the list is empty afterwards.
        Assert.Equal([new(birds, 0, 4)], Timed.GetQuestsProgressDelta());
        Timed.SyncDailyQuestsProgress();
        Assert.Empty(Timed.GetQuestsProgressDelta());
        birds.ForceComplete();
        Assert.Equal("- - hard_stars", Slots);

        // Three days away move each slot on by one quest and not by three: these are the same
        // quests that follow after a single day.
        Restart(after: TimeSpan.FromDays(3));
        Assert.Equal("easy_purple medium_pillows hard_flower_and_button", Slots);
    }

    /// <param name="more">Than the count that the next start brings back.</param>
    [Theory]
    [InlineData(5, 2, "a lower count completes it")]
    [InlineData(-5, -5, "it was completed before the count was raised")]
    public void A_daily_whose_count_changes_pays_what_was_earned(int more, int reached, string because)
    {
        // Were the count 10, the first row would publish 15 and reach 12, which completes the
        // quest when the restart brings 10 back. The second would publish 5 and reach it, and the
        // quest has to stay completed although the count goes up to 10 again.
        StartAt(21);
        int count = Named("medium_birds").targetProgress;
        PublishCount("medium_birds", count + more);
        Advance(Named("medium_birds"), to: count + reached);
        Restart();
        Assert.True(Slots == "easy_levels - hard_stars", because);
        Restart(after: TimeSpan.FromDays(1));

        var birds = Named("medium_birds");
        // Worked out before the popup opens, so that it holds the old balance plus exactly one
        // gift.
        int paid = Owned("coins") + GiftOf(birds);
        var popup = AwaitPopup();
        popup.FinishQuestOnClick();
        StepUntil(() => !popup.IsAlive());
        Assert.Equal(paid, Owned("coins"));
        Restart();
        Assert.Equal((paid, false), (Owned("coins"), QuestController.HaveCompletedQuests()));

        QuestPopupUI AwaitPopup()
        {
            // Exactly one entry: the quest waits here for its gift, even though its day is over.
            Assert.Equal([birds.guid], Saved.completedQuestsGUIDs);
            Core.Get<QuestController>()!.CheckCompletedQuests(afterPurchase: false);
            StepUntil(static () => Nodes.First<QuestPopupUI>() != null);
            Play(3);
            return Nodes.First<QuestPopupUI>()!;
        }
    }

    [Fact]
    public void A_daily_that_is_met_when_its_turn_comes_is_completed_at_once()
    {
        StartAt(21);
        Publish(static quests => quests.Single(static quest => quest.name == "quest/medium_pillows").successConditions =
            [new ConditionFashionPowerCount { targetProgress = 0 }]);
        TurnTheDay();
        // A target of 0 is met from the start, so the medium slot is already empty when the turn
        // is done. One more turn must not drop the gift that is still waiting.
        Assert.Equal("easy_purple - hard_flower_and_button", Slots);
        TurnTheDay();
        Assert.Contains(Named("medium_pillows").guid, Saved.completedQuestsGUIDs);
    }

    [Fact]
    public void A_daily_pays_again_in_its_next_turn_and_those_beyond_the_players_level_are_passed_over()
    {
        StartAt(21);
        // The gift counts twice because easy_levels comes up twice within the twelve days played
        // below.
        int paid = Owned("coins") + 2 * GiftOf(Easy);
        var medium = new List<string>();
        for (int day = 0; day <= 11; day++)
        {
            if (Easy is { description: "easy_levels" } quest)
            {
                Assert.Equal(0, quest.currentProgress);
                quest.ForceComplete();
                Manager.CollectItemReward(quest);
                // Collected a second time in the same turn, which must pay nothing. The next turn
                // in which the quest comes up pays again.
                Manager.CollectItemReward(quest);
                // Marks the gift as opened; a quest still in this list would be passed over by the
                // rotation.
                Saved.completedQuestsGUIDs.Remove(quest.guid);
            }
            medium.Add(Timed.ActiveDailies[QuestDifficultyType.Medium]!.description);
            TurnTheDay();
        }
        Assert.Equal(paid, Owned("coins"));
        // The medium quests that a player of level 21 may get. The days played must have shown
        // each of them and no other, hence Distinct before the comparison.
        var open = Database.All.Where(static quest => quest.difficultyType == QuestDifficultyType.Medium
            && quest.EnableConditions.OfType<ConditionCurrentLevelNumber>().All(static it => it.levelNumber <= 21));
        Assert.Equal(open.Select(static quest => quest.description).Order(), medium.Distinct().Order());
    }

    [Fact]
    public void A_last_turn_that_lies_in_the_future_is_moved_to_now_and_that_is_saved()
    {
        StartAt(21);
        Saved.lastDailyQuestsUpdate = UnbiasedTime.Now.AddDays(9);
        // Cleared just before the time is read, because it is the reading of NextDailyResetTime
        // that corrects the future date and has to mark the data as changed.
        Saved.IsDirty = false;
        Assert.True(Timed.NextDailyResetTime < UnbiasedTime.Now.AddDays(1));
        Assert.True(Saved.IsDirty);
    }

    [Fact]
    public void A_daily_whose_gift_is_unopened_is_not_taken_again()
    {
        StartAt(21);
        var quest = Easy;
        quest.ForceComplete();
        Saved.completedQuestsGUIDs.Add(quest.guid);
        // The index is moved far ahead, so the next turn has to find its place anew. easy_levels
        // still has its gift waiting and is passed over: easy_purple comes up, and the old quest
        // stays completed.
        Saved.easyDailyQuest!.index = 99;
        TurnTheDay();
        Assert.Equal(("easy_purple", Quest.State.Completed), (Easy.description, quest.state));
    }

    [Fact]
    public void Analytics_hears_of_each_change_once()
    {
        StartAt(21);
        // Takes away the entries from the start of the game. Each call hands out only what changed
        // since the last one, so a single advance yields one entry and the call after that none.
        Timed.GetPayloads();
        Advance(Named("hard_stars"), to: 2);
        var entry = Assert.Single(Timed.GetPayloads());
        Assert.Equal(("daily1", "hard_stars", 2, Named("hard_stars").targetProgress),
            (entry.key, entry.name, entry.progress, entry.goal));
        Assert.Equal(Timed.NextDailyResetTime, entry.endTime);
        Assert.Empty(Timed.GetPayloads());
    }

    [Fact]
    public void Testers_drive_a_daily_with_two_clicks_and_turn_the_day_with_one()
    {
        var stage = StartGame();
        // Adds a panel only where the game has none, and keeps it across scenes because the step
        // to the map comes afterwards.
        if (!Core.Exists<DebugPanel>()) new Node("Debug").Add(new DebugPanel()).Node.KeepAcrossScenes();
        stage.SkipToMap();
        Reach(21);
        var button = DebugPanel.GetDelegate("Medium", "Events")!;
        button.Click();
        int count = Named("medium_birds").targetProgress;
        // The first click goes to one short of the goal. The second completes the quest, and with
        // the slot empty the title falls back to the bare "Medium".
        Assert.Equal($"medium_birds [{count - 1} / {count}] ", button.Title);
        button.Click();
        Assert.Equal(("Medium", Quest.State.Completed), (button.Title, Named("medium_birds").state));

        DebugPanel.GetDelegate("+ 1 Day", "Events")!.Click();
        // Gives the game two frames to turn the day and the panel to write its values anew.
        GameLoop.Step(2);
        Assert.Contains("Medium - medium_pillows - index 2\n",
            Core.Get<DebugPanel>()!.Values[("ActiveDailies", "Events Info")]);
    }
}
