using System.Collections;

namespace Purlpaws;

/// <summary>Carries a pearl, and leaves only with it.</summary>
public sealed class StoneChip : Component, IChipLogic
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Stone;
    public int GetPotencial() => Match3PotentialsMap.Stone;

    public IEnumerator Destroying(object? sender)
    {
        chip.Stay();
        yield break;
    }
}
