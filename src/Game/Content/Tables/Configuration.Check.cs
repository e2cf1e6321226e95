/*
 * Reads the configuration file twice, as cells that know their lines and as typed objects that
 * don't, and pairs the two to report faults by line. The whole document is read first, then its
 * parameters are checked, then each section is read as the type of the Configuration property that
 * it fills.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

// For the content check: the game passes over a misspelt name, and leaves out a section with a misspelt value.
public static partial class Configuration
{
    const string CheckedFile = "settings/profile/Configuration.json";

    /// <summary>
    /// Copies the game's own settings, so that only the treatment of unknown names differs.
    /// </summary>
    static readonly JsonSerializerOptions strict = new(DotNetJsonParser.defaultSettings)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    internal static void Check(Action<string> report)
    {
        if (Tables.Parse(CheckedFile) is not [{ Columns: { } lines }]) return;
        if (Read(typeof(Document), ContentFiles.ReadText(CheckedFile), 1) is not Document read) return;

        // Without them, or with two of one key, the game refuses the whole document.
        if (read.Params == null) Report(1, $"'{nameof(Document.Params)}' is missing");
        var places = lines.GetValueOrDefault(nameof(Document.Params))?.Items ?? [];
        var keys = new HashSet<string>();
        // Pairs by position: the third parameter belongs to the third cell.
        foreach (var (param, cell) in (read.Params ?? []).Zip(places))
        {
            if (param?.Value == null) Report(cell.Line, $"'{param?.Key}' has no value of the type '{param?.Type}'");
            else if (!keys.Add(param.Key)) Report(cell.Line, $"'{param.Key}' stands twice");
        }
        foreach (var (name, section) in read.Sections ?? [])
        {
            // This section's name differs from its property's; the others are looked up unchanged.
            string property = name == "WinStreakMap" ? nameof(WinStreakData) : name;
            if (typeof(Configuration).GetProperty(property) is { } known)
                Read(known.PropertyType, section.GetRawText(), lines[name].Line);
            else Report(lines[name].Line, $"no subsystem reads '{name}'");
        }

        object? Read(Type type, string text, int firstLine)
        {
            try
            {
                return JsonSerializer.Deserialize(text, type, strict);
            }
            catch (JsonException error)
            {
                Report(firstLine + (int)(error.LineNumber ?? 0), error.Message.Split(" Path:")[0]);
                return null;
            }
        }

        void Report(int line, string fault) => report($"{new Place(CheckedFile, line)}: {fault}");
    }
}
