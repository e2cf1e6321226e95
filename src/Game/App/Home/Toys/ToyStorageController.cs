using Purlpaws.Analytic.Data;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>The home's drawer of toys. A toy is used up when the pet plays with it, and pays coins.</summary>
public sealed class ToyStorageController : SingleCoreController
{
    ToyStorageUI? _ui;
    PopupHold popupHold = new();
    string _lastSpentToy = "";

    public event Action? onPreShowUI, onPostShowUI, onPreHideUI, onPostHideUI;

    /// <summary>Each completes when its toy is used, and starts over.</summary>
    public IReadOnlyList<string> toyActivationQuests { get; init; } =
        [.. ((string[])["bow", "comb", "rattle"]).Select(static toy => NameOrGuid.Resolve($"quest/toy_{toy}"))];

    static Inventory? Belongings => Core.Get<Inventory>();

    /// <summary>The toy's name in the analytics, such as "bowtie".</summary>
    public static string NameOf(ToysType toy) => toy.ToString().ToLowerInvariant();

    public static bool IsToy(InventoryItem piece) =>
        Core.GetOrDefault<Inventory>()?.inventoryToys.Values.Any(toy => toy.baseGUID == piece.baseGUID) == true;

    public static int CountOf(ToysType toy) => Belongings?.GetToy(toy)?.quantity ?? 0;

    public bool IsAvailable(ToysType toy) => CountOf(toy) > 0;

    public void RemoveToy(ToysType toy)
    {
        // First: the toy's quest completes within the call below.
        _lastSpentToy = $"toy_{NameOf(toy)}";
        Belongings?.DecToy(toy, 1);
    }

    public void Back()
    {
        if (_ui is { isBusy: false }) HideUI();
    }

    public void ShowUI()
    {
        if (_ui.IsAlive() || Helpers.CreateInstance<ToyStorageUI>(Footprint.ToyStorage) is not { } ui) return;
        _ui = ui;
        popupHold.Take(ui);
        onPreShowUI.SafeInvoke();
        ui.onCloseClick += Back;
        ui.onToyClick += Play;
        Belongings?.eventBus.onItemAdded += OnInventoryChanged;
        Belongings?.eventBus.onItemRemoved += OnInventoryChanged;
        ui.Activate(() => onPostShowUI.SafeInvoke());
        RefreshCounts();
    }

    public void HideUI()
    {
        if (_ui is not { } ui) return;
        // The player can open the next drawer while this one closes.
        var hold = popupHold;
        (_ui, popupHold) = (null, new());
        onPreHideUI.SafeInvoke();
        Belongings?.eventBus.onItemAdded -= OnInventoryChanged;
        Belongings?.eventBus.onItemRemoved -= OnInventoryChanged;
        if (ui.IsAlive()) ui.HideAndDestroy(OnHidden);
        else OnHidden();

        void OnHidden()
        {
            onPostHideUI.SafeInvoke();
            hold.LetGo();
        }
    }

    /// <summary>Listens to the bus, not to the quests themselves, which a newer document replaces.</summary>
    protected override void OnRegister() =>
        this.WaitForSubsystem<QuestEventBus>(bus => bus.onQuestCompleted += OnQuestCompleted);

    void Play(ToysType toy)
    {
        if (_ui is not { isBusy: false } ui || !IsAvailable(toy)) return;
        RemoveToy(toy);
        ui.PlayWithToy(toy);
    }

    void OnInventoryChanged(InventoryItem piece, int amount, Payload payload)
    {
        if (IsToy(piece)) RefreshCounts();
    }

    void RefreshCounts() =>
        _ui.Alive()?.UpdateCount(Enum.GetValues<ToysType>().ToDictionary(static toy => toy, CountOf));

    /// <summary>Paid at once, with the toy that it cost; the flight is only a show.</summary>
    void OnQuestCompleted(Quest quest)
    {
        if (!toyActivationQuests.Contains(quest.guid)) return;
        foreach (var reward in quest.GetItemRewards())
        {
            ConsumeReward(reward);
            _ui.Alive()?.AnimateReward(reward.Quantity);
        }
    }

    void ConsumeReward(ItemReward reward)
    {
        var spent = new InventorySpendGroupDataBase();
        spent.LogPowerup(_lastSpentToy, 1);
        reward.CollectReward(new Payload
        {
            [AnalyticHelper.SPEND_GROUP_DATA_KEY] = AnalyticHelper.GetInventorySpendData(spent),
            ["location_type"] = AnalyticsIapReasons.Init_Play,
        });
    }
}
