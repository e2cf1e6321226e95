namespace Purlpaws.SaveData;

/// <summary>Something the player owns.</summary>
public sealed class InventoryItemData
{
    /// <summary>What it is.</summary>
    public string? guid;

    /// <summary>This very piece.</summary>
    public string? refItemGUID;

    public int quantity;
    public ItemViewParams? viewParams;
    public Dictionary<string, string> customData = new();

    public InventoryItemData() { }

    public InventoryItemData(string guid, int quantity, ItemViewParams? viewParams = null)
    {
        this.guid = guid;
        refItemGUID = Guid.NewGuid().ToString();
        this.quantity = quantity;
        this.viewParams = new ItemViewParams(viewParams);
    }

    public bool IsValid() => !string.IsNullOrEmpty(guid) && !string.IsNullOrEmpty(refItemGUID);

    public void SetData(InventoryItemData reference)
    {
        guid = reference.guid;
        refItemGUID = reference.refItemGUID;
        quantity = reference.quantity;
        viewParams = new ItemViewParams(reference.viewParams);
        customData = new Dictionary<string, string>(reference.customData);
    }
}
