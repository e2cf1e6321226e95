namespace Purlpaws;

/// <summary>
/// A week of the contest as the local backend keeps it: who takes part, and what the players have voted. The made-up
/// entrants join by and by and vote too, for the better-dressed more often, so the scores move as the days pass.
/// </summary>
sealed class LocalContest
{
    public const int Favourite = 2, Other = -1;

    /// <summary>With these, the jury has enough pets to meet on the first evening.</summary>
    const int FirstEntrants = 45;

    const int LeastEntrants = 92, MostEntrants = 118, VotesAShow = 36;
    const float LeastChance = 0.1f, BestChance = 0.65f;

    public string Id { get; set; } = "";
    public DateTime Start { get; set; }
    public DateTime End { get; set; }
    public List<Entry> Entries { get; set; } = [];

    /// <summary>The looks that each player was shown, with their vote for each; 0 before they have voted.</summary>
    public Dictionary<string, Dictionary<string, int>> Ballots { get; set; } = new();

    public static LocalContest Open(string id, DateTime now)
    {
        var week = WeekOf(id, now);
        var contest = new LocalContest { Id = id, Start = week?.Start ?? now, End = week?.End ?? now.AddDays(4) };
        var luck = new RandomSource(LocalBackend.SeedOf(id));
        int count = luck.Range(LeastEntrants, MostEntrants);
        var tailor = new ContestTailor(week);
        var entrants = new (CatLook Look, float Appeal, double Lateness)[count];
        for (int i = 0; i < count; i++)
        {
            var (look, appeal) = tailor.MakeUp(luck);
            // The last one joins at half-time.
            entrants[i] = (look, appeal, Math.Max(0, i + 1 - FirstEntrants) / (2.0 * (count - FirstEntrants)));
        }
        NameThem(entrants, luck);
        foreach (var (look, appeal, lateness) in entrants)
        {
            contest.Entries.Add(new Entry(
                tailor.Write(look), appeal, contest.Start + (contest.End - contest.Start) * lateness));
        }
        return contest;
    }

    /// <summary>
    /// Gives the made-up entrants names. There are fewer names than pets, so the future leaders get different ones.
    /// </summary>
    static void NameThem((CatLook Look, float Appeal, double Lateness)[] entrants, RandomSource luck)
    {
        string[] names = CatLookMaker._randomCatNames;
        int next = luck.Range(0, names.Length);
        foreach (var (look, _, _) in entrants.OrderByDescending(static pet => pet.Appeal * (1 - pet.Lateness)))
            look.CatName = names[next++ % names.Length];
    }

    /// <summary>
    /// An owner has one look in the contest; another takes its place, and starts without votes. The looks that testers
    /// send have owners of their own.
    /// </summary>
    public void Enter(string player, string look, DateTime now)
    {
        var (owner, appeal) = new ContestTailor(WeekOf(Id, now)).Judge(look);
        Entries.RemoveAll(entry => (entry.Player, entry.Owner) == (player, owner));
        Entries.Add(new Entry(look, appeal, now, player, owner));
    }

    /// <summary>Chooses looks of other players, first those that this player hasn't seen yet.</summary>
    public string[] Show(string player, int count, DateTime now)
    {
        if (!Ballots.TryGetValue(player, out var ballot)) Ballots[player] = ballot = new();
        var luck = new RandomSource(LocalBackend.SeedOf(player + Id + ballot.Count));
        string[] shown = [.. Joined(now).Where(entry => entry.Player != player)
            .OrderBy(entry => ballot.ContainsKey(entry.Look)).ThenBy(_ => luck.Next())
            .Take(count).Select(static entry => entry.Look)];
        foreach (string look in shown) ballot.TryAdd(look, 0);
        return shown;
    }

    /// <summary>
    /// Stores all of a player's votes, or none if one is invalid. A later vote for the same look replaces the earlier
    /// one.
    /// </summary>
    public bool Vote(string player, Dictionary<string, int> votes)
    {
        var ballot = Ballots.GetValueOrDefault(player) ?? new();
        if (!votes.All(vote => ballot.ContainsKey(vote.Key) && vote.Value is Favourite or Other)) return false;
        foreach (var (look, vote) in votes) ballot[look] = vote;
        return true;
    }

    /// <summary>All looks from the first place down.</summary>
    public Standing[] Ranking(DateTime now) =>
        [.. Joined(now).Select(entry => Count(entry, now)).OrderByDescending(static row => row.Score)];

    IEnumerable<Entry> Joined(DateTime now) => Entries.Where(entry => entry.Joined <= now);

    Standing Count(Entry entry, DateTime now)
    {
        int[] given = [.. Ballots.Values.Select(ballot => ballot.GetValueOrDefault(entry.Look))
            .Where(static vote => vote != 0)];
        var luck = new RandomSource(LocalBackend.SeedOf(entry.Look));
        int votes = (int)(((now < End ? now : End) - entry.Joined) / (End - Start) * VotesAShow), score = given.Sum();
        float chance = float.Lerp(LeastChance, BestChance, entry.Appeal);
        for (int i = 0; i < votes; i++) score += luck.Next() < chance ? Favourite : Other;
        return new(entry, votes + given.Length, score + entry.Granted);
    }

    static IFashionWeekData? WeekOf(string id, DateTime now) =>
        ContestRounds.Read(now)?.fashionWeeks?.FirstOrDefault(week => week.id == id);

    public readonly record struct Standing(Entry Entry, int Votes, int Score);

    /// <param name="Appeal">How well it is dressed for the theme, from 0 to 1.</param>
    /// <param name="Player">Who has sent it; empty for a made-up entrant.</param>
    public sealed record Entry(string Look, float Appeal, DateTime Joined, string Player = "", string Owner = "")
    {
        /// <summary>The score that the cheats of a development build have added.</summary>
        public int Granted { get; set; }
    }
}
