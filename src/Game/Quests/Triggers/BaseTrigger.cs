namespace Purlpaws.EventSystem.Triggers;

/// <summary>Senses one kind of event for a quest. It keeps no count: its <see cref="ConditionTrigger"/> does.</summary>
public interface ITrigger
{
    /// <summary>With the amount that the event counts for.</summary>
    event Action<int>? onTrigger;

    void Start();
    void Stop();

    /// <summary>The other one describes the same goal.</summary>
    bool LogicalEquals(ITrigger? other);
}

/// <summary>A kind says in OnStart what it listens to, and fires for the events that pass its fields.</summary>
public abstract class BaseTrigger : ITrigger
{
    /// <summary>For the kinds that test the level's number.</summary>
    public CompOp compOp = CompOp.Equal;

    Subscriptions? subscriptions;

    public event Action<int>? onTrigger;

    public bool isActive { get; private set; }

    /// <summary>What tells two goals of this kind apart; null if all are the same.</summary>
    protected virtual object? KeyFields => null;

    /// <param name="a">From the event.</param>
    /// <param name="b">From the trigger.</param>
    public static bool Compare(int a, int b, CompOp op) => CompOpHelpers.Compare(a, b, op);

    public void Start()
    {
        if (isActive) return;
        isActive = true;
        OnStart();
    }

    public void Stop()
    {
        if (!isActive) return;
        isActive = false;
        subscriptions?.Clear();
        OnStop();
    }

    public bool LogicalEquals(ITrigger? other) =>
        other is BaseTrigger trigger && trigger.GetType() == GetType() && Equals(KeyFields, trigger.KeyFields);

    protected abstract void OnStart();
    protected virtual void OnStop() { }

    /// <summary>Until the trigger stops, it hears whichever such bus is registered: each level has its own.</summary>
    protected void Listen<TBus>(Action<TBus> add, Action<TBus> remove) where TBus : EventBus =>
        (subscriptions ??= new()).Add(add, remove);

    protected void Fire(int amount) => onTrigger?.Invoke(amount);

    protected void Fire() => Fire(1);

    protected void FireIf(bool passes)
    {
        if (passes) Fire();
    }
}
