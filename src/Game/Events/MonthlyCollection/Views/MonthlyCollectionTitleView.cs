/*
 * Two labels that fill themselves once the collection and its texts are ready: its title and its
 * total of coupons. In both, OnStart begins WaitForCollection, which waits and then calls Init;
 * this fetches the model and writes the text for the first time. Later changes arrive through
 * OnMonthlyTasksChanged, except for the title of a completed collection, which does not follow it.
 * Dispose takes the handler off and also runs on destruction.
 */
using System.Collections;
using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The name of the running collection, or of the one that has just finished.</summary>
public sealed class MonthlyCollectionTitleView : Component
{
    LocalizationAssistant? _localizationAssistant;
    MonthlyCollectionModel? _model;
    MonthlyCollectionLogic? _logic;

    public bool _useCompletedCollection { get; init; }
    public required TextProxy _titleText { get; init; }

    public void Init()
    {
        _localizationAssistant = Core.Get<LocalizationAssistant>();
        _logic = CollectionReady.Logic;
        _model = _logic?.Model;
        // A finished collection's popup may still be open when the next one begins.
        if (!_useCompletedCollection) _model?.OnMonthlyTasksChanged += UpdateTitle;
        UpdateTitle();
    }

    public void UpdateTitle()
    {
        // Init sets this field, so an earlier call from outside does nothing.
        if (_localizationAssistant == null) return;
        // Without the month's tasks, or when they have not started or are closed, the text stays
        // as it is. The title of a completed collection skips this check.
        if (!_useCompletedCollection && _model?.MonthlyTasks is null
            or { CurrentState: TasksCollectionModel.State.NotStarted or TasksCollectionModel.State.Closed }) return;
        // A null or empty key and a key without a phrase end alike: an error is logged and the old
        // text remains.
        if (GetLocaleKey() is { Length: > 0 } key && _localizationAssistant.phrases.ContainsKey(key))
            _titleText.text = _localizationAssistant[key];
        else GameLogger.Error("Monthly collection title locale key is missing!");
    }

    public string? GetLocaleKey() =>
        _useCompletedCollection ? GetCompletedCollectionNameKey() : _model?.Title?.localizationKey;

    public string? GetCompletedCollectionNameKey() => _logic?.GetCompletedCollectionNameKey();

    /// <summary>
    /// Has no effect before Init or for a completed collection, as no handler was added then.
    /// </summary>
    public void Dispose() => _model?.OnMonthlyTasksChanged -= UpdateTitle;

    protected override void OnStart() => StartRoutine(WaitForCollection());

    protected override void OnDestroy() => Dispose();

    IEnumerator WaitForCollection()
    {
        // Keeps the label blank during the wait, whatever text it was built with.
        _titleText.text = "";
        yield return CollectionReady.WaitWithTexts();
        Init();
    }
}

/// <summary>All the coupons that the tasks of the running collection can give.</summary>
public sealed class MonthlyCollectionTotalPointsView : Component
{
    MonthlyCollectionModel? _model;

    public required TextProxy _pointsText { get; init; }

    public void Init()
    {
        _model = CollectionReady.Logic?.Model;
        _model?.OnMonthlyTasksChanged += UpdateTotalPoints;
        UpdateTotalPoints();
    }

    /// <summary>
    /// Shows 0 as long as there is no model.
    /// </summary>
    public void UpdateTotalPoints() =>
        _pointsText.Say("collection/total", Kit.Digits(_model?.GetTotalAvailablePoints() ?? 0));

    public void Dispose() => _model?.OnMonthlyTasksChanged -= UpdateTotalPoints;

    protected override void OnStart() => StartRoutine(WaitForCollection());

    protected override void OnDestroy() => Dispose();

    IEnumerator WaitForCollection()
    {
        yield return CollectionReady.WaitWithTexts();
        Init();
    }
}
