/*
 * Slides a target node to one of two points while a skeleton plays the matching clip, and raises
 * an event when the slide ends. Both directions go through one shared method and one stored tween,
 * so opening also blocks closing until it is done.
 */
namespace Purlpaws;

/// <summary>Opens and closes a curtain; a call while it moves is ignored.</summary>
public sealed class CurtainTransitionAnimation : Component
{
    Tween? move;

    /// <summary>
    /// Before the first move the tween is null, which counts as not moving.
    /// </summary>
    bool _isAnimated => move is { IsDone: false };

    public required Node startPoint { get; init; }
    public required Node endPoint { get; init; }
    public required Node target { get; init; }
    public UIRect? startPointUi { get; init; }
    public UIRect? endPointUi { get; init; }
    public UIRect? targetUi { get; init; }
    public required Skeleton skeletonAnimation { get; init; }
    public float durationOpen { get; init; } = Theme.Motion.Slow;
    public float durationClose { get; init; } = Theme.Motion.Slow;
    public Ease easyTypeOpen { get; init; }
    public Ease easyTypeClose { get; init; }

    public event Action? OnOpenAnimationEndEvent;
    public event Action? OnCloseAnimationEndEvent;

    public void OpenCurtain() => Move("curtain_open", endPoint, endPointUi, durationOpen, easyTypeOpen,
        () => OnOpenAnimationEndEvent.SafeInvoke());

    public void CloseCurtain() => Move("curtain_close", startPoint, startPointUi, durationClose, easyTypeClose,
        () => OnCloseAnimationEndEvent.SafeInvoke());

    void Move(string clip, Node to, UIRect? toUi, float seconds, Ease ease, Action ended)
    {
        // An ignored call raises no end event of its own and isn't queued.
        if (_isAnimated) return;
        move = target.MoveTo(to.Position, seconds).WithEase(ease).Completed(ended);
        // This second tween isn't tracked; the same duration and ease keep it level with the
        // first.
        if (toUi != null) targetUi?.Node.MoveTo(toUi.Node.Position, seconds).WithEase(ease);
        skeletonAnimation.Play(clip);
    }
}
