namespace Purlpaws;

/// <summary>Stands where another object stands and turns with it.
/// For a figure's bones there is <see cref="BoneFollower"/>.</summary>
public sealed class FollowBone : Component
{
    bool followScale;

    public required Node ConstraintTransform { get; set; }

    /// <summary>Whether the object grows with the other one; if not, its scale becomes 1.</summary>
    public void SetFollowScale(bool value)
    {
        followScale = value;
        if (!value) Node.LocalScale = Vector2.One;
    }

    protected override void OnFrame()
    {
        (Node.Position, Node.Rotation) = (ConstraintTransform.Position, ConstraintTransform.Rotation);
        if (followScale) Node.LocalScale = ConstraintTransform.LocalScale;
    }
}

/// <summary>Keeps its object's place in the world, wherever the parent goes.</summary>
public sealed class UpdatePosition : Component
{
    public Vector2 defaultPosition { get; set; }

    protected override void OnCreate() => OnFrame();
    protected override void OnFrame() => Node.Position = defaultPosition;
}

/// <summary>Keeps its object's angle in the world, however the parent turns.</summary>
public sealed class UpdateRotation : Component
{
    public float value { get; set; }

    protected override void OnFrame() => Node.Rotation = value;
}
