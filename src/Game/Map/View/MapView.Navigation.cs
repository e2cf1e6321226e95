namespace Purlpaws;

// The player's hand on the map: dragging, flinging, the wheel, and taps.
public sealed partial class MapView
{
    public const string ButtonTag = MapParts.ButtonTag, ClickCall = "OnClick";

    const float spawnOffset = 0.1f;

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

    /// <summary>The player cannot move the map; scrolling by code goes on.</summary>
    public bool blockScroll { get; set; }

    /// <returns>1 below the screen, -1 above it, 0 on it.</returns>
    public int IsVisible(Node thing)
    {
        float y = MapCamera.WorldToScreen(thing.Position).Y;
        return y < -spawnOffset ? 1 : y >= Screen.Height + spawnOffset ? -1 : 0;
    }

    public bool IsCurrent(MapLocation location) => location.Bottom < CameraY && CameraY < location.Top;

    protected override void OnFrame()
    {
        if (Core.GetOrDefault<Map>() is { acceptInput: true }) Navigate();
        else (drag, clickInfo) = (false, null);
        if (!drag) Glide();
        UpdateMove(drag ? inertion.Y : 0);
    }

    void Navigate()
    {
        if (Input.WentDown) BeginDrag();
        if (drag && Input.Held)
        {
            inertion = blockScroll ? Vector2.Zero : Input.Position - lastPosition;
            lastPosition = Input.Position;
        }
        if (Input.WentUp) EndDrag();
        if (Input.Held) return;

        if (Input.Wheel.Y != 0 && !blockScroll && !UIEvents.IsPointerOver)
            (inertion, wheelWayLeft) = (Vector2.Zero, wheelWayLeft - Input.Wheel.Y * WheelStep);
        if (Input.Position != lastPosition || Input.Wheel.Y != 0) Hover();
    }

    void BeginDrag()
    {
        (lastPosition, clickInfo) = (Input.Position, null);
        if (UIEvents.IsPointerOver) return;
        (drag, inertion, wheelWayLeft) = (true, Vector2.Zero, 0);
        clickInfo = (Input.Position, Time.Unscaled);
    }

    void EndDrag()
    {
        // The map glides on by its last step. On a slow machine the hand may have gone further since it was last seen.
        float way = (Input.Position - lastPosition).Y, ahead = way - inertion.Y;
        if (drag && !blockScroll && !Input.IsPressLost && way * ahead > 0) CameraY -= ahead * UnitsPerPixel;
        drag = false;
        if (Input.IsPressLost || clickInfo is not var (position, time) || Time.Unscaled - time > LongestTap) return;
        if (Vector2.Distance(position, Input.Position) <= FarthestTap * Math.Min(Screen.Width, Screen.Height))
            UnderPointer()?.Call(ClickCall);
    }

    /// <summary>A button comes before a zeppelin, whichever is on top.</summary>
    Node? UnderPointer()
    {
        if (!UIEvents.Enabled || UIEvents.IsPointerOver) return null;
        var hits = Colliders.At(MapCamera.ScreenToWorld(Input.Position), MapCamera.Shows);
        return (hits.Find(static hit => hit.Node.Tag == ButtonTag)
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

    void Glide()
    {
        float wheelWay = Math.Abs(wheelWayLeft) < 1 ? wheelWayLeft : wheelWayLeft * WheelPace;
        wheelWayLeft -= wheelWay;
        if (!blockScroll) CameraY -= (inertion.Y + wheelWay) * UnitsPerPixel;

        float speed = inertion.Length(), loss = friction * Time.UnscaledDelta;
        inertion = speed <= loss ? Vector2.Zero : inertion * ((speed - loss) / speed);
    }

    float UnitsPerPixel => 2 * MapCamera.Size / Screen.Height;

    /// <summary>The map follows the pointer, and then has all that comes into view: no picture shows a gap.</summary>
    void UpdateMove(float pixels)
    {
        if (locationsEntries.Count == 0) return;
        CameraY = WithinBounds(CameraY - pixels * UnitsPerPixel);
        for (int i = 0; i < locationsEntries.Count; i++)
        {
            var template = locationsEntries[i];
            if (IsVisible(template.nextLocationConnector) == 0) GetOrCreate(locationsEntries.ElementAtOrDefault(i + 1));
            if (IsVisible(template.previousLocationConnector) == 0 && i > 0) GetOrCreate(locationsEntries[i - 1]);
            if (!IsCurrent(template) || InstanceOf(template) != null) continue;
            EngineLog.Warning($"ALERT Location {template.Node.Name} required but not created!");
            CreateLocation(template);
        }
        HoldNearScenery();
    }

    /// <summary>Keeps a height within the world. In a world that is lower than the screen, the bottom counts.</summary>
    float WithinBounds(float y) => Math.Max(Math.Min(y, camTopCorner), camBottomCorner);

    void StopMoving()
    {
        (inertion, wheelWayLeft) = (Vector2.Zero, 0);
        Tweens.Kill(MapCamera.Node);
    }
}
