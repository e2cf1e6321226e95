namespace Purlpaws.Engine;

/// <summary>Keeps its object on a bone of a skeleton, so that a prize rides
/// in an opening box and fades with it.</summary>
public sealed class BoneFollower : Component, IStepped
{
    static readonly StepList<BoneFollower> all = new();

    public required Skeleton Skeleton { get; set; }
    public required string Bone { get; set; }

    public bool FollowsRotation { get; set; } = true;
    public bool FollowsScale { get; set; } = true;

    /// <summary>The object's scale where the bone's is 1.</summary>
    public float ScaleFactor { get; set; } = 1;

    /// <summary>The slot whose alpha goes to all that is drawn at
    /// <see cref="Fades"/> and below; null for none.</summary>
    public string? AlphaSlot { get; set; }

    /// <summary>The object that fades together with the slot; by default this one.</summary>
    public Node? Fades { get; set; }

    /// <summary>Takes the bone's place at once. This also happens each frame, after the skeletons have moved.</summary>
    public void Follow()
    {
        if (!Skeleton.IsAlive() || Skeleton.Bone(Bone) is not { } bone) return;
        var toFigure = bone.ToFigure;
        Node.Position = Skeleton.Node.FromLocal(toFigure.Translation);
        if (FollowsRotation)
            Node.Rotation = Skeleton.Node.Rotation + MathF.Atan2(toFigure.M12, toFigure.M11) * (180 / MathF.PI);
        if (FollowsScale)
            Node.LocalScale = ScaleFactor
                * new Vector2(Length(toFigure.M11, toFigure.M12), Length(toFigure.M21, toFigure.M22));
        if (AlphaSlot != null && Skeleton.Slot(AlphaSlot) is { } slot) Fade(slot.Alpha);
    }

    internal static void StepAll() => all.Step();
    internal static void ForgetAll() => all.Clear();

    bool IStepped.Step()
    {
        if (!IsActive) return false;
        Follow();
        return true;
    }

    protected override void OnEnable() => all.Add(this);

    void Fade(float alpha)
    {
        var faded = Scratch<Drawable>.Take();
        (Fades ?? Node).CollectBelow(faded);
        foreach (var drawable in faded) drawable.Alpha = alpha;
        Scratch<Drawable>.Return(faded);
    }

    static float Length(float x, float y) => MathF.Sqrt(x * x + y * y);
}
