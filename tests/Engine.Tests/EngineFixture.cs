using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.None)]

namespace Purlpaws.Tests;

/// <summary>A fresh engine for each test. Derive a test class from it.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<LogEntry> Log = new();

    protected EngineTest()
    {
        GameLoop.Reset();
        EngineLog.Written += Log.Add;
    }

    public virtual void Dispose() => GameLoop.End();

    protected static void Play(double seconds) => GameLoop.Step((int)Math.Round(seconds * 60));
}
