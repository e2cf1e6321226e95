using StreakSettingsEntry = Purlpaws.WinStreakSettings.StreakSettingsEntry;

namespace Purlpaws;

public enum MacroStreakState { None = 0, Active = 1, Completed = 2, Collected = 3 }

/// <summary>
/// One running win streak. It counts the new levels won in a row, at most one a session, and notes each stage that it
/// reaches in the save, where the quest screens find and pay it.
/// </summary>
public sealed partial class Streak : ICoreEventListener
{
    WinStreakSettings.StreakData _data = new();

    /// <summary>
    /// The events of the current level. Kept here, because Core may lose them before the streak stops listening.
    /// </summary>
    SessionEventBus? session;

    public MacroStreakState macroState { get; set; }
    public int CurrentProgress { get; private set; }
    public string Id { get; private set; } = "";

    /// <summary>Every win of this streak brings small gifts.</summary>
    public bool isMicro => _data.microStreak;

    /// <summary>The streak has stages with rewards of their own.</summary>
    public bool isMacro => Stages.Count > 0;

    public int MicroProgress => Math.Clamp(CurrentProgress, 0, WinStreaksController.MaxMicroProgress);

    /// <summary>The first stage that is still ahead.</summary>
    public StreakSettingsEntry? NextStage => Stages.Find(stage => stage.IsActive(CurrentProgress));

    public List<StreakSettingsEntry> Stages => _data.streakRange;

    /// <summary>Until its end, by the server's clock; negative afterwards.</summary>
    public TimeSpan TimeLeft => _data._endTime.DateTime - UnbiasedTime.ServerTime;

    static QuestProgressData Saved => WinStreaksController.Saved;

    public void Init(string name, int progress, WinStreakSettings.StreakData data, bool isBrandNew)
    {
        (Id, CurrentProgress, _data) = (name, progress, data);
        Subscribe();
        Core.AddListener(this);
        CheckMacroState();
        if (isBrandNew) LogStart();
    }

    public void HandleSubsystemRegister(Type type)
    {
        if (type == typeof(SessionEventBus)) Subscribe();
    }

    public void HandleSubsystemUnregister(Type type)
    {
        if (type == typeof(SessionEventBus)) Unsubscribe();
    }

    public void Subscribe()
    {
        if (session != null || Core.GetOrDefault<SessionEventBus>() is not { } bus) return;
        session = bus;
        bus.onWinFirstTime += OnWin;
        bus.onLoseFirstTime += OnLose;
        bus.onGameExit += OnExit;
    }

    public void Unsubscribe()
    {
        if (session == null) return;
        session.onWinFirstTime -= OnWin;
        session.onLoseFirstTime -= OnLose;
        session.onGameExit -= OnExit;
        session = null;
    }

    public void OnWin()
    {
        CurrentProgress++;
        MarkProgressChange();
        CheckMacro();
        OnExit();
    }

    /// <summary>Ends the count after a loss. A stage that was reached before can still be collected.</summary>
    public void OnLose()
    {
        CurrentProgress = 0;
        MarkProgressChange();
        OnExit();
    }

    public void OnExit()
    {
        Unsubscribe();
        SaveProgress();
    }

    public void SetProgress(int progress)
    {
        CurrentProgress = progress;
        CheckMacro();
        SaveProgress();
    }

    /// <summary>Notes the stage that the count stands on, in place of an earlier one that was not collected.</summary>
    public void CheckMacro()
    {
        if (macroState is MacroStreakState.Completed or MacroStreakState.Collected) return;
        if (StageAt(CurrentProgress) is not { } stage) return;
        if (stage == Stages[^1]) Complete();
        if (!IsConsumed(Id, CurrentProgress)) Saved.interimStreaks[Id] = CurrentProgress;
    }

    public void CheckMacroState() => macroState = Stages switch
    {
        [] => MacroStreakState.None,
        [.., var last] when IsConsumed(Id, last.progress) => MacroStreakState.Collected,
        [.., var last] => last.IsActive(CurrentProgress) ? MacroStreakState.Active : MacroStreakState.Completed,
    };

    /// <summary>Ends the streak when its last stage is reached. With small gifts to win, it goes on counting.</summary>
    public void Complete()
    {
        macroState = MacroStreakState.Completed;
        LogComplete();
        if (!isMicro) StopCounting();
    }

    /// <summary>Ends the streak because its time is over.</summary>
    public void Fail()
    {
        macroState = MacroStreakState.None;
        LogFail();
        StopCounting();
    }

    public bool IsMacroComplete() => NextStage == null;

    /// <summary>Whether that stage of this streak was collected, whichever name is given.</summary>
    public bool IsConsumed(string? streakName, int targetProgress, List<StreakData>? consumedStreaksList = null) =>
        (consumedStreaksList ?? Saved.consumedStreaks)
            .Exists(stage => stage.streakName == _data.streakName && stage.progress == targetProgress);

    /// <summary>The picture of that stage's reward is on the device.</summary>
    public bool RewardIsReady(int progress) =>
        StageAt(progress) is { } stage && Inventory.ItemIsReady(stage.Reward.Item);

    public void CleanUpSave()
    {
        if (Saved.ActiveStreaks.Find(IsMine) is { } record) Saved.ActiveStreaks.Remove(record);
    }

    public void SaveProgress()
    {
        foreach (var record in Saved.ActiveStreaks.Where(IsMine)) record.progress = CurrentProgress;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    public void MarkProgressChange()
    {
        if (!Saved.recentlyUpdatedQuestGuids.Contains(Id)) Saved.recentlyUpdatedQuestGuids.Add(Id);
    }

    void StopCounting()
    {
        Unsubscribe();
        Core.RemoveListener(this);
        CleanUpSave();
    }

    bool IsMine(StreakData record) => record.streakName == Id;

    StreakSettingsEntry? StageAt(int progress) => Stages.Find(stage => stage.progress == progress);
}
