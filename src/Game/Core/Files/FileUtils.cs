using System.Text.Json;

namespace Purlpaws;

/// <summary>Files of the game's own JSON, and what else is done with files.</summary>
public static class FileUtils
{
    /// <summary>A new object if there is no file, or none that can be read.</summary>
    public static T ReadJSON<T>(string path) where T : new() => Read(path, DotNetJsonParser.Deserialize<T>);

    /// <summary>Reads what <see cref="WritePolyJSON"/> wrote.</summary>
    public static T ReadPolyJSON<T>(string path) where T : new() => Read(path, DotNetJsonParser.PolyDeserialize<T>);

    public static void WriteJSON(string path, object data, bool indented = false) =>
        SafeFile.Write(path, DotNetJsonParser.Serialize(data, indented));

    /// <summary>Keeps the classes of what is in the object.</summary>
    public static void WritePolyJSON<T>(string path, T data) =>
        SafeFile.Write(path, DotNetJsonParser.PolySerialize(data));

    /// <summary>Moves a file into a folder that may not be there yet.</summary>
    public static void MoveSafe(string from, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Move(from, to);
    }

    /// <summary>A copy of the object and of all that it holds. What it holds twice,
    /// the copy holds twice as well.</summary>
    [return: NotNullIfNotNull(nameof(obj))]
    public static T? DeepClone<T>(T? obj) => (T?)new DeepCopier().Copy(obj);

    static T Read<T>(string path, Func<string, T?> parse) where T : new()
    {
        if (!File.Exists(path)) return new T();
        try
        {
            return parse(File.ReadAllText(path)) ?? new T();
        }
        catch (JsonException error)
        {
            SafeFile.SetAside(path, error.Message);
            return new T();
        }
    }
}

public static class DirectoryUtils
{
    public static void DeleteIfExists(string path, bool recursive)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive);
    }
}

public static class TextureUtils
{
    /// <summary>Saves a picture beside the player's data.</summary>
    public static void SaveTexture(Sprite texture, string fileName)
    {
        string path = Path.Combine(Folders.Data, fileName);
        SafeFile.Write(path, texture.ToPng());
        GameLogger.Log("saved texture {0} by path {1}: ", fileName, path);
    }
}
