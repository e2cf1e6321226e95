namespace Purlpaws.Engine;

/// <summary>
/// The catalogs, and how a newer one comes from a content host. With <see cref="KeepCatalog"/> the next start has
/// the newer content without a network.
/// </summary>
public static partial class Assets
{
    const string MainId = "MainCatalog", CodeId = "CodeCatalog";
    const int MostCatalogBytes = 16 << 20, MostStampBytes = 1024;

    /// <summary>How many seconds the download of a catalog may make no progress.</summary>
    const double LongestCatalogStandstill = 20;

    /// <summary>Seconds. The splash waits for this answer, which is a line.</summary>
    const double LongestStampStandstill = 5;

    static readonly List<CatalogEntry> listedByCode = new();
    static Edition? edition;
    static AssetCatalog[]? catalogs;
    static string? remoteCatalog;
    static CatalogStamp? announced;

    /// <summary>The edition before the one that has just been downloaded, until that is kept.</summary>
    static Edition? previous;

    /// <summary>The edition that was given up last. Its bundles may still be on their way.</summary>
    static Edition? postponed;

    /// <summary>The main one, of the content's own lists or from the content host; then what code has listed.</summary>
    public static IReadOnlyList<AssetCatalog> Catalogs =>
        catalogs ??= [Current.Catalog, Current.Catalog.Beside(CodeId, listedByCode)];

    /// <summary>Changes where a location leads to, before it is loaded.</summary>
    public static Func<AssetLocation, string>? RewriteId { get; set; }

    /// <summary>Sees each request to the content host before it is sent.</summary>
    public static Action<HttpRequest>? EditRequest { get; set; }

    static Edition Current => edition ??= new Edition(new ContentBuild(Folder), null);

    /// <summary>The file of the downloaded catalog, under the name that <see cref="Initialize"/> was given.</summary>
    static string KeptCatalog => Path.Combine(Folders.Cache, "catalogs", Path.GetFileName(remoteCatalog!));

    /// <summary>The address that a location leads to, after <see cref="RewriteId"/>.</summary>
    public static string IdOf(AssetLocation location) => RewriteId?.Invoke(location) ?? location.InternalId;

    /// <summary>Lists an asset that the content's own lists don't, such as a template under a GUID.</summary>
    public static void List(CatalogEntry entry)
    {
        int replaced = listedByCode.RemoveAll(listed =>
            (listed.Path, listed.Address, listed.Guid) == (entry.Path, entry.Address, entry.Guid));
        listedByCode.Add(entry);
        if (replaced > 0) catalogs = null;
        else catalogs?[1].Add(entry);
    }

    /// <summary>Reads the catalogs in the background, and gives the main one.</summary>
    /// <param name="remote">The internal id of the content host's catalog, ending in ".json"; null if there is no
    /// host, and the content is what came with the game.</param>
    public static async Task<AssetCatalog> Initialize(string? remote = null)
    {
        remoteCatalog = remote;
        string root = Folder;
        var found = await Tasks.InBackground(() =>
        {
            var shipped = new ContentBuild(root);
            return new Edition(shipped, remote == null ? null : ReadDownloads(shipped));
        });
        Use(found);
        return found.Catalog;
    }

    /// <summary>The ids of the catalogs of which the content host has a later version.</summary>
    public static AssetHandle<List<string>> CheckForCatalogUpdates() => Run<List<string>>(async operation =>
    {
        if (remoteCatalog == null) return [];
        announced = CatalogStamp.Read(await FetchCatalog(Path.ChangeExtension(remoteCatalog, ".hash"),
            MostStampBytes, LongestStampStandstill, operation));
        return IsWelcome(announced.Version) ? [MainId] : [];
    });

    /// <summary>Downloads catalogs and puts them in the place of the old ones, which stay if it fails.</summary>
    public static AssetHandle<List<AssetCatalog>> UpdateCatalogs(IReadOnlyCollection<string> ids) =>
        Run<List<AssetCatalog>>(async operation =>
        {
            if (remoteCatalog == null || !ids.Contains(MainId)) return [];
            byte[] json =
                await FetchCatalog(remoteCatalog, MostCatalogBytes, LongestCatalogStandstill, operation);
            var old = Current;
            var newer = await Tasks.InBackground(() => new Edition(old.Shipped, CatalogDocument.Read(json, announced)));
            operation.Abandoned.ThrowIfCancellationRequested();
            if (!IsWelcome(newer.Version))
                throw new InvalidDataException($"The catalog is refused: {newer.Version} is no later content");
            Use(newer);
            previous = old;
            return [Current.Catalog];
        });

