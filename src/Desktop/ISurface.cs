using SkiaSharp;

namespace Purlpaws.Desktop;

/// <summary>What the window's pictures are drawn on.</summary>
interface ISurface : IDisposable
{
    void Resize(int width, int height);

    /// <summary>Draws a picture and shows it; <paramref name="keep"/> gets a
    /// copy before it goes to the screen.</summary>
    void Show(Action<SKCanvas> draw, Action<SKImage>? keep);
}
