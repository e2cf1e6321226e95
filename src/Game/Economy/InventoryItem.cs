namespace Purlpaws;

/// <summary>Something the player owns.</summary>
public sealed partial class InventoryItem
{
}
