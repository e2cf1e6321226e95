namespace Purlpaws.Engine;

/// <summary>
/// The downloaded bundles, unpacked: a folder for each name, and in it one for each version, named by its hash. A
/// version's folder appears only when all its files are checked and on the disk.
/// </summary>
public static class BundleCache
{
    /// <summary>Downloads stop when less than this is free: with a full disk no program could save any more.</summary>
    const int MegabytesLeftFree = 500;

    const long MostBytes = 1L << 30;

    static readonly Lock changing = new();

    /// <summary>The cached versions by name and hash. Replaced whole, never changed.</summary>
    static volatile Dictionary<(string, string), CachedBundle> versions = new();

    public static string Folder => Path.Combine(Folders.Cache, "bundles");

    public static long OccupiedBytes => Directory.Exists(Folder)
        ? new DirectoryInfo(Folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length)
        : 0;

    internal static IReadOnlyCollection<CachedBundle> Versions => versions.Values;

    /// <summary>That version of the bundle is cached with all its files.</summary>
    public static bool Has(string name, string hash) =>
        versions.TryGetValue((name, hash), out var version) && version.IsWhole;

    /// <summary>Opens a cached version of a bundle; null if there is none.</summary>
    public static AssetBundle? Open(string name, string hash) => Has(name, hash) ? new AssetBundle(name) : null;

    /// <summary>Throws what the file system throws.</summary>
    public static void Clear()
    {
        Delete(Folder);
        Forget();
        Assets.ChooseFiles();
    }

    /// <summary>
    /// Finds out which bundles are cached. None may be on its way yet, because half unpacked ones are deleted.
    /// </summary>
    internal static void Read()
    {
        var found = new Dictionary<(string, string), CachedBundle>();
        try
        {
            foreach (string folder in FoldersIn(Folder).SelectMany(FoldersIn))
            {
                if (CachedBundle.Open(folder) is { } version && BundleInfo.IsHash(version.Hash))
                    found[(version.Name, version.Hash)] = version;
                else Delete(folder);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"Not all of the downloaded content can be read. {error.Message}");
        }
        versions = found;
    }

    internal static void Forget() => versions = new();

    /// <param name="content">The version of the content that the bundle belongs to.</param>
    internal static async Task Store(BundleInfo bundle, byte[] packed, Version content)
    {
        string folder = Path.Combine(Folder, bundle.Name, bundle.Hash);
        long room = Math.Min(MostBytes - versions.Values.Sum(static version => version.Size),
            (Device.FreeMegabytes - MegabytesLeftFree) << 20);
        await Tasks.InBackground(() =>
        {
            // An abandoned download of the same bundle may still be unpacking.
            string beside = $"{folder}.{Path.GetRandomFileName()}";
            try
            {
                BundleFile.Unpack(packed, bundle.Hash, beside, room);
                CachedBundle.WriteList(beside, content);
                Add(beside, folder);
                return folder;
            }
            catch (InvalidDataException error)
            {
                throw new InvalidDataException($"The bundle '{bundle.Name}' is refused: {error.Message}");
            }
            finally
            {
                Delete(beside);
            }
        });
        Assets.ChooseFiles();
    }

    /// <summary>Deletes all versions but the wanted ones; gives the names of the bundles that had others.</summary>
    internal static List<string> KeepOnly(IReadOnlySet<(string Name, string Hash)> wanted)
    {
        lock (changing)
        {
            var stale = versions.Where(version => !wanted.Contains(version.Key)).ToList();
            versions = versions.Except(stale).ToDictionary();
            foreach (var ((name, hash), _) in stale)
            {
                Delete(Path.Combine(Folder, name, hash));
                if (FoldersIn(Path.Combine(Folder, name)).Length == 0) Delete(Path.Combine(Folder, name));
            }
            return stale.Select(static version => version.Value.Name).Distinct().ToList();
        }
    }

    static void Add(string unpacked, string folder)
    {
        lock (changing)
        {
            // A damaged copy that is in the way is replaced.
            if (CachedBundle.Open(folder) is not { IsWhole: true })
            {
                Delete(folder);
                SafeFile.WhenFree(() => Directory.Move(unpacked, folder));
            }
            var version = CachedBundle.Open(folder)!;
            versions = new(versions) { [(version.Name, version.Hash)] = version };
        }
    }

    static string[] FoldersIn(string folder) => Directory.Exists(folder) ? Directory.GetDirectories(folder) : [];

    static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
