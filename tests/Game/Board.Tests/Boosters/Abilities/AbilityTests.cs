/*
 * Checks abilities from the configured map through to what the player sees of them. Fashion power
 * in the inventory decides which entries of FashionPowerAbilityMap are open; UserStats announces
 * new ones and works out their amounts, and the hint, the card, the plate and the board present
 * them. Tests set the power with SetPower or Open and may put a small map of their own in place,
 * which has to happen before the power is set. The presentations run over many frames, so tests
 * play for a time or step until a condition holds.
 */
using Purlpaws.Abilities;
using Purlpaws.Tests.Economy;
using static Purlpaws.Abilities.AbilityType;

namespace Purlpaws.Tests.Match3;

public sealed class AbilityTests : EconomyTest
{
    /// <summary>
    /// Read anew at each use, so code after a Restart doesn't hold on to the stats from before it.
    /// </summary>
    static UserStats Stats => UserStats.Current;

    [Fact]
    public void Each_ability_opens_exactly_at_its_fashion_power_and_is_told_once()
    {
        var told = new List<AbilityType>();
        Stats.OnAbilityAdd += ability => told.Add(ability.Type);
        foreach (var entry in FashionPowerAbilityMap.Data.Collection)
        {
            // One point below the threshold the ability must be closed, and the single point added
            // next must open it. Going down again doesn't matter, as SetPower works in both
            // directions.
            SetPower(entry.UnlockValue - 1);
            Assert.Null(Stats.GetAbility(entry.Ability.Type));
            Inventory.AddExtraFashionPower(1);
            Assert.Same(entry.Ability, Stats.GetAbility(entry.Ability.Type));
        }
        // The list is sorted but not freed of duplicates, so an ability told twice fails here.
        Assert.Equal(AbilityTypes.All, told.Order());
        Assert.Equal(12, Stats.UnlockedActiveAbilities.Count);
    }

    [Fact]
    public void A_leap_over_two_levels_tells_both_and_keeps_the_higher_until_the_power_falls()
    {
        // The higher level stands first on purpose: the expected order 1, 2 must come from the
        // power, not from the place in the list.
        Configuration.AbilityMapB = new() { Collection = [Entry(300, ExtraCoins, 2), Entry(100, ExtraCoins, 1)] };
        Configuration.BoosterRewardAbilitiesB = [];
        var told = new List<int>();
        Stats.OnAbilityAdd += ability =>
        {
            told.Add(ability.Level);
            // Reloads the map in the middle of the announcement. If the stats were walking the
            // live collection, the second level could be lost or the walk could fail.
            Configuration.MarkChachesOutdated();
            _ = FashionPowerAbilityMap.Data;
        };
        var coins = RowOf(ExtraCoins);
        SetPower(300);
        Assert.Equal(coins.InitialValue + coins.ValueStep, Stats.ExtraCoins);
        // At 250 level 2 closes and level 1 applies again, without being announced a second time.
        SetPower(250);
        Assert.Equal(coins.InitialValue, Stats.ExtraCoins);
        Assert.Equal([1, 2], told);
    }

    [Fact]
    public void Of_a_plate_ability_only_higher_levels_are_still_locked()
    {
        Configuration.AbilityMapB = new()
        {
            Collection = [Entry(100, BirdOnBowl, 1), Entry(200, BirdOnBowl, 2), Entry(300, BirdOnBowl, 3)],
        };
        Configuration.BoosterRewardAbilitiesB = [];
        SetPower(200);
        // At power 200 levels 1 and 2 are reached. Level 1 has been replaced by level 2, but must
        // not be listed as locked for that reason.
        Assert.Equal(3, Assert.Single(Stats.GetAllActiveBowlAbilities().locked).Level);
    }

    /// <summary>
    /// Covers a number and a name that are no ability type, a level below 1 and a missing ability.
    /// One bad entry discards the whole map.
    /// </summary>
    [Theory]
    [InlineData("""{ "Type": 7, "Level": 1 }""", "'7 1' at fashion power 5")]
    [InlineData("""{ "Type": 1, "Level": 0 }""", "AbilityMapB is refused")]
    [InlineData("""{ "Type": "Flying", "Level": 1 }""", "'Flying' is no AbilityType")]
    [InlineData("null", "AbilityMapB")]
    public void A_map_with_an_unknown_entry_is_refused_and_the_built_in_one_serves(string ability, string complaint)
    {
        ExpectError(complaint);
        // With two dollar signs only double braces insert a value, so the single braces of the
        // JSON stay as they are.
        Configuration.LoadFromJson($$"""
            { "Params": [], "AbilityMapB": { "Collection": [{ "UnlockValue": 5, "Ability": {{ability}} }] } }
            """);
        Assert.Equal(AbilityTypes.All,
            FashionPowerAbilityMap.Data.Collection.Select(entry => entry.Ability.Type).Order());
    }

