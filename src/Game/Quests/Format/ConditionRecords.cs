/*
 * Maps the condition types to their MessagePack form. Two unions, one for each declared base type,
 * turn a condition's concrete type into a tag and back, and the record formatters list the keys of
 * each type's members. Those of the conditions go through ConditionFormatter, which adds the
 * shared keys, except for ConditionOr, which lists all its keys itself. A new condition needs a
 * record formatter and a place in both unions, at the end, so that the existing tags keep their
 * meaning.
 */
namespace Purlpaws.QuestFormat;

// The tags of the conditions, and the keys of each.

/// <summary>Tag 0 is never written. It is read as a union of its own, with other tags.</summary>
sealed class IConditionFormatter() : UnionFormatter<ICondition>(
    "Purlpaws.Quests.Conditions.ICondition", typeof(BaseCondition), typeof(ConditionSubsystem),
    typeof(ConditionQuestCompleted), typeof(ConditionCurrentLevelNumber), typeof(ConditionFashionPowerCount),
    typeof(ConditionFieldTargetWin), typeof(ConditionInventory), typeof(ConditionInventoryContains),
    typeof(ConditionInventoryCount), typeof(ConditionLevelPassedWithAbility), typeof(ConditionLevels),
    typeof(ConditionOr), typeof(ConditionTimePassed), typeof(ConditionTrigger), typeof(ConditionQuests),
    typeof(ConditionLevel), typeof(ConditionInventoryContainsCrafted), typeof(ConditionDynamicLevelNumber),
    typeof(ConditionRewardedVideo), typeof(ConditionLevelNumberStarsDepended));

/// <summary>
/// A type's tag follows from its place in the list, and the two unions differ:
/// ConditionDynamicLevelNumber is 17 in the union above but 0 here, which moves
/// ConditionRewardedVideo from 18 to 17. Neither list can be reordered or replaced by the other
/// without misreading stored data.
/// </summary>
sealed class BaseConditionFormatter() : UnionFormatter<BaseCondition>(
    "Purlpaws.Quests.Conditions.BaseCondition", typeof(ConditionDynamicLevelNumber), typeof(ConditionSubsystem),
    typeof(ConditionQuestCompleted), typeof(ConditionCurrentLevelNumber), typeof(ConditionFashionPowerCount),
    typeof(ConditionFieldTargetWin), typeof(ConditionInventory), typeof(ConditionInventoryContains),
    typeof(ConditionInventoryCount), typeof(ConditionLevelPassedWithAbility), typeof(ConditionLevels),
    typeof(ConditionOr), typeof(ConditionTimePassed), typeof(ConditionTrigger), typeof(ConditionQuests),
    typeof(ConditionLevel), typeof(ConditionInventoryContainsCrafted), typeof(ConditionRewardedVideo),
    typeof(ConditionLevelNumberStarsDepended));

/// <summary>
/// A type's own keys go between the four shared ones and the last two. ConditionLevels, for
/// example, has "mode" as its fifth key, followed by "state" and "compOp".
/// </summary>
abstract class ConditionFormatter<T>(params RecordKey[] own) : RecordFormatter<T>(
    ["targetProgress", "resetOnStop", "resetOnRepeat", "resetOnRepeatBases", .. own, "state", "compOp"])
    where T : BaseCondition, new();

/// <summary>
/// Only the keys of BaseCondition are added by the base formatter, so each type derived from
/// ConditionSubsystem repeats these two after its own.
/// </summary>
sealed class ConditionSubsystemFormatter() : ConditionFormatter<ConditionSubsystem>(
    "subsystemTypeStr", "isExistsCheck");

sealed class ConditionQuestCompletedFormatter() : ConditionFormatter<ConditionQuestCompleted>(
    "questGuid", "questState", "subsystemTypeStr", "isExistsCheck");

sealed class ConditionCurrentLevelNumberFormatter() : ConditionFormatter<ConditionCurrentLevelNumber>("levelNumber");
sealed class ConditionFashionPowerCountFormatter() : ConditionFormatter<ConditionFashionPowerCount>();
sealed class ConditionFieldTargetWinFormatter() : ConditionFormatter<ConditionFieldTargetWin>("FieldTarget");
sealed class ConditionInventoryFormatter() : ConditionFormatter<ConditionInventory>("mode", "item");
sealed class ConditionInventoryContainsFormatter() : ConditionFormatter<ConditionInventoryContains>("itemGuid");

sealed class ConditionInventoryCountFormatter() : ConditionFormatter<ConditionInventoryCount>(
    "type", "amount", "checkKnitted");

/// <summary>
/// Keys match the names of the fields in their exact case, here with capitals.
/// </summary>
sealed class ConditionLevelPassedWithAbilityFormatter() : ConditionFormatter<ConditionLevelPassedWithAbility>(
    "AbilityType", "Level", "SpecificLevel");

sealed class ConditionLevelsFormatter() : ConditionFormatter<ConditionLevels>("mode");
sealed class ConditionTimePassedFormatter() : ConditionFormatter<ConditionTimePassed>("data");
sealed class ConditionTriggerFormatter() : ConditionFormatter<ConditionTrigger>("trigger", "allowProgressOverflow");

sealed class ConditionQuestsFormatter() : ConditionFormatter<ConditionQuests>(
    "questDescription", "questState", "subsystemTypeStr", "isExistsCheck");

sealed class ConditionLevelFormatter() : ConditionFormatter<ConditionLevel>(
    "levelNumber", "idType", "subsystemTypeStr", "isExistsCheck");

sealed class ConditionInventoryContainsCraftedFormatter() : ConditionFormatter<ConditionInventoryContainsCrafted>(
    "checkForTemplate", "checkForCrafted", "itemGuid");

sealed class ConditionDynamicLevelNumberFormatter() : ConditionFormatter<ConditionDynamicLevelNumber>(
    "levelType", "dynamicValue");

sealed class ConditionRewardedVideoFormatter() : ConditionFormatter<ConditionRewardedVideo>("placement", "checkEnable");

sealed class ConditionLevelNumberStarsDependedFormatter() : ConditionFormatter<ConditionLevelNumberStarsDepended>(
    "targetCount");

/// <summary>
/// Not a condition itself, so it takes none of the shared keys.
/// </summary>
sealed class ConditionTimePassed_DataFormatter() : RecordFormatter<ConditionTimePassed.Data>("startTime");

/// <summary>
/// Doesn't use ConditionFormatter, because the two children come before the shared keys. Assign
/// below reads the Or's current target, which depends on the children, so they belong ahead of
/// "targetProgress".
/// </summary>
sealed class ConditionOrFormatter() : RecordFormatter<ConditionOr>(
    "conditionA", "conditionB", "targetProgress", "resetOnStop", "resetOnRepeat", "resetOnRepeatBases", "state",
    "compOp")
{
    /// <summary>
    /// Suppose the children want 3 and 7 and the leading one's 7 was written: the Or already
    /// reports 7, so the assignment is skipped and the 3 survives. A stored target that differs
    /// from the reported one, such as 5, is set and reaches both children. Other keys are assigned
    /// as they come.
    /// </summary>
    protected override void Assign(object record, Member member, object? value)
    {
        // Setting an Or's target sets both children's. What we write is only the leading child's own: assigning that
        // would turn "3 of these or 7 of those" into 7 of either.
        bool isLeadingTarget = member.Key.Name == "targetProgress" && Equals(value, member.Get(record));
        if (!isLeadingTarget) member.Set(record, value);
    }
}
