using System.Collections;

namespace Purlpaws;

/// <summary>A toy: falls until it is down where it can leave the board.</summary>
public sealed class SugarChip : Component, IChipLogic
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Sugar;
    public int GetPotencial() => throw new NotImplementedException();
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    /// <summary>The toys on the board.</summary>
    public static List<SugarChip> all { get; } = new();

    /// <summary>Those that are still falling.</summary>
    public static int ActiveCount { get; private set; }

    /// <summary>The move at which the last one came.</summary>
    public static int LastSwapEvent { get; set; }
}
