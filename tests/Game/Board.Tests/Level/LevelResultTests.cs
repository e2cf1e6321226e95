/*
 * Wins levels and checks what is paid, when it is saved, and which scene or popup follows. Most
 * tests note the purse or the profile first, enter a level, bring about the win through
 * LevelWay.Win, LevelWay.ReachGoal or Session.GameWin, and compare afterwards. Many cut the game
 * off before the win screen has done its work, by Crash or by a restart, since the result has to
 * be saved without it. Later tests follow the player from the win screen to the next level, the
 * map, the needles or an envelope.
 */
namespace Purlpaws.Tests.Screens;

/// <summary>What a win pays, and where the player goes from there.</summary>
public class LevelResultTests : LevelFlowTest
{
    /// <summary>A level whose win brings neither a garment nor an envelope.</summary>
    static int PlainLevel => Enumerable.Range(6, 13).First(static level => Game.CanPlayNextLevel(level, out _)
        && Core.Get<QuestManager>()!.GetAllQuestsForLevel(level).Count == 0
        && MilestoneRewardsConfig.GetRewardForLevel(level) == null);

    /// <summary>
    /// Adds up the coils of all kinds, so a test can check the amount of yarn without knowing which
    /// kind a level pays.
    /// </summary>
    static (int Coins, int Yarn) Purse =>
        (Inventory.CoinsItem.quantity, Inventory.Coils.Values.Sum(static coil => coil.quantity));

