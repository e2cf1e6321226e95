namespace Purlpaws;

/// <summary>The steps of a garment's way to the pet, in their order.</summary>
public enum GarmentStep { NoPattern, HalfPattern, Pattern, OnNeedles, Knitted, Worn }

/// <summary>
/// How far a garment has come: levels or an event bring its pattern, the player knits it, the pet wears it. Most
/// screens that tell the step or the level ask here, and only choose their words.
/// </summary>
/// <param name="PatternLevels">
/// The levels that bring what is missing of the pattern, in rising order. None if nothing is, or if an event brings it.
/// </param>
public sealed record GarmentWay(Item Garment, GarmentStep Step, IReadOnlyList<int> PatternLevels)
{
    public bool HasPattern => Step >= GarmentStep.Pattern;

    /// <summary>
    /// The level that most screens name: it completes the pattern, and the garment can be knitted. 0 if an event
    /// brings it.
    /// </summary>
    public int Level =>
        PatternLevels is [.., var last] ? last : Garment.IsSpecialOrigin ? 0 : Garment.RestrictionLevel + 1;

    /// <summary>At least one of two halves is still missing.</summary>
    public bool IsInHalves => Step == GarmentStep.HalfPattern || PatternLevels.Count == 2;

    /// <summary>Knitting it is behind the player, or under way.</summary>
    public bool IsBegun => Step >= GarmentStep.OnNeedles;

    public bool IsKnitted => Step >= GarmentStep.Knitted;

    /// <summary>The title of the running collection that sells the player the pattern; null if none does.</summary>
    public LocalizedString? SoldIn =>
        Core.GetOrDefault<IMonthlyCollectionSchedule>() is { } collection && collection.Sells(Garment.guid)
            ? collection.Title : null;

    /// <summary>The title of the running contest where the player can win the pattern; null if there is none.</summary>
    public LocalizedString? WonIn =>
        Core.GetOrDefault<IContestSchedule>() is { IsHidden: false, ActiveFashionWeek: { } week }
        && (week.RewardConditions ?? []).Any(gift => gift.Rewards.Any(prize => prize.ItemGuid == Garment.guid))
            ? week.Title : null;

    /// <summary>The way of the garment with that GUID; null if it is nothing to knit.</summary>
    public static GarmentWay? Find(string? guid) =>
        Core.Get<ItemDB>()?.GetItemSafe(guid) is { itemTag: ItemTag.KnittingItem } garment ? Of(garment) : null;

    public static GarmentWay Of(Item garment)
    {
        if (Core.Get<Inventory>()?.GetInventoryItemsByBaseGUID(garment.guid) is [_, ..] pieces)
            return new(garment, StepWith(pieces), []);

        if (Core.Get<QuestManager>() is { } quests && quests.GetQuestByItemReward(garment.guid) is { } pattern)
        {
            var halves = quests.GetLevelsOfHalves(pattern);
            return new(garment, halves.Count == 1 ? GarmentStep.HalfPattern : GarmentStep.NoPattern,
                [.. halves, .. pattern.EnablingLevels]);
        }
        return new(garment, GarmentStep.NoPattern,
        [
            .. MilestoneRewardsConfig.Rewards.rewards.Where(milestone =>
                milestone.rewardItems.Exists(reward => reward.itemGuid == garment.guid)).Select(static it => it.level),
        ]);
    }

    /// <summary>One piece on the needles holds up the garment, even if there is a finished one besides.</summary>
    static GarmentStep StepWith(List<InventoryItem> pieces) =>
        pieces.Exists(static piece => piece.IsKnitted && !piece.IsFinished) ? GarmentStep.OnNeedles
        : !pieces.Exists(static piece => piece.IsFinished) ? GarmentStep.Pattern
        : pieces.Exists(static piece => PlayerSave.Character.IsItemEquipped(piece.referenceGUID)) ? GarmentStep.Worn
        : GarmentStep.Knitted;
}
