namespace Purlpaws.Tools;

/// <summary>Levels as they begin, in a narrow and a wide window.</summary>
static class BoardPictures
{
    public static string[] TestBoards() =>
        Directory.GetFiles(Path.Combine(Assets.Folder, "levels", "test"), "*.txt")
            .Select(Path.GetFileNameWithoutExtension).Order().ToArray()!;

    public static void Draw(string folder, string[] levels)
    {
        foreach (var (window, width, height) in PopupPictures.Windows)
        foreach (string level in levels)
        {
            using var stage = new Stage(width, height, level);
            stage.Play(3);
            stage.Save(Path.Combine(folder, $"{level}-{window}.png"));
        }
    }
}
