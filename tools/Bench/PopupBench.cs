/*
 * Opens popups over a running level and reports the slowest frame of an opening, split into
 * drawing and the rest. Open shows one popup, follows it for 30 frames and removes it; Frame does
 * a step and returns only the time from the start of drawing. Each kind is opened once beforehand,
 * then 20 openings are measured and the middle one is reported.
 */
using System.Diagnostics;

namespace Purlpaws.Tools;

/// <summary>Popups that open over a level, in a real window: none may hold up a frame.</summary>
static class PopupBench
{
    const int Openings = 20, Frames = 30;

    /// <summary>
    /// The type written for each lambda's parameter tells Shown which component to take from the
    /// template.
    /// </summary>
    static readonly Func<BaseUI>[] popups =
    [
        static () => Shown(Footprint.ForceUpdatePopup, static (ForceUpdateUI popup) => popup.Show(null, true)),
        static () => Shown(Footprint.IncomingUpdatePopup, static (ForceUpdateUI popup) => popup.Show()),
        static () => Shown(Footprint.LoadingProgress, static (HintUI popup) => popup.Show()),
    ];

    public static void Run()
    {
        using var window = BenchWindow.Open(720, 1280);
        if (window == null) return;
        using var stage = new Stage(720, 1280, level: "3");
        GameLoop.Step(300);

        double before = Timer.Milliseconds(50, () => Frame());
        // The first of each kind has its art drawn.
        foreach (var open in popups) Open(open);
        // The three kinds take turns, so the first two open seven times and the third six. ToArray
        // keeps the results; without it, each query below would open all the popups again.
        var slowest = Enumerable.Range(0, Openings).Select(i => Open(popups[i % popups.Length])).ToArray();
        double update = slowest.Select(static frame => frame.Update).Order().ElementAt(Openings / 2);
        double all = slowest.Select(static frame => frame.All).Order().ElementAt(Openings / 2);

        Console.WriteLine($"     a frame without a popup takes {before:0.0} ms, building one {update:0.0} ms");
        Timer.Report("the slowest frame while a popup opens", all, "ms", 16);

        // How long drawing took.
        double Frame()
        {
            // Set only when the loop comes to drawing, so the update before it is left out.
            long start = 0;
            GameLoop.Step(() =>
            {
                start = Stopwatch.GetTimestamp();
                window.Show(Camera.DrawAll, null);
            });
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        (double Update, double All) Open(Func<BaseUI> open)
        {
            double slowestUpdate = 0, slowestFrame = 0;
            BaseUI? popup = null;
            for (int i = 0; i < Frames; i++)
            {
                long start = Stopwatch.GetTimestamp();
                // Opened in the first of the frames and inside its time, so that building the
                // popup counts.
                popup ??= open();
                // Frame runs first and the whole time is read after it, so the second figure
                // includes the first: 12 ms with 8 of drawing leaves 4 for the update.
                double drawing = Frame(), frame = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                slowestUpdate = Math.Max(slowestUpdate, frame - drawing);
                slowestFrame = Math.Max(slowestFrame, frame);
            }
            // The steps let it go before the next one opens, and are not timed.
            popup!.HideAndDestroy();
            GameLoop.Step(60);
            return (slowestUpdate, slowestFrame);
        }
    }

    static T Shown<T>(string template, Action<T> show) where T : BaseUI
    {
        var popup = Helpers.CreateInstance<T>(template)!;
        show(popup);
        return popup;
    }
}
