using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Artwork that belongs to a week of the fashion contest.</summary>
public sealed record SplashHolder(SkeletonData? splashAsset, string? splashPrefab, Vector2 loadingTextOffset);

/// <summary>Names the <see cref="SplashHolder"/> of one week.</summary>
public sealed class SplashContainer(AssetReference? splashAsset, string guid) : IDBItem
{
    public string SplashGUID = guid;
    public AssetReference? SplashAsset = splashAsset;

    string IDBItem.guid { get; set; } = "";
}

public sealed class SplashesDBLoader() : DataBaseLoader<SplashesDB, SplashContainer>(Domain.Splashes);

/// <summary>The artwork of the fashion contest's weeks, by GUID.</summary>
public sealed class SplashesDB : DataBase<SplashContainer>
{
    readonly Dictionary<string, AssetHandle<SplashHolder>> _handles = new();

    public List<SplashContainer> Splashes { get; init; } = new();

    /// <summary>The reference of a week's artwork; null, with a message, if there is none.</summary>
    public AssetReference? GetSplashReference(string guid)
    {
        var splash = Splashes.Find(splash => splash.SplashGUID == guid);
        if (splash == null) EngineLog.Error($"There is no splash with guid {guid}");
        else if (splash.SplashAsset == null) EngineLog.Error($"There is no splash AssetRef for guid {guid}");
        return splash?.SplashAsset;
    }

    /// <summary>
    /// Loads a week's artwork and holds it until <see cref="UnloadSplash"/>. Null, with a message, if it cannot be
    /// loaded.
    /// </summary>
    public async Task<SplashHolder?> GetSplashAsync(string guid)
    {
        if (GetSplashReference(guid) is not { } reference) return null;
        if (!_handles.TryGetValue(guid, out var handle))
            _handles[guid] = handle = Assets.Load<SplashHolder>(reference.Key);
        if (await handle.Task is { } splash) return splash;

        // If there is no error, the artwork was unloaded while it was loading.
        if (handle.Error is { } error)
            EngineLog.Warning($"Failed to load splash screen with GUID '{guid}': {error.Message}");
        if (_handles.GetValueOrDefault(guid) == handle) UnloadSplash(guid);
        return null;
    }

    /// <summary>The week's artwork is on this machine, so that nothing has to be downloaded to show it.</summary>
    public async Task<bool> IsSplashPreloaded(string guid) => GetSplashReference(guid) is { } reference
        && Core.Get<Resolver>() is { } resolver && await resolver.IsContentPreloaded(reference.Key);

    public void UnloadSplash(string? guid)
    {
        if (!string.IsNullOrEmpty(guid) && _handles.Remove(guid, out var handle)) handle.Release();
    }

    protected override void OnDestroy()
    {
        foreach (string guid in _handles.Keys) UnloadSplash(guid);
        base.OnDestroy();
    }
}
