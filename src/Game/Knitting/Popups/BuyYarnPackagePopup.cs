/*
 * Sells a single package through the store. Setup has to come before Show, which reads the package
 * to fill in texts, picture, price and currency counters. A confirmed purchase locks the popup and
 * goes to the StoreManager, which reports back to OnPurchaseCompleted or to the listeners of
 * OnPurchaseFail. After a success the popup closes at once, or, if coins or gems were bought, when
 * they have reached their counter.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Offers one pack of yarn, coins or the like, perhaps with a limit and only for a time.</summary>
public sealed class BuyYarnPackagePopup : AnimatedUIBackable
{
    const float ItemScale = 1.7f;
    const int ItemOrder = 2;

    /// <summary>
    /// Empty until Setup, so that the properties below can read it without a null check.
    /// </summary>
    Package _package = new();
    (int X, int Y) _limit;
    /// <summary>
    /// Made by the first Show and kept for later ones; the flight of bought money needs its bar.
    /// </summary>
    CoinViewLoan? loan;
    /// <summary>
    /// Set once a purchase has begun. It blocks confirm, cancel and back.
    /// </summary>
    bool _lockInput;

    /// <summary>Called with the purchase. What it changes is saved together with the payment.</summary>
    public Action? deliver { get; set; }

    public event Action? OnPurchaseComplete;

    /// <summary>Raised when a purchase has failed. The popup stays locked, so the listener has to close it.</summary>
    public event Action<Package?, PurchaseFailCode>? OnPurchaseFail;

    public required TextProxy _title { get; init; }
    public required TextProxy _description { get; init; }
    public required TextProxy _count { get; init; }
    public required PriceTag _price { get; init; }
    public required Button _buyButton { get; init; }
    public required Button _crossButton { get; init; }
    public required Button _backButton { get; init; }

    /// <summary>A picture that is replaced by the item's view when that has loaded.</summary>
    public required Image _itemImage { get; init; }

    public required Node _coinsParent { get; init; }
    public required BaseTimer _timer { get; init; }

    public override bool CanBack => !_lockInput;

    /// <summary>The popup keeps the price with which it opened.</summary>
    int Discount { get; set; }

    /// <summary>
    /// Only the first entry counts: it decides the picture, the amount shown and what Sold gives.
    /// </summary>
    string ItemGuid => _package.GetFirstEntry()?.itemGUID ?? "";

    /// <summary>The currency that the package sells; None for other packages.</summary>
    PriceType Sold => ItemGuid switch
    {
        GuidHelper.CoinsGUID => PriceType.Coins,
        GuidHelper.GemsGUID => PriceType.Diamonds,
        _ => PriceType.None,
    };

    /// <summary>
    /// For an offer without limit or end: the limit stays at its default, which SetupLocalization
    /// takes as none.
    /// </summary>
    public void Setup(Package package) => _package = package;

    public void Setup(Package package, (int X, int Y) limit, DateTime endTime, BaseTimer.TimerTimeType timerType)
    {
        (_package, _limit) = (package, limit);
        // Only this overload switches the timer on. When it runs out, the popup closes.
        _timer.Node.Active = true;
        _timer.Setup(endTime, type: timerType);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        var item = Core.Get<ItemDB>()?.GetItem(ItemGuid);
        SetupLocalization(item);
        var price = _package.GetPrice(PriceContext.Popups);
        // Taken once, so that the tag, the check of the player's money and the purchase all use
        // the same discount, even if the price changes meanwhile.
        Discount = price.DiscountAmount;
        // The discount animation is left out here and started by ShowDiscount, which is added to
        // the callback of the base's Show.
        _price.Init(_package.Price, discount: Discount, skipDiscountAnimation: true);
        _price.ShowAbility(_package.AbilityBehind(price));
        if (item != null) SetupYarnView(item).Forget();
        HelpersUI.SetPurchasable(_buyButton, _package.CanPay(Discount));
        base.Show(cb + ShowDiscount, args);
        // Joins the counters for what is paid and what is sold. A package of coins paid in
        // diamonds shows both; a type without a counter adds 0.
        var counters = (CoinView.SetupOf(_package.Price.type) ?? 0) | (CoinView.SetupOf(Sold) ?? 0);
        loan ??= new CoinViewLoan(this, _coinsParent, CoinView.Anchor.MissingYarnPopup, counters);
    }

    public override void Back() => OnCancelClick();

    public void OnConfirmClick()
    {
        if (_lockInput) return;
        // Checked again at the click, because the player's money may have changed since Show set
        // the button's look.
        if (!_package.CanPay(Discount))
        {
            this.ShowCurrencyGuide(_package, 1, Discount);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyYarn);
            return;
        }
        // Locked before the store is called, so a second click cannot start another purchase while
        // the first is under way.
        _lockInput = true;
        // OnPurchaseFail is handed over as it stands at the click; a listener that is added later
        // does not hear of this purchase.
        Core.Get<StoreManager>()?.Purchase(
            _package.guid, OnPurchaseCompleted, OnPurchaseFail, 1, Discount, deliver: deliver);
    }

    public void OnCancelClick()
    {
        if (!_lockInput) HideAndDestroy();
    }

    internal static void Register() => Templates.Register(Footprint.PopupBuyYarnPackage, static () =>
    {
        var window = new PopupWindow(Footprint.PopupBuyYarnPackage, "shop/title");
        var picture = window.AddShopWindow();
        return window.For(new BuyYarnPackagePopup
        {
            _title = window.TitleSetByCode(),
            _itemImage = picture,
            _count = picture.Node.Parent!.AddAmount(),
            _timer = window.AddTimeLeft(),
            _description = window.AddText("Description", "", Theme.Text),
            _buyButton = window.AddBuyButton(out var price),
            _price = price,
            _crossButton = window.AddCloseButton(),
            _backButton = window.Backdrop,
            _coinsParent = window.AddCurrencyPlace(),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _buyButton.Clicked += OnConfirmClick;
        _crossButton.Clicked += OnCancelClick;
        _backButton.Clicked += OnCancelClick;
        _timer.OnTimeExpired += () => HideAndDestroy();
    }

    void SetupLocalization(Item? item)
    {
        int amount = _package.GetFirstEntry()?.quantity ?? 0;
        _count.text = $"*{Kit.Digits(amount)}";
        // A pack of yarn is named after its item and tells the amount. It returns early, so a
        // limit is not shown for it.
        if (_package.itemType == ItemTag.YarnPack)
        {
            _title.text = item?.localizedName.value ?? "";
            _description.Say("knitting/pack/yarn", amount, _title.text);
            return;
        }
        _title.text = _package.localizedName.value;
        // "0 of 0" would tell a player that nothing is left.
        if (_limit == default) _description.text = _title.text;
        else ShowBought(_limit.X);
    }

    /// <summary>
    /// The limit holds the number bought and the most allowed: (1, 3) puts 1 and 3 into the text.
    /// </summary>
    void ShowBought(int count) => _description.Say("knitting/pack/limit", _title.text, count, _limit.Y);

    async Task SetupYarnView(Item item)
    {
        // If no view comes back, the picture stays. It is hidden only after the wait, so the place
        // is not empty while loading.
        if (await this.ShowItem(item, _itemImage.Node, ItemOrder) is not { } view) return;
        _itemImage.Enabled = false;
        view.Scaled(ItemScale);
    }

    void ShowDiscount()
    {
        if (Discount > 0) _price.ForceActivateDiscountAnimation();
    }

    void OnPurchaseCompleted()
    {
        // Comes before the listeners are told, so the counter is held back by then. While money
        // flies, the popup stays open and the flight's callback closes it.
        bool isFlying = SetupCollectAnimation();
        OnPurchaseComplete.SafeInvoke();
        if (!isFlying) HideAndDestroy();
    }

    /// <summary>
    /// Lets bought money fly to its counter, and then closes the popup. False for a package that sells none.
    /// </summary>
    bool SetupCollectAnimation()
    {
        if (Sold == PriceType.None || loan?.Bar.Alive() is not { } bar) return false;
        // The limit was read before this purchase, so the new one is added for display: (1, 3) now
        // shows 2 of 3.
        if (_limit != default) ShowBought(_limit.X + 1);
        bar.HoldBack(Sold, _package.AmountOf(Sold));
        if (Sold == PriceType.Coins) HelpersUI.AnimateCoinsFly(_itemImage.Node, bar, cb: Close);
        else HelpersUI.AnimateGemsFly(_itemImage.Node, bar, cb: Close);
        return true;

        // The popup may be gone before the flight ends, for example because its time ran out.
        void Close() => this.Alive()?.HideAndDestroy();
    }
}
