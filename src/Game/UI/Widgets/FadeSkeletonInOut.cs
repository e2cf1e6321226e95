namespace Purlpaws;

/// <summary>Fades a figure in or out. A fade that is asked for during another is dropped.</summary>
public sealed class FadeSkeletonInOut : Component
{
    Tween? _tween;

    public required Skeleton skeleton { get; init; }

    /// <summary>Seconds before a fade in begins.</summary>
    public float fadeDelay { get; set; }

    public float fadeTime { get; set; } = 0.5f;
    public bool fadeInOnStart { get; init; }
    public bool fadeOutOnStart { get; init; }

    // Called at the end of a fade.
    public Action? onFadeInAction { get; set; }
    public Action? onFadeOutAction { get; set; }

    public event Action? onFadeInStart;
    public event Action? onFadeOutStart;

    public bool IsAnimated => _tween is { IsDone: false };

    public void FadeIn()
    {
        if (IsAnimated) return;
        Fade(0, 1, () => onFadeInAction.SafeInvoke()).After(fadeDelay);
        onFadeInStart.SafeInvoke();
    }

    public void FadeOut(Action? callback = null)
    {
        if (IsAnimated) return;
        Fade(1, 0, () => (onFadeOutAction + callback).SafeInvoke());
        onFadeOutStart.SafeInvoke();
    }

    /// <summary>Ends a running fade at once.</summary>
    public void SetForceAlpha(float alpha, bool withCallbacks = false)
    {
        var running = _tween;
        _tween = null;
        if (withCallbacks) running?.Complete();
        else running?.Kill();
        skeleton.Alpha = alpha;
    }

    protected override void OnStart()
    {
        if (fadeInOnStart) FadeIn();
        else if (fadeOutOnStart) FadeOut();
    }

    Tween Fade(float from, float to, Action ended)
    {
        skeleton.Alpha = from;
        return _tween = skeleton.FadeTo(to, fadeTime).On(skeleton.Clock).Completed(() =>
        {
            _tween = null;
            ended();
        });
    }
}
