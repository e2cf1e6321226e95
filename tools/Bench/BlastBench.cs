using System.Diagnostics;
using Purlpaws.Desktop;

namespace Purlpaws.Tools;

/// <summary>The most that a board can do at once, in a real window: all of it is struck and comes anew.</summary>
static class BlastBench
{
    const int Width = 720, Height = 1280, Rounds = 3, Frames = 150;

    // Two multicolour chips side by side in the middle of the board.
    static readonly string level = BoardBench.Level.Replace("b p g p", "multi multi g p", StringComparison.Ordinal);

    public static void Run()
    {
        using var window = BenchWindow.Open(Width, Height);
        if (window == null) return;

        // Whatever else the machine does slows down another frame in each round.
        double[] update = Slowest(), drawing = Slowest(), both = Slowest();
        for (int round = 0; round < Rounds; round++) Play(window, update, drawing, both);

        int worst = Array.IndexOf(both, both.Max());
        Console.WriteLine($"     frame {worst}: update {update[worst]:0.0} ms, drawing {drawing[worst]:0.0} ms; "
            + $"on average {both.Average():0.0} ms");
        Timer.Report("two multicolour chips on a full board", both.Max(), "ms at most", 16);
        GameLoop.Reset();
    }

    static double[] Slowest() => Enumerable.Repeat(double.MaxValue, Frames).ToArray();

    static void Play(GameWindow window, double[] update, double[] drawing, double[] both)
    {
        using var stage = new Stage(Width, Height);
        Splash.ChosenLevel = new LevelProfileAsset(1, "", LevelText.Read(level));
        for (int i = 0; i < 30; i++)
        {
            GameLoop.Step(9);
            GameLoop.Step(() => window.Show(Camera.DrawAll, null));
        }

        Chip.Swap(Slot.GetSlot(2, 4)!.chip!, Side.Right, swipeSpeed: 1);
        for (int i = 0; i < Frames; i++)
        {
            double drawn = 0;
            long start = Stopwatch.GetTimestamp();
            GameLoop.Step(() =>
            {
                long before = Stopwatch.GetTimestamp();
                window.Show(Camera.DrawAll, null);
                drawn = Stopwatch.GetElapsedTime(before).TotalMilliseconds;
            });
            double all = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            update[i] = Math.Min(update[i], all - drawn);
            drawing[i] = Math.Min(drawing[i], drawn);
            both[i] = Math.Min(both[i], all);
        }
    }
}
