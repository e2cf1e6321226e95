/*
 * Puts the shop and its popups into set states, each described by a Sample: the name of a screen
 * or popup, a variant, and an action that brings the state about when it is run. Samples that need
 * the shop go through Visit, which sets up the player and enters it, and may then open a package
 * there. Offers, promotions and yarn do without the shop: Become, then Create, Setup and Show. The
 * shelves for boosters and cats skip even Become and are filled directly.
 */
using static Purlpaws.Tools.Shopper;

namespace Purlpaws;

/// <summary>The shop, and each of its popups for a player who can pay and for one who can't.</summary>
sealed class ShopSamples : SampleSet
{
    /// <summary>
    /// The coin prices set in this class run from 200 to 1500, so Rich covers them and Poor falls
    /// short of them.
    /// </summary>
    const int Rich = 5000, Poor = 40;

    static Price Coins(int amount) => new(amount, PriceType.Coins);

    static Price Coupons(int amount) => new(amount, PriceType.Coupons);

    /// <summary>
    /// Built anew at each access, as this is a property with a body and not a field.
    /// </summary>
    static Package Novelty =>
        Stock(ItemTag.Special, "top_shopkeeper", Coins(900), 10, ("top_shopkeeper", 1), ("gems", 10));
    static Package Purse => Stock(ItemTag.Special, "pack_emergency_drawer", new Price(15, PriceType.Diamonds), 0,
        ("coins", 500), ("booster_pin", 1));

    /// <summary>
    /// Nothing is set up while this list is built: the states lie in delegates, and BothWays makes
    /// two entries from one of them.
    /// </summary>
    protected override Sample[] Samples =>
    [
        new(SceneName.Shop, "", () => Visit(20, 620)),
        new(Footprint.Shop, "beginner", () => Visit(7, 300)),
        new(SceneName.Shop, "locked", () => ScrollTo(Visit(10, 300, Sold("hat_thimble")))),
        new(SceneName.Shop, "locked-pack", () => ScrollTo(Visit(10, 300, Sold("pack_paws")))),
        new(SceneName.Shop, "packs", () => ScrollTo(Visit(10, 300, Sold("pack_emergency_drawer")))),
        new(SceneName.Shop, "sold-out", ShowNoDeals),
        new(SceneName.Shop, "cells", ShowCells),
        new(SceneName.Shop, "coins-fly", () => Buy(Purse)) { Seconds = 0.6 },

        .. BothWays(Footprint.PopupCloth, "shop-", static coins => Open(Visit(20, coins, Sold("top_rainy_tuesday")))),
        .. BothWays(Footprint.PopupCat, "", static coins => Open(Visit(20, coins, Sold("cat_black")))),
        .. BothWays(Footprint.PopupSpecial, "", static coins => Open(Visit(20, coins, Sold("pack_emergency_drawer")))),
        .. BothWays(Footprint.PopupSpecial, "boosters-", static coins => Open(Visit(20, coins, Sold("pack_pins")))),
        .. BothWays(Footprint.PopupShopPromotions, "", static coins => Promote(coins, Novelty, discount: 10)),
        .. BothWays(Footprint.PopupBoosters, "", OpenBooster),
        .. BothWays(Footprint.PopupOffer, "", OpenOffer),
        .. BothWays(Footprint.PopupWelcomeBack, "", OpenWelcome),
        .. BothWays(Footprint.PopupYarnOffer, "", OpenYarn),
        new(Footprint.PopupBoosters, "stack", OpenStack),
        new(Footprint.PopupBoosters, "with-ability", () => WithAbilities(() => OpenBooster(Rich))),
        new(Footprint.PopupCloth, "with-ability",
            () => WithAbilities(() => Open(Visit(30, Rich, Sold("hat_paper_boat"))))),
        new(Footprint.PopupSpecial, "bought", static () => Buy(Sold("pack_pins"))) { Seconds = 0.55 },
        new(Footprint.PopupSpecial, "unpacked", static () => Buy(Sold("pack_emergency_drawer"))) { Seconds = 0.8 },
        new(Footprint.PopupShopPromotions, "garment", static () => Promote(Rich, Sold("top_rainy_tuesday"))),
        new(Footprint.PopupShopPromotions, "pack", static () => Promote(Rich, Sold("pack_winter_sack"))),
        new(Footprint.PopupCatName, "", static () => Buy(Sold("cat_black"))),

        new(nameof(BoostersUI), "", ShowBoosterShelf),
        new(nameof(CatsUI), "", ShowCatShelf),
        new(nameof(ClothesUI), "", static () => Create<ClothesUI>(nameof(ClothesUI)).Show()),
    ];

