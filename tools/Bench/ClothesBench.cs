using System.Diagnostics;
using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>Changing clothes, and twelve dressed pets, in a real window.</summary>
static class ClothesBench
{
    const int Changes = 1000, PetsInRow = 4;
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
        var pet = Show(GuidHelper.TABBY_CAT_GUID, Vector2.Zero, 2);

        double[] first = [.. clothes.Index().Select(it => Change(pet, it.Item, it.Index)).Order()];
        Timer.Report("a garment that was never drawn shows after", first[first.Length / 2], "ms", 50);
        Console.WriteLine($"     the slowest of them after {first[^1]:0} ms");

        for (int i = 0; i < Changes / 10; i++) Change(pet, clothes[i % clothes.Length], i);
        double before = Megabytes();
        double[] again =
            [.. Enumerable.Range(0, Changes).Select(i => Change(pet, clothes[i % clothes.Length], i)).Order()];
        Timer.Report("19 of 20 changes of clothes show within", again[Changes * 19 / 20], "ms", 50);
        Timer.Report($"memory grows in {Changes} changes by", Megabytes() - before, "MB", 10);

        pet.Node.Active = false;
        foreach (var camera in Nodes.All<Camera>()) camera.Shows &= Layers.Mask("UI");
        foreach (var canvas in Nodes.All<Canvas>()) canvas.Enabled = false;
        foreach (var (i, guid) in GuidHelper.CATS_GUIDS.Concat(GuidHelper.DOGS_GUIDS).Index())
        {
            var one = Show(guid, new Vector2((i % PetsInRow - 1.5f) * 380, (i / PetsInRow - 1.4f) * 620), 0.9f);
            foreach (var slot in clothes.GroupBy(static item => item.charSlotType))
                Change(one, slot.ElementAt(i % slot.Count()), i);
        }
        Timer.Report("a frame of twelve dressed pets", Timer.Milliseconds(100, Frame), "ms", 16);

        void Frame() => GameLoop.Step(() => window.Show(Camera.DrawAll, null));

        CatView Show(string guid, Vector2 place, float size)
        {
            var coming = CatView.GetAndSetupNew(guid, never);
            StepUntil(() => coming.IsCompleted);
            var view = coming.Result!;
            (view.Node.Position, view.Node.LocalScale) = (place, new Vector2(size));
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
