/*
 * Turns a row of the designers' tables into the condition that a quest has to meet. Read takes the
 * word under "goal" and the count; three goals get conditions of their own, and for the others
 * TriggerOf picks a trigger that a ConditionTrigger counts. The small helpers at the end build
 * triggers that differ only in a type. IsMetOnBoard and CountOf serve the pace check, which has to
 * see the same goal and count as the condition.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>What designers can write after "goal", and the condition that each word stands for.</summary>
static class QuestGoals
{
    /// <summary>What is met on the board comes first, up to <see cref="FlowerAndButton"/>.</summary>
    internal enum Goal
    {
        /// <summary>
        /// The order carries meaning, because IsMetOnBoard compares positions: FlowerAndButton is
        /// 25 and Knitted is 26. A goal added behind FlowerAndButton escapes the pace check, and
        /// one added before it needs a row in the pace table as soon as a timed task uses it.
        /// </summary>
        NewLevels, Stars, FirstStars, ThreeStars, SpareMoves,
        Moves, Chips, Fish, Toys, Thimbles, Pillows, Bubbles, Walls, Boxes, Nets, Eggs, Bags,
        Flowers, Buttons, Birds, Multicolours, SpentMulticolours,
        TwoFlowers, TwoBirds, TwoMulticolours, FlowerAndButton,
        Knitted, KnittedWithPattern, KnittedAgain, KnittedHats, KnittedScarves, KnittedJumpers, Yarn,
        Worn, ShopGarments, Pets, FashionPower, Purchases, BoughtHats, BoughtScarves, BoughtJumpers,
        Abilities, StreakGifts, Dailies, Photos, Links, Votes, ContestEntries, Event,
    }

    /// <summary>Reads the condition that a goal stands for. Without a "count", once is enough.</summary>
    public static ICondition Read(Row row) => Read(row, CountOf(row));

    /// <summary>
    /// The count is a parameter so that one row can give several conditions: an achievement with
    /// steps of 10 and 50 calls this twice with the same goal. The first three goals are told by
    /// what the player has, not by a trigger, and must be caught here, as TriggerOf has no case for
    /// them.
    /// </summary>
    public static ICondition Read(Row row, int count) => row.Choice<Goal>("goal") switch
    {
        Goal.FashionPower => new ConditionFashionPowerCount { targetProgress = count },
        Goal.ShopGarments => Owns(ItemTag.ShopItem, count),
        Goal.Pets => Owns(ItemTag.CatItem, count),
        var goal => new ConditionTrigger(TriggerOf(goal, row), count) { allowProgressOverflow = false },
    };

    /// <summary>
    /// QuestPace.Note asks this first, and leaves out the row if the answer is no.
    /// </summary>
    public static bool IsMetOnBoard(Row row) => row.Choice<Goal>("goal") <= Goal.FlowerAndButton;

    /// <summary>
    /// Kept apart from Read so that dailies and seasonal quests can give the pace check the very
    /// number that their condition uses. A written count starts at 1.
    /// </summary>
    public static int CountOf(Row row) => row.Has("count") ? row.Int("count", least: 1) : 1;

    /// <summary>
    /// The name has to be that of an event on SessionEventBus. Callers pass it with nameof, so that
    /// renaming an event cannot leave an old text behind. Lessons and quests for winning a level
    /// use it too.
    /// </summary>
    public static ITrigger InLevel(string eventName) =>
        new EventOccurredTrigger(new EventDescription(nameof(SessionEventBus), eventName));

    /// <summary>
    /// Some goals read a further column. "ability" for Stars and "colour" for Chips may be missing,
    /// and then None or Random is used; SpareMoves, Yarn and Abilities read theirs without asking
    /// whether it is there. The last case is for Event, but it takes whatever has no case above: a
    /// new goal that is forgotten here still compiles, and then looks for an "event" column.
    /// </summary>
    static ITrigger TriggerOf(Goal goal, Row row) => goal switch
    {
        Goal.NewLevels => InLevel(nameof(SessionEventBus.onWinFirstTime)),
        Goal.Stars => new GetStarTrigger(StarType.Any)
        {
            abilityType = row.Has("ability") ? row.Choice<AbilityType>("ability") : AbilityType.None,
        },
        Goal.FirstStars => new GetStarTrigger(StarType.First),
        Goal.ThreeStars => new GetStarTrigger(StarType.Third),
        Goal.SpareMoves => new MovesLeftTrigger
        {
            triggerType = MovesTriggerType.Percent,
            percent = row.Int("percent", least: 1, most: 99),
            percentCompOp = CompOp.EqualGreater,
        },

        Goal.Moves => InLevel(nameof(SessionEventBus.onChipSwap)),
        Goal.Chips => new ChipDestroyTrigger
        {
            chipType = ChipType.SimpleChip,
            chipColor = row.Has("colour") ? row.Choice<ChipColor>("colour") : ChipColor.Random,
        },
        Goal.Fish => new ChipDestroyTrigger { chipColor = ChipColor.Fish, FoodColor = true },
        Goal.Toys => new ChipDestroyTrigger { chipType = ChipType.Sugar },
        Goal.SpentMulticolours => new ChipDestroyTrigger { chipType = ChipType.MultiColorBomb },
        Goal.Thimbles => new ChipDestroyTrigger { chipType = ChipType.Thimble },
        Goal.Pillows => new JellyCrushTrigger { isDestroyOnly = true },
        Goal.Bubbles => new BubbleCrushTrigger(),
        Goal.Walls => new WallDestroyTrigger(),
        Goal.Boxes => Destroys(BlockType.Block),
        Goal.Nets => Destroys(BlockType.Net),
        Goal.Eggs => Destroys(BlockType.Egg),
        Goal.Bags => Destroys(BlockType.Bag),

        Goal.Flowers => new BonusCreateTrigger { ChipType = ChipType.SimpleBomb },
        Goal.Buttons => new BonusCreateTrigger { ChipType = ChipType.CrossBomb },
        Goal.Birds => new BonusCreateTrigger { ChipType = ChipType.Bird },
        Goal.Multicolours => new BonusCreateTrigger { ChipType = ChipType.MultiColorBomb },
        Goal.TwoFlowers => Mixes(ChipType.SimpleBomb, ChipType.SimpleBomb),
        Goal.TwoBirds => Mixes(ChipType.Bird, ChipType.Bird),
        Goal.TwoMulticolours => Mixes(ChipType.MultiColorBomb, ChipType.MultiColorBomb),
        Goal.FlowerAndButton => Mixes(ChipType.SimpleBomb, ChipType.CrossBomb),

        Goal.Knitted => new ItemKnittedTrigger { anyItem = true },
        Goal.KnittedWithPattern => new ItemKnittedTrigger { filterByPattern = true, shouldBePattern = true },
        Goal.KnittedAgain => new ItemKnittedTrigger { anyItem = true, CheckReKnit = true },
        Goal.KnittedHats => Knits(ClothesType.Hat),
        Goal.KnittedScarves => Knits(ClothesType.Scarf),
        Goal.KnittedJumpers => Knits(ClothesType.Shirt),
        Goal.Yarn => new KnitYarnUsedTrigger { requiredClothColor = row.Choice<ChipColor>("colour") },
        Goal.Worn => new ItemWearTrigger { itemDescription = new() { mode = ItemDescription.Mode.AnyItem } },
        Goal.Purchases => new ShopPurchaseTrigger(),
        Goal.BoughtHats => Buys(CharacterSlotType.Head),
        Goal.BoughtScarves => Buys(CharacterSlotType.Neck),
        Goal.BoughtJumpers => Buys(CharacterSlotType.Chest),

        Goal.Abilities => new AbilityUseTrigger { requiredType = row.Choice<AbilityType>("ability") },
        Goal.StreakGifts => new WinstreakRewardCollectTrigger(),

        Goal.Dailies => new QuestUpdateTrigger
        {
            mode = QuestUpdateTrigger.Mode.Complete,
            questDescription = new() { mode = QuestDescription.QuestMode.ByType, questType = QuestType.Daily },
        },
        Goal.Photos => new PhotoSharedTrigger { anyType = true },
        Goal.Links => new ShareTrigger(),
        Goal.Votes => new FashionWeekVoteTrigger(),
        Goal.ContestEntries => new FashionWeekSubmitTrigger(),
        _ => new SpecialEventTrigger(row.Text("event")),
    };

    /// <summary>
    /// The count goes in twice, as the amount and as the target of the progress: for three pets
    /// both are 3. Change them together.
    /// </summary>
    static ConditionInventoryCount Owns(ItemTag tag, int count) =>
        new() { type = tag, amount = count, targetProgress = count };

    /// <summary>
    /// The type is given along with filterByType, in place of the anyItem that the plain Knitted
    /// goal sets.
    /// </summary>
    static ItemKnittedTrigger Knits(ClothesType type) => new() { filterByType = true, type = type };

    /// <summary>
    /// The amount is that of a single purchase. How many are needed is counted by the
    /// ConditionTrigger around it, so three hats are three times an amount of 1.
    /// </summary>
    static PurchaseTrigger Buys(CharacterSlotType slot) => new() { slotType = slot, amount = 1 };

    /// <summary>
    /// The trigger takes the block's name, not the enum value, hence the conversion.
    /// </summary>
    static BlockCrushTrigger Destroys(BlockType type) =>
        new() { blockType = Types.BlockTypeToName(type), isDestroyOnly = true };

    /// <summary>
    /// Only the kinds of the two chips are fixed; both colours are Random, as for Chips without a
    /// "colour".
    /// </summary>
    static MixTrigger Mixes(ChipType one, ChipType other) =>
        new() { first = new(one, ChipColor.Random), secondary = new(other, ChipColor.Random) };
}
