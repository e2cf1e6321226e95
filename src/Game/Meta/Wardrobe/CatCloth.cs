namespace Purlpaws;

/// <summary>A garment as somebody wears it.</summary>
public sealed class CatCloth
{
    /// <summary>Empty if the cat wears nothing there.</summary>
    public string? ClothItemGuid;

    /// <summary>The knitted layers, from below; a garment from the shop has none.</summary>
    public CatClothPattern?[]? Patterns;
}

/// <summary>One knitted layer.</summary>
public sealed class CatClothPattern
{
    /// <summary>Empty for a plain colour.</summary>
    public string? PatternGuid;

    public ChipColor[] Colors = [];
}
