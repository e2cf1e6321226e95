/*
 * Looks up single typed values by key and gives the caller's fallback where none fits. Each getter
 * passes its type's name to Find, which tries the key with each of the player's group suffixes in
 * turn, and then reads the field that belongs to that type. Init runs before the parameters are
 * touched.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

public static partial class Configuration
{
    /// <summary>One value. The field that its type names counts.</summary>
    public sealed class Param
    {
        public required string Key;
        public string Type = "";
        public string? StrValue;
        public bool BoolValue;
        public int IntValue;
        public float FloatValue;
        public Price? PriceValue;
        public Item? ItemValue;

        [JsonIgnore]
        public object? Value => Type switch
        {
            "Int32" => IntValue,
            "Boolean" => BoolValue,
            "Single" => FloatValue,
            "String" => StrValue,
            "Price" => PriceValue,
            "Item" => ItemValue,
            _ => null,
        };

        public override string ToString() => $"[key:{Key}, type:{Type}, value:{Value}]";
    }

    /// <summary>A thing and how many of it.</summary>
    public sealed record Item
    {
        public string? ItemGuid;
        public int Quantity;
    }

    /// <summary>
    /// A stored 0 is returned as it is; the fallback counts only when Find gives null.
    /// </summary>
    public static int GetInt(string key, int otherwise) => Find(key, "Int32")?.IntValue ?? otherwise;
    public static bool GetBool(string key, bool otherwise) => Find(key, "Boolean")?.BoolValue ?? otherwise;
    public static float GetFloat(string key, float otherwise) => Find(key, "Single")?.FloatValue ?? otherwise;

    /// <summary>
    /// An entry whose StrValue is null gives null, not the fallback.
    /// </summary>
    public static string? GetString(string key, string? otherwise) =>
        Find(key, "String") is { } param ? param.StrValue : otherwise;

    public static Price? GetPrice(string key, Price? otherwise) =>
        Find(key, "Price") is { } param ? param.PriceValue : otherwise;

    public static Item? GetItem(string key, Item? otherwise) =>
        Find(key, "Item") is { } param ? param.ItemValue : otherwise;

    /// <summary>
    /// Looks for the exact key without group suffixes, so a key stored only with a suffix is absent
    /// here though a getter may find it.
    /// </summary>
    public static bool ContainsKey(string? key)
    {
        Init();
        return !string.IsNullOrEmpty(key) && parameters.ContainsKey(key);
    }

    /// <summary>The value of the player's own test groups goes before everybody's; values are never converted.</summary>
    static Param? Find(string key, string type)
    {
        Init();
        if (string.IsNullOrEmpty(key)) return null;

        foreach (string group in ABGroup.GetSplitPrefexes())
        {
            if (!parameters.TryGetValue(key + group, out var param)) continue;
            // The first entry found decides: if its type is wrong, later groups aren't tried and
            // the caller gets its fallback.
            if (param.Type == type) return param;
            GameLogger.Error("{0} is wrong type for {1}", type, param);
            return null;
        }
        if (!Helpers.EditorFastMode) GameLogger.Error("Cant find param with key: {0}", key);
        return null;
    }
}
