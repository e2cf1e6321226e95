using Purlpaws.Engine;
using SkiaSharp;

namespace Purlpaws.Desktop;

/// <summary>The splash as it begins, painted in advance: the window shows it while the game gets up.
/// <c>Gallery window</c> makes it anew.</summary>
static class FirstPicture
{
    /// <summary>
    /// Beside the picture in a window that was asked to be wide: about what the game will show there.
    /// </summary>
    static readonly SKColor around = SKColor.Parse("#B8C2A6");

    public static void Show(GameWindow window)
    {
        string file = Path.Combine(Assets.Folder, "art", "splash.jpg");
        using var picture = SKImage.FromEncodedData(file);
        if (picture == null)
        {
            EngineLog.Error($"There is no first picture in {file}");
            return;
        }
        window.Show((canvas, area) =>
        {
            canvas.Clear(around);
            canvas.Save();
            canvas.ClipRect(area);
            // As wide as the play area; a low one shows less of the top and the bottom.
            float height = area.Width * picture.Height / picture.Width;
            canvas.DrawImage(picture, SKRect.Create(area.Left, area.MidY - height / 2, area.Width, height),
                new SKSamplingOptions(SKFilterMode.Linear));
            canvas.Restore();
        }, keep: null);
        StartClock.Tell(StartClock.FirstPicture);
    }
}
