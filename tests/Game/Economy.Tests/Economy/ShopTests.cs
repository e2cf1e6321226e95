/*
 * Plays the shop through its screen and compares what is shown with what is charged and received.
 * Visit sets level and purse and goes in; deals, configuration and stocked packages are prepared
 * before it. Open, ScrollTo and Tap then act as the player, Play and StepUntil let frames pass,
 * PriceOn reads the sum on a button, and AwaitShop waits until the shop takes input again. The
 * tests also cover layout, loading of pictures, counters and offers. The last one taps at random
 * and checks the inventory against a ledger built from the prices on the buttons.
 */
using Purlpaws.Abilities;
using static Purlpaws.Tools.Shopper;

namespace Purlpaws.Tests.Economy;

/// <summary>The shop as a player meets it, mostly through the pointer and the back key.</summary>
public sealed partial class ShopTests : EconomyTest
{
    static int Coins => Inventory.CoinsItem.quantity;

    static System.Numerics.Vector2 Middle => Engine.Screen.Size / 2;

    static Price InCoins(int amount) => new(amount, PriceType.Coins);

    static void Visit(int level = 20, int coins = 5000)
    {
        Become(level, coins);
        Enter();
    }

    /// <summary>
    /// Takes the one text named Amount that lies below a KitButton. Single throws if there is none
    /// or a second one, so an element with two prices fails instead of being misread.
    /// </summary>
    static int PriceOn(IHasNode element) => int.Parse(element.Node.GetAllBelow<TextProxy>()
        .Single(static text => text.Node.Name == "Amount" && text.Node.GetAbove<KitButton>() != null).text);

    /// <summary>
    /// Waits until the purchase has been celebrated; a pet that shows off its clothes waits for a tap.
    /// </summary>
    static void AwaitShop()
    {
        // Looks once a second, for at most 20 seconds. Input and popups are checked together, and
        // the assertion after the loop turns a timeout into a failure.
        for (int second = 0; second < 20 && (!Shop._acceptInput || Shop.showsAnyPopup); second++)
        {
            if (Nodes.First<UiDressingCatSequenceController>() != null) TapAt(Middle);
            Play(1);
        }
        Assert.True(Shop._acceptInput && !Shop.showsAnyPopup);
    }

    /// <summary>
    /// Writes the first three rows as text, such as "pet neck_picnic | hat_egg_timer". OfType
    /// passes over empty places, and a pet is called pet whichever it is.
    /// </summary>
    static string Grid() => string.Join(" | ", Shopper.Screen.ItemRows.Take(3).Select(static row => string.Join(' ',
        row.Items.OfType<ShopCurrencyTemplateBase>()
            .Select(static cell => cell.Pack.itemType == ItemTag.CatItem ? "pet" : cell.Pack.FirstItem()!.name))));

    [Theory]
    [InlineData("no deals yet", 7, 6)]
    [InlineData("deals", 20, 6)]
    [InlineData("deals sold out", 20, 3)]
    public void The_tabs_cut_through_no_button_when_the_shop_opens(string state, int level, int pricesInSight)
    {
        // Names no package, so the day has no deals, and 3 prices are in sight instead of 6 at the
        // same level.
        if (state == "deals sold out") Deal(10);
        Visit(level);

        // Heights grow upwards here, so the tabs reach up to their largest Top. A button is in
        // sight if its lower edge is at or above that line, and cut if the line runs between its
        // edges.
        float tabs = Nodes.All<BottomPanelButtonAnim>().Max(static tab => ScreenAreaOf(tab.Node).Top);
        var buttons = Shopper.Screen.Node.GetAllBelow<KitButton>()
            .Select(static one => ScreenAreaOf(one.Node)).ToList();
        Assert.Equal(pricesInSight, buttons.Count(button => button.Bottom >= tabs));
        Assert.DoesNotContain(buttons, button => button.Bottom < tabs && tabs < button.Top);
    }

