using System.Collections;
using System.Text.Json;

namespace Purlpaws;

/// <summary>
/// The player's account with the backend. It logs in with the platform's player, keeps the access token and the
/// versions of the save, and has one status that the <see cref="SaveGameAssistant"/> follows.
/// </summary>
public sealed partial class AccountAssistant : SingleCoreController
{
    public enum Statuses
    {
        Idle = 0,

        /// <summary>A login waits for the connection and for the platform's player.</summary>
        UpdateLegacyUser = 1,

        GetLegacyToken = 2,
        GetTovariToken = 3,
        UpdatedHeadVersions = 4,

        /// <summary>The player is logged in, or it is certain that there is no account.</summary>
        Online = 5,

        UpdateLegacyUserError = 101,
        GetLegacyTokenError = 102,
        LegacyTimeOut = 103,
        GetTovariTokenEroror = 104,
        ProtocolVersionMismatchError = 105,
        UpdateHeadVersionError = 106,
        NoConnection = 107,
    }

    const float SecondsToNextConnectionCheck = 1;

    Statuses _status;
    Action? _onStausCriticalChange;
    bool isWaitingToLogIn;

    /// <summary>What the backend said of the player at the last login of this run; null before the first.</summary>
    TovariTokenData? identity;

    /// <summary>Raised when the backend wants a newer version of the game.</summary>
    public event Action? ProtocolMismatched;

    /// <summary>The versions of the save's parts that the backend has; null before the first login.</summary>
    public HeadVersionCollection? VersionCollection { get; private set; }

    /// <summary>The access token; empty before the login.</summary>
    public string TovariToken { get; private set; } = "";

    /// <summary>Whether the player is offered to delete the account.</summary>
    public bool AllowDeletion { get; set; } = true;

    /// <summary>Another player has logged in than before in this run, so the save has to be synchronised.</summary>
    public bool NeedSync { get; set; }

    public string DeviceId => Device.Id;
    public bool IsErrorStatus => (int)Status > 100;

    public Statuses Status
    {
        get => _status;
        set
        {
            _status = value;
            GameLogger.Backend.Info("Status changed to {0}", value);
            CheckStatusCriticalUpdates();
        }
    }

    static CommonData? Common => PlayerSave.Find()?.commonData;

    /// <summary>Sets the function that is called each time that the status becomes online or an error.</summary>
    public void SetStatusChangeCallback(Action? callback) => _onStausCriticalChange = callback;

    public void CheckStatusCriticalUpdates()
    {
        if (Status == Statuses.Online || IsErrorStatus) _onStausCriticalChange?.Invoke();
    }

    /// <summary>Logs in (again) and learns what the backend has.</summary>
    /// <param name="checkOnly">The backend shall not make an account if there is none.</param>
    public void TryUpdateCurrentUser(bool checkOnly = false)
    {
        Status = Statuses.UpdateLegacyUser;
        if (!isWaitingToLogIn) StartRoutine(LogIn(checkOnly));
    }

    public void TryUpdateCurrentUserIfError(bool checkOnly = false)
    {
        if (IsErrorStatus) TryUpdateCurrentUser(checkOnly);
    }

    /// <summary>
    /// Notes in the save by which id the backend knows the player. Done when the profile is ready, as the save may be
    /// another player's until then, or be emptied; and at the login, which waits for a connection and may come later.
    /// </summary>
    public void SignSave()
    {
        if (identity != null && Common is { } common)
            (common.tovariUserId, common.tovariServerVersion) = (identity.userId, identity.serverVersion);
    }

    /// <summary>Sets the game's clock: by the server if that answers, else by the machine.</summary>
    public void SyncTimeWithServer()
    {
        // The local backend has only the machine's clock, which a player can set: that is no server's word.
        if (LocalBackend.Serves(BackendHelper.GetTovariURL()))
        {
            UnbiasedTime.SyncWithLocalTime();
            return;
        }
        Send(BackendHelper.SyncTimeRequest(),
            static answered => UnbiasedTime.SyncWithServerTime(Helpers.FromEpochMiliseconds(answered.result!.utc_time)),
            static failed =>
            {
                GameLogger.Backend.Warn("Failed to sync time with server: {0}", failed.error);
                GameLogger.Log("[UnbiasedTime] Synced with local time {0}", Device.UtcNow);
                UnbiasedTime.SyncWithLocalTime();
            });
    }

    public string GetProfileInfoString() =>
        $"Tovari ID: {Common?.tovariUserId}\nOrvanta ID: {Core.GetOrDefault<OrvantaController>()?.ProfileId}";

    /// <summary>Shows or hides the deletion of the account. For testers only.</summary>
    public void ToggleAllowDeletion()
    {
        if (Core.Exists<DebugPanel>()) AllowDeletion = !AllowDeletion;
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        Status = Statuses.Idle;
        SyncTimeWithServer();
    }

