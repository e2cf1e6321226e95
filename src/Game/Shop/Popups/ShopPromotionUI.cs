/*
 * Shows a package, reports a tap on its button to the owner, and later plays the celebration that
 * the owner asks for. Setup fills in name and price, then loads either a picture or, for a special
 * pack, a live view of a garment. What this leaves in _itemView and gems decides the rest:
 * Celebrate animates the view if there is one and the picture if not, flies gems only if there are
 * some, and sends a garment to the wardrobe tab. Setup therefore has to end before PlayBuyAnim is
 * called, or these steps lack their data.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// Promotes one package with a large view of its item. It buys nothing itself: its owner hears
/// <see cref="buyOnClick"/>, makes the purchase and then calls <see cref="PlayBuyAnim"/>.
/// </summary>
public sealed class ShopPromotionUI : AnimatedUI, IBackable
{
    const string VIEW_SORTING_LAYER_NAME = DrawLayers.Popup, VIEW_LAYER_NAME = "UI";
    const string IDLE_ANIM_NAME = "popup_idle", BUY_ANIM_NAME = "popup_buy";
    const int VIEW_SORT_ORDER = 28, CoinViewLift = 20;
    const float DimAlpha = 0.8f, DimTime = 0.6f, _coinViewAppearDelay = 1.2f, CoinViewSlideTime = 0.5f;

    Package? _package;
    /// <summary>
    /// Null until a garment of a special pack has loaded, and for good with other packages. The
    /// steps that choose between the live view and the flat picture test this field.
    /// </summary>
    ItemView? _itemView;
    /// <summary>
    /// Comes from the gem entry of a special pack, through SetGems. While it is 0, Celebrate leaves
    /// out the flight of gems.
    /// </summary>
    int gems;

    public event Action<Package>? buyOnClick;
    public event Action? onCrossClick;

    public required PriceButton _buyButton { get; init; }
    public required Button _crossButton { get; init; }
    public required Image _itemViewImage { get; init; }
    public required Image _background { get; init; }
    public required TextProxy _gemAmount { get; init; }
    public required TextProxy _itemName { get; init; }
    public required TextProxy _unlockedText { get; init; }
    public required PriceTag _price { get; init; }
    public required Node _gemObj { get; init; }
    public required Node _itemViewHolder { get; init; }

    /// <summary>A row of tiles for what a pack holds.</summary>
    public required Node _contents { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back()
    {
        // PlayBuyAnim turns the cross off, so a back press can't close the popup under the running
        // celebration either.
        if (_crossButton.Interactable) onCrossClick.SafeInvoke();
    }

    /// <summary>Ends when the picture or the view is in place.</summary>
    /// <param name="discount">Per cent: the one that the owner will give to the store.</param>
    public async Task Setup(Package package, int discount = 0)
    {
        _itemName.text = package.localizedName.value;
        _price.Init(package.Price, discount: discount);
        _package ??= package;
        HelpersUI.SetPurchasable(_buyButton, _package.CanPay(discount));
        await SetupView(_package);
    }

    /// <summary>The name moves up into its place.</summary>
    public void HideUnclokText() => _unlockedText.Node.Active = false;

    public void SetGems(int amount)
    {
        gems = amount;
        _gemObj.Active = true;
        _gemAmount.text = $"+{Kit.Digits(amount)}";
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        Dim(DimAlpha);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        // It may still be dimming; from here on, the backdrop fades with the panel.
        Tweens.Kill(_background);
        base.Hide(cb, args);
    }

    /// <param name="cb">Always called in the end, also for a package without a view.</param>
    public void PlayBuyAnim(Action? cb)
    {
        // Both go off before the routine starts, so a second tap can't buy again. Nothing in this
        // class turns them back on.
        _buyButton.Interactable = _crossButton.Interactable = false;
        StartRoutine(Celebrate(cb));
    }

    internal static void Register() => Templates.Register(Footprint.PopupShopPromotions, static () =>
    {
        var window = new PopupWindow(Footprint.PopupShopPromotions, "shop/promotion/title");
        var picture = window.AddShopWindow();
        var holder = picture.Node.Parent!.AddRect("View").At(0, -8).Node;
        // The holder swings without end between -8 and 16, which is 24 units in 1.4 seconds each
        // way. As the holder moves and not the view, ShowView can replace the view and place it at
        // zero.
        holder.Rect!.SlideYTo(16, 1.4f).WithEase(Ease.InOutSine).Loops(-1, yoyo: true);
        var lines = window.AddColumn("Lines", Theme.Space.Tiny).FullWidth();
        var unlocked = lines.AddPhrase("Unlocked", "shop/promotion/unlocked", Theme.Text);
        var contents = window.AddRow("Contents", Theme.Space.Tiny).Off();
        var gift = window.AddRow("Gift").Off();
        gift.AddPhrase("Text", "shop/promotion/gift", Theme.Text);
        gift.AddIcon("Gems", "diamond", 96);
        return window.For(new ShopPromotionUI
        {
            _itemViewImage = picture,
            _itemViewHolder = holder,
            _unlockedText = unlocked,
            _itemName = lines.AddText("Name", "", Theme.Heading),
            _contents = contents.Node,
            _gemObj = gift.Node,
            _gemAmount = gift.AddText("Amount", "", Theme.Heading),
            _buyButton = window.AddBuyButton(out var price),
            _price = price,
            _crossButton = window.AddCloseButton(),
            _background = window.Backdrop.Node.Get<Image>()!,
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _crossButton.Clicked += Back;
        _buyButton.Clicked += () =>
        {
            // While it slides in, the button passes under the second tap of a double one.
            if (_package != null && mainPanel is { } panel && !Tweens.IsRunning(panel)) buyOnClick.SafeInvoke(_package);
        };
    }

    void Dim(float alpha)
    {
        // Show fades to 0.8 and the flight to the wardrobe to 0. The older tween is killed so that
        // two don't pull at the same alpha.
        Tweens.Kill(_background);
        _background.FadeTo(alpha, DimTime).On(Clock.Unscaled);
    }

    async Task SetupView(Package package)
    {
        if (package.itemType != ItemTag.Special)
        {
            var picture = await ShopViews.SpriteOf(package.FirstItem(), this);
            if (this.IsAlive()) _itemViewImage.ShowOrHide(picture);
            return;
        }

        // Entries load one after the other, in the order of the pack. With two garments, the
        // second replaces the first once it has loaded. Things that are neither garment nor gems
        // are passed over here, and get a tile only if no garment could be shown.
        foreach (var entry in package.entryData)
        {
            var item = Core.Get<ItemDB>()?.GetItem(entry.itemGUID);
            if (item?.itemTag == ItemTag.ShopItem) ShowView(await ShopViews.CopyOf(item, DestroyToken));
            else if (entry.itemGUID == GuidHelper.GetGemsGuid) SetGems(entry.quantity);
            // The popup may be destroyed during a load, so this is asked before the next entry is
            // touched.
            if (!this.IsAlive()) return;
        }

        // A pack without a garment would leave the window empty, and nobody would know what is in it.
        if (_itemView == null) ShowContents(package);
        // With a view in place no cover is loaded, and the image gets null so that it doesn't show
        // behind the garment.
        var cover = _itemView == null ? await ShopViews.SpriteOf(package.CoverItem(), this) : null;
        if (this.IsAlive()) _itemViewImage.ShowOrHide(cover);
    }

    /// <summary>
    /// Gems are left out because they have the gift row: a pack of a pin, a basket and 50 gems gets
    /// two tiles. Old tiles go first, or a second call would add its own to them.
    /// </summary>
    void ShowContents(Package package)
    {
        _contents.Active = true;
        Helpers.DestroyTransformChilds(_contents);
        PackageEntryView.Fill(_contents, new Template(PackageEntryView.Path),
            package.entryData.FindAll(static entry => entry.itemGUID != GuidHelper.GetGemsGuid), Theme.Sizes.BodyWidth);
    }

    void ShowView(ItemView? view)
    {
        // A load that brought nothing leaves an earlier view in place.
        if (view == null) return;

        _itemView.Alive()?.Node.Destroy();
        _itemView = view;
        view.Node.SetParent(_itemViewHolder, keepWorld: false);
        view.Node.LocalPosition = Vector2.Zero;
        view.Node.SetLayerRecursively(VIEW_LAYER_NAME);
        Helpers.SetRendererLayerAndOrder(view.Node, VIEW_SORTING_LAYER_NAME, VIEW_SORT_ORDER, delta: true);
        // HasClip reads _itemView, so the field must be set before this line. A garment without
        // the clip is left as it was loaded.
        if (HasClip(IDLE_ANIM_NAME)) view.SetSpineAnimation(IDLE_ANIM_NAME, loop: true);
    }

    bool HasClip(string name) => _itemView?.Node.GetBelow<Skeleton>(inactive: true)?.HasClip(name) == true;

    /// <summary>
    /// Each step ends before the next begins: the item's animation, the gems, the wardrobe, the
    /// callback. A nested routine that has nothing to do ends only itself by its yield break, so cb
    /// is still reached.
    /// </summary>
    IEnumerator Celebrate(Action? cb)
    {
        CoinView.Current?.HoldBack(PriceType.Diamonds, gems);
        Helpers.CreateInstance(SpecialPackPopupUI.BuyEffect, Node)?.Position = _itemViewHolder.Position;
        if (HasClip(BUY_ANIM_NAME))
        {
            bool isThrough = false;
            // The end of the clip sets the flag, so the wait below fits a clip of any length.
            _itemView?.SetSpineAnimation(BUY_ANIM_NAME, loop: false, () => isThrough = true);
            yield return Wait.For(() => isThrough);
        }
        else
        {
            // Without the clip, the item grows to 1.3 and comes back. It takes two loops for that;
            // one would leave it large.
            var shown = _itemView != null ? _itemViewHolder : _itemViewImage.Node;
            yield return shown.ScaleTo(1.3f, Theme.Motion.Slow).WithEase(Ease.OutSine).Loops(2, yoyo: true);
        }

        if (gems > 0) yield return MoveGemsRoutine();
        // The item of the view is asked first, because the garment need not be the first entry of
        // its pack.
        yield return SendToWardrobe(_itemView?.Model ?? _package?.FirstItem());
        cb.SafeInvoke();
    }

    /// <summary>A garment flies into the tab under which it is found from now on.</summary>
    IEnumerator SendToWardrobe(Item? bought)
    {
        // An unknown item, or one with no slot on the character, such as a booster, has no place
        // in the wardrobe and ends the routine here.
        if (bought is not { charSlotType: not CharacterSlotType.None }) yield break;
        if (Core.GetOrDefault<UIBottomPanelManager>() is not { IsUICreated: true } bar) yield break;

        // What flies is what the player has been looking at, the view or the picture. It is
        // destroyed on arrival, so neither may be used after that.
        var garment = _itemView?.Node ?? _itemViewImage.Node;
        var tab = bar.GetUiButtonPosition(PanelType.Wardrobe, localCoords: false);
        yield return new PanelItemMover(garment, Node, tab, new Dictionary<string, Action>
        {
            ["beforeStart"] = ClearTheWay,
            ["beforeEnd"] = () =>
                bar.DoButtonBadgeAnimation(PanelType.Wardrobe, bought.itemTag, bar.UpdateWardrobeBadge),
            ["end"] = garment.Destroy,
        }).PlayItemMoveWithScale();

        void ClearTheWay()
        {
            Dim(0);
            mainPanel?.GetOrAdd<CanvasGroup>().FadeTo(0, Theme.Motion.Slow).On(Clock.Unscaled);
        }
    }

    IEnumerator MoveGemsRoutine()
    {
        if (Core.Get<UIManager>() is not { } ui) yield break;

        var flight = UIConfig.CoinGemGenericFlyAnim;
        var loan = new CoinViewLoan(this);
        var bar = ui.ShowHideCoinView(
            AnimDirection.down, CoinViewSlideTime, coinView: loan.Bar, delay: _coinViewAppearDelay);
        Helpers.SetCanvasLayerAndOrder(bar.canvas, DrawLayers.Popup, CoinViewLift, delta: true);
        // The bar starts after 1.2 seconds and slides for 0.5, so after 1.7 it stands still and
        // its button can serve as the goal.
        yield return Wait.Seconds(_coinViewAppearDelay + CoinViewSlideTime);

        // If the bar has gone in the meantime, no gems fly, but the routine still waits out the
        // flight and gives the loan back.
        if (bar.Alive()?.ButtonOf(PriceType.Diamonds) is { } goal)
        {
            ui.GemFXFlyAnim(_gemObj.Position, goal.btn.Node.Position, flight.duration,
                () => bar.Alive()?.SetGemLiveLabel(true), flight.ease, withBubble: true);
        }
        yield return Wait.Seconds(flight.duration);
        loan.GiveBack();
    }
}
