/*
 * Merges a bundle's location records into the database, and takes them out again before their
 * content is released.
 */
namespace Purlpaws.DLC;

public sealed class LocationDBLoader() : DataBaseLoader<LocationDB, MapLocationRef>(Domain.Locations)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        if (Merge(bundle) is { } locations) Remember(locations, bundle, GameLogger.DlcLocations, "locations");
    }

    protected override void OnBeforeContentRelease(ContentLocation location, List<string> guids)
    {
        foreach (string guid in guids) assetBundleMap.Remove(guid);
        // The database is loaded anew with the records whose GUIDs stay.
        dataBase?.Load(dataBase.dataList.FindAll(kept => !guids.Contains(kept.locationGUID)));
    }
}
