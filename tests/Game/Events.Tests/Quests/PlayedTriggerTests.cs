/*
 * Tests trigger and condition classes against real play. Some tests lay a small board from a line
 * of text and make one or a few moves, others start the whole game and change levels, quests or
 * the inventory. Expect announces a count before anything happens, and AssertCounts compares at
 * the end. Counts of 0 show that a filter turns away what doesn't fit. Conditions whose progress
 * matters halfway are started by hand and read directly.
 */
namespace Purlpaws.Tests.Quests;

/// <summary>Triggers and conditions in the running game: boards are played, and things are bought.</summary>
public class PlayedTriggerTests : CountingTest
{
    static Inventory Inventory => Core.Get<Inventory>()!;
    static ProfileAssistant Profile => Core.Get<ProfileAssistant>()!;

    [Fact]
    public void Hits_on_obstacles_are_counted()
    {
        // The box takes both hits at its cell, and with the flag off both count. With the flag on,
        // the trigger without a name gets 3: one each for box, net and egg, so the first hit on
        // the box isn't counted. The egg's trigger also asks for its cell.
        Expect(2, new BlockCrushTrigger("Block", false, int2.Null));
        Expect(1, new BlockCrushTrigger("Net", true, int2.Null));
        Expect(1, new BlockCrushTrigger("Egg", true, new int2(2, Y)));
        Expect(3, new BlockCrushTrigger("", true, int2.Null));
        Lay("box2 net(y) egg r g b");
        foreach (int x in (int[])[0, 0, 1, 2])
        {
            Hit(x, Y);
            Play(1);
        }
        AssertCounts();
    }

    [Fact]
    public void A_match_counts_for_its_chips_its_special_and_what_it_breaks()
    {
        // The swap moves the red chip at column 2 down between the other reds and makes a row of
        // four: four chips destroyed and one special created. Two jellies are hit, but the double
        // one keeps a layer, so the trigger with the flag counts 1.
        Expect(4, new ChipDestroyTrigger(ChipType.SimpleChip, ChipColor.Red, int2.Null));
        Expect(1, new BonusCreateTrigger { ChipColor = ChipColor.Red });
        Expect(2, new JellyCrushTrigger());
        Expect(1, new JellyCrushTrigger(true, int2.Null));
        Expect(1, new BubbleCrushTrigger());
        Expect(1, new WallDestroyTrigger());
        // The score goal is far out of reach, so the match can't end the level. The wall of beads
        // stands between the first two chips of the row.
        Lay("g b r g b y\nr~ r~2 y r@ g b", $"goal score 9000000 | wall beads 1 left 1,{Y}");
        Swap(2, Y + 1, Side.Bottom);
        AssertCounts();
    }

    [Fact]
    public void Two_specials_swapped_are_one_mix()
    {
        // The trigger names the flower first, while the move starts from the row chip. The order
        // of the two doesn't matter.
        Expect(1, new MixTrigger
        {
            first = new(ChipType.SimpleBomb, ChipColor.Blue), secondary = new(ChipType.HorBomb, ChipColor.Red),
        });
        Lay("g row-r flower-b g b y");
        Swap(1, Y, Side.Right);
        AssertCounts();
    }

    [Theory]
    [InlineData("flower-r flower-b", ChipType.SimpleBomb, ChipType.SimpleBomb)]
    [InlineData("button-r flower-b", ChipType.SimpleBomb, ChipType.CrossBomb)]
    [InlineData("bird-r bird-b", ChipType.Bird, ChipType.Bird)]
    [InlineData("multi multi", ChipType.MultiColorBomb, ChipType.MultiColorBomb)]
    public void Each_mix_that_a_quest_can_ask_for_counts_once(string pair, ChipType one, ChipType other)
    {
        // ChipColor.Random accepts specials of whatever colour, since the pairs on the board have
        // different ones.
        Expect(1, new MixTrigger { first = new(one, ChipColor.Random), secondary = new(other, ChipColor.Random) });
        // Two multicolour chips use each other up and count 2. The other pairs have none.
        Expect(pair == "multi multi" ? 2 : 0, new ChipDestroyTrigger { chipType = ChipType.MultiColorBomb });
        Lay($"g {pair} g b y");
        Swap(1, Y, Side.Right);
        // Mixes go on for a while after the swap, so the counts are read later.
        Play(3);
        AssertCounts();
    }

