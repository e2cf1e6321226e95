/*
 * Checks what the player pays and gets around knitting: hurried time, returned yarn, missing yarn
 * and single coils. Each test begins on the map with 100 coins and 20 diamonds, unless it calls
 * Shopper.Become again. Buttons are often clicked twice in a row to show that a payment or refund
 * happens once. Where the save matters, one GameLoop.Step is run and EconomyTest.OnDisk is read,
 * so goods and payment must be written together.
 */
using Purlpaws.Tests.Economy;

namespace Purlpaws.Tests.Knitting;

public sealed class YarnPopupsTests : GameTest
{
    public YarnPopupsTests()
    {
        StartGame().SkipToMap();
        Shopper.Become(25, coins: 100, gems: 20);
    }

    static int Coins => Core.Get<Inventory>()!.CoinsItem.quantity;
    static int Diamonds => Core.Get<Inventory>()!.DiamondsItem.quantity;

    /// <summary>
    /// Creates the item if the player has none, so a quantity can be read before the first coil
    /// arrives.
    /// </summary>
    static InventoryItem Yarn(string name) =>
        Core.Get<Inventory>()!.GetOrCreateInventoryItemByGUID(Dresser.Kind(name).guid);

    [Theory]
    [InlineData(10, 0, 3)]
    [InlineData(5, 0, 1)]
    [InlineData(2.9, 0, 0)]
    [InlineData(4, 5, 0)]
    [InlineData(-1, 0, 0)]
    public void Hurrying_costs_what_was_shown(double minutesLeft, int freeMinutes, int units)
    {
        // The cases fit one unit per three whole minutes: 10 minutes give 3, 5 give 1 and 2.9 give
        // 0. Four minutes with 5 free ones cost nothing, nor does work that is overdue.
        int price = units * Shopper.PriceOf("fast_knit");
        Configuration.SetInt("freeTimeKnittingAmount", freeMinutes);
        string piece = Outfitter.PutOnNeedles("jumper_digging", minutesLeft).referenceGUID;
        Assert.Equal(price, TimeKnittingManager.GetPriceForItem(piece).amount);

        int successes = 0;
        TimeKnittingManager.AccelerateTimeKnitting(piece, () => successes++);
        Play(1.1);
        Assert.Equal((1, 20 - price, true), (successes, Diamonds, TimeKnittingManager.ItemIsReady(piece)));
    }

    [Fact]
    public void Time_that_was_paid_for_is_in_the_same_save_as_the_payment()
    {
        string piece = Outfitter.PutOnNeedles("jumper_digging", 31).referenceGUID;
        TimeKnittingManager.AccelerateTimeKnitting(piece, null);
        // Taken before the game steps, as hurried work must be saved as finished at the moment of
        // payment.
        var now = UnbiasedTime.Now;
        GameLoop.Step();
        Assert.Equal(now, EconomyTest.OnDisk().characterData.timeKnittingItems.Single().finishKnitTime);
    }

    [Fact]
    public void Without_the_diamonds_the_needles_keep_their_pace()
    {
        // So long a wait costs more than 20 diamonds. The currency popup must open while diamonds
        // and finish time stay as they were.
        string piece = Outfitter.PutOnNeedles("jumper_digging", 200).referenceGUID;
        var due = TimeKnittingManager.GetFinishKnitTime(piece);
        TimeKnittingManager.AccelerateTimeKnitting(piece, () => Assert.Fail("It was finished"));
        Assert.True(Core.Get<UIManager>()!.showsCurrencyPopup);
        Assert.Equal((20, due), (Diamonds, TimeKnittingManager.GetFinishKnitTime(piece)));
    }

    [Fact]
    public void Unravelled_yarn_comes_back_once_and_after_the_knitting_has_ended()
    {
        var (green, hearts) = (Yarn("coil_green"), Yarn("pattern_hearts"));
        // Starting at -1 makes a callback that never ran differ from the quantity before.
        var (before, whenEnded) = (green.quantity, -1);
        var popup = Helpers.CreateInstance<ReturnKnitYarns>(Footprint.PopupReturnKnitYarns)!;
        popup.OnReturnComplete = _ => whenEnded = green.quantity;
        // One key is a reference GUID and one a base GUID, and both must find their yarn; the key
        // that matches nothing must be passed over.
        popup.Show(null, new Dictionary<string, int> { [green.referenceGUID] = 8, [hearts.baseGUID] = 4, ["?"] = 1 });
        popup._returnButton.Click();
        // The second click must add nothing: green grows by 8, not 16.
        popup._returnButton.Click();
        Assert.Equal((before, before + 8, 4), (whenEnded, green.quantity, hearts.quantity));
    }

