/*
 * Draws contact sheets of the SVG files below Art.Folder, one PNG for each folder that directly
 * holds some. Draw groups the names by folder, and PictureOf cuts each sprite out of its image for
 * the sheet.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>All vector art, a sheet for each of its folders.</summary>
static class ArtSheets
{
    const int Tile = 150, InRow = 10;

    /// <param name="parts">Folders of the art, such as "board/fx"; none for all.</param>
    public static void Draw(string folder, string[] parts)
    {
        // Cutting ".svg" and using forward slashes gives the names that Art.Get takes; ordinal
        // order keeps the tiles in the same places whatever the machine's culture.
        var all = Directory.GetFiles(Art.Folder, "*.svg", SearchOption.AllDirectories)
            .Select(static file => Path.GetRelativePath(Art.Folder, file)[..^4].Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
        foreach (var part in all.GroupBy(static name => Path.GetDirectoryName(name)!.Replace('\\', '/')))
        {
            if (parts.Length > 0 && !parts.Contains(part.Key)) continue;
            var sheet = new ContactSheet(Tile, InRow);
            foreach (string name in part) sheet.Add(Path.GetFileName(name), PictureOf(Art.Get(name)));
            sheet.Save(Path.Combine(folder, $"art-{part.Key.Replace('/', '-')}.png"));
        }
    }

    static SKImage PictureOf(Sprite sprite)
    {
        var from = sprite.Part;
        // The sheet disposes of its pictures, so it gets a copy and the sprite's own image stays
        // usable.
        using var copy = SKSurface.Create(new SKImageInfo((int)from.Width, (int)from.Height));
        copy.Canvas.DrawImage(sprite.Image, from, SKRect.Create(from.Width, from.Height), SKSamplingOptions.Default);
        return copy.Snapshot();
    }
}
