namespace Purlpaws;

// Daily and seasonal quests wait for a special event with their own name, such as "OnEasy3", and stop at "OffEasy3".
public sealed partial class QuestManager
{
    public void GetDailyQuests(out List<Quest> easy, out List<Quest> medium, out List<Quest> hard)
    {
        var dailies = GetListOfQuestsWithType(QuestType.Daily).ToLookup(static quest => quest.difficultyType);
        easy = [.. dailies[QuestDifficultyType.Easy]];
        medium = [.. dailies[QuestDifficultyType.Medium]];
        hard = [.. dailies[QuestDifficultyType.Hard]];
    }

    public List<Quest> GetTimeLimitedEvents() => GetListOfQuestsWithType(QuestType.Seasonal);

    /// <summary>
    /// The daily quest waits for nothing but its switch. A completed one is reset here for its next turn.
    /// </summary>
    public bool DailyCanBeSwitchedOn(Quest quest)
    {
        if (quest.state == Quest.State.Completed)
        {
            // A new turn would lose its reward.
            if (PaidRewards.IsOwed(quest)) return false;
            quest.Reset();
        }
        return quest.EnableConditions.Where(static condition => !condition.isMet).ToList()
            is [ConditionTrigger { trigger: DailySwitchTrigger }];
    }

    public void SwitchDailyQuest(Quest quest, SwitchType switchType)
    {
        string key = quest.questType == QuestType.Daily ? Quest.PayloadDailyKey : Quest.PayloadSeasonalKey;
        if (quest.PayloadText(key) == null)
            GameLogger.Quests.Error("There is no index for daily quest {0} {1}", quest.guid, quest.description);
        else if (quest.PayloadNumber(key) is { } index)
            Core.Get<MapEventBus>()?.StartSpecialEvent($"{switchType}{quest.difficultyType}{index}");
    }
}
