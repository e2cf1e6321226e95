namespace Purlpaws;

// Who plays, and the folder that each player has. These calls may take long and throw what the file system throws.
public sealed partial class LocalBackend
{
    string PlayersFolder => Path.Combine(folder, "players");
    string PlayerFile => Path.Combine(folder, "player.txt");

    /// <summary>
    /// The player who is logged in on all devices of this backend; the first one to ask brings the id. An id that has
    /// no folder is damaged, not another player.
    /// </summary>
    /// <param name="suggested">Who played on the asking device last, or a new id.</param>
    public string PlayerId(string suggested)
    {
        using var _ = Lock(PlayersFolder);
        bool isStored = File.Exists(PlayerFile);
        string known = isStored ? File.ReadAllText(PlayerFile).Trim() : "";
        if (known == suggested || IsKnown(known)) return known;

        if (isStored) SafeFile.SetAside(PlayerFile, "It names no player");
        string player = IsKnown(suggested) ? suggested : LastPlayer() ?? suggested;
        SignIn(player);
        return player;
    }

    /// <summary>Logs a player in on all devices of this backend, from the next start on.</summary>
    public void SignIn(string player)
    {
        Directory.CreateDirectory(Home(player));
        SafeFile.Write(PlayerFile, player);
    }

    /// <summary>
    /// The folder of a player's files. No two players have the same, and none leads out of the backend's folder.
    /// </summary>
    public string Home(string player) =>
        Path.Combine(PlayersFolder, Uri.EscapeDataString(player).Replace(".", "%2E", StringComparison.Ordinal));

    /// <summary>The folder of a feature that all players share.</summary>
    public string Shared(string feature) => Path.Combine(folder, feature);

    /// <summary>
    /// Keeps all other calls out of a folder, also those of other devices, until the result is disposed.
    /// </summary>
    /// <param name="seconds">How long others may keep it. Each try waits for one.</param>
    public static IDisposable Lock(string folder, int seconds = 10)
    {
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Reading needs no lock where nobody can write, and writing will fail by itself.
        }
        for (int tries = 0; tries < seconds; tries++)
            if (FolderClaim.Take(folder) is { } claim) return claim;
        throw new IOException($"Another game doesn't let go of {folder}");
    }

    public void DeleteAll(string player)
    {
        using var _ = Lock(Home(player));
        foreach (var entry in new DirectoryInfo(Home(player)).GetFileSystemInfos())
        {
            if (entry is DirectoryInfo inner) inner.Delete(recursive: true);
            else if (entry.Name != FolderClaim.FileName) entry.Delete();
        }
    }

    /// <summary>The player has been logged in here.</summary>
    internal bool IsKnown(string player) => player != "" && Directory.Exists(Home(player));

    /// <summary>
    /// The folder's disk was away when this player's game started. At the next start another player is logged in, who
    /// would never see what is stored here now.
    /// </summary>
    bool IsStranger(string player) => Folder != "" && !IsKnown(player) && File.Exists(PlayerFile)
        && File.ReadAllText(PlayerFile).Trim() != player;

    string? LastPlayer() => Directory.Exists(PlayersFolder)
        && Directory.GetDirectories(PlayersFolder).MaxBy(Directory.GetLastWriteTimeUtc) is { } home
        ? Uri.UnescapeDataString(Path.GetFileName(home)) : null;
}
