/*
 * Three kinds of shop cell, which share the base cell's setup and differ in template path, price
 * context, title and counters. The base calls lead into the overrides here, which run the shared
 * step first and then add their own texts. The limited cell also keeps how many were bought of how
 * many, and UpdateLimit turns that pair into the counter and the sold-out state. It reads Pack, so
 * the cell needs its package before a limit.
 */
namespace Purlpaws;

/// <summary>The cell of the fashion hut's shop.</summary>
public sealed class FashionShopCurrencyTemplateItem(UIRect cell) : ShopCurrencyTemplateItem(cell)
{
    public new const string Path = "Shop/FashionItem";

    protected override PriceContext Context => PriceContext.FashionShop;
}

/// <summary>The cell of a pack of boosters, with their number.</summary>
public sealed class ShopCurrencyTemplateBoosterPack : ShopCurrencyTemplateItem
{
    public new const string Path = "Shop/BoosterPack";

    readonly TextProxy _itemCount;

    public ShopCurrencyTemplateBoosterPack(UIRect cell) : base(cell) =>
        _itemCount = _root.AddTimes("Count", 76).At(130, 40);

    protected override void Init()
    {
        base.Init();
        // Only the first entry is counted, and a pack without entries shows the digits of 0.
        _itemCount.text = $"*{Kit.Digits(Pack.GetFirstEntry()?.quantity ?? 0)}";
    }

    protected override void ApplyDescription() => _title.text = Pack.localizedName.value;

    /// <summary>
    /// The assignment leaves the pack's own view in guid. Only if that is empty does the base cell
    /// look for another and overwrite it.
    /// </summary>
    protected override bool TryGetLoadingTargetGuid(out string guid) =>
        (guid = Pack.itemViewGUID) != "" || base.TryGetLoadingTargetGuid(out guid);
}

/// <summary>The cell of something that can be bought only so many times.</summary>
public sealed class LimitedShopCurrencyTemplateItem : ShopCurrencyTemplateItem
{
    public new const string Path = "Shop/LimitedItem";

    const string _counterFormat = "shop/limit", _yarnPackFormat = "shop/pack/yarn";

    /// <summary>
    /// These kinds keep the sold-out words that the cell already has; UpdateLimit gives the
    /// supplies text to the others.
    /// </summary>
    static readonly ItemTag[] _invisibleCounterItems = [ItemTag.Accessory, ItemTag.ShopItem, ItemTag.KnittingItem];
    static readonly LocalizedString _coinPackFormat = new() { localizationKey = "shop/pack/coins" };
    static readonly LocalizedString _gemPackFormat = new() { localizationKey = "shop/pack/gems" };

    readonly TextProxy _counter, _yarnPackCounter;

    (int Bought, int Most) _limit;

    public LimitedShopCurrencyTemplateItem(UIRect cell) : base(cell)
    {
        _counter = _root.AddCornerTag("Limit");
        // Clear of that tag.
        _icon.Node.Parent?.At(0, 118).Scaled(0.69f);
        _yarnPackCounter = _root.AddText("Yarn Count", "", Theme.Count with { Size = 48 }, new(130, 76)).At(164, 20);
        _yarnPackCounter.Node.Active = false;
    }

    /// <summary>The package under which its purchases are counted.</summary>
    public string PackageGuidForLimit { get; private set; } = "";

    /// <summary>
    /// A limit of 1 needs no counter; from 2 on it is shown.
    /// </summary>
    public static bool IsCounterVisible(int total, ItemTag itemTag) => total > 1;

    public static bool IsInvisibleItem(ItemTag itemTag) => _invisibleCounterItems.Contains(itemTag);

    public void Setup(Package package, PackageTap? onClick, int restrictionLevel,
        ShopUI.ScrollVisibilityRect? visibilityRect, bool isNew, Action<Package>? newPkgVisible, bool allowItemDownload,
        (int Bought, int Most) limit, string packageGuidForLimit)
    {
        // The shared setup goes first and the limit last, since UpdateLimit reads Pack and may put
        // the cell out of order.
        Setup(package, onClick, restrictionLevel, visibilityRect, isNew, newPkgVisible, allowItemDownload);
        PackageGuidForLimit = packageGuidForLimit;
        UpdateLimit(limit);
    }

    /// <summary>
    /// Keeps the most and replaces only the bought: (1, 3) with 2 becomes (2, 3).
    /// </summary>
    public void UpdateLimit(int bought) => UpdateLimit(_limit with { Bought = bought });

    public void UpdateLimit((int Bought, int Most) limit)
    {
        _limit = limit;
        _counter.Node.Parent?.Active = IsCounterVisible(limit.Most, Pack.itemType);
        _counter.Say(_counterFormat, limit.Bought, limit.Most);
        // With (2, 3) the cell stays on sale; (3, 3) goes on to the sold-out state, and so would
        // (0, 0).
        if (limit.Bought < limit.Most) return;
        SetOutOfOrder();
        // Boosters, yarn and money may be spent by now.
        if (!IsInvisibleItem(Pack.itemType)) SoldOut.Say("shop/sold_out/supplies");
    }

    protected override void Init()
    {
        base.Init();
        // Without an entry there is no quantity to show, so the base cell's title and the yarn
        // counter stay as they are.
        if (Pack.GetFirstEntry() is not { } first) return;

        // Set both ways, so that a cell which gets another kind of package doesn't keep the yarn
        // count.
        _yarnPackCounter.Node.Active = Pack.itemType == ItemTag.YarnPack;
        _yarnPackCounter.Say(_yarnPackFormat, first.quantity);
        if (Pack.itemType != ItemTag.CurrencyPack) return;

        // Coins and gems are told apart by the item of the first entry, whose quantity fills in
        // {0}. A pack of another currency keeps the title from the base cell.
        if (first.itemGUID == GuidHelper.GetCoinsGuid) _title.text = _coinPackFormat.Format(first.quantity);
        else if (first.itemGUID == GuidHelper.GetGemsGuid) _title.text = _gemPackFormat.Format(first.quantity);
    }

    protected override void ItemWasLoaded(ItemView view)
    {
        base.ItemWasLoaded(view);
        // Reaches each sprite renderer below the item's node; without an instance the loop has
        // nothing to do.
        foreach (var part in _itemViewInstance?.Node.GetAllBelow<SpriteRenderer>() ?? [])
            part.Masking = Masking.Outside;
    }
}
