using System.Collections;

namespace Purlpaws;

public sealed partial class SaveGameAssistant
{
    /// <summary>All but the one that stays on the device.</summary>
    const PersistedDataFlags Uploadable = PersistedDataFlags.ImportantData | PersistedDataFlags.CharacterData |
        PersistedDataFlags.MapProgressData | PersistedDataFlags.QuestProgressData;

    readonly List<SaveData.Timer> syncTimers = new();

    PersistedDataFlags changedSinceUpload;
    Routine? upload;
    bool isAnotherUploadDue;
    bool timedUploads = true;
    bool hasUploadFailed;

    /// <summary>The uploads in a row that the backend neither stored nor refused.</summary>
    int failedUploads;

    /// <summary>No upload is on its way.</summary>
    public bool lastSaveRequestCompleted => upload is not { IsDone: false };

    bool MayUpload => link == Link.InStep && !hasLeft;

    /// <summary>Switches timed uploads on or off. They are off during a level.</summary>
    public void SetTimerSaveEnabled(bool value)
    {
        EngineLog.Info($"SetTimerSaveEnabled: {value}");
        timedUploads = value;
        // The next level may begin before the timer's next turn.
        if (value) TryUpload();
    }

    /// <summary>Sends what has changed, and the named parts in any case, unless a level is played.</summary>
    public void OnTimerSync(PersistedDataFlags forceDirtyFlags)
    {
        if (!timedUploads) return;
        MarkUnsent(forceDirtyFlags);
        TryUpload();
    }

    /// <summary>Anew after each synchronisation: the configuration may have another interval by then.</summary>
    void SetUpTimers()
    {
        syncTimers.Clear();
        Every(ProjectParameters.ProfileSyncTime,
            force => OnTimerSync(force ? PersistedDataFlags.All : PersistedDataFlags.None));
    }

    void Every(float seconds, Action<bool> callback)
    {
        var timer = new SaveData.Timer(seconds, callback, looped: true);
        timer.Start();
        syncTimers.Add(timer);
    }

    void MarkUnsent(PersistedDataFlags parts)
    {
        changedSinceUpload |= parts & Uploadable;
        Document.commonData.unsentParts |= parts & Uploadable;
    }

    /// <summary>Sends what the backend lacks, unless that could overwrite a save that nobody has looked at.</summary>
    void TryUpload()
    {
        var important = Document.importantData;
        if (Helpers.EditorFastMode)
        {
            Document.commonData.unsentParts = PersistedDataFlags.None;
            return;
        }
        if (account is not { Status: AccountAssistant.Statuses.Online, IsDeleting: false }) return;
        if (!MayUpload || string.IsNullOrEmpty(important.playerOrvantaId)) return;
        if (important.currentLevel < ProjectParameters.MinLevelToPushProfile) return;

        if (!important.isMinPushLevelFixed)
        {
            important.isMinPushLevelFixed = true;
            GameLogger.UserProfile.Info("Applying a one time fix for the missing profile parts");
            MarkUnsent(Uploadable);
        }
        isAnotherUploadDue = !lastSaveRequestCompleted;
        if (lastSaveRequestCompleted && Connection.CheckForInternetConnection())
            upload = StartRoutine(Upload(account));
    }

    IEnumerator Upload(AccountAssistant account)
    {
        do
        {
            isAnotherUploadDue = false;
            // Whoever has asked for it may be in the middle of a payment.
            yield return Wait.EndOfFrame;
            if (IsAnythingDirty()) Write();
            // The next comparison may have begun meanwhile, and waits for this upload.
            if (!MayUpload || Document.commonData.unsentParts == PersistedDataFlags.None) break;
            yield return Send(account, Document);
        }
        while (isAnotherUploadDue && !hasUploadFailed);
    }

    IEnumerator Send(AccountAssistant account, PersistedData document)
    {
        var common = document.commonData;
        // On the disk first: should the game end before the answer, it must know its own upload again.
        bool isEarlierAnswerMissing = common.dataSyncWasRequested;
        common.dataSyncWasRequested = true;
        Write();
        yield return Tasks.InBackground(static () =>
        {
            SaveFiles.Finish();
            return true;
        });

        // Chosen in the moment in which they are packed: what has changed together arrives together.
        if (IsAnythingDirty()) Write();
        var parts = common.unsentParts;
        changedSinceUpload = PersistedDataFlags.None;
        hasUploadFailed = false;
        yield return account.PushData(document, OnSuccess, OnFailure, parts);

        void OnFailure()
        {
            hasUploadFailed = true;
            failedUploads = account.WasUploadRefused ? 0 : failedUploads + 1;
            GameLogger.UserProfile.Warn("Failed saving profile to server");
            if (!account.WasUploadRefused) return;
            // A newer version at the backend is then another device's, and must not pass for this upload.
            common.dataSyncWasRequested = isEarlierAnswerMissing;
            Write();
        }

        void OnSuccess()
        {
            common.unsentParts = changedSinceUpload;
            failedUploads = 0;
            RememberVersions(common);
            Write();
        }
    }

    /// <summary>
    /// Notes that this device and the backend have the same versions. Does nothing as long as those aren't known.
    /// </summary>
    void RememberVersions(CommonData common)
    {
        if (account?.VersionCollection is not { } heads) return;
        common.syncedDataVersions = heads.ToVersionsAndSenders();
        common.dataSyncWasRequested = false;
    }
}
