namespace Purlpaws.Engine;

/// <summary>Finds assets by key: an address, a GUID or a label that several share.</summary>
public sealed class AssetCatalog
{
    /// <summary>Stands for the content host's folder of bundles; <see cref="Assets.RewriteId"/> fills it in.</summary>
    public const string RemoteLoadPath = "*REMOTE_LOAD_PATH*";

    readonly Dictionary<string, List<AssetLocation>> byKey = new();
    readonly List<AssetLocation> locations = new();
    readonly Dictionary<string, AssetLocation> bundles;

    AssetCatalog(string id, IEnumerable<CatalogEntry> assets, IEnumerable<string> labels,
        Dictionary<string, AssetLocation> bundles)
    {
        (Id, this.bundles) = (id, bundles);
        foreach (string label in labels) byKey.TryAdd(label, new List<AssetLocation>());
        foreach (var asset in assets) Add(asset);
    }

    public string Id { get; }

    public IReadOnlyCollection<string> Keys => byKey.Keys;

    internal IReadOnlyList<AssetLocation> Locations => locations;

    /// <summary>The bundles that differ from those that came with the game.</summary>
    internal IEnumerable<BundleInfo> RemoteBundles =>
        bundles.Values.Select(static bundle => bundle.Remote).OfType<BundleInfo>();

    /// <summary>Everything behind a key; null if it is unknown.</summary>
    public IReadOnlyList<AssetLocation>? Locate(string key) => byKey.GetValueOrDefault(key);

    /// <summary>
    /// The assets of one type behind a key, of any type for <see cref="object"/>; null if the key is unknown, or if
    /// none has that type.
    /// </summary>
    public IReadOnlyList<AssetLocation>? Locate(string key, Type type)
    {
        var all = Locate(key);
        return all == null || type == typeof(object) ? all : Fitting(all, type);
    }

    /// <param name="newer">The content host's catalog; null for the content as it came with the game.</param>
    internal static AssetCatalog Of(string id, ContentBuild shipped, CatalogDocument? newer)
    {
        var bundles = newer == null ? shipped.BundleNames.Select(AtHome)
            : newer.Bundles.Select(bundle => IsShipped(bundle) ? AtHome(bundle.Name) : OnHost(bundle));
        var byName = bundles.ToDictionary(static bundle => bundle.PrimaryKey);
        byName[AssetBundle.Builtin] = AtHome(AssetBundle.Builtin);
        return new AssetCatalog(id, newer?.Assets ?? shipped.Assets, newer?.Labels ?? shipped.Labels, byName);

        bool IsShipped(BundleInfo bundle) => shipped.HashOf(bundle.Name) == bundle.Hash;

        AssetLocation AtHome(string name) => new(name, shipped.Folder);

        AssetLocation OnHost(BundleInfo bundle) =>
            new(bundle.Name, $"{RemoteLoadPath}/{bundle.Hash}/{bundle.Name}.bundle")
            {
                Remote = bundle,
                Version = newer.Version,
                AtHand = AtHome(bundle.Name),
            };
    }

    /// <summary>A catalog of further assets that need this one's bundles.</summary>
    internal AssetCatalog Beside(string id, IEnumerable<CatalogEntry> assets) => new(id, assets, [], bundles);

    /// <summary>The location of an asset that no catalog lists.</summary>
    internal AssetLocation Unlisted(string path) => new(path, path) { Dependencies = [bundles[AssetBundle.Builtin]] };

    internal void Add(CatalogEntry entry)
    {
        var needed = entry.Labels.Distinct().Select(bundles.GetValueOrDefault).OfType<AssetLocation>().ToList();
        if (needed.Count == 0) needed.Add(bundles[AssetBundle.Builtin]);
        var location = new AssetLocation(entry.Address ?? entry.Path, entry.Path)
        {
            Dependencies = needed,
            Atlas = entry.Atlas,
        };
        locations.Add(location);
        string?[] keys = [location.PrimaryKey, entry.Guid, .. entry.Labels];
        foreach (string key in keys.OfType<string>().Distinct())
        {
            byKey.TryAdd(key, new List<AssetLocation>());
            byKey[key].Add(location);
        }
    }

    // A method of its own: a lambda's captures are allocated as its method begins, and Locate is called in every frame.
    static List<AssetLocation>? Fitting(IReadOnlyList<AssetLocation> all, Type type)
    {
        // An asset that is still to be downloaded has no known type yet.
        var fitting = all.Where(location => Assets.Exists(type, Assets.IdOf(location))
            || (location.Dependencies.Any(static bundle => bundle.BytesToFetch > 0)
                && !Assets.Exists(typeof(object), Assets.IdOf(location)))).ToList();
        return fitting.Count > 0 ? fitting : null;
    }
}
