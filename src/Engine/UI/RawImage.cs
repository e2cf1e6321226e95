using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Pixels that fill its rectangle: a photo, or what a camera has drawn. Whoever hands them in owns them.</summary>
public sealed class RawImage : Drawable
{
    public RawImage() => CatchesTouches = true;

    public SKImage? Pixels { get; set; }

    /// <summary>The part that is shown, in shares of the whole from the lower left corner.</summary>
    public Area Part { get; set; } = new(0, 0, 1, 1);

    public override Area LocalBounds => Node.Rect?.Local ?? Area.None;

    protected internal override void Draw(Painter painter)
    {
        if (Pixels == null) return;
        var area = LocalBounds;
        var from = new SKRect(
            Part.Left * Pixels.Width, (1 - Part.Top) * Pixels.Height, Part.Right * Pixels.Width, (1 - Part.Bottom) * Pixels.Height);
        painter.DrawPixels(Pixels, from, new SKRect(area.Left, -area.Top, area.Right, -area.Bottom), Color);
    }
}
