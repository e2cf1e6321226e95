using System.CommandLine;
using System.Diagnostics;
using System.Globalization;

namespace Purlpaws.Tools;

/// <summary>
/// Plays one <see cref="MixedBoard"/> after another with specials, every other one with boosters too. A board's number
/// is the seed of the board and of its game; the text of each one that fails stays in out/mixed.
/// </summary>
static class MixedGames
{
    /// <summary>One in so many games is left in the middle.</summary>
    const int Leavings = 3;

    /// <summary>A game that takes longer by the machine's clock is stuck inside a frame.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    static readonly string folder = Path.Combine("out", "mixed");

    static readonly Option<int> count = new("--mixed")
    {
        Description = "Plays so many random boards that mix all obstacles, in place of the levels",
    };

    static readonly Option<int> first = new("--from")
    {
        Description = "The number of the first mixed board",
        DefaultValueFactory = _ => 1,
    };

    static readonly Option<string> replay = new("--replay") { Description = "A mixed board that has failed" };

    public static Option[] Options => [count, first, replay];

    public static bool AreWanted(ParseResult given) => given.GetValue(count) > 0 || given.GetValue(replay) != null;

    /// <returns>True if all ended clean.</returns>
    public static bool Run(ParseResult given, int cores, int? part)
    {
        GameStart.RegisterPieces();
        if (given.GetValue(replay) is { } file) return Play(file);

        var (boards, from) = (given.GetValue(count), given.GetValue(first));
        if (part is not { } own) return PlayAll(boards, from, cores);

        Directory.CreateDirectory(folder);
        bool isClean = true;
        for (int number = from + own; number < from + boards; number += cores) isClean &= WriteAndPlay(number);
        return isClean;
    }

    static bool PlayAll(int boards, int from, int cores)
    {
        var clock = Stopwatch.StartNew();
        string[] arguments = ["boards", "--mixed", $"{boards}", "--from", $"{from}", "--cores", $"{cores}"];
        var players = Enumerable.Range(0, cores)
            .Select(part => Process.Start(OwnProgram.With([.. arguments, "--part", $"{part}"]))!).ToList();
        players.ForEach(static player => player.WaitForExit());

        bool isClean = players.TrueForAll(static player => player.ExitCode == 0);
        Console.WriteLine($"{boards} mixed boards in {clock.Elapsed.TotalSeconds:0} s: "
            + (isClean ? "all clean" : $"those that failed are in {folder}, for --replay"));
        return isClean;
    }

    /// <summary>The file is written first, so that it is there after a crash too.</summary>
    static bool WriteAndPlay(int number)
    {
        string file = Path.Combine(folder, $"{number}.txt");
        File.WriteAllText(file, MixedBoard.Write(number));
        if (!Play(file)) return false;
        File.Delete(file);
        return true;
    }

    static bool Play(string file)
    {
        int seed = int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture);
        var level = LevelText.Read(File.ReadAllText(file));
        using var watchdog = new Timer(_ =>
        {
            Console.WriteLine($"{file}: A frame doesn't end");
            Environment.Exit(1);
        }, null, patience, Timeout.InfiniteTimeSpan);

        var result = PlayOnce();
        var faults = result.Faults.Distinct().ToList();
        // The second game gets other pieces from the pools: whatever they remember changes it.
        if (PlayOnce().Trace != result.Trace) faults.Add("The same seed gives another game");
        foreach (string fault in faults) Console.WriteLine($"{file}: {fault}");
        return faults.Count == 0;

        GameResult PlayOnce() => LevelPlayer.Play(
            level, seed, hasSpecials: true, leavesEarly: seed % Leavings == 0, hasBoosters: seed % 2 == 0);
    }
}
