/*
 * Splits separated text into rows and turns them into closeness curves, either one curve or one
 * for each level. The public parsers share no state: each calls Read, then takes its fields
 * through Integer, Number and Percent, which give null for text they can't use. The caller decides
 * what a null means: the single-curve path refuses the whole table, while the level parsers skip
 * the row or field, or put zero. Refuse logs the line; single-curve callers then get null, and
 * level callers an empty list.
 */
using System.Globalization;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Reads exported tables of closeness into curves. A table that is refused is logged with its line.</summary>
public static class CSVParser
{
    /// <summary>Rows of fields; an empty line is a row too.</summary>
    public static List<string[]> Read(string text, char lineSeperator, char fieldSeperator) =>
        [.. text.Split(lineSeperator).Select(line => line.Split(fieldSeperator))];

    /// <summary>
    /// One curve: "closeness, turn" under a header, or "level, turn, closeness". Null if refused; throws if the first
    /// row has neither two nor three fields.
    /// </summary>
    public static ClosenessData? ParseCloseness(string text, char lineSeperator, char fieldSeperator)
    {
        var rows = Read(text, lineSeperator, fieldSeperator);
        if (rows.Count < 2) return Refuse(0, "the table ends here");
        // The width of the first row alone picks the format, so a two-field header must stay in
        // place even though its text is not read.
        if (rows[0].Length == 2) return ParseClosenessPercents(rows);
        if (rows[0].Length != 3) throw new FormatException("Closeness parsing error: Unknown data format");
        if (Integer(rows[0][0]) is not { } level) return Refuse(0, $"\"{rows[0][0]}\" should be a level");
        // The level comes from the first row only, which is also the first point; the level field
        // of later rows is not looked at.
        return ParsePoints(rows, firstRow: 0, level, fields: 3, static row => (Number(row[1]), Number(row[2])));
    }

    /// <summary>Under a title, a row of abilities and a row of percents: for each level the turns that reach them.
    /// </summary>
    public static List<DDLevelCurve> ParseLevelCurves(string text, char lineSeperator, char fieldSeperator)
    {
        const int abilityRow = 1, percentRow = 2, firstLevel = 3;
        var rows = Read(text, lineSeperator, fieldSeperator);
        var columns = new List<(int Index, AbilityType Ability, float Closeness)>();
        // Field 0 holds the level, so abilities start at 1. The row count is tested first because
        // the two header rows are indexed right after it.
        for (int i = 1; rows.Count > percentRow && i < Math.Min(rows[abilityRow].Length, rows[percentRow].Length); i++)
        {
            // A column counts only if both its headers parse. Its index is kept because skipped
            // columns make list positions differ from field positions.
            if (ParseAbilOrNull(rows[abilityRow][i]) is { } ability && Percent(rows[percentRow][i]) is { } closeness)
                columns.Add((i, ability, closeness));
        }

        var curves = new List<DDLevelCurve>();
        foreach (string[] row in rows.Skip(firstLevel))
        {
            if (columns.Count == 0 || Integer(row[0]) is not { } level) continue;
            // The three arrays run in parallel, one entry for each kept column, so a missing or
            // unreadable turn becomes 0 instead of being dropped.
            curves.Add(new DDLevelCurve(level,
                [.. columns.Select(static column => column.Ability)],
                [.. columns.Select(column => Number(row.ElementAtOrDefault(column.Index)) ?? 0)],
                [.. columns.Select(static column => column.Closeness)]));
        }
        if (curves.Count == 0) Refuse(rows.Count - 1, "the table ends without a curve");
        return curves;
    }

