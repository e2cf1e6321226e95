namespace Purlpaws;

/// <summary>Puts a reward's item into the inventory, and describes that for analytics.</summary>
static class RewardPayment
{
    /// <summary>The item with that GUID; null without a GUID, and null with a message for an unknown one.</summary>
    public static Item? Find(string? itemGuid) =>
        string.IsNullOrEmpty(itemGuid) ? null : Core.Get<ItemDB>()?.GetItem(itemGuid);

    /// <summary>Pays what the player has claimed. It counts as an award in the flow of currencies.</summary>
    public static void Award(Item item, int quantity, Payload? payload, bool withFashionPower = false)
    {
        if (Core.Get<Inventory>() is not { } inventory) return;
        var owned = inventory.GetOrCreateInventoryItemByGUID(item.guid);
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Award, owned, quantity);
        if (withFashionPower) inventory.AddFashionPower(item);
        inventory.IncCount(owned, quantity, Describe(item, quantity, payload ?? Payload.Empty));
    }

    /// <summary>
    /// Gives an item to the player. The fashion power of a garment to knit comes only with the knitting.
    /// </summary>
    public static void Give(Item item, int quantity)
    {
        if (Core.Get<Inventory>() is not { } inventory) return;
        var owned = inventory.GetOrCreateInventoryItemByGUID(item.guid);
        inventory.IncCount(owned, quantity, Describe(item, quantity, Payload.Empty));
    }

    static Payload Describe(Item item, int quantity, Payload payload)
    {
        payload["itemReward"] = item;
        payload["itemRewardQuantity"] = quantity;
        payload["packageName"] = item.name;
        if (item.clothesType != ClothesType.NotClothes) payload["apparelName"] = item.name;
        return payload;
    }
}
