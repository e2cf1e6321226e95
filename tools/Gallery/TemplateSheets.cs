/*
 * Makes one contact sheet of the templates that no sample shows as a screen. Within a single
 * running level, Draw creates a template, lets it play briefly, has TakeAlone picture it apart
 * from the board, and destroys it before the next one is made.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Pieces and effects on one sheet, each built in a running level. Screens have their samples.</summary>
static class TemplateSheets
{
    const int PieceTile = 150, PiecesInRow = 10;

    /// <summary>Seconds until an effect is at its best.</summary>
    const double Bloom = 0.15;

    /// <param name="paths">Templates; none for all.</param>
    public static void Draw(string folder, string[] paths)
    {
        var pieces = new ContactSheet(PieceTile, PiecesInRow);
        using var stage = new Stage(level: "1");
        AwaitTurn();
        // Ordinal order gives the tiles the same places whatever the machine's culture.
        foreach (string path in Templates.Paths.Order(StringComparer.Ordinal).ToArray())
        {
            if (paths.Length > 0 && !paths.Contains(path)) continue;
            if (SampleSet.All.Any(sample => sample.Screen == path)) continue;
            var made = Templates.Create(path)!;
            Play(Bloom);
            pieces.Add(path, TakeAlone(made));
            made.DestroyNow();
            Play(0.1);
        }
        pieces.Save(Path.Combine(folder, "templates.png"));
    }

    /// <summary>
    /// Joins the bounds of the drawables into one box, or takes 192 units around the node if none
    /// has any. The longer side makes the square, so nothing is stretched: 300 by 120 becomes 300
    /// by 300, before Grown adds a margin.
    /// </summary>
    static SKImage TakeAlone(Node made)
    {
        var drawn = made.GetAllBelow<Drawable>().Select(static drawable => drawable.Bounds)
            .Where(static bounds => bounds != Area.None)
            .DefaultIfEmpty(Area.Around(made.Position, new Vector2(192)))
            .Aggregate(static (a, b) => Area.Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max)));
        using var image = new RenderImage(PieceTile, PieceTile);
        var square = Area.Around(drawn.Center, new Vector2(Math.Max(drawn.Width, drawn.Height)));
        image.RenderLimitedSizeObject(made, square.Grown(10));
        return SKImage.FromEncodedData(image.Read(withAlpha: true).ToPng());
    }
}
