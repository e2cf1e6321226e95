namespace Purlpaws;

/// <summary>The click of the button beside it.</summary>
public sealed class ButtonClickSound : Component
{
    /// <summary>The sound of the button; null for the usual one.</summary>
    public string? sfx { get; set; }

    public void Click() => AudioAssistant.Shot(sfx ?? "UIButton");

    protected override void OnCreate()
    {
        // This event keeps its listener when the button's action is replaced.
        Node.Get<Button>()?.Clicking += Click;
    }
}
