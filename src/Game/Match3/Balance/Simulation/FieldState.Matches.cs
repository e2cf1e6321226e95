namespace Sorrel;

public sealed partial class FieldState
{
    const int ShortestLine = 3;

    /// <summary>A square has three cells besides the one it is searched from.</summary>
    const int WholeSquare = 3;

    /// <summary>
    /// Fills the list with all matches that stand; a line is in it once, a square for each of its cells.
    /// </summary>
    public RefList<MatchSolution> FindSolutions(RefList<MatchSolution> solutions, bool calcPotential)
    {
        solutions.Clear();
        for (int i = 0; i < size; i++)
            if (FindSolution(i, -1, out var found, calcPotential) && !IsKnown(solutions, found)) solutions.Add(found);
        return solutions;
    }

    /// <summary>All that matches with the chip of a cell.</summary>
    /// <param name="secondary">The cell of the chip that it was swapped with, or -1.</param>
    public bool FindSolution(int index, int secondary, out MatchSolution solution, bool calcPotential)
    {
        solution = default;
        if (!CanStartMatch(index))
        {
            // A mix of the multicolour chip is found from the other chip, unless that matches nothing either.
            if (secondary < 0 || CanStartMatch(secondary) || !IsMixSupported(index, secondary)) return false;
        }

        solution.index = index;
        return FindMixSolution(index, secondary, ref solution, calcPotential)
            || SetMatchValues(GetMatchValues(index), GetSquareMatchValues(index), ref solution, calcPotential);
    }

    /// <summary>
    /// The lines and squares at a cell, but no mix, by the values that <see cref="CacheMatchValues"/> remembered.
    /// </summary>
    public bool FindNonMixSolutionInCachedChips(int index, out MatchSolution solution, bool calcPotential)
    {
        solution = default;
        if (!CanStartMatch(index)) return false;
        if (calcPotential) ClearHitMarker();
        solution.index = index;
        return SetMatchValues(GetCachedMatchValues(index), GetCachedSquareMatchValues(index), ref solution,
            calcPotential);
    }

    public bool FindMixSolution(int index, int secondary, ref MatchSolution solution, bool calcPotential)
    {
        if (calcPotential) ClearHitMarker();
        if (secondary < 0 || !IsMixSupported(index, secondary)) return false;
        (solution.secondIndex, solution.count, solution.type) = (secondary, 2, SolutionType.Mix);
        solution.potential =
            calcPotential ? Potential.MixMultiplier * (GetPotential(index) + GetPotential(secondary)) : 1;
        return true;
    }

    /// <summary>The two chips react when they are swapped.</summary>
    public bool IsMixSupported(int index, int secondary)
    {
        if (slotData[index].locked || slotData[secondary].locked) return false;
        ref readonly ChipGravityData a = ref chipData[index], b = ref chipData[secondary];
        if (a.chipType == ChipType.MultiColorBomb) return MixesWithMulticolor(b);
        if (b.chipType == ChipType.MultiColorBomb) return MixesWithMulticolor(a);
        return Chip.IsPowerup(a.chipType) && Chip.IsPowerup(b.chipType);

        static bool MixesWithMulticolor(in ChipGravityData chip) =>
            chip.matchValue >= 0 || chip.chipType is ChipType.MultiColorBomb or ChipType.Thimble or ChipType.ExtraMoves;
    }

    /// <summary>How many chips go on like this one: to the left, to the right, down and up.</summary>
    public int4 GetMatchValues(int index) => CountLines<Current>(index);

    /// <summary>For each square at a cell, clockwise from the upper right: how many of its other three match.</summary>
    public int4 GetSquareMatchValues(int index) => CountSquares<Current>(index);

    /// <summary>As <see cref="GetMatchValues"/>, but by the cached match values; locks and walls are ignored.</summary>
    public int4 GetCachedMatchValues(int index) => CountLines<Cached>(index);
    public int4 GetCachedSquareMatchValues(int index) => CountSquares<Cached>(index);