    [Theory]
    [InlineData("hat_paper_boat", AbilityType.ClothesDiscount)]
    [InlineData("booster_pin", AbilityType.PinsDiscount)]
    [InlineData("coil_blue", AbilityType.ThreadDiscount)]
    public void The_card_of_an_ability_stands_beside_the_price_that_it_lowers(string name, AbilityType ability)
    {
        Visit();
        GiveAbility(ability, 40);
        if (ability != AbilityType.ThreadDiscount) Open(Sold(name));
        else Helpers.CreateInstance<BuyYarnPopUp>(Footprint.BuyYarnPopup)!.Show(null, Piece(name));
        Play(1);

        var buy = Nodes.Named("Buy")!;
        var card = buy.Get<PriceButton>()!.Price.discountBadgeRoot!.GetBelow<PowerupUI>();
        Assert.Equal(ability, card?.Ability?.Type);
        Assert.True(ScreenAreaOf(card!.Node).Right <= ScreenAreaOf(buy).Left);
        Tap(card);
        Assert.Contains("% less", Nodes.First<Tooltip>()!.Node.GetBelow<TextProxy>()!.text);
        Play(1);

        // The whole button buys, its corner too.
        var area = ScreenAreaOf(buy);
        // Lies 12 units inside the top right corner. A balance below 5000 is enough to show that
        // the tap has bought something.
        TapAt(new(area.Right - 12, area.Top - 12));
        Assert.InRange(Coins, 0, 4999);
    }

    [Fact]
    public void A_price_on_an_open_shelf_follows_its_discount_and_a_popup_keeps_what_it_has_promised()
    {
        var hat = Sold("hat_egg_timer");
        Deal(30, hat);
        // With nothing to draw from, the hat has no deal on the next day and its cell goes back to
        // the full price.
        Configuration.DailyShopConfig!.items = [];
        Visit();
        // Its other cell, among the deals, makes way for the next day's.
        var cell = Shopper.Screen.ItemRows.SelectMany(static row => row.Items).First(one => one?.Pack == hat)!;
        ScrollTo(hat);
        AssertDiscount(30);

        Open(hat);
        MoveClock(TimeSpan.FromDays(1));
        Play(2);
        // After midnight the two prices part: the popup still offers 30 per cent off, while the
        // cell has gone to 0 and then follows the new ability to 40.
        Assert.Equal(hat.GetPriceWithExternalDiscount(30), PriceOn(Nodes.First<ClothItemUI>()!));
        AssertDiscount(0);
        GiveAbility(AbilityType.ClothesDiscount, 40);
        Play(2);
        AssertDiscount(40);

        void AssertDiscount(int perCent) => Assert.Equal(hat.GetPriceWithExternalDiscount(perCent), PriceOn(cell));
    }

    [Theory]
    [InlineData("top_rainy_tuesday")]
    [InlineData("booster_pin")]
    public void A_popup_comes_with_the_full_price_which_falls_when_it_has_landed(string name)
    {
        var package = Sold(name);
        Deal(30, package);
        Visit();
        Shop.BuyOnClick(package);
        // Stops on the first frame in which the button is active, before the discount is taken
        // off. One second later the price has to be the reduced one.
        StepUntil(static () => Nodes.Named("Buy") is { ActiveInHierarchy: true });
        Assert.Equal(package.GetPriceWithExternalDiscount(0), PriceOn(Nodes.Named("Buy")!));
        Play(1);
        Assert.Equal(package.GetPriceWithExternalDiscount(30), PriceOn(Nodes.Named("Buy")!));
    }

    /// <summary>The player clicks from the first moment on, and has just the money for the reduced price.</summary>
    [Theory]
    [InlineData("top_rainy_tuesday")]
    [InlineData("booster_pin")]
    public void Nobody_pays_the_full_price_that_a_popup_comes_with(string name)
    {
        var package = Sold(name);
        Deal(30, package);
        // Holds the reduced price to the coin, so an empty purse at the end means that just this
        // was paid; the full price would have been beyond it.
        Visit(coins: package.GetPriceWithExternalDiscount(30));
        Shop.BuyOnClick(package);
        StepUntil(static () => Nodes.Named("Buy") is { ActiveInHierarchy: true });
        // Twenty clicks 0.05 seconds apart cover the first second, in which the price falls.
        for (int click = 0; click < 20 && Coins > 0; click++)
        {
            TapAt(ScreenAreaOf(Nodes.Named("Buy")!).Center);
            Play(0.05);
        }
        Assert.Equal(0, Coins);
    }

