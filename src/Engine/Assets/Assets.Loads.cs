namespace Purlpaws.Engine;

/// <summary>Loads by key. They are counted: each needs one release, and the asset goes with the last.</summary>
public static partial class Assets
{
    static readonly List<AssetRequest> requests = new();

    public static AssetProvider BundleProvider { get; set; } = new BundleProvider();

    public static AssetProvider BundledAssetProvider { get; set; } = new BundledAssetProvider();

    /// <summary>
    /// The keys of the assets that somebody holds or waits for, each as often as it has not been given back.
    /// </summary>
    public static IEnumerable<string> Held => requests.Where(static request => !request.Location.IsBundle)
        .SelectMany(static request => Enumerable.Repeat(request.Location.PrimaryKey, request.Holders));

    /// <summary>
    /// The assets of a type behind an address, a GUID or a label, from the first catalog that knows it; of any type for
    /// <see cref="object"/>. An asset that no catalog lists has its path as its address.
    /// </summary>
    public static IReadOnlyList<AssetLocation> Locate(string key, Type type)
    {
        foreach (var catalog in Catalogs)
            if (catalog.Locate(key, type) is { Count: > 0 } listed) return listed;
        return Exists(type, key) ? [Current.Catalog.Unlisted(key)] : [];
    }

    /// <summary>
    /// Starts to load the first asset of that type behind a key, with its bundles if they are missing.
    /// </summary>
    public static AssetHandle<T> Load<T>(string key) where T : class
    {
        if (Locate(key, typeof(T)) is [var location, ..]) return Load<T>(location);
        return Run(_ => Task.FromException<T>(
            new FileNotFoundException($"There is no {typeof(T).Name} behind the key '{key}'")));
    }

    public static AssetHandle<T> Load<T>(AssetLocation location) where T : class
    {
        var provider = location.IsBundle ? BundleProvider : BundledAssetProvider;
        var type = typeof(T) == typeof(object) ? provider.DefaultType(location) : typeof(T);
        // A failed load is not shared: whoever comes later tries anew.
        var shared = requests.Find(request => request.Type == type && request.Status != AssetStatus.Failed
            && request.Location.InternalId == location.InternalId
            && request.Location.PrimaryKey == location.PrimaryKey);
        if (shared != null) return new AssetHandle<T>(shared);

        var fresh = new AssetRequest(location, type, provider);
        requests.Add(fresh);
        var handle = new AssetHandle<T>(fresh);
        fresh.Start().Forget();
        return handle;
    }

    /// <summary>
    /// Releases one load of an asset, for callers who kept no handle. An asset that nobody holds is ignored.
    /// </summary>
    public static void Release(object asset) =>
        requests.Find(request => ReferenceEquals(request.Result, asset))?.GiveBack();

    internal static void Forget(AssetRequest request) => requests.Remove(request);
}
