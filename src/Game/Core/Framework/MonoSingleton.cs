namespace Purlpaws;

/// <summary>
/// A component of which there is one. It outlives the scenes; a second one destroys its object. When nobody has
/// placed it, it is made on demand, until somebody destroys it on purpose.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    /// <summary>Singletons that nobody has placed are created below this object, if it exists.</summary>
    const string RootObjectName = "RootObj";

    static T? inner;
    static bool isDestroyed;

    static MonoSingleton() => Statics.OnReset(static () => (inner, isDestroyed) = (null, false));

    /// <summary>The one instance, made if there is none yet; null only after <see cref="DestroyInstance"/>.</summary>
    public static T? instance
    {
        get
        {
            if (inner.IsAlive() || isDestroyed) return inner.Alive();
            return inner = Nodes.First<T>() ?? new Node(typeof(T).Name, Nodes.Named(RootObjectName)).Add(new T());
        }
    }

    public static bool HasInstance => inner.IsAlive();

    public static void DestroyInstance()
    {
        inner.Alive()?.Node.Destroy();
        inner = null;
        isDestroyed = true;
    }

    public virtual void DestroySelf()
    {
        inner = null;
        Node.Destroy();
    }

    protected virtual void Init() { }

    protected override void OnCreate()
    {
        if (inner.IsAlive() && inner != this)
        {
            Node.Destroy();
            return;
        }
        inner = (T)this;
        Node.KeepAcrossScenes();
        Init();
    }

    protected override void OnDestroy()
    {
        if (inner == this) inner = null;
    }
}
