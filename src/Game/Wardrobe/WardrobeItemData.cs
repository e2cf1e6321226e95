namespace Purlpaws;

/// <summary>One entry on the wardrobe's shelves: a piece that the player has, or a garment still to be had.</summary>
public sealed class WardrobeItemData
{
    public required Item Item { get; set; }

    /// <summary>The player's piece; null if there is none.</summary>
    public InventoryItem? InventoryItem { get; set; }

    public bool WasKnitted { get; init; }

    /// <summary>The garment is on the needles, perhaps ready already.</summary>
    public bool IsKnitting { get; init; }

    public bool IsKnittingReady { get; init; }

    /// <summary>The player owns the item, or could.</summary>
    public bool IsAvalable => IsInvetoryItem || !PackageHelpers.IsLocked(Item);

    /// <summary>The last level at which it is locked.</summary>
    public int RequiredLevel { get; init; }

    /// <summary>The package that sells just this item.</summary>
    public Package? StoreData { get; init; }

    public bool IsInvetoryItem => InventoryItem != null;
    public bool IsAccessory => Item.itemTag == ItemTag.Accessory;
    public bool IsShopItem => Item.itemTag == ItemTag.ShopItem;
    public bool IsKnittingItem => Item.itemTag == ItemTag.KnittingItem;
    public bool IsPattern => CanBeKnitted && !WasKnitted;
    public bool CanBeKnitted => IsKnittingItem && IsInvetoryItem;
    public bool CanBeEquiped => InventoryItem is { CanBeWorn: true };

    /// <summary>The piece has to be given back when the next contest begins.</summary>
    public bool IsLent => Core.GetOrDefault<IGlobalConfig>()?.FashionWeek.CleanupItemsAtWeekStart
        ?.Contains(Item.guid) == true;

    /// <summary>Below the garment stands a price, a button or a notice.</summary>
    public bool HasFoot => !IsInvetoryItem || CanBeKnitted || IsLent;

    public string? InvItemRefGuid => InventoryItem?.referenceGUID;
}

/// <summary>What the wardrobe hears from its cells; all of them share one.</summary>
public sealed class WardrobeCallbackData
{
    public Action<WardrobeItemView>? OnItemClick, OnReKnitClick, OnLongPress, OnCompletePress, OnInfoPress;
    public Action? OnDragBegan;
}