    [Fact]
    public void A_bag_counts_when_its_scissors_arrive()
    {
        Expect(1, new BlockCrushTrigger("Bag", true, int2.Null));
        Lay("bag(bird-r) g b scissors r g", "goal score 9000000 | tape 0,4 3,4");
        for (int cut = 0; cut < 3; cut++)
        {
            // The scissors are looked up anew for every cut, and the board comes to rest in
            // between.
            Slot.GetAll(static slot => slot.block is Scissors)[0].block!.BlockCrush(force: true, BlockCrushParams.None);
            Rest();
        }
        // The bag is counted on arrival, so the scissors need time to get there after the last
        // cut.
        Play(5);
        AssertCounts();
    }

    [Fact]
    public void A_win_counts_with_the_moves_that_were_left_before_the_feast()
    {
        // One move of nine is spent, and 8 of 9 is 88.9 percent. The share is cut down to 88, so
        // 89 with EqualGreater must not count.
        Expect(1, new MovesLeftTrigger { triggerType = MovesTriggerType.Count, count = 8 });
        Expect(1, new MovesLeftTrigger { triggerType = MovesTriggerType.Percent, percent = 88 });
        Expect(0, new MovesLeftTrigger
        {
            triggerType = MovesTriggerType.Percent, percent = 89, percentCompOp = CompOp.EqualGreater,
        });
        Expect(1, new ConditionFieldTargetWin { FieldTarget = FieldTarget.Jelly, targetProgress = 9 });
        Expect(1, new SessionAssistantStateChangeTrigger
        {
            fromAnyState = true, toState = SessionAssistant.State.BonusGame,
        });
        // This condition is kept in a variable so that it can be asked as soon as play has ended.
        var won = new ConditionTrigger(new EventOccurredTrigger(new("SessionEventBus", "onWin")), 1);
        won.Start();
        Lay("g b r g b y\nr~ r y b g b", "goal pillows");
        Chip.Swap(ChipAt(2, Y + 1), Side.Bottom, swipeSpeed: 1);
        // The move wins the level, so the wait is for the end of play and not for another turn.
        StepUntil(static () => !Core.Get<SessionAssistant>()!.isPlaying);
        Assert.True(won.isMet);
        AssertCounts();
    }

    [Fact]
    public void Conditions_follow_the_player_from_level_to_level()
    {
        StartGame();
        // The two conditions differ after level 2 is left: the first holds while the player is in
        // that level, the second stays met once it was reached.
        var inLevel2 = new ConditionLevel { levelNumber = 2, compOp = CompOp.Equal };
        var reached2 = new ConditionCurrentLevelNumber { levelNumber = 2 };
        inLevel2.Start();
        reached2.Start();
        Expect(2, new EventOccurredTrigger(new("SessionEventBus", "onGameplayStart")));
        var stars = new ConditionTrigger(new GetStarTrigger(), 9);
        var flawless = new ConditionLevels { mode = ConditionLevels.LevelMode.Completed3Stars, targetProgress = 9 };
        stars.Start();
        flawless.Start();
        AwaitLevel(1);
        // The score of the third star makes this a win with three stars, which gives 3 for the
        // star trigger and 1 for the flawless levels.
        SessionAssistant.SetScore(Game.CurrentLevel!.thirdStarScore);
        Assert.Equal((false, false), (inLevel2.isMet, reached2.isMet));

        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>();
        LevelWay.Enter(2);
        Assert.Equal((true, true), (inLevel2.isMet, reached2.isMet));
        Assert.Equal((3, 1), (stars.currentProgress, flawless.currentProgress));

        LevelWay.LoseAndLeave();
        Assert.Equal((false, true), (inLevel2.isMet, reached2.isMet));
        AssertCounts();
        // Triggers wait on the map for the level's events, which is no fault.
        Assert.DoesNotContain(Log, static entry => entry.Kind == LogKind.Warning);

        static void AwaitLevel(int level) => StepUntil(() => Game.CurrentLevelNumber == level && IsPlayersTurn);
    }

