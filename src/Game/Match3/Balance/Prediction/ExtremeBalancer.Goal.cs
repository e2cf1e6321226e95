/*
 * Keeps what the goal asks for and works out how much of it is missing. The level's totals and the
 * session's progress are filled in first; UpdateTargetData with a goal then selects it, sets its
 * flags and, for colours, caches up to two of them with their amounts. GetAmountOfTargetToWin
 * combines these with the count from the board. After the session or level data change, the goal
 * has to be set again, or the cached colours stay old.
 */
namespace Sorrel;

public sealed partial class ExtremeBalancer
{
    readonly LevelTargetData levelTargetData = new();
    SessionProgressData sessionProgressData = new();

    FieldTarget target;
    bool targetIsBlocker, targetIsGravity, targetIsSpawn, targetCanHitByBlockCrush;

    /// <summary>
    /// True only if two colours with a total above zero were found.
    /// </summary>
    bool isDoubleTarget;
    BiColor colorTargets = BiColor.None;

    /// <summary>Chips that a goal of colours wants in all, and that it still wants.</summary>
    int colorTargetTotalA, colorTargetTotalB, colorTargetCurrentA, colorTargetCurrentB;

    int amountOfTargetToWin;

    /// <summary>What is in the way of the toys on the board, and a column's worth for each that has yet to come.
    /// </summary>
    int sugarDropTargetLeft;

    /// <summary>Points lie on no cell, so nothing can be foretold of them.</summary>
    bool IsGoalOnBoard => target != FieldTarget.None;

    public void UpdateSessionData(SessionAssistant session) => sessionProgressData.Fill(session);
    public void UpdateTargetData(LevelProfile level) => levelTargetData.Fill(level);

    /// <summary>
    /// Call it after the other two updates, since the colour cache reads both. The toys' amount is
    /// cleared here and stays 0 until the next fill of the grids.
    /// </summary>
    public void UpdateTargetData(FieldTarget goal)
    {
        target = goal;
        targetIsBlocker = M3Helper.IsTargetBlock(goal);
        targetIsGravity = M3Helper.IsTargetGravity(goal);
        targetIsSpawn = M3Helper.IsTargetSpawn(goal);
        targetCanHitByBlockCrush = M3Helper.CanTargetHitByBlockCrush(goal);
        sugarDropTargetLeft = 0;
        if (goal == FieldTarget.Color) CacheColorsTargetData();
    }

    /// <summary>
    /// The cached colours outlive a change to another goal, so they are handed out only for the
    /// colour goal.
    /// </summary>
    public BiColor GetTargetColors(FieldTarget goal) => goal == FieldTarget.Color ? colorTargets : BiColor.None;

    /// <summary>How many more hits on its targets the goal needs.</summary>
    /// <param name="fieldTargetCountDetailed">The targets that lie on the board.</param>
    public int GetAmountOfTargetToWin(FieldTarget goal, int fieldTargetCountDetailed)
    {
        // With 12 jellies wanted, 9 done and 5 on the board, the answer is 5; with 2 on the board
        // it is 3. Colours and toys ignore the board count and use amounts worked out earlier,
        // while bags go by the board count alone.
        var (level, done) = (levelTargetData, sessionProgressData);
        return goal switch
        {
            FieldTarget.Jelly => AtLeast(level.targetJellyCount - done.jellyCountTotal),
            FieldTarget.Block => AtLeast(level.targetBlocksCount - done.currentBlocksCount),
            FieldTarget.Color => colorTargetCurrentA + colorTargetCurrentB,
            FieldTarget.SugarDrop => sugarDropTargetLeft,
            FieldTarget.Thimble => AtLeast(level.targetThimblesCount - done.currentThimblesCount),
            FieldTarget.Bag => fieldTargetCountDetailed,
            FieldTarget.Bubbles => level.targetBubbleCount - done.currentBubbleCount,
            FieldTarget.Eggs => AtLeast(level.targetChicksCount - done.currentChicksCount),
            FieldTarget.Pyramid => AtLeast(level.targetPyramidsCount - done.currentPyramidsCount),
            FieldTarget.HiddenObject => AtLeast(level.targetHiddenObjectsCount - done.currentHiddenObjectsCount),
            FieldTarget.Pearls => AtLeast(level.targetPearlsCount - done.currentPearlsCount),
            FieldTarget.PinCushion => AtLeast(level.targetPinCushionCount - done.currentPinCushionCount),
            FieldTarget.None => M3Helper.UnsupportedTargetValue(goal),
        };

        // Once the level's count is passed, the shortfall is negative and the board count decides.
        int AtLeast(int missing) => Math.Max(fieldTargetCountDetailed, missing);
    }

    void CacheColorsTargetData()
    {
        (colorTargets, isDoubleTarget) = (BiColor.None, false);
        colorTargetTotalA = colorTargetTotalB = colorTargetCurrentA = colorTargetCurrentB = 0;
        // Both lists are matched by index, and the second holds what is still wanted, not what is
        // done.
        var (wanted, left) = (levelTargetData.targetEachColorCount, sessionProgressData.countOfEachTargetCount);
        if (wanted.Count != left.Count)
        {
            // Leaves no colours and all amounts at 0, as they were just reset.
            EngineLog.Error("Total targets count != current targets count! The MUST be equal");
            return;
        }

        // Ends at the second colour, as BiColor holds two. Wanted counts of 0, 20 and 15 with 0, 4
        // and -2 left give totals of 20 and 15 and current amounts of 4 and 0.
        for (int i = 0; i < wanted.Count && !isDoubleTarget; i++)
        {
            if (wanted[i].count == 0) continue;
            // Too many of one colour don't make up for the other.
            int missing = Math.Max(0, left[i].count);
            // A total of 0 means that the first place is free, which holds because entries with a
            // count of 0 are skipped above.
            if (colorTargetTotalA == 0)
            {
                colorTargets = colorTargets with { colorA = wanted[i].color };
                (colorTargetTotalA, colorTargetCurrentA) = (wanted[i].count, missing);
            }
            else
            {
                colorTargets = colorTargets with { colorB = wanted[i].color };
                (colorTargetTotalB, colorTargetCurrentB) = (wanted[i].count, missing);
            }
            isDoubleTarget = colorTargetTotalB != 0;
        }
    }
}
