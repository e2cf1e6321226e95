/*
 * Runs one collection at a time by building a month list and a week list from the current pack and
 * binding them to the player's saved state. Init starts the month, which in turn starts the week
 * and the shop; Update retries whichever build is flagged as pending and then moves both lists to
 * the current time. A list that reports Closed leads back into the same build methods through its
 * state handler. Lists, shop and rewards share one MonthlyCollectionState, so a build first
 * settles which saved state is current and only then reads from it.
 */
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.MonthlyCollection.State;
using Purlpaws.MonthlyCollection.Views;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.MonthlyCollection.Models;

/// <summary>
/// Knows which collection runs, and its tasks of the month and of the week. A list that has closed stays until the next
/// one takes its place, so that screens still see how it ended.
/// </summary>
public sealed partial class MonthlyCollectionModel : IDisposable, IRunningCollection
{
    const int DEFAULT_PACK_INDEX = 0;

    readonly IUnbiasedTimeProvider _timeProvider;
    TasksPackData? _currentPack;

    /// <summary>A list that could not be built is tried again at every tick.</summary>
    bool isMonthlyInitRequired, isWeeklyInitRequired;

    public event Action? OnNewMonthlyCollection, OnMonthlyTasksChanged, OnWeeklyTasksChanged;

    /// <summary>The player goes on in a collection that was left before, or leaves one.</summary>
    public event Action<TasksPackState>? OnCollectionResumed, OnCollectionLeft;

    public MonthlyCollectionModel(
        MonthlyCollectionConfig? config, MonthlyCollectionState state, IUnbiasedTimeProvider timeProvider)
    {
        (MonthlyCollectionConfig, State, _timeProvider) = (config, state, timeProvider);
        ShopModel = new MonthlyCollectionShopModel(state);
    }

    public MonthlyCollectionConfig? MonthlyCollectionConfig { get; }
    public MonthlyCollectionState State { get; }
    public MonthlyCollectionShopModel ShopModel { get; }

    /// <summary>
    /// Null until a month is first built. A released list stays here without its handler, and
    /// Refresh still moves it through its states.
    /// </summary>
    public TasksCollectionModel? MonthlyTasks { get; private set; }
    public TasksCollectionModel? WeeklyTasks { get; private set; }

    /// <summary>The index of the running collection in the document.</summary>
    public int CurrentPackIndex { get; private set; }

    public string? CollectionId => _currentPack?.Id;
    public LocalizedString? Title => _currentPack?.MainTitle;
    public string? MinClientVersion => _currentPack?.MinClientVersion;

    /// <summary>There are tasks to do now.</summary>
    public bool IsAvailable =>
        MonthlyTasks is { CurrentState: TasksCollectionModel.State.Available } && IsPassByFirstTimeEntry;

    /// <summary>When the tasks end, and after that the shop; null once both have.</summary>
    public DateTime? NextEnd => MonthlyTasks is not { } month ? null
        : Now < month.EndTime ? month.EndTime
        : Now < month.CloseTime ? month.CloseTime : null;

    public bool IsHidden => MonthlyTasks is null
        or { CurrentState: TasksCollectionModel.State.NotStarted or TasksCollectionModel.State.Closed };

    /// <summary>The player has taken part before, or has enough time for a first collection.</summary>
    public bool IsPassByFirstTimeEntry => State.IsParticipatedOnce
        || _currentPack?.Id is { Length: > 0 } id && State.CurrentState.Id == id
        || _currentPack?.MontlyTasks is { } month
        && month.CloseTime.DateTime - Now >= MonthlyCollectionConfig!.FirstEntryMinTimeLeft;

    public bool IsNewCollectionSeen => State.CurrentState.IsNewCollectionSeen;

    DateTime Now => _timeProvider.ServerTime;

    public void Init() => BuildMonth();

    /// <summary>Called once a second.</summary>
    public void Update()
    {
        // BuildMonth goes on to BuildWeek itself when it succeeds, so the week is retried alone
        // only if the month is not pending.
        if (isMonthlyInitRequired) BuildMonth();
        else if (isWeeklyInitRequired) BuildWeek();
        // The month goes first: if it closes here, its handler may rebuild both lists, and the
        // next line then picks up the new week.
        Refresh(MonthlyTasks);
        Refresh(WeeklyTasks);
    }

