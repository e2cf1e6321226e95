using System.Text.Json.Serialization;

namespace Purlpaws.MonthlyCollection.State;

/// <summary>
/// How far the player is with the monthly collections: the one that runs, the one before it, and earlier ones. A
/// machine with a wrong date leads into another month for a while, so each is kept and can be taken up again.
/// </summary>
public sealed class MonthlyCollectionState
{
    const int MostEarlierStates = 5;

    [JsonInclude] bool _isParticipatedOnce;
    [JsonInclude] bool _isTutorialShown;
    [JsonInclude] TasksPackState? _previousState;
    [JsonInclude] TasksPackState? _currentState;

    /// <summary>Collections before the previous one, the latest first.</summary>
    [JsonInclude] List<TasksPackState> _earlierStates = [];

    public MonthlyCollectionState() { }

    public MonthlyCollectionState(TasksPackState previousState, TasksPackState currentState) =>
        (_previousState, _currentState) = (previousState, currentState);

    /// <summary>The player has once seen that there is a new collection.</summary>
    [JsonIgnore] public bool IsParticipatedOnce => _isParticipatedOnce;

    [JsonIgnore] public bool IsTutorialShown => _isTutorialShown;
    [JsonIgnore] public TasksPackState PreviousState => _previousState ??= new TasksPackState();
    [JsonIgnore] public TasksPackState CurrentState => _currentState ??= new TasksPackState();

    /// <summary>The states of the collections that the player has left, as far as they are kept.</summary>
    [JsonIgnore]
    public IEnumerable<TasksPackState> LeftStates =>
        _earlierStates.Prepend(PreviousState).Where(static state => !string.IsNullOrEmpty(state.Id));

    public void SetPreviousState(TasksPackState state) => _previousState = state;
    public void SetCurrentState(TasksPackState state) => _currentState = state;
    public void ClearCurrentState() => _currentState = null;

    /// <summary>The current state becomes the previous one, and leaves an empty one behind.</summary>
    public void LeaveCurrentState()
    {
        if (PreviousState.Id is { Length: > 0 })
            _earlierStates = [PreviousState, .. _earlierStates.Take(MostEarlierStates - 1)];
        SetPreviousState(CurrentState);
        ClearCurrentState();
    }

    /// <summary>Makes the state of a collection that was left the current one again.</summary>
    /// <returns>Null for a collection that is new to the player.</returns>
    public TasksPackState? ResumeState(string? id)
    {
        if (LeftStates.FirstOrDefault(state => state.Id == id) is not { } state) return null;
        if (!_earlierStates.Remove(state))
        {
            _previousState = _earlierStates.FirstOrDefault();
            if (_previousState != null) _earlierStates.RemoveAt(0);
        }
        return _currentState = state;
    }

    public void SetParticipationOnceState(bool value) => _isParticipatedOnce = value;
    public void SetTutorialShowState(bool value) => _isTutorialShown = value;

    public MonthlyCollectionState Clone() => Snapshot.Of(this);

    public void Clear()
    {
        _isParticipatedOnce = _isTutorialShown = false;
        _previousState = _currentState = null;
        _earlierStates = [];
    }
}

/// <summary>The player's state in one collection.</summary>
public sealed class TasksPackState
{
    public TasksPackState() { }

    public TasksPackState(
        string? id, TasksCollectionState? monthlyState, List<TasksCollectionState>? weeklyStates,
        List<CollectionShopState>? shopStates, bool isNewCollectionSeen, bool isCompensationClaimed)
    {
        (Id, MonthlyState, WeeklyStates, ShopStates) = (id, monthlyState, weeklyStates, shopStates);
        (IsNewCollectionSeen, IsCompensationClaimed) = (isNewCollectionSeen, isCompensationClaimed);
    }

    /// <summary>The id of the collection; empty while the player is in none.</summary>
    [JsonPropertyName("_id")] public string? Id { get; set; }

    [JsonPropertyName("_monthlyState")] public TasksCollectionState? MonthlyState { get; set; }

