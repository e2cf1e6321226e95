namespace Purlpaws.Engine;

public enum AssetStatus { None, Succeeded, Failed }

/// <summary>
/// A piece of the asset system's work and its outcome. All handles of one asset share it, and it counts them: when the
/// last is given back, the result is let go and unfinished work is abandoned.
/// </summary>
public class AssetOperation
{
    readonly TaskCompletionSource ended = new();
    readonly CancellationTokenSource abandoned = new();

    internal AssetOperation() { }

    /// <summary>The progress from 0 to 1, set by whoever does the work.</summary>
    public virtual float Fraction { get; set; }

    /// <summary>Fires when nobody wants the result any more.</summary>
    public CancellationToken Abandoned => abandoned.Token;

    internal AssetStatus Status { get; private set; }
    internal object? Result { get; private set; }
    internal Exception? Error { get; private set; }
    internal int Holders { get; private set; }

    /// <summary>Completed or abandoned; it never fails.</summary>
    internal Task Ended => ended.Task;

    /// <summary>Ends the operation with its result. Only the first call counts.</summary>
    public void Complete(object? result, bool succeeded, Exception? error = null)
    {
        if (Ended.IsCompleted) return;
        (Result, Error) = (result, error);
        Status = succeeded ? AssetStatus.Succeeded : AssetStatus.Failed;
        ended.SetResult();
    }

    /// <summary>Completes with the task: with success if that gives something, else with its error.</summary>
    public void CompleteWith<T>(Task<T> work) => Follow(work).Forget();

    async Task Follow<T>(Task<T> work)
    {
        try
        {
            var result = await work;
            Complete(result, result != null);
        }
        catch (Exception error)
        {
            Complete(null, succeeded: false, error);
        }
    }

    internal void Take() => Holders++;

    internal void GiveBack()
    {
        if (Holders == 0 || --Holders > 0) return;
        abandoned.Cancel();
        LetGo();
        Result = null;
        ended.TrySetResult();
    }

    private protected virtual void LetGo() { }
}
