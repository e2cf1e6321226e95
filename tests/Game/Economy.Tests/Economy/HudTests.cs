/*
 * Plays a started game through simulated seconds and compares what the currency bar, the price
 * tags and the popups show during and after their animations. A test acts on the purse or a popup,
 * lets time pass with Play, then reads labels, positions or the bar's state. Several tests concern
 * borrowing: a loan or the currency guide takes over the current bar, which has to come back
 * unchanged. The seconds given to Play matter, since some checks look at an animation halfway and
 * others need it finished.
 */
namespace Purlpaws.Tests.Economy;

public class HudTests : GameTest
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so a case begins on the map with a game
    /// started for it alone.
    /// </summary>
    public HudTests() => StartGame().SkipToMap();

    static CoinView Bar => CoinView.Current!;
    static UIManager Popups => Core.Get<UIManager>()!;
    static Inventory Own => Core.Get<Inventory>()!;
    /// <summary>
    /// Works for balances shown without grouping: int.Parse in its default style throws on a text
    /// such as 25,000.
    /// </summary>
    static int ShownCoins => int.Parse(Bar._coinCount.Label!.Text);

    /// <summary>
    /// The columns before and paid are the two texts: 120 with 25 percent off is paid as 90, and
    /// 2.5 taken three times is 7.5, shown as 8. The icon goes when the result is Free or the price
    /// is of type Store.
    /// </summary>
    [Theory]
    [InlineData(12345, PriceType.Coins, 1, "", 0, "12345", "12345", true)]
    [InlineData(120, PriceType.Coins, 1, "", 25, "120", "90", true)]
    [InlineData(2.5f, PriceType.Coins, 3, "", 0, "8", "8", true)]
    [InlineData(50, PriceType.Diamonds, 1, "x", 10, "x50", "x45", true)]
    [InlineData(9, PriceType.Coupons, 1, "", 100, "9", "Free", false)]
    [InlineData(4, PriceType.Store, 1, "", 0, "4.00", "4.00", false)]
    public void A_price_tag_shows_what_is_paid(
        float amount, PriceType type, int count, string prefix, int discount, string before, string paid, bool icon)
    {
        var tag = Kit.NewScreen("Prices").AddPriceButton("Buy").Price;
        // A tag in a list is filled again and again.
        tag.Init(new Price(0, PriceType.Coins), discount: 50);
        Play(0.1);
        tag.Init(new Price { amount = amount, type = type }, count, prefix, discount);
        Play(0.6);

        Assert.Equal((before, paid, icon), (tag.priceText!.text, tag.discountText!.text, tag.priceView!.IsActive));
        Assert.Equal(discount > 0, tag.priceText.IsActive);
    }

    [Fact]
    public void Coins_are_counted_up_when_they_land_and_not_before()
    {
        int start = ShownCoins, done = 0;
        // Freezes the label first, otherwise it would follow the purse on the next line and count
        // up before the coins arrive.
        Bar.SetCoinLiveLabel(false);
        Own.IncCount(Own.CoinsItem, 500);
        HelpersUI.AnimateCoinsFly(new Node("Prize"), Bar, cb: () => done++);
        Play(0.6);
        Assert.Equal(start, ShownCoins);
        Play(0.3);
        Assert.InRange(ShownCoins, start + 1, start + 499);
        Play(1);
        Assert.Equal((start + 500, 1), (ShownCoins, done));
        Assert.Null(Nodes.Named(Footprint.FxCoin));
    }

    [Theory]
    [InlineData(PriceType.Coins, CoinView.Setups.Coins, Footprint.FxCoin)]
    [InlineData(PriceType.Diamonds, CoinView.Setups.Gems, Footprint.FxGem)]
    public void Money_finds_its_counter_when_the_others_have_just_gone(
        PriceType currency, CoinView.Setups shown, string effect)
    {
        var popup = Kit.NewScreen("Popup").Node.Add(new BaseUI());
        // The loan asks for a single counter, so the others leave the bar and the remaining one
        // may shift. The flight has to aim at where it ends up.
        _ = new CoinViewLoan(popup, popup.Node, CoinView.Anchor.Map, shown);
        if (currency == PriceType.Coins) HelpersUI.AnimateCoinsFly(popup.Node, Bar);
        else HelpersUI.AnimateGemsFly(popup.Node, Bar);
        // Exactly the length of the flight: the effect has arrived but its node still exists, and
        // the next line needs it.
        Play(UIConfig.CoinGemGenericFlyAnim.duration);
        var (landed, counter) = (Nodes.Named(effect)!.Position, Bar.ButtonOf(currency)!.btn.Node.Position);
        Assert.InRange((landed - counter).Length(), 0, 40);
    }

    [Fact]
    public void A_number_written_by_hand_goes_when_the_counter_is_live_again()
    {
        int start = ShownCoins;
        Bar.ChangeCounter(PriceType.Coins, 50);
        Play(1);
        Assert.Equal(start + 50, ShownCoins);
        Bar.SetCoinLiveLabel(true);
        Play(1);
        Assert.Equal(start, ShownCoins);
    }

    [Theory]
    [InlineData("English", true)]
    [InlineData("Arabic", false)]
    public void Wardrobe_and_shop_have_the_counters_in_the_same_place_whatever_they_count(
        string language, bool areAtTheRight)
    {
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
        Dresser.Enter(level: 25, coins: 123_456);
        var (coins, power) = (PlaceOf(Bar.buyCoinsHolder), PlaceOf(Bar.fashionPowerHolder));
        Assert.Equal(areAtTheRight, power.X > Screen.Width / 2);

        Tap("Tab shop");
        AwaitScreen(SceneName.Shop);
        Play(1);
        Assert.Equal((coins, power), (PlaceOf(Bar.buyCoinsHolder), PlaceOf(Bar.fashionPowerHolder)));

        static Vector2 PlaceOf(Node counter) => Vector2.Round(ScreenAreaOf(counter).Center);
    }

    [Fact]
    public void A_large_balance_is_grouped_and_can_be_added_to()
    {
        // Adds just what is missing to reach 25,000 from whatever the player starts with; the
        // amount must be above zero, as IncCount refuses zero.
        Own.IncCount(Own.CoinsItem, 25_000 - Own.CoinsItem.quantity);
        Play(0.4);
        Assert.InRange(int.Parse(Bar._coinCount.Label!.Text.Replace(",", "")), 301, 24_999);
        Play(1);
        Assert.Equal("25,000", Bar._coinCount.Label.Text);
        Bar.ChangeCounter(PriceType.Coins, 50);
        Play(1);
        Assert.Equal("25,050", Bar._coinCount.Label.Text);

        // A second view reads the purse, so it shows 25,000 and not the 25,050 written by hand
        // into the first.
        var next = CoinView.Prefab.Instantiate();
        Assert.Equal("25,000", next._coinCount.Label!.Text);
        Core.Get<LocalizationAssistant>()!.LearnLanguage("German");
        ItemCounter.RefreshAll();
        Assert.Equal("25.000", next._coinCount.Label.Text);
    }

    [Fact]
    public void The_fashion_power_from_before_a_reward_is_shown_without_counting_down()
    {
        Own.AddExtraFashionPower(300);
        Bar.ApplySetupFlags(CoinView.Setups.FashionPower);
        Play(1);
        Bar.SetFashionPowerLiveLabel(false);
        Bar.ForceUpdateFashionPowerValue(100);
        Assert.Equal("100", Bar._fashionPowerCount.Label!.Text);

        int done = 0;
        // The callback counts its calls and thaws the label in one go, as ++done > 0 is true from
        // the first call on. The label can then rise from 100 to 300.
        Popups.FashionPowerFlight(Vector2.Zero, 0.5f, () => Bar.SetFashionPowerLiveLabel(++done > 0), withBubble: true);
        Play(3);
        Assert.Equal(("300", 1), (Bar._fashionPowerCount.Label.Text, done));
        Assert.Null(Nodes.Named(Footprint.FxFashionPower));
    }

    [Theory]
    [InlineData(PriceType.Diamonds, CoinView.Setups.Gems)]
    [InlineData(PriceType.Coupons, CoinView.Setups.Coupons)]
    [InlineData(PriceType.Store, CoinView.Setups.Coins)]
    public void The_guide_borrows_the_bar_and_gives_it_back(PriceType missing, CoinView.Setups shown)
    {
        Bar.SaveAndApplyAnchor(CoinView.Anchor.Wardrobe);
        var before = StateOfBar();
        var guide = Popups.InstantiateBuyCoins(null, missing)!;
        // While the guide is open a second request returns the same one, and the counters stay
        // those of the first currency, as the check of the flags below shows.
        Assert.Same(guide, Popups.InstantiateBuyCoins(null, PriceType.Coins));
        PressBack();
        Play(1);
        Assert.True(Popups.showsCurrencyPopup, "The back key is ignored while it slides in");
        Assert.Equal((shown, DrawLayers.Popup), (Bar.GetSetupFlags(), Bar.canvas.SortingLayer));

        PressBack();
        Play(1);
        Assert.False(Popups.showsCurrencyPopup);
        Assert.Equal(before, StateOfBar());
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(0, true)]
    [InlineData(1, true)]
    public void Views_that_overlap_leave_the_bar_as_it_was_whichever_goes_first(int first, bool areDestroyed)
    {
        var before = StateOfBar();
        BaseUI[] views = [Borrow(CoinView.Setups.Coins), Borrow(CoinView.Setups.Gems)];
        Close(views[first]);
        var left = views[1 - first];
        // With first = 0 the coins view closes and the bar stays with the gems view, which
        // borrowed last; with first = 1 it has to go back to the coins view.
        Assert.Equal(
            (left.Node, first == 0 ? CoinView.Setups.Gems : CoinView.Setups.Coins),
            (Bar.Node.Parent, Bar.GetSetupFlags()));
        Close(left);
        Assert.Equal(before, StateOfBar());

        static BaseUI Borrow(CoinView.Setups counter)
        {
            var view = Kit.NewScreen("View").Node.Add(new BaseUI());
            _ = new CoinViewLoan(view, view.Node, CoinView.Anchor.Wardrobe, counter);
            return view;
        }

        void Close(BaseUI view)
        {
            // A loan has to end both ways: when the view closes itself and when its node is
            // destroyed without any closing.
            if (areDestroyed) view.Node.Destroy();
            else view.HideAndDestroy();
            Play(0.1);
        }
    }

    [Fact]
    public void A_bar_stays_where_it_was_put_when_its_popup_comes_later()
    {
        var popup = Kit.NewScreen("Popup").Off();
        var bar = CoinView.Prefab.Instantiate(popup.Node);
        bar.SetAnchor(CoinView.Anchor.Wardrobe);
        popup.Node.Active = true;
        Assert.Equal(Anchor.Right, bar.layoutGroup.Alignment);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_counter_that_a_view_has_frozen_follows_the_purse_again_when_the_view_leaves(bool wasFrozenBefore)
    {
        int start = ShownCoins;
        // In the true case a freeze older than the loan is lifted while the loan lasts, and giving
        // the bar back must not bring that freeze back. In the false case the view's own freeze
        // has to end with the view.
        if (wasFrozenBefore) Bar.SetCoinLiveLabel(false);
        var view = Kit.NewScreen("View").Node.Add(new BaseUI());
        _ = new CoinViewLoan(view);
        Bar.SetCoinLiveLabel(false);
        Own.IncCount(Own.CoinsItem, 50);
        // What flew there before the loan lands meanwhile.
        if (wasFrozenBefore) Bar.SetCoinLiveLabel(true);
        view.HideAndDestroy();
        Play(1);
        Assert.Equal(start + 50, ShownCoins);
        Own.IncCount(Own.CoinsItem, 50);
        Play(1);
        Assert.Equal(start + 100, ShownCoins);
    }

    /// <summary>
    /// Seven values in one tuple, boxed as an object. Tuples are equal when their parts are, so two
    /// snapshots can be compared with one Assert.Equal.
    /// </summary>
    static object StateOfBar() => (Bar.Node.Parent, Bar.Node.Position, Bar.GetSetupFlags(), Bar.layoutGroup.Alignment,
        Bar.canvas.SortingLayer, Bar.canvas.SortingOrder, Bar.Node.Active);

    [Fact]
    public void The_bar_counts_and_the_guide_closes_while_the_game_stands_still()
    {
        int start = ShownCoins;
        Own.IncCount(Own.CoinsItem, 50);
        Play(0.4);
        TimeScaleUtil.TimeScale = 0;
        Popups.InstantiateBuyCoins(null, PriceType.Coins);
        Play(1);
        Assert.Equal((start + 50, Vector2.One), (ShownCoins, Bar.buyCoinsHolder.LocalScale));
        PressBack();
        Play(1);
        Assert.False(Popups.showsCurrencyPopup);
    }

    [Fact]
    public void A_guide_that_opens_while_the_bar_slides_in_leaves_it_in_its_place()
    {
        var home = Bar.Node.Position;
        Popups.ShowHideCoinView(AnimDirection.down, 0.5f);
        // A tenth of the slide: the guide borrows the bar on its way in, and must hand it back at
        // its final place, not at this passing one.
        Play(0.05);
        Popups.InstantiateBuyCoins(null, PriceType.Coins);
        Play(1);
        PressBack();
        Play(1);
        Assert.Equal(home, Bar.Node.Position);
    }

    [Fact]
    public void The_first_borrower_of_a_key_keeps_its_alignment()
    {
        Bar.SetAnchor(Anchor.Left);
        Bar.SaveAndApplyAnchor(CoinView.Anchor.Game_QuitLevel);
        Bar.SaveAndApplyAnchor(CoinView.Anchor.NoMoreMoves);
        // Brings back the Left from before both savings, so the second saving must not have
        // replaced it with what the first one applied.
        Bar.RestoreAnchor(CoinView.Anchor.NoMoreMoves);
        Assert.Equal(Anchor.Left, Bar.layoutGroup.Alignment);
    }

    [Fact]
    public void The_bar_slides_into_its_place_however_often_and_out_of_the_screen()
    {
        var home = Bar.Node.Position;
        Popups.ShowHideCoinView(AnimDirection.down, 0.5f);
        Play(0.05);
        Popups.ShowHideCoinView(AnimDirection.down, 0.5f);
        Play(1);
        Assert.Equal(home, Bar.Node.Position);

        Popups.ShowHideCoinView(AnimDirection.top, 0.5f, forceDestroy: true);
        Play(1);
        Assert.Null(CoinView.Current);
    }

    [Fact]
    public void A_failed_purchase_is_closed_by_its_opener()
    {
        var popup = Helpers.CreateInstance<PurchaseFailPopupUI>(Footprint.PopupPurchaseFailIAP)!;
        bool isGone = false;
        // The popup does not close itself: the back key runs this callback, and the hiding it
        // starts ends between 0.7 and 0.9 seconds later.
        popup.onOkButtonClick = () => popup.HideAndDestroy(() => isGone = true);
        popup.Show();
        Play(1);
        PressBack();
        Play(0.7);
        Assert.False(isGone);
        Play(0.2);
        Assert.True(isGone && !popup.IsAlive());
    }
}