    /// <summary>What the list moved last, and the cell that stirs under the pointer, don't add up to a move.</summary>
    [Fact]
    public void A_price_can_be_clicked_at_once_when_the_list_has_long_stood_still()
    {
        Visit(level: 120);
        // Worked out once for five rounds, so the list has to stand in the same place before each
        // click.
        var price = ScreenAreaOf(Shopper.Screen.ItemRows[0].Items[0]!.Node.FindBelow("Price")!).Center;
        for (int visit = 0; visit < 5; visit++)
        {
            // Goes 2 to 6 notches one way and 8 back. The surplus runs into the end of the list,
            // so the first row returns to its place after a different move each time.
            Turn(-1, notches: 2 + visit);
            Turn(1, notches: 8);
            Input.FeedMove(price);
            Play(0.08);
            Input.FeedPress(true, price);
            Play(0.1);
            Input.FeedPress(false, price);
            Play(1);
            Assert.True(Shop.showsAnyPopup);
            PressBack();
            Play(1);
        }

        static void Turn(int way, int notches)
        {
            Input.FeedMove(Middle);
            for (int notch = 0; notch < notches; notch++)
            {
                Input.FeedWheel(new(0, way));
                Play(0.06);
            }
            Play(1);
        }
    }

    [Fact]
    public void A_price_opens_its_card_at_once_though_the_list_still_rolls()
    {
        Visit(level: 120);
        Swipe(Middle, Middle + new System.Numerics.Vector2(0, 500), frames: 15);
        Play(1.2);
        // Chosen after the list has rolled for 1.2 seconds, because the swipe decides which prices
        // can be tapped by then.
        var price = Shopper.Screen.Node.GetAllBelow<PriceButton>().First(static one => CanTap(one.Node));
        Tap(price);
        Play(1);
        Assert.True(Shop.showsAnyPopup);
    }

    [Theory]
    [InlineData("booster_paw")]
    [InlineData("pack_paws")]
    public void Whoever_buys_paws_is_told_what_they_do(string name)
    {
        Visit(level: 30);
        Open(Sold(name));
        string use = Kind("booster_paw").localizedDescription.value;
        Assert.StartsWith(use, Nodes.Named("Description")!.Get<TextProxy>()!.text);
    }

    [Theory]
    [InlineData("top_rainy_tuesday", "top_rainy_tuesday")]
    [InlineData("accessory_daisy", "accessory_daisy")]
    [InlineData("cat_black", "cat_black")]
    [InlineData("booster_pin", "booster_pin")]
    [InlineData("pack_pins", "booster_pin")]
    [InlineData("pack_emergency_drawer", "coil_purple")]
    [InlineData("both", "booster_basket")]
    [InlineData("wings", "wings")]
    public void Each_popup_charges_once_what_the_cell_showed(string name, string item)
    {
        // Two of the packages are stocked for the test. The parameter item names the entry whose
        // count is followed: in both it is the 2 baskets, not the pin.
        var package = name switch
        {
            "wings" => Stock(ItemTag.Special, "wings", InCoins(900), 10, ("wings", 1), ("gems", 50)),
            "both" => Stock(ItemTag.BoosterPack, "pack_pins", InCoins(700), 5, ("booster_pin", 1), (item, 2)),
            _ => Sold(name),
        };
        Deal(30, package);
        Visit();
        int before = CountOf(item), shown = package.GetPriceWithExternalDiscount(30), told = 0;
        Inventory.eventBus.onShopPurchase += _ => told++;
        if (package.itemType != ItemTag.BoosterItem) Assert.Equal(shown, PriceOn(ScrollTo(package)));

        Open(package);
        var buy = Nodes.Named("Buy")!;
        Assert.Equal(shown, PriceOn(buy));
        // Kept from before the first tap, so the second hits the same spot whatever has become of
        // the button. A second sale would show in the coins, the count and told.
        var place = ScreenAreaOf(buy).Center;
        TapAt(place);
        TapAt(place);
        AwaitShop();

        int bought = package.GetByGUID(Kind(item).guid)!.quantity;
        // Wings are no purchase in the shop for the tasks that count those.
        Assert.Equal((5000 - shown, before + bought, name == "wings" ? 0 : 1), (Coins, CountOf(item), told));
        Assert.Equal(Kind(item).FashionPower, Inventory.FashionPowerAmount);
        Assert.Single(Nodes.All<CoinView>());
    }

    [Fact]
    public void The_backdrop_of_a_promotion_has_faded_when_the_popup_goes()
    {
        Become(20, 5000);
        var popup = Helpers.CreateInstance<ShopPromotionUI>(Footprint.PopupShopPromotions)!;
        popup.Setup(Sold("top_rainy_tuesday")).Forget();
        popup.Activate();
        Play(1);
        popup.HideAndDestroy();
        // Starts at 1, so a popup that is gone at once fails. The value is read before each frame,
        // so the last one kept is from the last frame in which the popup lived.
        float darkness = 1;
        while (popup.IsAlive())
        {
            darkness = popup._background.Alpha;
            GameLoop.Step();
        }
        Assert.InRange(darkness, 0, 0.05f);
    }

