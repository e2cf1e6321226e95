/*
 * Declares how each kind of trigger is stored and which number marks it. A trigger goes through
 * one of two unions, depending on whether the member or list that holds it is declared as ITrigger
 * or BaseTrigger; the union writes the tag, and the formatter of the concrete type writes the map.
 * TriggerFormatter frames the keys of each kind with "isActive" in front and "compOp" at the end.
 * A new kind needs a formatter here, an entry in the formatter table and a place at the end of
 * both unions, or the union without it writes nil.
 */
namespace Purlpaws.QuestFormat;

// The tags of the triggers, and the keys of each.

/// <summary>Tag 0 is never written. It is read as a union of its own, with other tags.</summary>
sealed class ITriggerFormatter() : UnionFormatter<ITrigger>(
    "Purlpaws.EventSystem.Triggers.ITrigger", typeof(BaseTrigger), typeof(BlockCrushTrigger),
    typeof(BonusCreateTrigger), typeof(BubbleCrushTrigger), typeof(ChipDestroyTrigger), typeof(DailySwitchTrigger),
    typeof(EventOccurredTrigger), typeof(GetStarTrigger), typeof(InventoryTrigger), typeof(InventoryUpdateTrigger),
    typeof(ItemKnittedTrigger), typeof(ItemWearTrigger), typeof(JellyCrushTrigger), typeof(MixTrigger),
    typeof(MovesLeftTrigger), typeof(PhotoSharedTrigger), typeof(QuestCompletedTrigger), typeof(QuestUpdateTrigger),
    typeof(SessionAssistantStateChangeTrigger), typeof(SpecialEventTrigger), typeof(WallDestroyTrigger),
    typeof(ShareTrigger), typeof(PurchaseTrigger), typeof(FashionWeekVoteTrigger), typeof(AbilityUseTrigger),
    typeof(ShopPurchaseTrigger), typeof(FashionWeekSubmitTrigger), typeof(WinstreakRewardCollectTrigger),
    typeof(KnitYarnUsedTrigger));

/// <summary>
/// Its tags differ from those of ITrigger, because BaseTrigger isn't among the kinds and
/// BlockCrushTrigger stands further back: BlockCrushTrigger is 19 here but 1 there, MixTrigger 11
/// here but 13 there. The two lists can't be swapped or sorted alike without changing the meaning
/// of stored documents. Under tag 0 of ITrigger, this union is read in place of a record, so [0,
/// [19, map]] gives a BlockCrushTrigger.
/// </summary>
sealed class BaseTriggerFormatter() : UnionFormatter<BaseTrigger>(
    "Purlpaws.EventSystem.Triggers.BaseTrigger", typeof(BonusCreateTrigger), typeof(BubbleCrushTrigger),
    typeof(ChipDestroyTrigger), typeof(DailySwitchTrigger), typeof(EventOccurredTrigger), typeof(GetStarTrigger),
    typeof(InventoryTrigger), typeof(InventoryUpdateTrigger), typeof(ItemKnittedTrigger), typeof(ItemWearTrigger),
    typeof(JellyCrushTrigger), typeof(MixTrigger), typeof(MovesLeftTrigger), typeof(PhotoSharedTrigger),
    typeof(QuestCompletedTrigger), typeof(QuestUpdateTrigger), typeof(SessionAssistantStateChangeTrigger),
    typeof(SpecialEventTrigger), typeof(WallDestroyTrigger), typeof(BlockCrushTrigger), typeof(ShareTrigger),
    typeof(PurchaseTrigger), typeof(FashionWeekVoteTrigger), typeof(AbilityUseTrigger), typeof(ShopPurchaseTrigger),
    typeof(FashionWeekSubmitTrigger), typeof(WinstreakRewardCollectTrigger), typeof(KnitYarnUsedTrigger));

/// <summary>Reads and writes a trigger. The key "isActive" is ignored: only its condition starts a trigger.</summary>
abstract class TriggerFormatter<T>(params RecordKey[] own) : RecordFormatter<T>(
    [new("isActive", IsDropped: true), .. own, "compOp"]) where T : BaseTrigger, new();

/// <summary>
/// Its map has three entries, in this order: "isActive", "requiredType", "compOp".
/// </summary>
sealed class AbilityUseTriggerFormatter() : TriggerFormatter<AbilityUseTrigger>("requiredType");
sealed class BlockCrushTriggerFormatter() : TriggerFormatter<BlockCrushTrigger>("blockType", "isDestroyOnly", "coord");