    /// <summary>
    /// Notes that a start has begun. If the game ends before it has succeeded, its downloaded content may be the
    /// reason.
    /// </summary>
    public static void BeginStart()
    {
        if (Current.IsDownloaded) StartRecord.Try(Current.Version);
    }

    /// <summary>An end while the start waits for the host says nothing about the content.</summary>
    public static void PauseStart() => StartRecord.Pause();

    /// <summary>The content doesn't prevent the start: the player is on a screen, or has closed the game.</summary>
    public static void ConfirmStart() => StartRecord.Succeed();

    /// <summary>Returns to the content from before the update; false if there was none, or if
    /// <see cref="KeepCatalog"/> has been called since.</summary>
    public static bool DropUpdate()
    {
        if (previous is not { } old) return false;
        var dropped = Current;
        Use(old);
        postponed = dropped;
        return true;
    }

    /// <summary>
    /// Returns to the content that came with the game, until the next start. False if nothing else is in use.
    /// </summary>
    public static bool DropDownloads()
    {
        if (!Current.IsDownloaded) return false;
        var dropped = Current;
        Use(new Edition(dropped.Shipped, null));
        postponed = dropped;
        return true;
    }

    /// <summary>
    /// Later starts begin with the catalog that was downloaded. Call it once the bundles that a start needs are
    /// cached: before that, a start without a network would mix new content with old.
    /// </summary>
    public static async Task KeepCatalog()
    {
        if (previous == null) return;
        previous = null;
        var (file, current) = (KeptCatalog, Current);
        try
        {
            await Tasks.InBackground(() =>
            {
                SafeFile.Write(file, current.Write());
                return file;
            });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The catalog is not kept, as {file} cannot be written. {error.Message}");
        }
    }

    /// <summary>Deletes the cached bundles that nobody needs, and gives their names.</summary>
    public static AssetHandle<List<string>> CleanBundleCache() => Run(async _ =>
    {
        var wanted = Current.Catalog.RemoteBundles.Concat(postponed?.Catalog.RemoteBundles ?? [])
            .Select(static bundle => (bundle.Name, bundle.Hash))
            .Concat(ContentFiles.InReserve().Select(static bundle => (bundle.Name, bundle.Hash))).ToHashSet();
        var cleaned = await Tasks.InBackground(() => BundleCache.KeepOnly(wanted));
        ChooseFiles();
        return cleaned;
    });

    /// <summary>
    /// Decides which files are in force, after a bundle has come or gone, or the catalog has changed.
    /// </summary>
    internal static void ChooseFiles()
    {
        ContentFiles.Choose(Current.Shipped, Current.Catalog.RemoteBundles, Current.Version);
        // Texts and documents are read anew; art and figures that are in use stay as they are.
        foreach (var key in known.Keys)
            if (ContentFiles.IsDownloaded(key.Path) || ContentFiles.IsDownloaded(key.Path + ".json")) known.Remove(key);
    }

    static void Use(Edition chosen)
    {
        (edition, catalogs, previous, postponed) = (chosen, null, null, null);
        ChooseFiles();
    }

    static void ForgetCatalogs()
    {
        (edition, catalogs, previous, postponed) = (null, null, null, null);
        BundleCache.Forget();
        ContentFiles.Forget();
        StartRecord.Forget();
    }

    /// <summary>
    /// The content is newer than what is in use, and than what kept the game from starting. A host may offer older
    /// content, if it lags behind the game or behind itself.
    /// </summary>
    static bool IsWelcome(Version theirs) => theirs > Current.Version && !(theirs <= StartRecord.Refused);

    static Task<byte[]> FetchCatalog(string id, int mostBytes, double standstill, AssetOperation operation) =>
        AssetDownload.Fetch(IdOf(new AssetLocation(MainId, id)), mostBytes, standstill, operation);

    /// <summary>The catalog that was kept, if it is later than the game; null without one.</summary>
    static CatalogDocument? ReadDownloads(ContentBuild shipped)
    {
        bool hasFailed = StartRecord.Read();
        var kept = ReadKept(KeptCatalog);
        if (hasFailed && !(kept?.Version < StartRecord.Refused))
        {
            EngineLog.Warning("The last starts have failed with the downloaded content: it is deleted");
            kept = null;
            DeleteDownloads();
        }
        BundleCache.Read();
        return kept?.Version > shipped.Version ? kept : null;
    }

    static void DeleteDownloads()
    {
        try
        {
            File.Delete(KeptCatalog);
            if (Directory.Exists(BundleCache.Folder)) Directory.Delete(BundleCache.Folder, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"Not all of it could be deleted. {error.Message}");
        }
    }

    static CatalogDocument? ReadKept(string file)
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

        public bool IsDownloaded => newer != null;
        public Version Version => newer?.Version ?? Shipped.Version;

        public byte[] Write() => newer!.Write();
    }
}
