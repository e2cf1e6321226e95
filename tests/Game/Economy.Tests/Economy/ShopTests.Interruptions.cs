/*
 * Disturbs a visit to the shop at awkward moments and checks that the player pays the price on the
 * button or nothing, and can still get out. Deals and abilities are set first and changed while a
 * shelf or popup is open; Play then lets time pass so that the screen can react. Popups keep the
 * price they came with, while the shelves follow the new day. Deal without a package clears the
 * current deals, but passing midnight draws new ones from DailyShopConfig unless its items are
 * empty.
 */
using Purlpaws.Abilities;
using static Purlpaws.Tools.Shopper;

namespace Purlpaws.Tests.Economy;

// What comes in between: the end of a deal, the back key, an empty purse, a faulty package.
public sealed partial class ShopTests
{
    [Fact]
    public void A_booster_costs_what_its_button_says_though_the_deal_has_ended_since()
    {
        Deal(30, Sold("booster_pin"));
        Visit();
        Open(Sold("booster_pin"));
        int shown = PriceOn(Nodes.Named("Buy")!);

        Deal(0);
        // One up and one down make the popup work its price out again for the same count, so a
        // discount looked up afresh would show as a different sum.
        Nodes.First<BoostersPopupUI>()!.UIOnPlusClick();
        Nodes.First<BoostersPopupUI>()!.UIOnMinusClick();
        Assert.Equal(shown, PriceOn(Nodes.Named("Buy")!));
        Tap("Buy");

        Assert.Equal(5000 - shown, Coins);
    }

    [Fact]
    public void Yarn_keeps_the_discount_of_an_ability_that_runs_out_while_its_popup_is_open()
    {
        GiveAbility(AbilityType.ThreadDiscount, 40);
        Helpers.CreateInstance<BuyYarnPopUp>(Footprint.BuyYarnPopup)!.Show(null, Piece("coil_blue"));
        Play(1);
        int shown = PriceOn(Nodes.Named("Buy")!);
        GiveAbility(AbilityType.ThreadDiscount, 0);
        Tap("More");
        Tap("Fewer");
        Assert.Equal(shown, PriceOn(Nodes.Named("Buy")!));
    }

    [Fact]
    public void At_midnight_an_open_shop_has_the_new_days_deals_at_its_top_and_an_open_popup_its_old_price()
    {
        var hat = Sold("hat_egg_timer");
        Deal(30, hat);
        Visit();
        Assert.Equal([hat], DealsOnTop());
        Open(hat);

        // Moves the clock exactly to the next midnight, the moment when the deals are drawn anew.
        MoveClock(UnbiasedTime.Now.Date.AddDays(1) - UnbiasedTime.Now);
        Play(2);
        Assert.Equal(3, DealsOnTop().Count);
        Assert.Equal(CommonDataExtensions.GetOrDrawDeals()!.Value.Packages, DealsOnTop());
        int shown = PriceOn(Nodes.Named("Buy")!);
        Assert.Equal(hat.GetPriceWithExternalDiscount(30), shown);
        Tap("Buy");
        Assert.Equal(5000 - shown, Coins);

        // Relies on the heading of the deals being the first child of the list and their cells
        // lying in the second.
        static List<Package> DealsOnTop()
        {
            var parts = Shopper.Screen._contentRoot.Children;
            Assert.NotNull(parts[0].Get<ShopTemplateCategotyTitle>());
            return parts[1].GetAllBelow<ShopCurrencyTemplateItem>().Select(static cell => cell.Pack).ToList();
        }
    }

    [Fact]
    public void What_the_deals_sell_above_the_players_level_is_not_locked_further_down()
    {
        var hat = Sold("hat_saucepan");
        Deal(30, hat);
        Visit(level: 47);
        var cell = Shopper.Screen.ItemRows.SelectMany(static row => row.Items).First(one => one?.Pack == hat)!;
        Shop.OnShowAllItemsClick();
        Play(0.1);
        ScrollTo(cell.Node);
        // The cell is read only once it is in sight and loaded.
        StepUntil(() => cell.State == ShopCurrencyTemplateBase.LoadingState.Ready);
        Assert.Equal(hat.GetPriceWithExternalDiscount(30), PriceOn(cell));

        // With nothing to draw from, the new day has no deal for the hat, and its cell falls back
        // to the ordinary lock of level 47.
        Configuration.DailyShopConfig!.items = [];
        MoveClock(TimeSpan.FromDays(1));
        Play(2);
        Assert.True(cell.Node.FindBelow("Locked")!.Active);
    }

