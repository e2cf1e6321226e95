using System.Runtime.InteropServices;

namespace Sorrel;

/// <summary>
/// Tells what would win the level at once, on a copy of the board as grids of numbers. <c>ExtremeBalancer.Board</c> and
/// <c>.Level</c> fill the grids, <c>.Explosions</c> marks the cells that are hit, <c>.Win</c> counts them against
/// <c>.Goal</c>; <c>.Hints</c> and <c>.Potentials</c> ask the questions. Nothing falls here and nothing matches anew,
/// so it overlooks wins that come from a cascade.
/// </summary>
public sealed partial class ExtremeBalancer
{
    const int noneColorValue = -1, noneChipTypeValue = -1;

    readonly List<(int[,] Grid, int Empty)> grids = new();

    /// <summary>Hits that an obstacle still takes: any; one that keeps hits from its chip; one that can be destroyed;
    /// one that only a match beside it reaches.</summary>
    readonly int[,] blockValues, blockingBlockValues, valuableBlockValues, userOnlyBlockers;

    readonly int[,] blockTypes, colorValues, typeValues;

    /// <summary>The type of a chip that is a special, and of one that is an obstacle.</summary>
    readonly int[,] powerupValues, chipBlocks;

    /// <summary>1 where a vine or soap holds the chip, where a blast along a line ends, where something comes out of an
    /// obstacle.</summary>
    readonly int[,] lockedValues, explosionBlockers, blockSpawnValues;

    /// <summary>A bit for each side on which a wall or a net keeps a match from hitting the next cell.</summary>
    readonly int[,] shieldedSides;

    /// <summary>What the goal counts on a cell; for toys, 1 on each cell that is in their way.</summary>
    readonly int[,] targetValues;

    /// <summary>1 where a hit lands, and where one lands from beside; the colour that has hit an obstacle.</summary>
    readonly int[,] hitValues, userOnlyBlockHitValues, blockHitColorValues;

    readonly int[,] logicPotentialValues, potentialValues;
    readonly int[,] powerupBackupValues, typeBackupValues;

    /// <summary>1 on the cells of a large obstacle that has been counted.</summary>
    readonly int[,] multiblockAccessData;

    /// <summary>The cells of an obstacle that wants colours lead to each other in a ring.</summary>
    readonly MultiBlockIdentity[,] multiBlockValues;

    /// <summary>Column by column, each from the bottom.</summary>
    readonly (int X, int Y)[] cells;

    public ExtremeBalancer(int width, int height)
    {
        (fieldSizeX, fieldSizeY) = (width, height);
        cells = [.. Enumerable.Range(0, width * height).Select(index => (index / height, index % height))];

        (blockValues, blockingBlockValues, valuableBlockValues, userOnlyBlockers) = (Grid(), Grid(), Grid(), Grid());
        (blockTypes, colorValues, typeValues) = (Grid(), Grid(noneColorValue), Grid(noneChipTypeValue));
        (powerupValues, chipBlocks) = (Grid(noneChipTypeValue), Grid(noneChipTypeValue));
        (lockedValues, explosionBlockers, blockSpawnValues, shieldedSides) = (Grid(), Grid(), Grid(), Grid());
        (hitValues, userOnlyBlockHitValues, blockHitColorValues) = (Grid(), Grid(), Grid(noneColorValue));
        (targetValues, logicPotentialValues, potentialValues, multiblockAccessData) = (Grid(), Grid(), Grid(), Grid());
        (powerupBackupValues, typeBackupValues) = (new int[width, height], new int[width, height]);
        multiBlockValues = new MultiBlockIdentity[width, height];
        markToyObstacle = (x, y) => targetValues[x, y] = 1;
        CleanupArrayValues();
    }

    public int fieldSizeX { get; }
    public int fieldSizeY { get; }

    public void CleanupArrayValues()
    {
        foreach (var (grid, empty) in grids) FillIntValues(grid, empty);
        foreach (var (x, y) in cells) multiBlockValues[x, y] = new(BlockType.None, noneColorValue, 0, x, y);
    }

    int[,] Grid(int empty = 0)
    {
        grids.Add((new int[fieldSizeX, fieldSizeY], empty));
        return grids[^1].Grid;
    }

    static void FillIntValues(int[,] grid, int value) =>
        MemoryMarshal.CreateSpan(ref grid[0, 0], grid.Length).Fill(value);

    bool IsInside(int x, int y) => (uint)x < (uint)fieldSizeX && (uint)y < (uint)fieldSizeY;

    /// <summary>A hit reaches the chip.</summary>
    bool IsOpen(int x, int y) => blockingBlockValues[x, y] < 1;

    bool IsHit(int x, int y) => hitValues[x, y] > 0;
    bool HasPowerup(int x, int y) => powerupValues[x, y] > 0;
    ChipType TypeAt(int x, int y) => (ChipType)typeValues[x, y];

    /// <summary>Moves on to the next cell of an obstacle; false when the ring is back at its start.</summary>
    bool NextInRing(ref int x, ref int y, int2 start)
    {
        var (here, part) = (new int2(x, y), multiBlockValues[x, y]);
        (x, y) = (part.nextX, part.nextY);
        return new int2(x, y) != start && new int2(x, y) != here;
    }
}