    [Fact]
    public void Diamonds_from_a_pack_are_counted_when_they_reach_the_counter()
    {
        var package = Stock(ItemTag.Special, "pack_pins", InCoins(100), 0, ("gems", 50));
        Visit();
        int before = Inventory.DiamondsItem.quantity;
        Open(package);
        TapAt(ScreenAreaOf(Nodes.Named("Buy")!).Center);
        StepUntil(static () => Nodes.Named(Footprint.FxGem) != null);
        // Catches the moment in between: the inventory already holds 50 more while the counter
        // still shows the old number.
        Assert.Equal((before + 50, $"{before}"), (Inventory.DiamondsItem.quantity, CoinView.Current!._gemCount.text));
        AwaitShop();
        Play(2);
        Assert.Equal($"{before + 50}", CoinView.Current!._gemCount.text);
    }

    [Theory]
    [InlineData("top_rainy_tuesday")]
    [InlineData("cat_black")]
    [InlineData("booster_pin")]
    [InlineData("pack_pins")]
    public void Short_of_money_a_popup_says_so_and_the_back_key_leads_out_step_by_step(string name)
    {
        Deal(10, Sold(name));
        Visit(coins: 10);
        Open(Sold(name));
        Tap("Buy");
        Play(1);
        Assert.NotNull(Nodes.First<CurrencyGuideUI>());

        // One press closes the guide and gives Buy back, the second closes the popup, and the
        // third leaves the shop for the map.
        BackAndWait();
        Assert.True(CanTap(Nodes.Named("Buy")!));
        BackAndWait();
        Assert.False(Shop.showsAnyPopup);
        Assert.Equal(10, Coins);

        PressBack();
        AwaitScreen(SceneName.Map);
        Assert.Null(Nodes.First<ShopUI>());

        static void BackAndWait()
        {
            PressBack();
            Play(1);
        }
    }

    [Fact]
    public void A_new_garment_is_marked_until_it_has_been_looked_at()
    {
        var coat = Sold("top_rainy_tuesday");
        Visit();
        Assert.True(IsMarked());
        Open(coat);
        PressBack();
        Play(1);
        Assert.False(IsMarked());

        bool IsMarked() => ScrollTo(coat).Node.FindBelow("New Card")!.Active;
    }

    [Fact]
    public void The_shops_of_events_do_not_call_the_same_things_new_at_every_visit()
    {
        Collector.Join();
        Collector.Open();
        Tap("Shop");
        AssertNothingIsNew();
        HutVisit.AwaitWeek();
        HutVisit.Enter(FashionHutLobbyUI.HutTabs.Shop);
        AssertNothingIsNew();

        static void AssertNothingIsNew()
        {
            Play(1);
            var cells = Nodes.All<ShopCurrencyTemplateItem>().ToList();
            // Assert.All passes on an empty list, so there have to be cells first.
            Assert.NotEmpty(cells);
            Assert.All(cells, static cell => Assert.False(cell.Node.FindBelow("New")!.ActiveInHierarchy));
        }
    }

    [Fact]
    public void The_collection_calls_only_what_lasts_the_players_own()
    {
        Collector.Join();
        Collector.Open();
        Tap("Shop");
        Play(1);
        var cells = Nodes.All<LimitedShopCurrencyTemplateItem>().ToList();
        // One of one uses the limit up, which brings out the foot of the cell. A garment stays
        // with the player and is called theirs; a booster gets used and is merely sold out.
        cells.ForEach(static cell => cell.UpdateLimit((1, 1)));
        Assert.Equal(("Yours", "Sold out"), (FootOf(ItemTag.ShopItem), FootOf(ItemTag.BoosterItem)));

        string FootOf(ItemTag kind) => cells.Find(cell => cell.Pack.itemType == kind)!
            .Node.FindBelow("Sold Out")!.GetBelow<TextProxy>()!.text;
    }

