using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Pixels that sprites are cut from: one fixed picture, or one that can be drawn on again and again.</summary>
sealed class Sheet : IDisposable
{
    readonly SKSurface? surface;
    SKImage? image;

    public Sheet(SKImage image) => this.image = image;

    public Sheet(int width, int height)
    {
        surface = Gpu.CreateSurface(width, height);
        surface.Canvas.Clear();
    }

    /// <summary>Grows whenever the pixels change.</summary>
    public int Version { get; private set; }

    public SKImage Image => image ??= surface!.Snapshot();

    /// <summary>The canvas to change the pixels with. The last image is let go first, or the surface would copy itself.</summary>
    public SKCanvas Open()
    {
        Version++;
        image?.Dispose();
        image = null;
        return surface!.Canvas;
    }

    public void Dispose()
    {
        image?.Dispose();
        image = null;
        surface?.Dispose();
    }
}
