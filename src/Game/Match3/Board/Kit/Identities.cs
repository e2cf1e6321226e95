namespace Sorrel;

public readonly record struct ChipIdentity(ChipType type, ChipColor color)
{
    public static readonly ChipIdentity None = new(ChipType.None, ChipColor.None);
    public static readonly ChipIdentity RandomSimpleChip = new(ChipType.SimpleChip, ChipColor.Random);
}

/// <summary>A chip and a cell, or a place in a row.</summary>
public readonly record struct ChipIndexIdentity(ChipIdentity identity, int index);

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

/// <summary>Two cells that belong together, by their place in the list of all.</summary>
public readonly record struct BiIndex(int indexA, int indexB);

public readonly record struct ColorValue(ChipColor color, int value)
{
    public static readonly ColorValue None = new(ChipColor.None, 0);
}

/// <summary>Two colours and how many of each.</summary>
public readonly record struct BiColorValues(ColorValue colorA, ColorValue colorB)
{
    public static readonly BiColorValues None = new(ColorValue.None, ColorValue.None);

    public bool HasColor(ChipColor color) => color != ChipColor.None && (color == colorA.color || color == colorB.color);
}

/// <summary>What a generator is going to make, in order.</summary>
public sealed record SpawnChipPath(int x, int y, List<ChipIndexIdentity> chips);
