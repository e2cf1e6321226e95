using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class SimpleBomb
{
    protected override void AddStruck(HashSet<Chip> stack, Chip? secondary, bool isMix, List<int2>? toCrush)
    {
        if (chip.slot is not { } slot) return;
        if (toCrush != null) chip.willDestroy = true;
        switch (isMix ? secondary?.chipType : null)
        {
            case ChipType.SimpleBomb:
                var middle = Core.Get<SessionAssistant>()?.swipeCoord ?? slot.coord;
                foreach (var struck in GetExplosionArea(middle, MixRadius))
                    GetDangeredIn(struck, stack, origin: null, toCrush);
                return;
            case ChipType.MultiColorBomb:
                secondary!.GetDangeredChips(stack, chip, isMix: true, toCrush);
                return;
            case ChipType.CrossBomb or ChipType.Bird:
                // The other special leads this mix, and adds what both strike.
                return;
        }
        foreach (var side in allSides)
            if (slot[side] is { } struck) GetDangeredIn(struck, stack, chip, toCrush);
        if (isMix) secondary?.GetDangeredChips(stack, toCrush: toCrush);
    }

    /// <summary>Adds the chips that a flower would strike if it were carried to that cell.</summary>
    public static void GetDangeredDistantChips(HashSet<Chip> stack, int2 coord, Chip secondary, List<int2>? toCrush)
    {
        foreach (var side in (Side[])[Side.Null, .. allSides])
        {
            if (Slot.GetSlot(coord + side) is not { } slot) continue;
            slot.chip?.GetDangeredChips(stack, secondary, isMix: false, toCrush);
            if (slot.hasBlock) AimAt(slot, toCrush);
        }
    }

    /// <summary>Marks the obstacles that a flower is going to hit from there, so that others leave them
    /// alone.</summary>
    public static void SetTakenTargetForExplosionAt(int2 coord)
    {
        foreach (var side in allSides)
            if (Slot.GetSlot(coord + side)?.GetBlockLogic() is { } obstacle) obstacle.isTakenTarget = true;
    }

    static void GetDangeredIn(Slot slot, HashSet<Chip> stack, Chip? origin, List<int2>? toCrush)
    {
        if (slot is { HasSolidBlock: false, chip: { isBlock: false } struck })
            struck.GetDangeredChips(stack, origin, isMix: false, toCrush);
        AimAt(slot, toCrush);
    }
}
