using System.Diagnostics;
using System.Globalization;

namespace Purlpaws.Tools;

/// <summary>
/// Kills one customer after the other on the same data, moments after a payment. What the next one finds must have been
/// there before, and nothing older than a second may be missing.
/// </summary>
/// <param name="firstLevel">0 for one new player after the other, who are killed in their lessons.</param>
sealed class PaymentTorturer(string root, int seed, int firstLevel)
{
    const int LivesOfAPupil = 5;

    // Milliseconds
    const int LongestLeisure = 1500, Moments = 50, OldEnough = 1000, Glance = 60_000;

    /// <summary>How long to wait, in the game's processor time: on a busy machine it hardly comes to play.</summary>
    static readonly TimeSpan longestPatience = TimeSpan.FromMinutes(5), leastProgress = TimeSpan.FromSeconds(0.1);

    static readonly Payment[] wishes =
    [
        Payment.Claim, Payment.Coupons, Payment.Win, Payment.Gift, Payment.Purchase, Payment.Knitting,
        Payment.Unravelling,
    ];

    readonly record struct Moment(long Time, Payment Payment, Balance Balance);

    readonly RandomSource random = new(seed);

    /// <summary>All that the last customer has told.</summary>
    List<Moment> told = [];

    long diedAt;
    int lives;

    /// <summary>How often the game was killed right after each payment.</summary>
    public Dictionary<Payment, int> Kills { get; } =
        Enum.GetValues<Payment>().ToDictionary(static kind => kind, static _ => 0);

    public long LongestLoss { get; private set; }
    public int Faults { get; private set; }

    /// <returns>What was wrong with the life that has ended.</returns>
    public IReadOnlyList<string> Kill()
    {
        bool isPupil = firstLevel == 0;
        if (isPupil && lives % LivesOfAPupil == 0) told = [];
        string folder = isPupil ? Path.Combine(root, $"{lives / LivesOfAPupil}") : root;
        var wish = isPupil ? Payment.Lesson : wishes[lives % wishes.Length];
        string level = lives == 0 ? $"{firstLevel}" : "0";
        var start = OwnProgram.With("buy", folder, $"{wish}", $"{seed + lives}", level);
        start.RedirectStandardInput = start.RedirectStandardOutput = start.RedirectStandardError = true;

        var heard = new List<Moment>();
        var errors = new List<string>();
        string lastWords = "";
        long enjoysSince = long.MaxValue - LongestLeisure;
        var paid = new ManualResetEventSlim();
        using var game = new Process { StartInfo = start };
        game.OutputDataReceived += (_, line) => Hear(line.Data);
        game.ErrorDataReceived += (_, line) => lastWords += line.Data + "\n";
        game.Exited += (_, _) => paid.Set();
        game.EnableRaisingEvents = true;
        game.Start();
        game.BeginOutputReadLine();
        game.BeginErrorReadLine();

        if (!AwaitPayment(game, paid)) errors.Add("Nothing is paid any more");
        // Every other one while the payment is on its way to the disk.
        int leisure = random.Range(0, lives % 2 == 0 ? Moments : LongestLeisure);
        Thread.Sleep(leisure);
        bool hasEnded = game.HasExited;
        // On a busy machine the kill comes late, but the game had no more time to write than it was meant to have.
        long now = Math.Min(Environment.TickCount64, enjoysSince + leisure);
        game.Kill();
        game.WaitForExit();

        if (hasEnded) errors.Add($"The game has ended by itself: {lastWords}");
        if (heard is [var found, ..])
        {
            if (told.Count > 0 && Compare(found.Balance) is { } loss) errors.Add(loss);
            (told, diedAt) = (heard, now);
            Kills[heard.FindLast(static moment => moment.Payment != Payment.None).Payment]++;
        }
        lives++;
        Faults += errors.Count;
        return errors.ConvertAll(error => $"{folder}, life {lives} for a {wish}: {error}");

        void Hear(string? line)
        {
            if (line?.StartsWith("fault ") == true) errors.Add(line);
            if (line?.Split(' ', 4) is not
                [("finds" or "has" or "enjoys") and var how, var time, var kind, var balance]) return;
            heard.Add(new(long.Parse(time, CultureInfo.InvariantCulture), Enum.Parse<Payment>(kind),
                Balance.Parse(balance)));
            if (how != "enjoys" || paid.IsSet) return;
            enjoysSince = heard[^1].Time;
            paid.Set();
        }
    }

    static bool AwaitPayment(Process game, ManualResetEventSlim paid)
    {
        var played = TimeSpan.Zero;
        while (!paid.Wait(Glance))
        {
            game.Refresh();
            var now = game.TotalProcessorTime;
            if (now > longestPatience || now - played < leastProgress) return false;
            played = now;
        }
        return true;
    }

    /// <returns>What is wrong with it.</returns>
    string? Compare(Balance found)
    {
        int place = told.FindLastIndex(moment => moment.Balance.Equals(found));
        if (place < 0)
            return $"It finds what was never there; since the last word {found.DescribeChangeSince(told[^1].Balance)}";
        if (place == told.Count - 1) return null;
        long loss = diedAt - told[place + 1].Time;
        LongestLoss = Math.Max(LongestLoss, loss);
        return loss <= OldEnough ? null
            : $"It lacks what was there {loss} ms before: {told[^1].Balance.DescribeChangeSince(found)}";
    }
}
