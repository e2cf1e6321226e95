/*
 * Plays the home screen of the started game as a player would, and checks the pet, the save and
 * the popups behind it. The constructor brings the game to the map; most tests then go home with
 * MoveIn, press buttons by name, pick carousel items by index and let game time pass with Play or
 * StepUntil. Results are read from the model (Pet, Saved, the inventory) as well as from the view,
 * because the two have to agree. Waits are part of a test's meaning: a tap with no Play after it
 * acts while the screen is still moving.
 */
using static Purlpaws.Tools.HomeVisit;

namespace Purlpaws.Tests.App;

public class HomeTests : GameTest
{
    /// <summary>
    /// Looked up anew on each access, so a test does not hold on to an instance from before a scene
    /// change.
    /// </summary>
    static Character Pet => Core.Get<Character>()!;
    /// <summary>
    /// This is the live object of the profile: tests also write to it to prepare a saved state.
    /// </summary>
    static CharacterData Saved => Pet.userProfile!.persistedData.characterData;
    static UIManager Popups => Core.Get<UIManager>()!;

    /// <summary>
    /// xUnit builds a new instance for each test and each row of data, so each begins with its own
    /// start of the game.
    /// </summary>
    public HomeTests() => StartGame().SkipToMap();

    [Fact]
    public void Another_pet_comes_with_its_own_name_and_is_dressed_when_the_panel_closes()
    {
        MoveIn("cat_black");
        // Counted before the change of pet, so that a piece of clothing lost or put on twice shows
        // as a difference at the end.
        int worn = Pet.charEquippedViews.Count;
        Press("Edit");
        // With the black cat owned, index 1 is that cat and index 0 the tabby, so this goes away
        // from the black cat and back to it.
        Pick(1, 0, 1);
        // Popups are held back while the panel is open; Apply has to release them, which the last
        // assertion checks.
        Assert.False(Popups.CanShowPopup);
        Press("Apply");

        Assert.Equal("cat_black", Pet.CurrentPet!.item!.name);
        Assert.Equal(Pet.CurrentCatGuid, CatView.current!.currentCatModelGuid);
        Assert.Equal(Pet.CurrentPet.item.localizedName.value, View.catName.text);
        Assert.Equal(worn, Pet.charEquippedViews.Count);
        Assert.True(Popups.CanShowPopup);
    }

    [Fact]
    public void What_greets_the_player_at_home_waits_until_the_curtain_has_gone()
    {
        // Null means that no popup has come yet, which keeps "none" apart from "came too early".
        bool? isCurtainGone = null;
        MapVisit.ArriveAt(30);
        Quester.Dailies[0].ForceComplete();
        // The ??= keeps the answer of the first popup, so a later one cannot cover up one that
        // came too early. The handler is set before MoveIn so that it misses none on the way.
        Quester.Screens.onPopupCreated += () => isCurtainGone ??= Core.Get<SceneManager>()!.IsSceneFullyLoaded;
        MoveIn();
        StepUntil(() => isCurtainGone != null);
        Assert.True(isCurtainGone);
    }

    [Fact]
    public void The_art_of_the_pet_s_own_paw_is_sent_for_before_it_opens_the_curtain()
    {
        Outfitter.Adopt("cat_red");
        Art.Folder = Art.Folder;
        MapVisit.EnterMap();
        // The whole filtered list is compared, so the paw of another pet, or the same one loaded
        // twice, fails as well.
        Assert.Equal(["pets/paprika/reach_arm"],
            Art.Loaded.Select(static art => art.Name).Where(static name => name.EndsWith("/reach_arm")));
    }

    [Fact]
    public void After_a_pet_that_cannot_be_shown_another_one_can_be_picked()
    {
        MoveIn("cat_black");
        Press("Edit");
        var items = Core.Get<ItemDB>()!;
        var black = items.ItemsContainers.Single(static pet => pet.ItemName == "cat_black").ItemData;
        // The pet stays in the list, but its view now points to nothing, so it can be picked and
        // not shown.
        black.item.viewGuid = "lost";
        items.Add(black);
        // Unloading follows the change, so that the pick has to fetch the asset again and meets
        // the lost view.
        items.ForceUnloadAsset(black.item.guid);
        Pick(1);
        // Leaves time for the load to fail before the next pick, which must not stay blocked by
        // it.
        Play(3);
        Pick(0);
        Assert.Equal("cat_tabby", Pet.CurrentPet!.item!.name);
    }

