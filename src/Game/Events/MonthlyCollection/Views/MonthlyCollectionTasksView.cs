/*
 * Fills the two task lists and rebuilds both when the model reports a change in either. Follow
 * subscribes to the model's two events and rebuilds at once, and Unfollow takes the handlers off.
 * OnStart, OnEnable and SetModel lead to Follow, OnDisable to Unfollow. Each rebuild also renews
 * the selector's hold on the cards.
 */
using Purlpaws.MonthlyCollection.Animations;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The window with the tasks of the month and of the week.</summary>
public sealed partial class MonthlyCollectionTasksView : AnimatedUI
{
    MonthlyCollectionViewModel? _viewModel;
    /// <summary>
    /// _isEnabled tells that the model's events are subscribed, which keeps repeated calls of
    /// Follow from adding the handlers twice.
    /// </summary>
    bool _isStarted, _isEnabled;

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    public void SetModel(MonthlyCollectionViewModel? viewModel)
    {
        if (viewModel == null)
        {
            GameLogger.Error("MonthlyCollectionModel is null!");
            return;
        }
        // Must come before the assignment, since it takes the handlers off the model that
        // _viewModel still names.
        Unfollow();
        _viewModel = viewModel;
        _selector.SetViewModel(viewModel);
        // Before the start only the references are stored, and OnStart begins to follow.
        if (_isStarted) Follow();
    }

    protected override void OnStart()
    {
        _isStarted = true;
        base.OnStart();
        Unfollow();
        Follow();
    }

    protected override void OnEnable()
    {
        if (_isStarted) Follow();
    }

    protected override void OnDisable() => Unfollow();

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        UIAnimator.Animate(_animatedElements, null, activate: true);
        MonthlyCollectionHudSlider.PlayReverse(_hudSliders);
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        base.OnHide(cb, args);
        UIAnimator.Animate(_animatedElements, null, activate: false);
    }

    void Follow()
    {
        // Without a model the flag stays false, so that a later call can still subscribe.
        if (_isEnabled || _viewModel?.Model is not { } model) return;
        _isEnabled = true;
        model.OnWeeklyTasksChanged += Rebuild;
        model.OnMonthlyTasksChanged += Rebuild;
        Rebuild();
    }

    void Unfollow()
    {
        if (!_isEnabled) return;
        _isEnabled = false;
        _viewModel?.Model?.OnWeeklyTasksChanged -= Rebuild;
        _viewModel?.Model?.OnMonthlyTasksChanged -= Rebuild;
    }

    void Rebuild()
    {
        _monthlyTasks.SetModel(_viewModel?.Model?.MonthlyTasks);
        _weeklyTasks.SetModel(_viewModel?.Model?.WeeklyTasks);
        // The selector skips a container that it already knows, so without this the new cards
        // would not be subscribed by the calls below.
        _selector.Clear();
        _selector.AddObservableContainer(_monthlyTasks.ViewsContainer);
        _selector.AddObservableContainer(_weeklyTasks.ViewsContainer);
    }
}
