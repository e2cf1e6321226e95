namespace Purlpaws.Tools;

/// <summary>
/// Collects what goes wrong until it is disposed: logged errors, content that is asked for and isn't there, and what
/// its owner adds. Each fault counts once.
/// </summary>
public sealed class Faults : IDisposable
{
    readonly List<string> all = new();

    public Faults()
    {
        Logged += Note;
        MissingContent.Asked += NoteMissing;
    }

    public IReadOnlyList<string> All => all;

    /// <summary>What happened, and where in the game.</summary>
    public static string Describe(LogEntry entry)
    {
        string? place = Array.Find(entry.StackTrace.Split('\n', StringSplitOptions.TrimEntries), static line =>
            line.StartsWith("at ") && !line.StartsWith("at System.")
            && !line.Contains("Engine") && !line.Contains("Log"));
        return place == null ? entry.Text : $"{entry.Text} {place.Split(" in /")[0]}";
    }

    public void Add(string fault)
    {
        // The log is written on any thread.
        lock (all)
        {
            if (!all.Contains(fault)) all.Add(fault);
        }
    }

    public void Dispose()
    {
        Logged -= Note;
        MissingContent.Asked -= NoteMissing;
    }

    void Note(LogEntry entry)
    {
        if (entry.Kind >= LogKind.Error) Add(Describe(entry));
    }

    void NoteMissing(string kind, string name) => Add($"The {kind} '{name}' is missing");
}
