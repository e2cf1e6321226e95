namespace Purlpaws;

/// <summary>Turns taps and drags on the board into selections and swaps.</summary>
public sealed class ControlAssistant : SingleCoreController
{
    /// <summary>The part of a cell's width by which a drag has to leave the middle of its cell.</summary>
    const float SwapThreshold = 0.5f;

    readonly SwipeSpeedDetector swipe = new(maxVelocitySamples: 5, minSwipeSpeed: 0.4f, maxSwipeSpeed: 1.15f);
    Slot? pressed;
    Vector2 pressPoint;

    static Camera BoardCamera => Core.Get<CameraManager>()!.board;

    /// <summary>A drag asks for a swap: the chip, the side, and how fast the hand was.</summary>
    public event Action<Chip, Side, float>? swap = Chip.Swap;

    /// <summary>A cell's width on the screen. Not cached, as the window can be resized.</summary>
    public float slotWidth =>
        BoardCamera.WorldToScreen(new Vector2(ProjectParameters.SlotOffset, 0)).X
        - BoardCamera.WorldToScreen(Vector2.Zero).X;

    /// <summary>Where on the screen the pointer is, and where it was last pressed.</summary>
    public Vector2 GetTouchPos() => Input.Position;
    public Vector2 GetLastPressPoint() => pressPoint;

    /// <summary>The point of the board under the pointer, and its cell.</summary>
    public Vector2 GetTouchRay() => BoardCamera.ScreenToWorld(GetTouchPos());
    public Slot? GetSlotFromTouch() => M3Helper.GetSlotFromPosition(GetTouchRay());

    /// <summary>The way on the screen from the pressed cell's middle to a position; zero if none is pressed.</summary>
    public Vector2 GetPressedSlotMoveVector(Vector2 position) =>
        pressed == null ? Vector2.Zero : position - BoardCamera.WorldToScreen(pressed.Node.Position);

    protected override void OnFrame()
    {
        if (TimeScaleUtil.TimeScale == 0) return;
        if (Input.WentDown) Press();
        // A flick can be over before its way was seen.
        else if ((Input.Held || Input.WentUp) && pressed != null) Drag(pressed);
        if (!Input.Held) pressed = null;
    }

    void Press()
    {
        pressed = null;
        if (!UIEvents.Enabled || UIEvents.IsPointerOver) return;
        if (Core.GetOrDefault<SessionAssistant>()?.matchBlockers.Count > 0) return;
        pressed = GetSlotFromTouch();
        pressPoint = Input.Position;
        swipe.StartTracking(Input.Position);
        if (!UIEvents.IsPressUsed) pressed?.Activate();
    }

    void Drag(Slot from)
    {
        if (GetSlotFromTouch() == null)
        {
            Slot.activeSlot?.Deactivate();
            swipe.ClearTracking();
            return;
        }
        swipe.UpdateTracking(Input.Position);

        var way = GetPressedSlotMoveVector(GetTouchPos());
        float threshold = slotWidth * SwapThreshold;
        if (MathF.Abs(way.X) < threshold && MathF.Abs(way.Y) < threshold)
        {
            if (Slot.activeSlot == from) from.chip?.Follow(GetTouchRay() - BoardCamera.ScreenToWorld(pressPoint));
            return;
        }

        Slot.activeSlot?.Deactivate();
        pressed = null;
        var side = MathF.Abs(way.X) > MathF.Abs(way.Y)
            ? way.X > 0 ? Side.Right : Side.Left
            : way.Y > 0 ? Side.Top : Side.Bottom;
        if (from.chip is { } chip) swap?.Invoke(chip, side, swipe.GetSwipeSpeed());
    }
}
