namespace Purlpaws;

public sealed partial class SlotGravity
{
    /// <summary>Moves the chip one step if it can.</summary>
    /// <param name="isHeavy">It may change places with the chip below.</param>
    public bool GravityReaction(bool isHeavy)
    {
        if (!CanMove || slot.chip is not { busy: false }) return false;
        if (canGravDown)
        {
            if (CanMoveToSlot(btmGravSlot!, isHeavy)) return ChipSwap(btmGravSlot!);
            if (slot.isFarEnter && MoveFar(isHeavy)) return true;
        }
        return Slide();
    }

    /// <summary>Out at the other end of a tube or a portal; if that of a tube is taken, into a cell beside.</summary>
    bool MoveFar(bool isHeavy)
    {
        var target = CanMoveToFarSlot(isHeavy) ? slot.farExitSlot
            : !slot.chip!.canSlide ? null
            : CanSlideToFarSlot(slot.farExitLeft) ? slot.farExitLeft
            : CanSlideToFarSlot(slot.farExitRght) ? slot.farExitRght
            : null;
        return target != null && ChipSwap(target, isTubeMoving: slot.isTubeEnter);
    }

    /// <summary>The chip goes on; one that is there comes here.</summary>
    bool ChipSwap(Slot next, bool isTubeMoving = false)
    {
        var (chip, lighter) = (slot.chip!, next.chip);
        next.chip = chip;
        chip.isTubeMoving |= isTubeMoving;
        if (lighter == null) return true;

        slot.chip = lighter;
        lighter.isTubeMoving |= isTubeMoving;
        return true;
    }

    bool Slide() =>
        slot.chip!.canSlide && (SlideTo(leftGravSlot, canGravLeft) || SlideTo(rghtGravSlot, canGravRght));

    bool SlideTo(Slot? target, bool isOpen)
    {
        // A toy that is where it can leave stays.
        if (!isOpen || slot.sugarDropSlot && slot.chip!.chipType == ChipType.Sugar) return false;
        return target is { isTube: false, hasChip: false, slotGravity.shadow: true }
            && CanEnter(target) && !IsSlideBlockedIntoEmptyFarExitSlot(target) && ChipSwap(target);
    }

    static bool CanMoveToSlot(Slot target, bool isHeavy)
    {
        if (target.isTube || !CanEnter(target)) return false;
        return !target.hasChip || isHeavy && CanMoveToSlotWithChip(target);
    }

    static bool CanMoveToSlotWithChip(Slot target) => target.chip is { busy: false, isBlock: false }
        && !target.vineLocked && !target.soapLocked && !M3Helper.SlotIsSugarAndNothingElseBelow(target);

    bool CanMoveToFarSlot(bool isHeavy) => slot.farExitSlot is { } exit && CanEnter(exit)
        && (!exit.hasChip || isHeavy && exit.chip!.chipBlock is not { isHeavy: true });

    static bool CanSlideToFarSlot(Slot? target) => target is { hasChip: false, isTube: false, generator: false }
        && target.slotGravity.shadow && CanEnter(target) && !IsSlideBlockedIntoEmptyFarExitSlot(target);

    /// <summary>A chip that comes through a tube or a portal has right of way over one that would slide in.</summary>
    static bool IsSlideBlockedIntoEmptyFarExitSlot(Slot target) =>
        target.isFarExit && target.farEnterSlot is { hasChip: true } entry && CanEnter(entry)
            && entry.slotGravity.CanMoveToFarSlot(isHeavy: false);

    static bool CanEnter(Slot target) => target.cacheData.blockableBlock.Value < 1;
}
