namespace Sorrel;

/// <summary>What the balancers ask of a cell all the time; worked out again only after the cell changed.</summary>
public sealed class SlotCacheData
{
    const int Unassigned = -2;

    /// <summary>Stands for a hole and for what lies beyond the board: all answers are -1.</summary>
    public static readonly SlotCacheData Null = new() { isNull = true };

    /// <summary>The colour of the chip if it can be matched now, else -1.</summary>
    public CacheData<int> matchData { get; } = new(Unassigned);

    /// <summary>The worth of destroying the cell's chip; -1 without a chip.</summary>
    public CacheData<int> simplePotential { get; } = new(Unassigned);

    /// <summary>1 for an obstacle that stops chips, 0 for a moth, -1 for none.</summary>
    public CacheData<int> blockableBlock { get; } = new(Unassigned);

    public bool isNull { get; private init; }

    SlotCacheData() => Init(static () => -1, static () => -1, static () => -1);

    public SlotCacheData(Func<int> matchData, Func<int> simplePotential, Func<int> blockableBlock) =>
        Init(matchData, simplePotential, blockableBlock);

    public void SetDirty() => matchData.isDirty = simplePotential.isDirty = blockableBlock.isDirty = true;

    void Init(Func<int> match, Func<int> potential, Func<int> block)
    {
        matchData.Init(match);
        simplePotential.Init(potential);
        blockableBlock.Init(block);
    }
}
