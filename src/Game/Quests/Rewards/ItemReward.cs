namespace Purlpaws;

/// <summary>A number of one item.</summary>
public sealed class ItemReward : IReward, IMailBoxItem, IAlternativeReward
{
    public ConfigItem? Item = new();
    public ConfigItem? AlternativeItem = new();

    /// <summary>
    /// Read and written, but without effect: the alternative is paid whenever the player owns the item.
    /// </summary>
    public bool SetAlternativeReward;

    public string? ItemGuid => Item?.ItemGuid;
    public int Quantity => Item?.Quality ?? 0;
    public string? AlternativeItemGuid => AlternativeItem?.ItemGuid;
    public int AlternativeQuantity => AlternativeItem?.Quality ?? 0;

    public bool RewardIsReady => ItemIsReady();

    public bool ItemIsReady() => Inventory.ItemIsReady(ItemGuid);

    /// <summary>What the player would be paid now: the alternative takes the place of an item that is owned.</summary>
    public ItemReward FindDue() =>
        Inventory.AlreadyContains(ItemGuid ?? "") ? new ItemReward { Item = AlternativeItem } : this;

    public void CollectReward(Payload? payload = null)
    {
        if (RewardPayment.Find(ItemGuid) is not { itemTag: not ItemTag.KnittingItem }) return;
        var due = FindDue();
        if (RewardPayment.Find(due.ItemGuid) is { } paid)
            RewardPayment.Award(paid, due.Quantity, payload, withFashionPower: true);
    }

    public void CollectKnittingOrAccessoryReward()
    {
        if (RewardPayment.Find(ItemGuid) is { itemTag: ItemTag.KnittingItem } item) RewardPayment.Give(item, Quantity);
    }

    public string? GetName() => ItemGuid;

    public string GetDescription() =>
        Core.Get<ItemDB>()?.GetItemByName(ItemGuid)?.localizedDescription.value ?? "null";

    public void OnStart(string questGuid) { }
    public void Reset() { }
    public void CollectMailBoxItem() { }
}
