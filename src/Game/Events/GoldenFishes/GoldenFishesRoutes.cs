namespace Purlpaws.GoldenFishes;

/// <summary>The local backend's side: it keeps a player's last few races in that player's folder.</summary>
static class GoldenFishesRoutes
{
    const int RacesKept = 4;

    static Answer NotJoined => Answer.Text(404, "The player is not in this race");

    public static void Map()
    {
        LocalBackend.Map("POST", "golden-fishes/{id}/participate", Join);
        LocalBackend.Map("POST", "golden-fishes/{id}/score", Score);
        LocalBackend.Map("GET", "golden-fishes/{id}/leaderboard", static call =>
            Find(Read(call), call) is { } race ? BackendCall.Json(race.Standings()) : NotJoined);
        LocalBackend.Map("GET", "golden-fishes/{id}/result", static call => BackendCall.Json(
            new UserRank { Rank = Find(Read(call), call)?.Standings().First(static row => row.IsMe).Rank }));
    }

    static Answer Join(BackendCall call)
    {
        var entrant = call.ReadJson<Entrant>();
        using var held = LocalBackend.Lock(call.Backend.Home(call.Player));
        var races = Read(call);
        var race = Find(races, call);
        if (race == null)
        {
            race = new LocalRace { Id = call["id"], Seed = LocalBackend.SeedOf(call.Player + call["id"]) };
            races.Add(race);
        }
        race.Cat = entrant.Cat;
        Write(call, races);
        return BackendCall.Json(new LeaderboardData { Id = $"local_{race.Id}", Participants = race.Standings() });
    }

    static Answer Score(BackendCall call)
    {
        var catches = call.ReadJson<LevelProgressRecord[]>();
        using var held = LocalBackend.Lock(call.Backend.Home(call.Player));
        var races = Read(call);
        if (Find(races, call) is not { } race) return NotJoined;
        foreach (var caught in catches) race.Add(caught);
        Write(call, races);
        return BackendCall.Json(race.Standings());
    }

    static LocalRace? Find(List<LocalRace> races, BackendCall call) => races.Find(race => race.Id == call["id"]);

    static string FileOf(BackendCall call) => Path.Combine(call.Backend.Home(call.Player), "golden_fishes.json");

    static List<LocalRace> Read(BackendCall call)
    {
        string file = FileOf(call);
        try
        {
            return File.Exists(file) ? DotNetJsonParser.Deserialize<List<LocalRace>>(File.ReadAllText(file)) ?? [] : [];
        }
        catch (System.Text.Json.JsonException error)
        {
            // The damaged file is renamed, or no later race could be joined.
            SafeFile.SetAside(file, error.Message);
            return [];
        }
    }

    static void Write(BackendCall call, List<LocalRace> races) =>
        SafeFile.Write(FileOf(call), DotNetJsonParser.Serialize(races.TakeLast(RacesKept).ToList()));
}
