/*
 * Binds one task's condition to its saved state: while the task is available, progress and
 * completion are copied from the condition into the state and a save is requested. Init loads the
 * saved progress and then listens; completion ends the listening. Claiming is a separate step that
 * sends a request over the signal bus and marks the reward collected only when the receiver
 * accepts. The static ClaimReward needs no running model, so MonthlyCollectionModel uses it for
 * older lists as well.
 */
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.Events;
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.MonthlyCollection.Models;

/// <summary>A task of a running list: writes down the progress that its condition counts.</summary>
public sealed class TaskModel : IDisposable
{
    readonly ICondition? condition;

    public event Action? OnTaskCompleted;

    /// <summary>Raised after every attempt to claim the reward, even if there was nothing to pay.</summary>
    public event Action? OnTaskRewardClaimed;

    public event Action? OnAvailableStateChanged;

    public TaskModel(TaskData? data, TaskState? state)
    {
        (Data, TaskState, condition) = (data, state, data?.Condition);
        if (data == null || state == null) GameLogger.Error("Some data is missing!");
        else if (data.Id != state.Id)
            GameLogger.Error("Data ID '{0}' not equals to state ID '{1}'!", data.Id, state.Id);
    }

    public TaskData? Data { get; }
    public TaskState? TaskState { get; }

    /// <summary>The task's list is running; only then does progress count.</summary>
    public bool IsAvailable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            OnAvailableStateChanged.SafeInvoke();
        }
    }

    public bool IsCompleted => TaskState is { IsCompleted: true };
    public bool IsRewardCollected => TaskState is { IsRewardCollected: true };
    public bool CanBeSelected => IsAvailable && !IsCompleted;

    public void Init()
    {
        if (condition == null)
        {
            GameLogger.Error("Condition is null!");
            return;
        }
        // Loaded before Start, so that counting goes on from the saved number, or from 0 without a
        // state.
        condition.LoadProgress(TaskState?.ConditionProgress ?? 0);
        condition.Start();
        // Saved progress that already reaches the goal, such as 10 of 10, completes the task at
        // once, so no handlers are added.
        if (condition.isMet)
        {
            SetCompleted(true);
            return;
        }
        condition.onUpdate += OnUpdate;
        condition.onComplete += OnComplete;
    }

    /// <summary>Stops listening. The condition keeps its progress, as another model may take it over.</summary>
    public void Dispose()
    {
        condition?.onUpdate -= OnUpdate;
        condition?.onComplete -= OnComplete;
    }

    public void ClaimReward()
    {
        ClaimReward(Data, TaskState);
        OnTaskRewardClaimed.SafeInvoke();
    }

    /// <summary>Pays what is completed and not yet paid, also for lists that have closed.</summary>
    public static void ClaimReward(TaskData? data, TaskState? state)
    {
        if (state == null)
        {
            GameLogger.Error("Task state is null!");
            return;
        }
        if (!state.IsCompleted || state.IsRewardCollected) return;
        if (data == null)
        {
            GameLogger.Error("Task data with id '{0}' not found!", state.Id);
            return;
        }

        var reward = new RewardData(data.TaskReward, state.Id ?? "",
            data.Condition?.currentProgress ?? 0, data.Condition?.targetProgress ?? 0);
        MonthlyCollectionSignalBus.FireClaimRewardRequest(new ClaimRewardRequestMeta(Accept, Answered, reward));

        // Runs when the receiver of the request takes it. Until then the task still counts as
        // unclaimed, and another claim would send a request again.
        void Accept()
        {
            Answered();
            state.SetRewardCollected(true);
            MonthlyCollectionSignalBus.FireSaveRequest();
        }

        void Answered() => GameLogger.Info("Reward accepted (task id: {0})", state.Id);
    }

    void OnUpdate(ICondition updated)
    {
        if (!IsAvailable) return;
        TaskState?.SetConditionProgress(updated.currentProgress);
        MonthlyCollectionSignalBus.FireSaveRequest();
    }

    void OnComplete(ICondition completed)
    {
        if (!IsAvailable) return;
        // The handlers go first, so later updates of a finished condition no longer touch the
        // state.
        Dispose();
        SetCompleted(true);
    }

    void SetCompleted(bool value)
    {
        // Worked out before the state is written, as IsCompleted reads that same state. A task
        // completed in an earlier session is saved again but raises no event.
        bool isNew = value && !IsCompleted;
        TaskState?.SetCompleted(value);
        if (isNew) OnTaskCompleted.SafeInvoke();
        MonthlyCollectionSignalBus.FireSaveRequest();
    }
}
