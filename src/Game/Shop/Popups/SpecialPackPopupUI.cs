/*
 * Presents a package for sale and plays what follows the purchase: boosters fly into a collecting
 * panel, and the tiles of an offer swell and fade. Show sets texts, price and layout at once and
 * lets the picture load on its own, so a subclass that treats the picture differently overrides
 * OnPictureLoaded. ApplyLook rebuilds the tiles and keeps them in _entryViews, which the claim
 * animation reads later. Each way through OnPurchaseSuccess leads to the base version, either
 * directly or as the callback of the last animation.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Offers a pet, a pack of boosters, or a special pack with a tile for each thing in it.</summary>
public class SpecialPackPopupUI : BaseOfferPackPopupUI
{
    public const string BuyEffect = "Misc/Views/UI/fx-buy-booster";

    const int StoredOrder = 25;

    readonly TextProxy _count, itemDescription;
    readonly Image ribbonPack;
    readonly Node _contentPanel, _packageEntriesGroup, _anchorPin, _anchorRainbow;
    readonly Template _entryTemplate = new(PackageEntryView.Path);

    /// <summary>
    /// The place of the picture as it was built, taken once in OnCreate. ApplyLook adds its offsets
    /// to this and not to the present position, so showing the popup twice doesn't shift the
    /// picture twice.
    /// </summary>
    Vector2 _iconInitialPos;

    public SpecialPackPopupUI(PopupWindow window, TextProxy? title = null) : base(window, title)
    {
        var stand = itemImage.Node.Parent!;
        ribbonPack = stand.AddOrnament("Pack Ribbon", "shop/badge@purple", new(250, 110)).At(300, -130);
        _count = ribbonPack.AddText("Count", "", Theme.Number with { Size = 80 }, new(200, 100)).At(-12, 4).AsTimes();
        // Pin and basket start their flights from these two points, 110 to the left and right,
        // when a pack holds both.
        _anchorPin = stand.AddRect("Pin").At(-110, 0).Node;
        _anchorRainbow = stand.AddRect("Rainbow").At(110, 0).Node;
        itemDescription = window.AddText("Description", "", Theme.Text);
        _contentPanel = window.AddRect("Contents", new(Theme.Sizes.BodyWidth, 250)).Node;
        _packageEntriesGroup = _contentPanel.AddRow("Entries", Theme.Space.Tiny).Node;
        _contentPanel.Active = false;
    }

    protected List<PackageEntryView> _entryViews { get; private set; } = [];

    public override void Show(Action? cb = null, params object?[] args)
    {
        // ShowDiscount is joined behind cb, which may be null. The price tag is set up below
        // without its discount animation, because this callback starts it.
        base.Show(cb + ShowDiscount, args);
        if (_package is not { } package) return;

        itemTitle.text = package.localizedName.value;
        itemDescription.Node.Active = package.itemType != ItemTag.Special;
        itemDescription.text = Describe(package);
        _priceTag.Init(package.Price, discount: _discount, skipDiscountAnimation: true);
        ApplyLook(package);
        (package.itemType == ItemTag.CatItem ? itemImage.SeatPet(package) : ShowPicture(package)).Forget();

        void ShowDiscount()
        {
            if (_discount > 0) _priceTag.ForceActivateDiscountAnimation();
        }
    }

    /// <summary>Flies the boosters of a pack of one kind into a new panel.</summary>
    public void PlayMovingItem(string itemGuid, Action? cb) =>
        BoosterFlight.Play(itemImage, itemGuid, _package?.GetFirstEntry()?.quantity ?? 0, cb, scale: 1.8f,
            buttons: applyButton.Node.Parent).Forget();

    internal static void Register()
    {
        Register(Footprint.PopupCat, static window => new SpecialPackPopupUI(window));
        Register(Footprint.PopupSpecial, static window => new OfferPackPopupUI(window));
        Register(Footprint.PopupOffer, static window => new OfferPackPopupUI(window));
        Register(Footprint.PopupWelcomeBack, static window => new OfferWelcomeBackPopupUI(window));
        Templates.Register(BuyEffect, static () => new Node("Sparkles") { Layer = "UI" }.Add(new Particles(new()
        {
            Bursts = [new Burst(0, 30)], Lifetime = (0.5f, 1),
            Shape = EmitterShape.Circle(120), Speed = (400, 1100), Drag = 3,
            Sprites = ["board/fx/thread", "board/fx/spark"], Size = (60, 110), Rotation = (0, 360), Spin = (-240, 240),
            Color = StartColor.AnyOf(Theme.Colors.Reward, Theme.Colors.Lilac, Color.White),
        })).Node);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _iconInitialPos = itemImage.Node.LocalPosition;
    }

    protected override void OnPurchaseSuccess()
    {
        // Only a booster pack with at least one entry gets past this test, so first can be used
        // below without another check.
        if (_package is not { itemType: ItemTag.BoosterPack, entryData: [var first, ..] } pack)
        {
            base.OnPurchaseSuccess();
            return;
        }

        _inputEnabled = false;
        Sparkle();
        // The panel is made only when the pack holds both pin and basket, as the && stops at the
        // first null. Any other booster pack, or a panel that can't be made, takes the second
        // branch, where only the first entry flies.
        if (EntryOf(BoosterType.Pin) is { } pin && EntryOf(BoosterType.Basket) is { } rainbow
            && SetupBoosterPanel(pin, rainbow) is { } panel) StartRoutine(FlyPinAndRainbow(panel, pin, rainbow));
        else PlayMovingItem(first.itemGUID, base.OnPurchaseSuccess);

        PackageEntryData? EntryOf(BoosterType booster) =>
            pack.GetByGUID(Core.Get<Inventory>()?.GetBooster(booster)?.baseGUID ?? "");
    }

    /// <summary>What gets a tile below the shop window.</summary>
    protected virtual List<PackageEntryData> ListedContents(Package package) =>
        package.itemType == ItemTag.Special ? package.entryData : [];

    protected virtual void OnPictureLoaded(Sprite? picture) => itemImage.ShowOrHide(picture);

    protected void Sparkle() => Helpers.CreateInstance(BuyEffect, Node)?.Position = itemImage.Node.Position;

    /// <summary>The tiles swell and fade, one after the other.</summary>
    protected IEnumerator PlayClaimAnimations()
    {
        // Stays null when there are no tiles, and the routine then ends without a pause.
        Tween? last = null;
        foreach (var entry in _entryViews)
        {
            last = entry.PlayClaimAnimation();
            // Three tiles start at 0, 0.2 and 0.4 seconds. Waiting for the last tween alone is
            // enough, as it began after the others.
            yield return Wait.Seconds(0.2f);
        }

        if (last != null)
        {
            yield return last;
            yield return Wait.Seconds(0.5f);
        }
    }

    /// <summary>A pack of one booster first says what that does.</summary>
    static string Describe(Package package)
    {
        string text = package.localizedDescription.value;
        // With two entries, or an item that isn't known, only the pack's own text is shown.
        return package is { itemType: ItemTag.BoosterPack, entryData.Count: 1 } && package.FirstItem() is { } booster
            ? $"{booster.localizedDescription.value}\n{text}" : text;
    }

    void ApplyLook(Package package)
    {
        bool isBoosterPack = package.itemType == ItemTag.BoosterPack;
        ribbonPack.Node.Active = _count.Node.Active = isBoosterPack;
        // The ribbon counts the first entry only: five pins give "*5", also when other boosters
        // follow. No entry at all gives "*0".
        _count.text = $"*{Kit.Digits(package.GetFirstEntry()?.quantity ?? 0)}";

        var place = _iconInitialPos + (isBoosterPack ? SpecialCaseSettings.ShopBoosterPackIconsOffset : default);
        // A package can have an offset of its own, which is added to the one for booster packs and
        // doesn't replace it.
        var own = SpecialCaseSettings.SpecialItemOffsets.Find(offset => offset.packageGuid == package.guid);
        if (own is { IsValid: true }) place += new Vector2(own.positionOffset.X, own.positionOffset.Y);
        itemImage.Node.LocalPosition = place;

        var contents = ListedContents(package);
        _contentPanel.Active = contents.Count > 0;
        Helpers.DestroyTransformChilds(_packageEntriesGroup);
        // The list is replaced together with the nodes destroyed above, so the claim animation
        // finds only tiles that are on show.
        _entryViews = PackageEntryView.Fill(_packageEntriesGroup, _entryTemplate, contents, Theme.Sizes.BodyWidth);
    }

    async Task ShowPicture(Package package)
    {
        // A booster pack with one entry shows that booster; with two or more it shows its cover
        // item, as a special pack of any size does.
        bool hasCover = package
            is { itemType: ItemTag.Special } or { itemType: ItemTag.BoosterPack, entryData.Count: > 1 };
        var picture = await ShopViews.SpriteOf(
            hasCover ? package.CoverItem() : package.FirstItem(), this, EItemPartViewMode.ShopBox);
        if (this.IsAlive()) OnPictureLoaded(picture);
    }

    /// <summary>Makes the panel that counts bought boosters. It shows the counts from before the purchase.</summary>
    CollectBoosterUI? SetupBoosterPanel(params PackageEntryData[] bought)
    {
        if (BoosterFlight.CreatePanel() is not { } panel) return null;

        panel.StandIn(applyButton.Node.Parent!);
        // The inventory already holds the purchase here, so the bought number is taken off again:
        // with 7 owned after buying 5, the panel starts at 2.
        foreach (var entry in bought)
            panel.SetupInitialQuantity(entry.itemGUID, BoosterFlight.Owned(entry.itemGUID) - entry.quantity);
        panel.boostersPanelAnimator.Play();
        return panel;
    }

    IEnumerator FlyPinAndRainbow(CollectBoosterUI panel, PackageEntryData pin, PackageEntryData rainbow)
    {
        // The pin flies in a routine of its own, and the basket follows 0.3 seconds later. Only
        // the basket counts as last, so it alone finishes the purchase.
        StartRoutine(Fly(panel, pin.itemGUID, _anchorPin, scale: 1.75f, degrees: -23, isLast: false));
        yield return Wait.Seconds(0.3f);
        yield return Fly(panel, rainbow.itemGUID, _anchorRainbow, scale: 1.7f, degrees: 0, isLast: true);
    }

    IEnumerator Fly(CollectBoosterUI panel, string itemGuid, Node from, float scale, float degrees, bool isLast)
    {
        var loading = ShopViews.CopyOf(Core.Get<ItemDB>()?.GetItem(itemGuid), DestroyToken);
        yield return loading;
        Action? done = isLast ? base.OnPurchaseSuccess : null;
        // A booster without a view can't fly. If it is the last one, the panel is removed and the
        // purchase finished at once, or nothing would call done. If it is the pin, the panel stays
        // for the basket.
        if (loading.Result is not { Node: var booster } view)
        {
            if (isLast) panel.Node.Destroy();
            done.SafeInvoke();
            yield break;
        }

        BoosterFlight.Place(view, itemImage, from, scale);
        booster.LocalRotation = degrees;
        // Kept as the size to return to after the swell: a scale of 1 goes to 1.2 and back.
        var size = booster.LocalScale;
        yield return booster.ScaleTo(size + new Vector2(0.2f), 0.1f).WithEase(Ease.OutSine);

        // Neither this tween nor the turn is waited for. They run while the routine waits for the
        // panel's own animation to end.
        booster.ScaleTo(size, 0.2f).WithEase(Ease.OutSine);
        booster.TurnLocalTo(0, 0.3f);
        yield return Wait.While(() => panel.IsAnimating);
        // The storing runs as a routine of the panel, not of this popup. With isLast set, it also
        // gets the callback that finishes the purchase, and autoDestroy for the panel.
        panel.StartRoutine(panel.StoreCor(view, BoosterFlight.Owned(itemGuid), done, null,
            withAnim: false, autoDestroy: isLast, DrawLayers.Popup, StoredOrder, setPanelOrder: false));
    }
}

/// <summary>An offer whose tiles swell and fade, one after the other, when it is bought.</summary>
public sealed class OfferPackPopupUI(PopupWindow window) : SpecialPackPopupUI(window)
{
    readonly Panel panel = window.Panel;

    protected override void OnPurchaseSuccess()
    {
        // Tiles are listed only for special packs, so a booster pack offered here goes to the base
        // class and its flights.
        if (_entryViews.Count > 0) StartRoutine(Claim());
        else base.OnPurchaseSuccess();
    }

    IEnumerator Claim()
    {
        _inputEnabled = applyButton.Interactable = false;
        // Grey, it would look like a purchase that has failed.
        applyButton.Node.GetOrAdd<CanvasGroup>().FadeTo(0, Theme.Motion.Quick).Completed(panel.CloseButtonsGap);
        Sparkle();
        yield return PlayClaimAnimations();
        // Comes after the tiles have faded. As only special packs get here, the call passes
        // straight through to the version above and starts no flight.
        base.OnPurchaseSuccess();
    }
}

/// <summary>The offer for a player who has been away: a greeting on the ribbon, and a countdown.</summary>
public sealed class OfferWelcomeBackPopupUI : SpecialPackPopupUI
{
    static readonly LocalizedString _headerTitle = new() { localizationKey = "shop/offer/welcome_back" };

    readonly TextProxy _headerText;
    /// <summary>
    /// Carries the picture in place of itemImage, whose node still takes the offsets from ApplyLook
    /// and moves the cover along.
    /// </summary>
    readonly Image cover;

    /// <summary>
    /// The package's name gets a text of its own, because the window's title is taken for the
    /// greeting.
    /// </summary>
    public OfferWelcomeBackPopupUI(PopupWindow window) : base(window, window.AddText("Name", "", Theme.Heading))
    {
        window.AddPet(PetMood.Happy);
        _headerText = window.TitleSetByCode();
        cover = itemImage.AddOrnament("Cover", null, itemImage.Node.Rect!.Size);
        (cover.KeepsShape, cover.Enabled) = (true, false);
    }

    public void Setup(Package package, ShopOfferInstanceData offerInstance)
    {
        Setup(package, null, package.discountPerCent);
        SetupTimer(offerInstance.endAt, BaseTimer.TimerTimeType.Now);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        _headerText.text = _headerTitle.value;
        // Only the cover is to be seen. This turns off the component and not the node, which would
        // take the cover with it.
        itemImage.Enabled = false;
    }

    /// <summary>
    /// The base version would put the picture on itemImage, which Show has turned off in favour of
    /// the cover.
    /// </summary>
    protected override void OnPictureLoaded(Sprite? picture) => cover.ShowOrHide(picture);
}