    [Theory]
    [InlineData(1, 97.5f, 97.5f)]
    [InlineData(4, 120, 120)]
    [InlineData(5, 120, 135)]
    public void Yarn_that_an_update_gave_back_is_shown_on_a_wheel_that_turns_from_six_spools_on(
        int colors, float angle, float turned)
    {
        var (red, hearts) = (Yarn("coil_red"), Yarn("pattern_hearts"));
        var before = (red.quantity, hearts.quantity);
        // The pattern adds a spool to the colours, so 1, 4 and 5 colours make 2, 5 and 6 spools.
        Core.Get<Map>()!.ShowUpdateYarnRewardPopup(
            Types.chipColors.Take(colors).ToDictionary(static color => color, static _ => 7),
            new() { [hearts.baseGUID] = 4 });
        var popup = LevelWay.Await<YarnUpdateRewardUI>(seconds: 2);
        var spools = popup.knittingTopButtonsRoot.Children.Select(static spool => spool.Get<UiBaseCoil>()!).ToList();
        Assert.Equal([.. Enumerable.Repeat(("", "7"), colors), (hearts.baseGUID, "4")],
            spools.Select(static spool => (spool.patternGUID, spool.countValue.text)));
        Assert.Equal(angle, popup.radialLayout.StartAngle, 0.1f);

        var hold = ScreenAreaOf(spools[^2].Node).Center;
        Swipe(hold, hold - new Vector2(500, 0));
        Play(2);
        // Only the six spools follow the swipe, from 120 to 135; the smaller wheels end at the
        // angle they began with.
        Assert.Equal(turned, popup.radialLayout.StartAngle, 0.1f);
        Tap(popup._collectButton);
        Play(1);
        // The popup only reports yarn, so collecting closes it and leaves the quantities alone.
        Assert.Equal((false, before), (popup.IsAlive(), (red.quantity, hearts.quantity)));
        Assert.False(Core.Get<UIManager>()!.IsShowingPopup);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Missing_yarn_is_bought_whole_or_not_at_all(int missing, bool isEnough)
    {
        // Three coils and two patterns make the price; with missing at 1 the player is one coin
        // short.
        int price = 3 * Shopper.PriceOf("yarn_refill") + 2 * Shopper.PriceOf("pattern_hearts"), coins = price - missing;
        Shopper.Become(25, coins);
        var (red, hearts) = (Yarn("coil_red"), Yarn("pattern_hearts"));
        var (before, completions) = (red.quantity, 0);
        var popup = Helpers.CreateInstance<BuyMissingYarnPopUp>(Footprint.PopupBuyMissingYarn)!;
        popup.OnPurchaseComplete = () => completions++;
        popup.Show(null, price,
            new Dictionary<InventoryItem, int> { [red] = 3 }, new Dictionary<InventoryItem, int> { [hearts] = 2 });
        Play(1);
        popup.OnConfirmClick();
        popup.OnConfirmClick();
        Play(2);

        // With enough coins the purse ends at 0 and the callback runs once despite two clicks. One
        // coin short, nothing is bought and the popup stays open.
        Assert.Equal(isEnough ? (0, 3, 2, 1) : (coins, 0, 0, 0),
            (Coins, red.quantity - before, hearts.quantity, completions));
        Assert.Equal(!isEnough, popup.IsAlive());
    }

    [Theory]
    [InlineData("coil_blue", "yarn_refill")]
    [InlineData("pattern_hearts", "pattern_hearts")]
    public void Coils_are_saved_with_their_payment_and_the_bar_goes_back_to_its_screen(string name, string package)
    {
        int price = 2 * Shopper.PriceOf(package);
        var yarn = Yarn(name);
        var (before, bar) = (yarn.quantity, CoinView.Current!);
        // Noted before the popup opens, to prove at the end that the bar is back under its old
        // parent with the same counters.
        var (home, counters) = (bar.Node.Parent, bar.GetSetupFlags());
        var popup = Helpers.CreateInstance<BuyYarnPopUp>(Footprint.BuyYarnPopup)!;
        popup.Show(null, yarn);
        Play(1);
        // One tap raises the amount from one to two, which the price tag must show.
        Tap("More");
        Assert.Equal($"{price}", popup._priceTag.discountText!.text);
        popup.UIOnApplyClick();
        popup.UIOnApplyClick();

        // A single step after paying is enough for the save to hold both coils.
        GameLoop.Step();
        Assert.Equal(before + 2,
            EconomyTest.OnDisk().importantData.inventoryData.Single(saved => saved.guid == yarn.baseGUID).quantity);
        Play(2);
        Assert.Equal((100 - price, false), (Coins, popup.IsAlive()));
        Assert.Equal((home, counters), (bar.Node.Parent, bar.GetSetupFlags()));
    }
}
