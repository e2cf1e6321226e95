namespace Purlpaws.GoldenFishes;

/// <summary>Builds the requests of the race: to join, to score, to read the board and the final place.</summary>
public static class GoldenFishesAPI
{
    public const string PARTICIPATE_TEMPLATE = "golden-fishes/{0}/participate";
    public const string PUT_SCORE_TEMPLATE = "golden-fishes/{0}/score";
    public const string GET_LEADERBOARD_TEMPLATE = "golden-fishes/{0}/leaderboard";
    public const string GET_RANK_TEMPLATE = "golden-fishes/{0}/result";

    public static string Token => Core.GetOrDefault<AccountAssistant>()?.TovariToken ?? "";

    public static Request<LeaderboardData> PostParticipation(
        string id, int level, bool isUnlimited, string catGuid, string catName)
    {
        var cat = new LeaderboardParticipantsCat { CatSkinItemId = catGuid, CatName = catName };
        return Post<LeaderboardData>(Url(PARTICIPATE_TEMPLATE, id),
            new Entrant { Level = level, IsLevelUL = isUnlimited, Cat = cat })
            .SetResultParser(DeserializeLeaderboardData);
    }

    public static Request<LeaderboardParticipant[]> PutScore(string id, LevelProgressRecord[] records) =>
        Post<LeaderboardParticipant[]>(Url(PUT_SCORE_TEMPLATE, id), records).SetResultParser(DeserializeContestants);

    public static Request<LeaderboardParticipant[]> GetParticipants(string id) =>
        Request<LeaderboardParticipant[]>.Get(Url(GET_LEADERBOARD_TEMPLATE, id)).WithToken(Token)
            .SetResultParser(DeserializeContestants);

    /// <summary>A request for the player's final place. Its result is -1 if the backend knows none.</summary>
    public static Request<int> GetMyRank(string id) =>
        Request<int>.Get(Url(GET_RANK_TEMPLATE, id)).WithToken(Token).SetResultParser(DeserializeRank);

    static LeaderboardData? DeserializeLeaderboardData(DownloadHandler? answer) =>
        answer == null ? new() : Read<LeaderboardData>(answer);

    static LeaderboardParticipant[]? DeserializeContestants(DownloadHandler? answer) =>
        answer == null ? [] : Read<LeaderboardParticipant[]>(answer);

    static int DeserializeRank(DownloadHandler? answer) => Read<UserRank>(answer)?.Rank ?? -1;

    static T? Read<T>(DownloadHandler? answer) where T : class =>
        answer?.text is { Length: > 0 } text ? DotNetJsonParser.Deserialize<T>(text) : null;

    static Request<T> Post<T>(string url, object body) =>
        Request<T>.PostJSON(url, DotNetJsonParser.Serialize(body)).WithToken(Token);

    /// <summary>
    /// The address of a request. The id is escaped: it comes from a server, and must not lead to another route.
    /// </summary>
    static string Url(string template, string id) =>
        ServerApi.FormatURL(BackendHelper.GetTovariURL(), template, Uri.EscapeDataString(id));
}
