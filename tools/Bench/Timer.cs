using System.Diagnostics;

namespace Purlpaws.Tools;

/// <summary>Times things by hand: good enough for ratios and for budgets, with
/// nothing between you and the numbers.</summary>
static class Timer
{
    /// <summary>How many figures have fallen short, or could not be taken.</summary>
    public static int Misses { get; private set; }

    /// <summary>The median, in milliseconds, of many rounds after some to warm up.</summary>
    public static double Milliseconds(int rounds, Action work) => Milliseconds(rounds, work, static () => { }).One;

    /// <summary>
    /// The median times of two things that are run in turn, so that whatever else the machine does affects both.
    /// </summary>
    public static (double One, double Other) Milliseconds(int rounds, Action one, Action other)
    {
        for (int i = 0; i < rounds / 4 + 30; i++)
        {
            one();
            other();
        }
        double[] ones = new double[rounds], others = new double[rounds];
        for (int i = 0; i < rounds; i++)
        {
            ones[i] = Once(one);
            others[i] = Once(other);
        }
        Array.Sort(ones);
        Array.Sort(others);
        return (ones[rounds / 2], others[rounds / 2]);
    }

    public static double Middle(IEnumerable<double> times)
    {
        var sorted = times.Order().ToList();
        return sorted[sorted.Count / 2];
    }

    static double Once(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Bytes that a call allocates, on average.</summary>
    public static double Bytes(int rounds, Action work)
    {
        work();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < rounds; i++) work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)rounds;
    }

    public static void ReportNoWindow()
    {
        Misses++;
        Console.WriteLine("MISS nothing measured: there is no screen for a window");
    }

    public static void Report(string what, double value, string unit, double limit, bool atLeast = false)
    {
        bool isGood = atLeast ? value >= limit : value <= limit;
        if (!isGood) Misses++;
        Console.WriteLine($"{(isGood ? "ok  " : "MISS")} {what}: {value:0.###} {unit} "
            + $"({(atLeast ? "at least" : "at most")} {limit:0.###})");
    }
}
