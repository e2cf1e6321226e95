/*
 * Moves quests through their states with conditions whose progress is set directly, so no level
 * has to be played. The constructor registers a QuestEventBus that writes what it hears into a
 * list, and the first tests compare the order of that list. Where quests refer to each other by
 * guid, they are loaded into a QuestDB first. Circular references are part of the setup, so those
 * tests also prove that the walks end.
 */
namespace Purlpaws.Tests.Quests;

/// <summary>Single quests, with conditions that the test moves by hand.</summary>
public class LifecycleTests : GameTest
{
    readonly List<string> told = [];

    public LifecycleTests()
    {
        // The test runner makes a new instance for each test, so the list starts empty. The bus
        // must be in Core before a quest starts, or its events would not be heard.
        var bus = new QuestEventBus();
        bus.onQuestEnabled += _ => told.Add("enabled");
        bus.onQuestDisabled += _ => told.Add("disabled");
        // The state is written down at the moment of the event, which shows that the quest is
        // still Active when it is about to complete.
        bus.onQuestBeforeCompleted += quest => told.Add($"about to, {quest.state}");
        bus.onQuestCompleted += _ => told.Add("completed");
        bus.onQuestFailed += _ => told.Add("failed");
        bus.onQuestRepeat += _ => told.Add("repeated");
        Core.Register(bus);
    }

    sealed class Counter : BaseCondition
    {
        public Counter(int target, int at = 0) => (targetProgress, currentProgress) = (target, at);
    }

    [Fact]
    public void A_quest_goes_through_its_states_and_tells_the_bus_before_its_own_subscribers()
    {
        // The quest is enabled three times by the same condition. It must drop back to 0 when it
        // stops, or setting it to 1 again would change nothing.
        Counter on = new(1) { resetOnStop = true }, off = new(1) { resetOnStop = true };
        Counter goal = new(3), lost = new(1), again = new(1);
        var quest = new Quest
        {
            enableConditions = [on], disableConditions = [off], successConditions = [goal],
            failureConditions = [lost], repeatConditions = [again],
        };
        quest.onComplete += _ => told.Add("own");
        quest.StartEnableConditions();

        // In turn the steps enable, disable, enable, fail, repeat and enable the quest, which
        // leaves it Active for the goal.
        foreach (var step in new[] { on, off, on, lost, again, on }) step.currentProgress = 1;
        goal.currentProgress = 2;
        // Two of three is 66.7 percent, cut down to 66.
        Assert.Equal((Quest.State.Active, 66), (quest.state, quest.progressPercent));
        goal.currentProgress = 3;
        Assert.Equal(
            ["enabled", "disabled", "enabled", "failed", "repeated", "enabled", "about to, Active", "completed", "own"],
            told);
    }

    [Fact]
    public void A_quest_that_asks_for_nothing_is_completed_before_it_is_told_as_enabled()
    {
        var quest = new Quest();
        quest.StartEnableConditions();
        // With nothing to meet, completion happens inside the enabling, so "enabled" is told last.
        Assert.Equal(["about to, Active", "completed", "enabled"], told);
        Assert.Equal(0, quest.progressPercent);

        // Null differs from an empty list: such a quest can't be enabled, not even by force.
        var never = new Quest { enableConditions = null };
        never.StartEnableConditions();
        never.ForceEnable();
        Assert.Equal(Quest.State.None, never.state);
    }

    [Fact]
    public void Only_the_most_advanced_conditions_count_where_not_all_are_needed()
    {
        var quest = new Quest
        {
            successConditions = [new Counter(5, 5), new Counter(4, 1), new Counter(3, 3)],
            requireFullCompletion = false, minRequiredSuccessConditions = 2,
        };
        quest.StartEnableConditions();
        // The two conditions furthest along are 5 of 5 and 3 of 3, which gives 8 of 8. The one at
        // 1 of 4 is left out of both sums.
        Assert.Equal((8, 8, Quest.State.Completed), (quest.currentProgress, quest.targetProgress, quest.state));
    }

