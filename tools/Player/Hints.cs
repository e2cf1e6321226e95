using System.CommandLine;

namespace Purlpaws.Tools;

/// <summary>Finds out how often "this wins now" is true.</summary>
static class Hints
{
    /// <summary>The most promises in a hundred that may be broken.</summary>
    const double MostBroken = 1;

    public static Command Topic()
    {
        var names = new Argument<string[]>("LEVEL") { Description = "Such as 074; none for all" };
        var seeds = new Option<int>("--seeds")
        {
            Description = "Games on each level, for each kind of hint", DefaultValueFactory = _ => 4,
        };
        var cores = new Option<int>("--cores")
        {
            Description = "Processes side by side", DefaultValueFactory = _ => Environment.ProcessorCount,
        };
        var command = new Command("hints",
            "Follows hints that promise a win at once, on real levels; fails if more than one in a hundred is untrue")
        {
            names, seeds, cores,
        };
        command.SetAction(given =>
        {
            ResetGame();
            var levels = Boards.Find(given.GetValue(names)!);
            levels.RemoveAll(static board => board.StartsWith("test/"));
            var rules = new Rules(given.GetValue(seeds));
            bool areKept = levels.Count > 0;
            foreach (var kind in (PromisedWin[])[PromisedWin.Swap, PromisedWin.Pin, PromisedWin.Basket])
                areKept &= Judge(kind, Boards.PlayAll(levels, rules with { Promise = kind }, given.GetValue(cores)));
            return areKept ? 0 : 1;
        });
        return command;
    }

    static bool Judge(PromisedWin kind, List<PlayedGame> games)
    {
        var followed = games.FindAll(static game => game.Result.Hint != null);
        var broken = followed.FindAll(static game => !game.Result.Hint!.IsKept);
        foreach (var game in broken.OrderBy(static game => game.Board, StringComparer.Ordinal))
            Console.WriteLine($"{game.Result.Hint!.What} doesn't win  [{game.Board}, seed {game.Seed}]");
        int faults = Report.PrintFaults(games);
        double percent = 100.0 * broken.Count / Math.Max(1, followed.Count);
        Console.WriteLine($"{kind}: {followed.Count} hints, {broken.Count} untrue ({percent:0.0}%), {faults} faults");
        return followed.Count > 0 && percent <= MostBroken && faults == 0;
    }
}
