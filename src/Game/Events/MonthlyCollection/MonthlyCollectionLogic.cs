namespace Purlpaws.MonthlyCollection;

// What others hear of the monthly collection.
// TODO(events): the collection itself; its installer makes a MonthlyAnalyticsController and disposes of it

/// <summary>What a task has paid.</summary>
public readonly record struct RewardData(int PointsAmount, string TaskId, int TaskProgress, int TaskGoal);

public sealed partial class MonthlyCollectionLogicInstaller : SingleCoreController
{
    public MonthlyCollectionLogic? collectionLogic { get; init; }
}

public sealed partial class MonthlyCollectionLogic
{
    public MonthlyCollectionModel? monthlyCollectionModel { get; init; }

    public event Action<RewardData>? OnTaskRewardClaimed;

    internal void TellRewardClaimed(RewardData reward) => OnTaskRewardClaimed.SafeInvoke(reward);
}

public sealed partial class MonthlyCollectionModel
{
    /// <summary>Null while none runs.</summary>
    public string? CollectionId { get; private set; }

    public event Action? OnNewMonthlyCollection;

    internal void Begin(string collectionId)
    {
        CollectionId = collectionId;
        OnNewMonthlyCollection.SafeInvoke();
    }
}
