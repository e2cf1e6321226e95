namespace Purlpaws.Engine;

/// <summary>What happens where the content ends.</summary>
public enum ScrollEnd { Elastic, Fixed, Open }

/// <summary>Lets the player drag a content that is larger than the window onto it, or turn the wheel over it.</summary>
public class ScrollView : Component, IPossibleDrag, IBeginDrag, IDrag, IEndDrag, IWheel
{
    const float StillSpeed = 1;

    /// <summary>Units for a notch of the wheel, and the share of what is left of them that a frame covers.</summary>
    const float WheelStep = 240, WheelPace = 0.25f;

    Vector2 dragStart, contentStart, lastPosition, wheelWayLeft;
    bool dragging;

    /// <summary>The element that is moved. It has to be a direct child of the view's object.</summary>
    public required UIRect Content { get; set; }

    /// <summary>The window onto the content: the view's own rectangle.</summary>
    public UIRect Viewport =>
        Node.Rect ?? throw new InvalidOperationException($"{this} needs a rectangle to scroll in");

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public ScrollEnd End { get; set; }

    /// <summary>Whether the content goes on moving after the player has let it go.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The share of the speed that is left after a second.</summary>
    public float Slowdown { get; set; } = 0.135f;

    /// <summary>About how many seconds the way back from beyond the end takes.</summary>
    public float ReturnTime { get; set; } = 0.1f;

