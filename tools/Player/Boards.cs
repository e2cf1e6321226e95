/*
 * Plays boards without a window in two roles of the same program. The parent resolves the board
 * names, starts one child process per core with `--part`, collects the JSON line that a child
 * prints for each game, and reports on them. A child takes its share by counting through the same
 * list of boards, so both sides must agree on names, order, seeds and the number of cores.
 * Whatever rule the parent was given therefore has to be handed on in `PlayAll`, or the children
 * play by the defaults.
 */
using System.CommandLine;
using System.Diagnostics;
using System.Text.Json;
using Purlpaws.Abilities;
using static Purlpaws.SessionAssistant;

namespace Purlpaws.Tools;

/// <summary>A played game: the board's name, as in "007" or "test/portals", and the seed of its dice.</summary>
public sealed record PlayedGame(string Board, int Seed, GameResult Result);

/// <summary>How boards are played.</summary>
/// <param name="Seeds">Games on each board.</param>
/// <param name="Limit">The share of its moves or seconds that each board gives, in percent.</param>
/// <param name="HasAbilities">With the ability that an <see cref="AveragePlayer"/> takes into the level.</param>
/// <param name="Ability">With this one on every board.</param>
/// <param name="Promise">Up to the first hint of that kind that promises a win.</param>
/// <param name="Precision">How well the player chooses; 0 is chance.</param>
sealed record Rules(int Seeds, bool HasSpecials = false, ConfigOverride Steering = ConfigOverride.Off, int Limit = 100,
    bool HasBoosters = false, bool HasAbilities = false, AbilityType Ability = AbilityType.None,
    PromisedWin Promise = PromisedWin.None, int Precision = LevelPlayer.AveragePrecision);

/// <summary>Plays boards by the dozen, shared out among processes: there is one game a process at a time.</summary>
static class Boards
{
    public static Command Topic()
    {
        var names = new Argument<string[]>("BOARD") { Description = "Such as 007 or portals; none for all" };
        var seeds = new Option<int>("--seeds") { Description = "Games on each board", DefaultValueFactory = _ => 10 };
        // In a child this starts nothing: it is the stride with which `PlayPart` steps through the
        // games, so it must equal the number of parts.
        var cores = new Option<int>("--cores")
        {
            Description = "Processes side by side",
            DefaultValueFactory = _ => Environment.ProcessorCount,
        };
        var specials = new Option<bool>("--specials")
        {
            Description = "Sets off one pair of specials after another: a test of the board, not of the levels",
        };
        var boosters = new Option<bool>("--boosters")
        {
            Description = "Uses boosters at random, and on every board either kind of plate with any ability",
        };
        var abilities = new Option<bool>("--abilities")
        {
            Description = "Takes the ability into each level that an average player has by then",
        };
        var ability = new Option<AbilityType>("--ability") { Description = "Takes this ability into each level" };
        var steering = new Option<ConfigOverride>("--steering") { Description = "Steers all games throughout" };
        var promise = new Option<PromisedWin>("--promise") { Description = "Plays up to such a hint, see \"hints\"" };
        var limit = new Option<int>("--limit")
        {
            Description = "Percent of its moves or seconds that each board gives",
            DefaultValueFactory = _ => 100,
        };
        var precision = new Option<int>("--precision")
        {
            Description = "How well the player chooses its moves, in percent; 0 is chance",
            DefaultValueFactory = _ => LevelPlayer.AveragePrecision,
        };
        // Nullable, since part 0 is a real share; without the option the process is the parent.
        var part = new Option<int?>("--part") { Description = "Plays one core's share, in this process" };
        var command = new Command("boards", "Plays boards to their end: finds jams, tells how hard they are")
        {
            names, seeds, cores, specials, boosters, abilities, ability, steering, promise, limit, precision, part,
        };
        foreach (var option in MixedGames.Options) command.Add(option);
        command.SetAction(given =>
        {
            ResetGame();
            // Mixed games branch off before any board is looked up, and both their parent and
            // their children come through here.
            if (MixedGames.AreWanted(given))
                return MixedGames.Run(given, given.GetValue(cores), given.GetValue(part)) ? 0 : 1;

            var boards = Find(given.GetValue(names)!);
            int parts = given.GetValue(cores);
            var rules = new Rules(
                given.GetValue(seeds), given.GetValue(specials), given.GetValue(steering), given.GetValue(limit),
                given.GetValue(boosters), given.GetValue(abilities), given.GetValue(ability),
                given.GetValue(promise), given.GetValue(precision));
            // A child returns 0 even when its games have faults. These travel within the results
            // and the parent judges them, so another exit code means that the child itself broke
            // down.
            if (given.GetValue(part) is { } own)
            {
                PlayPart(boards, rules, own, parts);
                return 0;
            }
            // Without this check an empty list would pass as a success: no games were expected and
            // none had faults.
            if (boards.Count == 0)
            {
                Console.WriteLine("There is no such board");
                return 1;
            }

            var clock = Stopwatch.StartNew();
            var games = PlayAll(boards, rules, parts);
            Report.Print(games, clock.Elapsed);
            // A crashed child leaves its remaining games out. With 3 boards and 10 seeds anything
            // but 30 results fails the run, even if the games that did arrive are without faults.
            bool isWhole = games.Count == boards.Count * rules.Seeds;
            return isWhole && games.TrueForAll(static game => game.Result.Faults.Count == 0) ? 0 : 1;
        });
        return command;
    }

