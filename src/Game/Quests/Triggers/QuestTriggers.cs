namespace Purlpaws.EventSystem.Triggers;

// Other quests, special events and win streaks.

/// <summary>One quest completes.</summary>
public sealed class QuestCompletedTrigger : BaseTrigger
{
    public string? questGuid;

    public QuestCompletedTrigger() { }

    public QuestCompletedTrigger(string questGuid) => this.questGuid = questGuid;

    protected override object? KeyFields => questGuid;

    protected override void OnStart() =>
        Listen<QuestEventBus>(
            bus => bus.onQuestCompleted += OnQuestCompleted, bus => bus.onQuestCompleted -= OnQuestCompleted);

    void OnQuestCompleted(Quest quest) => FireIf(quest.guid == questGuid);
}

/// <summary>One of the quests that a description selects changes its state, or its progress.</summary>
public sealed class QuestUpdateTrigger : BaseTrigger, IQuestEventBusListener
{
    [Flags]
    public enum Mode
    {
        Enable = 1,
        Disable = 2,
        Complete = 4,
        Fail = 8,
        Repeat = 16,
        Update = 32,
    }

    public Mode mode;
    public QuestDescription? questDescription = new();

    bool isCountingUpdate;

    protected override object? KeyFields => questDescription;

    /// <summary>The two share a flag.</summary>
    public static bool Matches(Mode a, Mode b) => (a & b) != 0;

    public void HandleQuestEnable(Quest quest) => Check(Mode.Enable, quest);
    public void HandleQuestDisable(Quest quest) => Check(Mode.Disable, quest);
    public void HandleQuestComplete(Quest quest) => Check(Mode.Complete, quest);
    public void HandleQuestFail(Quest quest) => Check(Mode.Fail, quest);
    public void HandleQuestRepeat(Quest quest) => Check(Mode.Repeat, quest);
    public void HandleQuestManagerReady() { }

    public void HandleQuestProgressUpdate(Quest quest)
    {
        // Counting is an update of its own quest. If the description selects that too, it would never end.
        if (isCountingUpdate) return;
        isCountingUpdate = true;
        try
        {
            Check(Mode.Update, quest);
        }
        finally
        {
            isCountingUpdate = false;
        }
    }

    protected override void OnStart() =>
        Listen<QuestEventBus>(bus => bus.AddListener(this), bus => bus.RemoveListener(this));

    void Check(Mode change, Quest quest) => FireIf(Matches(mode, change) && questDescription?.Matches(quest) == true);
}

public enum SwitchType
{
    None = 0,
    On = 1,
    Off = 2,
}

/// <summary>A daily or seasonal quest is switched on or off, by a special event such as "OnEasy1".</summary>
public sealed class DailySwitchTrigger : BaseTrigger
{
    public SwitchType SwitchType;
    public QuestDifficultyType DifficultyType;
    public int index;

    public DailySwitchTrigger() { }

    public DailySwitchTrigger(SwitchType switchType, QuestDifficultyType difficultyType, int index) =>
        (SwitchType, DifficultyType, this.index) = (switchType, difficultyType, index);

    /// <summary>The special event that it waits for.</summary>
    public string EventName => FormattableString.Invariant($"{SwitchType}{DifficultyType}{index}");

    protected override object? KeyFields => (SwitchType, index);

    protected override void OnStart() =>
        Listen<MapEventBus>(
            bus => bus.onSpecialEventStarted += OnSpecialEventStart,
            bus => bus.onSpecialEventStarted -= OnSpecialEventStart);

    void OnSpecialEventStart(string name) => FireIf(name == EventName);
}

/// <summary>A special event of the map starts.</summary>
public sealed class SpecialEventTrigger : BaseTrigger
{
    public string? specialEventGuid;

    public SpecialEventTrigger() { }

    public SpecialEventTrigger(string specialEventGuid) => this.specialEventGuid = specialEventGuid;

    protected override object? KeyFields => specialEventGuid;

    protected override void OnStart() =>
        Listen<MapEventBus>(
            bus => bus.onSpecialEventStarted += OnSpecialEventStart,
            bus => bus.onSpecialEventStarted -= OnSpecialEventStart);

    void OnSpecialEventStart(string name) => FireIf(name == specialEventGuid);
}

/// <summary>The reward of a win streak is collected.</summary>
public sealed class WinstreakRewardCollectTrigger : BaseTrigger
{
    /// <summary>The small reward after a level counts instead. The quest document has no key for this.</summary>
    public bool isMicro;

    protected override void OnStart()
    {
        Listen<QuestEventBus>(
            bus => bus.onWinStreakCollect += OnWinStreakCollectHandler,
            bus => bus.onWinStreakCollect -= OnWinStreakCollectHandler);
        Listen<QuestEventBus>(
            bus => bus.onWinStreakMicroCollect += OnWinStreakMicroCollectHandler,
            bus => bus.onWinStreakMicroCollect -= OnWinStreakMicroCollectHandler);
    }

    void OnWinStreakCollectHandler(WinStreakSettings.StreakSettingsEntry streak) => FireIf(!isMicro);
    void OnWinStreakMicroCollectHandler() => FireIf(isMicro);
}
