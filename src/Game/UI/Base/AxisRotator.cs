namespace Purlpaws;

/// <summary>Spins its object.</summary>
public sealed class AxisRotator : Component
{
    public enum Space { World = 0, Self = 1 }

    /// <summary>Which angle it turns: the one in the world, or the one under its parent.</summary>
    public Space space { get; init; } = Space.Self;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed { get; init; } = 360;

    public bool startWithRandomAngle { get; init; } = true;

    protected override void OnStart()
    {
        if (startWithRandomAngle) Node.LocalRotation = RandomSource.Shared.Range(0f, 360f);
    }

    protected override void OnFrame()
    {
        if (space == Space.World) Node.Rotation += rotationSpeed * Time.Delta;
        else Node.LocalRotation += rotationSpeed * Time.Delta;
    }
}
