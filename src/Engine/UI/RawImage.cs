using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Shows a texture stretched over its rectangle: a photo, or what a camera has drawn.</summary>
public sealed class RawImage : Drawable
{
    public RawImage() => CatchesTouches = true;

    /// <summary>For a <see cref="RenderImage"/>, its sprite. Whoever made it disposes of it.</summary>
    public Sprite? Texture { get; set; }

    /// <summary>The part that is shown, in shares of the whole from the lower left corner.</summary>
    public Area Part { get; set; } = new(0, 0, 1, 1);

    public override Area LocalBounds => Node.Rect?.Local ?? Area.None;

    protected internal override void Draw(Painter painter)
    {
        if (Texture == null) return;
        var area = LocalBounds;
        var into = new SKRect(area.Left, -area.Top, area.Right, -area.Bottom);
        var whole = Texture.Part;
        var from = new SKRect(
            whole.Left + Part.Left * whole.Width, whole.Top + (1 - Part.Top) * whole.Height,
            whole.Left + Part.Right * whole.Width, whole.Top + (1 - Part.Bottom) * whole.Height);
        painter.DrawPixels(Texture, from, into, Color);
    }
}
