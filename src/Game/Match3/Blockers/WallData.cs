namespace Purlpaws.Match3;

/// <summary>A wall as the cells beside it know it.</summary>
public readonly record struct WallData(WallType wallType, int level, WallAbility abilities)
{
    public static readonly WallData Null;

    public static readonly WallData Beads = new(WallType.BeadsWall, 1, WallAbility.BeadsWall);
    public static readonly WallData Bamboo = new(WallType.BambooWall, 1, WallAbility.BambooWall);

    /// <summary>The usual wall of a type, with one level.</summary>
    public static WallData ForWallType(WallType wallType) => wallType switch
    {
        WallType.BeadsWall => Beads,
        WallType.BambooWall => Bamboo,
        _ => Null,
    };

    public override string ToString() => $"{wallType} ({level}, {abilities})";

    /// <summary>The wall after a hit: with a level less, or gone.</summary>
    public WallData AfterHit() => level > 1 ? this with { level = level - 1 } : Null;

    public bool BlocksMatch() => Has(WallAbility.MatchPrevention);

    public bool Has(WallAbility ability) => (abilities & ability) != 0;
}
