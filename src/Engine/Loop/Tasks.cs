namespace Purlpaws.Engine;

/// <summary>Waits for asynchronous methods. All of them end on the game's
/// thread, and follow the game's own steps.</summary>
public static class Tasks
{
    static readonly List<Pending> pending = new();

    /// <summary>Slow work may run beside the frames. Off in a stepped game, so that each run is the same.</summary>
    public static bool UsesThreads { get; set; }

    /// <summary>Does slow work that touches nothing of the game.</summary>
    public static Task<T> InBackground<T>(Func<T> work)
    {
        if (UsesThreads) return Task.Run(work);
        try
        {
            return Task.FromResult(work());
        }
        catch (Exception error)
        {
            return Task.FromException<T>(error);
        }
    }

    /// <summary>A task that completes in the next frame.</summary>
    public static Task NextFrame(CancellationToken token = default)
    {
        int due = Time.Frame + 1;
        return Until(() => Time.Frame >= due, token);
    }

    /// <summary>Waits for real milliseconds. The token cuts it short with a cancellation.</summary>
    public static Task Delay(double milliseconds, CancellationToken token = default)
    {
        double due = Time.Real + milliseconds / 1000 - 0.000001;
        return Until(() => Time.Real >= due, token);
    }

    /// <summary>A task that ends when the condition holds; it is tested at once, then once a frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default)
    {
        if (token.IsCancellationRequested) return Task.FromCanceled(token);
        if (condition()) return Task.CompletedTask;
        var wait = new Pending(condition, token);
        pending.Add(wait);
        return wait.Done.Task;
    }

    /// <summary>Lets a task run on its own; a failure is logged, a cancellation is not.</summary>
    public static void Forget(this Task task) => _ = LogFailure(task);

    // Not "async void": a test runner waits for those, and some tasks last as long as the game.
    static async Task LogFailure(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }

    internal static void Step()
    {
        int count = pending.Count;
        for (int i = 0; i < count; i++) pending[i].Test();
        pending.RemoveAll(static wait => wait.Done.Task.IsCompleted);
    }

    internal static void Clear()
    {
        pending.Clear();
        UsesThreads = false;
    }

    sealed class Pending(Func<bool> condition, CancellationToken token)
    {
        public readonly TaskCompletionSource Done = new();

        public void Test()
        {
            if (token.IsCancellationRequested)
            {
                Done.TrySetCanceled(token);
                return;
            }
            try
            {
                if (condition()) Done.TrySetResult();
            }
            catch (Exception error)
            {
                Done.TrySetException(error);
            }
        }
    }
}
