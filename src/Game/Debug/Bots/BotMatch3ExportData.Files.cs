/*
 * Writes the results of a bot's run as text tables: a summary row per level, closeness curves and
 * a line of chip data per attempt. ExportToCSV is the entry for a level and calls
 * ExportClosenessData on request, while ExportChipsData stands alone. The files all go through
 * Write, which puts the UTF-8 mark first. The summary's text lives with the caller and grows from
 * level to level.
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
        // The row follows the order of ToDictionary, and no header is added here, so the caller's
        // text must begin with one in that order. The caller must also hand the same string on to
        // the next level, or the earlier rows drop out of the file. Values aren't quoted, so none
        // may contain a semicolon.
        finalText += string.Join(';', ToDictionary().Values) + "\n";
        Write(Path.Combine(path, filename + ".csv"), finalText);
        if (saveCloseness) ExportClosenessData(path);
    }

    /// <summary>The mean curves of lost and of won attempts: how near the goal after which move.</summary>
    public void ExportClosenessData(string path)
    {
        // Lost and won curves share this name and differ only by folder. Level, ability and
        // attempts make up the name, so a second run with the same three goes to the same path.
        string name = $"{levelIdentity}_{ability}_{attempts}.csv";
        Write(Path.Combine(path, "Closeness", name), closenessDataAvgLose.ToExportString('\n', ','));
        Write(Path.Combine(path, "Closeness", "Win", name), closenessDataAvgWin.ToExportString('\n', ','));
    }

    /// <summary>A line for each attempt.</summary>
    public static void ExportChipsData(string path, LevelIdentity levelIdentity, AbilityType ability, int attempts,
        IReadOnlyList<BotMatch3ChipsData> list)
    {
        // The header comes from the first entry, so an empty list can't have one and no file is
        // written.
        if (list.Count == 0) return;
        // The header takes its columns from ToDictionary, but each line is the entry's own
        // ToString. The two must keep the same columns in the same order.
        Write(Path.Combine(path, "ChipsData", $"{levelIdentity}_{ability}-{attempts}.csv"),
            string.Join(',', list[0].ToDictionary().Keys) + "\n" + string.Join('\n', list));
    }

    /// <summary>
    /// The invariant culture keeps 12.5 as "12.5" on a machine that would write a decimal comma, so
    /// the tables read the same everywhere.
    /// </summary>
    static string Number(IFormattable value) => value.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>Spreadsheets recognise UTF-8 by the mark at its beginning.</summary>
    static void Write(string path, string text) =>
        SafeFile.Write(path, [.. Encoding.UTF8.GetPreamble(), .. Encoding.UTF8.GetBytes(text)]);
}
