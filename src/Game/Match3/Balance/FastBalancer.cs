namespace Purlpaws;

/// <summary>Lets the board fall: in one call all chips reach the cells where they come to rest, and know their way there.</summary>
public sealed partial class FastBalancer
{
    /// <summary>No cell is empty and nothing heavy can sink.</summary>
    public bool IsEarlyGravityExit() => throw new NotImplementedException();

    /// <summary>True if anything moved or was made.</summary>
    /// <param name="newChips">Gets the new chips, by the column of their generator, in the order in which they came.</param>
    /// <param name="movementID">The last one given out; each chip that moves gets the next.</param>
    /// <param name="infLoop">Chips went round and round until it was stopped.</param>
    public bool CalcGravityForSessionAssistant(ChipSpawnMode spawnMode, List<Chip>[] newChips, ref int movementID, out bool infLoop) =>
        throw new NotImplementedException();
}
