/*
 * Plays levels until the moves or the time run out, then checks the window that offers more: what
 * it sells, what it takes, and which presses it ignores. A typical test sets gems or a streak
 * before LevelWay.Enter, uses up the moves through LevelWay.RunOutOfMoves or by setting
 * Session.movesCount to 0, and then taps. Play lets game time pass between the taps, and its
 * length is often the very thing under test. Profile, inventory and session are reached through
 * Core, and the base constructor starts the game anew for each test case.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Screens;

/// <summary>The offer of moves, and what follows when it is declined.</summary>
public class LevelLossTests : LevelFlowTest
{
    /// <summary>The moves that the n-th offer of a level sells.</summary>
    static int MovesIn(int offer) => ExtraMovesSettings.GetExtraMovesReward(offer - 1, maxOpenedLevel: 30).moves;

    [Fact]
    public void Moves_cost_what_the_button_says_once_and_come_with_all_their_extras()
    {
        // Fashion power, gems and the highest level are set before the level is entered. The 30
        // matches the maxOpenedLevel that MovesIn asks with, so the expected and the real offer
        // come from the same settings.
        LevelWay.GainFashionPower(10000);
        LevelWay.SetGems(50);
        Saved.maxPlayedLevel = 30;
        LevelWay.Enter(3);
        UserStats.Current.SelectedActiveAbility = UserStats.Current.GetAbility(AbilityType.ExtraMovesBonus);
        // These two calls stand for the first two offers of the level, so the window that opens
        // below is the third one, as MovesIn(offer: 3) expects.
        Session.OnNoMoreMovesAddMoves(0);
        Session.OnNoMoreMovesAddMoves(0);
        // Counted only now, so that a pin which came with the two earlier rounds is not taken for
        // part of the purchase.
        int pins = Inventory.GetBoostersCount(BoosterType.Pin);

        var offer = LevelWay.RunOutOfMoves();
        // The price is read from the button and not from the settings. If it says 12, 38 of the 50
        // gems must be left.
        int left = 50 - int.Parse(offer.noMoreMovesButton.Amount.text);
        Assert.Contains($"{MovesIn(offer: 3)}", offer._moreMovesBtnTxt.text);
        Assert.Equal("+1", offer._discountAbilityAnchor.GetBelow<MoreMoveBonusUI>()!._countText.text);
        Assert.NotNull(offer._discountAbilityAnchor.GetBelow<PowerupUI>());
        Tap("Buy");
        // The purchase is asked for a second time past the button, and then the window is told to
        // go back. A second payment would make Gems differ from left, and a second delivery would
        // give pins + 2.
        offer.onAddMovesPress!();
        offer.Back();
        Assert.Equal((left, pins + 1), (Gems, Inventory.GetBoostersCount(BoosterType.Pin)));
        AwaitTurn();
        // The extras lie on the board only once the turn has come, hence the wait before this
        // check.
        Assert.Equal((MovesIn(offer: 3), 1, 1),
            (Session.movesCount, OnBoard(ChipType.CrossBomb), OnBoard(ChipType.SimpleBomb)));
        Assert.True(CanTap(CurtainMenuUI.Current!.curtainMenuButton.Node));
        // A crash leaves no time for saving on the way out, so what is found afterwards was
        // written at the purchase itself. The spent gems stay spent here, unlike after
        // stage.Restart in the next test.
        Crash();
        // The second one is the gift for so much fashion power.
        Assert.Equal((left, pins + 2), (Gems, Inventory.GetBoostersCount(BoosterType.Pin)));
    }

    [Fact]
    public void Moves_that_nobody_plays_before_the_window_closes_are_taken_back_with_their_extras()
    {
        LevelWay.SetGems(50);
        Saved.maxPlayedLevel = 30;
        LevelWay.Enter(3);
        Session.OnNoMoreMovesAddMoves(0);
        Session.OnNoMoreMovesAddMoves(0);
        int pins = Inventory.GetBoostersCount(BoosterType.Pin);
        LevelWay.RunOutOfMoves();
        Tap("Buy");
        AwaitTurn();
        Assert.Equal(pins + 1, Inventory.GetBoostersCount(BoosterType.Pin));

        // The moves are bought but none is played. Restart closes the game in good order, and this
        // gives back the whole price and takes away the pin that came with the moves.
        stage.Restart();
        AwaitScreen(SceneName.Map);
        Assert.Equal((50, pins), (Gems, Inventory.GetBoostersCount(BoosterType.Pin)));
    }

    [Fact]
    public void Who_plays_the_bought_moves_without_a_pause_is_offered_more()
    {
        LevelWay.SetGems(50);
        LevelWay.Enter(8);
        LevelWay.RunOutOfMoves();
        Tap("Buy");
        // Plays exactly as many moves as the first offer sells. The move is looked up anew in each
        // round, because the board has changed since the last one.
        for (int moves = 0; moves < MovesIn(offer: 1); moves++)
        {
            AwaitTurn();
            GameLoop.Step(20);
            var move = Session.FindMoves()[0];
            Swipe(move.from, move.to);
        }
        LevelWay.Await<NoMoreMovesUI>();
    }

    [Fact]
    public void A_player_who_is_short_of_gems_keeps_them_and_the_offer()
    {
        // Three gems are less than the price, so Buy opens the currency guide instead of paying.
        // The back key may close only that guide: the offer under it must still take a tap, with 0
        // moves and 3 gems.
        LevelWay.SetGems(3);
        LevelWay.Enter(3);
        var offer = LevelWay.RunOutOfMoves();
        Tap("Buy");
        LevelWay.Await<CurrencyGuideUI>(seconds: 1);
        PressBack();
        Play(1);
        Assert.Equal((3, 0, true), (Gems, Session.movesCount, CanTap(offer.buyButton.Node)));
    }

    [Fact]
    public void The_offer_shows_a_mark_and_no_0_for_a_goal_that_is_reached()
    {
        LevelWay.Enter(3);
        // The with expression makes a changed copy, so it has to be written back into the array.
        // It is done before the offer opens, and only the first goal counts as reached: its mark
        // shows and its number is hidden, and for the second goal it is the other way round.
        Session.countOfEachTargetCount[0] = Session.countOfEachTargetCount[0] with { count = 0 };
        var goals = LevelWay.RunOutOfMoves().levelTarget.Get<TargetHandler>()!;
        Assert.Equal((true, false), (goals.yarnTarget_1.completeRoot!.Active, goals.yarnTarget_1.valueRoot!.Active));
        Assert.Equal((false, true), (goals.yarnTarget_2.completeRoot!.Active, goals.yarnTarget_2.valueRoot!.Active));
    }

    [Fact]
    public void How_few_points_are_missing_is_said_in_larger_letters_than_a_caption()
    {
        LevelWay.Enter(126);
        // From now on something comes with the moves, and takes its place beside the text.
        Session.OnNoMoreMovesAddMoves(0);
        // Puts the score 250 under the target: with a target of 5000 it would be 4750, and the
        // text must name the 250.
        Session.score = Game.CurrentLevel!.targetScore - 250;
        var offer = LevelWay.RunOutOfMoves();
        Assert.Contains("250", offer._missTarget.text);
        // FittedSize is what remains after the text was fitted into its place, so the check also
        // fails when the extras beside it press the text too small.
        Assert.True(offer._missTarget.Label!.FittedSize > Theme.SmallText.Size);
    }

    [Fact]
    public void A_streak_is_lost_only_after_a_warning_and_one_tap_tries_again()
    {
        // AddLevel adds to the current level, which takes the player past the level where streaks
        // begin. Without this and the streak of 4 there would be no warning to test.
        Core.Get<ProfileAssistant>()!.AddLevel(WinStreaksController.FEATURE_LEVEL);
        LevelWay.SetStreak(4);
        LevelWay.Enter(3);
        int losses = 0;
        // Counts how often the level ends. It must still be 0 while the warning stands, and 1
        // after the player has given up, although the back key and Back() then come right after
        // one another.
        Core.Get<SceneManager>()!.GetScene<Game>()!.onLevelEnd += (_, _, _) => losses++;
        var offer = LevelWay.RunOutOfMoves();

        // The first press raises the warning and Keep Playing takes it away. The next press must
        // therefore warn again and not give up.
        PressBack();
        Play(0.5);
        Tap("Keep Playing");
        PressBack();
        Assert.Equal((true, 0), (offer.IsInKeepPlaying, losses));
        PressBack();
        offer.Back();
        var screen = LevelWay.Await<GameLostUI>(seconds: 0.5);
        Assert.Contains("4", screen._streakRoot.Text.text);
        // The streak is already gone from the controller while the lose screen still names the 4
        // that were lost.
        Assert.Equal(0, Core.Get<WinStreaksController>()!.GetStreakProgressForLevel(3));

        Play(0.6);
        Tap("Replay");
        AwaitTurn();
        // One loss but two attempts: the first entry and the replay, which a single tap has
        // started.
        Assert.Equal((1, 2), (losses, Profile.GetLevelData(3).totalAttempts));
    }

    /// <param name="pause">From one click to the next. What counts is when the finger came, not when it goes.</param>
    [Theory, InlineData(0), InlineData(0.25)]
    public void Giving_up_warns_of_the_streak_first_even_on_a_double_click(double pause)
    {
        Core.Get<ProfileAssistant>()!.AddLevel(WinStreaksController.FEATURE_LEVEL);
        LevelWay.SetStreak(4);
        LevelWay.Enter(3);
        var offer = LevelWay.RunOutOfMoves();

        Tap(offer.GiveUpButton);
        Play(pause);
        // Taps the place and not the button, so the click lands on whatever lies there by now. It
        // must not count as an answer to the warning that the first click has raised.
        TapAt(ScreenAreaOf(offer.GiveUpButton.Node).Center);
        Play(1);
        Assert.True(offer.IsInKeepPlaying && CanTap(offer.GiveUpButton.Node));
        // After a second of rest the same button gives up for good, so the protection delays the
        // answer and does not block it.
        Tap(offer.GiveUpButton);
        LevelWay.Await<GameLostUI>(seconds: 0.5);
    }

    [Fact]
    public void Keep_playing_buys_nothing_on_a_double_click()
    {
        var offer = OpenWarning();

        // The place is noted before the first tap, because the second tap has to hit the same spot
        // after the warning has gone.
        var place = ScreenAreaOf(offer._keepPlayingButton.Node).Center;
        TapAt(place);
        Play(0.15);
        TapAt(place);
        Play(0.5);
        Assert.Equal((50, false), (Gems, offer.IsInKeepPlaying));
    }

    [Fact]
    public void Who_keeps_playing_after_the_warning_can_buy_once_the_hand_has_rested()
    {
        var offer = OpenWarning();

        Tap(offer._keepPlayingButton);
        Play(0.6);
        // Comes 0.6 seconds after the last tap, which is too early to buy. The same tap after one
        // more second goes through.
        Tap(offer.buyButton);
        Assert.Equal(50, Gems);
        Play(1);
        Tap(offer.buyButton);
        Assert.True(Gems < 50);
    }

    [Fact]
    public void A_press_in_the_offers_first_second_buys_nothing_however_late_it_is_let_go()
    {
        LevelWay.SetGems(50);
        LevelWay.Enter(8);
        Session.movesCount = 0;
        StepUntil(static () => Nodes.First<NoMoreMovesUI>() != null);
        var buy = Nodes.First<NoMoreMovesUI>()!.buyButton.Node;
        Play(0.9);
        // The finger goes down at 0.9 seconds and is lifted 30 frames later. The moment of the
        // press decides, so nothing is bought, while a new press straight afterwards buys.
        TapAt(ScreenAreaOf(buy).Center, frames: 30);
        Assert.Equal(50, Gems);
        TapAt(ScreenAreaOf(buy).Center);
        Assert.True(Gems < 50);
    }

    [Theory]
    [InlineData(0.35, 11)]
    [InlineData(0.8, 5)]
    public void A_hand_that_goes_on_clicking_from_the_board_buys_nothing_until_it_has_rested(double gap, int most)
    {
        LevelWay.SetGems(50);
        LevelWay.Enter(8);
        Session.movesCount = 0;
        var place = Screen.Size / 2;
        // The count first rises after the tap that finds the offer open, and that tap still went
        // to the middle of the board. So 11 means ten clicks on the button, 0.35 seconds apart,
        // and 5 means four, 0.8 seconds apart. Both go on for more than three seconds, so the age
        // of the window alone does not open the button to a busy hand.
        for (int clicksOnOffer = 0; clicksOnOffer < most;)
        {
            TapAt(place);
            Play(gap);
            if (Nodes.First<NoMoreMovesUI>() is not { } offer) continue;
            place = ScreenAreaOf(offer.buyButton.Node).Center;
            clicksOnOffer++;
        }
        Assert.Equal(50, Gems);
        Play(1);
        TapAt(place);
        Assert.True(Gems < 50);
    }

    [Fact]
    public void A_hand_that_plays_on_over_the_offer_gives_nothing_up_in_its_first_two_seconds()
    {
        LevelWay.Enter(3);
        Session.movesCount = 0;
        StepUntil(static () =>
        {
            // The condition itself taps, near the left edge, so the hand is busy right up to the
            // frame in which the offer appears.
            TapAt(new Vector2(40, Screen.Height / 2));
            return Nodes.First<NoMoreMovesUI>() != null;
        });
        var offer = Nodes.First<NoMoreMovesUI>()!;
        // The presses fall about 0.5, 1 and 1.5 seconds after the offer has come. Half a second
        // later the button must work and a single tap must give up, as no streak was set that
        // would call for a warning.
        for (int press = 0; press < 3; press++)
        {
            Play(0.5);
            TapAt(ScreenAreaOf(offer.GiveUpButton.Node).Center);
        }
        Play(0.5);
        Assert.True(CanTap(offer.GiveUpButton.Node));
        Tap(offer.GiveUpButton);
        LevelWay.Await<GameLostUI>(seconds: 0.5);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    [InlineData(0.5)]
    [InlineData(0.9)]
    public void The_back_key_gives_nothing_up_before_the_offer_can_be_read(double after)
    {
        LevelWay.Enter(3);
        Session.movesCount = 0;
        StepUntil(static () => Nodes.First<NoMoreMovesUI>() != null);
        // Even at 0.9 seconds the back key is ignored. The wait that follows is long enough for a
        // wrongly accepted press to show as a vanished buy button.
        Play(after);
        PressBack();
        Play(1.5);
        Assert.True(CanTap(Nodes.First<NoMoreMovesUI>()!.buyButton.Node));
    }

    [Fact]
    public void The_offer_comes_soon_and_brings_all_that_it_says()
    {
        LevelWay.Enter(3);
        Session.movesCount = 0;
        StepUntil(static () => Nodes.First<NoMoreMovesUI>() != null, seconds: 2.1);
        var offer = Nodes.First<NoMoreMovesUI>()!;
        Play(0.3);
        // A scale of 1, to two decimals, means that the part has finished growing in. This must be
        // so 0.3 seconds after the window appears.
        Assert.All([offer.noMoreMovesText.Node, offer.levelTarget, offer.buyButton.Node, offer.GiveUpButton.Node],
            static part => Assert.Equal(1, part.LocalScale.X, 2));
    }

    [Fact]
    public void The_pet_starts_back_once_at_the_question_and_once_at_the_offer()
    {
        LevelWay.Enter(3);
        // The first press opens the question whether to quit, and the second closes it, so that
        // the level goes on and can run out of moves.
        PressBack();
        Assert.Equal(1, Gestures(static () => Nodes.First<QuitLevelUI>()?.Pet));
        PressBack();
        AwaitTurn();
        Session.movesCount = 0;
        Assert.Equal(1, Gestures(static () => Nodes.First<NoMoreMovesUI>()?.Pet));

        static int Gestures(Func<PanelPet?> find)
        {
            // Waits for the skeleton, then watches 60 frames. A gesture is a clip that does not
            // loop and has begun to run. The set keeps a track entry once however many frames it
            // lasts, so the result is the number of gestures and not of frames.
            StepUntil(() => find()?.View.catSpineView != null);
            var pet = find()!.View.catSpineView!.anim;
            var seen = new HashSet<TrackEntry>();
            for (int frame = 0; frame < 60; frame++, GameLoop.Step())
                if (pet.Current() is { Loop: false, Time: > 0 } gesture) seen.Add(gesture);
            return seen.Count;
        }
    }

    [Fact]
    public void The_board_does_not_light_up_between_the_offer_and_the_lose_screen()
    {
        LevelWay.Enter(3);
        Tap(LevelWay.RunOutOfMoves().GiveUpButton);
        // One dark background is enough in a frame, whichever window it belongs to, so the offer
        // may hand over to the lose screen. A single frame under 95 percent of the usual darkness
        // fails.
        for (int frame = 0; frame < 60; frame++, GameLoop.Step())
            Assert.Contains(Nodes.All<BgTransparencyAnimator>(),
                static dark => dark.Target.Alpha > 0.95f * UIConfig.BgDefaultAlpha);
        Assert.Single(Nodes.All<GameLostUI>());
        Assert.Null(Nodes.First<NoMoreMovesUI>());
    }

    [Fact]
    public void A_timed_level_sells_seconds()
    {
        LevelWay.SetGems(50);
        var timed = new LevelProfileAsset(3, "", LevelFiles.Read("test/time")!);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Game, new GameSceneContext { LevelProfileAsset = timed });
        AwaitTurn();
        LevelWay.RunOutOfMoves();
        Tap("Buy");
        AwaitTurn();
        // A move is worth three seconds here. If the offer had 5 moves, 14 to 15 seconds would
        // pass, as the clock may have run a little before the check.
        Assert.InRange(Session.timeLeft, 3 * MovesIn(offer: 1) - 1, 3 * MovesIn(offer: 1));
    }

    [Fact]
    public void The_clock_starts_with_the_first_turn()
    {
        // Open does not wait for the first turn, so the three seconds pass before the player can
        // move. With a limit of 60 the clock must still show 60 then, and 59 when the turn comes.
        LevelWay.Open(96);
        Play(3);
        int limit = Game.CurrentLevel!.limit;
        Assert.Equal(limit, Session.timeLeft);
        AwaitTurn();
        Assert.Equal(limit - 1, Session.timeLeft);
    }

    [Fact]
    public void The_clock_stands_still_while_a_booster_is_bought()
    {
        LevelWay.Enter(96);
        // Takes away all pins, because the button leads to the purchase popup only when there is
        // none to use.
        Inventory.DecCount(Inventory.GetBooster(BoosterType.Pin)!, Inventory.PinBoostersCount);
        Tap(Nodes.First<BoosterButtonManager>()!.GetBoosterButton(BoosterType.Pin)!.button);
        LevelWay.Await<BoostersPopupUI>(seconds: 1);
        // Only one second is left and five are played, so a clock that went on would have run out.
        float left = Session.timeLeft = 1;
        Play(5);
        Assert.Equal((left, SessionAssistant.State.PopupPurchaseBooster), (Session.timeLeft, Session.currentState));
    }

    [Fact]
    public void A_goal_that_is_reached_at_the_last_moment_wins_without_an_offer()
    {
        LevelWay.Enter(3);
        Session.movesCount = 0;
        // Stops when the session has decided for the offer but before its window is looked for.
        // The goal is reached in this gap, and the win has to come first.
        StepUntil(static () => Session.currentState == SessionAssistant.State.PopupNoMoreMoves);
        LevelWay.ReachGoal();
        StepUntil(static () => Nodes.First<NoMoreMovesUI>() != null || Nodes.First<GameWinUI>() != null);
        Assert.Null(Nodes.First<NoMoreMovesUI>());
    }

    /// <summary>Gives up with a streak at stake and 50 diamonds, up to the question whether to keep playing.</summary>
    static NoMoreMovesUI OpenWarning()
    {
        Core.Get<ProfileAssistant>()!.AddLevel(WinStreaksController.FEATURE_LEVEL);
        LevelWay.SetStreak(4);
        LevelWay.SetGems(50);
        LevelWay.Enter(3);
        var offer = LevelWay.RunOutOfMoves();
        Tap(offer.GiveUpButton);
        // Long enough for the warning to accept presses, so the callers measure time from their
        // own first tap.
        Play(1.5);
        return offer;
    }
}
