using System.Globalization;

namespace Purlpaws.DLC;

/// <summary>
/// Brings the bundles behind some keys into the cache, a few at a time; nothing stays loaded. Prepare it, then download
/// it. After a failure it can be downloaded again, and fetches only what is still missing.
/// </summary>
/// <param name="timeout">Seconds that one bundle's download may stand still.</param>
public sealed class DownloadGroup(IReadOnlyList<object> keys, string name, float timeout)
{
    const int MostAtOnce = 3;
    const float BytesPerMb = 1 << 20;

    List<DownloadEntity> _entities = new();

    public DownloadGroup(string key, float timeout) : this([key], key, timeout) { }

    public string Name => name;

    /// <summary>All bundles of the group are on this machine.</summary>
    public bool DownloadComplete { get; set; }

    /// <summary>Finds out which bundles are missing. A key that no catalog knows is logged and passed over: an item
    /// that was taken out of the game must not keep its owner from starting it.</summary>
    public void PrepareDownloadEntries()
    {
        var bundles = keys.SelectMany(LocationsOf).SelectMany(static location => location.Dependencies).Distinct();
        // A download that is running keeps its entities, and with them its progress.
        var running = _entities.FindAll(static entity => entity.IsRunning);
        _entities = bundles.Select(bundle =>
            running.Find(entity => entity.Location == bundle) ?? new DownloadEntity(bundle, timeout)).ToList();
        UpdateEntitiesSizeAndRemoveDownloaded();
        DownloadComplete = GetTotalSizeToDownload() == 0;

        static IReadOnlyList<AssetLocation> LocationsOf(object key)
        {
            if (!AddressableHelper.GetResourceLocations(key, typeof(object), out var locations))
                GameLogger.Resolver.Warn("{0}", new NoResourceLocationsForKey(key).Message);
            return locations;
        }
    }

    /// <summary>Fails with a <see cref="DownloadGroupException"/> for the first bundle that does; those that are on
    /// their way by then go on.</summary>
    public async Task Download(CancellationToken token)
    {
        if (DownloadComplete) return;
        UpdateEntitiesSizeAndRemoveDownloaded();
        var started = new List<Task>();
        foreach (var entity in _entities)
        {
            await Tasks.Until(() => started.Count(static task => !task.IsCompleted) < MostAtOnce, token);
            if (started.Find(static task => task.IsFaulted) is { } failed) await failed;
            started.Add(entity.Download(token));
        }
        await Task.WhenAll(started);
        DownloadComplete = true;
    }

    /// <summary>The bytes that this attempt has downloaded, and all that it has to.</summary>
    public (long Downloaded, long Total) GetLoadingProgress() => (GetTotalDownloadedSize(), GetTotalSizeToDownload());

    /// <summary>The progress from 0 to 1; 0 if there is nothing to download.</summary>
    public float GetLoadingProgressPercent() =>
        GetLoadingProgress() is (var downloaded, > 0 and var total) ? (float)downloaded / total : 0;

    public string Dump() => $"Name:{name} Progress:{DumpShort()}";

    public string DumpShort()
    {
        var (downloaded, total) = GetLoadingProgressMb();
        return string.Create(CultureInfo.InvariantCulture,
            $"{downloaded:F}/{total:F}Mb ({GetLoadingProgressPercent():F})");
    }

    /// <summary>Warns of the bundles that are missing, under a title.</summary>
    public void DumpNotLoadedEntries(string message)
    {
        if (DownloadComplete) return;
        GameLogger.Resolver.Warn("{0}\n{1}", message,
            string.Join('\n', _entities.Select(static entity => entity.Location)));
    }

    void UpdateEntitiesSizeAndRemoveDownloaded()
    {
        foreach (var entity in _entities) entity.RecalculateSize();
        _entities = _entities.FindAll(static entity => entity.Size != 0);
    }

    long GetTotalSizeToDownload() => _entities.Sum(static entity => entity.Size);

    long GetTotalDownloadedSize() => _entities.Sum(static entity => entity.DownloadedSize);

    (float Downloaded, float Total) GetLoadingProgressMb() =>
        (GetTotalDownloadedSize() / BytesPerMb, GetTotalSizeToDownload() / BytesPerMb);

    /// <summary>One bundle to fetch.</summary>
    sealed class DownloadEntity(AssetLocation location, float timeout)
    {
        AssetHandle? _handle;
        bool _downloadComplete;

        public AssetLocation Location => location;

        /// <summary>Bytes; 0 for a bundle that needs no download.</summary>
        public long Size { get; private set; }

        public bool IsRunning => _handle is { IsValid: true };

        public long DownloadedSize => _downloadComplete ? Size : IsRunning ? (long)(_handle!.Fraction * Size) : 0;

        public void RecalculateSize() => Size = location.BytesToFetch ?? Size;

        public async Task Download(CancellationToken token)
        {
            var handle = _handle = Assets.Load<IBundleResource>(location);
            try
            {
                _downloadComplete = await AwaitWithTimeout(handle, token) == AssetStatus.Succeeded;
            }
            finally
            {
                handle.Release();
            }
            if (!_downloadComplete) throw new DownloadGroupException(location.PrimaryKey);
        }

        async Task<AssetStatus> AwaitWithTimeout(AssetHandle handle, CancellationToken token)
        {
            // Real time: the game's own stands still while the game is paused.
            double changedAt = Time.Real;
            float fraction = 0;
            while (true)
            {
                if (handle.Fraction != fraction) (fraction, changedAt) = (handle.Fraction, Time.Real);
                if (timeout > 0 && Time.Real - changedAt > timeout)
                {
                    EngineLog.Info("Timeout during content loading!");
                    return AssetStatus.Failed;
                }
                if (handle.IsDone) return handle.IsValid ? handle.Status : AssetStatus.None;
                await Tasks.NextFrame(token);
            }
        }
    }
}
