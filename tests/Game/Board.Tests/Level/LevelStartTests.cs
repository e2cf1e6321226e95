/*
 * These tests follow a player through the popup that precedes a level: starting or leaving it,
 * choosing an ability from the scrolling row and buying the pack of specials. LevelWay opens,
 * enters, loses and leaves levels, while taps, swipes and the back button stand for the player.
 * The outcome is read from the profile, the gems and the chips on the board. Profile and gems are
 * set before the popup opens, as its offer depends on them. The board already exists behind the
 * popup, so tests can count its chips before the start and compare afterwards.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Screens;

/// <summary>The popup before a level, with its abilities and its pack.</summary>
public class LevelStartTests : LevelFlowTest
{
    /// <summary>
    /// The two levels differ in whether abilities for the plate are offered, which the test of
    /// useful abilities confirms.
    /// </summary>
    const int WithFish = 8, WithoutFish = 7;

    /// <summary>
    /// Leaving by the back button must cost nothing. After that, two clicks on play and two on ways
    /// out compete within the same moment, and the first must win. The count is read only after
    /// Crash, so an attempt that got lost there would show.
    /// </summary>
    [Fact]
    public void An_attempt_is_counted_once_by_play_and_not_at_all_by_the_cross()
    {
        LevelWay.Open(3);
        PressBack();
        AwaitScreen(SceneName.Map);
        Assert.Equal(0, Profile.GetLevelData(3).totalAttempts);

        var popup = LevelWay.Open(3);
        popup.playButton.Click();
        popup.playButton.Click();
        popup.BackgroundButton.Click();
        popup.backButton.Click();
        AwaitTurn();
        Crash();
        Assert.Equal(1, Profile.GetLevelData(3).totalAttempts);
    }

    [Fact]
    public void A_tap_while_the_popup_waits_behind_the_splash_does_not_begin_the_level_under_it()
    {
        StartGame($"{WithoutFish}");
        StepUntil(static () => Nodes.First<GamePopupUI>() != null);
        // So late that the popup comes while the goals already fly out of it.
        GameLoop.Step(15);
        // Makes sure that the splash really still covers the popup; otherwise the tap would test
        // nothing.
        Assert.True(Core.Exists<SplashScreen>());
        TapAt(Screen.Size / 2);
        AwaitTurn();
        Play(3);
        Assert.Null(Nodes.First<GamePopupUI>());
    }

    [Fact]
    public void The_goals_swell_when_the_curtain_is_up_and_a_quick_player_doesnt_make_them_jump()
    {
        var popup = LevelWay.Open(WithoutFish);
        var goal = popup.targetHandler.targets.First(static it => it.Node.ActiveInHierarchy).Node;
        Play(0.2);
        Assert.Equal(1.2f, goal.LocalScale.X, 2);

        float size = Size();
        popup.playButton.Click();
        GameLoop.Step(2);
        // Starting the level early may not shrink the goal or enlarge it by more than a tenth
        // within two frames.
        Assert.InRange(Size(), size, 1.1f * size);

        // Measures how long one local unit is in the world. This includes the scale of the
        // parents, so a jump shows even if the goal's own scale stays the same.
        float Size() => goal.FromLocal(Vector2.UnitX).X - goal.Position.X;
    }

    /// <summary>
    /// Covers the whole life of a choice: it adds as many flowers as its modifier says, is no
    /// longer active once the level is left, and is still the selected card when the popup opens
    /// again.
    /// </summary>
    [Fact]
    public void The_ability_that_the_player_picks_acts_in_the_level_and_is_picked_again_next_time()
    {
        LevelWay.GainFashionPower(10000);
        var row = LevelWay.Open(WithFish).powerupUI;
        // Gives the row time to finish scrolling by itself, so that the pick isn't overrun.
        Play(4);
        LevelWay.Pick(row, AbilityType.ExtraFlowerOnStart);
        // Counted while the popup is open, because the board may hold flowers of its own that the
        // ability didn't add.
        int flowers = OnBoard(ChipType.SimpleBomb);
        Tap("Start");
        AwaitTurn();
        Assert.Equal(flowers + UserStats.GetAbilityModifier(row.SelectedPowerup!), OnBoard(ChipType.SimpleBomb));

        LevelWay.LoseAndLeave();
        Assert.Null(UserStats.Current.SelectedActiveAbility);
        row = LevelWay.Open(WithFish).powerupUI;
        Play(4);
        Assert.Equal(AbilityType.ExtraFlowerOnStart, row.SelectedPowerup?.Type);
    }

    [Fact]
    public void An_ability_that_fills_the_plate_does_so_when_the_level_begins()
    {
        LevelWay.GainFashionPower(10000);
        var row = LevelWay.Open(WithFish).powerupUI;
        Play(4);
        LevelWay.Pick(row, AbilityType.BowlFillOnStart);
        Tap("Start");
        AwaitTurn();
        Play(3);
        var plate = FishBowl.InPlay!;
        // The modifier is a percentage of the plate's capacity: 20 on a capacity of 50 would give
        // a fill of 10.
        Assert.Equal(UserStats.GetAbilityModifier(row.SelectedPowerup!) * plate.Capacity / 100, plate.Fill, 0.01f);
    }

    /// <summary>
    /// The times fall into the scrolling, when the card in front need not be the final one. The
    /// choice must already be the recommended ability, and Single demands that exactly one card is
    /// marked and that it is this one.
    /// </summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1.2)]
    [InlineData(1.6)]
    public void While_the_row_still_scrolls_by_itself_play_takes_the_card_that_is_marked(double seconds)
    {
        LevelWay.GainFashionPower(1000);
        var row = LevelWay.Open(WithFish).powerupUI;
        Play(seconds);
        Assert.True(row.SelectedPowerup!.IsRecommended(Game.CurrentLevel!.RecommendedAbility));
        Assert.Same(row.SelectedPowerup, row.Cards.Single(static card => card._stroke.Active).Ability);
    }

    /// <summary>
    /// Checked both during the scrolling and after it, since the text has to change along with the
    /// card.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void The_text_under_the_row_tells_of_the_card_in_front(double seconds)
    {
        LevelWay.GainFashionPower(1000);
        var row = LevelWay.Open(WithFish).powerupUI;
        Play(seconds);
        Assert.Equal(row._slider.SelectedItem!.Description, row._abilityDescription.text);
    }

    /// <summary>
    /// Arabic runs from right to left, so the finger's direction for going onward is reversed.
    /// Starting from card 0, two swipes onward reach cards 1 and 2, and one back returns to 1.
    /// </summary>
    [Theory]
    [InlineData("English", -130)]
    [InlineData("Arabic", 130)]
    public void The_row_of_abilities_follows_the_finger_card_by_card(string language, float onward)
    {
        // The language is set before the popup opens, so that the row is built in its direction.
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
        LevelWay.GainFashionPower(10000);
        var row = LevelWay.Open(WithFish).powerupUI;
        Play(4);
        row._slider.SelectItemByIndex(0, smooth: false);
        Play(1);
        foreach (var (way, card) in ((float, int)[])[(onward, 1), (onward, 2), (-onward, 1)])
        {
            var middle = ScreenAreaOf(row._slider.Node).Center;
            Swipe(middle, middle + new Vector2(way, 0), frames: 40);
            Play(1);
            Assert.Same(row.Cards[card].Ability, row._slider.SelectedItem);
        }
    }

    [Fact]
    public void The_card_in_front_stands_in_the_middle_as_long_as_others_stand_at_both_sides()
    {
        LevelWay.GainFashionPower(10000);
        var row = LevelWay.Open(WithFish).powerupUI;
        Play(4);
        // These are the outermost cards that still have two neighbours on either side: of 10
        // cards, those with index 2 and 7.
        foreach (int card in (int[])[2, row.Cards.Count - 3])
        {
            row._slider.SelectItemByIndex(card, smooth: false);
            Play(1);
            Assert.Equal(Screen.Width / 2, ScreenAreaOf(row.Cards[card].Node).Center.X, 1f);
        }
    }

    [Fact]
    public void The_guide_to_the_abilities_leaves_the_popup_as_it_was()
    {
        var popup = LevelWay.Open(WithFish);
        Play(2);
        Tap("Guide");
        Play(1);
        Assert.NotNull(Nodes.First<FpGuideUI>());
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<FpGuideUI>());
        // It isn't enough that the guide is gone: the popup must be ready for the player again, or
        // its buttons would stay dead.
        Assert.True(popup.IsWaitingForPlayer);
    }

    /// <summary>
    /// No fashion power is gained here, which leaves the cards locked. The second tap follows
    /// before the first guide has had time to open, and must not stack another on top.
    /// </summary>
    [Fact]
    public void A_locked_card_is_never_the_choice_and_a_tap_on_it_opens_one_guide()
    {
        var row = LevelWay.Open(WithFish).powerupUI;
        Play(4);
        Assert.All(row.Cards, static card => Assert.True(card.IsLocked));
        Assert.Null(row.SelectedPowerup);

        var middle = ScreenAreaOf(row._slider.Node).Center;
        TapAt(middle);
        TapAt(middle);
        Play(1);
        Assert.Single(Nodes.All<FpGuideUI>());
    }

    /// <summary>
    /// Level 3 offers neither kind, level 7 the specials and level 8 both. The bird stands for the
    /// specials, and any one of the bowl abilities is enough to count as one for the plate.
    /// </summary>
    [Theory]
    [InlineData(WithFish, true, true)]
    [InlineData(WithoutFish, false, true)]
    [InlineData(3, false, false)]
    public void Only_abilities_that_are_of_use_are_shown(int level, bool forPlate, bool withSpecials)
    {
        LevelWay.GainFashionPower(10000);
        var shown = LevelWay.Open(level).powerupUI.Cards.Select(static card => card.Ability!.Type).ToList();
        Assert.Equal((forPlate, withSpecials),
            (shown.Intersect(Ability.BowlActivateAbilities).Any(), shown.Contains(AbilityType.ExtraBirdOnStart)));
    }

    /// <summary>
    /// Both conditions are needed: no attempt means no offer, and a single star ends it even though
    /// the attempts remain.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(1, 0, true)]
    [InlineData(1, 1, false)]
    public void A_pack_is_offered_for_a_level_that_was_tried_and_never_won(int attempts, int stars, bool isOffered)
    {
        var entry = Profile.GetLevelData(12);
        (entry.totalAttempts, entry.stars) = (attempts, stars);
        Assert.Equal(isOffered, LevelWay.Open(12).preBoosterPanel.Active);
    }

    [Fact]
    public void In_the_first_levels_the_popup_goes_by_itself_and_so_offers_nothing()
    {
        Profile.persistedData.questProgressData.FTUECompleted = false;
        Profile.persistedData.importantData.currentLevel = 4;
        // A tried level without stars would normally earn the offer, so its absence here is due to
        // the unfinished introduction. The popup must then vanish without a tap.
        Profile.GetLevelData(4).totalAttempts = 1;
        Assert.False(LevelWay.Open(4).preBoosterPanel.Active);
        Play(4);
        Assert.Null(Nodes.First<GamePopupUI>());
    }

    [Fact]
    public void A_hand_that_still_clicks_where_try_again_was_buys_no_pack()
    {
        LevelWay.SetGems(20);
        LevelWay.Enter(20);
        var again = ScreenAreaOf(LevelWay.Lose().replayButton.Node);
        // Keeps the height of the button's centre but moves to 20 short of its right edge, a spot
        // where the buy button will later lie.
        var place = again.Center with { X = again.Right - 20 };
        TapAt(place);
        // Input is still on right after the tap, so waiting for it to be on would end at once.
        // Waiting for off and then on finds the moment when the new popup accepts taps.
        StepUntil(static () => !UIEvents.Enabled);
        StepUntil(static () => UIEvents.Enabled);
        for (int click = 0; click < 3; click++)
        {
            TapAt(place);
            Play(0.15);
        }
        Assert.Equal(20, Gems);
        Play(0.5);
        // The same spot must buy after the pause. This proves that the earlier taps did land on
        // the button and were held back, not that they missed.
        TapAt(place);
        Assert.True(Gems < 20);
    }

    /// <summary>
    /// Closing the guide may not start a long pause against stray taps: 0.7 seconds later, a tap on
    /// the button has to buy.
    /// </summary>
    [Fact]
    public void Who_closes_the_guide_to_abilities_can_buy_the_pack_without_a_rest()
    {
        LevelWay.SetGems(100);
        LevelWay.GainFashionPower(10000);
        LevelWay.Enter(12);
        LevelWay.LoseAndLeave();
        var buy = LevelWay.Open(12).buyButton;
        Play(1);
        Tap("Guide");
        LevelWay.Await<FpGuideUI>(seconds: 1);
        Tap("Close");
        Play(0.7);
        Tap(buy);
        Assert.True(Gems < 100);
    }

    [Fact]
    public void A_pack_is_paid_once_and_reaches_the_board_whatever_is_tapped_meanwhile()
    {
        Profile.GetLevelData(12).totalAttempts = 1;
        // Five gems are too few, so the first tap leads to the guide to the currency and must
        // leave the popup usable for the second try.
        LevelWay.SetGems(5);
        var popup = LevelWay.Open(12);
        Play(1);
        Tap("Buy");
        Tap(LevelWay.Await<CurrencyGuideUI>(seconds: 1)._okButton);
        Play(1.5);

        LevelWay.SetGems(20);
        int specials = Specials(), price = int.Parse(popup.buyButton.Amount.text);
        Tap("Buy");
        // A second purchase and two ways out follow immediately. Only the first tap may count, so
        // one price is paid and the attempts go from 1 to 2.
        popup.buyButton.Click();
        popup.BackgroundButton.Click();
        PressBack();
        AwaitTurn();
        Assert.Equal((20 - price, 2), (Gems, Profile.GetLevelData(12).totalAttempts));
        Assert.Equal(Core.Get<Character>()!.preChipNumber, Specials() - specials);
        // Without this check, a pack of zero chips would satisfy the comparison above.
        Assert.True(Specials() > specials);

        static int Specials() =>
            OnBoard(ChipType.SimpleBomb) + OnBoard(ChipType.CrossBomb) + OnBoard(ChipType.MultiColorBomb);
    }

    /// <param name="way">Null closes the window.</param>
    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("Quit", false)]
    [InlineData("Quit", true)]
    [InlineData("Replay", false)]
    public void Who_leaves_a_level_before_the_first_move_hasnt_paid_for_a_pack(string? way, bool hasMoved)
    {
        // One attempt without a star is what makes the pack appear in the popup.
        Profile.GetLevelData(12).totalAttempts = 1;
        LevelWay.SetGems(20);
        var popup = LevelWay.Open(12);
        Play(1);
        int price = int.Parse(popup.buyButton.Amount.text);
        Tap("Buy");
        AwaitTurn();
        if (hasMoved)
        {
            // Takes a move that the session itself finds, as the board's content isn't known in
            // advance. Waiting for the next turn makes sure that the move is complete before the
            // level is left.
            var move = Session.FindMoves()[0];
            Swipe(move.from, move.to);
            AwaitTurn();
        }
        // The menu leads to quitting or replaying, and either must be confirmed by giving up. With
        // no way given the list is empty, and the game is restarted instead.
        foreach (string button in way == null ? [] : (string[])["Menu", way, "Give Up"])
        {
            Tap(button);
            Play(1);
        }
        if (way == null) stage.Restart();
        AwaitScreen(way == "Replay" ? SceneName.Game : SceneName.Map);
        // The first move is what makes the purchase final. Until then the full 20 gems come back,
        // even if the same level is played again.
        Assert.Equal(hasMoved ? 20 - price : 20, Gems);
    }

    /// <summary>
    /// Loading may take up to 20 seconds, yet at most one second may be missing from the limit when
    /// the popup appears.
    /// </summary>
    [Fact]
    public void The_clock_of_a_timed_level_waits_for_the_player()
    {
        var timed = new LevelProfileAsset(3, "", LevelFiles.Read("test/time")!);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Game, new GameSceneContext { LevelProfileAsset = timed });
        LevelWay.Await<GamePopupUI>(seconds: 20);
        Assert.InRange(Session.timeLeft, timed.level.limit - 1, timed.level.limit);
    }

    [Fact]
    public void Without_a_level_the_player_is_back_on_the_map()
    {
        // The error is announced before the scene is loaded, since it is expected to come from
        // that call or soon after it.
        ExpectError("cannot be started");
        Core.Get<SceneManager>()!.LoadScene(SceneName.Game, new GameSceneContext());
        Play(1);
        AwaitScreen(SceneName.Map);
    }

    /// <summary>
    /// Levels 41 and 40 lie on the two sides of a border between worlds. Going back to the lower
    /// one shows that the picture follows the level opened and isn't kept from the one before.
    /// </summary>
    [Fact]
    public void Behind_the_board_is_the_window_of_the_levels_own_world()
    {
        LevelWay.Open(41);
        Assert.Equal("backdrops/woolly_downs", Window()?.Name);
        LevelWay.LoseAndLeave();
        LevelWay.Open(40);
        Assert.Equal(Backdrops.Home, Window()?.Name);

        // Looks the background up anew on each call, because the node found for the first level
        // need not be the one of the second.
        static Sprite? Window() => Nodes.First<FieldBackground>()!.image.Sprite;
    }
}
