namespace Purlpaws;

/// <summary>A plain object of which there is one, made when it is first asked for.
/// A fresh start of the game drops it.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? inner;

    static Singleton() => Statics.OnReset(DestroyInstance);

    public static T instance
    {
        get
        {
            if (inner != null) return inner;
            inner = new T();
            inner.Init();
            return inner;
        }
    }

    public static bool HasInstance => inner != null;

    public static void DestroyInstance()
    {
        inner?.UnInit();
        inner = null;
    }

    protected virtual void Init() { }
    protected virtual void UnInit() { }
}
