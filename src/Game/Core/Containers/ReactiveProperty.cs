namespace Purlpaws;

/// <summary>A value that tells its subscribers whenever it is set, and late ones at once what it is.</summary>
public sealed class ReactiveProperty<T> : IDisposable
{
    Action<T>? subscribers;
    Action<T>? singleSubscribers;
    bool hasData;

    public ReactiveProperty() { }

    public ReactiveProperty(T defaultProperty)
    {
        Value = defaultProperty;
        hasData = true;
    }

    /// <summary>The current value; the default of its type before the first one is set.</summary>
    public T? Value { get; private set; }

    /// <summary>Raised with every value that is set, also one that equals the last.</summary>
    public event Action<T> ValueUpdated
    {
        add
        {
            subscribers += value;
            if (hasData) value(Value!);
        }
        remove => subscribers -= value;
    }

    /// <summary>Calls back only once: at once with the current value, or else with the first.</summary>
    public event Action<T> ValueUpdatedSingleCall
    {
        add
        {
            if (hasData) value(Value!);
            else singleSubscribers += value;
        }
        remove => singleSubscribers -= value;
    }

    public void SetValue(T value)
    {
        Value = value;
        hasData = true;
        subscribers.SafeInvoke(value);

        // Before the call: any subscriber may set a newer value.
        var once = singleSubscribers;
        singleSubscribers = null;
        once.SafeInvoke(Value);
    }

    /// <summary>Removes all subscribers; the value stays.</summary>
    public void Dispose()
    {
        subscribers = null;
        singleSubscribers = null;
    }

    public static implicit operator T?(ReactiveProperty<T> target) => target.Value;

    public override string ToString() => Value?.ToString() ?? "(null)";
}
