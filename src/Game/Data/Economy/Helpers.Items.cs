namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>The package that sells more of that pattern; null if none does.</summary>
    public static Package? GetPatternPackage(InventoryItem item) => Core.Get<StoreDB>()
        ?.FindPackageByItemTag(ItemTag.PatternItem).Find(package => package.IsContain(item.baseGUID));

    /// <summary>Which view shows an item; false if there is no such item.</summary>
    public static bool TryGetLoadingViewGuid(string itemGuid, out string guid)
    {
        var item = Core.GetOrDefault<ItemDB>()?.GetItem(itemGuid);
        guid = item?.viewGuid ?? "";
        return item != null;
    }
}
