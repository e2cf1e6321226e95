namespace Purlpaws.DLC;

// The way to the content host, newer catalogs from there, and the bundle cache.
public sealed partial class Resolver
{
    const string RemoteCatalogPath = "*REMOTE_CATALOG_PATH*", CatalogPrefix = "catalog_";

    AssetHandle<List<AssetCatalog>>? _updateHandle;
    AssetHandle<List<string>>? _updateCatalogHandle;

    /// <summary>
    /// The address of the newest catalog. Null as shipped: the game's own content is the only one, and no server has to
    /// be asked.
    /// </summary>
    static string? RemoteCatalog => ServerApi.DlcUrl.value is { Length: > 0 } host && !ContentHost.Serves(host)
        ? $"{RemoteCatalogPath}/{CatalogPrefix}{ServerApi.DlcVersion.value}.json" : null;

    /// <summary>
    /// The <see cref="Connection"/> can't tell: its backend may be on this machine, and the host not.
    /// </summary>
    static bool IsHostInReach => Device.IsOnline || Addresses.IsOnThisMachine(ServerApi.DlcUrl.value);

    /// <summary>Points the asset system at the content host and the content version in force.</summary>
    public static void SetInternalIdTransform() =>
        (Assets.RewriteId, Assets.EditRequest) = (MyCustomTransform, EditWebRequestURL);

    public static string MyCustomTransform(AssetLocation location)
    {
        string id = location.InternalId;
        if (id.Contains(AssetCatalog.RemoteLoadPath))
            return id.Replace(AssetCatalog.RemoteLoadPath, ServerApi.DlcFullPath);
        return id.Contains(RemoteCatalogPath) ? id.Replace(RemoteCatalogPath, ServerApi.CatalogFullPath) : id;
    }

    /// <summary>
    /// A catalog and its hash are fetched under the version in force, which may have changed since the start.
    /// </summary>
    public static void EditWebRequestURL(HttpRequest request)
    {
        string url = request.Address, ending = Path.GetExtension(url);
        int prefixAt = url.IndexOf(CatalogPrefix, StringComparison.Ordinal);
        if (ending is not (".json" or ".hash") || prefixAt < 0) return;

        string current = url[..(prefixAt + CatalogPrefix.Length)] + ServerApi.DlcVersion.value + ending;
        if (current == url) return;
        EngineLog.Info($"Changing catalog request url from: {url} to {current}");
        request.Address = current;
    }

    /// <summary>The catalogs that have a newer version: none if the game may not or cannot ask, null if it has asked in
    /// vain. A second caller shares the check that is running.</summary>
    public async Task<IReadOnlyList<string>?> CheckForUpdates(CancellationToken token)
    {
        await Helpers.WaitFor(Core.Exists<IGlobalConfig>, DestroyToken);
        if (GlobalConfigHolder.IsCurrentVersionLocked)
        {
            Log.Info("Can't run content update flow, as current version is locked for content updates atm");
            return ResolverConstants.UPDATE_CHECK_EMPTY_RESULT;
        }
        if (!Connection.CheckForInternetConnection() || !IsHostInReach)
        {
            Log.Info("Can't run content update flow, as no internet connection detected");
            return ResolverConstants.UPDATE_CHECK_EMPTY_RESULT;
        }
        if (_updateCatalogHandle is { IsValid: true } running) return await running.Task;

        var check = _updateCatalogHandle = Assets.CheckForCatalogUpdates();
        try
        {
            await Helpers.WaitFor(() => check.IsDone, token);
            if (!check.IsValid) EngineLog.Warning("update catalog handle is invalid");
            else if (check.Error is { } error) EngineLog.Error($"Update catalog failed. Exception: {error.Message}");
            return check.Result;
        }
        finally
        {
            check.Release();
        }
    }

    async Task CheckForUpdatesAndUpdate(CancellationToken token)
    {
        var ids = await CheckForUpdates(token) ?? throw new UpdateContentException("Locator IDs are null");
        if (ids.Count == 0)
        {
            Log.Warn("[Catalog update] Nothing to update");
            return;
        }
        foreach (string id in ids) Log.Warn("[Catalog update] Need update {0}", id);

        Log.Info("[Catalog update] awaiting GlobalConfig from remote");
        var config = GlobalConfigHolder.WhenIsRemoteReady();
        await Helpers.WaitFor(() => config.IsCompleted, token);
        if (GlobalConfigHolder.IsCurrentVersionLocked)
        {
            Log.Info("[Catalog update] version became locked. Skip update");
            return;
        }
        if (ids.Count > 1 && IsLoggedIn) await ui.Show(ControlDownloadUpdateUi, token);
        await UpdateCatalogs(ids, token);
    }

    async Task UpdateCatalogs(IReadOnlyList<string> ids, CancellationToken token)
    {
        Log.Info("[Catalog update] Updating catalogs");
        var update = _updateHandle = Assets.UpdateCatalogs(ids);
        try
        {
            await Helpers.WaitFor(() => update.IsDone, token);
            ui.TryHide();
            if (update.Status != AssetStatus.Succeeded)
                throw new UpdateContentException(update.Error?.Message ?? "Update catalog exception");
            Log.Info("[Catalog update] Catalogs updated successfully (with bundle cache cleanup).");
        }
        finally
        {
            update.Release();
        }
    }

    /// <summary>A hash of the keys of the last catalog with "Main" in its id; empty if there is none.</summary>
    static async Task<string> GetContentHash()
    {
        string hash = "";
        foreach (var catalog in Assets.Catalogs.Where(static catalog => catalog.Id.Contains("Main")))
        {
            try
            {
                hash = await Tasks.InBackground(() => Helpers.sha1_hash(DotNetJsonParser.Serialize(catalog.Keys)));
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
            }
            EngineLog.Info($"VerCheck: Locator ID: {catalog.Id} hash: {hash}");
        }
        return hash;
    }

    static async Task CleanBundleCache()
    {
        int before = GetBundleCacheCount();
        var cleaning = Assets.CleanBundleCache();
        if (await cleaning.Task == null)
        {
            Log.Warn("[Cache cleanup] CleanBundleCache did not run: {0}", cleaning.Error?.Message ?? "unknown reason");
        }
        else
        {
            int after = GetBundleCacheCount();
            Log.Info("[Cache cleanup] Bundles before: {0}, after: {1}, removed: {2}", before, after, before - after);
        }
        cleaning.Release();
    }

    /// <summary>How many bundles are cached; -1 if there is no cache, or it cannot be read.</summary>
    public static int GetBundleCacheCount()
    {
        try
        {
            return Directory.Exists(BundleCache.Folder) ? Directory.GetDirectories(BundleCache.Folder).Length : -1;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn("Failed to get bundle cache count: {0}", error.Message);
            return -1;
        }
    }
}
