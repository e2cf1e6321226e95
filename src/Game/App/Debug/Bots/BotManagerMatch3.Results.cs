/*
 * Turns the records of a level's attempts into one table row and keeps the table's text in
 * _saveString between levels. LoadExistingCSVData fills that text once before the first level, so
 * rows of an earlier run with the same file name stay. After each level SaveLevelCollectData sums
 * up the records, puts a header in front if the text is empty, and exports to the file. The name
 * depends on the configuration, so changing what is played starts or continues another table.
 */
namespace Purlpaws.Automation;

// The result table grows by a row for each level; a later run goes on with it.
public sealed partial class BotManagerMatch3
{
    /// <summary>The whole table so far; empty before its header.</summary>
    string _saveString = "";

    /// <summary>The table's name tells what was played.</summary>
    string FileNameToSave
    {
        // A range of 1 to 10 with playmodeResetCount 2 and playUntilFirstWin gives
        // "levels_1-10_resetAttempts_2_firstWin". The reset count belongs to the range alone; a
        // list or a single level goes without it.
        get
        {
            string name = config.useLevelsList ? "levels_" + string.Join(',', config.Levels.Take(MostNamedLevels))
                : config.singleLevel ? $"level_{config.level}"
                : $"levels_{config.minLevel}-{config.maxLevel}"
                    + (config.playmodeResetCount >= 1 ? $"_resetAttempts_{config.playmodeResetCount}" : "");
            return config.playUntilFirstWin ? name + "_firstWin" : name;
        }
    }

    public void CollectBotData(LevelIdentity levelIdentity, int attempt, BotMatch3CollectData collectData)
    {
        // A level that is not part of the run, or an attempt outside the array, is ignored. A
        // repeated attempt overwrites the record of the stuck one.
        if (_botCollectData.TryGetValue(levelIdentity, out var records) && attempt >= 0 && attempt < records.Length)
            records[attempt] = collectData;
    }

    /// <summary>Writes the results of each level to the log.</summary>
    public void SaveCollectData()
    {
        foreach (var (level, records) in _botCollectData)
            EngineLog.Error($"{BotMatch3ExportData.Rounded(level, actualAbility, config.precision, records)}");
    }

    public void SaveCurrentLevelCollectData(bool resetSaveString = false) =>
        SaveLevelCollectData(currentLevel, _attemptErrors, _attemptTimeouts, _totalSeconds, resetSaveString);

    /// <param name="resetSaveString">The next level's row takes the place of this one.</param>
    public void SaveLevelCollectData(
        LevelIdentity level, int errors, int timeouts, double seconds, bool resetSaveString = false)
    {
        if (!_botCollectData.TryGetValue(level, out var records)) return;
        // Errors, timeouts and seconds come from the manager's counters, since records of repeated
        // attempts have been overwritten.
        var sum = BotMatch3ExportData.Rounded(level, actualAbility, config.precision, records);
        (sum.errors, sum.timeouts, sum.debugSeconds) = (errors, timeouts, seconds);
        if (_saveString == "") _saveString = string.Join(';', sum.ToDictionary().Keys) + "\n";
        // Taken after the header was added, so a reset drops the row but keeps the header.
        string before = _saveString;
        sum.ExportToCSV(config.savePath, FileNameToSave, ref _saveString, saveCloseness: !config.playUntilFirstWin);
        if (config.saveChipsData) SaveChipsData(level, records);
        if (resetSaveString) _saveString = before;
    }

    void SaveChipsData(LevelIdentity level, BotMatch3CollectData?[] records)
    {
        // Attempts that were not played are null and drop out; the rest are numbered from 1 in
        // playing order.
        var chips = records.OfType<BotMatch3CollectData>().Select(static record => record.chipsData).ToList();
        for (int i = 0; i < chips.Count; i++) chips[i].attempt = i + 1;
        BotMatch3ExportData.ExportChipsData(config.savePath, level, actualAbility, config.attempts, chips);
    }

    void LoadExistingCSVData()
    {
        string path = Path.Combine(config.savePath, FileNameToSave + ".csv");
        _saveString = "";
        if (!File.Exists(path))
        {
            Tell($"No existing CSV found at {path}, starting fresh");
            return;
        }
        try
        {
            _saveString = File.ReadAllText(path);
            Tell($"✅ Loaded existing CSV data from {path} ({_saveString.Split('\n').Length} lines)");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The text is still empty here, so the next save begins a new table with its header.
            Warn($"Failed to load existing CSV: {error.Message}");
            SafeFile.SetAside(path, error.Message);
        }
    }
}
