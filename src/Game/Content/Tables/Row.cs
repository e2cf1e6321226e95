using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Purlpaws;

/// <summary>
/// A line of a CSV table, or an object of a JSON one. A cell that is not what is asked for ends the reading of the row
/// with its file and line. A column that nobody asks for, most often a slip of the pen, is a fault that costs no row.
/// </summary>
public sealed partial class Row
{
    const string NameColumn = "name";

    readonly Tables tables;
    readonly Action<string> tell;
    readonly Place place;
    readonly int? header;
    readonly Dictionary<string, Cell> cells;
    readonly HashSet<string> asked = new();

    /// <param name="tell">Gets the faults that cost no row.</param>
    internal Row(Tables tables, string file, Cell cell, Action<string> tell)
    {
        (this.tables, this.tell, header) = (tables, tell, cell.Header);
        place = new Place(file, cell.Line);
        cells = cell.Columns ?? new Dictionary<string, Cell> { [NameColumn] = cell };
    }

    /// <summary>The row has a value in that column.</summary>
    public bool Has(string column)
    {
        asked.Add(column);
        return cells.GetValueOrDefault(column) is { Text: not "" };
    }

    public string Text(string column) => CellOf(column).Text ?? throw Fault(column, "is a list, not one value");

    public int Int(string column, int least = 0, int most = int.MaxValue)
    {
        if (!int.TryParse(Text(column), CultureInfo.InvariantCulture, out int number))
            throw Fault(column, $"is '{Text(column)}', not a whole number");
        return number < least ? throw Fault(column, $"is {number}, below {least}")
            : number > most ? throw Fault(column, $"is {number}, above {most}") : number;
    }

    /// <summary>Reads "true" or "false"; false if the column is left out.</summary>
    public bool Flag(string column) => Has(column) && Parse(column, bool.Parse, "true or false");

    /// <summary>The parameter of the configuration that overrides a column; empty if the row names none.</summary>
    public string ConfigKey(string column) => Has($"{column}_key") ? Text($"{column}_key") : "";

    /// <summary>A member of an enumeration, by its name: "DarkBlue" or "dark_blue".</summary>
    public T Choice<T>(string column) where T : struct, Enum => ChoiceOf<T>(column, Text(column));

    /// <summary>Several members of an enumeration, with blanks between; none if the cell is empty.</summary>
    public T[] Choices<T>(string column) where T : struct, Enum => Words(column, word => ChoiceOf<T>(column, word), "");

    /// <summary>Values with blanks between, each read as by <see cref="Parse"/>; none if the cell is empty.</summary>
    public T[] Words<T>(string column, Converter<string, T> parse, string form) => !Has(column) ? []
        : Parse(column, text => Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), parse), form);

    /// <summary>Reads a time, such as "2026-01-05 15:00".</summary>
    public DateTime Time(string column) => Parse(column,
        static text => DateTime.ParseExact(text, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture),
        "a time like 2026-01-05 15:00");

    /// <summary>A value of any other form.</summary>
    /// <param name="parse">Throws a <see cref="FormatException"/> at a text that it cannot read.</param>
    /// <param name="form">Tells the designer what is wanted.</param>
    public T Parse<T>(string column, Func<string, T> parse, string form)
    {
        try
        {
            return parse(Text(column));
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw Fault(column, $"is '{Text(column)}', not {form}");
        }
    }

    /// <summary>The objects of a JSON list. A bare text in it counts as an object with that "name".</summary>
    public List<T> Rows<T>(string column, Func<Row, T> read) =>
        (CellOf(column).Items ?? throw Fault(column, "is no list"))
        .ConvertAll(item => new Row(tables, place.File, item, tell).ReadWhole(read));

    /// <summary>The row brings a thing into the game. Its "name" reads like "item/coins" and never changes.</summary>
    /// <param name="kind">What stands before the slash.</param>
    public (string Name, string Guid) Declare(string kind)
    {
        string name = NameOf(NameColumn, kind);
        if (!tables.Declared.TryAdd(name, place))
            throw Fault(NameColumn, $"is '{name}', which {tables.Declared[name]} has already");
        return (name, tables.GuidOf(name));
    }

    /// <summary>The GUID of the thing that a cell names. Some table has to declare it.</summary>
    public string GuidOf(string column, string kind) =>
        tables.GuidOf(Note(NeedKind.Name, NameOf(column, kind), PlaceOf(column)));

    /// <summary>The GUID of a thing that the row stands for without naming it. Some table has to declare it.</summary>
    public string GuidOfName(string name) => tables.GuidOf(Note(NeedKind.Name, name, place));

    /// <summary>The path of a picture in content/art.</summary>
    public string Art(string column) => Note(NeedKind.Art, Text(column), PlaceOf(column));

    /// <summary>A picture that belongs to this row, by its path.</summary>
    public string Picture(string path) => Note(NeedKind.Art, path, place);

    /// <summary>A text that belongs to this row, by its key.</summary>
    /// <param name="longest">Characters in English; see <see cref="Longest"/>.</param>
    public LocalizedString Phrase(string key, int longest) =>
        new() { localizationKey = Note(NeedKind.Text, key, place, longest) };

    /// <summary>The row asks players for something within a time, see <see cref="QuestPace"/>.</summary>
    internal void NoteTask(string goal, int count, int games) =>
        tables.TimedTasks.Add(new TimedTask(goal, count, games, place));

    /// <summary>A rule of the game's design.</summary>
    /// <param name="broken">Tells the designer what is wrong if it doesn't hold.</param>
    public void Require([DoesNotReturnIf(false)] bool holds, string broken)
    {
        if (!holds) throw new TableException(place, broken);
    }

    internal T ReadWhole<T>(Func<Row, T> read)
    {
        var record = read(this);
        foreach (string column in cells.Keys.Where(column => !asked.Contains(column)))
            tell($"{place with { Line = header ?? cells[column].Line }}: '{column}' is not known here");
        return record;
    }

    T ChoiceOf<T>(string column, string word) where T : struct, Enum
    {
        string wanted = word.Replace("_", "");
        string[] names = Enum.GetNames<T>();
        return Array.Find(names, name => name.Equals(wanted, StringComparison.OrdinalIgnoreCase)) is { } found
            ? Enum.Parse<T>(found) : throw Fault(column, $"is '{word}', none of {string.Join(", ", names)}");
    }

    string NameOf(string column, string kind) =>
        NameForm().Match(Text(column)) is { Success: true } name && name.Groups["kind"].Value == kind
            ? name.Value : throw Fault(column, $"is '{Text(column)}', not a name like {kind}/lower_case_words");

    string Note(NeedKind kind, string what, Place at, int longest = int.MaxValue)
    {
        tables.Needs.Add(new Need(kind, what, at, longest));
        return what;
    }

    Cell CellOf(string column) => Has(column) ? cells[column] : throw Fault(column, "is missing");

    Place PlaceOf(string column) => place with { Line = cells.GetValueOrDefault(column)?.Line ?? header ?? place.Line };

    TableException Fault(string column, string what) => new(PlaceOf(column), $"'{column}' {what}");

    [GeneratedRegex("^(?<kind>[a-z]+)/[a-z0-9_]+$")]
    private static partial Regex NameForm();
}

/// <summary>The most characters that an English text of each kind may have.</summary>
public static class Longest
{
    public const int Title = 24, Thing = 24, Goal = 40, Story = 160;
}
