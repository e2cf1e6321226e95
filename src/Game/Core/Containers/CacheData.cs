namespace Sorrel;

/// <summary>A value that is worked out again when it is read after having been marked dirty.</summary>
public sealed class CacheData<T>(T value) where T : struct
{
    Func<T>? valueFunc;

    public bool isDirty { get; set; } = true;

    public T Value
    {
        get
        {
            if (!isDirty) return value;
            value = valueFunc!();
            isDirty = false;
            return value;
        }
    }

    public void Init(Func<T> GetValue)
    {
        valueFunc = GetValue;
        isDirty = true;
    }
}
