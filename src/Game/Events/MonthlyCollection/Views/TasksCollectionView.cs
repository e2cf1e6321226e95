/*
 * Shows one list of tasks as cards under a countdown. TasksCollectionView takes the model, sets
 * the timer to its end and passes it to the container, which fills one card for each task. The
 * finished mark replaces the countdown when the timer runs out or when the model's state becomes
 * TimedOut or Closed.
 */
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The cards of one list of tasks.</summary>
public sealed class TaskViewItemsContainer : BaseItemsContainer<TaskView>
{
    public void SetModel(TasksCollectionModel? model)
    {
        Init();
        // Cards are reused, so all are hidden first: after a list of 7, a list of 5 would
        // otherwise leave two old cards standing. A null model counts as no tasks and leaves all
        // of them hidden.
        HideAll();
        for (int i = 0; i < (model?.TasksCount ?? 0); i++)
        {
            var card = GetItem(i);
            SetItemVisibleState(card, true);
            card?.SetModel(model!.GetTaskAt(i));
        }
    }
}

/// <summary>The tasks of the month or of the week, and how long they last.</summary>
public sealed class TasksCollectionView : Component
{
    TasksCollectionModel? _model;

    public required BaseTimer _timer { get; init; }
    public required TaskViewItemsContainer ViewsContainer { get; init; }

    /// <summary>Takes the countdown's place when the list is over.</summary>
    public required Node _finishedMark { get; init; }

    public void SetModel(TasksCollectionModel? model)
    {
        // Needs the old model, so it comes before the assignment. It also keeps the timer's
        // handler from being added twice.
        Unsubscribe();
        _model = model;
        UpdateFinishedMark();
        // Subscribed before Setup, so that an end that is already past can't be missed if the
        // timer reports it straight away.
        _timer.OnTimeExpired += ShowFinishedMark;
        if (model != null) _timer.Setup(model.EndTime, type: BaseTimer.TimerTimeType.ServerTime);

        ViewsContainer.SetModel(model);
        if (model == null) GameLogger.Error("TasksCollectionModel is null!");
        else model.OnStateChanged += OnStateChanged;
    }

    protected override void OnDestroy() => Unsubscribe();

    void OnStateChanged(TasksCollectionModel.State state) => UpdateFinishedMark();

    /// <summary>
    /// A missing model counts as over, so the mark is shown and not a countdown without an end.
    /// </summary>
    void UpdateFinishedMark() => ShowOver(_model is null
        or { CurrentState: TasksCollectionModel.State.TimedOut or TasksCollectionModel.State.Closed });

    void ShowFinishedMark() => ShowOver(true);

    void ShowOver(bool isOver) => (_finishedMark.Active, _timer.Node.Active) = (isOver, !isOver);

    void Unsubscribe()
    {
        _model?.OnStateChanged -= OnStateChanged;
        _timer.OnTimeExpired -= ShowFinishedMark;
    }
}
