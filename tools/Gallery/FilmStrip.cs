using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Several moments of a stage, side by side.</summary>
static class FilmStrip
{
    const float Size = 0.7f;

    /// <param name="moments">In seconds from now.</param>
    /// <param name="shown">The part of the window that each picture has.</param>
    /// <param name="before">Told the number of each picture before the game plays on to it.</param>
    public static void SaveStrip(this Stage stage, string file, ReadOnlySpan<double> moments, int inRow, SKRect shown,
        Action<int>? before = null)
    {
        float width = shown.Width * Size, height = shown.Height * Size;
        int rows = (moments.Length + inRow - 1) / inRow;
        using var strip = SKSurface.Create(new SKImageInfo((int)(inRow * width), (int)(rows * height)));
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        double now = 0;
        for (int i = 0; i < moments.Length; i++)
        {
            before?.Invoke(i);
            Play(moments[i] - now);
            now = moments[i];
            using var picture = stage.Take();
            var place = SKRect.Create(i % inRow * width, i / inRow * height, width, height);
            strip.Canvas.DrawImage(picture, shown, place, smooth);
        }
        using var whole = strip.Snapshot();
        Stage.Save(whole, file);
    }
}
