namespace Purlpaws;

/// <summary>
/// Sells one booster in any number. The opener hides it, from <see cref="onDeclineClick"/> and, after
/// <see cref="PlayMovingItem"/>, from <see cref="onApplyClick"/>.
/// </summary>
public sealed partial class BoostersPopupUI : AnimatedUI, IBackable
{
    static readonly LocalizedString oneItem = new() { localizationKey = "shop/boosters/one" };
    static readonly LocalizedString manyItems = new() { localizationKey = "shop/boosters/many" };

    Package _package = new();
    int _counter = 1;

    /// <summary>Per cent, as the popup opened. It grants them even if they have run out since.</summary>
    int ability, deal;

    /// <summary>A double tap that has opened it must not buy or decline while it slides in.</summary>
    bool hasLanded;

    public required Button crossButton { get; init; }
    public required Button backBackGround { get; init; }
    public required PriceButton applyButton { get; init; }
    public required Button plusButton { get; init; }
    public required KitButton minusButton { get; init; }
    public required Image transparentBg { get; init; }
    public required Image itemImage { get; init; }
    public required TextProxy itemTitle { get; init; }
    public required TextProxy itemDescription { get; init; }
    public required TextProxy counterText { get; init; }
    public required PriceTag priceTag { get; init; }

    /// <summary>The place for the currency bar of the screen that opened this.</summary>
    public required Node coinsParent { get; init; }

    public BoosterDescription[] _boosterDescriptions { get; init; } = [];

    public bool CanBack => true;
    public bool CanBackMore => true;

    public Action? onDeclineClick { get; set; }

    /// <summary>The purchase has been made.</summary>
    public Action? onApplyClick { get; set; }

    /// <summary>The booster's GUID.</summary>
    public string item { get; private set; } = "";

    public BoosterType boosterType { get; private set; }

    /// <summary>How many are to be bought: at least one.</summary>
    public int counter
    {
        get => _counter;
        set
        {
            _counter = Math.Max(1, value);
            DrawLabels();
        }
    }

    static bool HasStackDiscount => ProjectParameters.BoosterStackMinAmont > 0;

    bool _IsStackCount => HasStackDiscount && _counter >= ProjectParameters.BoosterStackMinAmont;

    /// <param name="args">The booster's <see cref="Package"/>.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        _package = args is [Package package, ..] ? package : throw new ArgumentException("No package is given");
        Node.Active = hasLanded = false;
        priceTag.Init(_package.Price);
        item = _package.GetFirstEntry()?.itemGUID ?? "";
        boosterType = Core.Get<Inventory>()?.GetBoosterType(item) ?? BoosterType.None;
        ability = UserStats.GetBoosterDiscountAmount(boosterType);
        deal = _package.GetPrice(PriceContext.Popups).DiscountAmount;
        ShowWithPicture(cb, args).Forget();
    }

    /// <summary>
    /// Per cent: the pet's ability and the stack together, or the package's own deal if that is more.
    /// </summary>
    public int GetDiscount()
    {
        int earned = ability + (_IsStackCount ? ProjectParameters.BoosterStackDiscount : 0);
        return Math.Min(Math.Max(earned, deal), Package.MostDiscount);
    }

    public void UIOnPlusClick() => counter++;

    public void UIOnMinusClick() => counter--;

    public void UIOnApplyClick()
    {
        if (!hasLanded) return;

        int discount = GetDiscount();
        if (!_package.CanPay(discount, _counter))
        {
            this.ShowCurrencyGuide(_package, _counter, discount);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyPowerups);
            return;
        }

        // The number has to stay as it was bought: the flight counts from it.
        applyButton.Interactable = plusButton.Enabled = minusButton.Enabled = false;
        crossButton.Enabled = backBackGround.Enabled = false;
        Core.Get<StoreManager>()?.Purchase(_package.packageGUID, OnPurchaseSuccess, OnPurchaseFailure,
            _counter, discount, locationType: AnalyticsIapReasons.Init_BuyPowerups);
    }

    public void Back() => UIOnDeclineClick();

    public void UIOnDeclineClick()
    {
        if (!hasLanded) return;

        applyButton.Enabled = false;
        onDeclineClick?.Invoke();
    }

    public void OnPurchaseSuccess()
    {
        if (boosterType is BoosterType.Pin or BoosterType.Basket) PlayerTracker.TrackBoosterBuy(boosterType);
        onApplyClick?.Invoke();
    }

    public void OnPurchaseFailure(Package? package, PurchaseFailCode code) =>
        crossButton.Enabled = backBackGround.Enabled = true;

    /// <summary>Flies what was bought into the boosters' panel.</summary>
    public void PlayMovingItem(Action? cb) =>
        BoosterFlight.Play(itemImage, item, (_package.GetFirstEntry()?.quantity ?? 0) * _counter, cb,
            buttons: applyButton.Node.Parent).Forget();

    protected override void OnCreate()
    {
        base.OnCreate();
        applyButton.Clicked += UIOnApplyClick;
        crossButton.Clicked += UIOnDeclineClick;
        backBackGround.Clicked += UIOnDeclineClick;
        plusButton.Clicked += UIOnPlusClick;
        minusButton.Clicked += UIOnMinusClick;
    }

    async Task ShowWithPicture(Action? cb, object?[] args)
    {
        var picture = await ShopViews.SpriteOf(_package.FirstItem(), this);
        if (!this.IsAlive()) return;

        Node.Active = true;
        itemImage.ShowOrHide(picture);
        if (picture != null) itemImage.TakeSpriteSize();
        _stackDiscountBadgeGroup.Node.Active = _ribbonDiscount.Node.Active = false;
        var own = Array.Find(_boosterDescriptions, description => description.boosterType == boosterType);
        itemDescription.text = (own?.localizedString ?? _package.localizedDescription).value;
        itemTitle.text = _package.localizedName.value;

        // The full price comes first, so that the player sees it fall.
        _counter = Math.Max(1, ProjectParameters.BoosterStackMinAmont);
        DrawLabels();
        priceTag.ShowAbility(UserStats.DiscountOn(boosterType));
        base.Show(cb + OnLanded, args);
    }

    void OnLanded()
    {
        hasLanded = true;
        DrawLabels();
    }

    void DrawLabels()
    {
        counterText.text = $"{Kit.Digits(_counter)} {(_counter == 1 ? oneItem : manyItems).value}";
        UpdateStackBadge();
        minusButton.LooksDisabled = _counter == 1;

        int discount = GetDiscount();
        // The stack's badge lies where the price tag has its own.
        priceTag.IsPercentToldElsewhere = _IsStackCount;
        if (_IsStackCount) _stackDiscountAmount.Say(PriceTag.DISCOUNT_KEY, discount);
        priceTag.Init(_package.Price, _counter, discount: hasLanded ? discount : 0);
        HelpersUI.SetPurchasable(applyButton, _package.CanPay(discount, _counter));
    }
}
