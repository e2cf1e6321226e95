using Purlpaws.Desktop;
using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// A tour of all screens in a real window, and two hours of play, level after level: the game must not grow fat on it.
/// </summary>
static class MemoryBench
{
    const int Minutes = 60, LastLevel = 10;

    /// <summary>
    /// Differences smaller than this, in megabytes, may only be what the garbage collector has not cleared away yet.
    /// </summary>
    const int Noise = 10;

    static readonly string[] screens =
    [
        SceneName.Map, SceneName.Cat, SceneName.Wardrobe, SceneName.Shop, SceneName.FashionHut,
        SceneName.FashionLeaders, SceneName.CollectionShop, SceneName.Map,
    ];

    /// <summary>Only one in so many steps is drawn, so that the hour passes in a few minutes.</summary>
    const int StepsAPicture = 10;

    public static void Run()
    {
        NativeHeap.KeepSmall();
        // A software driver, which hardly a player has, would add some 150 MB of its own.
        using var window = BenchWindow.Open(WindowShape.Wide.Width, WindowShape.Wide.Height, usesCard: false);
        if (window == null) return;
        using var stage = new Stage();
        stage.SkipToMap();
        MapVisit.Reach(MapVisit.LastLevel);
        Art.UsesThreads = true;
        Timer.Report("memory on a tour of all screens", Tour(window), "MB", 450);
        var first = PlayUntil(Time.Real + Minutes * 60, window);
        var second = PlayUntil(Time.Real + Minutes * 60, window);
        Timer.Report("memory within an hour of play", first.Max(), "MB", 450);
        // Not of the most, which depends on when the garbage was last collected.
        Timer.Report("what the second hour adds", Timer.Middle(second) - Timer.Middle(first), "MB", Noise);
    }

    /// <summary>
    /// Opens all screens, and a level of each world, as each has a scenery of its own. Returns the most memory that was
    /// in use.
    /// </summary>
    static double Tour(GameWindow window)
    {
        double most = 0;
        foreach (string screen in screens)
        {
            Core.Get<SceneManager>()!.LoadScene(screen);
            Look();
        }
        foreach (var world in Core.Get<WorldDB>()!.dataList)
        {
            Open(Core.Get<WorldDB>()!.GetStartLevel(world) + 1, window);
            Look();
        }
        return most;

        void Look()
        {
            for (int i = 0; i < 300 / StepsAPicture; i++) Show(window);
            long now = Environment.WorkingSet >> 20;
            most = Math.Max(most, now);
            Console.WriteLine($"     {Core.Get<SceneManager>()!.CurrentScene?.SceneName}: {now} MB");
        }
    }

    /// <returns>The megabytes in use after each level.</returns>
    static List<double> PlayUntil(double end, GameWindow window)
    {
        var ends = new List<double>();
        for (int played = 1; Time.Real < end; played++)
        {
            PlayLevel(window);
            Open(played % LastLevel + 1, window);
            ends.Add(Environment.WorkingSet >> 20);
            if (played % 10 == 0) Tell();
        }
        return ends;
    }

    /// <summary>Plays a level to its end, with the feast.</summary>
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

    static void Tell()
    {
        Console.WriteLine($"     {Time.Real / 60:0} min: {Environment.WorkingSet >> 20} MB in all, "
            + $"{GC.GetGCMemoryInfo().TotalCommittedBytes >> 20} managed");
    }
}
