using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names the artwork of one party.</summary>
public sealed class PartyContainer(string partyGuid, string locationName, string eventName, AssetReference? partyIcon,
    AssetReference? backgroundIcon, List<AssetReference> locations, List<AssetReference> locationEvents) : IDBItem
{
    public string PartyGUID = partyGuid;
    public string LocationName = locationName;
    public string EventName = eventName;

    /// <summary>The scenes of the party: the first for the aspect "iPad", the second for all others.</summary>
    public List<AssetReference> Locations = locations, LocationEvents = locationEvents;

    /// <summary>The reference of a sprite.</summary>
    public AssetReference? PartyIcon = partyIcon;

    /// <summary>The reference of a template.</summary>
    public AssetReference? BackgroundIcon = backgroundIcon;

    public PartyContainer() : this("", "", "", null, null, [], []) { }

    string IDBItem.guid { get; set; } = "";
}

public sealed class PartiesDBLoader() : DataBaseLoader<PartiesDB, PartyContainer>(Domain.Parties);

/// <summary>The parties' icons, backgrounds and scenes, all by the name of the party's location.</summary>
public sealed class PartiesDB : AddressableDataBase<PartyContainer>
{
    const string WideAspect = "iPad";

    public List<PartyContainer> Parties { get; init; } = new();

    public Task<Template?> GetBackgroundIconAsync(string iconName, CancellationToken token) =>
        Load<Template>(iconName, static party => party.BackgroundIcon, BackgroundKey(iconName), token);

    public Task<Sprite?> GetPartyIconAsync(string iconName, CancellationToken token) =>
        Load<Sprite>(iconName, static party => party.PartyIcon, IconKey(iconName), token);

    /// <summary>Loads the scene of a location. While it is held, it is returned for every aspect.</summary>
    public Task<Template?> GetLocationAsync(string locationName, string aspect, CancellationToken token) =>
        Load<Template>(locationName, party => ForAspect(party.Locations, aspect), LocationKey(locationName), token);

    public Task<Template?> GetLocationEventAsync(string locationName, string aspect, CancellationToken token) =>
        Load<Template>(locationName, party => ForAspect(party.LocationEvents, aspect), EventKey(locationName), token);

    public void UnloadBackgroundIcon(string iconName) => UnloadAsset(BackgroundKey(iconName));
    public void UnloadPartyIcon(string iconName) => UnloadAsset(IconKey(iconName));
    public void UnloadLocation(string locationName) => UnloadAsset(LocationKey(locationName));
    public void UnloadLocationEvent(string locationName) => UnloadAsset(EventKey(locationName));

    /// <param name="aspect">All aspects have the same locations.</param>
    public List<string> GetLocationsNames(string aspect) => Parties.ConvertAll(static party => party.LocationName);

    /// <summary>The party at a location; null, with a message, if there is none.</summary>
    public PartyContainer? GetAssetByLocationName(string locationName)
    {
        var party = Parties.Find(party => party.LocationName == locationName);
        if (party == null) EngineLog.Error($"There is no party with location {locationName}");
        return party;
    }

    async Task<T?> Load<T>(string locationName, Func<PartyContainer, AssetReference?> choose, string key,
        CancellationToken token) where T : class =>
        GetAssetByLocationName(locationName) is { } party ? await GetAssetAsync<T>(choose(party), key, token) : null;

    static AssetReference ForAspect(List<AssetReference> scenes, string aspect) => scenes[aspect == WideAspect ? 0 : 1];

    static string BackgroundKey(string name) => name + "_background";
    static string IconKey(string name) => name + "_icon";
    static string LocationKey(string name) => name + "_location";
    static string EventKey(string name) => name + "_event";
}
