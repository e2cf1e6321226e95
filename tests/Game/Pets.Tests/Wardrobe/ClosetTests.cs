/*
 * Plays the wardrobe as a player would: choosing, pulling, buying, scrolling and leaving, with a
 * few checks of the ordering and progress rules behind it. The constructor starts a game, skips to
 * the map and adopts a pet. A test gives garments or changes saved data, usually before Enter or
 * EnterHats builds the shelves, then acts and compares three things that must agree: the cells,
 * the clothes on the pet's view, and the belongings or character data. Changes that come while the
 * wardrobe is open are followed by Play, so that the screen can catch up.
 */
using Purlpaws.Tags;
using static Purlpaws.Tools.Dresser;
using Tab = Purlpaws.Wardrobe.WardrobeTabType;

namespace Purlpaws.Tests;

/// <summary>The wardrobe, played by the pointer.</summary>
public sealed class ClosetTests : GameTest
{
    const string Egg = "hat_egg_timer", Boat = "hat_paper_boat", Cabbage = "hat_cabbage_inspector";

    /// <summary>
    /// Kept so that tests can restart the game and see what was saved.
    /// </summary>
    readonly Stage stage;

    public ClosetTests()
    {
        stage = StartGame();
        stage.SkipToMap();
        Outfitter.Adopt("cat_red");
    }

    static Inventory Belongings => Core.Get<Inventory>()!;
    static Character Pet => Core.Get<Character>()!;
    static CharacterData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData.characterData;
    static CollectionUI Room => Nodes.First<CollectionUI>()!;
    /// <summary>
    /// Reads all holders of the open tab in shelf order and throws on one without data, so it suits
    /// tabs whose holders are all filled.
    /// </summary>
    static string[] Shelved => [.. Room.GetActiveTab()!.Views.Select(static cell => cell.Data!.Item.name)];
    /// <summary>
    /// Asks the pet's view, not the character data; a garment that is merely tried on shows up here
    /// as well.
    /// </summary>
    static string? HatOnPet => CatView.current!.GetCloth(CharacterSlotType.Head)?.Model?.name;
    static int Popups => Nodes.All<ClothItemUI>().Count;

    static WardrobeItemView Cell(string name) => Room.GetWardrobeItemViewByBaseGuid(Kind(name).guid)!.WardrobeView;

    static Vector2 PlaceOf(string name) => ScreenAreaOf(Cell(name).Node).Center;

    static PackagePrice PriceOf(string name) => Shopper.Sold(name).GetPrice(PriceContext.Shop);

    static void EnterHats(int coins = 0)
    {
        Enter(level: 25, coins);
        Open(Tab.Head);
    }

    [Fact]
    public void The_sign_over_the_fashion_power_opens_its_guide()
    {
        Enter(level: 25);
        Open(Tab.FashionPower);
        Tap("Sign");
        Play(1);
        Assert.Single(Nodes.All<FpGuideUI>());
    }

    [Fact]
    public void A_click_on_a_tip_closes_it_and_does_not_reach_the_sign_beneath()
    {
        Enter(level: 25);
        Open(Tab.FashionPower);
        // Takes the first card that the pointer can reach, since a tap on a covered or distant one
        // would test nothing.
        Tap(Nodes.All<PowerupUI>().First(static card => CanTap(card.Node)));
        Play(0.6);
        var (tip, sign) = (ScreenAreaOf(Nodes.First<TooltipUI>()!.panel.Node), ScreenAreaOf(Nodes.Named("Sign")!));
        // Halfway between the tip's top edge and the sign's bottom edge is a point where the two
        // overlap: edges at 300 and 200 give 250, which lies in both. A click there would reach
        // the sign if the tip let it through.
        TapAt(new(sign.Center.X, (tip.Top + sign.Bottom) / 2));
        Play(1);
        Assert.Equal((0, 0), (Nodes.All<TooltipUI>().Count, Nodes.All<FpGuideUI>().Count));
    }

