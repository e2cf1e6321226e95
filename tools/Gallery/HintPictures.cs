using SkiaSharp;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws.Tools;

/// <summary>All that the pet can think of.</summary>
static class HintPictures
{
    static readonly int2[] corner = [new(2, 2), new(3, 2), new(4, 2), new(2, 3), new(2, 4)];

    static readonly double[] waiting = [1, 1.3, 1.6, 2, 2.5, 3, 4, 5];

    public static void Draw(string folder)
    {
        foreach (string level in (string[])["001", "003"])
        {
            using var play = new Stage(540, 960, level);
            Play(3);
            play.SaveStrip(Path.Combine(folder, $"waiting-{level}.png"), waiting, waiting.Length,
                SKRect.Create(540, 960));
        }

        var types = Enum.GetValues<CatHintType>()[1..];
        using var sheet = SKSurface.Create(new SKImageInfo(4 * 540, 3 * 320));
        using var stage = new Stage(540, 960, "mixes");
        Play(4);
        for (int i = 0; i < types.Length; i++)
        {
            var solution = new Solution { color = Slot.GetSlot(1, 2)!.chip!.color, mix = types[i] == CatHintType.Mix };
            solution.chips.AddRange(corner.Select(static cell => Slot.GetSlot(cell)!.chip!));
            Core.Get<GameUI>()!.ShowHint(types[i], new Move { from = new(1, 2), to = new(2, 2), solution = solution });
            Play(2.2);
            using var picture = stage.Take();
            var place = SKRect.Create(i % 4 * 540, i / 4 * 320, 540, 320);
            sheet.Canvas.DrawImage(picture, SKRect.Create(540, 320), place, SKSamplingOptions.Default);
        }
        using var whole = sheet.Snapshot();
        Stage.Save(whole, Path.Combine(folder, "thoughts.png"));
    }
}
