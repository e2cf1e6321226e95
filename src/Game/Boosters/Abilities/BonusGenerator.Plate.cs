using static Sorrel.Utils.Utils;

namespace Purlpaws;

// The cells for the plate's specials: in good moves for a player who needs help, out of the way for one who doesn't.
public static partial class BonusGenerator
{
    /// <summary>A chip that is worth no more than so many plain ones is no loss.</summary>
    const int LowValue = 3;

    /// <summary>Fills the set up to <paramref name="count"/> cells, as far as the board has any.</summary>
    public static HashSet<Slot> GetSlotsWithMoves(int count, HashSet<Slot>? result = null)
    {
        result ??= [];
        if (count <= 0) return result;

        var moves = Session.FindMoves(calcDepth: 0, calcPotential: true);
        return GetSlotsWithMoves(count, result, moves, FishBowl.ChooseMode("Choosing Ability targets for DD"));
    }

    /// <summary>The best cells for specials, then any with plain chips.</summary>
    /// <param name="allowedWallSlots">The last ones, up to this number, come only from cells at walls.</param>
    public static HashSet<Slot> GetSlotsForPowerups(int count, int allowedWallSlots, HashSet<Slot>? result = null)
    {
        result ??= [];
        ShuffleAndAddSlots(result, Session.balancer.GetBestSlotsForPowerupPlacement(), count);
        if (result.Count >= count) return result;

        var atWalls = Balancer.GetSlotsAroundWalls();
        ShuffleAndAddSlots(result, Slot.GetAll(IsValidSlotForPowerup),
            count - Math.Min(allowedWallSlots, atWalls.Count));
        ShuffleAndAddSlots(result, atWalls, count);
        return result;
    }

    internal static HashSet<Slot> GetSlotsWithMoves(
        int count, HashSet<Slot> result, List<Move> moves, TrackerConditionType? steering)
    {
        if (steering == TrackerConditionType.Harder) TryAddLowValueChipsToBonusSpawnNotInMoves(result, moves, count);

        var ofThree = moves.Where(static move => move.solution?.chips.Count == 3);
        List<Move> ordered = steering switch
        {
            TrackerConditionType.Harder => [.. ofThree.OrderBy(static move => move.potential - move.solution!.y)],
            TrackerConditionType.Easier => [.. moves.OrderByDescending(static move => move.potential)],
            _ => [.. ofThree.OrderBy(static _ => RandomSource.Shared.Next())],
        };
        bool nearSpecials = steering == TrackerConditionType.Easier;

        AddFrom(ordered, allSides);
        AddFrom(ordered, straightSides);
        AddFrom(moves.OrderBy(static move => move.potential), allSides);
        return result.Count < count ? GetSlotsForPowerups(count, allowedWallSlots: 0, result) : result;

        void AddFrom(IEnumerable<Move> candidates, Side[] apart)
        {
            foreach (var move in candidates)
            {
                if (result.Count >= count) return;
                if (!AddChipFromSolution(move.solution, result, nearSpecials, apart))
                    AddChipFromSolution(move.extraSolution, result, nearSpecials, apart);
            }
        }
    }

    /// <summary>
    /// Adds the match's first chip that stands apart from the others, unless the match has given one before.
    /// </summary>
    static bool AddChipFromSolution(Solution? solution, HashSet<Slot> result, bool nearSpecials, Side[] apart)
    {
        foreach (var chip in solution?.chips ?? [])
        {
            if (chip.slot is not { } slot || !IsValidSlotForPowerup(slot)) continue;
            if (result.Contains(slot)) return false;
            if (StandsApart(slot, result, nearSpecials, apart)) return result.Add(slot);
        }
        return false;
    }

    /// <summary>Tries as many cheap chips of the board's upper half as are asked for, none of them in a move.</summary>
    static void TryAddLowValueChipsToBonusSpawnNotInMoves(HashSet<Slot> result, List<Move> moves, int count)
    {
        var cheap = Slot.GetAll(static slot => IsValidSlotForPowerup(slot) && slot.coord.y >= Slot.AllHeight / 2,
            static chip => chip.GetPotencial() <= LowValue * Match3PotentialsMap.SimpleChip);
        foreach (var move in moves)
        {
            RemoveSlotFromMoveChips(cheap, move.solution);
            RemoveSlotFromMoveChips(cheap, move.extraSolution);
        }
        cheap.Shuffle();
        foreach (var slot in cheap.Take(count))
            if (result.Count < count && StandsApart(slot, result, nearSpecials: false, allSides)) result.Add(slot);
    }

    static void RemoveSlotFromMoveChips(List<Slot> slots, Solution? solution) =>
        slots.RemoveAll(slot => solution?.chips.Contains(slot.chip!) == true);

    static bool StandsApart(Slot slot, HashSet<Slot> chosen, bool nearSpecials, Side[] sides) =>
        !Array.Exists(sides, side => Slot.GetSlot(slot.coord + side) is { hasBlock: false, chip: { } chip } next
            && (chosen.Contains(next) || !nearSpecials && Chip.IsPowerupOrMulti(chip.chipType)));

    static void ShuffleAndAddSlots(HashSet<Slot> result, List<Slot> slots, int target)
    {
        slots.Shuffle();
        foreach (var slot in slots)
            if (result.Count < target) result.Add(slot);
    }
}
