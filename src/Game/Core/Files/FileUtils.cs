using System.Text.Json;

namespace Purlpaws;

/// <summary>Files of the game's own JSON, and what else is done with files.</summary>
public static class FileUtils
{
    /// <summary>Reads an object from a file; a new one if the file is missing, or broken and set aside.</summary>
    public static T ReadJSON<T>(string path) where T : new() => Read(path, DotNetJsonParser.Deserialize<T>);

    /// <summary>Reads what <see cref="WritePolyJSON"/> wrote.</summary>
    public static T ReadPolyJSON<T>(string path) where T : new() => Read(path, DotNetJsonParser.PolyDeserialize<T>);

    public static void WriteJSON(string path, object data, bool indented = false) =>
        SafeFile.Write(path, DotNetJsonParser.Serialize(data, indented));

    /// <summary>
    /// Writes an object with the classes of its contents, so that <see cref="ReadPolyJSON"/> gets the same ones back.
    /// </summary>
    public static void WritePolyJSON<T>(string path, T data) =>
        SafeFile.Write(path, DotNetJsonParser.PolySerialize(data));

    /// <summary>Writes a text into a file, and makes the file's folder if there is none.</summary>
    public static void WriteString(string path, string text) => SafeFile.Write(path, text);

    public static void DeleteIfExists(string path)
    {
        if (File.Exists(path)) File.Delete(path);
    }

    /// <summary>Moves a file with its companion, whose name ends in ".meta": both or neither.</summary>
    public static void MoveWithMeta(string from, string to)
    {
        const string meta = ".meta";
        (from, to) = (Normalised(from), Normalised(to));
        if (from == to) return;

        if (!File.Exists(from) || !File.Exists(from + meta)) Refuse("there is no such file", from, to);
        else if (File.Exists(to)) Refuse("target already exists", from, to);
        else if (File.Exists(to + meta)) Refuse("target already exists", from + meta, to + meta);
        else
        {
            MoveSafe(from, to);
            File.Move(from + meta, to + meta);
        }

        static string Normalised(string path) => path.Replace("//", "/").Replace('\\', '/');

        static void Refuse(string reason, string source, string target) =>
            GameLogger.Error("Can not move source file, because {0}\nsource: {1}\ntarget: {2}", reason, source, target);
    }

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

    /// <summary>The files of a folder, then those one level below it, and so on.</summary>
    public static List<string> GetFiles(string path, bool recursive)
    {
        var files = new List<string>();
        var folders = new Queue<string>([path]);
        while (folders.TryDequeue(out string? folder))
        {
            if (recursive)
                foreach (string inner in Directory.GetDirectories(folder)) folders.Enqueue(inner);
            files.AddRange(Directory.GetFiles(folder));
        }
        return files;
    }

    /// <summary>Puts a file into a folder, so that tools which drop empty folders keep it.</summary>
    public static void CreateDummyFile(string root, bool recursively)
    {
        FileUtils.WriteString(root + "/.dummy.txt", "42");
        if (!recursively) return;
        foreach (string inner in Directory.GetDirectories(root)) CreateDummyFile(inner, recursively);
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
