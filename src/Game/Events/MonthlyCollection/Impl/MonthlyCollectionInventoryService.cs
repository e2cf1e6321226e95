using static Purlpaws.AnalyticHelper;

namespace Purlpaws.MonthlyCollection
{
    /// <summary>The player's coupons, and the coins that they become in the end.</summary>
    public interface IMonthlyCollectionInventory
    {
        void AddPoints(int points);
        void ResetCoupons();

        /// <summary>The coins that are paid for left-over coupons.</summary>
        int GetCompensationCoins(int coupons);

        void AddCompensation(int coins);

        /// <summary>Undoes a compensation, as far as the player still has the coins.</summary>
        /// <returns>The coupons that they pay for.</returns>
        int TakeCompensationBack(int coupons);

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
        public int GetCompensationCoins(int coupons) =>
            (int)MathF.Round(coupons * ProjectParameters.CouponsToCoinsConvertionRate);

        public void AddCompensation(int coins)
        {
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_MCF);
            Give(GuidHelper.CoinsGUID, coins);
        }

        public int TakeCompensationBack(int coupons)
        {
            var coins = _inventory.CoinsItem;
            coupons = Math.Min(coupons, (int)(coins.quantity / ProjectParameters.CouponsToCoinsConvertionRate));
            _inventory.DecCount(coins, GetCompensationCoins(coupons));
            return coupons;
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
