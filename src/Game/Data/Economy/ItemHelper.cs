namespace Purlpaws;

/// <summary>Questions about knitted things.</summary>
public static class ItemHelper
{
    /// <summary>The smallest digit from 0 to 8 that a part's name ends in; 0 if none does.</summary>
    public static int GetLowestPartIndex(IEnumerable<ItemPartParams>? parts) => (parts ?? [])
        .Select(static part => part.ItemPartNameTrimmed.LastOrDefault() - '0')
        .Where(static digit => digit is >= 0 and <= 8)
        .DefaultIfEmpty().Min();

    /// <summary>Gives each layer, front and back, the yarn that it has in somebody's look.</summary>
    public static void ApplyClothParams(this ItemViewParams view, CatCloth? cloth, ItemTag itemTag)
    {
        if (itemTag != ItemTag.KnittingItem || cloth?.Patterns is not { } patterns) return;
        int start = GetLowestPartIndex(view.partParams);
        foreach (var part in view.partParams)
        {
            if (patterns.ElementAtOrDefault(part.GetLayerIndex(withBack: true, start)) is not { } pattern) continue;
            part.patternGUID = pattern.PatternGuid;
            if (pattern.Colors is [var color, ..]) part.color = color;
        }
    }

    /// <summary>The player has a knitted copy of it that is off the needles.</summary>
    public static bool IsItemKnitted(Item? item, Inventory? inventory)
    {
        if (item != null && inventory != null)
        {
            return inventory.GetInventoryItemsByBaseGUID(item.guid).Exists(static copy => copy.IsFinished);
        }
        EngineLog.Error("[IsItemKnitted]: Item or inventory null! return false");
        return false;
    }

    /// <param name="inventory">Null for the player's.</param>
    public static bool AreAllItemsKnitted(IEnumerable<Item?> items, Inventory? inventory = null)
    {
        inventory ??= Core.GetOrDefault<Inventory>();
        if (inventory != null) return items.All(item => IsItemKnitted(item, inventory));
        EngineLog.Error("Can't find inventory!");
        return false;
    }
}
