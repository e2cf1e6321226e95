namespace Purlpaws;

/// <summary>
/// A row or column that spreads its items over all its room; across, only those that may grow are aligned.
/// </summary>
public sealed class CustomHorizontalOrVerticalLayoutGroup : LineLayout
{
    protected override float SpreadBetween(float spare) => Items.Count > 1 ? spare / (Items.Count - 1) : 0;

    protected override float StartBeside(float size, Axis axis) =>
        Measure(axis).Flexible > 0 ? base.StartBeside(size, axis) : Padding.StartOn(axis);
}
