/*
 * Takes one running level under each simulated kind of eyes and saves a sheet with a row for each.
 * The simulation is set once for a row, and the local Add then changes the game's own settings
 * before each of its three pictures.
 */
namespace Purlpaws.Tools;

/// <summary>A board as each kind of eyes sees it: as it is, corrected, and with shapes.</summary>
static class EyesSheet
{
    public static void Draw(string folder, string[] levels)
    {
        foreach (string level in levels.Length > 0 ? levels : ["all-obstacles"])
        {
            using var stage = new Stage(WindowShape.Wide, level);
            var settings = AccessibilitySamples.Settings.ViewModel;
            var sheet = new ContactSheet(tile: 640, inRow: 3);
            Play(3);
            // The values come in ascending order, so this leaves out the lowest.
            foreach (var eyes in Enum.GetValues<ColorMode>()[1..])
            {
                ScreenEffect.Simulation = (int)eyes;
                Add($"{eyes}", ColorMode.Normal, shapes: false);
                Add($"{eyes}, corrected", eyes, shapes: false);
                Add($"{eyes}, with shapes", ColorMode.Normal, shapes: true);
            }
            sheet.Save(Path.Combine(folder, $"eyes-{level}.png"));

            void Add(string caption, ColorMode correction, bool shapes)
            {
                settings.SetColorCorrectionMode(correction);
                settings.SetShapesEnabled(shapes);
                // The game has to play on a little, so that the picture shows the settings just
                // made.
                Play(0.05);
                sheet.Add(caption, stage.Take());
            }
        }
    }
}
