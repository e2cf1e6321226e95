/*
 * Drives the monthly collection's screens with simulated taps, swipes, pointer moves and clock
 * jumps, then compares what is on screen with the inventory, the collection's model and the save.
 * The constructor brings the game to the map; a test then puts the player into a collection with
 * Collector.Join and shows it with Collector.Open or a visit to the map. Game, model and screens
 * are reached through static members, so the order of the steps counts: changes made before a
 * window opens shape what it shows, later ones test how it reacts. Play and StepUntil let the game
 * run between an input and its check.
 */
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Views;
using Purlpaws.Native;
using Purlpaws.Tests.Economy;

namespace Purlpaws.Tests.Events;

public sealed class CollectionScreensTests : GameTest
{
    readonly Stage stage;

    /// <summary>
    /// xUnit builds a new instance for each test and each row of a theory, so every case passes
    /// through this start and begins on the map.
    /// </summary>
    public CollectionScreensTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    /// <summary>
    /// Asked of Core on each use, so a value read after a purchase or a clock jump comes from the
    /// inventory that is registered then.
    /// </summary>
    static Inventory Belongings => Core.Get<Inventory>()!;
    static int Coupons => Belongings.CouponsItem.quantity;

    /// <summary>
    /// Finds a cell by the guid under which its purchases are counted, not by the package it shows,
    /// because the two differ when another package stands in for an owned garment. Single makes the
    /// test fail if no cell or more than one matches.
    /// </summary>
    static LimitedShopCurrencyTemplateItem CellOf(string offer)
    {
        string guid = Shopper.Sold(offer).guid;
        var found = Nodes.All<LimitedShopCurrencyTemplateItem>().Single(cell => cell.PackageGuidForLimit == guid);
        // The cell's centre as a share of the screen's height. Outside 0.25 to 0.8 one swipe from
        // the middle brings it nearer: at 0.1 the swipe goes to 0.9, at 0.9 it goes to 0.1. The
        // position is not measured again, so a cell further away than one swipe would still be out
        // of reach.
        float height = ScreenAreaOf(found.Node).Center.Y / Screen.Size.Y;
        if (height is < 0.25f or > 0.8f)
        {
            Swipe(Screen.Size / 2, Screen.Size * new Vector2(0.5f, height < 0.5f ? 0.9f : 0.1f));
            Play(1);
        }
        return found;
    }

    /// <summary>
    /// Counts by the offer's own guid, also when its cell sells something else.
    /// </summary>
    static int BoughtOf(string offer) =>
        Collector.Model.ShopModel.GetCurrentPackageLimit(Shopper.Sold(offer).guid).Purchased;

    /// <summary>
    /// Leaves the shop tab open with a known balance; the tests that call it work out the coupons
    /// they expect from the default of 500.
    /// </summary>
    static void OpenShop(int coupons = 500)
    {
        Collector.Join(coupons: coupons);
        Collector.Open();
        Tap("Shop");
        Play(1);
    }

    /// <summary>Presses the price twice: the second tap must not pay again.</summary>
    static void Buy(string offer)
    {
        Tap(CellOf(offer));
        Play(1.5);
        // Measured once, before the first tap, so the second one hits the same spot even if the
        // button has moved or gone by then.
        var price = ScreenAreaOf(Nodes.Named("Buy")!).Center;
        TapAt(price);
        TapAt(price);
        // The purchase is over when Home can be tapped again. Until then each check also runs
        // SkipsShow, as the right side of the "or" is evaluated while the left side is false.
        StepUntil(() => CanTap(Nodes.First<MonthlyCollectionWindowsController>()!.Part<Button>("Home").Node)
            || SkipsShow(), 30);

        // Taps whatever covers the screen onwards. It returns false so that it can't end the wait
        // by itself.
        static bool SkipsShow()
        {
            TapAt(Screen.Size / 2);
            return false;
        }
    }

