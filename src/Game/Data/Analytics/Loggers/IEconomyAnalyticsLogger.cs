namespace Purlpaws.Analytic;

/// <summary>
/// Reports what the player gets and pays. The event data may give a reason ("location_type"), the package
/// ("packageName", "packageGuid", "packageCount"), the "item" and its "count", the "locationName", ready groups and
/// <see cref="GroupDataExtraParams"/>. While <see cref="AnalyticHelper.rewardCollectGroupData"/> holds rewards, they
/// are reported in place of a transaction, or beside it if a currency is spent. They stay until a caller clears them.
/// </summary>
public interface IEconomyAnalyticsLogger
{
    void LogPlayerCollectPremiumCurrency(Payload? eventData);

    /// <param name="eventData">With "premiumAmount".</param>
    void LogPlayerSpendPremiumCurrency(Payload? eventData);

    void LogPlayerCollectSoftCurrency(Payload? eventData);

    /// <param name="eventData">With "softAmount".</param>
    void LogPlayerSpendSoftCurrency(Payload? eventData);

    void LogPlayerCollectCouponCurrency(Payload? eventData);

    /// <param name="eventData">With "couponAmount".</param>
    void LogPlayerSpendCouponCurrency(Payload? eventData);

    /// <param name="eventData">With "item".</param>
    void LogPlayerCollectBoosterPowerup(Payload? eventData);

    /// <param name="eventData">With "powerboostName".</param>
    void LogPlayerSpendBoosterPowerup(Payload? eventData);

    /// <param name="eventData">With "item".</param>
    void LogPlayerCollectApparelItem(Payload? eventData);

    /// <param name="eventData">With "item".</param>
    void LogPlayerCollectCat(Payload? eventData);

    void LogCollectGoldenFishReward(Payload? eventData);
    void LogCollectAchievement(Payload? eventData);
    void LogCollectDailyReward(Payload? eventData);
    void LogCollectQuestReward(Payload? eventData);
    void LogCollectSurveyReward(Payload? eventData);

    /// <summary>Specials were bought for the start of a level.</summary>
    void LogPreBoosterCollect(ChipType chipType, int number);

    void LogCollectWinStreakReward(Payload? eventData);
    void LogCollectFashionWeekRewards(Payload? eventData);
    void LogCollectMonthlyCollectionReward(Payload? eventData);
    void LogCollectRewardsCalendarReward(Payload? eventData);
    void LogKnittingCompleted(InventoryItem? inventoryItem);

    /// <summary>A reward that has no operation of its own.</summary>
    void LogCollectRewardGroupEvent(Payload? eventData, string eventName);
}