    /// <summary>
    /// The space and the exclamation mark are dropped from the typed name. An emptied field falls
    /// back to the pet's localized name.
    /// </summary>
    [Theory]
    [InlineData("Tom 2!", "Tom2")]
    [InlineData("", null)]
    public void A_bought_pet_is_named_and_becomes_the_current_one(string typed, string? name)
    {
        Visit();
        Open(Sold("cat_black"));
        Tap("Buy");
        Play(1);
        Tap("Edit");
        Play(0.5);
        // Clears the name that the field comes with; a letter left over would show up in the
        // result.
        for (int letter = 0; letter < 12; letter++) Input.FeedEdit(EditKey.Backspace);
        Play(0.1);
        Input.FeedText(typed);
        Play(0.1);
        Tap("Confirm");
        Play(1);

        Assert.Equal(name ?? LocalizedString.Of("cat_name/cat_black"), Piece("cat_black").GetCustomData("CatName"));
        Assert.Equal(Kind("cat_black").guid, Document.characterData.currentCatGUID);
        Assert.DoesNotContain(Nodes.All<ShopCurrencyTemplateBase>(true), cell => cell.Pack == Sold("cat_black"));
    }

    [Fact]
    public void The_first_rows_hold_a_pet_the_news_and_the_cheapest_clothes_and_close_up_after_a_purchase()
    {
        // Takes all other garments off sale: new ones would move these.
        foreach (var cloth in Core.Get<StoreDB>()!.FindPackageByItemTag(ItemTag.ShopItem))
            if (cloth.FirstItem()?.name is not ("hat_egg_timer" or "hat_cabbage_inspector" or "neck_picnic"))
                cloth.available = new ConfigBool();
        Deal(10);
        Visit(level: 30);
        Assert.StartsWith("pet hat_cabbage_inspector neck_picnic | hat_egg_timer ", Grid());
        Assert.Equal([true, true, false], Shopper.Screen.ItemRows.Take(3).Select(static row => row.Row.Active));
        int cells = Shopper.Screen.ItemRows.Sum(static row => row.ItemsCount);

        // Reports the pet as bought without buying it. The first cell of the next row fills the
        // gap, which is why hat_egg_timer comes to lead, and just the last row may end up short.
        Shop.SyncUiAfterPurchase(Shopper.Screen.ItemRows[0].Items[0]!.Pack);

        Assert.StartsWith("hat_egg_timer hat_cabbage_inspector neck_picnic | ", Grid());
        Assert.Equal(cells - 1, Shopper.Screen.ItemRows.Sum(static row => row.ItemsCount));
        Assert.All(Shopper.Screen.ItemRows.SkipLast(1), static row => Assert.Equal(3, row.ItemsCount));
    }

    [Fact]
    public void A_pack_with_a_garment_that_the_player_has_is_not_sold_and_no_heading_stands_over_nothing()
    {
        var pack = Stock(ItemTag.Special, "top_rainy_tuesday", InCoins(900), 0, ("top_rainy_tuesday", 1), ("gems", 10));
        Deal(10);
        Visit();
        Assert.Contains(pack, Packs());

        // Owning one garment of the pack is enough to take the pack off sale, although the player
        // could still use its gems.
        Give("top_rainy_tuesday");
        Shop.SyncUiAfterPurchase(pack);
        Play(0.1);
        Assert.DoesNotContain(pack, Packs());

        int headings = Headings();
        // Reports pets and garments as sold one by one without buying them. Once their cells are
        // gone, the heading above them has to go too, hence one fewer.
        foreach (var sold in Packs().Where(static one => one.itemType is ItemTag.CatItem or ItemTag.ShopItem).ToList())
            Shop.SyncUiAfterPurchase(sold);
        Play(0.1);
        Assert.Equal(headings - 1, Headings());

        static List<Package> Packs() =>
            Shopper.Screen.Node.GetAllBelow<ShopCurrencyTemplateBase>(inactive: true)
                .ConvertAll(static cell => cell.Pack);

        static int Headings() => Shopper.Screen.Node.GetAllBelow<ShopTemplateCategotyTitle>().Count;
    }

    [Fact]
    public void Show_all_is_there_only_while_it_would_show_more()
    {
        const int inSight = ShopUI.ItemRowsVisible * ShopUI.MaxItemsInRaw;
        var clothes = Core.Get<StoreDB>()!.AllPackages.Where(static one => one.itemType == ItemTag.ShopItem).ToList();
        var pets = Core.Get<StoreDB>()!.AllPackages.Where(static one => one.itemType == ItemTag.CatItem);
        // Leaves one garment more than fits in sight, and no pet: the smallest stock for which the
        // button shows more. A single sale then brings it exactly to the limit.
        foreach (var bought in clothes.Skip(inSight + 1).Concat(pets)) Outfitter.Give(bought.FirstItem()!.name);
        Visit(level: 200);
        Assert.NotNull(Nodes.First<ShopTemplateShowAllItems>());

        Shop.SyncUiAfterPurchase(clothes[0]);
        Play(0.1);
        Assert.Equal(inSight, Shopper.Screen.ItemRows.Sum(static row => row.ItemsCount));
        Assert.Null(Nodes.First<ShopTemplateShowAllItems>());
    }

