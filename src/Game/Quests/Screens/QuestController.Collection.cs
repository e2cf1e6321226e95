namespace Purlpaws;

// The monthly collection's entry at the foot of the quest tab.
public sealed partial class QuestController
{
    /// <summary>For the collection to call when its window shows.</summary>
    public void OnMonthlyCollectionControllerShow() => onMonthlyCollectionShow.SafeInvoke();

    void TryCreateMcQuest()
    {
        // TODO(events): if _monthlyCollectionLogic CanShowRibbon and its model has a task pack, make a
        // MonthlyCollectionQuestView from _monthlyCollectionUri (GetMcInitedView, kept in _mcQuestViewInstance, which
        // goes with the tab), give it to _ui.SetupMonthlyCollectionCell, and SetupTimer with the pack's EndTime
    }

    void OnMonthlyCollectionClick()
    {
        onMonthlyCollectionClick.SafeInvoke();
        // TODO(events): ShowMcDelayed, a routine: after Wait.EndOfFrame, _monthlyCollectionLogic.ShowControllerWindow
    }

    void OnMonthlyCollectionInfoClick()
    {
        // TODO(events): _monthlyCollectionLogic.ShowInfoWindow
    }

    void OnMonthlyCollectionTimerEnd()
    {
        // TODO(events): DestroyMonthlyCollectionViewInstance: destroy _mcQuestViewInstance and forget it
    }
}
