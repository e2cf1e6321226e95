namespace Purlpaws;

/// <summary>One level in a row of an achievement's levels.</summary>
/// <param name="icon">Its highlight, switched on when it is the one just reached.</param>
/// <param name="descr">Its name.</param>
public sealed record AchievementCellEntry(int level, Node icon, LocalizedString descr);

/// <summary>The rosettes that achievements are worn on: plain felt at first, then bronze, silver and gold.</summary>
static class Medal
{
    public const int Levels = 3;

    static readonly LocalizedString _achievUnlocked = new() { localizationKey = "achievement/unlocked" };

    /// <summary>A rosette for each level, from 0 and all switched on, with the icon on them.</summary>
    public static (Node[] Rosettes, Image Icon) AddMedal(this IHasNode place, float size)
    {
        Node[] rosettes = [.. Enumerable.Range(0, Levels + 1).Select(level => AddRosette(place, level, size).Node)];
        var icon = place.AddOrnament("Icon", "ui/icon_paw", new(size * 0.44f)).At(0, size * 0.06f);
        icon.KeepsShape = true;
        return (rosettes, icon);
    }

    /// <summary>The three levels side by side, all pale.</summary>
    public static List<AchievementCellEntry> AddLevelCells(this IHasNode row, float size) =>
    [
        .. Enumerable.Range(1, Levels).Select(level =>
        {
            var cell = AddRosette(row, level, size * 0.8f).At((level - 2) * size, 0).Mirrored();
            cell.Alpha = 0.4f;
            var highlight = AddRosette(cell, level, size).Off();
            highlight.AddIcon("Check", "done", size * 0.46f).At(0, size * 0.06f);
            var name = new LocalizedString { localizationKey = $"achievement/level_{level}" };
            return new AchievementCellEntry(level, highlight.Node, name);
        }),
    ];

    /// <summary>Shows that level's rosette and cell.</summary>
    /// <returns>The words for it, such as "Silver rosette earned!"; empty for an unknown level.</returns>
    public static string ShowLevel(int level, Node[] rosettes, List<AchievementCellEntry> cells)
    {
        foreach (var (own, rosette) in rosettes.Index()) rosette.Active = own == level;
        if (cells.Find(cell => cell.level == level) is not { } reached) return "";
        reached.icon.Active = true;
        // The cells before this one were earned earlier.
        foreach (var cell in cells)
            if (cell.level < level) cell.icon.Parent!.Get<Image>()!.Alpha = 1;
        return $"{reached.descr.value} {_achievUnlocked.value}";
    }

    static Image AddRosette(IHasNode parent, int level, float size) =>
        parent.AddOrnament("Rosette", $"quests/rosette_{level}", new(size));
}
