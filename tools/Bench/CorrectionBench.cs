
namespace Purlpaws.Tools;

/// <summary>What the correction for colour-blind players adds to a frame of a level, in a real window.</summary>
static class CorrectionBench
{
    public static void Run()
    {
        using var window = BenchWindow.Open(720, 960);
        if (window == null) return;
        using var stage = new Stage(720, 960, level: "3");
        GameLoop.Step(300);

        var (plain, corrected) = Timer.Milliseconds(100, () => Frame(null), () => Frame(1));
        Timer.Report($"the colour correction adds to a frame of {plain:0.#} ms", corrected - plain, "ms", 4);

        void Frame(int? correction)
        {
            ScreenEffect.Correction = correction;
            GameLoop.Step(() => window.Show(Camera.DrawAll, null));
        }
    }
}
