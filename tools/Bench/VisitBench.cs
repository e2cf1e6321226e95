using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// The first visit to each screen, which draws its art, in a real window. An unmeasured round first compiles the code,
/// which players get compiled; the driver compiles its shaders over the next few, and the median leaves those out.
/// Threads that read art leave garbage, and where its collection falls is chance: it is counted by its size.
/// </summary>
static class VisitBench
{
    const int Rounds = 9, FramesToLook = 60;

    public static void Run()
    {
        using var window = BenchWindow.Open(720, 960);
        if (window == null) return;

        using var stage = new Stage(720, 960);
        Play();
        var visits = Enumerable.Range(0, Rounds).SelectMany(_ =>
        {
            // Setting the folder forgets all that was drawn.
            stage.Restart(meanwhile: static () => Art.Folder = Art.Folder);
            return Play();
        });
        foreach (var screen in visits.ToLookup(static visit => visit.Screen))
        {
            Timer.Report($"the slowest frame of the first visit to the {screen.Key}",
                Timer.Middle(screen.Select(static visit => visit.Slowest)), "ms", 50);
            Timer.Report("what it allocates", Timer.Middle(screen.Select(static visit => visit.Megabytes)), "MB", 120);
        }

        List<(string Screen, double Slowest, double Megabytes)> Play()
        {
            var seen = new List<(string, double, double)>();
            stage.SkipToMap();
            Shopper.Become(level: 40, coins: 5000);
            Art.UsesThreads = Tasks.UsesThreads = true;
            var (bar, screens) = (Core.Get<UIBottomPanelManager>()!, Core.Get<SceneManager>()!);
            MapVisit.PassNews();
            Look();
            Visit("shop", bar.UiOnShopClick);
            Visit("home", bar.UiOnCatClick);
            Visit("wardrobe", bar.UiOnWardrobeClick);
            Visit("quests", bar.UiOnQuestClick);
            Visit("map", bar.UiOnPlayClick);
            Visit("level", static () => LevelsHelper.LoadLevelAndGoToGame(40, isUnlimited: false).Forget());
            return seen;

            void Visit(string screen, Action open)
            {
                long before = GC.GetTotalAllocatedBytes();
                open();
                seen.Add((screen, Look(), (GC.GetTotalAllocatedBytes() - before) / 1e6));
            }

            double Look()
            {
                int still = 0;
                return window.FramesUntil(
                    () => (still = screens.IsSceneFullyLoaded ? still + 1 : 0) >= FramesToLook, withCollections: false);
            }
        }
    }
}
