/*
 * Turns the rows of the worlds table into World objects, numbering worlds and levels by their
 * order in the file. Read handles each world, and its nested ReadLocation handles the locations
 * and checks that each level has its file.
 */
namespace Purlpaws;

/// <summary>Reads the worlds and their locations; content/map/README.md is the designers' guide.</summary>
static class WorldTables
{
    const string File = "map/worlds.json";

    public static List<World> Read(Tables tables)
    {
        // Both run on through the whole table. A closed world still takes its index and its
        // levels, so later numbers don't shift when it opens.
        int worlds = 0, levels = 0;
        return tables.Read(File, row =>
        {
            var (name, guid) = row.Declare("world");
            var world = new World
            {
                index = ++worlds,
                name = name,
                worldGUID = guid,
                enabled = !row.Flag("closed"),
                locations = row.Rows("locations", ReadLocation),
            };
            row.Require(world.GetLevelsCount() > 0, "a world needs a level");
            return world;
        });

        Location ReadLocation(Row row)
        {
            var (name, guid) = row.Declare("location");
            // If 20 levels came before and this location has 15, first is 21 and levels becomes
            // 35, so 021.txt to 035.txt must exist.
            int count = row.Int("levels"), first = levels + 1;
            levels += count;
            for (int level = first; level <= levels; level++)
                row.Require(tables.Exists($"levels/{level:000}.txt"), $"level {level} has no file in levels/");
            return new Location { name = name, guid = guid, levelsCount = count };
        }
    }
}
