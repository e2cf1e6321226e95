namespace Purlpaws;

/// <summary>Shows the board in the place that the screen leaves for it, whatever the window's shape.</summary>
public sealed class GameCamera : SingleCoreController
{
    /// <summary>A small board is not blown up beyond this.</summary>
    const float MostZoom = 1.2f;

    /// <summary>The room around the cells for the frame and the signs.</summary>
    const float Margin = 76;

    /// <summary>The width of the board's frame alone.</summary>
    const float Frame = 40;

    const int MostColumns = 9;

    /// <summary>How much of the free height can be above the board.</summary>
    const float MostAbove = 0.875f;

    Camera view = null!;
    bool isShown;

    /// <summary>How far the board has come, from 0 to 1; null before it is shown.</summary>
    float? slide;

    Tween? shakenPlace, shakenTurn;

    /// <summary>Where the board's frame ends on the screen.</summary>
    public float BoardTop { get; private set; } = Screen.Height;

    /// <summary>Slides the board into view.</summary>
    public void ShowField()
    {
        if (isShown) return;
        isShown = true;
        slide = ProjectParameters.AnimatedScreenResize ? 0 : 1;
        Follow();
    }

    /// <summary>
    /// The level is over, and the next one slides in again. Until then the board is seen, and keeps to its place.
    /// </summary>
    public void HideField() => isShown = false;

    /// <summary>Shakes the picture of the board. It ends where it began, also if another shake cuts it short.</summary>
    public void Shake(float strength, float duration)
    {
        shakenPlace?.Complete();
        shakenTurn?.Complete();
        var shake = new Shake(strength, Vibrato: 100);
        shakenPlace = Node.ShakePlace(duration, shake);
        shakenTurn = Node.ShakeRotation(duration, shake);
    }

    /// <summary>A board is built out of sight.</summary>
    internal void LookAway()
    {
        (isShown, slide) = (false, null);
        Node.Position = new Vector2(0, 10 * Screen.Height);
    }

    protected override void OnRegister() => view = Node.Get<Camera>()!;

    protected override void OnFrame()
    {
        // Fastest halfway; it takes about 0.8 s.
        if (slide is < 1 and var way)
            slide = MathF.Min(1, way + (0.55f - MathF.Abs(0.5f - way)) * 6 * Time.UnscaledDelta);
        Follow();
    }

    void Follow()
    {
        if (slide is not { } shown || Slot.AllWidth == 0) return;
        var area = Core.GetOrDefault<FieldArea>();
        var place = area?.OnScreen ?? new Area(0, 0, Screen.Width, Screen.Height);
        float wantedAbove = area?.RoomAbove ?? 0;
        var board = SizeOf(Slot.AllWidth, Slot.AllHeight);

        float zoom = MathF.Min(MostZoom, MathF.Min(place.Width / board.X, place.Height / board.Y));
        // A narrow board leaves room for what stands above it, but gets no smaller than one of full width.
        zoom = MathF.Min(zoom, MathF.Max(
            (place.Height - wantedAbove / MostAbove) / board.Y, place.Width / SizeOf(MostColumns, 0).X));

        var size = board * zoom;
        float free = place.Height - size.Y, above = MathF.Max(free / 2, MathF.Min(wantedAbove, MostAbove * free));
        var middle = new Vector2(place.Center.X, place.Top - above - size.Y / 2);
        BoardTop = middle.Y + size.Y / 2 - (Margin - Frame) * zoom;

        view.Size = Screen.Height / zoom / 2;
        Node.Position = (Screen.Size / 2 - middle + new Vector2(0, (1 - shown) * Screen.Height)) / zoom;
    }

    static Vector2 SizeOf(int columns, int rows) =>
        new Vector2(columns, rows) * ProjectParameters.SlotOffset + new Vector2(2 * Margin);
}

/// <summary>The rectangle of a screen in which the board shows.</summary>
public sealed class FieldArea : SingleCoreController
{
    /// <summary>
    /// The height that something above the board needs. The board moves down for it, and a narrow one gets smaller.
    /// </summary>
    public float RoomAbove { get; set; }

    /// <summary>Null if it isn't seen or has no size.</summary>
    internal Area? OnScreen
    {
        get
        {
            if (Node.Rect is not { } rect || Camera.Showing(Node) is not { } camera) return null;
            var area = rect.Local.Transformed(Node.ToWorld * camera.ToViewport * Matrix3x2.CreateScale(Screen.Size));
            return area is { Width: > 0, Height: > 0 } ? area : null;
        }
    }
}
