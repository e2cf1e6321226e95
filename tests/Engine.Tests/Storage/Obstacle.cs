namespace Purlpaws.Tests;

/// <summary>What a virus scanner or a sync program does to a file for a moment.</summary>
sealed class Obstacle : IDisposable
{
    readonly Thread other;

    Obstacle(Action end)
    {
        other = new Thread(() =>
        {
            Thread.Sleep(60);
            end();
        });
        other.Start();
    }

    /// <summary>Nobody can put a file there. Only Windows refuses that while somebody
    /// reads the old one; a folder of its name is in the way everywhere.</summary>
    public static Obstacle At(string path)
    {
        Directory.CreateDirectory(path);
        return new Obstacle(() => Directory.Delete(path));
    }

    /// <summary>Nobody else can read the file.</summary>
    public static Obstacle Reading(string path) =>
        new(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose);

    public void Dispose() => other.Join();
}
