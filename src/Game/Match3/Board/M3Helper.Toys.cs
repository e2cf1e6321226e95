namespace Purlpaws;

// The toys' way down, and what lies in it.
public static partial class M3Helper
{
    /// <summary>
    /// What is left to do on a level of toys: all that lies in their way, and a column for each to come.
    /// </summary>
    /// <param name="maxSugar">The toys that the level wants.</param>
    /// <param name="sessionSugar">The toys that are collected already.</param>
    /// <param name="onTargetFill">Called with column and row of each cell that is in the way.</param>
    public static int GetSugarDropTargetValue(LevelSlotData?[,] slots, int maxSugar, int sessionSugar,
        Action<int, int>? onTargetFill)
    {
        int longest = Math.Max(slots.GetLength(0), slots.GetLength(1)), toys = 0, obstacles = 0;
        foreach (var toy in slots)
        {
            if (toy?.GetSpawnChipIdentity(0).type != ChipType.Sugar) continue;
            toys++;
            var cell = toy;
            for (int steps = 0; steps < longest; steps++)
            {
                cell = GetNextGravitySlot(slots, cell.coord.x, cell.coord.y);
                if (cell == null || cell.GetSpawnChipIdentity(0).type == ChipType.Sugar) break;
                if (cell.GetSpawnChipIdentity(0).type != ChipType.None
                    || cell.GetBlockIdentity(0).blockType != BlockType.None)
                {
                    onTargetFill?.Invoke(cell.coord.x, cell.coord.y);
                    obstacles++;
                }
                if (cell.slotFlags.HasFlag(SlotFlags.ToyDrop)) break;
            }
        }
        return obstacles + CountToysToCome(maxSugar, toys + sessionSugar) * slots.GetLength(1);
    }

    /// <summary>What is left to do on a level of toys, counted on the live board.</summary>
    public static int GetSugarDropTargetValue(int fieldSizeX, int fieldSizeY, int maxSugar, int sessionSugar,
        Action<int, int>? onTargetFill)
    {
        int longest = Math.Max(fieldSizeX, fieldSizeY), obstacles = 0;
        foreach (var toy in SugarChip.all)
        {
            var cell = toy.chip.slot;
            for (int steps = 0; cell != null && steps < longest; steps++)
            {
                if (IsLedge(cell))
                {
                    obstacles += fieldSizeY;
                    break;
                }
                cell = cell.nextGravitySlot;
                if (cell == null || cell.chip?.chipType == ChipType.Sugar) break;
                if (cell.hasChip || cell.hasBlock)
                {
                    onTargetFill?.Invoke(cell.coord.x, cell.coord.y);
                    obstacles++;
                }
                if (cell.sugarDropSlot) break;
            }
        }
        return obstacles + CountToysToCome(maxSugar, SugarChip.all.Count + sessionSugar) * fieldSizeY;
    }

    /// <summary>
    /// Where a chip would fall next, but for walls and portals: straight on, else to the left, else to the right.
    /// </summary>
    public static LevelSlotData? GetNextGravitySlot(LevelSlotData?[,] slots, int x, int y)
    {
        if (CellAt(slots, new int2(x, y)) is not { gravity: not Side.Null and var gravity, coord: var coord })
            return null;
        var next = CellAt(slots, coord + gravity) ?? CellAt(slots, coord + gravity.RotateSide(1))
            ?? CellAt(slots, coord + gravity.RotateSide(-1));
        return next?.slotFlags.HasFlag(SlotFlags.Tube) == true
            ? GetTubeExitSlot(slots, next.coord.x, next.coord.y) : next;
    }

    /// <summary>The first cell after the tubes; their last if they lead nowhere.</summary>
    public static LevelSlotData? GetTubeExitSlot(LevelSlotData?[,] slots, int x, int y)
    {
        var cell = CellAt(slots, new int2(x, y));
        // Tubes can face each other.
        for (int steps = 0; cell != null && steps < slots.Length; steps++)
        {
            if (CellAt(slots, cell.coord + cell.gravity) is not { } next) break;
            cell = next;
            if (!cell.slotFlags.HasFlag(SlotFlags.Tube)) break;
        }
        return cell;
    }

    /// <summary>
    /// The cells on each toy's way that pass the test, its own too if it is held there. A cell on two ways is listed
    /// twice.
    /// </summary>
    public static List<Slot> GetAllSlotsUnderToys(Func<Slot, bool>? slotPredicate = null)
    {
        var found = new List<Slot>();
        int longest = Math.Max(Slot.AllWidth, Slot.AllHeight);
        foreach (var toy in SugarChip.all)
        {
            if (toy.chip.slot is not { } own) continue;
            if (own.HasSolidBlock && slotPredicate?.Invoke(own) != false) found.Add(own);

            var cell = own.nextGravitySlot;
            for (int steps = 0; cell != null && steps < longest; steps++, cell = cell.nextGravitySlot)
            {
                if (slotPredicate?.Invoke(cell) == false) continue;
                found.Add(cell);
                if (cell.sugarDropSlot) break;
            }
        }
        return found;
    }

    /// <summary>The way goes on beside it, where chips from above fill every gap before a toy could slide in.</summary>
    static bool IsLedge(Slot cell) =>
        cell is { slotGravity.canGravDown: false, nextGravitySlot: { } beside } && !beside.GetShadow();

    static int CountToysToCome(int wanted, int seen) => Math.Clamp(wanted - seen, 0, Math.Max(wanted, 0));
}