    /// <summary>
    /// Only plain letters and digits stay. Of "Tom &lt;b&gt;{0}é2" the space, the brackets, the
    /// braces and the é are dropped, which leaves T, o, m, b, 0 and 2. Cancel leaves the pet its
    /// name Bramble.
    /// </summary>
    [Theory]
    [InlineData("Tom <b>{0}é2", "Confirm", "Tomb02")]
    [InlineData("Tom", "Apply", "Tom")]
    [InlineData("Tom", "Cancel", "Bramble")]
    [InlineData("", "Confirm", "Bramble")]
    public void A_name_is_letters_and_digits(string typed, string button, string name)
    {
        MoveIn();
        Press("Edit", "Field/Edit");
        // Emptied first, so that the result depends on the typed text alone.
        View.NameField.SetInputFieldText("");
        Input.FeedText(typed);
        Play(0.1);
        Press(button);
        // Confirm and Cancel end only the typing, and the panel still needs its Apply. In the row
        // with Apply that one press has to do both.
        if (button != "Apply") Press("Apply");

        Assert.Equal(name, Pet.GetCatName(Pet.CurrentPet!));
        Assert.Equal(name, View.catName.text);
    }

    [Fact]
    public void The_back_key_ends_the_typing_of_a_name_and_keeps_the_old_one()
    {
        MoveIn();
        string before = Pet.GetCatName(Pet.CurrentPet!);
        Press("Edit", "Field/Edit");
        Input.FeedText("Zorro");
        Play(0.1);
        PressBack();
        Play(0.5);
        // The first press of the back key ended the typing and left the panel open; the second one
        // leaves the panel.
        Assert.True(CanTap(Nodes.Named("Apply")!));
        PressBack();
        Play(1);
        // Saved and shown name are compared together, since one could be put back without the
        // other.
        Assert.Equal((before, before), (Pet.GetCatName(Pet.CurrentPet!), View.catName.text));
    }

