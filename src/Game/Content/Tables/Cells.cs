using System.Text;
using System.Text.Json;
using nietras.SeparatedValues;

namespace Purlpaws;

/// <summary>A piece of a table with its line: one text, a list, or a row's cells by their columns.</summary>
/// <param name="Header">The line that names the columns, if the row doesn't name them itself.</param>
sealed record Cell(int Line, string? Text = null, List<Cell>? Items = null, Dictionary<string, Cell>? Columns = null,
    int? Header = null);

/// <summary>Reads the rows of a CSV file. Its first line names the columns, and a comment begins with "#".</summary>
static class CsvCells
{
    public static List<Cell> Parse(string file, string text)
    {
        // Comments become empty lines, so that the lines keep their numbers.
        var lines = text.ReplaceLineEndings("\n").Split('\n').Select(static line => line.StartsWith('#') ? "" : line);
        using var reader = Sep.New(',').Reader(static options => options with
        {
            HasHeader = false,
            DisableColCountCheck = true,
            Unescape = true,
            Trim = SepTrim.All,
        }).FromText(string.Join('\n', lines));

        (string[] Names, int Line)? header = null;
        var rows = new List<Cell>();
        foreach (var row in reader)
        {
            if (row.Span.IsWhiteSpace()) continue;
            var place = new Place(file, row.LineNumberFrom);
            string[] texts = row[..].ToStringsArray();
            if (header is var (names, line)) rows.Add(Join(names, texts, place) with { Header = line });
            else if (texts.Distinct().Count() == texts.Length) header = (texts, place.Line);
            else throw new TableException(place, "two columns have one name");
        }
        return rows;
    }

    static Cell Join(string[] header, string[] texts, Place place) => texts.Length == header.Length
        ? new Cell(place.Line, Columns: header.Zip(texts)
            .ToDictionary(static cell => cell.First, cell => new Cell(place.Line, cell.Second)))
        : throw new TableException(place, $"{texts.Length} cells stand under {header.Length} columns");
}

/// <summary>Reads the rows of a JSON file: its one object, or those of its array.</summary>
/// <remarks>A <see cref="JsonDocument"/> would not know the lines.</remarks>
ref struct JsonCells(string file, byte[] json)
{
    Utf8JsonReader reader = new(json,
        new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });

    int line = 1, countedBytes;

    public static List<Cell> Parse(string file, string text)
    {
        try
        {
            var parser = new JsonCells(file, Encoding.UTF8.GetBytes(text));
            parser.Next();
            var root = parser.ReadValue();
            // Throws if anything follows.
            parser.Next();
            return root.Items ?? [root];
        }
        catch (JsonException error)
        {
            throw new TableException(new Place(file, (int)(error.LineNumber ?? 0) + 1),
                error.Message.Split(" LineNumber:")[0]);
        }
    }

    Cell ReadValue() => reader.TokenType switch
    {
        JsonTokenType.StartObject => new Cell(line, Columns: ReadColumns()),
        JsonTokenType.StartArray => new Cell(line, Items: ReadItems()),
        JsonTokenType.String => new Cell(line, reader.GetString()),
        JsonTokenType.Null => new Cell(line, ""),
        _ => new Cell(line, Encoding.UTF8.GetString(reader.ValueSpan)),
    };

    Dictionary<string, Cell> ReadColumns()
    {
        var columns = new Dictionary<string, Cell>();
        while (Next() != JsonTokenType.EndObject)
        {
            string name = reader.GetString()!;
            if (columns.ContainsKey(name)) throw new TableException(new Place(file, line), $"'{name}' stands twice");
            Next();
            columns[name] = ReadValue();
        }
        return columns;
    }

    List<Cell> ReadItems()
    {
        var items = new List<Cell>();
        while (Next() != JsonTokenType.EndArray) items.Add(ReadValue());
        return items;
    }

    JsonTokenType Next()
    {
        if (!reader.Read()) return JsonTokenType.None;
        line += json.AsSpan(countedBytes..(int)reader.TokenStartIndex).Count((byte)'\n');
        countedBytes = (int)reader.TokenStartIndex;
        return reader.TokenType;
    }
}
