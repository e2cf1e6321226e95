using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>
/// Every object template, built in a running level: a sheet of pieces and effects, and one of screens and popups for
/// each shape of the window.
/// </summary>
static class TemplateSheets
{
    const int PieceTile = 150, PiecesInRow = 10, ScreenTile = 420, ScreensInRow = 4;

    /// <summary>Seconds until a popup has arrived, and until an effect is at its best.</summary>
    const double Arrival = 0.6, Bloom = 0.15;

    /// <param name="paths">Templates; none for all.</param>
    public static void Draw(string folder, string[] paths)
    {
        var pieces = new ContactSheet(PieceTile, PiecesInRow);
        foreach (var (window, width, height) in PopupPictures.Windows)
        {
            var screens = new ContactSheet(ScreenTile, ScreensInRow);
            using var stage = new Stage(width, height, "1");
            stage.Play(4);
            foreach (string path in Templates.Paths.Order(StringComparer.Ordinal).ToArray())
            {
                if (paths.Length > 0 && !paths.Contains(path)) continue;
                var made = Templates.Create(path)!;
                if (made.Get<BaseUI>() is { } screen)
                {
                    Core.Get<UIManager>()!.ShowPopup(screen);
                    stage.Play(Arrival);
                    screens.Add(path, stage.Take());
                }
                else if (window == PopupPictures.Windows[0].Name)
                {
                    stage.Play(Bloom);
                    pieces.Add(path, TakeAlone(made));
                }
                made.DestroyNow();
                stage.Play(0.1);
            }
            screens.Save(Path.Combine(folder, $"templates-screens-{window}.png"));
        }
        pieces.Save(Path.Combine(folder, "templates-pieces.png"));
    }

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
