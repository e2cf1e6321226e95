namespace Purlpaws;

public static partial class M3Helper
{
    /// <summary>Does the match have the shape?</summary>
    public static bool IsCombinationValid(Combinations combination, Solution solution) => IsCombinationValid(
        combination, solution.q, solution.h, solution.v, solution.countH, solution.countV, solution.count);

    public static bool IsCombinationValid(Combinations combination, bool isSquare, bool isHor, bool isVert, int countH,
        int countV, int count)
    {
        if (combination.square) return isSquare;
        if (combination.horizontal && !isHor || combination.vertical && !isVert) return false;
        if (combination is { horizontal: true, vertical: false } && countH < combination.minCount) return false;
        if (combination is { horizontal: false, vertical: true } && countV < combination.minCount) return false;
        return count >= combination.minCount;
    }

    /// <summary>Fills the list with the chips of a match that could become the special of that shape,
    /// in the match's order.</summary>
    public static void GetCombinationListForSolution(Solution solution, Combinations combination,
        List<CombinationChip> combList)
    {
        combList.Clear();
        foreach (var chip in solution.chips)
            if (IsValidChipForPowerup(chip))
                combList.Add(new CombinationChip(chip.slot!, combination.chip, solution.color, chip.movedByPlayer));
    }

    public static bool IsMultiCrossMix(ChipType a, ChipType b) =>
        (a, b) is (ChipType.MultiColorBomb, ChipType.CrossBomb) or (ChipType.CrossBomb, ChipType.MultiColorBomb);

    /// <summary>The points for a match. A series of matches multiplies them,
    /// but of what the goal wants only the extra.</summary>
    public static int GetScoreForSolutionGroup(int count, float comboMultiplier, bool isTargetColor, bool isBonusMode)
    {
        int extra = count switch
        {
            < 4 => 0,
            4 => ProjectParameters.ExtraScoreForFourChips,
            _ => ProjectParameters.ExtraScoreForFiveChips,
        };
        float score = isTargetColor ? count * ProjectParameters.ScoreForTargetColor + extra * comboMultiplier
            : count < 3 ? 0
            : (count * ProjectParameters.ScoreForSimpleChip + extra) * comboMultiplier;
        return (int)MathF.Round(isBonusMode ? score * ProjectParameters.BonusModeMultiplier : score);
    }
}
