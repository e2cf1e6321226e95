using System.Collections;
using Purlpaws.Levels;

namespace Purlpaws.Automation;

/// <summary>How the bots find their levels.</summary>
public static class AutomationHelper
{
    /// <summary>A routine that waits for the condition, but only so many frames.</summary>
    public static IEnumerator RepeatFor(Func<bool> condition, int retryCount)
    {
        for (; retryCount > 0 && !condition(); retryCount--) yield return null;
    }

    public static LevelInfo[] GetAllLevelInfos() => [.. Core.Get<LevelDB>()?.LevelInfos ?? []];

    /// <summary>The versions of a level: that for everybody, those for some players (its splits), or both.</summary>
    /// <param name="onlySplits">Has a meaning only with the splits included.</param>
    /// <param name="splitName">Only that one; empty for all.</param>
    public static List<LevelInfo> GetLevelProfileAssetsWithSplits(IReadOnlyList<LevelInfo> levelInfos, int levelNumber,
        bool includeSplits, bool onlySplits, string? splitName) =>
    [
        .. levelInfos.Where(info => info.levelNumber == levelNumber && (string.IsNullOrEmpty(info.splitName)
            ? !(includeSplits && onlySplits)
            : includeSplits && (string.IsNullOrEmpty(splitName) || splitName == info.splitName))),
    ];

    public static List<LevelInfo> GetLevelProfileAssetsWithSplits(
        int levelNumber, bool includeSplits, bool onlySplits, string? splitName) =>
        GetLevelProfileAssetsWithSplits(GetAllLevelInfos(), levelNumber, includeSplits, onlySplits, splitName);

    public static LevelInfo? GetLevelInfo(IReadOnlyList<LevelInfo> levelInfos, LevelIdentity level) =>
        levelInfos.FirstOrDefault(info => info.levelNumber == level.levelNumber
            && (info.splitName ?? "") == (level.splitName ?? ""));

    public static LevelInfo? GetLevelInfo(IReadOnlyList<LevelInfo> levelInfos, int levelNumber) =>
        GetLevelInfo(levelInfos, new LevelIdentity(levelNumber));

    public static LevelInfo? GetLevelInfo(int levelNumber) => GetLevelInfo(GetAllLevelInfos(), levelNumber);
}
