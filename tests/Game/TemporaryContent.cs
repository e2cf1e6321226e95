namespace Purlpaws.Tests;

/// <summary>Gives the game other content, until it is disposed.</summary>
sealed class TemporaryContent : IDisposable
{
    readonly string shipped = Assets.Folder;

    /// <summary>Starts with the shipped settings, items and packages, which every start of the game reads.</summary>
    public TemporaryContent()
    {
        Assets.Folder = Directory.CreateTempSubdirectory("content-").FullName;
        Copy("settings");
        Copy("items");
        Copy("shop");
    }

    public void Write(string path, string text)
    {
        string file = Path.Combine(Assets.Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>Copies a folder of the shipped content.</summary>
    public void Copy(string folder)
    {
        foreach (string file in Directory.EnumerateFiles(Path.Combine(shipped, folder), "*",
            SearchOption.AllDirectories))
            Write(Path.GetRelativePath(shipped, file), File.ReadAllText(file));
    }

    public void Dispose()
    {
        Directory.Delete(Assets.Folder, recursive: true);
        Assets.Folder = shipped;
    }
}
