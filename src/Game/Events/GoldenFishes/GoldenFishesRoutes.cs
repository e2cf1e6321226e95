/*
 * Answers the golden fishes calls of the local backend from a JSON list of races in the player's
 * folder. Joining stores a race with its seed and times, and score calls merge catches into it.
 * The board and the result are worked out from the stored race at the backend's event time. Join
 * and Score read, change and write the list under the lock of the player's folder.
 */
namespace Purlpaws.GoldenFishes;

/// <summary>The local backend's side: it keeps a player's last few races in that player's folder.</summary>
static class GoldenFishesRoutes
{
    const int RacesKept = 4;

    /// <summary>How many days a race lasts that isn't among the designers' rounds.</summary>
    const int UnknownLength = 3;

    static Answer NotJoined => Answer.Text(404, "The player is not in this race");

    public static void Map()
    {
        LocalBackend.Map("POST", "golden-fishes/{id}/participate", Join);
        LocalBackend.Map("POST", "golden-fishes/{id}/score", Score);
        LocalBackend.Map("GET", "golden-fishes/{id}/leaderboard", static call =>
            Find(Read(call), call) is { } race ? BackendCall.Json(race.Standings(call.Backend.EventTime)) : NotJoined);
        // A race that isn't joined gives no 404 here: the null skips the whole chain, and the
        // answer carries a null rank. First finds a row, as Standings puts the player in.
        LocalBackend.Map("GET", "golden-fishes/{id}/result", static call => BackendCall.Json(
            new UserRank
            {
                Rank = Find(Read(call), call)?.Standings(call.Backend.EventTime).First(static row => row.IsMe).Rank,
            }));
    }

    static Answer Join(BackendCall call)
    {
        var entrant = call.ReadJson<Entrant>();
        // Held until the method returns; otherwise two calls could each write back a list that
        // lacks the other's change.
        using var held = LocalBackend.Lock(call.Backend.Home(call.Player));
        var races = Read(call);
        var race = Find(races, call);
        if (race == null)
        {
            // The seed is stored with the race, so each later board deals the same rivals.
            race = new LocalRace { Id = call["id"], Seed = LocalBackend.SeedOf(call.Player + call["id"]) };
            (race.Start, race.End) = TimesOf(call);
            races.Add(race);
        }
        // Joining again brings the new cat, while the seed and the catches stay.
        race.Cat = entrant.Cat;
        Write(call, races);
        return BackendCall.Json(
            new LeaderboardData { Id = $"local_{race.Id}", Participants = race.Standings(call.Backend.EventTime) });
    }

    static Answer Score(BackendCall call)
    {
        var catches = call.ReadJson<LevelProgressRecord[]>();
        using var held = LocalBackend.Lock(call.Backend.Home(call.Player));
        var races = Read(call);
        if (Find(races, call) is not { } race) return NotJoined;
        // Add keeps the best catch of a level, so a batch may be sent twice: 20 and then 35 fishes
        // in one level make 35, not 55.
        foreach (var caught in catches) race.Add(caught);
        Write(call, races);
        return BackendCall.Json(race.Standings(call.Backend.EventTime));
    }

    static LocalRace? Find(List<LocalRace> races, BackendCall call)
    {
        var race = races.Find(race => race.Id == call["id"]);
        // A race that an older version has stored lacks its times.
        if (race is { Start.Ticks: 0 }) (race.Start, race.End) = TimesOf(call);
        return race;
    }

    static (DateTime Start, DateTime End) TimesOf(BackendCall call)
    {
        var now = call.Backend.EventTime;
        // A race among the rounds gets its planned times, however late the player joins; another
        // one starts now.
        return GoldenFishesRounds.Read(now)?.FirstOrDefault(round => round.id == call["id"]) is { } round
            ? (DateTime.UnixEpoch.AddSeconds(round.startTime), DateTime.UnixEpoch.AddSeconds(round.endTime))
            : (now, now.AddDays(UnknownLength));
    }

    static string FileOf(BackendCall call) => Path.Combine(call.Backend.Home(call.Player), "golden_fishes.json");

    static List<LocalRace> Read(BackendCall call)
    {
        string file = FileOf(call);
        try
        {
            // No file yet, or one that holds a JSON null, gives an empty list.
            return File.Exists(file) ? DotNetJsonParser.Deserialize<List<LocalRace>>(File.ReadAllText(file)) ?? [] : [];
        }
        catch (System.Text.Json.JsonException error)
        {
            // The damaged file is renamed, or no later race could be joined.
            SafeFile.SetAside(file, error.Message);
            return [];
        }
    }

    /// <summary>
    /// New races are appended, so the last ones are the newest: a fifth race pushes out the first.
    /// </summary>
    static void Write(BackendCall call, List<LocalRace> races) =>
        SafeFile.Write(FileOf(call), DotNetJsonParser.Serialize(races.TakeLast(RacesKept).ToList()));
}
