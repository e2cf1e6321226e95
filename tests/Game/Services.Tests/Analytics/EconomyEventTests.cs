namespace Purlpaws.Tests.Analytics;

public class EconomyEventTests : AnalyticsTest
{
    static IEconomyAnalyticsLogger Economy => Logger<IEconomyAnalyticsLogger>();
    static InventoryItem Coins => Belongings.GetCurrencyItem(PriceType.Coins)!;

    public EconomyEventTests()
    {
        StartQuietly();
        Belongings.IncCount(Coins, 5000, new Payload { [AnalyticHelper.IS_SKIP_KEY] = true });
    }

    [Fact]
    public void A_purchase_is_one_event_with_its_price_and_its_goods()
    {
        const string pin = "package/booster_pin";
        int price = Core.Get<StoreManager>()!.GetPackage(NameOrGuid.Resolve(pin))!
            .GetPriceWithExternalDiscount(0, count: 2);
        Buy(pin, count: 2);

        var sent = Assert.Single(NewEvents());
        Assert.Equal(("economy Init_Shop", "game_screen"), (sent.Title, sent["locationName"]));
        Assert.Equal(($"{{'coins':{price}}}", "{'Pin':2}"), (sent["spendData/premium"], sent["collectData/powerups"]));
        Assert.Equal(($"{Coins.quantity}", "{}"), (sent["balancesData/premium/coins"], sent["rewardData"]));

        var counted = Core.Get<ProfileAssistant>()!.userProfile.persistedData.commonData;
        Assert.Equal((price, 2), (counted.softCurrencySpentAccumulated, counted.pinBoosterPurchased));
        AnalyticCurrencyHelper.ClearSpent(TargetUpdateType.Coins);
        Assert.Equal((0, price), (counted.softCurrencySpent, counted.softCurrencySpentAccumulated));
    }

    [Fact]
    public void A_pack_is_reported_whole_and_not_by_its_last_entry()
    {
        const string drawer = "package/pack_emergency_drawer";
        var goods = Core.Get<StoreManager>()!.GetPackage(NameOrGuid.Resolve(drawer))!;
        Buy(drawer);
        var sent = Assert.Single(NewEvents());
        Assert.Equal($"{{'Pin':{CountOf("booster_pin")}}}", sent["collectData/powerups"]);
        Assert.Equal(
            $"{{'purple':{CountOf("coil_purple")},'green':{CountOf("coil_green")},'blue':{CountOf("coil_blue")}}}",
            sent["collectData/reqs"]);

        int CountOf(string item) => goods.GetByGUID(ItemNamed($"item/{item}").guid)!.quantity;
    }

    [Fact]
    public void A_pack_for_a_level_is_paid_got_and_counted_to_the_attempt_that_follows()
    {
        LevelWay.SetGems(100);
        LevelWay.Enter(12);
        LevelWay.LoseAndLeave();
        LevelWay.Open(12);
        Play(1);
        NewEvents();
        Tap(Nodes.First<GamePopupUI>()!.buyButton);
        AwaitTurn();

        var sent = NewEvents();
        var (paid, got) = (sent[0], sent[1]);
        Assert.Equal(("economy Init_BuyPreBooster", "economy Init_BuyPreBooster"), (paid.Title, got.Title));
        Assert.NotEqual("{}", paid["spendData/premium"]);
        Assert.Equal("{'prelevel_crossbomb':2}", got["transactionData/collectData/powerups"]);
        Assert.Equal(("2", "2"), (got["locationData/attempts"],
            sent.Single(static later => later.Title == "saga level start")["locationData/attempts"]));
    }

    [Fact]
    public void A_package_without_entries_tells_what_its_buyer_has_registered()
    {
        AnalyticHelper.noEntryPackagesRewards[GuidHelper.YarnRefillPackageId] =
            new Dictionary<InventoryItem, int> { [Belongings.GetCoil(ChipColor.DarkBlue)!] = 3 };
        Buy(GuidHelper.YarnRefillPackageId, count: 3);
        Assert.Equal("{'dark_blue':3}", Assert.Single(NewEvents())["collectData/reqs"]);
    }

