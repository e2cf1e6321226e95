namespace Purlpaws;

public abstract partial class LineBomb
{
    public override void GetDangeredChips(HashSet<Chip> stack, Chip? secondary = null, bool isMix = false, List<int2>? toCrush = null) =>
        throw new NotImplementedException();

    /// <summary>The same for a bomb of a type that is carried to a cell.</summary>
    public static void GetDangeredDistantChips(ChipType bomb, HashSet<Chip> stack, int2 coord, Chip secondary, List<int2>? toCrush) =>
        throw new NotImplementedException();

    /// <summary>Marks the obstacles that such a bomb is going to hit, so that others leave them alone.</summary>
    public static void SetTakenTargetForExplosionAt(ChipType bomb, int2 coord) => throw new NotImplementedException();
}