    /// <summary>How fast the content moves, in units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>How far the content is scrolled, from 0 to 1: horizontal 0 is the left, vertical 1 the top.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(NormalizedOn(Axis.Across), NormalizedOn(Axis.Down));
        set
        {
            SetNormalized(Axis.Across, value.X);
            SetNormalized(Axis.Down, value.Y);
        }
    }

    public float HorizontalPosition { get => NormalizedOn(Axis.Across); set => SetNormalized(Axis.Across, value); }
    public float VerticalPosition { get => NormalizedOn(Axis.Down); set => SetNormalized(Axis.Down, value); }

    /// <summary>Raised after each movement, with the normalised position.</summary>
    public event Action<Vector2>? Scrolled;

    /// <summary>Ends the gliding that a drag or the wheel has left.</summary>
    public void Stop() => Velocity = wheelWayLeft = Vector2.Zero;

    /// <summary>An ordinary wheel also moves a row, unless the row lies in a list that it can move instead.</summary>
    public virtual void OnWheel(Vector2 notches)
    {
        if (!Vertical && notches.X == 0 && Node.Parent?.GetAbove<ScrollView>() is { Vertical: true } list)
        {
            list.OnWheel(notches);
            return;
        }
        var way = -WheelStep * (Vertical ? notches : new Vector2(notches.X - notches.Y, 0));
        // Something else follows the speed of an open view. This much more speed moves the content just that far.
        if (End == ScrollEnd.Open && Inertia) Velocity += way * -MathF.Log(Slowdown);
        else (Velocity, wheelWayLeft) = (Vector2.Zero, wheelWayLeft + way);
    }

    public virtual void OnPossibleDrag(PointerEvent pointer) => Stop();

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (!IsActive) return;
        // On a slow machine the hand can be far ahead by now; all of its way beyond the threshold counts.
        var way = pointer.Position - pointer.PressPosition;
        dragStart = pointer.Position - way * Math.Max(0, 1 - UIEvents.DragThreshold / way.Length());
        contentStart = Content.AnchoredPosition;
        dragging = true;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        // Both as it stands now: a view may itself move along with its content.
        if (!dragging || !IsActive || !Viewport.TryFromScreen(dragStart, out var start)
            || !Viewport.TryFromScreen(pointer.Position, out var point)) return;
        var position = contentStart + point - start;
        var back = WayBack(position - Content.AnchoredPosition);
        if (End != ScrollEnd.Open) position += back;
        if (End == ScrollEnd.Elastic)
            position -= new Vector2(Stretch(back.X, Viewport.Width), Stretch(back.Y, Viewport.Height));
        MoveTo(position);
    }

    public virtual void OnEndDrag(PointerEvent pointer) => dragging = false;

    protected override void OnEnable() => lastPosition = Content.AnchoredPosition;

    protected override void OnDisable()
    {
        dragging = false;
        Stop();
    }

    protected override void OnFrame()
    {
        if (dragging) MeasureSpeed();
        else if (wheelWayLeft != Vector2.Zero) FollowWheel();
        else GlideOn();

        if (Content.AnchoredPosition == lastPosition) return;
        lastPosition = Content.AnchoredPosition;
        Scrolled?.Invoke(NormalizedPosition);
    }

    void MeasureSpeed()
    {
        if (!Inertia) return;
        var speed = (Content.AnchoredPosition - lastPosition) / Time.UnscaledDelta;
        Velocity = Vector2.Lerp(Velocity, speed, Time.UnscaledDelta * 10);
    }

    /// <summary>The wheel stops at the ends, and doesn't save up what lies beyond them.</summary>
    void FollowWheel()
    {
        if (End != ScrollEnd.Open) wheelWayLeft += WayBack(wheelWayLeft);
        var step = wheelWayLeft.Length() < 1 ? wheelWayLeft : wheelWayLeft * WheelPace;
        wheelWayLeft -= step;
        MoveTo(Content.AnchoredPosition + step);
    }

    void GlideOn()
    {
        var back = End == ScrollEnd.Open ? Vector2.Zero : WayBack(Vector2.Zero);
        if (back == Vector2.Zero && Velocity == Vector2.Zero) return;

        var position = Content.AnchoredPosition;
        var (x, speedX) = Glide(position.X, Velocity.X, back.X);
        var (y, speedY) = Glide(position.Y, Velocity.Y, back.Y);
        Velocity = new Vector2(speedX, speedY);
        MoveTo(new Vector2(x, y));
    }

    /// <summary>Moves the content on one axis for one frame.</summary>
    (float Position, float Speed) Glide(float position, float speed, float back)
    {
        if (back != 0 && End == ScrollEnd.Fixed) return (position + back, 0);
        if (back != 0)
        {
            // A critically damped spring: quick to return, and never past its goal.
            float stiffness = 2 / ReturnTime;
            float fade = MathF.Exp(-stiffness * Time.UnscaledDelta);
            float pull = (speed - stiffness * back) * Time.UnscaledDelta;
            float moved = position + back + (pull - back) * fade;
            speed = (speed - stiffness * pull) * fade;
            bool arrived = MathF.Abs(speed) < StillSpeed && MathF.Abs(moved - position - back) < 0.5f;
            return arrived ? (position + back, 0) : (moved, speed);
        }
        if (!Inertia) return (position, 0);
        speed *= MathF.Pow(Slowdown, Time.UnscaledDelta);
        return MathF.Abs(speed) < StillSpeed ? (position, 0) : (position + speed * Time.UnscaledDelta, speed);
    }

    void MoveTo(Vector2 position)
    {
        if (!Horizontal) position.X = Content.AnchoredPosition.X;
        if (!Vertical) position.Y = Content.AnchoredPosition.Y;
        Content.AnchoredPosition = position;
    }

    /// <summary>The content in the viewport's space. A smaller one counts as filling it, held by its pivot.</summary>
    Area ContentArea
    {
        get
        {
            var node = Content.Node;
            var size = Content.Size * node.LocalScale;
            var corner = node.LocalPosition - Content.Pivot * size;
            var missing = Vector2.Max(Vector2.Zero, Viewport.Size - size);
            corner -= missing * Content.Pivot;
            size += missing;
            return new Area(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>How far the content, moved by that much, would have to go back to cover the viewport.</summary>
    Vector2 WayBack(Vector2 moved)
    {
        var content = ContentArea;
        var view = Viewport.Local;
        return new Vector2(
            Horizontal
                ? WayBack(content.Left + moved.X, content.Right + moved.X, view.Left, view.Right, atStart: true) : 0,
            Vertical
                ? WayBack(content.Bottom + moved.Y, content.Top + moved.Y, view.Bottom, view.Top, atStart: false) : 0);
    }

    /// <param name="atStart">Which end holds a content that fits: the left, or the top.</param>
    static float WayBack(float from, float to, float viewFrom, float viewTo, bool atStart)
    {
        const float tolerance = 0.001f;
        float toStart = viewFrom - from, toEnd = viewTo - to;
        bool isPastStart = toStart < -tolerance, isPastEnd = toEnd > tolerance;
        if (isPastStart && (atStart || !isPastEnd)) return toStart;
        return isPastEnd ? toEnd : 0;
    }

    /// <summary>Beyond the end the content follows ever more slowly, and never
    /// further than the viewport is long.</summary>
    static float Stretch(float beyond, float length)
    {
        const float give = 0.55f;
        return length <= 0 ? 0 : (1 - 1 / (MathF.Abs(beyond) * give / length + 1)) * length * MathF.Sign(beyond);
    }

    float NormalizedOn(Axis axis)
    {
        UILayout.RunNow();
        float hidden = (ContentArea.Size - Viewport.Size).On(axis);
        float before = (Viewport.Local.Min - ContentArea.Min).On(axis);
        return hidden > 0 ? before / hidden : before > 0 ? 1 : 0;
    }

    void SetNormalized(Axis axis, float value)
    {
        UILayout.RunNow();
        float hidden = (ContentArea.Size - Viewport.Size).On(axis);
        float move = (Viewport.Local.Min - ContentArea.Min).On(axis) - value * Math.Max(0, hidden);
        Content.AnchoredPosition += Vector2.Zero.With(axis, move);
        Velocity = Velocity.With(axis, 0);
        wheelWayLeft = wheelWayLeft.With(axis, 0);
    }
}
