using System.Text;

namespace Purlpaws.Engine;

/// <summary>Files that survive a crash, a full disk, a faulty reader and a curious one.</summary>
public static class SafeFile
{
    // In milliseconds.
    const int FirstPause = 10, PauseGrowth = 5, LongestPause = 100, Patience = 1000;

    /// <summary>In milliseconds, for what must not be lost: long for a player, but enough for a slow scanner.</summary>
    public const int LongPatience = 10_000;

    // How the system says that another program holds a file, or a part of it.
    const int HeldOnWindows = unchecked((int)0x80070020), PartHeldOnWindows = unchecked((int)0x80070021);
    const int HeldOnLinux = 11, HeldOnMac = 35;

    /// <summary>Nothing is wrong with the file, but another program has it for itself.</summary>
    public static bool IsHeld(Exception error) => error is IOException
    {
        HResult: HeldOnWindows or PartHeldOnWindows or HeldOnLinux or HeldOnMac,
    };

    /// <summary>Writes beside the file and then takes its place, so that there is always a whole one.
    /// Throws what the file system throws.</summary>
    /// <param name="before">Where the file that was there is kept.</param>
    public static void Write(string path, Action<Stream> write, string? before = null, int patience = Patience)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string beside = path + ".new";
        try
        {
            using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write))
            {
                write(file);
                file.Flush(flushToDisk: true);
            }
            if (before != null && File.Exists(path)) KeepBefore(before, path);
            Replace(path, beside, patience);
        }
        catch
        {
            Discard(beside);
            throw;
        }
    }

    /// <summary>Deletes a file that is of no use any more, unless another program holds it.</summary>
    public static void Discard(string path)
    {
        try
        {
            if (File.Exists(path)) File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{path} is of no use, but stays: {error.Message}");
        }
    }

    public static void Write(string path, byte[] content) => Write(path, file => file.Write(content));

    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    static void KeepBefore(string before, string path)
    {
        try
        {
            Replace(before, path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Whoever reads the older file must not keep the newest one from being written.
            EngineLog.Warning($"{before} stays as it is: {error.Message}");
        }
    }

    /// <summary>Moves a finished file into the place of another one, if there is any.
    /// Throws what the file system throws.</summary>
    public static void Replace(string path, string newer, int patience = Patience) =>
        WhenFree(() => File.Move(newer, path, overwrite: true), patience);

    /// <summary>Throws what the file system throws.</summary>
    public static FileStream OpenRead(string path, int patience = Patience)
    {
        FileStream? file = null;
        WhenFree(() => file = File.OpenRead(path), patience);
        return file!;
    }

    /// <summary>
    /// A virus scanner or a sync program looks at every new file, and on Windows nobody else can move it meanwhile, or
    /// even read it: tries again until the patience is over. Throws what the file system throws.
    /// </summary>
    public static void WhenFree(Action use, int patience = Patience)
    {
        for (int pause = FirstPause; ; pause = Math.Min(pause + PauseGrowth, LongestPause))
        {
            try
            {
                use();
                return;
            }
            catch (Exception error) when (patience > 0
                && error is (IOException or UnauthorizedAccessException)
                    and not (FileNotFoundException or DirectoryNotFoundException))
            {
#pragma warning disable RS0030 // The other program doesn't follow the game's steps.
                Thread.Sleep(pause);
#pragma warning restore RS0030
                patience -= pause;
            }
        }
    }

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
            WhenFree(() => File.Move(path, aside));
            EngineLog.Error($"{path} cannot be read and is now {aside}: {reason}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{path} can neither be read ({reason}) nor set aside: {error.Message}");
        }
    }
}
