namespace Purlpaws;

public sealed partial class LevelProfile
{
    List<ChipColor>? _targetColors;

    /// <summary>The colours that the level wants; worked out once.</summary>
    public List<ChipColor> targetColors =>
        _targetColors is { Count: > 0 } ? _targetColors : _targetColors = GetTargetColors();

    public bool TargetIsColor() => target == FieldTarget.Color;

    public List<ColorCount> GetTargetColorCounts() => targetEachColorCount.FindAll(static wanted => wanted.count > 0);

    public List<ChipColor> GetTargetColors() => GetTargetColorCounts().ConvertAll(static wanted => wanted.color);

    public bool IsTargetColor(ChipColor color) => TargetIsColor() && targetColors.Contains(color);

    /// <summary>How many chips of that colour the level wants.</summary>
    public int GetTargetCount(ChipColor color) => targetEachColorCount.Find(wanted => wanted.color == color).count;

    /// <summary>Fish if the level has any, else None.</summary>
    public ChipColor GetCurrentFoodColor()
    {
        int wanted = TargetIsColor() ? GetTargetCount(ChipColor.Fish) : 0;
        bool swims = wanted != 0
            ? wanted > 0
            : GenConfigContainsColor(initialGenConfigs, ChipColor.Fish)
                || GenConfigContainsColor(onUpdateGenConfigs, ChipColor.Fish);
        return swims ? ChipColor.Fish : ChipColor.None;
    }
}
