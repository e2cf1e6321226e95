/*
 * Binds a card to one task model and follows it through the model's events. SetModel lets go of
 * the previous model, fills in the icon and the description once, subscribes, and then draws the
 * current state through UpdateReward, which ends in UpdateMask. Clicks on the card and on its play
 * button leave as events that carry the card, so the listener decides what they mean. A card can
 * be given another model later, and OnDestroy lets go of the last one.
 */
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The card of one task: what it asks for, how far the player is, and what it pays.</summary>
public sealed partial class TaskView : Control, IPointerClick
{
    LocalizationAssistant? _localizationAssistant;

    public event Action<TaskView>? OnViewClick, OnPlayButtonClick;

    public required ConditionIconView _conditionIcon { get; init; }
    public required TextProxy _description { get; init; }
    public required RewardDataView _reward { get; init; }

    /// <summary>The mark that replaces the reward once that is collected.</summary>
    public required Node _doneMark { get; init; }

    /// <summary>The cover over a task that can't be played.</summary>
    public required Node _unavailableMask { get; init; }

    /// <summary>All that is seen of the card: it rises when the card is chosen.</summary>
    public required Node ContentBody { get; init; }

    public required Button _playButton { get; init; }

    public TaskModel? TaskModel { get; private set; }
    public Node ContentBodyRoot => Node;

    public void SetModel(TaskModel? model)
    {
        // Must run while TaskModel is still the old model, or its events would go on changing this
        // card.
        Unsubscribe();
        TaskModel = model;
        if (model == null)
        {
            // The card stays as it was last drawn but no longer follows a task.
            GameLogger.Error("Task model is null!");
            return;
        }
        _localizationAssistant = Core.Get<LocalizationAssistant>();
        _conditionIcon.SetupIcon(model.Data?.Condition);
        UpdateDescription(model);

        model.OnTaskCompleted += UpdateMask;
        model.OnAvailableStateChanged += UpdateMask;
        model.OnTaskRewardClaimed += UpdateReward;
        // Subscribing draws nothing by itself, so the present state is drawn here. This one call
        // covers the mask as well.
        UpdateReward();
        // A card that is used again may still show the button from its last task.
        SetPlayButtonVisibility(false);
    }

    public void SetPlayButtonVisibility(bool isVisible) => _playButton.Node.Active = isVisible;

    public void OnPointerClick(PointerEvent pointer) => OnViewClick.SafeInvoke(this);

    protected override void OnStart() => _playButton.Clicked += Play;

    protected override void OnDestroy()
    {
        _playButton.Clicked -= Play;
        Unsubscribe();
    }

    void Play() => OnPlayButtonClick.SafeInvoke(this);

    void UpdateDescription(TaskModel model)
    {
        // The text is replaced only if the key is among the loaded phrases; otherwise the old text
        // stays. The task's target goes into the phrase as its number, or 0 if the task has no
        // condition.
        if (model.Data?.DescLocale?.localizationKey is { } key
            && _localizationAssistant?.phrases.ContainsKey(key) == true)
            _description.text = _localizationAssistant.Format(key, model.Data.Condition?.targetProgress ?? 0);
    }

    void UpdateReward()
    {
        if (TaskModel is not { } task) return;
        if (task.IsRewardCollected) _reward.Hide();
        else _reward.Show();
        _doneMark.Active = task.IsRewardCollected;
        if (task.Data is { } data) _reward.SetData(data);
        // Collecting the reward also changes the cover and whether the card can be touched.
        UpdateMask();
    }

    void UpdateMask()
    {
        // Covered if the task isn't available or its reward is already collected, so an available
        // task gets the cover once it is paid out. Without a model neither pattern matches and
        // there is no cover.
        _unavailableMask.Active = TaskModel is { IsAvailable: false } or { IsRewardCollected: true };
        // Decided by the model apart from the cover; without a model the card can't be touched.
        Interactable = TaskModel is { CanBeSelected: true };
    }

    /// <summary>
    /// Can be called at any time: without a model it does nothing, and removing a handler that
    /// isn't there has no effect.
    /// </summary>
    void Unsubscribe()
    {
        TaskModel?.OnTaskCompleted -= UpdateMask;
        TaskModel?.OnAvailableStateChanged -= UpdateMask;
        TaskModel?.OnTaskRewardClaimed -= UpdateReward;
    }
}
