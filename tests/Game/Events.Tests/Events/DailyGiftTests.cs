/*
 * Plays the daily gift in a running game and checks which prizes are paid, how the run of days
 * counts and when the popup gives way to the map. The constructor starts the game, goes to the map
 * and adopts a cat, so a test only has to set the saved day and time or move the clock. TakeAll
 * then collects and closes the popup, and the saved day is compared with the inventory. The deal
 * popups at the end use the same started game but not the gift itself.
 */
namespace Purlpaws.Tests.Events;

public sealed class DailyGiftTests : GameTest
{
    readonly Stage stage;

    public DailyGiftTests()
    {
        stage = StartGame();
        stage.SkipToMap();
        Outfitter.Adopt("cat_red");
    }

    static DailyRewardController Gift => Core.Get<DailyRewardController>()!;
    static Inventory Belongings => Core.Get<Inventory>()!;
    static ImportantData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData;

    /// <summary>Counts the prizes as they are paid.</summary>
    static List<string> Listen()
    {
        var prizes = new List<string>();
        Belongings.eventBus.onItemAdded += (piece, _, why) =>
        {
            // One entry is added per event whatever the amount, and items added without the
            // is_reward reason are left out.
            if (why.ContainsKey("is_reward")) prizes.Add(piece.baseGUID);
        };
        // The handler goes on filling this same list, so call Listen before the prizes are paid
        // and read the list afterwards.
        return prizes;
    }

    /// <summary>
    /// The popup must report that all can be collected before back is pressed. The first press is
    /// enough to count the day; after the second the controller has to stop showing the gift.
    /// </summary>
    static void TakeAll()
    {
        StepUntil(static () => Nodes.First<DailyRewardUI>() is { CanCollectAll: true }, 30);
        PressBack();
        PressBack();
        StepUntil(static () => !Gift.IsShowing, 10);
    }

    /// <summary>
    /// Day 3 taken yesterday leads to day 4 with four prizes. Day 8 leads to day 9 but only five
    /// prizes, so the day goes on counting after the prizes stop growing. Day 3 taken two days ago
    /// falls back to day 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, 1)]
    [InlineData(3, 1, 4, 4)]
    [InlineData(8, 1, 9, 5)]
    [InlineData(3, 2, 1, 1)]
    public void Days_in_a_row_bring_more_prizes_and_a_day_missed_starts_over(int last, int daysAgo, int day, int prizes)
    {
        var paid = Listen();
        (Saved.dailyRewardDay, Saved.dailyRewardLastTime) = (last, UnbiasedTime.Now.AddDays(-daysAgo));
        Gift.ShowUi();
        TakeAll();
        // The total counts gifts and not prizes, so it is 1 in every row, even where five prizes
        // are paid.
        Assert.Equal((day, 1, prizes), (Saved.dailyRewardDay, Saved.dailyRewardsTotal, paid.Count));
        Assert.False(Gift.ShouldShow);
    }

    [Fact]
    public void A_rare_prize_hardly_ever_comes_before_a_likely_one()
    {
        // Coins weigh 1,000,000 and the other types 1, so another type comes first about once in a
        // million draws per type. A first day pays a single prize, which must therefore be the
        // coins.
        Configuration.DailyConfig = new()
        {
            Rewards = [.. Enum.GetValues<DailyRewardType>().Select(static type => new DailyConfig.Reward
            {
                Type = type, Amount = 5, Weight = type == DailyRewardType.Coins ? 1_000_000 : 1,
            })],
        };
        var paid = Listen();
        Gift.ShowUi();
        TakeAll();
        Assert.Equal([Belongings.CoinsItem.baseGUID], paid);
    }

    [Fact]
    public void Two_prizes_of_a_kind_are_both_paid()
    {
        Configuration.DailyConfig = new()
        {
            Rewards =
            [
                new() { Type = DailyRewardType.Coins, Amount = 10, Weight = 1 },
                new() { Type = DailyRewardType.Coins, Amount = 20, Weight = 1 },
            ],
        };
        // Day 2 brings two prizes, and both entries are coins: 10 + 20 = 30. Paying by type
        // instead of by entry would lose one of them.
        Visitor.ComeBackFor(day: 2);
        int coins = Belongings.CoinsItem.quantity;
        TakeAll();
        Assert.Equal(coins + 30, Belongings.CoinsItem.quantity);
    }

