namespace Purlpaws.Engine;

/// <summary>
/// The downloaded bundles, unpacked: a folder for each name, and in it one for each version, named by its hash. A
/// version's folder appears only when all its files are checked and on the disk.
/// </summary>
public static class BundleCache
{
    public static string Folder => Path.Combine(Folders.Cache, "bundles");

    public static long OccupiedBytes => Directory.Exists(Folder)
        ? new DirectoryInfo(Folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length)
        : 0;

    public static bool Has(string name, string hash) => Open(name, hash) != null;

    /// <summary>Null if that version is not cached.</summary>
    public static AssetBundle? Open(string name, string hash) =>
        BundleInfo.IsName(name) && BundleInfo.IsName(hash) ? AssetBundle.OpenAt(name, FolderOf(name, hash)) : null;

    /// <summary>Throws what the file system throws.</summary>
    public static void Clear()
    {
        Delete(Folder);
        Assets.UseCachedBundles();
    }

    internal static string FolderOf(string name, string hash) => Path.Combine(Folder, name, hash);

    internal static async Task Store(BundleInfo bundle, byte[] packed)
    {
        string folder = FolderOf(bundle.Name, bundle.Hash);
        await Tasks.InBackground(() =>
        {
            // An abandoned download of the same bundle may still be unpacking.
            string beside = $"{folder}.{Path.GetRandomFileName()}";
            try
            {
                BundleFile.Unpack(packed, bundle.Hash, beside);
                if (!Directory.Exists(folder)) Directory.Move(beside, folder);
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
        Assets.UseCachedBundles();
    }

    /// <summary>Deletes all but these versions; gives the names of the bundles that it has touched.</summary>
    internal static List<string> KeepOnly(string cache, IReadOnlyList<BundleInfo> wanted)
    {
        var touched = new List<string>();
        foreach (string folder in Directory.Exists(cache) ? Directory.GetDirectories(cache) : [])
        {
            string name = Path.GetFileName(folder);
            string? hash = wanted.FirstOrDefault(bundle => bundle.Name == name)?.Hash;
            // What begins with the wanted hash may be that version, being unpacked right now.
            string[] stale = hash == null ? [folder] : Directory.GetDirectories(folder)
                .Where(version => !Path.GetFileName(version).StartsWith(hash, StringComparison.Ordinal)).ToArray();
            foreach (string version in stale) Delete(version);
            if (stale.Length > 0) touched.Add(name);
        }
        return touched;
    }

    static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
