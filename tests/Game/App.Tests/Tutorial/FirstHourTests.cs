/*
 * Plays the game from its start with simulated taps, keys, typed text, window changes and
 * restarts, and checks what the tutorial lessons leave behind in inventory, quests and screens. A
 * test starts a game, lets time pass with Play or StepUntil, acts, and then asserts. The helpers
 * at the end build on each other: StartWithPet trims the lessons through StartWithoutBoardLessons,
 * waits for the choice, picks a cat and waits for the turn, and WinLevel10 continues from there.
 * Bind hangs a single lesson on a quest, so that it can be tested without playing up to it.
 */
namespace Purlpaws.Tests.Tutorial;

/// <summary>The lessons outside the board, as a new player meets them.</summary>
public sealed class FirstHourTests : GameTest
{
    /// <summary>
    /// Looked up anew at each use, so a test can read it after a restart without keeping an object
    /// from the earlier run.
    /// </summary>
    static Inventory Belongings => Core.Get<Inventory>()!;
    static Character Pet => Core.Get<Character>()!;
    /// <summary>
    /// Null while no overlay is on the screen, which tests use as the sign that a lesson has let
    /// go.
    /// </summary>
    static TutorialUI? Overlay => Nodes.First<TutorialUI>();

    /// <summary>
    /// Each call builds a new list from the current tab nodes. A test that compares the same tabs
    /// before and after a lesson keeps the list in a local.
    /// </summary>
    static List<Control> Tabs =>
        Core.Get<UIBottomPanelManager>()!.GetPanelBlockObjs().ConvertAll(static tab => tab.Node.Get<Control>()!);

    [Fact]
    public void Where_there_are_no_dogs_level_1_waits_for_a_cat_and_a_pick_can_be_taken_back()
    {
        var stage = StartGame(lessons: true);
        StepUntil(static () => Core.GetOrDefault<ProfileAssistant>() is { isReady: true });
        // Has to wait until the profile is ready and to come before the game screen. With the flag
        // off the choice is TutorialChooseCatUI, while tests that leave it alone get
        // TutorialChoosePetFullUI.
        Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData.dogsAssigned = false;
        AwaitScreen(SceneName.Game);
        LevelWay.Await<TutorialChooseCatUI>(seconds: 2);
        // The back key must not close the choice while nothing is picked, or the next tap would
        // find no cat.
        PressBack();
        Tap("cat_red");
        Play(1);
        Tap("Back");
        // Long enough for a cat or a turn that still comes from the withdrawn pick to show up in
        // the two checks below.
        Play(6);
        Assert.Empty(Belongings.Cats);
        Assert.False(IsPlayersTurn);

        Tap("cat_brit");
        AwaitTurn();
        Play(2);
        Assert.Null(Nodes.First<ChooseCatEntry>());
        Assert.Equal((GuidHelper.BRIT_CAT_GUID, "Cat"), (Pet.CurrentCatGuid, Pet.GetCurrentCatName()));

        stage.Restart();
        AwaitTurn();
        // Single proves that there is one kind of cat, the quantity that it was not given a second
        // time by the restart.
        Assert.Equal(1, Assert.Single(Belongings.Cats).quantity);
    }

    [Fact]
    public void The_window_behind_the_first_question_is_drawn_while_the_level_is_built()
    {
        // Forgets what earlier games have drawn.
        Art.Folder = Art.Folder;
        StartGame(lessons: true);
        // Stops at the first step at which the picture is loaded, so the check below sees the
        // moment before the question appears.
        StepUntil(static () => Art.Loaded.Any(static art => art.Name == "scenes/windowsill"));
        Assert.Null(Nodes.First<TutorialChoosePetFullUI>());
    }

