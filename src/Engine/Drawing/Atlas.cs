using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Packs small pictures onto shared sheets, row by row, so that a board is drawn from one or two of them.
/// Large pictures stay on their own.
/// </summary>
static class Atlas
{
    const int Side = 2048;
    const int LargestPacked = 600;

    /// <summary>Empty pixels round each picture, so that smaller versions of the sheet don't mix neighbours.</summary>
    const int Gap = 4;

    /// <summary>So many pixels can be placed in a frame without being felt.</summary>
    const int MostInFrame = 2_000_000;

    static readonly SKPaint replace = new() { BlendMode = SKBlendMode.Src };
    static readonly List<Row> rows = new();
    static Sheet? sheet;
    static int usedHeight;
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

        var (x, y) = FindPlace(image.Width + Gap, image.Height + Gap);
        sheet!.Open().DrawImage(image, x, y, SKSamplingOptions.Default, replace);
        part.Offset(x, y);
        image.Dispose();
        return (sheet, part, false);
    }

    static (int X, int Y) FindPlace(int width, int height)
    {
        for (int i = 0; i < rows.Count && sheet != null; i++)
        {
            var row = rows[i];
            // A much lower picture would waste the row.
            if (height > row.Height || height < row.Height * 3 / 4 || row.Used + width > Side) continue;
            rows[i] = row with { Used = row.Used + width };
            return (row.Used, row.Y);
        }

        if (sheet == null || usedHeight + height > Side) StartSheet();
        rows.Add(new Row(usedHeight, height, Gap + width));
        usedHeight += height;
        return (Gap, rows[^1].Y);
    }

    /// <summary>The full one lives on as long as a sprite uses it.</summary>
    static void StartSheet()
    {
        sheet?.Leave();
        sheet = new Sheet(Side, Side);
        sheet.Take();
        rows.Clear();
        usedHeight = Gap;
    }

    readonly record struct Row(int Y, int Height, int Used);
}
