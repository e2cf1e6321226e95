/*
 * Holds the part of the save that belongs to the monthly collections, as plain objects for
 * System.Text.Json. MonthlyCollectionState has the flags that outlast a collection and two slots
 * for packs; a pack holds the states of its monthly tasks, weekly tasks and shop offers. The
 * underscored names are the keys in the save, so a renamed key no longer finds its old value.
 */
using System.Text.Json.Serialization;

namespace Purlpaws.MonthlyCollection.State;

/// <summary>How far the player is with the monthly collections: the one that runs and the one before it.</summary>
public sealed partial class MonthlyCollectionState
{
    [JsonInclude] bool _isParticipatedOnce;
    [JsonInclude] bool _isTutorialShown;
    [JsonInclude] TasksPackState? _previousState;
    [JsonInclude] TasksPackState? _currentState;

    /// <summary>
    /// Ignored, because the field behind it is already written; the same goes for the properties
    /// below.
    /// </summary>
    [JsonIgnore] public bool IsParticipatedOnce => _isParticipatedOnce;
    [JsonIgnore] public bool IsTutorialShown => _isTutorialShown;
    /// <summary>
    /// The first read creates an empty pack and keeps it, so this is never null. Whether there was
    /// a collection shows in the Id, which is null in such a pack.
    /// </summary>
    [JsonIgnore] public TasksPackState PreviousState => _previousState ??= new TasksPackState();
    [JsonIgnore] public TasksPackState CurrentState => _currentState ??= new TasksPackState();

    /// <summary>
    /// Keeps the very object it is given. After the current pack is moved here, both slots share it
    /// until the current one is set anew or cleared.
    /// </summary>
    public void SetPreviousState(TasksPackState state) => _previousState = state;
    public void SetCurrentState(TasksPackState state) => _currentState = state;
    public void ClearCurrentState() => _currentState = null;
    public void SetParticipationOnceState(bool value) => _isParticipatedOnce = value;
    public void SetTutorialShowState(bool value) => _isTutorialShown = value;

    public void Clear()
    {
        _isParticipatedOnce = _isTutorialShown = false;
        _previousState = _currentState = null;
    }
}

/// <summary>The player's state in one collection.</summary>
public sealed partial class TasksPackState
{
    [JsonPropertyName("_id")] public string? Id { get; set; }
    [JsonPropertyName("_monthlyState")] public TasksCollectionState? MonthlyState { get; set; }
    [JsonPropertyName("_weeklyStates")] public List<TasksCollectionState>? WeeklyStates { get; set; }
    [JsonPropertyName("_shopStates")] public List<CollectionShopState>? ShopStates { get; set; }
    [JsonPropertyName("_isNewCollectionSeen")] public bool IsNewCollectionSeen { get; set; }
    /// <summary>
    /// Also set when the coupons were worth less than one coin and nothing was paid. It goes back
    /// to false when the collection resumes.
    /// </summary>
    [JsonPropertyName("_isCompensationClaimed")] public bool IsCompensationClaimed { get; set; }
}

public sealed partial class TasksCollectionState
{
    [JsonPropertyName("_id")] public string? Id { get; set; }
    [JsonPropertyName("_taskStates")] public TaskState[]? TaskStates { get; set; }
}

public sealed partial class TaskState
{
    [JsonPropertyName("_id")] public string? Id { get; set; }
    [JsonPropertyName("_isCompleted")] public bool IsCompleted { get; set; }
    [JsonPropertyName("_isRewardCollected")] public bool IsRewardCollected { get; set; }
    [JsonPropertyName("_conditionProgress")] public int ConditionProgress { get; set; }
}

public sealed partial class CollectionShopState
{
    [JsonPropertyName("_packageGuid")] public string? PackageGuid { get; set; }
    [JsonPropertyName("_purchased")] public int Purchased { get; set; }
    /// <summary>
    /// Decided when the player first meets the offer: true if it has an alternative reward and the
    /// player already owns something in the package.
    /// </summary>
    [JsonPropertyName("_isAlternative")] public bool IsAlternative { get; set; }
}
