using System.Collections;

namespace Purlpaws;

public interface ISaveGameAssistant
{
    bool IsInitialDataLoaded { get; }
    bool IsPersistedDataSynchronized { get; }
    UserProfile GetUserProfile();
    void Save(ESaveCaterogy category, bool force);
}

/// <summary>
/// Owns the player's profile. Whoever changes the save document says so with <see cref="Save"/>; the document is then
/// written to the disk after the frame, and its changed parts go to the backend now and then.
/// </summary>
public sealed partial class SaveGameAssistant : SingleCoreController, ISaveGameAssistant, ISavedGame
{
    public const string SaveProgressKey = "PlayerProgress";

    static readonly ESaveCaterogy[] categories = Enum.GetValues<ESaveCaterogy>();
    static bool forceSaveAllowed = true;

    AccountAssistant? account;
    double createdAt;
    DateTime lastPlayed;
    bool hasLeft;

    static SaveGameAssistant() => Statics.OnReset(static () => forceSaveAllowed = true);

    /// <summary>
    /// Whether a forced save is written in the same frame. While a development build hasn't learnt who plays, it waits
    /// for the next one like any other.
    /// </summary>
    public static bool ForceSaveAllowed
    {
        get => forceSaveAllowed || PurlpawsEnvironment.envType is EnvType.Release or EnvType.UAT ||
            !Core.Exists<DebugPanel>();
        set => forceSaveAllowed = value;
    }

    public UserProfile userProfile { get; } = new();

    /// <summary>The save of this device was read.</summary>
    public bool IsInitialDataLoaded { get; private set; }

    /// <summary>The save was compared with that of the backend, or the game is played offline.</summary>
    public bool IsPersistedDataSynchronized => link is Link.Apart or Link.InStep;

    string? ISavedGame.PlayerId => Document.importantData.playerOrvantaId;

    PersistedData Document => userProfile.persistedData;

    static ISavePopups? Popups => Core.GetOrDefault<ISavePopups>();

    public UserProfile GetUserProfile() => userProfile;

    /// <summary>
    /// Something of that category has changed. It is written between two frames and never at once: whoever asks may be
    /// a listener in the middle of a payment. With force that happens before the game builds a new screen.
    /// </summary>
    public static void Save(ESaveCaterogy category, bool force) =>
        Core.Map<SaveGameAssistant>(saves => saves.KeepChange(category, force));

    void ISaveGameAssistant.Save(ESaveCaterogy category, bool force) => KeepChange(category, force);

    /// <summary>
    /// Writes the save after this frame, also what nobody has told of. With force all parts then go to the backend.
    /// </summary>
    public static void SaveAll(bool forceUpload) => Core.Map<SaveGameAssistant>(saves =>
    {
        // This part is never sent, but any part has the whole document written.
        saves.KeepChange(ESaveCaterogy.Common, force: true);
        if (!forceUpload) return;
        saves.MarkUnsent(Uploadable);
        saves.TryUpload();
    });

    /// <summary>
    /// Writes the save at once, and sends what has changed if that is possible. Only for between two frames: a payment
    /// must not be cut in half.
    /// </summary>
    public void CheckDirtyFlagsAndSave(bool withUpload)
    {
        Write();
        if (withUpload) TryUpload();
    }

    /// <summary>Makes a profile the player's own, and stores it.</summary>
    public static void SaveProfileOnDevice(UserProfile profile) => Core.Map<SaveGameAssistant>(saves =>
    {
        saves.userProfile.persistedData = profile.persistedData;
        saves.Write();
    });

    /// <summary>The profile of this device as it is on the disk.</summary>
    public static UserProfile LoadUserProfile() => UserProfileUtils.ReadProfileFromDevice(SaveProgressKey);

    /// <summary>The last write before the game starts afresh: what still happens until then is of no account.</summary>
    public void Leave()
    {
        Write();
        hasLeft = true;
    }

