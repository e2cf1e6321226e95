/*
 * Dresses a cat in a real window and measures how long a garment takes until it is shown: never
 * seen, seen before in a wardrobe cell, and over many repeated changes, where memory is watched
 * too. Change does the timing and LookAt the showing in a cell, while Done waits for tasks by
 * running frames. Art is kept in a temporary cache folder that is deleted at the end.
 */
using System.Diagnostics;
using Purlpaws.Desktop;
using Shell;

namespace Purlpaws.Tools;

/// <summary>Every garment in changing colours and patterns, in a real window at sixty frames a second.</summary>
static class ClothesBench
{
    const int Width = 720, Height = 960, Changes = 1000, FramesToLook = 60;

    static readonly CancellationTokenSource never = new();

    public static void Run()
    {
        NativeHeap.KeepSmall();
        using var window = BenchWindow.Open(Width, Height);
        if (window == null) return;
        using var stage = new Stage(Width, Height);
        stage.SkipToMap();
        // Hides the map, so that its drawing doesn't count.
        Core.Get<SceneManager>()!.CurrentScene!.Node.Active = false;
        var cache = Directory.CreateTempSubdirectory("art");
        (Art.UsesThreads, Art.CacheFolder) = (true, cache.FullName);

        var items = Core.Get<ItemDB>()!.allItems;
        string[] patterns = [.. items.Where(static item => item.itemTag == ItemTag.PatternItem).Select(it => it.guid)];
        Item[] clothes = [.. items.Where(static item =>
            item.charSlotType is CharacterSlotType.Head or CharacterSlotType.Neck or CharacterSlotType.Chest)];
        var pet = Done(CatView.GetAndSetupNew(GuidHelper.TABBY_CAT_GUID, never))!;
        pet.SetScale(2);
        Helpers.SetRendererSortingLayer(pet.Node, DrawLayers.PopupTop);
        // The first garment of a run also pays for compiling code and shaders.
        Change(clothes[0], 0);

        // Odd places are unseen and even ones seen, without the first, which is already worn: of
        // seven garments 1, 3, 5 and 2, 4, 6.
        Item[] unseen = [.. clothes.Where(static (_, i) => i % 2 == 1)], seen = [.. clothes.Skip(1).Except(unseen)];
        Console.WriteLine($"     a garment that was never seen shows after {Timer.Middle(unseen.Select(Change)):0} ms");
        Timer.Report("one that was seen in a cell shows for the first time after",
            Timer.Middle(seen.Select((garment, turn) => Change(LookAt(garment), turn))), "ms", 50);

        // A hundred changes fill the caches first, so that the growth measured below is not just
        // their filling.
        for (int i = 0; i < Changes / 10; i++) Change(clothes[i % clothes.Length], i);
        double before = Megabytes();
        // Sorted by time, so index 1000 * 19 / 20 = 950 is the time that 95 percent of the changes
        // stay within.
        double[] again = [.. Enumerable.Range(0, Changes).Select(i => Change(clothes[i % clothes.Length], i)).Order()];
        Console.WriteLine($"     a frame alone takes {Timer.Milliseconds(30, Frame):0.0} ms");
        Timer.Report("19 of 20 changes of clothes show within", again[Changes * 19 / 20], "ms", 50);
        Timer.Report($"memory grows in {Changes} changes by", Megabytes() - before, "MB", 10);
        // The game must let go of the folder before it is deleted.
        Art.CacheFolder = null;
        cache.Delete(recursive: true);

        void Frame() => GameLoop.Step(() => window.Show(Camera.DrawAll, null));

        T Done<T>(Task<T> task)
        {
            // Frames must go on while the task runs; asking for Result earlier would block the
            // thread that draws them.
            window.FramesUntil(() => task.IsCompleted);
            return task.Result;
        }

        Item LookAt(Item garment)
        {
            var cell = Done(ItemViewSettings.GetItemViewAsync(garment, forceInstantiate: true))!;
            cell.Setup(garment, EItemPartViewMode.WardrobeView);
            int until = Time.Frame + FramesToLook;
            window.FramesUntil(() => Time.Frame >= until);
            cell.Node.Destroy();
            // Unloaded again, so that the change measured next can't use the asset the cell had
            // loaded. LookAt runs before Change starts its clock.
            Core.Get<ItemDB>()!.UnloadAsset(garment.guid);
            return garment;
        }

        // In milliseconds, until the picture that shows it.
        double Change(Item garment, int turn)
        {
            // Each turn moves the colours on by one and gives one layer a pattern: in turn 5 that
            // is layer 1, as 5 % 4 = 1.
            var layers = Enumerable.Range(0, CatClothDto.Layers).Select(layer => new CatClothPattern
            {
                Colors = [Types.chipColors[(turn + layer) % Types.chipColors.Count]],
                PatternGuid = layer == turn % 4 ? patterns[turn % patterns.Length] : "",
            });
            long start = Stopwatch.GetTimestamp();
            var wearing = pet.WearCloth(new CatCloth { ClothItemGuid = garment.guid, Patterns = [.. layers] }, never);
            window.FramesUntil(() => wearing.IsCompleted);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }

    static double Megabytes()
    {
        // Objects with finalizers are freed only by a collection after these have run, hence the
        // second one, before the working set is read.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return Environment.WorkingSet / (double)(1 << 20);
    }
}
