using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// The game's content by path and type: <c>Assets.Get&lt;SoundClip&gt;("sounds/Match1")</c>. What is in use is loaded
/// once and shared. <c>Assets.Catalog.cs</c> has loads by key that are counted and given back.
/// </summary>
public static partial class Assets
{
    static readonly Dictionary<Type, AssetKind> kinds = new();
    static readonly Dictionary<(Type, string), WeakReference<object>> known = new();

    static Assets() => Clear();

    /// <summary>Where the content lies. Sprites and figures have folders of their own in it.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The asset; null, without a message, if there is none of that type.</summary>
    public static T? Get<T>(string path) where T : class
    {
        try
        {
            return Find(typeof(T), path) as T;
        }
        catch (Exception error)
        {
            EngineLog.Error($"The {typeof(T).Name} '{path}' cannot be loaded: {error.Message}");
            return null;
        }
    }

    /// <summary>The same, in a later frame.</summary>
    public static async Task<T?> GetAsync<T>(string path, CancellationToken token = default) where T : class
    {
        await Tasks.NextFrame(token);
        return Get<T>(path);
    }

    /// <summary>Adds a type of asset.</summary>
    public static void Register<T>(Func<string, bool> exists, Func<string, T?> load) where T : class =>
        kinds[typeof(T)] = new AssetKind(exists, load);

    /// <summary>Forgets what no object, template or open handle uses any more.</summary>
    public static async Task FreeUnused()
    {
        Art.FreeUnused();
        SkeletonData.FreeUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        await Tasks.NextFrame();
        foreach (var (key, asset) in known)
            if (!asset.TryGetTarget(out _)) known.Remove(key);
    }

    static object? Find(Type type, string path)
    {
        if (known.TryGetValue((type, path), out var reference) && reference.TryGetTarget(out var asset)) return asset;
        if (!kinds.TryGetValue(type, out var kind))
        {
            EngineLog.Error($"No assets are of type {type.Name}");
            return null;
        }
        asset = kind.Exists(path) ? kind.Load(path) : null;
        if (asset != null) known[(type, path)] = new WeakReference<object>(asset);
        return asset;
    }

    static void RegisterOwnKinds()
    {
        Register(path => File.Exists(InContent(path)), path => File.ReadAllText(InContent(path)));
        Register(path => File.Exists(InContent(path)), path => File.ReadAllBytes(InContent(path)));
        Register(path => File.Exists(InContent(path + ".json")), path =>
            JsonDocument.Parse(File.ReadAllBytes(InContent(path + ".json")), jsonAsWritten));
        Register(path => File.Exists(InContent(path + ".ogg")), path => SoundClip.Open(InContent(path + ".ogg")));
        Register(path => File.Exists(Path.Combine(Art.Folder, path.Split('@')[0] + ".svg")), Art.Get);
        Register(path => File.Exists(Path.Combine(SkeletonData.Folder, path + ".json")), SkeletonData.Get);
        Register(Templates.Exists, path => new Template(path));
    }

    static readonly JsonDocumentOptions jsonAsWritten =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    static string InContent(string path) => Path.Combine(Folder, path);

    internal static void Clear()
    {
        kinds.Clear();
        known.Clear();
        held.Clear();
        catalog = null;
        RewriteId = null;
        RegisterOwnKinds();
    }
}
