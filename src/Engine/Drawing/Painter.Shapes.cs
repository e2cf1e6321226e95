using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Painter
{
    // Pixels enlarged further than this look soft. Pulses and bounces stay below it.
    const float MostStretch = 1.25f;

    /// <summary>
    /// How many pixels a picture grows by at each side. Where two join in the middle of a pixel, rounding could
    /// otherwise leave that to neither of them.
    /// </summary>
    const float Hair = 0.01f;

    /// <summary>
    /// For a picture that is taken once and kept: it waits even for art that a frame would leave out until it has
    /// loaded.
    /// </summary>
    internal bool WaitsForAllArt { get; init; }

    /// <summary>Paints a sprite into a rectangle of the current space.</summary>
    public void DrawSprite(Sprite sprite, SKRect into, Color color)
    {
        if (IsLate(sprite) || !Use(color)) return;
        float stretch = into.Width * pixelsPerOwnUnit / sprite.Part.Width;
        if (stretch > MostStretch) sprite.Sharpen(stretch);

        if (material is { IsPicture: true })
        {
            material.SharpenTextures(into.Width * pixelsPerOwnUnit, MostStretch);
            DrawShaded(sprite, into);
        }
        else DrawImage(sprite, sprite.PartFor(stretch), into);
    }

    /// <summary>Paints a sprite whose frame keeps its width, given in units, while the middle is stretched.</summary>
    public void DrawSliced(Sprite sprite, Edges border, SKRect into, Color color)
    {
        if (IsLate(sprite) || !Use(color, hasNeighbours: true)) return;
        var image = sprite.Image;
        var part = sprite.Part;
        float pixelsX = part.Width / sprite.Size.X, pixelsY = part.Height / sprite.Size.Y;
        // A rectangle smaller than its frame squeezes the frame.
        float squeezeX = Math.Min(1, into.Width / Math.Max(border.Across, 1)),
            squeezeY = Math.Min(1, into.Height / Math.Max(border.Down, 1));

        ReadOnlySpan<float> fromX =
            [part.Left, part.Left + border.Left * pixelsX, part.Right - border.Right * pixelsX, part.Right];
        ReadOnlySpan<float> fromY =
            [part.Top, part.Top + border.Top * pixelsY, part.Bottom - border.Bottom * pixelsY, part.Bottom];
        ReadOnlySpan<float> toX =
            [into.Left, into.Left + border.Left * squeezeX, into.Right - border.Right * squeezeX, into.Right];
        ReadOnlySpan<float> toY =
            [into.Top, into.Top + border.Top * squeezeY, into.Bottom - border.Bottom * squeezeY, into.Bottom];

        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var from = new SKRect(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]);
                var to = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                if (from.Width > 0 && from.Height > 0 && to.Width > 0 && to.Height > 0)
                    Canvas.DrawImage(image, from, to, Smooth, paint);
            }
        }
    }

    /// <summary>Paints a part of a sprite, given in the pixels of its image.</summary>
    public void DrawPixels(Sprite sprite, SKRect from, SKRect into, Color color)
    {
        if (Use(color)) DrawImage(sprite, from, into);
    }

    public void DrawRect(SKRect into, Color color)
    {
        if (!Use(color with { R = 1, G = 1, B = 1 })) return;
        paint.ColorF = color.WithAlpha(color.A * Alpha);
        Canvas.DrawRect(into, paint);
        usedAlpha = -1;
    }

    /// <summary>Paints triangles cut from a sprite.</summary>
    /// <param name="corners">Where they stand in the current space.</param>
    /// <param name="from">The same corners on the sprite: (0, 0) is its upper left, (1, 1) its lower right.</param>
    /// <param name="tints">A colour for each corner, or none.</param>
    /// <param name="triangles">Three corners each; repeated ones draw nothing, so
    /// that a longer array can be reused.</param>
    public void DrawMesh(Sprite sprite, SKPoint[] corners, SKPoint[] from, SKColor[]? tints, ushort[] triangles,
        Color color)
    {
        if (IsLate(sprite) || !Use(color)) return;
        using var shader = material is { IsPicture: true } ? material.ShaderFor(sprite, SKMatrix.Identity) : null;
        paint.Shader = shader ?? sprite.Shader;
        Canvas.DrawVertices(SKVertexMode.Triangles, corners, from, tints, SKBlendMode.Modulate, triangles, paint);
        paint.Shader = null;
    }

    /// <summary>Paints triangles with two textures, multiplied with each other.</summary>
    public void DrawMesh(Sprite first, SKPoint[] from, Sprite second, SKPoint[] fromSecond, SKPoint[] corners,
        ushort[] triangles, Color color)
    {
        Canvas.SaveLayer(null);
        DrawMesh(first, corners, from, null, triangles, color);
        using var multiply = new SKPaint { Shader = second.Shader, BlendMode = SKBlendMode.Modulate };
        Canvas.DrawVertices(SKVertexMode.Triangles, corners, fromSecond, null, SKBlendMode.Modulate, triangles,
            multiply);
        Canvas.Restore();
    }

    /// <summary>Both the sprite and its material are asked, so that both begin to load at once.</summary>
    bool IsLate(Sprite sprite) => !WaitsForAllArt && (sprite.IsLate() | material?.HasLateTexture() == true);

    void DrawShaded(Sprite sprite, SKRect into)
    {
        var toSquare = SKMatrix.CreateTranslation(into.Left, into.Top)
            .PreConcat(SKMatrix.CreateScale(into.Width, into.Height));
        using var shader = material!.ShaderFor(sprite, toSquare);
        paint.Shader = shader;
        Canvas.DrawRect(into, paint);
        paint.Shader = null;
    }

    void DrawImage(Sprite sprite, SKRect from, SKRect into)
    {
        if (into.Width * pixelsPerOwnUnit > Screen.WindowWidth && Canvas.TotalMatrix.SkewX != 0
            && !sprite.IsPacked && from == sprite.Part)
        {
            FillWith(sprite, into);
            return;
        }
        // Packed ones have smaller copies instead of mipmaps.
        bool isSmall = !sprite.IsPacked && into.Width * pixelsPerOwnUnit < from.Width / 2;
        float hair = Hair / MathF.Max(pixelsPerOwnUnit, Hair);
        into.Inflate(hair, hair);
        if (isSmall) Canvas.DrawImage(sprite.ImageToShrink, from, into, smoothAndSmall, paint);
        else Canvas.DrawImage(sprite.Image, from, into, Smooth, paint);
    }

    /// <summary>
    /// Paints a turned sprite that reaches far out of the window. Mesa's driver for machines without a graphics card
    /// bends such a picture where it cuts it off; a fill has no corners outside.
    /// </summary>
    void FillWith(Sprite sprite, SKRect into)
    {
        using var shader = sprite.BoundedShader.WithLocalMatrix(SKMatrix.CreateTranslation(into.Left, into.Top)
            .PreConcat(SKMatrix.CreateScale(into.Width, into.Height)));
        paint.Shader = shader;
        Canvas.DrawPaint(paint);
        paint.Shader = null;
    }

    bool usedSoftening;
    float usedAlpha = 1;
    SKColorFilter? usedFilter;
    SKBlendMode usedBlend = SKBlendMode.SrcOver;

    /// <summary>Sets the paint for a colour under the current material and groups; false if nothing would be seen.
    /// Values that stay are not set again: each one is a call out of .NET.</summary>
    bool Use(Color color, bool hasNeighbours = false)
    {
        float alpha = color.A * Alpha;
        if (alpha <= 0) return false;

        // Upright pictures often join without a gap; with softened edges the ground would shine through there.
        bool softens = isTurned && !hasNeighbours;
        if (softens != usedSoftening)
        {
            usedSoftening = softens;
            paint.IsAntialias = softens;
        }

        if (alpha != usedAlpha)
        {
            usedAlpha = alpha;
            paint.ColorF = new SKColorF(1, 1, 1, alpha);
        }

        // If a replacement colours everything alike, the single colours don't count.
        var filter = Tints.Filter(replacement == null ? color : Color.White, material);
        if (filter != usedFilter)
        {
            usedFilter = filter;
            paint.ColorFilter = filter;
        }

        var blend = material?.Blend ?? SKBlendMode.SrcOver;
        if (blend != usedBlend)
        {
            usedBlend = blend;
            paint.BlendMode = blend;
        }
        return true;
    }
}
