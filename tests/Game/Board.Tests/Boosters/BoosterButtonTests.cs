/*
 * Plays levels through the real screen and checks the booster buttons, the shop behind them, and
 * the pet with its plate. Button tests go through Begin, which starts level "7", sets the player's
 * progress and stock, and hands back one button; the plate tests start level "8" or "10"
 * themselves. From there a test taps, lets game time pass and reads the inventory, the button row
 * or the scene nodes. The waits matter, since many checks look at an animation halfway or at a
 * moment when input is still held back.
 */
using Purlpaws.Abilities;
using SkiaSharp;

namespace Purlpaws.Tests.Match3;

/// <summary>The buttons in the whole game, and what a booster costs.</summary>
public class BoosterButtonTests : GameTest
{
    /// <summary>
    /// Set by Begin alone, so a test that takes a picture has to call Begin first.
    /// </summary>
    Stage? stage;

    static Inventory Owned => Core.Get<Inventory>()!;
    static BoosterButtonManager Row => Core.Get<GameUI>()!.boosterManager;

    [Theory]
    [InlineData(BoosterType.Pin)]
    [InlineData(BoosterType.Basket)]
    [InlineData(BoosterType.PawBooster)]
    public void A_booster_is_paid_for_once_however_often_the_player_taps(BoosterType booster)
    {
        var button = Begin(booster, owned: 3);
        Tap(button);
        BoosterPlay.TapCell(new(1, 6));
        // This tap and the next follow at once, without waiting for the booster to finish. If
        // either of them counted as a second use, the stock would fall from 3 to 1 instead of 2.
        TapAt(PlaceOfCell(new(2, 6)));
        Tap(button);
        AwaitTurn();
        Assert.Equal((2, "2"), (Owned.GetBoostersCount(booster), button.counter.Node.Get<TextProxy>()!.text));
        Assert.Null(Row.activeButton);
    }

    [Theory]
    [InlineData(AbilityType.ExtraFlowerOnStart, true)]
    [InlineData(AbilityType.TailOnBowl, false)]
    public void A_full_plate_calls_for_a_tap_unless_it_goes_off_by_itself(AbilityType ability, bool calls)
    {
        StartGame("8");
        AwaitTurn();
        // The level's plate is replaced by an automatic one with the ability under test.
        // ExtraFlowerOnStart does nothing for a full plate, so that one has to ask for a tap.
        var plate = BoosterPlay.LayPlate(isAutomatic: true, ability);
        var call = plate.Node.Find("Dish")!.Find("Tap")!;
        plate.CollectFish(plate.Capacity, animated: true);
        Play(1);
        Assert.Equal(calls, call.Active);

        // Only the plate that calls is clicked. The other must reach its first use unaided, or the
        // wait below does not end well.
        if (calls) plate.OnClick();
        StepUntil(() => plate.UsagesCount == 1);
        Assert.False(call.Active);
    }

    [Theory]
    [InlineData(BoosterType.Pin, "Pin")]
    [InlineData(BoosterType.Pin, "Basket")]
    [InlineData(BoosterType.Basket, "Menu")]
    [InlineData(BoosterType.Basket, "Escape")]
    [InlineData(BoosterType.PawBooster, "PawBooster")]
    [InlineData(BoosterType.PawBooster, "Escape")]
    public void One_that_is_put_back_costs_nothing(BoosterType booster, string by)
    {
        Tap(Begin(booster, owned: 3));
        Play(0.5);
        // The row refuses to flash a hint while a booster is in the hand.
        Assert.False(Row.BoosterFlash(booster));
        // The paw needs two chips. With one chosen it is halfway through its work, and putting it
        // back must still be free.
        if (booster == BoosterType.PawBooster) BoosterPlay.TapCell(new(1, 6));
        // Other values are names of things on the screen to tap: the same button, another
        // booster's button or the menu.
        if (by == "Escape") PressBack();
        else Tap(by);
        Play(1);
        // The back key has to be used up by the booster; otherwise it would open the dialog for
        // leaving the level.
        Assert.Null(Nodes.First<QuitLevelUI>());
        Assert.Equal(3, Owned.GetBoostersCount(booster));
        Assert.Equal(SessionAssistant.State.Field, Core.Get<SessionAssistant>()!.currentState);
        Assert.True(Row.activeButton == null && Core.Get<ControlAssistant>()!.Enabled);
    }

