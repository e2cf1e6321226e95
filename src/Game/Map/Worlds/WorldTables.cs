/*
 * Turns the table of worlds into World objects and checks each against its drawn plans and level
 * files. ReadNewest is the entry for the running game and may read twice; Read does one pass, and
 * PartyScenes uses it too. Within a pass, worlds and levels are numbered in the order of the rows,
 * so moving a row renumbers what follows.
 */
using Side = Purlpaws.ZeppelinController.Side;

namespace Purlpaws;

/// <summary>Reads the worlds and their locations; content/map/README.md is the designers' guide.</summary>
static class WorldTables
{
    const string File = "map/worlds.json";

    /// <summary>
    /// The worlds of the running game. Their files lean on each other, but come in several downloads: if the newest
    /// don't fit together, the game's own serve.
    /// </summary>
    public static List<World> ReadNewest(Action<string> report)
    {
        // Faults of the first try are only collected; the caller hears of those found in the
        // second.
        var faults = new List<string>();
        var worlds = Read(new Tables(report: faults.Add));
        if (faults.Count == 0) return worlds;

        // The drawings, too: the roads may run elsewhere.
        foreach (string path in ContentFiles.List($"{LocationPlan.Folder}/*"))
            while (ContentFiles.Refuse(path, ContentFiles.Locate(path), faults[0])) { }
        return Read(new Tables(report: report));
    }

    public static List<World> Read(Tables tables)
    {
        // Shared by all rows of the pass. They go back to 0 if the table is read again, or the
        // second pass would count on from the first.
        int worlds = 0, levels = 0;
        return tables.Read(File, row =>
        {
            var (name, guid) = row.Declare("world");
            int index = ++worlds;
            row.Picture(Backdrops.ArtOf(name));
            var places = row.Rows("locations", ReadLocation);
            row.Require(places.Exists(static place => place.Location.levelsCount > 0), "a world needs a level");
            row.Require(Leads(places[^1].Plan, Side.Up), "a world's last location needs a way 'up'");
            // The first world has none before it, so it needs no way down.
            row.Require(index == 1 || Leads(places[0].Plan, Side.Down), "a world's first location needs a way 'down'");
            // The range leaves out the last location, so a world with a single location passes.
            row.Require(places[..^1].TrueForAll(static place => place.Plan.Party == null),
                "only a world's last location can have the 'party'");
            return new World
            {
                index = index,
                name = name,
                worldGUID = guid,
                enabled = !row.Flag("closed"),
                locations = places.ConvertAll(static place => place.Location),
            };
        }, again: () => worlds = levels = 0);

        (Location Location, LocationPlan Plan) ReadLocation(Row row)
        {
            var (name, guid) = row.Declare("location");
            // Levels count on across locations and worlds: after 10 levels, a location with 12 has
            // first = 11 and ends at 22, so levels/011.txt to levels/022.txt must exist. With 0
            // levels the loop below checks nothing.
            int count = row.Int("levels"), first = levels + 1;
            levels += count;
            // Only the last part of the name finds the plan, so names that differ just in their
            // folder share one drawing.
            var plan = ReadPlan(tables, row, Path.GetFileName(name));
            row.Require(plan.Levels.Count == count, $"{name} has {count} levels, but {plan.Levels.Count} buttons");
            for (int level = first; level <= levels; level++)
                row.Require(tables.Exists($"levels/{level:000}.txt"), $"level {level} has no file in levels/");
            return (new Location { name = name, guid = guid, levelsCount = count }, plan);
        }
    }

    static LocationPlan ReadPlan(Tables tables, Row row, string name)
    {
        string path = $"{LocationPlan.Folder}/{name}.txt";
        row.Require(tables.Exists(path), $"there is no {path}");
        // Faults in the drawing are reported against the location's row in the table.
        var plan = LocationPlan.Parse(name, tables.ReadText(path), fault => row.Require(false, fault));
        row.Picture(plan.SceneryArt);
        return plan;
    }

    static bool Leads(LocationPlan plan, Side side) => plan.Landings.Exists(landing => landing.Side == side);
}
