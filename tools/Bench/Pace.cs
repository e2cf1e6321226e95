using System.Diagnostics;
using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>Sixty frames a second, as in play: some things wait for frames, others for the machine.</summary>
static class Pace
{
    static readonly TimeSpan frameTime = TimeSpan.FromSeconds(1.0 / 60);

    /// <summary>
    /// Draws frames until the condition holds after one, and gives the milliseconds that the slowest has taken.
    /// </summary>
    public static double FramesUntil(this GameWindow window, Func<bool> done)
    {
        for (var slowest = TimeSpan.Zero; ;)
        {
            long start = Stopwatch.GetTimestamp();
            GameLoop.Step(() => window.Show(Camera.DrawAll, null));
            var took = Stopwatch.GetElapsedTime(start);
            if (took > slowest) slowest = took;
            if (done()) return slowest.TotalMilliseconds;
            if (took < frameTime) Thread.Sleep(frameTime - took);
        }
    }
}
