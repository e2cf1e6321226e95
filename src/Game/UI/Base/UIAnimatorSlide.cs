namespace Purlpaws;

/// <summary>Slides a panel in from beyond an edge of the screen, and out again; also while the game stands still.</summary>
public sealed class UIAnimatorSlide : UIAnimator
{
    public enum Direction { Top, Bottom, Left, Right, None }

    public float showTime { get; set; } = Theme.Motion.Slow;
    public float hideTime { get; set; } = Theme.Motion.Normal;
    public float delay { get; set; }
    public float hideDelay { get; set; }
    public Ease easeType { get; set; } = Theme.Motion.Come;

    /// <summary>The edge that the panel comes from.</summary>
    public Direction direction { get; set; } = Direction.Top;

    /// <summary>The edge that it leaves to; none for the same.</summary>
    public Direction toDirection { get; set; } = Direction.None;

    public override void Show(Node? mainPanel, Action? completeCb, object?[] data)
    {
        if (!mainPanel.IsAlive() || mainPanel.Rect is not { } panel)
        {
            SkipWithout("panel", completeCb);
            return;
        }
        panel.AnchoredPosition = HiddenPlace(panel, direction);
        Slide(panel, Vector2.Zero, showTime, delay, completeCb);
    }

    public override void Hide(Node? mainPanel, Action? completeCb, object?[] data)
    {
        if (!mainPanel.IsAlive() || mainPanel.Rect is not { } panel)
        {
            SkipWithout("panel", completeCb);
            return;
        }
        var edge = toDirection == Direction.None ? direction : toDirection;
        Slide(panel, HiddenPlace(panel, edge), hideTime, hideDelay, completeCb);
    }

    void Slide(UIRect panel, Vector2 to, float seconds, float wait, Action? completeCb)
    {
        // The way is as long as the screen: a small share of it is swing enough.
        const float overshoot = 0.6f;
        var slide = panel.SlideTo(to, seconds).WithEase(easeType, overshoot).After(wait).On(Clock.Unscaled);
        if (completeCb != null) slide.Completed(completeCb);
    }

    static Vector2 HiddenPlace(UIRect panel, Direction edge) => edge switch
    {
        Direction.Top => new(0, panel.Height),
        Direction.Bottom => new(0, -panel.Height),
        Direction.Left => new(-panel.Width, 0),
        Direction.Right => new(panel.Width, 0),
        _ => Vector2.Zero,
    };
}
