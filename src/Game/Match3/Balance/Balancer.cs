namespace Purlpaws;

/// <summary>Knows what the board holds: matches, moves, and what they are worth.</summary>
public sealed partial class Balancer
{
    /// <summary>For the board as it stands; a new board needs a new one.</summary>
    public Balancer(Random random) => throw new NotImplementedException();

    public FastBalancer fastBalancer { get; } = null!;

    /// <summary>All matches that stand, each once, with their worth if asked.</summary>
    public List<Solution> FindSolutions(bool calcPotential) => throw new NotImplementedException();

    /// <summary>All swaps that come to anything.</summary>
    public List<Move> FindMoves(bool calcPotential) => throw new NotImplementedException();

    /// <summary>What a swap comes to.</summary>
    public Move CalcMove(Slot slotA, Slot slotB, bool calcPotential) => throw new NotImplementedException();

    /// <summary>Stops at the first one that it finds.</summary>
    public bool IsAnyMoveAvailable() => throw new NotImplementedException();

    /// <summary>The line through a cell, the square (with the line, if there is one), and the mix of two cells.</summary>
    public Solution? MatchAnalizFast(Slot slot) => throw new NotImplementedException();
    public Solution? MatchSquareAnalizFast(Slot slot, Solution? line) => throw new NotImplementedException();
    public Solution? MatchPowerupAnalizFast(Slot slotA, Slot slotB) => throw new NotImplementedException();
}