    [Fact]
    public void A_tap_dresses_the_pet_another_hat_takes_its_place_and_a_second_tap_undresses()
    {
        Outfitter.Give(Egg);
        Outfitter.Give(Boat);
        EnterHats();

        Choose(Egg);
        Assert.Equal(Egg, HatOnPet);
        Choose(Boat);
        Assert.Equal(Boat, HatOnPet);
        // The mark has to move along with the hat, so both cells are checked and not just the new
        // one.
        Assert.Equal((false, true), (Cell(Egg)._selectionMark.Active, Cell(Boat)._selectionMark.Active));
        Choose(Boat);
        Assert.Equal((null, false), (HatOnPet, Cell(Boat)._selectionMark.Active));
    }

    [Fact]
    public void A_double_click_dresses_as_well()
    {
        Outfitter.Give(Boat);
        EnterHats();
        var place = PlaceOf(Boat);
        TapAt(place);
        // Two taps this close must count as one choice. Taken as two, the second would undress the
        // pet again, as a second Choose does.
        Play(0.2);
        TapAt(place);
        Play(1);
        Assert.Equal(Boat, HatOnPet);
    }

    [Fact]
    public void What_is_worn_is_on_the_pet_and_first_on_its_shelf_after_a_restart()
    {
        Outfitter.Give(Outfitter.Hat);
        Outfitter.Give(Egg);
        EnterHats();
        // Before anything is worn the egg timer leads. That Outfitter.Hat comes first after the
        // restart is thus the effect of wearing it.
        Assert.Equal([Egg, Outfitter.Hat, "hat_do_not_open", Boat, "hat_teapot_cosy", Cabbage], Shelved.Take(6));
        Choose(Outfitter.Hat);

        stage.Restart();
        stage.SkipToMap();
        MapVisit.PassNews();
        EnterHats();
        Assert.Equal((Outfitter.Hat, Outfitter.Hat), (HatOnPet, Shelved[0]));
    }

    [Fact]
    public void Prices_on_the_shelf_fall_as_soon_as_the_pet_can_lower_them()
    {
        EnterHats();
        Assert.Equal("100", Cell(Egg).price.discountText!.text);
        Belongings.AddExtraFashionPower(100_000);
        // The tab is not opened again, so the fall from 100 to 90 must reach the cells that are
        // already on the shelf.
        Play(1.5);
        Assert.Equal("90", Cell(Egg).price.discountText!.text);
    }

    [Fact]
    public void Lent_wings_leave_their_shelf_with_the_week()
    {
        Entrant.AwaitWeek();
        Outfitter.Give("wings");
        Outfitter.Give("accessory_daisy");
        // The wings are worn, not just owned, so that their leaving also has to clear the mark of
        // a worn garment.
        Pet.DressItem(Belongings.GetInventoryItemByBaseGUID(Kind("wings").guid)!);
        Enter(level: 25);
        Open(Tab.Accessory);
        Assert.Equal(["wings", "accessory_daisy"], Shelved[..2]);

        Entrant.AwaitEnd();
        Entrant.SkipTo(Entrant.Contest.NextFashionWeek!.Start.AddMinutes(1));
        Play(1);
        Assert.Equal("accessory_daisy", Room.GetActiveTab()!.Views[0].Data!.Item.name);
        // The daisy has moved up to the first place and must not take over the mark that the wings
        // had there.
        Assert.False(Cell("accessory_daisy")._selectionMark.Active);
        // Asks with a null check because a holder may be left without data once the shelf is
        // shorter.
        Assert.DoesNotContain(Room.GetActiveTab()!.Views, static cell => cell.Data?.Item.name == "wings");
    }

    [Fact]
    public void A_sign_that_the_contest_is_over_is_no_button()
    {
        // The scene is loaded directly with a return to the fashion hut, a context that Enter is
        // not asked for here; the widget under test is looked for in that setting.
        Core.Get<SceneManager>()!.LoadScene(
            SceneName.Wardrobe, new WardrobeSceneContext { returnScene = SceneName.FashionHut });
        AwaitScreen(SceneName.Wardrobe);
        Play(1);
        // The pointer only moves, without a press. One step lets the game work out what lies
        // beneath it.
        Input.FeedMove(ScreenAreaOf(Nodes.First<FashionHutConditionsMetWidgetUI>()!.Node).Center);
        GameLoop.Step();
        Assert.False(UIEvents.IsPointerOverControl);
    }