    /// <summary>Remembers the match values of all chips; an empty cell keeps that of its last one.</summary>
    public void CacheMatchValues()
    {
        for (int i = 0; i < size; i++) CacheMatchValueAt(i);
    }

    public void CacheMatchValueAt(int index)
    {
        if (slotDynamicData[index].hasChip) cachedChipMatchValues[index] = chipData[index].matchValue;
    }

    /// <summary>Adds the lines of <see cref="GetMatchValues"/> that are long enough.</summary>
    /// <param name="powerupPotential">Gains the worth of the special that they make.</param>
    public void SetLinearMatchValues(int4 values, int index, ref MatchSolution solution, bool calcPotential,
        ref int powerupPotential)
    {
        var (left, right, down, up) = values;
        bool isAcross = left + right + 1 >= ShortestLine, isUpright = down + up + 1 >= ShortestLine;
        if (!isAcross && !isUpright) return;

        (solution.type, solution.count) = (SolutionType.Linear, 1);
        solution.potential = calcPotential ? GetPotential(index) : 1;
        if (isAcross)
        {
            solution.left = AddRun(ref solution, index, LEFT, left, SideBit.Left, calcPotential);
            solution.right = AddRun(ref solution, index, RIGHT, right, SideBit.Right, calcPotential);
        }
        if (isUpright)
        {
            solution.up = AddRun(ref solution, index, UP, up, SideBit.Top, calcPotential);
            solution.down = AddRun(ref solution, index, DOWN, down, SideBit.Down, calcPotential);
        }
        if (!calcPotential || solution.count == ShortestLine) return;
        powerupPotential += solution.count == 4 ? potential.bomb
            : isAcross && isUpright ? potential.cross : potential.multicolor;
    }

    /// <summary>Adds the whole squares of <see cref="GetSquareMatchValues"/>, after the lines.</summary>
    public void SetSquareMatchValues(int4 values, int index, ref MatchSolution solution, bool calcPotential,
        ref int powerupPotential)
    {
        bool topRight = values.x == WholeSquare, rightDown = values.y == WholeSquare;
        bool downLeft = values.z == WholeSquare, topLeft = values.w == WholeSquare;
        if (!(topRight || rightDown || downLeft || topLeft)) return;

        if (topRight) AddRun(ref solution, index, UP + RIGHT, 1, SideBit.TopRight, calcPotential);
        if (rightDown) AddRun(ref solution, index, RIGHT + DOWN, 1, SideBit.RightDown, calcPotential);
        if (downLeft) AddRun(ref solution, index, DOWN + LEFT, 1, SideBit.DownLeft, calcPotential);
        if (topLeft) AddRun(ref solution, index, UP + LEFT, 1, SideBit.TopLeft, calcPotential);

        // Two squares share each of these, and a line may have counted it already.
        if ((topLeft || topRight) && solution.up == 0) AddCell(ref solution, index + UP, calcPotential);
        if ((topRight || rightDown) && solution.right == 0) AddCell(ref solution, index + RIGHT, calcPotential);
        if ((rightDown || downLeft) && solution.down == 0) AddCell(ref solution, index + DOWN, calcPotential);
        if ((downLeft || topLeft) && solution.left == 0) AddCell(ref solution, index + LEFT, calcPotential);

        solution.type |= SolutionType.Square;
        solution.count++;
        solution.potential += calcPotential ? GetPotential(index) : 1;
        powerupPotential += potential.bird;
    }

    bool CanStartMatch(int index) =>
        chipData[index].matchValue >= 0 && slotDynamicData[index].hasChip && !slotData[index].locked;

    bool IsKnown(RefList<MatchSolution> solutions, in MatchSolution found)
    {
        for (int i = 0; i < solutions.Length; i++)
            if (solutions[i].LogicallyEquals(found, height)) return true;
        return false;
    }

