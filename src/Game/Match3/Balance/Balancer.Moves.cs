namespace Purlpaws;

public sealed partial class Balancer
{
    static readonly Side[] swapSides = [Side.Right, Side.Top];

    /// <summary>All swaps that come to anything.</summary>
    public List<Move> FindMoves(bool calcPotential)
    {
        var moves = new List<Move>();
        foreach (var (from, to) in PossibleSwaps())
            if (CalcMove(from, to, calcPotential) is { potential: > 0 } move) moves.Add(move);
        return moves;
    }

    /// <summary>Stops at the first one that it finds.</summary>
    public bool IsAnyMoveAvailable()
    {
        foreach (var (from, to) in PossibleSwaps())
            if (CalcMovePossibility(from, to)) return true;
        return false;
    }

    /// <summary>What a swap comes to.</summary>
    public Move CalcMove(Slot slotA, Slot slotB, bool calcPotential)
    {
        Slot.ExchangeOnTrial(slotA, slotB);
        var atA = FindBest(slotA, slotB, calcPotential);
        var atB = FindBest(slotB, slotA, calcPotential);
        Slot.ExchangeOnTrial(slotA, slotB);

        bool isAMain = atB == null || atA != null && (atA.mix || atA.potential > atB.potential);
        return new Move
        {
            from = slotA.coord, to = slotB.coord,
            solution = isAMain ? atA : atB,
            extraSolution = !isAMain ? atA : atA is { mix: true } ? null : atB,
            potential = (atA?.potential ?? 0) + (atB?.potential ?? 0),
        };
    }

    /// <summary>The swap makes a match or a mix.</summary>
    static bool CalcMovePossibility(Slot slotA, Slot slotB)
    {
        Slot.ExchangeOnTrial(slotA, slotB);
        bool isPossible = IsMatch(slotA) || IsMatch(slotB) || IsMix(slotA, slotB);
        Slot.ExchangeOnTrial(slotA, slotB);
        return isPossible;
    }

    /// <summary>The chip of that cell is part of one.</summary>
    public static bool IsMatch(Slot slot)
    {
        int color = slot.cacheData.matchData.Value;
        return color >= 0 && (IsLine(slot, color) || Array.Exists(squares, sides => IsSquare(slot, sides, color)));
    }

    /// <summary>Each pair of neighbours that can change places; where one cell is empty, the other comes first.</summary>
    static IEnumerable<(Slot From, Slot To)> PossibleSwaps()
    {
        foreach (var slot in Slot.allIndexed)
        {
            if (slot == null) continue;
            foreach (var side in swapSides)
            {
                if (slot[side] is not { } next) continue;
                if (M3Helper.MovePossible(slot, side)) yield return (slot, next);
                else if (!slot.hasChip && M3Helper.MovePossible(next, side.MirrorSide())) yield return (next, slot);
            }
        }
    }

    Solution? FindBest(Slot slot, Slot other, bool calcPotential)
    {
        var match = FindMatch(slot, calcPotential);
        var mix = FindMix(slot, other, calcPotential);
        return mix != null && mix.potential > (match?.potential ?? 0) ? mix : match;
    }
}
