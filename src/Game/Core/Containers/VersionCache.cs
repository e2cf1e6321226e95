namespace Purlpaws;

/// <summary>A value that is worked out again when it is read after a version has moved on.</summary>
public sealed class VersionCache<T>(Func<int> versionCheckFunc, Func<T> updateValueFunc)
{
    int? version;
    T value = default!;

    public T Value
    {
        get
        {
            int current = versionCheckFunc();
            if (version == current) return value;
            value = updateValueFunc();
            version = current;
            return value;
        }
    }

    public void InvalidateCache() => version = null;
}
