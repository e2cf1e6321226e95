namespace Purlpaws.Engine;

/// <summary>
/// The catalogs, and how a newer one comes from a content host. With <see cref="KeepCatalog"/> the next start has
/// the newer content without a network.
/// </summary>
public static partial class Assets
{
    const string MainId = "MainCatalog", CodeId = "CodeCatalog";
    const int MostCatalogBytes = 16 << 20, MostHashBytes = 1024;

    /// <summary>Seconds.</summary>
    const double LongestCatalogStandstill = 20;

    static readonly List<CatalogEntry> listedByCode = new();
    static Edition? edition;
    static AssetCatalog[]? catalogs;
    static string? remoteCatalog;

    /// <summary>The downloaded catalog that is in force, until it is written to <see cref="KeptCatalog"/>.</summary>
    static byte[]? unkept;

    /// <summary>The main one, of the content's own lists or from the content host; then what code has listed.</summary>
    public static IReadOnlyList<AssetCatalog> Catalogs =>
        catalogs ??= [Current.Catalog, Current.Catalog.Beside(CodeId, listedByCode)];

    /// <summary>Changes where a location leads to, before it is loaded.</summary>
    public static Func<AssetLocation, string>? RewriteId { get; set; }

    /// <summary>Sees each request to the content host before it is sent.</summary>
    public static Action<HttpRequest>? EditRequest { get; set; }

    static Edition Current => edition ??= new Edition(new ContentBuild(Folder), null);

    /// <summary>
    /// Another version of the game brings other content, and must not take an older download for newer.
    /// </summary>
    static string KeptCatalog => Path.Combine(Folders.Cache, "catalogs",
        $"{MainId}-{Device.Facts.AppVersion}-{Device.Facts.BuildNumber}.json");

    /// <summary>Where a location leads to, after <see cref="RewriteId"/>.</summary>
    public static string IdOf(AssetLocation location) => RewriteId?.Invoke(location) ?? location.InternalId;

    /// <summary>Lists an asset that the content's own lists don't, such as a template under a GUID.</summary>
    public static void List(CatalogEntry entry)
    {
        listedByCode.RemoveAll(listed =>
            (listed.Path, listed.Address, listed.Guid) == (entry.Path, entry.Address, entry.Guid));
        listedByCode.Add(entry);
        catalogs = null;
    }

    /// <summary>Reads the catalogs beside the frames, and gives the main one.</summary>
    /// <param name="remote">The internal id of the content host's catalog, ending in ".json"; null if there is no
    /// host, and the content is what came with the game.</param>
    public static async Task<AssetCatalog> Initialize(string? remote = null)
    {
        remoteCatalog = remote;
        string root = Folder;
        string? kept = remote == null ? null : KeptCatalog;
        Use(await Tasks.InBackground(() => new Edition(new ContentBuild(root), ReadKept(kept))));
        return Current.Catalog;
    }

    /// <summary>The ids of the catalogs of which the content host has a later version.</summary>
    public static AssetHandle<List<string>> CheckForCatalogUpdates() => Run<List<string>>(async operation =>
    {
        if (remoteCatalog == null) return [];
        byte[] answer = await FetchCatalog(Path.ChangeExtension(remoteCatalog, ".hash"), MostHashBytes, operation);
        // A host that lags behind a new release of the game has nothing for it.
        return CatalogStamp.Read(answer).Version > Current.Version ? [MainId] : [];
    });

    /// <summary>Downloads those catalogs and puts them in the place of the old ones, which stay if it fails.</summary>
    public static AssetHandle<List<AssetCatalog>> UpdateCatalogs(IReadOnlyCollection<string> ids) =>
        Run<List<AssetCatalog>>(async operation =>
        {
            if (remoteCatalog == null || !ids.Contains(MainId)) return [];
            byte[] json = await FetchCatalog(remoteCatalog, MostCatalogBytes, operation);
            var shipped = Current.Shipped;
            Use(await Tasks.InBackground(() => new Edition(shipped, CatalogDocument.Read(json))));
            unkept = json;
            return [Current.Catalog];
        });

    /// <summary>
    /// Later starts begin with the catalog that was downloaded. Call it once the bundles that a start needs are
    /// cached: before that, a start without a network could use neither the new content nor the old.
    /// </summary>
    public static async Task KeepCatalog()
    {
        if (unkept is not { } json) return;
        unkept = null;
        string file = KeptCatalog;
        try
        {
            await Tasks.InBackground(() =>
            {
                SafeFile.Write(file, json);
                return file;
            });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The catalog is not kept, as {file} cannot be written. {error.Message}");
        }
    }

    /// <summary>Deletes the cached bundles that the catalogs don't need, and gives their names.</summary>
    public static AssetHandle<List<string>> CleanBundleCache() => Run(_ =>
    {
        var (cache, wanted) = (BundleCache.Folder, Current.Catalog.RemoteBundles.ToList());
        return Tasks.InBackground(() => BundleCache.KeepOnly(cache, wanted));
    });

    /// <summary>
    /// From now on the files of the cached bundles stand in the place of those that came with the game.
    /// </summary>
    internal static void UseCachedBundles()
    {
        var files = new Dictionary<string, string?>();
        var cached = Current.Catalog.RemoteBundles.Where(static bundle => BundleCache.Has(bundle.Name, bundle.Hash));
        foreach (var bundle in cached)
        {
            string root = BundleCache.FolderOf(bundle.Name, bundle.Hash);
            foreach (string path in Current.Shipped.FilesOf(bundle.Name)) files.TryAdd(path, null);
            foreach (string path in ContentFiles.List(root, "**")) files[path] = Path.Combine(root, path);
        }
        ContentFiles.Replace(files);
        // Texts and documents are read anew; art and figures that are in use stay as they are.
        foreach (var key in known.Keys)
            if (files.ContainsKey(key.Path) || files.ContainsKey(key.Path + ".json")) known.Remove(key);
    }

    static void Use(Edition newer)
    {
        (edition, catalogs, unkept) = (newer, null, null);
        UseCachedBundles();
    }

    static void ForgetCatalogs()
    {
        (edition, catalogs, unkept) = (null, null, null);
        ContentFiles.Replace([]);
    }

    static Task<byte[]> FetchCatalog(string id, int mostBytes, AssetOperation operation) =>
        AssetDownload.Fetch(IdOf(new AssetLocation(MainId, id)), mostBytes, LongestCatalogStandstill, operation);

    static CatalogDocument? ReadKept(string? file)
    {
        try
        {
            return File.Exists(file) ? CatalogDocument.Read(File.ReadAllBytes(file)) : null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The game's own content serves, as {file} cannot be read. {error.Message}");
            return null;
        }
    }

    static AssetHandle<T> Run<T>(Func<AssetOperation, Task<T>> work) where T : class
    {
        var operation = new AssetOperation();
        var handle = new AssetHandle<T>(operation);
        operation.CompleteWith(work(operation));
        return handle;
    }

    /// <summary>
    /// The content in force: what came with the game, and the content host's catalog if there is one.
    /// </summary>
    sealed class Edition(ContentBuild shipped, CatalogDocument? newer)
    {
        public ContentBuild Shipped { get; } = shipped;
        public AssetCatalog Catalog { get; } = AssetCatalog.Of(MainId, shipped, newer);

        public Version Version => newer?.Version ?? Shipped.Version;
    }
}
