namespace Purlpaws.DLC;

// The databases, whose loaders stand on the resolver's object, and the player's place in them.
public sealed partial class Resolver
{
    /// <summary>The database of worlds; null until the databases are loaded.</summary>
    static WorldDB? Worlds => Core.GetOrDefault<WorldDBLoader>()?.dataBase;

    async Task LoadDatabases(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        await LoaderOf(Domain.Quests).LoadLocalAsync(token);
        await Task.WhenAll(Node.GetAll<IDBLoader>()
            .Where(static loader => loader.domain is not (Domain.Quests or Domain.Splashes))
            .Select(loader => loader.LoadLocalAsync(token)));
    }

    Task LoadSplashDatabase(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        return LoaderOf(Domain.Splashes).LoadLocalAsync(token);
    }

    void ResetDatabases()
    {
        AreDatabasesLoaded = false;
        foreach (var loader in Node.GetAll<IDBLoader>()) loader.UnregisterAndDestroy();
    }

    IDBLoader LoaderOf(Domain domain) => DataBaseLoader.GetLoader(domain, Node)
        ?? throw new InvalidOperationException($"The resolver has no loader for {domain}");

    static Task AwaitProfileAssistant(CancellationToken token) =>
        Helpers.WaitFor(static () => Core.GetOrDefault<ProfileAssistant>() is { isReady: true }, token);

    /// <summary>
    /// Each start shows the world of the player's level, wherever the last trip went, and brings that world first.
    /// </summary>
    static void SetCurrentWorldBasedOnCurrentLevel()
    {
        if (Worlds is not { } worlds) return;
        int level = Math.Min(PlayerSave.Important.currentLevel, worlds.GetTotalLevels());
        if (worlds.GetWorldWithLevel(level) is not { worldGUID.Length: > 0 } world
            || world.worldGUID == PlayerSave.Map.currentWorld) return;
        PlayerSave.Map.currentWorld = world.worldGUID;
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
    }

    /// <summary>The keys of what this player can see at once: the worlds so far, and all that is owned.</summary>
    static List<object> GetRequiredContent()
    {
        var keys = new List<object>();
        int current = Worlds?.GetWorld(PlayerSave.Map.currentWorld)?.index ?? 1;
        for (int index = current; index >= 2; index--) keys.Add(ResolverConstants.WorldLabel(index));
        if (current >= 2) keys.Add(ResolverConstants.LEVELS_LABEL);

        var items = Core.Get<ItemDB>();
        foreach (string guid in PlayerSave.Important.inventoryData.Select(static owned => owned.guid).OfType<string>())
        {
            if (ResolverConstants.DeprecatedRequiredAssets.Contains(guid)) continue;
            if (items?.GetViewAssetReference(guid) is not { Guid.Length: > 0 } view) continue;
            if (view.IsKeyValid) keys.Add(view.Key);
            else Log.Error("Item AssetRef with guid {0} has no valid key", guid);
        }
        return keys;
    }
}