    [Theory]
    [InlineData(33, false)]
    [InlineData(34, true)]
    public void A_garment_opens_one_level_after_its_restriction(int level, bool opens)
    {
        // Clears the deals, since a deal could sell the hat above the player's level and open it
        // at 33.
        Deal(10);
        Visit(level);
        Open(Sold("hat_thimble"));
        Assert.Equal(opens, Shop.showsAnyPopup);
    }

    [Fact]
    public void Cells_load_three_at_a_time_and_hold_their_pictures_only_in_sight()
    {
        Visit(level: 40);
        // The same cells are looked at twice. The top one is ready at first and no longer at the
        // end, so a cell gives its picture up when it is out of sight.
        var cells = Shopper.Screen.Node.GetAllBelow<ShopCurrencyTemplateBase>(inactive: true);
        Assert.Equal((true, false), (IsReady(cells[0]), IsReady(cells[^1])));

        Shop.OnShowAllItemsClick();
        for (int frame = 0; frame < 240; frame++)
        {
            Input.FeedMove(Middle);
            Input.FeedWheel(new(0, -1));
            GameLoop.Step();
            // Checked in each frame, as a fourth cell loading for a moment would not show at the
            // end.
            Assert.InRange(ShopCurrencyTemplateBase._processing, 0, 3);
        }
        Assert.Equal((false, true), (IsReady(cells[0]), IsReady(cells[^1])));

        static bool IsReady(ShopCurrencyTemplateBase cell) => cell.State == ShopCurrencyTemplateBase.LoadingState.Ready;
    }

    [Fact]
    public void Deals_whose_pictures_are_broken_leave_the_others_their_turn_to_load()
    {
        var broken = new List<Package>();
        // Three broken pictures, as many as may load at once. If a failed cell kept its turn,
        // these would fill every place and the first row could not get ready within the 10
        // seconds.
        foreach (string name in (string[])["torn", "burnt", "lost"])
        {
            Items.Add(new ItemAsset { item = new Item { guid = name, name = name, viewGuid = name } });
            broken.Add(Stock(ItemTag.ShopItem, "hat_thimble", InCoins(100), 0, (name, 1)));
        }
        Configuration.DailyShopConfig!.items =
            [.. broken.Select(static one => new DailyShopConfig.Item { packageGuid = one.guid })];
        Deal(30, [.. broken]);
        Visit();
        StepUntil(static () => Shopper.Screen.ItemRows[0].Items.All(
            static cell => cell!.State == ShopCurrencyTemplateBase.LoadingState.Ready), 10);
    }

    [Fact]
    public void A_pack_with_an_unknown_item_charges_nothing_and_leaves_nothing_locked()
    {
        AllowError("nothing-known");
        var broken = Stock(ItemTag.Special, "pack_pins", InCoins(100), 0, ("nothing-known", 1));
        Visit();
        Open(broken);
        Tap("Buy");
        Play(2);
        Tap("Ok");
        Play(1.5);

        Assert.Equal(5000, Coins);
        Assert.True(Shop.CanBack);
    }

    [Fact]
    public void The_coins_of_a_pack_are_counted_when_they_have_flown_to_the_bar()
    {
        var purse = Stock(ItemTag.Special, "pack_pins", new Price(5, PriceType.Diamonds), 0, ("coins", 500));
        Visit(coins: 100);
        Open(purse);
        Tap("Buy");
        Play(0.5);
        // The purse has 100 + 500 at once. The counter keeps 100 even when the first coin appears,
        // and reaches 600 when they arrive.
        Assert.Equal((600, "100"), (Coins, CoinView.Current!._coinCount.text));

        StepUntil(static () => Nodes.Named(Footprint.FxCoin) != null, 5);
        Assert.Equal("100", CoinView.Current._coinCount.text);
        Play(1.5);
        Assert.Equal("600", CoinView.Current._coinCount.text);
    }

