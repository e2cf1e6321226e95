using System.Collections;
using Statuses = Purlpaws.AccountAssistant.Statuses;

namespace Purlpaws;

// After each login of the account service, the save of this device is compared with that of the backend. Without a
// connection or a login, the game goes on with the save of this device; only a new player whose login or download fails
// is asked to try again.
public sealed partial class SaveGameAssistant
{
    const float SecondsToNextComparison = 30, SecondsBeforeLoginError = 5, SecondsBeforeFetchError = 3;

    Link link;
    bool isAnotherSyncDue;
    Statuses lastStatus;

    /// <summary>This device had a save that can't be read. The player is told if no other takes its place.</summary>
    bool isSaveLost;

    /// <summary>How this device's save stands to the backend's. Only in step is anything sent.</summary>
    enum Link
    {
        /// <summary>Not known yet: the login isn't over, or the player has to try again.</summary>
        Open,

        Comparing,

        /// <summary>The player is asked which save goes on.</summary>
        Asking,

        /// <summary>The game goes on without the backend, whose save nobody has looked at.</summary>
        Apart,

        /// <summary>The backend's save may be overwritten: it is the older one, or the player gave it up.</summary>
        InStep,
    }

    bool IsComparing => link is Link.Comparing or Link.Asking;

    /// <summary>Other services have already built on the document.</summary>
    static bool IsInPlay => Core.GetOrDefault<ProfileAssistant>()?.FirstPassSolved == true;

    void OnAccountStatus()
    {
        // A login that waits for the connection says so every second.
        bool isRepeated = lastStatus == Statuses.NoConnection && account!.Status == lastStatus;
        lastStatus = account!.Status;
        if (!isRepeated) AssistantRoutine();
    }

    void AssistantRoutine()
    {
        GameLogger.UserProfile.Info("Start sync routine");
        isAnotherSyncDue = IsComparing;
        if (IsComparing)
        {
            GameLogger.UserProfile.Warn("Another sync was not completed yet!");
            return;
        }
        StartRoutine(SyncPersistedData(account!));
    }

    IEnumerator SyncPersistedData(AccountAssistant account)
    {
        link = Link.Comparing;
        try
        {
            // Even offline the game must know whose save it starts with.
            while (!lastSaveRequestCompleted || (PlayerId == "" && !IsInPlay)) yield return null;
            GameLogger.UserProfile.Info("Begin data synchronization");
            isAnotherSyncDue = false;
            if (PlayerId == "" || TakeOwnSave(PlayerId)) yield return FollowStatus(account);
        }
        finally
        {
            if (IsComparing) link = Link.Open;
        }
        if (isAnotherSyncDue && !hasLeft) AssistantRoutine();
    }

    IEnumerator FollowStatus(AccountAssistant account)
    {
        bool hasLoginFailed = account.Status is Statuses.GetTovariTokenEroror or Statuses.UpdateHeadVersionError;
        if (account.Status == Statuses.Online && PlayerId != "")
        {
            yield return Compare(account);
        }
        else if (hasLoginFailed && IsNewHere)
        {
            yield return Wait.Seconds(SecondsBeforeLoginError);
            AskToTryAgain("New Profile flow with token error. We must know if player has profile on server or no",
                isDamaged: false, () => TryLoginAgain(account));
        }
        else if (hasLoginFailed)
        {
            CompareLater("Work in offline mode. Used local data");
        }
        else
        {
            PlayOffline("Work in offline mode. Used local data");
        }
    }

    /// <summary>A backend's folder also knows who plays, which the platform asks only at a start.</summary>
    static void TryLoginAgain(AccountAssistant account)
    {
        if (LocalBackend.Serves(BackendHelper.GetTovariURL())) Helpers.ResetApp("splash");
        else account.TryUpdateCurrentUserIfError(checkOnly: true);
    }

    /// <summary>This device has no save yet, so a new game begins.</summary>
    bool IsNewHere => Document.commonData.firstPass;

    /// <summary>The player decides whether to try again, or to begin a new game, which overwrites nothing.</summary>
    void AskToTryAgain(string reason, bool isDamaged, Action retry)
    {
        GameLogger.UserProfile.Warn("{0}. Can't enable offline mode", reason);
        Popups?.AskToTryAgain(isDamaged, retry, playAnew: () =>
        {
            // A comparison that has begun since then has the say.
            if (link is Link.Open or Link.Apart) CompareLater("The player begins anew");
        });
    }

    /// <summary>The player isn't in a level, and free for a question.</summary>
    bool CanAskPlayer => timedUploads && Popups is not { CanAsk: false };

