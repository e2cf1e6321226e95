using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>A window that isn't there: plays the game and takes pictures of it.</summary>
sealed class Stage : IDisposable
{
    readonly SKSurface surface;
    readonly string data = Directory.CreateTempSubdirectory("gallery-").FullName;

    /// <param name="level">A level's number, or the name of a test board; without one the game starts as usual.</param>
    public Stage(int width, int height, string? level = null, string? language = null)
    {
        GameLoop.Reset();
        Statics.Reset();
        Screen.SetWindow(width, height);
        surface = SKSurface.Create(new SKImageInfo(width, height));
        GameStart.Run(new GameOptions { DataFolder = data, Level = level, Seed = 1 });
        if (language == null) return;
        Play(0.05);
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
    }

    public void Play(double seconds) => GameLoop.Step((int)Math.Round(seconds * 60));

    /// <summary>What is seen in the next frame.</summary>
    public SKImage Take()
    {
        GameLoop.Step(() => Camera.DrawAll(surface.Canvas, AreaOfPlay()));
        return surface.Snapshot();
    }

    public void Save(string file)
    {
        using var picture = Take();
        Save(picture, file);
    }

    /// <summary>Pictures of several moments from now on, side by side.</summary>
    /// <param name="before">Told the number of each picture before the game plays on to it.</param>
    public void SaveStrip(
        string file, ReadOnlySpan<double> moments, int inRow, SKRect shown, Action<int>? before = null)
    {
        const float size = 0.7f;
        float width = shown.Width * size, height = shown.Height * size;
        int rows = (moments.Length + inRow - 1) / inRow;
        using var strip = SKSurface.Create(new SKImageInfo((int)(inRow * width), (int)(rows * height)));
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        double now = 0;
        for (int i = 0; i < moments.Length; i++)
        {
            before?.Invoke(i);
            Play(moments[i] - now);
            now = moments[i];
            using var picture = Take();
            var place = SKRect.Create(i % inRow * width, i / inRow * height, width, height);
            strip.Canvas.DrawImage(picture, shown, place, smooth);
        }
        using var whole = strip.Snapshot();
        Save(whole, file);
    }

    public static void Save(SKImage picture, string file)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        png.SaveTo(stream);
    }

    public void Dispose()
    {
        surface.Dispose();
        GameLoop.Reset();
        Directory.Delete(data, recursive: true);
    }

    static SKRect AreaOfPlay()
    {
        var area = Screen.PlayArea;
        return SKRect.Create(area.Left, area.Bottom, area.Width, area.Height);
    }
}
