using System.Globalization;

namespace Purlpaws;

/// <summary>Colours in lists and in light, and what the things of the board are called elsewhere.</summary>
public static class Types
{
    /// <summary>The largest type of an ordinary chip.</summary>
    public const int CHIPTYPE_MAX_VALUE = 15;

    /// <summary>The playable colours.</summary>
    public static readonly IReadOnlyList<ChipColor> chipColors =
    [
        ChipColor.Red, ChipColor.Green, ChipColor.Blue, ChipColor.Yellow, ChipColor.Purple,
        ChipColor.Pink, ChipColor.Lemon, ChipColor.DarkBlue, ChipColor.DarkGreen,
    ];

    /// <summary>What a level can ask its generators for.</summary>
    public static readonly IReadOnlyList<ChipColor> genColors = [.. chipColors, ChipColor.Fish];

    public static readonly IReadOnlyList<ChipColor> foodColors = [ChipColor.Fish, ChipColor.Candy];

    public static int countOfChipColors => chipColors.Count;

    /// <summary>The light of effects in that colour.</summary>
    public static Color GetChipColor(ChipColor c) => c switch
    {
        ChipColor.None or ChipColor.Random => new(0.5f, 0.5f, 0.5f),
        ChipColor.Red => new(0.959f, 0.227451f, 0.1764706f),
        ChipColor.Green => new(0.4078432f, 0.7215686f, 0.01960784f),
        ChipColor.Blue => new(0, 0.5058824f, 0.8117648f),
        ChipColor.Yellow => new(0.9803922f, 0.5568628f, 0.1803922f),
        ChipColor.Purple => new(0.5058824f, 0.3137255f, 0.7960785f),
        ChipColor.Pink => new(0.9058824f, 0.1215686f, 0.5019608f),
        ChipColor.Lemon => new(0.9490197f, 0.8666667f, 0.3882353f),
        ChipColor.DarkBlue => new(0.28f, 0.46f, 1),
        ChipColor.DarkGreen => new(0, 0.69f, 0.09f),
        ChipColor.Fish or ChipColor.Candy => new(0.8f, 0.6f, 0.6f),
        _ => throw new ArgumentOutOfRangeException(nameof(c), c, null),
    };

    /// <summary>The light of bright effects in that colour.</summary>
    public static Color GetChipColorBright(ChipColor c) => c switch
    {
        ChipColor.None or ChipColor.Random => new(0.5f, 0.5f, 0.5f),
        ChipColor.Red => new(0.8602941f, 0.3226f, 0.3226f),
        ChipColor.Green => new(0.4642644f, 0.8823529f, 0.4087371f),
        ChipColor.Blue => new(0.1911765f, 0.8995944f, 1),
        ChipColor.Yellow => new(1, 0.6223124f, 0.2794118f),
        ChipColor.Purple => new(0.6062284f, 0.2759516f, 0.8529412f),
        ChipColor.Pink => new(0.9759f, 0.5294118f, 1),
        ChipColor.Lemon => new(0.89f, 0.99f, 0.4235294f),
        ChipColor.DarkBlue => new(0.19f, 0.4310345f, 1),
        ChipColor.DarkGreen => new(0.14f, 0.8f, 0.05f),
        ChipColor.Fish or ChipColor.Candy => new(0.95f, 0.95f, 0.99f),
        _ => throw new ArgumentOutOfRangeException(nameof(c), c, null),
    };

    // Names of templates, skins and pools are made of these; the common ones allocate nothing.
    public static string ChipColorToName(ChipColor color) => Name(color, (int)color);
    public static string DescribeChipColor(ChipColor color) => ChipColorToName(color);
    public static string ChipTypeToName(ChipType type) => Name(type, (int)type);
    public static string BlockTypeToName(BlockType type) => Name(type, (int)type);

    /// <summary>The colour with that name, whatever its case, or that number; anything else throws.</summary>
    public static ChipColor ParseChipColor(string name) => Enum.Parse<ChipColor>(name, ignoreCase: true);

    /// <summary>
    /// The type with that name, whatever its case, or that number; None for an empty name. Anything else throws.
    /// </summary>
    public static ChipType ChipNameToType(string name) =>
        name.Length == 0 ? ChipType.None : Enum.Parse<ChipType>(name, ignoreCase: true);

    public static FashionClothesType ToFashionClothesType(ClothesType type) => type switch
    {
        ClothesType.Hat => FashionClothesType.Hat,
        ClothesType.Shirt => FashionClothesType.Sweater,
        ClothesType.Scarf => FashionClothesType.Scarf,
        ClothesType.Accessories => FashionClothesType.Accessory,
        _ => FashionClothesType.None,
    };

    public static CharacterSlotType ToCharacterSlotType(ClothesType type) => type switch
    {
        ClothesType.Hat => CharacterSlotType.Head,
        ClothesType.Shirt => CharacterSlotType.Chest,
        ClothesType.Scarf => CharacterSlotType.Neck,
        ClothesType.Accessories => CharacterSlotType.Accessory,
        ClothesType.Wings => CharacterSlotType.Wings,
        _ => CharacterSlotType.None,
    };

    public static ClothesType ToClothesType(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => ClothesType.Hat,
        CharacterSlotType.Neck => ClothesType.Scarf,
        CharacterSlotType.Chest => ClothesType.Shirt,
        CharacterSlotType.Accessory => ClothesType.Accessories,
        CharacterSlotType.Wings => ClothesType.Wings,
        _ => ClothesType.NotClothes,
    };

    public static ClothColor ToClothColor(ChipColor color) => color switch
    {
        ChipColor.Red => ClothColor.Red,
        ChipColor.Green => ClothColor.Green,
        ChipColor.Blue => ClothColor.Blue,
        ChipColor.Yellow => ClothColor.Yellow,
        ChipColor.Purple => ClothColor.Purple,
        ChipColor.Pink => ClothColor.Pink,
        ChipColor.Lemon => ClothColor.PaleYellow,
        ChipColor.DarkBlue => ClothColor.DarkBlue,
        ChipColor.DarkGreen => ClothColor.DarkGreen,
        _ => ClothColor.None,
    };

    /// <summary>The yarn of a single cloth colour; None for all that no chip has.</summary>
    public static ChipColor ToChipColor(ClothColor color)
    {
        foreach (var chip in chipColors)
            if (ToClothColor(chip) == color) return chip;
        return ChipColor.None;
    }

    static string Name<T>(T value, int number) where T : struct, Enum =>
        Enum.GetName(value) ?? number.ToString(CultureInfo.InvariantCulture);
}
