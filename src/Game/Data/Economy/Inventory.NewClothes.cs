using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>Items that the shop and the wardrobe treat apart, by name or by GUID.</summary>
public sealed class InventoryExceptionsConfigSO : ScriptableSettings<InventoryExceptionsConfigSO>
{
    List<string> _loadSuspendGuids = [], _newItemDiscountIgnore = [];

    public IReadOnlySet<string> LoadSuspendGuids => field ??= Resolve(_loadSuspendGuids);
    public IReadOnlySet<string> NewItemDiscountIgnore => field ??= Resolve(_newItemDiscountIgnore);

    static HashSet<string> Resolve(List<string> items) => [.. items.Select(NameOrGuid.Resolve)];
}

// The garments that have opened last, which are cheaper for a while.
public sealed partial class Inventory
{
    const int NewClothesOnOffer = 2;

    /// <summary>Base GUIDs, as of the last <see cref="UpdateLastUnlockedClothes"/>.</summary>
    public IReadOnlyList<string> LastUnlockedItems { get; private set; } = [];

    /// <summary>Buying one of the two does not bring an older one onto the list.</summary>
    public void UpdateLastUnlockedClothes()
    {
        var items = Core.Get<ItemDB>();
        LastUnlockedItems = (Core.Get<StoreDB>()?.FindPackageByItemTag(ItemTag.ShopItem) ?? [])
            .Where(static package => package.available)
            .Select(package => items?.GetItemSafe(package.GetFirstEntry()?.itemGUID)).OfType<Item>()
            .Where(static item => item.RestrictionLevel < Saved.currentLevel && !item.HasClothTag(ClothTags.Pin))
            .OrderByDescending(static item => item.RestrictionLevel).Take(NewClothesOnOffer)
            .Select(static item => item.guid).Where(guid => GetInventoryItemByBaseGUID(guid) == null).ToList();
    }

    public bool ItemHasLastUnlockedDiscount(string itemGuid) => LastUnlockedItems.Contains(itemGuid);

    public bool IsNewItemDiscountIgnore(string itemGuid) =>
        InventoryExceptionsConfigSO.GetInstance().NewItemDiscountIgnore.Contains(itemGuid);

    public bool IsItemLoadSuspendable(string itemGuid) =>
        InventoryExceptionsConfigSO.GetInstance().LoadSuspendGuids.Contains(itemGuid);
}
