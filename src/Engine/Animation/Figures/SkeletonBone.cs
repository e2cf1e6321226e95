namespace Purlpaws.Engine;

/// <summary>Where a bone stands before any clip moves it; an angle in degrees.</summary>
/// <param name="Late">By how many seconds it follows the bone above it; see <see cref="LateBone"/>.</param>
/// <param name="IsUpright">It is carried along when the bone above it leans, but doesn't lean with it.</param>
sealed record BoneSetup(string Name, int Parent, Vector2 At, float Turn, Vector2 Scale, float Late = 0,
    bool IsUpright = false);

/// <summary>A bone as seen from the one above it.</summary>
readonly record struct Stance(Vector2 At, float Turn, float Lean, Vector2 Scale)
{
    public static Stance operator -(Stance a, Stance b) =>
        new(a.At - b.At, a.Turn - b.Turn, a.Lean - b.Lean, a.Scale - b.Scale);

    public static Stance operator +(Stance a, Stance b) =>
        new(a.At + b.At, a.Turn + b.Turn, a.Lean + b.Lean, a.Scale + b.Scale);

    public static Stance operator *(Stance a, float share) =>
        new(a.At * share, a.Turn * share, a.Lean * share, a.Scale * share);
}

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
    float turn, lean;
    Vector2 scale;
    Stance shown, passing;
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
        lean = 0;
        scale = setup.Scale;
    }

    internal void Apply(Channel channel, Vector4 value)
    {
        if (isDriven) return;
        if (channel == Channel.Turn) turn = setup.Turn + value.X;
        else if (channel == Channel.Lean) lean = value.X;
        else if (channel == Channel.Move) at = setup.At + new Vector2(value.X, value.Y);
        else scale = setup.Scale * new Vector2(value.X, value.Y);
    }

    internal bool IsLate => late != null;

    /// <summary>The late bone has caught up with the one above it.</summary>
    internal bool IsAtRest => late!.IsAtRest;

    Stance Wanted => new(at, turn, lean, scale);

    /// <summary>A new clip has taken over: the bone passes to it from where it was last seen.</summary>
    internal void Pass()
    {
        passing = shown - Wanted;
        // With the root's size, figures appear and vanish: one that begins small must not flash up in full.
        if (parent == null) passing = passing with { Scale = default };
    }

    /// <summary>Works out where the bone is. Its parent has to be placed before.</summary>
    /// <param name="seconds">Since it was last placed.</param>
    /// <param name="past">How much of the pose before the new clip is still seen, from 1 to 0.</param>
    internal void Place(float seconds, float past)
    {
        shown = past > 0 ? Wanted + passing * past : Wanted;
        toFigure = Placement.Of(shown);
        if (parent != null)
        {
            var place = Vector2.Transform(shown.At, parent.toFigure);
            toFigure *= setup.IsUpright ? Placement.Upright(parent.toFigure) : parent.toFigure;
            toFigure.Translation = place;
        }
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
    public static Matrix3x2 Of(Stance stance)
    {
        if (stance.Lean == 0) return Of(stance.At, stance.Turn, stance.Scale);
        // Like a turn, it goes to the left, but the foot stays on the ground.
        var leaning = Matrix3x2.Identity with { M21 = -MathF.Tan(stance.Lean * (MathF.PI / 180)) };
        return Matrix3x2.CreateScale(stance.Scale) * leaning * Of(stance.At, stance.Turn, Vector2.One);
    }

    /// <summary>The same without its lean.</summary>
    public static Matrix3x2 Upright(Matrix3x2 place)
    {
        var (across, up) = (new Vector2(place.M11, place.M12), new Vector2(place.M21, place.M22));
        if (across == Vector2.Zero) return place;
        up -= across * (Vector2.Dot(across, up) / across.LengthSquared());
        return place with { M21 = up.X, M22 = up.Y };
    }

    public static Matrix3x2 Of(Vector2 at, float turn, Vector2 scale)
    {
        var matrix = Matrix3x2.CreateScale(scale);
        if (turn != 0) matrix *= Matrix3x2.CreateRotation(turn * (MathF.PI / 180));
        matrix.Translation = at;
        return matrix;
    }
}
