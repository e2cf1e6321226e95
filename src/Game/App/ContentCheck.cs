namespace Purlpaws;

/// <summary>
/// Reads tables, levels, texts and settings as the game does, and then looks for what the game takes on trust: that
/// each name is declared, and each picture and text is there. Both "tools/Content check" and the tests run it.
/// </summary>
static class ContentCheck
{
    /// <summary>Each CSV and JSON file in these is a table, and some subsystem has to read it.</summary>
    static readonly string[] tableFolders = ["items", "shop", "rewards", "events", "quests"];

    /// <summary>Each fault as "file:line: what"; none if the content is sound.</summary>
    public static List<string> FindFaults()
    {
        var faults = new List<string>();
        var english = TextCheck.Read("English", faults.Add);
        var names = CheckTables(english, faults);
        TextCheck.CompareWith(english, faults.Add);
        foreach (string path in ContentFiles.List("levels/**").Where(static path => path.EndsWith(".txt")))
            CheckLevel(path, faults);
        CheckScores(faults.Add);
        string[] others = ["settings/**", "catalog/**", "sounds/**", "music/**"];
        foreach (string path in others.SelectMany(static files => ContentFiles.List(files)))
            if (path.EndsWith(".json")) CheckJson(path, names, faults);
        SettingsFiles.Check(faults.Add);
        Configuration.Check(faults.Add);
        DeliveryCheck.Run(faults.Add);
        return [.. faults.Distinct()];
    }

    /// <returns>The names that the tables give to things.</returns>
    static IEnumerable<string> CheckTables(Dictionary<string, Phrase> english, List<string> faults)
    {
        var tables = new Tables(report: faults.Add);
        Subsystems.ReadTables(tables);
        foreach (var need in tables.Needs.Distinct())
            if (FindFault(need, tables, english) is { } fault) faults.Add($"{need.Place}: {fault}");
        faults.AddRange(QuestPace.FindFaults(tables));

        var unread = tableFolders.SelectMany(static folder => ContentFiles.List($"{folder}/**"))
            .Where(path => Path.GetExtension(path) is ".csv" or ".json" && !tables.FilesRead.Contains(path));
        faults.AddRange(unread.Select(static path => $"{new Place(path, 1)}: no subsystem reads this table"));
        return tables.Declared.Keys;
    }

    static string? FindFault(Need need, Tables tables, Dictionary<string, Phrase> english) => need.Kind switch
    {
        NeedKind.Name when !tables.Declared.ContainsKey(need.What) => $"no table declares '{need.What}'",
        NeedKind.Art when Assets.Locate(need.What, typeof(Sprite)) is [] => $"there is no art '{need.What}'",
        NeedKind.Text when !english.ContainsKey(need.What) => $"there is no English text '{need.What}'",
        NeedKind.Text when english[need.What].Text.Length > need.Longest =>
            $"the English text '{need.What}' is longer than {need.Longest} characters",
        _ => null,
    };

    static void CheckLevel(string path, List<string> faults)
    {
        try
        {
            LevelText.Read(ContentFiles.ReadText(path));
        }
        catch (LevelFault fault)
        {
            faults.Add($"{new Place(path, fault.Line)}: {fault.Reason}");
        }
    }

    /// <summary>A level without scores of its own has three stars for every win.</summary>
    static void CheckScores(Action<string> report)
    {
        const string scores = "levels/scores.csv";
        var scored = new Tables(report: report).Read(scores, static row =>
        {
            int first = row.Int("first", least: 1), second = row.Int("second", least: first + 1);
            row.Int("third", least: second + 1);
            return row.Text("level");
        });
        foreach (string path in ContentFiles.List("levels/*.txt"))
            if (Path.GetFileNameWithoutExtension(path) is var level && !scored.Contains(level))
                report($"{new Place(scores, 1)}: level {level} has no row: run `tools/Player -- levels --scores`");
    }

    static void CheckJson(string path, IEnumerable<string> names, List<string> faults)
    {
        try
        {
            foreach (var cell in JsonCells.Parse(path, ContentFiles.ReadText(path)).SelectMany(TextsIn))
                // Longer ones are the keys of texts.
                if (cell.Text!.Split('/') is ["item" or "package", _] && !names.Contains(cell.Text))
                    faults.Add($"{new Place(path, cell.Line)}: no table declares '{cell.Text}'");
        }
        catch (TableException fault)
        {
            faults.Add(fault.Message);
        }
    }

    static IEnumerable<Cell> TextsIn(Cell cell) => cell.Text != null ? [cell]
        : (cell.Items ?? [.. cell.Columns!.Values]).SelectMany(TextsIn);
}
