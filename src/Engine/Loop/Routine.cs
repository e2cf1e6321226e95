using System.Collections;

namespace Purlpaws.Engine;

/// <summary>
/// A resumable method that runs over many frames. Its first step runs inside the call that starts it, then one
/// step a frame. It belongs to a component and ends for good when that one's object is switched off.
/// </summary>
public sealed class Routine : IWaitable
{
    readonly Stack<IEnumerator> frames = new();
    List<Routine>? waiting;
    object? awaited;
    int resumedIn = -1;
    bool running;

    internal Routine(Component owner, IEnumerator body)
    {
        Owner = owner;
        frames.Push(body);
    }

    internal Component Owner { get; }

    /// <summary>The routine is over: it has run to its end, was stopped, or has failed.</summary>
    public bool IsDone { get; private set; }

    /// <summary>
    /// Ends the routine, and what runs inside it. Called from inside, it still runs to its next wait.
    /// </summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        awaited = null;
        if (!running) DisposeFrames();
        waiting = null;
    }

    internal bool WaitsForEndOfFrame => !IsDone && awaited == Wait.EndOfFrame;

    /// <summary>Called once a frame; goes on if what it waits for has come.</summary>
    internal void Step()
    {
        if (IsDone || resumedIn == Time.Frame || awaited == Wait.EndOfFrame || !HasCome()) return;
        Resume();
    }

    internal void Resume()
    {
        // Like frame callbacks, it leaves an object alone that goes at this frame's end.
        if (IsDone || running || Owner.IsDoomed) return;
        resumedIn = Time.Frame;
        awaited = null;
        running = true;
        try
        {
            while (Advance()) { }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        running = false;
        if (IsDone) Finish();
    }

    /// <summary>Runs to the next wait; true if that wait is already over and the routine can go on at once.</summary>
    bool Advance()
    {
        if (!frames.Peek().MoveNext())
        {
            (frames.Pop() as IDisposable)?.Dispose();
            if (frames.Count > 0) return !IsDone;
            IsDone = true;
            return false;
        }
        if (IsDone) return false;

        awaited = frames.Peek().Current;
        switch (awaited)
        {
            case IEnumerator inner:
                awaited = null;
                frames.Push(inner);
                return true;
            case Routine other when !other.IsDone:
                (other.waiting ??= new List<Routine>()).Add(this);
                return false;
            case null or Wait.IAtLeastOneFrame:
                return false;
            default:
                return awaited != Wait.EndOfFrame && HasCome();
        }
    }

    bool HasCome()
    {
        try
        {
            if (awaited is Task { IsFaulted: true } task) throw task.Exception.GetBaseException();
            return awaited is IWaitable waitable ? waitable.IsDone : awaited is not Task { IsCompleted: false };
        }
        catch (Exception error)
        {
            // An iterator can't be thrown into: the step that waits ends here, with its finally blocks.
            Fail(error);
            return false;
        }
    }

    void Fail(Exception error)
    {
        EngineLog.Exception(error, Owner);
        IsDone = true;
        Finish();
    }

    void Finish()
    {
        DisposeFrames();
        var next = waiting;
        waiting = null;
        if (next == null) return;
        foreach (var routine in next) routine.Resume();
    }

    void DisposeFrames()
    {
        while (frames.TryPop(out var frame))
            if (frame is IDisposable disposable) Guard.Run(disposable, static d => d.Dispose());
    }
}
