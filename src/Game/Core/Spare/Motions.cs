namespace Purlpaws;

// Movements that templates can give to their objects. Each starts with its object.

public sealed class MoveAnim : Component
{
    public Vector2 targetPosition { get; init; }
    public float duration { get; init; }

    /// <summary>The target is a place under the parent, not in the world.</summary>
    public bool local { get; init; }

    public Tween Move() => local ? Node.MoveLocalTo(targetPosition, duration) : Node.MoveTo(targetPosition, duration);

    protected override void OnStart() => Move();
}

/// <summary>Moves to where another object stands.</summary>
public sealed class AnimatorCat : Component
{
    public required Node endPoint { get; init; }
    public float animTime { get; init; }
    public Ease easeType { get; init; }

    public Tween AnimateTo(Vector2 place, float time, Ease ease) => Node.MoveTo(place, time).WithEase(ease);

    protected override void OnStart() => AnimateTo(endPoint.Position, animTime, easeType);
}

/// <summary>Turns by an angle.</summary>
public sealed class RotateAnim : Component
{
    public float targetAngle { get; init; }
    public float duration { get; init; }

    /// <summary>If set, the angle is chosen at random from this range.</summary>
    public Spread? randomize { get; init; }

    protected override void OnStart() =>
        Node.TurnBy(randomize is { } range ? RandomSource.Shared.Range(range.Min, range.Max) : targetAngle, duration);
}

/// <summary>Moves to a place under its parent and turns on the way.</summary>
public sealed class MoveRotate : Component
{
    public Vector2 targetPosition { get; init; }
    public float targetAngle { get; init; }
    public float duration { get; init; }

    protected override void OnStart()
    {
        Node.MoveLocalTo(targetPosition, duration);
        Node.TurnBy(targetAngle, duration);
    }
}

/// <summary>Turns for ever, also while the game stands still.</summary>
public sealed class RotateUnlim : Component
{
    /// <summary>The speed of the turn, in degrees a second.</summary>
    public float targetAngle { get; init; }

    protected override void OnFrame() => Node.LocalRotation += targetAngle * Time.UnscaledDelta;
}
