using System.Collections;
using System.Globalization;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Anything that can go with an event.</summary>
public interface IPayload
{
    Payload ToPayload();
}

/// <summary>
/// Named values that go with an event, in the order in which they were added. A value is read as the type that it was
/// stored with; anything else throws. Sending rewrites a payload, so each event needs its own.
/// </summary>
[JsonConverter(typeof(PayloadJson))]
public class Payload : IPayload, IEnumerable<KeyValuePair<string, object?>>
{
    readonly OrderedDictionary<string, object?> values = new();

    /// <summary>A new one at each call, to be filled.</summary>
    public static Payload Empty => new();

    public int Count => values.Count;

    /// <summary>The value of a key; null if it is missing. A replaced value keeps its place.</summary>
    public object? this[string key]
    {
        get => values.TryGetValue(key, out object? value) ? value : null;
        set => values[key] = value;
    }

    /// <summary>Throws if the key is there already; all other ways to add replace its value.</summary>
    public Payload Add(string key, object? value)
    {
        values.Add(key, value);
        return this;
    }

    public void AddBool(string key, bool value) => this[key] = value;
    public void AddInt(string key, int value) => this[key] = value;
    public void AddFloat(string key, float value) => this[key] = value;
    public void AddString(string key, string? value) => this[key] = value;
    public void AddValue(string key, object? value) => this[key] = value;

    public void AddFloatString(string key, float value, string format) =>
        this[key] = value.ToString(format, CultureInfo.InvariantCulture);

    public void AddDoubleString(string key, double value, string format) =>
        this[key] = value.ToString(format, CultureInfo.InvariantCulture);

    public void AddPayload(Payload? other)
    {
        if (other == null) return;
        foreach (var (key, value) in other.values) this[key] = value;
    }

    public bool ContainsKey(string key) => values.ContainsKey(key);
    public bool TryGetValue(string key, out object? value) => values.TryGetValue(key, out value);
    public bool Remove(string key) => values.Remove(key);
    public void Clear() => values.Clear();

    public bool GetBool(string key) => GetValue<bool>(key);
    public int GetInt(string key) => GetValue<int>(key);
    public float GetFloat(string key) => GetValue<float>(key);
    public string? GetString(string key) => GetValue<string>(key);

    /// <summary>The type's default for a missing key.</summary>
    public T? GetValue<T>(string key) => GetValueOrDefault<T?>(key, default);

    public T GetValueOrDefault<T>(string key, T fallback) =>
        values.TryGetValue(key, out object? value) ? As<T>(key, value) : fallback;

    public bool GetBoolUnsafe(string key) => GetValueUnsafe<bool>(key);
    public int GetIntUnsafe(string key) => GetValueUnsafe<int>(key);
    public float GetFloatUnsafe(string key) => GetValueUnsafe<float>(key);
    public string? GetStringUnsafe(string key) => GetValueUnsafe<string?>(key);

    /// <summary>Throws for a missing key.</summary>
    public T GetValueUnsafe<T>(string key) => As<T>(key, values[key]);

    public Payload ToPayload() => this;

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static T As<T>(string key, object? value) => value switch
    {
        T typed => typed,
        null when default(T) is null => default!,
        _ => throw new InvalidCastException($"'{key}' holds {value?.GetType().Name ?? "null"}, not {typeof(T).Name}."),
    };
}
