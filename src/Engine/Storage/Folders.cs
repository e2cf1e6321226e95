namespace Purlpaws.Engine;

/// <summary>
/// Where the game keeps its files: one folder for what has to last, one for what can be made or fetched again.
/// Until the program says where, both are temporary, so that tests and tools never touch a player's data.
/// </summary>
public static class Folders
{
    static string? data, cache, temporary;

    public static string Data => data ?? Temporary("data");
    public static string Cache => cache ?? Temporary("cache");

    /// <summary>Keeps everything below one folder.</summary>
    public static void Use(string folder) => Use(folder, Path.Combine(folder, "cache"));

    /// <summary>Keeps everything where this system's users expect it.</summary>
    public static void UseUsual(string gameName)
    {
        string own = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify);
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile,
            Environment.SpecialFolderOption.DoNotVerify);
        string caches = OperatingSystem.IsWindows() ? Path.Combine(own, gameName, "Cache")
            : OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches", gameName)
            : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set ? Path.Combine(set, gameName)
            : Path.Combine(home, ".cache", gameName);
        Use(Path.Combine(own, gameName), caches);
    }

    static void Use(string dataFolder, string cacheFolder)
    {
        Preferences.Leave();
        data = Make(dataFolder);
        cache = Make(cacheFolder);
    }

    static string Temporary(string name)
    {
        temporary ??= Directory.CreateTempSubdirectory("game-").FullName;
        return Make(Path.Combine(temporary, name));
    }

    static string Make(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Nothing can be kept in {folder}: {error.Message}");
        }
        return folder;
    }

    internal static void Clear()
    {
        data = cache = null;
        if (temporary != null && Directory.Exists(temporary)) Directory.Delete(temporary, recursive: true);
        temporary = null;
    }
}
