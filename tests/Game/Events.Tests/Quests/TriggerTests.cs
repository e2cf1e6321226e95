/*
 * Fires events on the game's event buses and checks how often each trigger responds. Expect pairs
 * a trigger with the number of counts it should reach, Registered puts a bus into Core and returns
 * it, the test fires events on it, and AssertCounts compares. The expectations stand before the
 * events they belong to, so a number is understood by matching its trigger's fields against the
 * calls further down. A 0 is a rule too: a trigger with such fields must stay silent.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Quests;

/// <summary>Which events pass each trigger's fields. The buses register after the triggers have started.</summary>
public class TriggerTests : CountingTest
{
    [Fact]
    public void The_boards_events_are_filtered()
    {
        // The coordinates are swapped, so that a filter which mixes up x and y would be caught.
        var (here, there) = (new int2(1, 2), new int2(2, 1));
        Expect(3, new BlockCrushTrigger("", false, int2.Null));
        // Passes the second crush alone: the first has the flag false, and the third is an "Egg".
        Expect(1, new BlockCrushTrigger("Net", true, here));
        Expect(0, new BlockCrushTrigger());
        Expect(1, new JellyCrushTrigger(true, int2.Null));
        Expect(1, new JellyCrushTrigger(false, there));
        Expect(3, new ChipDestroyTrigger(ChipType.None, ChipColor.None, int2.Null));
        Expect(1, new ChipDestroyTrigger(ChipType.Random, ChipColor.Red, there));
        Expect(1, new ChipDestroyTrigger { FoodColor = true, chipColor = ChipColor.Red });
        Expect(3, new BonusCreateTrigger());
        // Both filters have to hold: the HorBomb on level 9 fails EqualGreater 10, and the Bird on
        // level 10 has the wrong type.
        Expect(1, new BonusCreateTrigger
        {
            ChipType = ChipType.HorBomb, checkLevelNumber = true, levelNumber = 10, compOp = CompOp.EqualGreater,
        });
        Expect(0, new MixTrigger());
        // A mix counts in either order of its two chips. The colour stays with its chip, though:
        // for Red the HorBomb must be red, as in the first mix; the second has a blue HorBomb and
        // a red Bird.
        Expect(2, Mix(ChipColor.Random));
        Expect(1, Mix(ChipColor.Red));
        Expect(2, new GetStarTrigger());
        Expect(1, new GetStarTrigger(StarType.Third));
        Expect(1, new GetStarTrigger { abilityType = AbilityType.PawOnBowl });
        Expect(1, new AbilityUseTrigger { requiredType = AbilityType.PawOnBowl });
        Expect(0, new AbilityUseTrigger());
        Expect(1, new MovesLeftTrigger { triggerType = MovesTriggerType.Count, count = 4 });
        Expect(0, new MovesLeftTrigger { triggerType = MovesTriggerType.Count, count = 4, checkLevelNumber = true });
        Expect(0, new MovesLeftTrigger { count = 4 });

        var bus = Registered(new SessionEventBus());
        bus.BlockCrush("Net", false, here);
        bus.BlockCrush("Net", true, here);
        bus.BlockCrush("Egg", true, here);
        bus.JellyCrush(false, there);
        bus.JellyCrush(true, here);
        bus.ChipDestroy(ChipType.SimpleChip, ChipColor.Red, here);
        bus.ChipDestroy(ChipType.Bird, ChipColor.Red, there);
        bus.ChipDestroy(ChipType.SimpleChip, ChipColor.Fish, there);
        bus.CreateBonus(ChipType.HorBomb, ChipColor.Red, 9);
        bus.CreateBonus(ChipType.HorBomb, ChipColor.Blue, 10);
        bus.CreateBonus(ChipType.Bird, ChipColor.Random, 10);
        bus.Mix(new(ChipType.Bird, ChipColor.Blue), new(ChipType.HorBomb, ChipColor.Red));
        bus.Mix(new(ChipType.HorBomb, ChipColor.Blue), new(ChipType.Bird, ChipColor.Red));
        bus.GetStar(StarType.Second, AbilityType.PawOnBowl);
        bus.GetStar(StarType.Third, AbilityType.None);
        bus.FireAbilityUsageEvent(AbilityType.PawOnBowl);
        bus.MovesLeft(4, 7);
        bus.MovesLeft(5, 7);
        AssertCounts();

        static MixTrigger Mix(ChipColor ofRow) =>
            new() { first = new(ChipType.HorBomb, ofRow), secondary = new(ChipType.Bird, ChipColor.Random) };
    }

    [Fact]
    public void Knitting_and_dressing_are_filtered()
    {
        var (plain, patterned) = (Hat("plain", pattern: ""), Hat("patterned", pattern: "stripes"));
        Expect(2, new ItemKnittedTrigger { anyItem = true });
        Expect(1, new ItemKnittedTrigger { itemGuid = "plain" });
        Expect(0, new ItemKnittedTrigger { filterByType = true, type = ClothesType.Scarf, itemGuid = "plain" });
        Expect(1, new ItemKnittedTrigger { filterByPattern = true, shouldBePattern = true });
        // CheckReKnit takes the place of plain knitting instead of adding to it: two hats are
        // knitted and one is reknitted, yet it counts 1. With CheckStartKnitting the started
        // knitting is added, which makes 2.
        Expect(1, new ItemKnittedTrigger { anyItem = true, CheckReKnit = true });
        Expect(2, new ItemKnittedTrigger { anyItem = true, CheckReKnit = true, CheckStartKnitting = true });
        // Each of the two knitted hats uses red for its brim. The red lining has no knitting layer
        // and adds nothing.
        Expect(2, new KnitYarnUsedTrigger { requiredClothColor = ChipColor.Red });
        Expect(0, new KnitYarnUsedTrigger { requiredClothColor = ChipColor.Blue });
        Expect(2, Wear(ItemWearTrigger.WearMode.Wear));
        Expect(1, Wear(ItemWearTrigger.WearMode.Unwear));
        Expect(3, Wear(ItemWearTrigger.WearMode.Any));
        Expect(0, new ItemWearTrigger { itemDescription = null });

        var bus = Registered(new InventoryEventBus());
        bus.KnitItem(plain);
        bus.KnitItem(patterned);
        bus.ReKnitItem(plain);
        bus.StartTimeKnitting(plain);
        bus.NewItemWearOn(plain);
        bus.NewItemWearOn(patterned);
        bus.ItemWearOff(plain);
        AssertCounts();

        static ItemWearTrigger Wear(ItemWearTrigger.WearMode mode) =>
            new() { mode = mode, itemDescription = new() { mode = ItemDescription.Mode.AnyItem } };

        // Its lining has a pattern in any case, but is not knitted.
        static InventoryItem Hat(string guid, string pattern)
        {
            var hat = new InventoryItem(new Item { guid = guid, clothesType = ClothesType.Hat });
            // The layer name ends in a space and the part name below doesn't; the two must be
            // matched all the same, or the brim would not pass as knitted.
            hat.item!.knittingSettings.values.Add(new() { layerName = "brim " });
            hat.itemViewParams.partParams =
            [
                new() { itemPartName = "brim", color = ChipColor.Red, patternGUID = pattern },
                new() { itemPartName = "lining", color = ChipColor.Red, patternGUID = "dots" },
            ];
            return hat;
        }
    }

    [Fact]
    public void Sharing_special_events_and_other_quests_are_filtered()
    {
        Expect(1, new PhotoSharedTrigger { photoType = PhotoType.Selfie });
        Expect(2, new PhotoSharedTrigger { anyType = true });
        Expect(1, new ShareTrigger());
        Expect(2, new FashionWeekVoteTrigger());
        Expect(3, new FashionWeekSubmitTrigger());
        // The three values together have to fit the event name: OffHard2 does, OnHard2 has the
        // other switch, and OffHard20 must not pass for number 2 by its beginning.
        Expect(1, new DailySwitchTrigger(SwitchType.Off, QuestDifficultyType.Hard, 2));
        Expect(1, new SpecialEventTrigger("OnHard2"));
        Expect(1, new QuestCompletedTrigger("daily"));
        Expect(0, new QuestUpdateTrigger());
        // Of the daily's three events, failing and completing fit the mode and enabling doesn't.
        // The other completed quest isn't a daily.
        Expect(2, new QuestUpdateTrigger
        {
            mode = QuestUpdateTrigger.Mode.Complete | QuestUpdateTrigger.Mode.Fail,
            questDescription = new() { mode = QuestDescription.QuestMode.ByType, questType = QuestType.Daily },
        });
        Expect(1, new WinstreakRewardCollectTrigger());
        Expect(2, new WinstreakRewardCollectTrigger { isMicro = true });
        Expect(2, new EventOccurredTrigger(new("ExternalEventBus", "onVote")));

        var outside = Registered(new ExternalEventBus());
        outside.OnPhotoShared(PhotoType.Photo);
        outside.OnPhotoShared(PhotoType.Selfie);
        outside.Share();
        for (int i = 0; i < 2; i++) outside.FireVoteEvent();
        for (int i = 0; i < 3; i++) outside.FireFwSubmitEvent();
        var map = Registered(new MapEventBus());
        foreach (string name in (string[])["OffHard2", "OnHard2", "OffHard20"]) map.StartSpecialEvent(name);
        var quests = Registered(new QuestEventBus());
        var daily = new Quest { guid = "daily", questType = QuestType.Daily };
        quests.EnableQuest(daily);
        quests.FailQuest(daily);
        quests.CompleteQuest(daily);
        quests.CompleteQuest(new Quest());
        quests.FireWinStreakCollect(new());
        for (int i = 0; i < 2; i++) quests.FireWinStreakMicroCollect();
        AssertCounts();
    }

    [Fact]
    public void A_quest_that_counts_all_updates_does_not_count_its_own()
    {
        var bus = Registered(new QuestEventBus());
        // The bus is registered first here, because the callback below fires on it. Each count
        // makes the condition report progress on that same bus; if it took its own report for
        // another update, it would count on beyond 2, and the target of 5 leaves room to see that.
        var updates = new ConditionTrigger(new QuestUpdateTrigger { mode = QuestUpdateTrigger.Mode.Update }, 5);
        updates.onUpdate += _ => bus.UpdateQuestProgress(new Quest());
        Expect(2, updates);
        for (int i = 0; i < 2; i++) bus.UpdateQuestProgress(new Quest());
        AssertCounts();
    }

    [Fact]
    public void An_event_with_arguments_or_without_a_name_is_an_error_and_never_counts()
    {
        ExpectError("Could not find event 'onChipDestroy' in 'SessionEventBus'", "Could not find event bus named ''");
        // The trigger binds to events without arguments, and onChipDestroy has some, so its name
        // is reported as not found. The chip destroyed below must then count for nothing.
        Expect(0, new EventOccurredTrigger(new("SessionEventBus", "onChipDestroy")));
        Expect(0, new EventOccurredTrigger());
        Registered(new SessionEventBus()).ChipDestroy(ChipType.SimpleChip, ChipColor.Red, default);
        AssertCounts();
    }

    static T Registered<T>(T bus) where T : class
    {
        Core.Register(bus);
        return bus;
    }
}
