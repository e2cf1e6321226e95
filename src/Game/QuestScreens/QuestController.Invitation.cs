/*
 * Answers the invitation's buttons by closing it, starting a quest, or leaving for the party or
 * the knitting screen. However the popup goes, OnInvitationPopupAfterHide runs once and clears the
 * shared popup state.
 */
namespace Purlpaws;

// The buttons of the invitation to a party.
public sealed partial class QuestController
{
    /// <summary>
    /// Unsubscribes first, so that a second press while the popup hides does nothing.
    /// </summary>
    void OnInvitationPopupCloseClick()
    {
        _invitationPopup?.onCloseClick -= OnInvitationPopupCloseClick;
        _invitationPopup?.HideAndDestroy();
    }

    void OnInvitationPopupAfterHide(Action? cb)
    {
        // Comes first because it clears the popup fields before cb runs, and cb may ask for the
        // next popup.
        OnPopupGone(cb);
        SubscribeUi();
        onQuestPopupClose.SafeInvoke();
    }

    void OnInvitationPopupCollectPatternClick(string patternGuid) => StartQuestOnClick(patternGuid);

    void OnInvitationGoClick(Quest quest, string mapQuestGuid)
    {
        DestroyInvitationPopup();
        LeaveFor(SceneName.MapEvent, new EventSceneContext { QuestGuid = quest.guid, MapQuestGuid = mapQuestGuid });
    }

    void OnInvitationKnittingItemClick(Item item, string mapQuestGuid)
    {
        // The invitation stays open under the question; GoToNeedles destroys both when the player
        // goes on.
        if (TimeKnittingManager.IsKnittingNow())
            AskAboutNeedles(item, questDB?.GetQuest(mapQuestGuid), mapQuestGuid);
        else
            _invitationPopup?.HideAndDestroy(() => LeaveFor(SceneName.Knitting, KnittingOf(item, mapQuestGuid)));
    }

    /// <summary>Leaves for a screen that has no bar of tabs.</summary>
    void LeaveFor(string sceneName, SceneContext context)
    {
        onQuestUICloseClick.SafeInvoke();
        sceneManager?.LoadScene(sceneName, context);
        Bar?.DestroyUi();
    }
}
