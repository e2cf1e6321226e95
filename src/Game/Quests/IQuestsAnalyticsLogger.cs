namespace Purlpaws.Analytic;

/// <summary>Reports quests and streaks; <see cref="AnalyticHelper"/> makes the payloads for both.</summary>
public interface IQuestsAnalyticsLogger
{
    void LogPlayerQuestStart(Payload eventData);
    void LogPlayerQuestEnd(Payload eventData);
}
