/*
 * Lists the states in which the currency bar, the popups about money and the price tags can be
 * shown as samples. Each entry pairs a template and a variant name with an action that brings that
 * state about, and some set Seconds. The actions work on the running game's own services and bar,
 * so these must exist before one is called.
 */
namespace Purlpaws;

/// <summary>The money on the screen: counted, in flight, asked for and short.</summary>
sealed class HudSamples : SampleSet
{
    const string Prices = nameof(PriceTag);

    static UIManager Popups => Core.Get<UIManager>()!;
    static CoinView Bar => CoinView.Current!;

    /// <summary>
    /// Made anew at each read, so the description that one sample adds doesn't turn up in the
    /// other.
    /// </summary>
    static BindParams Package => new BindParams()
        .Add("txt-packageName", LocalizedString.Of("item/toy_bow/name")).Add("img-package", Art.Get("board/toy_bow"));

    protected override Sample[] Samples =>
    [
        new(Footprint.CoinsTopbar, "all", ShowAll),
        new(Footprint.CoinsTopbar, "flight", Earn) { Seconds = 0.4 },
        new(Footprint.CoinsTopbar, "counting", Earn) { Seconds = 0.95 },
        new(Footprint.PopupCurrencyGuide, "coins", () => Popups.InstantiateBuyCoins(null, PriceType.Coins)),
        new(Footprint.PopupCurrencyGuide, "gems", () => Popups.InstantiateBuyCoins(null, PriceType.Diamonds)),
        new(Footprint.PopupCurrencyGuide, "coupons", () =>
        {
            Collector.Join();
            Popups.InstantiateBuyCoins(null, PriceType.Coupons);
        }),
        new(Footprint.PopupPurchaseFailIAP, "",
            () => Create<PurchaseFailPopupUI>(Footprint.PopupPurchaseFailIAP).Show(null, Package)) { Seconds = 2 },
        new(PurchaseUI.Template, "", () => Create<PurchaseUI>(PurchaseUI.Template)
            .Show(null, Package.Add("txt-description", LocalizedString.Of("cloth/origin/owned")))),
        new(Prices, "", ShowPrices),
    ];

    static void ShowAll()
    {
        // No real screen shows all four beside the menu's button.
        Core.Get<Map>()!.HideCurtainMenu();
        Bar.ApplySetupFlags(
            CoinView.Setups.Coins | CoinView.Setups.Gems | CoinView.Setups.FashionPower | CoinView.Setups.Coupons);
        // Adds to the number on show and stops the counter from following the inventory, which
        // stays as it is: 500 becomes 123956.
        Bar.ChangeCounter(PriceType.Coins, 123456);
        Bar.ChangeCounter(PriceType.Diamonds, 1200);
    }

    static void Earn()
    {
        var inventory = Core.Get<Inventory>()!;
        // Comes before the payment, or the live counter could show the 250 coins before they have
        // flown there.
        Bar.SetCoinLiveLabel(false);
        Bar.SetGemLiveLabel(false);
        inventory.IncCount(inventory.CoinsItem, 250);
        HelpersUI.AnimateCoinsFly(Nodes.Named("Tab shop")!, Bar);
        HelpersUI.AnimateGemsFly(Nodes.Named("Tab quests")!, Bar);
    }

    static void ShowPrices()
    {
        // The template has to be registered before Create below asks for it by the same name.
        Templates.Register(Prices, static () =>
        {
            var window = new PopupWindow(Prices, "purchase/title");
            Add(new Price(120, PriceType.Coins));
            Add(new Price(1200, PriceType.Coins), discount: 25);
            Add(new Price(50, PriceType.Diamonds), discount: 10);
            Add(new Price(8, PriceType.Coupons));
            // A price below 1 is written as the free phrase and has no icon; the store price after
            // it has no icon either.
            Add(new Price(0, PriceType.Coins));
            Add(new Price(4, PriceType.Store));
            return window.For(new AnimatedUIBackable());

            void Add(Price price, int discount = 0)
            {
                window.AddPriceButton("Buy", ButtonKind.Second).Price.Init(price, discount: discount);
            }
        });
        Create<AnimatedUIBackable>(Prices).Show();
    }
}
