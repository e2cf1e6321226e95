/*
 * Checks how levels are shared out among worlds and their locations, and how a world table that
 * contradicts its files is refused. The lookups run on the small database from TwoWorlds, while
 * the table test writes a folder of its own and reads it with WorldTables.
 */
namespace Purlpaws.Tests.Maps;

public class WorldTests : GameTest
{
    /// <summary>
    /// World A holds levels 1 to 30 and B 31 to 70. The place between a1 and a3 has no levels, so
    /// 16 belongs to a3. A level below 1 falls to the first place, and one past the end to none.
    /// </summary>
    [Theory]
    [InlineData(-5, "A", "a1")]
    [InlineData(15, "A", "a1")]
    [InlineData(16, "A", "a3")]
    [InlineData(30, "A", "a3")]
    [InlineData(31, "B", "b1")]
    [InlineData(70, "B", "b1")]
    [InlineData(71, null, null)]
    public void A_level_on_a_border_belongs_to_the_earlier_place(int level, string? world, string? location)
    {
        var worlds = TwoWorlds();
        Assert.Equal(
            (world, location), (worlds.GetWorldWithLevel(level)?.worldGUID, worlds.GetLocationGuidForLevel(level)));
    }

    [Fact]
    public void Worlds_stand_in_the_order_of_their_index_and_a_closed_one_keeps_its_levels()
    {
        var worlds = TwoWorlds();
        var (first, second) = (worlds.GetWorld("A")!, worlds.GetWorld("B")!);
        // A start level is the number of levels before the world. The total of 70 is 30 + 40: the
        // closed world counts, and the twin's 5 levels don't.
        Assert.Equal((0, 30, 70), (worlds.GetStartLevel(first), worlds.GetStartLevel(second), worlds.GetTotalLevels()));
        // An unknown world is followed by the first one, but nothing comes before it.
        Assert.Equal([second, null, first], new[] { "A", "B", "unknown" }.Select(worlds.GetNext));
        Assert.Equal([null, first, null], new[] { "A", "B", "unknown" }.Select(worlds.GetPrevious));
        Assert.Equal([WorldType.Previous, WorldType.Current],
            new[] { "A", "B" }.Select(other => worlds.WorldRelativeWorld("B", other)));
        Assert.Equal((second, second), (worlds.GetLastWorld(), worlds.GetWorldWithIndex(2)));
    }

    /// <summary>
    /// The pond has one button and no way up, the mill two buttons and a zeppelin. Only levels 1
    /// and 2 have files, so pond and mill together ask for a third. A null fault means that the
    /// world is accepted.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "location/mill", "levels": 2 }""", null)]
    [InlineData("""{ "name": "location/mill", "levels": 1 }""", "has 1 levels, but 2 buttons")]
    [InlineData("""{ "name": "location/pond", "levels": 1 }""", "needs a way 'up'")]
    [InlineData("""{ "name": "location/moon", "levels": 1 }""", "there is no art/map/locations/moon.txt")]
    [InlineData("""{ "name": "location/pond", "levels": 1 }, { "name": "location/mill", "levels": 2 }""",
        "level 3 has no file")]
    [InlineData("""{ "name": "location/pond", "levels": 1 }, { "name": "location/pond", "levels": 1 }""",
        "has already")]
    public void A_world_whose_locations_and_levels_disagree_is_refused(string locations, string? fault)
    {
        string folder = Directory.CreateTempSubdirectory("worlds-").FullName;
        Write("items/fixed-guids.csv", "name,guid");
        Write("levels/001.txt", "");
        Write("levels/002.txt", "");
        Write("art/map/locations/pond.txt", "ends 900 0\nlevel 1 1");
        Write("art/map/locations/mill.txt", "ends 900 0\nlevel 1 1\nlevel 2 2\nup zeppelin 3 3");
        Write("map/worlds.json", $$"""[{ "name": "world/downs", "locations": [{{locations}}] }]""");

        var faults = new List<string>();
        var worlds = WorldTables.Read(new Tables(folder, faults.Add));
        // The folder goes before the assertions, so a failing one doesn't leave it behind.
        Directory.Delete(folder, recursive: true);
        Assert.Equal(fault == null ? (1, 0) : (0, 1), (worlds.Count, faults.Count));
        Assert.All(faults, told => Assert.Contains(fault!, told));

        void Write(string path, string text)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
            File.WriteAllText(Path.Combine(folder, path), text);
        }
    }

    /// <summary>
    /// The worlds are loaded out of order, and two share index 2. The tests expect them sorted,
    /// with the first of the two kept.
    /// </summary>
    static WorldDB TwoWorlds()
    {
        var worlds = new WorldDB();
        worlds.Load(
        [
            new World { index = 2, worldGUID = "B", locations = [Place("b1", 40)] },
            new World { index = 2, worldGUID = "twin", locations = [Place("twin", 5)] },
            new World
            {
                index = 1, worldGUID = "A", enabled = false,
                locations = [Place("a1", 15), Place("a2", 0), Place("a3", 15)],
            },
        ]);
        return worlds;

        static Location Place(string guid, int levels) => new() { guid = guid, levelsCount = levels };
    }
}
