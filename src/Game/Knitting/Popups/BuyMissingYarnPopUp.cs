using Purlpaws.Abilities;
using Yarns = System.Collections.Generic.IReadOnlyDictionary<Purlpaws.InventoryItem, int>;

namespace Purlpaws;

/// <summary>Sells, at one stroke, all the yarn that a garment still lacks.</summary>
public sealed class BuyMissingYarnPopUp : AnimatedUIBackable
{
    const float CloseDelay = 0.5f;

    // Set as it is shown.
    Yarns _missingCoils = null!, _missingPatterns = null!;
    MissingYarnBill bill = null!;

    /// <summary>The one on the price tag; it holds while the popup is open.</summary>
    int discount;

    bool _lockInput;

    public required RadialLayout _yarnLayout { get; init; }
    public required TextProxy _description { get; init; }
    public required PriceTag _priceTag { get; init; }
    public required Button _buyButton { get; init; }
    public required Button _crossButton { get; init; }
    public required Button _backButton { get; init; }
    public required Node _coinsParent { get; init; }

    /// <summary>Everything has been bought, and the popup has gone.</summary>
    public Action? OnPurchaseComplete { get; set; }

    public Action? OnPurchaseCanceled { get; set; }

    public override bool CanBack => !_lockInput;

    public override void Back() => OnCancelClick();

    /// <param name="args">The price without a discount, then what is missing of each yarn, and of each pattern.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        (_missingCoils, _missingPatterns) = args is [_, Yarns coils, Yarns patterns]
            ? (coils, patterns) : throw new ArgumentException("No missing yarn is given");
        bill = new MissingYarnBill(_missingCoils, _missingPatterns);
        discount = UserStats.Current.ThreadsDiscountAmount;

        _description.Say("knitting/missing/text", _missingCoils.Values.Sum() + _missingPatterns.Values.Sum());
        foreach (var (yarn, lack) in _missingCoils.Concat(_missingPatterns)) _yarnLayout.AddCoil(yarn, lack);
        _yarnLayout.CentreCoils();
        _priceTag.Init(new Price(bill.Total(0), PriceType.Coins));
        _priceTag.ShowAbility(AbilityType.ThreadDiscount);
        HelpersUI.SetPurchasable(_buyButton, bill.IsOnSale && MissingCoins() == 0);
        _ = new CoinViewLoan(this, _coinsParent, CoinView.Anchor.MissingYarnPopup, CoinView.Setups.Coins);
        base.Show(cb + ShowDiscount, args);
    }

    public void OnConfirmClick()
    {
        if (_lockInput) return;
        if (!bill.IsOnSale)
        {
            GameLogger.Shop.Error("The missing yarn cannot be sold: the store has no package in coins for some of it");
            return;
        }
        if (MissingCoins() is > 0 and var missing)
        {
            Core.Get<UIManager>()?.InstantiateBuyCoins(Node, PriceType.Coins, missing);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyYarn);
            return;
        }

        _lockInput = true;
        if (bill.Lines.All(line => Buy(line.Package, line.Count)))
        {
            Tweens.After(CloseDelay, () => HideAndDestroy(OnPurchaseComplete), Clock.Unscaled).LivingWith(this);
            return;
        }
        // Yarn that was bought before the refusal belongs to the player; the table counts anew.
        _lockInput = false;
        OnCancelClick();
    }

    public void OnCancelClick()
    {
        if (_lockInput) return;
        _lockInput = true;
        OnPurchaseCanceled.SafeInvoke();
        HideAndDestroy();
    }

    internal static void Register() => Templates.Register(Footprint.PopupBuyMissingYarn, static () =>
    {
        // The price lies above the table's button, or a second click on that would pay it.
        var window = new PopupWindow(Footprint.PopupBuyMissingYarn, "knitting/missing/title") { Footroom = 560 };
        return window.For(new BuyMissingYarnPopUp
        {
            _yarnLayout = window.AddYarnField().AddCoilArc(),
            _description = window.AddText("Text", "", Theme.Text),
            _buyButton = window.AddBuyButton(out var price),
            _priceTag = price,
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
    }

    int MissingCoins() => Math.Max(0, bill.Total(discount) - (Core.Get<Inventory>()?.CoinsItem.quantity ?? 0));

    void ShowDiscount()
    {
        if (discount == 0) return;
        _priceTag.Init(new Price(bill.Total(0), PriceType.Coins), discount: discount);
        // The tag rounds the sum once, the store each line.
        _priceTag.discountText?.text = Kit.Digits(bill.Total(discount));
    }

    bool Buy(Package package, int count)
    {
        bool isRefill = package.guid == GuidHelper.YarnRefillPackageId;
        return YarnPurchase.Make(package, count, discount, isRefill ? _missingCoils : null);
    }
}
