using System.Collections;
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws;

// The monthly collection's entry at the foot of the quest tab.
public sealed partial class QuestController
{
    const string _monthlyCollectionUri = MonthlyCollectionQuestView.Path;

    MonthlyCollectionLogic? _monthlyCollectionLogic;
    MonthlyCollectionQuestView? _mcQuestViewInstance;

    void OnMonthlyCollectionControllerShow() => onMonthlyCollectionShow.SafeInvoke();

    void TryCreateMcQuest()
    {
        if (_monthlyCollectionLogic is not { CanShowRibbon: true, OpenUntil: { } end }
            || GetMcInitedView() is not { } entry) return;
        _ui?.SetupMonthlyCollectionCell(entry);
        entry.SetupTimer(end, BaseTimer.TimerTimeType.ServerTime);
    }

    /// <summary>The collection's row. It is destroyed with the tab, and made anew when needed.</summary>
    MonthlyCollectionQuestView? GetMcInitedView() => _mcQuestViewInstance = _mcQuestViewInstance.Alive()
        ?? Helpers.CreateInstance<MonthlyCollectionQuestView>(_monthlyCollectionUri);

    void OnMonthlyCollectionClick()
    {
        onMonthlyCollectionClick.SafeInvoke();
        StartRoutine(ShowMcDelayed());
    }

    IEnumerator ShowMcDelayed()
    {
        yield return Wait.EndOfFrame;
        if (_monthlyCollectionLogic is { } collection) yield return collection.ShowControllerWindow().AsIEnumerator();
    }

    void OnMonthlyCollectionInfoClick() => _monthlyCollectionLogic?.ShowInfoWindow().Forget();

    /// <summary>The tab makes a new one when it is opened again, as long as there is something to buy.</summary>
    void OnMonthlyCollectionTimerEnd() => DestroyMonthlyCollectionViewInstance();

    void DestroyMonthlyCollectionViewInstance()
    {
        _mcQuestViewInstance.Alive()?.Node.Destroy();
        _mcQuestViewInstance = null;
    }
}