    /// <summary>
    /// Level 1 lacks two of its stars and level 2 none. With the player at level 3, levels 3 to 5
    /// add three each: 2 + 0 + 9 = 11. At 5 the last part is 3, and it's the same at 9, which lies
    /// past the end of this world.
    /// </summary>
    [Theory]
    [InlineData(3, 2 + 0 + 9)]
    [InlineData(5, 2 + 0 + 3)]
    [InlineData(9, 2 + 0 + 3)]
    public void Each_star_that_is_still_to_be_had_counts_once(int currentLevel, int open)
    {
        StartGame().SkipToMap();
        // A world of five levels replaces the game's own, so the sums stay small and don't change
        // with the map.
        Core.Get<WorldDB>()!.Load(
            [new World { index = 1, worldGUID = "one", locations = [new() { levelsCount = 5 }] }]);
        var saved = Profile.userProfile.persistedData;
        saved.importantData.currentLevel = currentLevel;
        saved.mapProgressData.levelData =
            [new() { levelId = 1, stars = 1 }, new() { levelId = 2, stars = 3 }, new() { levelId = 3 }];

        // The condition holds for the exact number and fails for one more, which pins the number
        // down from both sides.
        Assert.Equal((true, false), (HasOpen(open), HasOpen(open + 1)));
        // Level 3 has an entry but no star, so it isn't completed. Levels 1 and 2 are, and of
        // these level 2 has all three stars.
        Expect(2, new ConditionLevels { targetProgress = 9 });
        Expect(1, new ConditionLevels { targetProgress = 9, mode = ConditionLevels.LevelMode.Completed3Stars });
        // One below the highest level, 5 - 1, is level 4. Players at 5 and 9 are past it, the one
        // at 3 isn't.
        Expect(currentLevel >= 4 ? 1 : 0,
            new ConditionDynamicLevelNumber { levelType = DynamicLevelType.Max, dynamicValue = -1 });
        AssertCounts();

        static bool HasOpen(int stars)
        {
            var condition = new ConditionLevelNumberStarsDepended { targetCount = stars };
            condition.Start();
            condition.ForceCheck();
            return condition.isMet;
        }
    }

    [Fact]
    public void The_states_of_other_quests_are_followed()
    {
        // One condition asks for a guid that no quest has. That is reported as an error, so it has
        // to be expected beforehand.
        ExpectError("Could not find quest with guid gone");
        StartGame().SkipToMap();
        var (quests, bus) = (Core.Get<QuestDB>()!, Core.Get<QuestEventBus>()!);
        var old = new QuestDescription { mode = QuestDescription.QuestMode.ByType, questType = QuestType.Outdated };
        foreach (string guid in (string[])["a", "b", "c"])
            quests.Add(new Quest { guid = guid, questType = old.questType });
        // The first quest is completed before any condition starts and without telling the bus, so
        // it counts from the state that is found at the start.
        quests["a"]!.state = Quest.State.Completed;
        Expect(1, new ConditionQuestCompleted { questGuid = "a" });
        Expect(1, new ConditionQuestCompleted { questGuid = "b" });
        Expect(0, new ConditionQuestCompleted { questGuid = "b", questState = Quest.State.Failed });
        Expect(0, new ConditionQuestCompleted { questGuid = "gone" });
        // Two of the three quests end up completed, which gives 2 of 3. With a target of 1,
        // progress stays at 1.
        Expect(2, new ConditionQuests { questDescription = old, targetProgress = 3 });
        Expect(1, new ConditionQuests { questDescription = old, targetProgress = 1 });

        // The state is set before the bus is told, so that listeners which look at the quest find
        // it completed.
        quests["b"]!.state = Quest.State.Completed;
        bus.CompleteQuest(quests["b"]!);
        AssertCounts();
    }

