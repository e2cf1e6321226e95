/*
 * Reads the lists in the catalog folder and passes each mistake to the callback, without stopping
 * at the first. Run looks at the version, then CheckEntry checks the entries and collects pairs of
 * label and file, and CheckPlaces looks up the files of the worlds' locations in those pairs. It
 * therefore has to come after all the lists are read.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Finds for the <see cref="ContentCheck"/> what would keep content from the players: a version that can't be read, and
/// lists in "catalog" that name no file, or a label that nobody asks for, or lack the files of a place.
/// </summary>
static class DeliveryCheck
{
    static readonly string[] columns = ["files", "path", "address", "guid", "atlas", "labels"];

    /// <summary>Besides those of the worlds.</summary>
    static readonly string[] fetched =
    [
        .. ResolverConstants.LabelsZeroPriority, .. ResolverConstants.DefaultDownloadGroups.Keys,
        ResolverConstants.CATS_LABEL,
    ];

    public static void Run(Action<string> report)
    {
        if (ContentFiles.Exists(ContentBuild.VersionFile) && ContentBuild.VersionOf(Assets.Folder).Revision < 0)
            report($"{new Place(ContentBuild.VersionFile, 1)}: it needs a 'Version' of four numbers");

        var listed = new HashSet<(string? Label, string File)>();
        foreach (string list in ContentFiles.List("catalog/*.json"))
            foreach (var entry in Tables.Parse(list)) CheckEntry(entry, new Place(list, entry.Line), listed, report);
        if (listed.Any(static entry => entry.File.StartsWith(LocationPlan.Folder))) CheckPlaces(listed, report);
    }

    static void CheckEntry(Cell entry, Place place, HashSet<(string?, string)> listed, Action<string> report)
    {
        foreach (string name in entry.Columns?.Keys.Except(columns) ?? [])
            report($"{place}: '{name}' is not known here");
        var labels = entry.Columns?.GetValueOrDefault("labels");
        if (labels is { Items: null }) report($"{place}: 'labels' is no list");
        // Any label that begins with "world_" passes, whatever follows. An item without text fails
        // both tests and is reported.
        foreach (var label in labels?.Items ?? [])
            if (!fetched.Contains(label.Text) && label.Text?.StartsWith("world_") != true)
                report($"{place}: the game fetches no '{label.Text}'");
        if (entry.Columns?.GetValueOrDefault("files")?.Text is not { } pattern) return;
        if (pattern == QuestTables.Document) return;
        var files = ContentFiles.List(pattern);
        if (files.Count == 0) report($"{place}: no file fits '{pattern}'");
        // An entry without labels adds no pairs, so CheckPlaces does not count its files as
        // listed.
        foreach (var label in labels?.Items ?? []) listed.UnionWith(files.Select(file => (label.Text, file)));
    }

    /// <summary>The first world changes only with the game.</summary>
    static void CheckPlaces(HashSet<(string?, string)> listed, Action<string> report)
    {
        const string worlds = "map/worlds.json";
        // Index counts from 0 and the labels from 1: the first world is passed over, and the
        // second, at index 1, is checked against WorldLabel(2).
        foreach (var (index, world) in Tables.Parse(worlds).Index().Skip(1))
        {
            string label = ResolverConstants.WorldLabel(index + 1);
            foreach (var location in world.Columns?.GetValueOrDefault("locations")?.Items ?? [])
            {
                string name = Path.GetFileName(location.Columns?.GetValueOrDefault("name")?.Text ?? "");
                string[] files = [$"{LocationPlan.Folder}/{name}.txt", $"{LocationPlan.Folder}/{name}.svg"];
                // Both files have to stand under the label of this very world; under another label
                // they don't count.
                if (!files.All(file => listed.Contains((label, file))))
                    report($"{new Place(worlds, location.Line)}: players can't download '{name}': "
                        + $"list its files under '{label}' in catalog/worlds.json");
            }
        }
    }
}
