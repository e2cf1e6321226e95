namespace Purlpaws.Engine;

/// <summary>Where a bone stands before any clip moves it; an angle in degrees.</summary>
/// <param name="Late">By how many seconds it follows the bone above it; see <see cref="LateBone"/>.</param>
sealed record BoneSetup(string Name, int Parent, Vector2 At, float Turn, Vector2 Scale, float Late = 0);

/// <summary>
/// A bone of one skeleton. It follows the clips, or is driven by code: then its place, turn and scale relative to the
/// bone above it stay as they are set.
/// </summary>
public sealed class SkeletonBone
{
    readonly Skeleton skeleton;
    readonly BoneSetup setup;
    readonly SkeletonBone? parent;
    readonly LateBone? late;
    Vector2 at;
    float turn;
    Vector2 scale;
    Matrix3x2 toFigure;
    bool isDriven;

    internal SkeletonBone(Skeleton skeleton, BoneSetup setup, SkeletonBone? parent)
    {
        this.skeleton = skeleton;
        this.setup = setup;
        this.parent = parent;
        if (setup.Late > 0) late = new LateBone(setup.Late);
        ToSetup();
    }

    public string Name => setup.Name;

    /// <summary>Driven by code instead of the clips. It begins from where the bone stands at the moment.</summary>
    public bool IsDriven
    {
        get => isDriven;
        set
        {
            skeleton.UpdatePose();
            isDriven = value;
            skeleton.PoseChanged();
        }
    }

    public Vector2 At { get => Read(ref at); set => Write(ref at, value); }
    public float Turn { get => Read(ref turn); set => Write(ref turn, value); }
    public Vector2 Scale { get => Read(ref scale); set => Write(ref scale, value); }

    /// <summary>Turns positions in the bone's space into those in the space of the skeleton's object.</summary>
    public Matrix3x2 ToFigure => Read(ref toFigure);

    /// <summary>The bone's place in the world.</summary>
    public Vector2 Position => skeleton.Node.FromLocal(ToFigure.Translation);

    internal void ToSetup()
    {
        if (isDriven) return;
        at = setup.At;
        turn = setup.Turn;
        scale = setup.Scale;
    }

    internal void Apply(Channel channel, Vector4 value)
    {
        if (isDriven) return;
        if (channel == Channel.Turn) turn = setup.Turn + value.X;
        else if (channel == Channel.Move) at = setup.At + new Vector2(value.X, value.Y);
        else scale = setup.Scale * new Vector2(value.X, value.Y);
    }

    internal bool IsLate => late != null;

    /// <summary>The late bone has caught up with the one above it.</summary>
    internal bool IsAtRest => late!.IsAtRest;

    /// <summary>Works out where the bone is. Its parent has to be placed before.</summary>
    /// <param name="seconds">Since it was last placed.</param>
    internal void Place(float seconds)
    {
        toFigure = Placement.Of(at, turn, scale);
        if (parent != null) toFigure *= parent.toFigure;
        late?.Follow(ref toFigure, seconds);
    }

    T Read<T>(ref T field)
    {
        skeleton.UpdatePose();
        return field;
    }

    void Write<T>(ref T field, T value)
    {
        skeleton.UpdatePose();
        field = value;
        skeleton.PoseChanged();
    }
}

static class Placement
{
    public static Matrix3x2 Of(Vector2 at, float turn, Vector2 scale)
    {
        var matrix = Matrix3x2.CreateScale(scale);
        if (turn != 0) matrix *= Matrix3x2.CreateRotation(turn * (MathF.PI / 180));
        matrix.Translation = at;
        return matrix;
    }
}