    bool SetMatchValues(int4 lines, int4 squares, ref MatchSolution solution, bool calcPotential)
    {
        int powerupPotential = 0;
        SetLinearMatchValues(lines, solution.index, ref solution, calcPotential, ref powerupPotential);
        SetSquareMatchValues(squares, solution.index, ref solution, calcPotential, ref powerupPotential);
        if (calcPotential) solution.potential += powerupPotential;
        return solution.type != SolutionType.None;
    }

    /// <summary>Adds so many cells beyond one, and answers how many.</summary>
    int AddRun(ref MatchSolution solution, int index, int step, int length, SideBit side, bool calcPotential)
    {
        if (length > 0) solution.sideBit |= side;
        for (int i = 1; i <= length; i++) AddCell(ref solution, index + i * step, calcPotential);
        return length;
    }

    void AddCell(ref MatchSolution solution, int index, bool calcPotential)
    {
        solution.count++;
        if (calcPotential) solution.potential += GetPotential(index);
    }

    int4 CountLines<TView>(int index) where TView : struct, IMatchView
    {
        int value = chipData[index].matchValue, left = 0, right = 0, down = 0, up = 0;
        for (int i = index + LEFT; i >= 0 && TView.Matches(this, i, value, SideBit.Right); i += LEFT) left++;
        for (int i = index + RIGHT; i < size && TView.Matches(this, i, value, SideBit.Left); i += RIGHT) right++;
        for (int i = index + DOWN; i >= nearestBottom[index] && TView.Matches(this, i, value, SideBit.Top); i--) down++;
        for (int i = index + UP; i < nearestTop[index] && TView.Matches(this, i, value, SideBit.Down); i++) up++;
        return new int4(left, right, down, up);
    }

    int4 CountSquares<TView>(int index) where TView : struct, IMatchView
    {
        int value = chipData[index].matchValue;
        bool hasAbove = HasAbove(index), hasBelow = HasBelow(index);
        bool hasRight = HasRight(index), hasLeft = HasLeft(index);
        int above = Count(hasAbove, UP, SideBit.Down), below = Count(hasBelow, DOWN, SideBit.Top);
        int right = Count(hasRight, RIGHT, SideBit.Left), left = Count(hasLeft, LEFT, SideBit.Right);
        return new int4(
            above + right + Count(hasAbove && hasRight, UP + RIGHT, SideBit.Down | SideBit.Left),
            right + below + Count(hasRight && hasBelow, RIGHT + DOWN, SideBit.Top | SideBit.Left),
            below + left + Count(hasBelow && hasLeft, DOWN + LEFT, SideBit.Top | SideBit.Right),
            above + left + Count(hasAbove && hasLeft, UP + LEFT, SideBit.Down | SideBit.Right));

        int Count(bool exists, int step, SideBit facing) =>
            exists && TView.Matches(this, index + step, value, facing) ? 1 : 0;
    }

    /// <summary>How a search sees the neighbours. Given as a type argument, so that it costs no call.</summary>
    interface IMatchView
    {
        /// <param name="facing">The sides of the cell that the match would have to cross.</param>
        static abstract bool Matches(FieldState board, int index, int value, SideBit facing);
    }

    struct Current : IMatchView
    {
        public static bool Matches(FieldState board, int index, int value, SideBit facing)
        {
            if (board.chipData[index].matchValue != value) return false;
            ref readonly var cell = ref board.slotData[index];
            return !(cell.locked
                || facing.HasFlag(SideBit.Top) && cell.topWallData.BlocksMatch()
                || facing.HasFlag(SideBit.Right) && cell.rightWallData.BlocksMatch()
                || facing.HasFlag(SideBit.Down) && cell.bottomWallData.BlocksMatch()
                || facing.HasFlag(SideBit.Left) && cell.leftWallData.BlocksMatch());
        }
    }

    struct Cached : IMatchView
    {
        public static bool Matches(FieldState board, int index, int value, SideBit facing) =>
            board.cachedChipMatchValues[index] == value;
    }
}