    [Fact]
    public void A_popup_sells_what_it_shows_also_when_the_contest_ends_meanwhile()
    {
        Entrant.AwaitWeek();
        EnterHats(coins: 5000);
        Choose(Cabbage);
        Tap("Buy");
        TapThroughCelebration();
        Play(1);

        Choose(Egg);
        // The contest ends between opening the popup and buying, so the popup is left with an
        // offer made under the earlier conditions.
        Entrant.AwaitEnd();
        Play(1);
        Tap("Buy");
        TapThroughCelebration();
        Play(1);
        Assert.Equal((1, Egg), (Belongings.GetInventoryItemByBaseGUID(Kind(Egg).guid)?.quantity, HatOnPet));
        // The hat bought last is worn and stands before the one bought during the contest.
        Assert.Equal([Egg, Cabbage], Shelved[..2]);
    }

    [Fact]
    public void Garments_that_change_places_keep_their_pictures_and_their_marks()
    {
        Outfitter.Give(Egg);
        Outfitter.Give(Boat);
        EnterHats();
        Assert.True(Cell(Boat)._newLabel.Active && Cell(Egg)._newLabel.Active);
        Choose(Egg);

        // Opening the tab again after the choice gives the cells a chance to take on other
        // garments. Order, picture, label and mark are then checked separately, because any one of
        // them could stay behind with the old garment.
        Open(Tab.Head);
        Assert.Equal([Egg, Boat], Shelved[..2]);
        Assert.Equal((Egg, Boat), (Cell(Egg).View?.Model?.name, Cell(Boat).View?.Model?.name));
        // Both hats were labelled new above; choosing the egg timer takes the label from it and
        // leaves the boat's alone.
        Assert.Equal((false, true), (Cell(Egg)._newLabel.Active, Cell(Boat)._newLabel.Active));
        Assert.Equal((true, false), (Cell(Egg)._selectionMark.Active, Cell(Boat)._selectionMark.Active));
    }

    [Fact]
    public void A_cell_shows_one_state_and_one_foot_and_its_i_to_the_pointer()
    {
        Outfitter.Give(Outfitter.Hat);
        Outfitter.Give(Egg);
        Belongings.CreateNewInventoryItem(Kind("hat_teapot_cosy"));
        EnterHats();
        Choose(Egg);
        Pet.AddItemToEquip(Kind(Egg).guid);
        Open(Tab.Head);

        foreach (var cell in Room.GetActiveTab()!.Views.Take(6).Select(static holder => holder.WardrobeView))
        {
            Assert.False(cell._selectionMark.Active && cell._newLabel.Active);
            // The feet are the active children beside and including the price. A worn hat shows
            // none of them, any other hat exactly one.
            Node[] feet = [.. cell.price.Node.Parent!.Children.Where(static foot => foot.Active)];
            Assert.Equal(cell.Data.Item.name == Egg ? 0 : 1, feet.Length);
        }
        Input.FeedMove(PlaceOf(Egg));
        Play(0.5);
        // The info image is full under the pointer and half transparent elsewhere.
        Assert.Equal((1, 0.5f), (Cell(Egg)._infoImage.Alpha, Cell(Boat)._infoImage.Alpha));
    }

    /// <summary>
    /// The first pull is long and sideways and dresses. The second goes the same way but is too
    /// short, and the third is long enough but runs along the other axis, so neither dresses.
    /// </summary>
    [Theory]
    [InlineData(-600, 0, true)]
    [InlineData(-300, 0, false)]
    [InlineData(0, -600, false)]
    public void Only_a_long_pull_to_the_side_dresses(float x, float y, bool dresses)
    {
        Outfitter.Give(Egg);
        EnterHats();
        Swipe(PlaceOf(Egg), PlaceOf(Egg) + new Vector2(x, y), frames: 12);
        Play(0.5);
        Assert.Equal(dresses ? Egg : null, HatOnPet);
    }

