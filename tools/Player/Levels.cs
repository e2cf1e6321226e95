/*
 * Builds the levels command, whose exit code is 0 only when the chosen check passes. Its action
 * picks levels by number and then takes one of three paths: the hasty player, random play, or
 * average play measured against the plan. The last two get their games from Boards.PlayAll and
 * judge each level by its share of wins in per cent. Both also fail when fewer games come back
 * than levels times games, so an incomplete run can't pass.
 */
using System.CommandLine;
using System.Diagnostics;

namespace Purlpaws.Tools;

/// <summary>Tells level authors whether their levels are as hard as planned.</summary>
static class Levels
{
    /// <summary>
    /// The most shuffles in a game, and the highest share of wins by chance in per cent, that a level may have.
    /// </summary>
    const int MostShuffles = 1, MostLuck = 60;

    public static Command Topic()
    {
        var range = new Argument<int[]>("FIRST LAST")
        {
            Description = "Such as 51 60; one number for a single level, none for all",
            Arity = new ArgumentArity(0, 2),
        };
        var games = new Option<int>("--games") { Description = "On each level", DefaultValueFactory = _ => 300 };
        var cores = new Option<int>("--cores")
        {
            Description = "Processes side by side",
            DefaultValueFactory = _ => Environment.ProcessorCount,
        };
        var scores = new Option<bool>("--scores") { Description = "Writes the star scores of these levels" };
        var curves = new Option<bool>("--curves") { Description = "Writes the closeness curves of these levels" };
        var luck = new Option<bool>("--luck")
        {
            Description = "Looks instead how often moves made at random win, without an ability",
        };
        var hasty = new Option<bool>("--hasty")
        {
            Description =
                "Looks instead whether each level ends for a player who never waits, at all speeds, on one core",
        };
        var command = new Command("levels",
            "Plays levels as an average player would, without boosters, and compares the wins with the plan")
        {
            range, games, cores, scores, curves, luck, hasty,
        };
        command.SetAction(given =>
        {
            ResetGame();
            int[] ends = given.GetValue(range)!;
            // Both ends count: 51 60 takes 51 to 60, and a lone 51 is first and last at once. A
            // board whose name can't be parsed drops out here, so NumberOf may rely on a result
            // for the rest.
            var levels = Boards.Find([]).FindAll(board => LevelIdentity.Parse(board) is { levelNumber: var number }
                && (ends.Length == 0 || number >= ends[0] && number <= ends[^1]));
            if (levels.Count == 0)
            {
                Console.WriteLine("There is no such level");
                return 1;
            }

            // Boards can share a number, so each number is played once. This path returns before
            // the games, cores and writing options are read.
            if (given.GetValue(hasty))
                return HastyPlayer.Play(levels.ConvertAll(NumberOf).Distinct().ToList()) ? 0 : 1;

            var clock = Stopwatch.StartNew();
            var rules = new Rules(given.GetValue(games), HasAbilities: true);
            // Returns before anything is written, so scores and curves have no effect together
            // with luck.
            if (given.GetValue(luck)) return PlayAtRandom(levels, rules.Seeds, given.GetValue(cores)) ? 0 : 1;

            var played = Boards.PlayAll(levels, rules, given.GetValue(cores));
            if (given.GetValue(scores)) StarScores.Write(played);
            if (given.GetValue(curves)) ClosenessCurves.Write(levels, rules, given.GetValue(cores));
            return Compare(levels, played, rules.Seeds, clock.Elapsed) ? 0 : 1;
        });
        return command;
    }

    static int NumberOf(string level) => LevelIdentity.Parse(level)!.Value.levelNumber;

    static bool Compare(List<string> levels, List<PlayedGame> played, int games, TimeSpan time)
    {
        Console.WriteLine($"{"level",-6} {"planned",8} {"won",5} {"left",5} {"mixed",6}");
        int misses = 0;
        foreach (string level in levels)
        {
            var results = played.Where(game => game.Board == level).Select(static game => game.Result).ToList();
            // Average throws on an empty list. A level skipped here still fails the run, because
            // its games are missing from the total below.
            if (results.Count == 0) continue;
            var (planned, least, most) = AveragePlayer.WinsAt(NumberOf(level));
            // A win counts 100 and a loss 0, so the average is a percentage: 150 wins in 300 games
            // give 50.
            double wins = results.Average(static game => game.IsWon ? 100 : 0);
            // Only won games count; DefaultIfEmpty supplies a 0 when none was won.
            double left = results.Where(static game => game.IsWon).Select(static game => game.Left)
                .DefaultIfEmpty().Average();
            double shuffles = results.Average(static game => game.Shuffles);
            // Wins exactly at either bound are on plan. Shuffles are looked at only then, so a
            // level that is too hard is never also reported as running out of moves.
            string verdict = wins < least ? "too hard" : wins > most ? "too easy"
                : shuffles > MostShuffles ? "runs out of moves" : "";
            if (verdict != "") misses++;
            Console.WriteLine(
                $"{level,-6} {planned,7}% {wins,4:0}% {left,5:0.0} {shuffles,6:0.0}  {verdict}".TrimEnd());
        }

        int faults = Report.PrintFaults(played);
        bool isWhole = played.Count == levels.Count * games;
        Console.WriteLine($"{misses} of {levels.Count} levels are off the plan, {faults} faults; "
            + $"{played.Count} games in {time.TotalSeconds:0} s{(isWhole ? "" : ": not all were played")}");
        return misses == 0 && faults == 0 && isWhole;
    }

    /// <summary>
    /// The first levels, and the first and sixth of each place, are lessons: nearly everybody wins them.
    /// </summary>
    static bool BringsNews(int level) => level < 10 || level % 5 == 1;

    /// <summary>Plays levels at random. Where any move will do, choosing one is no fun.</summary>
    static bool PlayAtRandom(List<string> levels, int games, int cores)
    {
        var played = Boards.PlayAll(levels, new Rules(games, Precision: 0), cores);
        bool isSound = played.Count == levels.Count * games;
        foreach (var level in played.GroupBy(static game => game.Board).OrderBy(static level => level.Key))
        {
            double wins = level.Average(static game => game.Result.IsWon ? 100 : 0);
            // Lessons are exempt: at 70 per cent level 52 is flagged, but 51 is not, as 51 % 5 is
            // 1.
            bool isLuck = wins > MostLuck && !BringsNews(NumberOf(level.Key));
            isSound &= !isLuck;
            Console.WriteLine($"{level.Key,-6} {wins,4:0}% {(isLuck ? " won by luck" : "")}".TrimEnd());
        }
        return isSound;
    }
}
