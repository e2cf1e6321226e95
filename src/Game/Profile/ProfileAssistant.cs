namespace Purlpaws;

/// <summary>
/// The player's profile, and how far the player has come. At a start, <c>ProfileStart</c> brings it into play.
/// </summary>
public sealed class ProfileAssistant : SingleCoreController
{
    /// <summary>The first profile version that doesn't need the migration any more.</summary>
    public enum ProfileVersionBreakPoints
    {
        AddedNewFtue = 2,
        PatchPatternAndEnvelopes = 3,
        FashionPowerPatch = 4,
        RemoveKnittingPatch = 5,
        SeparateMapScrollFtue = 8,
        ResetOrvantaPreferredLanguage = 9,
    }

    bool isDirty = true;

    /// <summary>The profile that the <see cref="SaveGameAssistant"/> holds.</summary>
    public UserProfile userProfile { get; private set; } = new();

    /// <summary>Raised after <see cref="AddLevel"/>.</summary>
    public event Action? onLevelUpdate;

    /// <summary>Raised once, when <see cref="isReady"/> turns true.</summary>
    public event Action? onProfileReady;

    /// <summary>
    /// The save is loaded and it is known whether the player is new, so the inventory may fill itself.
    /// </summary>
    public bool FirstPassSolved { get; internal set; }

    public bool isReady { get; private set; }

    public int CurrentLevel => Document.importantData.currentLevel;

    // Never kept: a synchronisation replaces the whole document.
    PersistedData Document => userProfile.persistedData;

    public void AddLevel(int delta)
    {
        Document.importantData.currentLevel += delta;
        onLevelUpdate.SafeInvoke();
    }

    /// <summary>Remembers the step of the first hour, as long as that isn't over.</summary>
    public void SetFtueType(FTUEStepType step)
    {
        if (Document.questProgressData.FTUECompleted) return;
        Document.questProgressData.currentFTUEStep = step;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    protected override void OnRegister()
    {
        if (Core.Get<SaveGameAssistant>() is { } saves) userProfile = saves.userProfile;
    }

    protected override void OnFrame()
    {
        if (!isDirty || !DebugPanel.GetCategoryStatus("Balances") || !UnbiasedTime.Synced) return;
        DebugPanel.Log("Current time: ", "Balances", UnbiasedTime.Now);
        isDirty = false;
    }

    public void ClearData() => DoClearData();

    /// <summary>Clears the save and starts the game afresh.</summary>
    internal void DoClearData()
    {
        Document.Clear();
        StartAgain();
    }

    internal static void StartAgain()
    {
        Core.Get<SaveGameAssistant>()?.Leave();
        Helpers.ResetApp("splash");
    }

    internal void DeclareReady()
    {
        Core.Get<AccountAssistant>()?.SignSave();
        isReady = true;
        onProfileReady.SafeInvoke();
    }

    public static void Print(string message) => EngineLog.Info($"[Profile assistant] :: {message}");
}
