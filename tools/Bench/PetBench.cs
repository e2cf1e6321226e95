/*
 * Times a frame with a parade of dressed pets, then a thousand changes of clothes on one of them,
 * and the memory these leave behind. Change puts on a jumper and draws frames until the chest
 * shows one. The parade has to be measured first, as all but one of its pets are destroyed for the
 * second part.
 */
using System.Diagnostics;
using Shell;

namespace Purlpaws.Tools;

/// <summary>Dressed pets in a real window.</summary>
static class PetBench
{
    const int Width = 720, Height = 960, Changes = 1000;

    public static void Run()
    {
        using var window = BenchWindow.Open(Width, Height);
        if (window == null) return;
        using var stage = new Stage(Width, Height);
        stage.SkipToMap();

        // The parade covers it.
        Core.Get<SceneManager>()!.CurrentScene!.Node.Active = false;
        var views = Outfitter.Parade();
        for (int i = 0; i < 120; i++) Frame();
        Timer.Report("a frame with twelve dressed pets", Timer.Milliseconds(300, Frame), "ms", 16);

        var (pet, view) = (Core.Get<Character>()!, views[0]);
        views.Skip(1).ToList().ForEach(static other => other.Node.Destroy());
        Outfitter.Adopt("cat_tabby");
        var showing = pet.ShowPet(view, AccessorySortMask.All);
        Drive.StepUntil(() => showing.IsCompleted);
        InventoryItem[] jumpers = [Outfitter.Give(Outfitter.Jumper, 0), Outfitter.Give(Outfitter.Jumper, 1)];

        // A hundred changes come before memory is read, so what is made only at first does not
        // count as left behind. The last of them wears jumper 1, so the next, number 0, is again a
        // real change.
        for (int i = 0; i < Changes / 10; i++) Change(i);
        long before = Memory();
        // Sorting runs all the changes, here and once, between the two readings of memory; the
        // middle one is taken.
        double usual = Enumerable.Range(0, Changes).Select(Change).Order().ElementAt(Changes / 2);
        Timer.Report("a change of clothes, until it shows", usual, "ms", 50);
        Timer.Report("memory that a thousand changes leave", (Memory() - before) / (double)(1 << 20), "MB", 16);

        void Frame() => GameLoop.Step(() => window.Show(Camera.DrawAll, null));

        double Change(int count)
        {
            long start = Stopwatch.GetTimestamp();
            pet.DressItem(jumpers[count % 2], withSound: false);
            do Frame();
            while (view.GetCloth(CharacterSlotType.Chest) == null);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }

    /// <summary>
    /// Collects garbage first, and lets finalizers give back what they hold, so that the difference
    /// shows what is kept. The working set counts native memory too.
    /// </summary>
    static long Memory()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        return Environment.WorkingSet;
    }
}
