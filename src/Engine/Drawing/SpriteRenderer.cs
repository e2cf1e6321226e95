using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A sprite in the world, at its own size.</summary>
public sealed class SpriteRenderer : Drawable
{
    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    public override Area LocalBounds
    {
        get
        {
            if (Sprite == null) return Area.None;
            var area = Sprite.Bounds;
            return new Area(FlipX ? -area.Right : area.Left, FlipY ? -area.Top : area.Bottom, area.Width, area.Height);
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite == null) return;
        var area = Sprite.Bounds;
        if (FlipX || FlipY) painter.Canvas.Scale(FlipX ? -1 : 1, FlipY ? -1 : 1);
        painter.DrawSprite(Sprite, new SKRect(area.Left, -area.Top, area.Right, -area.Bottom), Color);
    }
}
