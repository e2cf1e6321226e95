namespace Purlpaws;

// What a level, or a tool that writes levels, has to know of the kinds.
public static partial class BlockHelper
{
    public static bool RequireColor(BlockType type) => Has(type, BlockFlags.RequireColor);
    public static bool RequireCoords(BlockType type) => Has(type, BlockFlags.RequireCoords);

    /// <summary>The level of a new obstacle unless the designer says otherwise.</summary>
    public static int GetSpawnLevel(BlockType type) => KindOf(type).SpawnLevel;

    /// <summary>The fewest and the most colours that an obstacle can ask for.</summary>
    public static (int Min, int Max) GetMinMaxColors(BlockType type) => KindOf(type).Colors;

    public static BlockSlotFlags SwitchFlag(BlockSlotFlags flags, BlockSlotFlags newFlag, bool isOn) =>
        isOn ? flags | newFlag : flags & ~newFlag;

    /// <summary>The first two cells of a path; Null twice if it is shorter.</summary>
    public static (int2 First, int2 Second) GetStartingCoords(IReadOnlyList<int2> path) =>
        path.Count > 1 ? (path[0], path[1]) : (int2.Null, int2.Null);

    /// <summary>Where an obstacle's path may go on, after a step from one cell to another.</summary>
    public static SideBit GetMultiblockerPathSides(BlockType type, int2 prev, int2 cur)
    {
        if (type != BlockType.ChargedNeedle) return RequireCoords(type) ? SideBit.Cross : SideBit.None;
        if (prev != int2.Null && cur != int2.Null) return prev.x == cur.x ? SideBit.Vertical : SideBit.Horizontal;
        GameLogger.Match3.Error("You must provide prev and cur coords for {0} path. Returning {1}", type, SideBit.None);
        return SideBit.None;
    }

    public static SideBit GetMultiblockerPathSides(BlockType type, IReadOnlyList<int2> path)
    {
        var (first, second) = GetStartingCoords(path);
        return GetMultiblockerPathSides(type, first, second);
    }
}
