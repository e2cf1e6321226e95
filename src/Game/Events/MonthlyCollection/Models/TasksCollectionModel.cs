/*
 * Holds a list's tasks and derives its state from the time it was last given. The owner calls
 * SetCurrentTime and then Init once, later SetCurrentTime and UpdateState at each tick; a change
 * of state switches the tasks on or off and is then announced.
 */
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.MonthlyCollection.Models;

/// <summary>The tasks of a month or of a week, and where they stand in time.</summary>
public sealed class TasksCollectionModel : IDisposable
{
    public enum State
    {
        NotStarted = 0,
        Available = 1,

        /// <summary>No task can be done any more, but coupons can still be spent.</summary>
        TimedOut = 2,

        Closed = 3,
    }

    readonly TasksCollectionData? data;
    /// <summary>
    /// Stays null if data or state is missing, the ids differ or the list is empty; the other
    /// methods then treat it as having no tasks.
    /// </summary>
    readonly TaskModel[]? tasks;
    DateTime currentTime;

    public event Action<State>? OnStateChanged;

    public TasksCollectionModel(TasksCollectionData? data, TasksCollectionState? state)
    {
        this.data = data;
        if (data == null || state == null) GameLogger.Error("Required data is null!");
        else if (data.Id != state.Id)
            GameLogger.Error("Data ID '{0}' not equal to state ID '{1}'!", data.Id, state.Id);
        else if (data.Tasks.Length == 0) GameLogger.Error("Data is null!");
        else tasks = [.. data.Tasks.Select(task => new TaskModel(task, FindOrAddState(state, task)))];
    }

    public State CurrentState { get; private set; }
    public DateTime EndTime => data?.EndTime.DateTime ?? default;
    public DateTime CloseTime => data?.CloseTime.DateTime ?? default;
    public int TasksCount => tasks?.Length ?? 0;

    public void Init()
    {
        // Sets IsAvailable before the conditions start, as a task drops progress that arrives
        // while it is unavailable.
        UpdateState();
        foreach (var task in tasks ?? []) task.Init();
    }

    public void Dispose()
    {
        foreach (var task in tasks ?? []) task.Dispose();
    }

    /// <summary>Call it before <see cref="UpdateState"/>.</summary>
    public void SetCurrentTime(DateTime time) => currentTime = time;

    public void UpdateState()
    {
        var state = StateAt(currentTime);
        // CurrentState begins as NotStarted, so a list whose start lies ahead raises nothing.
        if (state == CurrentState) return;
        CurrentState = state;
        if (TasksCount == 0) GameLogger.Error("Tasks is null or empty!");
        foreach (var task in tasks ?? []) task.IsAvailable = state == State.Available;
        OnStateChanged.SafeInvoke(state);
    }

    public TaskModel? GetTaskAt(int index) => tasks?.ElementAtOrDefault(index);

    /// <summary>Completed, and not yet paid.</summary>
    public TaskModel[]? GetUnclaimedTasks() => tasks == null ? null
        : Array.FindAll(tasks, static task => task is { IsCompleted: true, IsRewardCollected: false });

    /// <summary>
    /// Each bound belongs to the later state. With start on the 1st, end on the 28th and close on
    /// the 30th, midnight at the start of the 28th is already TimedOut.
    /// </summary>
    State StateAt(DateTime time) =>
        data == null || time < data.StartTime.DateTime ? State.NotStarted
        : time < EndTime ? State.Available
        : time < CloseTime ? State.TimedOut : State.Closed;

    /// <summary>A task that was added to the running list counts from now on.</summary>
    static TaskState FindOrAddState(TasksCollectionState list, TaskData task)
    {
        if (Array.Find(list.TaskStates ?? [], state => state.Id == task.Id) is { } known) return known;
        GameLogger.Error("Task state with id '{0}' not found!", task.Id);
        var added = TaskState.Default(task.Id);
        // Added to the saved list itself, so progress written to it is part of the player's state.
        list.TaskStates = [.. list.TaskStates ?? [], added];
        return added;
    }
}
