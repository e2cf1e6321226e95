using System.Collections;

namespace Purlpaws;

/// <summary>
/// Decides by the clock which daily and seasonal quests run. They are ordinary quests that wait for a switch, which
/// this service turns on and off.
/// </summary>
public sealed partial class TimeLimitedEventsController : SingleCoreController
{
    public const int DailyResetHour = 2;
    public const int EventsActivationLevel = 21;
    public const int SeasonalActivationLevel = 21;
    public const float UpdateIntervalSec = 20;

    /// <summary>An overdue seasonal quest with less progress than this is dropped without a popup.</summary>
    public const int MIN_COMPENSATION_PERCENT = 10;

    const float LockCheckSeconds = 1;

    /// <summary>Quests whose time has run out, which analytics has not been told yet.</summary>
    readonly HashSet<Quest> _failedQuests = [];

    public float TimeSinceLastUpdate { get; private set; }
    public bool IsInitialized { get; private set; }

    public bool FeatureLocked => PlayerSave.Important.currentLevel < EventsActivationLevel;
    public bool SeasonalsLocked => PlayerSave.Important.currentLevel < SeasonalActivationLevel;

    // Both services stand beside this one for as long as the game runs.
    static QuestManager Manager => Core.Get<QuestManager>()!;

    static QuestProgressData Saved => PlayerSave.Quests;

    /// <summary>Looks at the clock in the next frame.</summary>
    public void ForceUpdate() => TimeSinceLastUpdate += UpdateIntervalSec;

    public void UpdateStatus()
    {
        SolveDailyQuests();
        SolveSeasonalQuests();
        UpdateDebugPanelInfo();
        UpdateQuestsOnCheatButtons();
    }

    /// <summary>Puts the quests of a new document in the places of the old ones.</summary>
    void FollowNewDocument()
    {
        _failedQuests.Clear();
        LoadDailies();
        if (!SeasonalsLocked) LoadSeasonalQuests();
        UpdateQuestsOnCheatButtons();
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        UnbiasedTime.OnTimeForceUpdated += ForceUpdate;
        StartRoutine(Load());
    }

    protected override void OnUnregister() => UnbiasedTime.OnTimeForceUpdated -= ForceUpdate;

    protected override void OnFrame()
    {
        if (!IsInitialized) return;
        TimeSinceLastUpdate += Time.UnscaledDelta;
        if (TimeSinceLastUpdate < UpdateIntervalSec) return;
        TimeSinceLastUpdate = 0;
        UpdateStatus();
    }

    IEnumerator Load()
    {
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static manager => manager.isInitialised);
        // The screens have to hear of the first dailies.
        yield return Helpers.WaitForSubsystemCor<IQuestOverlay>(static screens => screens.SubscribedToEvents);
        CreateDebugDelegates();
        while (FeatureLocked) yield return Wait.Seconds(LockCheckSeconds);

        bool wereSeasonalsLocked = SeasonalsLocked;
        LoadDailies();
        if (!wereSeasonalsLocked) LoadSeasonalQuests();
        UpdateStatus();
        IsInitialized = true;
        Manager.onProgressLoaded += FollowNewDocument;

        if (!wereSeasonalsLocked) yield break;
        while (SeasonalsLocked) yield return Wait.Seconds(LockCheckSeconds);
        LoadSeasonalQuests();
    }

    /// <summary>Starts the turn of a quest, from no progress.</summary>
    void QuestEnabledFirstTime(Quest quest)
    {
        quest.Reset();
        RemoveQuestFromSaveLists(quest.guid);
        QuestEnabled(quest, firstTime: true);
        Manager.SaveProgress(quest);
        // It may begin before the player's eyes.
        Core.GetOrDefault<IQuestOverlay>()?.RefreshQuestBadgeStatus();
    }

    /// <param name="firstTime">False for one that goes on, as after a start of the game.</param>
    void QuestEnabled(Quest quest, bool firstTime)
    {
        _failedQuests.Remove(quest);
        // This comes first, because what the quest asks for may be met already.
        quest.onComplete -= OnQuestComplete;
        quest.onComplete += OnQuestComplete;
        Manager.SwitchDailyQuest(quest, SwitchType.On);
        if (!firstTime) quest.ForceEnable();
    }

    void QuestTimeEnded(Quest quest)
    {
        if (Core.Exists<IAnalyticController>())
        {
            if (!Saved.recentlyUpdatedQuestGuids.Contains(quest.guid)) Saved.recentlyUpdatedQuestGuids.Add(quest.guid);
            _failedQuests.Add(quest);
            Core.GetOrDefault<IQuestsAnalyticsLogger>()
                ?.LogPlayerQuestEnd(AnalyticHelper.GetQuestEndPayload(quest, quest.state));
        }
        quest.onComplete -= OnQuestComplete;
        Manager.SwitchDailyQuest(quest, SwitchType.Off);
        RemoveQuestFromSaveLists(quest.guid);
    }

    void OnQuestComplete(Quest quest)
    {
        foreach (var difficulty in difficulties)
            if (ActiveDailies[difficulty] == quest) ActiveDailies[difficulty] = null;
        GetSeazonalQuestInfo(quest.guid)?.Data.state = SeasonalQuestsState.Complete;
        SaveDailies();
        SaveSeasonalEvents();
        UpdateQuestsOnCheatButtons();
    }

    /// <summary>Removes a quest from the lists that the screens read.</summary>
    static void RemoveQuestFromSaveLists(string guid)
    {
        Saved.newQuestsGUIDs.Remove(guid);
        Saved.completedQuestsGUIDs.Remove(guid);
        Saved.activeQuestsGUIDs.Remove(guid);
        Saved.consumedQuestsGUIDs.Remove(guid);
    }
}
