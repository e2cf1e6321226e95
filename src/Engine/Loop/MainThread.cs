using System.Collections.Concurrent;

namespace Purlpaws.Engine;

/// <summary>Brings work from anywhere to the game's thread: posted calls and the rest of awaiting methods.</summary>
public static class MainThread
{
    static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = new();
    static readonly Context context = new();
    static SynchronizationContext? before;
    static bool isAdopted;
    static int threadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Runs the call on the game's thread, in order, by the next frame.</summary>
    public static void Post(Action call) => posted.Enqueue((static state => ((Action)state!)(), call));

    internal static void Adopt()
    {
        threadId = Environment.CurrentManagedThreadId;
        if (SynchronizationContext.Current == context) return;
        // Only the first context is given back at the end. A later one was put over ours by a caller, for a moment, and
        // what is posted to it afterwards would never run.
        if (!isAdopted) before = SynchronizationContext.Current;
        isAdopted = true;
        SynchronizationContext.SetSynchronizationContext(context);
    }

    /// <summary>Ends the thread's role as the game's main thread. Work that is posted from now on never runs.</summary>
    internal static void Leave()
    {
        isAdopted = false;
        SynchronizationContext.SetSynchronizationContext(before);
    }

    internal static void RunPosted()
    {
        // Only the work that is queued now: a task that yields goes on in the next frame.
        for (int count = posted.Count; count > 0 && posted.TryDequeue(out var work); count--)
        {
            try
            {
                work.Call(work.State);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
            }
        }
    }

    internal static void Clear() => posted.Clear();

    sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => posted.Enqueue((call, state));

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (IsCurrent) call(state);
            else throw new NotSupportedException("Only Post reaches the game's thread");
        }
    }
}
