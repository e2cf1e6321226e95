/*
 * Plays the same boards and seeds once for each mode of steering and compares the win rates. Topic
 * turns the options into a list of boards and one set of rules; Compare has them played with only
 * the steering exchanged, prints the table and judges it. The exit code is 0 only if the rates
 * fall far enough from mode to mode and no game had a fault.
 */
using System.CommandLine;
using static Purlpaws.SessionAssistant;

namespace Purlpaws.Tools;

/// <summary>Shows what the planner achieves: the same seeds played easier, left to chance, and harder.</summary>
static class Steering
{
    /// <summary>Win rates that are nearer to each other, in points, could be chance.</summary>
    const int LeastGap = 5;

    /// <summary>
    /// The order counts: Compare subtracts each rate from the one before it, so the easiest mode
    /// has to come first.
    /// </summary>
    static readonly (string Name, ConfigOverride Steering)[] modes =
        [("Easier", ConfigOverride.Easy), ("unsteered", ConfigOverride.Off), ("Harder", ConfigOverride.Hard)];

    public static Command Topic()
    {
        var names = new Argument<string[]>("BOARD") { Description = "Such as 007 or portals; none for the levels" };
        var seeds = new Option<int>("--seeds") { Description = "Games on each board", DefaultValueFactory = _ => 10 };
        var limit = new Option<int>("--limit")
        {
            Description = "Percent of its moves that each board gives: one that is always won shows nothing",
            DefaultValueFactory = _ => 60,
        };
        var cores = new Option<int>("--cores")
        {
            Description = "Processes side by side",
            DefaultValueFactory = _ => Environment.ProcessorCount,
        };
        var command = new Command("steering", "Plays the same games easier, unsteered and harder: three win rates")
        {
            names, seeds, limit, cores,
        };
        command.SetAction(given =>
        {
            ResetGame();
            var boards = Boards.Find(given.GetValue(names)!);
            // Test boards drop out only when no board was named; one that is asked for by name
            // stays.
            if (given.GetValue(names) is []) boards.RemoveAll(static board => board.StartsWith("test/"));
            var rules = new Rules(given.GetValue(seeds), Limit: given.GetValue(limit));
            return Compare(boards, rules, given.GetValue(cores)) ? 0 : 1;
        });
        return command;
    }

    static bool Compare(List<string> boards, Rules rules, int cores)
    {
        var games =
            Array.ConvertAll(modes, mode => Boards.PlayAll(boards, rules with { Steering = mode.Steering }, cores));
        // The rates can be compared only if each mode played the full set: 3 boards with 10 seeds
        // make 30 games. It also keeps empty lists away from WinRate, which would throw.
        if (boards.Count == 0 || Array.Exists(games, played => played.Count != boards.Count * rules.Seeds))
        {
            Console.WriteLine(boards.Count == 0 ? "There is no such board" : "Not all games were played");
            return false;
        }

        PrintRow("board", modes.Select(static mode => mode.Name));
        foreach (string board in boards)
            PrintRow(board, games.Select(played => $"{WinRate(played.Where(game => game.Board == board)):0}%"));
        double[] rates = Array.ConvertAll(games, WinRate);
        PrintRow("all", rates.Select(static rate => $"{rate:0.0}%"));

        int faults = Report.PrintFaults(games.SelectMany(static played => played));
        // Both gaps have to be wide enough: 70, 62 and 58 fail, as the second gap is only 4. A
        // wrong order gives a negative gap and fails as well.
        bool isApart = rates[0] - rates[1] >= LeastGap && rates[1] - rates[2] >= LeastGap;
        Console.WriteLine($"{games[0].Count} games each with {rules.Limit}% of the moves, {faults} faults; "
            + $"the rates are {(isApart ? "" : "NOT ")}in order and at least {LeastGap} points apart");
        return isApart && faults == 0;
    }

    /// <summary>
    /// Averaging 100 for a win and 0 for a loss gives percent: 7 wins in 10 games are 70.
    /// </summary>
    static double WinRate(IEnumerable<PlayedGame> games) => games.Average(static game => game.Result.IsWon ? 100 : 0);

    static void PrintRow(string name, IEnumerable<string> cells) =>
        Console.WriteLine($"{name,-20}{string.Concat(cells.Select(static cell => $"{cell,11}"))}");
}
