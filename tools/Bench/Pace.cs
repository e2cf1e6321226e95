using System.Diagnostics;
using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>Sixty frames a second, as in play: some things wait for frames, others for the machine.</summary>
static class Pace
{
    static readonly TimeSpan frameTime = TimeSpan.FromSeconds(1.0 / 60);

    /// <summary>Draws frames until the condition holds after one.</summary>
    public static void FramesUntil(this GameWindow window, Func<bool> done)
    {
        while (true)
        {
            long start = Stopwatch.GetTimestamp();
            GameLoop.Step(() => window.Show(Camera.DrawAll, null));
            if (done()) return;
            if (frameTime - Stopwatch.GetElapsedTime(start) is { Ticks: > 0 } rest) Thread.Sleep(rest);
        }
    }
}
