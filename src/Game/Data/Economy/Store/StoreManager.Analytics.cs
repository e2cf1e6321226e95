namespace Purlpaws;

// What analytics hears of a purchase: one event, at the payment, which names what the package held.
public sealed partial class StoreManager
{
    /// <summary>The items go as a reward, so that none of them is an event of its own.</summary>
    Payload DescribePurchase(Package package, int count, string? locationType)
    {
        var payload = new Payload
        {
            [AnalyticHelper.PACKAGE_NAME_PARAM] = GetPackageName(package),
            [AnalyticHelper.PACKAGE_GUID_KEY] = package.packageGUID,
            [AnalyticHelper.PACKAGE_COUNT_KEY] = count,
            [AnalyticHelper.IS_REWARD_KEY] = true,
        };
        if (!string.IsNullOrEmpty(locationType)) payload[AnalyticHelper.LOCATION_TYPE_PARAM] = locationType;
        return payload;
    }

    static void DescribePayment(Payload payload, Package package, string? locationType)
    {
        if (package.entryData.Count > 0) AnalyticHelper.rewardCollectGroupData.Clear();
        payload[AnalyticHelper.IS_REWARD_KEY] = false;
        // The inventory has left the last entry here, which would be reported in place of the whole package.
        payload.Remove(AnalyticHelper.ITEM_KEY);
        TryAddExtraEventData(payload, locationType);
    }

    static void TryAddExtraEventData(Payload payload, string? locationType)
    {
        if (locationType == AnalyticsIapReasons.Init_FWShop)
            payload.AddEventId(AnalyticHelper.FW_ID_PARAM_NAME, FashionAnalyticsLogger.GetActiveFwId());
    }

    static void CountPurchased(InventoryItem booster, int amount) =>
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Purchased, booster, amount);

    static void CountSpent(PriceType currency, int amount) =>
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Spent, currency, amount);
}
