namespace Purlpaws;

/// <summary>Shows the board in the place that the screen leaves for it, whatever the window's shape.</summary>
public sealed class GameCamera : SingleCoreController
{
    /// <summary>A small board is not blown up beyond this.</summary>
    const float MostZoom = 1.2f;

    /// <summary>The room around the cells for the frame and the signs.</summary>
    const float Margin = 76;

    const int FullWidth = 9;

    /// <summary>How much of the free height can be above the board.</summary>
    const float ShareAbove = (1 + FieldArea.MostFromBelow) / 2;

    /// <summary>The width of the board's frame alone.</summary>
    const float Frame = 40;

    Camera view = null!;
    bool isShown;

    /// <summary>How far the board has come, from 0 to 1.</summary>
    float slide;

    /// <summary>Where the board's frame ends in the view, from 0 to 1.</summary>
    public float BoardTop { get; private set; } = 1;

    /// <summary>Slides the board into view.</summary>
    public void ShowField()
    {
        if (isShown) return;
        isShown = true;
        slide = ProjectParameters.AnimatedScreenResize ? 0 : 1;
        Follow();
    }

    /// <summary>The board is no longer followed.</summary>
    public void HideField() => isShown = false;

    /// <summary>A board is built out of sight.</summary>
    internal void LookAway()
    {
        isShown = false;
        Node.Position = new Vector2(0, 10 * Screen.Height);
    }

    protected override void OnRegister() => view = Node.Get<Camera>()!;

    protected override void OnFrame()
    {
        if (!isShown) return;
        // Fastest halfway; it takes about 0.8 s.
        if (slide < 1) slide = MathF.Min(1, slide + (0.55f - MathF.Abs(0.5f - slide)) * 6 * Time.UnscaledDelta);
        Follow();
    }

    void Follow()
    {
        if (Slot.AllWidth == 0) return;
        var area = Core.GetOrDefault<FieldArea>();
        var place = area?.InView ?? new Area(0, 0, 1, 1);
        var board = new Vector2(Slot.AllWidth, Slot.AllHeight) * ProjectParameters.SlotOffset + new Vector2(2 * Margin);

        float height = MathF.Max(board.X / (place.Width * view.Aspect), board.Y / place.Height);
        height = MathF.Max(height, Screen.Height / MostZoom);
        // A narrow board leaves room for what stands above it, but gets no smaller than one of full width.
        if (area is { RoomAbove: > 0 and var above })
            height = MathF.Max(height, MathF.Min(board.Y / (place.Height - above / (ShareAbove * Screen.Height)),
                (FullWidth * ProjectParameters.SlotOffset + 2 * Margin) / (place.Width * view.Aspect)));
        view.Size = height / 2;
        var middle = place.Center - new Vector2(0, area?.GetLowering(place.Height - board.Y / height) ?? 0);
        BoardTop = middle.Y + (board.Y / 2 - Margin + Frame) / height;

        var centered = (new Vector2(0.5f) - middle) * new Vector2(height * view.Aspect, height);
        Node.Position = centered + new Vector2(0, (1 - slide) * height);
    }
}

/// <summary>The rectangle of a screen in which the board shows.</summary>
public sealed class FieldArea : SingleCoreController
{
    /// <summary>How much of the free height below the board can be given to what stands above it.</summary>
    internal const float MostFromBelow = 0.75f;

    /// <summary>The height that something above the board needs. The board moves down for it, but gets no smaller.</summary>
    public float RoomAbove { get; set; }

    /// <summary>The board's rectangle in the view, from 0 to 1; null if it isn't seen or has no size.</summary>
    internal Area? InView
    {
        get
        {
            if (Node.Rect is not { } rect || Camera.Showing(Node) is not { } camera) return null;
            var area = rect.Local.Transformed(Node.ToWorld * camera.ToViewport);
            return area is { Width: > 0, Height: > 0 } ? area : null;
        }
    }

    /// <summary>How far below the middle the board stands.</summary>
    /// <param name="free">The height that it doesn't need, as a share of the view.</param>
    internal float GetLowering(float free)
    {
        // Where the height limits the board, rounding can leave a little less than nothing.
        if (free <= 0) return 0;
        return Math.Clamp(RoomAbove / Screen.Height - free / 2, 0, MostFromBelow * free / 2);
    }
}
