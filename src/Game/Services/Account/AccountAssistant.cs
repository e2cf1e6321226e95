using System.Collections;

namespace Purlpaws;

/// <summary>
/// The player's account with the backend: knows what the backend has of the save, sends it and fetches it.
/// </summary>
public sealed partial class AccountAssistant : SingleCoreController
{
    public enum Statuses
    {
        Idle = 0,
        UpdateLegacyUser = 1,
        GetLegacyToken = 2,
        GetTovariToken = 3,
        UpdatedHeadVersions = 4,
        Online = 5,
        UpdateLegacyUserError = 101,
        GetLegacyTokenError = 102,
        LegacyTimeOut = 103,
        GetTovariTokenEroror = 104,
        ProtocolVersionMismatchError = 105,
        UpdateHeadVersionError = 106,
        NoConnection = 107,
    }

    const float SecondsToNextTry = 20;

    Statuses status;
    Routine? login;
    string player = "";

    /// <summary>Called when the login has succeeded or failed.</summary>
    public Action? onStausCriticalChange { get; set; }

    /// <summary>What the backend has; null before the first login.</summary>
    public HeadVersionCollection? versionCollection { get; private set; }

    /// <summary>Another player than before has logged in.</summary>
    public bool NeedSync { get; set; }

    public string DeviceId => Device.Id;
    public bool IsErrorStatus => (int)Status > 100;

    public Statuses Status
    {
        get => status;
        private set
        {
            status = value;
            GameLogger.Backend.Info("Status changed to {0}", value);
            if (value == Statuses.Online || IsErrorStatus) onStausCriticalChange?.Invoke();
        }
    }

    protected override void OnRegister()
    {
        SyncTimeWithServer();
        TryUpdateCurrentUser();
    }

    /// <summary>The local backend has no clock but the machine's.</summary>
    public void SyncTimeWithServer() => UnbiasedTime.SyncWithLocalTime();

    /// <summary>Logs in (again) and learns what the backend has.</summary>
    public void TryUpdateCurrentUser()
    {
        if (login is { IsDone: false })
        {
            if (!IsErrorStatus) return;
            login.Stop(); // it only waits for its next try
        }
        Status = Statuses.UpdateLegacyUser;
        login = StartRoutine(LogIn());
    }

    public void TryUpdateCurrentUserIfError()
    {
        if (IsErrorStatus) TryUpdateCurrentUser();
    }

    IEnumerator LogIn()
    {
        yield return Helpers.WaitForSubsystemCor<OrvantaController>(static controller => controller.IsLoggedIn);
        while (true)
        {
            string id = Core.Get<OrvantaController>()?.ProfileId ?? "";
            var asked = Ask(backend => backend.Heads(id));
            yield return asked;
            if (asked.Result is { } heads)
            {
                versionCollection = new HeadVersionCollection(heads);
                NeedSync |= player != "" && player != id;
                player = id;
                Status = Statuses.Online;
                yield break;
            }
            Status = Connection.CheckForInternetConnection() ? Statuses.UpdateHeadVersionError : Statuses.NoConnection;
            yield return Wait.RealSeconds(SecondsToNextTry);
        }
    }

    /// <summary>Null if the backend didn't answer.</summary>
    static async Task<T?> Ask<T>(Func<LocalBackend, T?> question) where T : class
    {
        if (!Connection.CheckForInternetConnection()) return null;
        var backend = LocalBackend.Open();
        try
        {
            return await Tasks.InBackground(() => question(backend));
        }
        catch (Exception error)
        {
            GameLogger.Backend.Warn("The backend did not answer: {0}", error.Message);
            return null;
        }
    }
}
