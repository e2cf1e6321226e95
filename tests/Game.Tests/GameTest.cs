using System.Globalization;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Purlpaws.Tests;

/// <summary>A fresh engine and game for each test. Derive a test class from it.</summary>
public abstract class GameTest : IDisposable
{
    protected readonly List<LogEntry> Log = new();

    protected GameTest()
    {
        // As the program does, whatever the machine speaks.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        GameLoop.Reset();
        Statics.Reset();
        RandomSource.Shared.Seed(1);
        EngineLog.Written += Log.Add;
    }

    public virtual void Dispose()
    {
        GameLoop.End();
        Statics.Reset();
    }

    protected static void Play(double seconds) => GameLoop.Step((int)Math.Round(seconds * 60));
}
