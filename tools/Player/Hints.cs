/*
 * Plays real levels while following hints that promise an immediate win, and counts how many
 * promises fail. The command's action gathers the levels and plays all of them once for each of
 * three kinds of promise. Judge then turns each batch of games into printed counts and a verdict.
 * The exit code is 0 only if each verdict is good.
 */
using System.CommandLine;

namespace Purlpaws.Tools;

/// <summary>Finds out how often "this wins now" is true.</summary>
static class Hints
{
    /// <summary>The most promises in a hundred that may be broken, besides a single one: birds are never quite sure.
    /// </summary>
    const int MostBroken = 1;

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
            "Follows hints that promise a win at once, on real levels; fails if any goal's hints are often untrue")
        {
            names, seeds, cores,
        };
        command.SetAction(given =>
        {
            ResetGame();
            var levels = Boards.Find(given.GetValue(names)!);
            levels.RemoveAll(static board => board.StartsWith("test/"));
            var rules = new Rules(given.GetValue(seeds));
            // With no levels left after the filter, the run fails instead of passing untested. The
            // &= below doesn't short-circuit, so later kinds are still played and reported after
            // one has failed.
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
        // A kind whose hint came up in no game fails too, as nothing was proved. Faults count from
        // all games, even those without a hint.
        bool areKept = followed.Count > 0 && faults == 0;
        // One bad goal would hide in the average of all.
        foreach (var goal in followed.GroupBy(static game => LevelFiles.Read(game.Board)!.target))
        {
            var (count, untrue) = (goal.Count(), goal.Count(broken.Contains));
            // Integer division rounds down: 99 hints allow 1 untrue, 100 allow 2, 250 allow 3.
            bool isSound = untrue <= 1 + count * MostBroken / 100;
            Console.WriteLine($"{kind}, {goal.Key}: {count} hints, {untrue} untrue{(isSound ? "" : ": too many")}");
            areKept &= isSound;
        }
        Console.WriteLine($"{kind}: {followed.Count} hints, {broken.Count} untrue, {faults} faults");
        return areKept;
    }
}