    /// <summary>
    /// Either list may be the broken one; in both cases the full built-in map must remain.
    /// </summary>
    [Theory]
    [InlineData(""" "AbilityMapB": { "Collection": [null] } """, "AbilityMapB")]
    [InlineData(""" "BoosterRewardAbilitiesB": [null] """, "BoosterRewardAbilitiesB")]
    public void A_list_with_a_gap_is_refused_too(string section, string complaint)
    {
        ExpectError(complaint);
        Configuration.LoadFromJson($$"""{ "Params": [], {{section}} }""");
        Assert.Equal(AbilityTypes.All.Count, FashionPowerAbilityMap.Data.Collection.Count);
    }

    [Theory]
    [InlineData(PinBoosterReward, BoosterType.Pin)]
    [InlineData(MulticolorBoosterReward, BoosterType.Basket)]
    [InlineData(PawBoosterReward, BoosterType.PawBooster)]
    public void A_booster_is_given_once_however_often_its_ability_opens(AbilityType type, BoosterType booster)
    {
        int before = Inventory.GetBoostersCount(booster);
        Open(type);
        // Losing the power closes the ability, and the restart makes sure that the gift is
        // remembered beyond the running session. Opening it again must then add nothing.
        SetPower(0);
        Restart();
        Open(type);
        Assert.Equal(before + 1, Inventory.GetBoostersCount(booster));
    }

    [Fact]
    public void Coins_yarn_and_discounts_come_with_their_abilities()
    {
        (AbilityType Type, Func<int> Amount)[] cases =
        [
            (ExtraCoinsDaily, () => Stats.ExtraCoinsDailyAmount),
            (ThreadDiscount, () => Stats.ThreadsDiscountAmount),
            (ExtraYarnDaily, () => Stats.ExtraYarnDailyAmount),
            (ExtraMovesDiscount, () => Stats.MovesDiscountAmount),
            (BowlFillOnStart, () => Stats.BowlFillOnStartModifier),
            (ClothesDiscount, () => Stats.ClothDiscountAmount),
            (PinsDiscount, () => UserStats.GetBoosterDiscountAmount(BoosterType.Pin)),
            (BowlFillSpeed, () => Stats.BowlFillSpeedModifier),
            (RainbowDiscount, () => UserStats.GetBoosterDiscountAmount(BoosterType.Basket)),
            (PawBoosterDiscount, () => UserStats.GetBoosterDiscountAmount(BoosterType.PawBooster)),
            (ExtraCoins, () => Stats.ExtraCoins),
        ];
        foreach (var (type, amount) in cases)
        {
            int expected = RowOf(type).InitialValue;
            // The amount is still zero only if the power reached so far doesn't open this type.
            // The cases therefore have to stay in rising order of power: one placed behind a
            // dearer case would be open already. The type is part of the comparison so that a
            // failure names its case.
            Assert.Equal((type, 0), (type, amount()));
            var ability = Open(type);
            Assert.Equal((type, expected), (type, amount()));
            Assert.Contains($"{expected}", ability.Description);
        }
    }

    [Fact]
    public void Daily_coins_and_yarn_come_again_after_23_and_a_half_hours()
    {
        Assert.False(Stats.EligibleForDailyCoins);
        // The power for daily yarn opens the daily coins as well, so both can be withdrawn.
        Open(ExtraYarnDaily);
        Stats.WithdrawDailyExtraCoins();
        Assert.Equal((false, true), (Stats.EligibleForDailyCoins, Stats.EligibleForDailyYarn));
        Stats.WithdrawDailyExtraYarn();
        // The two moves of the clock add up to 23.5 hours: after 23 both gifts are still closed,
        // and the last half hour opens them.
        MoveClock(TimeSpan.FromHours(23));
        Play(1);
        Assert.Equal((false, false), (Stats.EligibleForDailyCoins, Stats.EligibleForDailyYarn));
        MoveClock(TimeSpan.FromHours(0.5));
        Play(1);
        Assert.Equal((true, true), (Stats.EligibleForDailyCoins, Stats.EligibleForDailyYarn));
    }

