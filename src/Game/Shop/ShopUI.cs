namespace Purlpaws;

/// <summary>The shop's screen: one scrolling list, to which the controller appends headings and cells.</summary>
public sealed partial class ShopUI : AnimatedUI
{
    /// <summary>The rows of pets and clothes that are seen before "Show all".</summary>
    public const int ItemRowsVisible = 2;

    const string dailyDealTitleKey = "ui/shop/daily_deal", dailyDealDescKey = "ui/shop/daily_deal_come_back_tomorrow";

    static readonly Dictionary<ItemTag, string> titleLocalizationKeys = new()
    {
        [ItemTag.None] = "ui/shop_title_catalogue",
        [ItemTag.Special] = "ui/shop/category_packs",
        [ItemTag.BoosterItem] = "ui/shop-title-boosts",
        [ItemTag.CatItem] = "ui/shop-title-cats",
        [ItemTag.ShopItem] = "ui/shop/category_cats_and_cloth",
        [ItemTag.BoosterPack] = "ui/shop/category_boosters",
    };

    readonly List<ItemRowData> _itemRows = [], _dailyDealRows = [];

    ShopTemplateCategotyTitle? _dailyDealTitle;
    ShopTemplateShowAllItems? _showAllItems;

    public required Node coinAnchor { get; init; }
    public required Node _contentRoot { get; init; }
    public required ScrollVisibilityRect _scrollVisibilityRect { get; init; }
    public required CatPreviewUIHelper catPreviewHelper { get; init; }

    public CoinView? coin { get; set; }
    public ShopController? controller { get; set; }

    public IReadOnlyList<ItemRowData> ItemRows => _itemRows;

    bool IsFolded => _itemRows.Exists(static row => !row.Row.Active);

