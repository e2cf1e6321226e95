using System.Collections;

namespace Purlpaws;

/// <summary>Hatches and flies off to be counted.</summary>
public sealed class Chick : Component, IChipLogic, IPoolObject
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Chick;
    public int GetPotencial() => throw new NotImplementedException();
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
