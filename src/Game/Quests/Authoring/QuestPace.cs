namespace Purlpaws;

/// <summary>
/// What a game of an average player brings of each goal. With it the <see cref="ContentCheck"/> finds quests and tasks
/// that end too early for such a player. <c>tools/Player -- pace</c> measures it.
/// </summary>
static class QuestPace
{
    public const string File = "quests/pace.csv";

    /// <summary>How many games there are for a daily of each kind, and in a season, a week and a month.</summary>
    public const int Easy = 5, Medium = 9, Hard = 15, Season = 60, Week = 35, Month = 140;

    /// <summary>The whole map and as much again in endless play, with the games that are lost.</summary>
    public const int Lifetime = 700;

    const int Measure = 100;

    static readonly string[] goalColumns = ["goal", "colour", "percent"];

    /// <param name="InHundredGames">How often it is met.</param>
    public sealed record Goal(string Name, ICondition Condition, int InHundredGames);

    public static List<Goal> Read(Tables tables) => tables.Read(File, static row =>
        new Goal(NameOf(row), QuestGoals.Read(row), row.Int("in_100_games")));

    /// <summary>
    /// Lets the check find out whether that many games do the row's goal so often. What is met away from the board has
    /// no pace: it is up to the player.
    /// </summary>
    public static void Note(Row row, int count, int games)
    {
        if (QuestGoals.IsMetOnBoard(row)) row.NoteTask(NameOf(row), count, games);
    }

    public static IEnumerable<string> FindFaults(Tables tables)
    {
        var known = Read(tables);
        foreach (var (goal, count, games, place) in tables.TimedTasks)
        {
            if (known.Find(one => one.Name == goal) is not { InHundredGames: var met })
                yield return $"{place}: '{goal}' has no row in {File}";
            else if (met * games / Measure is var brought && brought < count)
                yield return $"{place}: there is time for {games} games, which bring {brought} {goal}, not {count}";
        }
    }

    static string NameOf(Row row) => string.Join(' ', goalColumns.Where(row.Has).Select(row.Text));
}