    /// <summary>
    /// The popup opens with a stack of 5, which earns 10 per cent. One fewer loses it, and nine
    /// taps on Fewer stop at 1 rather than going to 0.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 10)]
    [InlineData(1, 4, 0)]
    [InlineData(9, 1, 0)]
    public void Boosters_are_cheaper_by_the_stack(int fewer, int bought, int perCentOff)
    {
        Configuration.SetInt(nameof(ProjectParameters.BoosterStackMinAmont), 5);
        Configuration.SetInt(nameof(ProjectParameters.BoosterStackDiscount), 10);
        Visit();
        int before = CountOf("booster_pin");
        int price = Sold("booster_pin").GetPriceWithExternalDiscount(perCentOff, bought);
        Open(Sold("booster_pin"));
        for (int i = 0; i < fewer; i++) Tap("Fewer");
        Assert.Equal(price, PriceOn(Nodes.Named("Buy")!));

        Play(0.5);
        Tap("Buy");
        AwaitShop();
        Assert.Equal((5000 - price, before + bought), (Coins, CountOf("booster_pin")));
    }

    [Fact]
    public void A_badge_comes_and_goes_with_the_stack_and_tells_its_percentage_alone()
    {
        Configuration.SetInt(nameof(ProjectParameters.BoosterStackMinAmont), 2);
        Configuration.SetInt(nameof(ProjectParameters.BoosterStackDiscount), 10);
        Visit();
        Open(Sold("booster_pin"));
        var popup = Nodes.First<BoostersPopupUI>()!;
        string many = popup.counterText.text;
        AssertBadge(true);
        Tap("Fewer");
        AssertBadge(false);
        // With the leading count cut off, what is left still has to differ, so more than the
        // number changes when the stack loses its discount.
        Assert.NotEqual(many.TrimStart('2'), popup.counterText.text.TrimStart('1'));
        Tap("More");
        AssertBadge(true);
        Assert.Equal(many, popup.counterText.text);

        void AssertBadge(bool isThere)
        {
            // Gives the badges a second to change. While the ribbon and the stack's badge show,
            // the price tag hides its own discount group, so the percentage is not told twice.
            Play(1);
            Assert.Equal(isThere, popup._ribbonDiscount.Node.Active);
            Assert.Equal(isThere, popup._stackDiscountBadgeGroup.Node.Active);
            Assert.Equal(isThere ? 0 : 1, popup.priceTag.discountAmountGroup!.Alpha);
        }
    }

    [Theory]
    [InlineData(Footprint.PopupOffer)]
    [InlineData(Footprint.PopupWelcomeBack)]
    [InlineData(Footprint.PopupYarnOffer)]
    public void An_offer_is_bought_once_and_tells_its_owner(string template)
    {
        Become(20, 5000);
        int told = 0;
        var offer = Sold("pack_emergency_drawer");
        var popup = Helpers.CreateInstance<BaseOfferPackPopupUI>(template)!;
        popup.Setup(offer, null, 25);
        // Counts when the popup has closed, not when the money is taken, so told reaches 1 only if
        // the offer also goes away afterwards.
        popup.onSuccessPurchase = () => popup.HideAndDestroy(() => told++);
        popup.Show();
        Play(0.8);

        var place = ScreenAreaOf(Nodes.Named("Buy")!).Center;
        TapAt(place);
        TapAt(place);
        Play(4);
        Assert.Equal((1, 5000 - offer.GetPriceWithExternalDiscount(25)), (told, Coins));
    }

