namespace Purlpaws;

/// <summary>Shows one thing while the toggle beside it is on, and another while it is off.</summary>
public sealed class SwitchButton : Component
{
    public required Node _onMarker { get; init; }
    public required Node _offMarker { get; init; }

    protected override void OnStart()
    {
        if (Node.Get<Toggle>() is not { } toggle) return;
        OnValueChanged(toggle.IsOn);
        toggle.Changed += OnValueChanged;
    }

    void OnValueChanged(bool isOn)
    {
        _onMarker.Active = isOn;
        _offMarker.Active = !isOn;
    }
}
