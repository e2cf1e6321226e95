using System.Text.Json;

namespace Purlpaws;

/// <summary>Files of the game's own JSON.</summary>
public static class FileUtils
{
    /// <summary>A new object if there is no file, or none that can be read.</summary>
    public static T ReadJSON<T>(string path) where T : new()
    {
        if (!File.Exists(path)) return new T();
        try
        {
            return DotNetJsonParser.Deserialize<T>(File.ReadAllText(path)) ?? new T();
        }
        catch (JsonException error)
        {
            SafeFile.SetAside(path, error.Message);
            return new T();
        }
    }

    public static void WriteJSON(string path, object data, bool indented = false) =>
        SafeFile.Write(path, DotNetJsonParser.Serialize(data, indented));
}
