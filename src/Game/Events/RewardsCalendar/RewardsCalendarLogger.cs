/*
 * Reports collected and missed calendar gifts to analytics. The controller subscribes to the
 * logic's events and passes them on to the logger: a collected gift gives an economy report and
 * then a funnel step, a missed one only the step. The logger sends the steps itself and leaves the
 * economy report to the economy logger.
 */
using Purlpaws.RewardsCalendar;
using static Purlpaws.AnalyticHelper;

namespace Purlpaws.Analytic;

/// <summary>The rewards calendar's funnel, fed by the <see cref="RewardsCalendarAnalyticsController"/>.</summary>
public interface IRewardsCalendarLogger
{
    /// <summary>Reports the rewards that were collected, and clears them.</summary>
    void LogCalendarReward(string calendarId, int rewardId, int totalRewards);

    void LogRewardCollected(string calendarId, int rewardId);
    void LogRewardMissed(string calendarId, int rewardId);
}

public sealed class RewardsCalendarLogger(IAnalyticController controller, IEconomyAnalyticsLogger economy)
    : TopicLogger(controller), IRewardsCalendarLogger
{
    public void LogCalendarReward(string calendarId, int rewardId, int totalRewards)
    {
        var eventData = Payload.Empty;
        SetRewardsCalendarEventPayloadData(eventData, rewardId, totalRewards);
        eventData.AddEventId(REWARDS_CALENDAR_ID, calendarId);
        economy.LogCollectRewardsCalendarReward(eventData);
        // Cleared only after the report has been handed over, so that the next one starts without
        // this gift's entries.
        rewardCollectGroupData.Clear();
    }

    public void LogRewardCollected(string calendarId, int rewardId) =>
        LogEvent(calendarId, rewardId, "reward_collected");

    public void LogRewardMissed(string calendarId, int rewardId) => LogEvent(calendarId, rewardId, "reward_missed");

    /// <summary>
    /// The day goes in as seq, the calendar's id in a nested payload: missing day 3 sends the step
    /// reward_missed with seq 3.
    /// </summary>
    void LogEvent(string calendarId, int rewardId, string stepName) => Send(Funnel, Step(REWARDS_CALENDAR, stepName)
        .Add("seq", rewardId)
        .Add(EVENT_GROUP_DATA_NAME, new Payload { [REWARDS_CALENDAR_ID] = calendarId }),
        GroupSets.Progress);
}

/// <summary>Listens to the calendar and tells the logger. The installer makes it and disposes of it.</summary>
public sealed class RewardsCalendarAnalyticsController : IDisposable
{
    readonly IRewardsCalendarLogger? _logger;
    readonly RewardsCalendarLogic? _logic;

    public RewardsCalendarAnalyticsController(IRewardsCalendarLogger? logger, RewardsCalendarLogic? logic)
    {
        (_logger, _logic) = (logger, logic);
        _logic?.OnRewardCollected += OnRewardCollected;
        _logic?.OnRewardMissed += OnRewardMissed;
    }

    /// <summary>
    /// The logic's own Dispose leaves these two events alone, so the handlers are taken off here. A
    /// second call finds nothing to remove.
    /// </summary>
    public void Dispose()
    {
        _logic?.OnRewardCollected -= OnRewardCollected;
        _logic?.OnRewardMissed -= OnRewardMissed;
    }

    /// <summary>
    /// rewardCount is the number of days in the calendar, not the size of the gift: day 3 of 7
    /// arrives as 3 and 7.
    /// </summary>
    void OnRewardCollected(string calendarId, int rewardId, int rewardCount)
    {
        _logger?.LogCalendarReward(calendarId, rewardId, rewardCount);
        _logger?.LogRewardCollected(calendarId, rewardId);
    }

    void OnRewardMissed(string calendarId, int rewardId) => _logger?.LogRewardMissed(calendarId, rewardId);
}
