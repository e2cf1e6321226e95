namespace Purlpaws;

// What analytics hears of a purchase.
public sealed partial class StoreManager
{
    // TODO(analytics): the purchase's payload and the currency counters
    Payload DescribePurchase(Package package, int count, string? locationType) => new();
    void DescribePayment(Payload payload, Package package, string? locationType) { }
    static void CountPurchased(InventoryItem booster, int amount) { }
    static void CountSpent(PriceType currency, int amount) { }
}