    // Not before all services are there, so that none of them misses the outcome.
    protected override void OnStart() =>
        this.WaitFor(static () => Consent.IsGiven, () => TryUpdateCurrentUser(checkOnly: true));

    IEnumerator LogIn(bool checkOnly)
    {
        isWaitingToLogIn = true;
        bool isConnected = Connection.CheckForInternetConnection();
        Core.GetOrDefault<OrvantaController>()?.CheckUserAuth();
        while (!isConnected)
        {
            Status = Statuses.NoConnection;
            yield return Wait.Seconds(SecondsToNextConnectionCheck);
            isConnected = Connection.CheckForInternetConnection();
        }
        yield return Helpers.WaitForSubsystemCor<OrvantaController>(static platform => platform.IsLoggedIn);
        isWaitingToLogIn = false;

        Status = Statuses.GetTovariToken;
        Send(BackendHelper.SilentLoginRequest(checkOnly), GetTovariTokenSuccess, GetTovariTokenErorr);
    }

    void GetTovariTokenSuccess(Request<AuthMessage> request)
    {
        if (request.result?.token is not { } token)
        {
            GameLogger.Backend.Info("GetTovariTokenSuccess : no account found - short flow");
            Status = Statuses.Online;
            return;
        }
        if (ReadClaims(token) is not { } claims)
        {
            GameLogger.Backend.Error("GetTovariTokenSuccess : response token is {0}",
                token == "" ? "empty" : "unreadable");
            Status = Statuses.GetTovariTokenEroror;
            return;
        }

        NeedSync = identity != null && identity.userId != claims.userId;
        identity = claims;
        SignSave();
        TovariToken = token;
        claims.Dump();
        if (HasProtocolMismatch(claims.protocolVersion)) return;

        Status = Statuses.UpdatedHeadVersions;
        Send(BackendHelper.GetDataVersionsRequest(token), UpdateHeadVersionsSuccess,
            failed => UpdateHeadVersionsFailed(failed.error!.ToString()));
    }

    void GetTovariTokenErorr(Request<AuthMessage> request)
    {
        // A body that merely cannot be read may still hold a token.
        string said = request.responseCode >= 400 ? Excerpt(request.downloadHadlerMessage) : "";
        GameLogger.Backend.Error("GetTovariTokenErorr Code: {0}\n Error: {1}\n HadlerMessage: {2}\n",
            request.responseCode, request.error, said);
        Status = Statuses.GetTovariTokenEroror;
    }

    static TovariTokenData? ReadClaims(string token)
    {
        try
        {
            return BackendHelper.ParseTovariTokenData(token);
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            return null;
        }
    }

    bool HasProtocolMismatch(int serverProtocol)
    {
        int own = OrvantaAuthData.DataProtocolVersion;
        if (own >= serverProtocol) return false;

        ProtocolMismatched.SafeInvoke();
        Status = Statuses.ProtocolVersionMismatchError;
        GameLogger.Backend.Warn("Potocol version mismatch: client {0} < server {1}", own, serverProtocol);
        return true;
    }

    void UpdateHeadVersionsSuccess(Request<VersionKeyPair[]> request)
    {
        var pairs = request.result ?? [];
        if (pairs.Length == 0)
            GameLogger.Backend.Info("UpdateHeadVersion has empty result. Response:\n{0}", Excerpt(request.rawResult));
        var heads = pairs.Length == 0 ? new HeadVersionCollection() : new HeadVersionCollection(pairs);
        if (!heads.HoldsAllParts)
        {
            UpdateHeadVersionsFailed($"the answer names only {heads}");
            return;
        }
        VersionCollection = heads;
        GameLogger.Backend.Info("UpdateHeadVersionsSuccess {0}", heads);
        Status = Statuses.Online;
    }

    void UpdateHeadVersionsFailed(string reason)
    {
        GameLogger.Backend.Error("The versions of the save cannot be had: {0}", reason);
        Status = Statuses.UpdateHeadVersionError;
    }

    void Send<T>(Request<T> request, Action<Request<T>> onSuccess, Action<Request<T>> onFailure) =>
        StartRoutine(Run(request, onSuccess, onFailure));

    /// <summary>A routine that sends the request and ends with it.</summary>
    static IEnumerator Run<T>(Request<T> request, Action<Request<T>>? onSuccess = null,
        Action<Request<T>>? onFailure = null, float maxTime = ServerApi.RequestTimeout)
    {
        yield return Helpers.WaitForSubsystemCor<Client>();
        yield return Core.Get<Client>()!.SendRoutine(request.SetMaxTime(maxTime), onSuccess, onFailure);
    }

    /// <summary>The beginning of a server's text, as much as fits into a line of the log.</summary>
    static string Excerpt(string? text)
    {
        const int longest = 300;
        return text?.Length > longest ? text[..longest] + "…" : text ?? "";
    }
}

/// <summary>Outlives the scenes; a second one destroys its object.</summary>
public sealed class LegacyLoginLoader : SingleCoreController
{
    protected override void OnRegister() => Node.KeepAcrossScenes();
}
