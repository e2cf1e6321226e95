using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// The game's content by path and type: <c>Assets.Get&lt;SoundClip&gt;("sounds/Match1")</c>. What is in use is loaded
/// once and shared. <c>Assets.Loads.cs</c> has loads by key, which are counted and given back.
/// </summary>
public static partial class Assets
{
    static readonly Dictionary<Type, AssetKind> kinds = new();
    static readonly Dictionary<(Type Type, string Path), WeakReference<object>> known = new();
    static readonly Dictionary<(Type Type, string Path), Func<object>> offered = new();

    static Assets() => Clear();

    /// <summary>Where the content lies. Sprites and figures have folders of their own in it.</summary>
    public static string Folder
    {
        get;
        set
        {
            field = value;
            ForgetCatalogs();
        }
    } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The asset; null, without a message, if there is none of that type.</summary>
    public static T? Get<T>(string path) where T : class
    {
        try
        {
            return Find(typeof(T), path) as T;
        }
        catch (Exception error)
        {
            return Refuse<T>(path, error);
        }
    }

    /// <summary>Loads an asset in a later frame; null, without a message, if there is none of that type.</summary>
    public static async Task<T?> GetAsync<T>(string path, CancellationToken token = default) where T : class
    {
        await Tasks.NextFrame(token);
        if (MakeInBackground(typeof(T), path) is not { } making) return Get<T>(path);
        await Tasks.Until(() => making.IsCompleted, token);
        return making.Exception is { } failure ? Refuse<T>(path, failure.GetBaseException()) : making.Result as T;
    }

    /// <summary>Adds an asset that code makes, anew for each load; its path is its address.</summary>
    /// <param name="make">Runs on another thread unless somebody wants the asset at once: it may read
    /// <see cref="ContentFiles"/>, and must touch nothing of the running game.</param>
    /// <param name="labels">The bundles that its data comes in. A load uses what is here, and doesn't wait for them.
    /// </param>
    public static void Offer<T>(string path, Func<T> make, params string[] labels) where T : class
    {
        offered[(typeof(T), path)] = make;
        List(new CatalogEntry { Path = path, Labels = labels });
    }

    /// <summary>Adds a type of asset.</summary>
    public static void Register<T>(Func<string, bool> exists, Func<string, T?> load) where T : class =>
        kinds[typeof(T)] = new AssetKind(exists, load);

    /// <summary>Forgets what no object, template or open handle uses any more.</summary>
    public static async Task FreeUnused()
    {
        Art.FreeUnused();
        SkeletonData.FreeUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        await Tasks.NextFrame();
        foreach (var (key, asset) in known)
            if (!asset.TryGetTarget(out _)) known.Remove(key);
    }

    internal static bool Exists(Type type, string path)
    {
        if (ElementTypeOf(type) is { } element)
            return Exists(element, path) || element == typeof(Sprite) && Exists(typeof(SpriteAtlas), path);
        if (offered.ContainsKey((type, path))) return true;
        if (kinds.TryGetValue(type, out var kind)) return kind.Exists(path);
        return type == typeof(object) && kinds.Values.Any(any => any.Exists(path));
    }

    /// <summary>The type of the elements, for an array or a list of assets; null for any other type.</summary>
    internal static Type? ElementTypeOf(Type type) => kinds.ContainsKey(type) ? null
        : type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;

    /// <summary>The sprites of an atlas; of any other asset, that one alone.</summary>
    internal static IReadOnlyList<object> FindParts(Type type, string path) =>
        type == typeof(Sprite) && Find(typeof(SpriteAtlas), path) is SpriteAtlas atlas ? atlas.Sprites
        : Find(type, path) is { } asset ? [asset] : [];

    /// <summary>Starts to make an asset on another thread; null unless it is one that code makes.</summary>
    internal static Task<object>? MakeInBackground(Type type, string path) =>
        offered.TryGetValue((type, path), out var make) ? Tasks.InBackground(make) : null;

    internal static object? Find(Type type, string path)
    {
        if (offered.TryGetValue((type, path), out var make)) return make();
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

    static T? Refuse<T>(string path, Exception error) where T : class
    {
        EngineLog.Error($"The {typeof(T).Name} '{path}' cannot be loaded: {error.Message}");
        return null;
    }

    static void RegisterOwnKinds()
    {
        Register(ContentFiles.Exists, ContentFiles.ReadText);
        Register(ContentFiles.Exists, path => File.ReadAllBytes(ContentFiles.Locate(path)));
        Register(path => ContentFiles.Exists(path + ".json"), path =>
            JsonDocument.Parse(ContentFiles.ReadText(path + ".json"), jsonAsWritten));
        Register(path => ContentFiles.Exists(path + ".ogg"), path =>
            SoundClip.Open(ContentFiles.Locate(path + ".ogg")));
        Register(path => IsIn(Art.Folder, path.Split('@')[0] + ".svg"), Art.Get);
        Register(path => SpriteAtlas.FilesOf(path).Count > 0, path => new SpriteAtlas(path));
        Register(path => IsIn(SkeletonData.Folder, path + ".json"), SkeletonData.Get);
        Register(Templates.Exists, path => new Template(path));
    }

    static readonly JsonDocumentOptions jsonAsWritten =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    static bool IsIn(string folder, string file) => File.Exists(ContentFiles.Newest(Path.Combine(folder, file)));

    internal static void Clear()
    {
        kinds.Clear();
        known.Clear();
        offered.Clear();
        requests.Clear();
        listedByCode.Clear();
        ForgetCatalogs();
        SpriteAtlas.Clear();
        (remoteCatalog, announced, RewriteId, EditRequest) = (null, null, null, null);
        (BundleProvider, BundledAssetProvider) = (new BundleProvider(), new BundledAssetProvider());
        RegisterOwnKinds();
    }
}
