using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>For drawables made of many pictures.</summary>
public sealed partial class Painter
{
    readonly SKPaint whole = new();
    float alphaOfParts;

    /// <summary>Paints a sprite somewhere in the drawable's own space.</summary>
    /// <param name="size">The rectangle it fills round (0, 0) of its place.</param>
    /// <param name="place">From there to the drawable, y upward as everywhere but on paper.</param>
    public void DrawPart(Sprite sprite, Vector2 size, in Matrix3x2 place, Color color)
    {
        float outside = pixelsPerOwnUnit;
        pixelsPerOwnUnit *= ScaleOf(place);
        Canvas.Save();
        Canvas.Concat(new SKMatrix(place.M11, -place.M21, place.M31, -place.M12, place.M22, -place.M32, 0, 0, 1));
        DrawSprite(sprite, new SKRect(-size.X / 2, -size.Y / 2, size.X / 2, size.Y / 2), color);
        Canvas.Restore();
        pixelsPerOwnUnit = outside;
    }

    /// <summary>Paints what follows as one picture, so that its parts don't show
    /// through each other while it fades.</summary>
    public void BeginWhole(Area bounds, float alpha)
    {
        whole.ColorF = new SKColorF(1, 1, 1, alpha * Alpha);
        alphaOfParts = Alpha;
        Alpha = 1;
        Canvas.SaveLayer(new SKRect(bounds.Left, -bounds.Top, bounds.Right, -bounds.Bottom), whole);
    }

    public void EndWhole()
    {
        Canvas.Restore();
        Alpha = alphaOfParts;
    }
}
