/*
 * Films three changes of screen for every window shape and language: the start, the step to level
 * 2 and the way back to the map. One stage plays all three in turn, so each strip begins where the
 * game stood after the last, and their order can't be changed freely.
 */
using Shell;
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips of the ways between screens: the start, from one level to the next, and out of it.</summary>
static class ScreenStrips
{
    const int InRow = 8;

    /// <summary>
    /// Seconds since the strip began, not gaps: SaveStrip plays on by the difference from the
    /// moment before, so they must rise. Sixteen of them at eight in a row fill two rows.
    /// </summary>
    static readonly double[] start = [0, 0.3, 1, 1.4, 1.8, 2.2, 2.8, 3, 3.1, 3.2, 3.3, 3.4, 3.6, 4, 4.5, 5];
    static readonly double[] change =
        [0, 0.07, 0.15, 0.25, 0.4, 0.7, 0.8, 0.9, 1, 1.1, 1.25, 1.35, 1.4, 1.45, 1.6, 2.2];

    public static void Draw(string folder, string[] languages)
    {
        foreach (var (window, width, height) in WindowShape.Both)
            foreach (string language in languages)
            {
                var whole = SKRect.Create(width, height);
                using var stage = new Stage(width, height, language: language);
                stage.SaveStrip(Path.Combine(folder, $"start-{window}-{language}.png"), start, InRow, whole);

                var screens = Core.Get<SceneManager>()!;
                Core.Get<ProfileAssistant>()!.AddLevel(1);
                var next = new LevelProfileAsset(2, "",
                    LevelText.Read(File.ReadAllText(Path.Combine(Assets.Folder, "levels", "002.txt"))));
                screens.LoadScene(SceneName.Game,
                    new GameSceneContext { LevelProfileAsset = next, ForceReloadEngineScene = true });
                stage.SaveStrip(Path.Combine(folder, $"next-{window}-{language}.png"), change, InRow, whole);

                // The strip before ends 2.2 seconds into its change. These three more let the new
                // level get going before the player leaves it.
                Play(3);
                screens.LoadScene(SceneName.Map);
                stage.SaveStrip(Path.Combine(folder, $"leave-{window}-{language}.png"), change, InRow, whole);
            }
    }
}