    [Fact]
    public void A_press_beside_the_menu_closes_it_and_leaves_the_paw_behind_it_in_the_hand()
    {
        var button = Begin(BoosterType.PawBooster, owned: 1);
        Tap(button);
        Play(0.5);
        BoosterPlay.TapCell(new(1, 6));
        Tap("Menu");
        Play(1);
        // The press lands where the paw's own button lies. If it went through the open menu it
        // would put the paw back, and activeButton would be null.
        TapAt(ScreenAreaOf(button.Node).Center);
        Play(1);
        Assert.Equal((ECurtainMenuStatus.Closed, button), (CurtainMenuUI.Current!.MenuStatus, Row.activeButton));
    }

    [Theory]
    [InlineData(BoosterType.Pin)]
    [InlineData(BoosterType.PawBooster)]
    public void A_double_click_takes_it_up_and_another_puts_it_back(BoosterType booster)
    {
        var button = Begin(booster, owned: 1);
        // The first round expects the button in the hand, the second expects nothing there.
        foreach (var inHand in (BoosterButton?[])[button, null])
        {
            Tap(button);
            Play(0.2);
            // This second tap comes 0.2 seconds after the first and must not undo it, so a pair of
            // taps changes the state once.
            Tap(button);
            Play(0.5);
            Assert.Same(inHand, Row.activeButton);
            // The paw has a chip by then, and waits for the other one.
            if (inHand != null && booster == BoosterType.PawBooster) BoosterPlay.TapCell(new(1, 6));
        }
    }

    [Fact]
    public void Without_any_a_lesson_gives_one_for_free_and_after_it_a_tap_asks_for_the_shop()
    {
        var (button, asked) = (Begin(BoosterType.Pin, owned: 0), new List<string>());
        // Listening starts before the free use, so a purchase request made by that use would add
        // an entry and break the check for exactly one.
        Core.Get<SessionEventBus>()!.onBoosterStartPurchase += asked.Add;
        button.SetFree();
        Tap(button);
        BoosterPlay.TapCell(new(1, 6));
        AwaitTurn();
        Assert.Equal(1, Core.Get<SessionAssistant>()!.pinBoostersUsed);

        // From here the same tap with the same empty stock has to lead to the shop.
        button.RemoveFree();
        Tap(button);
        Assert.Equal([GuidHelper.PinBoosterGUID], asked);
        Assert.Null(Row.activeButton);
        // Gives the shop time to open, so that the back key closes it and the turn can return.
        Play(1.5);
        PressBack();
        AwaitTurn();
    }

    [Fact]
    public void The_pet_leaves_its_place_to_the_purse_while_boosters_are_for_sale()
    {
        Tap(Begin(BoosterType.Pin, owned: 0));
        // The pet stays in the scene and is only faded, so its group is fetched once and read both
        // with the shop open and after it has closed.
        var pet = CatView.current!.Node.Get<CanvasGroup>()!;
        Play(1.5);
        Assert.Equal(0, pet.Alpha);
        PressBack();
        Play(1);
        Assert.Equal(1, pet.Alpha);
    }

    [Fact]
    public void Boosters_that_are_bought_in_a_level_can_be_used_at_once()
    {
        var button = Begin(BoosterType.Pin, owned: 0);
        // Plenty of both currencies, so that the price cannot stop the purchase.
        Owned.IncCount(Owned.GetOrCreateInventoryItemByGUID(GuidHelper.CoinsGUID), 100_000);
        Owned.IncCount(Owned.GetOrCreateInventoryItemByGUID(GuidHelper.GemsGUID), 100_000);
        Tap(button);
        Play(1.5);
        Tap(Nodes.First<BoostersPopupUI>()!.applyButton);
        AwaitTurn();
        Play(0.4);
        // Compared with the inventory and not with a fixed number, so the test holds whatever
        // amount one purchase brings.
        Assert.Equal($"{Owned.PinBoostersCount}", button.counter.Node.Get<TextProxy>()!.text);
        Tap(button);
        Assert.Same(button, Row.activeButton);
    }