    public void Dispose()
    {
        Release(MonthlyTasks, OnMonthChanged);
        Release(WeeklyTasks, OnWeekChanged);
    }

    public void SetNewCollectionSeen(bool value) => State.CurrentState.SetNewCollectionSeen(value);

    public TaskModel[]? GetMonthlyUnclaimedTasks() => MonthlyTasks?.GetUnclaimedTasks();
    public TaskModel[]? GetWeeklyUnclaimedTasks() => WeeklyTasks?.GetUnclaimedTasks();

    /// <summary>All coupons of the running collection.</summary>
    public int GetTotalAvailablePoints()
    {
        if (_currentPack is { } pack)
        {
            // A pack without a month list adds zero for it. Two weeks of three tasks at 10 each
            // and a month of two tasks at 50 give 60 + 100 = 160.
            return pack.WeeklyTasks.Append(pack.MontlyTasks)
                .Sum(static list => list?.Tasks.Sum(static task => task.TaskReward) ?? 0);
        }
        GameLogger.Error("Current pack not inited yet!");
        return 0;
    }

    void BuildMonth()
    {
        // Kept because the flag is cleared next. It limits the log to the first failed try, and
        // later marks a collection that had to be waited for as new.
        bool wasWaiting = isMonthlyInitRequired;
        isMonthlyInitRequired = false;
        Release(MonthlyTasks, OnMonthChanged);
        _currentPack = GetCurrentPack();
        // IndexOf gives -1 for a pack that is not found, and Max turns that into 0, so index 0
        // alone does not prove that a pack is running.
        CurrentPackIndex = Math.Max(Array.IndexOf(Packs, _currentPack), DEFAULT_PACK_INDEX);
        if (_currentPack?.MontlyTasks is not { } month)
        {
            if (!wasWaiting) LogMissing("Monthly");
            isMonthlyInitRequired = true;
            EndCurrentState();
            return;
        }
        if (!IsPassByFirstTimeEntry)
        {
            // With three days as FirstEntryMinTimeLeft and two days until CloseTime, a newcomer is
            // turned away here. The flag makes later ticks ask again, so another pack can still be
            // entered.
            isMonthlyInitRequired = true;
            return;
        }

        // The saved state belongs to another month, or the wait is over: it is ended before the
        // state of this pack, if one was left earlier, is brought back.
        if (wasWaiting || State.CurrentState.MonthlyState?.Id != month.Id)
        {
            EndCurrentState();
            if (State.ResumeState(_currentPack.Id) is { } resumed) OnCollectionResumed.SafeInvoke(resumed);
        }
        var mine = State.CurrentState;
        if (mine.MonthlyState == null)
        {
            mine.SetMonthlyState(TasksCollectionState.GetState(month), _currentPack.Id);
            MonthlyCollectionSignalBus.FireSaveRequest();
        }
        MonthlyTasks = Start(month, mine.MonthlyState, OnMonthChanged);
        OnMonthlyTasksChanged.SafeInvoke();
        // WeeklyTasks and the shop are not updated yet when this is raised.
        if (!mine.IsNewCollectionSeen || wasWaiting) OnNewMonthlyCollection.SafeInvoke();
        BuildWeek();
        ShopModel.Init(_currentPack.Shop);
    }

    void BuildWeek()
    {
        bool wasWaiting = isWeeklyInitRequired;
        isWeeklyInitRequired = false;
        Release(WeeklyTasks, OnWeekChanged);
        if (!IsPassByFirstTimeEntry)
        {
            isMonthlyInitRequired = true;
            return;
        }
        // Of the weeks that IsActual accepts, the one that starts last wins: with starts on the
        // 1st and the 8th, that is the 8th.
        if (_currentPack?.WeeklyTasks.OrderBy(static week => week.StartTime.DateTime).LastOrDefault(IsActual)
            is not { } week)
        {
            if (!wasWaiting) LogMissing("Weekly");
            isWeeklyInitRequired = true;
            return;
        }

        var state = State.CurrentState.WeeklyStates?.Find(entered => entered.Id == week.Id);
        if (state == null)
        {
            state = TasksCollectionState.GetState(week);
            State.CurrentState.SetWeeklyState(state);
            MonthlyCollectionSignalBus.FireSaveRequest();
        }
        WeeklyTasks = Start(week, state, OnWeekChanged);
        // Both states are gone through at each week build, so completed tasks still unclaimed in
        // the running month are claimed here too. The current state is ready for it only now that
        // its week has been entered.
        PayForgottenRewards(State.PreviousState);
        PayForgottenRewards(State.CurrentState);
        OnWeeklyTasksChanged.SafeInvoke();
    }