    [Fact]
    public void A_hat_bought_in_the_store_counts_with_its_price_and_its_fashion_power()
    {
        StartGame().SkipToMap();
        var hat = Core.Get<ItemDB>()!.GetItem(Tables.DerivedGuid("item/hat_egg_timer"))!;
        var package = Core.Get<StoreDB>()!.FindSingeItemPackage(hat.guid)!;
        var money = Inventory.GetCurrencyItem(package.Price.type)!;
        var hats = new ItemDescription
        {
            mode = ItemDescription.Mode.Combined, itemTag = hat.itemTag, clothesType = ClothesType.Hat,
        };
        Expect(1, new PurchaseTrigger { amount = 1, slotType = CharacterSlotType.Head });
        Expect(0, new PurchaseTrigger { amount = 1, slotType = CharacterSlotType.Neck });
        Expect(1, new InventoryTrigger { items = [hats] });
        // The same gift of 5000 coins counts by amount in one mode and as a single event in the
        // other.
        Expect(5000, Money(InventoryTrigger.TriggerMode.TriggerOnEveryIncrease));
        Expect(1, Money(InventoryTrigger.TriggerMode.TriggerOnceForAnyIncrease));
        Expect(1, Money(InventoryTrigger.TriggerMode.TriggerOnceForAnyDecrease));
        Expect(1, new InventoryUpdateTrigger { itemGuid = money.baseGUID, amountDelta = 5000 });
        Expect(1, new ConditionInventory { item = hats });
        Expect(1, new ConditionInventoryContains { itemGuid = hat.guid });
        Expect(1, new ConditionInventoryCount { type = hat.itemTag, amount = 3 });
        // This condition shows the total and not the gain, so the expected number is worked out
        // before the hat is bought.
        Expect(Inventory.FashionPowerAmount + hat.FashionPower, new ConditionFashionPowerCount());
        var spent = new ConditionTrigger(Money(InventoryTrigger.TriggerMode.TriggerOnEveryDecrease), 1);
        spent.Start();

        Inventory.IncCount(money, 5000);
        // The amount is read after the gift, so that the difference below is what the purchase
        // took.
        int before = money.quantity;
        // A purchase that fails ends the test at once with its reason, instead of leaving wrong
        // counts to puzzle over.
        Core.Get<StoreManager>()!.Purchase(package.packageGUID, null, (_, why) => Assert.Fail($"{why}"));
        Assert.Equal(before - money.quantity, spent.currentProgress);
        // As the screen that has sold it does.
        Inventory.AddFashionPower(hat);
        AssertCounts();

        InventoryTrigger Money(InventoryTrigger.TriggerMode mode) =>
            new() { mode = mode, items = [new() { itemGuid = money.baseGUID }] };
    }

    [Fact]
    public void A_hat_counts_as_bought_before_it_is_knitted_but_lent_wings_do_not()
    {
        StartGame().SkipToMap();
        Expect(0, new ConditionInventoryCount { type = ItemTag.ShopItem, amount = 3 });
        Expect(1, new PurchaseTrigger { amount = 1, slotType = CharacterSlotType.Head });
        Outfitter.Give("wings");
        // The purchase is announced on the bus without going through the store. The wings are
        // given without such an event, so the trigger for the head counts 1, and the count of shop
        // items stays 0.
        Inventory.eventBus.PurchaseItem(Outfitter.Give("hat_frog"), 1);
        AssertCounts();
    }

    [Fact]
    public void A_garment_is_a_template_then_on_the_needles_then_knitted()
    {
        StartGame().SkipToMap();
        var kind = Core.Get<ItemDB>()!.allItems.First(item => item.itemTag == ItemTag.KnittingItem);
        // The progress lists below follow this order: template, crafted, crafted items through
        // ConditionInventory, and the count of knitted items.
        ICondition[] conditions =
        [
            new ConditionInventoryContainsCrafted { itemGuid = kind.guid, checkForTemplate = true, targetProgress = 1 },
            new ConditionInventoryContainsCrafted { itemGuid = kind.guid, checkForCrafted = true, targetProgress = 1 },
            new ConditionInventory
            {
                item = new() { itemGuid = kind.guid }, mode = ConditionInventory.Mode.CheckForCrafterItemsOnly,
            },
            new ConditionInventoryCount { type = ItemTag.KnittingItem, checkKnitted = true },
        ];
        foreach (var condition in conditions) condition.Start();
        var garment = Inventory.GetOrCreateInventoryItemByGUID(kind.guid);
        Inventory.IncCount(garment, 1);
        // A garment without part parameters is a template, so the first condition holds alone.
        Assert.Equal([1, 0, 0, 0], conditions.Select(condition => condition.currentProgress));

        var onNeedles = Profile.userProfile.persistedData.characterData.timeKnittingItems;
        // A part with a colour ends the template, and the entry by reference guid puts the garment
        // on the needles. Both are in place before IncCount makes the conditions look again.
        garment.itemViewParams.partParams.Add(new() { color = ChipColor.Red });
        onNeedles.Add(new() { itemRefGuid = garment.referenceGUID });
        Inventory.IncCount(garment, 1);
        // On the needles the garment is neither template nor crafted, yet the count of knitted
        // items already includes it.
        Assert.Equal([0, 0, 0, 1], conditions.Select(condition => condition.currentProgress));

        // The entry is removed before the two events are raised, so the conditions find the
        // garment finished when they look. All but the template condition then hold.
        onNeedles.Clear();
        Inventory.eventBus.TimeKnitItem(garment);
        Core.Get<ExternalEventBus>()!.OnTimeKnittingComplete();
        Assert.Equal([0, 1, 1, 1], conditions.Select(condition => condition.currentProgress));
    }
}
