using UUIDNext;

namespace Purlpaws;

/// <summary>
/// One reading of the designers' tables, which turns their rows into the game's records; content/README.md tells how
/// to add one. It touches nothing of the running game, so it is safe on any thread.
/// </summary>
/// <param name="folder">The content to read; null for the game's own, with what has been downloaded.</param>
/// <param name="report">Gets each fault as "file:line: what"; by default it is logged as an error.</param>
public sealed class Tables(string? folder = null, Action<string>? report = null)
{
    const string FixedGuidsFile = "items/fixed-guids.csv";

    static readonly Guid nameSpace = new("523e6a1c-0ba0-5da1-91fb-a1232c32368a");

    /// <summary>The names that rows have given to things, and where.</summary>
    internal Dictionary<string, Place> Declared { get; } = new();

    /// <summary>What rows rely on outside their own file. Only the <see cref="ContentCheck"/> looks for it.</summary>
    internal List<Need> Needs { get; } = new();

    /// <summary>What players are asked to do before some time is over, for the <see cref="QuestPace"/>.</summary>
    internal List<TimedTask> TimedTasks { get; } = new();

    internal HashSet<string> FilesRead { get; } = new();

    Dictionary<string, string> FixedGuids => field ??= ReadFixedGuids();

    /// <summary>The GUID of a thing's name, such as "item/coins".</summary>
    public string GuidOf(string name) => FixedGuids.GetValueOrDefault(name) ?? DerivedGuid(name);

    /// <summary>The version 5 UUID of a name: the same on every machine, for ever.</summary>
    public static string DerivedGuid(string name) => Uuid.NewNameBased(nameSpace, name).ToString();

    /// <summary>The code knows this thing by a GUID of its own.</summary>
    public bool HasFixedGuid(string name) => FixedGuids.ContainsKey(name);

    public bool Exists(string path) => File.Exists(Locate(path));

    /// <summary>A file that is no table, but that a row has to agree with.</summary>
    public string ReadText(string path) => File.ReadAllText(Locate(path));

    /// <summary>The paths of the files in one folder of the content that fit a pattern, in order.</summary>
    public List<string> List(string within, string pattern)
    {
        if (folder == null) return ContentFiles.List($"{within}/{pattern}");
        if (!Directory.Exists(Locate(within))) return [];
        return [.. ContentFiles.In(Locate(within), pattern)
            .Select(file => $"{within}/{Path.GetFileName(file)}").Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// A record for each row of a CSV file, or each object of a JSON file. A faulty row is reported and left out.
    /// A downloaded file with any fault gives way to an older copy, if there is one.
    /// </summary>
    /// <param name="again">For a reader that remembers rows: it forgets them before an older copy is read.</param>
    public List<T> Read<T>(string path, Func<Row, T> read, Action? again = null)
    {
        FilesRead.Add(path);
        while (true)
        {
            string file = Locate(path);
            var faults = new List<string>();
            var records = ReadRows(path, file, read, faults.Add);
            if (faults.Count > 0 && folder == null && ContentFiles.Refuse(path, file, faults[0]))
            {
                foreach (var (name, place) in Declared)
                    if (place.File == path) Declared.Remove(name);
                again?.Invoke();
                continue;
            }
            foreach (string fault in faults.Distinct()) Report(fault);
            return records;
        }
    }

    List<T> ReadRows<T>(string path, string file, Func<Row, T> read, Action<string> tell)
    {
        var records = new List<T>();
        foreach (var cell in Parse(path, file, tell))
        {
            try
            {
                records.Add(new Row(this, path, cell, tell).ReadWhole(read));
            }
            catch (TableException fault)
            {
                tell(fault.Message);
            }
        }
        return records;
    }

    /// <summary>The game's own copy of a file, for whoever needs only some of it; empty if it can't be read.</summary>
    internal static List<Cell> Parse(string path) => Parse(path, ContentFiles.Locate(path), static _ => { });

    static List<Cell> Parse(string path, string file, Action<string> tell)
    {
        try
        {
            string text = File.ReadAllText(file);
            return path.EndsWith(".csv", StringComparison.Ordinal) ? CsvCells.Parse(path, text)
                : JsonCells.Parse(path, text);
        }
        catch (Exception error) when (error is TableException or IOException or UnauthorizedAccessException)
        {
            tell(error is TableException ? error.Message : $"{new Place(path, 1)}: {error.Message}");
            return [];
        }
    }

    Dictionary<string, string> ReadFixedGuids()
    {
        var guids = new Dictionary<string, string>();
        Read(FixedGuidsFile, row =>
        {
            var (name, guid) = (row.Text("name"), row.Text("guid"));
            // Saves compare GUIDs as texts.
            row.Require(Guid.TryParse(guid, out var parsed) && guid == parsed.ToString(),
                $"'{guid}' is no GUID in lower case with hyphens");
            row.Require(!guids.ContainsValue(guid), $"another name has the GUID {guid}");
            row.Require(guids.TryAdd(name, guid), $"'{name}' has a GUID already");
            return name;
        }, again: guids.Clear);
        return guids;
    }

    string Locate(string path) => folder == null ? ContentFiles.Locate(path) : Path.Combine(folder, path);

    internal void Report(string fault)
    {
        if (report != null) report(fault);
        else EngineLog.Error(fault);
    }
}

enum NeedKind { Name, Art, Text }

/// <summary>A name, a picture or a text that a row relies on.</summary>
/// <param name="Longest">Characters of a text in English.</param>
sealed record Need(NeedKind Kind, string What, Place Place, int Longest);

/// <summary>A row asks for something so many times, and there are so many games for it.</summary>
sealed record TimedTask(string Goal, int Count, int Games, Place Place);

sealed class TableException(Place place, string what) : Exception($"{place}: {what}");
