/*
 * Turns the totals of a level into table rows and curves and writes them as CSV files.
 * ToDictionary fixes the order of the result columns, and ExportToCSV joins its values with
 * semicolons, while the chips table uses commas. The result table is rewritten whole under one
 * name as it grows, whereas the closeness and chips files take a fresh name from FindFreeName.
 * Write puts the UTF-8 mark in front of the text and hands the bytes to SafeFile.
 */
using System.Globalization;
using System.Text;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

// The tables that are written after each level.
public sealed partial class BotMatch3ExportData
{
    /// <summary>The columns of the result table.</summary>
    public OrderedDictionary<string, string> ToDictionary() => new()
    {
        ["Level"] = $"{levelIdentity}",
        ["Ability"] = $"{ability}",
        ["Precision"] = Number(precision),
        ["Attempts"] = Number(attempts),
        ["Wins"] = Number(wins),
        ["Loses"] = Number(loses),
        ["Fail Rate, %"] = Number(failRate),
        ["Attempts per complete"] = Number(attemptsPerCompleteAvg),
        ["Avg. closeness for failed attempt, %"] = Number(closenessPerFailAvg),
        ["Avg. closeness for obstacles per failed attempt, %"] = Number(obstaclesPerFailAvg),
        ["Avg. closeness for obstacles per won attempt, %"] = Number(obstaclesPerWinAvg),
        ["Avg. moves left per complete, %"] = Number(movesLeftPerCompleteAvg),
        ["Avg. number of bowl activations"] = Number(bowlActivationsAvg),
        ["Avg. scores per complete"] = Number(scoreWinAvg),
        ["Median score"] = Number(scoreMedian),
        ["Max. score:"] = Number(scoreWinMax),
        ["Max extra moves used"] = Number(extraMovesUsedMax),
        ["Avg extra moves used"] = Number(extraMovesUsedAvg),
        ["Median extra moves used"] = Number(extraMovesUsedMedian),
        ["Star 1, %"] = Number(star1),
        ["Star 2, %"] = Number(star2),
        ["Star 3, %"] = Number(star3),
        ["Avg. number of reshuffles per attempt, %"] = Number(reshufflesAvg),
        ["Timeouts (Debug)"] = Number(timeouts),
        ["Seconds Took (Debug)"] = Number(debugSeconds),
        ["Infinite Teleports"] = Number(infiniteTeleports),
    };

    /// <summary>Appends this row to the table and writes it whole.</summary>
    /// <param name="finalText">The table so far.</param>
    public void ExportToCSV(string path, string filename, ref string finalText, bool saveCloseness)
    {
        // Only values are added, no heading, so a caller that wants one starts finalText with it.
        // The same string has to come back for the next level, or the earlier rows vanish from the
        // file.
        finalText += string.Join(';', ToDictionary().Values) + "\n";
        Write(Path.Combine(path, filename + ".csv"), finalText);
        if (saveCloseness) ExportClosenessData(path);
    }

    /// <summary>The mean curves of lost and of won attempts: how near the goal after which move.</summary>
    public void ExportClosenessData(string path)
    {
        string lost = Path.Combine(path, "Closeness"), won = Path.Combine(lost, "Win");
        // One name that is free in both folders, so that the curve of the losses and that of the
        // wins can be paired by it.
        string name = FindFreeName($"{levelIdentity}_{ability}_{attempts}", lost, won);
        Write(Path.Combine(lost, name), closenessDataAvgLose.ToExportString('\n', ','));
        Write(Path.Combine(won, name), closenessDataAvgWin.ToExportString('\n', ','));
    }

    /// <summary>A line for each attempt.</summary>
    public static void ExportChipsData(string path, LevelIdentity levelIdentity, AbilityType ability, int attempts,
        IReadOnlyList<BotMatch3ChipsData> list)
    {
        // The heading is taken from the first element, so an empty list has none and no file is
        // written.
        if (list.Count == 0) return;
        string folder = Path.Combine(path, "ChipsData");
        Write(Path.Combine(folder, FindFreeName($"{levelIdentity}_{ability}-{attempts}", folder)),
            string.Join(',', list[0].ToDictionary().Keys) + "\n" + string.Join('\n', list));
    }

    /// <summary>Results of an earlier run stay: beside its "12_None_20.csv" comes "12_None_20 2.csv".</summary>
    static string FindFreeName(string name, params string[] folders)
    {
        string free = name + ".csv";
        // A number taken in one folder is skipped for all: with "a.csv" in the first and "a 2.csv"
        // in the second, the result is "a 3.csv".
        for (int number = 2; Array.Exists(folders, folder => File.Exists(Path.Combine(folder, free))); number++)
            free = $"{name} {number}.csv";
        return free;
    }

    /// <summary>
    /// Gives a decimal point whatever the machine's language, so 12.5 does not turn into 12,5.
    /// </summary>
    static string Number(IFormattable value) => value.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>Spreadsheets recognise UTF-8 by the mark at its beginning.</summary>
    static void Write(string path, string text) =>
        SafeFile.Write(path, [.. Encoding.UTF8.GetPreamble(), .. Encoding.UTF8.GetBytes(text)]);
}
