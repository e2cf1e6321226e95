using System.Collections;

namespace Purlpaws;

/// <summary>A plain chip, or a piece of food.</summary>
public sealed class SimpleChip : Component, IChipLogic, IPoolObject
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.SimpleChip;
    public int GetPotencial() => chip.color == ChipColor.Fish ? Match3PotentialsMap.Fish : Match3PotentialsMap.SimpleChip;
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
