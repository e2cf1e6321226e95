namespace Purlpaws.Engine;

/// <summary>Keeps a folder for one running program. The system lets go of it, however the program ends.</summary>
public sealed class FolderClaim : IDisposable
{
    /// <summary>The name of the file that a claim leaves in the folder.</summary>
    public const string FileName = "in-use";

    readonly FileStream? file;

    FolderClaim(FileStream? file) => this.file = file;

    /// <summary>
    /// Claims a folder for this program; null if another program has it. A folder that can't be claimed at all can be
    /// used all the same.
    /// </summary>
    public static FolderClaim? Take(string folder)
    {
        try
        {
            string path = Path.Combine(folder, FileName);
            FileStream? file = null;
            // The game that was closed a moment ago may still be on its way out.
            SafeFile.WhenFree(() =>
                file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
            return new FolderClaim(file);
        }
        catch (IOException error) when (SafeFile.IsHeld(error))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new FolderClaim(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