    [Fact]
    public void Rewards_are_gathered_into_one_event_in_place_of_a_transaction()
    {
        Belongings.IncCount(Coins, 10);
        Assert.Equal("{'coins':10}", Assert.Single(NewEvents())["transactionData/collectData/premium"]);

        Belongings.IncCount(Coins, 15, new Payload { [AnalyticHelper.IS_REWARD_KEY] = true });
        Belongings.IncCount(Belongings.GetCoil(ChipColor.Red)!, 2, new() { [AnalyticHelper.IS_REWARD_KEY] = true });
        Economy.LogCollectDailyReward(null);

        var sent = Assert.Single(NewEvents());
        Assert.Equal(("economy daily_reward", null), (sent.Title, sent["transactionData"]));
        Assert.Equal("{'premium':{'coins':15},'reqs':{'red':2},'powerups':{},'clothes':{}}", sent["rewardData"]);
    }

    [Fact]
    public void A_used_booster_is_reported_as_spent()
    {
        Belongings.AddBooster(BoosterType.Pin, 1);
        Belongings.DecCount(Belongings.GetBooster(BoosterType.Pin)!, 1);
        Assert.Equal(["economy booster", "economy Init_Use_Boost"], NewTitles());
    }

    [Fact]
    public void A_knitting_tells_the_yarn_of_each_layer_but_not_of_its_back()
    {
        var (scarf, hearts) = (ItemNamed("item/scarf_opinions"), ItemNamed("item/pattern_hearts"));
        var knitted = new InventoryItem(scarf);
        knitted.itemViewParams.partParams =
        [
            new() { itemPartName = "layer_0", color = ChipColor.Red },
            new() { itemPartName = "layer_0_back", color = ChipColor.Red },
            new() { itemPartName = "layer_1", patternGUID = hearts.guid },
        ];
        Economy.LogKnittingCompleted(knitted);
        Economy.LogKnittingCompleted(Coins);

        var sent = Assert.Single(NewEvents());
        var layers = scarf.knittingSettings.values;
        Assert.Equal("economy Init_Knit", sent.Title);
        Assert.Equal($"{{'red':{layers[0].layerCost},'{hearts.name}':{layers[1].layerCost}}}",
            sent["transactionData/spendData/reqs"]);
        Assert.Equal($"{{'{scarf.name.ToSnakeCasePattern()}':1}}", sent["transactionData/collectData/clothes"]);
    }

    [Fact]
    public void A_faulty_report_is_logged_and_sends_nothing()
    {
        ExpectError("LogPlayerSpendSoftCurrency exception", "Log survey_reward exception");
        Economy.LogPlayerSpendSoftCurrency(Payload.Empty);
        Economy.LogCollectSurveyReward(new Payload { [AnalyticHelper.PACKAGE_GUID_KEY] = "no such package" });
        Assert.Empty(NewEvents());
    }

    [Fact]
    public void A_lack_is_the_reason_for_a_purchase_for_five_minutes()
    {
        Assert.Equal("Init_Unknown", AnalyticsIapReasons.Get());
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyYarn);
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_Shop);
        Assert.Equal(("Init_BuyYarn", "Init_Shop"), (ReasonAfter(298), ReasonAfter(3)));

        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyMoves);
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyGems, clearDeficit: true);
        Assert.Equal("Init_BuyGems", AnalyticsIapReasons.Get());

        static string ReasonAfter(int seconds)
        {
            MoveClock(TimeSpan.FromSeconds(seconds));
            Play(0.1);
            return AnalyticsIapReasons.Get();
        }
    }

    static void Buy(string package, int count = 1) => Core.Get<StoreManager>()!.Purchase(NameOrGuid.Resolve(package),
        null, static (_, why) => Assert.Fail($"{why}"), count, locationType: AnalyticsIapReasons.Init_Shop);
}
