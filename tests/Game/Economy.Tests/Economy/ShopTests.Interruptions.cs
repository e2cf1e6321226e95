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
        Tap("Buy");

        Assert.Equal(5000 - shown, Coins);
    }

    [Fact]
    public void When_the_deals_end_their_cells_show_the_full_price()
    {
        var pet = Sold("cat_black");
        Document.commonData.dailyShopItemsData = new(
            [new() { packageGuid = pet.guid, discount = 30 }], UnbiasedTime.Now.AddSeconds(10), moreAvailable: true);
        Visit();
        var cell = ScrollTo(pet);
        Assert.Equal(pet.GetPriceWithExternalDiscount(30), PriceOn(cell));

        Play(11);
        Assert.Equal(pet.GetPriceWithExternalDiscount(0), PriceOn(cell));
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
        if (Nodes.Named("Buy") != null) Tap("Buy");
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
        Restart();

        Assert.Equal((1, Kind("hat_thimble").FashionPower), (CountOf("hat_thimble"), Inventory.FashionPowerAmount));
    }
}
