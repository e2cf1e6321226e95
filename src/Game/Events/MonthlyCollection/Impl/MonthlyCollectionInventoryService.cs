using static Purlpaws.AnalyticHelper;

namespace Purlpaws.MonthlyCollection
{
    /// <summary>The player's coupons, and the coins that they become in the end.</summary>
    public interface IMonthlyCollectionInventory
    {
        void AddPoints(int points);
        void ResetCoupons();

        /// <summary>What all the coupons are worth.</summary>
        int GetCompensationCoins();

        void AddCompensation(int coins);
        int GetPoints();
    }
}

namespace Purlpaws.MonthlyCollection.Impl
{
    public sealed class MonthlyCollectionInventoryService(Inventory _inventory) : IMonthlyCollectionInventory
    {
        InventoryItem? Coupons => _inventory.GetInventoryItemByBaseGUID(GuidHelper.COUPON_GUID);

        public void AddPoints(int points) => Give(GuidHelper.COUPON_GUID, points);
        public int GetPoints() => Coupons?.quantity ?? 0;

        /// <summary>Halves go to the even neighbour.</summary>
        public int GetCompensationCoins() =>
            (int)MathF.Round(GetPoints() * ProjectParameters.CouponsToCoinsConvertionRate);

        public void AddCompensation(int coins)
        {
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_MCF);
            Give(GuidHelper.CoinsGUID, coins);
        }

        public void ResetCoupons()
        {
            if (Coupons is not { } coupons) return;
            _inventory.DecCount(coupons, coupons.quantity);
            rewardCollectGroupData.Clear();
        }

        void Give(string guid, int count) => _inventory.IncCount(
            _inventory.GetOrCreateInventoryItemByGUID(guid), count, new Payload { [IS_REWARD_KEY] = true });
    }
}
