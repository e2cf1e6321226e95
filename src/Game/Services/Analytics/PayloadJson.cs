/*
 * Turns a payload into a JSON object by walking its values in the order they were added. Write
 * hands the whole payload to WriteValue, which writes simple values directly, calls itself for
 * nested payloads and leaves other types to the general serializer. Reading is refused with an
 * exception.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Writes a <see cref="Payload"/> as a JSON object, its enumeration values by name.</summary>
sealed class PayloadJson : JsonConverter<Payload>
{
    /// <summary>
    /// The inherited check accepts only Payload itself; this one lets classes derived from it
    /// through as well.
    /// </summary>
    public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(Payload));

    public override Payload Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        throw new NotSupportedException("Payloads are only written.");

    public override void Write(Utf8JsonWriter writer, Payload payload, JsonSerializerOptions options) =>
        WriteValue(writer, payload, options);

    public static void WriteValue(Utf8JsonWriter writer, object? value, JsonSerializerOptions options)
    {
        switch (value)
        {
            case null:
                writer.WriteNullValue();
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case int number:
                writer.WriteNumberValue(number);
                break;
            // Without this case an enumeration would reach the serializer, which writes numbers by
            // default: EPryceType.gems goes out as "gems", not 1.
            case Enum named:
                writer.WriteStringValue(named.ToString());
                break;
            case Payload nested:
                writer.WriteStartObject();
                foreach (var (key, inner) in nested)
                {
                    writer.WritePropertyName(key);
                    WriteValue(writer, inner, options);
                }
                writer.WriteEndObject();
                break;
            // The runtime type is passed on, so a bool, long or list held as object is written as
            // what it really is.
            default:
                JsonSerializer.Serialize(writer, value, value.GetType(), options);
                break;
        }
    }
}