    /// <summary>The package has the mark "new". Pets and booster packs never do.</summary>
    public static bool IsNewPkg(Package? package) =>
        package is { itemType: not (ItemTag.CatItem or ItemTag.BoosterPack), entryData: [var first, ..] }
        && ShopController.Saved?.characterData.itemsAlreadySeen?.Contains(first.itemGUID) == false;

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        Core.Get<UIManager>()?.OnShopUiShow();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(cb, args);
        Core.Get<UIManager>()?.OnShopUiHide();
    }

    public ShopTemplateCategotyTitle CreateCategotyTitle(ItemTag tag) => CreateCategotyTitle(
        titleLocalizationKeys.TryGetValue(tag, out string? key)
        && Core.Get<LocalizationAssistant>()?.phrases.ContainsKey(key) == true ? LocalizedString.Of(key) : "");

    public ShopTemplateCategotyTitle CreateCategotyTitle(string text)
    {
        var title = Append<ShopTemplateCategotyTitle>(_categoryTitleTamplate);
        title.SetTitle(text);
        return title;
    }

    /// <summary>Shows the deals at the top, in place of those before.</summary>
    /// <param name="deals">Null if there are none.</param>
    public void CreateDailyDealCategory(DailyShopItemUiModel? deals, PackageTap onClick)
    {
        foreach (var row in _dailyDealRows) row.Row.Destroy();
        _dailyDealRows.Clear();
        _dailyDealTitle.Alive()?.Node.Destroy();
        if (deals is not { } model || (model.Packages.Count == 0 && !model.MoreAvailable)) return;

        _dailyDealTitle = CreateCategotyTitle(LocalizedString.Of(dailyDealTitleKey));
        _dailyDealTitle.SetTimer(model.ExpiresAt);
        CreatePacksRows(model.Packages, onClick, model.RestrictionLevel, _templateItem, _dailyDealRows,
            allowItemDownload: true, specialBackground: true);
        foreach (var row in Enumerable.Reverse(_dailyDealRows)) row.Row.MoveFirst();
        _dailyDealTitle.Node.MoveFirst();
        ShowEndOfDeals();
    }

    /// <summary>Adds to the grid of pets and clothes, and folds it.</summary>
    public void CreateItems(
        IEnumerable<Package> packages, PackageTap onClick, int restrictionLevel, Action<Package>? newPkgVisible)
    {
        CreateDiscountedItems(packages, onClick, restrictionLevel, newPkgVisible);
        foreach (var (index, row) in _itemRows.Index()) row.Row.Active = index < ItemRowsVisible;
    }

    /// <summary>Adds reduced packages to the grid of pets and clothes, without folding it.</summary>
    public void CreateDiscountedItems(
        IEnumerable<Package> packages, PackageTap onClick, int restrictionLevel, Action<Package>? newPkgVisible) =>
        CreatePacksRows(packages, onClick, restrictionLevel, _templateItem, _itemRows, newPkgVisible);

    /// <summary>Adds the button "Show all" if any row is folded away.</summary>
    public void CreateAllItemsSeparator(Action showAll)
    {
        if (!IsFolded) return;
        _showAllItems = Append<ShopTemplateShowAllItems>(_templateShowAllItems);
        _showAllItems.SetShowAllCallback(showAll);
    }

    public void CreateBoosterPacks(IEnumerable<Package> packages, PackageTap onClick, int restrictionLevel) =>
        CreatePacksRows(packages, onClick, restrictionLevel, _templateBooster, rows: []);

    public void CreateSpecialPacks(IEnumerable<Package> packages, PackageTap onClick)
    {
        foreach (var package in packages)
        {
            Append<ShopOfferTemplatePackage>(_templatePackage)
                .Setup(package, onClick, _scrollVisibilityRect, allowItemDownload: false);
        }
    }

    public void OnShowAllItems()
    {
        _showAllItems?.Node.Active = false;
        foreach (var row in _itemRows) row.Row.Active = true;
    }

    /// <summary>Removes the cells of a package that was bought, and closes the gaps.</summary>
    public void OnItemPackageWasBought(Package package)
    {
        if (TryRemoveItemFromRowList(_itemRows, package) is var (row, slot))
        {
            if (row == 0) TryReplaceItemInFirstRawWithNonCat(slot);
            ReformatRows(_itemRows);
            if (!IsFolded) _showAllItems.Alive()?.Node.Destroy();
        }
        if (TryRemoveItemFromRowList(_dailyDealRows, package) != null) ReformatRows(_dailyDealRows);
        ShowEndOfDeals();
        _contentRoot.GetAllBelow<ShopOfferTemplatePackage>().Find(cell => cell.Pack == package)?.Node.Destroy();
        DropEmptyHeadings();
    }

    /// <summary>
    /// Removes headings without cells, but not that of the daily deals, which may say that tomorrow brings more.
    /// </summary>
    void DropEmptyHeadings()
    {
        var parts = _contentRoot.Children.Where(Life.IsAlive).ToList();
        foreach (var (part, next) in parts.Zip(parts.Skip(1).Append(null)))
        {
            if (next?.Get<ShopTemplateCategotyTitle>() == null && next != null) continue;
            if (part.Get<ShopTemplateCategotyTitle>() is { } title && title != _dailyDealTitle) part.Destroy();
        }
    }

    void ShowEndOfDeals()
    {
        if (_dailyDealRows.Count > 0 || !_dailyDealTitle.IsAlive()) return;

        // Asked anew: the last one may just have been bought further down.
        if (CommonDataExtensions.GetOrDrawDeals() is { MoreAvailable: true })
            _dailyDealTitle.SetDescription(LocalizedString.Of(dailyDealDescKey));
        else _dailyDealTitle.Node.Destroy();
    }

    T Append<T>(Template template) where T : class => template.Create(_contentRoot).Get<T>()!;

    /// <summary>Tells the cells of a list whether they are in sight.</summary>
    public sealed class ScrollVisibilityRect(UIRect visibilyRect)
    {
        public UIRect VisibilyRect => visibilyRect;

        /// <summary>The cell's upper or lower edge is in sight.</summary>
        public bool IsVisible(Node cell) => EdgesInside(cell) > 0;

        public bool IsFullyVisible(Node cell) => EdgesInside(cell) == 2;

        int EdgesInside(Node cell)
        {
            var (band, area) = (visibilyRect.Local, cell.Rect?.Local ?? Area.None);
            return Inside(area.Bottom) + Inside(area.Top);

            int Inside(float edge)
            {
                float y = visibilyRect.Node.ToLocal(cell.FromLocal(new Vector2(area.Left, edge))).Y;
                return band.Bottom < y && y < band.Top ? 1 : 0;
            }
        }
    }
}
