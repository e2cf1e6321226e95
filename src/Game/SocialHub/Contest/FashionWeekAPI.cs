namespace Purlpaws;

/// <summary>
/// Builds the requests of the weekly fashion contest. A week is named by its id, a look by its text. Without a token of
/// its own, a request carries <see cref="Token"/>; those for counts need none.
/// </summary>
public static class FashionWeekAPI
{
    public const string RANGE_TEMPLATE = "vote/{0}/range?&limit={1}&offset={2}";
    public const string BELOW_SCORE_TEMPLATE = "vote/{0}/byscore?&limit={1}&offset={2}&max={3}";
    public const string ABOVE_SCORE_TEMPLATE = "vote/{0}/byscore?&limit={1}&offset={2}&min={3}";
    public const string POSITION_TEMPLATE = "vote/{0}/get/{1}";
    public const string COUNT_TEMPLATE = "vote/{0}/count";
    public const string COUNT_MIN_TEMPLATE = "vote/{0}/count?&min={1}";
    public const string CONTESTANTS_TEMPLATE = "vote/{0}/contestants?&limit={1}";
    public const string VOTE_TEMPLATE = "vote/{0}/vote";
    public const string PARTICIPATE_TEMPLATE = "vote/{0}/participate/{1}";

    /// <summary>The access token of the player who is logged in; empty if nobody is.</summary>
    public static string Token => Core.GetOrDefault<AccountAssistant>()?.TovariToken ?? "";

    public static Request<List<Participant>> TopParticipantsRange(
        string week, int limit, int offset, string? token = null) =>
        Range(Url(RANGE_TEMPLATE, week, limit, offset), token);

    public static Request<List<Participant>> BelowScoreParticipants(
        string week, int limit, int offset, int score, string? token = null) =>
        Range(Url(BELOW_SCORE_TEMPLATE, week, limit, offset, score), token);

    public static Request<List<Participant>> AboveScoreParticipants(
        string week, int limit, int offset, int score, string? token = null) =>
        Range(Url(ABOVE_SCORE_TEMPLATE, week, limit, offset, score), token);

    /// <summary>
    /// A request for the place and score of a look. Its result is null if the backend doesn't know the look.
    /// </summary>
    public static Request<CatLookStats> CatLookPosition(string week, string look, string? token = null)
    {
        string url = Url(POSITION_TEMPLATE, week, look);
        EngineLog.Info(url);
        return Request<CatLookStats>.Get(url).WithToken(token ?? Token).SetTextParser(CatLookStats.FromJson);
    }

    public static Request<int> ParticipantsCount(string week) => Count(Url(COUNT_TEMPLATE, week));

    /// <summary>A request for the number of looks with that score or more.</summary>
    public static Request<int> ParticipantsWithScoreCount(string week, int score) =>
        Count(Url(COUNT_MIN_TEMPLATE, week, score));

    /// <summary>A request for looks to vote on; null for an empty answer.</summary>
    public static Request<string[]> GetContestants(string week, int limit, string? token = null) =>
        Request<string[]>.Post(Url(CONTESTANTS_TEMPLATE, week, limit), new HttpForm())
            .WithToken(token ?? Token)
            .SetTextParser(DeserializeContestants);

    /// <param name="results">By look, how its score changes.</param>
    public static Request<string> Vote(string week, IReadOnlyDictionary<string, int> results, string? token = null)
    {
        string body = DotNetJsonParser.Serialize(results);
        EngineLog.Info(body);
        return Request<string>.PostJSON(Url(VOTE_TEMPLATE, week), body)
            .WithToken(token ?? Token)
            .SetTextParser(static text => text);
    }

    public static Request<string> Participate(string week, string look, string? token = null) =>
        Request<string>.Post(Url(PARTICIPATE_TEMPLATE, week, look), new HttpForm())
            .WithToken(token ?? Token)
            .SetTextParser(static text => text);

    /// <summary>The first number of an array; 0 if there is none.</summary>
    public static int DeserializeCount(string json) => DotNetJsonParser.Deserialize<int[]>(json)?.FirstOrDefault() ?? 0;

    public static string[]? DeserializeContestants(string json) =>
        json == "" ? null : BackendHelper.ReadArray<string>(json);

    static Request<List<Participant>> Range(string url, string? token) =>
        Request<List<Participant>>.Get(url).WithToken(token ?? Token).SetTextParser(Participant.FromRangeJson);

    static Request<int> Count(string url) =>
        Request<int>.Get(url).SetHTTPContinue(false).SetTextParser(DeserializeCount);

    /// <summary>Texts are escaped: weeks and looks come from servers, and must not lead to another route.</summary>
    static string Url(string template, params object[] values) => ServerApi.FormatURL(BackendHelper.GetTovariURL(),
        template, Array.ConvertAll(values, static value => value is string text ? Uri.EscapeDataString(text) : value));
}
