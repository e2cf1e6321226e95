using System.Diagnostics;
using System.Numerics;

namespace Purlpaws.Tools;

/// <summary>The first world in a real window, scrolled from bottom to top while its locations come in.</summary>
static class MapBench
{
    const int Visits = 5, FramesAtRest = 60;
    const float UnitsPerFrame = 40;

    public static void Run()
    {
        using var window = BenchWindow.Open(720, 960);
        if (window == null) return;

        using var stage = new Stage(720, 960);
        stage.SkipToMap();
        MapVisit.Reach(39);
        // As in the game, where scenery is drawn on other threads.
        Art.UsesThreads = true;
        var visits = Enumerable.Range(0, Visits).Select(_ => Visit()).ToList();

        Console.WriteLine($"     the first visit, which draws the art, has a frame of {visits[0].All.Max():0.0} ms");
        Timer.Report("a frame while it scrolls",
            Timer.Middle(visits.Select(static visit => Timer.Middle(visit.All))), "ms", 16);
        Timer.Report("the slowest frame in which a location comes in",
            Timer.Middle(visits.Select(visit => visit.Arrivals.Max())), "ms", 16);
        Timer.Report("the slowest frame of all", Timer.Middle(visits.Select(visit => visit.All.Max())), "ms", 33);

        (List<double> All, List<double> Arrivals) Visit()
        {
            MapVisit.EnterMap(new Shell.MapSceneContext(1, withArrow: false, scrollDown: false));
            for (int i = 0; i < FramesAtRest; i++) Frame();

            var view = Nodes.First<MapView>()!;
            var camera = view.MapCamera.Node;
            var (all, arrivals) = (new List<double>(), new List<double>());
            for (float before = float.MinValue; camera.Position.Y > before;)
            {
                (before, int locations) = (camera.Position.Y, view.currentLocations.Count);
                camera.Position += new Vector2(0, UnitsPerFrame);
                all.Add(Frame());
                if (view.currentLocations.Count > locations) arrivals.Add(all[^1]);
            }
            return (all, arrivals);
        }

        double Frame()
        {
            long start = Stopwatch.GetTimestamp();
            GameLoop.Step(() => window.Show(Camera.DrawAll, null));
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
