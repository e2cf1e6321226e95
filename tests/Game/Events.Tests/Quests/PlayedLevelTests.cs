/*
 * Plays the game's own levels to the end and checks how often quests and triggers react to wins,
 * losses, stars, abilities, special chips and streak gifts. The constructor starts the game and
 * goes to the map before each test. Counts are mostly announced with Expect before play and
 * compared by AssertCounts at the end, and prizes are compared by the amount owned before and
 * after. Win and the LevelWay helpers bring a level to its result without solving it.
 */
using Purlpaws.Abilities;
using static Purlpaws.Tools.QuestStage;

namespace Purlpaws.Tests.Quests;

/// <summary>The game's own quests, and the triggers that none of them uses, hear each level once.</summary>
public class PlayedLevelTests : CountingTest
{
    readonly Stage stage;

    public PlayedLevelTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    /// <summary>
    /// One kind of item can have several inventory entries, so their quantities are added up.
    /// </summary>
    static int Owned(string item) =>
        Core.Get<Inventory>()!.GetInventoryItemsByBaseGUID(Item($"item/{item}").guid).Sum(static it => it.quantity);

    static EventOccurredTrigger On(string name) => new(new(nameof(SessionEventBus), name));

    /// <summary>Wins with one move left, so that the feast adds little.</summary>
    static void Win(int level, bool withAllStars = false, bool isUnlimited = false)
    {
        LevelWay.Open(level, isUnlimited);
        AwaitTurn();
        // The score must be at the third star's threshold before the goal is reached, because the
        // win is rated by it.
        if (withAllStars) Session.score = Game.CurrentLevel!.thirdStarScore;
        Session.movesCount = 1;
        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>();
    }

    [Fact]
    public void A_level_is_new_once_and_so_is_each_of_its_stars()
    {
        // One loss and three wins of level 21 make four starts and four ends. The three stars are
        // counted once over all the wins, and a repeated win with all of them adds nothing, not
        // even to "onWin3Stars".
        Expect(1, "well_travelled.3");
        Expect(1, "perfectionist.3");
        Expect(3, new GetStarTrigger());
        Expect(3, On("onWin"));
        Expect(1, On("onWinFirstTime"));
        Expect(1, On("onWin3Stars"));
        Expect(1, On("onWin3StarsFirstTime"));
        Expect(1, On("onLose"));
        Expect(1, On("onLoseFirstTime"));
        Expect(4, On("onGameStart"));
        Expect(4, On("onGameEnd"));
        Expect(3, new MovesLeftTrigger { triggerType = MovesTriggerType.Count, count = 1 });
        Expect(3, new ConditionFieldTargetWin { FieldTarget = FieldTarget.Color, targetProgress = 9 });

        LevelWay.Enter(21);
        LevelWay.LoseAndLeave();
        Win(21);
        // The first win must fall short of three stars, or the next one would have nothing new to
        // bring.
        Assert.Equal(0, Named("perfectionist.3").currentProgress);
        Win(21, withAllStars: true);
        Win(21, withAllStars: true);
        AssertCounts();
    }

    [Fact]
    public void Past_the_end_of_the_map_every_win_is_new_and_has_three_stars()
    {
        MapVisit.Reach(Core.Get<WorldDB>()!.GetTotalLevels());
        Expect(2, "well_travelled.3");
        // Two wins with three stars each make 6, although level 21 is the same both times.
        Expect(6, new GetStarTrigger());
        Expect(2, On("onWinFirstTime"));
        Win(21, isUnlimited: true);
        Win(21, isUnlimited: true);
        AssertCounts();
    }

