namespace Purlpaws.Engine;

/// <summary>Keeps the game at sixty steps a second, whatever the monitor does.</summary>
public sealed class Pacer
{
    const int StepsInSecond = 60;

    /// <summary>When drawing is late, this many steps may share one picture; beyond that the game slows down.</summary>
    public const int MostAtOnce = 4;

    /// <summary>By how much of its time a step may come early. So a monitor with about sixty pictures a second gets one
    /// step for each; held to the exact moment, a tremble of the clock would give it none, then two.</summary>
    const double Early = 0.3;

    double played;

    /// <summary>How many steps the next picture is to show; 0 if it is too early for one.</summary>
    /// <param name="seconds">Since the start, by the machine's clock.</param>
    public int StepsAt(double seconds)
    {
        double due = seconds * StepsInSecond - played;
        if (due < 1 - Early) return 0;
        int steps = Math.Max(1, (int)Math.Min(due, int.MaxValue));
        // What could not be caught up is time the game never had: it runs slower instead of jumping.
        played += steps;
        return Math.Min(steps, MostAtOnce);
    }
}
