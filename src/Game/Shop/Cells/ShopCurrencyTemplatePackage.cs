/*
 * Shows a package of several things in a wide cell, and a running offer in a variant of it. Setup
 * runs the base's Setup first, which releases the old picture, stores the package and applies the
 * badge, and then fills in title, price and tiles. The picture comes later, through the base's
 * loading, which asks TryGetLoadingTargetGuid what to load and hands the view to ItemWasLoaded.
 */
namespace Purlpaws;

/// <summary>A cell as wide as the list, for a package of several things, with a tile for each.</summary>
public class ShopCurrencyTemplatePackage : ShopCurrencyTemplateBase
{
    protected static readonly Vector2 Size = new(1416, 600);

    /// <summary>
    /// Picture left, words right: on a half width of 708 the picture spans -665 to -275, and the
    /// title -240 to 660.
    /// </summary>
    static readonly CellLayout layout = new(
        Icon: new(-470, -6), IconSize: new(390),
        Title: Area.Around(new(210, 214), new(900, 100)), TitleStyle: Theme.Heading,
        Button: Area.Around(new(210, -200), new(520, Theme.Sizes.Touch)));

    readonly Template _entryTemplate = new(PackageEntryView.Path);
    readonly Node _entryGrid;

    public ShopCurrencyTemplatePackage(UIRect cell) : base(cell, layout)
    {
        cell.AddOrnament("Glow", "ui/rays", new(520)).At(layout.Icon.X, layout.Icon.Y).Node.MoveFirst();
        // Moved first after the glow, so the card ends up behind it.
        cell.AddOrnament("Card", "shop/card_wide").Fill().Node.MoveFirst();
        _entryGrid = _root.AddRow("Entries", Theme.Space.Tiny).At(210, 38).Node;
    }

    public override void Setup(
        Package package, PackageTap? onClick, ShopUI.ScrollVisibilityRect? visibilityRect, bool allowItemDownload)
    {
        base.Setup(package, onClick, visibilityRect, allowItemDownload);
        _title.text = package.localizedName.value;
        _button.Price.Init(Pack, Context);

        // A cell can be set up again, so the tiles of the package before must go.
        Helpers.DestroyTransformChilds(_entryGrid);
        PackageEntryView.Fill(_entryGrid, _entryTemplate, package.entryData, layout.Title.Width);
        ApplySpecials();
    }

    /// <summary>
    /// Runs last in Setup, when title, price and tiles are in place.
    /// </summary>
    protected virtual void ApplySpecials() { }

    protected override bool TryGetLoadingTargetGuid(out string guid) => (guid = Pack.itemViewGUID) != "";

    protected override void ItemWasLoaded(ItemView view)
    {
        // Must come first: it switches _root on, and the picture pops in under it. The pop is
        // played on the icon's parent, apart from the scale that PlaceIcon gives the icon.
        base.ItemWasLoaded(view);
        _icon.ShowOrHide(view.GetPartSprite(EItemPartViewMode.ChestView));
        if (view.shopOfferParams is { enabled: true } place) PlaceIcon(place.offset, place.scale, place.ZRotation);
        _icon.Node.Parent?.PopIn();
    }
}

/// <summary>What a cell or a button needs to show one of the offers that come and go.</summary>
public sealed record OfferVisualInfo(
    ShopOfferInstanceData Instance, ShopOfferData Data, ShopOfferCommonData CommonData, ShopOfferExtraData? ExtraData,
    Package MainPackage, Package? GiftPackage = null, Item? MainItem = null);

/// <summary>The wide cell for an offer. Set up with a bare package, it is like its base.</summary>
public sealed class ShopOfferTemplatePackage(UIRect cell) : ShopCurrencyTemplatePackage(cell)
{
    public const string Path = "Shop/Package";

    public delegate void OfferPress(
        ShopOfferInstanceData instance, ShopOfferData data, ShopOfferCommonData common, ShopOfferExtraData? extra);

    public OfferVisualInfo? CurrentInfo { get; private set; }

    public void Setup(
        OfferVisualInfo info, OfferPress? onPress, ShopUI.ScrollVisibilityRect? visibilityRect, bool allowItemDownload)
    {
        // Set before the base's Setup, which calls ApplyBadge, and that reads it.
        CurrentInfo = info;
        Setup(info.MainPackage, (_, _, _) => onPress?.Invoke(info.Instance, info.Data, info.CommonData, info.ExtraData),
            visibilityRect, allowItemDownload);
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var cell = NewCell("Pack", Size);
        return cell.Node.Add(new ShopOfferTemplatePackage(cell)).Node;
    });

    /// <summary>
    /// The gift's first item is preferred; without a gift, or a view for it, the package's own view
    /// is taken.
    /// </summary>
    protected override bool TryGetLoadingTargetGuid(out string guid) =>
        (guid = CurrentInfo?.GiftPackage?.FirstItem()?.viewGuid ?? "") != "" || base.TryGetLoadingTargetGuid(out guid);

    protected override void ApplyBadge()
    {
        if (CurrentInfo == null)
        {
            base.ApplyBadge();
            return;
        }

        // Below a discount amount of 1 both badge lines stay hidden. The price gets its flag here
        // in time, as ApplyBadge runs before Price.Init.
        bool isCheaper = Pack.GetPrice(Context).DiscountAmount >= 1;
        _badgeRoot.Node.Active = _badgeSecondLine.Node.Active = _button.Price.IsPercentToldElsewhere = isCheaper;
        var percent = new LocalizedString { localizationKey = PriceTag.DISCOUNT_KEY };
        ShowBadge(BadgeType.Off, percent.Format(Pack.discountPerCent.Value));
    }
}
