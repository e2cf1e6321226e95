namespace Purlpaws;

// Two quests have no lesson of their own: they are done when the player has closed the next quest popup.
public sealed partial class TutorialController
{
    const string ClosePopupEvent = "ClosePopup";

    Quest? oldKnitQuest, oldWardrobeQuest;

    // Their GUIDs. No quest of today is such a one, so both are empty.
    public string guidPopupCase { get; set; } = "";
    public string guidPopupCaseWardrobe { get; set; } = "";

    static QuestController? questController => Core.Get<QuestController>();

    void SetupKnitQuest()
    {
        oldKnitQuest?.onEnable -= SendSpecialEventForKnitQuest;
        oldWardrobeQuest?.onEnable -= SendSpecialEventForKnitQuest;
        oldKnitQuest = WatchPopupQuest(guidPopupCase);
        oldWardrobeQuest = WatchPopupQuest(guidPopupCaseWardrobe);
    }

    /// <returns>The quest, if its start has to be waited for.</returns>
    Quest? WatchPopupQuest(string guid)
    {
        if (Core.GetOrDefault<QuestManager>()?.GetQuest(guid) is not { } quest) return null;
        if (quest.state == Quest.State.Active)
        {
            SendSpecialEventForKnitQuest(quest);
            return null;
        }
        quest.onEnable += SendSpecialEventForKnitQuest;
        return quest;
    }

    void SendSpecialEventForKnitQuest(Quest quest)
    {
        // Once, however often the quests are bound anew.
        questController?.onPopupCreated -= KnitPopupCreated;
        questController?.onPopupCreated += KnitPopupCreated;
    }

    void KnitPopupCreated()
    {
        if (questController is not { } screens) return;
        screens.onPopupCreated -= KnitPopupCreated;
        screens.onPatternHide += OnPatternHide;
        screens.HandleFinishQuestOnClick(true, FinishKnitQuestOnClick);
    }

    void OnPatternHide() => questController?.onPatternHide -= OnPatternHide;

    void FinishKnitQuestOnClick()
    {
        Core.Get<MapEventBus>()?.StartSpecialEvent(ClosePopupEvent);
        questController?.HandleFinishQuestOnClick(false, FinishKnitQuestOnClick);
    }
}
