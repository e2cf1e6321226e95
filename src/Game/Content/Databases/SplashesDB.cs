using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Names the artwork of one week.</summary>
public sealed partial class SplashContainer : IDBItem
{
    public string guid { get; set; } = "";
}

public sealed class SplashesDBLoader() : DataBaseLoader<SplashesDB, SplashContainer>(Domain.Splashes);

/// <summary>The artwork of the fashion contest's weeks, by GUID.</summary>
// TODO(content): load the artwork by the records' references
public sealed partial class SplashesDB : DataBase<SplashContainer>
{
    readonly Dictionary<string, SplashHolder> splashes = new();

    public void Add(string guid, SplashHolder splash) => splashes[guid] = splash;

    public Task<bool> IsSplashPreloaded(string guid)
    {
        bool known = splashes.ContainsKey(guid);
        if (!known) EngineLog.Error($"There is no splash with guid {guid}");
        return Task.FromResult(known);
    }

    public Task<SplashHolder?> GetSplashAsync(string guid) => Task.FromResult(splashes.GetValueOrDefault(guid));

    /// <summary>All artwork comes with the game: there is nothing to give back.</summary>
    public void UnloadSplash(string guid) { }
}
