/*
 * Checks when the deal of the day comes up on the map, how its popup closes or sells, and how its
 * price agrees with the shop's. After the constructor has reached the map, Visit prepares a player
 * and enters it anew, and AwaitDeal repeats that until a popup is there; other tests ask
 * DailyDealsController.IsAnyDue or a condition directly, without a popup. Many tests first change
 * the shared configuration or the save, which has to happen before the visit or the question that
 * depends on it.
 */
namespace Purlpaws.Tests.Events;

public sealed class DailyDealsTests : GameTest
{
    readonly Stage stage;

    public DailyDealsTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    static DailyDealPopup? Deal => Nodes.First<DailyDealPopup>();
    static int Coins => Core.Get<Inventory>()!.CoinsItem.quantity;
    /// <summary>
    /// Tests also write through this, to start, end or reset a deal without playing it.
    /// </summary>
    static ShopOffers Saved => Stage.AwaitSave().commonData.shopOffers;

    /// <summary>A visit to the map that brings nothing else.</summary>
    static void Visit(int level = 30)
    {
        Shopper.Become(level, coins: 1000);
        Stage.SkipAchievements();
        var saved = Stage.AwaitSave();
        // Marks the daily reward and the calendar as just shown, so that neither takes up the
        // visit.
        saved.importantData.dailyRewardLastTime = UnbiasedTime.Now;
        saved.questProgressData.rewardsCalendarData.lastPresentationTime = UnbiasedTime.Now;
        MapVisit.EnterMap();
        Play(4);
    }

    /// <summary>A day begins with news, such as a win streak; a deal waits for a visit without any.</summary>
    static DailyDealPopup AwaitDeal()
    {
        Visit();
        // Three visits at most, counting the one before the loop. If none brings a deal, the
        // result is null in spite of its type, and the test fails where it uses or checks it.
        for (int visit = 1; Deal == null && visit < 3; visit++)
        {
            Tap("Close");
            Play(2);
            Visit();
        }
        return Deal!;
    }

    [Fact]
    public void A_quiet_visit_to_the_map_brings_one_deal_a_day()
    {
        string first = AwaitDeal().PackageGuid!;
        PressBack();
        Play(2);
        // The same day once more: the deal has been shown and must not come back. A day later
        // another one is due.
        Visit();
        Assert.Null(Deal);

        MoveClock(TimeSpan.FromDays(1));
        Assert.NotEqual(first, AwaitDeal().PackageGuid);
    }

    [Fact]
    public void A_click_that_meets_a_deal_on_its_way_buys_nothing()
    {
        var deal = Visitor.Offer(Footprint.PopupDailyDeal, "top_rainy_tuesday");
        var buy = deal.Node.GetBelow<PriceButton>()!;
        int coins = Coins;
        // Four taps, at 0, 0.25, 0.5 and 0.75, with a short Play after each, all while the popup
        // is arriving. After one more second the same button does sell.
        for (double seconds = 0; seconds < 1; seconds += 0.25)
        {
            TapAt(ScreenAreaOf(buy.Node).Center);
            Play(0.1);
        }
        Assert.Equal(coins, Coins);

        Play(1);
        Tap(buy);
        Play(1);
        Assert.True(Coins < coins);
    }

    [Fact]
    public void A_deal_whose_picture_never_comes_can_still_be_closed_or_bought()
    {
        var pet = Dresser.Kind("cat_black");
        // Points the cat at a picture that doesn't exist, before the deal is offered.
        pet.viewGuid = "gone";
        Core.Get<ItemDB>()!.Add(new ItemAsset { item = pet });
        var deal = Visitor.Offer(Footprint.PopupDailyDeal, "cat_black");
        int coins = Coins, declines = 0;
        // Replaces the handler with one that just counts, so the popup stays after the back key
        // and the purchase can be tried on it as well.
        deal.onDeclineClick = () => declines++;
        Play(4);
        PressBack();
        Assert.Equal(1, declines);

        Tap(deal.Node.GetBelow<PriceButton>()!);
        Play(1);
        Assert.True(Coins < coins);
    }

