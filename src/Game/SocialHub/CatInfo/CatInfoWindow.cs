namespace Purlpaws;

/// <summary>
/// Lists what another player's pet wears. What the store has of it can be bought there and then: see
/// <c>CatInfoWindow.Popups.cs</c>. The window comes when all its pictures are there, or after two seconds.
/// </summary>
public sealed partial class CatInfoWindow : AnimatedUIBackable
{
    /// <summary>Where the look was seen.</summary>
    public enum ScreenMode { Voting = 0, LeaderBoards = 1 }

    const int MaxItemsInRaw = 3;
    const float CellScale = 0.88f, LongestWait = 2;
    const string TitleKey = "cat_info/title";

    readonly TextProxy _title;
    readonly Stack _itemsRoot;
    readonly Node _NoItemsTemplate;
    readonly Dictionary<string, ShopCurrencyTemplateItem> _shopPlates = new();
    readonly List<CatInfoTemplateItem> _knitItems = new();
    Stack? _currentRaw;
    int _itemsInRaw;
    ScreenMode _mode;
    bool isComplete;

    CatInfoWindow(PopupWindow window)
    {
        _title = window.Panel.Title;
        _itemsRoot = window.AddColumn("Items", Theme.Space.Small).FullWidth();
        var nothing = _itemsRoot.AddColumn("Nothing").FullWidth().Off();
        nothing.AddStillLife("Art", "ui/icon_paw");
        nothing.AddPhrase("Text", "cat_info/naked", Theme.Text);
        _NoItemsTemplate = nothing.Node;
        window.Buttons.AddMainButton("Ok", "cat_info/ok", Back);
    }

    static Inventory Belongings => Core.Get<Inventory>()!;
    static int CurrentLevel => Core.GetOrDefault<ProfileAssistant>()?.CurrentLevel ?? 0;

    internal static bool Owns(Item item) => Belongings.GetWearable(item.guid) != null;

    public static CatInfoWindow? Show(CatLook look, ScreenMode mode)
    {
        var window = Helpers.CreateInstance<CatInfoWindow>(Footprint.CatInfoWindow);
        window?.Setup(look, mode);
        return window;
    }

    internal static void Register()
    {
        CatInfoTemplateItem.Register();
        Templates.Register(Footprint.CatInfoWindow, static () =>
        {
            var window = new PopupWindow(Footprint.CatInfoWindow, TitleKey) { Closable = true, Width = 1400 };
            return window.For(new CatInfoWindow(window));
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // It loads out of sight. Meanwhile its backdrop keeps taps and the back key from what lies behind.
        Node.GetOrAdd<CanvasGroup>().Alpha = 0;
        CatInfoTemplateItem.ItemLoaded += OnItemLoaded;
        ShopCurrencyTemplateItem.ItemLoaded += OnItemLoaded;
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        // A window that is closed before it is complete must not come back.
        isComplete = true;
        base.OnHide(cb, args);
    }

    protected override void OnDestroy()
    {
        StopWaiting();
        _cts.Cancel();
        _cts.Dispose();
        base.OnDestroy();
    }

    void Setup(CatLook look, ScreenMode mode)
    {
        _mode = mode;
        _title.Say(TitleKey, look.CensoredName());
        foreach (var cloth in (CatCloth?[])[look.Hat, look.Scarf, look.Sweater]) Add(cloth?.ClothItemGuid, cloth);
        foreach (string accessory in look.AccessoriesGuid ?? []) Add(accessory, null);
        _NoItemsTemplate.Active = _shopPlates.Count + _knitItems.Count == 0;

        // A picture that never comes must not keep the window away.
        Tweens.After(LongestWait, Complete, Clock.Unscaled).LivingWith(this);
        OnItemLoaded();
    }

    void Add(string? itemGuid, CatCloth? cloth)
    {
        if (string.IsNullOrEmpty(itemGuid)) return;
        if (FindOnSale(itemGuid) is { } package) AddStorePlate(package);
        else if (Core.Get<ItemDB>()?.GetItemSafe(itemGuid) is { } item) AddInfoRow(item, cloth, NewSlot());
    }

    /// <summary>The package with this alone, if the player can buy it: some are sold only during a contest.</summary>
    static Package? FindOnSale(string itemGuid)
    {
        if (Core.Get<StoreDB>()?.FindSingeItemPackage(itemGuid) is not { } package) return null;
        bool isSold = package.available || Core.GetOrDefault<IFashionWeekController>()?.ActiveFashionWeek?.ShopItems
            ?.Contains(package.packageGUID) == true;
        return isSold && Belongings.GetInventoryItemByBaseGUID(itemGuid) == null ? package : null;
    }

    void AddStorePlate(Package package)
    {
        if (_shopPlates.ContainsKey(package.packageGUID)) return;
        var plate = NewCell(ShopCurrencyTemplateItem.Path, NewSlot()).Get<ShopCurrencyTemplateItem>()!;
        plate.Setup(package, (sold, _, priceType) => OpenStoreItem(sold, priceType).Forget(), CurrentLevel,
            visibilityRect: null, isNew: false, newPkgVisible: null, allowItemDownload: true);
        _shopPlates.Add(package.packageGUID, plate);
    }

    void AddInfoRow(Item item, CatCloth? cloth, Node slot)
    {
        var row = NewCell(CatInfoTemplateItem.Path, slot).Get<CatInfoTemplateItem>()!;
        row.Setup(item, cloth, CurrentLevel, (worn, yarn) => OpenOtherItem(worn, yarn).Forget(), false);
        row.SetSpecialItem(item.itemTag != ItemTag.KnittingItem && !Owns(item));
        _knitItems.Add(row);
    }

    Node NewSlot()
    {
        if (_currentRaw == null || _itemsInRaw >= MaxItemsInRaw)
            (_currentRaw, _itemsInRaw) = (_itemsRoot.AddRow("Row", Theme.Space.Small), 0);
        _itemsInRaw++;
        return _currentRaw.AddRect("Slot", ShopCurrencyTemplateItem.Size * CellScale).Node;
    }

    static Node NewCell(string template, Node slot)
    {
        var cell = Templates.Create(template, slot)!;
        cell.LocalScale = new Vector2(CellScale);
        return cell;
    }

    /// <summary>Cells of other screens tell it too, so only the own ones are looked at.</summary>
    void OnItemLoaded()
    {
        if (_knitItems.TrueForAll(static row => row.HasArrived)
            && _shopPlates.Values.All(static plate => plate.State == ShopCurrencyTemplateBase.LoadingState.Ready))
            Complete();
    }

    void Complete()
    {
        if (isComplete) return;
        isComplete = true;
        StopWaiting();
        _knitItems.ForEach(static row => row.SetItemActive());
        Node.GetOrAdd<CanvasGroup>().Alpha = 1;
        Show();
    }

    void StopWaiting()
    {
        CatInfoTemplateItem.ItemLoaded -= OnItemLoaded;
        ShopCurrencyTemplateItem.ItemLoaded -= OnItemLoaded;
    }
}
