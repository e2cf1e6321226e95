/*
 * Answers the account requests inside the local backend. Map ties each verb and path to a handler,
 * which turns a BackendCall into an Answer. Greeting, time and login are public; the login issues
 * a token, and the other handlers work on call.Player through call.Backend. TellHeads and GivePart
 * give out versions, and StoreParts hands the sender's back to Upload, which can refuse them.
 */
using System.Globalization;
using System.Text.Json;

namespace Purlpaws;

/// <summary>The backend's side of login, time, saves, grants and the deletion of an account.</summary>
static class AccountRoutes
{
    public static void Map()
    {
        LocalBackend.MapPublic("GET", "", static _ => Answer.Text(200, "Purr"));
        LocalBackend.MapPublic("GET", BackendHelper.TIME_SYNC, TellTime);
        LocalBackend.MapPublic("POST", BackendHelper.ORVANTA_LOGIN, LogIn);
        LocalBackend.Map("GET", BackendHelper.DATA_PATH, TellHeads);
        LocalBackend.Map("GET", BackendHelper.DATA_PATH + "{part}", GivePart);
        LocalBackend.Map("GET", BackendHelper.DATA_PATH + "{part}/{version}", GivePart);
        LocalBackend.Map("PATCH", BackendHelper.DATA_PATH, StoreParts);
        // This path lies below DATA_PATH, so it also has the shape of the {part} route; a request
        // for grants belongs here.
        LocalBackend.Map("GET", BackendHelper.PATCHES_PATH, GiveGrants);
        LocalBackend.Map("DELETE", BackendHelper.PATCHES_PATH, DeleteGrants);
        LocalBackend.Map("DELETE", BackendHelper.USER_PATH, DeletePlayer);
    }

    static Answer TellTime(BackendCall call) => BackendCall.Json(
        new ServerSyncTimeMessage { utc_time = (long)(Device.UtcNow - DateTime.UnixEpoch).TotalMilliseconds });

    /// <summary>A login stores nothing, so one that only checks gets its token too.</summary>
    static Answer LogIn(BackendCall call)
    {
        var login = call.ReadJson<OrvantaAuthData>();
        if (login.orvantaId == "" || !LocalTokens.IsPlatformToken(login.orvantaToken, login.orvantaId))
            return Answer.Text(401, "The platform doesn't vouch for this player");
        return BackendCall.Json(new AuthMessage
        {
            token = LocalTokens.Issue(login.orvantaId, login.deviceInfo.deviceId),
            allowDeletion = true,
        });
    }

    static Answer TellHeads(BackendCall call) => BackendCall.Json(call.Backend.Heads(call.Player));

    static Answer GivePart(BackendCall call)
    {
        // A null from Fetch doesn't match the pattern and ends in 404, which the client takes as a
        // sign of a damaged save.
        if (call.Backend.Fetch(call.Player, call["part"]) is not var (version, text))
            return Answer.Text(404, "There is no such part");
        string tag = version.ToString(CultureInfo.InvariantCulture);
        // The header alone decides, with or without quotes: at version 7 both 7 and "7" get 304
        // and an empty text, while 6 gets 200 and the part.
        bool isKnown = call.Http.Header("If-None-Match")?.Trim('"') == tag;
        return Answer.Text(isKnown ? 304 : 200, isKnown ? "" : text, $"\"{tag}\"");
    }

    /// <summary>An empty value says that the part has not changed; it never replaces one.</summary>
    static Answer StoreParts(BackendCall call)
    {
        var entries = call.ReadJson<PatchDataMessage>().ByKey();
        var known = entries.Select(static entry => new VersionKeyPair(entry.Key, entry.Value.version)).ToArray();
        var texts = entries.Where(static entry => entry.Value.value != "")
            .ToDictionary(static entry => entry.Key, static entry => entry.Value.value);
        // Comes before Upload, so one bad part stops the whole message. The text [] is refused
        // here; broken JSON makes Parse throw instead.
        if (texts.Values.Any(static text => JsonElement.Parse(text).ValueKind != JsonValueKind.Object))
            return Answer.Text(400, "A part is no JSON object");
        if (call.Backend.Upload(call.Player, call.Device, known, texts) is not { } heads)
            return Answer.Text(409, "Another device has stored a newer save");

        var response = new PatchResponseMessage();
        // Parts sent with an empty value are left out, so their version in the response isn't set.
        foreach (var head in heads.Where(head => texts.ContainsKey(head.key)))
            response.ByKey()[head.key].version = head.version;
        return BackendCall.Json(response);
    }

    /// <summary>
    /// The data travels as JSON text inside the JSON, which AdminPatchData.Deserialize reads in a
    /// second step. Without grants the answer is [], which the client turns into null.
    /// </summary>
    static Answer GiveGrants(BackendCall call) => BackendCall.Json(call.Backend.Grants(call.Player)
        .ConvertAll(static grant => new Patch
        {
            id = grant.patch,
            patch = DotNetJsonParser.PolySerialize(grant.data),
            timestamp = grant.timestamp,
        }));

    static Answer DeleteGrants(BackendCall call)
    {
        // Without a limit all grants go; with 30, those up to 30. Text that is no number makes the
        // parsing throw before anything is deleted.
        string until = call[BackendHelper.UNTIL];
        call.Backend.DeleteGrants(call.Player,
            until == "" ? long.MaxValue : long.Parse(until, CultureInfo.InvariantCulture));
        return Answer.Text(200, "");
    }

    static Answer DeletePlayer(BackendCall call)
    {
        call.Backend.DeleteAll(call.Player);
        return Answer.Text(200, "");
    }
}
