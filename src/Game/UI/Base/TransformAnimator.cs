using System.Collections;

namespace Purlpaws;

/// <summary>Moves its object between two markers: there, back, or to and fro without end.</summary>
public class TransformAnimator : Component
{
    public required Node start { get; init; }
    public required Node destination { get; init; }
    public float duration { get; init; } = Theme.Motion.Normal;
    public float delay { get; init; }
    public float playBackDelay { get; init; }
    public Ease easeType { get; init; }
    public Ease playBackEaseType { get; init; }

    /// <summary>The object is on its way to the destination.</summary>
    public bool isAnimating { get; private set; }

    /// <summary>Puts the object on the start marker.</summary>
    public void Init() => MoveTo(start, 0).Complete();

    public void Play(Action? onComplete = null) => StartRoutine(PlayCoroutine(onComplete));
    public void PlayBack(Action? onComplete = null) => StartRoutine(PlayBackCoroutine(onComplete));

    /// <param name="ct">Takes the object to its goal at once.</param>
    public IEnumerator PlayCoroutine(Action? onComplete = null, CancellationToken ct = default)
    {
        isAnimating = true;
        yield return new WaitForSecondsCts(delay, ct);
        yield return MoveTo(destination, duration).WithEase(easeType).WithCancellation(ct);
        isAnimating = false;
        onComplete?.Invoke();
    }

    public IEnumerator PlayBackCoroutine(Action? onComplete = null, CancellationToken ct = default)
    {
        yield return new WaitForSecondsCts(playBackDelay, ct);
        yield return MoveTo(start, duration).WithEase(playBackEaseType).WithCancellation(ct);
        onComplete?.Invoke();
    }

    public void PlayLoop()
    {
        StopLoop();
        StartLoop();
    }

    public void StopLoop()
    {
        Tweens.Kill(Node);
        Init();
    }

    public void StartLoop() => DoMoveToDest(() => DoMoveToStart(StartLoop));

    public void DoMoveToDest(Action? onComplete = null) =>
        MoveTo(destination, duration).WithEase(easeType).Completed(() => onComplete?.Invoke());

    public void DoMoveToStart(Action? onComplete = null) =>
        MoveTo(start, duration).WithEase(playBackEaseType).Completed(() => onComplete?.Invoke());

    protected virtual Tween MoveTo(Node marker, float seconds) => Node.MoveTo(marker.Position, seconds);

    protected override void OnDisable() => isAnimating = false;
}

/// <summary>Moves an element of a canvas between two markers, by its position relative to the anchors.</summary>
public sealed class UITransformAnimator : TransformAnimator
{
    Clock clock;

    /// <param name="independent">Goes on while the game stands still.</param>
    public void Play(Action? onComplete, bool independent)
    {
        clock = independent ? Clock.Unscaled : Clock.Scaled;
        Play(onComplete);
    }

    public void PlayBack(Action? onComplete, bool independent)
    {
        clock = independent ? Clock.Unscaled : Clock.Scaled;
        PlayBack(onComplete);
    }

    protected override Tween MoveTo(Node marker, float seconds) =>
        Node.Rect!.SlideTo(marker.Rect!.AnchoredPosition, seconds).On(clock);
}
