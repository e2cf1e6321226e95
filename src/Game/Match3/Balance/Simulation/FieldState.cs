namespace Sorrel;

/// <summary>Which events the owner of a <see cref="FieldState"/> wants to hear of.</summary>
[Flags]
public enum TrackFlags
{
    None = 0,
    ChipsSpawn = 1,
    ChipsDestroy = 2,
}

/// <summary>
/// A copy of the board as plain values, on which the planner tries moves and falls. It refers to nothing on the live
/// board. A cell is an index, x * height + y; most operations don't check that an index lies on the board.
/// <c>FieldState.Filling</c> reads a level or the live board, <c>.Gravity</c> and <c>.Edits</c> change the copy,
/// <c>.Matches</c>, <c>.Moves</c>, <c>.Potentials</c> and <c>.Patterns</c> search it.
/// </summary>
public sealed partial class FieldState : IDisposable
{
    /// <summary>From an index to that of the cell above, and below.</summary>
    public const int UP = 1, DOWN = -1;

    /// <summary>From an index to that of the cell on the right, and on the left.</summary>
    public readonly int RIGHT, LEFT;

    public readonly int width, height, size;

    /// <summary>For each cell, what never changes during a level.</summary>
    public readonly SlotFixedData[] slotFixedData;

    /// <summary>For each cell, what stays there when its chip moves.</summary>
    public SlotGravityData[] slotData;
    public BlockData[] staticBlockers;

    /// <summary>For each cell, what moves with its chip.</summary>
    public FieldDynamicData[] slotDynamicData;
    public ChipGravityData[] chipData;
    public BlockData[] dynamicBlockers;

    /// <summary>For each cell, the first index of its column, and the one after the last.</summary>
    public int[] nearestBottom, nearestTop;

    /// <summary>See <see cref="CacheMatchValues"/>.</summary>
    public int[] cachedChipMatchValues;

    public LevelData levelData;
    public Match3GameData match3GameData;
    public Potential potential;

    /// <summary>For the flags that are set, the callbacks get type, colour and cell of each chip. A chip that moves on
    /// leaves an empty cell, which is told as <see cref="ChipType.None"/>.</summary>
    public TrackFlags trackFlags;
    public Action<ChipType, ChipColor, int>? onChipSpawn, onChipDestroy;

    /// <summary>An empty board with the cells of the live one.</summary>
    public FieldState(int w, int h) : this(w, h, w * h, levelProfile: null) { }

    /// <summary>
    /// An empty board with the cells of a level that need not be built; null takes those of the live board. The goal
    /// and the weights are those of the level in play.
    /// </summary>
    public FieldState(int w, int h, int s, LevelProfile? levelProfile) : this(w, h, s)
    {
        if ((LevelInPlay.Profile ?? levelProfile) is { } level) levelData = new LevelData(level);
        potential = Match3PotentialsMap.ToPotential();
        HandleFixedData(levelProfile);
        ClearCells();
    }

    FieldState(int w, int h, int s)
    {
        (width, height, size, RIGHT, LEFT) = (w, h, s, h, -h);
        slotFixedData = new SlotFixedData[s];
        slotData = new SlotGravityData[s];
        slotDynamicData = new FieldDynamicData[s];
        chipData = new ChipGravityData[s];
        (staticBlockers, dynamicBlockers) = (new BlockData[s], new BlockData[s]);
        (nearestBottom, nearestTop, cachedChipMatchValues) = (new int[s], new int[s], new int[s]);
        _hitMarker = new bool[s];
    }

    /// <summary>A board that shares nothing with the other that can be changed.</summary>
    public static FieldState DeepClone(FieldState other)
    {
        var clone = new FieldState(other.width, other.height, other.size)
        {
            potential = other.potential, _shouldClearHitMarker = other._shouldClearHitMarker,
            trackFlags = other.trackFlags, onChipSpawn = other.onChipSpawn, onChipDestroy = other.onChipDestroy,
        };
        other.slotFixedData.CopyTo(clone.slotFixedData);
        other.nearestBottom.CopyTo(clone.nearestBottom);
        other.nearestTop.CopyTo(clone.nearestTop);
        other.cachedChipMatchValues.CopyTo(clone.cachedChipMatchValues);
        other._hitMarker.CopyTo(clone._hitMarker);
        clone.UpdateState(other);
        return clone;
    }

    /// <summary>Copies all that changes in play from another board; does nothing if that has another size.</summary>
    public void UpdateState(FieldState state)
    {
        if (state.size != size) return;
        (match3GameData, levelData) = (state.match3GameData, state.levelData);
        state.slotData.CopyTo(slotData);
        state.slotDynamicData.CopyTo(slotDynamicData);
        state.chipData.CopyTo(chipData);
        state.staticBlockers.CopyTo(staticBlockers);
        state.dynamicBlockers.CopyTo(dynamicBlockers);
    }

    public void Dispose() => Dispose(disposing: true);

    /// <summary>Drops the arrays; the board can't be used after this.</summary>
    public void Dispose(bool disposing)
    {
        if (disposing)
        {
            nearestBottom = nearestTop = cachedChipMatchValues = [];
            staticBlockers = dynamicBlockers = [];
            (_hitMarker, slotDynamicData, chipData) = ([], [], []);
        }
        foreach (ref var cell in slotData.AsSpan()) cell.Dispose();
        slotData = [];
    }

    /// <summary>The index lies on the board, and the cell holds a chip that is not passing through a tube.</summary>
    public bool DoesChipExistAt(int i) =>
        (uint)i < (uint)size && slotFixedData[i].created && !slotFixedData[i].isTube && slotDynamicData[i].hasChip;

    /// <summary>The cell holds a chip that can be matched where it is.</summary>
    public bool ChipExistsAndNotLocked(int i) => DoesChipExistAt(i) && !slotData[i].locked
        && (!slotData[i].HasSolidBlock || slotData[i].blockType == BlockType.Net);

    /// <summary>A generator has made the chip in this simulation, so its colour is still open.</summary>
    public bool IsFromGenerator(int index) =>
        chipData[index].genIndex >= 1 && slotFixedData[chipData[index].generationId].generator;

    /// <summary>The lowest and the highest index of a generated chip; (size - 1, 0) if there is none.</summary>
    public Coord GetMinMaxGenIndexes()
    {
        int lowest = size - 1, highest = 0;
        for (int i = 0; i < size; i++)
            if (HoldsChip(i) && chipData[i].generationId > 0) (lowest, highest) = (Math.Min(lowest, i), i);
        return new Coord(lowest, highest);
    }

    /// <summary>The first cell whose chip has that place among the generated ones; -1 if none has.</summary>
    public int GetIndexWithGenIndex(int genIndex)
    {
        for (int i = 0; i < size; i++)
            if (HoldsChip(i) && chipData[i].genIndex == genIndex) return i;
        return -1;
    }

    /// <summary>The first cell whose chip comes from the generator at that index; -1 if none does.</summary>
    public int GetIndexWithGenId(int genId)
    {
        for (int i = 0; i < size; i++)
            if (HoldsChip(i) && chipData[i].generationId == genId) return i;
        return -1;
    }

    bool HoldsChip(int i) => slotFixedData[i].created && slotDynamicData[i].hasChip;

    bool HoldsChip(int i, ChipType type) => slotDynamicData[i].hasChip && chipData[i].chipType == type;

    // Holes count: these only tell where the board ends.
    bool HasAbove(int i) => i + UP < nearestTop[i];
    bool HasBelow(int i) => i > nearestBottom[i];
    bool HasRight(int i) => i + RIGHT < size;
    bool HasLeft(int i) => i + LEFT >= 0;
}
