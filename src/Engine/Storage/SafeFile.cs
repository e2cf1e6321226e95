using System.Text;

namespace Purlpaws.Engine;

/// <summary>Files that survive a crash, a full disk and a faulty reader.</summary>
public static class SafeFile
{
    /// <summary>Writes beside the file and then takes its place, so that there is always a whole one.
    /// Throws what the file system throws.</summary>
    public static void Write(string path, Action<Stream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write))
        {
            write(file);
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }

    public static void Write(string path, byte[] content) => Write(path, file => file.Write(content));

    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Copies a file into a folder without replacing any: if another one has its name, "cat.png" becomes "cat 2.png".
    /// A copy that is there already is enough. Throws what the file system throws.
    /// </summary>
    public static void CopyInto(string folder, string path)
    {
        byte[] content = File.ReadAllBytes(path);
        string name = Path.Combine(folder, Path.GetFileNameWithoutExtension(path)), ending = Path.GetExtension(path);
        string copy = name + ending;
        for (int number = 2; File.Exists(copy); number++)
        {
            if (new FileInfo(copy).Length == content.Length && File.ReadAllBytes(copy).SequenceEqual(content)) return;
            copy = $"{name} {number}{ending}";
        }
        Write(copy, content);
    }

    /// <summary>Moves a file that cannot be read out of the way and says where to; nothing is ever deleted.</summary>
    public static void SetAside(string path, string reason)
    {
        int number = 1;
        while (File.Exists($"{path}.unreadable{number}")) number++;
        string aside = $"{path}.unreadable{number}";
        try
        {
            File.Move(path, aside);
            EngineLog.Error($"{path} cannot be read and is now {aside}: {reason}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{path} can neither be read ({reason}) nor set aside: {error.Message}");
        }
    }
}
