namespace Purlpaws;

/// <summary>The colour of each yarn: on garments, coils, threads and buttons.</summary>
public sealed class ColorViewSettings : ScriptableSettings<ColorViewSettings>
{
    public readonly record struct ColorEntry(ChipColor ChipColor, Color Color);

    List<ColorEntry> _colorMap = [];

    /// <summary>White for a colour that no yarn has.</summary>
    public static Color GetColor(ChipColor chipColor) => TryGetColor(chipColor, out var color) ? color : Color.White;

    public static bool TryGetColor(ChipColor chipColor, out Color color)
    {
        var entries = GetInstance()._colorMap;
        int found = entries.FindIndex(entry => entry.ChipColor == chipColor);
        color = found < 0 ? Color.White : entries[found].Color;
        return found >= 0;
    }
}
