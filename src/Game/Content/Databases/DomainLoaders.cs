namespace Purlpaws.DLC;

public sealed class WorldDBLoader() : DataBaseLoader<WorldDB, World>(Domain.Worlds);

public sealed class LocationDBLoader() : DataBaseLoader<LocationDB, MapLocationRef>(Domain.Locations)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is { } locations) Remember(locations, bundle, GameLogger.DlcLocations, "locations");
    }

    protected override void OnBeforeContentRelease(ContentLocation location, List<string> guids)
    {
        foreach (string guid in guids) assetBundleMap.Remove(guid);
        dataBase?.Load(dataBase.dataList.FindAll(kept => !guids.Contains(kept.locationGUID)));
    }
}

public sealed class ItemDBLoader() : DataBaseLoader<ItemDB, ItemAsset>(Domain.Items)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is not { } items) return;
        GameLogger.DlcItems.Debug("{0}",
            string.Join('\n', items.Select(static asset => $"{asset.guid} | {asset.item.name}")));
        Remember(items, bundle, GameLogger.DlcItems, "items");
    }
}

public sealed class ItemViewDBLoader() : DataBaseLoader<ItemViewDB, ItemViewRef>(Domain.ItemViews)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is not { } views) return;
        GameLogger.DlcItemViews.Debug("{0}",
            string.Join('\n', views.Select(static view => $"{view.itemViewGuid} | {view.itemModelGuid}")));
        Remember(views, bundle, GameLogger.DlcItemViews, "item views");
    }
}

public sealed class LevelDBLoader() : DataBaseLoader<LevelDB, LevelProfileAsset>(Domain.Levels)
{
    public bool isDebug => false;

    protected override void LoadAssetBundle(AssetBundle bundle) => Merge(bundle);

    protected override void Cleanup()
    {
        base.Cleanup();
        UnregisterAndDestroy();
    }
}
