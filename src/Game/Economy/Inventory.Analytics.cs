namespace Purlpaws;

// Tells analytics what is collected and spent.
public sealed partial class Inventory
{
    // TODO(analytics): the economy's logger and the currency counters
    void ReportCollected(Item item, int amount, Payload payload) { }
    void ReportSpent(InventoryItem spent, int amount, Payload payload) { }
    void CountStartingAmounts() { }
    static void CountAwardedBooster(BoosterType type, int count) { }
}
