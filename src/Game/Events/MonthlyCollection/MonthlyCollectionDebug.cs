/*
 * Adds cheats to the debug panel that change the clock, the player's save, the inventory or a
 * task's condition, and prints the running lists there. Time cheats move the clock and then have
 * the model rebuild after a short delay. Cheats that wipe purchases save and restart the app
 * instead. Packs are looked up in the config by the save's ids or by date, so a cheat that needs a
 * pack does nothing when none matches.
 */
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Models;
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.MonthlyCollection;

/// <summary>The testers' page of the monthly collection.</summary>
public sealed class MonthlyCollectionDebug
{
    const string CATEGORY = "MonthlyCollection", INFO_CATEGORY = "Events Info";
    const int Coupons = 100;
    const float SecondsToRefresh = 0.1f, InfoPause = 1000;

    static readonly TimeSpan afterStart = TimeSpan.FromSeconds(5), beforeClose = TimeSpan.FromMinutes(1);

    readonly MonthlyCollectionLogic? _logic;
    readonly MonthlyCollectionConfig? _config;
    readonly Inventory _inventory = Core.Get<Inventory>()!;

    public MonthlyCollectionDebug(MonthlyCollectionLogic? logic, MonthlyCollectionConfig? config)
    {
        (_logic, _config) = (logic, config);
        // Cheats that shift the clock are left out in the UAT environment; the others are added
        // everywhere.
        bool hasTimeCheats = PurlpawsEnvironment.envType != EnvType.UAT;
        if (hasTimeCheats) Add("Activate", Activate);
        Add("Clear Tasks Progress", ClearTasksProgress);
        Add("Clear Shop", ClearShop);
        if (hasTimeCheats)
        {
            Add("Add 1 day", () => MoveTo(Now.AddDays(1)));
            Add("Add 7 days", () => MoveTo(Now.AddDays(7)));
            Add("Set Last Minute", SetLastMinute);
        }
        Add("Add 100 Coupons", AddCoupons);
        Add("Clear Coupons", ClearCoupons);
        Add("Complete Monthly Task", () => Advance(CurrentPack?.MontlyTasks));
        Add("Complete Weekly Task", () => Advance(CurrentWeek));
        Add("Reset MonthlyCollection", Reset);
        Add("Show new compensation popup", ShowCompensation);
        Add("Show collection finished popup", () => _logic?.ShowCollectionFinishedPopup().Forget());
        DebugPanel.LogVersion("MonthlyCollection Version:", config?.Version ?? "0");
        ShowInfo().Forget();

        static void Add(string name, Action cheat) => DebugPanel.AddDelegate(name, CATEGORY, cheat);
    }

    static DateTime Now => UnbiasedTime.ServerTime;
    static MonthlyCollectionState Saved => PlayerSave.Important.monthlyCollectionState ??= new();

    TasksPackData[] Packs => _config?.Collections ?? [];

    /// <summary>
    /// The first match in document order, which need not be the nearest in time. A pack without a
    /// month compares as false and is skipped.
    /// </summary>
    TasksPackData? ComingPack => Array.Find(Packs, static pack => pack.MontlyTasks?.StartTime.DateTime >= Now);

    /// <summary>
    /// Found by the saved month's id and not by date, so it is null until the player has entered a
    /// collection.
    /// </summary>
    TasksPackData? CurrentPack => Saved.CurrentState.MonthlyState is not { } month ? null
        : Array.Find(Packs, pack => pack.MontlyTasks?.Id == month.Id);

    /// <summary>
    /// Takes the last entry of the saved weeks; a missing or empty list gives null.
    /// </summary>
    TasksCollectionData? CurrentWeek => Saved.CurrentState.WeeklyStates is not [.., var week] ? null
        : Array.Find(CurrentPack?.WeeklyTasks ?? [], list => list.Id == week.Id);

    void Activate()
    {
        // Five seconds past the start, so the month is already Available when the model is
        // rebuilt.
        if (ComingPack?.MontlyTasks is { } month) MoveTo(month.StartTime.DateTime + afterStart);
    }

    void SetLastMinute()
    {
        var pack = ComingPack ?? Array.Find(Packs, static pack => pack.MontlyTasks is { } month
            && month.StartTime.DateTime <= Now && Now <= month.CloseTime.DateTime);
        if (pack?.MontlyTasks is not { } month) return;
        // One minute before closing may be less than FirstEntryMinTimeLeft, and without this mark
        // a newcomer would then be refused.
        Saved.SetParticipationOnceState(true);
        MoveTo(month.CloseTime.DateTime - beforeClose);
    }

