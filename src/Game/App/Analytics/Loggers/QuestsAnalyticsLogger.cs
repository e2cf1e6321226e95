/*
 * Reports the start and end of a player's quests as "meta" events. Describe reduces the caller's
 * data to type, quest name and action, and LogEvent fills in the shared groups and sends the
 * result, or drops it if Describe gave null.
 */
using static Purlpaws.AnalyticHelper;

namespace Purlpaws.Analytic;

public sealed class QuestsAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IQuestsAnalyticsLogger
{
    const string QUESTS_EVENT_NAME = "meta";
    const PL QUESTS_EVENT_FLAGS = GroupSets.Balances | PL.Event;

    public void LogPlayerQuestStart(Payload eventData) => LogEvent(Describe(eventData, Start));

    public void LogPlayerQuestEnd(Payload eventData)
    {
        // An end without a result entry is not reported at all. If the quest's type is missing,
        // Add is skipped and LogEvent receives null.
        if (eventData.TryGetValue(RESULT_NAME_PARAM, out object? result))
            LogEvent(Describe(eventData, End)?.Add("result", result));
    }

    /// <summary>The data of a quest's event; null if the quest's type is missing.</summary>
    static Payload? Describe(Payload eventData, string action) => eventData[QUEST_TYPE_PARAM] is not { } type ? null
        : new()
        {
            ["typeName"] = type.ToString(),
            ["quest"] = eventData[QUEST_NAME_GROUP_DATA_NAME] ?? "",
            ["action"] = action,
        };

    void LogEvent(Payload? payload)
    {
        if (payload != null) Send(QUESTS_EVENT_NAME, FillPayload(payload, QUESTS_EVENT_FLAGS));
    }
}