    /// <summary>
    /// The relation works both ways between the bird on start and the bird on the bowl. Sharing the
    /// plate, as bird and flower do, is not enough.
    /// </summary>
    [Theory]
    [InlineData(ExtraBirdOnStart, BirdOnBowl, true)]
    [InlineData(BirdOnBowl, ExtraBirdOnStart, true)]
    [InlineData(BirdOnBowl, FlowerOnBowl, false)]
    [InlineData(PawBoosterDiscount, ExtraCoins, false)]
    public void A_level_recommends_an_ability_with_its_twin(AbilityType held, AbilityType wanted, bool isMarked) =>
        Assert.Equal(isMarked, new Ability { Type = held }.IsRecommended(wanted));

    [Theory]
    [InlineData(ExtraBirdOnStart, ChipType.Bird, 2, false)]
    [InlineData(ExtraBirdOnStart, ChipType.Bird, 2, true)]
    [InlineData(ExtraFlowerOnStart, ChipType.SimpleBomb, 1, false)]
    [InlineData(ExtraButtonOnStart, ChipType.CrossBomb, 1, false)]
    [InlineData(ExtraMovesBonus, ChipType.SimpleBomb, 1, false)]
    public void The_chosen_ability_brings_its_specials_to_the_board(
        AbilityType type, ChipType special, int count, bool isFirstTime)
    {
        StartGame("1");
        AwaitTurn();
        // Selected before the generator is asked, since its answer is looked up by this ability.
        var ability = Stats.SelectedActiveAbility = Open(type);
        var cells = new List<Slot>();
        // The moves bonus gets its cell from a search for the best place; the others take random
        // cells until the number that the generator wants is reached.
        if (Stats.ExtraMovesBonusEnabled) cells.Add(BonusGenerator.GetBestSlotForSimpleBomb()!);
        if (BonusGenerator.CanGenerate(out var chips))
        {
            Assert.Equal(special, chips[ability].chipType);
            while (cells.Count < chips[ability].count) cells.Add(BonusGenerator.GetRandSlot(cells)!);
        }
        int told = 0;
        Core.Get<SessionEventBus>()!.onBonusCreate += (_, _, _) => told++;

        var hud = Core.Get<GameUI>()!;
        var home = hud.catView!.Node.Position;
        var queue = cells.ConvertAll(cell => new Game.AbilityToPlay(ability, cell, special));
        // The long first presentation and the short later one must lead to the same board, so both
        // are checked by the same asserts.
        hud.StartRoutine(isFirstTime ? hud.AbilityActivationSequence(queue, BonusGenerator.Generate)
            : hud.PlayNotFirstTimeAbbilities(queue, BonusGenerator.Generate, null));
        Play(6);

        // Counts events and chips alike: a special that is announced but not placed fails, and so
        // does the reverse.
        Assert.Equal((count, count), (told, cells.Count(cell => cell.chip!.chipType == special)));
        Assert.Null(Nodes.First<PowerupAppearUI>());
        // The pet steps aside for a thought, too.
        hud.DestroyHint();
        Play(1);
        Assert.True(Vector2.Distance(home, hud.catView.Node.Position) < 1);
        AwaitTurn();
    }

    /// <summary>
    /// A card that feeds the plate does so once and is then gone, while the one that doesn't stays
    /// alive. That is why the second expected value follows from the number of feedings.
    /// </summary>
    [Theory]
    [InlineData(BowlFillOnStart, 1)]
    [InlineData(BowlFillSpeed, 1)]
    [InlineData(TailOnBowl, 0)]
    public void Only_a_card_that_fills_the_plate_dives_into_it(AbilityType type, int feedings)
    {
        var view = PowerupAppearUI.Create(Open(type), Vector2.Zero);
        int fed = 0;
        view.OnFoodAddCallback += () => fed++;
        view.StartRoutine(view.PlayFishPlateAnimation());
        Play(2);
        Assert.Equal((feedings, feedings == 0), (fed, view.IsAlive()));
    }

