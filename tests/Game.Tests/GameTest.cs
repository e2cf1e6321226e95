[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Purlpaws.Tests;

/// <summary>A fresh engine and game for each test. Derive a test class from it.</summary>
public abstract class GameTest : IDisposable
{
    protected readonly List<LogEntry> Log = new();

    protected GameTest()
    {
        GameLoop.Reset();
        Statics.Reset();
        EngineLog.Written += Log.Add;
    }

    public virtual void Dispose()
    {
        GameLoop.End();
        Statics.Reset();
    }

    protected static void Play(double seconds) => GameLoop.Step((int)Math.Round(seconds * 60));
}
