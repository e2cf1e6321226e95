using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>What the correction for colour-blind players adds to a frame of a level, in a real window.</summary>
static class CorrectionBench
{
    public static void Run()
    {
        GameLoop.Reset();
        using var window = GameWindow.Open(720, 960);
        if (window == null)
        {
            Timer.ReportNoWindow();
            return;
        }
        using var stage = new Stage(720, 960, level: "3");
        GameLoop.Step(300);

        double plain = Frame();
        AccessibilitySamples.Settings.ViewModel.SetColorCorrectionMode(ColorMode.Deuteranopia);
        Timer.Report("the colour correction adds to a frame", Frame() - plain, "ms", 4);

        double Frame() => Timer.Milliseconds(100, () => GameLoop.Step(() => window.Show(Camera.DrawAll, null)));
    }
}