    [Fact]
    public void Nothing_stays_of_a_card_that_has_burst_over_its_cell()
    {
        var view = PowerupAppearUI.Create(Open(ExtraFlowerOnStart), Vector2.Zero);
        view.StartRoutine(view.ShowWithoutAnimation(0));
        Play(0.5);
        // Proves that there is something to see before the burst; without it the last check would
        // also pass for a card that never appeared.
        Assert.Contains(view.Node.GetAllBelow<Image>(), static part => part.IsActive);
        view.StartRoutine(view.MoveToTargetSlotRoutine(Vector2.Zero, waitTime: 1));
        Play(1.5);
        Assert.DoesNotContain(view.Node.GetAllBelow<Image>(), static part => part.IsActive);
    }

    [Fact]
    public void The_bowl_gets_the_very_share_that_its_ability_promises()
    {
        StartGame("10");
        AwaitTurn();
        Stats.SelectedActiveAbility = Open(BowlFillSpeed);
        var bowl = FishBowl.InPlay!;
        bowl.TryPlayPlateAbility();
        Play(3);
        // The modifier is a percentage of the capacity: a value of 10 would have to fill a tenth
        // of the bowl.
        Assert.Equal(Stats.BowlFillSpeedModifier, 100 * bowl.Fill / bowl.Capacity, 0.01f);
    }

    [Fact]
    public void The_paw_puts_a_card_down_and_goes()
    {
        StartGame("1");
        AwaitTurn();
        // Paws may already be on the scene, so the test compares with their number before the
        // card.
        int paws = Nodes.All<CatPaw>().Count;
        var view = PowerupAppearUI.Create(Open(ExtraCoins), Vector2.Zero);
        view.Setup(view.Ability!, showPaw: true);
        Play(0.2);
        // While the paw is still carrying, the card's content must not be there yet; it appears
        // once the card is put down.
        Assert.Equal((paws + 1, null), (Nodes.All<CatPaw>().Count, view.Node.GetBelow<PowerupUI>()));
        Play(5);
        Assert.Equal((paws, $"+{RowOf(ExtraCoins).InitialValue}"),
            (Nodes.All<CatPaw>().Count, view.Node.GetBelow<PowerupUI>()!._modifierText.text));
    }

    [Fact]
    public void Two_boosters_that_open_together_are_counted_in_one_by_one()
    {
        Level = 20;
        Configuration.BoosterRewardAbilitiesB = [Entry(4, PinBoosterReward, 1), Entry(8, PinBoosterReward, 2)];
        // Adds the difference to 3, which makes the start the same whatever the player owns at
        // first. The power set next opens both rewards, so the inventory holds 5 before the hint
        // shows anything.
        Inventory.AddBooster(BoosterType.Pin, 3 - Inventory.GetBoostersCount(BoosterType.Pin));
        SetPower(8);
        var hints = Core.Get<AbilityHintController>()!;
        hints.ShowHintWithoutFashionPowerGain("Hat", null, null);
        hints.ShowAbility(UserStats.CheckOpenedAbilities(0, 8), 0, null);

        var counts = new List<string?>();
        // The condition also records the counter each time it is tested. It gives null while no
        // collecting view is up; those are dropped later and repeats merged, which leaves 3, 4, 5
        // in the order shown.
        StepUntil(() =>
        {
            counts.Add(Nodes.First<CollectBoosterUI>()?.GetText(GuidHelper.PinBoosterGUID)?.text);
            return hints.View == null;
        });
        Assert.Equal(["3", "4", "5"], counts.OfType<string>().Distinct());
        Assert.Equal(5, Inventory.GetBoostersCount(BoosterType.Pin));
    }

