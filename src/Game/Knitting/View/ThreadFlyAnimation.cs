namespace Purlpaws;

/// <summary>A thread that flies from its spool into the garment.</summary>
public sealed class ThreadFlyAnimation : Component
{
    public enum Side { Left = 0, Center = 1, Right = 2 }

    /// <summary>How far the figure's clips fly.</summary>
    const float Flight = 840;

    static readonly string[] _animations = ["threads_fly_left", "threads_fly_center", "threads_fly_right"];

    string _animationName = ClipOf(Side.Center);

    public event Action<TrackEntry>? onComplete;

    public required Skeleton _target { get; init; }

    public static string ClipOf(Side side) => _animations[(int)side];

    /// <summary>A figure of a thread. Its origin is on its spool, and it flies upwards.</summary>
    public static Skeleton NewFigure() => new() { Data = SkeletonData.Get("knitting/thread") };

    public void Setup(Color color, Side side) => (_target.Color, _animationName) = (color, ClipOf(side));

    /// <summary>Lets the thread fly from one place of the world to another.</summary>
    public void Aim(Vector2 from, Vector2 to)
    {
        var way = to - from;
        (Node.Position, Node.Rotation) = (from, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90);
        Node.LocalScale = new Vector2(1, way.Length() / Flight);
    }

    public void Play()
    {
        _target.ToSetupPose();
        _target.Play(_animationName)?.Completed += entry => onComplete.SafeInvoke(entry);
    }

    public void Stop()
    {
        _target.Clear();
        _target.ToSetupPose();
    }

    protected override void OnDestroy() => onComplete = null;
}
