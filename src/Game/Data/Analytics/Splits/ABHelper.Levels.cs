namespace Purlpaws;

// Other forms of single levels.
public static partial class ABHelper
{
    /// <summary>The levels that have another version for the player's group, and the name of that version.</summary>
    static readonly Dictionary<int, string> levelSplits = new();
    static int levelSplitsVersion = -1;

    /// <summary>The form of a level that the rules for single levels give the player's group.</summary>
    public static string GetDynamicLevelSplit(int levelNumber, string defaultSplit)
    {
        RefreshCacheIfNeeded();
        return levelSplits.GetValueOrDefault(levelNumber, defaultSplit);
    }

    public static bool HasDynamicLevelSplit(int levelNumber)
    {
        RefreshCacheIfNeeded();
        return levelSplits.ContainsKey(levelNumber);
    }

    /// <summary>Writes the player's other forms of levels to the log.</summary>
    public static void TestDynamicLevelSplitSystem()
    {
        RefreshCacheIfNeeded();
        EngineLog.Info($"[ABHelper] Dynamic Level Split Test - Current AB Group: {ABGroup.Group}");
        EngineLog.Info($"[ABHelper] Cache contains {levelSplits.Count} level overrides:");
        foreach (var (level, split) in levelSplits) EngineLog.Info($"[ABHelper] Level {level} -> Split '{split}'");
    }

    static void RefreshCacheIfNeeded()
    {
        if (levelSplitsVersion == Configuration.UpdateVersion) return;
        RebuildLevelSplitCache();
        // Only now: the very first look-up loads the configuration, which is a change too.
        levelSplitsVersion = Configuration.UpdateVersion;
    }

    static void RebuildLevelSplitCache()
    {
        levelSplits.Clear();
        foreach (var rule in SplitConfig.LevelSplits)
        {
            if (rule is not { enabled: true } || !rule.ContainsGroup(ABGroup.Group)) continue;
            // Of several rules for a level the first one counts.
            foreach (var level in rule.levelIdentities) levelSplits.TryAdd(level.levelNumber, level.splitName);
        }
    }
}
