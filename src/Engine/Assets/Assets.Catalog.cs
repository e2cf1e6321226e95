namespace Purlpaws.Engine;

/// <summary>Loads by key. All content lies beside the game, so nothing is
/// ever fetched and nobody waits for it.</summary>
public static partial class Assets
{
    static readonly Dictionary<(Type, string), SharedAsset> held = new();
    static AssetCatalog? catalog;

    public static AssetCatalog Catalog => catalog ??= AssetCatalog.Read("MainCatalog", Path.Combine(Folder, "catalog"));

    /// <summary>Changes where a location leads to, before it is loaded.</summary>
    public static Func<AssetLocation, string>? RewriteId { get; set; }

    /// <summary>What lies behind an address, a GUID or a label and is of a type; any
    /// type for <see cref="object"/>.</summary>
    public static IReadOnlyList<AssetLocation> Locate(string key, Type type)
    {
        var listed = Catalog.Locate(key);
        if (listed.Count == 0) return Exists(type, key) ? [new AssetLocation(key, key)] : [];
        return listed.Where(location => Exists(type, IdOf(location))).ToList();
    }

    /// <summary>Starts to load the first asset of that type behind a key. Each load needs one release.</summary>
    public static AssetHandle<T> Load<T>(string key) where T : class => new(() => Hold(typeof(T), key));

    /// <summary>Gives one load of an asset back, for those who kept no handle.
    /// An asset that nobody holds is left alone.</summary>
    public static void Release(object asset)
    {
        foreach (var shared in held.Values)
        {
            if (!ReferenceEquals(shared.Asset, asset)) continue;
            shared.Handles[0].Release();
            return;
        }
    }

    internal static void Release(AssetHandle handle)
    {
        if (!handle.IsValid) return;
        handle.IsValid = false;
        if (handle.Shared is not { } shared) return;
        shared.Handles.Remove(handle);
        if (shared.Handles.Count > 0) return;
        foreach (var (key, asset) in held)
            if (asset == shared) held.Remove(key);
    }

    static SharedAsset Hold(Type type, string key)
    {
        var locations = Locate(key, type);
        if (locations.Count == 0) throw new FileNotFoundException($"There is no {type.Name} behind the key '{key}'");
        string id = IdOf(locations[0]);
        if (held.TryGetValue((type, id), out var shared)) return shared;
        var asset = Find(type, id) ?? throw new InvalidDataException($"The {type.Name} '{id}' cannot be loaded");
        return held[(type, id)] = new SharedAsset(asset);
    }

    static string IdOf(AssetLocation location) => RewriteId?.Invoke(location) ?? location.InternalId;

    static bool Exists(Type type, string path)
    {
        if (kinds.TryGetValue(type, out var kind)) return kind.Exists(path);
        return type == typeof(object) && kinds.Values.Any(any => any.Exists(path));
    }
}
