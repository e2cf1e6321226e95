namespace Sorrel;

/// <summary>One blast: from where, in which colours, and how it shoves the chips around.</summary>
public readonly record struct ChipCrushParams(int2 coord, ChipColor color, ChipColor extraColor, float animTime,
    float impulseRadius, float impulsePower, Vector2 position)
{
    public ChipCrushParams(int2 coord, ChipColor color, float animTime, float impulseRadius, float impulsePower,
        Vector2 position) : this(coord, color, ChipColor.None, animTime, impulseRadius, impulsePower, position)
    { }
}

/// <summary>What an arm of a blast strikes, nearest first; or a whole cross, arm by arm.</summary>
public sealed class CrushCoords
{
    /// <summary>The cells whose chips are struck.</summary>
    public readonly List<int2> coords = new();

    /// <summary>The cells whose obstacles are struck.</summary>
    public readonly List<int2> blockCrushCoords = new();
}

/// <summary>How cells light up one after another.</summary>
public readonly record struct SlotHighlightData(Color color, float delay, float animTime);