    [Theory]
    [InlineData(7, "envelope_pins", "booster_pin")]
    [InlineData(8, "opinions_pattern", "scarf_opinions")]
    public void The_prize_of_a_level_comes_with_its_first_win_only(int level, string quest, string item)
    {
        // The amounts are read before play, so the test doesn't depend on what the player starts
        // with.
        int before = Owned(item), count = Named(quest).GetItemRewards()[0].Quantity;
        LevelWay.Enter(level);
        LevelWay.LoseAndLeave();
        Win(3);
        // Neither losing the level nor winning another one may bring the prize.
        Assert.Equal((Quest.State.None, before), (Named(quest).state, Owned(item)));

        Win(level);
        Assert.Equal((Quest.State.Completed, before + count), (Named(quest).state, Owned(item)));
        Play(10);
        stage.Crash();
        AwaitScreen(SceneName.Map);
        // Winning the level again after the crash must leave both the quest and the amount as they
        // were.
        Win(level);
        Assert.Equal((Quest.State.Completed, before + count), (Named(quest).state, Owned(item)));
    }

    [Fact]
    public void The_ability_that_was_picked_counts_when_the_plate_sets_it_off_and_at_the_win()
    {
        const AbilityType picked = AbilityType.BirdOnBowl;
        LevelWay.GainFashionPower(10000);
        Expect(1, new AbilityUseTrigger { requiredType = picked });
        // The ability that was not picked is expected at 0, which shows that the triggers look at
        // the type.
        Expect(0, new AbilityUseTrigger { requiredType = AbilityType.PawOnBowl });
        Expect(1, new ConditionLevelPassedWithAbility { AbilityType = picked, targetProgress = 9 });
        Expect(1, new GetStarTrigger(StarType.First) { abilityType = picked });
        Expect(0, new GetStarTrigger { abilityType = AbilityType.PawOnBowl });

        var row = LevelWay.Open(8).powerupUI;
        Play(4);
        LevelWay.Pick(row, picked);
        Tap("Start");
        AwaitTurn();
        var plate = Core.Get<FishBowl>()!;
        plate.CollectFish(99, animated: true);
        // The ability has to go off and the board has to come to rest before the goal is reached,
        // or the win could come before the use is counted.
        StepUntil(() => plate.IsInUse);
        AwaitTurn();
        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>();
        AssertCounts();
    }

    [Fact]
    public void The_third_multicolour_chip_that_is_spent_pays_in_the_level()
    {
        LevelWay.Enter(21);
        int coins = Owned("coins"), gift = Named("multicolour_knack").GetItemRewards()[0].Quantity;
        var cell = new int2(3, 1);
        for (int spent = 0; spent < 4; spent++)
        {
            // Coins are checked before each chip is spent. They stay the same with 0, 1 and 2
            // spent, and the gift is there with 3. The check after the loop shows that a fourth
            // chip pays nothing more.
            Assert.Equal(spent < 3 ? coins : coins + gift, Owned("coins"));
            var old = ChipAt(cell.x, cell.y);
            // The position is read from the slot before the chip is hidden, so the new chip can be
            // put in the same place.
            var place = old.slot!.Node.Position;
            old.HideChip(collection: false);
            var multicolour = Board.GetNewChip(cell, ChipType.MultiColorBomb, place, ChipColor.None, false)!;
            Play(1);
            // The target is set back to 999 in each round, so that the blasts can't win the level
            // before the fourth chip.
            Session.countOfEachTargetCount[0] = Session.countOfEachTargetCount[0] with { count = 999 };
            Chip.Swap(multicolour, Side.Left, swipeSpeed: 1);
            Play(1);
            AwaitTurn();
        }
        Assert.Equal(coins + gift, Owned("coins"));
    }

    [Fact]
    public void The_small_gift_of_a_streak_counts_at_the_win_and_its_stage_when_it_is_opened()
    {
        Quester.Reach(21);
        // With progress at 2, the next win brings the small gift, and the stage is then collected
        // from the popup.
        Quester.StartStreak().SetProgress(2);
        Expect(1, new WinstreakRewardCollectTrigger { isMicro = true });
        Expect(1, new WinstreakRewardCollectTrigger());
        Win(21);
        Play(15);
        Tap("Streak Place/Continue");
        LevelWay.PressNext();
        var popup = LevelWay.Await<QuestPopupUI>(seconds: 6);
        Tap(popup._finishQuest);
        StepUntil(() => !popup.IsAlive());
        AssertCounts();
    }
}