    /// <summary>
    /// The kind goes in front of the ending: "shop-" gives shop-affordable with 5000 coins and
    /// shop-too-dear with 40.
    /// </summary>
    static Sample[] BothWays(string popup, string kind, Action<int> open) =>
        [new(popup, $"{kind}affordable", () => open(Rich)), new(popup, $"{kind}too-dear", () => open(Poor))];

    /// <summary>
    /// The player comes first, because the shop reads the level from the save while it makes its
    /// cells.
    /// </summary>
    static void Visit(int level, int coins)
    {
        Become(level, coins);
        Enter();
    }

    /// <summary>
    /// Hands the package back unchanged, so that a call can stand as the argument of Open or
    /// ScrollTo. C# works out arguments first, so the shop is entered before either of them runs.
    /// </summary>
    static Package Visit(int level, int coins, Package wanted)
    {
        Visit(level, coins);
        return wanted;
    }

    /// <summary>
    /// Goes through the shop's own purchase steps. With cat_black, the success callback of the pet
    /// popup leads on to the popup for the name, which is how the sample of that popup gets there.
    /// </summary>
    static void Buy(Package package)
    {
        Open(Visit(20, Rich, package));
        // Finds the button by node names: ShopKit.AddBuyButton calls it "Buy", and a new name
        // there would break this tap.
        Tap("Buttons/Buy");
    }

    static void ShowNoDeals()
    {
        // Runs before the visit, so that it is in force when the shop makes its cells.
        Deal(10);
        Visit(20, 620);
    }

    /// <summary>The cells of other shops, and the parts for offers that no screen has today.</summary>
    static void ShowCells()
    {
        Visit(20, 620);
        var list = Shopper.Screen._contentRoot;
        list.Get<Stack>()!.Spacing = 0;
        // The visit serves to get a live list; the shop's own cells make way for the ones below.
        Helpers.DestroyTransformChilds(list);

        var row = list.AddRow("Limited").Node;
        AddLimited(Stock(ItemTag.YarnPack, "coil_blue", Coins(1500), 25, ("coil_blue", 20)), (1, 3));
        AddLimited(Stock(ItemTag.CurrencyPack, "coil_blue", Coupons(5), 0, ("coins", 200)), (0, 1));
        AddLimited(Sold("hat_paper_boat"), (2, 2));

        var offer = Offer(OfferBehaviourType.SpecialOffer);
        Helpers.CreateInstance<ShopOfferTemplatePackage>(ShopOfferTemplatePackage.Path, list)
            ?.Setup(offer, null, null, false);

        // AddLimited captures this variable and not its value, so the limited cells have to be
        // added before it moves on to the second row.
        row = list.AddRow("Buttons").Node;
        foreach (var info in (OfferVisualInfo[])[offer, Offer(OfferBehaviourType.StarterPack)])
            Helpers.CreateInstance<ShopOfferButton>(ShopOfferButton.Path, row)?.Init(info);
        // One time above an hour, 2 h 5 min, and one below it.
        foreach (int minutes in (int[])[125, 42])
        {
            Helpers.CreateInstance<ShopOfferTimer>(ShopOfferTimer.Path, row)
                ?.PlayToEnd(UnbiasedTime.Now.AddMinutes(minutes));
        }

        void AddLimited(Package package, (int, int) limit) =>
            Helpers.CreateInstance<LimitedShopCurrencyTemplateItem>(LimitedShopCurrencyTemplateItem.Path, row)
                ?.Setup(package, null, int.MaxValue, null, false, null, false, limit, package.guid);
    }

