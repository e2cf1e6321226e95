/*
 * Lets the pet use its paw, and then its tail, on a full plate four times each, and times each
 * frame while the plate is in use. Frames with the paw or tail in sight go into one list, the
 * others of the same use into a second, which shows what the sight itself adds. Each ability has a
 * stage of its own.
 */
using System.Diagnostics;
using Purlpaws.Abilities;

namespace Purlpaws.Tools;

/// <summary>The frames in which the pet's paw or tail is seen over the board, in a real window.</summary>
static class PawBench
{
    const int Width = 720, Height = 960, Uses = 4;

    public static void Run()
    {
        using var window = BenchWindow.Open(Width, Height);
        if (window == null) return;
        foreach (var ability in (AbilityType[])[AbilityType.PawOnBowl, AbilityType.TailOnBowl])
        {
            using var stage = new Stage(Width, Height, level: "10");
            Drive.AwaitTurn();
            var plate = BoosterPlay.LayPlate(isAutomatic: true, ability);
            List<double> times = [], others = [];
            for (int use = 0; use < Uses; use++)
            {
                // Filling the plate to its capacity sets off its use; the steps until then are not
                // timed.
                plate.CollectFish(plate.Capacity, animated: false);
                Drive.StepUntil(() => plate.IsInUse);
                while (plate.IsInUse)
                {
                    long start = Stopwatch.GetTimestamp();
                    GameLoop.Step(() => window.Show(Camera.DrawAll, null));
                    (IsPawSeen() ? times : others).Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                }
                Drive.AwaitTurn();
            }
            times.Sort();
            others.Sort();
            Timer.Report($"{ability}: the usual frame before and after", others[others.Count / 2], "ms", 16);
            Timer.Report($"{ability}: the usual frame", times[times.Count / 2], "ms", 16);
            // With 50 frames this is index 45 of the sorted times, so 45 frames took no longer. An
            // empty list would throw here.
            Timer.Report($"{ability}: nine frames in ten", times[times.Count * 9 / 10], "ms", 16);
        }
    }

    static bool IsPawSeen() =>
        Nodes.All<CatPaw>().Exists(static paw => paw.skeletonAnimation.Node.Active || paw.artTale.Node.Active);
}
