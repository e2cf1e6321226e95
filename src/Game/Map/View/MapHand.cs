namespace Purlpaws;

/// <summary>The player's hand on the map: dragging, flinging, the wheel, and taps.</summary>
sealed class MapHand(MapView view)
{
    /// <summary>How much a fling slows down each second, in units a frame.</summary>
    const float friction = 60;

    /// <summary>Units a notch, and the share of the rest that each frame goes.</summary>
    const float WheelStep = 280, WheelPace = 0.25f;

    /// <summary>Seconds, and parts of the screen's shorter side.</summary>
    const float LongestTap = 0.3f, FarthestTap = 0.05f;

    bool drag;
    Vector2 inertion, lastPosition;
    float wheelWayLeft;
    (Vector2 Position, double Time)? clickInfo;
    LevelButton? hovered;

    /// <returns>How many pixels the map goes in this frame: with the hand, or on after a fling or the wheel.</returns>
    public float Move()
    {
        if (Core.GetOrDefault<Map>() is { acceptInput: true }) Navigate();
        else (drag, clickInfo) = (false, null);
        return drag ? inertion.Y : Glide();
    }

    /// <summary>Ends a fling, and what is left of the wheel's way.</summary>
    public void Stop() => (inertion, wheelWayLeft) = (Vector2.Zero, 0);

    public void LetGo() => drag = false;

    void Navigate()
    {
        if (Input.WentDown) BeginDrag();
        if (drag && Input.Held)
        {
            inertion = view.blockScroll ? Vector2.Zero : Input.Position - lastPosition;
            lastPosition = Input.Position;
        }
        if (Input.WentUp) EndDrag();
        if (Input.Held) return;

        if (Input.Wheel.Y != 0 && !view.blockScroll && !UIEvents.IsPointerOver)
            (inertion, wheelWayLeft) = (Vector2.Zero, wheelWayLeft - Input.Wheel.Y * WheelStep);
        if (Input.Position != lastPosition || Input.Wheel.Y != 0) Hover();
    }

    void BeginDrag()
    {
        (lastPosition, clickInfo) = (Input.Position, null);
        if (UIEvents.IsPointerOver) return;
        drag = true;
        Stop();
        clickInfo = (Input.Position, Time.Unscaled);
    }

    void EndDrag()
    {
        // The map glides on by its last step. On a slow machine the hand may have gone further since it was last seen.
        float way = (Input.Position - lastPosition).Y, ahead = way - inertion.Y;
        if (drag && !view.blockScroll && !Input.IsPressLost && way * ahead > 0)
            view.CameraY -= ahead * view.UnitsPerPixel;
        drag = false;
        if (Input.IsPressLost || clickInfo is not var (position, time) || Time.Unscaled - time > LongestTap) return;
        if (Vector2.Distance(position, Input.Position) <= FarthestTap * Math.Min(Screen.Width, Screen.Height))
            UnderPointer()?.Call(MapView.ClickCall);
    }

    /// <summary>A button comes before a zeppelin, whichever is on top.</summary>
    Node? UnderPointer()
    {
        if (!UIEvents.Enabled || UIEvents.IsPointerOver) return null;
        var hits = Colliders.At(view.MapCamera.ScreenToWorld(Input.Position), view.MapCamera.Shows);
        return (hits.Find(static hit => hit.Node.Tag == MapView.ButtonTag)
            ?? hits.FindLast(static hit => hit.Node.Get<ZeppelinButton>() != null))?.Node;
    }

    void Hover()
    {
        lastPosition = Input.Position;
        var button = UnderPointer()?.GetAbove<LevelButton>();
        if (button == hovered) return;
        hovered.Alive()?.ShowHovered(false);
        (hovered = button)?.ShowHovered(true);
    }

    float Glide()
    {
        float wheelWay = Math.Abs(wheelWayLeft) < 1 ? wheelWayLeft : wheelWayLeft * WheelPace;
        wheelWayLeft -= wheelWay;
        float way = view.blockScroll ? 0 : inertion.Y + wheelWay;

        float speed = inertion.Length(), loss = friction * Time.UnscaledDelta;
        inertion = speed <= loss ? Vector2.Zero : inertion * ((speed - loss) / speed);
        return way;
    }
}
