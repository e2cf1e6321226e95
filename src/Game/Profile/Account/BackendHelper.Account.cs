using System.Buffers.Text;
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Purlpaws;

// The requests about the player's account and save, each with the parser of its answer.
public static partial class BackendHelper
{
    public const string ORVANTA_LOGIN = "auth/orvanta", DATA_PATH = "me/data/", TIME_SYNC = "game/time",
        USER_PATH = "me", PATCHES_PATH = DATA_PATH + "adminPatches";

    /// <summary>Limits a deletion of patches to those up to a timestamp.</summary>
    public const string UNTIL = "until";

    public static string GetCategoryPath(ESaveCaterogy category) => category switch
    {
        ESaveCaterogy.Common => "commonData/",
        ESaveCaterogy.Important => "importantData/",
        ESaveCaterogy.Character => "characterData/",
        ESaveCaterogy.MapProgress => "mapProgressData/",
        ESaveCaterogy.Quest => "questProgressData/",
        _ => "undefined/",
    };

    /// <param name="checkOnly">Asks whether there is an account, without making one.</param>
    public static Request<AuthMessage> SilentLoginRequest(bool checkOnly)
    {
        var platform = Core.GetOrDefault<OrvantaController>();
        var login = new OrvantaAuthData
        {
            deviceInfo = new AuthPayload
            {
                deviceId = Device.Id,
                platform = PurlpawsEnvironment.operatingSystemStr,
                appVersion = Helpers.GetBuildNumber(),
                protocolVersion = OrvantaAuthData.DataProtocolVersion,
            },
            orvantaId = platform?.ProfileId ?? "",
            orvantaToken = platform?.AccessToken ?? "",
        };
        if (login.orvantaId == "") EngineLog.Error("SilentLoginRequest: unexpected empty Orvanta ID");

        string url = GetTovariURL() + ORVANTA_LOGIN;
        if (checkOnly) url = ServerApi.AddParamToURL(url, "checkOnly", "true");
        EngineLog.Info("Token request: " + url);
        return Request<AuthMessage>.PostJSON(url, DotNetJsonParser.Serialize(login))
            .SetHTTPContinue(false)
            .SetResultParser(Request<AuthMessage>.ParseJSON);
    }

    public static Request<VersionKeyPair[]> GetDataVersionsRequest(string token)
    {
        var request = Request<VersionKeyPair[]>.Get(GetTovariURL() + DATA_PATH).WithToken(token).AsJson()
            .SetTextParser(ReadArray<VersionKeyPair>);
        request.DebugSilentMode = true;
        return request;
    }

    /// <param name="version">The one that this device has; 0 for none.</param>
    public static Request<T> GetGenericUserDataRequest<T>(string token, ESaveCaterogy category, int version)
        where T : BaseSaveData<T>
    {
        string known = version.ToString(CultureInfo.InvariantCulture);
        string url = GetTovariURL() + DATA_PATH + GetCategoryPath(category) + (version >= 1 ? known + "/" : "");
        return Request<T>.Get(url).WithToken(token).AsJson().SetRequestHeader("if-none-match", known)
            .SetTextParser(BaseSaveData<T>.Deserialize);
    }

    public static Request<PatchResponseMessage> PatchUserDataRequest(
        string token, PersistedData data, HeadVersionCollection versions) =>
        PatchUserDataRequest(GetTovariURL(), token,
            PatchDataMessage.Of(data, PersistedDataFlags.All, versions.GetHeadVersion));

    /// <summary>
    /// Makes the request that uploads parts of the save. Any thread may call this, as packing the texts is slow.
    /// </summary>
    internal static Request<PatchResponseMessage> PatchUserDataRequest(
        string backend, string token, PatchDataMessage message) =>
        Request<PatchResponseMessage>.PatchJSON(backend + DATA_PATH, DotNetJsonParser.Serialize(message))
            .WithToken(token)
            .SetResultParser(Request<PatchResponseMessage>.ParseJSON);

    /// <summary>A request for the corrections that wait for the player. Its result is null if there are none.</summary>
    public static Request<AdminPatchData> GetAdminPatchData(string token) =>
        Request<AdminPatchData>.Get(GetTovariURL() + PATCHES_PATH).WithToken(token).AsJson()
            .SetTextParser(static text => text is "" or "[]" ? null : AdminPatchData.Deserialize(text));

    /// <param name="until">The timestamp of the newest patch to delete; null for all.</param>
    public static Request<string> DeleteAdminPatchData(string token, long? until = null)
    {
        string url = GetTovariURL() + PATCHES_PATH;
        if (until is { } last) url = ServerApi.AddParamToURL(url, UNTIL, last.ToString(CultureInfo.InvariantCulture));
        return Delete(url, token);
    }

    public static Request<string> DeleteUserData(string token) => Delete(GetTovariURL() + USER_PATH, token);

    public static Request<ServerSyncTimeMessage> SyncTimeRequest() =>
        Request<ServerSyncTimeMessage>.Get(GetTovariURL() + TIME_SYNC)
            .SetMaxTime(ServerApi.RequestTimeout)
            .SetTextParser(ReadTime);

    /// <summary>
    /// Reads what a token says of its player; null if it isn't made of three pieces. Throws if the middle one cannot be
    /// read.
    /// </summary>
    public static TovariTokenData? ParseTovariTokenData(string token) => token.Split('.') is [_, var claims, _]
        ? DotNetJsonParser.Deserialize<TovariTokenData>(
            Encoding.UTF8.GetString(Base64Url.DecodeFromChars(claims.Replace('+', '-').Replace('/', '_'))))
        : null;

    /// <summary>Logs what an upload of some parts would send at a version.</summary>
    public static void PrintPatchMessage(
        PersistedData data, int version, PersistedDataFlags parts = PersistedDataFlags.All) =>
        EngineLog.Info(DotNetJsonParser.Serialize(PatchDataMessage.Of(data, parts, _ => version), indented: true));

    static Request<T> AsJson<T>(this Request<T> request) =>
        request.SetRequestHeader("Content-Type", "application/json");

    static Request<string> Delete(string url, string token) =>
        Request<string>.Delete(url).WithToken(token).AsJson().SetTextParser(static text => text);

    static ServerSyncTimeMessage ReadTime(string json)
    {
        const long year9000 = 221_845_392_000_000;
        return DotNetJsonParser.Deserialize<ServerSyncTimeMessage>(json) is { utc_time: > 0 and < year9000 } time
            ? time : throw new JsonException("The answer holds no time");
    }
}
