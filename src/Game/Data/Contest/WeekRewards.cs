namespace Purlpaws;

/// <summary>One line of what the contest pays.</summary>
public sealed class WeekRewardEntity
{
    public string? ItemId;
    public int Quantity;
    public bool IsItemSpecial;
    public bool IsItemExclusive;

    /// <summary>The player has it only until the next week begins.</summary>
    public bool IsRemovableAtFwStart;

    /// <summary>The reward that is paid in place of this one to a player who has the item already.</summary>
    public WeekRewardEntity? Alternative;

    public WeekRewardEntity() { }

    public WeekRewardEntity(IFashionWeekReward reward, IReadOnlyCollection<string> ownedGuids,
        IFashionWeekDataProvider provider)
    {
        (ItemId, Quantity) = (reward.ItemGuid, reward.Quantity);
        (IsItemSpecial, IsItemExclusive) = (reward.IsSpecial, reward.IsExclusive);
        IsRemovableAtFwStart = provider.CleanupItemsAtWeekStart?.Contains(reward.ItemGuid) == true;
        Alternative = EventHelpers.GetAlternativeReward(reward, ownedGuids, provider);
    }

    public bool UsedAlternative => Alternative != null;
}

/// <summary>How the player's look did in a week, and what that pays.</summary>
/// <param name="stars">A player's first results are judged more kindly.</param>
public sealed class WeekRewardsCollection(CatLookStats stats, float stars)
{
    public CatLookStats Stats { get; } = stats;
    public List<WeekRewardEntity> Rewards { get; } = [];
    public float Score => Stats.Score;

    /// <summary>The stars at the time when the gifts were chosen.</summary>
    public float StarsCount { get; } = stars;
}

public static class EventHelpers
{
    /// <summary>The reward is replaced by another one, because the player has it. Gems never are.</summary>
    public static bool IsAlternativeReward(IFashionWeekReward reward, IReadOnlyCollection<string> ownedGuids) =>
        reward.AlternativeItemsQuantity > 0 && reward.ItemGuid != GuidHelper.GetGemsGuid
        && ownedGuids.Contains(reward.ItemGuid);

    public static WeekRewardEntity? GetAlternativeReward(IFashionWeekReward reward,
        IReadOnlyCollection<string> ownedGuids, IFashionWeekDataProvider provider) =>
        !IsAlternativeReward(reward, ownedGuids) ? null : new()
        {
            ItemId = provider.WeekRewardAlternativeItemId,
            Quantity = reward.AlternativeItemsQuantity,
        };
}
