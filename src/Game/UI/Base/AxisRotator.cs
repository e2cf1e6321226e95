namespace Purlpaws;

/// <summary>Spins its object.</summary>
public sealed class AxisRotator : Component
{
    /// <summary>Degrees a second.</summary>
    public float rotationSpeed { get; init; } = 360;

    public bool startWithRandomAngle { get; init; } = true;

    protected override void OnStart()
    {
        if (startWithRandomAngle) Node.LocalRotation = RandomSource.Shared.Range(0f, 360f);
    }

    protected override void OnFrame() => Node.LocalRotation += rotationSpeed * Time.Delta;
}
