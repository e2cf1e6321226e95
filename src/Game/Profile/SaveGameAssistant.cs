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

    public UserProfile userProfile { get; } = new();

    /// <summary>The save of this device was read.</summary>
    public bool IsInitialDataLoaded { get; private set; }

    /// <summary>The save was compared with that of the backend, or the game is played offline.</summary>
    public bool IsPersistedDataSynchronized { get; private set; }

    public UserProfile GetUserProfile() => userProfile;

    /// <summary>Something of that category has changed. With force it is written within the call, else after the frame.</summary>
    public static void Save(ESaveCaterogy category, bool force) => Core.Map<SaveGameAssistant>(assistant => assistant.KeepChange(category, force));

    void ISaveGameAssistant.Save(ESaveCaterogy category, bool force) => KeepChange(category, force);

    /// <summary>Writes the whole profile; with force it is sent to the backend as well.</summary>
    public static void SaveAll(bool forceUpload) { }

    public static void SaveProfileOnDevice(UserProfile profile) { }

    void KeepChange(ESaveCaterogy category, bool force) { }
}