    TasksCollectionModel Start(
        TasksCollectionData data, TasksCollectionState? state, Action<TasksCollectionModel.State> onChanged)
    {
        var list = new TasksCollectionModel(data, state);
        // Init works out the first state from this time, so it must be set before.
        list.SetCurrentTime(Now);
        list.Init();
        // Added after Init, so that the first state change does not call back into the build that
        // is still under way.
        list.OnStateChanged += onChanged;
        return list;
    }

    static void Release(TasksCollectionModel? list, Action<TasksCollectionModel.State> onChanged)
    {
        list?.OnStateChanged -= onChanged;
        list?.Dispose();
    }

    void Refresh(TasksCollectionModel? list)
    {
        list?.SetCurrentTime(Now);
        list?.UpdateState();
    }

    void OnMonthChanged(TasksCollectionModel.State state)
    {
        GameLogger.Info("[{0}] Monthly tasks changed state to '{1}'", nameof(MonthlyCollectionModel), state);
        if (state != TasksCollectionModel.State.Closed) return;
        // Ended before the rebuild, so listeners hear of the collection that was left before any
        // event of the next one.
        EndCurrentState();
        BuildMonth();
    }

    void OnWeekChanged(TasksCollectionModel.State state)
    {
        GameLogger.Info("[{0}] Weekly tasks changed state to '{1}'", nameof(MonthlyCollectionModel), state);
        if (state == TasksCollectionModel.State.Closed) BuildWeek();
    }

    /// <summary>A state without an id can't be found again, and never takes the place of the one before it.</summary>
    void EndCurrentState()
    {
        // Held here because the event needs the state that was left, after CurrentState has moved
        // on.
        var ended = State.CurrentState;
        if (string.IsNullOrEmpty(ended.Id))
        {
            State.ClearCurrentState();
            return;
        }
        State.LeaveCurrentState();
        OnCollectionLeft.SafeInvoke(ended);
    }

    void PayForgottenRewards(TasksPackState earned)
    {
        if (string.IsNullOrEmpty(earned.Id)) return;
        if (Array.Find(Packs, pack => pack.Id == earned.Id) is not { } pack)
        {
            // No fault: the player has been away for long.
            GameLogger.Warn("Pack data with id '{0}' not found!", earned.Id);
            return;
        }
        if (earned.MonthlyState is not { TaskStates.Length: > 0 } month)
        {
            GameLogger.Error("Monthly task states is null or empty!");
            return;
        }
        // Paid before the weeks are looked at, so missing weekly states don't hold back the month.
        Pay(pack.MontlyTasks, month);
        if (earned.WeeklyStates is not { Count: > 0 } weeks)
        {
            GameLogger.Error("Weekly states is null or empty!");
            return;
        }
        foreach (var state in weeks)
        {
            if (Array.Find(pack.WeeklyTasks, week => week.Id == state.Id) is { } week) Pay(week, state);
            else GameLogger.Error("Weekly task collection data with id '{0}' not found!", state.Id);
        }
        GameLogger.Info("[{0}] Force claim rewards.", nameof(MonthlyCollectionModel));

        static void Pay(TasksCollectionData? list, TasksCollectionState earned)
        {
            foreach (var state in earned.TaskStates ?? [])
                TaskModel.ClaimReward(Array.Find(list?.Tasks ?? [], task => task.Id == state.Id), state);
        }
    }

    static void LogMissing(string kind) => GameLogger.Info(
        "[{0}] {1} tasks collection data not found; Set re-init on update;", nameof(MonthlyCollectionModel), kind);
}