    /// <summary>
    /// The cell says "Level 18" in all three cases, since reaching the level does not by itself
    /// bring the pattern. At 17 the click opens no popup, hence null; from 18 on the popup opens
    /// and names the level.
    /// </summary>
    [Theory]
    [InlineData(17, null)]
    [InlineData(18, "Its pattern waits at level 18.")]
    [InlineData(40, "Its pattern waits at level 18.")]
    public void A_garment_without_its_pattern_says_what_brings_it(int level, string? inPopup)
    {
        Enter(level);
        Open(Tab.Head);
        var cosy = Cell("hat_teapot_cosy");
        Assert.Equal((true, "Level 18"), (cosy.restrictionHolder.ActiveInHierarchy, cosy.restrictionText.text));
        // Clicked directly instead of through the pointer, so it does not matter where the cell
        // lies in the list.
        cosy.itemButton.Click();
        Play(1);
        Assert.Equal(inPopup, Nodes.First<ClothItemUI>()?._origin.text);
    }

    [Fact]
    public void A_locked_hat_only_sways_its_level_and_a_pattern_cannot_be_pulled_on()
    {
        // Creates the hat's entry without a finished garment, which is what makes it a pattern
        // here; Outfitter.Give would make it wearable.
        Belongings.CreateNewInventoryItem(Kind(Outfitter.Hat));
        Enter(level: 13);
        Open(Tab.Head);
        Tap(Boat);
        // Checked shortly after the tap, while the sign is still swaying; later it could have come
        // to rest at zero.
        Play(0.1);
        Assert.NotEqual(0, Cell(Boat).restrictionHolder.LocalRotation);
        Swipe(PlaceOf(Outfitter.Hat), PlaceOf(Outfitter.Hat) - new Vector2(600, 0));
        Play(0.5);
        Assert.Equal((0, null, "Level 14"), (Popups, HatOnPet, Cell(Boat).restrictionText.text));
        Assert.Equal(Egg, Wardrobe.GetCheapestItem(CharacterSlotType.Head)?.name);
        Outfitter.Give(Egg);
        // At level 13 the boat is still locked until 14, so once the egg timer is owned no hat
        // remains to be bought and the answer is null.
        Assert.Null(Wardrobe.GetCheapestItem(CharacterSlotType.Head));
    }

    [Fact]
    public void The_wheel_and_a_drag_climb_the_track_and_build_its_grades_once()
    {
        Enter(level: 7);
        int first = Nodes.All<FashionPowerGrade>().Count;
        var middle = ScreenAreaOf(Room._fashionPowerTab.Node).Center;
        Swipe(middle, middle - new Vector2(0, 500), frames: 30);
        Play(2);
        int dragged = Nodes.All<FashionPowerGrade>().Count;
        // Up, far down and up again passes the same grades several times. If coming back built
        // them anew, their unlock values would repeat and Assert.Distinct would fail.
        foreach (float notches in (float[])[8, -20, 8])
        {
            Input.FeedWheel(new Vector2(0, notches));
            Play(1);
        }
        int[] values = [.. Nodes.All<FashionPowerGrade>().Select(static grade => grade.UnlockValue)];
        // Grades are built as the track is climbed, so there must be more after the drag and more
        // again after the wheel. Equal counts would mean that all were built at once or that a
        // movement did nothing.
        Assert.True(first < dragged && dragged < values.Length, $"{first}, {dragged}, {values.Length}");
        Assert.Distinct(values);
    }

    [Fact]
    public void A_grade_that_has_yet_to_appear_leaves_no_blank_plates_on_the_track()
    {
        Enter(level: 7);
        Open(Tab.Head);
        Tap("Tab FashionPower");
        // No Play stands between the tap and this check, as it is about the plates before their
        // grades have appeared.
        Assert.All(Plates(), static plate => Assert.Equal(0, plate.Alpha));
        Play(2);
        Assert.All(Plates(), static plate => Assert.Equal(1, plate.Alpha));

        static List<Image> Plates() =>
            Room._fashionPowerTab.Node.GetAllBelow<Image>().FindAll(static picture => picture.Node.Name == "Plate");
    }

    [Fact]
    public void Stars_on_the_ribbon_come_as_softly_as_they_go()
    {
        var stars = SpriteAlphaTransition.AddTo(Kit.NewScreen("Ribbon"));
        stars.Animate();
        for (int frame = 0; frame < 300; frame++)
        {
            // The values are copied into an array before the step; a lazy query would read the
            // alphas after it and compare them with themselves.
            float[] before = [.. stars.Images.Select(static layer => layer.Alpha)];
            GameLoop.Step();
            // No layer may change by more than 0.05 in one step, so a star that jumps in or out at
            // any point of the 300 steps fails.
            Assert.All(stars.Images.Zip(before), static layer => Assert.Equal(layer.Second, layer.First.Alpha, 0.05f));
        }
    }

