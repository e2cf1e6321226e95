using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>The real window for what is measured with a picture.</summary>
static class BenchWindow
{
    /// <summary>Opens a window; null, which counts as a miss, where there is no screen.</summary>
    public static GameWindow? Open(int width, int height, bool usesCard = true)
    {
        GameLoop.Reset();
        var window = GameWindow.Open(width, height, usesCard);
        if (window == null) Timer.ReportNoWindow();
        return window;
    }
}
