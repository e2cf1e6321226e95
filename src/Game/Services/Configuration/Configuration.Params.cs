/*
 * Stores and finds the configuration's single values, each under a key and with one fixed type.
 * The typed getters go through Find to GetParam, which tries the key with each of the player's
 * test suffixes before the plain key. The typed setters go through Set, which writes only the
 * plain key and then raises the version so that kept values are read again. Key names and key
 * lists are cached, and those caches must be dropped when the values or the player's cases change.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

public static partial class Configuration
{
    /// <summary>A value of the configuration. <see cref="Type"/> says which of the fields has it.</summary>
    public sealed class Param
    {
        public required string Key;
        /// <summary>
        /// The short .NET name of the type, such as "Int32" or "Single", because look-ups compare
        /// it with typeof(T).Name.
        /// </summary>
        public string Type = "";

        /// <summary>
        /// Fields at their default are left out of the JSON. An IntValue of 0 is not written, yet
        /// reads back as 0, and Type still tells that it is the value.
        /// </summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public string? StrValue;
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public bool BoolValue;
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public int IntValue;
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public float FloatValue;
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public Price? PriceValue;
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public Item? ItemValue;

        [JsonIgnore]
        public object? Value => Type switch
        {
            nameof(Int32) => IntValue,
            nameof(Boolean) => BoolValue,
            nameof(Single) => FloatValue,
            nameof(String) => StrValue,
            nameof(Price) => PriceValue,
            nameof(Item) => ItemValue,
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

    public enum ParamState { NotFound, WrongType, Found }

    /// <summary>
    /// The suffixes under which the player's own value of a key may be found, "/test/case", in order; the last one is
    /// empty.
    /// </summary>
    internal static IReadOnlyList<string> PlayersCases { get; set; } = [""];

    /// <summary>For each of the player's test cases: the keys, and each key with the case's name added.</summary>
    static Dictionary<string, string>[] keysCache = [];
    /// <summary>
    /// Filled on demand by GetKeysForType. Set drops a type's list when it adds a key of that type,
    /// and loading a document clears them all.
    /// </summary>
    static readonly Dictionary<string, string[]> keysByType = new();

    /// <summary>
    /// Find returns null for an empty key, a missing key or a wrong type, and all three lead to the
    /// fallback.
    /// </summary>
    public static int GetInt(string key, int otherwise) => Find<int>(key)?.IntValue ?? otherwise;
    public static bool GetBool(string key, bool otherwise) => Find<bool>(key)?.BoolValue ?? otherwise;
    public static float GetFloat(string key, float otherwise) => Find<float>(key)?.FloatValue ?? otherwise;
    /// <summary>
    /// A stored null is returned as null; the fallback is used only when no fitting value was
    /// found. The price and item getters do the same.
    /// </summary>
    public static string? GetString(string key, string? otherwise) =>
        Find<string>(key) is { } param ? param.StrValue : otherwise;
    public static Price? GetPrice(string key, Price? otherwise) =>
        Find<Price>(key) is { } param ? param.PriceValue : otherwise;
    public static Item? GetItem(string key, Item? otherwise) =>
        Find<Item>(key) is { } param ? param.ItemValue : otherwise;

    // False if the key stands for a value of another type.
    public static bool SetInt(string key, int value) => Set<int>(key, param => param.IntValue = value);
    public static bool SetBool(string key, bool value) => Set<bool>(key, param => param.BoolValue = value);
    public static bool SetFloat(string key, float value) => Set<float>(key, param => param.FloatValue = value);
    public static bool SetString(string key, string? value) => Set<string>(key, param => param.StrValue = value);
    public static bool SetPrice(string key, Price? value) => Set<Price>(key, param => param.PriceValue = value);
    public static bool SetItem(string key, Item? value) => Set<Item>(key, param => param.ItemValue = value);

    /// <summary>Whether there is a value for everybody, of that type if one is given.</summary>
    public static bool ContainsKey(string? key, Type? type = null)
    {
        Init();
        // Test cases are not considered: a value that exists only as "speed/test/a" does not make
        // "speed" present.
        return !string.IsNullOrEmpty(key) && parameters.TryGetValue(key, out var param) &&
            (type == null || param.Type == type.Name);
    }

    public static string[] GetKeysForType(Type type)
    {
        Init();
        // The array is built once and then handed to each caller, so it is shared and not to be
        // altered.
        if (!keysByType.TryGetValue(type.Name, out string[]? keys))
            keysByType[type.Name] = keys = parameters.Values.Where(param => param.Type == type.Name)
                .Select(static param => param.Key).ToArray();
        return keys;
    }

    /// <summary>
    /// The value of the player's own test groups goes before everybody's; values are never converted.
    /// </summary>
    public static ParamState GetParam<T>(string key, out Param? param)
    {
        Init();
        var cases = PlayersCases;
        // MarkChachesOutdated leaves the cache with length 0, so the first look-up afterwards
        // makes one dictionary for each case.
        if (keysCache.Length != cases.Count) ForgetKeys(cases.Count);
        for (int i = 0; i < cases.Count; i++)
        {
            // Joins the name once per case and key. With the cases "/test/a" and "", the key
            // "speed" is tried as "speed/test/a" and then as "speed".
            if (!keysCache[i].TryGetValue(key, out string? own)) keysCache[i][key] = own = key + cases[i];
            if (!parameters.TryGetValue(own, out param)) continue;
            // The first name that exists decides. If its type is wrong the search ends there and
            // does not go on to everybody's value.
            if (param.Type == typeof(T).Name) return ParamState.Found;
            GameLogger.Error("{0} is wrong type for {1}", typeof(T).Name, param);
            return ParamState.WrongType;
        }
        param = null;
        return ParamState.NotFound;
    }

    static Param? Find<T>(string key)
    {
        Init();
        if (string.IsNullOrEmpty(key)) return null;
        var state = GetParam<T>(key, out var param);
        // A wrong type was already logged by GetParam, so only a missing key is reported here.
        if (state == ParamState.NotFound && !Helpers.EditorFastMode)
            GameLogger.Error("Cant find param with key: {0}", key);
        return state == ParamState.Found ? param : null;
    }

    /// <summary>
    /// Creates the value with the type of the first setter used; after that the type stays. A
    /// player's own test value still goes before what is stored here.
    /// </summary>
    static bool Set<T>(string key, Action<Param> store)
    {
        Init();
        if (string.IsNullOrEmpty(key)) return false;
        if (!parameters.TryGetValue(key, out var param))
        {
            parameters[key] = param = new Param { Key = key, Type = typeof(T).Name };
            // Only the list of this type lacks the new key, so the other types keep theirs.
            keysByType.Remove(param.Type);
        }
        else if (param.Type != typeof(T).Name)
        {
            GameLogger.Error("{0} is wrong type for {1}", typeof(T).Name, param);
            return false;
        }
        store(param);
        // Marks the document as edited and raises UpdateVersion, so each ConfigValue looks its
        // value up again at the next read.
        Changed();
        return true;
    }

    /// <summary>
    /// Called without a count, it leaves no dictionaries, which GetParam takes as the sign to build
    /// them anew.
    /// </summary>
    static void ForgetKeys(int cases = 0)
    {
        keysCache = new Dictionary<string, string>[cases];
        for (int i = 0; i < cases; i++) keysCache[i] = new();
    }
}
