namespace Purlpaws;

/// <summary>The levels in content/levels: a text for each, and two tables with what was measured of all.</summary>
public static class LevelFiles
{
    public static string Folder => Path.Combine(Assets.Folder, "levels");

    /// <summary>"007", or "test/portals"; null, with a message, if there is none or something is wrong in it.</summary>
    public static LevelProfile? Read(string name)
    {
        var figures = new LevelFigures();
        return Read(name, text => Parse(name, text, figures));
    }

    /// <summary>The names of all levels, without the test boards.</summary>
    internal static IEnumerable<string> Names =>
        ContentFiles.List("levels/*.txt").Select(static path => Path.GetFileNameWithoutExtension(path));

    /// <summary>The newest copy that can be played; nothing, with a message, if there is none.</summary>
    /// <param name="read">Gets the level's text, and throws a <see cref="FormatException"/> for a faulty one.</param>
    internal static T? Read<T>(string name, Func<string, T> read) where T : class?
    {
        try
        {
            return ContentFiles.Read($"levels/{name}.txt", read);
        }
        catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
        {
            GameLogger.DlcLevels.Error("The level {0} can't be played. {1}", name, error.Message);
            return null;
        }
    }

    /// <summary>Reads a level as it is played: with what was measured of it.</summary>
    internal static LevelProfile Parse(string name, string text, LevelFigures figures)
    {
        var level = LevelText.Read(text);
        figures.AddTo(level, name);
        return level;
    }
}
