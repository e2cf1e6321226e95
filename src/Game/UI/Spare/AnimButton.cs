namespace Purlpaws;

/// <summary>A button whose picture gives way under the finger, and turns grey when there is nothing to press.</summary>
public sealed class AnimButton : Button
{
    static readonly Material _gsMat = new("grey");

    Vector2 _defaultLocalPosition;

    /// <summary>The picture on the button.</summary>
    public Image? targetImage { get; init; }

    public Color pressedColor { get; init; } = new(0.784f, 0.784f, 0.784f);
    public Color normalColor { get; init; } = Color.White;
    public Vector2 pressedOffset { get; init; } = new(0, -5);
    public bool applyGrayScale { get; init; } = true;

    /// <summary>Whether the button itself turns grey too, not only its picture.</summary>
    public bool applyGSForButtonTarget { get; init; } = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (targetImage != null) _defaultLocalPosition = targetImage.Node.LocalPosition;
    }

    protected override void ShowState(ControlState state, bool instantly)
    {
        base.ShowState(state, instantly);
        bool isPressed = state == ControlState.Pressed;
        var material = applyGrayScale && state == ControlState.Disabled ? _gsMat : null;
        if (applyGSForButtonTarget && (Face ?? Node.Get<Image>()) is { } face) face.Material = material;
        if (targetImage == null) return;
        targetImage.Material = material;
        targetImage.Color = isPressed ? pressedColor : normalColor;
        targetImage.Node.LocalPosition = _defaultLocalPosition + (isPressed ? pressedOffset : default);
    }
}
