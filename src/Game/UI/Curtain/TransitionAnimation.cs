namespace Purlpaws;

/// <summary>Moves panels from one marker to another and back, also while the game stands still.</summary>
public sealed class TransitionAnimation : Component
{
    bool _isAnimated;

    /// <summary>Things in the world; a wide screen has markers of its own for them.</summary>
    public Node[] targets { get; init; } = [];

    public Node? startPos { get; init; }
    public Node? endPos { get; init; }
    public Node? startPosWide { get; init; }
    public Node? endPosWide { get; init; }

    public UIRect[] targetsUI { get; init; } = [];
    public UIRect? startPosUI { get; init; }
    public UIRect? endPosUI { get; init; }

    // "Start" is the way forward, "End" the way back.
    public Ease easyTypeStart { get; init; } = Ease.OutQuad;
    public Ease easyTypeEnd { get; init; } = Theme.Motion.Go;
    public float durationStart { get; init; } = Theme.Motion.Slow;
    public float durationEnd { get; init; } = Theme.Motion.Normal;

    public event Action? OnPlayForwardStartEvent, OnPlayForwardEndEvent;
    public event Action? OnPlayBackwardStartEvent, OnPlatBackwardEndEvent;

    /// <summary>Moves the targets to their end. Does nothing while they move.</summary>
    public void PlayForward() =>
        Play(forward: true, OnPlayForwardStartEvent, null, () => OnPlayForwardEndEvent.SafeInvoke());

    /// <summary>Moves the targets back. Does nothing while they move, and then never calls back.</summary>
    public void PlayBackward(Action? callback = null) =>
        Play(forward: false, OnPlayBackwardStartEvent, callback, () => OnPlatBackwardEndEvent.SafeInvoke());

    public void ResetTargetsPositionsToStart()
    {
        foreach (var (target, marker) in Ways(forward: false)) target.Position = marker.Position;
    }

    /// <summary>Stops the targets where they are, without raising events.</summary>
    public void Stop()
    {
        Tweens.Kill(this);
        _isAnimated = false;
    }

    void Play(bool forward, Action? started, Action? callback, Action ended)
    {
        if (_isAnimated) return;
        Tween? first = null;
        foreach (var (target, marker) in Ways(forward))
        {
            var move = target.MoveOnto(marker, forward ? durationStart : durationEnd)
                .WithEase(forward ? easyTypeStart : easyTypeEnd).On(Clock.Unscaled).Id(this);
            first ??= move;
        }
        if (first == null) return;

        first.Completed(() =>
        {
            callback.SafeInvoke();
            _isAnimated = false;
            ended();
        });
        _isAnimated = true;
        started.SafeInvoke();
    }

    IEnumerable<(Node Target, Node Marker)> Ways(bool forward)
    {
        if (startPos != null && endPos != null)
        {
            var (usual, wide) = forward ? (endPos, endPosWide) : (startPos, startPosWide);
            foreach (var target in targets) yield return (target, AspectHelper.IsWideScreen ? wide ?? usual : usual);
        }
        if (startPosUI == null || endPosUI == null) yield break;
        foreach (var target in targetsUI) yield return (target.Node, (forward ? endPosUI : startPosUI).Node);
    }
}
