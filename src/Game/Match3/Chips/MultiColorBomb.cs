using System.Collections;

namespace Purlpaws;

/// <summary>The multicolour chip: fires at all chips of one colour.</summary>
public sealed class MultiColorBomb : IBomb, IMixingLogic
{
    public override ChipType GetChipType() => ChipType.MultiColorBomb;
    public override int GetPotencial() => throw new NotImplementedException();
    public override IEnumerator Destroying(object? sender) => throw new NotImplementedException();
    public override void GetDangeredChips(HashSet<Chip> stack, Chip? secondary = null, bool isMix = false, List<int2>? toCrush = null) =>
        throw new NotImplementedException();
    public void Mix(MixFunction function, Chip secondary) => throw new NotImplementedException();
}