    [Fact]
    public void A_chosen_task_leads_to_where_it_is_done()
    {
        Collector.Join();
        Collector.Open();
        // Without the card between them, which lies behind the chosen one.
        TaskView[] cards = [.. Nodes.All<TaskView>().Take(3).Where(static (_, index) => index != 1)];
        // The array holds the first and the third card; choosing the second entry while the first
        // is lifted must put the first one back.
        Tap(cards[0]);
        Tap(cards[1]);
        Play(0.5);
        // A card counts as put back when its body has scale 1, hangs under its own node again and
        // its play button can't be tapped.
        Assert.Equal(1, cards[0].ContentBody.LocalScale.X);
        Assert.Equal(cards[0].Node, cards[0].ContentBody.Parent);
        Assert.False(CanTap(cards[0]._playButton.Node));

        Tap(cards[1]._playButton);
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void The_pointer_tells_which_tasks_can_be_chosen()
    {
        Collector.Join();
        // Finishes the middle task and claims its reward before the window opens, which is why the
        // second of the three expected values is false.
        Collector.Progress(Collector.Model.WeeklyTasks, 1, 1).ClaimReward();
        Collector.Open();
        Assert.Equal([true, false, true], Nodes.All<TaskView>().Take(3).Select(static card =>
        {
            // The selector runs while Assert.Equal draws the values, one card after the other; the
            // short Play lets the pointer's new place take effect before it is read.
            Input.FeedMove(ScreenAreaOf(card.Node).Center);
            Play(0.1);
            return UIEvents.IsPointerOverControl;
        }));
    }

    [Fact]
    public void An_outer_card_grows_within_the_window_and_the_back_key_puts_it_back()
    {
        Collector.Join();
        Collector.Open();
        var card = Nodes.All<TaskView>().First();
        // Taken before the tap, as the measure both for the growth and for the exact return.
        var place = ScreenAreaOf(card.ContentBody);

        Tap(card);
        // The card at the edge is the one that could grow out of the window, so its left side is
        // checked against 0.
        Assert.True(ScreenAreaOf(card.ContentBody) is { Left: >= 0 } lifted && lifted.Width > place.Width);

        PressBack();
        // Takes the pointer off the card, so that hovering can't influence the area that is
        // compared with the first one.
        Input.FeedMove(Vector2.Zero);
        Play(1);
        Assert.Equal(place, ScreenAreaOf(card.ContentBody));
        // The back key was used up by the card: the collection's window is still there.
        Assert.NotNull(Nodes.First<MonthlyCollectionWindowsController>());
    }

    [Fact]
    public void A_chosen_card_goes_back_when_the_time_for_its_task_is_up()
    {
        Collector.Join(day: 27);
        Collector.Open();
        var card = Nodes.All<TaskView>().First();
        Tap(card);
        Collector.GoTo(Collector.Model.MonthlyTasks!.EndTime);
        // Checked directly after the clock jump, so the body must be home and the button inactive
        // by the time GoTo returns.
        Assert.Equal((card.Node, false), (card.ContentBody.Parent, card._playButton.Node.Active));
    }

    [Fact]
    public void A_drag_beside_the_cards_scrolls_and_leaves_the_chosen_one()
    {
        Collector.Join();
        Collector.Open();
        var card = Nodes.All<TaskView>().First();
        var place = ScreenAreaOf(card.Node);
        // A point level with the card's centre, halfway between the screen's left edge and the
        // card: with the card's left side at 80 it lies at 40. The drag thus starts beside the
        // cards.
        var margin = place.Center with { X = place.Left / 2 };
        Tap(card);
        Swipe(margin, margin + new Vector2(0, 200));
        // The drag covers 200, but a shift of more than 50 is enough, so the test doesn't depend
        // on the exact scrolling distance.
        Assert.True(ScreenAreaOf(card.Node).Top > place.Top + 50);
        Assert.True(CanTap(card._playButton.Node));
    }

    [Fact]
    public void The_entry_in_the_quest_tab_lies_below_the_quests_and_a_drag_on_it_scrolls()
    {
        Collector.Join();
        var list = Quester.OpenTab().Node.GetBelow<ScrollView>()!;
        Play(1);
        var open = Nodes.First<MonthlyCollectionQuestView>()!._mcButton.Node;
        Assert.False(CanTap(open));

        // Position 0 is the end of the list where the entry lies; before this it can't be tapped.
        list.VerticalPosition = 0;
        Play(0.5);
        Assert.True(CanTap(open));

        var place = ScreenAreaOf(open).Center;
        // The drag begins on the entry's own button. It has to reach the list behind it, which the
        // last check sees by the position leaving 0.
        Swipe(place, place with { Y = 0 });
        Play(1);
        Assert.True(list.VerticalPosition > 0.05f);
    }

    [Fact]
    public void A_finished_task_is_celebrated_and_paid_once()
    {
        Collector.Join(coupons: 100);
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        // Asked for twice in a row: the second request may neither open another popup nor pay
        // again, which Assert.Single and the balance check.
        Collector.Logic.ShowRewardPopup().Forget();
        Collector.Logic.ShowRewardPopup().Forget();
        Play(0.3);
        var popup = Assert.Single(Nodes.All<MonthlyCollectionRewardPopup>());
        int paid = 100 + Collector.Model.MonthlyTasks!.GetTaskAt(0)!.Data!.TaskReward;
        var total = popup.Node.GetBelow<LiveLabel>()!.Node.Get<TextProxy>()!;
        // The coupons are in the inventory from the start, while the label still shows the old 100
        // and takes some seconds to reach the new sum. Closing the popup must therefore not add
        // anything.
        Assert.Equal((paid, "100"), (Coupons, total.text));
        Play(5);
        Assert.Equal($"{paid}", total.text);

        TapAt(Screen.Size / 2);
        Play(1);
        Assert.Empty(Nodes.All<MonthlyCollectionRewardPopup>());
        Assert.Equal(paid, Coupons);
    }

    [Fact]
    public void The_half_that_is_cut_off_a_coupon_flies_into_the_envelope()
    {
        Collector.Join();
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        Collector.Logic.ShowRewardPopup().Forget();
        StepUntil(static () => Nodes.Named("Stub") != null, 5);
        // Both areas are measured in the moment the stub appears; the later check looks the node
        // up again to see how far it has moved.
        var (half, task) = (ScreenAreaOf(Nodes.Named("Stub")!), ScreenAreaOf(Nodes.First<TaskView>()!.Node));
        Assert.True(half.Width > task.Width);
        Play(0.25);
        Assert.True(ScreenAreaOf(Nodes.Named("Stub")!).Top < half.Top);
    }

    [Fact]
    public void A_click_that_was_meant_for_the_map_leaves_a_finished_tasks_popup_open()
    {
        Collector.Join();
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        Collector.Logic.ShowRewardPopup().Forget();
        StepUntil(static () => Nodes.First<MonthlyCollectionRewardPopup>() != null, 5);
        // This tap comes as soon as the popup exists and must be ignored. The same tap a second
        // later closes it.
        TapAt(Screen.Size / 2);
        Play(1);
        Assert.NotNull(Nodes.First<MonthlyCollectionRewardPopup>());
        TapAt(Screen.Size / 2);
        Play(1);
        Assert.Null(Nodes.First<MonthlyCollectionRewardPopup>());
    }

    [Fact]
    public void A_finished_tasks_popup_asks_nobody_to_spend_coupons_that_are_over()
    {
        Collector.Join();
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        Collector.Logic.ShowRewardPopup().Forget();
        Play(5);
        Assert.NotNull(Nodes.Named("When"));
        // At CloseTime coupons can no longer be spent, so the node named When has to go while the
        // popup itself stays open.
        Collector.GoTo(Collector.Model.MonthlyTasks!.CloseTime);
        Assert.NotNull(Nodes.First<MonthlyCollectionRewardPopup>());
        Assert.Null(Nodes.Named("When"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_the_way_to_a_new_collection_no_reward_follows(bool hasOldCoupons)
    {
        Collector.Join();
        // Two ways to a collection that is still to be announced: the clock moves one day into the
        // next one, which leaves coupons of the last one behind, or the present one is marked as
        // unseen.
        if (hasOldCoupons) Collector.GoTo(Collector.Model.GetNextPack()!.MontlyTasks!.StartTime.DateTime.AddDays(1));
        else Collector.Model.SetNewCollectionSeen(false);
        // Comes after the clock jump, so the finished task belongs to the collection that is then
        // running and its reward would be ready to show.
        Collector.Progress(Collector.Model.MonthlyTasks, 0, 1);
        MapVisit.EnterMap();
        StepUntil(static () => Nodes.First<MonthlyCollectionViewInfo>() != null, 5);
        Play(1);
        Tap("Go");
        if (hasOldCoupons)
        {
            LevelWay.Await<MonthlyCollectionCompensationPopup>(seconds: 2);
            Tap("Ok");
        }
        // The assertion inside the condition runs at each check, so a reward popup that appears
        // briefly on the way fails the test too, not just one that is there at the end.
        StepUntil(static () =>
        {
            Assert.Null(Nodes.First<MonthlyCollectionRewardPopup>());
            return Core.Get<SceneManager>()!.CurrentScene!.SceneName == SceneName.CollectionShop;
        }, 10);
        Play(2);
        Assert.Null(Nodes.First<MonthlyCollectionRewardPopup>());
    }

    [Fact]
    public void The_button_that_opens_a_new_collection_does_not_meet_its_own_words_there()
    {
        Collector.Join();
        Collector.Model.SetNewCollectionSeen(false);
        // Resets the tutorial as well, so that a second popup with a Go button follows in the shop
        // and the two texts can be compared.
        Collector.Model.State.SetTutorialShowState(false);
        MapVisit.EnterMap();
        string news = Await("New");
        Tap("Go");
        AwaitScreen(SceneName.CollectionShop);
        Assert.NotEqual(news, Await("Tutorial"));

        static string Await(string popup)
        {
            // A missing popup gives null, which is not true, so the wait goes on. The name tells
            // the announcement from the tutorial, as both carry the same view.
            StepUntil(() => Nodes.First<MonthlyCollectionViewInfo>()?.Node.Name.Contains(popup) == true, 10);
            Play(1);
            return Nodes.First<MonthlyCollectionViewInfo>()!.Part<Button>("Go").Node.GetBelow<TextProxy>()!.text;
        }
    }

    [Fact]
    public void A_collection_that_the_player_has_found_is_still_announced_once()
    {
        Collector.Join();
        Collector.Model.SetNewCollectionSeen(false);
        // The player gets into the collection without having met the announcement; opening it this
        // way must not count as having seen the news.
        Collector.Open();
        MapVisit.EnterMap();
        StepUntil(static () => Nodes.First<MonthlyCollectionViewInfo>() != null, 5);
        MapVisit.PassNews();
        Assert.True(Collector.Model.IsNewCollectionSeen);
    }

    [Fact]
    public void However_fast_the_windows_change_one_of_them_stays()
    {
        Collector.Join();
        Collector.Open();
        // The fixed seed gives the same pauses on each run, so a failure can be repeated.
        var random = new Random(1);
        for (int tap = 0; tap < 60; tap++)
        {
            // Six taps make one round: Envelope, Tasks, Shop, Envelope, Shop, Tasks. With pauses
            // below 0.4 many of them can fall into a change that is still going on.
            Tap(tap % 3 == 0 ? "Envelope" : tap % 2 == 0 ? "Foot/Shop" : "Foot/Tasks");
            Play(random.NextDouble() * 0.4);
        }
        Play(1);
        // Brings the windows to a known end, whatever the last quick tap has led to.
        Tap("Foot/Tasks");
        Play(1);
        Assert.NotNull(Nodes.First<MonthlyCollectionTasksView>());
        Assert.Null(Nodes.First<MonthlyCollectionShopTab>());

        PressBack();
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void Under_the_pointer_the_button_of_the_open_window_is_none()
    {
        Collector.Join();
        Collector.Open();
        Assert.Equal((false, true), (IsButton("Tasks"), IsButton("Shop")));
        Tap("Foot/Shop");
        Play(1);
        Assert.Equal((true, false), (IsButton("Tasks"), IsButton("Shop")));

        static bool IsButton(string name)
        {
            var foot = Nodes.First<MonthlyCollectionWindowsController>()!.Node.Find("Frame/Foot")!;
            // The pointer is moved first and the game stepped once, so that IsPointerOverControl
            // speaks of this button and not of the one before.
            Input.FeedMove(ScreenAreaOf(foot.Find(name)!).Center);
            GameLoop.Step();
            return UIEvents.IsPointerOverControl;
        }
    }

    /// <summary>From the shop, one step leads to the tasks, and another one out of the collection.</summary>
    [Theory]
    [InlineData("Home")]
    [InlineData("Envelope")]
    public void A_double_click_changes_the_window_once(string button)
    {
        OpenShop();
        Tap(button);
        Play(0.3);
        // If this tap counted as well, it would take the second step, out of the collection, and
        // the tasks view would be missing below.
        Tap(button);
        Play(2);
        Assert.NotNull(Nodes.First<MonthlyCollectionTasksView>());
    }

    [Theory]
    [InlineData("coupons_pin")]
    [InlineData("coupons_basket")]
    [InlineData("coupons_diamonds")]
    [InlineData("coupons_pattern_green_dots")]
    [InlineData("coupons_jumper_moth_eaten")]
    public void An_offer_is_paid_in_coupons_and_counted(string offer)
    {
        OpenShop();
        var sold = Shopper.Sold(offer).GetFirstEntry()!;
        // Zero when the inventory has no such item yet. Comparing with the amount from before lets
        // the test serve things the player may already own, such as diamonds.
        int Owned() => Belongings.GetInventoryItemByBaseGUID(sold.itemGUID)?.quantity ?? 0;
        int before = Owned(), told = 0;
        // Counts the purchase events; since Buy taps the price twice, a second payment would show
        // up here, in the count and in the balance.
        Belongings.eventBus.onShopPurchase += _ => told++;
        Buy(offer);
        Assert.Equal((500 - Shopper.PriceOf(offer), before + sold.quantity, 1, 1),
            (Coupons, Owned(), BoughtOf(offer), told));
    }

    [Fact]
    public void The_counter_of_coupons_is_no_button()
    {
        OpenShop();
        Tap(CellOf("coupons_diamonds"));
        Play(1.5);
        var counter = Nodes.First<CoinView>()!.couponsHolder!;
        Input.FeedMove(ScreenAreaOf(counter.Find("Icon")!).Center);
        GameLoop.Step();
        Assert.False(UIEvents.IsPointerOverControl);

        // Listens from here on, so the sounds of opening the offer are not in the list. A tap on a
        // button would ask for one.
        List<string> heard = [];
        AudioAssistant.Asked += heard.Add;
        TapAt(ScreenAreaOf(counter.Find("Icon")!).Center);
        TapAt(ScreenAreaOf(counter.Find("Number")!).Center);
        Assert.Empty(heard);
    }

    [Fact]
    public void Bought_diamonds_are_counted_while_they_still_fly()
    {
        OpenShop();
        Tap(CellOf("coupons_diamonds"));
        Play(1.5);
        Tap("Buy");
        // Short enough that the diamonds are still on their way; the description must already
        // count the purchase.
        Play(0.2);
        Assert.Contains("Bought: 1 of", Nodes.First<BuyYarnPackagePopup>()!._description.text);
    }

    [Fact]
    public void A_jumper_to_knit_leaves_the_pet_its_own_and_counts_later()
    {
        OpenShop();
        var worn = Outfitter.Give(Outfitter.Jumper);
        Core.Get<Character>()!.DressItem(worn);
        // Read after the pet is dressed, so it includes the worn jumper. Buying one that is still
        // to be knitted may change neither this number nor what the pet wears.
        int power = Belongings.FashionPowerAmount;
        Buy("coupons_jumper_moth_eaten");
        Assert.Equal([worn.referenceGUID], Belongings.GetEquippedItems(CharacterSlotType.Chest));
        Assert.Equal(power, Belongings.FashionPowerAmount);
    }

    [Fact]
    public void A_garment_to_knit_shows_its_price_and_nothing_to_find()
    {
        OpenShop();
        Tap(CellOf("coupons_jumper_moth_eaten"));
        Play(1.5);
        Assert.True(Nodes.First<ClothItemUI>()!.PriceTag.Node.ActiveInHierarchy);
        Assert.Null(Nodes.Named("Find"));
    }

    [Fact]
    public void A_garment_that_the_player_has_knitted_is_named_and_not_sold_again()
    {
        OpenShop();
        var jumper = Outfitter.Give("jumper_moth_eaten").item!;
        Tap(CellOf("coupons_jumper_moth_eaten"));
        Play(1.5);
        Assert.Null(Nodes.Named("Buy"));
        Assert.Contains(Nodes.First<ClothItemUI>()!.Node.GetAllBelow<TextProxy>(),
            text => text.text == jumper.localizedName.value);
    }

    [Theory]
    [InlineData("coupons_pin")]
    [InlineData("coupons_diamonds")]
    public void A_game_that_ends_right_after_a_purchase_still_has_its_count(string offer)
    {
        OpenShop();
        Tap(CellOf(offer));
        Play(1.5);
        Tap("Buy");
        // There is no Play after the tap: the count has to be on disk as soon as the tap returns.
        // The sum over all offers also shows that nothing else was counted.
        Assert.Equal(1, EconomyTest.OnDisk().importantData.monthlyCollectionState!.CurrentState.ShopStates!
            .Sum(static bought => bought.Purchased));
    }

    [Theory]
    [InlineData("coupons_pin")]
    [InlineData("coupons_diamonds")]
    [InlineData("coupons_pin_spring_cleaning")]
    public void An_offer_closes_when_its_time_is_up_and_the_next_collection_fills_the_shelves(string offer)
    {
        Collector.Join(day: 30, coupons: 500);
        Collector.Open();
        // On day 30 the offers are there without a tap on Shop, unlike in OpenShop.
        Tap(CellOf(offer));
        Play(1.5);
        Assert.NotNull(Nodes.Named("Buy"));
        // Stops one second short of the end, so that it passes during the following Play, with the
        // offer open.
        Collector.GoTo(Collector.Model.MonthlyTasks!.CloseTime.AddSeconds(-1));
        Play(3);
        Assert.Null(Nodes.Named("Buy"));

        // Compares in order: the cells must show the new collection's packages just as the model
        // lists them.
        Assert.Equal(Collector.Model.ShopModel.GetShopPackages().Select(static one => one.Package),
            Nodes.All<LimitedShopCurrencyTemplateItem>().Select(static cell => cell.Pack));
        Assert.DoesNotContain(
            Nodes.All<LimitedShopCurrencyTemplateItem>(),
            static cell => cell.Pack == Shopper.Sold("coupons_pin_spring_cleaning"));
        Tap(CellOf("coupons_diamonds"));
        Play(1.5);
        Assert.NotNull(Nodes.Named("Buy"));
        // One step back closes the offer, the next one leaves the collection.
        PressBack();
        Play(1);
        PressBack();
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void A_refused_purchase_costs_nothing_and_leaves_the_shop_open()
    {
        OpenShop();
        foreach (string offer in new[] { "coupons_pin", "coupons_diamonds", "coupons_pin_spring_cleaning" })
        {
            Tap(CellOf(offer));
            Play(1.5);
            // Changed after the offer has opened, so it looks normal and the refusal comes with
            // the tap on Buy.
            Shopper.Sold(offer).entryData[0].quantity = 0;
            // Announced before the tap that causes it, so the logged error is one the test
            // expects.
            ExpectError("cannot be bought");
            Tap("Buy");
            Play(1.5);
            Assert.Null(Nodes.Named("Buy"));
            Assert.Equal((500, 0), (Coupons, BoughtOf(offer)));
        }
        // After three refusals the shop must still sell, and charge just this one price.
        Buy("coupons_basket");
        Assert.Equal(500 - Shopper.PriceOf("coupons_basket"), Coupons);
    }

    [Fact]
    public void A_pet_can_be_sold_too()
    {
        Collector.Join(coupons: 500);
        // Picks a cat that the player doesn't own yet, so finding it in the inventory at the end
        // proves the purchase.
        var pet = Core.Get<StoreDB>()!.AllPackages.First(static package => package is { itemType: ItemTag.CatItem }
            && Belongings.GetInventoryItemByBaseGUID(package.GetFirstEntry()!.itemGUID) == null);
        pet.configPrice = new ConfigPrice("", new Price(300, PriceType.Coupons));
        // Clears the counts before Init sets up a shop with this single offer; the first cell is
        // then the cat. At a price of 300 the balance goes from 500 to 200.
        Collector.Model.State.CurrentState.ShopStates = null;
        Collector.Model.ShopModel.Init([new() { PackageGuid = pet.guid, Limit = 1 }]);
        Collector.Open();
        Tap("Shop");
        Play(1);
        Tap(Nodes.First<LimitedShopCurrencyTemplateItem>()!);
        Play(1.5);
        Tap("Buy");
        Play(3);
        Assert.Equal(200, Coupons);
        Assert.NotNull(Belongings.GetInventoryItemByBaseGUID(pet.GetFirstEntry()!.itemGUID));
        Assert.Equal(1, Collector.Model.ShopModel.GetCurrentPackageLimit(pet.guid).Purchased);
    }

    [Fact]
    public void A_set_of_three_garments_is_charged_as_one()
    {
        const string pin = "coupons_pin_spring_cleaning";
        // Set before the shop opens. The three pieces must cost the price once and count as one
        // purchase.
        Shopper.Sold(pin).entryData[0].quantity = 3;
        OpenShop();
        Buy(pin);
        Assert.Equal((500 - Shopper.PriceOf(pin), 1), (Coupons, BoughtOf(pin)));
    }

    [Fact]
    public void What_stands_in_for_a_garment_counts_as_that_offer()
    {
        const string pin = "coupons_pin_spring_cleaning";
        // The player owns the garment before the shop opens, so its cell offers diamonds in its
        // place.
        Outfitter.Give(Shopper.Sold(pin).FirstItem()!.name);
        OpenShop();
        Assert.Equal(Shopper.Sold("coupons_diamonds"), CellOf(pin).Pack);
        Buy(pin);
        // The price is that of the diamonds, but the purchase is counted for the pin: 1 there and
        // 0 for the diamonds' own offer.
        Assert.Equal((500 - Shopper.PriceOf("coupons_diamonds"), 1, 0),
            (Coupons, BoughtOf(pin), BoughtOf("coupons_diamonds")));
        Assert.False(CanTap(CellOf(pin).Part<Button>("Price").Node));
    }

    [Fact]
    public void In_its_last_days_the_ribbon_names_the_shops_end_until_there_is_nothing_left_to_buy()
    {
        Collector.Join(day: 30, coupons: 30);
        Play(1.5);
        var time = Nodes.First<MapSceneUI>()!.MonthlyCollectionRibbon.Node.GetBelow<BaseTimer>()!;
        Assert.False(time._textOverlay.Node.Active);

        // Nothing else costs as little as the pins.
        var pins = Shopper.Sold("coupons_pin").guid;
        var shop = Collector.Model.ShopModel;
        var offer = shop.GetShopPackages().Single(one => one.PackageGuidForLimit == pins);
        // Books the purchases in the model without any taps, so that nothing the 30 coupons could
        // pay for is left. The ribbon then changes its text, and opening the collection brings the
        // finished popup.
        shop.ShopPurchase(pins, offer.Limit.y, pins);
        Play(1.5);
        Assert.True(time._textOverlay.Node.Active);
        Collector.Logic.ShowControllerWindow().Forget();
        Play(1);
        Assert.NotNull(Nodes.First<MonthlyCollectionFinishedPopup>());
    }

    [Fact]
    public void The_popup_of_a_finished_collection_keeps_its_name_when_the_next_one_begins()
    {
        Collector.Join(day: 30, coupons: 0);
        // Read before the clock moves, because the model's title then belongs to the next
        // collection.
        string name = LocalizedString.Of(Collector.Model.Title!.localizationKey);
        Collector.Logic.ShowControllerWindow().Forget();
        Play(1);
        var title = Nodes.First<MonthlyCollectionFinishedPopup>()!.Node.GetBelow<MonthlyCollectionTitleView>()!;
        Assert.Equal(name, title._titleText.text);
        Collector.GoTo(Collector.Model.MonthlyTasks!.CloseTime.AddMinutes(1));
        Assert.Equal(name, title._titleText.text);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(300, true)]
    public void Only_who_can_spend_coupons_is_told_that_the_shop_still_takes_them(int coupons, bool isTold)
    {
        Collector.Join(day: 27, coupons);
        // Losing the focus is what makes the game plan its notifications.
        Device.TellFocus(false);
        // Drops the placeholder and compares the ending, so the value that is filled in needn't be
        // known. This works as long as the placeholder stands at the start of the text.
        string told = LocalizedString.Of("notification/collection/end").Replace("{0}", "", StringComparison.Ordinal);
        Assert.Equal(isTold,
            DesktopNotifications.Planned.Any(one => one.Text.EndsWith(told, StringComparison.Ordinal)));
    }

    [Fact]
    public void The_entry_goes_with_the_tasks_and_the_quest_tab_has_it_again_while_the_shop_is_open()
    {
        Collector.Join(day: 6, coupons: 300);
        // A streak that ends in the same minute would build the tab anew.
        WinStreakSettings.Data.Collection = [];
        // MoveClock takes a span, not a moment, hence the difference: at 9:00 with an end at 12:00
        // the clock moves by 2:59.
        MoveClock(Collector.Model.MonthlyTasks!.EndTime.AddMinutes(-1) - UnbiasedTime.ServerTime);
        MapVisit.EnterMap();
        MapVisit.PassNews();
        Tap("Tab quests");
        Play(1);
        Assert.NotNull(Nodes.First<MonthlyCollectionQuestView>());
        Collector.GoTo(Collector.Model.MonthlyTasks!.EndTime);
        // Once the tasks are over, the collection stays open until the shop closes. The open tab
        // loses its entry at this moment and has it again when it is next opened.
        Assert.Equal(Collector.Model.MonthlyTasks!.CloseTime, Collector.Logic.OpenUntil);
        Assert.Null(Nodes.First<MonthlyCollectionQuestView>());

        PressBack();
        Play(1);
        Tap("Tab quests");
        Play(1);
        Assert.NotNull(Nodes.First<MonthlyCollectionQuestView>());
    }

    [Fact]
    public void Leftover_coupons_turn_into_coins_once()
    {
        Collector.Join(coupons: 30);
        // Both are read before the jump, since the popup is about the old collection while the
        // index moves on. The remainder plus one gives 1 to 4: index 5 leads to 2.
        int coins = Belongings.CoinsItem.quantity, colour = Collector.Model.CurrentPackIndex % 4 + 1;
        Collector.GoTo(Collector.Model.MonthlyTasks!.CloseTime.AddHours(1));
        Collector.Logic.TryShowCompensationPopup().Forget();
        Play(1);
        // Thirty coupons become 150 coins, five for each, and they are paid while the popup is
        // still open, before Ok is tapped.
        Assert.Equal((0, coins + 150), (Coupons, Belongings.CoinsItem.quantity));
        var popup = Nodes.First<MonthlyCollectionCompensationPopup>()!;
        Assert.Contains("150", popup.Part<TextProxy>("Text").text);
        Assert.Equal(Art.Get($"collection/coupon_{colour}"), popup.Part<Image>("Coupons").Sprite);
        Tap("Ok");
        Play(1);
        Assert.Equal(Core.Get<LocalizationAssistant>()!["collection/compensation/done"],
            popup.Part<TextProxy>("Farewell").text);
        StepUntil(static () => Nodes.First<MonthlyCollectionCompensationPopup>() == null, 10);
        // The map's own counter doesn't count them once more.
        Assert.Equal(Kit.Grouped(coins + 150), CoinView.Current!._coinCount.Label!.Text);

        // A second request finds no coupons left, so it opens nothing and the coins stay as they
        // were.
        Collector.Logic.TryShowCompensationPopup().Forget();
        Play(1);
        Assert.Null(Nodes.First<MonthlyCollectionCompensationPopup>());
        Assert.Equal(coins + 150, Belongings.CoinsItem.quantity);
    }
}
