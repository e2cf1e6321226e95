namespace Purlpaws;

/// <summary>Loads the nine cats and their paws while a new player is on the way to choosing one.</summary>
public sealed class CatPreloader
{
    /// <summary>The templates, and for each cat its paws or null. Disposing gives the paws back.</summary>
    public sealed record Data(List<ItemView> Cats, List<Skeleton?> Paws, List<AssetHandle> PawHandles) : IDisposable
    {
        public void Dispose()
        {
            foreach (var handle in PawHandles)
                if (handle.IsValid) handle.Release();
            PawHandles.Clear();
        }
    }

    CancellationTokenSource? _cts;
    Data? preloaded;

    /// <summary>All is loaded, and nobody has taken it yet.</summary>
    public bool IsPreloaded => preloaded != null;

    public static string[] GetCatGuids() =>
    [
        GuidHelper.BLACK_CAT_GUID, GuidHelper.BLACK_WHITE_CAT_GUID, GuidHelper.BRIT_CAT_GUID, GuidHelper.CAT_RED_GUID,
        GuidHelper.WHITE_CAT_GUID, GuidHelper.EXOT_CAT_GUID, GuidHelper.REX_CAT_GUID, GuidHelper.SYAM_CAT_GUID,
        GuidHelper.TABBY_CAT_GUID,
    ];

    /// <summary>Starts to load the pets. Further calls do nothing until <see cref="CancelAndRelease"/>.</summary>
    public void StartPreloading()
    {
        if (_cts != null) return;
        _cts = new CancellationTokenSource();
        EngineLog.Info("[CatPreloader] Starting cat preloading...");
        Preload(_cts.Token).Forget();
    }

    /// <summary>
    /// Hands over the loaded pets; null until they are ready, and once they were handed over. The caller unloads them
    /// and disposes of the data.
    /// </summary>
    public Data? GetPreloadedData()
    {
        if (preloaded is not { } data) return null;
        preloaded = null;
        EngineLog.Info("[CatPreloader] Transferred preloaded data to popup");
        return data;
    }

    public void CancelAndRelease()
    {
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
        Release();
    }

    /// <summary>Frees what hasn't been handed over.</summary>
    public void Release()
    {
        if (preloaded != null) Free(preloaded);
        preloaded = null;
        EngineLog.Info("[CatPreloader] Released all preloaded resources");
    }

    /// <summary>Loads pets together with their paws. The caller gives them back with <see cref="Free"/>.</summary>
    public static async Task<Data> Load(IEnumerable<string> guids, CancellationToken token)
    {
        var data = new Data([], [], []);
        try
        {
            var cats = await Task.WhenAll(guids.Select(guid => LoadCat(guid, token)));
            data.Cats.AddRange(cats.OfType<ItemView>());
            token.ThrowIfCancellationRequested();
            data.Paws.AddRange(await Task.WhenAll(data.Cats.Select(cat => LoadPaw(cat, data.PawHandles))));
            token.ThrowIfCancellationRequested();
            return data;
        }
        catch
        {
            Free(data);
            throw;
        }
    }

    async Task Preload(CancellationToken token)
    {
        try
        {
            var data = await Load(GetCatGuids(), token);
            // Cancelled in the very frame in which the load ended.
            if (token.IsCancellationRequested) Free(data);
            token.ThrowIfCancellationRequested();
            preloaded = data;
            EngineLog.Info($"[CatPreloader] Successfully preloaded {data.Cats.Count} cats with paws");
        }
        catch (Exception error)
        {
            if (error is OperationCanceledException) EngineLog.Info("[CatPreloader] Preloading was cancelled");
            else EngineLog.Error($"[CatPreloader] Preloading failed: {error.Message}");
        }
    }

    /// <summary>
    /// Loads a pet; null if that fails or is cancelled, so that the pets that did arrive can be given back.
    /// </summary>
    static async Task<ItemView?> LoadCat(string guid, CancellationToken token)
    {
        try
        {
            return await ItemViewSettings.GetItemViewAsync(guid, token, forceInstantiate: false);
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                EngineLog.Error($"[CatPreloader] Failed to load cat {guid}: {error.Message}");
            return null;
        }
    }

    static async Task<Skeleton?> LoadPaw(ItemView cat, List<AssetHandle> handles)
    {
        if (cat.Node.GetBelow<CatSpineView>(inactive: true)?.targetPopup.front is not { } paws) return null;
        var handle = Assets.Load<Template>(paws.Key);
        handles.Add(handle);
        if (await handle.Task is { } template) return template.Original.Get<Skeleton>();
        EngineLog.Error($"[CatPreloader] Failed to load paw: {handle.Error?.Message}");
        return null;
    }

    public static void Free(Data data)
    {
        foreach (var cat in data.Cats) Core.GetOrDefault<ItemDB>()?.UnloadAsset(cat.itemModelGuid);
        data.Dispose();
    }
}
