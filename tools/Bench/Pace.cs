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
    /// <param name="withCollections">Counts what the garbage collector took of a frame, too.</param>
    public static double FramesUntil(this GameWindow window, Func<bool> done, bool withCollections = true)
    {
        for (var slowest = TimeSpan.Zero; ;)
        {
            long start = Stopwatch.GetTimestamp();
            var collected = GC.GetTotalPauseDuration();
            GameLoop.Step(() => window.Show(Camera.DrawAll, null));
            var took = Stopwatch.GetElapsedTime(start);
            var counts = withCollections ? took : took - (GC.GetTotalPauseDuration() - collected);
            if (counts > slowest) slowest = counts;
            if (done()) return slowest.TotalMilliseconds;
            if (took < frameTime) Thread.Sleep(frameTime - took);
        }
    }
}
