using System.Text;
using System.Text.Json;

namespace Purlpaws;

/// <summary>Texts kept on this machine under any key, as a rule the address that they came from. What the file system
/// throws when they are written passes to the caller.</summary>
public static class FileCache
{
    const int LoggedLength = 100;

    static FileCache() => Statics.OnReset(static () => (keyFileMap, ready) = ([], false));

    /// <summary>The names of the files by their keys.</summary>
    static Dictionary<string, string> keyFileMap = new();

    /// <summary>The cache can be used, because <see cref="Init"/> has run.</summary>
    public static bool ready { get; private set; }

    public static string keyFileMapPath => Folders.Data + "/fileCacheKeyFileMap.json";
    public static string cacheRoot => Folders.Data + "/fileCache/";

    public static void Init()
    {
        keyFileMap = ReadKeyMap() ?? [];
        ready = true;
        if (keyFileMap.Count == 0) GameLogger.Debug("FileCache is loaded and it's empty");
        else
            GameLogger.Debug("FileCache is loaded and contains following keys:\n- {0}",
                string.Join("\n- ", keyFileMap.Select(static entry => $"{entry.Key}: {entry.Value}")));
        CheckIntegrity();
    }

    public static bool Contains(string key)
    {
        if (!ready)
        {
            GameLogger.Debug("FileCache.Contains {0}: cache is not ready", key);
            return false;
        }
        if (!keyFileMap.TryGetValue(key, out string? name))
        {
            GameLogger.Debug("FileCache.Contains {0}: key file map doesn't contain this item", key);
            return false;
        }
        bool exists = File.Exists(GetFilePath(name));
        GameLogger.Debug("FileCache.Contains {0}: result = {1}", key, exists);
        return exists;
    }

    public static void Store(string key, string text)
    {
        GameLogger.Debug("FileCache.Store: {0}\n{1}", key, Beginning(text));
        string name = Helpers.sha256_hash(key);
        SafeFile.Write(GetFilePath(name), text);
        keyFileMap[key] = name;
        Save();
    }

    /// <summary>The text of a key. Throws unless the cache <see cref="Contains"/> it.</summary>
    public static string Retrieve(string key)
    {
        string text = Encoding.UTF8.GetString(File.ReadAllBytes(GetFilePath(keyFileMap[key])));
        GameLogger.Debug("FileCache.Retrieve: {0}\n{1}", key, Beginning(text));
        return text;
    }

    public static void ClearCache()
    {
        ready = false;
        File.Delete(keyFileMapPath);
        if (Directory.Exists(cacheRoot)) Directory.Delete(cacheRoot, recursive: true);
        Init();
    }

    /// <summary>Drops the keys whose files are gone.</summary>
    public static void CheckIntegrity()
    {
        Directory.CreateDirectory(cacheRoot);
        foreach (string key in keyFileMap.Keys.Where(static key => !Contains(key))) keyFileMap.Remove(key);
        Save();
    }

    public static void Save() => SafeFile.Write(keyFileMapPath, DotNetJsonParser.Serialize(keyFileMap));

    public static string GetFilePath(string shortName) => cacheRoot + shortName;

    static Dictionary<string, string>? ReadKeyMap()
    {
        try
        {
            return DotNetJsonParser.Deserialize<Dictionary<string, string>>(File.ReadAllText(keyFileMapPath));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            // All of it can be fetched again.
            return null;
        }
    }

    static string Beginning(string text) => text[..Math.Min(text.Length, LoggedLength)];
}
