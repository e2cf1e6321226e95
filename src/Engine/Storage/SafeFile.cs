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
