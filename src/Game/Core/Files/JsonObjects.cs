/*
 * Carries values declared as object through JSON and back without losing their class. Writing puts
 * the class name into the object as "$type"; reading looks that name up in a fixed list and
 * deserializes to the class found. Both directions build on the same naming method, so a change
 * there affects saved texts.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Purlpaws;

/// <summary>
/// Keeps the class of a member that is declared as <see cref="object"/>. Any class would fit there, so a text can only
/// choose among the records of the save document; whatever else it holds is kept as a <see cref="JsonElement"/>.
/// </summary>
sealed class JsonObjects : JsonConverter<object>
{
    public const string TypeMember = "$type";

    /// <summary>
    /// Keyed by the very text that "$type" holds, and built when an object first names a class.
    /// </summary>
    static readonly Lazy<Dictionary<string, Type>> allowed = new(static () => typeof(PersistedData).Assembly
        .GetExportedTypes()
        .Where(static type => type.Namespace == typeof(PersistedData).Namespace)
        .Where(static type => !type.IsAbstract && !type.ContainsGenericParameters)
        .ToDictionary(DotNetJsonParser.NameOf));

    public override object? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var value = JsonElement.ParseValue(ref reader);
        // 12 comes back as a long, 12.5 as a double; an object whose class name is missing or not
        // listed stays an element.
        return value.ValueKind switch
        {
            JsonValueKind.String => value.GetString(),
            JsonValueKind.True or JsonValueKind.False => value.GetBoolean(),
            JsonValueKind.Number when value.TryGetInt64(out long whole) => whole,
            JsonValueKind.Number => value.GetDouble(),
            JsonValueKind.Object when ClassOf(value) is { } named => value.Deserialize(named, options),
            _ => value,
        };
    }

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        var type = value.GetType();
        // Lists, numbers and kept elements go out without a class name. A bare object becomes {}
        // below, since serializing it as object would call this converter again without end.
        if (type != typeof(object) && options.GetTypeInfo(type).Kind != JsonTypeInfoKind.Object)
        {
            JsonSerializer.Serialize(writer, value, type, options);
            return;
        }
        writer.WriteStartObject();
        if (type != typeof(object))
        {
            var members = JsonSerializer.SerializeToElement(value, type, options);
            // The members may bring the name already, and it must not stand there twice.
            if (!members.TryGetProperty(TypeMember, out _))
                writer.WriteString(TypeMember, DotNetJsonParser.NameOf(type));
            foreach (var member in members.EnumerateObject()) member.WriteTo(writer);
        }
        writer.WriteEndObject();
    }

    static Type? ClassOf(JsonElement value) =>
        value.TryGetProperty(TypeMember, out var name) ? allowed.Value.GetValueOrDefault(name.ToString()) : null;
}