    /// <summary>The states of all weeks that the player has entered.</summary>
    [JsonPropertyName("_weeklyStates")] public List<TasksCollectionState>? WeeklyStates { get; set; }

    [JsonPropertyName("_shopStates")] public List<CollectionShopState>? ShopStates { get; set; }
    [JsonPropertyName("_isNewCollectionSeen")] public bool IsNewCollectionSeen { get; set; }

    /// <summary>The coupons that were left at the collection's end have been paid out as coins.</summary>
    [JsonPropertyName("_isCompensationClaimed")] public bool IsCompensationClaimed { get; set; }

    /// <summary>The coupons that the player had on leaving. Null while they are among the player's things.</summary>
    [JsonPropertyName("_coupons")] public int? Coupons { get; set; }

    public void SetMonthlyState(TasksCollectionState? state, string? id) => (MonthlyState, Id) = (state, id);

    /// <summary>Stores the state of a week, in place of an earlier one of the same week.</summary>
    public void SetWeeklyState(TasksCollectionState? state)
    {
        if (state == null)
        {
            GameLogger.Error("State is null!");
            return;
        }
        WeeklyStates ??= [];
        int index = WeeklyStates.FindIndex(week => week.Id == state.Id);
        if (index < 0) WeeklyStates.Add(state);
        else WeeklyStates[index] = state;
    }

    public void SetShopStates(CollectionShopState[]? states)
    {
        if (states is { Length: > 0 }) ShopStates = [.. states];
        else GameLogger.Error("Shop State is null!");
    }

    public void SetNewCollectionSeen(bool value) => IsNewCollectionSeen = value;
    public void SetCompensationClaimed(bool value) => IsCompensationClaimed = value;

    public void IncrementPurchase(string packageGuid, int count, bool isAlternative)
    {
        if (ShopStates?.Find(offer => offer.PackageGuid == packageGuid) is not { } bought) return;
        bought.IncrementPurchase(count);
        bought.SetRewardAsAlternative(isAlternative);
    }
}

/// <summary>The player's state in the tasks of a month or of a week.</summary>
public sealed class TasksCollectionState
{
    public TasksCollectionState() { }

    public TasksCollectionState(string? id, TaskState[]? taskStates) => (Id, TaskStates) = (id, taskStates);

    [JsonPropertyName("_id")] public string? Id { get; set; }
    [JsonPropertyName("_taskStates")] public TaskState[]? TaskStates { get; set; }
}

public sealed class TaskState
{
    public TaskState() { }

    public TaskState(string? id, bool isCompleted, bool isRewardCollected, int conditionProgress)
    {
        (Id, IsCompleted) = (id, isCompleted);
        (IsRewardCollected, ConditionProgress) = (isRewardCollected, conditionProgress);
    }

    [JsonPropertyName("_id")] public string? Id { get; set; }
    [JsonPropertyName("_isCompleted")] public bool IsCompleted { get; set; }
    [JsonPropertyName("_isRewardCollected")] public bool IsRewardCollected { get; set; }
    [JsonPropertyName("_conditionProgress")] public int ConditionProgress { get; set; }

    public static TaskState Default(string? id) => new(id, false, false, 0);

    public void SetRewardCollected(bool value) => IsRewardCollected = value;
    public void SetCompleted(bool value) => IsCompleted = value;
    public void SetConditionProgress(int progress) => ConditionProgress = progress;
}

/// <summary>What the player has bought of one offer.</summary>
public sealed class CollectionShopState
{
    public CollectionShopState() { }

    public CollectionShopState(string? packageGuid, int purchased, bool isAlternative) =>
        (PackageGuid, Purchased, IsAlternative) = (packageGuid, purchased, isAlternative);

    [JsonPropertyName("_packageGuid")] public string? PackageGuid { get; set; }
    [JsonPropertyName("_purchased")] public int Purchased { get; set; }

    /// <summary>The shop shows the alternative package.</summary>
    [JsonPropertyName("_isAlternative")] public bool IsAlternative { get; set; }

    public void SetRewardAsAlternative(bool value) => IsAlternative = value;
    public void IncrementPurchase(int count) => Purchased += count;
}
