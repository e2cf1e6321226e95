using System.Collections;

namespace Purlpaws.Engine;

/// <summary>What the load of a bundle gives.</summary>
public interface IBundleResource
{
    AssetBundle? Bundle { get; }
}

/// <summary>
/// The assets that bear one label, once their files are on this machine. An asset is asked for by its address or its
/// path. What bears no label is in the bundle <see cref="Builtin"/>, which came with the game.
/// </summary>
public sealed class AssetBundle(string name) : IBundleResource
{
    public const string Builtin = "builtin";

    public string Name => name;

    /// <summary>The addresses, in the catalogs' order.</summary>
    public IEnumerable<string> AssetNames => Contents.Select(static location => location.PrimaryKey);

    public bool IsUnloaded { get; private set; }

    AssetBundle IBundleResource.Bundle => this;

    IEnumerable<AssetLocation> Contents => Assets.Catalogs.SelectMany(catalog => catalog.Locate(name) ?? []);

    /// <summary>The bundle whose files lie in that folder; null if there is no such folder.</summary>
    public static AssetBundle? OpenAt(string name, string folder) => Directory.Exists(folder) ? new(name) : null;

    /// <summary>The asset from this bundle; null if it holds none of that name and type.</summary>
    public T? Load<T>(string asset) where T : class => Load(typeof(T), asset) as T;

    /// <summary>
    /// Loads an asset from this bundle in a later frame; null if it holds none of that name and type.
    /// </summary>
    public async Task<T?> LoadAsync<T>(string asset) where T : class => await LoadAsync(typeof(T), asset, default) as T;

    /// <param name="type">For an array or a list, all parts of the asset that are of its elements' type.</param>
    public object? Load(Type type, string asset)
    {
        if (Find(asset) is not { } location) return null;
        string path = Assets.IdOf(location);
        if (Assets.ElementTypeOf(type) is { } element) return Gather(type, element, Assets.FindParts(element, path));

        object? found = Assets.Find(type, path);
        return found is Sprite sprite && location.Atlas is { } tag ? SpriteAtlas.Bind(sprite, tag) : found;
    }

    /// <summary>
    /// From now on the bundle loads nothing. What was loaded from it is freed when nobody uses it any more.
    /// </summary>
    public void Unload() => IsUnloaded = true;

    public override string ToString() => name;

    internal async Task<object?> LoadAsync(Type type, string asset, CancellationToken token)
    {
        await Tasks.NextFrame(token);
        return Find(asset) is { } location && Assets.MakeInBackground(type, Assets.IdOf(location)) is { } making
            ? await making : Load(type, asset);
    }

    AssetLocation? Find(string asset)
    {
        if (IsUnloaded) return null;
        var candidates = name == Builtin ? Assets.Catalogs.SelectMany(static catalog => catalog.Locations) : Contents;
        return candidates.FirstOrDefault(location => location.PrimaryKey == asset || location.InternalId == asset)
            ?? (name == Builtin ? new AssetLocation(asset, asset) : null);
    }

    static IList? Gather(Type type, Type element, IReadOnlyList<object> parts)
    {
        if (parts.Count == 0) return null;
        var array = Array.CreateInstance(element, parts.Count);
        for (int i = 0; i < parts.Count; i++) array.SetValue(parts[i], i);
        return type.IsArray ? array : (IList?)Activator.CreateInstance(typeof(List<>).MakeGenericType(element), array);
    }
}
