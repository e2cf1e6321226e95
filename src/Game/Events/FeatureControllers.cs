/*
 * Passes the events of the monthly collection and of the rewards calendar on to their analytics
 * loggers. Each constructor subscribes the handlers, which then report until Dispose takes the
 * same handlers off again. Each dependency may be null: without the logic or the scene manager
 * nothing is subscribed there, and without the logger the handlers run to no effect.
 */
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Events;
using Purlpaws.RewardsCalendar;

namespace Purlpaws.Analytic;

// Each of these listens to a feature and tells its logger, so that the feature's logic has no analytics in it.
// The feature makes its controller and disposes of it.

public sealed class MonthlyAnalyticsController : IDisposable
{
    readonly IMonthlyAnalyticsLogger? _logger;
    readonly MonthlyCollectionLogic? _mcLogic;
    readonly SceneManager? _sceneManager;

    public MonthlyAnalyticsController(
        IMonthlyAnalyticsLogger? logger, MonthlyCollectionLogic? mcLogic, SceneManager? sceneManager)
    {
        (_logger, _mcLogic, _sceneManager) = (logger, mcLogic, sceneManager);
        _sceneManager?.SceneLoaded += OnSceneLoaded;
        // Dispose reads Model anew to unsubscribe, so the handler comes off only if Model is still
        // the same object by then.
        _mcLogic?.Model.OnNewMonthlyCollection += OnNewMonthlyCollection;
        _mcLogic?.OnTaskRewardClaimed += OnMcClaimRewardRequest;
        UpdateLoggerMonthlyCollectionId();
    }

    public void Dispose()
    {
        _sceneManager?.SceneLoaded -= OnSceneLoaded;
        _mcLogic?.Model.OnNewMonthlyCollection -= OnNewMonthlyCollection;
        _mcLogic?.OnTaskRewardClaimed -= OnMcClaimRewardRequest;
    }

    public string? GetMonthlyCollectionId() => _mcLogic?.Model.CollectionId;

    /// <summary>A collection that the player has seen before raises no event.</summary>
    public void UpdateLoggerMonthlyCollectionId() => _logger?.SetMonthlyCollectionId(GetMonthlyCollectionId());

    void OnSceneLoaded(Scene scene)
    {
        // Loading the collection shop counts as a visit to the goals; other scenes are passed
        // over.
        if (scene == Scene.CollectionShop) _logger?.LogVisitGoals();
    }

    void OnNewMonthlyCollection()
    {
        // The id goes first: LogStartEvent takes none, so a logger that relies on the id set
        // before would otherwise report the start under the previous collection.
        UpdateLoggerMonthlyCollectionId();
        _logger?.LogStartEvent();
        _logger?.OnNewMonthlyCollection(GetMonthlyCollectionId());
    }

    void OnMcClaimRewardRequest(RewardData rewardData) => _logger?.LogCollectTaskReward(rewardData);
}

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

    public void Dispose()
    {
        _logic?.OnRewardCollected -= OnRewardCollected;
        _logic?.OnRewardMissed -= OnRewardMissed;
    }

    void OnRewardCollected(string calendarId, int rewardId, int rewardCount)
    {
        // One collected reward makes two reports, first with its count and then without it.
        _logger?.LogCalendarReward(calendarId, rewardId, rewardCount);
        _logger?.LogRewardCollected(calendarId, rewardId);
    }

    void OnRewardMissed(string calendarId, int rewardId) => _logger?.LogRewardMissed(calendarId, rewardId);
}
