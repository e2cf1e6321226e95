using System.Diagnostics;

namespace Purlpaws;

#pragma warning disable RS0030 // It measures the machine, and only the log hears of it.

/// <summary>Logs how long the steps of a loading take.</summary>
public sealed class StopWatchLogger
{
    readonly Stopwatch watch = Stopwatch.StartNew();

    public static StopWatchLogger CreateAndStart() => new();

    /// <param name="info">What was done.</param>
    /// <param name="reset">The next time counts from here, not from the start.</param>
    public void Dump(string info, bool reset)
    {
        var elapsed = watch.Elapsed;
        GameLogger.Info("{0} Time ms: {1}, ns: {2}", info, (long)elapsed.TotalMilliseconds, elapsed.TotalNanoseconds);
        if (reset) watch.Restart();
    }

    /// <summary>Tells how long it has been, and in which frame.</summary>
    public void Elapsed(string info) =>
        EngineLog.Warning($"{info} Time ms: {watch.ElapsedMilliseconds} - {Time.Frame}");

    public void Restart() => watch.Restart();
}
