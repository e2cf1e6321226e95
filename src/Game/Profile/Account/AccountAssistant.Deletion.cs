using System.Collections;

namespace Purlpaws;

// The player wants to be forgotten. The save of this device goes only once the backend's is gone.
public sealed partial class AccountAssistant
{
    const string DeletionLog = "[Delete User]";

    /// <summary>Raised when the account can't be deleted now.</summary>
    public event Action<NetworkErrorType>? DeletionFailed;

    /// <summary>Raised when account and save are deleted, before the game starts afresh.</summary>
    public event Action? Deleted;

    /// <summary>
    /// The account is being deleted. Nothing is uploaded meanwhile, as that would bring the deleted save back.
    /// </summary>
    public bool IsDeleting { get; private set; }

    /// <summary>Deletes the account and starts the game afresh, or raises <see cref="DeletionFailed"/>.</summary>
    /// <param name="callback">Called when the backend has been asked, whatever it said.</param>
    public void TryDeleteUserData(Action? callback)
    {
        if (IsDeleting) return;
        bool isConnected = Connection.CheckForInternetConnection();
        if (Status == Statuses.Online && isConnected)
        {
            StartRoutine(DeleteUser(callback));
            return;
        }

        var reason = isConnected && Status != Statuses.NoConnection
            ? NetworkErrorType.Unknown : NetworkErrorType.NoConnection;
        GameLogger.Backend.Info(
            "{0} Current status is NOT Online - {1}. Has internet: {2}. Showing error popup of type: {3}",
            DeletionLog, Status, isConnected, reason);
        DeletionFailed.SafeInvoke(reason);
    }

    public static void LogDeletePlayerEvent() => Core.GetOrDefault<IAccountAnalyticsLogger>()?.LogDeletePlayerEvent();

    IEnumerator DeleteUser(Action? callback)
    {
        IsDeleting = true;
        yield return Wait.While(
            static () => Core.GetOrDefault<SaveGameAssistant>() is { lastSaveRequestCompleted: false });
        GameLogger.Backend.Info("{0} Try Delete User Data", DeletionLog);
        var request = BackendHelper.DeleteUserData(TovariToken);
        // Online without a token, the backend has said that there is no account.
        if (TovariToken != "")
        {
            yield return Run(request, static deleted => LogSuccess(DeletionLog, deleted), static failed =>
                LogFailure(DeletionLog, DeletionLog + " failed rawResult {0}", failed.rawResult, failed.error!));
        }
        if (request.isError) IsDeleting = false;
        callback.SafeInvoke();

        if (request.isError)
        {
            DeletionFailed.SafeInvoke(
                request.responseCode >= 400 ? NetworkErrorType.Server : NetworkErrorType.NoConnection);
            yield break;
        }
        LogDeletePlayerEvent();
        Core.Get<SaveGameAssistant>()?.Erase();
        // The device has its notices and icon from the old game, and would keep them.
        Deleted.SafeInvoke();
        Core.GetOrDefault<IDynamicAppIconsService>()?.ResetIcon();
        Helpers.ResetApp("splash");
    }
}
