using System.Collections;

namespace Purlpaws;

/// <summary>The flower: blasts the eight cells around it.</summary>
public sealed class SimpleBomb : IBomb, IMixingLogic, IDistantBomb
{
    public override ChipType GetChipType() => ChipType.SimpleBomb;
    public override int GetPotencial() => throw new NotImplementedException();
    public override IEnumerator Destroying(object? sender) => throw new NotImplementedException();
    public override void GetDangeredChips(HashSet<Chip> stack, Chip? secondary = null, bool isMix = false, List<int2>? toCrush = null) =>
        throw new NotImplementedException();
    public void Mix(MixFunction function, Chip secondary) => throw new NotImplementedException();
    public void DistantExplode(int2 coord) => throw new NotImplementedException();
}