    [Fact]
    public void The_kittens_make_room_for_the_question_when_the_window_gets_wider()
    {
        StartGame(lessons: true);
        // The choice is first laid out in the narrow window. Only then does the change to 720 show
        // whether the kittens are placed again.
        Screen.SetWindow(540, 960);
        StepUntil(static () => Core.GetOrDefault<ProfileAssistant>() is { isReady: true });
        Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData.dogsAssigned = false;
        AwaitScreen(SceneName.Game);
        LevelWay.Await<TutorialChooseCatUI>(seconds: 2);
        Play(2);
        Screen.SetWindow(720, 960);
        Play(1);
        // Taken after the window change has had a second to settle, as are the areas of the
        // kittens, so all belong to the same layout.
        var question = ScreenAreaOf(Nodes.Named("Question")!);
        foreach (string pet in (string[])["cat_brit", "cat_tabby", "cat_red"])
            Assert.False(ScreenAreaOf(Nodes.Named(pet)!).Overlaps(question), $"{pet} covers the question");
    }

    /// <summary>On the pet's way to the pillow, and when it sits there.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(1.2)]
    public void The_picked_pet_lands_on_its_pillow_also_if_the_window_changes(double afterPick)
    {
        StartWithoutBoardLessons();
        AwaitChoice();
        PickCat();
        Play(afterPick);
        Screen.SetWindow(540, 960);
        // Brings both cases to 1.5 s after the pick: 0.5 + 1.0 and 1.2 + 0.3. The pet is thus
        // measured at the same moment, whenever the window changed.
        Play(1.5 - afterPick);
        var (pet, pillow) = (Nodes.Named("cat_red")!, Nodes.Named("Pillow")!);
        Assert.Equal(350, pet.Position.Y - pillow.Position.Y, 1f);
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(2.5)]
    [InlineData(3.5)]
    public void A_crash_during_the_choice_leaves_one_pet(double afterPick)
    {
        var stage = StartGame(lessons: true);
        AwaitChoice();
        PickCat();
        Play(afterPick);
        // Depending on the delay, the crash hits a different stage of the pick, so the next run
        // may or may not have a pet already.
        stage.Crash();
        AwaitScreen(SceneName.Game);
        Play(2);
        // Both outcomes are allowed: the choice comes back and is answered again, or the first
        // pick has survived. What counts is that one cat is there in the end.
        if (Nodes.First<TutorialChoosePetFullUI>() != null) PickCat();
        AwaitTurn();
        Assert.Equal(1, Assert.Single(Belongings.Cats).quantity);
    }

    /// <summary>Right after the tap, and while the pet is happy in the middle.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1.2)]
    public void A_pet_that_is_given_back_while_it_greets_leaves_the_choice_open(double afterPick)
    {
        StartWithoutBoardLessons();
        AwaitChoice();
        PickCat();
        Play(afterPick);
        Tap("Back");
        // Gives a pick that was not really withdrawn the time to hand over its cat, which the
        // check below would find.
        Play(4);
        Assert.Empty(Belongings.Cats);

        Tap("cat_tabby");
        Play(2.5);
        // Another cat than PickCat takes, so the GUID below tells the new pick from the one given
        // back.
        Tap("cat_rex");
        AwaitTurn();
        Assert.Equal(GuidHelper.REX_CAT_GUID, Assert.Single(Belongings.Cats).baseGUID);
    }

    [Fact]
    public void The_first_goals_can_be_read_once_the_choice_has_faded()
    {
        StartWithoutBoardLessons();
        AwaitChoice();
        PickCat();
        StepUntil(static () => Nodes.First<TutorialChoosePetFullUI>() == null);
        // Fetched at the very step at which the choice is gone, so the popup must already be there
        // by then.
        var goals = Nodes.First<GamePopupUI>()!;
        Play(0.9);
        Assert.False(goals.isBusy);
        // Together with the check above this puts the change of isBusy between 0.9 and about 1.1 s
        // after the choice has gone.
        StepUntil(() => goals.isBusy, 0.2);
    }

