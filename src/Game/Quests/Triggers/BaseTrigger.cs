namespace Purlpaws.EventSystem.Triggers;

/// <summary>Senses one kind of event for a quest. It keeps no count: its <see cref="ConditionTrigger"/> does.</summary>
public interface ITrigger
{
    /// <summary>Raised with the amount that the event counts for.</summary>
    event Action<int>? onTrigger;

    void Start();
    void Stop();

    /// <summary>The other one describes the same goal.</summary>
    bool LogicalEquals(ITrigger? other);
}

/// <summary>A kind says in OnStart what it listens to, and fires for the events that pass its fields.</summary>
public abstract class BaseTrigger : ITrigger
{
    /// <summary>How the level's number is compared, for the kinds that test it.</summary>
    public CompOp compOp = CompOp.Equal;

    Subscriptions? subscriptions;

    public event Action<int>? onTrigger;

    public bool isActive { get; private set; }

    /// <summary>What <see cref="LogicalEquals"/> compares in two triggers of this kind; null if nothing.</summary>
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

    /// <summary>
    /// Listens to whichever bus of that type is registered, until the trigger stops. Each level has a bus of its own.
    /// </summary>
    protected void Listen<TBus>(Action<TBus> add, Action<TBus> remove) where TBus : EventBus =>
        (subscriptions ??= new()).Add(add, remove);

    protected void Fire(int amount) => onTrigger?.Invoke(amount);

    protected void Fire() => Fire(1);

    protected void FireIf(bool passes)
    {
        if (passes) Fire();
    }
}
