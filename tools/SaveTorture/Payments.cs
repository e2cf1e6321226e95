/*
 * Builds the payments subcommand and runs its kills on several threads, each with a
 * PaymentTorturer and a data folder of its own. The threads draw from a shared counter until the
 * wanted number is begun, and print faults as they come. Once all have ended, the totals decide
 * the exit code and whether the folders are deleted.
 */
using System.CommandLine;

namespace Purlpaws.Tools;

/// <summary>Several players side by side, each killed again and again.</summary>
static class Payments
{
    /// <summary>The levels at which the players begin. The one at 0 has all lessons ahead.</summary>
    static readonly int[] levels = [0, 41, 86, 25, 121, 12];

    const int KillsPerReport = 20;

    public static Command Topic()
    {
        var kills = new Argument<int>("KILLS") { Description = "How often", DefaultValueFactory = _ => 100 };
        var cores = new Option<int>("--cores")
        {
            Description = "Players side by side",
            DefaultValueFactory = _ => Environment.ProcessorCount,
        };
        var data = new Option<string>("--data")
        {
            Description = "A player's data, of which all start with a copy",
            HelpName = "DIR",
        };
        var command = new Command("payments", "Kills the game during wins, purchases, knittings and claims")
        {
            kills, cores, data,
        };
        // At least one player, since Report takes a maximum, which throws on an empty array.
        command.SetAction(given =>
            Run(given.GetValue(kills), Math.Max(1, given.GetValue(cores)), given.GetValue(data)) ? 0 : 1);
        return command;
    }

    static bool Run(int kills, int cores, string? data)
    {
        string root = Directory.CreateTempSubdirectory("payment-torture-").FullName;
        var torturers = Enumerable.Range(0, cores).Select(core =>
        {
            string folder = Path.Combine(root, $"{core}");
            if (data != null) Copy(data, folder);
            // Each life adds its number to the seed, so steps of 1000 keep the players' seeds
            // apart for 1000 lives. Copied data goes with 1, as 0 would mean new players in fresh
            // folders. Without data, core 7 gets levels[7 % 6], which is 41.
            return new PaymentTorturer(folder, seed: 1000 * core, data != null ? 1 : levels[core % levels.Length]);
        }).ToArray();

        int begun = 0, done = 0;
        var threads = Array.ConvertAll(torturers, torturer => new Thread(() =>
        {
            // Drawing a number before the kill keeps the total exact: with 100 wanted, a thread
            // that draws 101 stops.
            while (Interlocked.Increment(ref begun) <= kills)
            {
                foreach (string fault in torturer.Kill()) Console.WriteLine(fault);
                if (Interlocked.Increment(ref done) % KillsPerReport == 0) Report(torturers);
            }
        }));
        Array.ForEach(threads, static thread => thread.Start());
        Array.ForEach(threads, static thread => thread.Join());

        Report(torturers);
        bool isSound = torturers.All(static torturer => torturer.Faults == 0);
        if (isSound) Directory.Delete(root, recursive: true);
        else Console.WriteLine($"See {root}");
        return isSound;
    }

    static void Report(PaymentTorturer[] torturers)
    {
        var kinds = Enum.GetValues<Payment>().Select(kind => (kind, Count: torturers.Sum(it => it.Kills[kind])));
        // A life that told nothing counts for no kind, so this sum can be below the kills done.
        Console.WriteLine($"{torturers.Sum(static it => it.Kills.Values.Sum())} kills "
            + $"({string.Join(", ", kinds.Select(static it => $"{it.kind} {it.Count}"))}), longest loss "
            + $"{torturers.Max(static it => it.LongestLoss)} ms, {torturers.Sum(static it => it.Faults)} faults");
    }

    static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            // File.Copy makes no folders itself, and throws if the copy exists already.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
