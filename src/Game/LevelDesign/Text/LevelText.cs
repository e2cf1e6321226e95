using System.Globalization;

namespace Purlpaws;

/// <summary>What is wrong in the text of a level.</summary>
public sealed class LevelFault(int line, string reason) : FormatException($"Line {line}: {reason}.")
{
    public int Line => line;
    public string Reason => reason;
}

/// <summary>
/// Levels as text that looks like the board; content/levels/README.md explains the format. <c>LevelText.Cells</c> reads
/// what lies on a cell, <c>.Obstacles</c> the obstacles among it, <c>.Goals</c> what is wanted, <c>.Ways</c> how chips
/// come, fall and travel, <c>.Settings</c> all other numbers; <c>.Checks</c> refuses what can't be played.
/// </summary>
public static partial class LevelText
{
    const int MostCells = LevelProfile.maxSize * LevelProfile.maxSize;

    /// <summary>Fails with the line and what is wrong there.</summary>
    public static LevelProfile Read(string text)
    {
        var level = new LevelProfile();
        var rows = new List<Words>();
        var settings = new List<Words>();
        SortLines(text, rows, settings);

        ReadBoard(level, rows);
        JoinParts(level, rows);
        ReadSettings(level, settings);
        CheckObstacles(level, rows);
        AddGenerators(level);
        level.OnAfterDeserialize();
        Check(level, rows[0], settings);
        return level;
    }

    /// <summary>A line that begins with the name of a setting holds settings,
    /// any other is a row of the board.</summary>
    static void SortLines(string text, List<Words> rows, List<Words> settings)
    {
        int number = 0;
        foreach (string line in text.ReplaceLineEndings("\n").Split('\n'))
        {
            number++;
            string content = line.Split("//")[0];
            var words = new Words(number, content);
            if (!words.More) continue;
            if (!readers.ContainsKey(words.Next))
                rows.Add(words);
            else
                settings.AddRange(content.Split('|').Select(setting => new Words(number, setting)));
        }
    }

    static void ReadBoard(LevelProfile level, List<Words> rows)
    {
        if (rows.Count == 0) throw new LevelFault(1, "the level has no board");
        level.width = rows[0].Count;
        level.height = rows.Count;
        if (level.width > LevelProfile.maxSize || level.height > LevelProfile.maxSize)
        {
            string size = $"{level.width} × {level.height}";
            throw rows[0].Fault($"a board has at most {LevelProfile.maxSize} columns and rows, not {size}");
        }

        for (int i = 0; i < rows.Count; i++)
        {
            if (rows[i].Count != level.width)
                throw rows[i].Fault($"this row has {rows[i].Count} cells, the first one {level.width}");
            for (int x = 0; x < level.width; x++)
                if (ReadCell(rows[i], new int2(x, rows.Count - 1 - i)) is { } cell) level.data.Add(cell);
        }
        if (level.data.Count == 0) throw rows[0].Fault("the board is one large hole");
    }

    /// <summary>The words of one line or of one setting, taken from the front.</summary>
    sealed class Words(int line, string text)
    {
        readonly string[] words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        int taken;

        public int Count => words.Length;
        public string Name => words.Length == 0 ? "" : words[0];
        public bool More => taken < words.Length;
        public string Next => More ? words[taken] : "";
        public string Last => words[taken - 1];

        public LevelFault Fault(string reason) => new(line, reason);

        public string Take(string what) => More
            ? words[taken++] : throw Fault($"after \"{words[^1]}\" {what} is missing");

        public bool TakeIf(string word)
        {
            if (Next != word) return false;
            taken++;
            return true;
        }

        public int Number(int min, int max)
        {
            string word = Take("a number");
            return int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int number)
                && min <= number && number <= max
                ? number
                : throw Fault($"\"{word}\" should be a number from {min} to {max}");
        }

        /// <summary>Reads a number such as "2" or "2.5".</summary>
        public float Fraction(float min, float max) => Fraction(Take("a number"), min, max);

        public float Fraction(string word, float min, float max) =>
            float.TryParse(word, NumberStyles.AllowDecimalPoint | NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture, out float number) && min <= number && number <= max
                ? number
                : throw Fault(FormattableString.Invariant($"\"{word}\" should be a number from {min} to {max}"));

        /// <summary>Reads "on" or "off".</summary>
        public bool Switch() => Take("\"on\" or \"off\"") switch
        {
            "on" => true,
            "off" => false,
            _ => throw Fault($"\"{Name}\" is \"on\" or \"off\", not \"{Last}\""),
        };

        public bool HasNumber => More && char.IsAsciiDigit(Next[0]) && !Next.Contains(',');
        public bool HasCell => More && char.IsAsciiDigit(Next[0]) && Next.Contains(',');

        /// <summary>"3,2": the column and the row, from 0 at the lower left.</summary>
        public LevelSlotData Cell(LevelProfile level)
        {
            string word = Take("a cell");
            return level.GetSlotDataAt(Coord(word)) ?? throw Fault($"there is no cell at {word}");
        }

        /// <summary>"3,2 5,2..7,4": cells and blocks of cells; holes in a block are left out.</summary>
        public List<LevelSlotData> Cells(LevelProfile level)
        {
            var cells = new List<LevelSlotData>();
            do
            {
                if (Next.Split("..") is not [var from, var to])
                {
                    cells.Add(Cell(level));
                    continue;
                }
                int2 a = Coord(from), b = Coord(to);
                if (!b.IsItHit(a.x, a.y, level.width - 1, level.height - 1))
                    throw Fault($"{Next} should go from the lower left to the upper right, on the board");
                taken++;
                cells.AddRange(level.data.Where(cell => cell.coord.IsItHit(a.x, a.y, b.x, b.y)));
            }
            while (HasCell);
            return cells;
        }

        /// <summary>"0,2 5,2 5,4": every cell on the way from corner to corner.</summary>
        /// <param name="what">What runs there, for the fault.</param>
        public List<int2> Path(LevelProfile level, string what)
        {
            var path = new List<int2> { Cell(level).coord };
            while (HasCell)
            {
                var corner = Cell(level).coord;
                var way = corner - path[^1];
                if (way.x == 0 == (way.y == 0)) throw Fault($"the {what} to {Text(corner)} isn't straight");
                while (path[^1] != corner)
                {
                    var next = path[^1] + Utils.SideFromCoords(path[^1], corner);
                    if (level.GetSlotDataAt(next) is not { } cell)
                        throw Fault($"there is no cell for the {what} at {Text(next)}");
                    if (cell.slotFlags.HasFlag(SlotFlags.Tube)) throw Fault($"there is a tube at {Text(next)}");
                    if (path.Contains(next)) throw Fault($"the {what} meets itself at {Text(next)}");
                    path.Add(next);
                }
            }
            return path.Count > 1 ? path : throw Fault($"a {what} has at least two cells");
        }

        int2 Coord(string word) =>
            word.Split(',') is [var column, var row]
            && int.TryParse(column, NumberStyles.None, CultureInfo.InvariantCulture, out int x)
            && int.TryParse(row, NumberStyles.None, CultureInfo.InvariantCulture, out int y)
                ? new int2(x, y)
                : throw Fault($"\"{word}\" should be a cell, such as 3,2");
    }
}
