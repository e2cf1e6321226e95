/*
 * Swaps the static ContentFiles.Folder for a new temporary directory while an instance lives.
 */
namespace Purlpaws.Tests;

/// <summary>Puts the game before other content, until it is disposed.</summary>
sealed class TemporaryContent : IDisposable
{
    /// <summary>
    /// A field initializer runs before the constructor's body, so this holds the path from before
    /// the swap.
    /// </summary>
    readonly string shipped = ContentFiles.Folder;

    public TemporaryContent() => ContentFiles.Folder = Directory.CreateTempSubdirectory("content-").FullName;

    public void Write(string path, string text)
    {
        string file = Path.Combine(ContentFiles.Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public void Dispose()
    {
        Directory.Delete(ContentFiles.Folder, recursive: true);
        ContentFiles.Folder = shipped;
    }
}
