namespace Purlpaws;

/// <summary>The weeks of the fashion contest, as far as this version of the game can show them.</summary>
public interface IFashionWeekDataProvider
{
    /// <summary>The week that runs now; null between two weeks.</summary>
    IFashionWeekData? CurrentFashionWeek { get; }

    /// <summary>The last week that is over.</summary>
    IFashionWeekData? PreviousFashionWeek { get; }

    IFashionWeekData? NextFashionWeek { get; }
    IReadOnlyList<IFashionWeekData>? AllWeeks { get; }

    /// <summary>Things that players lose when a week starts.</summary>
    IReadOnlyList<string>? CleanupItemsAtWeekStart { get; }

    event Action? DataUpdated;

    int UserLevelRequired { get; }
    string? VotingRewardItemId { get; }

    /// <summary>Given in the place of a prize that cannot be given.</summary>
    string? WeekRewardAlternativeItemId { get; }

    bool ContainsUnsupportedByVersionWeeks { get; }
    string? Version { get; }
}

/// <summary>One week of the fashion contest.</summary>
public interface IFashionWeekData
{
    string Id { get; }
    DateTime Start { get; }
    DateTime End { get; }
    LocalizedString Title { get; }
    LocalizedString ConditionText { get; }
    LocalizedString DetailedConditionText { get; }
    CatCloth? ConditionCloth { get; }
    string? SplashId { get; }
    IReadOnlyList<IFashionWeekRewardCondition>? RewardConditions { get; }
    IReadOnlyList<string>? ShopItems { get; }
    IReadOnlyList<string>? DailyDealItems { get; }
    IReadOnlyList<FwCondition>? FashionConditions { get; }

    /// <summary>The best prizes that so many stars win; null if there are none.</summary>
    IFashionWeekRewardCondition? GetRewards(int stars);
}

public interface IFashionWeekRewardCondition
{
    int TargetRating { get; }
    IReadOnlyList<IFashionWeekReward> Rewards { get; }
}

public interface IFashionWeekReward
{
    string ItemGuid { get; }
    int Quantity { get; }
    int AlternativeItemsQuantity { get; }
    bool IsExclusive { get; }
    bool IsSpecial { get; }
}
