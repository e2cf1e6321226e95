using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names the template of one location.</summary>
public sealed class MapLocationRef : IDBItem
{
    public string locationGUID = "";
    public string locationPrefabURI = "";

    string IDBItem.guid { get => locationGUID; set { } }
}

public sealed record LocationWrapper(string LocationGUID, AssetReference LocationRef);

/// <summary>The templates of all worlds' locations, by GUID.</summary>
public sealed class LocationDB : AddressableDataBase<MapLocationRef>
{
    public List<LocationWrapper> Locations { get; init; } = [];

    /// <summary>Loads a location's template; null for an unknown one. Give it back with <c>UnloadAsset</c>.</summary>
    public async Task<MapLocation?> GetLocationAsync(string guid, CancellationTokenSource? cts = null)
    {
        if (Locations.Find(location => location.LocationGUID == guid) is { } known)
            return await GetComponentAsync<MapLocation>(known.LocationRef, guid, cts?.Token ?? default);
        EngineLog.Info("[Map] LocationDB - GetLocationAsync - null asset in Locations");
        return null;
    }

    /// <summary>Makes the database. Each plan's template becomes an asset.</summary>
    internal static LocationDB Of(List<LocationPlan> plans)
    {
        var records = plans.ConvertAll(static plan =>
        {
            string path = $"location/{plan.Name}";
            Assets.Offer(path, () => new Template(path, () => MapLocation.Build(plan)), ResolverConstants.WORLDS_LABEL);
            return new MapLocationRef { locationGUID = plan.Guid, locationPrefabURI = path };
        });
        return new LocationDB
        {
            dataList = records,
            Locations = records.ConvertAll(static record =>
                new LocationWrapper(record.locationGUID, new AssetReference(record.locationPrefabURI))),
        };
    }
}