    [Fact]
    public void Nobody_is_asked_back_tomorrow_for_the_last_garment_once_it_is_bought()
    {
        Package[] last = [Sold("hat_egg_timer"), Sold("hat_paper_boat")];
        // Narrows the deals to two hats. After the first is bought the second can still come
        // tomorrow; after the second nothing is left to come back for.
        Configuration.DailyShopConfig!.items =
            [.. last.Select(static one => new DailyShopConfig.Item { packageGuid = one.guid })];
        Deal(30, last[0]);
        Visit();
        Buy(last[0]);
        Assert.True(IsAskedBack());
        Buy(last[1]);
        Assert.False(IsAskedBack());

        static void Buy(Package garment)
        {
            Open(garment);
            Tap("Buy");
            AwaitShop();
        }

        static bool IsAskedBack() => Shopper.Screen.Node.GetAllBelow<TextProxy>()
            .Exists(static text => text.text == LocalizedString.Of("ui/shop/daily_deal_come_back_tomorrow"));
    }

    [Fact]
    public void At_midnight_the_shelf_of_deals_goes_if_the_new_day_has_none()
    {
        Deal(30, Sold("cat_black"));
        Visit();
        Assert.True(HasDeals());
        Configuration.DailyShopConfig!.items = [];
        MoveClock(TimeSpan.FromDays(1));
        Play(2);
        Assert.False(HasDeals());

        static bool HasDeals() =>
            Nodes.All<ShopTemplateCategotyTitle>().Exists(static title => title.timerContainer.Active);
    }

    [Theory]
    [InlineData(Footprint.PopupOffer, "pack_emergency_drawer")]
    [InlineData(Footprint.PopupSpecial, "pack_pins")]
    public void Nothing_cuts_a_paid_offer_short_before_its_owner_has_heard_of_it(string template, string name)
    {
        Become(20, 5000);
        int told = 0;
        var popup = Helpers.CreateInstance<BaseOfferPackPopupUI>(template)!;
        popup.Setup(Sold(name), null, 0);
        popup.onSuccessPurchase = () => told++;
        popup.onDeclineClick = () => popup.HideAndDestroy();
        popup.Show();
        // The timer has about 0.1 seconds left when the player applies, so it runs out during the
        // purchase. The second click and the back key press on the same moment; the owner still
        // has to hear of one sale, and one price be paid.
        popup.SetupTimer(UnbiasedTime.Now.AddSeconds(0.9), BaseTimer.TimerTimeType.Now);
        Play(0.8);

        popup.UIOnApplyClick();
        popup.UIOnApplyClick();
        PressBack();
        Play(5);

        Assert.Equal((1, 5000 - Sold(name).GetPriceWithExternalDiscount(0)), (told, Coins));
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void Short_of_money_for_wings_the_player_hears_where_to_get_it()
    {
        var wings = Stock(ItemTag.Special, "wings", InCoins(900), 0, ("wings", 1));
        Visit(coins: 10);
        Open(wings);
        Tap("Buy");
        Play(1);
        Assert.NotNull(Nodes.First<CurrencyGuideUI>());

        // The first press closes the guide and leaves the popup usable; the next one closes the
        // popup.
        PressBack();
        Play(1);
        Assert.True(CanTap(Nodes.Named("Buy")!));
        PressBack();
        AwaitShop();
    }

    [Theory]
    [InlineData(ItemTag.CatItem, "nothing-known", 1)]
    [InlineData(ItemTag.BoosterPack, "nothing-known", 1)]
    [InlineData(ItemTag.BoosterItem, "nothing-known", 1)]
    [InlineData(ItemTag.BoosterItem, "booster_pin", -1)]
    [InlineData(ItemTag.BoosterPack, "booster_pin", -1)]
    [InlineData(ItemTag.ShopItem, "nothing-known", 1)]
    [InlineData(ItemTag.ShopItem, "wings", -1)]
    public void A_faulty_package_charges_nothing_and_lets_the_player_go(ItemTag kind, string item, int count)
    {
        AllowError("nothing-known", "no known item", "cannot be bought");
        var faulty = Stock(kind, "pack_pins", InCoins(100), 0, (item, count));
        Visit();
        Shop.BuyOnClick(faulty);
        Play(1);
        // Some faulty packages bring up no popup with a button, so there may be nothing to tap.
        if (Nodes.Named("Buy") != null) Tap("Buy");
        // Three presses at most have to lead from any message or popup out of the shop; the purse
        // is compared after that.
        for (int press = 0; press < 3 && Shop.createdUI; press++)
        {
            Play(2);
            PressBack();
        }

        AwaitScreen(SceneName.Map);
        Assert.Equal(5000, Coins);
    }

    [Fact]
    public void The_power_of_a_bought_garment_is_saved_with_it()
    {
        var hat = Stock(ItemTag.Special, "hat_thimble", InCoins(900), 0, ("hat_thimble", 1));
        Visit(level: 40);
        Open(hat);
        Tap("Buy");
        // Restarts straight after the tap, without waiting for the celebration, so garment and
        // power must have been saved by then.
        Restart();

        Assert.Equal((1, Kind("hat_thimble").FashionPower), (CountOf("hat_thimble"), Inventory.FashionPowerAmount));
    }
}
