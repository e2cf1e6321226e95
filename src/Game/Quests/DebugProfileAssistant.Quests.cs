namespace Purlpaws;

// Does quests on the player's behalf.
public static partial class DebugProfileAssistant
{
    /// <summary>What is done besides raising the player's level.</summary>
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
        All = -1,
    }

    /// <summary>Does the quests of a level that bring an envelope.</summary>
    public static void CompleteEnvelopes(int levelNumber)
    {
        foreach (var quest in GetQuests(levelNumber, recursive: false)) CompleteQuest(quest, CompleteMode.Envelopes);
    }

    /// <summary>True if the mode covers the quest and it wasn't done yet.</summary>
    public static bool CompleteQuest(Quest quest, CompleteMode mode)
    {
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
        bool isCovered = mode.HasFlag(needed) || mode.HasFlag(CompleteMode.AllOtherQuests);
        if (!isCovered || quest.state == Quest.State.Completed) return false;
        quest.ForceComplete();
        return true;
    }

    /// <summary>Marks a quest as one whose reward has been collected, and pays the reward.</summary>
    public static void FixQuestAfterForceCompletion(Quest quest, QuestProgressData progress)
    {
        Core.GetOrDefault<QuestManager>()?.SaveProgress(quest);
        progress.completedQuestsGUIDs.Remove(quest.guid);
        progress.activeQuestsGUIDs.Remove(quest.guid);
        progress.newQuestsGUIDs.Remove(quest.guid);
        Consume(quest, progress.consumedQuestsGUIDs);
    }

    /// <summary>Marks a part of an achievement as one whose reward has been collected, and pays the reward.</summary>
    public static void FixAchievementPart(Quest quest, QuestProgressData progress)
    {
        progress.completedAchievements.Remove(quest.guid);
        Consume(quest, progress.consumedAchievements);
    }

    static void Consume(Quest quest, List<string> consumed)
    {
        if (!consumed.Contains(quest.guid)) consumed.Add(quest.guid);
        if (!PaidRewards.TryMark(quest, PaidRewards.Occasion.Claim)) return;
        foreach (var reward in quest.Rewards) reward.CollectReward();
    }
}
