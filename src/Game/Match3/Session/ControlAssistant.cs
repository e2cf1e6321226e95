namespace Purlpaws;

/// <summary>Turns taps and drags on the board into selections and swaps.</summary>
public sealed class ControlAssistant : SingleCoreController
{
    /// <summary>The part of a cell's width that a drag has to go before it swaps.</summary>
    const float SwapThreshold = 0.5f;

    /// <summary>The part of a cell's width by which a hand may slip in a tap.</summary>
    const float TapSlip = 0.2f;

    readonly SwipeSpeedDetector swipe = new(maxVelocitySamples: 5, minSwipeSpeed: 0.4f, maxSwipeSpeed: 1.15f);
    Slot? pressed;
    Vector2 pressPoint;
    bool isTapDue;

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

    /// <summary>The way on the screen from where a cell was pressed to a position; zero if none is pressed.</summary>
    public Vector2 GetPressedSlotMoveVector(Vector2 position) =>
        pressed == null ? Vector2.Zero : position - pressPoint;

    protected override void OnFrame()
    {
        if (TimeScaleUtil.TimeScale == 0)
        {
            pressed = null;
            return;
        }
        if (Input.WentDown) Press();
        // A flick can be over before its way was seen.
        else if ((Input.Held || Input.WentUp) && pressed != null) Drag(pressed);
        if (Input.Held) return;
        if (Input.WentUp && isTapDue && pressed != null) Tap(pressed);
        pressed = null;
    }

    void Press()
    {
        pressed = null;
        if (!UIEvents.Enabled || UIEvents.IsPointerOver) return;
        if (Core.GetOrDefault<SessionAssistant>()?.matchBlockers.Count > 0) return;
        pressed = GetSlotFromTouch();
        pressPoint = Input.Position;
        swipe.StartTracking(Input.Position);
        isTapDue = !UIEvents.IsPressUsed && IsSelectedNear(pressed);
        if (!UIEvents.IsPressUsed && !isTapDue) pressed?.Activate();
    }

    /// <summary>A tap here would do more than select: only the release tells it from the beginning of a drag.</summary>
    static bool IsSelectedNear(Slot? slot) => slot != null && Slot.activeSlot is { } selected
        && (slot == selected || Array.Exists(Utils.straightSides, side => slot[side] == selected));

    void Tap(Slot slot)
    {
        // Too short a drag only selects.
        if (Vector2.Distance(Input.Position, pressPoint) > slotWidth * TapSlip) Slot.activeSlot?.Deactivate();
        slot.Activate();
    }

    void Drag(Slot from)
    {
        swipe.UpdateTracking(Input.Position);
        var way = GetPressedSlotMoveVector(GetTouchPos());
        float threshold = slotWidth * SwapThreshold;
        if (MathF.Abs(way.X) < threshold && MathF.Abs(way.Y) < threshold)
        {
            if (Slot.activeSlot == from || isTapDue && SessionAssistant.CanSwapToSlot(from))
                from.chip?.Follow(GetTouchRay() - BoardCamera.ScreenToWorld(pressPoint));
            return;
        }

        isTapDue = false;
        Slot.activeSlot?.Deactivate();
        var side = MathF.Abs(way.X) > MathF.Abs(way.Y)
            ? way.X > 0 ? Side.Right : Side.Left
            : way.Y > 0 ? Side.Top : Side.Bottom;
        // Beyond the board's edge there is nothing to swap with, but the hand can come back.
        if (from[side] is not { slotCollider.Enabled: true } && GetSlotFromTouch() == null) return;
        pressed = null;
        if (from.chip is { } chip) swap?.Invoke(chip, side, swipe.GetSwipeSpeed());
    }
}