    [Fact]
    public void One_gain_presents_every_ability_in_turn_and_then_leaves()
    {
        using var faults = new Faults();
        var hints = Core.Get<AbilityHintController>()!;
        // The abilities are looked up by the range of power passed in, so this works before the
        // power itself is set.
        var opened = UserStats.CheckOpenedAbilities(0, 3000);
        SetPower(3000);
        bool isOver = false;
        // The list of abilities starts from the end of the power hint, and hiding with hasAbility
        // set leaves the view open for it.
        hints.ShowFashionPowerHint(3000, "Hat", true, CoinView.Current, false, null, () =>
        {
            hints.ShowAbility(opened, 0, () => isOver = true);
            hints.HideFashionPowerHint(null, hasAbility: true);
        });
        Play(4);
        // Booster rewards are left out, as this loop waits for an ability's description and its
        // resting animation.
        foreach (var ability in opened.Where(static ability => !ability.IsBoosterRewardAbility))
        {
            TapAt(Screen.Size / 2);
            // The tap only starts the change of card. Waiting for the text first keeps the next
            // three seconds from being spent on the card before.
            StepUntil(() => hints.View!._abilityDescription.text == ability.Description);
            Play(3);
            Assert.Equal("tier1_loop", hints.View!.anim!.Current()!.Clip);
            Inspection.Look(faults);
        }
        PressBack();
        StepUntil(() => isOver, seconds: 1);
        Play(0.1);
        Assert.Null(hints.View);
        Assert.Empty(faults.All);
    }

    [Fact]
    public void A_gain_without_an_ability_closes_at_a_tap_and_gives_the_currency_bar_its_counters_back()
    {
        var (hints, money) = (Core.Get<AbilityHintController>()!, CoinView.Current!);
        // The hint borrows the shared currency bar and changes its counters and place, so both are
        // noted for the comparison at the end.
        var (counters, place) = (money.GetSetupFlags(), money.Node.Position);
        hints.ShowFashionPowerHint(5, "Hat", false, money, false, null, () => hints.HideFashionPowerHint(null, false));
        Play(0.3);
        // The caption must fit the width of the screen.
        Assert.InRange(ScreenAreaOf(hints.View!._caption.Node).Width, 0, Screen.Size.X);
        Play(3.7);
        TapAt(Screen.Size / 2);
        Play(0.3);
        Assert.Null(hints.View);
        Assert.Equal((counters, place), (money.GetSetupFlags(), money.Node.Position));
    }

    /// <summary>
    /// Arabic runs from right to left, so the spark must find the counter by where it really is,
    /// not by a fixed side.
    /// </summary>
    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void A_gain_flies_into_the_fashion_powers_counter(string language)
    {
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
        SetPower(12);
        var counter = CoinView.Current!;
        Core.Get<AbilityHintController>()!.ShowFashionPowerHint(5, "Hat", false, counter, false, null, null);
        StepUntil(static () => Nodes.Named("fx-moves-fly") != null);
        var spark = Nodes.Named("fx-moves-fly")!;
        // The power is 12 already, gain included, but the counter has to show 12 - 5 = 7 until the
        // spark arrives.
        Assert.Equal("7", counter._fashionPowerCount.text);
        Play(0.4);
        Assert.True(ScreenAreaOf(counter.fashionPowerHolder).Contains(ScreenAreaOf(spark).Center));
        Play(1);
        Assert.Equal("12", counter._fashionPowerCount.text);
    }

