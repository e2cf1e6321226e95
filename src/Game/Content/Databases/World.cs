using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>One of the worlds that the player travels.</summary>
public sealed class World : IDBItem
{
    /// <summary>
    /// The world's number on the map, from 1 without gaps. The label of its content has the same number.
    /// </summary>
    public int index;

    public string name = "";

    /// <summary>The map may travel there. A world that is not enabled keeps its levels in the numbering.</summary>
    public bool enabled = true;

    public string worldGUID = "";

    /// <summary>The stretches of the world, from the bottom to the top.</summary>
    public List<Location> locations = new();

    string IDBItem.guid { get => worldGUID; set { } }

    public int GetLevelsCount() => locations.Sum(static location => location.levelsCount);
}

public static class WorldExtensions
{
    public static void SetCurrentWorld(this UserProfile profile, World world) =>
        profile.persistedData.mapProgressData.currentWorld = world.worldGUID;
}

/// <summary>A stretch of a world.</summary>
public sealed class Location
{
    public string name = "";

    /// <summary>The key of the location's scenery in the <see cref="LocationDB"/>.</summary>
    public string guid = "";

    public int levelsCount;
}

/// <summary>Where a world or a level lies, seen from another world.</summary>
public enum WorldType { Current = 0, Next = 1, Previous = 2 }
