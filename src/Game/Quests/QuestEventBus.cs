/*
 * Relays what happens to quests and win streaks from the code that causes it to the code that
 * reacts. Each trigger method raises its matching C# event synchronously; those for enabling,
 * disabling, progress, completion, failure, repeat and the manager's readiness then call the
 * registered listeners too. The bus neither checks nor changes a quest, so the caller decides when
 * a call is due and what state the quest is in by then.
 */
namespace Purlpaws.EventSystem;

/// <summary>Follows all quests. Told after the subscribers of the same event.</summary>
public interface IQuestEventBusListener
{
    void HandleQuestEnable(Quest quest);
    void HandleQuestDisable(Quest quest);
    void HandleQuestComplete(Quest quest);
    void HandleQuestFail(Quest quest);
    void HandleQuestRepeat(Quest quest);
    void HandleQuestProgressUpdate(Quest quest);
    void HandleQuestManagerReady();
}

/// <summary>
/// Holders of this interface see only part of the bus: onQuestBeforeCompleted, onQuestUiOpen and
/// onWinStreakMicroCollect are declared on QuestEventBus alone and need a reference to the class.
/// </summary>
public interface IQuestEvents : IEvents
{
    event Action? onQuestManagerReady;
    event Action<Quest>? onQuestEnabled;
    event Action<Quest>? onQuestDisabled;
    event Action<Quest>? onQuestProgressUpdate;
    event Action<Quest>? onQuestCompleted;
    event Action<Quest>? onQuestFailed;
    event Action<Quest>? onQuestRepeat;
    event Action<WinStreakSettings.StreakSettingsEntry>? onWinStreakCollect;
}

public interface IQuestTriggers : ITriggers
{
    void EnableQuest(Quest quest);
    void DisableQuest(Quest quest);
    void UpdateQuestProgress(Quest quest);
    void CompleteQuest(Quest quest);
    void FailQuest(Quest quest);
    void RepeatQuest(Quest quest);
    void QuestManagerReady();
    void FireWinStreakCollect(WinStreakSettings.StreakSettingsEntry streak);
}

/// <summary>The life of quests and win streaks.</summary>
public sealed class QuestEventBus : EventBus, IQuestEvents, IQuestTriggers
{
    /// <summary>
    /// Kept apart from the C# events: a listener registers once for the whole set of quest calls
    /// and must implement each of them, while a subscriber picks single events.
    /// </summary>
    readonly ListenerSet<IQuestEventBusListener> listeners = new();

    public event Action? onQuestManagerReady;
    public event Action<Quest>? onQuestEnabled;
    public event Action<Quest>? onQuestDisabled;
    public event Action<Quest>? onQuestProgressUpdate;

    /// <summary>Raised when a quest is about to complete; its state is still the old one.</summary>
    public event Action<Quest>? onQuestBeforeCompleted;

    public event Action<Quest>? onQuestCompleted;
    public event Action<Quest>? onQuestFailed;
    public event Action<Quest>? onQuestRepeat;
    public event Action? onQuestUiOpen;
    public event Action<WinStreakSettings.StreakSettingsEntry>? onWinStreakCollect;
    public event Action? onWinStreakMicroCollect;

    public bool AddListener(IQuestEventBusListener listener) => listeners.Add(listener);
    public bool RemoveListener(IQuestEventBusListener listener) => listeners.Remove(listener);
    public IQuestEventBusListener[] GetListeners() => listeners.Snapshot;

    public void EnableQuest(Quest quest)
    {
        // An exception from a subscriber leaves this method at once, so later subscribers and the
        // listeners below are not told. The other methods that notify both groups behave alike.
        onQuestEnabled?.Invoke(quest);
        foreach (var listener in GetListeners()) listener.HandleQuestEnable(quest);
    }

    public void DisableQuest(Quest quest)
    {
        onQuestDisabled?.Invoke(quest);
        foreach (var listener in GetListeners()) listener.HandleQuestDisable(quest);
    }

    public void UpdateQuestProgress(Quest quest)
    {
        onQuestProgressUpdate?.Invoke(quest);
        foreach (var listener in GetListeners()) listener.HandleQuestProgressUpdate(quest);
    }

    /// <summary>
    /// Has no counterpart in IQuestEventBusListener, so listeners first hear of a completion
    /// through CompleteQuest. The caller has to make this call before it changes the quest's state,
    /// since nothing here enforces the order.
    /// </summary>
    public void BeforeCompleteQuest(Quest quest) => onQuestBeforeCompleted?.Invoke(quest);

    public void CompleteQuest(Quest quest)
    {
        onQuestCompleted?.Invoke(quest);
        foreach (var listener in GetListeners()) listener.HandleQuestComplete(quest);
    }

    public void FailQuest(Quest quest)
    {
        onQuestFailed?.Invoke(quest);
        foreach (var listener in GetListeners()) listener.HandleQuestFail(quest);
    }

    public void RepeatQuest(Quest quest)
    {
        onQuestRepeat?.Invoke(quest);
        foreach (var listener in GetListeners()) listener.HandleQuestRepeat(quest);
    }

    public void QuestManagerReady()
    {
        onQuestManagerReady?.Invoke();
        foreach (var listener in GetListeners()) listener.HandleQuestManagerReady();
    }

    public void OpenQuestUI() => onQuestUiOpen?.Invoke();
    /// <summary>
    /// Win streak calls reach event subscribers only; with no subscriber the call does nothing.
    /// </summary>
    public void FireWinStreakCollect(WinStreakSettings.StreakSettingsEntry streak) =>
        onWinStreakCollect?.Invoke(streak);
    public void FireWinStreakMicroCollect() => onWinStreakMicroCollect?.Invoke();
}