    /// <summary>Rows of a level, a percent, and for each ability the turn that reaches it.</summary>
    public static List<DDLevelCurve> ParseLevelCurves2023Format(string text, char lineSeperator, char fieldSeperator)
    {
        var rows = Read(text, lineSeperator, fieldSeperator);
        string[] header = rows[0];
        var (levelColumn, closenessColumn, noneColumn) = GetParseLevelIndexes(header);
        // Unknown names stay in the list as null, so that Zip below still pairs each ability with
        // its own field.
        var abilities = header.Skip(noneColumn).Take(Ability.BowlActivateAbilities.Count + 1)
            .Select(ConvertAbilityType).ToList();

        // Rows of the same level are gathered into one entry, and the curves come out in the order
        // in which levels first appear.
        var levels = new OrderedDictionary<int, DDLevelData>();
        foreach (string[] row in rows.Skip(IsNamed(header[0], "level") ? 1 : 0))
        {
            if (Integer(row.ElementAtOrDefault(levelColumn)) is not { } level
                || Percent(row.ElementAtOrDefault(closenessColumn)) is not { } closeness) continue;
            // A field without a number adds nothing here, and a level gets an entry only once it
            // has a usable turn.
            foreach (var (ability, field) in abilities.Zip(row.Skip(noneColumn)))
                if (ability is { } known && Number(field) is { } turn)
                    TryAddLevelData(levels, level).Add(closeness, known, turn);
        }
        if (levels.Count == 0) Refuse(rows.Count - 1, "the table ends without a curve");
        return [.. levels.Select(static level => new DDLevelCurve(level.Key, level.Value))];
    }

    /// <summary>
    /// This format has no level, so -1 is passed on. Turns are rounded, with halves going to the
    /// even number: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    static ClosenessData? ParseClosenessPercents(List<string[]> rows) =>
        ParsePoints(rows, firstRow: 1, level: -1, fields: 2,
            static row => (Number(row[1]) is { } turn ? MathF.Round(turn) : null, Percent(row[0])));

    /// <param name="fields">A row with fewer is skipped.</param>
    static ClosenessData? ParsePoints(List<string[]> rows, int firstRow, int level, int fields,
        Func<string[], (float? Turn, float? Closeness)> read)
    {
        List<float> turns = [], values = [];
        for (int i = firstRow; i < rows.Count; i++)
        {
            // An empty line splits into one field, so it is passed over here and doesn't refuse
            // the table.
            if (rows[i].Length < fields) continue;
            if (read(rows[i]) is not ({ } turn, { } value)) return Refuse(i, "turn and closeness should be numbers");
            turns.Add(turn);
            values.Add(value);
        }
        return turns.Count == 0
            ? Refuse(rows.Count - 1, "the table ends without a curve")
            : new ClosenessData(level, [.. turns], [.. values]);
    }

    /// <summary>
    /// Columns not named in the header fall back to the order level, closeness, none.
    /// </summary>
    static (int Level, int Closeness, int None) GetParseLevelIndexes(string[] header) =>
        (FindFirstIndex(header, "level") ?? 0, FindFirstIndex(header, "closeness") ?? 1,
            FindFirstIndex(header, "none") ?? 2);

    static int? FindFirstIndex(string[] header, string name) =>
        Array.FindIndex(header, cell => IsNamed(cell, name)) is >= 0 and var index ? index : null;

    static bool IsNamed(string cell, string name) => cell.Trim().Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The short names ignore case; anything else must match an enum name in its exact case.
    /// </summary>
    static AbilityType? ConvertAbilityType(string cell) => cell.Trim().ToLowerInvariant() switch
    {
        "none" => AbilityType.None,
        "bird" => AbilityType.BirdOnBowl,
        "flower" => AbilityType.FlowerOnBowl,
        "button" => AbilityType.ButtonOnBowl,
        "paw" => AbilityType.PawOnBowl,
        "tail" => AbilityType.TailOnBowl,
        "lucky" => AbilityType.LuckyOnBowl,
        _ => ParseAbilOrNull(cell),
    };

    static AbilityType? ParseAbilOrNull(string cell) => Enum.TryParse(cell, out AbilityType ability) ? ability : null;

    static DDLevelData TryAddLevelData(OrderedDictionary<int, DDLevelData> levels, int level) =>
        levels.TryGetValue(level, out var data) ? data : levels[level] = new DDLevelData();

    static int? Integer(string? field) =>
        int.TryParse(field, CultureInfo.InvariantCulture, out int value) ? value : null;

    /// <summary>
    /// Only the sign is removed, without dividing: "50%" gives 50, not 0.5.
    /// </summary>
    static float? Percent(string? field) => Number(field?.Replace("%", ""));

    /// <summary>
    /// The finite check is needed because TryParse accepts "NaN" and "Infinity".
    /// </summary>
    static float? Number(string? field) =>
        float.TryParse(field, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            && float.IsFinite(value) ? value : null;

    static ClosenessData? Refuse(int row, string reason)
    {
        EngineLog.Error($"Closeness parsing error: line {row + 1}: {reason}");
        return null;
    }
}
