namespace Purlpaws.Match3;

/// <summary>A wall as the cells beside it know it.</summary>
public readonly record struct WallData(WallType wallType, int level, WallAbility abilities)
{
    /// <summary>No wall.</summary>
    public static readonly WallData Null;

    public bool BlocksMatch() => Has(WallAbility.MatchPrevention);

    public bool Has(WallAbility ability) => (abilities & ability) != 0;
}
