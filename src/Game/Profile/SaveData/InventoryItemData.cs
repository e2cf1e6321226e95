/*
 * Stores a quantity of one kind of item under two GUIDs, the kind's and its own. Making one from
 * an item or a kind's GUID goes through Fill, which draws a new own GUID; making one from another
 * entry goes through SetData, which takes over the existing one.
 */
namespace Purlpaws.SaveData;

/// <summary>Something the player owns.</summary>
public sealed class InventoryItemData
{
    /// <summary>The GUID of the kind of item.</summary>
    public string? guid;

    /// <summary>The GUID of this very piece.</summary>
    public string? refItemGUID;

    public int quantity;
    public ItemViewParams? viewParams;
    public Dictionary<string, string> customData = new();

    public InventoryItemData() { }

    public InventoryItemData(Item? item, int quantity)
    {
        // A null item is only logged: both GUIDs stay null, and IsValid returns false for the
        // object.
        if (item == null) EngineLog.Error("Item is null!");
        else Fill(item.guid, quantity, null);
    }

    public InventoryItemData(InventoryItemData? reference) => SetData(reference);

    public InventoryItemData(string guid, int quantity, ItemViewParams? viewParams = null) =>
        Fill(guid, quantity, viewParams);

    public bool IsValid() => !string.IsNullOrEmpty(guid) && !string.IsNullOrEmpty(refItemGUID);

    /// <summary>Copies all data of another piece, and so becomes the same piece.</summary>
    public void SetData(InventoryItemData? reference)
    {
        if (reference == null)
        {
            // The object keeps what it held before.
            EngineLog.Error("Reference is null!");
            return;
        }
        guid = reference.guid;
        refItemGUID = reference.refItemGUID;
        quantity = reference.quantity;
        // Copied part by part, so that recolouring one object leaves the other as it is.
        viewParams = new ItemViewParams(reference.viewParams);
        customData = new Dictionary<string, string>(reference.customData);
    }

    void Fill(string guid, int quantity, ItemViewParams? viewParams)
    {
        this.guid = guid;
        refItemGUID = Guid.NewGuid().ToString();
        this.quantity = quantity;
        this.viewParams = new ItemViewParams(viewParams);
    }
}
