namespace Purlpaws;

/// <summary>
/// A value that is worked out again when it is read after a version has moved on. Any thread can ask for it: the one
/// that writes the save reads the clock.
/// </summary>
public sealed class VersionCache<T>(Func<int> versionCheckFunc, Func<T> updateValueFunc)
{
    readonly Lock gate = new();
    int? version;
    T value = default!;

    public T Value
    {
        get
        {
            lock (gate)
            {
                int current = versionCheckFunc();
                if (version == current) return value;
                value = updateValueFunc();
                version = current;
                return value;
            }
        }
    }

    public void InvalidateCache()
    {
        lock (gate) version = null;
    }
}
