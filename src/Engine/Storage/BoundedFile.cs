namespace Purlpaws.Engine;

/// <summary>
/// Files of lines that never fill the disk. A full "log.txt" becomes "log.before.txt", in place of the one before it,
/// so the two together are never much more than twice the limit.
/// </summary>
public static class BoundedFile
{
    public const long UsualLimit = 1 << 20;

    /// <summary>
    /// Adds a line, and writes it at once: a buffer would be lost in a crash. Throws what the file system throws.
    /// </summary>
    public static void AppendLine(string path, string line, long mostBytes = UsualLimit)
    {
        if (new FileInfo(path) is { Exists: true } file && file.Length >= mostBytes)
            SafeFile.Replace(Path.ChangeExtension(path, "before" + file.Extension), path);
        File.AppendAllText(path, line + Environment.NewLine);
    }
}
