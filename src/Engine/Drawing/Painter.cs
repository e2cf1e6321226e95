using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Paints one camera's view. Drawables find its canvas set to their own space, y down.</summary>
public sealed class Painter
{
    readonly SKPaint paint = new() { IsAntialias = true };
    SKMatrix toPixels;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>How many pixels a unit of the world takes, for choosing the sharpness of art.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    internal void Begin(SKCanvas canvas, Camera camera, SKRect pixels)
    {
        Canvas = canvas;
        var view = camera.ToViewport;
        toPixels = new SKMatrix(
            view.M11 * pixels.Width, view.M21 * pixels.Width, pixels.Left + view.M31 * pixels.Width,
            -view.M12 * pixels.Height, -view.M22 * pixels.Height, pixels.Top + (1 - view.M32) * pixels.Height,
            0, 0, 1);
        PixelsPerUnit = MathF.Abs(toPixels.ScaleY);
    }

    internal void Draw(Drawable drawable)
    {
        var world = drawable.Node.ToWorld;
        // The object's own space with y turned to point down.
        var own = new SKMatrix(world.M11, -world.M21, world.M31, world.M12, -world.M22, world.M32, 0, 0, 1);
        Canvas.SetMatrix(toPixels.PreConcat(own));
        Guard.Run((Painter: this, Drawable: drawable), static it => it.Drawable.Draw(it.Painter));
    }

    /// <summary>Paints a sprite into a rectangle of the current space.</summary>
    public void DrawSprite(Sprite sprite, SKRect into, Color color)
    {
        paint.ColorF = color;
        Canvas.DrawImage(sprite.Image, into, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }

    /// <summary>Paints a sprite whose frame keeps its width, given in units, while the middle is stretched.</summary>
    public void DrawSliced(Sprite sprite, Edges border, SKRect into, Color color)
    {
        // The lattice counts in pixels of the picture, so the canvas is scaled until a pixel takes its share of a unit.
        var image = sprite.Image;
        float scaleX = sprite.Size.X / image.Width, scaleY = sprite.Size.Y / image.Height;
        var middle = new SKRectI(
            (int)(border.Left / scaleX), (int)(border.Top / scaleY),
            image.Width - (int)(border.Right / scaleX), image.Height - (int)(border.Bottom / scaleY));
        var scaled = new SKRect(into.Left / scaleX, into.Top / scaleY, into.Right / scaleX, into.Bottom / scaleY);
        paint.ColorF = color;
        Canvas.Save();
        Canvas.Scale(scaleX, scaleY);
        Canvas.DrawImageNinePatch(image, middle, scaled, SKFilterMode.Linear, paint);
        Canvas.Restore();
    }

    /// <summary>Paints a part of a picture, given in its pixels.</summary>
    public void DrawPixels(SKImage image, SKRect from, SKRect into, Color color)
    {
        paint.ColorF = color;
        Canvas.DrawImage(image, from, into, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }

    public void DrawRect(SKRect into, Color color)
    {
        paint.ColorF = color;
        Canvas.DrawRect(into, paint);
    }
}
