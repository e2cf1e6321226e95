using Purlpaws.MonthlyCollection.Events;
using EventEntry = Purlpaws.TimeLimitedEventsController.EventPayloadData;

namespace Purlpaws;

// What events say of quests, achievements and live events.
public static partial class AnalyticHelper
{
    public static Payload GetQuestStartPayload(Quest quest) =>
        QuestPayload(quest.questType.ToString(), quest.description, isComplete: null);

    public static Payload GetQuestEndPayload(Quest quest, Quest.State state) =>
        QuestPayload(quest.questType.ToString(), quest.description, state == Quest.State.Completed);

    public static Payload GetQuestStartPayload(Streak streak) => QuestPayload("streak", streak.Id, isComplete: null);

    public static Payload GetQuestEndPayload(Streak streak, Quest.State state) =>
        QuestPayload("streak", streak.Id, state == Quest.State.Completed);

    public static void SetMonthlyCollectionEventPayloadData(Payload payload, RewardData reward) =>
        SetOnlyEvent(payload, "monthly_collection", reward.TaskId, reward.TaskGoal, reward.TaskProgress);

    public static void SetRewardsCalendarEventPayloadData(Payload payload, int rewardId, int totalRewards) =>
        SetOnlyEvent(payload, REWARDS_CALENDAR, "calendar_reward_collect", totalRewards, rewardId);

    /// <summary>A quest's rewards. All but coins, gems and boosters are counted together with the yarn.</summary>
    public static RewardsGroupData GetRewardsFromQuest(Quest quest)
    {
        var rewards = new RewardsGroupData();
        foreach (var reward in quest.GetItemRewards())
        {
            if (Core.Get<ItemDB>()?.GetItem(reward.ItemGuid) is not { } item) continue;
            if (PremiumHelpers.KindOf(item.guid) is EPryceType.coins or EPryceType.gems)
                rewards.LogPremium(item, reward.Quantity);
            else if (item.itemTag == ItemTag.BoosterItem) rewards.LogPowerup(item, reward.Quantity);
            else rewards.LogReq(item, reward.Quantity);
        }
        return rewards;
    }

    /// <param name="isComplete">Null for a start.</param>
    static Payload QuestPayload(string type, string name, bool? isComplete)
    {
        var payload = new Payload { [QUEST_TYPE_PARAM] = type };
        if (isComplete is { } isWon)
            payload[RESULT_NAME_PARAM] = (isWon ? ELevelResultName.complete : ELevelResultName.fail).ToString();
        return payload.Add(QUEST_NAME_GROUP_DATA_NAME, name);
    }

    static void SetOnlyEvent(Payload payload, string key, string name, int goal, int progress) =>
        payload[EVENT_GROUP_DATA_NAME] =
            new List<EventEntry> { new() { key = key, name = name, goal = goal, progress = progress } };

    /// <summary>The achievement whose popup is open; null if there is none.</summary>
    static Payload? GetAchievementData(bool skipReward)
    {
        if (Core.GetOrDefault<AchievementController>()?.uiPopup is not { } popup
            || Core.Get<QuestManager>()?.GetQuest(popup.questGuid) is not { } part)
            return null;
        var master = Core.Get<AchievementManager>()?.GetMasterAchievement(part);
        string award = master?.PayloadText(AchievementManager.ICON_URL_KEY) ?? "";
        return new AchievementData(award, skipReward ? null : GetRewardsFromQuest(part)).ToPayload();
    }

    /// <summary>The quests that have moved since the last event with this group.</summary>
    static Payload GetEventData()
    {
        var group = Payload.Empty;
        if (Core.GetOrDefault<TimeLimitedEventsController>()?.GetPayloads() is not { } entries) return group;
        AddRegularQuestsToQuestPayloads(entries);
        AddWinStreaksToQuestPayloads(entries);
        foreach (var entry in entries)
        {
            var told = new Payload { ["name"] = entry.name, ["goal"] = entry.goal, ["progress"] = entry.progress };
            if (group.ContainsKey(entry.key)) EngineLog.Error($"payload already contains quest key: {entry.key}");
            else group[entry.key] = told;
        }
        return group;
    }

    static void AddRegularQuestsToQuestPayloads(List<EventEntry> entries)
    {
        if (Document?.questProgressData.recentlyUpdatedQuestGuids is not { Count: > 0 } updated) return;
        int number = 0;
        foreach (var quest in Core.GetOrDefault<QuestManager>()?.GetListOfActiveQuests() ?? [])
        {
            if (quest is not { showInQuestsUI: true, questType: QuestType.VisitMapEvent or QuestType.General }
                || !updated.Remove(quest.guid))
                continue;
            entries.Add(new EventEntry
            {
                key = $"general{++number}",
                name = quest.description,
                goal = quest.targetProgress,
                progress = quest.currentProgress,
            });
        }
    }

    static void AddWinStreaksToQuestPayloads(List<EventEntry> entries)
    {
        if (Core.GetOrDefault<WinStreaksController>() is not { } streaks
            || Document?.questProgressData is not { } saved) return;
        var (macro, micro, updated) = (streaks.GetMacroStreak, streaks.GetMicroStreak, saved.recentlyUpdatedQuestGuids);
        int first = entries.Count;
        if (macro != null && updated.Contains(macro.Id))
        {
            macro.GetActiveMacroPayloads(entries, saved.consumedStreaks);
            if (macro.GetJustCompletedMacroPayload() is { } reached) entries.Add(reached);
            if (macro != micro) updated.Remove(macro.Id);
        }
        if (micro != null && updated.Remove(micro.Id)) entries.Add(micro.GetMicroPayload());
        for (int i = first; i < entries.Count; i++) entries[i].key = $"streak{i - first + 1}";
    }
}
