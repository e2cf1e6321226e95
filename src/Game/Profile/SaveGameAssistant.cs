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
public sealed partial class SaveGameAssistant : Component, ISaveGameAssistant
{
    public const string SaveProgressKey = "PlayerProgress";

    AccountAssistant? account;
    double createdAt;
    bool hasChanges;
    bool hasLeft;

    public UserProfile userProfile { get; } = new();

    /// <summary>The save of this device was read.</summary>
    public bool IsInitialDataLoaded { get; private set; }

    /// <summary>The save was compared with that of the backend, or the game is played offline.</summary>
    public bool IsPersistedDataSynchronized { get; private set; }

    PersistedData Document => userProfile.persistedData;

    public UserProfile GetUserProfile() => userProfile;

    /// <summary>Something of that category has changed. With force it is kept as it is now, else as it is after the frame.</summary>
    public static void Save(ESaveCaterogy category, bool force) =>
        Core.Map<SaveGameAssistant>(saves => saves.KeepChange(category, force));

    void ISaveGameAssistant.Save(ESaveCaterogy category, bool force) => KeepChange(category, force);

    /// <summary>Anything may have changed. With force all parts go to the backend at once.</summary>
    public static void SaveAll(bool forceUpload) => Core.Map<SaveGameAssistant>(saves =>
    {
        saves.MarkUnsent(Uploadable);
        if (forceUpload) saves.TryUpload();
        saves.Write();
    });

    /// <summary>Makes it the player's profile.</summary>
    public static void SaveProfileOnDevice(UserProfile profile) => Core.Map<SaveGameAssistant>(saves =>
    {
        saves.userProfile.persistedData = profile.persistedData;
        saves.Write();
    });

    /// <summary>The last write before the game starts afresh: what still happens until then is of no account.</summary>
    public void Leave()
    {
        Write();
        hasLeft = true;
    }

    protected override void OnCreate()
    {
        if (Core.Exists<SaveGameAssistant>())
        {
            Node.Destroy();
            return;
        }
        Node.KeepAcrossScenes();
        Core.Register(this);
        Core.Register<ISaveGameAssistant>(this);
        createdAt = Time.Real;

        userProfile.persistedData = UserProfileUtils.ReadPersistedDataFromDevice(SaveProgressKey);
        IsInitialDataLoaded = true;
        GameLogger.UserProfile.Info("Local persisted data was loaded");

        account = Core.Get<AccountAssistant>();
        if (account != null) account.onStausCriticalChange = StartSynchronisation;
        Device.Paused += WriteWhenPaused;
        Device.Quitting += EndSession;
    }

    protected override void OnFrame()
    {
        if (hasChanges) Write();
        CompareAgainIfDue();
        UploadIfDue();
    }

    protected override void OnDestroy()
    {
        Device.Paused -= WriteWhenPaused;
        Device.Quitting -= EndSession;
        if (Core.GetOrDefault<SaveGameAssistant>() != this) return;

        if (account != null) account.onStausCriticalChange = null;
        EndSession();
        Core.Unregister(this);
        Core.Unregister<ISaveGameAssistant>(this);
    }

    void KeepChange(ESaveCaterogy category, bool force)
    {
        MarkUnsent((PersistedDataFlags)(1 << (int)category));
        if (force) Write();
        else hasChanges = true;
    }

    void Write()
    {
        hasChanges = false;
        if (hasLeft) return;

        var important = Document.importantData;
        important.lastSave = DateTime.Now;
        important.playerDeviceId = Device.Id;
        important.playerDeviceName = Device.Facts.Name;
        // After a logout the save is nobody's until it is clear who comes next.
        bool isNobodys = string.IsNullOrEmpty(important.playerOrvantaId) && !Document.commonData.isDoingLogout;
        if (isNobodys) important.playerOrvantaId = PlayerId;
        UserProfileUtils.WriteProfileOnDevice(SaveProgressKey, userProfile);
    }

    void WriteWhenPaused(bool paused)
    {
        if (!paused) return;
        TryUpload();
        Write();
    }

    /// <summary>Counts the time since this run began, which no clock can falsify.</summary>
    void EndSession()
    {
        if (!hasLeft)
        {
            var important = Document.importantData;
            important.sessionPreviousDuration = TimeSpan.FromSeconds(Time.Real - createdAt);
            important.sessionsDurationTotal += important.sessionPreviousDuration;
            Leave();
        }
        SaveFiles.Finish();
    }

    static string PlayerId => Core.GetOrDefault<OrvantaController>()?.currentGamerProfileId ?? "";
}