    [Fact]
    public void A_deal_closes_at_its_end_also_if_the_money_was_short()
    {
        AwaitDeal();
        // The money is taken after the deal has come up, so applying opens the currency guide on
        // top of it.
        Shopper.Become(30, coins: 0);
        Deal!.UIOnApplyClick();
        Play(1);
        Assert.NotNull(Nodes.First<CurrencyGuideUI>());

        // Thirteen hours are more than the deal lasts. It must close beneath the guide, which then
        // still closes with the back key.
        MoveClock(TimeSpan.FromHours(13));
        Play(3);
        Assert.Null(Deal);
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<CurrencyGuideUI>());
    }

    [Fact]
    public void A_deal_whose_time_is_up_as_it_opens_closes_by_itself()
    {
        Visit();
        Tap("Close");
        Play(2);
        MapVisit.EnterMap();
        StepUntil(static () => Deal != null, 10);
        // Moves the clock as soon as the popup exists, while it is still opening, so the end
        // passes before the deal is fully there.
        MoveClock(TimeSpan.FromHours(13));
        Play(5);
        Assert.Null(Deal);
    }

    [Fact]
    public void What_stands_in_the_window_has_no_tile_below_it()
    {
        var deal = AwaitDeal();
        var sold = Core.Get<StoreDB>()!.FindPackageByGUID(deal.PackageGuid!)!.entryData;
        Assert.Contains(sold, entry => entry.itemGUID == deal.DailyItemGuid);
        // The item in the window is one of the package's entries, so the tiles are one fewer:
        // three entries give two tiles.
        Assert.Equal(sold.Count - 1, deal.Node.GetAllBelow<PackageEntryView>().Count);
    }

    [Fact]
    public void What_was_bought_is_not_offered_again()
    {
        Configuration.ShopOffersConfig!.ShopOffers = [.. Configuration.ShopOffersConfig.ShopOffers.Take(1)];
        // With a single offer and no cooldown, the purchase is what is left to keep the deal from
        // coming again two days later.
        Configuration.ShopOffersConfig.CommonData[0].cooldown = 0;
        var deal = AwaitDeal();
        int price = (int)Core.Get<StoreManager>()!.GetPackage(deal.PackageGuid!)!.Price.amount;
        deal.UIOnApplyClick();
        StepUntil(static () =>
        {
            // Taps through the dressing show, if there is one, until the deal has closed.
            if (Nodes.First<UiDressingCatSequenceController>() != null) TapAt(Screen.Size / 2);
            return Deal == null;
        }, 30);
        Assert.Equal((1, 1000 - price),
            (Saved.offerInstances.Single().purchasesCount, Core.Get<Inventory>()!.CoinsItem.quantity));

        MoveClock(TimeSpan.FromDays(2));
        Core.Get<DailyDealsController>()!.TryOpen().Forget();
        Play(2);
        Assert.Null(Deal);
    }

    [Fact]
    public void The_shop_and_the_deal_of_the_day_never_sell_the_same_at_two_prices()
    {
        var boat = Shopper.Sold("hat_paper_boat");
        Configuration.ShopOffersConfig!.ShopOffers = [.. Configuration.ShopOffersConfig.ShopOffers.Take(1)];
        Shopper.Become(30, coins: 1000);
        // Puts the item among the shop's offers of the day, which must hold back the deal for the
        // same thing.
        Shopper.Deal(20, boat);
        Assert.False(Core.Get<DailyDealsController>()!.IsAnyDue);

        Configuration.DailyShopConfig!.items = [];
        // Drops the offers already drawn for today, since emptying the configuration alone would
        // leave them in place.
        PlayerSave.Device.dailyShopItemsData = null;
        Assert.NotNull(AwaitDeal());
        PlayerSave.Device.dailyShopItemsData = null;
        Configuration.DailyShopConfig.items = [new() { packageGuid = boat.guid }];
        // Now the other way round: the deal is running, and the boat is all the shop could draw
        // from, so it gets no offers.
        Assert.Null(PlayerSave.Device.GetOrGenerateDailyShopPackages(Core.Get<Inventory>()!.AllInventoryItems,
            Core.Get<StoreDB>()!.AllPackages, Configuration.DailyShopConfig, currentLevel: 30));
    }

    [Fact]
    public void While_a_deal_runs_the_shop_asks_its_price()
    {
        var (config, store) = (Configuration.ShopOffersConfig!, Core.Get<StoreDB>()!);
        Shopper.Become(200, coins: 0);
        foreach (var offer in config.ShopOffers)
        {
            // Writes a running deal straight into the save, one hour from its end, for each offer
            // in turn.
            Saved.offerInstances = [new() { offerDataGuid = offer.guid, endAt = UnbiasedTime.Now.AddHours(1) }];
            Assert.Equal(store.FindPackageByGUID(offer.shopItem)!.Price.amount, ShopPriceOf(offer));
        }

        // Another day it comes again, although the shop has it at that price.
        config.ShopOffers = config.ShopOffers[^1..];
        Assert.True(Core.Get<DailyDealsController>()!.IsAnyDue);
        // The loop's last round left the instance of this very offer. Ending it must bring back
        // the usual price.
        Saved.offerInstances[0].endAt = UnbiasedTime.Now;
        Assert.Equal(store.FindPackageByGUID(config.ShopOffers[0].giftItem)!.Price.amount,
            ShopPriceOf(config.ShopOffers[0]));

        float ShopPriceOf(ShopOfferData offer) =>
            store.FindPackageByGUID(offer.giftItem)!.GetPrice(PriceContext.Shop).PriceWithDiscount;
    }

    [Fact]
    public void A_garment_that_is_new_in_the_shop_is_no_deal_yet_nor_is_one_that_the_player_has()
    {
        var offers = Configuration.ShopOffersConfig!;
        offers.ShopOffers = [offers.ShopOffers.First(static offer => offer.guid == "deal_top_shopkeeper")];
        foreach (var (level, isDue) in ((int, bool)[])[(38, false), (60, true)])
        {
            Shopper.Become(level, coins: 1000);
            // Has to follow Become, so that the garments counted as unlocked fit the new level.
            Core.Get<Inventory>()!.UpdateLastUnlockedClothes();
            Assert.Equal(isDue, Core.Get<DailyDealsController>()!.IsAnyDue);
        }
        Outfitter.Give("top_shopkeeper");
        Assert.False(Core.Get<DailyDealsController>()!.IsAnyDue);
    }

    [Fact]
    public void Every_deal_can_still_come_when_all_levels_are_won()
    {
        var config = Configuration.ShopOffersConfig!;
        // Those that the shop has today come on another day.
        Configuration.DailyShopConfig!.items = [];
        Shopper.Become(MapVisit.LastLevel + 1, coins: 1000);
        Core.Get<Inventory>()!.UpdateLastUnlockedClothes();
        // The list is passed before the loop replaces the configured one, so the replacement
        // doesn't disturb the walk through it. Each offer is tested alone, and its guid names it
        // on failure.
        Assert.All(config.ShopOffers, offer =>
        {
            config.ShopOffers = [offer];
            Assert.True(Core.Get<DailyDealsController>()!.IsAnyDue, offer.guid);
        });
    }

    [Fact]
    public void A_deal_never_follows_another_popup_on_the_same_visit()
    {
        Shopper.Become(30, coins: 1000);
        Visitor.VisitCalendar(day: 4, 3);
        Play(3);
        PressBack();
        MapVisit.PassNews();
        Play(2);
        Assert.Null(Deal);
        // The deal was not merely hidden: nothing about it was saved, so this visit hasn't used it
        // up.
        Assert.Empty(Saved.offerInstances);
    }

    [Fact]
    public void Nor_does_it_cover_the_quests_to_which_a_task_has_led()
    {
        AwaitDeal();
        Tap("Close");
        Play(2);
        // Makes the deal shown before count as never shown, so it is due again.
        foreach (var offer in Saved.offerInstances) offer.lastAppearAt = default;
        Core.Get<SceneManager>()!.LoadScene(SceneName.Shop);
        AwaitScreen(SceneName.Shop);
        // Without this check the missing popup at the end could simply mean that no deal was due.
        Assert.True(Core.Get<DailyDealsController>()!.IsAnyDue);
        new MonthlyCollection.Actions.OpenQuestsTabAction().Run();
        AwaitScreen(SceneName.Map);
        Play(4);
        Assert.Null(Deal);
        Assert.Equal(PanelType.Quest, Core.Get<UIBottomPanelManager>()!.SelectedTab);
    }

    /// <summary>
    /// The rows fix the borders for a player at level 30. Both comparisons are strict: 30 is
    /// greater than 29 but not than 30, and 20 gems are less than 21 but not than 20. A missing
    /// argument or an unreadable date leaves the condition unmet.
    /// </summary>
    [Theory]
    [InlineData(OfferConditionType.LevelGreater, true, "29")]
    [InlineData(OfferConditionType.LevelGreater, false, "30")]
    [InlineData(OfferConditionType.LevelGreater, false)]
    [InlineData(OfferConditionType.DateTimeGreater, true, "2020-01-01 00:00")]
    [InlineData(OfferConditionType.DateTimeLess, false, "2020-01-01 00:00")]
    [InlineData(OfferConditionType.DateTimeLess, false, "soon")]
    [InlineData(OfferConditionType.GemsLess, true, "21")]
    [InlineData(OfferConditionType.GemsLess, false, "20")]
    [InlineData(OfferConditionType.YarnCountLess, true, "Red", "1000")]
    [InlineData(OfferConditionType.YarnCountLess, false, "Red", "0")]
    [InlineData(OfferConditionType.PatternCountLess, true, "1")]
    [InlineData(OfferConditionType.KnittedClothesCountGreater, false, "0")]
    [InlineData(OfferConditionType.DaysSinceLastVisitGreater, false, "1")]
    [InlineData(OfferConditionType.HasFashionDealsToShow, false)]
    public void An_offer_waits_for_its_conditions(OfferConditionType kind, bool isMet, params string[] args)
    {
        Shopper.Become(30, coins: 0);
        Assert.Equal(isMet, new ShopOfferConditionData { conditionType = kind, args = args }
            .IsMet(Dresser.Kind("hat_thimble")));
    }

    [Fact]
    public void Each_shipped_deal_is_cheaper_than_the_same_thing_in_the_shop()
    {
        var (config, store) = (Configuration.ShopOffersConfig!, Core.Get<StoreDB>()!);
        Assert.All(config.ShopOffers, offer =>
        {
            // In an offer, shopItem is the package at the deal's price and giftItem the one at the
            // usual price. Comparing the amounts makes sense because both hold the same first item
            // and ask the same currency.
            var (deal, usual) = (store.FindPackageByGUID(offer.shopItem)!, store.FindPackageByGUID(offer.giftItem)!);
            Assert.Equal(usual.GetFirstEntry()!.itemGUID, deal.GetFirstEntry()!.itemGUID);
            Assert.Equal(usual.Price.type, deal.Price.type);
            Assert.True(deal.Price.amount < usual.Price.amount);
            Assert.Contains(config.CommonData, common => common.guid == offer.commonDataGuid);
        });
    }
}
