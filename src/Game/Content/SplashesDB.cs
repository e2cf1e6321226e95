namespace Purlpaws;

/// <summary>The artwork of the fashion contest's weeks, by GUID.</summary>
public sealed partial class SplashesDB : SingleCoreController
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
