/*
 * Sends a funnel event when a lesson starts and another when it ends, numbered by a counter that
 * lives in the player's analytic state. A start advances the counter and an end only reads it, so
 * the start has to be logged first for both events to carry the same number. If there is no
 * analytic state, the event is dropped and an error is logged.
 */
using System.Globalization;

namespace Purlpaws.Analytic;

/// <summary>Reports the lessons, numbered in the order in which the player meets them.</summary>
public interface ITutorialAnalyticsLogger
{
    void LogPlayerBeginTutorialStep(BaseTutorialEntry entry);
    void LogPlayerEndTutorialStep(BaseTutorialEntry entry);
    void LogFTUEComplete();
}

public sealed class TutorialAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), ITutorialAnalyticsLogger
{
    public void LogPlayerBeginTutorialStep(BaseTutorialEntry entry)
    {
        // With the counter at 2, this start stores and sends 3, and the end that follows sends 3
        // as well.
        if (FindState() is { } state) LogEvent(Start, entry.tutorialName, ++state.tutorialOrder);
    }

    public void LogPlayerEndTutorialStep(BaseTutorialEntry entry)
    {
        if (FindState() is { } state) LogEvent(End, entry.tutorialName, state.tutorialOrder);
    }

    /// <summary>The catalogue has no event for it.</summary>
    public void LogFTUEComplete() { }

    static AnalyticState? FindState()
    {
        var state = AnalyticHelper.Important?.analytics;
        if (state == null) EngineLog.Error("Can't log event! ProfileAssistant is missing!");
        return state;
    }

    void LogEvent(string action, string name, int order)
    {
        var payload = Step("tutorial", name, action)
            .Add("orderValue", order.ToString(CultureInfo.InvariantCulture))
            .Add("locationName", AnalyticHelper.GetLocationName());
        AnalyticHelper.FillPayload(payload, GroupSets.Basic);
        payload[AnalyticHelper.TUTORIAL_GROUP_DATA_NAME] = AnalyticHelper.GetTutorialData(name, order);
        Send(Funnel, payload);
    }
}
