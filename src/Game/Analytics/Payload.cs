namespace Purlpaws;

/// <summary>Named values that go with an event.</summary>
public sealed partial class Payload
{
    readonly Dictionary<string, object?> values = new();

    /// <summary>A new one at each call, to be filled.</summary>
    public static Payload Empty => new();

    /// <summary>Null if there is none of that name.</summary>
    public object? this[string key] => values.GetValueOrDefault(key);

    public Payload Add(string key, object? value)
    {
        values[key] = value;
        return this;
    }
}
