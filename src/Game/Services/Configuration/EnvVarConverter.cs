/*
 * Turns a JSON value into an EnvVar. Read starts with a setting full of defaults, walks the JSON
 * once and passes each value to Set, which writes it for one or both operating systems. Later
 * entries overwrite earlier ones, so their order in the JSON counts.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>
/// Reads a setting: one value for all, or an object that names environments. There "Dev1" stands for both operating
/// systems, "iOS Dev1" and "Google Dev1" for one.
/// </summary>
sealed class EnvVarConverter<TVar, T> : JsonConverter<TVar> where TVar : EnvVar<T>, new()
{
    public override TVar Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // Environments that the object does not name keep the default from this constructor.
        var setting = new TVar();
        if (reader.TokenType != JsonTokenType.StartObject)
        {
            T everywhere = ReadValue(ref reader, options);
            foreach (var env in Enum.GetValues<EnvType>()) Set(setting, "", env, everywhere);
            return setting;
        }
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string[] words = reader.GetString()!.Split(' ');
            reader.Read();
            if (!Enum.TryParse(words[^1], out EnvType env))
                throw new JsonException($"There is no environment '{words[^1]}'.");
            // With "Dev1": 1 and then "Google Dev1": 2, iOS gets 1 and Google 2; in the opposite
            // order both end at 1.
            Set(setting, words.Length > 1 ? words[0] : "", env, ReadValue(ref reader, options));
        }
        return setting;
    }

    public override void Write(Utf8JsonWriter writer, TVar value, JsonSerializerOptions options) =>
        throw new NotSupportedException("Settings are only read.");

    /// <summary>
    /// Leaves the reader on the last token of the value, so that the loop's next Read comes to a
    /// name or the closing brace.
    /// </summary>
    static T ReadValue(ref Utf8JsonReader reader, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<T>(ref reader, options) ?? throw new JsonException("A setting needs a value.");

    static void Set(TVar setting, string os, EnvType env, T value)
    {
        if (os is "" or nameof(OperatingSystem.Google)) setting.SetAndroid(env, value);
        if (os is "" or nameof(OperatingSystem.iOS)) setting.SetIos(env, value);
    }
}
