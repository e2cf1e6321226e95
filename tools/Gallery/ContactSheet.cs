/*
 * Collects named pictures and saves them as a PNG grid with captions. Callers Add in reading
 * order, may call EndRow to start a new row, and finish with Save. The sheet owns the pictures it
 * is given, and Save disposes of them, so a sheet is saved once.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Many small pictures with their names, in rows.</summary>
sealed class ContactSheet(int tile, int inRow)
{
    const int Caption = 22, Gap = 6;

    static readonly SKFont font =
        new(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-SemiBold.ttf")), 13);
    static readonly SKPaint ink = new() { Color = SKColor.Parse("#5b2a4a"), IsAntialias = true };
    static readonly SKPaint ground = new() { Color = SKColor.Parse("#e9d9c3") };

    readonly List<(string Name, SKImage Picture)> tiles = new();

    /// <summary>The sheet disposes of the picture. It draws a large one smaller.</summary>
    public void Add(string name, SKImage picture) => tiles.Add((name, picture));

    /// <summary>Leaves the rest of the row empty.</summary>
    public void EndRow()
    {
        while (tiles.Count % inRow != 0) tiles.Add(("", SKImage.Create(new SKImageInfo(1, 1))));
    }

    public void Save(string file)
    {
        // Rounds up: 11 tiles at 10 in a row make (11 + 9) / 10 = 2 rows. A sheet with less than
        // one row is only as wide as its tiles.
        int rows = (tiles.Count + inRow - 1) / inRow;
        using var sheet = SKSurface.Create(new SKImageInfo(Gap + Math.Min(inRow, tiles.Count) * (tile + Gap),
            Gap + rows * (tile + Caption + Gap)));
        sheet.Canvas.Clear(SKColor.Parse("#fff6e6"));
        for (int i = 0; i < tiles.Count; i++)
        {
            var (name, picture) = tiles[i];
            // Fillers from EndRow have an empty name: they take up a place, but aren't drawn or
            // counted.
            if (name != "")
                DrawTile(sheet.Canvas, name, picture, Gap + i % inRow * (tile + Gap),
                    Gap + i / inRow * (tile + Caption + Gap));
            picture.Dispose();
        }
        using var whole = sheet.Snapshot();
        Stage.Save(whole, file);
        Console.WriteLine($"{file}: {tiles.Count(static tile => tile.Name != "")} pictures");
    }

    void DrawTile(SKCanvas canvas, string name, SKImage picture, float x, float y)
    {
        canvas.DrawRect(x, y, tile, tile, ground);
        // Small pictures keep their size, as the factor stops at 1. One of 300 x 150 in a tile of
        // 150 is halved to 150 x 75 and placed 37.5 below the tile's top.
        float size = Math.Min(1, Math.Min((float)tile / picture.Width, (float)tile / picture.Height));
        var into = SKRect.Create(x + (tile - picture.Width * size) / 2, y + (tile - picture.Height * size) / 2,
            picture.Width * size, picture.Height * size);
        canvas.DrawImage(picture, into, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Save();
        // A long name is cut off at the tile's edge; Restore lifts the clip, or the next tiles
        // would be cut as well.
        canvas.ClipRect(SKRect.Create(x, y + tile, tile, Caption));
        canvas.DrawText(name, x + 2, y + tile + 16, SKTextAlign.Left, font, ink);
        canvas.Restore();
    }
}