    [Fact]
    public void The_two_clicks_that_follow_the_one_on_a_booster_buy_none_but_the_next_one_does()
    {
        var button = Begin(BoosterType.Pin, owned: 0);
        Owned.IncCount(Owned.GetOrCreateInventoryItemByGUID(GuidHelper.CoinsGUID), 100_000);
        Tap(button);
        // The clicks fall about 0.65 and 1.2 seconds after the tap on the booster and must buy
        // nothing. The third comes at about 1.75 seconds and must count.
        Play(0.65);
        var buy = Nodes.First<BoostersPopupUI>()!.applyButton;
        for (int click = 0; click < 2; click++)
        {
            Tap(buy);
            Play(0.55);
        }
        Assert.Equal(0, Owned.PinBoostersCount);
        Tap(buy);
        Play(1);
        Assert.Equal(1, Owned.PinBoostersCount);
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(7, true)]
    public void The_pin_opens_at_level_7(int reached, bool isOpen)
    {
        // The stock is one in both cases, so the level reached is all that decides.
        Tap(Begin(BoosterType.Pin, owned: 1, reached));
        Assert.Equal(isOpen, Row.activeButton != null);
    }

    [Fact]
    public void After_a_hint_the_button_is_as_large_as_before()
    {
        var button = Begin(BoosterType.Pin, owned: 1);
        Assert.True(Row.BoosterFlash(BoosterType.Pin));
        Play(0.2);
        Assert.InRange(button.Node.LocalScale.X, 1.05f, 1.3f);
        // A second hint while the button is still enlarged. If the enlarged size were taken as the
        // resting one, the scale at the end would not be one.
        Row.BoosterFlash(BoosterType.Pin);
        Play(2);
        Assert.Equal((Vector2.One, false), (button.Node.LocalScale, button.hintSprite.Enabled));
    }

    [Fact]
    public void One_more_booster_makes_the_button_pulse_and_shows_midway()
    {
        var button = Begin(BoosterType.Pin, owned: 1);
        Play(0.1);
        // The stock goes up before the animation starts, because the counter picks up the new
        // number on the way.
        Owned.IncCount(Owned.GetBooster(BoosterType.Pin)!, 1);
        button.PlayAddingBooster();
        // A quarter of a second in, the button is near its largest and the counter has to read 2
        // already.
        Play(0.25);
        Assert.InRange(button.Node.LocalScale.X, 1.05f, 1.3f);
        Assert.Equal("2", button.counter.Node.Get<TextProxy>()!.text);
        Play(1);
        Assert.Equal((Vector2.One, button.iconIdleScale), (button.Node.LocalScale, button.icon.LocalScale));
    }

    [Theory]
    [InlineData(BoosterType.Basket, BoosterType.Pin)]
    [InlineData(BoosterType.PawBooster, BoosterType.Basket)]
    public void The_rays_of_a_booster_in_hand_leave_its_neighbours_count_readable(BoosterType held, BoosterType beside)
    {
        var button = Begin(held, owned: 1);
        // One pixel in the middle of the neighbour's counter, worked out before anything is taken
        // up, so that later pictures are compared at the same place.
        var count = Screen.ToWindow(ScreenAreaOf(Row.GetBoosterButton(beside)!.counter.Node).Center);
        Play(0.5);
        var usual = Look();
        Tap(button);
        // Five looks 0.3 seconds apart cover one and a half seconds of the turning rays. One ray
        // across the digit at any of them changes the colour.
        for (int turn = 0; turn < 5; turn++)
        {
            Play(0.3);
            Assert.Equal(usual, Look());
        }

        // Reads a fresh frame at each call; picture and bitmap are both disposed before the next
        // one.
        SKColor Look()
        {
            using var picture = stage!.Take();
            using var pixels = SKBitmap.FromImage(picture);
            return pixels.GetPixel((int)count.X, (int)count.Y);
        }
    }

