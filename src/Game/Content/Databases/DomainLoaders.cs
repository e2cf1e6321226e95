/*
 * Lets bundles add items and item views to the live databases, noting for each record's GUID which
 * bundle delivered it; a bundle adds no worlds.
 */
namespace Purlpaws.DLC;

public sealed class WorldDBLoader() : DataBaseLoader<WorldDB, World>(Domain.Worlds);

public sealed class ItemDBLoader() : DataBaseLoader<ItemDB, ItemAsset>(Domain.Items)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is not { } items) return;
        GameLogger.DlcItems.Debug("{0}",
            string.Join('\n', items.Select(static asset => $"{asset.guid} | {asset.item.name}")));
        // If two bundles deliver the same GUID, the later one takes over its entry in
        // assetBundleMap.
        Remember(items, bundle, GameLogger.DlcItems, "items");
    }
}

public sealed class ItemViewDBLoader() : DataBaseLoader<ItemViewDB, ItemViewRef>(Domain.ItemViews)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        // On null, Merge has already logged the error, and assetBundleMap stays unchanged.
        if (Merge(bundle) is not { } views) return;
        GameLogger.DlcItemViews.Debug("{0}",
            string.Join('\n', views.Select(static view => $"{view.itemViewGuid} | {view.itemModelGuid}")));
        Remember(views, bundle, GameLogger.DlcItemViews, "item views");
    }
}
