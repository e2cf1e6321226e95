/*
 * Walks through all locations in map order and saves a sheet of three views for each chosen one.
 * Draw keeps a single Stage on the map and counts the levels passed; DrawLocation moves the player
 * and the view from there.
 */
namespace Purlpaws.Tools;

/// <summary>Each location of the map, for a player halfway through it: lower end, middle, upper end.</summary>
static class MapPictures
{
    const int LevelsALocation = 10, Halfway = 6;

    static readonly int[] sights = [1, 5, 9];
    static readonly WindowShape laptop = new("laptop", 520, 690);

    /// <param name="names">Such as "vine_steps".</param>
    public static void Draw(string folder, string[] names)
    {
        using var stage = new Stage(laptop);
        stage.SkipToMap();
        Stage.SkipAchievements();
        Outfitter.Adopt("cat_red");
        // Levels in all earlier locations. It grows for skipped locations too, or the level
        // numbers of later ones would be wrong.
        int before = 0;
        foreach (var location in Core.Get<WorldDB>()!.dataList.SelectMany(static world => world.locations).ToList())
        {
            string name = Path.GetFileName(location.name);
            if (names.Length == 0 || names.Contains(name)) DrawLocation(stage, folder, name, before);
            before += location.levelsCount;
        }
    }

    static void DrawLocation(Stage stage, string folder, string name, int before)
    {
        // With 20 levels before, the player arrives at 26, the views are at 21, 25 and 29, and the
        // file's number is 03.
        MapVisit.ArriveAt(before + Halfway);
        var sheet = new ContactSheet(laptop.Height, sights.Length);
        foreach (int sight in sights)
        {
            Nodes.First<MapView>()!.ScrollTo(before + sight, force: true, withArrow: false);
            Drive.Play(1);
            sheet.Add($"{name}, level {before + sight}", stage.Take());
        }
        sheet.Save(Path.Combine(folder, $"map-{before / LevelsALocation + 1:00}-{name}.png"));
    }
}
