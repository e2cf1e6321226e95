namespace Purlpaws;

public sealed partial class SlotGravity
{
    /// <summary>Moves the chip one step if it can.</summary>
    /// <param name="isHeavy">It may change places with the chip below.</param>
    public bool GravityReaction(bool isHeavy)
    {
        if (!CanMove || slot.chip is not { busy: false } chip) return false;
        if (canGravDown)
        {
            if (CanMoveTo(btmGravSlot!, isHeavy)) return MoveTo(btmGravSlot!);
            if (slot.isFarEnter && FindFarTarget(chip, isHeavy) is { } target)
            {
                chip.isTubeMoving |= slot.isTubeEnter;
                if (target.chip is { } lighter) lighter.isTubeMoving |= slot.isTubeEnter;
                return MoveTo(target);
            }
        }
        return chip.canSlide && (SlideTo(leftGravSlot, canGravLeft) || SlideTo(rghtGravSlot, canGravRght));
    }

    Slot? FindFarTarget(Chip chip, bool isHeavy) =>
        CanMoveFar(isHeavy) ? slot.farExitSlot
        : !chip.canSlide ? null
        : CanSlideBesideExit(slot.farExitLeft) ? slot.farExitLeft
        : CanSlideBesideExit(slot.farExitRght) ? slot.farExitRght
        : null;

    /// <summary>A chip that is there comes here.</summary>
    bool MoveTo(Slot next)
    {
        var lighter = next.chip;
        next.chip = slot.chip;
        if (lighter != null) slot.chip = lighter;
        return true;
    }

    bool SlideTo(Slot? target, bool isOpen)
    {
        // A toy that is where it can leave stays.
        if (!isOpen || slot.sugarDropSlot && slot.chip!.chipType == ChipType.Sugar) return false;
        return target is { isTube: false, hasChip: false, slotGravity.shadow: true }
            && CanEnter(target) && !IsExpectingFarChip(target) && MoveTo(target);
    }

    static bool CanMoveTo(Slot target, bool isHeavy)
    {
        if (target.isTube || !CanEnter(target)) return false;
        return !target.hasChip || isHeavy && CanSinkBelow(target);
    }

    static bool CanSinkBelow(Slot target) => target.chip is { busy: false, isBlock: false }
        && !target.vineLocked && !target.soapLocked && !M3Helper.SlotIsSugarAndNothingElseBelow(target);

    bool CanMoveFar(bool isHeavy) => slot.farExitSlot is { } exit && CanEnter(exit)
        && (!exit.hasChip || isHeavy && exit.chip!.chipBlock is not { isHeavy: true });

    static bool CanSlideBesideExit(Slot? target) => target is { hasChip: false, isTube: false, generator: false }
        && target.slotGravity.shadow && CanEnter(target) && !IsExpectingFarChip(target);

    /// <summary>Who comes through a tube or a portal goes before those who slide.</summary>
    static bool IsExpectingFarChip(Slot target) => target.isFarExit && target.farEnterSlot is { hasChip: true } entry
        && CanEnter(entry) && entry.slotGravity.CanMoveFar(isHeavy: false);

    static bool CanEnter(Slot target) => target.cacheData.blockableBlock.Value < 1;
}
