using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// Counts the starts with downloaded content that never got anywhere. It is on the disk before the content is used: a
/// picture that ends the whole game leaves no other trace.
/// </summary>
static class StartRecord
{
    const int MostFailures = 2;

    static Entry entry = new();
    static int earlierFailures;

    /// <summary>The content that kept the game from starting. Only a later one may come.</summary>
    public static Version? Refused => entry.Refused;

    static string File => Path.Combine(Folders.Cache, "catalogs", "starts.json");

    /// <summary>
    /// Reads how the last starts went. True if they have all failed; the newest content that they tried is refused
    /// then.
    /// </summary>
    public static bool Read()
    {
        try
        {
            entry = !System.IO.File.Exists(File) ? new Entry()
                : JsonSerializer.Deserialize<Entry>(System.IO.File.ReadAllBytes(File), CatalogDocument.Format)!;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{File} cannot be read. {error.Message}");
        }
        bool hasFailed = entry.Failures >= MostFailures;
        if (hasFailed) Write(new Entry(Refused: entry.Tried));
        earlierFailures = entry.Failures;
        return hasFailed;
    }

    /// <summary>Notes a start with that content. It counts as a failure until <see cref="Succeed"/>.</summary>
    public static void Try(Version content) => Write(entry with { Tried = content, Failures = earlierFailures + 1 });

    public static void Pause()
    {
        if (entry.Failures > earlierFailures) Write(entry with { Failures = earlierFailures });
    }

    public static void Succeed()
    {
        earlierFailures = 0;
        if (entry.Failures > 0) Write(entry with { Tried = null, Failures = 0 });
    }

    public static void Forget() => (entry, earlierFailures) = (new Entry(), 0);

    static void Write(Entry changed)
    {
        entry = changed;
        try
        {
            SafeFile.Write(File, JsonSerializer.SerializeToUtf8Bytes(entry, CatalogDocument.Format));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{File} cannot be written. {error.Message}");
        }
    }

    sealed record Entry(Version? Tried = null, int Failures = 0, Version? Refused = null);
}
