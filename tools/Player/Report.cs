/*
 * Sums up played games on the console: a row for each board, then the kinds of fault, then one
 * line for all. Print leaves the faults to PrintFaults, which Steering also calls by itself, below
 * a table of its own.
 */
namespace Purlpaws.Tools;

/// <summary>What a designer wants to know of each board.</summary>
static class Report
{
    public static void Print(List<PlayedGame> games, TimeSpan time)
    {
        Console.WriteLine($"{"board",-20} {"won",5} {"moves",6} {"left",5} {"scores of won games",27}");
        foreach (var board in games.GroupBy(static game => game.Board)
            .OrderBy(static board => board.Key, StringComparer.Ordinal))
        {
            var won = board.Where(static game => game.Result.IsWon).Select(static game => game.Result).ToList();
            var scores = won.ConvertAll(static game => game.Score);
            scores.Sort();
            // Needs the sorted scores: lowest, middle, highest. Of four wins the middle one is
            // index 2, the upper of the two.
            string range = scores.Count == 0 ? "" : $"{scores[0],8} {scores[scores.Count / 2],9} {scores[^1],9}";
            double moves = board.Average(static game => game.Result.Moves);
            // Average throws on an empty sequence, so a board without a win gets 0.
            double left = won.Count == 0 ? 0 : won.Average(static game => game.Left);
            // Whole division rounds down: 2 wins in 3 games give 66.
            int percent = won.Count * 100 / board.Count();
            Console.WriteLine($"{board.Key,-20} {percent,4}% {moves,6:0.0} {left,5:0.0} {range}");
        }

        int faults = PrintFaults(games);
        double frames = games.Sum(static game => (long)game.Result.Frames) / time.TotalSeconds;
        Console.WriteLine($"{games.Count} games, {faults} faults, {time.TotalSeconds:0} s, {frames:0} frames a second");
    }

    /// <summary>Each kind of fault with the first game that had it; returns how many there were in all.</summary>
    public static int PrintFaults(IEnumerable<PlayedGame> games)
    {
        var faults = games.SelectMany(static game => game.Result.Faults.Select(fault => (fault, game)))
            .GroupBy(static it => it.fault).ToList();
        foreach (var fault in faults.OrderByDescending(static fault => fault.Count()))
        {
            // Groups keep the order of the games, so this is the earliest in the list.
            var (_, first) = fault.First();
            Console.WriteLine($"{fault.Count()} × {fault.Key}  [{first.Board}, seed {first.Seed}]");
        }
        return faults.Sum(static fault => fault.Count());
    }
}
