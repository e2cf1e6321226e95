namespace Purlpaws.Engine;

/// <summary>Gives its rectangle the size that the content likes best. Switched off, the last size stays.</summary>
public sealed class SizeFitter : Component
{
    bool width = true, height = true;

    public bool Width { get => width; set => Set(ref width, value); }
    public bool Height { get => height; set => Set(ref height, value); }

    internal bool Fits(Axis axis) => Enabled && (axis == Axis.Across ? width : height);

    protected override void OnEnable() => Node.Rect?.RequestLayout();

    void Set(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        if (IsAttached) Node.Rect?.RequestLayout();
    }
}
