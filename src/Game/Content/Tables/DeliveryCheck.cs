namespace Purlpaws;

/// <summary>
/// Finds for the <see cref="ContentCheck"/> what would keep content from the players: a version that can't be read, and
/// lists in "catalog" that name no file.
/// </summary>
static class DeliveryCheck
{
    static readonly string[] columns = ["files", "path", "address", "guid", "atlas", "labels"];

    public static void Run(Action<string> report)
    {
        if (ContentFiles.Exists(ContentBuild.VersionFile) && ContentBuild.VersionOf(Assets.Folder).Revision < 0)
            report($"{new Place(ContentBuild.VersionFile, 1)}: it needs a 'Version' of four numbers");

        foreach (string list in ContentFiles.List("catalog/*.json"))
            foreach (var entry in Tables.Parse(list))
            {
                var place = new Place(list, entry.Line);
                foreach (string name in entry.Columns?.Keys.Except(columns) ?? [])
                    report($"{place}: '{name}' is not known here");
                if (entry.Columns?.GetValueOrDefault("files")?.Text is { } files && files != QuestTables.Document
                    && ContentFiles.List(files).Count == 0)
                    report($"{place}: no file fits '{files}'");
            }
    }
}
