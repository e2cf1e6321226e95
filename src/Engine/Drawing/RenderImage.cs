using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>An image that cameras and materials draw into.
/// <see cref="Sprite"/> always shows its latest content.</summary>
public sealed class RenderImage : IDisposable
{
    const int MostSpare = 8;

    static readonly List<RenderImage> spare = new();

    readonly float shareOfScreen;
    readonly Painter painter = new() { WaitsForAllArt = true };
    Sheet sheet;

    /// <summary>Makes an image, which is transparent at first.</summary>
    public RenderImage(int width, int height)
    {
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        sheet = new Sheet(Width, Height);
        Sprite = new Sprite("render image", Width, Height, sheet);
        Gpu.FreeWith(Sprite, sheet);
    }

    RenderImage(float shareOfScreen)
        : this((int)(Screen.Width * shareOfScreen), (int)(Screen.Height * shareOfScreen)) =>
        this.shareOfScreen = shareOfScreen;

    /// <summary>Off for whoever plays without looking: images then stay as they are, which saves a third of the time.
    /// </summary>
    public static bool AreDrawn { get; set; } = true;

    public int Width { get; private set; }
    public int Height { get; private set; }
    public Sprite Sprite { get; }

    /// <summary>
    /// An image as large as the play area, with a pixel for each unit, or a share of that. When the window's shape
    /// changes, it takes the new size and is empty again.
    /// </summary>
    public static RenderImage OfScreen(float share = 1) => new(share);

    /// <summary>An empty image for a short time; <see cref="Release"/> it for the next one who asks.</summary>
    public static RenderImage Temporary(int width, int height)
    {
        int found = spare.FindIndex(image => image.Width == width && image.Height == height);
        if (found < 0) return new RenderImage(width, height);
        var taken = spare[found];
        spare.RemoveAt(found);
        taken.Clear();
        return taken;
    }

    public void Release()
    {
        if (spare.Contains(this)) return;
        if (spare.Count == MostSpare)
        {
            spare[0].Dispose();
            spare.RemoveAt(0);
        }
        spare.Add(this);
    }

    /// <summary>Makes the image transparent.</summary>
    public void Clear() => Open().Clear();

    /// <summary>Fills another image with this one, painted through one pass of a material.</summary>
    public void CopyTo(RenderImage target, Material? material = null, int pass = 0)
    {
        if (!AreDrawn) return;
        var canvas = target.Open();
        var into = SKRect.Create(target.Width, target.Height);
        if (material is { IsPicture: true })
        {
            using var shader = material.ShaderFor(Sprite, SKMatrix.CreateScale(into.Width, into.Height), pass);
            using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Src };
            canvas.DrawRect(into, paint);
            return;
        }
        using var plain = new SKPaint { ColorFilter = material?.Filter, BlendMode = SKBlendMode.Src };
        canvas.DrawImage(Sprite.Image, Sprite.Part, into, Painter.Smooth, plain);
    }

    /// <summary>Draws one object with all below it, and nothing else, as it
    /// stands in a rectangle of the world.</summary>
    public void RenderLimitedSizeObject(Node thing, Area world, Material? replacement = null)
    {
        if (!AreDrawn) return;
        DrawOrder.Prepare();
        var toView = Matrix3x2.CreateTranslation(-world.Min) * Matrix3x2.CreateScale(1 / world.Width, 1 / world.Height);
        painter.Begin(Open(), toView, SKRect.Create(Width, Height), replacement);
        DrawOrder.Draw(painter, Layers.All, thing);
    }

    /// <summary>A fixed copy of a rectangle, in pixels from the lower left corner.
    /// Without alpha, what is transparent turns black.</summary>
    public Sprite Read(Area pixels, bool withAlpha = false)
    {
        int width = Math.Max(1, (int)pixels.Width), height = Math.Max(1, (int)pixels.Height);
        var alpha = withAlpha ? SKAlphaType.Premul : SKAlphaType.Opaque;
        return new Sprite("photo", Sprite.Copy((int)pixels.X, Height - height - (int)pixels.Y, width, height, alpha));
    }

    public Sprite Read(bool withAlpha = false) => Read(new Area(0, 0, Width, Height), withAlpha);

    /// <summary>Frees the pixels; what still shows them shows nothing.</summary>
    public void Dispose() => sheet.Free();

    /// <summary>The canvas to draw into the image, in pixels from the upper left corner.</summary>
    internal SKCanvas Open()
    {
        FollowScreen();
        var canvas = sheet.Open();
        canvas.ResetMatrix();
        return canvas;
    }

    void FollowScreen()
    {
        int height = (int)(Screen.Height * shareOfScreen);
        if (shareOfScreen == 0 || height == Height) return;
        Height = height;
        sheet = new Sheet(Width, Height);
        Sprite.SetPixels(Width, Height, sheet);
        Gpu.FreeWith(Sprite, sheet);
    }
}
