using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Packs small pictures onto shared sheets, so that a board is drawn from one or two of them.
/// Large pictures stay on their own. Right of each picture stand copies of half and a quarter of its size: mipmaps
/// would have to be made anew for the whole sheet after every new picture, which can be felt.
/// </summary>
static class Atlas
{
    const int Side = 2048;
    const int LargestPacked = 600;

    /// <summary>Empty pixels between pictures, so that softened edges don't mix neighbours.</summary>
    const int Gap = 2;

    /// <summary>Lower pictures have no room beside them for two copies, one below the other.</summary>
    const int LeastWithCopies = 12;

    /// <summary>So many pixels can be placed in a frame without being felt.</summary>
    const int MostInFrame = 2_000_000;

    static readonly SKSamplingOptions shrinking = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    static readonly SKPaint replace = new() { BlendMode = SKBlendMode.Src };
    static Skyline places = new(Side);
    static Sheet? sheet;
    static int placedIn, placedPixels;

    /// <summary>Has enough been placed in this frame? What can wait should.</summary>
    public static bool IsBusy => placedIn == Time.Frame && placedPixels >= MostInFrame;

    /// <summary>Gives a picture a place, perhaps a sheet of its own; the image itself is used up.</summary>
    public static (Sheet Sheet, SKRect Part, bool IsOwn) Place(SKImage image)
    {
        if (placedIn != Time.Frame) (placedIn, placedPixels) = (Time.Frame, 0);
        placedPixels += image.Width * image.Height;

        var part = SKRect.Create(image.Width, image.Height);
        if (image.Width > LargestPacked || image.Height > LargestPacked)
            return (new Sheet(Gpu.Upload(image)), part, true);

        bool hasCopies = image.Height >= LeastWithCopies;
        int width = image.Width + Gap + (hasCopies ? image.Width / 2 + Gap : 0);
        var (x, y) = FindPlace(width, image.Height + Gap);
        part.Offset(x, y);
        var canvas = sheet!.Open();
        if (hasCopies)
        {
            canvas.DrawImage(image, Quarter(part), shrinking, replace);
            canvas.DrawImage(image, Half(part), shrinking, replace);
        }
        canvas.DrawImage(image, x, y, SKSamplingOptions.Default, replace);
        image.Dispose();
        return (sheet, part, false);
    }

    /// <summary>Which copy of a picture to draw at that part of its size. Below half of it single pixels would be
    /// skipped, and the picture would glitter as it moves.</summary>
    public static SKRect PartFor(float stretch, SKRect picture) =>
        stretch >= 0.5f || picture.Height < LeastWithCopies ? picture
            : stretch >= 0.25f ? Half(picture) : Quarter(picture);

    static SKRect Half(SKRect picture) => SKRect.Create(picture.Right + Gap, picture.Top,
        MathF.Floor(picture.Width / 2), MathF.Floor(picture.Height / 2));

    static SKRect Quarter(SKRect picture) => SKRect.Create(picture.Right + Gap, Half(picture).Bottom + Gap,
        MathF.Floor(picture.Width / 4), MathF.Floor(picture.Height / 4));

    static (int X, int Y) FindPlace(int width, int height)
    {
        if (sheet != null && places.Place(width, height) is { } place) return place;
        StartSheet();
        return places.Place(width, height)!.Value;
    }

    /// <summary>The full one lives on as long as a sprite uses it.</summary>
    static void StartSheet()
    {
        sheet?.Leave();
        sheet = new Sheet(Side, Side, isShared: true);
        sheet.Take();
        places = new(Side);
    }
}
