namespace Purlpaws;

/// <summary>Finds what the pet wears beyond the limit of a slot.</summary>
public interface IItemFilter
{
    IEnumerable<InventoryItem> GetFilteredItems();
}

public interface IItemFilterConfig
{
    IReadOnlyList<SlotFilterData> Filters { get; }
}

public record struct SlotFilterData
{
    public CharacterSlotType characterSlotType;

    /// <summary>In a slot that is over its limit, only items with <see cref="longClothTag"/> count.</summary>
    public bool filterByClothTag;

    public long longClothTag;
    public int itemsLimit;
}

public sealed class ItemFilterConfigSO : ScriptableSettings<ItemFilterConfigSO>, IItemFilterConfig
{
    List<SlotFilterData> _filters = [];

    public IReadOnlyList<SlotFilterData> Filters => _filters;
}

/// <summary>
/// Lists the worn items that go beyond the limit of their slot, the latest first. The last ones that were put on stay.
/// </summary>
/// <param name="getInventoryItem">By reference GUID.</param>
/// <param name="getItems">The reference GUIDs that are worn in a slot, in the order of dressing.</param>
public sealed class ItemFilter(IItemFilterConfig limitsConfig, Func<string, InventoryItem?>? getInventoryItem,
    Func<CharacterSlotType, List<string>?>? getItems) : IItemFilter
{
    public IEnumerable<InventoryItem> GetFilteredItems() => limitsConfig.Filters.SelectMany(GetFilteredItems);

    public IEnumerable<InventoryItem> GetFilteredItems(SlotFilterData slot) =>
        GetItemsGuids(slot.characterSlotType) is { } guids
            ? GetFilteredItems(guids, slot.itemsLimit, GetFilter(slot, guids.Count)) : [];

    /// <remarks>Reverse takes a copy, so the caller may take things off while it walks.</remarks>
    public IEnumerable<InventoryItem> GetFilteredItems(
        IEnumerable<string> guids, int limit, Func<InventoryItem, bool> counts) =>
        guids.Reverse().Select(GetInventoryItem).OfType<InventoryItem>().Where(counts).Skip(limit);

    public static Func<InventoryItem, bool> GetFilter(SlotFilterData slot, int equippedCount) =>
        slot.filterByClothTag && equippedCount > slot.itemsLimit
            ? owned => owned.item?.HasClothTag(slot.longClothTag) == true : static _ => true;

    public List<string>? GetItemsGuids(CharacterSlotType slot) => getItems?.Invoke(slot);

    public InventoryItem? GetInventoryItem(string guid) => getInventoryItem?.Invoke(guid);
}