    [Fact]
    public void Escape_ends_a_hint_and_leaves_the_screen_below_alone()
    {
        FpGuideUI.Open(Footprint.AbilitiesGuideUi).Forget();
        Play(1);
        var hints = Core.Get<AbilityHintController>()!;
        hints.ShowHintWithoutFashionPowerGain("Hat", null, () => hints.HideFashionPowerHint(null, false));
        Play(1);
        // One press of back may close only the topmost view. The guide below must survive the
        // first and go with the second.
        PressBack();
        Play(1);
        Assert.Null(hints.View);
        Assert.NotNull(Nodes.First<FpGuideUI>());
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<FpGuideUI>());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2.4)]
    public void Hints_that_are_cut_short_give_the_currency_bar_back_as_it_was(double seconds)
    {
        var (hints, money) = (Core.Get<AbilityHintController>()!, CoinView.Current!);
        var before = (money.GetSetupFlags(), money.Node.Position, money.Node.Active);
        // The second hint starts while the first still has the bar. If it noted the bar's state at
        // that moment as the one to restore, the bar would never return to what it was before
        // both.
        for (int i = 0; i < 2; i++)
        {
            hints.ShowFashionPowerHint(5, "Hat", false, money, false, null, null);
            Play(seconds);
        }
        // The view is destroyed directly, without the hide call that normally ends a hint, so
        // giving the bar back can't depend on that call.
        hints.View!.Node.Destroy();
        Play(1);
        Assert.Equal(before, (money.GetSetupFlags(), money.Node.Position, money.Node.Active));
    }

    [Fact]
    public void The_crown_climbs_to_each_of_two_abilities_that_open_at_the_same_power()
    {
        Configuration.AbilityMapB = new()
        {
            Collection = [Entry(5, ExtraCoins, 1), Entry(5, PinsDiscount, 1), Entry(9, BirdOnBowl, 1)],
        };
        SetPower(9);
        var (hints, opened) = (Core.Get<AbilityHintController>()!, UserStats.CheckOpenedAbilities(0, 9));
        hints.ShowHintWithoutFashionPowerGain("Hat", null, null);
        hints.ShowAbility(opened, 0, null);
        foreach (var ability in opened)
        {
            StepUntil(() => hints.View!._abilityDescription.text == ability.Description);
            Assert.Same(ability, hints.View!._abilityFashionPowerBar.GetUnlockedPowerUpTransform()!.Ability);
            Play(5);
            PressBack();
        }
    }

    [Fact]
    public void A_hasty_player_still_reads_what_the_next_ability_does()
    {
        Configuration.AbilityMapB = new() { Collection = [Entry(5, ExtraCoins, 1), Entry(9, PinsDiscount, 1)] };
        Configuration.BoosterRewardAbilitiesB = [];
        SetPower(9);
        var (hints, opened) = (Core.Get<AbilityHintController>()!, UserStats.CheckOpenedAbilities(0, 9));
        hints.ShowHintWithoutFashionPowerGain("Hat", null, null);
        hints.ShowAbility(opened, 0, null);
        StepUntil(() => hints.View!.anim?.Current()?.Clip == "tier1_loop");
        Play(1);
        // The first tap asks for the second ability. The next comes only 0.3 seconds later and
        // must not skip a description that has hardly appeared.
        for (int tap = 0; tap < 2; tap++)
        {
            TapAt(Screen.Size / 2);
            Play(0.3);
        }
        Assert.Equal(opened[1].Description, hints.View!._abilityDescription.text);
        Assert.True(hints.View._abilityDescription.IsActive);
    }

    /// <summary>
    /// The last ability reached lies at the left end of the ribbon, the next at half and the one
    /// after at full; between them the fill is linear. Power 4 of 10 gives 0.2, and 12 gives 0.5 +
    /// 0.5 * 2 / 20 = 0.55. Power 45 lies halfway from 30 to 60, hence 0.25, and 70 gives 0.5 + 0.5
    /// * 10 / 40 = 0.625. Past the last ability, the ribbon stops at its mark.
    /// </summary>
    [Theory]
    [InlineData(4, 12, "10 30", 0.2f, 0.55f)]
    [InlineData(45, 70, "30 60 100", 0.25f, 0.625f)]
    [InlineData(2820, 3100, "2760 3000", 0.125f, 0.5f)]
    [InlineData(3100, 3200, "3000", 0, 0)]
    public void The_bar_shows_the_last_ability_and_the_next_two_and_a_tap_ends_its_climb(
        int power, int reached, string grades, float from, float to)
    {
        Configuration.AbilityMapB = new()
        {
            Collection =
            [
                Entry(10, TailOnBowl, 1), Entry(30, FlowerOnBowl, 1), Entry(60, BirdOnBowl, 1),
                Entry(100, ButtonOnBowl, 1), Entry(2760, ExtraCoins, 1), Entry(3000, ExtraCoins, 2),
            ],
        };
        Configuration.BoosterRewardAbilitiesB = [];
        var bar = AbilityFashionPowerBar.AddTo(Kit.NewScreen("Hint"));
        bar.SetupFallenState(power);
        Assert.Equal(grades,
            string.Join(' ', bar.Node.GetAllBelow<FashionPowerGrade>().Select(grade => grade.UnlockValue)));

        Assert.Equal(($"{power}", from), (bar.fpCurrentText.text, bar.ribbonBackground.Fill));

        using var tap = new CancellationTokenSource();
        bar.StartRoutine(bar.CrownRise(reached, tap.Token));
        Play(0.1);
        // Cancelling must jump to the end, not stop halfway: number and fill have to be final
        // within 0.05 seconds.
        tap.Cancel();
        Play(0.05);
        Assert.Equal(($"{reached}", to), (bar.fpCurrentText.text, bar.ribbonBackground.Fill));
    }

    [Fact]
    public void The_grades_wait_for_the_ribbon_on_which_they_lie()
    {
        var bar = AbilityFashionPowerBar.AddTo(Kit.NewScreen("Hint"));
        bar.SetupIdleState(5);
        bar.SetupFashionPower(5);
        bar.StartRoutine(bar.CrownFall());
        // The ribbon is still appearing after 0.1 seconds, so no grade may exist yet; 0.1 seconds
        // later they must be there.
        Play(0.1);
        Assert.Empty(bar.Node.GetAllBelow<FashionPowerGrade>());
        Play(0.1);
        Assert.NotEmpty(bar.Node.GetAllBelow<FashionPowerGrade>());
    }

    [Fact]
    public void A_grade_that_is_reached_while_it_still_appears_lights_up()
    {
        var bar = AbilityFashionPowerBar.AddTo(Kit.NewScreen("Hint"));
        bar.SetupIdleState(5);
        bar.SetupFashionPower(5);
        bar.StartRoutine(bar.CrownFall());
        Play(0.2);
        var next = bar.Node.GetAllBelow<FashionPowerGrade>().First(static grade => grade.UnlockValue > 5);
        // Lights the grade in the middle of its own appearance. That animation must not write its
        // dimmer values over the lit ones when it ends.
        next.Enable();
        Play(1);
        Assert.Equal((1f, 1f), (next.Powerup.mainGroup.Alpha, next._label.color.A));
    }

    [Fact]
    public void The_crown_climbs_from_the_power_before_to_the_power_now_past_the_marks_between()
    {
        Configuration.AbilityMapB = new()
        {
            Collection = [Entry(42, ExtraCoins, 1), Entry(70, PinsDiscount, 1), Entry(105, BirdOnBowl, 1)],
        };
        Configuration.BoosterRewardAbilitiesB = [];
        SetPower(71);
        var hints = Core.Get<AbilityHintController>()!;
        hints.ShowHintWithoutFashionPowerGain("Hat", null, null);
        // Starts from 66, the power before the gain, although the inventory already holds 71. Only
        // the ability at 70 lies between the two.
        hints.ShowAbility(UserStats.CheckOpenedAbilities(66, 71), 66, null);
        var bar = hints.View!._abilityFashionPowerBar;
        StepUntil(() => bar.fpCurrentText.text == "66");
        Play(0.4);
        // Before the climb the crown waits below the mark of 70, hence the negative range; at 71
        // it must stand a little above it.
        Assert.InRange(HeightOverMark(), -60, -20);

        var counted = new List<string>();
        // Ninety frames make 1.5 seconds of climbing. A number is noted only when it changes, so
        // the list shows that none is skipped and that the count never goes back.
        for (int frame = 0; frame < 90; frame++)
        {
            Play(1 / 60.0);
            if (counted.LastOrDefault() != bar.fpCurrentText.text) counted.Add(bar.fpCurrentText.text);
        }
        Assert.Equal(["66", "67", "68", "69", "70", "71"], counted);
        Assert.InRange(HeightOverMark(), 5, 20);

        float HeightOverMark() => bar.fpCurrentText.Node.Position.Y
            - bar.Node.GetAllBelow<FashionPowerGrade>().Single(static grade => grade.UnlockValue == 70).Node.Position.Y;
    }

    static AbilityData RowOf(AbilityType type) => Core.Get<ItemStatsLevelDB>()!.Get(row => row.type == type)!;

    /// <summary>
    /// Adds the difference to the present power, which may be negative, so tests can lower the
    /// power as well.
    /// </summary>
    static void SetPower(int power) => Inventory.AddExtraFashionPower(power - Inventory.FashionPowerAmount);

    /// <summary>
    /// Sets the power to exactly what the first entry of this type needs. That also opens whatever
    /// needs less and closes whatever needs more. The type must be in the current map, or the
    /// lookup has nothing to read.
    /// </summary>
    static Ability Open(AbilityType type)
    {
        SetPower(FashionPowerAbilityMap.Data.Collection.Find(entry => entry.Ability.Type == type)!.UnlockValue);
        return Stats.GetAbility(type)!;
    }

    /// <summary>
    /// The initializer of Ability has no new: it fills the object that the entry has already made
    /// for itself.
    /// </summary>
    static FashionPowerAbilityMap.AbilityData Entry(int power, AbilityType type, int level) =>
        new() { UnlockValue = power, Ability = { Type = type, Level = level } };
}
