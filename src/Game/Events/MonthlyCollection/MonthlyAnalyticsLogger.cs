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
