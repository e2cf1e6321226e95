/*
 * Lets a test look at single pixels of a drawn world. A test sets up nodes, often with Show, calls
 * Draw to render what the camera sees into one bitmap, and reads colours back with At. The bitmap
 * changes only in Draw, so after changing a node a test must draw again before it reads.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

/// <summary>A picture of 180 x 320 pixels in which a unit is a pixel and the world's origin is the middle.</summary>
public abstract class DrawingTest : EngineTest
{
    protected const int Width = 180, Height = 320;

    readonly SKBitmap picture = new(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));

    protected readonly Camera Camera;

    protected DrawingTest()
    {
        Screen.SetWindow(Width, Height);
        SortingLayers.Set("Default", "Chips", "Popup");
        // Size is half the visible height: 160 units up and 160 down fill 320 pixels, which makes
        // a unit a pixel.
        Camera = new Node("Camera").Add(new Camera { Size = Height / 2 });
    }

    public override void Dispose()
    {
        base.Dispose();
        picture.Dispose();
    }

    protected void Draw()
    {
        using var canvas = new SKCanvas(picture);
        Camera.DrawAll(canvas, new SKRect(0, 0, Width, Height));
    }

    /// <summary>The colour at a point of the world, as in "ff0000".</summary>
    protected string At(float x, float y) => Hex(picture.GetPixel((int)(Width / 2 + x), (int)(Height / 2 - y)));

    protected static string Hex(SKColor color) => $"{color.Red:x2}{color.Green:x2}{color.Blue:x2}";

    protected static Sprite Plain(SKColor color, int width = 40, int height = 40)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(color);
        return new Sprite(color.ToString(), surface.Snapshot());
    }

    /// <summary>
    /// With the default size the square reaches 20 units from its node to each side, so at (0, 0)
    /// it covers -20 to 20.
    /// </summary>
    protected static SpriteRenderer Show(SKColor color, Node? parent = null, float x = 0, float y = 0) =>
        new Node(color.ToString(), parent) { LocalPosition = new Vector2(x, y) }
            .Add(new SpriteRenderer { Sprite = Plain(color) });
}
