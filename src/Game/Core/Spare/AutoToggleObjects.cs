namespace Purlpaws;

/// <summary>Shows another object whenever its own is hidden.</summary>
public sealed class AutoToggleObjects : Component
{
    public required Node _targetObject { get; init; }

    protected override void OnEnable() => Toggle();
    protected override void OnDisable() => Toggle();

    void Toggle() => _targetObject.Active = !Node.Active;
}
