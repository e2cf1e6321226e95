using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A sprite in the world, at its own size.</summary>
public sealed class SpriteRenderer : Drawable
{
    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    public override Area LocalBounds =>
        Sprite == null ? Area.None : new Area(-Sprite.Pivot.X * Sprite.Size.X, -Sprite.Pivot.Y * Sprite.Size.Y, Sprite.Size.X, Sprite.Size.Y);

    protected internal override void Draw(Painter painter)
    {
        if (Sprite == null) return;
        var area = LocalBounds;
        painter.DrawSprite(Sprite, new SKRect(area.Left, -area.Top, area.Right, -area.Bottom), Color);
    }
}