    [Fact]
    public void A_booster_that_is_taken_up_while_one_more_comes_has_its_usual_rays()
    {
        var button = Begin(BoosterType.Pin, owned: 1);
        button.PlayAddingBooster();
        Play(0.2);
        // Taken up 0.2 seconds into the adding animation, which must not leave its own look on the
        // glow.
        Tap(button);
        Play(0.5);
        Assert.Equal((null, Color.White), (button.glow.Material, button.glow.Color));
    }

    [Fact]
    public void The_tray_leaves_the_effects_that_it_shares_with_the_level_on_their_own_layer()
    {
        Begin(BoosterType.Pin, owned: 1);
        Helpers.CreateInstance<CollectBoosterUI>(Footprint.CollectBoosterPopup)!
            .Store(LoadPin(), 3, null, autoDestroy: true);
        // Long enough for the popup to show its three pins and remove itself, after which the
        // shared particles are inspected.
        Play(6);
        // The pool hands the same particles to the level, so a layer changed for the popup and not
        // set back would show up there.
        foreach (string effect in (string[])["fx-moves-fly", "fx-target-hit"])
            Assert.Equal(DrawLayers.UI, Pooling.PoolManager.GetParticles(effect)!.Node.Get<Particles>()!.SortingLayer);
    }

    [Fact]
    public void The_plate_opens_again_when_a_bot_replays_the_level_on_its_board()
    {
        StartGame("10");
        AwaitTurn();
        // Set by hand to stand for what a lesson leaves behind; starting the level again on the
        // same board has to clear it.
        FishBowl.InPlay!.BlockedByTutorial = true;
        Core.Get<FieldAssistant>()!.StartLevel();
        StepUntil(static () => !Core.Get<FieldAssistant>()!.loading);
        // InPlay is read anew here, since the restart may have laid another plate.
        Assert.False(FishBowl.InPlay!.BlockedByTutorial);
    }

    [Fact]
    public void The_level_lays_the_automatic_plate_which_shows_its_card_and_sends_the_pet_out_and_back()
    {
        StartGame("10");
        AwaitTurn();
        var (plate, screen) = (Assert.IsType<FishBowlAuto>(FishBowl.InPlay), Core.Get<GameUI>()!);
        plate.SetupAbility(new Ability { Type = AbilityType.TailOnBowl, Level = 1 });
        plate.CollectFish(plate.Capacity, animated: true);
        // The tail showing means that the pet has left its shelf and is at work on the board.
        StepUntil(static () => Nodes.All<CatPaw>().Exists(static paw => paw.artTale.Node.Active));
        Assert.True(WayFromHome() > 1000);
        Assert.True(plate.Node.GetBelow<PowerupUI>()!.IsActive);

        StepUntil(() => !plate.IsInUse);
        Play(1);
        Assert.True(WayFromHome() < 1);

        // Measures how far the pet's view is from its place on the shelf. Both ends are read at
        // each call, so the result stays right when the shelf moves.
        float WayFromHome() => Vector2.Distance(screen.GetRelativeToCatPos(), screen.catView!.Node.Position);
    }

    [Fact]
    public void The_pet_comes_back_to_its_shelf_though_that_slides_as_a_hint_goes()
    {
        StartGame("8");
        AwaitTurn();
        var (plate, screen) = (FishBowl.InPlay!, Core.Get<GameUI>()!);
        plate.CollectFish(plate.Capacity, animated: true);
        StepUntil(() => screen.IsHintShown);
        plate.OnClick();
        StepUntil(() => !plate.IsInUse);
        // The hint goes only after the plate has finished, so the shelf slides when the pet is on
        // its way home or already there. A pet that aimed at the old spot would end up beside it.
        screen.DestroyHint();
        Play(1);
        Assert.True(Vector2.Distance(screen.GetRelativeToCatPos(), screen.catView!.Node.Position) < 1);
    }

    [Fact]
    public void The_pet_rejoices_when_its_own_strikes_win_the_level()
    {
        StartGame("8");
        AwaitTurn();
        var (plate, pet) = (FishBowl.InPlay!, Core.Get<GameUI>()!.catView!);
        plate.CollectFish(plate.Capacity, animated: true);
        Play(1);
        plate.OnClick();
        // Waits until the pet is in the middle of eating, because the win has to break into that
        // animation and not wait for its end.
        StepUntil(() => pet.IsAnimationPlaying("EATING_CHEW"));
        pet.PlayEmoji(GameScreenEventType.TargetReached);
        Play(0.2);
        Assert.True(pet.IsAnimationPlaying("EMOTION_9_WIN"));
    }

