namespace Purlpaws.Engine;

/// <summary>How controls show that they are pressed or can't be used. A game
/// may set its own for all, or for one.</summary>
public class ControlLook
{
    public static ControlLook Theme { get; set; } = new();

    /// <summary>Shows nothing, for areas that can be tapped without being seen.</summary>
    public static readonly ControlLook None = new() { PressedSize = 1, DisabledTint = Color.White };

    /// <summary>How large a control gets while the pointer rests on it.</summary>
    public float HoveredSize { get; init; } = 1;

    /// <summary>How small a control gets under the finger, as a share of its size.</summary>
    public float PressedSize { get; init; } = 0.92f;

    /// <summary>Multiplied with the colour of the face.</summary>
    public Color PressedTint { get; init; } = Color.White;
    public Color DisabledTint { get; init; } = new(0.78f, 0.78f, 0.78f, 0.7f);

    public virtual void Show(Control control, ControlState state, bool instantly)
    {
        control.SpringTo(state switch
        {
            ControlState.Pressed => PressedSize,
            ControlState.Normal when control.IsHovered => HoveredSize,
            _ => 1,
        }, instantly);
        if ((control.Face ?? control.Node.Get<Image>()) is not { } face) return;
        face.StateTint = state switch
        {
            ControlState.Pressed => PressedTint,
            ControlState.Disabled => DisabledTint,
            _ => Color.White,
        };
    }
}
