/*
 * Shows the picture of a task's target with a progress bar and counter that follow the condition.
 * The condition and the quest controller can arrive in either order: SetupIcon stores the
 * condition, Init waits for the controller, and whichever comes last runs Setup. Setup draws the
 * icon and subscribes to the condition, which then drives UpdateProgress until another condition
 * is set or the view is destroyed.
 */
using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>What a task asks for: its picture, and how far the player is with it.</summary>
public sealed class ConditionIconView : Component
{
    ICondition? _condition;
    IQuestOverlay? _questController;
    QuestTargetType _questTargetType;
    QuestTargetView? _currentIcon;

    public required ProgressBar _progressbar { get; init; }
    public required CounterView _counterView { get; init; }

    /// <summary>The picture stands here.</summary>
    public required Node IconPlace { get; init; }

    public void SetupIcon(ICondition? condition)
    {
        // Must come before the assignment, while _condition still points to the former condition;
        // afterwards that one could no longer be released.
        Unsubscribe();
        (_condition, _questTargetType) = (condition, QuestManager.GetQuestTargetType(condition));
        if (_questController != null) Setup();
    }

    protected override void OnStart() => StartRoutine(Init());

    protected override void OnDestroy() => Unsubscribe();

    IEnumerator Init()
    {
        yield return Helpers.WaitForSubsystemCor<IQuestOverlay>();
        _questController = Core.Get<IQuestOverlay>();
        // None means that there is no target to draw yet; a later SetupIcon finds the controller
        // set and draws at once.
        if (_questTargetType != QuestTargetType.None) Setup();
    }

    void Setup()
    {
        Unsubscribe();
        if (_questController?.GetQuestViewData(_questTargetType) is not { } viewData)
        {
            GameLogger.Error("Quest view data is null!");
            return;
        }
        ShowIcon(viewData);
        // Without a condition the icon still shows, but the bar and counter are left as they are.
        if (_condition == null) return;
        _progressbar.Node.Active = _counterView.Node.Active = viewData.hasProgressBar;
        if (!viewData.hasProgressBar) return;

        _condition.onUpdate += UpdateProgress;
        _progressbar.SetTargetValue(_condition.targetProgress);
        _counterView.SetTargetValue(_condition.targetProgress);
        UpdateProgress(_condition);
    }

    void ShowIcon(QuestViewData viewData)
    {
        // The visible part of the icon is not below the icon's own object, so both are destroyed.
        _currentIcon?.mainViewContainer.Alive()?.Destroy();
        _currentIcon.Alive()?.Node.Destroy();
        _currentIcon = QuestTargetPicture.Create(viewData, Node, IconPlace, _condition, _questTargetType);
        _currentIcon?.LoadView();
    }

    void UpdateProgress(ICondition condition)
    {
        // Progress may run past the goal: 12 of 10 is shown as 10.
        int current = Math.Min(condition.currentProgress, condition.targetProgress);
        _progressbar.SetCurrentValue(current);
        _counterView.SetCurrentValue(current);
    }

    void Unsubscribe() => _condition?.onUpdate -= UpdateProgress;
}
