/*
 * Gathers the files that the catalog's lists name into one set, reporting faulty entries on the
 * way. CheckPlaces compares the places of the later worlds with that set, so it has to run after
 * every list has been read.
 */
namespace Purlpaws;

/// <summary>
/// Finds for the <see cref="ContentCheck"/> what would keep content from the players: a version that can't be read, and
/// lists in "catalog" that name no file, or lack those of a place.
/// </summary>
static class DeliveryCheck
{
    static readonly string[] columns = ["files", "path", "address", "guid", "atlas", "labels"];

    public static void Run(Action<string> report)
    {
        if (ContentFiles.Exists(ContentBuild.VersionFile) && ContentBuild.VersionOf(Assets.Folder).Revision < 0)
            report($"{new Place(ContentBuild.VersionFile, 1)}: it needs a 'Version' of four numbers");

        var listed = new HashSet<string>();
        foreach (string list in ContentFiles.List("catalog/*.json"))
            foreach (var entry in Tables.Parse(list)) CheckEntry(entry, new Place(list, entry.Line), listed, report);
        // If no list names a file of a place, the places are not checked at all.
        if (listed.Any(static path => path.StartsWith(LocationPlan.Folder))) CheckPlaces(listed, report);
    }

    static void CheckEntry(Cell entry, Place place, HashSet<string> listed, Action<string> report)
    {
        foreach (string name in entry.Columns?.Keys.Except(columns) ?? [])
            report($"{place}: '{name}' is not known here");
        // Matches only a cell that is there, so an entry may leave out "labels", but a single text
        // is reported.
        if (entry.Columns?.GetValueOrDefault("labels") is { Items: null }) report($"{place}: 'labels' is no list");
        if (entry.Columns?.GetValueOrDefault("files")?.Text is not { } pattern) return;
        // This one is accepted without a search for files, and adds none to the set.
        if (pattern == QuestTables.Document) return;
        var files = ContentFiles.List(pattern);
        if (files.Count == 0) report($"{place}: no file fits '{pattern}'");
        listed.UnionWith(files);
    }

    /// <summary>The first world changes only with the game.</summary>
    static void CheckPlaces(HashSet<string> listed, Action<string> report)
    {
        const string worlds = "map/worlds.json";
        foreach (var location in Tables.Parse(worlds).Skip(1)
            .SelectMany(static world => world.Columns?.GetValueOrDefault("locations")?.Items ?? []))
        {
            // Only what follows the last slash counts: "harbour/dock" needs dock.txt and dock.svg
            // in the folder.
            string name = Path.GetFileName(location.Columns?.GetValueOrDefault("name")?.Text ?? "");
            string[] files = [$"{LocationPlan.Folder}/{name}.txt", $"{LocationPlan.Folder}/{name}.svg"];
            // One of the two files is not enough, and the paths must equal the listed ones letter
            // for letter.
            if (!files.All(listed.Contains))
                report($"{new Place(worlds, location.Line)}: players can't download '{name}': "
                    + "list its files in catalog/worlds.json");
        }
    }
}
