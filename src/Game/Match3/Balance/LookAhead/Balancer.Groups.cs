namespace Purlpaws;

// Obstacles of several cells in a look-ahead, which go as one: cakes and carpets.
public sealed partial class Balancer
{
    /// <summary>
    /// For each carpet, the chips that it still wanted and those that have gone since; read when first needed.
    /// </summary>
    SlotColorCount[]? _slotColors;

    SlotColorCount[] slotColors => _slotColors ??=
    [
        .. Slot.allIndexed.Select(static slot => slot?.block).OfType<BlockerZone>().Where(static zone => zone.isRoot)
            .Select(static root => new SlotColorCount(
                root.slot.coord.x, root.slot.coord.y, root.zoneColor, root.chipsCount - root.collectedColor)),
    ];

    public void ClearSlotColors() => _slotColors = null;

    /// <summary>Removes carpets that have all their chips.</summary>
    public void CheckBlockerZonesDestruction()
    {
        bool isChanged = false;
        foreach (var counter in slotColors)
        {
            if (counter.isCollected || counter.count < counter.totalCount) continue;
            if (Slot.GetSlot(counter.x, counter.y)?.block is BlockerZone root)
                isChanged |= DestroyBlockerZoneRoot(root);
        }
        if (isChanged) SlotGravity.Reshading();
    }

    /// <summary>The whole carpet goes; false if this is not its root.</summary>
    public bool DestroyBlockerZoneRoot(BlockerZone blockerZone)
    {
        if (!blockerZone.isRoot) return false;
        if (FindCounter(blockerZone.zoneColor) is >= 0 and var place) slotColors[place].isCollected = true;
        foreach (var coord in blockerZone.coords)
        {
            if (Slot.GetSlot(coord) is not { block: BlockerZone part } slot) continue;
            OnBlockFullCrush(part);
            slot.block = null;
        }
        return true;
    }

    void CountForZones(ChipColor color)
    {
        if (FindCounter(color) is >= 0 and var place) slotColors[place].count++;
    }

    /// <summary>The first of that colour; -1 if there is none.</summary>
    int FindCounter(ChipColor color)
    {
        for (int i = 0; i < slotColors.Length; i++)
            if (slotColors[i].color == color) return i;
        return -1;
    }

    /// <summary>Takes a colour off a cake; true if it was the last one.</summary>
    bool HitCake(IBlockLogic part, ChipColor color)
    {
        // A main part under a soap is not on its cell, so no FieldState would put its colours back.
        if (part is not Cake { mainCake: { } main } || main.slot.block != main) return false;
        if (!main.RemoveColor(color) || main.colors.Count > 0) return false;

        main.level = 0;
        foreach (var slot in main.parts)
        {
            if (slot.block is not Cake piece) continue;
            slot.block = null;
            OnBlockFullCrush(piece);
        }
        return true;
    }
}