    [Fact]
    public void The_full_choice_leads_back_from_the_dogs_to_the_cats()
    {
        StartGame().SkipToMap();
        var screen = Helpers.CreateInstance<TutorialChoosePetFullUI>(TutorialChoosePetFullUI.Template)!;
        var picked = new List<string>();
        // Collects each reported pick. Of the four taps below only cat_rex may arrive here;
        // dog_corgi, Back and cat_tabby just lead on to other pets.
        screen.onSelectCLick += pet => picked.Add(pet.Guid);
        screen.Show();
        foreach (string button in (string[])["dog_corgi", "Back", "cat_tabby", "cat_rex"])
        {
            Play(2.5);
            // Checked before each tap, since the menu button must stay out of reach on every page
            // of the choice, not just on the first.
            Assert.False(CanTap(CurtainMenuUI.Current!.curtainMenuButton.Node));
            Tap(button);
        }
        Play(1);
        Assert.Equal([GuidHelper.REX_CAT_GUID], picked);
    }

    [Fact]
    public void After_level_1_the_beret_is_knitted_and_level_2_follows()
    {
        StartWithPet();
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        StepUntil(static () => Nodes.First<KnittingUI>() != null);
        // Falls between the appearance of the knitting window and the start of its lesson. A
        // longer wait could run into the lesson and make the checks below fail.
        Play(0.2);
        // The lesson locks the yarns. Before it begins, nobody is asked to drag one.
        Assert.Null(Nodes.First<KnittingTutorialEntry>());
        Assert.False(Knitter.View.colorizeText.Active);
        AwaitScreen(SceneName.Knitting);
        Play(2);
        Assert.NotNull(Nodes.First<KnittingTutorialEntry>());
        Tap(Knitter.View.readyButton);
        Knitter.TapThroughWearing();
        AwaitTurn();
        Assert.Equal(2, Game.CurrentLevelNumber);
        Assert.True(IsDone("first_knitting"));
    }

