namespace Purlpaws;

/// <summary>A thread that flies from the wheel into the garment.</summary>
public sealed class ThreadFlyAnimation : Component
{
    public enum Side { Left = 0, Center = 1, Right = 2 }

    static readonly string[] _animations = ["threads_fly_left", "threads_fly_center", "threads_fly_right"];

    string _animationName = ClipOf(Side.Center);

    public event Action<TrackEntry>? onComplete;

    public required Skeleton _target { get; init; }

    public static string ClipOf(Side side) => _animations[(int)side];

    /// <summary>A figure of a thread. Its origin is on the wheel, and it flies upwards.</summary>
    public static Skeleton NewFigure() => new() { Data = SkeletonData.Get("knitting/thread") };

    public void Setup(Color color, Side side) => (_target.Color, _animationName) = (color, ClipOf(side));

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
