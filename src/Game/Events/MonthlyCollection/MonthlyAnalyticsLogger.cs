using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Events;
using static Purlpaws.AnalyticsSequentialEvents;

namespace Purlpaws.Analytic;

/// <summary>
/// The funnel of the monthly collection. The <see cref="MonthlyAnalyticsController"/> feeds it; only visits of the shop
/// come from the windows themselves.
/// </summary>
public interface IMonthlyAnalyticsLogger
{
    void SetMonthlyCollectionId(string? id);
    void LogVisitGoals();
    void LogStartEvent();
    void LogVisitShop();

    /// <summary>Reports the rewards that were collected, and clears them.</summary>
    void LogCollectTaskReward(RewardData rewardData);

    void OnNewMonthlyCollection(string? id);
    void ResetSequenceEvents();
}

public sealed class MonthlyAnalyticsLogger(IAnalyticController controller, IEconomyAnalyticsLogger economy)
    : TopicLogger(controller), IMonthlyAnalyticsLogger
{
    string? _monthlyCollectionId;

    public void SetMonthlyCollectionId(string? id) => _monthlyCollectionId = id;
    public void LogVisitGoals() => LogEvent(McVisitGoals);
    public void LogStartEvent() => LogEvent(McStart);
    public void LogVisitShop() => LogEvent(McVisitShop);

    public void LogCollectTaskReward(RewardData rewardData)
    {
        var eventData = Payload.Empty;
        AnalyticHelper.SetMonthlyCollectionEventPayloadData(eventData, rewardData);
        economy.LogCollectMonthlyCollectionReward(eventData);
        AnalyticHelper.rewardCollectGroupData.Clear();
    }

    public void OnNewMonthlyCollection(string? id)
    {
        if (!string.IsNullOrEmpty(id) && id != AnalyticHelper.Important?.monthlyCollectionState?.PreviousState.Id)
            ResetSequenceEvents();
    }

    /// <summary>Visits are counted anew for each collection, starts are not.</summary>
    public void ResetSequenceEvents() => ResetCounter(McVisitGoals, McVisitShop);

    /// <param name="stepName">Also the name of its counter.</param>
    void LogEvent(string stepName) => Send(Funnel, Step("monthly_collection", stepName)
        .Add("seq", IncrementAndGet(stepName))
        .Add(AnalyticHelper.EVENT_GROUP_DATA_NAME,
            new Payload { [AnalyticHelper.MONTHLY_COLLECTION_ID] = _monthlyCollectionId }),
        GroupSets.Progress);
}

/// <summary>Listens to the collection and tells the logger. The installer makes it and disposes of it.</summary>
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
        if (scene == Scene.CollectionShop) _logger?.LogVisitGoals();
    }

    void OnNewMonthlyCollection()
    {
        UpdateLoggerMonthlyCollectionId();
        _logger?.LogStartEvent();
        _logger?.OnNewMonthlyCollection(GetMonthlyCollectionId());
    }

    void OnMcClaimRewardRequest(RewardData rewardData) => _logger?.LogCollectTaskReward(rewardData);
}
