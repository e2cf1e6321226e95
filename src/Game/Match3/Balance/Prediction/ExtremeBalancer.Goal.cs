namespace Sorrel;

public sealed partial class ExtremeBalancer
{
    readonly LevelTargetData levelTargetData = new();
    SessionProgressData sessionProgressData = new();

    FieldTarget target;
    bool targetIsBlocker, targetIsGravity, targetIsSpawn, targetCanHitByBlockCrush;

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

    public BiColor GetTargetColors(FieldTarget goal) => goal == FieldTarget.Color ? colorTargets : BiColor.None;

    /// <summary>How many more hits on its targets the goal needs.</summary>
    /// <param name="fieldTargetCountDetailed">The targets that lie on the board.</param>
    public int GetAmountOfTargetToWin(FieldTarget goal, int fieldTargetCountDetailed)
    {
        var (level, done) = (levelTargetData, sessionProgressData);
        switch (goal)
        {
            case FieldTarget.Jelly: return AtLeast(level.targetJellyCount - done.jellyCountTotal);
            case FieldTarget.Block: return AtLeast(level.targetBlocksCount - done.currentBlocksCount);
            case FieldTarget.Color: return colorTargetCurrentA + colorTargetCurrentB;
            case FieldTarget.SugarDrop: return sugarDropTargetLeft;
            case FieldTarget.Thimble: return AtLeast(level.targetThimblesCount - done.currentThimblesCount);
            case FieldTarget.Bag: return fieldTargetCountDetailed;
            case FieldTarget.Bubbles: return level.targetBubbleCount - done.currentBubbleCount;
            case FieldTarget.Eggs: return AtLeast(level.targetChicksCount - done.currentChicksCount);
            case FieldTarget.Pyramid: return AtLeast(level.targetPyramidsCount - done.currentPyramidsCount);
            case FieldTarget.HiddenObject:
                return AtLeast(level.targetHiddenObjectsCount - done.currentHiddenObjectsCount);
            case FieldTarget.Pearls: return AtLeast(level.targetPearlsCount - done.currentPearlsCount);
            case FieldTarget.PinCushion: return AtLeast(level.targetPinCushionCount - done.currentPinCushionCount);
            default:
                EngineLog.Error($"Field Target {goal} is not supported yet");
                return 0;
        }

        int AtLeast(int missing) => Math.Max(fieldTargetCountDetailed, missing);
    }

    void CacheColorsTargetData()
    {
        (colorTargets, isDoubleTarget) = (BiColor.None, false);
        colorTargetTotalA = colorTargetTotalB = colorTargetCurrentA = colorTargetCurrentB = 0;
        var (wanted, left) = (levelTargetData.targetEachColorCount, sessionProgressData.countOfEachTargetCount);
        if (wanted.Count != left.Count)
        {
            EngineLog.Error("Total targets count != current targets count! The MUST be equal");
            return;
        }

        for (int i = 0; i < wanted.Count && !isDoubleTarget; i++)
        {
            if (wanted[i].count == 0) continue;
            // Too many of one colour don't make up for the other.
            int missing = Math.Max(0, left[i].count);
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
