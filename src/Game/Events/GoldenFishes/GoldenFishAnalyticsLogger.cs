/*
 * Reports joining the race, visiting its leaderboard and claiming its reward as steps of one
 * analytics funnel. Each step carries the race's id and a sequence number from a counter of its
 * own, so a second leaderboard visit raises that step's number and leaves the others alone.
 */
using static Purlpaws.AnalyticsSequentialEvents;

namespace Purlpaws.Analytic;

/// <summary>The funnel of the race for golden fishes.</summary>
public interface IGoldenFishAnalyticsLogger
{
    void LogGfParticipateSuccess(string? gfId);
    void LogGfVisitLeaderboard(string? gfId);
    void LogGfRewardClaimed(string? gfId);
    void ResetGFSequenceEvents();
}

public sealed class GoldenFishAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IGoldenFishAnalyticsLogger
{
    public void LogGfParticipateSuccess(string? gfId) => LogEvent(GfAddToLeaderboard, gfId);
    public void LogGfVisitLeaderboard(string? gfId) => LogEvent(GfVisitLeaderboard, gfId);
    public void LogGfRewardClaimed(string? gfId) => LogEvent(GfRewardClaimed, gfId);
    /// <summary>
    /// Lists the same three names that are logged above; a step left out here would go on counting
    /// from its old number.
    /// </summary>
    public void ResetGFSequenceEvents() => ResetCounter(GfAddToLeaderboard, GfRewardClaimed, GfVisitLeaderboard);

    /// <param name="stepName">Also the name of its counter.</param>
    void LogEvent(string stepName, string? gfId) => Send(Funnel, Step("golden_fish", stepName)
        .Add("seq", IncrementAndGet(stepName))
        .Add(AnalyticHelper.EVENT_GROUP_DATA_NAME, new Payload { [AnalyticHelper.GF_PARAM_NAME] = gfId }),
        GroupSets.Progress);
}
