using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Shows a texture stretched over its rectangle: a photo, or what a camera has drawn.</summary>
public class RawImage : Drawable
{
    public RawImage() => CatchesTouches = true;

    /// <summary>
    /// The picture to show; for a <see cref="RenderImage"/>, its sprite. Whoever made it disposes of it.
    /// </summary>
    public Sprite? Texture { get; set; }

    /// <summary>The part that is shown, in shares of the whole from the lower left corner.</summary>
    public Area Part { get; set; } = new(0, 0, 1, 1);

    public override Area LocalBounds => Node.Rect?.Local ?? Area.None;

    /// <summary>The element's rectangle in the painter's coordinates, where y points down.</summary>
    protected SKRect Into => new(LocalBounds.Left, -LocalBounds.Top, LocalBounds.Right, -LocalBounds.Bottom);

    protected internal override void Draw(Painter painter)
    {
        if (Texture != null) painter.DrawPixels(Texture, PixelsOf(Texture, Part), Into, Color);
    }

    /// <summary>The pixels of the texture's image that a part covers, given as <see cref="Part"/> is.</summary>
    protected static SKRect PixelsOf(Sprite texture, Area part)
    {
        var whole = texture.Part;
        return new SKRect(
            whole.Left + part.Left * whole.Width, whole.Top + (1 - part.Top) * whole.Height,
            whole.Left + part.Right * whole.Width, whole.Top + (1 - part.Bottom) * whole.Height);
    }
}
