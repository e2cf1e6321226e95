using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Purlpaws;

/// <summary>
/// What a newer version of the game has added to a record of the save. This version doesn't know it, but writes it
/// again with the record, so that the newer game finds it.
/// </summary>
static class UnknownMembers
{
    static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> ofRecords = new();

    /// <summary>From now on, objects of that type keep what they don't know. Structs have no place for it.</summary>
    public static void Keep(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsValueType) return;
        var unknown = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), "unknown");
        unknown.IsExtensionData = true;
        unknown.Get = static record => ofRecords.TryGetValue(record, out var members) ? members : null;
        unknown.Set = static (record, members) =>
            ofRecords.AddOrUpdate(record, (Dictionary<string, JsonElement>)members!);
        type.Properties.Add(unknown);
    }

    /// <summary>Gives a copy what its original keeps. Nobody changes it, so both can have the same.</summary>
    public static void Share(object original, object copy)
    {
        if (ofRecords.TryGetValue(original, out var members)) ofRecords.AddOrUpdate(copy, members);
    }

    /// <summary>Drops what a record keeps, and what the records in its fields do.</summary>
    public static void Forget(object? record)
    {
        if (record is null or string or IEnumerable || record.GetType().IsValueType) return;
        ofRecords.Remove(record);
        foreach (var field in record.GetType().GetFields(
                     BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            Forget(field.GetValue(record));
    }
}
