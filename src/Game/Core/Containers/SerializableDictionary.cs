/*
 * Stores a map as JSON with two parallel lists, where key i belongs to value i. The attribute on
 * the map leads the serializer to the factory, which builds a converter for the map's own key and
 * value types. That converter writes and reads the lists through a small record, with the caller's
 * options.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A map that is stored as a list of keys and one of values, so that its keys need not be texts.</summary>
[JsonConverter(typeof(SerializableDictionaryConverter))]
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull;

sealed class SerializableDictionaryConverter : JsonConverterFactory
{
    public override bool CanConvert(Type type) => true;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<,>).MakeGenericType(type.GetGenericArguments()))!;

    sealed record Lists<TKey, TValue>(List<TKey> keys, List<TValue> values);

    sealed class Converter<TKey, TValue> : JsonConverter<SerializableDictionary<TKey, TValue>> where TKey : notnull
    {
        public override SerializableDictionary<TKey, TValue> Read(
            ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var map = new SerializableDictionary<TKey, TValue>();
            var (keys, values) = JsonSerializer.Deserialize<Lists<TKey, TValue>>(ref reader, options)!;
            // Three keys with two values can't be paired, so the whole read fails instead of
            // dropping a key.
            if (keys.Count != values.Count)
            {
                throw new JsonException(
                    $"there are {keys.Count} keys and {values.Count} values after deserialization. " +
                    "Make sure that both key and value types are serializable.");
            }
            // Add throws on a repeated key, so a duplicate in the stored list also fails the read.
            for (int i = 0; i < keys.Count; i++) map.Add(keys[i], values[i]);
            return map;
        }

        /// <summary>
        /// Keys and Values of an unchanged dictionary run in the same order, which keeps the two
        /// lists aligned.
        /// </summary>
        public override void Write(
            Utf8JsonWriter writer, SerializableDictionary<TKey, TValue> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new Lists<TKey, TValue>([.. value.Keys], [.. value.Values]), options);
    }
}
