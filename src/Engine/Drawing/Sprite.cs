using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A picture, measured in units whatever the sharpness of its pixels.</summary>
public class Sprite
{
    Sheet? sheet;
    SKRect part;
    SKShader? shader, repeatedShader, boundedShader;
    int shaderVersion;

    /// <summary>Shows an image of the caller's; by default a pixel is a unit.</summary>
    public Sprite(string name, SKImage image, float unitsPerPixel = 1)
        : this(name, new Vector2(image.Width, image.Height) * unitsPerPixel) =>
            SetPixels(new Sheet(image), SKRect.Create(image.Width, image.Height));

    internal Sprite(string name, int width, int height, Sheet sheet) : this(name, Vector2.Zero) =>
        SetPixels(width, height, sheet);

    private protected Sprite(string name, Vector2 size)
    {
        Name = name;
        Size = size;
    }

    public string Name { get; }
    public Vector2 Size { get; private set; }

    /// <summary>Which point of the picture stands on the object's place, from 0
    /// to 1 from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The frame that keeps its width when an image stretches the sprite, in units.</summary>
    public Edges Border { get; init; }

    /// <summary>The area that the sprite covers, seen from its pivot.</summary>
    public Area Bounds => new(-Pivot.X * Size.X, -Pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>The image that holds the pixels, often with those of other sprites: only <see cref="Part"/> is this
    /// one's. Both change when art is made sharper, so ask each time.</summary>
    public SKImage Image => Pixels.Image;

    internal SKImage ImageToShrink => Pixels.ImageToShrink;

    /// <summary>The sprite's rectangle in <see cref="Image"/>, in pixels from the upper left corner.</summary>
    public SKRect Part
    {
        get
        {
            _ = Pixels;
            return part;
        }
    }

    /// <summary>The sprite's rectangle on that sheet; null if its pixels lie elsewhere.</summary>
    internal SKRect? PartOn(Sheet other) => sheet == other ? part : null;

    /// <summary>Does <see cref="Image"/> hold other sprites too?</summary>
    internal bool IsPacked => Pixels.IsShared;

    /// <summary>The rectangle in <see cref="Image"/> that looks best at that part of its size.</summary>
    internal SKRect PartFor(float stretch) => IsPacked ? Atlas.PartFor(stretch, part) : Part;

    /// <summary>The corners, seen from the pivot; <see cref="Triangles"/> joins them.</summary>
    public Vector2[] Vertices =>
        [Bounds.Min, new(Bounds.Left, Bounds.Top), Bounds.Max, new(Bounds.Right, Bounds.Bottom)];

    public static readonly ushort[] Triangles = [0, 1, 2, 2, 3, 0];

    /// <summary>The pixels as paint that fills the square from (0, 0), upper left, to (1, 1).</summary>
    internal SKShader Shader => ShaderOf(ref shader, SKShaderTileMode.Clamp);

    /// <summary>The pixels as paint that is repeated without end in all directions.</summary>
    internal SKShader RepeatedShader => ShaderOf(ref repeatedShader, SKShaderTileMode.Repeat);

    /// <summary>The pixels as paint for the square from (0, 0) to (1, 1), with nothing around it.</summary>
    internal SKShader BoundedShader => ShaderOf(ref boundedShader, SKShaderTileMode.Decal);

    SKShader ShaderOf(ref SKShader? kept, SKShaderTileMode tiles)
    {
        var pixels = Pixels;
        if (shaderVersion != pixels.Version) ForgetShaders();
        if (kept != null) return kept;

        shaderVersion = pixels.Version;
        var image = pixels.Image;
        var from = part;
        // Only a whole image can be repeated.
        if (tiles == SKShaderTileMode.Repeat && (part.Width < image.Width || part.Height < image.Height))
        {
            image = image.IsTextureBacked
                ? image.Subset(Gpu.Context!, SKRectI.Round(part)) : image.Subset(SKRectI.Round(part));
            from = SKRect.Create(image.Width, image.Height);
        }
        var toSquare = SKMatrix.CreateScale(1 / from.Width, 1 / from.Height)
            .PreConcat(SKMatrix.CreateTranslation(-from.Left, -from.Top));
        kept = image.ToShader(tiles, tiles, Painter.Smooth, toSquare);
        // Left to the garbage collector, the cut would be freed on its thread, where the card can't be reached.
        if (image != pixels.Image) image.Dispose();
        pixels.Follow(kept);
        return kept;
    }

    void ForgetShaders()
    {
        shader?.Dispose();
        repeatedShader?.Dispose();
        boundedShader?.Dispose();
        shader = repeatedShader = boundedShader = null;
    }

    Sheet Pixels
    {
        get
        {
            Refresh();
            return sheet!;
        }
    }

    /// <summary>The sprite's pixels as a PNG file.</summary>
    public byte[] ToPng()
    {
        using var copy = Copy(0, 0, (int)Part.Width, (int)Part.Height, SKAlphaType.Unpremul);
        using var data = copy.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>A fixed copy of a part of the sprite.</summary>
    /// <param name="area">In units from the lower left corner; it is kept within the sprite.</param>
    public Sprite Cut(Area area)
    {
        float pixelsPerUnit = Part.Width / Size.X;
        var min = Vector2.Round(Vector2.Clamp(area.Min, Vector2.Zero, Size) * pixelsPerUnit);
        var max = Vector2.Round(Vector2.Clamp(area.Max, Vector2.Zero, Size) * pixelsPerUnit);
        var size = Vector2.Max(max - min, Vector2.One);
        var pixels = Copy((int)min.X, (int)(Part.Height - max.Y), (int)size.X, (int)size.Y, SKAlphaType.Premul);
        return new Sprite(Name, pixels, 1 / pixelsPerUnit);
    }

    /// <summary>A fixed copy with each pixel's colour changed. Too slow for every frame.</summary>
    public Sprite Recoloured(Func<Color, Color> change)
    {
        using var original = Copy(0, 0, (int)Part.Width, (int)Part.Height, SKAlphaType.Unpremul);
        using var bitmap = new SKBitmap(original.Info);
        original.ReadPixels(bitmap.Info, bitmap.GetPixels());
        bitmap.Pixels = Array.ConvertAll(bitmap.Pixels, pixel =>
            change(new Color(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f, pixel.Alpha / 255f)).ToBytes());
        return new Sprite(Name, SKImage.FromBitmap(bitmap), Size.X / Part.Width) { Pivot = Pivot, Border = Border };
    }

    /// <summary>
    /// A copy of some of the sprite's pixels, counted from the upper left corner; outside of the sprite there is
    /// nothing.
    /// </summary>
    internal SKImage Copy(int x, int y, int width, int height, SKAlphaType alpha)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, alpha);
        byte[] pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* at = pixels)
                Image.ReadPixels(info, (nint)at, info.RowBytes, (int)part.Left + x, (int)part.Top + y);
        }
        if (alpha == SKAlphaType.Opaque)
            for (int i = 3; i < pixels.Length; i += 4) pixels[i] = 255;
        return SKImage.FromPixelCopy(info, pixels);
    }

    /// <summary>Called before the pixels are used, for sprites that make them late.</summary>
    private protected virtual void Refresh() { }

    /// <summary>True if a frame should leave the sprite out for now; asking starts to load its pixels.</summary>
    internal virtual bool IsLate() => false;

    /// <summary>Called when the sprite is drawn larger than its pixels are good for, with how much larger.</summary>
    internal virtual void Sharpen(float stretch) { }

    private protected void ShowPixelsOf(Sprite other)
    {
        if (sheet != other.Pixels || part != other.part) SetPixels(other.Pixels, other.part);
    }

    internal void SetPixels(int width, int height, Sheet newSheet)
    {
        Size = new Vector2(width, height);
        SetPixels(newSheet, SKRect.Create(width, height));
    }

    internal void SetPixels(Sheet newSheet, SKRect newPart)
    {
        ForgetShaders();
        newSheet.Take();
        sheet?.Leave();
        sheet = newSheet;
        part = newPart;
    }

    public override string ToString() => Name;
}
