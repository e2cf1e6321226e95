using System.Reflection;

namespace Purlpaws;

/// <summary>Reaches what a class keeps to itself.</summary>
public static class ReflectionHelper
{
    const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.NonPublic;

    /// <summary>The default of the type if there is no such field, or something else in it.</summary>
    public static T? GetPrivateFieldValue<T>(object obj, string fieldName)
    {
        object? value = obj.GetType().GetField(fieldName, Hidden)?.GetValue(obj);
        if (value is T fitting) return fitting;
        if (value != null) EngineLog.Error($"Type cast error. Type of {fieldName}: {value.GetType()}, value: {value}");
        return default;
    }

    public static void SetPrivateFieldValue(object obj, string fieldName, object? value) =>
        obj.GetType().GetField(fieldName, Hidden)?.SetValue(obj, value);

    public static void PrivateMethodInvoke(object obj, string methodName, params object?[] arguments) =>
        obj.GetType().GetMethod(methodName, Hidden)?.Invoke(obj, arguments);
}
