namespace Purlpaws;

/// <summary>Buys yarn. The package for plain yarn only has a price: which coils it stands for is said here.</summary>
static class YarnPurchase
{
    /// <param name="coils">What the player gets besides the package's own items.</param>
    /// <returns>Whether it went through.</returns>
    public static bool Make(Package package, int count, int discount, IReadOnlyDictionary<InventoryItem, int>? coils)
    {
        bool isBought = false;
        if (coils != null) AnalyticHelper.noEntryPackagesRewards[package.guid] = coils;
        Core.Get<StoreManager>()?.Purchase(package.guid, () => isBought = true, null, count, discount,
            locationType: AnalyticsIapReasons.Init_BuyYarn, deliver: Deliver);
        AnalyticHelper.noEntryPackagesRewards.Remove(package.guid);
        return isBought;

        void Deliver()
        {
            foreach (var (coil, units) in coils ?? new Dictionary<InventoryItem, int>())
                Core.Get<Inventory>()?.IncCount(coil, units);
        }
    }
}
