using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Vector art as sprites, one for each name. A sprite knows its size at once; its pixels are made when it is first
/// drawn, as sharp as the window needs them, and made anew when the window outgrows them.
/// </summary>
public static class Art
{
    // Widths of the play area in pixels that art is made for.
    static readonly float[] widths = [720, 1080, 1536, 2160, 3072, 4320];

    static string folder = Path.Combine(AppContext.BaseDirectory, "content", "art");
    static readonly Shelf<ArtSprite> sprites = new(static name => new ArtSprite(ArtFile.Open(folder, name)));

    /// <summary>All sprites that are kept in memory.</summary>
    public static IEnumerable<Sprite> Loaded => sprites.Kept;

    /// <summary>The folder of the art. Setting it forgets all sprites.</summary>
    public static string Folder
    {
        get => folder;
        set
        {
            folder = value;
            Forget();
        }
    }

    /// <summary>The folder where finished pixels are kept for the next start; null keeps none.</summary>
    public static string? CacheFolder { get; set; }

    /// <summary>Makes pixels on other threads where it can. Off, <see cref="Preload"/> ends at once and art is made
    /// when it is first drawn, so that a stepped game never waits for a thread.</summary>
    public static bool UsesThreads { get; set; }

    /// <summary>
    /// Something hides all that is new on the screen. Meanwhile no frame waits for art, and what isn't there yet is
    /// left out of the picture: uncover the screen only when no art <see cref="IsAwaited"/> any more.
    /// </summary>
    public static bool IsHidden { get; set; }

    /// <summary>Another thread is making pixels without which the screen would not be whole.</summary>
    public static bool IsAwaited => UsesThreads
        && sprites.Kept.Any(static sprite => sprite is { IsBeingMade: true, MayComeLate: false });

    /// <summary>Another thread is making pixels that have been asked for.</summary>
    public static bool IsBeingMade => sprites.Kept.Any(static sprite => sprite.IsBeingMade);

    /// <summary>Art by its path without the ending, such as "board/flower@blue" for a coloured piece in blue.
    /// What is missing or broken is logged once and replaced by a visible stand-in.</summary>
    public static Sprite Get(string name)
    {
        var sprite = sprites.Get(name);
        if (sprite.IsStandIn) MissingContent.Tell("art", name);
        return sprite;
    }

    /// <summary>
    /// Art that the game puts together itself, kept by its name like any other. It is slow to draw, so no frame waits
    /// for it: it is left out of the picture until another thread has made its pixels.
    /// </summary>
    /// <param name="svg">Is asked when the pixels are first needed, on any thread.</param>
    public static Sprite Compose(string name, Vector2 size, Vector2 pivot, Func<string> svg) =>
        sprites.Get(name, _ => new ArtSprite(ArtFile.Composed(name, size, svg)) { Pivot = pivot, MayComeLate = true });

    /// <summary>Makes that art about so sharp, on other threads. Without threads it makes nothing.</summary>
    public static Task Sharpen(IEnumerable<Sprite> art, float pixelsPerUnit) =>
        Task.WhenAll([.. art.OfType<ArtSprite>().Select(sprite => sprite.Ask(StepNear(pixelsPerUnit)))]);

    /// <summary>
    /// Draws that art sharply enough before the call returns: for a picture that is taken once and kept.
    /// </summary>
    public static void SharpenNow(IEnumerable<Sprite> art, float pixelsPerUnit)
    {
        var wanted = art.OfType<ArtSprite>().ToArray();
        Sharpen(wanted, pixelsPerUnit).Forget();
        foreach (var sprite in wanted) sprite.Finish();
    }

    /// <summary>
    /// Draws art that may be needed later into the <see cref="CacheFolder"/>, on one other thread and without keeping
    /// it in memory.
    /// </summary>
    public static Task DrawAhead(IEnumerable<Sprite> art, float pixelsPerUnit)
    {
        if (!UsesThreads || CacheFolder == null) return Task.CompletedTask;
        return Task.WhenAll([.. art.OfType<ArtSprite>().Select(sprite => sprite.DrawAhead(StepNear(pixelsPerUnit)))]);
    }

    /// <summary>Draws the pixels of that art before it is needed.</summary>
    public static Task Preload(IEnumerable<string> names)
    {
        var wanted = names.Select(sprites.Get).ToArray();
        return UsesThreads
            ? Task.WhenAll(wanted.Select(static sprite => sprite.MakeInBackground())) : Task.CompletedTask;
    }

    /// <summary>Makes, on other threads, all art that objects have asked for but nobody has seen yet.</summary>
    internal static void PreloadUnseen()
    {
        foreach (var sprite in sprites.Kept)
            if (!sprite.HasPixels && !sprite.MayComeLate) sprite.MakeInBackground();
    }

    /// <summary>
    /// Forgets large pictures that nobody uses any more. Small ones stay as long as there are few sheets of them.
    /// </summary>
    internal static void FreeUnused() => sprites.LetGo(static sprite => sprite.HasOwnSheet || Atlas.IsCrowded);

    /// <summary>Moves small pictures closer together if others beside them are gone: something for the moments when
    /// nobody sees a late frame.</summary>
    public static void Tidy() => Atlas.Tidy();

    /// <summary>How many pixels of art a unit needs in this window.</summary>
    internal static float Sharpness => StepFor(Screen.PixelsPerUnit);

    /// <summary>The lowest fixed step that is at least as sharp; the highest if none is.</summary>
    internal static float StepFor(float pixelsPerUnit)
    {
        foreach (float width in widths)
            if (width >= pixelsPerUnit * Screen.Width * 0.999f) return width / Screen.Width;
        return widths[^1] / Screen.Width;
    }

    /// <summary>A tenth too few pixels is not seen, and the next step may be twice the work.</summary>
    static float StepNear(float pixelsPerUnit) => StepFor(pixelsPerUnit * 0.9f);

    /// <summary>Forgets how art is to be made, but keeps what has been.</summary>
    internal static void Clear() => (UsesThreads, IsHidden, CacheFolder) = (false, false, null);

    static void Forget()
    {
        sprites.Clear();
        ArtFile.ForgetPalettes();
    }
}
