using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>Writes enumerations as numbers, and keys by name; people who write settings may use the names.</summary>
/// <param name="keepsUnknown">
/// A name that only a newer version of the game knows stands for a number that is otherwise unused, and is written
/// again. Without it, such a name is an error.
/// </param>
sealed class JsonEnums(bool keepsUnknown = false) : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsEnum;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(type), [keepsUnknown])!;

    sealed class Converter<T>(bool keepsUnknown) : JsonConverter<T> where T : struct, Enum
    {
        /// <summary>The first unknown name has this number, the next one the number after it.</summary>
        const int FirstUnknown = int.MinValue;

        static readonly List<string> unknown = [];

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? Parse(reader.GetString())
                : (T)Enum.ToObject(typeof(T), reader.GetInt64());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            if (UnknownName(value) is { } name) writer.WriteStringValue(name);
            else writer.WriteNumberValue(Number(value));
        }

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Parse(reader.GetString());

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(UnknownName(value) ?? value.ToString());

        static long Number(T value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

        static string? UnknownName(T value)
        {
            long place = Number(value) - FirstUnknown;
            lock (unknown) return place >= 0 && place < unknown.Count ? unknown[(int)place] : null;
        }

        T Parse(string? name)
        {
            if (Enum.TryParse(name, ignoreCase: true, out T value)) return value;
            if (!keepsUnknown || string.IsNullOrEmpty(name))
                throw new JsonException($"'{name}' is no {typeof(T).Name}");
            lock (unknown)
            {
                if (!unknown.Contains(name)) unknown.Add(name);
                return (T)Enum.ToObject(typeof(T), FirstUnknown + unknown.IndexOf(name));
            }
        }
    }
}
