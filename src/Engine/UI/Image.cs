using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>How an image that is partly filled is cut.</summary>
public enum FillShape { FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise }

/// <summary>A picture that fills its rectangle. It catches touches unless told otherwise.</summary>
public sealed class Image : Drawable, ILayoutSized
{
    Sprite? sprite;
    float fill = 1;

    public Image() => CatchesTouches = true;

    /// <summary>The picture; without one the rectangle is filled with the colour.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            bool resized = sprite?.Size != value?.Size;
            sprite = value;
            if (resized && IsAttached) Node.Rect?.RequestLayout();
        }
    }

    /// <summary>The frame that keeps its width while the middle is stretched; the sprite's own unless given.</summary>
    public Edges? Border { get; set; }

    /// <summary>Fits the sprite into the rectangle instead of stretching it.</summary>
    public bool KeepsShape { get; set; }

    /// <summary>The visible share, from 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set => fill = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
    }

    public FillShape FillShape { get; set; }

    public Vector2 PreferredSize => sprite?.Size ?? Vector2.Zero;

    public override Area LocalBounds => Node.Rect?.Local ?? Area.None;

    /// <summary>Gives the rectangle the sprite's own size.</summary>
    public void TakeSpriteSize()
    {
        if (sprite != null && Node.Rect is { } rect) rect.Size = sprite.Size;
    }

    internal Color StateTint { get; set; } = Color.White;

    protected internal override void Draw(Painter painter)
    {
        if (fill == 0) return;
        var area = KeepsShape && sprite != null ? Fitted(LocalBounds, sprite.Size) : LocalBounds;
        var into = new SKRect(area.Left, -area.Top, area.Right, -area.Bottom);
        var tint = Color * StateTint;
        if (fill == 1)
        {
            Paint(painter, into, tint);
            return;
        }

        painter.Canvas.Save();
        CutToFill(painter.Canvas, into);
        Paint(painter, into, tint);
        painter.Canvas.Restore();
    }

    void Paint(Painter painter, SKRect into, Color tint)
    {
        var frame = Border ?? sprite?.Border ?? Edges.None;
        if (sprite == null) painter.DrawRect(into, tint);
        else if (frame == Edges.None || KeepsShape) painter.DrawSprite(sprite, into, tint);
        else painter.DrawSliced(sprite, frame, into, tint);
    }

    void CutToFill(SKCanvas canvas, SKRect whole)
    {
        switch (FillShape)
        {
            case FillShape.FromLeft:
                canvas.ClipRect(whole with { Right = whole.Left + whole.Width * fill });
                break;
            case FillShape.FromRight:
                canvas.ClipRect(whole with { Left = whole.Right - whole.Width * fill });
                break;
            case FillShape.FromBottom:
                canvas.ClipRect(whole with { Top = whole.Bottom - whole.Height * fill });
                break;
            case FillShape.FromTop:
                canvas.ClipRect(whole with { Bottom = whole.Top + whole.Height * fill });
                break;
            default:
                canvas.ClipPath(Wedge(whole), SKClipOperation.Intersect, antialias: true);
                break;
        }
    }

    SKPath? wedge;
    (SKRect Whole, float Fill, FillShape Shape) wedgeIsFor;

    /// <summary>A slice of cake from twelve o'clock on, large enough to reach over the corners.</summary>
    SKPath Wedge(SKRect whole)
    {
        if (wedge != null && wedgeIsFor == (whole, fill, FillShape)) return wedge;
        wedgeIsFor = (whole, fill, FillShape);

        float reach = new Vector2(whole.Width, whole.Height).Length();
        float sweep = FillShape == FillShape.Clockwise ? 360 * fill : -360 * fill;
        using var outline = new SKPathBuilder();
        outline.MoveTo(whole.MidX, whole.MidY);
        var circle = new SKRect(whole.MidX - reach, whole.MidY - reach, whole.MidX + reach, whole.MidY + reach);
        outline.ArcTo(circle, -90, sweep, false);
        outline.Close();
        wedge?.Dispose();
        return wedge = outline.Detach();
    }

    static Area Fitted(Area into, Vector2 size)
    {
        if (size.X <= 0 || size.Y <= 0) return into;
        return Area.Around(into.Center, size * Math.Min(into.Width / size.X, into.Height / size.Y));
    }
}
