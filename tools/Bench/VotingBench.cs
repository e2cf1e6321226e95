using System.Diagnostics;
using Purlpaws.Desktop;
using Shell;

namespace Purlpaws.Tools;

/// <summary>Rounds of the contest's votes, with looks of chance, in a real window at sixty frames a second.</summary>
static class VotingBench
{
    const int Width = 720, Height = 960, Rounds = 20, CatsInRound = 3;

    public static void Run()
    {
        GameLoop.Reset();
        using var window = GameWindow.Open(Width, Height);
        if (window == null)
        {
            Timer.ReportNoWindow();
            return;
        }
        using var stage = new Stage(Width, Height);
        stage.SkipToMap();
        Core.Get<SceneManager>()!.CurrentScene!.Node.Active = false;
        var cache = Directory.CreateTempSubdirectory("art");
        (Art.UsesThreads, Art.CacheFolder) = (true, cache.FullName);
        var podium = Helpers.CreateInstance<VotingScreenUI>(Footprint.VotingScreen)!;
        podium.Show();

        // The first round also pays for compiling code and shaders.
        double first = Round(0);
        double[] times = [.. Enumerable.Range(1, Rounds).Select(Round).Order()];
        Console.WriteLine($"     the first round of a run stands after {first:0} ms, half of the others within "
            + $"{times[Rounds / 2]:0} ms");
        Timer.Report("19 of 20 rounds stand within", times[Rounds * 19 / 20 - 1], "ms", 300);
        Art.CacheFolder = null;
        cache.Delete(recursive: true);

        double Round(int number)
        {
            CatLook[] looks = [.. Enumerable.Range(0, CatsInRound).Select(_ => NewLook())];
            podium.Setup(number + 1, Rounds);
            long start = Stopwatch.GetTimestamp();
            var coming = podium.SetupLooks(looks);
            window.FramesUntil(() => coming.IsCompleted);
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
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
}
