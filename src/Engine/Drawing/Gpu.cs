using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>The graphics card, if the program has one to draw with. Without it pictures are kept in memory.</summary>
public static class Gpu
{
    /// <summary>
    /// The memory for what the drawing library caches. Its default is 256 MB, which a software driver takes from the
    /// main memory. Our own sheets are not counted: we know when they are done with.
    /// </summary>
    const long MostCachedBytes = 24 << 20;

    static readonly List<(WeakReference<Sprite> Owner, Sheet Sheet)> lent = new();

    /// <summary>Set by the program before the first picture is drawn.</summary>
    public static GRContext? Context
    {
        get;
        set
        {
            field = value;
            value?.SetResourceCacheLimit(MostCachedBytes);
        }
    }

    internal static SKSurface CreateSurface(int width, int height, bool hasMipmaps)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888);
        var surface = Context == null ? null
            : SKSurface.Create(Context, budgeted: false, info, 0, GRSurfaceOrigin.TopLeft, null, hasMipmaps);
        // In memory the platform's own order of colours is several times as fast.
        return surface ?? SKSurface.Create(new SKImageInfo(width, height));
    }

    /// <summary>Copies a picture to the graphics card's memory; the given one is used up.</summary>
    internal static SKImage Upload(SKImage image)
    {
        // Making the mipmaps of scenery takes longer than a frame, and it is hardly ever drawn small.
        const int mostPixelsWithMipmaps = 750_000;
        var texture = OnCard(image, mipmapped: image.Width * image.Height <= mostPixelsWithMipmaps);
        if (texture != image) image.Dispose();
        return texture;
    }

    /// <summary>A copy on the card with mipmaps; the image itself if there is no card, or no need.</summary>
    internal static SKImage WithMipmaps(SKImage image) => OnCard(image, mipmapped: true);

    static SKImage OnCard(SKImage image, bool mipmapped) =>
        Context == null ? image : image.ToTextureImage(Context, mipmapped, budgeted: false) ?? image;

    /// <summary>Frees a sheet some time after its sprite was forgotten. The garbage collector mustn't: it works on a
    /// thread of its own, where the card can't be reached.</summary>
    internal static void FreeWith(Sprite owner, Sheet sheet)
    {
        if (Context == null) return;
        for (int i = lent.Count - 1; i >= 0; i--)
        {
            if (!lent[i].Sheet.IsGone && lent[i].Owner.TryGetTarget(out _)) continue;
            lent[i].Sheet.Free();
            lent.RemoveAt(i);
        }
        lent.Add((new WeakReference<Sprite>(owner), sheet));
    }
}