    void MoveTo(DateTime time)
    {
        UnbiasedTime.DebugUseServerDelta(true);
        // Floor rounds down in both directions: 90.7 seconds ahead adds 90, and 90.2 seconds back
        // adds -91.
        UnbiasedTime.AddDebugTime((long)Math.Floor((time - Now).TotalSeconds));
        Refresh();
    }

    void Refresh() => Tweens.After(SecondsToRefresh, () =>
    {
        _logic?.Model.Init();
        _logic?.Model.Update();
    }, Clock.Unscaled);

    void ClearTasksProgress()
    {
        Saved.Clear();
        Refresh();
        MonthlyCollectionSignalBus.FireSaveRequest();
    }

    void ClearShop()
    {
        // The saved shop states say what to take back, so they are read before they are cleared.
        TakeBackClothes(Saved.CurrentState.ShopStates);
        Saved.ClearCurrentState();
        Restart();
    }

    void Reset()
    {
        var bought = Saved.CurrentState.ShopStates;
        Saved.Clear();
        ClearCoupons();
        TakeBackClothes(bought);
        Restart();
    }

    static void Restart()
    {
        MonthlyCollectionSignalBus.FireSaveRequest();
        Helpers.ResetApp("splash");
    }

    void TakeBackClothes(List<CollectionShopState>? bought)
    {
        foreach (var offer in bought ?? [])
        {
            string? guid = Core.Get<StoreDB>()?.FindPackageByGUID(offer.PackageGuid)?.GetFirstEntry()?.itemGUID;
            if (_inventory.GetInventoryItemByBaseGUID(guid) is not { item: { } kind } owned) continue;
            // Items without a character slot stay with the player.
            if (kind.charSlotType == CharacterSlotType.None) continue;
            _inventory.RemoveInventoryItemByGUID(owned.referenceGUID);
            // Without a list FindLastIndex isn't called and -1 stands for no record; otherwise the
            // last entry for the item is removed.
            int record = PlayerSave.Important.fpData?.FindLastIndex(entry => entry.guid == kind.guid) ?? -1;
            if (record >= 0) PlayerSave.Important.fpData!.RemoveAt(record);
        }
        Core.Get<Character>()?.UnWearAll(null);
    }

    void AddCoupons() =>
        _inventory.IncCount(_inventory.GetOrCreateInventoryItemByGUID(GuidHelper.COUPON_GUID), Coupons);

    void ClearCoupons()
    {
        if (_inventory.GetInventoryItemByBaseGUID(GuidHelper.COUPON_GUID) is { } coupons)
            _inventory.DecCount(coupons, coupons.quantity);
    }

    /// <summary>The first task that isn't done: to one step short of its goal, then to the goal.</summary>
    static void Advance(TasksCollectionData? list)
    {
        var condition = Array.Find(list?.Tasks ?? [], static task => task.Condition is { isMet: false })?.Condition;
        if (condition == null) return;
        // For a target of 10 and progress 3, the first call sets 9 and the second 10. With a
        // target of 1 and progress 0, one call is enough.
        int almost = condition.targetProgress - 1;
        condition.currentProgress = condition.currentProgress < almost ? almost : condition.targetProgress;
    }

    void ShowCompensation()
    {
        // A missing count, zero or a negative one becomes 100; a positive amount is kept.
        if (Saved.PreviousState.Coupons is not > 0) Saved.PreviousState.Coupons = Coupons;
        _logic?.ShowCompensationPopup().Forget();
    }

    async Task ShowInfo()
    {
        // Runs until the debug panel no longer exists, and skips the output while the category is
        // off.
        while (Core.Exists<DebugPanel>())
        {
            await Tasks.Delay(InfoPause);
            if (!DebugPanel.GetCategoryStatus(INFO_CATEGORY)) continue;
            DebugPanel.Log("Current MonthlyCollection", INFO_CATEGORY, _logic?.Model.CollectionId ?? "null");
            Show("Monthly", _logic?.Model.MonthlyTasks);
            Show("Weekly", _logic?.Model.WeeklyTasks);
        }
    }

    static void Show(string name, TasksCollectionModel? list)
    {
        if (list == null) DebugPanel.Log($"{name} task", INFO_CATEGORY, "null");
        // GetTaskAt gives null past the last index, and that ends the loop.
        for (int i = 0; list?.GetTaskAt(i) is { Data.Condition: { } condition } task; i++)
        {
            DebugPanel.Log($"{name} task {task.Data.Id}", INFO_CATEGORY,
                $"Done: {condition.isMet}, progress: {condition.currentProgress}/{condition.targetProgress}");
        }
    }
}
