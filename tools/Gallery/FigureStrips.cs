/*
 * Draws a sheet for each skeleton file: first its skins, then a row of moments for each clip. The
 * public Draw picks the files and resets the game loop, as no stage is made here; the private one
 * poses a single figure again and again, and Take renders it into one shared image.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Every figure in all its skins, and a film strip of each clip.</summary>
static class FigureStrips
{
    const int Tile = 128, InRow = 10;

    /// <summary>How far a clip may lead the figure away, as a share of its height.</summary>
    const float Reach = 0.4f;

    /// <param name="names">Such as "board/box"; none for all.</param>
    public static void Draw(string folder, string[] names)
    {
        GameLoop.Reset();
        foreach (string file in Directory.GetFiles(SkeletonData.Folder, "*.json", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal))
        {
            string name = Path.GetRelativePath(SkeletonData.Folder, file)[..^5].Replace('\\', '/');
            if (names.Length == 0 || names.Contains(name))
                Draw(SkeletonData.Get(name), Path.Combine(folder, $"figure-{name.Replace('/', '-')}.png"));
        }
    }

    static void Draw(SkeletonData data, string file)
    {
        var figure = new Node(data.Name).Add(new Skeleton { Data = data });
        using var image = new RenderImage(Tile, Tile);
        var sheet = new ContactSheet(Tile, InRow);

        foreach (string skin in data.Skins)
        {
            figure.Skin = skin;
            sheet.Add(skin, Take(figure, image, figure.LocalBounds));
        }
        figure.Skin = data.Skins[^1];
        // The clips are framed by the bounds of the last skin at rest. With one frame for the
        // whole clip, its movement shows instead of being centred away.
        var place = figure.LocalBounds;
        foreach (string clip in data.ClipNames)
        {
            sheet.EndRow();
            var entry = figure.Play(clip)!;
            for (int i = 0; i < InRow; i++)
            {
                // Ten pictures go from the start to the very end: a clip of 1.8 seconds gives one
                // every 0.2.
                entry.JumpTo(entry.EndTime * i / (InRow - 1));
                sheet.Add($"{clip} {entry.Time:0.00}", Take(figure, image, place.Grown(place.Height * Reach)));
                // A clip without length has one pose, so one picture does.
                if (entry.EndTime == 0) break;
            }
            // Without this the next clip would start from what the last one left behind.
            figure.Clear();
            figure.ToSetupPose();
        }
        sheet.Save(file);
        figure.Node.DestroyNow();
    }

    static SKImage Take(Skeleton figure, RenderImage image, Area area)
    {
        // The image is square, so the longer side sets the area and nothing is stretched.
        float side = Math.Max(area.Width, area.Height);
        image.Clear();
        image.RenderLimitedSizeObject(figure.Node, Area.Around(area.Center, new Vector2(side)));
        // Going through PNG gives the sheet a picture of its own, which the next use of the shared
        // image can't change.
        return SKImage.FromEncodedData(image.Read(withAlpha: true).ToPng());
    }
}
