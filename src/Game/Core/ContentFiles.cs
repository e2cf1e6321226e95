namespace Purlpaws;

/// <summary>What designers write: all of it lies as text below one folder.</summary>
public static class ContentFiles
{
    static readonly string shipped = Path.Combine(AppContext.BaseDirectory, "content");

    static ContentFiles() => Statics.OnReset(() => Folder = shipped);

    public static string Folder { get; set; } = shipped;

    /// <summary>The text of a file, by its path below the folder; null if there is none.</summary>
    public static string? Read(string path)
    {
        string file = Path.Combine(Folder, path);
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }
}
