using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Something the player owns: a stack of coins, yarn or boosters, or one garment. Change it through the
/// <see cref="Inventory"/>, which keeps its record in the save in step.
/// </summary>
public sealed class InventoryItem
{
    /// <summary>
    /// The kind of item. Null if the game doesn't know it (any more); the inventory holds no such piece.
    /// </summary>
    public Item? item { get; init; }

    /// <summary>The GUID of the piece's kind of item.</summary>
    public string baseGUID => item?.guid ?? "";

    /// <summary>The GUID of this very piece, different for each copy of an item.</summary>
    public string referenceGUID { get; set; } = DataBase.NewGuid();

    public int quantity
    {
        get;
        set
        {
            field = value;
            isDirty = true;
        }
    }

    /// <summary>The debug panel hasn't shown this quantity yet.</summary>
    public bool isDirty { get; set; } = true;

    /// <summary>Further texts about the piece, such as a pet's name under "CatName".</summary>
    public Dictionary<string, string> customData { get; } = new();

    public ItemViewParams itemViewParams { get; set; } = new();

    /// <summary>At least one of its parts has a colour or a pattern.</summary>
    public bool IsKnitted => itemViewParams.partParams.Exists(static part => part.IsKnitted);

    /// <summary>The garment has been knitted, and is off the needles.</summary>
    public bool IsFinished => IsKnitted && !TimeKnittingManager.ItemIsKnitting(referenceGUID);

    /// <summary>Whether the pet may put it on: a garment of yarn has to be knitted first.</summary>
    public bool CanBeWorn => item is { charSlotType: not CharacterSlotType.None } kind
        && (kind.itemTag != ItemTag.KnittingItem || IsFinished);

    public InventoryItem() { }

    public InventoryItem(Item item) => this.item = item;

    public InventoryItem(InventoryItemData record)
    {
        referenceGUID = "";
        if (string.IsNullOrEmpty(record.guid)) return;
        item = Core.Get<ItemDB>()?.GetItemSafe(record.guid);
        referenceGUID = record.refItemGUID ?? "";
        quantity = record.quantity;
        customData = new Dictionary<string, string>(record.customData);
        itemViewParams = new ItemViewParams(record.viewParams);
    }

    /// <summary>A text from <see cref="customData"/>; empty for an unknown key.</summary>
    public string GetCustomData(string key) => customData.GetValueOrDefault(key, "");

    /// <param name="forceOverride">Without it, a key that has a value keeps it.</param>
    public void SetCustomData(string key, string value, bool forceOverride = false)
    {
        if (customData.TryAdd(key, value) || !forceOverride) return;
        EngineLog.Info($"Force override key {key} from {customData[key]} to {value} in item {item?.name}");
        customData[key] = value;
    }

    public InventoryItemData GetSaveData() => new()
    {
        guid = baseGUID,
        refItemGUID = referenceGUID,
        quantity = quantity,
        customData = new Dictionary<string, string>(customData),
        viewParams = new ItemViewParams(itemViewParams),
    };
}
