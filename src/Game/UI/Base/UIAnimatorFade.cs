/*
 * Fades whichever fadeable part the panel has, and reports completion whether or not a fade took
 * place. Show and Hide choose the goal and the time, and Animate starts the tween that FadeOf
 * finds. A switched-off direction calls back at once and leaves the alpha untouched.
 */
namespace Purlpaws;

/// <summary>Fades a panel in and out: its image, or all that its canvas groups hold.</summary>
public sealed class UIAnimatorFade : UIAnimator
{
    public bool animateOnShow { get; init; } = true;
    public bool animateOnHide { get; init; }
    public float showTime { get; init; } = Theme.Motion.Normal;
    public float hideTime { get; init; } = Theme.Motion.Normal;
    public float alphaTo { get; init; } = 1;
    public float alphaFrom { get; init; }
    public Ease easyType { get; init; }
    public Clock clock { get; init; }

    public override void Show(Node? mainPanel, Action? completeCb, object?[] data)
    {
        if (animateOnShow) Animate(mainPanel, alphaTo, showTime, completeCb);
        else completeCb?.Invoke();
    }

    public override void Hide(Node? mainPanel, Action? completeCb, object?[] data)
    {
        if (animateOnHide) Animate(mainPanel, alphaFrom, hideTime, completeCb);
        else completeCb?.Invoke();
    }

    /// <summary>
    /// The fade starts from the present alpha, so alphaFrom is only the goal of Hide and is not set
    /// before Show.
    /// </summary>
    public void Animate(Node? mainPanel, float targetAlpha, float animTime, Action? cb)
    {
        if (FadeOf(mainPanel.Alive(), targetAlpha, animTime) is not { } fade)
        {
            SkipWithout("image or canvas group", cb);
            return;
        }
        fade.WithEase(easyType).On(clock);
        if (cb != null) fade.Completed(cb);
    }

    /// <summary>
    /// The first match wins: image, enabled container, single group. An enabled container without
    /// groups gives null, which ends in SkipWithout and not in a try at the single group.
    /// </summary>
    static Tween? FadeOf(Node? panel, float alpha, float seconds)
    {
        if (panel?.Get<Image>() is { } image) return image.FadeTo(alpha, seconds);
        if (panel?.Get<CanvasGroupContainer>() is { Enabled: true } container) return container.FadeTo(alpha, seconds);
        return panel?.Get<CanvasGroup>()?.FadeTo(alpha, seconds);
    }
}
