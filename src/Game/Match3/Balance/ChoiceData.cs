namespace Sorrel;

/// <summary>
/// Choices that the planner made when it played the next moves through: the things on the board make the same ones,
/// each once. Cells are indexes in <c>Slot.allIndexed</c>.
/// </summary>
public sealed class ChoiceData
{
    const int ListSize = 128;

    /// <summary>From which cell a bird flew, and where to; the same for moths.</summary>
    public readonly List<BiIndex> birdCoords = new(ListSize), mothCoords = new(ListSize);

    /// <summary>The chips that came out of obstacles.</summary>
    public readonly List<ChipIndexIdentity> blockSpawnIdentities = new(ListSize);

    public void Clear()
    {
        birdCoords.Clear();
        mothCoords.Clear();
        blockSpawnIdentities.Clear();
    }

    public bool TryGetBirdCoord(int index, out BiIndex birdCoord) =>
        TryTake(birdCoords, flight => flight.indexA == index, out birdCoord);

    public bool TryGetMothCoord(int index, out BiIndex mothCoord) =>
        TryTake(mothCoords, flight => flight.indexA == index, out mothCoord);

    public bool TryGetBlockSpawnIdentity(int index, out ChipIndexIdentity blockSpawnIdentity) =>
        TryTake(blockSpawnIdentities, spawned => spawned.index == index, out blockSpawnIdentity);

    static bool TryTake<T>(List<T> choices, Predicate<T> isMeant, out T choice) where T : struct
    {
        int found = choices.FindIndex(isMeant);
        choice = found < 0 ? default : choices[found];
        if (found >= 0) choices.RemoveAt(found);
        return found >= 0;
    }
}
