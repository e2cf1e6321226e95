using System.Collections;

namespace Purlpaws;

/// <summary>Stops blasts, and goes with a match beside it.</summary>
public sealed class Thimble : Component, IChipLogic, IPoolObject, ICounterResetter
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Thimble;
    public int GetPotencial() => throw new NotImplementedException();
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    public static int ActiveCount { get; private set; }

    public void ResetCounter() => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
