using System.Reflection;

namespace Purlpaws.Native;

/// <summary>An object that crosses the bridge, in either direction: all that is known of it are names.</summary>
public interface INativeObject
{
    /// <summary>Calls a method by its name. Throws if there is no such method, or if it fails.</summary>
    object? Call(string method, params object?[] arguments);

    /// <summary>The value of a field; null if it isn't set.</summary>
    object? Get(string field);
}

/// <summary>
/// A table of fields and methods. The game's proxies for callbacks are such tables, and so is all that the desktop's
/// end hands out.
/// </summary>
public class NativeObject : INativeObject
{
    readonly Dictionary<string, object?> fields = new();
    readonly Dictionary<string, Delegate> methods = new();

    public object? this[string field]
    {
        set => fields[field] = value;
    }

    /// <summary>An object whose whole content is its text form.</summary>
    public static NativeObject Text(string? text) => new NativeObject().Offer("toString", () => text);

    public NativeObject Offer(string name, Delegate method)
    {
        methods[name] = method;
        return this;
    }

    public object? Get(string field) => fields.GetValueOrDefault(field);

    public object? Call(string method, params object?[] arguments) => methods.TryGetValue(method, out var offered)
        ? offered.Method.Invoke(offered.Target, BindingFlags.DoNotWrapExceptions, null, arguments, null)
        : throw new MissingMethodException(GetType().Name, method);
}

/// <summary>Typed readings. The caller knows the type, and says by it whether the answer may be null.</summary>
public static class NativeReading
{
    public static T Call<T>(this INativeObject target, string method, params object?[] arguments) =>
        (T)target.Call(method, arguments)!;

    public static T Get<T>(this INativeObject target, string field) => (T)target.Get(field)!;

    public static string? AsText(this INativeObject? target) => target?.Call<string?>("toString");

    public static IEnumerable<T> Elements<T>(this INativeObject? list) =>
        Enumerable.Range(0, list?.Call<int>("size") ?? 0).Select(index => list!.Call<T>("get", index));

    /// <summary>The entries of a native map with texts as keys.</summary>
    public static IEnumerable<(string Key, INativeObject Value)> Entries(this INativeObject? map)
    {
        if (map == null) yield break;
        var iterator = map.Call<INativeObject>("entrySet").Call<INativeObject>("iterator");
        while (iterator.Call<bool>("hasNext"))
        {
            var entry = iterator.Call<INativeObject>("next");
            yield return (entry.Call<string>("getKey"), entry.Call<INativeObject>("getValue"));
        }
    }
}
