using System.Globalization;

namespace Purlpaws;

/// <summary>The levels in content/levels: a text for each, and one table with the star scores of all.</summary>
public static class LevelFiles
{
    public static string Folder => Path.Combine(Assets.Folder, "levels");

    /// <summary>"007", or "test/portals"; null, with a message, if there is none or something is wrong in it.</summary>
    public static LevelProfile? Read(string name) =>
        ReadText(name) is { } text ? Parse(name, text, ReadStarScores()) : null;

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

    internal static LevelProfile? Parse(string name, string text, IReadOnlyDictionary<string, int[]> starScores)
    {
        try
        {
            var level = LevelText.Read(text);
            if (starScores.TryGetValue(name, out int[]? stars))
                (level.firstStarScore, level.secondStarScore, level.thirdStarScore) = (stars[0], stars[1], stars[2]);
            return level;
        }
        catch (FormatException error)
        {
            Complain(name, error);
            return null;
        }
    }

    /// <summary>By the names of the levels. A line for each: "007,4000,7000,9000".</summary>
    internal static Dictionary<string, int[]> ReadStarScores()
    {
        string file = ContentFiles.Locate("levels/scores.csv");
        var scores = new Dictionary<string, int[]>();
        foreach (string line in File.Exists(file) ? File.ReadLines(file).Skip(1) : [])
        {
            string[] values = line.Split(',');
            int[] stars = values.Skip(1).Select(ToScore).ToArray();
            if (stars is [> 0, > 0, > 0]) scores[values[0]] = stars;
            else GameLogger.DlcLevels.Error("These are no star scores: {0}", line);
        }
        return scores;
    }

    static void Complain(string name, Exception error) =>
        GameLogger.DlcLevels.Error("The level {0} can't be played. {1}", name, error.Message);

    static int ToScore(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int score) ? score : 0;
}
