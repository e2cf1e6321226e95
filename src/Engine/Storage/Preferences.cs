using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws.Engine;

/// <summary>
/// Small values by key that outlive the program: texts, whole numbers and floats. They reach the disk with
/// <see cref="Flush"/>, at the latest when the program ends.
/// </summary>
public static class Preferences
{
    static readonly JsonSerializerOptions format = new()
    {
        WriteIndented = true,
        RespectNullableAnnotations = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    static Values? values;
    static bool changed, isForThisRunOnly;

    public static string GetText(string key, string absent = "") => Stored.Texts.GetValueOrDefault(key, absent);
    public static int GetInt(string key, int absent = 0) => Stored.Integers.GetValueOrDefault(key, absent);
    public static float GetFloat(string key, float absent = 0) => Stored.Floats.GetValueOrDefault(key, absent);

    public static void SetText(string key, string value) => Set(Stored.Texts, key, value);
    public static void SetInt(string key, int value) => Set(Stored.Integers, key, value);
    public static void SetFloat(string key, float value) => Set(Stored.Floats, key, value);

    public static bool Has(string key) =>
        Stored.Texts.ContainsKey(key) || Stored.Integers.ContainsKey(key) || Stored.Floats.ContainsKey(key);

    public static void Delete(string key)
    {
        // No short cut: a key holds one value, but a file edited by hand may give it several.
        changed |= Stored.Texts.Remove(key) | Stored.Integers.Remove(key) | Stored.Floats.Remove(key);
    }

    /// <summary>Puts everything on the disk. What cannot be written now is tried again with the next call.</summary>
    public static void Flush()
    {
        if (!changed || isForThisRunOnly) return;
        try
        {
            SafeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(values, format));
            changed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preferences cannot be written to {FilePath}: {error.Message}");
        }
    }

    static string FilePath => Path.Combine(Folders.Data, "preferences.json");

    static Values Stored => values ??= Read();

    static void Set<T>(Dictionary<string, T> kind, string key, T value)
    {
        if (kind.TryGetValue(key, out var old) && EqualityComparer<T>.Default.Equals(old, value)) return;
        Delete(key);
        kind[key] = value;
        changed = true;
    }

    static Values Read()
    {
        string path = FilePath;
        if (!File.Exists(path)) return new Values();
        try
        {
            using var file = SafeFile.OpenRead(path, SafeFile.LongPatience);
            return JsonSerializer.Deserialize<Values>(file, format) ?? new Values();
        }
        catch (IOException error) when (SafeFile.IsHeld(error))
        {
            EngineLog.Error($"The preferences in {path} stay as they are, and this run goes without: {error.Message}");
            isForThisRunOnly = true;
            return new Values();
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            SafeFile.SetAside(path, error.Message);
            return new Values();
        }
    }

    /// <summary>Called before the game uses another folder.</summary>
    internal static void Leave()
    {
        Flush();
        Clear();
    }

    internal static void Clear()
    {
        values = null;
        changed = isForThisRunOnly = false;
    }

    sealed record Values
    {
        public Dictionary<string, string> Texts { get; init; } = new();
        public Dictionary<string, int> Integers { get; init; } = new();
        public Dictionary<string, float> Floats { get; init; } = new();
    }
}
