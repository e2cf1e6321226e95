namespace Purlpaws;

/// <summary>How the tags and colours of clothes are shown on their labels.</summary>
public sealed class ClothTagSettings : ScriptableSettings<ClothTagSettings>
{
    public sealed record LongTagTextEntry(long tag, LocalizedString txt);
    public sealed record ClothColorEntry(ClothColor colorType, Color color);

    List<LongTagTextEntry> longTexts = [];
    List<ClothColorEntry> customColors = [];

    /// <summary>The text for exactly that set of tags, in the player's language; empty if there is none.</summary>
    public static string GetTagKey(long tag) =>
        GetInstance().longTexts.Find(entry => entry.tag == tag)?.txt.value ?? "";

    public static ChipColor ClothColorToChipColor(ClothColor color) => Types.ToChipColor(color);

    /// <summary>The colour of the first entry that has one of these cloth colours; black if none has.</summary>
    public static Color GetCustomColor(ClothColor color) =>
        GetInstance().customColors.Find(entry => (entry.colorType & color) != 0)?.color ?? Color.Black;
}

/// <summary>One swatch in the row of a garment's colours.</summary>
public sealed class ColorTagUI : Component
{
    public required Image colorImg { get; init; }

    public void SetColor(Color color) => colorImg.Color = color;
    public void SetMaterial(Material? material) => colorImg.Material = material;
}