    /// <summary>
    /// Yarn is paid for stars that are new, and coins when the win has three stars. So 0 to 1 pays
    /// the yarn of one star and no coins, 2 to 3 pays the yarn of the third star and the full
    /// coins, and 3 to 3 pays no yarn and only the coins for a repeat.
    /// </summary>
    [Theory]
    [InlineData(0, 1, null)]
    [InlineData(0, 3, nameof(ProjectParameters.CoinForGameWinAmount))]
    [InlineData(1, 2, null)]
    [InlineData(2, 3, nameof(ProjectParameters.CoinForGameWinAmount))]
    [InlineData(3, 1, null)]
    [InlineData(3, 3, nameof(ProjectParameters.CoinForFirstLevelsRepeat))]
    public void New_stars_pay_yarn_and_three_pay_coins_and_all_is_saved_before_the_show(
        int before, int won, string? pay)
    {
        // The attribute can hold only constants, so it names the property and the amount is read
        // from it here. Null stands for no coins.
        int coins = pay == null ? 0 : (int)typeof(ProjectParameters).GetProperty(pay)!.GetValue(null)!;
        // PlainLevel searches levels 6 to 18 anew whenever it is read, and depends on what the
        // player may play. One value is kept, so the whole test speaks of the same level.
        int level = PlainLevel;
        Profile.SetStars(level, before);
        LevelWay.Enter(level);
        var rules = Game.CurrentLevel!;
        List<LevelReward>[] perStar = [rules.firstStarRewards, rules.secondStarRewards, rules.thirdStarRewards];
        // Leaves the stars that are new: with 2 before and 3 won only the third list remains, and
        // with 3 before none does.
        int yarn = perStar.Take(won).Skip(before).Sum(static star => star.Sum(static reward => reward.amount));
        var expected = (Purse.Coins + coins, Purse.Yarn + yarn);

        LevelWay.Win(won);
        // A second report of the same win must not pay again. The crash shortly after it shows
        // that the first one was already saved.
        Session.GameWin();
        Play(0.2);
        Crash();
        Assert.Equal(expected, Purse);
        // The better result stays: who had 3 stars and now wins 1 keeps 3.
        Assert.Equal((Math.Max(before, won), level + 1), (Profile.GetStars(level), Saved.currentLevel));
        // A level counts as passed only with its first win, so a repeat adds nothing.
        Assert.Equal(before == 0 ? 1 : 0, Saved.passedLevelsCount);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_game_that_ends_during_the_feast_has_the_win_and_the_pay_for_the_moves_that_were_left(double seconds)
    {
        int level = PlainLevel;
        LevelWay.Enter(level);
        var rules = Game.CurrentLevel!;
        var expected = (Purse.Coins + ProjectParameters.CoinForGameWinAmount, Purse.Yarn
            + rules.firstStarRewards.Concat(rules.secondStarRewards).Concat(rules.thirdStarRewards)
                .Sum(static reward => reward.amount));
        Session.movesCount = 4;
        // The score lies 12000 under the third star and four moves are left, so the third star
        // depends on at least 3000 points for each of them. They must be counted at once, before
        // the feast has played them out.
        Session.score = rules.thirdStarScore - 4 * 3000;
        Session.GameWin();
        GameLoop.Step();
        Play(seconds);
        // Makes sure that the crash really falls into the feast. After its end the test would
        // prove nothing.
        Assert.True(Session.IsCelebrating);

        Crash();
        Assert.Equal(expected, Purse);
        Assert.Equal((3, level + 1, 1), (Profile.GetStars(level), Saved.currentLevel, Saved.passedLevelsCount));
    }

    [Fact]
    public void Who_closes_the_window_while_the_pet_still_strikes_has_won_too()
    {
        int level = PlainLevel;
        LevelWay.Enter(level);
        Session.movesCount = 4;
        Session.score = Game.CurrentLevel!.thirdStarScore - 4 * 3000;
        // The win is reported while a booster is still at work, so it cannot be shown at once and
        // has to survive the closing of the window.
        Session.ChangeState(SessionAssistant.State.Booster);
        Session.GameWin();
        Play(1);
        // Read before the game quits, because the backend is asked for this player afterwards.
        string player = Core.Get<OrvantaController>()!.ProfileId;

        GameStart.Quit();
        // Opens the backend anew after quitting, so the text shows what was really sent. The
        // restart that follows checks the player's own save as well.
        string sent = LocalBackend.Open().Fetch(player, HeadVersionCollection.Important)!.Value.Text;
        Assert.Equal(level + 1, ImportantData.Deserialize(sent)!.currentLevel);
        Crash();
        Assert.Equal((3, level + 1, 1), (Profile.GetStars(level), Saved.currentLevel, Saved.passedLevelsCount));
    }

    [Fact]
    public void Who_closes_the_window_while_the_last_two_specials_react_has_won_too()
    {
        const int level = 8;
        LevelWay.Enter(level);
        var (from, to) = (Session.FindMoves()[0].from, Session.FindMoves()[0].to);
        // Puts two specials on the two places of a possible move and swaps them, so that a long
        // reaction is running when the goal is reached.
        BonusGenerator.Generate(from, ChipType.SimpleBomb);
        BonusGenerator.Generate(to, ChipType.CrossBomb);
        Session.SwapByPlayer(Slot.GetSlot(from)!.chip!, Slot.GetSlot(to)!);
        StepUntil(static () => !Session.swaping);
        LevelWay.ReachGoal();
        GameLoop.Step();
        // No verdict yet: the window must close before the win has been declared, or this would be
        // the same case as a finished win.
        Assert.Null(Session.Verdict);

        stage.Restart();
        AwaitScreen(SceneName.Map);
        Assert.Equal((level + 1, 1), (Saved.currentLevel, Saved.passedLevelsCount));
    }

    [Fact]
    public void Stars_that_the_feast_adds_are_paid_as_well()
    {
        int level = PlainLevel;
        LevelWay.Enter(level);
        var rules = Game.CurrentLevel!;
        int coins = Purse.Coins;
        (Session.movesCount, Session.score) = (0, rules.firstStarScore);
        // With no moves left and a score just at the first star, the first save holds one star and
        // no coins.
        Session.GameWin();
        GameLoop.Step();
        Assert.Equal((1, coins), (Profile.GetStars(level), Purse.Coins));

        // Stands for points that the feast brings. The two new stars and the coins are added to
        // the first result, but the level is still counted as passed only once.
        Session.score = rules.thirdStarScore;
        LevelWay.Await<GameWinUI>();
        Assert.Equal((3, coins + ProjectParameters.CoinForGameWinAmount, 1),
            (Profile.GetStars(level), Purse.Coins, Saved.passedLevelsCount));
    }

    /// <summary>Things that count for the goal can still be on their way to it.</summary>
    [Fact]
    public void A_goal_that_is_reached_while_the_chips_are_mixed_is_won_when_they_lie_again()
    {
        int level = PlainLevel;
        LevelWay.Enter(level);
        Session.movesCount = 4;
        Session.score = Game.CurrentLevel!.thirdStarScore - 4 * 3000;
        Session.StartRoutine(Session.Shuffle(force: true));
        Play(0.2);
        // The goal is reported in the middle of the shuffle. The state must stay Shuffle and no
        // star may be stored until the chips lie again.
        Session.GameWin();
        GameLoop.Step();
        Assert.Equal((SessionAssistant.State.Shuffle, 0), (Session.currentState, Profile.GetStars(level)));

        StepUntil(static () => Session.currentState == SessionAssistant.State.BonusGame);
        Assert.Null(Nodes.First<GameWinUI>());
        // The stars are stored when the feast begins, while the win screen is not there yet. At
        // its end the four moves are used up.
        Assert.Equal(3, Profile.GetStars(level));
        LevelWay.Await<GameWinUI>();
        Assert.Equal(0, Session.movesCount);
    }

    [Fact]
    public void The_pets_daily_coins_and_yarn_come_with_the_first_win_of_the_day_only()
    {
        LevelWay.GainFashionPower(10000);
        var (level, stats) = (PlainLevel, UserStats.Current);
        // With three stars already earned, a win with one star pays nothing by itself. What the
        // purse gains can only come from the pet.
        Profile.SetStars(level, 3);
        // The first win brings the steady extra coins and the daily ones, and the daily yarn. The
        // second brings only the steady coins.
        Assert.Equal((stats.ExtraCoins + stats.ExtraCoinsDailyAmount, stats.ExtraYarnDailyAmount), WinOnce());
        Assert.Equal((stats.ExtraCoins, 0), WinOnce());

        (int, int) WinOnce()
        {
            LevelWay.Enter(level);
            var before = Purse;
            LevelWay.Win(1);
            return (Purse.Coins - before.Coins, Purse.Yarn - before.Yarn);
        }
    }

    [Fact]
    public void The_toy_that_a_level_gives_is_seen_on_the_win_screen()
    {
        // AddLevel adds to the current level, so the difference leads exactly to level 14.
        Core.Get<ProfileAssistant>()!.AddLevel(14 - Saved.currentLevel);
        LevelWay.Enter(14);
        var toy = Inventory.GetToy((ToysType)Game.CurrentLevel!.sugarTypeIndex)!;
        int before = toy.quantity;
        // Sets the number that the goal asks for directly. The session has to notice it in a later
        // step, hence the wait before the win.
        Session.targetSugarDropsCount = Game.CurrentLevel.targetSugarDropsCount;
        StepUntil(static () => Session.reachedTheTarget);
        LevelWay.Win(1);
        // The toy is owned as soon as the level is won. The screen below only shows it and must
        // have a picture for it.
        Assert.Equal(before + 1, toy.quantity);
        var shown = LevelWay.Await<GameWinUI>(seconds: 5).toyProxy;
        Assert.True(shown.IsActive && shown.image is { Enabled: true, Sprite: not null });
    }

    [Fact]
    public void The_gifts_of_a_streak_are_paid_with_the_result_and_not_again_by_the_screen()
    {
        int level = PlainLevel, collected = 0;
        Core.Get<ProfileAssistant>()!.AddLevel(WinStreaksController.FEATURE_LEVEL);
        // The fifth win in a row brings all gifts that there are.
        LevelWay.SetStreak(WinStreaksController.MaxMicroProgress - 1);
        LevelWay.Enter(level);
        Core.Get<QuestEventBus>()!.onWinStreakMicroCollect += () => collected++;
        // Coins and yarn go into one sum, as the gifts are simply added up by amount. The purse is
        // added up in the same way below.
        int pay = Game.CurrentLevel!.firstStarRewards.Sum(static reward => reward.amount)
            + WinStreakSettings.Data.MicroRewardsCollection.Sum(static gift => gift.amount);
        int expected = Purse.Coins + Purse.Yarn + pay;
        LevelWay.Win(1);
        // The purse is noted before the win screen comes. When the screen shows the same gifts,
        // neither the purse nor the number of collections may change.
        var paid = Purse;
        Assert.Equal((expected, 1), (paid.Coins + paid.Yarn, collected));
        LevelWay.Await<GameWinUI>(seconds: 5);
        Assert.Equal((1, paid), (collected, Purse));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void An_endless_level_pays_three_stars_and_keeps_none(int before)
    {
        // The player starts on level 1, so this leads to level 21. The check at the end shows that
        // an endless win does not move it.
        Core.Get<ProfileAssistant>()!.AddLevel(20);
        Profile.SetStars(3, before);
        LevelWay.Open(3, isUnlimited: true);
        AwaitTurn();
        // An endless game has its own count of attempts, and the ordinary count of the level stays
        // at 0.
        Assert.Equal((1, 0), (Saved.curUnlimLevelAttempts, Profile.GetLevelData(3).totalAttempts));
        // A streak that runs today would pay too.
        Core.Get<WinStreaksController>()!.ActiveStreaks.Clear();
        int coins = Purse.Coins;
        LevelWay.Win(1);
        // The coins for three stars are paid although the win has one, while the stars stored for
        // the level stay as they were.
        Assert.Equal((coins + ProjectParameters.CoinForGameWinAmount, before, 21),
            (Purse.Coins, Profile.GetStars(3), Saved.currentLevel));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(126)]
    public void The_bar_of_an_endless_level_is_full_when_its_goal_is_reached_be_it_yarn_or_points(int level)
    {
        LevelWay.Open(level, isUnlimited: true);
        AwaitTurn();
        LevelWay.ReachGoal();
        Play(2);
        Assert.Equal(1, Core.Get<GameUI>()!.fillImage.Fill);
    }

    /// <summary>
    /// The cases fix the order of choice. A playable next level comes first even when there is
    /// knitting to do, then an endless level goes on, then the needles call, and the map is what
    /// remains.
    /// </summary>
    [Theory]
    [InlineData(true, false, false, WayOn.NextLevel)]
    [InlineData(true, false, true, WayOn.NextLevel)]
    [InlineData(false, true, true, WayOn.EndlessLevel)]
    [InlineData(false, false, true, WayOn.Knitting)]
    [InlineData(false, false, false, WayOn.Map)]
    public void The_way_on(bool canPlayNext, bool isUnlimited, bool mustKnit, WayOn way) =>
        Assert.Equal(way, Game.ChooseWayOn(canPlayNext, isUnlimited, mustKnit));

    [Fact]
    public void The_first_win_leads_to_the_needles()
    {
        LevelWay.Enter(1);
        LevelWay.Win(1);
        LevelWay.PressNext();
        AwaitScreen(SceneName.Knitting);
    }

    [Fact]
    public void With_other_work_on_the_needles_their_popup_comes_and_its_cross_leads_to_the_next_level()
    {
        // Something that takes another hour lies on the needles, so they are not free when the
        // first win would lead there.
        Profile.persistedData.characterData.timeKnittingItems.Add(new()
        {
            itemRefGuid = Outfitter.Give(Outfitter.Scarf).referenceGUID, finishKnitTime = UnbiasedTime.Now.AddHours(1),
        });
        LevelWay.Enter(1);
        LevelWay.Win(1);
        LevelWay.PressNext();
        LevelWay.Await<TimeKnittingPopup>(seconds: 1);
        // The back key stands for the cross of the popup. It must lead on to level 2 and not back
        // to the map.
        PressBack();
        AwaitTurn();
        Assert.Equal(2, Game.CurrentLevelNumber);
    }

    [Fact]
    public void A_milestone_is_in_the_save_as_soon_as_its_level_is_won_and_another_win_pays_nothing_more()
    {
        var milestone = MilestoneRewardsConfig.Rewards.rewards[0];
        LevelWay.Enter(milestone.level);
        LevelWay.Win(1);
        // The crash comes 0.2 seconds after the win, before anybody could have claimed the reward
        // on the screen.
        Play(0.2);
        Crash();
        Assert.True(Profile.persistedData.mapProgressData.WasMilestoneRewardClaimed(milestone.id));

        int coins = Inventory.CoinsItem.quantity;
        LevelWay.Enter(milestone.level);
        LevelWay.Win(1);
        // A repeat with one star pays no coins of its own, so the unchanged number of coins shows
        // that the milestone was not paid again.
        Assert.False(LevelWay.Await<GameWinUI>(seconds: 4).HasJustClaimedMilestone);
        Assert.Equal(coins, Inventory.CoinsItem.quantity);
    }

    [Theory]
    [InlineData("scarf_pretzel")]
    [InlineData("hat_puddle")]
    public void Who_passed_a_level_before_it_had_a_pattern_gets_that_by_winning_it_again(string garment)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        // Lifts the player to level 90 without winning the levels between, which leaves their
        // patterns missing.
        profile.AddLevel(90 - profile.CurrentLevel);
        var item = Dresser.Kind(garment);
        // The way to the garment is asked anew in each round and the first level that still owes a
        // part is played. The loop ends with the whole pattern or when no level is left. The check
        // inside makes sure that a win takes its level off the list, as the loop would not end
        // otherwise.
        while (GarmentWay.Of(item) is { HasPattern: false, PatternLevels: [var level, ..] })
        {
            LevelWay.Enter(level);
            LevelWay.Win(1);
            var screen = LevelWay.Await<GameWinUI>(seconds: 4);
            Assert.DoesNotContain(level, GarmentWay.Of(item).PatternLevels);
            Assert.Equal(screen.HasJustClaimedMilestone, screen._winScreenProgressUI.Node.Active);
        }
        // Playing old levels again must not move the player from level 90.
        Assert.Equal((GarmentStep.Pattern, 90), (GarmentWay.Of(item).Step, Saved.currentLevel));
    }

    [Theory]
    [InlineData(false, "Knit on the map: click the picture!")]
    [InlineData(true, "The pattern is complete!")]
    public void The_win_that_completes_a_pattern_fills_the_bar_and_says_where_to_knit(bool isKnitting, string words)
    {
        // With a beret on the needles the new garment cannot be started, so the text only reports
        // the pattern and the picture takes no tap.
        if (isKnitting) Outfitter.PutOnNeedles("hat_beret", minutes: 30);
        LevelWay.Enter(GarmentWay.Of(Dresser.Kind("scarf_opinions")).Level);
        LevelWay.Win(1);
        var panel = LevelWay.Await<GameWinUI>(seconds: 4)._winScreenProgressUI;
        Assert.Equal(words, panel._oneLeftLabelText.text);
        Assert.Equal(1, panel._sliderWithBoxes._sliderFront.Value);
        // The panel fades in, and only when it is fully there does it make sense to ask whether
        // the picture can be tapped.
        StepUntil(() => panel._progressGroup.Alpha == 1);
        Assert.Equal(!isKnitting, CanTap(panel.Garment.Node));
        if (isKnitting) return;
        Tap(panel.Garment);
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void During_a_streak_a_click_on_the_garment_leads_to_the_map_after_the_gifts()
    {
        int level = GarmentWay.Of(Dresser.Kind("hat_puddle")).Level;
        // Marks the pattern parts from lower levels as received, so that the win below is not left
        // waiting for them.
        Core.Get<QuestManager>()!.GetListOfQuestsWithType(QuestType.AcquirePatternPart)
            .FindAll(half => half.FindLevelNumber() < level).ForEach(static half => half.ForceComplete());
        LevelWay.Enter(level);
        LevelWay.Win(1);
        var screen = LevelWay.Await<GameWinUI>(seconds: 5);
        Assert.True(screen.winStreakNext.IsActive);
        // Tapped while the streak still has its gifts to show. The wish is kept: the next button
        // later leads to the map and not to the next level.
        Tap(screen._winScreenProgressUI.Garment);
        Play(4);
        Tap(screen.nextButton);
        AwaitScreen(SceneName.Map);
    }

    [Fact]
    public void Next_loads_one_level_however_often_it_is_tapped_and_a_quick_player_soon_moves_again()
    {
        int level = PlainLevel, changes = 0;
        LevelWay.Enter(level);
        LevelWay.Win(2);
        // Added after the level was entered, so only the way out of it is counted.
        Core.Get<SceneManager>()!.SceneLoading += (_, _) => changes++;
        var screen = LevelWay.PressNext();
        double tapped = Time.Real;
        // Both buttons are clicked directly, past any check of whether they can be tapped. Neither
        // may start a second change of scene.
        screen.nextButton.Click();
        screen.smallCloseButton.Click();
        AwaitTurn();
        Assert.Equal((level + 1, 1), (Game.CurrentLevelNumber, changes));
        Assert.InRange(Time.Real - tapped, 0, 2.5);
    }

    [Fact]
    public void An_envelope_pays_once_and_is_opened_before_the_player_leaves()
    {
        var quests = Core.Get<QuestManager>()!;
        // Looks through levels 2 to 41 for the first with an envelope, so the test does not depend
        // on a fixed level.
        int level = Enumerable.Range(2, 40).First(level =>
            quests.GetAllQuestsForLevel(level).Exists(static quest => quest.questType == QuestType.Envelope));
        var prize = quests.GetItemRewardsForLevel(level)[0];
        int before = Owned();
        LevelWay.Enter(level);
        Session.score = Game.CurrentLevel!.firstStarScore;
        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>(seconds: 8);
        // The prize is owned before the envelope is opened. Opening it must then leave the number
        // as it is.
        int paid = Owned();
        Assert.True(paid > before);

        // Going back from the win screen must not skip the envelope, which comes up first.
        Nodes.First<GameWinUI>()!.Back();
        LevelWay.Await<EnvelopePopupUI>();
        StepUntil(static () =>
        {
            // Taps the middle in each check until the scene changes, as the envelope may need more
            // than one tap.
            TapAt(Screen.Size / 2);
            return Core.Get<SceneManager>()!.IsInTransition;
        });
        AwaitScreen(SceneName.Map);
        Assert.Equal(paid, Owned());

        int Owned() => Inventory.GetInventoryItemsByBaseGUID(prize.ItemGuid).Sum(static item => item.quantity);
    }

    [Fact]
    public void An_envelope_shows_the_coins_that_come_in_place_of_what_the_player_has_bought()
    {
        var (quests, items) = (Core.Get<QuestManager>()!, Core.Get<ItemDB>()!);
        // The pattern fits only a level with exactly one reward whose replacement is coins.
        int level = Enumerable.Range(2, 40).First(level =>
            quests.GetItemRewardsForLevel(level) is [{ AlternativeItemGuid: GuidHelper.CoinsGUID }]);
        var prize = quests.GetItemRewardsForLevel(level)[0];
        // The player gets the prize beforehand, which is the case in which the coins take its
        // place.
        Outfitter.Give(items.GetItem(prize.ItemGuid!)!.name);
        // The sum is made before the level: the coins of a win with three stars and the
        // replacement. Both must be in the purse when the envelope appears.
        int coins = Purse.Coins + ProjectParameters.CoinForGameWinAmount + prize.AlternativeQuantity;
        LevelWay.Enter(level);
        LevelWay.Win(stars: 3);
        LevelWay.PressNext();

        var envelope = LevelWay.Await<EnvelopePopupUI>();
        Assert.Equal(coins, Purse.Coins);
        Assert.Contains(items.GetItem(GuidHelper.CoinsGUID)!.localizedName.value, envelope._tittle.text);
        Assert.Contains($"{prize.AlternativeQuantity}", envelope._count.text);
        // Nobody taps here, so the envelope has to close and lead on by itself.
        StepUntil(static () => Core.Get<SceneManager>()!.IsInTransition, seconds: 10);
    }

    [Fact]
    public void An_opened_envelope_doesnt_come_again_with_the_next_part_of_a_pattern()
    {
        const int withEnvelope = 7, withHalf = 14;
        LevelWay.Enter(withEnvelope);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        LevelWay.Await<EnvelopePopupUI>();
        StepUntil(static () => Core.Get<SceneManager>()!.IsInTransition, seconds: 10);
        // The change of scene has only begun at the line above. The next level may be entered only
        // when the new scene is fully loaded.
        StepUntil(static () => Core.Get<SceneManager>()!.IsSceneFullyLoaded);

        LevelWay.Enter(withHalf);
        LevelWay.Win(stars: 1);
        LevelWay.PressNext();
        StepUntil(static () => Core.Get<SceneManager>()!.IsInTransition, seconds: 10);
        // By now the way on has begun, so an envelope left over from level 7 would have come up
        // before this.
        Assert.Null(Nodes.First<EnvelopePopupUI>());
    }

    [Fact]
    public void Yarn_from_an_envelope_flies_to_the_wardrobe_which_has_its_shelf()
    {
        var quests = Core.Get<QuestManager>()!;
        // Takes a level whose only item reward is tagged as a pattern item, which is the kind of
        // prize that has its shelf in the wardrobe.
        LevelWay.Enter(Enumerable.Range(2, 200).First(level => quests.GetRewardItemsForLevel(level)
            is [{ itemTag: ItemTag.PatternItem }]));
        LevelWay.Win(stars: 1);
        LevelWay.Await<GameWinUI>(seconds: 8).Back();
        LevelWay.Await<EnvelopePopupUI>();
        // The bottom panel has to come up by itself after the envelope, without a tap.
        StepUntil(static () => Nodes.First<BottomPanelPopupUI>() != null, seconds: 10);
    }
}
