/*
 * Holds two snapshots, the goal of a level and the progress towards it, so that the balancer can
 * work with numbers of its own. Fill overwrites a snapshot from the level or the running session,
 * and the constructor that takes a LevelTargetData builds the progress before the first move.
 * Neither class computes what is left.
 */
namespace Sorrel;

/// <summary>A copy of what a level wants.</summary>
public sealed class LevelTargetData
{
    public FieldTarget target;
    public int targetSugarDropsCount, targetBagCount, targetBubbleCount, targetChicksCount, targetJellyCount;
    public int targetPyramidsCount, targetBlocksCount, targetThimblesCount, targetHiddenObjectsCount;
    public int targetPearlsCount, targetPinCushionCount;
    /// <summary>
    /// Readonly fixes the list object, not its contents, which Fill replaces.
    /// </summary>
    public readonly List<LevelProfile.ColorCount> targetEachColorCount = new();

    public void Fill(LevelProfile level)
    {
        target = level.target;
        targetSugarDropsCount = level.targetSugarDropsCount;
        targetBagCount = level.targetBagCount;
        targetBubbleCount = level.targetBubbleCount;
        targetChicksCount = level.targetChicksCount;
        targetJellyCount = level.targetJellyCount;
        targetPyramidsCount = level.targetPyramidsCount;
        targetBlocksCount = level.targetBlocksCount;
        targetThimblesCount = level.targetThimblesCount;
        targetHiddenObjectsCount = level.targetHiddenObjectsCount;
        targetPearlsCount = level.targetPearlsCount;
        targetPinCushionCount = level.targetPinCushionCount;
        // Without this, a second Fill would append the new colours to those of the level before.
        targetEachColorCount.Clear();
        targetEachColorCount.AddRange(level.targetEachColorCount);
    }
}

/// <summary>A copy of how far the player has come with the level.</summary>
public sealed class SessionProgressData()
{
    public int targetSugarDropsCount, currentBubbleCount, currentChicksCount, jellyCountTotal, currentPyramidsCount;
    public int currentBlocksCount, currentThimblesCount, currentHiddenObjectsCount, currentPearlsCount;
    public int currentPinCushionCount;
    public readonly List<LevelProfile.ColorCount> countOfEachTargetCount = new();

    /// <summary>The progress before the first move.</summary>
    public SessionProgressData(LevelTargetData level) : this()
    {
        // Jelly and colours start at the level's full numbers, while the other counts start at 0,
        // so the two groups must not be read alike.
        jellyCountTotal = level.targetJellyCount;
        countOfEachTargetCount.AddRange(level.targetEachColorCount);
    }

    public void Fill(SessionAssistant session)
    {
        // Despite its name this is the session's own number; the level's stands in LevelTargetData
        // under the same name, and the fill from a level hands over both side by side.
        targetSugarDropsCount = session.targetSugarDropsCount;
        currentBubbleCount = session.currentBubbleCount;
        currentChicksCount = session.currentChicksCount;
        jellyCountTotal = session.jellyCountTotal;
        currentPyramidsCount = session.currentPyramidsCount;
        currentBlocksCount = session.currentBlocksCount;
        currentThimblesCount = session.currentThimblesCount;
        currentHiddenObjectsCount = session.currentHiddenObjectsCount;
        currentPearlsCount = session.currentPearlsCount;
        currentPinCushionCount = session.currentPinCushionCount;
        // Emptied and refilled in place, so the list stays separate from the session's, and
        // colours added there later do not show up here until the next Fill.
        countOfEachTargetCount.Clear();
        countOfEachTargetCount.AddRange(session.countOfEachTargetCount);
    }
}
