using System.Collections;

namespace Purlpaws;

/// <summary>
/// The popup about one garment. It decides nothing: wardrobe, shop and events fill it, and bind its buttons by the keys
/// in its template.
/// </summary>
public sealed partial class ClothItemUI : AnimatedUI, IBackable
{
    /// <summary>What a shop does on the popup's buttons; whoever shows the popup binds them.</summary>
    public sealed class ClothItemCallbacks
    {
        public Action<BaseUI>? onBackClick;

        /// <summary>The number is the discount in per cent.</summary>
        public Action<Package, Item, ItemView?, int>? onPurchaseClick;

        public Action? onShow;
    }

    const string CrossKey = "btn-crossSmall", PurchaseKey = "btn-purchase", CaptionKey = "txt-caption";
    const float _knittingPanelCoef = 0.9f, BackgroundFadeTime = 0.5f;

    static readonly LocalizedString buyItemString = new() { localizationKey = "cloth/buy" };

    Package? _pkg;
    CoinViewLoan? loan;
    bool isCelebrating;

    public required BindView bindView { get; init; }
    public required PriceTag PriceTag { get; init; }
    public required Image _background { get; init; }

    /// <summary>The field on which the garment lies.</summary>
    public required UIRect _showcase { get; init; }

    public required UIRect _glow { get; init; }
    public required Node _ribbonPanel { get; init; }
    public required TextProxy _fashionPowerDescription { get; init; }
    public required Node _buyPanel { get; init; }
    public required Node _discountText { get; init; }
    public BaseTimer? _timer { get; init; }

