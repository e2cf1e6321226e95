namespace Sorrel;

public readonly record struct ChipIdentity(ChipType type, ChipColor color)
{
    public static readonly ChipIdentity None = new(ChipType.None, ChipColor.None);
    public static readonly ChipIdentity RandomSimpleChip = new(ChipType.SimpleChip, ChipColor.Random);

    public override string ToString() => $"{type} - {color}";
}

/// <summary>A chip and a cell, or a place in a row.</summary>
public readonly record struct ChipIndexIdentity(ChipIdentity identity, int index)
{
    public ChipIndexIdentity(ChipType type, ChipColor color, int index) : this(new ChipIdentity(type, color), index) { }

    public override string ToString() => $"{identity}: {index}";
}

public readonly record struct BlockIdentity(BlockType blockType, ChipColor color, int level)
{
    public static readonly BlockIdentity None = new(BlockType.None, ChipColor.None, 0);

    /// <summary>The chip that carries an obstacle of this kind; None for those that stand on cells.</summary>
    public ChipIdentity ToChipBlockIdentity()
    {
        var type = M3Helper.BlockTypeToChipBlockType(blockType);
        return type == ChipType.None ? ChipIdentity.None : new ChipIdentity(type, color);
    }
}

/// <summary>A <see cref="ChipIdentity"/> as numbers, for the simulated boards.</summary>
public readonly record struct ChipIntIdentity(int typeValue, int colorValue);

/// <summary>A cell of an obstacle with several cells: what it wants there, and the next of its cells.</summary>
public readonly record struct MultiBlockIdentity(BlockType blockType, int colorValue, int level, int nextX, int nextY);

/// <summary>Two cells that belong together, by their place in the list of all.</summary>
public readonly record struct BiIndex(int indexA, int indexB);

public readonly record struct Coord(int x, int y)
{
    /// <summary>The cell at a place in the list of all, column by column.</summary>
    public static Coord FromIndex(int index, int height) => new(index / height, index % height);
}

/// <summary>A cell and what has been counted for it.</summary>
public readonly record struct CoordInt(int x, int y, int value);

/// <summary>Four numbers that belong together: one for each side or corner, or the borders of a region.</summary>
public readonly record struct int4(int x, int y, int z, int w)
{
    public static readonly int4 zero;
}

public readonly record struct ColorValue(ChipColor color, int value)
{
    public static readonly ColorValue None = new(ChipColor.None, 0);
}

public readonly record struct TypeValue(ChipType type, int value)
{
    public static readonly TypeValue None = new(ChipType.None, 0);
}

/// <summary>One or two colours.</summary>
public readonly record struct BiColor(ChipColor colorA, ChipColor colorB)
{
    public static readonly BiColor None = new(ChipColor.None, ChipColor.None);

    public bool HasColor(ChipColor color) => color != ChipColor.None && (color == colorA || color == colorB);
}

/// <summary>Two colours and how many of each.</summary>
public readonly record struct BiColorValues(ColorValue colorA, ColorValue colorB)
{
    public static readonly BiColorValues None = new(ColorValue.None, ColorValue.None);

    public BiColorValues(ChipColor colorA, int valueA, ChipColor colorB, int valueB)
        : this(new ColorValue(colorA, valueA), new ColorValue(colorB, valueB)) { }

    public bool HasColor(ChipColor color) =>
        color != ChipColor.None && (color == colorA.color || color == colorB.color);
}

/// <summary>A cell that wants so many chips of a colour, and how many it has got.</summary>
public record struct SlotColorCount(int x, int y, ChipColor color, int totalCount)
{
    public int count;
    public bool isCollected;
}

/// <summary>How far from its plan a level may be when so many moves are left.</summary>
public readonly record struct MoveDeviationValue(int movesLeft, int valueEasier, int valueHarder);

/// <summary>The cell where a booster would win the level at once; no booster if there is none.</summary>
public readonly record struct BoosterHint(int2 hintCoord, BoosterType boosterType)
{
    public override string ToString() => $"{boosterType} at {hintCoord}";
}

/// <summary>What a generator is going to make, in order.</summary>
public sealed record SpawnChipPath(int x, int y, List<ChipIndexIdentity> chips)
{
    public SpawnChipPath(int x, int y, ChipIdentity chip, int genIndex) : this(x, y, new(32)) => Add(chip, genIndex);

    /// <param name="genIndex">Its place among the chips of all generators.</param>
    public void Add(ChipIdentity chip, int genIndex) => chips.Add(new ChipIndexIdentity(chip, genIndex));
}

/// <summary>
/// One arm of a vine: where it leaves the root, its cells from there on, and how many it starts with.
/// </summary>
public sealed record VineSettings(Side side, List<int2> vineCoords, int spawnLength);
