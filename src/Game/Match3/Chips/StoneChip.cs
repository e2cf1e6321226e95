using System.Collections;

namespace Purlpaws;

/// <summary>Carries a pearl, and leaves only with it.</summary>
public sealed class StoneChip : Component, IChipLogic, IPoolObject
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Stone;
    public int GetPotencial() => throw new NotImplementedException();
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
