using System.Collections;

namespace Purlpaws;

/// <summary>Flies to a cell that matters and strikes it; a bomb that it is mixed with comes along.</summary>
public sealed class Bird : IBomb, IMixingLogic
{
    public override ChipType GetChipType() => ChipType.Bird;
    public override int GetPotencial() => throw new NotImplementedException();
    public override IEnumerator Destroying(object? sender) => throw new NotImplementedException();
    public override void GetDangeredChips(HashSet<Chip> stack, Chip? secondary = null, bool isMix = false, List<int2>? toCrush = null) =>
        throw new NotImplementedException();
    public void Mix(MixFunction function, Chip secondary) => throw new NotImplementedException();

    /// <summary>The player moves: all targets are free again.</summary>
    public static void ResetAllTakenTargets() => Slot.ForEach(static slot => slot.ResetTakenTarget());
}
