/*
 * Moves a save ahead in two steps: first stars, level counters and milestone rewards, then the
 * quests whose level condition lies within the range. CompleteQuest decides by mode and forces a
 * quest to completion, FixQuestAfterForceCompletion files it as consumed and collects its rewards,
 * and the quest manager saves the progress last. The remaining methods find level numbers for a
 * location or for the paw tutorial.
 */
namespace Purlpaws;

/// <summary>Moves a save ahead, as if levels had been played and quests done.</summary>
public static class DebugProfileAssistant
{
    /// <summary>What is done besides.</summary>
    [Flags]
    public enum CompleteMode
    {
        None = 0,
        Levels = 1,
        Tutorials = 2,
        Envelopes = 4,
        Patterns = 8,
        AllOtherQuests = 16,
        Standard = Levels | Tutorials | Envelopes | Patterns,
        /// <summary>
        /// -1 sets every bit, so HasFlag is true for any mode asked of it.
        /// </summary>
        All = -1,
    }

    const int LastFtueLevel = 7;
    const int MostStars = 3;
    const string TUTORIAL_PAW_QUEST = "07d2a407-1368-4368-b327-8a8b8b3902ec";

    static PersistedData Document => Core.Get<ProfileAssistant>()!.userProfile.persistedData;

    public static void CompleteFTUE() => CompleteLevelsUpToFast(LastFtueLevel, CompleteMode.Standard, MostStars);

    /// <param name="stars">For each level; below 1 for all three.</param>
    public static void CompleteLevelsUpToFast(int levelNumber, CompleteMode mode, int stars)
    {
        var assistant = Core.Get<ProfileAssistant>()!;
        if (mode.HasFlag(CompleteMode.Levels))
        {
            for (int level = 1; level <= levelNumber; level++)
                assistant.userProfile.SetStars(level, stars < 1 ? MostStars : stars);
            // AddLevel takes a difference: at level 3 with levelNumber 7 it gets 5, which leads to
            // level 8, the first one not played. Max keeps a player who is already further from
            // being moved back.
            assistant.AddLevel(Math.Max(0, levelNumber + 1 - assistant.CurrentLevel));
            var important = Document.importantData;
            // The counters are taken from CurrentLevel, so this must come after AddLevel: at level
            // 8, 7 levels are passed.
            important.passedLevelsCount = assistant.CurrentLevel - 1;
            important.lastVisitedLevel = important.lastClickedLevel = assistant.CurrentLevel;
            MilestoneRewardsConfig.AutoClaimMilestoneRewardsUpTo(levelNumber);
        }

        var quests = Core.GetOrDefault<QuestDB>()?.All ?? [];
        // ToList runs CompleteQuest once for each quest. A lazy query would run again in
        // SaveProgress and find nothing, as the quests are completed by then. The level is tested
        // first, so a quest beyond the range isn't touched; without a level condition LevelOf is
        // null, the comparison is false and the quest is left out.
        var done = quests.Where(quest => LevelOf(quest) <= levelNumber && CompleteQuest(quest, mode)).ToList();
        foreach (var quest in done) FixQuestAfterForceCompletion(quest, Document.questProgressData);
        Core.GetOrDefault<QuestManager>()?.SaveProgress(done);
    }

    /// <summary>True if the mode covers the quest and it wasn't done yet.</summary>
    public static bool CompleteQuest(Quest quest, CompleteMode mode)
    {
        // An unspecified quest whose description has both "part1" and "Collect", in that exact
        // case, needs None.
        var needed = quest.questType switch
        {
            QuestType.TutorialQuest => CompleteMode.Tutorials,
            QuestType.Envelope => CompleteMode.Envelopes,
            QuestType.Match3 or QuestType.LevelCompletion => CompleteMode.Levels,
            QuestType.AcquirePattern or QuestType.AcquirePatternPart => CompleteMode.Patterns,
            QuestType.Unspecified when quest.description.Contains("part1") && quest.description.Contains("Collect") =>
                CompleteMode.None,
            _ => CompleteMode.AllOtherQuests,
        };
        // HasFlag(None) is true for every mode, so quests that need None are always covered.
        // AllOtherQuests covers every type, also without the flag of its own.
        bool isCovered = mode.HasFlag(needed) || mode.HasFlag(CompleteMode.AllOtherQuests);
        if (!isCovered || quest.state == Quest.State.Completed) return false;
        quest.ForceComplete();
        return true;
    }

    /// <summary>
    /// Collects the rewards without asking whether that was done before, so call it once for each
    /// quest. CompleteLevelsUpToFast keeps to this by passing only quests for which CompleteQuest
    /// returned true.
    /// </summary>
    public static void FixQuestAfterForceCompletion(Quest quest, QuestProgressData progress)
    {
        progress.completedQuestsGUIDs.Remove(quest.guid);
        progress.activeQuestsGUIDs.Remove(quest.guid);
        progress.newQuestsGUIDs.Remove(quest.guid);
        progress.consumedQuestsGUIDs.Add(quest.guid);
        foreach (var reward in quest.Rewards) reward.CollectReward();
    }

    /// <summary>
    /// Locations without levels don't count towards a location's number: with 10, 0 and 15 levels,
    /// location 2 is the third one and its last level is 25.
    /// </summary>
    public static IEnumerable<Location> LocationsWithLevels() => (Core.Get<WorldDB>()?.dataList ?? [])
        .SelectMany(static world => world.locations).Where(static location => location.levelsCount > 0);

    /// <summary>The last level of that location, counted from 1 through all worlds.</summary>
    public static int GetLevelsNumberForLocation(int locationNumber) =>
        LocationsWithLevels().Take(locationNumber).Sum(static location => location.levelsCount);

    /// <summary>The level at which the paw is explained; -1 if that is unknown.</summary>
    public static int GetPawTutorialLevelNumber()
    {
        var lesson = Core.GetOrDefault<QuestDB>()?.GetQuest(TUTORIAL_PAW_QUEST);
        // Only the first condition is looked at, unlike in LevelOf, which takes the first level
        // condition wherever it stands.
        return lesson is { enableConditions: [ConditionLevel level, ..] } ? level.levelNumber : -1;
    }

    static int? LevelOf(Quest quest) => quest.EnableConditions.OfType<ConditionLevel>().FirstOrDefault()?.levelNumber;
}
