using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names the scenery of one location.</summary>
public sealed partial class MapLocationRef : IDBItem
{
    public string locationGUID = "";

    string IDBItem.guid { get => locationGUID; set { } }
}

// TODO(map): the locations, and the loading of their scenery
public sealed partial class LocationDB : AddressableDataBase<MapLocationRef>;
