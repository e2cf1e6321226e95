namespace Purlpaws;

/// <summary>Puts a reward's item into the inventory, and describes that for analytics.</summary>
static class RewardPayment
{
    /// <summary>Null without a GUID; null with a message for a kind that the game doesn't know.</summary>
    public static Item? Find(string? itemGuid) =>
        string.IsNullOrEmpty(itemGuid) ? null : Core.Get<ItemDB>()?.GetItem(itemGuid);

    public static bool IsOwned(string? itemGuid) => Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(itemGuid ?? "")
        is { item.itemTag: ItemTag.ShopItem or ItemTag.Accessory };

    public static bool IsReady(string? itemGuid) => Core.GetOrDefault<ItemDB>()?.GetItemSafe(itemGuid ?? "") != null;

    /// <summary>What the player has claimed: it counts as an award in the flow of currencies.</summary>
    public static void Award(Item item, int quantity, Payload? payload, bool withFashionPower = false)
    {
        if (Core.Get<Inventory>() is not { } inventory) return;
        if (withFashionPower) inventory.AddFashionPower(item, knittedWithPattern: false);
        Give(item, quantity, payload);
    }

    public static void Give(Item item, int quantity, Payload? payload = null)
    {
        if (Core.Get<Inventory>() is not { } inventory) return;
        inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(item.guid), quantity, payload);
    }
}
