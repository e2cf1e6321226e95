/*
 * Holds a progress toward a target and carries a condition through starting, stopping, resetting
 * and repeating. Derived kinds attach their sources in OnStart and write currentProgress, whose
 * setter runs OnProgressUpdate; that raises onUpdate and then, if isMet holds, onComplete. Start
 * and Stop act only on a change of state, so a second call in a row does nothing.
 */
namespace Purlpaws;

/// <summary>Keeps a condition's progress and tells its changes. A kind says in OnStart what it watches.</summary>
public abstract partial class BaseCondition : ICondition
{
    public enum State
    {
        None = 0,
        Started = 1,
    }

    public State state;
    public CompOp compOp = CompOp.EqualGreater;

    /// <summary>A repeat falls back to the first of <see cref="resetOnRepeatBases"/> below the progress.</summary>
    public bool resetOnRepeat;

    public List<int>? resetOnRepeatBases;

    int progress;

    public event Action<ICondition>? onUpdate;
    public event Action<ICondition>? onComplete;

    public bool resetOnStop { get; set; }

    public virtual int currentProgress
    {
        get => progress;
        set
        {
            if (value == progress) return;
            // With target 5 and progress 5, writing 8 stores 5 again but still raises the events,
            // since the check above compares the unclamped value.
            progress = AllowProgressOverflow ? value : Math.Min(value, targetProgress);
            OnProgressUpdate();
        }
    }

    public virtual int targetProgress { get; set; }

    public virtual bool isMet => Compare(currentProgress, targetProgress, compOp);

    /// <summary>The progress may pass the target; a repeat carries the excess over.</summary>
    public virtual bool AllowProgressOverflow => false;

    public static bool Compare(int a, int b, CompOp op) => CompOpHelpers.Compare(a, b, op);

    public void Start()
    {
        if (state != State.None) return;
        // Set before OnStart, because Watch attaches nothing unless the state is already Started.
        state = State.Started;
        OnStart();
    }

    public void Stop(bool ignoreReset = false)
    {
        if (state != State.Started) return;
        state = State.None;
        subscriptions?.Clear();
        OnStop();
        // Goes through the setter, so listeners that are still attached hear of the fall to 0.
        if (resetOnStop && !ignoreReset) currentProgress = 0;
    }

    public virtual bool Reset()
    {
        if (currentProgress == 0) return false;
        currentProgress = 0;
        return true;
    }

    public virtual bool ResetChildren() => false;

    public virtual void Repeat()
    {
        int reached = currentProgress;
        // With bases [10, 5], a progress of 12 falls to 10 and one of 7 to 5; Find gives 0 if no
        // base is lower. The order matters: [5, 10] would take 12 down to 5.
        if (resetOnRepeat) currentProgress = resetOnRepeatBases?.Find(step => step < reached) ?? 0;
        else currentProgress = AllowProgressOverflow ? Math.Max(reached - targetProgress, 0) : 0;
    }

    public virtual void LoadProgress(int progress) => this.progress = progress;

    public virtual void ForceCheck() { }

    public virtual bool LogicalEquals(ICondition? c) => c is BaseCondition other
        && (targetProgress, resetOnStop, compOp) == (other.targetProgress, other.resetOnStop, other.compOp);

    protected virtual void OnProgressUpdate()
    {
        onUpdate.SafeInvoke(this);
        if (isMet) onComplete.SafeInvoke(this);
    }

    protected virtual void OnStart() { }
    protected virtual void OnStop() { }
}
