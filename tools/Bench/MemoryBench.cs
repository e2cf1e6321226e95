using Purlpaws.Desktop;
using Shell;

namespace Purlpaws.Tools;

/// <summary>An hour of play in a real window, level after level: the game must not grow fat on it.</summary>
static class MemoryBench
{
    const int Minutes = 60, LastLevel = 10;

    /// <summary>Only one step in so many is drawn, so that the hour passes in a few minutes.</summary>
    const int StepsAPicture = 10;

    public static void Run()
    {
        NativeHeap.KeepSmall();
        using var window = BenchWindow.Open(WindowShape.Wide.Width, WindowShape.Wide.Height);
        if (window == null) return;
        using var stage = new Stage(level: "1");
        Art.UsesThreads = true;
        double most = 0;
        for (int played = 1; Time.Real < Minutes * 60; played++)
        {
            PlayLevel(window);
            Open(played % LastLevel + 1, window);
            most = Math.Max(most, Environment.WorkingSet >> 20);
            if (played % 4 == 0) Tell(played);
        }
        Timer.Report("memory within an hour of play", most, "MB", 450);
    }

    /// <summary>To its end, feast and all.</summary>
    static void PlayLevel(GameWindow window)
    {
        int level = Game.CurrentLevelNumber;
        while (AwaitTurn(window) && Game.CurrentLevelNumber == level) SwapBest();
    }

    /// <returns>False if no turn comes any more.</returns>
    static bool AwaitTurn(GameWindow window)
    {
        const int patience = 20;
        double until = Time.Real + patience;
        do Show(window);
        while (!IsPlayersTurn && Time.Real < until);
        return IsPlayersTurn;
    }

    static void SwapBest()
    {
        if (Core.Get<SessionAssistant>()!.FindMoves().MaxBy(static move => move.potential) is { } best)
            Swipe(best.from, best.to);
    }

    static void Open(int number, GameWindow window)
    {
        var level = new LevelProfileAsset(number, "", LevelFiles.Read($"{number:000}")!);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Game,
            new GameSceneContext { LevelProfileAsset = level, ForceReloadEngineScene = true });
        for (int i = 0; i < 200 / StepsAPicture; i++) Show(window);
    }

    static void Show(GameWindow window)
    {
        PressPlay();
        GameLoop.Step(StepsAPicture - 1);
        GameLoop.Step(() => window.Show(Camera.DrawAll, null));
    }

    static void Tell(int played)
    {
        long cached = 0;
        Gpu.Context?.GetResourceCacheUsage(out _, out cached);
        Console.WriteLine($"     {played} levels, {Time.Real / 60:0} min: {Environment.WorkingSet >> 20} MB in all, "
            + $"{cached >> 20} in the drawing library's cache, "
            + $"{GC.GetGCMemoryInfo().TotalCommittedBytes >> 20} managed");
    }
}
