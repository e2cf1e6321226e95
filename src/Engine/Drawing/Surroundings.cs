using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Fills what a wide or tall window leaves beside the play area, as if that lay on a cloth. From top to bottom it has
/// the colours of the scenery's edge. Scenery is what reaches across the whole play area, such as a room, a bar along
/// the top, or the dimming behind a popup. So no screen has to do anything for it.
/// </summary>
public static class Surroundings
{
    /// <summary>The colours are taken from a picture of this many pixels, blurred by that many.</summary>
    const int Colours = 64;
    const float Blur = 5;

    /// <summary>Blurred colours are greyer than what they come from, and the stitches' shade takes some light; this
    /// gives back what was lost.</summary>
    static readonly SKColorFilter vivid = SKColorFilter.CreateColorMatrix(Saturate(1.25f, light: 1.04f));

    /// <summary>How soft the play area's shadow is, in parts of its width.</summary>
    const float Softness = 0.03f;

    static readonly SKColor shade = SKColors.Black.WithAlpha(110);

    static readonly SKPaint blur = new()
    {
        ImageFilter = SKImageFilter.CreateBlur(0, Blur, SKShaderTileMode.Clamp, null, SKRect.Create(1, Colours)),
    };

    /// <summary>The cloth's shade on white, repeated in all directions; null for a smooth one.</summary>
    public static Sprite? Texture { get; set; }

    /// <summary>A picture that spans the view's width, or anything that covers all of it.</summary>
    internal static bool IsScenery(Drawable drawable, Area view)
    {
        if (drawable is Label or Particles or TouchArea || drawable.EndsWithPlayArea) return false;
        var bounds = drawable.Bounds.Grown(view.Width * 0.001f);
        return bounds.Left <= view.Left && bounds.Right >= view.Right
            && (drawable is Image or RawImage or SpriteRenderer or Skeleton || bounds.Height >= view.Height);
    }

    internal static void Draw(SKCanvas canvas, SKRect play)
    {
        canvas.GetDeviceClipBounds(out var window);
        if (play.Contains(window)) return;

        var column = DrawColumn(play, window.Height);
        using var cloth = new SKPaint { Shader = column.Sprite.RepeatedShader };
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness * play.Width);
        using var shadow = new SKPaint { Color = shade, MaskFilter = soft };
        // Two of these are empty.
        Fill(new SKRect(0, 0, play.Left, window.Bottom));
        Fill(new SKRect(play.Right, 0, window.Right, window.Bottom));
        Fill(new SKRect(0, 0, window.Right, play.Top));
        Fill(new SKRect(0, play.Bottom, window.Right, window.Bottom));
        column.Release();

        void Fill(SKRect side)
        {
            canvas.Save();
            canvas.ClipRect(side);
            canvas.Scale(column.Width, column.Height);
            canvas.DrawPaint(cloth);
            canvas.ResetMatrix();
            canvas.DrawRect(play, shadow);
            canvas.Restore();
        }
    }

    /// <summary>One column of the cloth. All others look the same, and to repeat it is quick.</summary>
    static RenderImage DrawColumn(SKRect play, int height)
    {
        // Of the scenery only the left quarter lies in this image: the very edge alone can be a post or a ribbon.
        var colours = RenderImage.Temporary(1, Colours);
        var canvas = colours.Open();
        canvas.SaveLayer(blur);
        Camera.DrawScenery(canvas, SKRect.Create(4, Colours));
        canvas.Restore();

        // In whole pixels, or some repetitions would be blurred and others not.
        var tile = Vector2.Round((Texture?.Size ?? Vector2.One) * play.Width / Screen.Width);
        var column = RenderImage.Temporary((int)tile.X, height);
        canvas = column.Open();
        canvas.Translate(0, play.Top);
        canvas.Scale(column.Width, play.Height);
        using var paint = new SKPaint { Shader = colours.Sprite.Shader, ColorFilter = vivid };
        canvas.DrawPaint(paint);
        colours.Release();
        if (Texture == null) return column;

        canvas.ResetMatrix();
        canvas.Scale(tile.X, tile.Y);
        // Multiplied, the stitches are as soft on dark colours as on light ones.
        (paint.Shader, paint.ColorFilter, paint.BlendMode) = (Texture.RepeatedShader, null, SKBlendMode.Modulate);
        canvas.DrawPaint(paint);
        return column;
    }

    static float[] Saturate(float by, float light)
    {
        const float r = 0.213f, g = 0.715f, b = 0.072f;
        float own = light * by, grey = light - own;
        return
        [
            grey * r + own, grey * g, grey * b, 0, 0,
            grey * r, grey * g + own, grey * b, 0, 0,
            grey * r, grey * g, grey * b + own, 0, 0,
            0, 0, 0, 1, 0,
        ];
    }
}
