using System.Collections.Concurrent;
using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// A content folder cut into bundles, by the lists in its folder "catalog". The game reads its own this way, and a
/// content host the one that it serves; equal files give equal hashes, so only what differs is ever downloaded.
/// </summary>
public sealed class ContentBuild
{
    readonly List<CatalogEntry> assets = new();
    readonly SortedSet<string> labels = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, SortedSet<string>> bundles = new(StringComparer.Ordinal);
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

    /// <summary>Changes with any list and any file of a bundle.</summary>
    public string CatalogHash => Describe(static _ => 0).Hash();

    internal IReadOnlyList<CatalogEntry> Assets => assets;
    internal IReadOnlyCollection<string> Labels => labels;
    internal IEnumerable<string> BundleNames => bundles.Keys;

    /// <summary>The catalog as a content host serves it.</summary>
    public byte[] WriteCatalog() => Describe(name => Pack(name).Length).Write();

    /// <summary>Null if this build has no such version of that bundle.</summary>
    public byte[]? WriteBundle(string name, string hash) => HashOf(name) == hash ? Pack(name) : null;

    internal IEnumerable<string> FilesOf(string bundle) => bundles.GetValueOrDefault(bundle) ?? [];

    internal string? HashOf(string bundle) => bundles.TryGetValue(bundle, out var files)
        ? hashes.GetOrAdd(bundle, _ => BundleFile.Hash(Folder, files)) : null;

    byte[] Pack(string bundle) => packed.GetOrAdd(bundle, _ => BundleFile.Pack(Folder, bundles[bundle]));

    CatalogDocument Describe(Func<string, long> sizeOf) => new([.. assets], [.. labels],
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
        }
    }
}
