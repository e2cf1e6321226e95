using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>All worlds, in the map's order. Levels are numbered through all of them, from 1.</summary>
public sealed class WorldDB : DataBase<World>
{
    public override void Load(List<World> records)
    {
        base.Load(records);
        dataList.Sort(static (one, other) => one.index.CompareTo(other.index));
    }

    public World? GetWorld(string? guid) => dataList.Find(world => world.worldGUID == guid);

    public World? GetWorldWithIndex(int index) => dataList.Find(world => world.index == index);

    public World? GetLastWorld() => dataList.FindLast(static world => world.index >= 0);

    /// <summary>
    /// The world after that one; null after the last, and the first one for a GUID that no world has.
    /// </summary>
    public World? GetNext(string? currentGuid) => dataList.ElementAtOrDefault(PositionOf(currentGuid) + 1);

    public World? GetPrevious(string? currentGuid) => dataList.ElementAtOrDefault(PositionOf(currentGuid) - 1);

    public WorldType WorldRelativeWorld(string? currentGuid, string? otherGuid) =>
        (PositionOf(otherGuid) - PositionOf(currentGuid)) switch
        {
            > 0 => WorldType.Next,
            < 0 => WorldType.Previous,
            _ => WorldType.Current,
        };

    public int GetTotalLevels() => dataList.Sum(static world => world.GetLevelsCount());

    /// <summary>How many levels lie in the worlds before it: its own first level is this plus 1.</summary>
    public int GetStartLevel(World world) =>
        dataList.Take(PositionOf(world.worldGUID)).Sum(static earlier => earlier.GetLevelsCount());

    /// <summary>The number of the world's last level.</summary>
    public int GetEndLevel(World world) => GetStartLevel(world) + world.GetLevelsCount();

    /// <summary>The world that has a level; null beyond the last level.</summary>
    public World? GetWorldWithLevel(int level)
    {
        int levels = 0;
        return dataList.Find(world => (levels += world.GetLevelsCount()) >= level);
    }

    /// <summary>
    /// The GUID of the location that has a level. Null beyond the last level; empty if the level's world has no levels
    /// at all.
    /// </summary>
    public string? GetLocationGuidForLevel(int level)
    {
        if (GetWorldWithLevel(level) is not { } world) return null;
        int levels = GetStartLevel(world);
        return world.locations.Find(location => location.levelsCount > 0 && (levels += location.levelsCount) >= level)
            ?.guid ?? "";
    }

    protected override bool ShouldAdd(World record) => Get(world => world.index == record.index) == null;

    int PositionOf(string? guid) => dataList.FindIndex(world => world.worldGUID == guid);
}
