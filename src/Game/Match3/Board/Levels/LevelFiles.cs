namespace Purlpaws;

/// <summary>The levels in content/levels: a text for each, and two tables with what was measured of all.</summary>
public static class LevelFiles
{
    public static string Folder => Path.Combine(Assets.Folder, "levels");

    /// <summary>"007", or "test/portals"; null, with a message, if there is none or something is wrong in it.</summary>
    public static LevelProfile? Read(string name) =>
        ReadText(name) is { } text ? Parse(name, text, new LevelFigures()) : null;

    /// <summary>Without the test boards.</summary>
    internal static IEnumerable<string> Names =>
        ContentFiles.List("levels/*.txt").Select(static path => Path.GetFileNameWithoutExtension(path));

    internal static string? ReadText(string name)
    {
        try
        {
            return ContentFiles.ReadText($"levels/{name}.txt");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Complain(name, error);
            return null;
        }
    }

    /// <summary>As it is played: with what was measured of it.</summary>
    internal static LevelProfile? Parse(string name, string text, LevelFigures figures)
    {
        try
        {
            var level = LevelText.Read(text);
            figures.AddTo(level, name);
            return level;
        }
        catch (FormatException error)
        {
            Complain(name, error);
            return null;
        }
    }

    static void Complain(string name, Exception error) =>
        GameLogger.DlcLevels.Error("The level {0} can't be played. {1}", name, error.Message);
}