    /// <summary>
    /// The whole part counts the grades reached, the fraction is the way to the next. A score of 20
    /// has passed 10 and is halfway from 10 to 30, which gives 1.5; exactly 30 gives 2. Above the
    /// last grade it stays at the number of grades, so 99 gives 3.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(20, 1.5)]
    [InlineData(30, 2)]
    [InlineData(99, 3)]
    public void The_ribbon_stands_between_its_grades(int score, float grades) =>
        Assert.Equal(grades, FashionPowerGrade.GetProgress(score, [10, 30, 60]));

    [Fact]
    public void A_double_tap_buys_once_at_the_price_on_the_shelf_and_the_pet_comes_back_in_the_hat()
    {
        EnterHats(coins: 1000);
        // Remembered because the celebration moves the pet, which must be back in the same place
        // afterwards.
        var seat = CatView.current!.Node.Position;
        var price = PriceOf(Cabbage);
        // Without a discount the full and the lowered price would be equal, and the checks below
        // could not tell which was charged.
        Assert.True(price.DiscountAmount > 0);
        Assert.Equal(price.PriceWithDiscountStr, Cell(Cabbage).price.discountText!.text);
        var hat = PlaceOf(Cabbage);
        TapAt(hat);
        TapAt(hat);
        Play(1);
        Assert.Equal(1, Popups);

        var buy = ScreenAreaOf(Nodes.Named("Buy")!).Center;
        TapAt(buy);
        TapAt(buy);
        // The back key and "Later" follow at once on the two buying taps. They must neither undo
        // the purchase nor keep the celebration from running to its end.
        PressBack();
        Tap("Later");
        TapThroughCelebration();

        int power = Kind(Cabbage).FashionPower;
        // A second purchase would show in the coins and in the power, which is compared with that
        // of a single hat.
        Assert.Equal((1000 - (int)price.PriceWithDiscount, power, 0),
            (Belongings.CoinsItem.quantity, Belongings.FashionPowerAmount, Popups));
        Assert.Equal((Cabbage, seat), (HatOnPet, CatView.current.Node.Position));
        Assert.Equal(1, CatView.current.catSpineView!.anim.Alpha);
        Assert.Equal($"{power}", Assert.Single(Nodes.All<CoinView>())._fashionPowerCount.text);
        Assert.True(Cell(Cabbage)._selectionMark.Active);
        // Choosing the hat again takes it off, which shows that it was really worn and not just
        // left on the view by the celebration.
        Choose(Cabbage);
        Assert.Null(HatOnPet);
        Tap("Tab play");
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void The_deal_of_the_day_holds_in_the_wardrobe_too()
    {
        EnterHats();
        Core.Get<ProfileAssistant>()!.userProfile.persistedData.commonData.dailyShopItemsData = new(
            [new() { packageGuid = Shopper.Sold(Cabbage).packageGUID, discount = 30 }], UnbiasedTime.Now.AddHours(1),
            moreAvailable: false);
        // The deal was written to the saved data after the shelf was built, so the cell has to be
        // told to read its price again.
        Cell(Cabbage).UpdateVisual();
        var price = PriceOf(Cabbage);
        Assert.Equal((30, price.PriceWithDiscountStr), (price.DiscountAmount, Cell(Cabbage).price.discountText!.text));
    }

    [Fact]
    public void What_the_shop_has_drawn_is_open_in_the_wardrobe_until_midnight_also_far_above_the_level()
    {
        const string pan = "hat_saucepan";
        var deals = Configuration.DailyShopConfig!;
        // With a single item in the pool, the draw can yield nothing but the saucepan.
        deals.items = [new() { packageGuid = Shopper.Sold(pan).guid }];
        Enter(level: 47);
        Open(Tab.Head);
        AssertLocked(true);

        CommonDataExtensions.GetOrDrawDeals();
        AssertLocked(false);
        // The discount of the first slot belongs to the drawn item, so the expected price is
        // derived from it instead of being written down.
        int price = Shopper.Sold(pan).GetPriceWithExternalDiscount(deals.shopSlots[0].discount);
        Assert.Equal($"{price}", Cell(pan).price.discountText!.text);

        // Moves the clock by just what is left of the day: at 22:00 that is two hours. At midnight
        // the offer lapses and the lock returns.
        MoveClock(UnbiasedTime.Now.Date.AddDays(1) - UnbiasedTime.Now);
        AssertLocked(true);

        static void AssertLocked(bool isLocked)
        {
            Play(2);
            // The cell is looked up and scrolled to each time, because the pan may stand elsewhere
            // on the shelf once its lock has changed.
            ScrollTo(Cell(pan).Node);
            Play(1);
            Assert.Equal(isLocked, Cell(pan).restrictionHolder.Active);
        }
    }

    [Fact]
    public void A_hat_that_an_event_sells_is_only_looked_at_in_the_wardrobe()
    {
        Enter(level: 40);
        Open(Tab.Head);
        Core.Get<SceneManager>()!.GetScene<Wardrobe>()!.ShowItemPopup(Cell("hat_frog"));
        Play(1);
        // Intersect keeps those of the popup's buttons that are in the list, so other buttons do
        // not matter. That "Lovely" alone remains means that there is no way to buy, knit or find
        // the hat here.
        Assert.Equal(["Lovely"], Nodes.First<ClothItemUI>()!.Node.GetAllBelow<Button>()
            .Select(static button => button.Node.Name).Intersect(["Later", "Lovely", "Find", "Knit", "Buy"]));
    }

    [Fact]
    public void An_achievement_that_is_due_is_shown_after_the_celebration()
    {
        EnterHats(coins: (int)PriceOf(Boat).PriceWithDiscount);
        AchievementManager.Saved!.consumedAchievements.Clear();
        // Completed before the purchase, so the achievement is already due while the celebration
        // runs and has to wait for its end.
        Core.Get<QuestDB>()!.All.First(static quest => quest.questType == QuestType.AchievementPart).ForceComplete();
        Choose(Boat);
        Tap("Buy");
        TapThroughCelebration();
        Play(1);
        Assert.NotNull(Nodes.First<AchievementPopupUI>());
    }

    [Fact]
    public void Yarn_that_comes_while_the_wardrobe_is_open_is_counted_on_its_shelf()
    {
        Enter(level: 25);
        Open(Tab.Coils);
        var coil = Nodes.First<UiBaseCoil>()!;
        // Four are added to a coil that starts without yarn, past the shelf itself, which must
        // notice the change in the belongings.
        Belongings.IncCount(Belongings.GetCoil(coil.KnittingColor)!, 4);
        Play(1);
        Assert.Equal("4", coil.countValue.text);
    }

    [Fact]
    public void A_game_that_ends_in_the_celebration_keeps_the_hat_and_its_power()
    {
        EnterHats(coins: (int)PriceOf(Boat).PriceWithDiscount);
        Choose(Boat);
        Tap("Buy");
        // Restarted right after buying, without tapping through the celebration. Coins, hat and
        // power must therefore have been saved by then and not at the celebration's end.
        stage.Restart();
        stage.SkipToMap();
        Assert.Equal((0, Kind(Boat).FashionPower), (Belongings.CoinsItem.quantity, Belongings.FashionPowerAmount));
        Assert.True(Inventory.AlreadyContains(Kind(Boat).guid));
    }

    [Fact]
    public void Short_of_coins_the_back_key_closes_the_guide_then_the_popup_then_the_wardrobe()
    {
        // One coin less than the price, so that "Buy" leads to the guide instead of a purchase.
        int coins = (int)PriceOf(Boat).PriceWithDiscount - 1;
        EnterHats(coins);
        Choose(Boat);
        Choose("Buy");
        Assert.NotNull(Nodes.First<CurrencyGuideUI>());

        PressBack();
        Play(1);
        Assert.Equal((null, 1), (Nodes.First<CurrencyGuideUI>(), Popups));
        PressBack();
        Play(1);
        Assert.Equal((0, coins), (Popups, Belongings.CoinsItem.quantity));
        // With both popups closed, the coin display has to be back on the ordinary layer.
        Assert.Equal(DrawLayers.UI, CoinView.Current!.canvas.SortingLayer);
        PressBack();
        AwaitScreen(SceneName.Map);
        Assert.False(Core.Exists<CatView>());
    }

    [Fact]
    public void A_quest_opens_its_tab_but_the_tutorial_holds_the_player_there()
    {
        Outfitter.Give(Egg);
        Play(0.5);
        Core.Get<UIBottomPanelManager>()!.ForceWardrobe(Tab.Head, QuestTargetType.BuyHat);
        AwaitScreen(SceneName.Wardrobe);
        Core.Get<SceneManager>()!.GetScene<Wardrobe>()!.SetupForTutorial(true);
        Play(1);
        // The tutorial must make this attempt fail. The egg timer can be chosen next because the
        // head tab is still the open one.
        Open(Tab.Neck);
        Choose(Egg);
        Assert.Equal(Egg, HatOnPet);
    }

    [Fact]
    public void A_running_knitting_opens_its_tab_and_turns_ready_on_the_shelf()
    {
        // Written straight into the saved data before entering, and tied to the scarf by its
        // reference GUID.
        Saved.timeKnittingItems.Add(new()
        {
            itemRefGuid = Outfitter.Give(Outfitter.Scarf).referenceGUID,
            finishKnitTime = UnbiasedTime.Now.AddMinutes(3),
        });
        Enter(level: 25);
        var cell = Cell(Outfitter.Scarf);
        // No tab is opened by the test. That the timer is active through its whole hierarchy shows
        // that the wardrobe has opened the scarf's tab by itself.
        Assert.Equal((true, false), (cell._timer.Node.ActiveInHierarchy, cell._completeButton.Node.Active));
        MoveClock(TimeSpan.FromMinutes(4));
        Play(1);
        Assert.Equal((false, true), (cell._timer.Node.Active, cell._completeButton.Node.Active));
    }

    /// <summary>
    /// In the first two cases the garment is worn beforehand and must still be worn afterwards. In
    /// the third it is only tried on: the view shows it after the sequence, but the character data
    /// must not.
    /// </summary>
    [Theory]
    [InlineData(Outfitter.Glasses, true, false, true)]
    [InlineData(Egg, true, false, true)]
    [InlineData(Egg, false, true, false)]
    public void The_celebration_undresses_nobody_and_saves_no_try(string name, bool wasWorn, bool fake, bool isWorn)
    {
        var piece = Outfitter.Give(name);
        Enter(level: 25);
        if (wasWorn) Pet.DressItem(piece);
        var context = new SequenceContext(Picture(name)) { fakeWear = fake, coinView = CoinView.Current };
        var sequence = UiDressingCatSequenceController.Create();
        sequence.StartRoutine(sequence.PlaySequence(context));
        Play(3);
        Assert.Equal(name, CatView.current!.GetCloth(piece.item!.charSlotType)?.Model?.name);
        Assert.Equal(isWorn, Pet.IsItemDressedByItemGUID(piece.baseGUID));
    }

    [Fact]
    public void Twenty_locked_garments_of_a_kind_are_shown_and_pins_only_on_their_own_tab()
    {
        List<WardrobeItemData> entries =
        [
            .. Many(ItemTag.ShopItem, isOpen: false), .. Many(ItemTag.Accessory, isOpen: false),
            .. Many(ItemTag.ShopItem, isOpen: true), .. Many(ItemTag.ShopItem, isOpen: true, ClothTags.Pin),
        ];
        // Of the 25 locked entries of each tag 20 are kept, while the 25 open ones all stay. The
        // 25 pins are left out here and appear on their own tab, giving 65 of the 100 entries.
        Assert.Equal(20 + 20 + 25, WardrobeTab.GetOrderedItems(Tab.Accessory, entries).Count);
        Assert.Equal(25, WardrobeTab.GetOrderedItems(Tab.Pins, entries).Count);

        // Repeat yields the same object 25 times, so the ordering under test must count entries
        // and not distinct items. The high minimum level is what makes an entry locked.
        static IEnumerable<WardrobeItemData> Many(ItemTag tag, bool isOpen, long styles = 0) => Enumerable.Repeat(
            new WardrobeItemData
            {
                Item = new Item
                {
                    itemTag = tag,
                    charSlotType = CharacterSlotType.Accessory,
                    longClothTag = styles,
                    minLevel = new ConfigInt("", isOpen ? 0 : 99),
                },
            }, 25);
    }
}
