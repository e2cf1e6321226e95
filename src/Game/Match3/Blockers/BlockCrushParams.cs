namespace Purlpaws;

/// <summary>The colours that a hit brings; only obstacles that want colours look at them.</summary>
public readonly record struct BlockCrushParams(bool randomColor, ChipColor colorA, ChipColor colorB)
{
    public static readonly BlockCrushParams None = new(false, ChipColor.None, ChipColor.None);

    public BlockCrushParams(bool randomColor) : this(randomColor, ChipColor.None, ChipColor.None) { }

    public BlockCrushParams(ChipColor color) : this(false, color, ChipColor.None) { }

    public BlockCrushParams(ChipColor colorA, ChipColor colorB)
        : this(colorA == ChipColor.Random || colorB == ChipColor.Random, colorA, colorB) { }

    /// <summary>Which of these colours the hit takes away.</summary>
    public ChipColor GetColor(IReadOnlyList<ChipColor>? colors)
    {
        if (colors == null) return ChipColor.None;
        if (randomColor) return colors.GetRandomElement(ChipColor.None);
        if (colorA == ChipColor.None) return ChipColor.None;
        foreach (var color in colors)
            if (color == colorA || color == colorB) return color;
        return ChipColor.None;
    }
}