    /// <summary>The discount on the button in per cent, which has to be passed to the purchase.</summary>
    public int discount { get; private set; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => bindView.GetField<ButtonBindField>(CrossKey)?.Raise();

    public void BindPopup(BindParams? values)
    {
        if (values != null) bindView.Bind(values);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        AudioAssistant.Shot("fw_info_open");
        Node.GetOrAdd<CanvasGroup>().Alpha = 1;
        base.Show(cb + EnableDiscountAbility, args);
        if (_pkg?.GetFirstEntry() is { } entry)
            _discountText.Active = Core.Get<Inventory>()?.ItemHasLastUnlockedDiscount(entry.itemGUID) == true;
        HandleBuyButtonState();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        AudioAssistant.Shot("fw_info_close");
        base.Hide(cb, args);
    }

    /// <summary>The panel leaves without a sound, and the screen stays dimmed.</summary>
    public void HidePopUpLeaveBg()
    {
        Backdrop = null;
        base.Hide(() => mainPanel?.Active = false);
    }

    public void HidePopUpWithBg()
    {
        HidePopUpLeaveBg();
        _background.FadeTo(0, BackgroundFadeTime);
    }

    public void BlockCrossBtn() => Block(CrossKey);

    /// <summary>Blocks the ways out, because a celebration begins soon, which needs this popup.</summary>
    public void BlockWaysOut()
    {
        BlockCrossBtn();
        Block("btn-back");
    }

    void Block(string key)
    {
        foreach (var field in bindView.fields.OfType<ButtonBindField>())
            if (field.Key == key) field.view?.Interactable = false;
    }

    public Vector2 GetBuyBtnPos() => bindView.GetField(PurchaseKey)?.Node.Position ?? Vector2.Zero;

    /// <param name="contains">The player owns it, so its power is no gain.</param>
    public void SetFashionPower(int fashionPower, bool contains = false)
    {
        if (fashionPower < 1) _ribbonPanel.Active = false;
        else _fashionPowerDescription.text = (contains ? "" : "+") + Kit.Digits(fashionPower);
    }

    /// <summary>Shows the price, if there is a package and the player may buy it.</summary>
    public void FillItemInfo(Package? package, bool isAllowedToPurchase)
    {
        _pkg = package;
        if (package == null || !isAllowedToPurchase)
        {
            bindView.Bind(CaptionKey, "");
            bindView.Bind("img-buy-active", false);
            return;
        }
        FillStoreData(package.Price, withUserStats: false);
        if (package.entryData.Count == 1) bindView.Bind("limited-powerup", false);
        PriceTag.Init(package.Price);
    }

    /// <summary>Gives the popup the caption of a thing for sale.</summary>
    public void FillStoreData(Price? price, bool withUserStats) => bindView.Bind(CaptionKey, buyItemString.value);

    public void EnableDiscount() => _discountText.Active = true;

    /// <summary>
    /// Offers the garment at this player's price, which the popup keeps. The full price comes first, so that it is seen
    /// to fall.
    /// </summary>
    public void SetDiscount(Package package)
    {
        var price = package.GetPrice(PriceContext.Popups);
        (_pkg, discount) = (package, price.DiscountAmount);
        PriceTag.Init(package.Price);
        PriceTag.ShowAbility(package.AbilityBehind(price));
    }

    /// <summary>Dims the purchase button if the player cannot pay.</summary>
    public void HandleBuyButtonState()
    {
        if (_pkg != null && Core.Get<StoreManager>() is { } store)
            HelpersUI.SetPurchasable(
                bindView.GetField<ButtonBindField>(PurchaseKey)?.view, store.CanPurchase(_pkg, 1, discount));
    }

    /// <summary>The popup closes when the offer ends.</summary>
    public void SetupTimer(DateTime endTime, BaseTimer.TimerTimeType timeType)
    {
        if (_timer == null)
        {
            EngineLog.Error("ClothItemUI: Timer is null");
            return;
        }
        _timer.Node.Active = true;
        _timer.OnTimeExpired += () => HideAndDestroy();
        _timer.Setup(endTime, updateInterval: 1, timeType);
    }

    /// <summary>Sets the popup up for a pattern that is yet to be knitted.</summary>
    public void SetupKnitting()
    {
        _showcase.Height *= _knittingPanelCoef;
        _buyPanel.Active = false;
    }

    public void SetupForReknit()
    {
        _showcase.Height *= _knittingPanelCoef;
        _glow.Height *= _knittingPanelCoef;
    }

    public void SetupForBoughtItem() => _showcase.Height *= _knittingPanelCoef;

    public bool IsShowingDressingSequence() => isCelebrating;

    /// <summary>Dresses the pet in a contest's purchase, and destroys the popup.</summary>
    /// <param name="isVoting">The pet only tries the garment on.</param>
    public IEnumerator FashionWeekPlaySequence(ItemView itemView, CoinView? coinView, bool isVoting, Action? callback)
    {
        isCelebrating = true;
        if (coinView.Alive() is { } bar) yield return ShopController.WaitAndHideCoinView(bar);
        Helpers.ChangeRendererSortOrder(itemView.Node, UiDressingCatSequenceController.PetOrder, delta: true);
        yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext(itemView)
        {
            iconViewParams = new AbilityViewParams { animationOrderDelta = true, canvasOrderDelta = true },
            coinView = coinView,
            clothItemUi = this,
            fakeWear = isVoting,
        });
        callback.SafeInvoke();
        coinView.Alive()?.Destroy();
        Node.Destroy();
    }

    void EnableDiscountAbility()
    {
        if (_pkg != null && discount > 0) PriceTag.Init(_pkg.Price, discount: discount);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _discountText.Active = _specialRoot.Node.Active = _specialRibbon.Active = false;
        _timer?.Node.Active = false;
        // Its owner may take some frames to load the garment.
        Node.GetOrAdd<CanvasGroup>().Alpha = 0;
    }

    /// <summary>
    /// Shows the counter that the price is paid from, and the fashion power, above the dimmed screen. The currency bar
    /// comes back when the popup leaves.
    /// </summary>
    /// <param name="bar">Null takes the current one, or makes one.</param>
    /// <param name="place">Null leaves the bar where it is.</param>
    internal CoinView BorrowCoinView(PriceType price, CoinViewAnchor anchor, CoinView? bar = null, Node? place = null)
    {
        loan ??= new CoinViewLoan(this, bar);
        if (place != null) loan.Bar.Node.SetParent(place, keepWorld: false);
        loan.Bar.SetAnchor(anchor);
        loan.Bar.ApplySetupFlags(price, CoinView.Setups.FashionPower);
        loan.Lift();
        return loan.Bar;
    }
}
