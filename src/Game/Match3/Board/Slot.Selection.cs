using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class Slot
{
    const float DoubleTapTime = 0.7f;

    static Chip? activeChip;

    double lastActivationTime;

    /// <summary>The player selects this cell, or leaves it.</summary>
    public event Action? OnSlotActivation, OnSlotDeactivation;

    public static Slot? activeSlot { get; private set; }
    public static Slot? lastActiveSlot { get; private set; }

    /// <summary>A tap: selects the cell, or swaps with the neighbour that is selected.</summary>
    public void Activate()
    {
        if (Core.GetOrDefault<FieldAssistant>()?.currentState != FieldAssistant.State.Idle) return;
        if (Core.GetOrDefault<SessionAssistant>()?.currentState != SessionAssistant.State.Field) return;

        var selected = activeSlot;
        selected?.Deactivate();
        if (selected == this)
            CheckDoubleClickActivation();
        else if (!AnswerTouch())
            return;
        else if (selected?.chip is { } moved && SideOf(selected) is var side and not Side.Null)
            Chip.Swap(moved, side.MirrorSide(), swipeSpeed: 1);
        else
            Select();
    }

    public void Deactivate()
    {
        if (activeSlot != null) OnSlotDeactivation.SafeInvoke();
        lastActiveSlot = activeSlot;
        activeSlot = null;
        activeChip?.Deactivate();
        activeChip = null;
        look?.Deselect();
    }

    /// <summary>Ends the selection if its chip has left the cell: the next tap would swap another one.</summary>
    internal static void DeactivateIfChipLeft()
    {
        if (activeSlot?.chip != activeChip) activeSlot?.Deactivate();
    }

    /// <summary>Pulses once for a hint.</summary>
    public void Glow(float halfDuration) => look?.Glow(halfDuration);

    /// <summary>Draws the cell's share of the line around a group of cells.</summary>
    public void DrawOutline(IReadOnlyList<Slot> surroundingSlots)
    {
        foreach (var side in straightSides)
            look?.Outline.Show(side, this[side] is not { } next || !surroundingSlots.Contains(next));
    }

    public void DisableOutline() => look?.DisableOutline();

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount)
    {
        chip?.Flashing(eventCount);
        soapBubble?.Flashing(eventCount);
    }

    /// <summary>A booster on this cell would win the level.</summary>
    public void BoosterFlash() => FxBoosterHintSlot.MakeHint(Node.Position);

    public void StopFlashing()
    {
        look?.Outline.Hide();
        chip?.StopFlashing();
    }

    /// <summary>Lets the cell's chip or obstacle react to the player's finger. False if it can't be selected.</summary>
    bool AnswerTouch()
    {
        if (block?.AllowsActivation() == false) return false;
        (chip?.chipBlock as ITappable)?.Tap();
        return chip?.chipBlock?.AllowsActivation() != false;
    }

    void Select()
    {
        activeSlot = this;
        lastActivationTime = Time.Now;
        activeChip = chip;
        chip?.Activate();
        look?.Select();
        OnSlotActivation.SafeInvoke();
        if (jelly != null) AnalyticHelper.LogFtue(FTUEEventType.tap_pillow);
        if (soapBubble != null) AnalyticHelper.LogFtue(FTUEEventType.tap_bubble);
    }

    /// <summary>Sets a special off at a second tap, if the pet has the ability for that.</summary>
    void CheckDoubleClickActivation()
    {
        bool goesOff = chip?.chipType switch
        {
            ChipType.SimpleBomb => M3Helper.BombTapDestroyEnabled,
            ChipType.CrossBomb => M3Helper.CrossTapDestroyEnabled,
            ChipType.Bird => M3Helper.BirdTapDestroyEnabled,
            _ => false,
        };
        if (!goesOff || Time.Now - lastActivationTime > DoubleTapTime) return;
        Core.Get<SessionAssistant>()?.EventCounter();
        chip!.DestroyChip();
    }

    Side SideOf(Slot other) => Array.Find(straightSides, side => this[side] == other);
}
