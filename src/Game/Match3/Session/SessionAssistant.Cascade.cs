using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>A match has made a special: cell, type, colour and the chip.</summary>
    public event Action<int2, ChipType, ChipColor, Chip>? onBombGenerate;

    /// <summary>Passes since the player's move, plus one.</summary>
    public int comboMultiplier { get; private set; } = 1;

    /// <summary>All matches that stand.</summary>
    public List<Solution> FindSolutions(bool calcPotential = true) => throw new NotImplementedException();
    public List<Move> FindMoves(bool calcPotential = true) => throw new NotImplementedException();
    public bool IsAnySolution() => FindSolutions(calcPotential: false).Count > 0;

    /// <summary>Clears these matches, makes their specials, and ends.</summary>
    public IEnumerator MatchSolutions(List<Solution> solutions)
    {
        onBombGenerate?.Invoke(default, default, default, null!);
        throw new NotImplementedException();
    }

    /// <summary>Clears matches until there are none, without waiting for chips to fall.</summary>
    public IEnumerator ForceMatchSolutions() => throw new NotImplementedException();
}