    [Fact]
    public void What_a_completed_overlapper_has_met_is_not_asked_again_even_in_a_circle()
    {
        Quest first = new() { guid = "first", overlappers = ["second"], successConditions = [new Counter(5)] };
        Quest second = new()
        {
            guid = "second", overlappers = ["gone", "first"], successConditions = [new Counter(5), new Counter(2)],
        };
        new Node("Quests").Add(new QuestDB()).Load([first, second]);
        // Both conditions count, 5 + 2 = 7, as long as the first quest is open. The guid "gone"
        // belongs to no quest and is passed over.
        Assert.Equal(7, second.targetProgress);
        first.ForceComplete();
        // Completing the first quest takes away the condition both share, the 5, and leaves 2.
        Assert.Equal(2, second.targetProgress);
        second.ForceComplete();
        Assert.Equal(Quest.State.Completed, second.state);
        Assert.Equal(first.targetProgress, first.currentProgress);
    }

    /// <summary>
    /// Progress is out of 2 for winning and out of 1 for losing. A loss fails the quest at 1 of 2,
    /// and a full count completes it. An Active result sets progress back to 0 and returns true. A
    /// tutorial quest becomes Active from its initial state, and otherwise ends as None with its
    /// progress kept.
    /// </summary>
    [Theory]
    [InlineData(QuestType.General, false, 1, 1, Quest.State.Failed, 1)]
    [InlineData(QuestType.General, false, 2, 0, Quest.State.Completed, 2)]
    [InlineData(QuestType.General, false, 1, 0, Quest.State.Active, 0)]
    [InlineData(QuestType.TutorialQuest, false, 1, 0, Quest.State.None, 1)]
    [InlineData(QuestType.TutorialQuest, true, 1, 0, Quest.State.Active, 0)]
    public void Restored_progress_decides_the_state(
        QuestType type, bool isInitial, int won, int lost, Quest.State state, int kept)
    {
        var quest = new Quest
        {
            questType = type, resetChildrenOnActivation = true,
            successConditions = [new Counter(2, won)], failureConditions = [new Counter(1, lost)],
        };
        Assert.Equal(kept == 0, quest.ResolveStatus(isInitial));
        Assert.Equal((state, kept), (quest.state, quest.currentProgress));
    }

    [Fact]
    public void Walks_along_quests_that_name_each_other_come_to_an_end()
    {
        Quest Naming(string guid, string other, int level) => new()
        {
            guid = guid, successConditions = [new ConditionQuestCompleted { questGuid = other }],
            enableConditions =
                [new ConditionLevel { levelNumber = level }, new ConditionQuestCompleted { questGuid = other }],
        };
        Quest a = Naming("a", "b", 12), b = Naming("b", "a", 25);
        var quests = new Node("Quests").Add(new QuestDB());
        quests.Load([a, b]);

        // Quest b brings in level 25, which lies above the maximum of 20, so 12 remains.
        Assert.Equal([12], Quest.FillDependentLevelNumbers([], quests, a, recursive: true, maxLevel: 20));
        // Level 25 stands in b and not in a, so it is found by following the reference.
        Assert.True(Quest.IsRelatedToLevel(quests, a, 25, recursive: true));
        Assert.False(Quest.IsRelatedToLevel(quests, a, 25, recursive: false));
        // Level 3 is in neither quest, so the search goes round the whole circle and still has to
        // stop.
        Assert.False(Quest.IsRelatedToLevel(quests, a, 3, recursive: true));
        Assert.Equal([25, 12], quests.GetRelatedLevels(a, deep: true));
    }

    [Fact]
    public void Quests_sort_by_the_prefix_of_their_code()
    {
        // A code without a prefix comes first, and the prefixes have an order of their own that
        // isn't alphabetical. "C_a" stands before "C_B", so case is ignored within a prefix. The
        // list is reversed before sorting, so the comparison has to do the work.
        string[] sorted = ["plain", "G_z", "W_a", "C_a", "C_B", "L_a", "SW_a", "K_a"];
        var quests = sorted.Reverse().Select(static code => new Quest { description = code }).ToList();
        quests.Sort(QuestDB.QuestSortDelegate);
        Assert.Equal(sorted, quests.Select(static quest => quest.description));
    }
}
