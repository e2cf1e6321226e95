using Purlpaws.MonthlyCollection.Events;
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection
{
    /// <summary>What the models and screens ask of the <see cref="MonthlyCollectionLogic"/>.</summary>
    public static class MonthlyCollectionSignalBus
    {
        public static event Action<ClaimRewardRequestMeta>? OnClaimRewardRequest;
        public static event Action? OnStateSaveRequest;
        public static event Action<TaskModel?>? OnPlayRequest;
        public static event Action? OnTutorialRequest;

        static MonthlyCollectionSignalBus() => Statics.OnReset(static () =>
            (OnClaimRewardRequest, OnStateSaveRequest, OnPlayRequest, OnTutorialRequest) = (null, null, null, null));

        public static void FireClaimRewardRequest(ClaimRewardRequestMeta request) =>
            OnClaimRewardRequest?.Invoke(request);

        public static void FireSaveRequest() => OnStateSaveRequest?.Invoke();
        public static void FirePlayRequest(TaskModel? task) => OnPlayRequest?.Invoke(task);
        public static void FireTutorialRequest() => OnTutorialRequest?.Invoke();
    }
}

namespace Purlpaws.MonthlyCollection.Events
{
    /// <summary>Asks for a task's coupons. The collection's logic accepts at once, and never declines.</summary>
    public readonly record struct ClaimRewardRequestMeta(Action OnAccepted, Action OnDeclined, RewardData RewardData);

    /// <summary>What a task has paid.</summary>
    public readonly record struct RewardData(int PointsAmount, string TaskId, int TaskProgress, int TaskGoal);
}
