/*
 * Answers which chip colours the level wants and how many of each, all from targetEachColorCount.
 * Colours with a positive count go into a cached list, which IsTargetColor consults only when the
 * goal is colour. The static methods read and write one colour's count in a given list.
 */
namespace Purlpaws;

public sealed partial class LevelProfile
{
    /// <summary>
    /// Null or empty means not worked out yet, so a level without wanted colours computes its list
    /// again at each read.
    /// </summary>
    List<ChipColor>? _targetColors;

    /// <summary>The colours that the level wants; worked out once.</summary>
    public List<ChipColor> targetColors =>
        _targetColors is { Count: > 0 } ? _targetColors : _targetColors = GetTargetColors();

    public bool TargetIsColor() => target == FieldTarget.Color;

    public List<ColorCount> GetTargetColorCounts() => targetEachColorCount.FindAll(static wanted => wanted.count > 0);

    public List<ChipColor> GetTargetColors() => GetTargetColorCounts().ConvertAll(static wanted => wanted.color);

    public bool IsTargetColor(ChipColor color) => TargetIsColor() && targetColors.Contains(color);

    /// <summary>How many chips of that colour the level wants.</summary>
    public int GetTargetCount(ChipColor color) => GetColorTargetCount(targetEachColorCount, color);

    public void SetTargetCount(ChipColor color, int count) => SetColorTargetCount(targetEachColorCount, color, count);

    public static int GetColorTargetCount(List<ColorCount> counts, ChipColor color)
    {
        foreach (var wanted in counts)
            if (wanted.color == color) return wanted.count;
        return 0;
    }

    public static void SetColorTargetCount(List<ColorCount> counts, ChipColor color, int count)
    {
        // The first entry of the colour is replaced, the same one that GetColorTargetCount reads;
        // a count of 0 stays listed.
        int place = counts.FindIndex(wanted => wanted.color == color);
        if (place < 0) counts.Add(new ColorCount(color, count));
        else counts[place] = new ColorCount(color, count);
    }

    /// <summary>Fish if the level wants it or has it among its colours, else None.</summary>
    public ChipColor GetCurrentFoodColor()
    {
        // A negative count gives None whatever the generators make; only 0, which also stands for
        // any other goal, lets the chip weights decide.
        int wanted = TargetIsColor() ? GetTargetCount(ChipColor.Fish) : 0;
        bool swims = wanted != 0
            ? wanted > 0
            : GenConfigContainsColor(initialGenConfigs, ChipColor.Fish)
                || GenConfigContainsColor(onUpdateGenConfigs, ChipColor.Fish);
        return swims ? ChipColor.Fish : ChipColor.None;
    }
}
