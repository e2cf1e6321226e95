using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// At every new size or angle, each letter has to be cut anew. So while a text grows, shrinks or turns, a picture of it
/// is shown; at rest it is drawn sharp again.
/// </summary>
public sealed partial class Label
{
    // A picture stretched further than this looks soft.
    const float MostStretch = 1.5f;

    SKImage? picture;
    Color pictureColor;
    float pictureSharpness;
    SKMatrix lastSpace;

    protected override void OnDisable() => ForgetPicture();

    /// <summary>
    /// The text has been turned or scaled since it was last drawn. When it is first seen, it counts as resting.
    /// </summary>
    bool IsMoving(in SKMatrix space)
    {
        var last = lastSpace;
        lastSpace = space;
        bool isFirst = last.ScaleX == 0 && last.SkewX == 0;
        return !isFirst && (last.ScaleX != space.ScaleX || last.SkewX != space.SkewX
            || last.SkewY != space.SkewY || last.ScaleY != space.ScaleY);
    }

    void DrawPicture(Painter painter, in SKMatrix space, float alpha)
    {
        var area = LocalBounds;
        float needed = SharpnessIn(space);
        if (picture == null || pictureColor != Color.WithAlpha(1) || needed > pictureSharpness * MostStretch)
            TakePicture(area, Math.Max(needed, painter.PixelsPerUnit));

        fading.ColorF = Color.White.WithAlpha(alpha);
        var into =
            SKRect.Create(area.Left, -area.Top, picture.Width / pictureSharpness, picture.Height / pictureSharpness);
        painter.Canvas.DrawImage(picture, into, Painter.Smooth, fading);
    }

    [MemberNotNull(nameof(picture))]
    void TakePicture(Area area, float sharpness)
    {
        ForgetPicture();
        pictureColor = Color.WithAlpha(1);
        pictureSharpness = sharpness;
        using var surface = SKSurface.Create(new SKImageInfo(
            (int)MathF.Ceiling(area.Width * sharpness), (int)MathF.Ceiling(area.Height * sharpness)));
        surface.Canvas.Scale(sharpness);
        surface.Canvas.Translate(-area.Left, area.Top);
        DrawLayers(surface.Canvas, 1, sharpness);
        picture = surface.Snapshot();
    }

    static float SharpnessIn(in SKMatrix space) =>
        MathF.Sqrt(MathF.Abs(space.ScaleX * space.ScaleY - space.SkewX * space.SkewY));

    void ForgetPicture()
    {
        picture?.Dispose();
        picture = null;
    }
}
