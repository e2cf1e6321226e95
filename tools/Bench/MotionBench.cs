/*
 * Finds out what tweens and routines cost in a frame by adding them one kind after the other. The
 * empty loop is timed first, then 2,000 tweens, then the same tweens with 500 routines, and the
 * earlier figures are subtracted. The order of these steps therefore has to stay. Afterwards it
 * looks at the bytes of a frame and at the price of starting a tween.
 */
using System.Collections;
using System.Numerics;

namespace Purlpaws.Tools;

/// <summary>A busy moment: 2,000 tweens and 500 routines at once.</summary>
static class MotionBench
{
    const int TweenCount = 2000, RoutineCount = 500;

    public static void Run()
    {
        GameLoop.Reset();
        double empty = Timer.Milliseconds(1000, () => GameLoop.Step());

        // Each node carries four tweens, for place, size, angle and opacity, so 500 nodes make
        // 2,000.
        var nodes = new Node[TweenCount / 4];
        for (int i = 0; i < nodes.Length; i++)
        {
            var node = nodes[i] = new Node("chip");
            var image = node.Add(new SpriteRenderer());
            // Durations run from 1 to 1.6 seconds, so the nodes do not all turn back in the same
            // frame.
            node.MoveTo(new Vector2(i, 100), 1 + i % 7 * 0.1f).Loops(-1, yoyo: true);
            node.ScaleTo(2, 0.5f).WithEase(Ease.InOutSine).Loops(-1);
            node.TurnTo(90, 0.7f).WithEase(Ease.OutBack).Loops(-1);
            image.FadeTo(0, 0.9f).Loops(-1, yoyo: true);
        }
        double tweens = Timer.Milliseconds(1000, () => GameLoop.Step()) - empty;

        var host = new Node("host").Add(new Host());
        // Half of them wake in every frame and half wait for a condition that never holds, so none
        // ends while it is timed.
        for (int i = 0; i < RoutineCount; i++) host.StartRoutine(i % 2 == 0 ? EachFrame() : Waiting());
        double both = Timer.Milliseconds(1000, () => GameLoop.Step()) - empty;

        Console.WriteLine($"     tweens {tweens:0.000} ms, routines {both - tweens:0.000} ms");
        Timer.Report("2,000 tweens and 500 routines", both, "ms a frame", 1);
        Timer.Report("a frame of them", Timer.Bytes(1000, () => GameLoop.Step()), "bytes", 0);
        Timer.Report("starting a tween", Timer.Bytes(1000, () => nodes[0].MoveTo(Vector2.One, 0.1f)), "bytes", 400);
        // Killed at once, so that started tweens do not pile up. The factor turns milliseconds
        // into microseconds.
        Timer.Report("starting a tween",
            Timer.Milliseconds(1000, () => nodes[0].MoveTo(Vector2.One, 0.1f).Kill()) * 1000, "us", 1);
        GameLoop.Reset();
    }

    sealed class Host : Component;

    static IEnumerator EachFrame()
    {
        while (true) yield return null;
    }

    static IEnumerator Waiting()
    {
        yield return Wait.For(static () => false);
    }
}
