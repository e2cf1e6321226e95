namespace Purlpaws;

/// <summary>The click of the button beside it.</summary>
public sealed class ButtonClickSound : Component
{
    /// <summary>Another sound than the usual one.</summary>
    public string? sfx { get; set; }

    public void Click() => AudioAssistant.Shot(sfx ?? "UIButton");

    protected override void OnCreate()
    {
        // It outlives a change of what the button does.
        Node.Get<Button>()?.Clicking += Click;
    }
}