    IEnumerator Compare(AccountAssistant account)
    {
        var local = Document;
        if (account.VersionCollection is not { IsEmpty: false } heads)
        {
            GameLogger.Backend.Info("The backend has no save of this player yet");
            MarkUnsent(Uploadable);
            KeepLocal();
            yield break;
        }
        var common = local.commonData;
        if (!account.NeedSync &&
            heads.EqualsToVersionPairs(common.syncedDataVersions, common.dataSyncWasRequested, account.DeviceId))
        {
            GameLogger.Backend.Info("Versions are synced. Clear case");
            KeepLocal();
            account.StartRoutine(account.TryFetchAndApplyPatchData(local));
            yield break;
        }

        GameLogger.Backend.Info("Local and remote versions are mismatched need sync.");
        while (!CanAskPlayer) yield return null;
        PersistedData? remote = null;
        yield return account.FetchUserDataCor(fetched => remote = fetched);
        while (!CanAskPlayer) yield return null; // a level may have begun meanwhile
        if (remote == null && IsNewHere)
        {
            yield return Wait.Seconds(SecondsBeforeFetchError);
            AskToTryAgain("New Profile: Fetch user data error. We must ensure that player downloaded their profile",
                account.IsRemoteSaveDamaged, AssistantRoutine);
        }
        else if (remote == null) CompareLater("The save of the backend could not be fetched. Used local data");
        else if (ShouldChooseRemoteSaveAutomatically(local))
        {
            GameLogger.UserProfile.Info("Choosing online save automatically");
            TakeRemote(remote, restart: IsInPlay);
        }
        else yield return AskWhichSave(local, remote);
    }

    /// <summary>
    /// The backend's save is taken without asking if the player is still at the first level, and so has nothing to
    /// lose.
    /// </summary>
    static bool ShouldChooseRemoteSaveAutomatically(PersistedData local) => local.importantData.currentLevel == 1;

    IEnumerator AskWhichSave(PersistedData local, PersistedData remote)
    {
        PersistedData? chosen = null;
        link = Link.Asking;
        yield return Popups?.AskWhichSave(local, remote, save => chosen = save);
        link = Link.Comparing;

        if (chosen == null)
        {
            PlayOffline("The saves of this device and of the backend differ, but the player can't be asked: both stay");
            yield break;
        }
        if (chosen == remote)
        {
            TakeRemote(remote, restart: true);
            yield break;
        }
        MarkUnsent(Uploadable);
        KeepLocal();
    }

    /// <summary>
    /// Puts the comparison off. As long as it isn't known what the backend has, that must not be overwritten.
    /// </summary>
    void CompareLater(string reason)
    {
        PlayOffline(reason);
        SetUpTimers();
        Every(SecondsToNextComparison, _ =>
        {
            bool hasEnded = account?.Status is Statuses.Online or Statuses.GetTovariTokenEroror
                or Statuses.UpdateHeadVersionError;
            if (hasEnded && timedUploads && !IsComparing) account!.TryUpdateCurrentUser();
        });
    }

    void PlayOffline(string reason)
    {
        GameLogger.UserProfile.Warn(reason);
        GoOn(Link.Apart);
    }

    void GoOn(Link next)
    {
        Popups?.StopAsking();
        if (isSaveLost && IsNewHere) Popups?.TellLostSave();
        isSaveLost = false;
        link = next;
    }

    void KeepLocal()
    {
        LogLevel();
        var (common, important) = (Document.commonData, Document.importantData);
        if (important.playerOrvantaId != PlayerId) MarkUnsent(Uploadable);
        important.playerOrvantaId = PlayerId;
        common.loggedOffOrvantaId = "";
        common.isDoingLogout = false;
        // From here on this device knows its own next upload, even if the answer to it gets lost.
        RememberVersions(common);
        Write();
        Settle();
    }

    void TakeRemote(PersistedData remote, bool restart)
    {
        LogLevel();
        GameLogger.UserProfile.Info("The save of the backend goes on, at level {0}", remote.importantData.currentLevel);
        var common = Document.commonData;
        common.firstPass = common.isDoingLogout = false;
        common.loggedOffOrvantaId = "";
        common.unsentParts = PersistedDataFlags.None;
        remote.commonData = common;
        remote.importantData.playerOrvantaId = PlayerId;

        userProfile.persistedData = remote;
        lastPlayed = remote.importantData.lastSave;
        RememberVersions(common);
        if (restart)
        {
            GameLogger.UserProfile.Warn("REQUEST NUKE SCENE");
            Leave();
            Helpers.ResetApp("splash");
            return;
        }
        Write();
        Settle();
    }

    void LogLevel() =>
        EngineLog.Info($"SyncPersistedData: localData.Level = {Document.importantData.currentLevel}");

    void Settle()
    {
        GoOn(Link.InStep);
        SetUpTimers();
        // A refused upload leads back here: the next one waits for the timer, or the two would chase each other.
        if (!hasUploadFailed) TryUpload();
        if (account != null) account.NeedSync = false;
        GameLogger.UserProfile.Info("SyncPersistedData -> Synchronization with remote data complete");
    }
}
