/*
 * Builds the parts of an analytics payload that tell of quests, streaks and live events.
 * GetEventData starts from the entries of the TimeLimitedEventsController, lets two helpers append
 * regular quests and win streaks to that list, and then turns it into a group with one payload per
 * key. The helpers share the save's recentlyUpdatedQuestGuids and take out the ids they have told,
 * so a quest is told again after it has moved again. The monthly collection and the rewards
 * calendar go another way: SetOnlyEvent gives their payload a list with a single entry.
 */
using Purlpaws.MonthlyCollection.Events;
using EventEntry = Purlpaws.TimeLimitedEventsController.EventPayloadData;

namespace Purlpaws;

// What analytics hears of live events.
public static partial class AnalyticHelper
{
    public static Payload GetQuestStartPayload(Streak streak) => QuestPayload("streak", streak.Id, isComplete: null);

    /// <summary>
    /// A state other than Completed is told as not complete, while a start passes null because
    /// there is no result yet.
    /// </summary>
    public static Payload GetQuestEndPayload(Streak streak, Quest.State state) =>
        QuestPayload("streak", streak.Id, state == Quest.State.Completed);

    public static void SetMonthlyCollectionEventPayloadData(Payload payload, RewardData reward) =>
        SetOnlyEvent(payload, "monthly_collection", reward.TaskId, reward.TaskGoal, reward.TaskProgress);

    /// <summary>
    /// The reward's id serves as the progress and the total as the goal: reward 3 of 7 is told as
    /// progress 3, goal 7.
    /// </summary>
    public static void SetRewardsCalendarEventPayloadData(Payload payload, int rewardId, int totalRewards) =>
        SetOnlyEvent(payload, REWARDS_CALENDAR, "calendar_reward_collect", totalRewards, rewardId);

    /// <summary>The quests that have moved since the last event with this group.</summary>
    static Payload GetEventData()
    {
        var group = Payload.Empty;
        // Without the controller this returns before the helpers run, so the updated guids stay in
        // the save for a later call.
        if (Core.GetOrDefault<TimeLimitedEventsController>()?.GetPayloads() is not { } entries) return group;
        AddRegularQuestsToQuestPayloads(entries);
        AddWinStreaksToQuestPayloads(entries);
        foreach (var entry in entries)
        {
            var told = new Payload { ["name"] = entry.name, ["goal"] = entry.goal, ["progress"] = entry.progress };
            // Of two entries with the same key the first is kept; the later one is logged and
            // dropped.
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
            // Remove both asks whether the quest has moved and takes its guid off the list. It
            // stands last so that a quest turned down by the pattern keeps its guid.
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
            // When both names mean the same streak, the id has to stay for the Remove below, or
            // the micro payload would be lost.
            if (macro != micro) updated.Remove(macro.Id);
        }
        if (micro != null && updated.Remove(micro.Id)) entries.Add(micro.GetMicroPayload());
        // Numbered at the end, because the number of macro entries varies. Counting from first
        // leaves earlier entries alone: with four already there, index 4 becomes streak1.
        for (int i = first; i < entries.Count; i++) entries[i].key = $"streak{i - first + 1}";
    }

    static void SetOnlyEvent(Payload payload, string key, string name, int goal, int progress) =>
        payload[EVENT_GROUP_DATA_NAME] =
            new List<EventEntry> { new() { key = key, name = name, goal = goal, progress = progress } };
}
