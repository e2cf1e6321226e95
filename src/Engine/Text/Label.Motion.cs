using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// At every new size or angle, each letter has to be cut anew. So while a text grows, shrinks or turns, a picture
/// of it is shown; at rest it is drawn sharp again.
/// </summary>
public sealed partial class Label
{
    // A picture stretched further than this looks soft.
    const float MostStretch = 1.5f;

    SKImage? picture;
    Color pictureColor;
    float pictureSharpness;
    SKMatrix lastSpace;

    /// <summary>Has the text been turned or scaled since the last picture? The first sight counts as rest.</summary>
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
        var into = new SKRect(area.Left, -area.Top, area.Right, -area.Bottom);
        float needed = MathF.Sqrt(MathF.Abs(space.ScaleX * space.ScaleY - space.SkewX * space.SkewY));
        if (picture == null || pictureColor != Color.WithAlpha(1) || needed > pictureSharpness * MostStretch)
            TakePicture(into, Math.Max(needed, painter.PixelsPerUnit));

        fading.ColorF = Color.White.WithAlpha(alpha);
        painter.Canvas.DrawImage(picture, into, Painter.Smooth, fading);
    }

    void TakePicture(SKRect area, float sharpness)
    {
        ForgetPicture();
        pictureColor = Color.WithAlpha(1);
        pictureSharpness = sharpness;
        int width = (int)MathF.Ceiling(area.Width * sharpness), height = (int)MathF.Ceiling(area.Height * sharpness);
        using var surface = Gpu.CreateSurface(width, height);
        surface.Canvas.Scale(width / area.Width, height / area.Height);
        surface.Canvas.Translate(-area.Left, -area.Top);
        DrawLayers(surface.Canvas, 1);
        picture = surface.Snapshot();
    }

    void ForgetPicture()
    {
        picture?.Dispose();
        picture = null;
    }
}
