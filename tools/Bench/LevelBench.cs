/*
 * Opens a level of each world from the map and times how long it takes to come in sight, and its
 * slowest frame on the way. A first pass fills an empty art folder; the limit is for the rounds
 * after it. Open ends on the map again, where the next opening starts.
 */
using System.Diagnostics;
using Shell;

namespace Purlpaws.Tools;

/// <summary>A level of each world opens in a real window, with what lies behind its board.</summary>
static class LevelBench
{
    const int Rounds = 5;

    public static void Run()
    {
        using var window = BenchWindow.Open(720, 960);
        if (window == null) return;

        using var stage = new Stage(720, 960);
        stage.SkipToMap();
        var (worlds, screens) = (Core.Get<WorldDB>()!, Core.Get<SceneManager>()!);
        int[] levels = worlds.dataList.ConvertAll(world => worlds.GetStartLevel(world) + 1).ToArray();
        MapVisit.Reach(levels[^1]);
        // As in the game, where art is drawn on other threads and kept on disk.
        string kept = Directory.CreateTempSubdirectory("bench-").FullName;
        (Art.UsesThreads, Art.CacheFolder) = (true, kept);

        // ToList makes the openings happen here. Left lazy, they would run only when the maximum
        // is taken below, after the other rounds had already drawn the art.
        var first = levels.Select(Open).ToList();
        var again = Enumerable.Range(0, Rounds).SelectMany(_ => levels.Select(Open)).ToList();
        double all = Timer.Middle(again.Select(static opening => opening.All));
        double slowest = Timer.Middle(again.Select(static opening => opening.Slowest));
        Console.WriteLine($"     in sight after {all:0} ms; the first time, which draws the art, after "
            + $"{first.Max(static opening => opening.All):0} ms");
        Timer.Report("the slowest frame while it comes in sight", slowest, "ms", 100);
        Directory.Delete(kept, recursive: true);

        (double All, double Slowest) Open(int level)
        {
            long start = Stopwatch.GetTimestamp();
            LevelsHelper.LoadLevelAndGoToGame(level, isUnlimited: false).Forget();
            // Loading goes on by itself after the call, so the start of the transition is awaited
            // first; otherwise the wait for its end could be over after one frame.
            window.FramesUntil(() => screens.IsInTransition);
            window.FramesUntil(() => !screens.IsInTransition);
            // Only the frames of this last wait count for the slowest one, while the time taken
            // runs from the call that loads the level.
            double slowest = window.FramesUntil(() => screens.IsSceneFullyLoaded);
            double took = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Drive.Play(1);
            Drive.PressBack();
            Drive.AwaitScreen(SceneName.Map);
            return (took, slowest);
        }
    }
}
