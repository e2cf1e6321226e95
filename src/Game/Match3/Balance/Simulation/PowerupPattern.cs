namespace Sorrel;

/// <summary>Up to five cells of a <see cref="FieldState"/>, and the colour that their chips should have.</summary>
public record struct PowerupPattern
{
    public const int MaxLength = 5;

    public int index0, index1, index2, index3, index4;
    public int Length;

    /// <summary>What the pattern is worth; 0 until <see cref="CalcPotential"/>.</summary>
    public int potential;
    public ChipColor targetColor;

    public PowerupPattern(int index, ChipColor color) => (index0, Length, targetColor) = (index, 1, color);

    public readonly int this[int i] => (uint)i >= (uint)Length ? throw new ArgumentOutOfRangeException(nameof(i))
        : i switch { 0 => index0, 1 => index1, 2 => index2, 3 => index3, _ => index4 };

    public void AddIndex(int index)
    {
        switch (Length)
        {
            case 1: index1 = index; break;
            case 2: index2 = index; break;
            case 3: index3 = index; break;
            case 4: index4 = index; break;
            default:
                GameLogger.Match3.Error("Max length {0} is already reached", MaxLength);
                return;
        }
        Length++;
    }

    /// <summary>
    /// Works out what the pattern's cells are worth. In a wanted colour, all after the first count for the goal.
    /// </summary>
    public void CalcPotential(FieldState state)
    {
        state.ClearHitMarker();
        bool isWanted = state.levelData.targetColors.HasColor(targetColor);
        potential = state.GetPotential(index0);
        for (int i = 1; i < Length; i++) potential += isWanted ? state.potential.target : state.GetPotential(this[i]);
    }
}
