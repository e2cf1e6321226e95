/*
 * Sells a chosen number of one yarn. Show takes the item, finds the package that sells it and
 * fixes the discount, and FormatLabels then draws the price and the state of the buy button, again
 * after every change of the counter. UIOnApplyClick reads the same counter and discount, so the
 * player pays what the tag shows, and hands the payment to YarnPurchase.Make. Once a purchase or a
 * decline has set isClosing, further clicks and the back key do nothing.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Sells coils of one yarn, plain or patterned.</summary>
public sealed class BuyYarnPopUp : AnimatedUIBackable
{
    const float CloseDelay = 0.5f;

    InventoryItem? _item;
    Package? _package;
    UiBaseCoil? _coil;

    /// <summary>The one on the price tag; it holds while the popup is open.</summary>
    int discount;

    /// <summary>
    /// Set by a purchase or a decline and not reset, so one popup closes once.
    /// </summary>
    bool isClosing;

    public required Button crossButton { get; init; }
    public required Button backBackGround { get; init; }
    public required Button applyButton { get; init; }
    public required Node _yarnAnchor { get; init; }
    public required TextProxy _title { get; init; }
    public required ItemCounterUiController _itemCounter { get; init; }
    public required PriceTag _priceTag { get; init; }
    public required Node CoinsParent { get; init; }

    public Action? PurchaseSuccess { get; set; }

    public override bool CanBack => !isClosing;

    /// <summary>
    /// Plain means that the item is among the values of the inventory's coil table. Without an
    /// inventory the answer is false, and the item is handled as a pattern.
    /// </summary>
    bool IsPlainYarn => Core.Get<Inventory>()?.inventoryCoils.ContainsValue(_item!) == true;

    public override void Back() => UIOnDeclineClick();

    /// <param name="args">The yarn's <see cref="InventoryItem"/>.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        // Throws on an empty list, and also when the first argument is null or of another type.
        _item = args is [InventoryItem yarn, ..] ? yarn : throw new ArgumentException("No yarn is given");
        _coil = _yarnAnchor.AddCoil(_item, _itemCounter.Value);
        // The counter below shows the number.
        _coil.countValue.Node.Active = false;
        _title.Say("ui/buy_yarn/title_yarnless", _item.item?.localizedName.value);
        _package = IsPlainYarn
            ? Core.Get<StoreDB>()?.FindPackageByGUID(GuidHelper.YarnRefillPackageId)
            : Helpers.GetPatternPackage(_item);
        // The larger discount wins; the two are not added. With 25 on the package and 10 from the
        // ability, the player gets 25.
        discount = Math.Max(_package?.discountPerCent ?? 0, UserStats.Current.ThreadsDiscountAmount);
        // Reads _package and discount, so both must be set before it.
        FormatLabels();
        // As discount is the larger of the two, this holds when the ability's share is at least
        // the package's: 25 against 10 fails, and a tie goes to the ability.
        if (discount <= UserStats.Current.ThreadsDiscountAmount) _priceTag.ShowAbility(AbilityType.ThreadDiscount);
        base.Show(cb, args);
        _ = new CoinViewLoan(this, CoinsParent, CoinView.Anchor.BuyYarnPopup, CoinView.Setups.Coins);
    }

    public void UIOnApplyClick()
    {
        if (isClosing || _package == null || _item == null) return;
        int count = _itemCounter.Value;
        // Too little money opens the guide and leaves the popup open; isClosing stays false, so
        // the player can still go back or change the number.
        if (!_package.CanPay(discount, count))
        {
            this.ShowCurrencyGuide(_package, count, discount);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyYarn);
            return;
        }

        applyButton.Interactable = false;
        // The package for plain yarn has just a price, so the coils are named here: three blue
        // ones become one entry with the value 3. A pattern's package brings its own items, hence
        // null.
        var coils = IsPlainYarn ? new Dictionary<InventoryItem, int> { [_item] = count } : null;
        if (!YarnPurchase.Make(_package, count, discount, coils)) return;
        // Set before the delay, so that during the half second of the pulse no second click can
        // buy again or close the popup early.
        isClosing = true;
        _coil?.DoPulse();
        PurchaseSuccess.SafeInvoke();
        Tweens.After(CloseDelay, () => HideAndDestroy(), Clock.Unscaled).LivingWith(this);
    }

    public void UIOnDeclineClick()
    {
        if (isClosing) return;
        isClosing = true;
        HideAndDestroy();
    }

    internal static void Register() => Templates.Register(Footprint.BuyYarnPopup, static () =>
    {
        var window = new PopupWindow(Footprint.BuyYarnPopup, "shop/title");
        return window.For(new BuyYarnPopUp
        {
            _title = window.Panel.Title,
            _yarnAnchor = window.AddYarnField(500).AddRect("Yarn").Scaled(1.8f).Node,
            _itemCounter = AddCounter(window),
            applyButton = window.AddBuyButton(out var price),
            _priceTag = price,
            crossButton = window.AddCloseButton(),
            backBackGround = window.Backdrop,
            CoinsParent = window.AddCurrencyPlace(),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        applyButton.Clicked += UIOnApplyClick;
        crossButton.Clicked += UIOnDeclineClick;
        backBackGround.Clicked += UIOnDeclineClick;
        _itemCounter.OnValueChanged += FormatLabels;
    }

    static ItemCounterUiController AddCounter(IHasNode parent)
    {
        var row = parent.AddRow("Number", Theme.Space.Normal);
        return row.Node.Add(new ItemCounterUiController
        {
            _minusButton = AddStep("Fewer", "minus"),
            _counterText = row.AddNumberField(),
            _plusButton = AddStep("More", "plus"),
            _oneItemLocalizedString = YarnKit.OneSpool,
            _manyItemsLocalizedString = YarnKit.ManySpools,
        });

        RepeatableButton AddStep(string name, string icon)
        {
            var felt = row.AddImage(name, Art.Get("ui/button_second_square"), new(Theme.Sizes.IconButton));
            felt.AddIcon("Icon", icon, Theme.Sizes.IconButton * 0.7f).At(0, KitButton.Thickness);
            var button = felt.Node.Add(new RepeatableButton());
            button.OnTrigger += static () => AudioAssistant.Shot("UIButton");
            return button;
        }
    }

    void FormatLabels()
    {
        int count = _itemCounter.Value;
        // Without a package there is no price to show, so the button goes and the tag is left as
        // it was.
        applyButton.Node.Active = _package != null;
        if (_package == null) return;
        _priceTag.Init(_package.Price, count, discount: discount);
        // The same check as in UIOnApplyClick, with the same arguments, so the button's look and
        // the click agree.
        HelpersUI.SetPurchasable(applyButton, _package.CanPay(discount, count));
    }
}