    [Fact]
    public void A_gift_just_before_midnight_is_followed_by_the_next_five_minutes_later()
    {
        // Sets the clock to one minute after the next midnight. A gift taken three minutes ago
        // then dates from 23:58 and one taken five minutes ago from 23:56. Both lie on the day
        // before, but only the second lets a new gift come, so a new date alone is not enough.
        MoveClock(UnbiasedTime.Now.Date.AddDays(1).AddMinutes(1) - UnbiasedTime.Now);
        Play(1.1);
        (Saved.dailyRewardDay, Saved.dailyRewardLastTime) = (1, UnbiasedTime.Now.AddMinutes(-3));
        Assert.False(Gift.ShouldShow);
        Saved.dailyRewardLastTime = UnbiasedTime.Now.AddMinutes(-5);
        Assert.True(Gift.ShouldShow);
    }

    [Fact]
    public void The_first_ball_pays_all_and_a_restart_then_neither_loses_nor_repeats_any()
    {
        Visitor.ComeBackFor(day: 3);
        Play(2.5);
        var paid = Listen();
        // This tap pays nothing, while the one on Ball 2 pays all three prizes of the third day at
        // once.
        Tap("Ball 5");
        Assert.Empty(paid);
        Tap("Ball 2");
        Assert.Equal(3, paid.Count);
        int[] owned = Owned();

        stage.Restart();
        stage.SkipToMap();
        Play(1);
        Assert.Equal((3, false), (Saved.dailyRewardDay, Gift.IsShowing));
        Assert.Equal(owned, Owned());

        // Looks up the inventory at every call, so the second call reads what the game holds after
        // the restart.
        int[] Owned() => [.. paid.Select(static guid => Belongings.GetInventoryItemByBaseGUID(guid)!.quantity)];
    }

    [Fact]
    public void The_next_morning_the_gift_comes_first_and_then_the_map_is_the_players()
    {
        Visitor.ComeBackFor(day: 1);
        TakeAll();
        stage.Restart(TimeSpan.FromDays(1));
        // Nothing calls ShowUi after the restart, so the gift has to come up by itself.
        TakeAll();
        Assert.Equal(2, Saved.dailyRewardDay);
        StepUntil(static () => Core.Get<Map>()!.CanBack, 5);
    }

    [Fact]
    public void A_popup_left_open_over_midnight_keeps_the_run_and_is_the_new_days_gift()
    {
        Visitor.ComeBackFor(day: 3);
        // Midnight passes while the gift of day 3 is still open. Taking it late must record day 3,
        // and not start again at 1.
        MoveClock(TimeSpan.FromDays(1));
        TakeAll();
        // Six minutes are more than the five that must lie between two gifts, so only the date can
        // hold the next one back here.
        MoveClock(TimeSpan.FromMinutes(6));
        Play(0.1);
        Assert.Equal((3, false), (Saved.dailyRewardDay, Gift.ShouldShow));
        MoveClock(TimeSpan.FromDays(1));
        TakeAll();
        Assert.Equal(4, Saved.dailyRewardDay);
    }

    [Fact]
    public void A_gift_that_something_else_keeps_away_until_after_midnight_keeps_the_run()
    {
        // The clock stands at 23:56 and the info popup keeps the gift off the screen. Six minutes
        // later it is 00:02, and the last gift is two dates old, which would normally start the
        // run over.
        MoveClock(UnbiasedTime.Now.Date.AddDays(1).AddMinutes(-4) - UnbiasedTime.Now);
        var popup = Helpers.CreateInstance<BaseUI>(Footprint.InfoPopup)!;
        Core.Get<UIManager>()!.ShowPopup(popup);
        Play(1);
        (Saved.dailyRewardDay, Saved.dailyRewardLastTime) = (3, UnbiasedTime.Now.AddDays(-1));
        // Lets the game notice before midnight that the gift is due; that is what keeps the run
        // and gives day 4.
        Play(0.1);
        MoveClock(TimeSpan.FromMinutes(6));
        Play(0.1);
        popup.HideAndDestroy();
        StepUntil(static () => Nodes.First<DailyRewardUI>() is { CanCollectAll: true }, 30);
        PressBack();
        Assert.Equal(4, Saved.dailyRewardDay);
    }

