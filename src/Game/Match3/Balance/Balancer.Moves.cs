namespace Purlpaws;

public sealed partial class Balancer
{
    static readonly Side[] swapSides = [Side.Right, Side.Top];

    /// <summary>All swaps that come to anything.</summary>
    /// <param name="calcDepth">See <see cref="CalcMove"/>.</param>
    public List<Move> FindMoves(int calcDepth = 0, bool calcPotential = true)
    {
        var moves = new List<Move>();
        foreach (var (from, to) in PossibleSwaps())
            if (CalcMove(from, to, calcDepth, calcPotential) is { potential: > 0 } move) moves.Add(move);

        if (moves.Count == 0 || GetFireworksChips() is not { Count: > 0 } fireworks) return moves;
        foreach (var move in moves)
        {
            // The special is worked out from where the chips would lie.
            AnalizSwap(move.from, move.to);
            move.potential += GetFireworksPotentialsForSolution(fireworks, move.solution)
                + GetFireworksPotentialsForSolution(fireworks, move.extraSolution);
            AnalizSwap(move.from, move.to);
        }
        return moves;
    }

    /// <summary>Stops at the first one that it finds. Asked each frame, so it leaves nothing to collect.</summary>
    public bool IsAnyMoveAvailable()
    {
        foreach (var slot in Slot.allIndexed)
            foreach (var side in swapSides)
                if (PossibleSwap(slot, side) is var (from, to) && CalcMovePossibility(from, to)) return true;
        return false;
    }

    /// <summary>Works out what a swap would match, and what that is worth.</summary>
    /// <param name="calcDepth">So many steps of the cascade after it count too, as far as no new chip is part of
    /// it.</param>
    public Move CalcMove(Slot slotA, Slot slotB, int calcDepth = 0, bool calcPotential = true)
    {
        AnalizSwap(slotA.coord, slotB.coord);
        var atA = FindBest(slotA, slotB, calcPotential);
        var atB = FindBest(slotB, slotA, calcPotential);
        AnalizSwap(slotA.coord, slotB.coord);

        bool isAMain = atB == null || atA != null && (atA.mix || atA.potential > atB.potential);
        var move = new Move
        {
            from = slotA.coord, to = slotB.coord,
            solution = isAMain ? atA : atB,
            extraSolution = !isAMain ? atA : atA is { mix: true } ? null : atB,
            potential = (atA?.potential ?? 0) + (atB?.potential ?? 0),
        };
        if (calcDepth >= 1 && move.solution != null) move.potential += LookAhead(move, calcDepth);
        return move;
    }

    /// <summary>The swap makes a match or a mix.</summary>
    public static bool CalcMovePossibility(Slot slotA, Slot slotB)
    {
        AnalizSwap(slotA.coord, slotB.coord);
        bool isPossible = IsMatch(slotA) || IsMatch(slotB) || FastBalancer.PowerupMatchPossible(slotA, slotB);
        AnalizSwap(slotA.coord, slotB.coord);
        return isPossible;
    }

    /// <summary>
    /// Exchanges two chips to see what would come of it; what is seen of them stays. Twice is as before.
    /// </summary>
    public static void AnalizSwap(int2 from, int2 to)
    {
        if (Slot.GetSlot(from) is { } slotA && Slot.GetSlot(to) is { } slotB) Slot.ExchangeOnTrial(slotA, slotB);
    }

    static IEnumerable<(Slot From, Slot To)> PossibleSwaps()
    {
        foreach (var slot in Slot.allIndexed)
            foreach (var side in swapSides)
                if (PossibleSwap(slot, side) is { } swap) yield return swap;
    }

    /// <summary>
    /// The two cells of a possible swap, the one with a chip first; null if they can't change places.
    /// </summary>
    static (Slot From, Slot To)? PossibleSwap(Slot? slot, Side side)
    {
        if (slot?[side] is not { } next) return null;
        if (M3Helper.MovePossible(slot, side)) return (slot, next);
        return !slot.hasChip && M3Helper.MovePossible(next, side.MirrorSide()) ? (next, slot) : null;
    }

    /// <summary>Two chips that react when they are swapped do so, whatever else they would match.</summary>
    Solution? FindBest(Slot slot, Slot other, bool calcPotential) =>
        fastBalancer.MatchPowerupAnaliz(slot, other, pooledSolution: false, calcPotential)
        ?? FindMatch(slot, pooledSolution: false, calcPotential);
}
