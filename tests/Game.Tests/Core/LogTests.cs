/*
 * Checks that GameLogger lets an entry through or drops it by the level of its category. The
 * levels are static and would carry over into other tests, so Dispose sets them back to an empty
 * table.
 */
using GameLogging;

namespace Purlpaws.Tests;

public class LogTests : GameTest
{
    public override void Dispose()
    {
        GameLogger.Setup(new Dictionary<string, LogLevel>());
        base.Dispose();
    }

    [Fact]
    public void Each_category_tells_what_is_important_enough()
    {
        GameLogger.Setup(new Dictionary<string, LogLevel> { ["Match3"] = LogLevel.ALL, ["Shop"] = LogLevel.NONE });
        GameLogger.Match3.Debug("{0} moves", 3);
        GameLogger.Shop.Error("closed");
        GameLogger.Debug("dropped");
        // Without arguments the text is taken as it stands; treated as a format, the brace would
        // fail.
        GameLogger.Warn("a {brace} is no format");

        // Match3 at ALL passes even Debug and Shop at NONE drops even Error. General has no entry,
        // and there Warn passes while Debug does not.
        Assert.Equal([(LogKind.Info, "[Match3] 3 moves"), (LogKind.Warning, "[General] a {brace} is no format")],
            Log.Select(entry => (entry.Kind, entry.Text)));
    }
}
