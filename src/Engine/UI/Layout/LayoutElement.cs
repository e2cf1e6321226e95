/*
 * Replaces, value by value, what UILayout has measured for the same object. UILayout calls
 * Override after the group and the content have been measured, and only while this component is
 * enabled; the result is what a SizeFitter and the group above then work with. A changed value
 * asks for a new layout once the component is attached.
 */
namespace Purlpaws.Engine;

/// <summary>Overrides what layout groups know of an element; null leaves a value as measured.</summary>
public sealed class LayoutElement : Component
{
    bool ignored;
    float? minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight;

    /// <summary>Whether the layout leaves the element where it is.</summary>
    public bool Ignored { get => ignored; set => Set(ref ignored, value); }

    public float? MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float? MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float? PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float? PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float? FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float? FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    /// <summary>
    /// A set value wins even if it is smaller than the measured one, and zero counts as set: (10,
    /// 50, 0) with a PreferredWidth of 30 becomes (10, 30, 0).
    /// </summary>
    internal LayoutSize Override(LayoutSize measured, Axis axis) => axis == Axis.Across
        ? new(minWidth ?? measured.Min, preferredWidth ?? measured.Preferred, flexibleWidth ?? measured.Flexible)
        : new(minHeight ?? measured.Min, preferredHeight ?? measured.Preferred, flexibleHeight ?? measured.Flexible);

    protected override void OnEnable() => Node.Rect?.RequestLayout();
    protected override void OnDisable() => Node.Rect?.RequestLayout();

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsAttached) Node.Rect?.RequestLayout();
    }
}
