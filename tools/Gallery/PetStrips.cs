using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Every clip of a dressed pet: clothes must stay where they belong in all of them.</summary>
static class PetStrips
{
    const int Tile = 190, InRow = 12, LargeTile = 300, LargeInRow = 8;

    const string Bare = "bare";

    /// <summary>The pictures of a clip, as shares of its length.</summary>
    static readonly float[] moments = [0.2f, 0.45f, 0.7f];

    static readonly Area room = Area.Around(new Vector2(20, 270), new Vector2(660));

    /// <param name="names">The pets' items, such as "dog_corgi"; none for the tabby. Clips among them are drawn alone,
    /// large, and as shadows too: a mood should be told by its outline. "bare" takes the clothes off, and the garments
    /// named go on in place of the usual ones.</param>
    public static void Draw(string folder, string[] names)
    {
        string[] pets = Array.FindAll(names, static name => name.StartsWith("cat_") || name.StartsWith("dog_"));
        string[] clips = Array.FindAll(names, static name => SkeletonData.Get("pets/bramble").HasClip(name));
        string[] clothes = [.. names.Except(pets).Except(clips).Where(static name => name != Bare)];
        foreach (string name in pets is [] ? ["cat_tabby"] : pets)
        {
            using var stage = new Stage();
            stage.SkipToMap();
            Outfitter.Adopt(name);
            foreach (string garment in clothes) Core.Get<Character>()!.DressItem(Outfitter.Give(garment), false);
            if (clothes is [] && !names.Contains(Bare)) Outfitter.DressUp();
            var view = CatView.Get();
            var showing = Core.Get<Character>()!.ShowPet(view, AccessorySortMask.All);
            StepUntil(() => showing.IsCompleted && !view.IsFading);
            // The view would stop the clips of moods that the pet isn't in.
            view.Enabled = false;
            if (clips is []) Draw(view, Path.Combine(folder, $"pet-{name}.png"));
            else DrawLarge(view, clips, Path.Combine(folder, $"clips-{name}.png"));
        }
    }

    static void DrawLarge(CatView view, string[] clips, string file)
    {
        using var image = new RenderImage(LargeTile, LargeTile);
        var (figure, sheet) = (view.catSpineView!.anim, new ContactSheet(LargeTile, LargeInRow));
        foreach (string clip in clips)
        {
            view.StopCatAnimation();
            float length = figure.Play(clip)!.EndTime;
            var shadows = new List<SKImage>();
            for (int i = 0; i < LargeInRow; i++)
            {
                Play(length / (LargeInRow + 1));
                image.Clear();
                image.RenderLimitedSizeObject(view.Node, room);
                var picture = SKImage.FromEncodedData(image.Read(withAlpha: true).ToPng());
                shadows.Add(ShadowOf(picture));
                sheet.Add($"{clip} {length * (i + 1) / (LargeInRow + 1):0.00}", picture);
            }
            foreach (var shadow in shadows) sheet.Add(" ", shadow);
        }
        sheet.Save(file);
    }

    static SKImage ShadowOf(SKImage picture)
    {
        using var surface = SKSurface.Create(new SKImageInfo(picture.Width, picture.Height));
        using var black =
            new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn) };
        surface.Canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, black);
        return surface.Snapshot();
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
