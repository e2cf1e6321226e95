using System.CommandLine;
using Purlpaws.EventSystem.Triggers;

namespace Purlpaws.Tools;

/// <summary>Counts what games bring of each goal that quests can have, for content/quests/pace.csv.</summary>
static class Pace
{
    /// <summary>
    /// The levels of a player who has just come to the monthly collection, and those of endless play. Of a goal's two
    /// figures, the smaller one counts.
    /// </summary>
    static readonly (int First, int Last)[] ways = [(42, 71), (101, 200)];

    /// <summary>Who wants to swap two specials manages it in every fourth game. This player never tries.</summary>
    const int SwapsOnPurpose = 25;

    public static Command Topic()
    {
        var games = new Option<int>("--games") { Description = "On each level", DefaultValueFactory = static _ => 3 };
        var command = new Command("pace", "Writes down what a game brings of each goal that quests have") { games };
        command.SetAction(given =>
        {
            ResetGame();
            LevelPlayer.Prepare();
            var goals = QuestPace.Read(new Tables());
            var found = ways.Select(way => Play(way.First, way.Last, given.GetValue(games), goals)).ToList();
            foreach (var goal in goals)
                Console.WriteLine($"{goal.Name,-18} {string.Join(' ', found.Select(way => $"{way[goal.Name],6}"))}");
            Write(goals.ToDictionary(static goal => goal.Name, goal => Math.Max(found.Min(way => way[goal.Name]),
                TriggerOf(goal) is MixTrigger ? SwapsOnPurpose : 0)));
        });
        return command;
    }

    /// <returns>How often each goal is met in a hundred games.</returns>
    static Dictionary<string, int> Play(int first, int last, int games, List<QuestPace.Goal> goals)
    {
        var met = goals.ToDictionary(static goal => goal.Name, static _ => 0);
        foreach (var goal in goals)
        {
            TriggerOf(goal).onTrigger += count => met[goal.Name] += count;
            TriggerOf(goal).Start();
        }
        for (int number = first; number <= last; number++)
        {
            var level = LevelFiles.Read($"{number:000}")!;
            var ability = AveragePlayer.AbilityFor(level, number);
            for (int seed = 1; seed <= games; seed++) PayStars(level, LevelPlayer.Play(level, seed, ability: ability));
        }
        foreach (var goal in goals) TriggerOf(goal).Stop();
        int played = (last - first + 1) * games;
        return met.ToDictionary(static goal => goal.Key, goal => goal.Value * 100 / played);
    }

    static ITrigger TriggerOf(QuestPace.Goal goal) => ((ConditionTrigger)goal.Condition).trigger!;

    /// <summary>The win screen does that in the game.</summary>
    static void PayStars(LevelProfile level, GameResult result)
    {
        if (!result.IsWon) return;
        int[] scores = [0, level.secondStarScore, level.thirdStarScore];
        for (int star = 1; star <= scores.Count(score => result.Score >= score); star++)
            Core.Get<SessionEventBus>()!.GetStar((StarType)star, default);
    }

    /// <summary>Comments and the order of the rows stay.</summary>
    static void Write(Dictionary<string, int> found)
    {
        string file = Path.Combine("content", QuestPace.File);
        string[] lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            string[] cells = lines[i].Split(',');
            string goal = string.Join(' ', cells.SkipLast(1).Where(static cell => cell != ""));
            if (found.TryGetValue(goal, out int met)) lines[i] = string.Join(',', [.. cells.SkipLast(1), $"{met}"]);
        }
        File.WriteAllLines(file, lines);
    }
}
