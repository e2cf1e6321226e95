using System.Globalization;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// What played games have shown of the levels: star scores, in scores.csv, and how far players should be after each
/// move, in closeness.csv. The headless player writes both.
/// </summary>
sealed class LevelFigures
{
    readonly Dictionary<string, int[]> starScores = new();

    /// <summary>The curves of each level as a text, with the table's head before them.</summary>
    readonly Dictionary<string, string> curves = new();

    public LevelFigures()
    {
        foreach (string line in ReadLines("scores.csv").Skip(1))
        {
            string[] values = line.Split(',');
            int[] stars = values.Skip(1).Select(ToScore).ToArray();
            if (stars is [> 0, > 0, > 0]) starScores[values[0]] = stars;
            else GameLogger.DlcLevels.Error("These are no star scores: {0}", line);
        }

        string[] rows = ReadLines("closeness.csv");
        foreach (var level in rows.Skip(1).GroupBy(static row => row.Split(',')[0]))
        {
            // The parser knows a level by its number alone, so "012_b" is 012 to it.
            string number = level.Key.Split('_')[0];
            curves[level.Key] =
                string.Join('\n', level.Select(row => number + row[level.Key.Length..]).Prepend(rows[0]));
        }
    }

    /// <summary>Whether two collections have the same figures of a level.</summary>
    public bool AreSame(string name, LevelFigures other) =>
        curves.GetValueOrDefault(name) == other.curves.GetValueOrDefault(name)
        && starScores.GetValueOrDefault(name, []).SequenceEqual(other.starScores.GetValueOrDefault(name, []));

    public void AddTo(LevelProfile level, string name)
    {
        if (starScores.TryGetValue(name, out int[]? stars))
            (level.firstStarScore, level.secondStarScore, level.thirdStarScore) = (stars[0], stars[1], stars[2]);
        // A level can set its own curves.
        if (level.ddLevelConfig?.abilityClosenessDatas != null || !curves.TryGetValue(name, out string? table)) return;
        level.ddLevelConfig ??= new DDLevelConfig();
        foreach (var curve in CSVParser.ParseLevelCurves2023Format(table, '\n', ','))
            AddCurves(level.ddLevelConfig, curve);
    }

    /// <summary>Abilities that the plate doesn't set off go by the curve of a player without any.</summary>
    static void AddCurves(DDLevelConfig config, DDLevelCurve measured)
    {
        measured.FillDDLevelConfig(config);
        if (!measured.TryGetCLosenessForAbility(AbilityType.None, out var closeness)) return;
        var curve = closeness.ToAnimationCurve(smooth: false);
        config.abilityClosenessDatas!.AddRange(Ability.ActiveAbilities.Except(Ability.BowlActivateAbilities)
            .Prepend(AbilityType.None).Select(ability => new AbilityClosenessData(ability, curve)));
    }

    static string[] ReadLines(string name)
    {
        string file = ContentFiles.Locate($"levels/{name}");
        return File.Exists(file) ? File.ReadAllLines(file) : [];
    }

    static int ToScore(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int score) ? score : 0;
}
