/*
 * Reports what the inventory gains and loses, and adds certain amounts to the running currency
 * counts. ReportCollected and ReportSpent pick one logger call by the kind of item, after adding
 * the location and the amount to the payload; without a location they report nothing. The Count
 * methods go to AnalyticCurrencyHelper instead and need no location.
 */
using static Purlpaws.AnalyticHelper;

namespace Purlpaws;

// Tells analytics what is collected and spent.
public sealed partial class Inventory
{
    void ReportCollected(Item item, int amount, Payload payload)
    {
        if (GetLocationName() is not { Length: > 0 } location) return;
        // The patterns below match a list of exactly one entry, so an item held in two entries, or
        // in none, is still reported.
        var held = GetInventoryItemsByBaseGUID(item.guid);
        GameLogger.Inventory.Log("LogAnalyticCollectItem: invItems = {0}",
            string.Join(", ", held.Select(owned => $"[{item.name}: {owned.quantity}]")));
        // A piece that was only just made, or a garment that is still to be knitted.
        if (held is [{ quantity: 0 }] or [{ item.itemTag: ItemTag.KnittingItem, IsKnitted: false }]) return;
        if (Core.GetOrDefault<IEconomyAnalyticsLogger>() is not { } logger)
        {
            EngineLog.Error("IEconomyAnalyticsLogger not found!");
            return;
        }

        (payload[LOCATION_NAME_EVENT], payload[ITEM_KEY], payload[ITEM_COUNT_KEY]) = (location, item, amount);
        if (payload.GetBool(IS_SKIP_KEY)) return;
        // A reward joins the group data whatever its kind, and isn't logged singly. Otherwise the
        // first match wins, with the currencies tested by GUID before any tag; an item that fits
        // no branch goes unreported.
        if (payload.GetBool(IS_REWARD_KEY)) rewardCollectGroupData.LogItem(item, amount);
        else if (item.guid == initialData.diamondsItem) logger.LogPlayerCollectPremiumCurrency(payload);
        else if (item.guid == initialData.coinsItem) logger.LogPlayerCollectSoftCurrency(payload);
        else if (item.guid == initialData.couponsItem) logger.LogPlayerCollectCouponCurrency(payload);
        else if (item.itemTag == ItemTag.BoosterItem) logger.LogPlayerCollectBoosterPowerup(payload);
        else if (item.clothesType != ClothesType.NotClothes) logger.LogPlayerCollectApparelItem(payload);
        else if (item.itemTag == ItemTag.CatItem) logger.LogPlayerCollectCat(payload);
    }

    void ReportSpent(InventoryItem spent, int amount, Payload payload)
    {
        if (GetLocationName() is not { Length: > 0 } location || spent.item is not { } item
            || Core.GetOrDefault<IEconomyAnalyticsLogger>() is not { } logger)
            return;
        // Only currencies and boosters are reported as spent; other items pass without a call.
        if (item.guid == initialData.diamondsItem) ReportPaid("premiumAmount", logger.LogPlayerSpendPremiumCurrency);
        else if (item.guid == initialData.coinsItem) ReportPaid("softAmount", logger.LogPlayerSpendSoftCurrency);
        else if (item.guid == initialData.couponsItem) ReportPaid("couponAmount", logger.LogPlayerSpendCouponCurrency);
        else if (item.itemTag == ItemTag.BoosterItem) ReportBoosterUsed();

        // The amount goes under a key that differs by currency, while the location's key is the
        // same for all.
        void ReportPaid(string amountKey, Action<Payload> log)
        {
            if (payload.GetBool(IS_SKIP_KEY)) return;
            (payload[LOCATION_NAME_EVENT], payload[amountKey]) = (location, amount);
            log(payload);
        }

        void ReportBoosterUsed()
        {
            var used = new InventorySpendGroupDataBase();
            used.LogPowerup(item.name, 1);
            // A booster gets a payload of its own, so nothing that the caller put into the other
            // one is sent.
            logger.LogPlayerSpendBoosterPowerup(new Payload
            {
                [LOCATION_NAME_EVENT] = location,
                ["powerboostName"] = item.name,
                ["powerboostAmount"] = amount,
                [SPEND_GROUP_DATA_KEY] = GetInventorySpendData(used),
            });
        }
    }

    /// <summary>A new player has no currency and no fashion power yet.</summary>
    void CountStartingAmounts()
    {
        // These are increments, so a second call for the same player would count the starting
        // amounts twice.
        Count(TargetUpdateType.ColorYarn, GetColorYarnsCount());
        Count(TargetUpdateType.PatternYarn, GetPatternYarnsCount());
        Count(TargetUpdateType.PinBooster, PinBoostersCount);
        Count(TargetUpdateType.RainbowBooster, MulticolorBoostersCount);

        static void Count(TargetUpdateType target, int amount) =>
            AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Award, target, amount);
    }

    /// <summary>
    /// Counted as purchased, unlike the starting amounts and the boosters below, which count as
    /// awards.
    /// </summary>
    static void CountPurchasedFashionPower(int amount) => AnalyticCurrencyHelper.UpdateCurrency(
        AnalyticUpdateType.Increment, CurrencyType.Purchased, TargetUpdateType.FashionPower, amount);

    static void CountAwardedBooster(BoosterType type, int count) =>
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Award, type, count);
}
