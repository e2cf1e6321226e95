using Purlpaws.EventSystem.Triggers;
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Models;
using Purlpaws.MonthlyCollection.State;
using Purlpaws.MonthlyCollection.Views;
using Purlpaws.TimerHelper;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.Tests.Events;

/// <summary>
/// The rules of the monthly collection with a clock in the test's hand, and a list of what would be shown. A collection
/// is named after its month: it runs from the 1st, its tasks until the 20th begins, its shop until the 25th does. It
/// has two monthly tasks, "a" and "b", and "w" in both weeks, from the 1st and the 11th: each wants three, and pays 20.
/// Its shop has a pin for 150. Needs a running game.
/// </summary>
sealed class CollectionBench : IUnbiasedTimeProvider, IIntervalTimerHelper, IMonthlyCollectionViews,
    IMonthlyCollectionSaves, IMonthlyCollectionInventory
{
    const int Year = 2026;

    Action? tick;

    public CollectionBench(params int[] months)
    {
        Config = new MonthlyCollectionConfig
        {
            UserLevelRequired = 30,
            FirstEntryMinTimeLeft = TimeSpan.FromDays(10),
            Collections = [.. months.Select(CollectionOf)],
        };
        State = new MonthlyCollectionState();
        Logic = Restart();
    }

    public event Action? OnUserLevelUpdate;

    public MonthlyCollectionConfig Config { get; }
    public MonthlyCollectionState State { get; private set; }
    public MonthlyCollectionLogic Logic { get; private set; }
    public MonthlyCollectionModel Model => Logic.Model;

    /// <summary>All that was shown and paid, in order.</summary>
    public List<string> Diary { get; } = [];

    public int Level { get; set; } = 30;
    public int Coupons { get; set; }
    public int Coins { get; set; }

    public DateTime Now { get; set; } = new(Year, 5, 2);
    public DateTime ServerTime => Now;
    public bool Synced => true;
    public bool IsStarted => tick != null;

    /// <summary>The save goes through JSON, as it does on its way through the file.</summary>
    public MonthlyCollectionLogic Restart()
    {
        Logic?.Dispose();
        State = DotNetJsonParser.Deserialize<MonthlyCollectionState>(DotNetJsonParser.Serialize(State))!;
        return Logic = new MonthlyCollectionLogic(Config, this, this, this, this, this);
    }

    public void GoTo(int month, int day)
    {
        Now = new DateTime(Year, month, day);
        tick?.Invoke();
    }

    public void ReachLevel(int level)
    {
        Level = level;
        OnUserLevelUpdate?.Invoke();
    }

    /// <summary>The player does that much for every task of a list.</summary>
    public static void Play(TasksCollectionModel? list, int count)
    {
        for (int i = 0; list?.GetTaskAt(i) is { } task; i++) task.Data!.Condition!.currentProgress += count;
    }

    /// <summary>Asks for the popups one after the other, as the map does.</summary>
    public void Greet()
    {
        Logic.ShowNewMonthlyCollectionPopup().Forget();
        Logic.ShowRewardPopup().Forget();
        Logic.TryShowCompensationPopup().Forget();
    }

    static TasksPackData CollectionOf(int month) => new()
    {
        Id = $"pack {month}",
        MainTitle = new LocalizedString { localizationKey = $"title {month}" },
        MontlyTasks = List($"month {month}", month, 1, 20, 25, "a", "b"),
        WeeklyTasks =
        [
            List($"week 2 of {month}", month, 11, 20, 25, "w"), List($"week 1 of {month}", month, 1, 11, 11, "w"),
        ],
        Shop = [new MonthlyCollectionShopData { PackageGuid = NameOrGuid.Resolve("package/booster_pin"), Limit = 2 }],
    };

    static TasksCollectionData List(string id, int month, int start, int end, int close, params string[] tasks) => new()
    {
        Id = id,
        StartTime = new SerializableDateTime(Year, month, start, 0, 0),
        EndTime = new SerializableDateTime(Year, month, end, 0, 0),
        CloseTime = new SerializableDateTime(Year, month, close, 0, 0),
        Tasks = [.. tasks.Select(static task => new TaskData
        {
            Id = task, Condition = new ConditionTrigger(new ShopPurchaseTrigger(), 3), TaskReward = 20,
        })],
    };

    Task Note(string line)
    {
        Diary.Add(line);
        return Task.CompletedTask;
    }

    void IDisposable.Dispose() { }
    void IUnbiasedTimeProvider.Init() { }
    void IUnbiasedTimeProvider.SubscribeOnSyncStateChanged(Action<SyncStatus> callback) { }
    void IUnbiasedTimeProvider.UnSubscribeOnSyncStateChanged(Action<SyncStatus> callback) { }
    void IUnbiasedTimeProvider.SubscribeOnTimeForceUpdated(Action callback) { }
    void IUnbiasedTimeProvider.UnSubscribeOnTimeForceUpdated(Action callback) { }

    void IIntervalTimerHelper.StartTimer(float updateInterval, Action tickCallback) => tick = tickCallback;
    void IIntervalTimerHelper.Stop() => tick = null;

    MonthlyCollectionState IMonthlyCollectionSaves.Load() => State;
    void IMonthlyCollectionSaves.Save() { }
    int IMonthlyCollectionSaves.GetCurrentUserLevel() => Level;

    void IMonthlyCollectionInventory.AddPoints(int points) => Coupons += points;
    void IMonthlyCollectionInventory.ResetCoupons() => Coupons = 0;
    int IMonthlyCollectionInventory.GetCompensationCoins(int coupons) => coupons * 5;
    void IMonthlyCollectionInventory.AddCompensation(int coins) => Coins += coins;

    int IMonthlyCollectionInventory.TakeCompensationBack(int coupons)
    {
        coupons = Math.Min(coupons, Coins / 5);
        Coins -= coupons * 5;
        return coupons;
    }

    int IMonthlyCollectionInventory.GetPoints() => Coupons;

    void IMonthlyCollectionViews.Init(MonthlyCollectionModel model) { }
    Task IMonthlyCollectionViews.ShowController() => Note("screen");
    Task IMonthlyCollectionViews.ShowNewCollectionPopup(Action onProceedClick) => Note("new");
    Task IMonthlyCollectionViews.ShowTutorialPopup(Action? onProceedClick) => Note("info");

    Task IMonthlyCollectionViews.ShowCompensationPopup(int coupons, int coins, int collection, Action onClaim)
    {
        onClaim();
        return Note($"{coupons} coupons for {coins} coins");
    }

    Task IMonthlyCollectionViews.ShowRewardPopup(TaskModel model, bool isMonthly, DateTime? endTime)
    {
        model.ClaimReward();
        return Note($"reward {(isMonthly ? "monthly" : "weekly")} {model.Data!.Id}");
    }

    Task IMonthlyCollectionViews.ShowCollectionFinishedPopup(MonthlyCollectionFinishedPopupData data) =>
        Note($"{data.CollectionNameKey} is over, next on {data.NextStart:M/d}");
}
