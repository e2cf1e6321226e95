/*
 * Checks that quest progress outlives restarts, new quest documents and damaged ones. StartAt
 * opens a game at a level, Advance and ForceComplete move quests on, and Restart, Publish or
 * LoadDocument then puts the running quests to the test. Afterwards the tests compare what Named
 * finds with the saved records. A quest object taken before a reload may have been replaced, so it
 * is looked up again unless the test is about that very object.
 */
namespace Purlpaws.Tests.Quests;

public class ProgressTests : RunningQuestsTest
{
    const string Birds = "birdwatcher.1", Fish = "second_helpings.1";

    static Quest In(List<Quest> quests, string label) => quests.Single(quest => quest.name == $"quest/{label}");

    [Fact]
    public void Progress_survives_a_restart_and_a_newer_document_and_a_higher_target_pays_no_second_time()
    {
        StartAt(5);
        Advance(Named(Birds), to: 17);
        Named(Fish).ForceComplete();
        Manager.CollectItemReward(Named(Fish));
        // Taken after the first payment, so a second one would show in the comparison at the end.
        int coins = Owned("coins");
        Restart();
        Assert.Equal((Quest.State.Active, 17), (Named(Birds).state, Named(Birds).currentProgress));
        Assert.Equal(1, Named("second_helpings").currentProgress);

        var old = Named(Birds);
        Publish(static quests =>
        {
            // Records are kept by guid, so the order of the quests must not matter. The new target
            // of 20 turns the 17 already counted into 85 percent.
            quests.Reverse();
            In(quests, Birds).SuccessConditions[0].targetProgress = 20;
            In(quests, Fish).SuccessConditions[0].targetProgress = 9000;
        });
        // This object belongs to the replaced document. Moving it to 3 must not write over the
        // saved 17.
        Advance(old, to: 3);
        Assert.Equal((Quest.State.Active, 85), (Named(Birds).state, Named(Birds).progressPercent));
        Assert.Equal(17, Saved.questsProgressData.map[old.guid].successProgress[0].value);

        // Otherwise the player would work for a reward that never comes.
        Assert.Equal(Quest.State.Completed, Named(Fish).state);
        Named(Fish).ForceComplete();
        Manager.CollectItemReward(Named(Fish));
        Assert.Equal(coins, Owned("coins"));
    }

    [Fact]
    public void A_broken_document_leaves_the_running_quests()
    {
        StartAt(5);
        var birds = Named(Birds);
        byte[] whole = QuestDB.LoadQuestBytes()!;
        // Half of the bytes cannot be read to the end. The load has to fail before it touches the
        // running quests, which is why the same object is expected below and must still be able to
        // complete.
        Assert.ThrowsAny<Exception>(() => Database.LoadDocument(whole[..(whole.Length / 2)]));

        Assert.Same(birds, Named(Birds));
        Advance(birds, to: birds.targetProgress);
        Assert.Equal(Quest.State.Completed, birds.state);
    }

    [Fact]
    public void A_broken_download_at_the_start_gives_way_to_the_quests_that_came_with_the_game()
    {
        ExpectError("The newest quests cannot be read, older ones serve: Unexpected");
        var stage = StartGame();
        // The first letter is the byte 0x6e, which MessagePack takes for the number 110 where an
        // array should begin. The offer has to be in place before SkipToMap goes on with the
        // start.
        Assets.Offer(QuestDB.DownloadKey, static () => "no quests"u8.ToArray());
        stage.SkipToMap();
        Assert.Equal(Quest.State.Active, Named(Birds).state);
    }

    [Fact]
    public void A_lesson_in_progress_outlives_its_document_and_has_no_twin()
    {
        StartAt(1);
        var lesson = Named("choose_pet");
        int completions = 0;
        // Matching by guid also counts a second object for the same lesson, which a comparison of
        // references would miss.
        Manager.eventBus.onQuestCompleted += quest => completions += quest.guid == lesson.guid ? 1 : 0;
        Database.BakeJSONData(DLC.DataLoadType.Local);

        Core.Get<MapEventBus>()!.StartSpecialEvent("choose_pet");
        Assert.Same(lesson, Named("choose_pet"));
        Assert.Equal(1, completions);
    }

    [Fact]
    public void An_unknown_condition_or_an_unreadable_record_harms_only_its_own_quest()
    {
        ExpectError("Could not load progress due an exception", "quest grown: count of success conditions");
        StartAt(5);
        var saved = Saved.questsProgressData.map;
        // This record has one branch for an Or that has two, and the next has two entries for a
        // single condition. Both must be in the save before Publish matches records with quests.
        saved["cut short"] = new() { successProgress = [new Progress(new Progress(1))] };
        saved["grown"] = new() { successProgress = [new Progress(1), new Progress(1)] };
        Advance(Named(Birds), to: 17);

        static ICondition Never() => new ConditionRewardedVideo();
        // The odd quests go in front, so a failure that ended the loading would keep the birds
        // from getting their 17 back.
        Publish(static quests => quests.InsertRange(0,
        [
            new Quest { guid = "from the future", successConditions = [null!], rewards = [null!] },
            new Quest { guid = "cut short", successConditions = [new ConditionOr(Never(), Never())] },
            new Quest { guid = "grown", successConditions = [Never()] },
        ]));
        Assert.Equal(17, Named(Birds).currentProgress);
        Assert.Equal(Quest.State.Active, Manager.GetQuest("from the future")!.state);
        Assert.Equal(Quest.State.Active, Manager.GetQuest("grown")!.state);
    }

    [Fact]
    public void Nested_alternatives_and_a_running_timer_are_restored_each_from_its_own_record()
    {
        static ConditionTrigger Count() => new(new ShareTrigger(), 10);
        static ConditionOr Nested() => new(new ConditionOr(Count(), new ConditionTimePassed(60)), Count());
        static ConditionOr Inner(ConditionOr or) => (ConditionOr)or.conditionA!;

        // The three values 3, 20 and 7 differ, so a record that reached the wrong branch would
        // show.
        var before = Nested();
        before.Start();
        (Inner(before).conditionA!.currentProgress, before.conditionB!.currentProgress) = (3, 7);
        MoveClock(TimeSpan.FromSeconds(20));

        var after = Nested();
        QuestManager.SetConditionProgress(after, QuestManager.GetConditionProgress(new Quest(), before));
        // Start comes after the restoring and must go on from the 20 seconds, not begin again at
        // 0.
        after.Start();
        Assert.Equal((3, 20, 7), (Inner(after).conditionA!.currentProgress, Inner(after).conditionB!.currentProgress,
            after.conditionB!.currentProgress));
    }
}
