using Purlpaws.MonthlyCollection.Actions;
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Events;
using Purlpaws.MonthlyCollection.Models;
using Purlpaws.MonthlyCollection.State;
using Purlpaws.TimerHelper;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.MonthlyCollection;

/// <summary>
/// Runs the monthly collection from the level on at which it opens: keeps its <see cref="Model"/> up to date, pays what
/// tasks have earned, and says which of its screens comes next.
/// </summary>
public sealed partial class MonthlyCollectionLogic : IDisposable
{
    const float TIMER_UPDATE_INTERVAL_SEC = 1;

    readonly MonthlyCollectionConfig? _config;
    readonly IMonthlyCollectionSaves _saves;
    readonly IMonthlyCollectionViews _views;
    readonly IUnbiasedTimeProvider _timeProvider;
    readonly IIntervalTimerHelper _timer;
    readonly IMonthlyCollectionInventory _inventory;
    readonly MonthlyCollectionState _state;
    readonly CollectionActionFactory _actionFactory = new();

    bool isActive;

    /// <summary>The player has asked for the collection's screen.</summary>
    public event Action? OnControllerShow;

    public event Action<RewardData>? OnTaskRewardClaimed;

    public MonthlyCollectionLogic(
        MonthlyCollectionConfig? config, IMonthlyCollectionSaves saves, IMonthlyCollectionViews views,
        IUnbiasedTimeProvider timeProvider, IIntervalTimerHelper timer, IMonthlyCollectionInventory inventory)
    {
        (_config, _saves, _views) = (config, saves, views);
        (_timeProvider, _timer, _inventory) = (timeProvider, timer, inventory);
        _state = saves.Load();
        Model = new MonthlyCollectionModel(config, _state, timeProvider);
        Model.OnCollectionLeft += PutCouponsAside;
        Model.OnCollectionResumed += TakeCouponsBack;
    }

    public MonthlyCollectionModel Model { get; }

    /// <summary>
    /// The player's level is high enough. A player who has once taken part stays in, whatever level a newer document
    /// asks for.
    /// </summary>
    public bool IsUserLevelConditionPassed =>
        _saves.GetCurrentUserLevel() >= (_config?.UserLevelRequired ?? 0) || _state.IsParticipatedOnce;

    public bool CanShowRibbon => !VersionHelpers.IsAppVersionLowerThan(Model.MinClientVersion ?? "")
        && IsUserLevelConditionPassed && !Model.IsHidden;

    /// <summary>The shop is open to this player, and has the item.</summary>
    public bool Sells(string itemGuid) => CanShowRibbon && Model.ShopModel.GetShopPackages().Exists(offer =>
        offer.Limit.x < offer.Limit.y && offer.Package.entryData.Exists(entry => entry.itemGUID == itemGuid));

    /// <summary>How long this player still has something to do or to buy here; null once there is nothing.</summary>
    public DateTime? OpenUntil => IsFinished ? null : Model.NextEnd;

    /// <summary>The shop has something for the coupons that the player has.</summary>
    public bool CanSpendCoupons => _inventory.GetPoints() >= Model.ShopModel.GetCheapestPackagePrice();

    /// <summary>The tasks are over, and the coupons are too few for anything in the shop.</summary>
    bool IsFinished =>
        Model.MonthlyTasks?.CurrentState is TasksCollectionModel.State.TimedOut or TasksCollectionModel.State.Closed
        && !CanSpendCoupons;

    public void Initialize()
    {
        if (IsUserLevelConditionPassed) Activate();
        else _saves.OnUserLevelUpdate += OnUserLevelUpdate;
    }

    public void Dispose()
    {
        _saves.OnUserLevelUpdate -= OnUserLevelUpdate;
        isActive = false;
        MonthlyCollectionSignalBus.OnClaimRewardRequest -= OnClaimRewardRequest;
        MonthlyCollectionSignalBus.OnStateSaveRequest -= _saves.Save;
        MonthlyCollectionSignalBus.OnPlayRequest -= OnPlayRequest;
        MonthlyCollectionSignalBus.OnTutorialRequest -= OnTutorialRequest;
        _timeProvider.UnSubscribeOnSyncStateChanged(OnSyncStateChanged);
        Model.Dispose();
        _timer.Stop();
        _saves.Dispose();
        _views.Dispose();
        _timeProvider.Dispose();
    }

    void OnUserLevelUpdate()
    {
        if (!IsUserLevelConditionPassed) return;
        _saves.OnUserLevelUpdate -= OnUserLevelUpdate;
        Activate();
    }

    void Activate()
    {
        if (isActive) return;
        isActive = true;
        MonthlyCollectionSignalBus.OnClaimRewardRequest += OnClaimRewardRequest;
        MonthlyCollectionSignalBus.OnStateSaveRequest += _saves.Save;
        MonthlyCollectionSignalBus.OnPlayRequest += OnPlayRequest;
        MonthlyCollectionSignalBus.OnTutorialRequest += OnTutorialRequest;
        if (_timeProvider.Synced) StartTasks();
        else _timeProvider.SubscribeOnSyncStateChanged(OnSyncStateChanged);
        _views.Init(Model);
    }

    void OnSyncStateChanged(SyncStatus status)
    {
        if (!_timeProvider.Synced) return;
        _timeProvider.UnSubscribeOnSyncStateChanged(OnSyncStateChanged);
        StartTasks();
    }

    void StartTasks()
    {
        // Older saves keep the last collection's coupons among the player's things until they become coins.
        if (_state.PreviousState is { Id.Length: > 0, IsCompensationClaimed: false, Coupons: null } previous)
            PutCouponsAside(previous);
        Model.Init();
        _timer.StartTimer(TIMER_UPDATE_INTERVAL_SEC, Model.Update);
    }

    void OnClaimRewardRequest(ClaimRewardRequestMeta request)
    {
        _inventory.AddPoints(request.RewardData.PointsAmount);
        request.OnAccepted();
        OnTaskRewardClaimed.SafeInvoke(request.RewardData);
        _saves.Save();
    }

    void OnPlayRequest(TaskModel? task)
    {
        if (task is { CanBeSelected: true, Data: { } data }) _actionFactory.CreateAction(data).Run();
    }

    void OnTutorialRequest() => ShowInfoWindow().Forget();
}
