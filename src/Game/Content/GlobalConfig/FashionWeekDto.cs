/*
 * Holds the contest as the global config delivers it, and shows it to the game through read-only
 * interfaces. The public fields carry the data; the interface members are implemented explicitly
 * and read those fields on each call, so a changed field shows at once. FashionWeekDataProvider
 * works on the raw seconds, while users of IFashionWeekData get DateTime values. A week leads to
 * its reward conditions, and each of these to its rewards.
 */
namespace Purlpaws;

/// <summary>The fashion contest in the global config. Times are seconds since 1970.</summary>
public sealed class FashionWeekDto
{
    /// <summary>
    /// Stays 0 if nothing sets it, whereas the provider reports int.MaxValue when the whole fashion
    /// part is missing.
    /// </summary>
    public int userLevelRequired;
    public string? voteRewardItem;
    public string? weekRewardAlternativeItem;
    public string[]? cleanupItemsAtWeekStart;
    public FashionWeekDataDto[]? fashionWeeks;
}

/// <summary>
/// One week of the contest. Its id and texts start out empty rather than null, but the optional
/// arrays are passed on as null when absent, so readers of the interface have to check them.
/// </summary>
public sealed class FashionWeekDataDto : IFashionWeekData
{
    public string id = "";
    public LocalizedString name = new();
    public LocalizedString conditionDescription = new();
    public LocalizedString detailedConditionText = new();

    /// <summary>The lowest version of the game that shows the week.</summary>
    public string? minClientVersion;

    public CatCloth? conditionCloth;
    public long startTime;
    public long endTime;
    public string? splashId;
    public FashionWeekRewardConditionDto[]? rewardConditions;
    public string[]? shopItems;
    public FwCondition[]? fashionConditions;
    public string[]? dailyDealItems;

    string IFashionWeekData.Id => id;
    DateTime IFashionWeekData.Start => TimeHelpers.ToDateTime(startTime);
    /// <summary>
    /// Comes from endTime even while the provider's development switch is on; that switch acts
    /// through GetEnd.
    /// </summary>
    DateTime IFashionWeekData.End => TimeHelpers.ToDateTime(endTime);
    LocalizedString IFashionWeekData.Title => name;
    LocalizedString IFashionWeekData.ConditionText => conditionDescription;
    LocalizedString IFashionWeekData.DetailedConditionText => detailedConditionText;
    CatCloth? IFashionWeekData.ConditionCloth => conditionCloth;
    string? IFashionWeekData.SplashId => splashId;
    IReadOnlyList<IFashionWeekRewardCondition>? IFashionWeekData.RewardConditions => rewardConditions;
    IReadOnlyList<string>? IFashionWeekData.ShopItems => shopItems;
    IReadOnlyList<string>? IFashionWeekData.DailyDealItems => dailyDealItems;
    IReadOnlyList<FwCondition>? IFashionWeekData.FashionConditions => fashionConditions;

    /// <param name="returnStartTime">For development: the week ends as it starts.</param>
    public long GetEnd(bool returnStartTime) => returnStartTime ? startTime : endTime;

    /// <summary>
    /// Gives the highest step reached, not the sum of the steps: with targets 1, 3 and 5, four
    /// stars give the step for 3. The result is null if no target is reached or there are no
    /// conditions, since MaxBy returns null for an empty sequence of objects.
    /// </summary>
    public IFashionWeekRewardCondition? GetRewards(int stars) =>
        rewardConditions?.Where(condition => condition.targetRating <= stars)
            .MaxBy(static condition => condition.targetRating);
}

/// <summary>
/// A step of the rewards, which GetRewards picks by comparing targetRating with the stars.
/// </summary>
public sealed class FashionWeekRewardConditionDto : IFashionWeekRewardCondition
{
    public int targetRating;
    public FashionWeekRewardDto[] rewards = [];

    int IFashionWeekRewardCondition.TargetRating => targetRating;
    IReadOnlyList<IFashionWeekReward> IFashionWeekRewardCondition.Rewards => rewards;
}

public sealed class FashionWeekRewardDto : IFashionWeekReward
{
    public string itemGuid = "";
    public int quantity;
    public bool isExclusive;
    public bool isSpecial;
    public int alternativeItemsQuantity;

    /// <summary>
    /// Has to be written out, because the constructor below suppresses the implicit one, and an
    /// empty reward could not be created to have its fields set.
    /// </summary>
    public FashionWeekRewardDto() { }

    public FashionWeekRewardDto(string itemGuid, int quantity, bool isExclusive, bool isSpecial,
        int alternativeItemsQuantity)
    {
        this.itemGuid = itemGuid;
        this.quantity = quantity;
        this.isExclusive = isExclusive;
        this.isSpecial = isSpecial;
        this.alternativeItemsQuantity = alternativeItemsQuantity;
    }

    string IFashionWeekReward.ItemGuid => itemGuid;
    int IFashionWeekReward.Quantity => quantity;
    bool IFashionWeekReward.IsExclusive => isExclusive;
    bool IFashionWeekReward.IsSpecial => isSpecial;
    int IFashionWeekReward.AlternativeItemsQuantity => alternativeItemsQuantity;
}
