namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>A special has come for free: its type, colour and cell, and whether for the first time.</summary>
    public event Action<ChipType, ChipColor, int2, bool>? onExtraChipGeneration;

    /// <summary>Makes a chip for a cell and shows it at a place of the world, or where the cell's old chip is.
    /// Null if there are no such chips.</summary>
    public Chip? GetNewChip(int2 coord, ChipType chipType, Vector2 position, ChipColor color, bool notify) =>
        throw new NotImplementedException();

    /// <summary>The same, of what the level's generators make.</summary>
    public Chip? GetNewRandomChip(int2 coord, Vector2 position, ChipColor color, bool canSpawnChips, ChipType specialSpawnType,
        bool notify, ChipColorFlags colorFlags) => throw new NotImplementedException();

    /// <summary>A special that goes off at a cell without belonging to it.</summary>
    public IDistantBomb? GetDistantBomb(ChipType chipType, ChipColor color, int2 coord) => throw new NotImplementedException();

    /// <summary>Turns the chip of a cell into a special; None keeps its colour.</summary>
    public Chip? AddPowerup(int2 coord, ChipType powerup, ChipColor targetColor, bool notify)
    {
        onExtraChipGeneration?.Invoke(powerup, targetColor, coord, false);
        throw new NotImplementedException();
    }

    /// <summary>Any simple chip that can become a special.</summary>
    public Chip? GetRandomPowerupCandidate() => throw new NotImplementedException();
}
