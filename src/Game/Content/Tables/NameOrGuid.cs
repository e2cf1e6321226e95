using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Lets a setting have a name from the tables in place of a GUID, such as "package/hat_thimble".</summary>
public sealed class NameOrGuid : JsonConverter<string>
{
    static Tables? tables;

    static NameOrGuid() => Statics.OnReset(static () => tables = null);

    public static string Resolve(string text) => text.Contains('/') ? (tables ??= new Tables()).GuidOf(text) : text;

    public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Resolve(reader.GetString() ?? "");

    public override void Write(Utf8JsonWriter writer, string guid, JsonSerializerOptions options) =>
        writer.WriteStringValue(guid);
}
