/*
 * Stores a dictionary in JSON as two lists matched by position, and reads it back. The attribute
 * leads the serializer to the factory, which makes a converter for the dictionary's key and value
 * types. That converter passes the data through a plain holder object.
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

    /// <summary>
    /// The attribute names no type arguments, so they are taken from the map: one of int to string
    /// gets Converter&lt;int, string&gt;.
    /// </summary>
    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<,>).MakeGenericType(type.GetGenericArguments()))!;

    sealed class Lists<TKey, TValue>
    {
        /// <summary>
        /// A list absent from the JSON stays empty.
        /// </summary>
        public List<TKey> keys { get; init; } = [];
        public List<TValue> values { get; init; } = [];
    }

    sealed class Converter<TKey, TValue> : JsonConverter<SerializableDictionary<TKey, TValue>> where TKey : notnull
    {
        public override SerializableDictionary<TKey, TValue> Read(
            ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var map = new SerializableDictionary<TKey, TValue>();
            var lists = JsonSerializer.Deserialize<Lists<TKey, TValue>>(ref reader, options)!;
            // Zip stops at the shorter list and would silently drop the rest, so unequal counts
            // are refused first.
            if (lists.keys.Count != lists.values.Count)
            {
                throw new JsonException(
                    $"there are {lists.keys.Count} keys and {lists.values.Count} values after deserialization. " +
                    "Make sure that both key and value types are serializable.");
            }
            foreach (var (key, value) in lists.keys.Zip(lists.values))
                if (!map.TryAdd(key, value)) throw new JsonException($"The key {key} occurs twice.");
            return map;
        }

        /// <summary>
        /// Keys and Values run in the same order, which keeps the pairs together.
        /// </summary>
        public override void Write(
            Utf8JsonWriter writer, SerializableDictionary<TKey, TValue> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(
                writer, new Lists<TKey, TValue> { keys = [.. value.Keys], values = [.. value.Values] }, options);
    }
}
