/*
 * Times how long a round of three random looks takes until SetupLooks has completed. The same
 * twenty rounds are played twice: first with a new, empty cache folder, so that art has to be
 * drawn, then with what the first pass left behind. Round and NewLook both wait by running frames
 * in the window until their task completes.
 */
using System.Diagnostics;
using Shell;

namespace Purlpaws.Tools;

/// <summary>Rounds of the contest's votes, with random looks, in a real window at sixty frames a second.</summary>
static class VotingBench
{
    const int Width = 720, Height = 960, Rounds = 20;

    public static void Run()
    {
        using var window = BenchWindow.Open(Width, Height);
        if (window == null) return;
        using var stage = new Stage(Width, Height);
        stage.SkipToMap();
        Core.Get<SceneManager>()!.CurrentScene!.Node.Active = false;
        var cache = Directory.CreateTempSubdirectory("art");
        (Art.UsesThreads, Art.CacheFolder) = (true, cache.FullName);
        var podium = Helpers.CreateInstance<VotingScreenUI>(Footprint.VotingScreen)!;
        podium.Show();

        // Made once and kept in an array, since the second pass must meet the same looks as the
        // first.
        CatLook[][] rounds = [.. Enumerable.Range(0, Rounds).Select(_ => new[] { NewLook(), NewLook(), NewLook() })];
        // The banner of a round covers this.
        Console.WriteLine($"     a round with art that was never drawn stands after {Median(Play()):0} ms");
        double[] times = Play();
        Console.WriteLine($"     with drawn art, half of the rounds stand within {Median(times):0} ms");
        // This is index 18 of the 20 sorted times, so one round may be slower.
        Timer.Report("and 19 of 20 within", times[Rounds * 19 / 20 - 1], "ms", 300);
        Art.CacheFolder = null;
        cache.Delete(recursive: true);

        double[] Play() => [.. rounds.Select(Round).Order()];

        double Round(CatLook[] looks, int number)
        {
            podium.Setup(number + 1, Rounds);
            long start = Stopwatch.GetTimestamp();
            var coming = podium.SetupLooks(looks);
            window.FramesUntil(() => coming.IsCompleted);
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Comes after the time is taken, so that clearing the podium isn't counted.
            podium.ReleaseCats();
            return taken;
        }

        CatLook NewLook()
        {
            var making = CatLookMaker.Create([], CancellationToken.None, isDog: false);
            window.FramesUntil(() => making.IsCompleted);
            return making.Result!;
        }
    }

    /// <summary>
    /// Relies on the order that Play gives the times; of 20 it takes index 10.
    /// </summary>
    static double Median(double[] sorted) => sorted[sorted.Length / 2];
}
