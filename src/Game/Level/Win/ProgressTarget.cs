using System.Globalization;
using MilestoneReward = Purlpaws.MilestoneRewardsConfig.MilestoneReward;

namespace Purlpaws;

public enum ProgressTargetType { KnitQuest = 0, MilestoneReward = 1 }

/// <summary>The next thing to win along the map, and the stretch of levels that leads to it.</summary>
/// <param name="MaxLevel">
/// The level that wins it; <see cref="Nowhere"/> if nothing is left. A garment that waits to be knitted was won before.
/// </param>
/// <param name="PartyQuestGuid">The party for which a garment is knitted; empty for none.</param>
public sealed record ProgressTarget(
    int MinLevel, int MaxLevel, string ItemGuid, string PartyQuestGuid = "", MilestoneReward? Milestone = null)
{
    public const int Nowhere = int.MaxValue;

    public ProgressTargetType Type =>
        Milestone != null ? ProgressTargetType.MilestoneReward : ProgressTargetType.KnitQuest;

    /// <summary>The nearer of the next garment and the next milestone; the milestone wins a tie.</summary>
    /// <param name="justClaimed">The milestone that this level has paid: it is the target still.</param>
    public static ProgressTarget FindClosestProgressTarget(int level, MilestoneReward? justClaimed)
    {
        var garment = FindMinMaxLevelsForKnitQuest(Core.GetOrDefault<QuestDB>()?.dataList ?? [], level);
        if (!ABHelper.IsRuled(AbRule.MilestoneRewards)) return garment;

        int start = Math.Max(
            garment.MinLevel, MilestoneRewardsConfig.GetPreviousMilestone(justClaimed?.level ?? level)?.level ?? 0);
        var next = justClaimed ?? MilestoneRewardsConfig.GetNextReward(level);
        return next != null && (justClaimed != null || garment.ItemGuid == "" || next.level <= garment.MaxLevel)
            ? new ProgressTarget(start, next.level, next.PrimaryDisplayItemGuid, Milestone: next)
            : garment with { MinLevel = start };
    }

    /// <summary>
    /// The way from where the last garment could be knitted to where the next one can. A garment stays the target until
    /// it is on the needles or has been passed; the bar never goes back then, whenever the player knits.
    /// </summary>
    public static ProgressTarget FindMinMaxLevelsForKnitQuest(IReadOnlyList<Quest> quests, int level)
    {
        var (min, max, item) = (0, Nowhere, "");
        foreach (var (at, garment) in quests.SelectMany(GarmentsOf))
        {
            var way = GarmentWay.Find(garment);
            int ready = way?.Level ?? at;
            bool isBegun = way is { IsBegun: true };
            if (at < level || (isBegun && ready < level)) min = Math.Max(min, Math.Min(at, ready));
            else if (ready < max && !isBegun) (max, item) = (ready, garment ?? item);
        }
        var party = quests.FirstOrDefault(quest => quest.questType == QuestType.VisitMapEvent
            && quest.SuccessConditions.OfType<ConditionInventoryContainsCrafted>().Any(worn => worn.itemGuid == item));
        return new ProgressTarget(min, max, item, party?.guid ?? "");
    }

    /// <summary>The levels at which a quest has a garment knitted, or hands out its pattern.</summary>
    static IEnumerable<(int Level, string? Garment)> GarmentsOf(Quest quest)
    {
        if (quest.questType is not (QuestType.KnitCloth or QuestType.AcquirePattern)) yield break;
        foreach (var condition in quest.SuccessConditions.OfType<ConditionTrigger>())
        {
            var (level, garment) = condition.trigger switch
            {
                ItemKnittedTrigger knitted => (quest.PayloadText(Quest.KnitLevelkey), knitted.itemGuid ?? ""),
                SpecialEventTrigger { specialEventGuid: { } name } =>
                    (name[(name.LastIndexOf('_') + 1)..], quest.GetItemRewards().LastOrDefault()?.ItemGuid),
                _ => (null, null),
            };
            if (int.TryParse(level, CultureInfo.InvariantCulture, out int number)) yield return (number, garment);
        }
    }
}