    [Fact]
    public void The_back_key_accepts_the_name_of_a_pet_that_has_been_bought()
    {
        MoveIn();
        Press("Edit");
        var inventory = Core.Get<Inventory>()!;
        // Without enough coins, Buy would bring up the currency popup and not the dialog for the
        // name.
        inventory.IncCount(inventory.CoinsItem, 15000);
        Pick(1);
        Press("Buttons/Buy");
        StepUntil(static () => Nodes.First<ShopChangeCatNameUI>() != null, seconds: 5);
        Play(1);
        // The pet is already paid for here, so going back has to count as consent to the offered
        // name and not as a cancelled purchase.
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<ShopChangeCatNameUI>());
        // Still being on the home screen shows that the back key closed the dialog and nothing
        // more.
        Assert.Equal((SceneName.Cat, "cat_brit"), (Front.ScreenName, Pet.CurrentPet!.item!.name));
    }

    [Fact]
    public void An_offer_that_opens_as_the_home_is_left_can_be_closed_on_the_map()
    {
        MoveIn();
        Press("Edit");
        Tap(Nodes.First<ThumbCarousel>()!.Node.GetAllBelow<CarouselItemView>()[1]);
        // Follows the tap with no time between them, so the offer opens while the home is already
        // being left.
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        AwaitScreen(SceneName.Map);
        Play(1);
        Assert.NotNull(Nodes.First<SpecialPackPopupUI>());

        PressBack();
        Play(1);
        Assert.Null(Nodes.First<SpecialPackPopupUI>());
    }

    [Fact]
    public void A_pet_is_bought_only_with_the_money_and_then_moves_in_under_its_new_name()
    {
        MoveIn();
        Press("Edit");
        Pick(1);
        Press("Buttons/Buy");
        Assert.True(Popups.showsCurrencyPopup);
        Back();
        Back();
        // The brit was only looked at, so without a purchase the tabby has to be the current pet
        // again.
        Assert.Equal("cat_tabby", Pet.CurrentPet!.item!.name);
        Assert.Null(CoinView.Current);

        var inventory = Core.Get<Inventory>()!;
        // Added to coins that did not suffice a moment ago, the price makes the same purchase
        // possible.
        inventory.IncCount(inventory.CoinsItem, Shopper.PriceOf("cat_brit"));
        // The panel is still open after the two steps back, so no new press of Edit is needed.
        Pick(1);
        Press("Buttons/Buy");
        StepUntil(static () => Nodes.First<ShopChangeCatNameUI>() != null, seconds: 5);
        Play(0.5);
        // The second press of a double click comes when the field has risen.
        var name = ScreenAreaOf(Nodes.First<ShopChangeCatNameUI>()!.InputTextUI.inputField.Node).Center;
        // Both taps go to the centre measured once, before the field moves.
        TapAt(name);
        Play(0.2);
        TapAt(name);
        Play(0.5);
        // Nothing clears the field by hand, yet the name checked below is the typed text alone, so
        // the old name must give way to the typing.
        Input.FeedText("PuddingII");
        Play(0.1);
        Tap("Confirm");
        Play(0.8);
        Press("Apply");

        Assert.Equal("cat_brit", Pet.CurrentPet!.item!.name);
        Assert.Equal("PuddingII", View.catName.text);
        Assert.Equal(Pet.CurrentCatGuid, CatView.current!.currentCatModelGuid);
        // The tabby from the start and the brit that was bought.
        Assert.Equal(2, MainMenu.GetSelectableCats().Count(static pet => pet.InInventory));
    }

    [Fact]
    public void The_deal_of_the_day_holds_for_a_pet_at_home_too()
    {
        MoveIn();
        var brit = Shopper.Sold("cat_brit");
        Shopper.Deal(30, brit);
        var inventory = Core.Get<Inventory>()!;
        inventory.IncCount(inventory.CoinsItem, Shopper.PriceOf("cat_brit"));
        // Read after the gift of coins, so that the difference at the end is the price paid and
        // nothing else.
        int before = inventory.CoinsItem.quantity;
        Press("Edit");
        Pick(1);
        Press("Buttons/Buy");
        Assert.Equal(brit.GetPriceWithExternalDiscount(30), before - inventory.CoinsItem.quantity);
    }

    [Fact]
    public void A_locked_place_tells_the_way_to_it_and_is_not_chosen()
    {
        MoveIn();
        Press("Edit", "Places");
        Pick(1);

        var tooltip = Nodes.First<TooltipUI>()!;
        // Where the party's board stands, not where its first pattern is won.
        Assert.Contains("level 40", tooltip.Part<TextProxy>("Text").text);
        // The offset from the place to the arrow: an X of 0 means that the arrow points at the
        // middle of the place.
        var before = FromPlaceToTip();
        Assert.Equal(0, before.X, tolerance: 1);
        Assert.Equal("0_Home", View.ShownLocation);

        // A change of window moves the places, and the tip has to move along, so the offset may
        // differ by no more than 1. Two frames let the layout settle.
        Screen.SetWindow(540, 960);
        GameLoop.Step(2);
        Assert.Equal(0, Vector2.Distance(before, FromPlaceToTip()), tolerance: 1);

        // Measures both nodes at the moment of the call, which is why the same function serves
        // before and after the change of window.
        Vector2 FromPlaceToTip() =>
            ScreenAreaOf(tooltip._pointingArrow).Center - ScreenAreaOf(Nodes.Named("item_001")!).Center;
    }

    [Fact]
    public void From_one_locked_place_to_the_next_it_takes_one_click_and_the_back_key_takes_the_tip_alone()
    {
        MoveIn();
        Press("Edit", "Places");
        // A double click shows it as well.
        Tap(Nodes.Named("item_001")!);
        Pick(1);
        string first = Tip();
        // The first tip is still open here: one click has to close it and open the next.
        Pick(2);
        Assert.NotEqual(first, Tip());

        // Takes only the tip away; the taps that follow still find the places and the tabs of the
        // panel.
        PressBack();
        Play(0.5);
        Assert.Null(Nodes.First<TooltipUI>());
        Tap(Nodes.Named("item_001")!);
        Play(0.2);
        // The tip belongs to the list of places, so changing to the pets has to close it.
        Tap("Pets");
        Play(0.5);
        Assert.Null(Nodes.First<TooltipUI>());

        // Assert.Single fails when two tips are open at once, so reading the text also checks that
        // the old one has gone.
        static string Tip() => Assert.Single(Nodes.All<TooltipUI>()).Part<TextProxy>("Text").text;
    }

    /// <summary>
    /// 719 by 960 is one pixel narrower than 3:4 and 720 by 960 is exactly 3:4, so the rows cover
    /// both sides of that ratio.
    /// </summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(719, 960)]
    [InlineData(720, 960)]
    public void The_room_is_drawn_to_the_pet_s_size_in_every_window(int width, int height)
    {
        Screen.SetWindow(width, height);
        MoveIn();
        // A world scale includes the scales of the parents, so One means that nothing above the
        // room stretches it. Assert.Single also makes sure that only one room is there.
        Assert.Equal(Vector2.One, Assert.Single(View.parentForLocation.Children).WorldScale);
    }

    [Fact]
    public void The_chosen_place_is_there_on_the_next_visit_and_a_visit_leaves_nothing_held()
    {
        MoveIn(Laundry);
        Assert.Equal(Laundry, View.ShownLocation);
        Press("Edit", "Places");
        Pick(0);
        Back();
        // The choice is saved twice, as an index and as a name; the two have to name the same
        // place.
        Assert.Equal((0, "0_Home"), (Saved.currentlocationLevel, Saved.currentLocationName));
        Back();
        AwaitScreen(SceneName.Map);
        Assert.False(Core.Exists<MainMenu>());
        // Art of the homes that is still held after leaving would pile up from visit to visit.
        Assert.DoesNotContain(Assets.Held, static key => key.StartsWith("homes/", StringComparison.Ordinal));

        Play(1);
        GoHome();
        Assert.Equal("0_Home", View.ShownLocation);
    }

    /// <summary>
    /// In the first row index 0 stands for 0_Home, yet the saved name wins. In the last row neither
    /// index 5 nor the unknown name leads to a place, and 0_Home is the fallback.
    /// </summary>
    [Theory]
    [InlineData(0, Laundry, Laundry)]
    [InlineData(1, "", Laundry)]
    [InlineData(5, "home_gone", "0_Home")]
    public void A_saved_place_is_found_by_its_name_first(int index, string name, string place)
    {
        Outfitter.Give(Laundry);
        (Saved.currentlocationLevel, Saved.currentLocationName) = (index, name);
        Assert.Equal(place, MainMenu.GetCurrentLocationName());
    }

    [Fact]
    public void Of_two_places_that_load_the_last_asked_for_is_shown()
    {
        MoveIn();
        // Both requests are made in the same frame. Whichever load ends last, the later request
        // decides, so a late first load must not replace the room.
        View.SetCurrentLocation(Laundry);
        View.SetCurrentLocation("0_Home");
        Play(1);
        Assert.Equal("0_Home", View.ShownLocation);
    }

    [Theory]
    [InlineData("Edit")]
    [InlineData("Photo")]
    public void Being_sent_away_from_a_panel_gives_popups_and_the_bar_back(string button)
    {
        MoveIn();
        Press(button);
        // Leaves without closing the panel, so what the panel took away has to be given back by
        // the change of scene.
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map, null);
        AwaitScreen(SceneName.Map);
        Play(1);

        Assert.True(Popups.CanShowPopup);
        Assert.True(CanTap(Nodes.Named("Tab home")!));
    }

    [Fact]
    public void A_toy_is_used_up_and_pays_each_time_and_the_drawer_waits_for_the_pet()
    {
        var inventory = Core.Get<Inventory>()!;
        inventory.IncToy(ToysType.Comb, 2);
        MoveIn();
        // The reward is read from the quest data, so the test holds when the amount there changes.
        int coins = inventory.CoinsItem.quantity, gift = QuestStage.Named("toy_comb").GetItemRewards()[0].Quantity;
        Press("Toys", "Rattle");
        var drawer = Nodes.First<ToyStorageUI>()!;
        // Only combs were handed out, so pressing Rattle must not set the drawer to work.
        Assert.False(drawer.isBusy);

        for (int left = 1; left >= 0; left--)
        {
            Tap("Comb");
            // A second click and the back key both come while the comb is in use: neither may
            // spend another comb or close the drawer.
            drawer.slots[ToysType.Comb].btnClick.Click();
            PressBack();
            Assert.Equal(left, ToyStorageController.CountOf(ToysType.Comb));
            // The expected sum grows with each round: one gift more after the first comb, two
            // after the second.
            Assert.Equal(coins += gift, inventory.CoinsItem.quantity);
            StepUntil(() => !drawer.isBusy);
            Assert.True(drawer.IsAlive());
        }
        Assert.Equal("x0", drawer.slots[ToysType.Comb].counter.text);
        Assert.False(CatView.current!.DisableTouchReactions);
    }

    [Fact]
    public void A_booth_whose_selfie_is_chosen_in_haste_can_still_be_left()
    {
        MoveIn();
        Tap("Photo");
        StepUntil(static () => Nodes.First<PhotoBoothUI>() != null);
        // Short enough that the booth has only just appeared when the other tab is pressed.
        Play(0.35);
        Press("Selfie Tab");
        Assert.Equal(PhotoBoothUI.Mode.Selfie, Nodes.First<PhotoBoothUI>()!.CurrentMode);
        PressBack();
        Play(1);
        PressBack();
        Assert.True(Popups.CanShowPopup);
    }

    [Fact]
    public void The_toys_stay_shut_while_their_button_slides_away()
    {
        MoveIn();
        Tap("Photo");
        // No time passes after the tap on Photo, so the Toys button is still in its place but must
        // not answer any more.
        Tap("Toys");
        Assert.Null(Nodes.First<ToyStorageUI>());
    }

    [Theory]
    [InlineData("Tab quests/Open")]
    [InlineData("Tab wardrobe/Open")]
    public void A_tab_that_is_hit_as_the_bar_slides_away_is_not_selected_when_it_comes_back(string tab)
    {
        MoveIn();
        Tap("Edit");
        // The bar is still on its way out after 0.2 seconds, so the tap can hit a tab.
        Play(0.2);
        Tap(tab);
        Play(1);
        Press("Apply");
        Play(0.5);
        Assert.Equal((SceneName.Cat, PanelType.Cat), (Front.ScreenName, Core.Get<UIBottomPanelManager>()!.SelectedTab));
    }

    [Fact]
    public void A_booth_that_was_left_before_it_opened_opens_on_the_next_visit()
    {
        MoveIn();
        Tap("Photo");
        // The scene changes before the booth has opened. A mark such as "already opening" that
        // outlived the visit would keep the booth shut on the next one.
        Core.Get<SceneManager>()!.LoadScene(SceneName.Wardrobe);
        AwaitScreen(SceneName.Wardrobe);
        Play(1);
        GoHome();
        Press("Photo");
        Assert.NotNull(Nodes.First<PhotoBoothUI>());
    }

    [Fact]
    public void The_pet_moves_again_after_its_toy()
    {
        Core.Get<Inventory>()!.IncToy(ToysType.Rattle, 1);
        MoveIn();
        Press("Toys", "Rattle");
        StepUntil(static () => !Nodes.First<ToyStorageUI>()!.isBusy);
        // The end of the toy alone is not enough: the pet has to start an animation of its own
        // within 10 seconds.
        StepUntil(static () => CatView.current!.IsAnimationPlaying(), seconds: 10);
    }

    [Fact]
    public void The_toys_send_the_name_and_the_tabs_away_until_they_close()
    {
        MoveIn();
        Saved.toysNewCount = 2;
        Press("Toys");
        Assert.Equal((0, 0f), (Saved.toysNewCount, View.topPanelRoot.Alpha));
        // The pattern is also false for null, so a tab that is gone counts as sent away just like
        // a hidden one.
        Assert.False(Nodes.Named("Tab home") is { ActiveInHierarchy: true });

        PressBack();
        // Checked shortly after the back key: a drawer that vanished at once would pass the final
        // checks but not this one.
        Play(0.05);
        Assert.True(ScreenAreaOf(Nodes.Named("Drawer")!).Top > 0, "it is seen to sink");
        Play(1);
        Assert.Equal(1, View.topPanelRoot.Alpha);
        Assert.True(View.photoButton.Interactable && View.toysButton.Interactable && View.shareButton.Interactable);
        Assert.True(CanTap(Nodes.Named("Tab home")!));
    }

    [Fact]
    public void Sharing_the_link_is_counted_and_frees_the_screen()
    {
        MoveIn();
        int shares = 0;
        Core.Get<ExternalEventBus>()!.onShare += () => shares++;
        Press("Share");
        Play(3);
        // The second press gets through only if the first one has given the screen back.
        Press("Share");
        Assert.Equal(2, shares);
    }

    [Fact]
    public void The_selector_blocks_popups_once_however_often_its_mode_changes()
    {
        MoveIn("cat_black");
        var selector = Helpers.CreateInstance<MainMenuSelectorUI>(Footprint.MainMenuSelectorUI)!;
        selector.SetSelectorHandler(Pet);
        selector.OnLocationChangeClick();
        selector.OnCatChangeClick();
        Play(0.1);
        Swipe(new Vector2(1000, 1200), new Vector2(500, 1200));
        // The mode has now been set several times. If each change added a block of its own, the
        // popups would stay blocked after this last call.
        selector.OnCatChangeClick();

        Assert.Equal("cat_black", Pet.CurrentPet!.item!.name);
        Assert.True(Popups.CanShowPopup);
    }

    /// <summary>
    /// Waits a second after the key so that closing has run its course; tests that look at the
    /// moments in between call PressBack themselves.
    /// </summary>
    static void Back()
    {
        PressBack();
        Play(1);
    }
}
