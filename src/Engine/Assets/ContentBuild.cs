using System.Collections.Concurrent;
using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// A content folder cut into bundles, by the lists in its folder "catalog". The game reads its own this way, and a
/// content host the one that it serves; equal files give equal hashes, so only what differs is ever downloaded.
/// </summary>
public sealed class ContentBuild
{
    public const string VersionFile = "contentVersion.json";

    static readonly Version none = new(0, 0);

    readonly List<CatalogEntry> assets = new();
    readonly SortedSet<string> labels = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, SortedSet<string>> bundles = new(StringComparer.Ordinal);
    readonly HashSet<string> bundled = new(), bundledFolders = new();
    readonly ConcurrentDictionary<string, string> hashes = new();
    readonly ConcurrentDictionary<string, byte[]> packed = new();

    public ContentBuild(string folder)
    {
        Folder = folder;
        foreach (string list in ContentFiles.List(folder, "catalog/*.json"))
        {
            try
            {
                byte[] json = File.ReadAllBytes(Path.Combine(folder, list));
                JsonSerializer.Deserialize<List<CatalogEntry>>(json, CatalogDocument.Format)?.ForEach(Add);
            }
            catch (Exception error) when (error is JsonException or IOException)
            {
                EngineLog.Error($"The list {list} cannot be read: {error.Message}");
            }
        }
    }

    public string Folder { get; }

    public Version Version => field ??= VersionOf(Folder);

    /// <summary>The bundles as a content host serves them; the sizes are those of the packed archives.</summary>
    public IEnumerable<BundleInfo> Bundles => Describe(SizeOf).Bundles;

    internal IReadOnlyList<CatalogEntry> Assets => assets;
    internal IReadOnlyCollection<string> Labels => labels;
    internal IEnumerable<string> BundleNames => bundles.Keys;

    /// <summary>
    /// The version that the <see cref="VersionFile"/> of a content folder names; 0.0 without a readable one.
    /// </summary>
    public static Version VersionOf(string folder)
    {
        string file = Path.Combine(folder, VersionFile);
        try
        {
            if (!File.Exists(file)) return none;
            byte[] json = File.ReadAllBytes(file);
            return JsonSerializer.Deserialize<VersionDocument>(json, CatalogDocument.Format)!.Version;
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            EngineLog.Error($"The content's version cannot be read from {file}: {error.Message}");
            return none;
        }
    }

    /// <summary>The catalog as a content host serves it.</summary>
    public byte[] WriteCatalog() => Describe(SizeOf).Write();

    /// <summary>The short file beside the catalog, which tells a game whether there is something newer.</summary>
    public byte[] WriteStamp() => new CatalogStamp(Describe(static _ => 0).Hash(), Version).Write();

    /// <summary>Packs a bundle; null if this build has no such version of it.</summary>
    public byte[]? WriteBundle(string name, string hash) => HashOf(name) == hash ? Pack(name) : null;

    internal IEnumerable<string> FilesOf(string bundle) => bundles.GetValueOrDefault(bundle) ?? [];

    /// <summary>
    /// The file can change by download. Files without a label in the lists change only with the game, and so do folders
    /// that have no others.
    /// </summary>
    internal bool IsDownloadable(string path) => bundled.Contains(path)
        || (!File.Exists(Path.Combine(Folder, path)) && (bundledFolders.Contains(TopFolderOf(path))
            || !Directory.Exists(Path.Combine(Folder, TopFolderOf(path)))));

    internal string? HashOf(string bundle) => bundles.TryGetValue(bundle, out var files)
        ? hashes.GetOrAdd(bundle, _ => BundleFile.Hash(Folder, files)) : null;

    byte[] Pack(string bundle) => packed.GetOrAdd(bundle, _ => BundleFile.Pack(Folder, bundles[bundle]));

    static string TopFolderOf(string path) => path[..(path.IndexOf('/') + 1)];

    long SizeOf(string bundle) => Pack(bundle).Length;

    CatalogDocument Describe(Func<string, long> sizeOf) => new(Version, [.. assets], [.. labels],
        [.. bundles.Keys.Select(name => new BundleInfo(name, HashOf(name)!, sizeOf(name)))]);

    void Add(CatalogEntry entry)
    {
        labels.UnionWith(entry.Labels);
        if (entry.Files == null)
        {
            if (entry.Path != "") assets.Add(entry);
            return;
        }
        foreach (string path in ContentFiles.List(Folder, entry.Files))
        {
            assets.Add(entry with { Path = path, Files = null });
            if (entry.Labels is not [var bundle, ..]) continue;
            bundles.TryAdd(bundle, new SortedSet<string>(StringComparer.Ordinal));
            bundles[bundle].Add(path);
            bundled.Add(path);
            bundledFolders.Add(TopFolderOf(path));
        }
    }

    sealed record VersionDocument(Version Version);
}