    /// <summary>
    /// The kind is the one thing that differs between these offers: the end lies five hours ahead,
    /// and the pack is the same.
    /// </summary>
    static OfferVisualInfo Offer(OfferBehaviourType kind) => new(
        new ShopOfferInstanceData { endAt = UnbiasedTime.Now.AddHours(5) }, new ShopOfferData(),
        new ShopOfferCommonData { offerBehaviour = kind }, null, Sold("pack_emergency_drawer"));

    static void OpenBooster(int coins) => Open(Visit(20, coins, Sold("booster_pin")));

    static void OpenStack()
    {
        // Both values are set before the popup opens, so that they hold when it is set up.
        Configuration.SetInt(nameof(ProjectParameters.BoosterStackMinAmont), 5);
        Configuration.SetInt(nameof(ProjectParameters.BoosterStackDiscount), 10);
        OpenBooster(Rich);
    }

    static void OpenOffer(int coins)
    {
        Become(20, coins);
        var popup = Create<OfferPackPopupUI>(Footprint.PopupOffer);
        popup.Setup(Sold("pack_emergency_drawer"), null, 20);
        popup.SetupTimer(UnbiasedTime.Now.AddHours(5), BaseTimer.TimerTimeType.Now);
        popup.Show();
    }

    static void OpenWelcome(int coins)
    {
        Become(20, coins);
        var popup = Create<OfferWelcomeBackPopupUI>(Footprint.PopupWelcomeBack);
        popup.Setup(Sold("pack_emergency_drawer"), Offer(OfferBehaviourType.WelcomeBack).Instance);
        popup.Show();
    }

    static void OpenYarn(int coins)
    {
        Become(20, coins);
        var yarn = Stock(ItemTag.YarnPack, "coil_blue", Coins(200), 30, ("coil_blue", 20));
        yarn.localizedDescription = new LocalizedString { localizationKey = "shop/offer/yarn/description" };
        var popup = Create<YarnOfferUI>(Footprint.PopupYarnOffer);
        popup.Setup(yarn, UnbiasedTime.Now.AddMinutes(42), "offer", static _ => true, 30);
        popup.Show();
    }

    static void Promote(int coins, Package package, int discount = 0)
    {
        Become(20, coins);
        var popup = Create<ShopPromotionUI>(Footprint.PopupShopPromotions);
        // Not awaited, so whatever the set-up still waits for arrives after Show.
        popup.Setup(package, discount).Forget();
        popup.Show();
    }

    static void ShowBoosterShelf()
    {
        var shelf = Create<BoostersUI>(nameof(BoostersUI));
        string[] boosters = ["booster_pin", "booster_basket", "booster_paw"];
        shelf.Fill([.. boosters.Select(static name => new BoostersUI.Entry(
            Sold(name).localizedName.value, Sold(name).localizedDescription.value, Sold(name).Price, 3,
            Art.Get($"items/{name}"), null))]);
        shelf.Show();
    }

    static void ShowCatShelf()
    {
        var shelf = Create<CatsUI>(nameof(CatsUI));
        string[] cats = ["cat_black", "cat_red", "cat_rex"];
        // The cast cuts off any fraction of the price; it does not round.
        shelf.Fill([.. cats.Select(static name => new Cat(
            Sold(name).localizedName.value, Sold(name).localizedDescription.value, Art.Get($"items/{name}"),
            Kit.Digits((int)Sold(name).Price.amount)))]);
        shelf.Show();
    }
}