    /// <summary>
    /// Neither ability is set off by a full plate, yet both must show a card.
    /// </summary>
    [Theory]
    [InlineData(AbilityType.ExtraFlowerOnStart)]
    [InlineData(AbilityType.BowlFillSpeed)]
    public void The_plate_wears_the_card_of_the_chosen_ability(AbilityType type)
    {
        StartGame("10");
        AwaitTurn();
        var plate = FishBowl.InPlay!;
        plate.SetupAbility(new Ability { Type = type, Level = 1 });
        Play(1);
        Assert.NotNull(plate.Node.GetBelow<PowerupUI>());
    }

    [Fact]
    public void The_board_is_in_shade_from_when_the_full_plate_takes_it_until_the_tail_comes_soon()
    {
        StartGame("10");
        AwaitTurn();
        var plate = FishBowl.InPlay!;
        plate.SetupAbility(new Ability { Type = AbilityType.TailOnBowl, Level = 1 });
        plate.CollectFish(plate.Capacity, animated: true);
        StepUntil(() => plate.IsInUse);
        Play(0.2);
        // White is the unshaded colour, so not a single cell may have it.
        Assert.DoesNotContain(Color.White, Grounds());

        // The limit is part of the test: the tail has to show within 1.5 seconds, and the shade
        // must still be there at that moment.
        StepUntil(static () => Nodes.All<CatPaw>().Exists(static paw => paw.artTale.Node.Active), seconds: 1.5);
        Assert.DoesNotContain(Color.White, Grounds());
        Play(0.5);
        Assert.All(Grounds(), static ground => Assert.Equal(Color.White, ground));

        // The query runs afresh at each use, so it gives the colours of the current frame.
        static IEnumerable<Color> Grounds() => Nodes.All<SlotLook>().Select(static cell => cell.Ground.Color);
    }

    [Fact]
    public void What_the_paw_strikes_breaks_while_the_paw_is_on_it()
    {
        StartGame("8");
        AwaitTurn();
        var plate = BoosterPlay.LayPlate(isAutomatic: false, AbilityType.None);
        plate.CollectFish(plate.Capacity, animated: true);
        Play(1);
        // The score before the strike. Its first rise marks the frame in which the target breaks.
        int points = Core.Get<SessionAssistant>()!.score;
        plate.OnClick();
        StepUntil(() => Core.Get<SessionAssistant>()!.score > points);
        var paw = Assert.Single(Nodes.All<CatPaw>(), static paw => paw.skeletonAnimation.Node.Active);
        var place = paw.Node.Position;
        // A few frames later the paw must still be visible on the same spot; if it left together
        // with the break, the strike would look empty.
        Play(0.08);
        Assert.Equal((true, place), (paw.skeletonAnimation.Node.Active, paw.Node.Position));
    }

    static ItemView LoadPin()
    {
        var loading = Core.Get<ItemDB>()!.GetItemViewAsync(GuidHelper.PinBoosterGUID);
        // Steps the game while the item loads, as the load may need the loop to go on. The result
        // is taken only once it is complete, so GetResult does not block.
        StepUntil(() => loading.IsCompleted);
        return loading.GetAwaiter().GetResult()!.Instantiate();
    }

    BoosterButton Begin(BoosterType booster, int owned, int reached = 30)
    {
        stage = StartGame("7");
        AwaitTurn();
        var profile = Core.Get<ProfileAssistant>()!;
        // AddLevel takes a difference: a player at level 1 who should have reached 7 is given 6.
        // This has to come before UnlockBoosters, which opens the buttons by the level reached.
        profile.AddLevel(reached - profile.CurrentLevel);
        if (owned > 0) Owned.IncCount(Owned.GetBooster(booster)!, owned);
        Row.UnlockBoosters();
        return Row.GetBoosterButton(booster)!;
    }
}
