/*
 * Runs one alpha tween at a time on the node's CanvasGroup or, without one, on its SpriteRenderer
 * or Image. The node is activated before a fade in and deactivated only when a fade out has ended.
 * The immediate methods stop a running fade first, or its next step would overwrite their alpha.
 */
namespace Purlpaws;

/// <summary>Fades the shadow beside it, a group or a picture, as a pet comes to its spot and leaves.</summary>
public sealed class PetShadowFader : Component
{
    CanvasGroup? _canvasGroup;
    Drawable? picture;
    Tween? _currentTween;

    public float fadeInDuration { get; init; } = 0.3f;
    public float fadeOutDuration { get; init; } = 0.15f;
    public Ease fadeInEase { get; init; } = Ease.OutQuad;
    public Ease fadeOutEase { get; init; } = Ease.InQuad;

    float Alpha => _canvasGroup?.Alpha ?? picture?.Alpha ?? 0;

    public bool IsVisible() => Node.Active && Alpha > 0;

    public void FadeIn(Action? done = null)
    {
        Node.Active = true;
        Fade(1, fadeInDuration, fadeInEase, done);
    }

    /// <summary>
    /// A FadeIn that interrupts this kills the tween with its callback, so the node stays active
    /// and done is not called.
    /// </summary>
    public void FadeOut(Action? done = null) => Fade(0, fadeOutDuration, fadeOutEase, () =>
    {
        Node.Active = false;
        done?.Invoke();
    });

    public void ShowImmediate()
    {
        KillCurrentTween();
        Node.Active = true;
        SetAlphaImmediate(1);
    }

    public void HideImmediate()
    {
        KillCurrentTween();
        SetAlphaImmediate(0);
        Node.Active = false;
    }

    /// <summary>A running fade goes on.</summary>
    public void SetAlphaImmediate(float alpha)
    {
        if (_canvasGroup != null) _canvasGroup.Alpha = alpha;
        else picture?.Alpha = alpha;
    }

    /// <summary>Stops the fade where it is. Its callback never comes.</summary>
    public void KillCurrentTween()
    {
        _currentTween?.Kill();
        _currentTween = null;
    }

    protected override void OnCreate()
    {
        _canvasGroup = Node.Get<CanvasGroup>();
        picture = (Drawable?)Node.Get<SpriteRenderer>() ?? Node.Get<Image>();
        // Starts transparent but leaves the node active.
        SetAlphaImmediate(0);
    }

    protected override void OnDestroy() => KillCurrentTween();

    void Fade(float to, float seconds, Ease ease, Action? done)
    {
        KillCurrentTween();
        // Starts from the present alpha to avoid a jump: a fade in begun at 0.4 goes from 0.4 to
        // 1, still over the full 0.3 seconds.
        _currentTween = Tweens.Value(Alpha, to, seconds, SetAlphaImmediate).WithEase(ease).LivingWith(this)
            .Completed(() => done?.Invoke());
    }
}
