using System.Collections;

namespace Purlpaws;

// Whenever the account service has logged in or failed to, the save of this device is compared with that of the
// backend.
public sealed partial class SaveGameAssistant
{
    const float SecondsToNextComparison = 30;

    bool isSynchronising;
    NetworkErrorPopup? errorPopup;

    /// <summary>
    /// The save of the backend may be overwritten: it is older than this one, or the player gave it up.
    /// </summary>
    bool isCompared;

    /// <summary>Other services have already built on the document.</summary>
    static bool IsInPlay => Core.GetOrDefault<ProfileAssistant>()?.FirstPassSolved == true;

    void AssistantRoutine()
    {
        GameLogger.UserProfile.Info("Start sync routine");
        if (isSynchronising)
        {
            GameLogger.UserProfile.Warn("Another sync was not completed yet!");
            return;
        }
        IsPersistedDataSynchronized = false;
        StartRoutine(SyncPersistedData(account!));
    }

    IEnumerator SyncPersistedData(AccountAssistant account)
    {
        isSynchronising = true;
        isCompared = false;
        while (isUploading) yield return null;

        GameLogger.UserProfile.Info("Begin data synchronization");
        switch (account.Status)
        {
            case AccountAssistant.Statuses.Online:
                yield return Compare(account);
                break;
            case AccountAssistant.Statuses.GetTovariTokenEroror or AccountAssistant.Statuses.UpdateHeadVersionError
                when IsNewHere:
                AskToTryAgain("New Profile flow with token error", account.TryUpdateCurrentUserIfError);
                break;
            default:
                PlayOffline("Work in offline mode. Used local data");
                break;
        }
        isSynchronising = false;
    }

    /// <summary>This device has no save yet: what comes next is a new game.</summary>
    bool IsNewHere => Document.commonData.firstPass;

    /// <summary>
    /// Nobody shall begin anew here while the backend may have a save of them that it can't hand over now.
    /// </summary>
    void AskToTryAgain(string reason, Action retry)
    {
        GameLogger.UserProfile.Warn(
            "{0}. We must know if player has profile on server or no. Can't enable offline mode", reason);
        errorPopup = errorPopup.Alive() ?? NetworkErrorPopup.CreateAndShow(NetworkErrorType.Unknown, Device.Quit, () =>
        {
            errorPopup = null;
            retry();
        });
    }

    IEnumerator Compare(AccountAssistant account)
    {
        if (!TakeOwnSave(PlayerId)) yield break;

        var local = Document;
        var heads = account.versionCollection!;
        if (heads.IsEmpty)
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
            account.TryFetchAndApplyPatchData();
            yield break;
        }

        GameLogger.Backend.Info("Local and remote versions are mismatched need sync.");
        while (!timedUploads) yield return null; // no question in the middle of a level
        PersistedData? remote = null;
        yield return account.FetchUserDataCor(fetched => remote = fetched);
        if (remote == null && IsNewHere) AskToTryAgain("New Profile: Fetch user data error", AssistantRoutine);
        else if (remote == null) CompareLater();
        else if (ShouldChooseRemoteSaveAutomatically(local)) TakeRemote(remote, restart: IsInPlay);
        else yield return AskWhichSave(local, remote);
    }

    /// <summary>
    /// Who is still at the first level has nothing to lose. The save of another player isn't here any more.
    /// </summary>
    static bool ShouldChooseRemoteSaveAutomatically(PersistedData local) => local.importantData.currentLevel == 1;

    IEnumerator AskWhichSave(PersistedData local, PersistedData remote)
    {
        if (Helpers.CreateInstance<ResolveSaveDataUI>(Footprint.PopupResolveSave) is not { } popup)
        {
            PlayOffline("The saves of this device and of the backend differ, but the player can't be asked: both stay");
            yield break;
        }

        PersistedData? chosen = null;
        popup.Node.KeepAcrossScenes();
        popup.ShowComparison(local, remote, isNewGame: false);
        yield return popup.WaitForSelectData(local, save => chosen = save);

        if (chosen == remote)
        {
            TakeRemote(remote, restart: true);
            yield break;
        }
        MarkUnsent(Uploadable);
        KeepLocal();
    }

    /// <summary>The backend has something else but didn't hand it over: it must not be overwritten unseen.</summary>
    void CompareLater()
    {
        PlayOffline("The save of the backend could not be fetched. Used local data");
        SetUpTimers();
        Every(SecondsToNextComparison, _ =>
        {
            if (timedUploads && account?.Status == AccountAssistant.Statuses.Online) AssistantRoutine();
        });
    }

    void PlayOffline(string reason)
    {
        GameLogger.UserProfile.Warn(reason);
        GoOn();
    }

    void GoOn()
    {
        errorPopup.Alive()?.HideAndDestroy();
        IsPersistedDataSynchronized = true;
    }

    void KeepLocal()
    {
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
        GameLogger.UserProfile.Info("The save of the backend goes on, at level {0}", remote.importantData.currentLevel);
        var common = Document.commonData;
        common.firstPass = common.isDoingLogout = false;
        common.loggedOffOrvantaId = "";
        common.unsentParts = PersistedDataFlags.None;
        remote.commonData = common;
        remote.importantData.playerOrvantaId = PlayerId;

        userProfile.persistedData = remote;
        RememberVersions(common);
        if (restart)
        {
            Leave();
            Helpers.ResetApp("splash");
            return;
        }
        Write();
        Settle();
    }

    void Settle()
    {
        isCompared = true;
        GoOn();
        SetUpTimers();
        TryUpload();
        if (account != null) account.NeedSync = false;
        GameLogger.UserProfile.Info("SyncPersistedData -> Synchronization with remote data complete");
    }
}
