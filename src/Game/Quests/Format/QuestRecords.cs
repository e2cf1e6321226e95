/*
 * Declares how a quest and its rewards are stored. Each record formatter hands its keys to
 * RecordFormatter, which writes them in this order and finds the public member for each by
 * reflection. The two unions write a tag before the record, and Formatter.Of picks the formatter
 * of the tagged type. A key without a matching member compiles, but throws MissingMemberException
 * when the formatter is first used.
 */
using Purlpaws.DLC;

namespace Purlpaws.QuestFormat;

// The keys of a quest; the tags of its rewards, and the keys of each.

sealed class IDBItemFormatter() : UnionFormatter<IDBItem>("Purlpaws.DLC.IDBItem", typeof(Quest));

sealed class QuestFormatter() : RecordFormatter<Quest>(
    "guid", "name", "description", "label", "questType", "difficultyType", "enableConditions", "disableConditions",
    "successConditions", "failureConditions", "repeatConditions", "rewards", "requireFullCompletion",
    "minRequiredSuccessConditions", "overlappers", "showInDebugPanel", "showInQuestsUI", "payload",
    "resetChildrenOnActivation", "resetOnRepeat", "resetOnDisable");

/// <summary>
/// The position of a type is its tag: a CompensationReward is written as [1, map], a
/// RewardedVideoReward as [4, map].
/// </summary>
sealed class IRewardFormatter() : UnionFormatter<IReward>(
    "Purlpaws.Quests.Rewards.IReward", typeof(ItemReward), typeof(CompensationReward), typeof(PatternPartReward),
    typeof(RandomReward), typeof(RewardedVideoReward));

sealed class ItemRewardFormatter() : RecordFormatter<ItemReward>("Item", "AlternativeItem", "SetAlternativeReward");

sealed class CompensationRewardFormatter() : RecordFormatter<CompensationReward>(
    "compensationType", "configItem", "quantityPerType", "percentModifier");

sealed class PatternPartRewardFormatter() : RecordFormatter<PatternPartReward>("Item");
sealed class RewardedVideoRewardFormatter() : RecordFormatter<RewardedVideoReward>("Placement");

/// <summary>Writes the choice that it holds: asking for its ItemGuid would draw one into the player's save.</summary>
sealed class RandomRewardFormatter() : RecordFormatter<RandomReward>(
    new("ItemGuid", nameof(RandomReward.ChosenItemGuid), IsDropped: true), new("AlternativeItemGuid", IsDropped: true),
    new("AlternativeQuantity", IsDropped: true), "RewardType", "Quantity", "RewardNumber", "AlternativeItem",
    "SetAlternativeReward");
