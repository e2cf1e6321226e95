using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Fills what a wide or tall window leaves beside the play area with the scenery of whatever is on the screen: mirrored
/// at the very edge, then nothing but its light and colours, so that no thing is seen twice. Scenery is what reaches
/// across the whole play area, such as a room, a bar along the top, or the dimming behind a popup. So no screen has to
/// do anything for it.
/// </summary>
static class Surroundings
{
    /// <summary>The soft part is enlarged from a picture of this many pixels, blurred by that many.</summary>
    const int SoftSize = 64;
    const float Blur = 5.5f;

    /// <summary>How far the mirror image stays sharp, in parts of the play area's width.</summary>
    const float SharpShare = 0.05f;

    /// <summary>The soft part is drawn out: it has the colours of the scenery's edge, not of its middle.</summary>
    const float Stretch = 3;

    /// <summary>A gap that is narrower, in parts of the play area's width, gets the mirror image alone: fading away so
    /// soon, it looked like a dirty edge.</summary>
    const float LeastSoftShare = 0.025f;

    static readonly SKPaint blur = new()
    {
        ImageFilter = SKImageFilter.CreateBlur(
            Blur, Blur, SKShaderTileMode.Clamp, null, SKRect.Create(SoftSize, SoftSize)),
    };

    // Made anew when the graphics card changes: its pictures end with it.
    static (SKSurface Surface, GRContext? Card)? small;

    /// <summary>A picture that spans the view's width, or anything that covers all of it.</summary>
    public static bool IsScenery(Drawable drawable, Area view)
    {
        if (drawable is Label or Particles or TouchArea || drawable.EndsWithPlayArea) return false;
        var bounds = drawable.Bounds.Grown(view.Width * 0.001f);
        return bounds.Left <= view.Left && bounds.Right >= view.Right
            && (drawable is Image or RawImage or SpriteRenderer or Skeleton || bounds.Height >= view.Height);
    }

    public static void Draw(SKCanvas canvas, SKRect play)
    {
        canvas.GetDeviceClipBounds(out var window);
        // An odd pixel lies at the right or below.
        float across = window.Right - play.Right, down = window.Bottom - play.Bottom;
        if (across <= 0 && down <= 0) return;

        using var soft = Math.Max(across, down) < LeastSoftShare * play.Width ? null : DrawSoft();
        if (across > down)
        {
            DrawSide(canvas, play, soft, new SKPoint(play.Left, play.MidY), new SKPoint(-across, 0));
            DrawSide(canvas, play, soft, new SKPoint(play.Right, play.MidY), new SKPoint(across, 0));
        }
        else
        {
            DrawSide(canvas, play, soft, new SKPoint(play.MidX, play.Top), new SKPoint(0, -down));
            DrawSide(canvas, play, soft, new SKPoint(play.MidX, play.Bottom), new SKPoint(0, down));
        }
    }

    static SKImage DrawSoft()
    {
        if (small == null || small.Value.Card != Gpu.Context)
            small = (Gpu.CreateSurface(SoftSize, SoftSize, hasMipmaps: false), Gpu.Context);
        var canvas = small.Value.Surface.Canvas;
        canvas.Clear(SKColors.Black);
        canvas.SaveLayer(blur);
        Camera.DrawScenery(canvas, SKRect.Create(SoftSize, SoftSize));
        canvas.Restore();
        return small.Value.Surface.Snapshot();
    }

    /// <param name="edge">The middle of one of the play area's sides.</param>
    /// <param name="gap">From there to the window's edge.</param>
    static void DrawSide(SKCanvas canvas, SKRect play, SKImage? soft, SKPoint edge, SKPoint gap)
    {
        bool isAcross = gap.X != 0;
        if (soft != null)
        {
            canvas.Save();
            canvas.ClipRect(Strip(play, edge, gap));
            canvas.Concat(Mirror(Math.Max(Stretch, gap.Length / (isAcross ? play.Width : play.Height))));
            canvas.DrawImage(soft, play, Painter.Smooth);
            canvas.Restore();
        }

        float share = Math.Min(1, SharpShare * play.Width / gap.Length);
        var sharp = new SKPoint(gap.X * share, gap.Y * share);
        canvas.Save();
        canvas.ClipRect(Strip(play, edge, sharp));
        if (soft != null) canvas.SaveLayer(null);
        var mirror = Mirror(1);
        SKPoint from = mirror.MapPoint(play.Left, play.Top), to = mirror.MapPoint(play.Right, play.Bottom);
        Camera.DrawScenery(canvas, new SKRect(from.X, from.Y, to.X, to.Y));
        if (soft != null) FadeAway(canvas, edge, edge + sharp);
        canvas.Restore();

        SKMatrix Mirror(float stretch) =>
            SKMatrix.CreateScale(isAcross ? -stretch : 1, isAcross ? 1 : -stretch, edge.X, edge.Y);
    }

    /// <summary>The strip along one side of the play area, up to that distance from it.</summary>
    static SKRect Strip(SKRect play, SKPoint edge, SKPoint reach) => (reach.X != 0
        ? new SKRect(edge.X, play.Top, edge.X + reach.X, play.Bottom)
        : new SKRect(play.Left, edge.Y, play.Right, edge.Y + reach.Y)).Standardized;

    /// <summary>Ends the open layer, of which less and less is left between two points.</summary>
    static void FadeAway(SKCanvas canvas, SKPoint from, SKPoint to)
    {
        using var fade = SKShader.CreateLinearGradient(
            from, to, [SKColors.Black, SKColors.Black.WithAlpha(70), SKColors.Empty], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
        canvas.Restore();
    }
}
