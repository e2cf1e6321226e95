/*
 * Holds the goal and spawn numbers that a FieldState carries beside its cells: a fixed part, read
 * once from a level profile, and the counters that can change as a game goes on. Both are value
 * types, so FieldState.UpdateState passes them from board to board by plain assignment, and
 * counting on one board leaves the other's numbers alone. The counters start either from the cells
 * of a level, before play, or from the caller's figures joined with the static counts of the live
 * pieces.
 */
namespace Sorrel;

/// <summary>The goals of a level and the limits of its generators, see <see cref="LevelProfile"/>.</summary>
public readonly struct LevelData(LevelProfile profile)
{
    public readonly int sugarMaxCount = profile.sugarMaxCount, sugarFreqStep = profile.sugarFrequencyStep;
    public readonly float ducksProbability = profile.ducksProbability;
    public readonly int ducksMaxCount = profile.ducksMaxCount;
    public readonly int thimbleMaxCount = profile.thimbleMaxCount, thimbleFreqStep = profile.thimbleFrequencyStep;
    public readonly bool smartRandomEnabled = profile.smartRandomEnabled;

    /// <summary>
    /// Picks the case in FieldState.IsTarget, TargetAmount and IsGoalHitFromBeside. Their switches
    /// have no default arm, so a new goal needs a case in all three, or they throw when they meet
    /// it.
    /// </summary>
    public readonly FieldTarget fieldTarget = profile.target;
    /// <summary>
    /// FieldState.IsTargetColor reads the field of the same name in Match3GameData, which can
    /// change; this one keeps what the profile asked for.
    /// </summary>
    public readonly BiColorValues targetColors = M3Helper.ToBiColorValues(profile.targetEachColorCount);
    public readonly int targetBagCount = profile.targetBagCount;
    public readonly int targetSugarDropsCount = profile.targetSugarDropsCount;
    public readonly int targetChicksCount = profile.targetChicksCount;
    public readonly int targetJellyCount = profile.targetJellyCount;
    public readonly int targetBubbleCount = profile.targetBubbleCount;
    public readonly int targetPyramidsCount = profile.targetPyramidsCount;
    public readonly int targetBlocksCount = profile.targetBlocksCount;
    public readonly int targetThimblesCount = profile.targetThimblesCount;
    public readonly int targetHiddenObjectsCount = profile.targetHiddenObjectsCount;
    public readonly int targetPearlsCount = profile.targetPearlsCount;
    public readonly int targetPinCushionCount = profile.targetPinCushionCount;
}

/// <summary>
/// The counters of a game on a <see cref="FieldState"/>: what is on the board, and how far the goal is.
/// </summary>
public record struct Match3GameData
{
    public int swapEventDelayed;

    /// <summary>Toys that the generators still owe.</summary>
    public int creatingSugarDropCount;
    public int thimbleActiveCount, sugarActiveCount, sugarLastSwapEvent, duckActiveCount, duckFrameSpawnCount;
    public int blockerZoneRootsCount;

    public int currentBubbleCount, currentSugarDropsCount, currentChicksCount, currentPyramidsCount, currentBagCount;
    public int currentBlocksCount, currentThimblesCount, currentHiddenObjectsCount, currentPearlsCount;
    public int currentPinCushionCount;
    public BiColorValues targetColors;

    /// <summary>The counters before the first move.</summary>
    public Match3GameData(LevelProfile level)
    {
        // Fields that this constructor doesn't assign, such as creatingSugarDropCount and the
        // current counts, start at zero.
        targetColors = M3Helper.ToBiColorValues(level.targetEachColorCount);
        (duckActiveCount, thimbleActiveCount) = (Count(ChipType.Duck), Count(ChipType.Thimble));
        sugarActiveCount = Count(ChipType.Sugar);
        // A zone counts once, by the cell whose root coordinate is its own: of four cells that all
        // name (2, 3) as root, just the one at (2, 3) counts.
        blockerZoneRootsCount = level.data.Count(static cell =>
            cell.GetBlockIdentity(0).blockType == BlockType.BlockerZone
            && cell.spawnSettings[0].spawnBlockData.rootCoord == cell.coord);

        // Looks at the first spawn entry of each cell alone, and walks the whole level again for
        // each type asked.
        int Count(ChipType type) => level.data.Count(cell => cell.GetSpawnChipIdentity(0).type == type);
    }

    /// <summary>The counters during play: those of the session, and those of the live board.</summary>
    public Match3GameData(int sugarDropCount, int swapEventDelayed, int bubbleCount, int sugarCount, int chicksCount,
        int pyramidsCount, int bagCount, int blocksCount, int thimblesCount, BiColorValues targetColors,
        int hiddenObjectsCount, int pearlsCount, int pinCushionCount)
    {
        (creatingSugarDropCount, this.swapEventDelayed, this.targetColors) =
            (sugarDropCount, swapEventDelayed, targetColors);
        (currentBubbleCount, currentSugarDropsCount, currentChicksCount) = (bubbleCount, sugarCount, chicksCount);
        (currentPyramidsCount, currentBagCount, currentBlocksCount) = (pyramidsCount, bagCount, blocksCount);
        (currentThimblesCount, currentHiddenObjectsCount) = (thimblesCount, hiddenObjectsCount);
        (currentPearlsCount, currentPinCushionCount) = (pearlsCount, pinCushionCount);

        // From here on the values come from static counts, not parameters, so they are those of
        // the moment of the call; later changes on the live board don't reach this copy.
        thimbleActiveCount = Thimble.ActiveCount;
        (sugarActiveCount, sugarLastSwapEvent) = (SugarChip.ActiveCount, SugarChip.LastSwapEvent);
        (duckActiveCount, duckFrameSpawnCount) = (Duck.ActiveCount, Duck.FrameSpawnCount);
        blockerZoneRootsCount = BlockerZone.RootsCount;
    }
}