    /// <summary>The boards with these names; all without any.</summary>
    public static List<string> Find(string[] names)
    {
        // The last four characters are the extension, and slashes are made alike, so
        // `test\portals.txt` becomes `test/portals` on any system. The ordinal order doesn't
        // depend on the culture, which lets parent and children number the games alike.
        var all = Directory.GetFiles(LevelFiles.Folder, "*.txt", SearchOption.AllDirectories)
            .Select(static file => Path.GetRelativePath(LevelFiles.Folder, file)[..^4].Replace('\\', '/'))
            .Order(StringComparer.Ordinal)
            .ToList();
        // The result keeps the order of `all`, not that of the names, and holds a board once even
        // if it was named twice. A name that fits nothing adds nothing.
        return names.Length == 0 ? all
            : all.FindAll(board => Array.Exists(names, name => board == name || board == "test/" + name));
    }

    /// <summary>Starts this program once for each core and gathers what they print.</summary>
    public static List<PlayedGame> PlayAll(List<string> boards, Rules rules, int cores)
    {
        var games = new List<PlayedGame>();
        // A player who is given no names takes all boards.
        if (boards.Count == 0) return games;
        // `ToList` starts all processes before the first wait. Left lazy, the loop below would
        // start each one only after the one before had ended.
        var processes = Enumerable.Range(0, cores)
            .Select(part => Start(part, [.. boards, .. rules.HasSpecials ? (string[])["--specials"] : [],
                .. rules.HasBoosters ? (string[])["--boosters"] : [],
                .. rules.HasAbilities ? (string[])["--abilities"] : [],
                "--ability", $"{rules.Ability}", "--seeds", $"{rules.Seeds}", "--steering", $"{rules.Steering}",
                "--promise", $"{rules.Promise}", "--precision", $"{rules.Precision}", "--limit", $"{rules.Limit}",
                "--cores", $"{cores}"])).ToList();
        foreach (var process in processes)
        {
            // Without a timeout this also waits until the redirected output has been handled to
            // its end, so the list is complete once the loop is through.
            process.WaitForExit();
            if (process.ExitCode != 0)
                Console.WriteLine("One of the players has crashed; run it with --cores 1 --part 0 to see why.");
        }
        return games;

        Process Start(int part, string[] args)
        {
            var start = OwnProgram.With(["boards", .. args, "--part", $"{part}"]);
            // Both streams are read further down, even though nobody listens to the errors: a
            // child blocks as soon as a pipe that isn't emptied is full.
            start.RedirectStandardOutput = start.RedirectStandardError = true;
            var process = new Process { StartInfo = start };
            process.OutputDataReceived += (_, line) =>
            {
                // The data is null at the end of the stream, and lines that don't begin with a
                // brace are other messages of the game.
                if (line.Data?.StartsWith('{') != true) return;
                // Handlers of several processes run at the same time on pool threads, and `List`
                // can't bear that without the lock.
                lock (games) games.Add(JsonSerializer.Deserialize<PlayedGame>(line.Data)!);
            };
            process.Start();
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
            return process;
        }
    }

    /// <summary>Plays every n-th game and prints each as a line; the first of each board twice,
    /// since equal seeds make equal games.</summary>
    static void PlayPart(List<string> boards, Rules rules, int part, int parts)
    {
        LevelPlayer.Prepare();
        // Boards change fastest and seeds slowest. With 3 boards and 4 parts, part 1 plays games
        // 1, 5, 9 and so on; game 5 is board 5 % 3 = 2 with seed 5 / 3 + 1 = 2. Shares differ by
        // one game at most, and seeds begin at 1.
        for (int game = part; game < boards.Count * rules.Seeds; game += parts)
        {
            var (board, seed) = (boards[game % boards.Count], game / boards.Count + 1);
            var level = LevelFiles.Read(board)!;
            // Rounds down, so 25 moves at 50 percent become 12, but at least one is left to play
            // with.
            level.limit = Math.Max(1, level.limit * rules.Limit / 100);
            // The average player's ability needs a level number. A board whose name yields none
            // falls back on the ability given for all boards.
            var ability = rules.HasAbilities && LevelIdentity.Parse(board) is { levelNumber: var number }
                ? AveragePlayer.AbilityFor(level, number) : rules.Ability;
            var result = Play();
            // Only the trace of the second game is looked at. A difference is added to the first
            // game's faults instead of counting as another game, as the parent expects exactly one
            // result for each board and seed.
            if (seed == 1 && Play().Trace != result.Trace)
                result = result with { Faults = [.. result.Faults, "The same seed gives another game"] };
            // The serializer writes no line breaks by default, which the parent relies on.
            // Printing after each game means that a crash loses only the games not yet finished.
            Console.WriteLine(JsonSerializer.Serialize(new PlayedGame(board, seed, result)));

            GameResult Play() => LevelPlayer.Play(
                level, seed, rules.HasSpecials, false, rules.Steering, rules.HasBoosters, ability, rules.Promise,
                rules.Precision);
        }
    }
}
