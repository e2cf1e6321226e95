namespace Purlpaws;

/// <summary>A component that is a service as long as it lives. A second one of its kind destroys its object.</summary>
public abstract class SingleCoreController : Component
{
    protected override void OnCreate() => RegisterSingleMe(GetType());

    protected override void OnDestroy() => UnregisterMe(GetType());

    /// <summary>Called once it has become the service; never on a second one of its kind.</summary>
    protected virtual void OnRegister() { }

    /// <summary>Called when the service has been destroyed. It can still be found in Core during this call.</summary>
    protected virtual void OnUnregister() { }

    protected void RegisterSingleMe(Type type)
    {
        if (!Core.Exists(type))
        {
            Core.Register(type, this, strict: true);
            OnRegister();
        }
        else if (Core.Get(type) != this)
        {
            Node.Destroy();
        }
    }

    protected void UnregisterMe(Type type)
    {
        if (!Core.Exists(type) || Core.Get(type) != this) return;
        OnUnregister();
        Core.Unregister(type, this);
    }
}

/// <summary>Marks the interfaces under which services can be registered.</summary>
public interface ISingleCoreControllerContract;

/// <summary>A service known by an interface in place of its class.</summary>
public abstract class SingleCoreController<T> : SingleCoreController where T : class, ISingleCoreControllerContract
{
    protected override void OnCreate()
    {
        if (this is not T)
        {
            throw new InvalidOperationException(
                $"{GetType().FullName} must implement {typeof(T).FullName} " +
                "to be allow SingleCoreController functionality!");
        }
        RegisterSingleMe(typeof(T));
    }

    protected override void OnDestroy() => UnregisterMe(typeof(T));
}