    [Fact]
    public void The_first_envelope_waits_for_a_tap()
    {
        StartWithPet();
        LevelWay.Enter(7);
        LevelWay.ReachGoal();
        LevelWay.PressNext();
        var envelope = LevelWay.Await<EnvelopePopupUI>(seconds: 8);
        // The envelope holds the game until the tap, so level 8 can't begin before it.
        Assert.True(envelope.Pause);
        TapAt(Screen.Size / 2);
        StepUntil(static () => Game.CurrentLevelNumber == 8);
        Assert.True(IsDone("envelope_lesson"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_naming_after_level_9_pays_the_start_balance_once(bool isInterrupted)
    {
        var stage = StartWithPet();
        LevelWay.Enter(9);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        LevelWay.Await<TutorialChooseCatNameUI>(seconds: 1.5);
        if (isInterrupted)
        {
            // The map takes the naming over.
            stage.Restart();
            // The gift is still unpaid at this point, so both cases go on from the same open
            // naming.
            LevelWay.Await<TutorialChooseCatNameUI>(seconds: 1.5);
        }
        // Read before the name is confirmed, because the confirmation pays the gems that the last
        // check counts.
        int gems = Belongings.DiamondsItem.quantity;
        Assert.Equal("Paprika", Nodes.First<InputTextUIHelper>()!.GetInputFieldText());

        // The field opens with the seven letters of Paprika, so seven backspaces empty it.
        for (int i = 0; i < "Paprika".Length; i++) Input.FeedEdit(EditKey.Backspace);
        Play(0.1);
        Input.FeedText("Mr. Müffin 2 the Great");
        Play(0.1);
        Input.FeedEdit(EditKey.Enter);
        StepUntil(static () => Nodes.First<TutorialChooseCatNameUI>() == null);
        // Dots, spaces and the ü are dropped, which leaves MrMffin2theGreat, and the name is cut
        // after ten characters.
        Assert.Equal("MrMffin2th", Pet.GetCurrentCatName());

        stage.Restart();
        AwaitScreen(SceneName.Map);
        // Asks for the gift again after a restart. The sum below holds only if this second request
        // adds nothing.
        TutorialHelper.RewardStartBalance();
        Assert.Equal(gems + InitialDataSettings.GetGems(), Belongings.DiamondsItem.quantity);
    }

    [Fact]
    public void The_pet_that_is_being_named_breathes_between_its_dances()
    {
        StartWithPet();
        var naming = TutorialChooseCatNameUI.Open(ChooseCatNameParams.GameScreen)!;
        Play(1);
        var figure = naming._catViewParent.GetBelow<CatView>()!.catSpineView!.anim;
        // Looks at each single step, because a pause between two animations may last just one of
        // them and would be missed by a check at the end.
        for (int frame = 0; frame < 600; frame++)
        {
            GameLoop.Step();
            Assert.True(figure.IsPlaying);
        }
    }

    [Fact]
    public void The_name_field_opens_without_a_click_and_keeps_what_was_typed_by_then()
    {
        StartWithPet();
        var heard = new List<string>();
        AudioAssistant.Asked += heard.Add;
        TutorialChooseCatNameUI.Open(ChooseCatNameParams.GameScreen);
        // Well before the field opens by itself at 0.75 s, so both the click and the text come
        // early.
        Play(0.4);
        var name = Nodes.First<InputTextUIHelper>()!;
        TapAt(ScreenAreaOf(name.inputField.Node).Center);
        Input.FeedText("Zo");
        Play(1);
        Assert.Equal("Zo", name.GetInputFieldText());
        // Only the player's own click is heard.
        Assert.Single(heard, static sound => sound == "UIButton");
    }

    /// <summary>The field opens after 0.75 s, during the click or right after it.</summary>
    [Theory]
    [InlineData(0.6, 0.2)]
    [InlineData(0.715, 0.016)]
    public void A_click_beside_the_name_field_as_it_opens_does_not_end_the_naming(double start, double length)
    {
        StartWithPet();
        TutorialChooseCatNameUI.Open(ChooseCatNameParams.GameScreen);
        // With 0.6 and 0.2 the press lasts until 0.8 s and spans the opening at 0.75 s. With 0.715
        // and 0.016 it is released at 0.731 s, just before the field opens.
        Play(start);
        Input.FeedPress(true, new(100, 100));
        Play(length);
        Input.FeedPress(false, new(100, 100));
        Play(1);
        Assert.True(Nodes.First<InputTextUIHelper>()!.inputField.IsFocused);
    }

    [Fact]
    public void Neither_the_back_key_nor_a_new_start_gives_the_pet_another_name_than_the_player_does()
    {
        var stage = StartWithPet();
        LevelWay.Enter(9);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        LevelWay.Await<TutorialChooseCatNameUI>(seconds: 1.5);
        Play(1);
        Input.FeedText("So");
        Play(0.1);
        PressBack();
        Play(1);
        // The back key throws away the typed So but leaves the naming open, so Edit can be tapped
        // next.
        Assert.Equal(ChooseCatEntry.ProvisionalName, Pet.GetCurrentCatName());

        Tap("Edit");
        Input.FeedText("Zo");
        Input.FeedEdit(EditKey.Enter);
        Play(1);
        // The gift hasn't come yet, so the map asks again.
        stage.Restart();
        LevelWay.Await<TutorialChooseCatNameUI>(seconds: 1.5);
        Assert.Equal("Zo", Nodes.First<InputTextUIHelper>()!.GetInputFieldText());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_has_neither_yarn_nor_coins_for_the_second_garment_may_leave_its_lesson(bool withKey)
    {
        WinLevel10(yarn: 0);
        // Comes after WinLevel10, which pays the start balance and would otherwise fill the purse
        // again.
        Knitter.Set(Belongings.CoinsItem, 0);
        if (withKey) PressBack();
        else Tap(Knitter.View.skipButton);
        StepUntil(static () => Core.Get<SceneManager>()!.CurrentScene?.SceneName != SceneName.Knitting, 10);
        Play(2);
        Assert.Null(Nodes.First<SecondKnittingEntry>());
    }

    [Fact]
    public void After_level_10_come_the_choice_of_a_colour_and_the_first_purchase()
    {
        WinLevel10(yarn: 20);
        // Without a colour the garment can't be finished. The drag below is what enables the
        // button.
        Assert.False(Knitter.View.readyButton.Enabled);
        Knitter.Drag(ChipColor.Green, layer: 1);
        Assert.Null(Overlay);
        Tap(Knitter.View.readyButton);
        Knitter.TapThroughWearing();
        Assert.True(IsDone("second_knitting"));

        // Closes quest popups that come in between and gives the overlay up to 30 s to show a
        // text. Running out of time is not an error here; the checks below report it.
        for (int seconds = 0; Overlay is not { HasText: true } && seconds < 30; seconds++)
        {
            if (Nodes.First<QuestPopupUI>() != null) PressBack();
            Play(1);
        }
        // The dark would hide how it comes.
        Assert.False(Core.Get<Map>()!.IsPetOnItsWay);
        Play(1);
        Assert.NotNull(Overlay);
        // Just one tab may be used while the lesson points at the shop. Once the shop is open, all
        // of them have to be free again.
        Assert.Single(Tabs, static tab => tab.Enabled);
        Tap("Tab shop");
        AwaitScreen(SceneName.Shop);
        Play(1.5);
        Assert.All(Tabs, static tab => Assert.True(tab.Enabled));

        // Taps the middle of the spotlight, so the test buys whatever garment the lesson points
        // at.
        TapAt(ScreenAreaOf(Overlay!._maskRect.Node).Center);
        var popup = LevelWay.Await<ClothItemUI>(seconds: 1.5);
        Tap(HelpersUI.GetBindView<ButtonBindField>(popup.bindView, "btn-purchase")!.view!);
        StepUntil(static () => IsDone("first_purchase"));
        Assert.True(Belongings.HasPurchasedFreeClothes());
    }

    [Fact]
    public void Who_wants_nothing_from_the_shop_leaves_its_lesson_by_the_back_key()
    {
        StartGame().SkipToMap();
        Shopper.Become(level: 30, coins: 5000);
        // The quest only carries the lesson here. This opens the shop lesson without the levels
        // that normally lead to it.
        Bind("choose_pet", "Tutorial/first_purchase", SceneName.Shop);
        Shopper.Enter();
        StepUntil(static () => Overlay != null);
        Play(2);
        PressBack();
        AwaitScreen(SceneName.Map);
        Assert.Null(Overlay);
    }

    [Fact]
    public void A_quest_has_one_lesson_however_often_it_is_bound()
    {
        StartGame(lessons: true);
        AwaitChoice();
        // Sets up the lessons a second time while the choice is open, which must not create a
        // second entry for the same quest.
        Core.Get<TutorialController>()!.Setup();
        Play(0.1);
        Assert.Single(Nodes.All<ChooseCatEntry>());
    }

    [Fact]
    public void A_lesson_without_a_template_is_logged_and_blocks_nothing()
    {
        // Announced before the game starts, so that the logged error is expected when it comes.
        ExpectError("has no template");
        StartGame();
        StepUntil(Core.Exists<TutorialController>);
        Bind("choose_pet", "Tutorial/lost", SceneName.Game);
        // Reaching the player's turn is the proof that the failed lesson holds nothing up.
        AwaitTurn();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_play_tab_lesson_gives_the_tabs_back(bool isCutShort)
    {
        StartGame().SkipToMap();
        Play(4);
        // Kept so that the checks before and after the lesson look at the same controls.
        var tabs = Tabs;
        Bind("choose_pet", "Tutorial/play_button", SceneName.Map);
        Play(1);
        Assert.DoesNotContain(tabs, static tab => tab.Enabled);

        // The spotlight takes the click, so it has to stay on the tab.
        Screen.SetWindow(540, 960);
        GameLoop.Step(2);
        // Destroying the entry stands for a lesson that ends without its tap. It must give the
        // tabs back too, but leave the quest open and the player on the map.
        if (isCutShort) Nodes.First<PlayButtonTapEntry>()!.Node.Destroy();
        else TapAt(ScreenAreaOf(Nodes.Named("Tab play")!).Center);
        Play(0.3);
        Assert.DoesNotContain(tabs, static tab => !tab.Enabled);
        Assert.Null(Overlay);
        AwaitScreen(isCutShort ? SceneName.Map : SceneName.Game);
        Assert.Equal(!isCutShort, IsDone("choose_pet"));
    }

    [Fact]
    public void The_chest_lesson_completes_once_it_is_shown()
    {
        StartGame().SkipToMap();
        Bind("choose_pet", "Tutorial/open_chest", SceneName.Map);
        Play(0.2);
        // No tap comes before this: showing the lesson is enough to complete its quest.
        Assert.True(IsDone("choose_pet"));
        Assert.False(TutorialController.IsAnyTutorialShowing);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_arrow_lesson_ends_with_the_start_of_the_knitting_and_frees_the_map(bool isClosed)
    {
        // The lesson is bound between reaching level 10 and opening the popup, so it is in place
        // when the popup appears.
        OpenScarfPopup(static () => Bind("choose_pet", "Tutorial/start_knitting", SceneName.Map));
        var map = Core.Get<Map>()!.mapView!;
        Assert.True(map.blockScroll);
        var popup = Nodes.First<QuestPopupUI>()!;
        Tap(isClosed ? popup._smallCloseButton : popup._letsGo);
        StepUntil(static () => Nodes.First<StartKnitEntry>() == null);
        Assert.False(map.blockScroll);
        // Closing the popup ends the lesson and frees the map, but only the button that leads to
        // the knitting completes the quest.
        Assert.Equal(!isClosed, IsDone("choose_pet"));
    }

    [Theory]
    [InlineData(false, false, false, 10)]
    [InlineData(false, false, true, 10)]
    [InlineData(false, true, false, 11)]
    [InlineData(true, false, false, 11)]
    public void Who_leaves_the_second_garment_behind_sees_on_the_map_where_it_lies(
        bool hasLearned, bool hasKnitted, bool closesGame, int shown)
    {
        var stage = StartWithPet();
        Stage.SkipAchievements();
        foreach (string quest in (string[])["first_garment", "first_knitting"]) Complete(quest);
        if (hasKnitted) Outfitter.Give(Outfitter.Scarf);
        TutorialHelper.CompleteFtue();
        LevelWay.Enter(10);
        // Completed only after level 10 has been entered, so the level starts with the lesson
        // still open and is won with it done.
        if (hasLearned) Complete("second_knitting");
        LevelWay.Win(stars: 1);
        LevelWay.Await<GameWinUI>(4);
        Play(4);
        if (closesGame) stage.Restart();
        else PressBack();
        AwaitScreen(SceneName.Map);
        Play(6);
        var map = Core.Get<Map>()!.mapView!;
        // The camera rests at level 10 only if the second garment is neither learned nor knitted.
        // Either of the two moves it on to level 11, and closing the game changes nothing.
        Assert.Equal(map.GetPositionForLevel(shown).Y, map.MapCamera.Node.Position.Y, 1f);

        static void Complete(string quest) => Core.Get<QuestManager>()!.GetQuest(GuidOf(quest))!.ForceComplete();
    }

    [Fact]
    public void A_popup_quest_hears_once_that_the_popup_was_closed()
    {
        OpenScarfPopup(static () =>
        {
            var tutorial = Core.Get<TutorialController>()!;
            tutorial.guidPopupCase = GuidOf("choose_pet");
            tutorial.Setup();
            tutorial.Setup();
        });
        var events = new List<string>();
        Core.Get<MapEventBus>()!.onSpecialEventStarted += events.Add;
        Tap(Nodes.First<QuestPopupUI>()!._smallCloseButton);
        Play(2);
        // Other events may come as well, but this one exactly once, although Setup ran twice and
        // could have subscribed twice.
        Assert.Single(events, "ClosePopup");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Wild_taps_and_Escape_bring_one_pet_and_one_start_balance(int seed)
    {
        // A fixed seed repeats the same taps and pauses, so a failing run can be played again.
        var hand = new RandomSource(seed);
        StartWithoutBoardLessons();
        AwaitScreen(SceneName.Game);
        RompUntil(static () => Character.IsChosen);
        AwaitTurn();
        Assert.Equal(1, Assert.Single(Belongings.Cats).quantity);

        LevelWay.Enter(9);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        var naming = LevelWay.Await<TutorialChooseCatNameUI>();
        // Read while the naming is open, since the wild taps below may confirm the name and so pay
        // the gift at any moment.
        int gems = Belongings.DiamondsItem.quantity;
        RompUntil(() => !naming.IsAlive());
        Assert.Equal(gems + InitialDataSettings.GetGems(), Belongings.DiamondsItem.quantity);
        AwaitTurn();
        Assert.Equal(10, Game.CurrentLevelNumber);

        void RompUntil(Func<bool> isOver)
        {
            for (int taps = 0; !isOver(); taps++)
            {
                // Ends a run that is stuck with a message instead of looping forever.
                Assert.True(taps < 3000, "The screen never ends");
                // A draw below 0.2 presses the back key, any other taps a random point of the
                // screen.
                if (hand.Next() < 0.2f) PressBack();
                else TapAt(Screen.Size * new Vector2(hand.Next(), hand.Next()));
                Play(hand.Range(0f, 0.3f));
            }
        }
    }

    static string GuidOf(string quest) => new Tables().GuidOf($"quest/{quest}");

    static bool IsDone(string quest) =>
        Core.Get<QuestManager>()!.GetQuest(GuidOf(quest))!.state == Quest.State.Completed;

    static void Bind(string quest, string template, string scene)
    {
        var tutorial = Core.Get<TutorialController>()!;
        tutorial.entries.Add(
            new() { tutorialQuestName = quest, guid = GuidOf(quest), tutorialEntryURI = template, Scenes = [scene] });
        // Before the quests are initialised the entry is only added. Afterwards Setup has to run
        // again for the lesson to be noticed.
        if (Core.GetOrDefault<QuestManager>() is { isInitialised: true }) tutorial.Setup();
    }

    static void AwaitChoice()
    {
        AwaitScreen(SceneName.Game);
        LevelWay.Await<TutorialChoosePetFullUI>(seconds: 2);
    }

    /// <summary>
    /// Needs the open choice. The first tap only leads to the cats, and after 2.5 s the second one
    /// picks cat_red, so delays in the tests count from that second tap.
    /// </summary>
    static void PickCat()
    {
        Tap("cat_tabby");
        Play(2.5);
        Tap("cat_red");
    }

    void OpenScarfPopup(Action before)
    {
        StartGame().SkipToMap();
        Quester.Reach(10);
        Play(4);
        before();
        // Comes last, because the popup has to open on a map that is settled and already has the
        // lesson or listener from the callback.
        Quester.Screens.InstantiateQuestPopup(GuidOf("opinions"), Quest.State.Active, null);
        Play(3);
    }

    /// <summary>Wins level 10 with that much yarn of each colour, and goes on to the knitting lesson.</summary>
    void WinLevel10(int yarn)
    {
        StartWithPet();
        TutorialHelper.CompleteQuest(Core.Get<QuestManager>()!.GetQuest(GuidOf("first_knitting")));
        TutorialHelper.CompleteQuest(Core.Get<QuestManager>()!.GetQuest(GuidOf("opinions_pattern")));
        TutorialHelper.CompleteFtue();
        TutorialHelper.RewardStartBalance();
        Stage.SkipAchievements();
        LevelWay.Enter(10);
        // Set after the start balance is paid, so the given amount replaces whatever yarn that
        // brought.
        foreach (var coil in Inventory.GetAvailableColorCoils().Values) Knitter.Set(coil, yarn);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        AwaitScreen(SceneName.Knitting);
        Play(2.2);
    }

    Stage StartWithPet()
    {
        var stage = StartWithoutBoardLessons();
        AwaitChoice();
        PickCat();
        AwaitTurn();
        return stage;
    }

    Stage StartWithoutBoardLessons()
    {
        var stage = StartGame(lessons: true);
        StepUntil(Core.Exists<TutorialController>);
        // Has to run once the controller exists and before the game screen uses its entries.
        // Lessons of the game screen go, except the choice and the envelope; those bound only to
        // other screens stay.
        Core.Get<TutorialController>()!.entries.RemoveAll(static entry => entry.Scenes.Contains(SceneName.Game)
            && entry.tutorialQuestName is not ("choose_pet" or "envelope_lesson"));
        return stage;
    }
}
