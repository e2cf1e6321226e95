using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Pixels that sprites are cut from: one fixed picture, or one that can be drawn on again and again.</summary>
sealed class Sheet
{
    static readonly SKImage nothing = SKImage.FromPixelCopy(new SKImageInfo(1, 1), new byte[4]);

    readonly SKSurface? surface;
    readonly List<SKShader> shaders = new();
    SKImage? image, withMipmaps;
    int users;

    public Sheet(SKImage image) => this.image = image;

    public Sheet(int width, int height, bool isShared = false)
    {
        IsShared = isShared;
        surface = Gpu.CreateSurface(width, height, hasMipmaps: !isShared);
        surface.Canvas.Clear();
    }

    /// <summary>Does it hold the pictures of several sprites, each with smaller copies beside it?</summary>
    public bool IsShared { get; }

    /// <summary>Grows whenever the pixels change.</summary>
    public int Version { get; private set; }

    public bool IsGone { get; private set; }

    /// <summary>
    /// The sheet's pixels as an image; an empty one when they are gone, so that a forgotten picture shows as empty.
    /// </summary>
    public SKImage Image => IsGone ? nothing : image ??= surface!.Snapshot();

    /// <summary>
    /// The image with mipmaps, to draw it much smaller. A snapshot and scenery have none; the drawing library would
    /// make them in its cache, which a few large pictures overflow, and so anew in every frame.
    /// </summary>
    public SKImage ImageToShrink =>
        IsGone || (surface == null && !Image.IsTextureBacked) ? Image : withMipmaps ??= Gpu.WithMipmaps(Image);

    /// <summary>Frees a shader together with the image that it was made from.</summary>
    public void Follow(SKShader shader) => shaders.Add(shader);

    /// <summary>The canvas to change the pixels with. The last image and all paint made from it are let go first, or
    /// the surface would copy itself.</summary>
    public SKCanvas Open()
    {
        ObjectDisposedException.ThrowIf(IsGone, this);
        LetGoOfImage();
        return surface!.Canvas;
    }

    public void Take() => users++;

    /// <summary>Frees the pixels when the last user has left.</summary>
    public void Leave()
    {
        if (--users == 0) Free();
    }

    public void Free()
    {
        if (IsGone) return;
        IsGone = true;
        LetGoOfImage();
        surface?.Dispose();
    }

    void LetGoOfImage()
    {
        Version++;
        foreach (var shader in shaders) shader.Dispose();
        shaders.Clear();
        if (withMipmaps != image) withMipmaps?.Dispose();
        image?.Dispose();
        image = withMipmaps = null;
    }
}
