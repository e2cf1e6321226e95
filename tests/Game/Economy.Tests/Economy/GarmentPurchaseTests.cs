/*
 * Buys a garment in each place that sells one, and checks the save, the power counter and how the
 * celebration takes clicks. OpenGarment does the part that differs and leaves a Buy button on the
 * screen, so the tests can share the rest. The celebration is watched through the Alpha of its
 * pillowGroup: 1 while the pet is shown, 0 after it has led on. A celebration that is gone gives
 * null, which equals neither.
 */
using static Purlpaws.FashionHutLobbyUI;

namespace Purlpaws.Tests.Economy;

/// <summary>Garments are sold in several places, each with a celebration of its own.</summary>
public sealed class GarmentPurchaseTests : GameTest
{
    const string Hat = "hat_paper_boat";

    [Theory]
    [InlineData("wardrobe")]
    [InlineData("fashion hut")]
    [InlineData("another pet's look")]
    public void A_game_that_ends_in_the_moment_of_a_purchase_keeps_the_garments_power(string place)
    {
        StartGame().SkipToMap();
        OpenGarment(place);
        // Clicks the button itself and steps a single frame, so the celebration has no time to
        // play. The power must be saved with the purchase and not when the crowns arrive.
        Nodes.Named("Buy")!.Get<Button>()!.Click();
        GameLoop.Step();
        SaveFiles.Finish();
        var saved = SaveGameAssistant.LoadUserProfile().persistedData.importantData;
        Assert.Single(saved.fpData ?? []);
    }

    [Theory]
    [InlineData("wardrobe")]
    [InlineData("fashion hut")]
    [InlineData("another pet's look")]
    [InlineData("shop")]
    public void The_garments_power_is_counted_when_the_crowns_reach_the_counter(string place)
    {
        StartGame().SkipToMap();
        OpenGarment(place);
        int before = Core.Get<Inventory>()!.FashionPowerAmount;
        TapAt(ScreenAreaOf(Nodes.Named("Buy")!).Center);
        // Waits for the stretch in which the inventory already has the new power but the counter
        // still shows the old one. Both are checked here, and three seconds later they must agree.
        StepUntil(static () => Nodes.First<AbilityHintView>() != null && CoinView.Current is { Node.Active: true }, 20);
        Assert.Equal($"{before}", CoinView.Current!._fashionPowerCount.text);
        Assert.NotEqual(before, Core.Get<Inventory>()!.FashionPowerAmount);
        Play(3);
        Assert.Equal($"{Core.Get<Inventory>()!.FashionPowerAmount}", CoinView.Current!._fashionPowerCount.text);
    }

    [Fact]
    public void A_double_click_on_the_price_doesnt_skip_the_celebration()
    {
        StartGame().SkipToMap();
        OpenGarment("fashion hut");
        // The spot is kept because the second tap has to land on the same place, whatever the
        // first one has put there.
        var buy = ScreenAreaOf(Nodes.Named("Buy")!).Center;
        TapAt(buy);
        Play(0.1);
        TapAt(buy);
        Play(3.5);
        Assert.Equal(1, Nodes.First<UiDressingCatSequenceController>()?.pillowGroup.Alpha);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_click_or_double_click_into_the_celebration_brings_the_pet_and_the_next_one_leads_on(int presses)
    {
        StartGame().SkipToMap();
        OpenGarment("shop");
        TapAt(ScreenAreaOf(Nodes.Named("Buy")!).Center);
        // The first round must bring the pet and the second must lead on. With two presses 0.1
        // seconds apart, each round still counts as one step.
        foreach (float alpha in (float[])[1, 0])
        {
            Play(1);
            for (int press = 0; press < presses; press++)
            {
                TapAt(Screen.Size / 2);
                Play(0.1);
            }
            Play(1);
            Assert.Equal(alpha, Nodes.First<UiDressingCatSequenceController>()?.pillowGroup.Alpha);
        }
    }

    [Fact]
    public void Who_clicks_the_celebration_away_opens_nothing_by_a_click_too_many()
    {
        StartGame().SkipToMap();
        OpenGarment("shop");
        Tap("Buy");
        Play(1);
        var place = Screen.Size / 2;
        for (int clicksTooMany = 0; clicksTooMany < 3;)
        {
            TapAt(place);
            Play(0.5);
            // Counts the taps after which the celebration is gone, beginning with the one that
            // closes it.
            if (Nodes.First<UiDressingCatSequenceController>() == null) clicksTooMany++;
        }
        Assert.False(Shopper.Shop.showsAnyPopup);
        Play(1);
        TapAt(place);
        Play(1);
        // The same tap opens a popup after a pause, so there is something to click in that place,
        // and the earlier taps were really held back.
        Assert.True(Shopper.Shop.showsAnyPopup);
    }

    /// <summary>
    /// Brings the player to a garment that is for sale; the game must already be at the map. The
    /// level and coins are set first, so that the price can be paid.
    /// </summary>
    static void OpenGarment(string place)
    {
        switch (place)
        {
            case "wardrobe":
                Outfitter.Adopt("cat_red");
                Dresser.Enter(level: 25, coins: 900);
                Dresser.Open(Wardrobe.WardrobeTabType.Head);
                Tap(Hat);
                break;
            // The hut has its own goods, so the first item on offer is taken instead of Hat.
            case "fashion hut":
                HutVisit.AwaitWeek();
                HutVisit.Enter(HutTabs.Shop);
                Tap(Nodes.First<ShopCurrencyTemplateItem>()!);
                break;
            case "shop":
                Shopper.Become(level: 25, coins: 900);
                Shopper.Enter();
                Shopper.Open(Shopper.Sold(Hat));
                break;
            // Stands for "another pet's look": the garment is bought from the window of a cat that
            // wears it, without entering the shop.
            default:
                Shopper.Become(level: 25, coins: 900);
                var look = new CatLook("", GuidHelper.BLACK_CAT_GUID, "Tora", [], Outfitter.Make(Hat), null, null);
                CatInfoWindow.Show(look, CatInfoWindow.ScreenMode.LeaderBoards);
                Play(1.5);
                Tap(Nodes.First<ShopCurrencyTemplateItem>()!);
                break;
        }
        // Lets the window finish opening, since tests read the position of the Buy button right
        // after this.
        Play(1.5);
    }
}
