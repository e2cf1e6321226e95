/*
 * Saves a picture of each level in each window of WindowShape.Both, three seconds after its stage
 * was made. Without names it takes the files of levels/test in order, and each picture gets a
 * stage of its own.
 */
namespace Purlpaws.Tools;

/// <summary>Levels as they begin, in a narrow and a wide window.</summary>
static class BoardPictures
{
    static string[] TestBoards() =>
        Directory.GetFiles(Path.Combine(Assets.Folder, "levels", "test"), "*.txt")
            .Select(Path.GetFileNameWithoutExtension).Order().ToArray()!;

    public static void Draw(string folder, string[] levels)
    {
        foreach (var (window, width, height) in WindowShape.Both)
            foreach (string level in levels.Length > 0 ? levels : TestBoards())
            {
                using var stage = new Stage(width, height, level);
                Play(3);
                stage.Save(Path.Combine(folder, $"{level}-{window}.png"));
            }
    }
}
