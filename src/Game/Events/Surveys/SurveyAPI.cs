using Purlpaws.Survey.Models;

namespace Purlpaws.Survey.Backend;

/// <summary>Builds the requests that carry answers to the backend and back.</summary>
public static class SurveyAPI
{
    public const string MAIN_TEMPLATE = "survey/{0}", DECLINE_TEMPLATE = "survey/{0}/decline";

    static string Token => Core.GetOrDefault<AccountAssistant>()?.TovariToken ?? "";

    /// <summary>Fails with 404 if the backend has none; its result is null for an empty answer.</summary>
    public static Request<SurveyResponsesDto> GetSurveyResponse(string surveyId) =>
        Request<SurveyResponsesDto>.Get(Url(MAIN_TEMPLATE, surveyId)).WithToken(Token)
            .SetTextParser(DotNetJsonParser.Deserialize<SurveyResponsesDto>);

    public static Request<string> PostSurveyResponse(string surveyId, SurveyResponsesDto answers) =>
        Post(Url(MAIN_TEMPLATE, surveyId), answers);

    public static Request<string> PostSurveyDecline(string surveyId, SurveyDeclineDto decline) =>
        Post(Url(DECLINE_TEMPLATE, surveyId), decline);

    static Request<string> Post(string url, object body) =>
        Request<string>.PostJSON(url, DotNetJsonParser.Serialize(body)).WithToken(Token)
            .SetTextParser(static text => text);

    /// <summary>Escaped: an id comes from a server, and must not lead to another route.</summary>
    static string Url(string template, string surveyId) =>
        ServerApi.FormatURL(BackendHelper.GetTovariURL(), template, Uri.EscapeDataString(surveyId));
}

/// <summary>The local backend's side: it keeps a player's last word on each survey in that player's folder.</summary>
static class SurveyRoutes
{
    public static void Map()
    {
        LocalBackend.Map("GET", "survey/{id}", static call => File.Exists(FileOf(call, "answers"))
            ? Answer.Text(200, File.ReadAllText(FileOf(call, "answers")))
            : Answer.Text(404, "There are no answers"));
        LocalBackend.Map("POST", "survey/{id}",
            static call => Keep(call, "answers", call.ReadJson<SurveyResponsesDto>()));
        LocalBackend.Map("POST", "survey/{id}/decline",
            static call => Keep(call, "decline", call.ReadJson<SurveyDeclineDto>()));
    }

    static string FileOf(BackendCall call, string kind) =>
        Path.Combine(call.Backend.Home(call.Player), $"survey_{Uri.EscapeDataString(call["id"])}_{kind}.json");

    static Answer Keep(BackendCall call, string kind, object record)
    {
        using var held = LocalBackend.Lock(call.Backend.Home(call.Player));
        SafeFile.Write(FileOf(call, kind), DotNetJsonParser.Serialize(record));
        return Answer.Text(200, "");
    }
}
