using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>Which of the possible swaps is worth a hint, and what the pet calls it.</summary>
static class MoveHints
{
    /// <summary>Which swaps to prefer when none is special, the best kind first.</summary>
    static readonly Predicate<Move>[] preferences =
    [
        IsClothesPotentialMove,
        static move => move.solution is { mix: true },
        static move => move.solution?.chips.Exists(static chip =>
            chip.chipType is ChipType.Bird or ChipType.SimpleBomb or ChipType.CrossBomb or ChipType.MultiColorBomb)
            == true,
    ];

    /// <summary>The match makes a special, mixes two, or feeds the pet.</summary>
    public static bool IsSolutionSpecial(Solution? solution) => solution != null
        && !solution.chips.Exists(static chip => chip.chipType == ChipType.Duck)
        && (solution.mix || solution.chips.Count > 3 || solution.chips.Count == 3 && IsAllFood(solution));

    /// <summary>
    /// The swap takes a toy to where it can't fall out of the board. Often no later swap brings it back, and the level
    /// can't be won any more.
    /// </summary>
    public static bool StrandsToy(Move move) => IsStranded(move.from, move.to) || IsStranded(move.to, move.from);

    /// <summary>How many cells with something for the goal the swap matches.</summary>
    public static int CountTargets(Move move)
    {
        Balancer.AnalizSwap(move.from, move.to);
        int count = CountIn(move.solution) + CountIn(move.extraSolution);
        Balancer.AnalizSwap(move.from, move.to);
        return count;

        static int CountIn(Solution? match) => match?.chips.Count(static chip => chip.slot?.HasTarget() == true) ?? 0;
    }

    /// <summary>The best special move; of several as good, the first, or one that catches more fish. The better match
    /// of each becomes its <see cref="Move.solution"/>.</summary>
    public static Move GetMoveByPriorityMap(List<Move> moves)
    {
        Move? best = null;
        int bestIndex = int.MaxValue;
        foreach (var move in moves)
        {
            int index = GetIndexForSolution(move.solution, move), extra = GetIndexForSolution(move.extraSolution, move);
            if (extra >= 0 && (index < 0 || extra < index))
                (move.solution, move.extraSolution, index) = (move.extraSolution, move.solution, extra);
            if (index < 0) continue;

            bool catchesMore = index == bestIndex && (IsAllFood(move.solution) || IsAllFood(move.extraSolution))
                && move.solution!.chips.Count > best!.solution!.chips.Count;
            if (index < bestIndex || catchesMore) (best, bestIndex) = (move, index);
        }
        if (best != null) return best;
        EngineLog.Error(
            $"Unable to find Hint priority map for current list of moves ({moves.Count}). Choosing random.");
        return moves.GetRandomElement(moves[0]);
    }

    public static List<Move> FilterPriorityMoves(List<Move> moves) =>
        Array.Find(preferences, moves.Exists) is { } preferred ? moves.FindAll(preferred) : moves;

    public static CatHintType GetHintTypeByMove(Move? move)
    {
        if (move?.solution is not { chips.Count: > 0 } solution) return CatHintType.None;
        if (solution.mix) return CatHintType.Mix;
        if (solution.chips.Exists(IsFood)) return CatHintType.FishCombo;
        foreach (var special in SpecialsThatFit(solution))
        {
            switch (special)
            {
                case ChipType.SimpleBomb: return CatHintType.FourInARow;
                case ChipType.MultiColorBomb: return CatHintType.FiveInARow;
                case ChipType.Bird: return CatHintType.TwoXTwo;
                case ChipType.CrossBomb: return GetCrossHintType(move, solution.color);
            }
        }
        return CatHintType.None;
    }

    /// <summary>The index of a match in the <see cref="MovesHintPriorityMap"/>, or -1.</summary>
    static int GetIndexForSolution(Solution? solution, Move move)
    {
        if (solution == null) return -1;
        var data = new MovesHintPriorityMap.MoveData { fishCombination = IsAllFood(solution) };
        if (solution.mix)
        {
            data.firstChipType = Slot.GetSlot(move.from)?.chip?.chipType ?? default;
            data.secondChipType = Slot.GetSlot(move.to)?.chip?.chipType ?? default;
        }
        foreach (var special in solution.chips.Exists(IsFood) ? [] : SpecialsThatFit(solution))
        {
            data.fiveInARow |= special == ChipType.MultiColorBomb;
            data.fourInARow |= special == ChipType.SimpleBomb;
            data.crossCombo |= special == ChipType.CrossBomb;
            data.twoXtwo |= special == ChipType.Bird;
        }
        return MovesHintPriorityMap.GetPriorityMapIndex(data);
    }

    static IEnumerable<ChipType> SpecialsThatFit(Solution solution) => Match3Settings.Combinations
        .Where(shape => M3Helper.IsCombinationValid(shape, solution)).Select(static shape => shape.chip);

    /// <summary>
    /// The hint for a T or an L. Seen from the cell where the match closes, a T has one long arm and an L two.
    /// </summary>
    static CatHintType GetCrossHintType(Move move, ChipColor color)
    {
        var (from, to) = (Slot.GetSlot(move.from), Slot.GetSlot(move.to));
        if ((to?.chip?.color == color ? from : to) is not { hasChip: true } landing)
        {
            EngineLog.Info("[GetCrossHintType] Chip is null");
            return CatHintType.None;
        }
        int longArms = Sorrel.Utils.Utils.straightSides.Count(side =>
            landing[side] is { } next && next.chip?.color == color && next[side]?.chip?.color == color);
        return longArms == 1 ? CatHintType.CrossComboT : CatHintType.CrossCombo;
    }

    /// <summary>A mix to which the pet's clothes add birds.</summary>
    static bool IsClothesPotentialMove(Move move) =>
        move.solution is { mix: true, chips: [{ chipType: var a }, { chipType: var b }, ..] }
        && (a == ChipType.Bird ? b : b == ChipType.Bird ? a : ChipType.None) switch
        {
            ChipType.Bird => M3Helper.AdditionalBirdsOnBirdBirdMix > 0,
            ChipType.SimpleBomb => M3Helper.AdditionalBirdsOnBirdBombMix > 0,
            ChipType.CrossBomb => M3Helper.AdditionalBirdsOnBirdCrossMix > 0,
            _ => false,
        };

    static bool IsStranded(int2 toy, int2 to)
    {
        if (Slot.GetSlot(toy)?.chip?.chipType != ChipType.Sugar) return false;
        var end = Slot.GetSlot(to);
        for (int steps = Slot.allIndexed.Length; steps > 0 && end?.slotGravity.btmGravSlot != null; steps--)
        {
            if (end.sugarDropSlot || end.nextGravitySlot == null) return false;
            end = end.nextGravitySlot;
        }
        return end is { sugarDropSlot: false } && end.nextGravitySlot?.GetShadow() != true;
    }

    static bool IsFood(Chip chip) => Chip.IsFoodColor(chip.color);
    static bool IsAllFood(Solution? solution) => solution?.chips.TrueForAll(IsFood) == true;
}
