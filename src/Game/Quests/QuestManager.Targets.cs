/*
 * Reduces a quest to the one QuestTargetType that stands for it on screen. The quest's own type is
 * asked first; if that doesn't settle it, the success conditions are searched in order, and a
 * condition that counts a trigger is judged by the trigger's kind and filters. None means "nothing
 * to show here" and lets the search move on to the next condition. The methods are static and keep
 * no state, so the result depends only on the quest passed in.
 */
using Purlpaws.Abilities;
using static Purlpaws.QuestTargetType;

namespace Purlpaws;

// What a quest asks for, as its picture and title show it.
public sealed partial class QuestManager
{
    /// <summary>
    /// For the five types listed, the conditions are never read. A Daily quest falls through to
    /// them: if its first condition yields None and its second counts a JellyCrushTrigger, the
    /// result is DestroyPillow.
    /// </summary>
    public static QuestTargetType GetQuestTargetType(Quest quest) => quest.questType switch
    {
        QuestType.KnitCloth => KnitCloth,
        QuestType.AcquirePattern => AcquirePattern,
        QuestType.AcquirePatternPart => AcquirePatternPart,
        QuestType.VisitMapEvent => VisitEvent,
        QuestType.RewardedVideo => RewardedVideo,
        _ => GetQuestTargetType(quest.SuccessConditions),
    };

    /// <summary>The type of target that is shown for a quest: that of its first condition that has one.</summary>
    public static QuestTargetType GetQuestTargetType(IEnumerable<ICondition> conditions) =>
        conditions.Select(GetQuestTargetType).FirstOrDefault(static type => type != None);

    /// <summary>
    /// A null condition also ends in None, as a type pattern doesn't match null.
    /// </summary>
    public static QuestTargetType GetQuestTargetType(ICondition? condition) => condition switch
    {
        ConditionFashionPowerCount => ReachFashionPower,
        ConditionTrigger counted => TargetOf(counted.trigger),
        _ => None,
    };

    /// <summary>
    /// Arms are tried from the top, so narrow ones must stay above broad ones: a GetStarTrigger
    /// with one of the four listed abilities gets its own target, and the bare arm below takes the
    /// rest. An ItemKnittedTrigger with both filters set counts as KnitPattern, because that arm
    /// comes first. Block types and the event name are compared as text through nameof, so renaming
    /// such a member also changes the text that is matched. A null trigger, or one whose values fit
    /// no arm, gives None.
    /// </summary>
    static QuestTargetType TargetOf(ITrigger? trigger) => trigger switch
    {
        BonusCreateTrigger { ChipType: ChipType.SimpleBomb } => CreateFlower,
        BonusCreateTrigger { ChipType: ChipType.CrossBomb } => CreateButton,
        BonusCreateTrigger { ChipType: ChipType.MultiColorBomb } => CreateMulticolor,
        BonusCreateTrigger { ChipType: ChipType.Bird } => CreateBird,
        ChipDestroyTrigger { chipType: ChipType.None or ChipType.Random or ChipType.SimpleChip } chips =>
            TargetOfColor(chips),
        ChipDestroyTrigger { chipType: ChipType.Sugar } => GatherToy,
        ChipDestroyTrigger { chipType: ChipType.Thimble } => DestroyThimbles,
        JellyCrushTrigger => DestroyPillow,
        BubbleCrushTrigger => DestroyBubble,
        WallDestroyTrigger => DestroyWalls,
        BlockCrushTrigger { blockType: nameof(BlockType.Bag) } => CutBag,
        BlockCrushTrigger { blockType: nameof(BlockType.Block) } => DestroyBoxes,
        BlockCrushTrigger { blockType: nameof(BlockType.Net) } => DestroyNets,
        BlockCrushTrigger { blockType: nameof(BlockType.Egg) } => CrackEggs,
        GetStarTrigger { abilityType: AbilityType.ExtraBirdOnStart } => CollectStarWithBirdAbility,
        GetStarTrigger { abilityType: AbilityType.ExtraFlowerOnStart } => CollectStarWithFlowerAbility,
        GetStarTrigger { abilityType: AbilityType.ExtraButtonOnStart } => CollectStarWithButtonAbility,
        GetStarTrigger { abilityType: AbilityType.BowlFillSpeed } => CollectStarWithPlateAbility,
        GetStarTrigger => CollectStar,
        MixTrigger { first.type: ChipType.SimpleBomb, secondary.type: ChipType.SimpleBomb } => CombineFlowers,
        MixTrigger { first.type: ChipType.SimpleBomb, secondary.type: ChipType.CrossBomb } => CombineFlowerAndButton,
        MixTrigger { first.type: ChipType.MultiColorBomb, secondary.type: ChipType.MultiColorBomb } =>
            CombineMulticolors,
        MixTrigger { first.type: ChipType.Bird, secondary.type: ChipType.Bird } => CombineBirds,
        MovesLeftTrigger => BeatLevelWithPercentMovesLeft,
        AbilityUseTrigger => UseAbility,
        EventOccurredTrigger { eventDescription.eventName: nameof(SessionEventBus.onWinFirstTime) } => ReachLevel,
        PurchaseTrigger { slotType: CharacterSlotType.Head } => BuyHat,
        PurchaseTrigger { slotType: CharacterSlotType.Neck } => BuyScarf,
        PurchaseTrigger { slotType: CharacterSlotType.Chest } => BuySweater,
        ShopPurchaseTrigger => ShopPurchase,
        PhotoSharedTrigger => SharePhoto,
        ShareTrigger => ShareLink,
        FashionWeekVoteTrigger => FashionWeekVote,
        FashionWeekSubmitTrigger => FashionWeekSubmit,
        WinstreakRewardCollectTrigger => CollectWinstreakReward,
        ItemKnittedTrigger { filterByPattern: true } => KnitPattern,
        ItemKnittedTrigger { filterByType: true } => KnitScarf,
        KnitYarnUsedTrigger => KnitYarn,
        QuestUpdateTrigger { mode: QuestUpdateTrigger.Mode.Complete, questDescription.questType: QuestType.Daily } =>
            CompleteDailyQuest,
        _ => None,
    };

    /// <summary>
    /// Reached only for chip types None, Random and SimpleChip, where the colour tells the targets
    /// apart. A listed colour wins over FoodColor: Red with FoodColor set is still CollectRedChips.
    /// The flag matters only for a colour not listed, and without it the general CollectChip is
    /// shown.
    /// </summary>
    static QuestTargetType TargetOfColor(ChipDestroyTrigger chips) => chips.chipColor switch
    {
        ChipColor.Red => CollectRedChips,
        ChipColor.Green => CollectGreenChips,
        ChipColor.Blue => CollectBlueChips,
        ChipColor.Yellow => CollectYellowChips,
        ChipColor.Purple => CollectPurpleChips,
        ChipColor.Pink => CollectPinkChips,
        ChipColor.DarkBlue => CollectDarkBlueChips,
        ChipColor.Fish => CollectFishChips,
        ChipColor.Candy => CollectMouseChips,
        _ => chips.FoodColor ? CollectFishChips : CollectChip,
    };
}