    /// <summary>Leaves a new player's save in place of this one, also in the file before the newest.</summary>
    public void Erase()
    {
        Document.Clear();
        Write();
        SaveFiles.Finish();
        Leave();
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        Core.Register<ISaveGameAssistant>(this);
        Core.Register<ISavedGame>(this);
        createdAt = Time.Real;

        userProfile.persistedData = SaveFiles.Read(SaveProgressKey, out isSaveLost) ?? new PersistedData();
        wasBroughtHere = Document.importantData.playerDeviceId is { Length: > 0 } writer && writer != Device.Id;
        IsInitialDataLoaded = true;
        GameLogger.UserProfile.Info("Local persisted data was loaded");

        account = Core.Get<AccountAssistant>();
        account?.SetStatusChangeCallback(OnAccountStatus);
        SetUpTimers();
        Device.Paused += SaveWhenPaused;
        Device.Quitting += SessionEnd;
    }

    protected override void OnStart()
    {
        StartRoutine(WatchDisk());
        if (LocalBackend.Folder != "") StartRoutine(WatchSharedFolder());
        ForceSaveAllowed = false;
        this.WaitForSubsystem<OrvantaController>(static controller => controller.IsLoggedIn,
            static _ => ForceSaveAllowed = true);
    }

    protected override void OnFrame()
    {
        WatchPlayerOnSplash();
        if ((Input.WentDown && link != Link.Asking) || !IsInPlay) lastPlayed = Device.Now;
        if (IsAnythingDirty()) Write();
        for (int i = 0; i < syncTimers.Count; i++) syncTimers[i].Update(Time.UnscaledDelta);
    }

    protected override void OnUnregister()
    {
        Device.Paused -= SaveWhenPaused;
        Device.Quitting -= SessionEnd;
        account?.SetStatusChangeCallback(null);
        SessionEnd();
        Core.Unregister<ISaveGameAssistant>(this);
        Core.Unregister<ISavedGame>(this);
    }

    void KeepChange(ESaveCaterogy category, bool force)
    {
        Document.Part(category).IsDirty = true;
        if (force && ForceSaveAllowed) StartRoutine(WriteInThisFrame());
    }

    IEnumerator WriteInThisFrame()
    {
        yield return Wait.EndOfFrame;
        if (IsAnythingDirty()) Write();
    }

    bool IsAnythingDirty()
    {
        foreach (var category in categories)
            if (Document.Part(category).IsDirty) return true;
        return false;
    }

    void Write()
    {
        foreach (var category in categories)
        {
            var part = Document.Part(category);
            if (part.IsDirty) MarkUnsent((PersistedDataFlags)(1 << (int)category));
            part.IsDirty = false;
        }
        if (hasLeft || !IsInitialDataLoaded) return;

        var important = Document.importantData;
        // The game also writes while nobody plays: when new quests begin at night, or the window is closed at the
        // question which save goes on. The player's answer depends on when each was played last.
        if (IsInPlay) important.lastSave = lastPlayed;
        if (!wasBroughtHere) important.playerDeviceId = Device.Id;
        important.playerDeviceName = Device.Facts.Name;
        // After a logout the save is nobody's until it is clear who comes next.
        bool isNobodys = string.IsNullOrEmpty(important.playerOrvantaId) && !Document.commonData.isDoingLogout;
        if (isNobodys) important.playerOrvantaId = PlayerId;
        UserProfileUtils.WriteProfileOnDevice(SaveProgressKey, userProfile);
    }

    void SaveWhenPaused(bool paused)
    {
        if (paused) CheckDirtyFlagsAndSave(withUpload: true);
    }

    /// <summary>
    /// Adds the time of this run to the total. It is measured since the start, so a wrong date doesn't matter.
    /// </summary>
    void SessionEnd()
    {
        if (!hasLeft)
        {
            var important = Document.importantData;
            important.sessionPreviousDuration = TimeSpan.FromSeconds(Time.Real - createdAt);
            var longest = TimeSpan.MaxValue - important.sessionPreviousDuration;
            if (important.sessionsDurationTotal < longest)
                important.sessionsDurationTotal += important.sessionPreviousDuration;
            Leave();
        }
        SaveFiles.Finish();
    }

    static string PlayerId => Core.GetOrDefault<OrvantaController>()?.ProfileId ?? "";
}
