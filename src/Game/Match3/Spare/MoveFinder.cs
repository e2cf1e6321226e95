namespace Sorrel;

/// <summary>A swap with the cell above (<see cref="SideBit.Top"/>) or on the right.</summary>
public readonly record struct MoveIdentity(int from, int to, SideBit side)
{
    public bool isUp => side == SideBit.Top;

    public override string ToString() => $"{from}->{to}, {side}";
}

/// <summary>Such a swap by where its first cell lies, as seen from some other.</summary>
public readonly record struct MoveOffset(int x, int y, bool isUp);

/// <summary>Knows for each cell of a board the swaps that are near enough to make a match with it.</summary>
public sealed class MoveFinder
{
    /// <summary>How far the search goes, in steps across and up together.</summary>
    const int Reach = 3;

    static readonly MoveOffset[] _moveOffsets = [.. GetOffsets()];

    readonly MoveIdentity[][] _movesMap;
    readonly List<MatchMove> _moves = new();

    public MoveFinder(FieldState state)
    {
        (width, height, size) = (state.width, state.height, state.size);
        _movesMap = new MoveIdentity[size][];
        for (int i = 0; i < size; i++) _movesMap[i] = state.slotFixedData[i].created ? [.. GetSwapsAround(i)] : [];
    }

    public int width { get; }
    public int height { get; }
    public int size { get; }

    /// <summary>
    /// The swaps near a cell that come to anything, and move neither its chip nor a generated one. The list is good
    /// until the next call.
    /// </summary>
    public List<MatchMove> FindRelatedMoves(FieldState state, int index, bool calcPotential)
    {
        _moves.Clear();
        MatchMove move = default;
        foreach (var swap in _movesMap[index])
        {
            if (swap.from == index || swap.to == index) continue;
            if (state.chipData[swap.from].generationId > 0 || state.chipData[swap.to].generationId > 0) continue;
            if (state.MovePossible(swap.from, swap.isUp) && state.FindMove(ref move, swap.from, swap.to, calcPotential))
                _moves.Add(move);
        }
        return _moves;
    }

    static IEnumerable<MoveOffset> GetOffsets()
    {
        for (int x = -Reach; x <= Reach; x++)
        {
            for (int y = -Reach; y <= Reach; y++)
            {
                if (IsNear(x, y) && IsNear(x + 1, y)) yield return new MoveOffset(x, y, isUp: false);
                if (IsNear(x, y) && IsNear(x, y + 1)) yield return new MoveOffset(x, y, isUp: true);
            }
        }

        static bool IsNear(int x, int y) => Math.Abs(x) + Math.Abs(y) <= Reach;
    }

    IEnumerable<MoveIdentity> GetSwapsAround(int index)
    {
        foreach (var (x, y, isUp) in _moveOffsets)
        {
            var from = int2.FromIndex(index, height) + new int2(x, y);
            var to = from + (isUp ? int2.up : int2.right);
            if (from.IsItHit(0, 0, width - 1, height - 1) && to.IsItHit(0, 0, width - 1, height - 1))
                yield return new MoveIdentity(
                    from.ToIndex(height), to.ToIndex(height), isUp ? SideBit.Top : SideBit.Right);
        }
    }
}
