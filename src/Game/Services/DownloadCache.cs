using System.Text;

namespace Purlpaws;

/// <summary>
/// Keeps the last copy of each downloaded document with the tag that its server gave it, so that only news travel and a
/// start without a network still has it.
/// </summary>
public static class DownloadCache
{
    /// <summary>The stored copy; null if there is none.</summary>
    public static string? Text(string url) => Load(url)?.Text;

    public static void Remove(string url) => File.Delete(PathOf(url));

    internal static (string Tag, string Text)? Load(string url)
    {
        string path = PathOf(url);
        if (!File.Exists(path)) return null;
        try
        {
            string stored = File.ReadAllText(path);
            int line = stored.IndexOf('\n');
            return line < 0 ? null : (stored[..line], stored[(line + 1)..]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Backend.Warn("The stored copy of {0} cannot be read: {1}", url, error.Message);
            return null;
        }
    }

    internal static void Save(string url, string tag, string text)
    {
        try
        {
            // In one file: a tag must never stand beside the text of another version.
            SafeFile.Write(PathOf(url), $"{tag}\n{text}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Backend.Warn("{0} cannot be kept for a start without a network: {1}", url, error.Message);
        }
    }

    static string PathOf(string url) => Path.Combine(Folders.Cache, "ConfigCache", Helpers.sha1_hash(url));
}
