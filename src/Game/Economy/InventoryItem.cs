namespace Purlpaws;

/// <summary>Something the player owns.</summary>
public sealed partial class InventoryItem
{
    /// <summary>What it is; null if the game doesn't know its kind (any more).</summary>
    public Item? item { get; init; }

    public string baseGUID { get; init; } = "";

    /// <summary>This very piece.</summary>
    public string referenceGUID { get; init; } = "";

    public int quantity { get; set; }
    public ItemViewParams itemViewParams { get; init; } = new();

    /// <summary>At least one of its parts has a colour or a pattern.</summary>
    public bool IsKnitted => itemViewParams.partParams.Exists(static part => part.IsKnitted);
}
