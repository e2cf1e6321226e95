namespace Purlpaws;

/// <summary>Slides a panel in from beyond an edge of the screen, and out again.</summary>
public sealed class UIAnimatorSlide : UIAnimator
{
    readonly WindowSlideTween _windowSlideTween = new();

    public float showTime { get; set; } = Theme.Motion.Slow;
    public float hideTime { get; set; } = Theme.Motion.Normal;
    public float delay { get; set; }
    public float hideDelay { get; set; }
    public Ease easeType { get; set; } = Theme.Motion.Come;

    /// <summary>The edge that the panel comes from.</summary>
    public WindowSlideTween.Direction direction { get; set; } = WindowSlideTween.Direction.Top;

    /// <summary>The edge to which the view leaves; none for the edge from which it came.</summary>
    public WindowSlideTween.Direction toDirection { get; set; } = WindowSlideTween.Direction.None;

    public void SetupTween(float animTime, float delayTime, WindowSlideTween.Direction moveDirection)
    {
        _windowSlideTween.AnimTime = animTime;
        _windowSlideTween.Delay = delayTime;
        _windowSlideTween.MoveDirection = moveDirection;
        _windowSlideTween.EaseType = easeType;
    }

    public override void Show(Node? mainPanel, Action? completeCb, object?[] data)
    {
        SetupTween(showTime, delay, direction);
        if (mainPanel.Alive()?.Rect is { } panel) _windowSlideTween.Show(panel, completeCb);
        else SkipWithout("panel", completeCb);
    }

    public override void Hide(Node? mainPanel, Action? completeCb, object?[] data)
    {
        SetupTween(hideTime, hideDelay, toDirection == WindowSlideTween.Direction.None ? direction : toDirection);
        if (mainPanel.Alive()?.Rect is { } panel) _windowSlideTween.Hide(panel, completeCb);
        else SkipWithout("panel", completeCb);
    }
}
