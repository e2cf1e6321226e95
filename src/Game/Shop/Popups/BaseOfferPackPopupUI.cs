using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>
/// A popup that sells one package. Its owner calls <see cref="Setup"/>, sets the callbacks, shows it and hides it.
/// The constructors of these popups build their parts into a <see cref="PopupWindow"/>, from top to bottom.
/// </summary>
public abstract class BaseOfferPackPopupUI : AnimatedUI, IBackable
{
    // Of a booster in flight and of its panel, above the popup's canvas.
    const int FlyingViewOrder = 13, BoosterPanelOrder = 7;

    protected readonly Button crossButton, backBackGround;
    protected readonly PriceButton applyButton;
    protected readonly PriceTag _priceTag;
    protected readonly Image itemImage;
    protected readonly TextProxy itemTitle;
    protected readonly BaseTimer _timer;

    bool _backAllowed;

    /// <param name="title">For what is sold; by default the words on the ribbon.</param>
    protected BaseOfferPackPopupUI(PopupWindow window, TextProxy? title = null)
    {
        itemTitle = title ?? window.TitleSetByCode();
        itemImage = window.AddShopWindow();
        _timer = window.AddTimeLeft();
        applyButton = window.AddBuyButton(out _priceTag);
        crossButton = window.AddCloseButton();
        backBackGround = window.Backdrop;
    }

    public Action? onDeclineClick { get; set; }

    /// <summary>A purchase has been tried. The store has answered by then, but its animation may still run.</summary>
    public Action? onApplyClick { get; set; }

    /// <summary>Called with the purchase. What it changes is saved together with the payment.</summary>
    public Action? deliver { get; set; }

    public Action? onSuccessPurchase { get; set; }
    public Action? onFailurePurchaise { get; set; }

    public string? _analyticLocation { get; private set; }

    public string? PackageGuid => _package?.packageGUID;
    public string? GiftPackageGuid => _giftPackage?.packageGUID;
    public bool PackageIsBooster => _package?.itemType is ItemTag.BoosterItem or ItemTag.BoosterPack;

    public virtual bool CanBack => _backAllowed && _inputEnabled;
    public virtual bool CanBackMore => false;

    protected Package? _package { get; private set; }
    protected Package? _giftPackage { get; set; }
    protected Sprite? _sprite { get; private set; }

    /// <summary>Per cent: the one that is shown, and given to the store.</summary>
    protected int _discount { get; private set; }

    /// <summary>
    /// The popup can be used. It can't while a purchase is celebrated: nothing buys or closes until the owner is told.
    /// </summary>
    protected bool _inputEnabled { get; set; } = true;

    protected bool _isLastPurchaseComplete { get; set; }
    protected bool _canBeAutoClosed { get; set; }

    public virtual void Setup(Package pkg, Sprite? spr, int discount)
    {
        (_package, _sprite, _discount) = (pkg, spr, discount);
        HelpersUI.SetPurchasable(applyButton, pkg.CanPay(discount));
    }

    /// <summary>Shows a countdown. When the time is up, the popup closes without telling its owner.</summary>
    public void SetupTimer(DateTime endTime, BaseTimer.TimerTimeType timeType)
    {
        _timer.Node.Active = true;
        _timer.Setup(endTime, type: timeType);
        _timer.OnTimeExpired += () => this.WaitFor(() => _inputEnabled, () => HideAndDestroy());
    }

    public void SetAnalyticLocation(string location) => _analyticLocation = location;

    public void SetupAnalyticLocation(ItemTag itemTag, string defaultLocation) => _analyticLocation = itemTag switch
    {
        ItemTag.BoosterItem or ItemTag.BoosterPack => AnalyticsIapReasons.Init_BuyPowerups,
        ItemTag.CatItem => AnalyticsIapReasons.Init_BuyCat,
        _ => defaultLocation,
    };

    public override void Show(Action? cb = null, params object?[] args)
    {
        (_backAllowed, _inputEnabled, _isLastPurchaseComplete) = (false, true, true);
        base.Show(cb + (() => _backAllowed = true), args);
        Core.GetOrDefault<UIBottomPanelManager>()?.AcceptInput(false);

        bool isPet = _package?.itemType == ItemTag.CatItem;
        if (_sprite != null && isPet) itemImage.Node.Rect?.Pivot = HelpersUI.CalcSpritePivotNormalized(_sprite);
        if (_sprite != null) itemImage.ShowOrHide(_sprite);

        if (PackageIsBooster) AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_Shop);
        else if (isPet) AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyCat);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(cb + (static () => Core.GetOrDefault<UIBottomPanelManager>()?.AcceptInput(true)), args);
    }

    public virtual void Back() => UIOnDeclineClick();

    /// <summary>
    /// The popup alone decides when it can be declined: its owner may be a screen that was left as it opened.
    /// </summary>
    public void UIOnDeclineClick()
    {
        if (_backAllowed && _inputEnabled) onDeclineClick?.Invoke();
    }

    public void UIOnApplyClick()
    {
        // While it slides in, the button passes under the second tap of a double one.
        if (!_isLastPurchaseComplete || !_backAllowed || !_inputEnabled || _package == null) return;

        _analyticLocation ??= AnalyticsIapReasons.Get();
        if (!_package.CanPay(_discount))
        {
            this.ShowCurrencyGuide(_package, 1, _discount);
            crossButton.Enabled = backBackGround.Enabled = true;
            AnalyticsIapReasons.Set(_analyticLocation);
            return;
        }

        _isLastPurchaseComplete = _canBeAutoClosed = false;
        Core.Get<StoreManager>()?.Purchase(_package.packageGUID, OnBought, OnPurchaseFailure,
            externalDiscount: _discount, giftPackageGuid: GiftPackageGuid, locationType: _analyticLocation,
            deliver: deliver);
        onApplyClick.SafeInvoke();

        void OnBought()
        {
            OnPurchaseSuccess();
            _isLastPurchaseComplete = true;
        }
    }

    public void BlockApplyButton(TutorialBlockingType type)
    {
        if (type != TutorialBlockingType.None) applyButton.Interactable = type == TutorialBlockingType.Unblock;
    }

    /// <summary>Flies a booster that has been bought into its panel; for anything else it calls back at once.</summary>
    public void PlayMovingItem(Action? cb)
    {
        if (!PackageIsBooster || _package?.GetFirstEntry() is not { } first || canvas is not { } below)
        {
            cb.SafeInvoke();
            return;
        }

        _inputEnabled = false;
        BoosterFlight.Play(itemImage, first.itemGUID, first.quantity, (() => _inputEnabled = true) + cb,
            layer: below.SortingLayer ?? DrawLayers.Popup,
            viewOrder: below.SortingOrder + FlyingViewOrder,
            panelOrder: below.SortingOrder + BoosterPanelOrder,
            buttons: applyButton.Node.Parent).Forget();
    }

    protected virtual void OnPurchaseSuccess()
    {
        _inputEnabled = true;
        onSuccessPurchase.SafeInvoke();
    }

    protected virtual void OnPurchaseFailure(Package? package, PurchaseFailCode code)
    {
        onFailurePurchaise?.Invoke();
        _isLastPurchaseComplete = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        applyButton.Clicked += UIOnApplyClick;
        crossButton.Clicked += UIOnDeclineClick;
        backBackGround.Clicked += UIOnDeclineClick;
    }

    protected static void Register(string path, Func<PopupWindow, BaseOfferPackPopupUI> kind) =>
        Templates.Register(path, () =>
        {
            var window = new PopupWindow(path, "shop/title");
            return window.For(kind(window));
        });
}
