namespace Purlpaws;

/// <summary>
/// The way of a panel from beyond an edge of the screen to its place, and back; also while the game stands still.
/// </summary>
public sealed class WindowSlideTween
{
    public enum Direction { Top, Bottom, Left, Right, None }

    public float AnimTime { get; set; } = 0.5f;
    public float Delay { get; set; }
    public Direction MoveDirection { get; set; } = Direction.Top;
    public Ease EaseType { get; set; } = Ease.InCirc;

    public void Show(UIRect ui, Action? completeCb = null)
    {
        ui.AnchoredPosition = GetHiddenPos(ui);
        AnimateTo(ui, Vector2.Zero, completeCb);
    }

    public void Hide(UIRect ui, Action? completeCb = null) => AnimateTo(ui, GetHiddenPos(ui), completeCb);

    public void AnimateTo(UIRect mainPanel, Vector2 targetPos, Action? completeCb)
    {
        // The way is as long as the screen: a small share of it is swing enough.
        const float overshoot = 0.6f;
        var slide = mainPanel.SlideTo(targetPos, AnimTime).After(Delay)
            .WithEase(EaseType, overshoot).On(Clock.Unscaled);
        if (completeCb != null) slide.Completed(completeCb);
    }

    public Vector2 GetHiddenPos(UIRect mainPanel) => MoveDirection switch
    {
        Direction.Top => new(0, mainPanel.Height),
        Direction.Bottom => new(0, -mainPanel.Height),
        Direction.Left => new(-mainPanel.Width, 0),
        Direction.Right => new(mainPanel.Width, 0),
        _ => Vector2.Zero,
    };
}
