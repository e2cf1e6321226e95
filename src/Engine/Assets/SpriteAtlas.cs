using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// The sprites of one folder of art, whose pixels are made together; the folder is its tag. A sprite that a catalog
/// lists with that tag stays empty until the program has answered <see cref="Requested"/> with the atlas.
/// </summary>
public sealed class SpriteAtlas
{
    static readonly Dictionary<string, SpriteAtlas> registered = new();

    /// <summary>The sprites that wait for an atlas, by its tag.</summary>
    static readonly Dictionary<string, List<LateSprite>> waiting = new();

    internal SpriteAtlas(string tag)
    {
        Tag = tag;
        string[] names = [.. FilesOf(tag).Select(static file => file["art/".Length..^".svg".Length])];
        Sprites = [.. names.Select(Art.Get)];
        Art.Preload(names).Forget();
    }

    /// <summary>A sprite misses the atlas with that tag. The answer may be null.</summary>
    public static event Action<string, Action<SpriteAtlas?>>? Requested;

    /// <summary>Raised when an atlas has loaded: its sprites are drawn from now on.</summary>
    public static event Action<SpriteAtlas>? Registered;

    public string Tag { get; }

    /// <summary>The tag, as one word.</summary>
    public string Name => Tag.Replace('/', '_');

    public IReadOnlyList<Sprite> Sprites { get; }

    internal static List<string> FilesOf(string tag) => ContentFiles.List($"art/{tag}/*.svg");

    /// <summary>
    /// The sprite itself if its atlas is there; else one that shows it as soon as the atlas has come.
    /// </summary>
    internal static Sprite Bind(Sprite sprite, string tag)
    {
        if (registered.ContainsKey(tag)) return sprite;
        var late = new LateSprite(sprite);
        if (waiting.TryGetValue(tag, out var others))
        {
            others.Add(late);
        }
        else if (Requested is { } ask)
        {
            waiting[tag] = [late];
            ask(tag, atlas => Register(tag, atlas));
        }
        return late;
    }

    /// <summary>Forgets a released atlas, so that the next of its sprites asks for it again.</summary>
    internal static void Unregister(object asset)
    {
        foreach (var (tag, atlas) in registered)
            if (atlas == asset) registered.Remove(tag);
    }

    internal static void Clear()
    {
        registered.Clear();
        waiting.Clear();
        (Requested, Registered) = (null, null);
    }

    static void Register(string tag, SpriteAtlas? atlas)
    {
        if (!waiting.Remove(tag, out var sprites) || atlas == null) return;
        registered[tag] = atlas;
        foreach (var sprite in sprites) sprite.IsBound = true;
        Registered?.Invoke(atlas);
    }

    sealed class LateSprite : Sprite
    {
        static readonly Sprite nothing = new("nothing", SKImage.FromPixelCopy(new SKImageInfo(1, 1), new byte[4]));

        readonly Sprite source;

        public LateSprite(Sprite source) : base(source.Name, source.Size) =>
            (this.source, Border) = (source, source.Border);

        public bool IsBound { get; set; }

        internal override void Sharpen(float stretch)
        {
            if (IsBound) source.Sharpen(stretch);
        }

        private protected override void Refresh() => ShowPixelsOf(IsBound ? source : nothing);
    }
}
