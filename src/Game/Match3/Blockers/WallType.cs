namespace Purlpaws.Match3;

public enum WallType
{
    None = 0,
    BeadsWall = 1,
    BambooWall = 2,
}

/// <summary>What a wall keeps from happening across its edge.</summary>
[Flags]
public enum WallAbility
{
    None = 0,
    Indestructable = 1,
    MatchPrevention = 2,
    BlockHitPrevention = 4,
    BlocksGravity = 8,
    Unused = int.MinValue,
    BeadsWall = None,
    BambooWall = Indestructable | MatchPrevention | BlockHitPrevention | BlocksGravity,
}
