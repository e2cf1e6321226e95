namespace Sorrel;

public sealed partial class FieldState
{
    /// <summary>Writes all swaps that come to anything, and answers how many.</summary>
    /// <param name="moves">With room for two to a cell.</param>
    public int FindMoves(Span<MatchMove> moves, bool calcPotential)
    {
        int count = 0;
        for (int i = 0; i < size; i++)
        {
            if (MovePossible(i, isUp: false) && FindMove(ref moves[count], i, i + RIGHT, calcPotential)) count++;
            if (MovePossible(i, isUp: true) && FindMove(ref moves[count], i, i + UP, calcPotential)) count++;
        }
        return count;
    }

    /// <summary>The chip could go to the cell above, or to that on the right, whatever comes of it.</summary>
    public bool MovePossible(int from, bool isUp)
    {
        if (!slotDynamicData[from].hasChip || !(isUp ? HasAbove(from) : HasRight(from))) return false;
        int to = from + (isUp ? UP : RIGHT);
        if (!CanSwapAt(from) || !CanSwapAt(to)) return false;
        if ((isUp ? slotData[from].topWallData : slotData[from].rightWallData).level >= 1) return false;

        ref readonly ChipGravityData a = ref chipData[from], b = ref chipData[to];
        return a.chipType != ChipType.SimpleChip || b.chipType != ChipType.SimpleChip || a.chipColor != b.chipColor;
    }

    /// <summary>Works out what a swap would match, and what that is worth. The board is as before afterwards.</summary>
    public bool FindMove(ref MatchMove move, int from, int to, bool calcPotential)
    {
        (move.from, move.to) = (from, to);
        SwapChips(from, to, heavy: true);
        bool isFound = FindSolution(to, from, out move.solution, calcPotential)
            | FindSolution(from, to, out move.secondary, calcPotential);
        SwapChips(from, to, heavy: true);
        move.potential = move.solution.potential + move.secondary.potential;
        return isFound;
    }

    /// <summary>What the swaps to the right and upwards are worth together.</summary>
    /// <param name="move">A buffer for the search.</param>
    public int GetMovePotentialAt(ref MatchMove move, int i)
    {
        int sum = 0;
        if (MovePossible(i, isUp: false) && FindMove(ref move, i, i + RIGHT, calcPotential: true))
            sum += move.potential;
        if (MovePossible(i, isUp: true) && FindMove(ref move, i, i + UP, calcPotential: true)) sum += move.potential;
        return sum;
    }

    public int AllMovesPotentials() => MovesPotentials(0, size);

    /// <summary>What all swaps in a window around a cell are worth together.</summary>
    public int AllMovesPotentialsAtRadius(int index, int radius)
    {
        var (first, last) = GetBottomBoundaryRadius(index, radius, out int bottomHeight);
        int rows = Math.Max(bottomHeight, 0) + 2 * radius + 1, sum = 0;
        for (int start = first; start <= last; start += RIGHT)
            sum += MovesPotentials(start, Math.Min(start + rows, nearestTop[start]));
        return sum;
    }

    /// <summary>Where the first and the last column of the window around a cell begin.</summary>
    /// <param name="bottomHeight">Negative by the rows that the bottom of the board cuts off.</param>
    public Coord GetBottomBoundaryRadius(int index, int radius, out int bottomHeight)
    {
        int lowest = Math.Max(nearestBottom[index], index - radius), row = lowest % height;
        bottomHeight = index - radius - lowest;
        return new Coord(Math.Max(lowest + radius * LEFT, row),
            Math.Min(lowest + radius * RIGHT, nearestBottom[size - 1] + row));
    }

    int MovesPotentials(int first, int end)
    {
        MatchMove move = default;
        int sum = 0;
        for (int i = first; i < end; i++) sum += GetMovePotentialAt(ref move, i);
        return sum;
    }

    bool CanSwapAt(int i) => slotFixedData[i].created && !slotFixedData[i].isTube && !slotData[i].hasBlock
        && (chipData[i].isBlock == 0 || chipData[i].isSwappable);
}
