using static Sorrel.Utils.Utils;

namespace Purlpaws;

// Hits on obstacles in a look-ahead. The obstacles' own rules play, tell and wait, so these stand in for them: near
// enough to rate a move, and on the board they change only what a FieldState puts back.
public sealed partial class Balancer
{
    /// <summary>Chooses the colours of chips from obstacles, without a draw from the level's dice.</summary>
    Random simpleRandom => field ??= new Random();

    /// <summary>A matched chip hits all in its cell and beside it; true if an obstacle has moved or gone.</summary>
    public bool ChipCrush(Chip chip, List<int2> toRemove)
    {
        if (chip.slot is not { } slot || movementSlots.Contains(slot.coord)) return false;
        chip.willDestroy = true;
        JellyCrush(slot);
        BubbleCrush(slot);
        return BlockCrush(slot, chip.movedByPlayer || chip.autoMatch, checkSides: true, chip.color, toRemove);
    }

    public static void JellyCrush(Slot slot)
    {
        if (slot.jelly is { } pillow && Jelly.CanCrushOnSlot(slot) && --pillow.level <= 0) slot.jelly = null;
    }

    public static void BubbleCrush(Slot slot)
    {
        if (Jelly.CanCrushOnSlot(slot)) slot.soapBubble = null;
    }

    /// <summary>Hits the obstacle of a cell; true if any has moved or gone.</summary>
    /// <param name="toRemove">Gets the cells of thimbles and extra moves beside it.</param>
    public bool BlockCrush(Slot slot, bool byUser, bool checkSides, ChipColor color, List<int2> toRemove)
    {
        bool isChanged = (slot.hasChip || slot.hasBlock) && movementSlots.Add(slot.coord)
            && slot.GetBlockLogic() is { } own && HitDirectly(own, slot, byUser, color);
        if (!checkSides) return isChanged;

        foreach (var side in straightSides)
        {
            if (slot[side] is not { } near || movementSlots.Contains(near.coord)) continue;
            if (near.GetBlockLogic() is { } block)
            {
                if (!block.CanBeCrushedByNearSlot()) continue;
                movementSlots.Add(near.coord);
                isChanged |= Hit(block, near, byUser, color);
            }
            else if (slot.chip is not { thimbleImmuned: true }
                && near.chip is { chipType: ChipType.Thimble or ChipType.ExtraMoves } cargo
                && Reaches(M3Helper.GetDestroyType(cargo.chipType), byUser))
            {
                AddToRemove(toRemove, near.coord);
            }
        }
        return isChanged;
    }

    /// <summary>The chip that was in an obstacle takes its cell.</summary>
    public void OnBlockFullCrush(IBlockLogic block)
    {
        var slot = block is ChipBlockBase carried ? carried.chip.slot : block.slot;
        if (slot == null || block.bombType == ChipType.None) return;

        var (type, color) = block.spawns[0].spawnChipIdentity;
        if (color == ChipColor.Random && !M3Helper.IsNoneColorType(type))
            color = LevelInPlay.Profile!.GetOnUpdateColors().GetRandom(simpleRandom);
        var chip = GetSimpleChip(color);
        chip.SetLogic(logicPool.GetLogic(type));
        (chip.logic as ExtraMoves)?.SetExtraMovesAmount(block.spawnExtraMovesAmount);
        slot.chip = chip;
    }

    static bool Reaches(IBlock.DestroyType destroyType, bool byUser) =>
        destroyType == IBlock.DestroyType.All || destroyType == IBlock.DestroyType.UserOnly && byUser;

    bool HitDirectly(IBlockLogic block, Slot slot, bool byUser, ChipColor color)
    {
        block.isTakenTarget = false;
        switch (block)
        {
            case Branch moth:
                ChaseOff(moth, slot);
                return true;
            case Basket when byUser:
                block.level = block.level == Basket.MaxLevels ? 1 : block.level + 1;
                return false;
            case Net:
                slot.chip?.willDestroy = false;
                _toRemove.Remove(slot.coord);
                break;
        }
        return Hit(block, slot, byUser, color);
    }

    /// <summary>Hits an obstacle; true if it is gone.</summary>
    bool Hit(IBlockLogic block, Slot slot, bool byUser, ChipColor color)
    {
        if (!Reaches(block.destroyType, byUser)) return false;
        switch (block.type)
        {
            case BlockType.Scissors or BlockType.Soap:
            case BlockType.PinCushion when block.color != color:
                return false;
            case BlockType.Cake or BlockType.CakePart:
                return HitCake(block, color);
            case BlockType.CakeSmall:
                if (block.colors.Remove(color) && block.colors.Count == 0) block.level = 0;
                break;
            default:
                block.level--;
                break;
        }
        if (block.level > 0) return false;

        if (block is ChipBlockBase carried) carried.chip.chipBlock = null;
        else slot.block = null;
        OnBlockFullCrush(block);
        slot.SetDirty();
        return true;
    }

    static void ChaseOff(Branch moth, Slot slot)
    {
        if (--moth.level > 0 && moth.GetFlySlots().GetRandom(random) is { } perch)
            (perch.block, moth.slot) = (moth, perch);
        slot.block = null;
    }
}
