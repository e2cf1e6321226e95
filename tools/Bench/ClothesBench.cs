using System.Diagnostics;
using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>Every garment in changing colours and patterns, in a real window.</summary>
static class ClothesBench
{
    const int Changes = 1000;
    const double FrameTime = 1000.0 / 60;

    static readonly CancellationTokenSource never = new();

    public static void Run()
    {
        NativeHeap.KeepSmall();
        GameLoop.Reset();
        using var window = GameWindow.Open(WindowShape.Wide.Width, WindowShape.Wide.Height);
        if (window == null)
        {
            Timer.ReportNoWindow();
            return;
        }
        using var stage = new Stage(level: "1");
        AwaitTurn();
        Art.UsesThreads = true;
        var items = Core.Get<ItemDB>()!.allItems;
        string[] patterns = [.. items.Where(static item => item.itemTag == ItemTag.PatternItem).Select(it => it.guid)];
        Item[] clothes = [.. items.Where(static item =>
            item.charSlotType is CharacterSlotType.Head or CharacterSlotType.Neck or CharacterSlotType.Chest)];
        var pet = Show();

        double[] first = [.. clothes.Index().Select(it => Change(pet, it.Item, it.Index)).Order()];
        Timer.Report("a garment that was never drawn shows after", first[first.Length / 2], "ms", 50);
        Console.WriteLine($"     the slowest of them after {first[^1]:0} ms");

        for (int i = 0; i < Changes / 10; i++) Change(pet, clothes[i % clothes.Length], i);
        double before = Megabytes();
        double[] again =
            [.. Enumerable.Range(0, Changes).Select(i => Change(pet, clothes[i % clothes.Length], i)).Order()];
        Console.WriteLine($"     a frame alone takes {Timer.Milliseconds(30, Frame):0.0} ms");
        Timer.Report("19 of 20 changes of clothes show within", again[Changes * 19 / 20], "ms", 50);
        Timer.Report($"memory grows in {Changes} changes by", Megabytes() - before, "MB", 10);

        void Frame() => GameLoop.Step(() => window.Show(Camera.DrawAll, null));

        CatView Show()
        {
            var coming = CatView.GetAndSetupNew(GuidHelper.TABBY_CAT_GUID, never);
            StepUntil(() => coming.IsCompleted);
            var view = coming.Result!;
            view.SetScale(2);
            Helpers.SetRendererSortingLayer(view.Node, DrawLayers.PopupTop);
            return view;
        }

        // Until the picture that shows it. A frame that only waits counts as a whole one.
        double Change(CatView view, Item garment, int turn)
        {
            var layers = Enumerable.Range(0, CatClothDto.Layers).Select(layer => new CatClothPattern
            {
                Colors = [Types.chipColors[(turn + layer) % Types.chipColors.Count]],
                PatternGuid = layer == turn % 4 ? patterns[turn % patterns.Length] : "",
            });
            long start = Stopwatch.GetTimestamp();
            var wearing = view.WearCloth(new CatCloth { ClothItemGuid = garment.guid, Patterns = [.. layers] }, never);
            for (double waited = 0; ; start = Stopwatch.GetTimestamp())
            {
                Frame();
                double frame = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                if (wearing.IsCompleted) return waited + frame;
                waited += Math.Max(frame, FrameTime);
            }
        }
    }

    static double Megabytes()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return Environment.WorkingSet / (double)(1 << 20);
    }
}
