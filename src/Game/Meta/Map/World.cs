using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>One of the worlds that the player travels.</summary>
public sealed partial class World : IDBItem
{
    /// <summary>Its place on the map, from 1 without gaps; also the number in its content's label.</summary>
    public int index;

    public string worldGUID = "";
    public List<Location> locations = new();

    string IDBItem.guid { get => worldGUID; set { } }

    public int GetLevelsCount() => locations.Sum(static location => location.levelsCount);
}

/// <summary>A stretch of a world.</summary>
public sealed partial class Location
{
    public int levelsCount;
}

/// <summary>All worlds, in the map's order. Levels are numbered through all of them.</summary>
// TODO(map): the rest of the numbering, and the worlds themselves
public sealed partial class WorldDB : DataBase<World>
{
    public World? GetWorld(string? guid) => dataList.Find(world => world.worldGUID == guid);

    public int GetTotalLevels() => dataList.Sum(static world => world.GetLevelsCount());

    /// <summary>Null beyond the last level.</summary>
    public World? GetWorldWithLevel(int level)
    {
        int levels = 0;
        return dataList.Find(world => (levels += world.GetLevelsCount()) >= level);
    }

    /// <summary>The number of the world's first level.</summary>
    public int GetStartLevel(World world) =>
        1 + dataList.TakeWhile(other => other != world).Sum(static earlier => earlier.GetLevelsCount());

    public override void Load(List<World> records)
    {
        base.Load(records);
        dataList.Sort(static (one, other) => one.index.CompareTo(other.index));
    }

    protected override bool ShouldAdd(World record) => Get(world => world.index == record.index) == null;
}
