using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips of a player who waits until a hint comes.</summary>
static class HintPictures
{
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
    }
}
