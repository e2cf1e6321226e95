using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>The graphics card, if the program has one to draw with. Without it pictures are kept in memory.</summary>
public static class Gpu
{
    /// <summary>Set by the program before the first picture is drawn.</summary>
    public static GRContext? Context { get; set; }

    internal static SKSurface CreateSurface(int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888);
        var surface = Context == null ? null
            : SKSurface.Create(Context, true, info, 0, GRSurfaceOrigin.TopLeft, null, shouldCreateWithMips: true);
        // In memory the platform's own order of colours is several times as fast.
        return surface ?? SKSurface.Create(new SKImageInfo(width, height));
    }

    /// <summary>The same picture where the card can reach it; the given one is used up.</summary>
    internal static SKImage Upload(SKImage image)
    {
        if (Context == null || image.ToTextureImage(Context, mipmapped: true) is not { } texture) return image;
        image.Dispose();
        return texture;
    }
}
