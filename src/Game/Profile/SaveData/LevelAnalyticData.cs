/*
 * Carries the attempt counts of a level and derives from them what kind of play it was.
 */
namespace Purlpaws.Analytic.Data;

/// <summary>How often a level was tried.</summary>
public readonly record struct LevelAnalyticData(int level, int attempts, int attemptsUntilFirstWin, bool isUnlimited)
{
    /// <summary>
    /// Unlimited goes first, whatever the counts. Otherwise 3 attempts with 3 until the win are
    /// progression, 4 with 3 a replay.
    /// </summary>
    public ELocationLevelType locationLevelType => isUnlimited ? ELocationLevelType.unlimited
        : attemptsUntilFirstWin < attempts ? ELocationLevelType.replay
        : ELocationLevelType.progression;

    public static LevelAnalyticData Create(int level, int attempts, int attemptsUntilFirstWin, bool isUnlimited) =>
        new(level, attempts, attemptsUntilFirstWin, isUnlimited);
}
