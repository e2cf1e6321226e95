/*
 * Scrolls the map of each world from its start level upwards, in three journeys, and reports frame
 * times and the memory in use. Visit enters a map, lets it rest and returns the times of all
 * scrolling frames, and apart from them those in which a location came in. Run gathers the visits
 * of all journeys in one list and takes the middle of them, so that a single slow world does not
 * decide.
 */
using System.Diagnostics;
using System.Numerics;
using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>All worlds in a real window, each scrolled from bottom to top while its locations come in.</summary>
static class MapBench
{
    const int Journeys = 3, FramesAtRest = 60;
    const float UnitsPerFrame = 40;

    public static void Run()
    {
        NativeHeap.KeepSmall();
        using var window = BenchWindow.Open(720, 960);
        if (window == null) return;

        using var stage = new Stage(720, 960);
        stage.SkipToMap();
        MapVisit.Reach(MapVisit.LastLevel);
        // As in the game, where scenery is drawn on other threads.
        Art.UsesThreads = true;
        var worlds = Core.Get<WorldDB>()!;
        var visits = new List<(List<double> All, List<double> Arrivals)>();
        double memory = 0, first = 0;
        for (int journey = 0; journey < Journeys; journey++)
        {
            foreach (var world in worlds.dataList)
            {
                visits.Add(Visit(worlds.GetStartLevel(world) + 1));
                // Shifting by 20 bits turns bytes into whole megabytes, rounded down. The highest
                // value after any visit is kept.
                memory = Math.Max(memory, Environment.WorkingSet >> 20);
                Console.WriteLine(
                    $"     {world.name}: {Timer.Middle(visits[^1].All):0.0} ms, {Environment.WorkingSet >> 20} MB");
            }
            // At this moment the list holds the first journey only, so this is its slowest frame.
            if (journey == 0) first = visits.Max(static visit => visit.All.Max());
        }

        Console.WriteLine($"     the first visits, which draw the art, have a frame of {first:0.0} ms");
        Timer.Report("a frame while it scrolls",
            Timer.Middle(visits.Select(static visit => Timer.Middle(visit.All))), "ms", 16);
        // Max throws on an empty list, so every visit has to see at least one location come in.
        Timer.Report("the slowest frame in which a location comes in",
            Timer.Middle(visits.Select(visit => visit.Arrivals.Max())), "ms", 16);
        Timer.Report("the slowest frame of all", Timer.Middle(visits.Select(visit => visit.All.Max())), "ms", 33);
        Timer.Report("memory after all worlds, three times", memory, "MB", 550);

        (List<double> All, List<double> Arrivals) Visit(int level)
        {
            MapVisit.EnterMap(new Shell.MapSceneContext(level, withArrow: false, scrollDown: false));
            // These frames are not kept, so what entering the map costs stays out of the figures
            // for scrolling.
            for (int i = 0; i < FramesAtRest; i++) Frame();

            var view = Nodes.First<MapView>()!;
            var camera = view.MapCamera.Node;
            var (all, arrivals) = (new List<double>(), new List<double>());
            // Goes on as long as the last frame left the camera higher than before. Something has
            // to hold it at the top during a frame: once the 40 units are taken back, its height
            // equals the earlier one and the loop ends.
            for (float before = float.MinValue; camera.Position.Y > before;)
            {
                (before, int locations) = (camera.Position.Y, view.currentLocations.Count);
                camera.Position += new Vector2(0, UnitsPerFrame);
                all.Add(Frame());
                // The list is longer after the frame than before it, so a location came in; its
                // time then stands in both lists.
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
