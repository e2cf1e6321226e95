namespace Purlpaws.Engine;

/// <summary>
/// A piece of behaviour on a <see cref="Engine.Node"/>. Its callbacks come in this order: created, enabled,
/// started before its first frame, then a call each frame; disabled and destroyed at the end.
/// </summary>
public abstract partial class Component : IHasNode
{
    readonly CallbackSet callbacks;
    Node? node;
    bool enabled = true;
    CancellationTokenSource? destroyed;

    protected Component() => callbacks = CallbackSet.Of(GetType());

    /// <summary>The object this stands on; set before the first callback.</summary>
    public Node Node => node ?? throw new InvalidOperationException($"{GetType().Name} stands on no object yet");

    /// <summary>Off: no frame callback, no drawing, no hits; routines go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (node == null) return;
            if (value) EnableIfDue();
            else DisableIfLive();
        }
    }

    /// <summary>Switched on, on an object that is on, and neither destroyed nor doomed.</summary>
    public bool IsActive => enabled && IsCreated && !IsDoomed && node!.ActiveInHierarchy;

    /// <summary>Fires when the component is destroyed; hand it to tasks that must not outlive it.</summary>
    public CancellationToken DestroyToken
    {
        get
        {
            destroyed ??= new CancellationTokenSource();
            if (IsDestroyed && !destroyed.IsCancellationRequested) destroyed.Cancel();
            return destroyed.Token;
        }
    }

    internal bool IsCreated { get; private set; }
    internal bool IsAttached => node != null;
    internal bool IsLive { get; private set; }
    internal bool IsDoomed { get; set; }
    internal bool IsDestroyed { get; private set; }
    bool wasStarted;

    /// <summary>
    /// Called once, inside the call that adds the component, or when its object is first switched on.
    /// </summary>
    protected virtual void OnCreate() { }

    /// <summary>Called whenever the component is switched on, also after its creation.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Called once, before the first frame callback.</summary>
    protected virtual void OnStart() { }

    /// <summary>Sixty times a second while active.</summary>
    protected virtual void OnFrame() { }

    /// <summary>Called every <see cref="Time.FixedStep"/> seconds of game time.</summary>
    protected virtual void OnFixedStep() { }

    /// <summary>Called whenever the component is switched off, and before its destruction.</summary>
    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>Takes this component off its object at the end of the frame; it tests as gone from now on.</summary>
    public void Destroy() => Graveyard.Add(this);

    internal void AttachTo(Node owner)
    {
        if (node != null) throw new InvalidOperationException($"{GetType().Name} already stands on '{node.Name}'");
        node = owner;
    }

    internal void CreateIfDue()
    {
        if (IsCreated || IsDoomed || !node!.ActiveInHierarchy) return;
        IsCreated = true;
        Guard.Run(this, static component => component.OnCreate());
    }

    internal void EnableIfDue()
    {
        if (IsLive || !IsActive) return;
        IsLive = true;
        Callbacks.Register(this, callbacks);
        Guard.Run(this, static component => component.OnEnable());
    }

    internal void StartIfDue()
    {
        if (wasStarted || !IsLive || IsDoomed) return;
        wasStarted = true;
        if (callbacks.Start) Guard.Run(this, static component => component.OnStart());
    }

    internal void DisableIfLive()
    {
        if (!IsLive) return;
        IsLive = false;
        Callbacks.Unregister(this, callbacks);
        Guard.Run(this, static component => component.OnDisable());
    }

    internal void DestroyNow()
    {
        if (IsDestroyed) return;
        IsDoomed = true;
        DisableIfLive();
        StopAllRoutines();
        IsDestroyed = true;
        if (IsCreated) Guard.Run(this, static component => component.OnDestroy());
        destroyed?.Cancel();
    }

    internal void CallFrame() => OnFrame();
    internal void CallFixedStep() => OnFixedStep();

    public override string ToString() => $"{GetType().Name} on '{node?.Name ?? "nothing"}'";
}
