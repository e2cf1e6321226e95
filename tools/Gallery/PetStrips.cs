using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Every clip of a dressed pet: clothes must stay where they belong in all of them.</summary>
static class PetStrips
{
    const int Tile = 190, InRow = 12;

    /// <summary>The pictures of a clip, as shares of its length.</summary>
    static readonly float[] moments = [0.2f, 0.45f, 0.7f];

    static readonly Area room = Area.Around(new Vector2(20, 270), new Vector2(660));

    /// <param name="names">The pets' items, such as "dog_corgi"; none for the tabby.</param>
    public static void Draw(string folder, string[] names)
    {
        foreach (string name in names is [] ? ["cat_tabby"] : names)
        {
            using var stage = new Stage();
            stage.SkipToMap();
            Outfitter.Adopt(name);
            Outfitter.DressUp();
            var view = CatView.Get();
            var showing = Core.Get<Character>()!.ShowPet(view, AccessorySortMask.All);
            StepUntil(() => showing.IsCompleted && !view.IsFading);
            Draw(view, Path.Combine(folder, $"pet-{name}.png"));
        }
    }

    static void Draw(CatView view, string file)
    {
        using var image = new RenderImage(Tile, Tile);
        var (figure, sheet) = (view.catSpineView!.anim, new ContactSheet(Tile, InRow));
        foreach (string clip in figure.Data.ClipNames)
        {
            view.StopCatAnimation();
            float length = figure.Play(clip)!.EndTime, now = 0;
            foreach (float moment in moments)
            {
                // Played, not jumped to: clothes take their time.
                Play((moment - now) * length);
                now = moment;
                image.Clear();
                image.RenderLimitedSizeObject(view.Node, room);
                sheet.Add(clip, SKImage.FromEncodedData(image.Read(withAlpha: true).ToPng()));
            }
        }
        sheet.Save(file);
    }
}