    [Fact]
    public void A_passing_mouse_opens_no_ball_and_a_held_one_all_on_its_way()
    {
        Visitor.ComeBackFor(day: 3);
        Play(2.5);
        var balls = Nodes.First<DailyRewardUI>()!._prizes.Take(3).Select(static ball => ball.Button).ToList();
        Input.FeedMove(PlaceOf(0));
        Play(0.1);
        Assert.True(balls[0].Interactable);
        // A move without a press left the first ball closed. The swipe runs from the first ball to
        // the third, so the second must open on the way too.
        Swipe(PlaceOf(0), PlaceOf(2));
        Assert.DoesNotContain(balls, static ball => ball.Interactable);

        Vector2 PlaceOf(int ball) => ScreenAreaOf(balls[ball].Node).Center;
    }

    [Fact]
    public void With_nothing_to_give_it_keeps_nobody_waiting()
    {
        ExpectError("nothing to give");
        Configuration.DailyConfig = new DailyConfig();
        (Saved.dailyRewardDay, Saved.dailyRewardLastTime) = (1, UnbiasedTime.Now.AddDays(-1));
        Gift.ShowUi();
        Play(1);
        Assert.Equal((false, false, 1), (Gift.IsShowing, Gift.ShouldShow, Saved.dailyRewardDay));
    }

    [Theory]
    [InlineData(Footprint.PopupDailyDeal, "top_rainy_tuesday")]
    [InlineData(Footprint.PopupFashionDailyDeal, "booster_paw")]
    [InlineData(Footprint.PopupDailyDealTimed, "cat_black")]
    public void A_deal_is_paid_once_and_its_show_ends_with_the_owner(string path, string name)
    {
        var popup = Visitor.Offer(path, name);
        var (successes, power, thing) = (0, Belongings.FashionPowerAmount, Dresser.Kind(name));
        popup.onSuccessPurchase = () => successes++;
        Play(2.5);
        var bar = CoinView.Current!.Node;
        var barPlace = bar.Position;
        popup.UIOnApplyClick();
        // The second click comes before the purchase is through and must not buy again, so
        // successes has to end at 1.
        popup.UIOnApplyClick();
        // Some purchases need answers before they succeed: a new cat is given a name, and the
        // dressing sequence is tapped through.
        StepUntil(() =>
        {
            Nodes.First<ShopChangeCatNameUI>()?.UIOnConfirmButtonClick("Ink");
            if (Nodes.First<UiDressingCatSequenceController>() != null) TapAt(Screen.Size / 2);
            return successes > 0;
        }, 30);

        // The player pays half the price out of 2000 coins: a price of 600 would leave 1700.
        Assert.Equal((1, 2000 - Shopper.PriceOf(name) / 2), (successes, Belongings.CoinsItem.quantity));
        // Fashion power grows only for a shop item; for the other kinds it must stay as it was.
        Assert.Equal(power + (thing.itemTag == ItemTag.ShopItem ? thing.FashionPower : 0),
            Belongings.FashionPowerAmount);
        Assert.Equal((true, barPlace), (bar.Active, bar.Position));
        if (thing.itemTag == ItemTag.CatItem) Assert.Equal("Ink", Core.Get<Character>()!.GetCurrentCatName());
    }

    [Fact]
    public void A_deal_that_runs_out_declines_itself()
    {
        int declines = 0;
        Visitor.Offer(Footprint.PopupDailyDeal, "top_rainy_tuesday").onDeclineClick = () => declines++;
        Play(2.5);
        // Six hours are enough for the offer to run out, and it must then decline once without a
        // click.
        MoveClock(TimeSpan.FromHours(6));
        Play(3);
        Assert.Equal(1, declines);
    }
}
