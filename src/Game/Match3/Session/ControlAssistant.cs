namespace Purlpaws;

/// <summary>Turns taps and drags on the board into selections and swaps.</summary>
public sealed class ControlAssistant : SingleCoreController
{
    /// <summary>The part of a cell's width that a drag has to go before it swaps.</summary>
    const float SwapThreshold = 0.5f;

    /// <summary>So little is enough if the hand lets go over the cell to which it has drawn.</summary>
    const float ShortestSwap = 0.3f;

    /// <summary>The part of a cell's width by which a hand may slip in a tap.</summary>
    const float TapSlip = 0.2f;

    readonly SwipeSpeedDetector swipe = new(maxVelocitySamples: 5, minSwipeSpeed: 0.4f, maxSwipeSpeed: 1.15f);

    // The press that lasts: where it began, and what was seen there.
    Slot? pressed;
    Chip? held;
    Vector2 pressPoint;
    bool isTapDue, isForBooster;

    static Camera BoardCamera => Core.Get<CameraManager>()!.board;

    /// <summary>A drag asks for a swap: the chip, the side, and how fast the hand was.</summary>
    public event Action<Chip, Side, float>? swap = Chip.Swap;

    /// <summary>A cell was pressed and let go on the spot.</summary>
    public event Action<Slot>? tap;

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

    // When the window gets another size, the hand lies elsewhere on the board.
    protected override void OnRegister() => Screen.Fit(this, () => pressed = null);

    protected override void OnFrame()
    {
        // A pause ends the press, as does another window: nobody sees when it is released.
        if (TimeScaleUtil.TimeScale == 0 || Input.IsPressLost) pressed = null;
        else if (Input.WentDown) Press();
        // A flick can be over before its way was seen.
        else if (pressed != null) Drag(pressed);
        if (Input.Held) return;
        if (isTapDue && pressed != null) Tap(pressed);
        pressed = null;
    }

    void Press()
    {
        pressed = null;
        if (!UIEvents.Enabled || UIEvents.IsPointerOver) return;
        if (Core.GetOrDefault<SessionAssistant>()?.matchBlockers.Count > 0) return;
        pressed = GetSlotFromTouch();
        held = ChipSeenIn(pressed);
        pressPoint = Input.Position;
        swipe.StartTracking(Input.Position);
        isForBooster = tap != null;
        isTapDue = isForBooster || !UIEvents.IsPressUsed && IsSelectedNear(pressed);
        // The cell of a chip that a belt carries away already has the next one.
        if (!UIEvents.IsPressUsed && !isTapDue && held == pressed?.chip) pressed?.Activate();
    }

    /// <summary>
    /// A cell's chip may still fall there from afar, and another one pass. One that is being swapped comes back if
    /// nothing matches, and the hand is often there first.
    /// </summary>
    static Chip? ChipSeenIn(Slot? slot) => slot?.chip is { } chip
        && (Core.GetOrDefault<SessionAssistant>() is { swaping: true }
            || M3Helper.GetSlotFromPosition(chip.Node.Position) == slot) ? chip : null;

    /// <summary>A tap here would do more than select: only the release tells it from the beginning of a drag.</summary>
    static bool IsSelectedNear(Slot? slot) => slot != null && Slot.activeSlot is { } selected
        && (slot == selected || Array.Exists(Utils.straightSides, side => slot[side] == selected));

    void Tap(Slot slot)
    {
        slot.Activate();
        tap?.Invoke(slot);
    }

    void Drag(Slot from)
    {
        if (from.chip != held || isForBooster != (tap != null))
        {
            // The chip has left from under the hand, or the booster that the hand held.
            pressed = null;
            return;
        }
        swipe.UpdateTracking(Input.Position);
        var way = GetPressedSlotMoveVector(Input.Position) / slotWidth;
        if (isTapDue && way.Length() > TapSlip)
        {
            isTapDue = false;
            Slot.activeSlot?.Deactivate();
            from.Activate();
        }
        var side = MathF.Abs(way.X) > MathF.Abs(way.Y)
            ? way.X > 0 ? Side.Right : Side.Left
            : way.Y > 0 ? Side.Top : Side.Bottom;
        bool isOverNext = !Input.Held && GetSlotFromTouch() is { } reached && reached == from[side];
        if (MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) < (isOverNext ? ShortestSwap : SwapThreshold))
        {
            if (Slot.activeSlot == from) held?.Follow(GetTouchRay() - BoardCamera.ScreenToWorld(pressPoint));
            return;
        }

        Slot.activeSlot?.Deactivate();
        // Where there is no cell, the hand can still turn.
        if (from[side] is not { slotCollider.Enabled: true }) return;
        pressed = null;
        if (held != null) swap?.Invoke(held, side, swipe.GetSwipeSpeed());
    }
}