/// <summary>
/// Case counts, both in the document and in the search for the member. These keys start with
/// capitals, unlike "chipType" and "chipColor" of ChipDestroyTrigger; a "chipType" found here would
/// be skipped as unknown, and ChipType would get its default value.
/// </summary>
sealed class BonusCreateTriggerFormatter() : TriggerFormatter<BonusCreateTrigger>(
    "ChipType", "ChipColor", "levelNumber", "checkLevelNumber");

/// <summary>
/// Without keys of its own, it still writes a map of two entries, "isActive" and "compOp".
/// </summary>
sealed class BubbleCrushTriggerFormatter() : TriggerFormatter<BubbleCrushTrigger>();

sealed class ChipDestroyTriggerFormatter() : TriggerFormatter<ChipDestroyTrigger>(
    "chipType", "chipColor", "coord", "FoodColor");

sealed class DailySwitchTriggerFormatter() : TriggerFormatter<DailySwitchTrigger>(
    "SwitchType", "DifficultyType", "index");

sealed class EventOccurredTriggerFormatter() : TriggerFormatter<EventOccurredTrigger>("eventDescription");
sealed class FashionWeekSubmitTriggerFormatter() : TriggerFormatter<FashionWeekSubmitTrigger>();
sealed class FashionWeekVoteTriggerFormatter() : TriggerFormatter<FashionWeekVoteTrigger>();
sealed class GetStarTriggerFormatter() : TriggerFormatter<GetStarTrigger>("starType", "abilityType");

/// <summary>
/// "deltaComp" is separate from the "compOp" that TriggerFormatter appends; both are stored.
/// </summary>
sealed class InventoryTriggerFormatter() : TriggerFormatter<InventoryTrigger>(
    "items", "mode", "targetDelta", "deltaComp");

sealed class InventoryUpdateTriggerFormatter() : TriggerFormatter<InventoryUpdateTrigger>("itemGuid", "amountDelta");

/// <summary>
/// The spelling of the keys is mixed because each has to equal the name of its member exactly.
/// </summary>
sealed class ItemKnittedTriggerFormatter() : TriggerFormatter<ItemKnittedTrigger>(
    "anyItem", "filterByType", "type", "filterByPattern", "shouldBePattern", "itemGuid", "CheckReKnit",
    "CheckStartKnitting");

sealed class ItemWearTriggerFormatter() : TriggerFormatter<ItemWearTrigger>("mode", "itemDescription");
sealed class JellyCrushTriggerFormatter() : TriggerFormatter<JellyCrushTrigger>("isDestroyOnly", "coord");
sealed class KnitYarnUsedTriggerFormatter() : TriggerFormatter<KnitYarnUsedTrigger>("requiredClothColor");
sealed class MixTriggerFormatter() : TriggerFormatter<MixTrigger>("first", "secondary");

/// <summary>
/// As with "deltaComp" above, "percentCompOp" doesn't replace the common "compOp", so the map has
/// eight entries.
/// </summary>
sealed class MovesLeftTriggerFormatter() : TriggerFormatter<MovesLeftTrigger>(
    "triggerType", "percent", "percentCompOp", "count", "checkLevelNumber", "levelNumber");

sealed class PhotoSharedTriggerFormatter() : TriggerFormatter<PhotoSharedTrigger>("anyType", "photoType");
sealed class PurchaseTriggerFormatter() : TriggerFormatter<PurchaseTrigger>("amount", "slotType");
sealed class QuestCompletedTriggerFormatter() : TriggerFormatter<QuestCompletedTrigger>("questGuid");
sealed class QuestUpdateTriggerFormatter() : TriggerFormatter<QuestUpdateTrigger>("mode", "questDescription");

sealed class SessionAssistantStateChangeTriggerFormatter() : TriggerFormatter<SessionAssistantStateChangeTrigger>(
    "fromAnyState", "fromState", "toAnyState", "toState");

sealed class ShareTriggerFormatter() : TriggerFormatter<ShareTrigger>();
sealed class ShopPurchaseTriggerFormatter() : TriggerFormatter<ShopPurchaseTrigger>();
sealed class SpecialEventTriggerFormatter() : TriggerFormatter<SpecialEventTrigger>("specialEventGuid");
sealed class WallDestroyTriggerFormatter() : TriggerFormatter<WallDestroyTrigger>();
sealed class WinstreakRewardCollectTriggerFormatter() : TriggerFormatter<WinstreakRewardCollectTrigger>();
/// <summary>
/// Not a trigger, so it derives from RecordFormatter directly, and its map has just these two keys.
/// </summary>
sealed class EventDescriptionFormatter() : RecordFormatter<EventDescription>("eventBusName", "eventName");
