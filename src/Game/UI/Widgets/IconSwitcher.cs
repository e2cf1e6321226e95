namespace Purlpaws;

/// <summary>An icon with two pictures, for on and off.</summary>
public sealed class IconSwitcher : Component
{
    public required Image _iconTarget { get; init; }
    public required Sprite _onIcon { get; init; }
    public required Sprite _offIcon { get; init; }

    public void Switch(bool isOn) => _iconTarget.Sprite = isOn ? _onIcon : _offIcon;
}