    [Fact]
    public void A_yarn_offer_declines_by_itself_when_it_no_longer_holds()
    {
        var (holds, declined) = (true, 0);
        var popup = Helpers.CreateInstance<YarnOfferUI>(Footprint.PopupYarnOffer)!;
        popup.Setup(Sold("pack_pins"), UnbiasedTime.Now.AddHours(1), "offer", _ => holds, 0);
        popup.onDeclineClick = () => declined++;
        popup.Show();
        Play(3);
        Assert.Equal(0, declined);

        // The lambda captures the variable, so the popup sees the change at its next question. It
        // has three seconds to ask again and still has to decline exactly once.
        holds = false;
        Play(3);
        Assert.Equal(1, declined);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    public void After_any_taps_back_keys_and_restarts_every_balance_adds_up(int seed)
    {
        var chance = new RandomSource(seed);
        Outfitter.Adopt("cat_tabby");
        // Later on an errand pays for a bought hat.
        Become(23, 9000, gems: 100);
        // Saved by force, because a restart goes back to what is on the disk while the ledger
        // carries on.
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);

        // All abilities at once: their discounts count, and no garment opens one that brings a gift.
        Inventory.AddExtraFashionPower(100_000);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        var expected = Balances();
        int purchases = 0;
        // The first follows the pointer from cell to cell; the second is copied from it when the
        // shop reports a click, so later touches don't change which purchase is booked.
        Package? tapped = null, offered = null;
        GoIn();

        for (int step = 0; step < 260; step++)
        {
            int choice = chance.Range(0, 100);
            // Merely leaving the shop keeps the listeners, so they aren't added again here;
            // otherwise one purchase would be booked twice. After a restart GoIn has to add them
            // anew.
            if (!Shop.createdUI) GoIn(isNewGame: false);
            else if (choice < 2) RestartAndGoIn();
            else if (choice < 10) PressBack();
            else if (choice < 22)
            {
                // A short one is a tap.
                Note(Middle);
                Swipe(Middle, Middle with { Y = chance.Range(300, 1700) });
            }
            else TapAnything(twice: choice < 45);
            GameLoop.Step(chance.Range(0, 40));
            // Joins what is in either one and not in the other, so a failure lists just the
            // balances that differ.
            Assert.Empty(Balances().Except(expected).Union(expected.Except(Balances())));
        }

        RestartAndGoIn();
        Assert.Equal(expected, Balances());
        // A run that hardly bought anything would add up as well, so at least 5 purchases are
        // required.
        Assert.InRange(purchases, 5, int.MaxValue);
        Assert.All(expected.Values, static count => Assert.InRange(count, 0, int.MaxValue));

        // Sums the pieces that share a baseGUID and leaves out zeros, which Change removes from
        // the ledger too; without that, a balance used up would look like a difference.
        static SortedDictionary<string, int> Balances() => new(Inventory.AllInventoryItems
            .Where(static piece => piece.quantity != 0).GroupBy(static piece => piece.baseGUID)
            .ToDictionary(static kind => kind.Key, static kind => kind.Sum(static piece => piece.quantity)));

        void RestartAndGoIn()
        {
            Restart();
            GoIn();
        }

        void GoIn(bool isNewGame = true)
        {
            AwaitScreen(SceneName.Map);
            MapVisit.PassNews();
            // Opened just before the shop was left.
            if (Nodes.First<FpGuideUI>() is { } guide)
            {
                Tap(guide._closeButton!);
                StepUntil(() => !guide.IsAlive());
            }
            if (isNewGame)
            {
                Inventory.eventBus.onItemPurchase += Book;
                Shop.buyOnClick += () => offered = tapped;
            }
            Enter();
        }

        // What the player was promised: the package's things, for the price on the button.
        void Book(InventoryItem piece, int amount)
        {
            // The event comes once for each entry of a package. Booking the whole package at the
            // first entry and passing over the others counts a pack of two once.
            if (offered is not { } package || piece.baseGUID != package.entryData[0].itemGUID) return;

            purchases++;
            // Read from the button and not worked out, so the ledger holds the price that the
            // player saw. This needs the popup to be still there when the event comes.
            Change(Inventory.GetCurrencyItem(package.Price.type)!.baseGUID, -PriceOn(Nodes.Named("Buy")!));
            foreach (var entry in package.entryData) Change(entry.itemGUID, entry.quantity);
            if (package.itemType is ItemTag.ShopItem or ItemTag.CatItem)
                Assert.Equal(1, expected[package.entryData[0].itemGUID]);
        }

        void Change(string guid, int by)
        {
            if ((expected[guid] = expected.GetValueOrDefault(guid) + by) == 0) expected.Remove(guid);
        }

        void TapAnything(bool twice)
        {
            var buttons = Nodes.All<Button>().Select(static button => button.Node)
                .Where(static node => node.GetAbove<BottomPanelUI>() == null && CanTap(node)).ToList();
            var target = chance.Range(0, 2) == 0 ? buttons.Find(static node => node.Name == "Buy") : null;
            // Half the time Buy is preferred, if there is one. With no button at all the range is
            // still 0 to 1, the lookup gives null, and the tap goes to the middle.
            target ??= buttons.ElementAtOrDefault(chance.Range(0, Math.Max(1, buttons.Count)));
            var place = target == null ? Middle : ScreenAreaOf(target).Center;
            for (int tap = 0; tap < (twice ? 2 : 1); tap++)
            {
                // Comes before the tap, since the tap can set off buyOnClick, which copies the
                // noted package.
                Note(place);
                TapAt(place);
            }
        }

        void Note(Vector2 place)
        {
            // A touch away from the cells leaves the noted package as it is, so taps inside a
            // popup don't lose it.
            if (UIEvents.ElementAt(place)?.GetAbove<ShopCurrencyTemplateBase>() is { } cell) tapped = cell.Pack;
        }
    }
}
