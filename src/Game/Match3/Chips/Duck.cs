using System.Collections;

namespace Purlpaws;

/// <summary>Leaves a soap bubble behind.</summary>
public sealed class Duck : Component, IChipLogic, IPoolObject
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Duck;
    public int GetPotencial() => throw new NotImplementedException();
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    public static int ActiveCount { get; private set; }

    /// <summary>Made in this fall.</summary>
    public static int FrameSpawnCount { get; set; }

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
