/*
 * Opens the shop five times in a real window and times its frames, first while it opens and then
 * while its list scrolls. Run fills the shop up to 150 packages, measures a frame on the map for
 * comparison, and takes medians over the visits. Each Visit ends back on the map, where the next
 * one begins. Visit and Frame share the local update, the longest time that a step took before
 * drawing.
 */
using System.Diagnostics;
using Shell;

namespace Purlpaws.Tools;

/// <summary>A full shop in a real window: opening it, and scrolling from top to bottom.</summary>
static class ShopBench
{
    const int Packages = 150, Visits = 5;
    const float UnitsPerFrame = 50;

    public static void Run()
    {
        using var window = BenchWindow.Open(720, 960);
        if (window == null) return;

        using var stage = new Stage(720, 960);
        Art.UsesThreads = true;
        stage.SkipToMap();
        Shopper.Become(level: 40, coins: 5000);
        var clothes = Core.Get<StoreDB>()!.FindPackageByItemTag(ItemTag.ShopItem);
        // The packages found are copied in turn at rising prices; with none at all, the modulo
        // would divide by zero.
        for (int i = clothes.Count; i < Packages; i++)
        {
            string name = Core.Get<ItemDB>()!.GetItem(clothes[i % clothes.Count].entryData[0].itemGUID)!.name;
            Shopper.Stock(ItemTag.ShopItem, name, new Price(100 + i, PriceType.Coins), 0, (name, 1));
        }

        double update = 0, onMap = Timer.Milliseconds(40, () => Frame());
        // ToList runs the visits here, once; a lazy sequence would repeat them for every figure
        // below.
        var visits = Enumerable.Range(0, Visits).Select(_ => Visit()).ToList();
        Console.WriteLine($"     the first visit, which draws the art, has a frame of {visits[0].Opening:0.0} ms");
        Console.WriteLine($"     a frame on the map takes {onMap:0.0} ms");
        Console.WriteLine($"     apart from drawing, the slowest frame of the last visit took {update:0.0} ms");
        Timer.Report("the slowest frame while it opens", Timer.Middle(visits.Select(visit => visit.Opening)), "ms", 33);
        Timer.Report("a frame while it scrolls",
            Timer.Middle(visits.Select(static visit => Timer.Middle(visit.Scrolling))), "ms", 16);
        // Of 200 sorted frames this takes index 190, so about one in twenty may be slower.
        var slow = visits.Select(visit => visit.Scrolling.Order().ElementAt(visit.Scrolling.Count * 19 / 20));
        Timer.Report("19 of 20 frames while it scrolls", Timer.Middle(slow), "ms", 16);

        (double Opening, List<double> Scrolling) Visit()
        {
            var (bar, screens) = (Core.Get<UIBottomPanelManager>()!, Core.Get<SceneManager>()!);
            MapVisit.PassNews();
            for (int i = 0; i < 30; i++) Frame();
            bar.UiOnShopClick();

            // The loading screen's own blurred picture is not the shop's cost.
            while (!Shopper.Shop.Node.Active) Frame();
            // Resetting update here leaves it, after the last visit, without the frames of earlier
            // ones.
            double opening = update = 0;
            while (!screens.IsSceneFullyLoaded) opening = Math.Max(opening, Frame());

            Shopper.Shop.OnShowAllItemsClick();
            Frame();
            var list = Shopper.Screen.Node.GetBelow<ScrollView>()!;
            var scrolling = new List<double>();
            // Ends when no more than one step is left, so the list is never pushed past its end.
            while (list.Content.AnchoredPosition.Y < list.Content.Height - list.Viewport.Height - UnitsPerFrame)
            {
                list.Content.AnchoredPosition += new System.Numerics.Vector2(0, UnitsPerFrame);
                scrolling.Add(Frame());
            }

            bar.UiOnPlayClick();
            Drive.AwaitScreen(SceneName.Map);
            return (opening, scrolling);
        }

        double Frame()
        {
            long start = Stopwatch.GetTimestamp();
            GameLoop.Step(() =>
            {
                // Taken before the window draws, while the time that Frame returns includes the
                // drawing.
                update = Math.Max(update, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                window.Show(Camera.DrawAll, null);
            });
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
