namespace Purlpaws;

/// <summary>Paints something in one of the colours that all screens share.</summary>
public sealed class GraphicColorAssigner : Component
{
    public Drawable? _target { get; init; }
    public UiColorType _colorType { get; init; }

    /// <summary>Whether the colour gets the transparency that all backdrops have.</summary>
    public bool _setDefaultAlpha { get; init; }

    /// <summary>The material's value that takes the colour; without one, the picture itself is coloured.</summary>
    public string? _materialProperty { get; init; }

    public void AssignColor() => AssignColor(HelpersUI.GetConfigColor(_colorType), _setDefaultAlpha);

    public void AssignColor(Color color, bool setAlpha)
    {
        if (_target == null) return;
        if (setAlpha) color = color.WithAlpha(UIConfig.BgDefaultAlpha);
        if (_materialProperty == null) _target.Color = color;
        else _target.Material?.Set(_materialProperty, color);
    }

    protected override void OnStart() => AssignColor();
}
