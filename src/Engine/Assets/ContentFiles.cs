using System.IO.Enumeration;

namespace Purlpaws.Engine;

/// <summary>
/// The files of the content by their paths, such as "levels/007.txt": those that came with the game, and in their place
/// those of downloaded bundles. Whoever reads content that bears a label reads it through here. Safe on any thread.
/// </summary>
public static class ContentFiles
{
    const int LongestPath = 200;

    /// <summary>Path to downloaded file; null for a file that the newer bundle no longer has. Replaced whole, never
    /// changed.</summary>
    static volatile Dictionary<string, string?> newer = new();

    public static bool Exists(string path) => File.Exists(Locate(path));

    /// <summary>Throws what the file system throws.</summary>
    public static string ReadText(string path) => File.ReadAllText(Locate(path));

    /// <summary>Where the file lies on this machine, if there is one.</summary>
    public static string Locate(string path) => !newer.TryGetValue(path, out string? file)
        ? Path.Combine(Assets.Folder, path) : file ?? Path.Combine(BundleCache.Folder, ".withdrawn", path);

    /// <summary>
    /// The paths that fit a pattern, in order: "levels/*.txt", or "art/cloth/**" with all folders below.
    /// </summary>
    public static List<string> List(string pattern)
    {
        var downloaded = newer;
        var shipped = List(Assets.Folder, pattern);
        if (downloaded.Count == 0) return shipped;
        return shipped.Union(downloaded.Keys.Where(path => Fits(path, pattern)))
            .Where(path => downloaded.GetValueOrDefault(path, path) != null).Order(StringComparer.Ordinal).ToList();
    }

    /// <summary>For readers that have a folder of their own within the content.</summary>
    internal static string Newest(string file) => newer.Count == 0 ? file : Locate(PathIn(Assets.Folder, file));

    internal static List<string> List(string root, string pattern)
    {
        string folder = Path.Combine(root, pattern[..(pattern.LastIndexOf('/') + 1)]);
        if (!Directory.Exists(folder)) return [];
        var depth = pattern.Contains("**") ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;
        return Directory.EnumerateFiles(folder, "*", depth).Select(file => PathIn(root, file))
            .Where(path => Fits(path, pattern)).Order(StringComparer.Ordinal).ToList();
    }

    /// <summary>Joined to a folder, it stays below that folder on every system.</summary>
    internal static bool IsSafe(string path) => path.Length <= LongestPath && path.Split('/').All(static name =>
        name is [not '.', ..] and [.., not '.'] && !IsDeviceName(name.Split('.')[0].ToUpperInvariant())
        && name.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign is '_' or '-' or '.' or '@'));

    internal static void Replace(Dictionary<string, string?> downloaded) => newer = downloaded;

    /// <summary>On Windows these are devices in every folder.</summary>
    static bool IsDeviceName(string name) => name is "CON" or "PRN" or "AUX" or "NUL"
        or ['C', 'O', 'M', >= '0' and <= '9'] or ['L', 'P', 'T', >= '0' and <= '9'];

    static bool Fits(string path, string pattern) =>
        FileSystemName.MatchesSimpleExpression(pattern, path, ignoreCase: false)
        && (pattern.Contains("**") || path.AsSpan().Count('/') == pattern.AsSpan().Count('/'));

    static string PathIn(string root, string file) => Path.GetRelativePath(root, file).Replace('\\', '/');
}
