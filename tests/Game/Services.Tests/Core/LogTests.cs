/*
 * Checks which log entries pass the level of their category and how the log file limits its size.
 * Both tests go through the static GameLogger, and read the result from the captured log or from
 * the files on disk.
 */
using GameLogging;

namespace Purlpaws.Tests;

public class LogTests : GameTest
{
    public override void Dispose()
    {
        // The logger is static, so without this the levels and colours set here would carry over
        // into later tests.
        GameLogger.Setup(new LoggerConfig());
        base.Dispose();
    }

    [Fact]
    public void Each_category_tells_what_is_important_enough()
    {
        using var content = new TemporaryContent();
        content.Write("settings/core/loggerConfig.json", """{ "Match3": { "MinLevel": "ALL", "Color": "red" } }""");
        GameLogger.Setup(LoggerConfig.Load());
        GameLogger.SetMinLevel(new Category("Shop"), LogLevel.NONE);

        GameLogger.Debug(GameLoggerCategories.Match3, "{0} moves", 3);
        GameLogger.Shop.Error("closed");
        GameLogger.Debug("dropped");
        // Without arguments the text must not be used as a format, or the braces would throw a
        // FormatException.
        GameLogger.Warn("a {brace} is no format");

        Assert.Equal(
            [
                (LogKind.Info, "<color=red>[Match3]</color> 3 moves"),
                (LogKind.Warning, "[General] a {brace} is no format"),
            ],
            Log.Select(entry => (entry.Kind, entry.Text)));
    }

    [Fact]
    public void The_log_file_keeps_the_latest_entries_and_stays_small()
    {
        string path = Path.Combine(Folders.Data, "log.txt");
        using (new LogFile(path, mostBytes: 1000))
        {
            // These rows differ and overflow the limit, so the oldest go. The 200 equal warnings
            // after them become one entry and a count of 199.
            for (int row = 0; row < 200; row++) GameLogger.Warn("row {0}", row);
            for (int frame = 0; frame < 200; frame++) GameLogger.Warn("a dropped stitch");
        }

        string[] files = Directory.GetFiles(Folders.Data, "log.*");
        // The log may be spread over several files. Sorted by name they run from old to new, so
        // the text ends with the latest entry.
        string kept = string.Concat(files.Order(StringComparer.Ordinal).Select(File.ReadAllText));
        Assert.InRange(kept.Length, 1000, 2200);
        Assert.Contains("Warning: [General] row 199", kept);
        Assert.EndsWith("(and 199 more times)", kept.TrimEnd());
    }
}
