using System.Collections;
using Purlpaws.Abilities;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Brings the player's profile into play: fills that of a new player, brings an old one up to date, and says when it
/// is ready.
/// </summary>
public sealed partial class ProfileAssistant : SingleCoreController
{
    UserStats? watchedStats;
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
    public bool FirstPassSolved { get; private set; }

    public bool isReady { get; private set; }

    public int CurrentLevel => Important.currentLevel;

    // Never kept: a synchronisation replaces the whole document.
    PersistedData Document => userProfile.persistedData;
    ImportantData Important => Document.importantData;
    QuestProgressData Quests => Document.questProgressData;

    public void AddLevel(int delta)
    {
        Important.currentLevel += delta;
        onLevelUpdate.SafeInvoke();
    }

    /// <summary>Remembers the step of the first hour, as long as that isn't over.</summary>
    public void SetFtueType(FTUEStepType step)
    {
        if (Quests.FTUECompleted) return;
        Quests.currentFTUEStep = step;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    protected override void OnRegister()
    {
        if (Core.Get<SaveGameAssistant>() is { } saves) userProfile = saves.userProfile;
        StartRoutine(LoadProfile());
        this.WaitForSubsystem<OrvantaController>(OnOrvantaControllerReady);
        StartRoutine(WatchAbilities());
    }

    protected override void OnFrame()
    {
        if (!isDirty || !DebugPanel.GetCategoryStatus("Balances") || !Core.Exists<Inventory>() || !UnbiasedTime.Synced)
            return;
        DebugPanel.Log("Current time: ", "Balances", UnbiasedTime.Now);
        isDirty = false;
    }

    protected override void OnUnregister()
    {
        if (watchedStats != null) watchedStats.OnAbilityAdd -= OnAbilityAdd;
    }

    IEnumerator LoadProfile()
    {
        yield return Helpers.WaitForSubsystemCor<OrvantaController>(static controller => controller.IsLoggedIn);
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);
        yield return Helpers.WaitForSubsystemCor<ConfigurationAssistent>(static configuration => configuration.IsReady);
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.AreDatabasesLoaded);
        while (!UnbiasedTime.Synced) yield return null;

        bool isNewPlayer = Document.commonData.firstPass;
        if (isNewPlayer)
            yield return Helpers.WaitForSubsystemCor<Inventory>(null,
                static inventory => inventory.shouldSetFirstEntryData = true);

        ABGroup.Init();
        // No frame may pass from here to the first pass: the inventory would fill a profile that is about to be
        // cleared.
        FirstPassSolved = true;
        FixCurrentLevel();
        if (isNewPlayer)
        {
            StartRoutine(FirstPass());
            yield break;
        }
        SavedTimes.PutRight(Document);
        bool isUpToDate = PatchOldUsers();
        SetGameLaunchTime();
        if (isUpToDate) DeclareReady();
    }

    void SetGameLaunchTime()
    {
        Important.gameLastLaunchTime = Important.gameLaunchTime;
        Important.gameLaunchTime = UnbiasedTime.Now;
        Important.totalSessions++;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    void DeclareReady()
    {
        Core.Get<AccountAssistant>()?.SignSave();
        isReady = true;
        onProfileReady.SafeInvoke();
        PlayerTracker.OnNewSessionStart();
        AddCheats();
    }

    public void ClearData() => DoClearData();

    /// <summary>Clears the save and starts the game afresh.</summary>
    void DoClearData()
    {
        Document.Clear();
        StartAgain();
    }

    static void StartAgain()
    {
        Core.Get<SaveGameAssistant>()?.Leave();
        Helpers.ResetApp("splash");
    }

    IEnumerator WatchAbilities()
    {
        while (!isReady) yield return null;
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        yield return Helpers.WaitForSubsystemCor<Character>(static character => character.IsStatsReady);
        // After an update an ability may need less fashion power than the player already had.
        foreach (var open in UserStats.CheckOpenedAbilities(0, Core.Get<Inventory>()!.FashionPowerAmount))
            OnAbilityAdd(open);
        watchedStats = UserStats.Current;
        watchedStats.OnAbilityAdd += OnAbilityAdd;
    }

    void OnAbilityAdd(Ability ability)
    {
        if (!MarkPaid(ability)) return;
        Core.Get<Inventory>()?.AddBooster(ability.GetBoosterRewardType(), ability.GetRewardAmount());
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>
    /// Notes in the save that an ability's booster has been paid. False if the ability has none, or if it was paid
    /// before: a booster comes once, however often its ability opens.
    /// </summary>
    bool MarkPaid(Ability ability)
    {
        string mark = $"{ability.Type} {ability.Level}";
        if (!ability.IsBoosterRewardAbility || Important.paidAbilityRewards.Contains(mark)) return false;
        Important.paidAbilityRewards.Add(mark);
        return true;
    }

    public static void Print(string message) => EngineLog.Info($"[Profile assistant] :: {message}");
}
