/*
 * Opens the invitation when a party's board is tapped and turns each of its buttons into a way
 * out. OpenInvitation locks the map's input and hides the platform button and the curtain, so each
 * way must end either in AfterInvitation, which gives them back, or in LeaveFor, which goes to
 * another scene. The handlers close through CloseInvitation, which can run a follow-up once the
 * popup has gone. If another garment is on the needles, a second popup stands between the
 * invitation and the knitting scene.
 */
namespace Purlpaws;

// The invitation behind a party's board, and its three ways: to a pattern, to the needles, to the party.
public sealed partial class Map
{
    InvitationPopupUI? _invitationPopup;
    TimeKnittingPopup? _timeKnitPopup;

    public event Action<string>? onMapEventClick;
    public event Action<Quest>? onMapEventGoClick;

    public void OnEventButtonClick(EventButton board)
    {
        if (acceptInput) OpenInvitation(board.questGUID).Forget();
    }

    async Task OpenInvitation(string questGuid)
    {
        HidePlatformButton();
        _acceptInput = false;
        EngineLog.Info($"Event button with quest: {questGuid}");
        // Stays false if the popup can't be created, if Setup throws, or if the popup is destroyed
        // while Setup is awaited. The finally block then removes what is left and unlocks the map,
        // which would otherwise keep refusing input.
        bool isShown = false;
        try
        {
            var popup = await Helpers.CreateInstanceAsync<InvitationPopupUI>(Footprint.InvitationPopup);
            if (popup == null) return;
            _invitationPopup = popup;
            popup.Node.Active = false;
            HideCurtainMenu();
            onMapEventClick.SafeInvoke(questGuid);
            popup.onCloseClick += InvitationCloseOnClick;
            popup.onCollectPatternClick += OnInvitationPopupCollectPatternClick;
            popup.onKnittingItemClick += KnittingOnClick;
            popup.onGoButtonClick += EventGoOnClick;
            await popup.Setup(questGuid, DrawLayers.Popup, InvitationPopupUI.Order);
            isShown = popup.IsAlive();
            if (isShown) Popups.ActivatePopup(popup);
        }
        finally
        {
            if (!isShown)
            {
                _invitationPopup.Alive()?.Node.Destroy();
                AfterInvitation();
            }
        }
    }

    void InvitationCloseOnClick() => CloseInvitation(AfterInvitation);

    void OnInvitationPopupCollectPatternClick(string patternQuest) => CloseInvitation(() =>
    {
        AfterInvitation();
        questController?.StartQuestOnClick(patternQuest);
    });

    void EventGoOnClick(Quest quest, string mapQuestGuid)
    {
        // No follow-up is passed because the player is leaving: AfterInvitation would unlock the
        // map just before the scene changes.
        CloseInvitation();
        onMapEventGoClick.SafeInvoke(quest);
        LeaveFor(Purlpaws.SceneName.MapEvent,
            new EventSceneContext { QuestGuid = quest.guid, MapQuestGuid = mapQuestGuid });
    }

    /// <summary>
    /// With free needles, the garment is started once the invitation has hidden. With garment A on
    /// them, tapping A goes straight to it as unfinished, while tapping B stores B in
    /// nextKnitItemGuid and lets the second popup ask first.
    /// </summary>
    void KnittingOnClick(Item garment, string mapQuestGuid)
    {
        if (GarmentOnNeedles() is not { } running)
        {
            CloseInvitation(() => LeaveFor(Purlpaws.SceneName.Knitting, new KnittingSceneContext
            {
                PatternItem = garment,
                PreviousScene = SceneName,
                MapQuestGuid = mapQuestGuid,
            }));
            return;
        }

        var wish = new TimeKnittingPopup.CallbackData
        {
            referenceGuid = running.referenceGUID,
            mapQuestGuid = mapQuestGuid,
        };
        if (running.item?.guid == garment.guid)
        {
            ShowTimeKnitting(wish);
            return;
        }
        wish.nextKnitItemGuid = garment.guid;
        ShowTimeKnitPopup(wish);
    }

    /// <summary>The needles are busy with another garment.</summary>
    void ShowTimeKnitPopup(TimeKnittingPopup.CallbackData wish)
    {
        if (_timeKnitPopup.IsAlive()) return;
        _timeKnitPopup = TimeKnittingPopup.Create(DestroyKnitPopup, ShowTimeKnitting, FinishTimeKnitting);
        _timeKnitPopup.Setup(wish, "", 0, MapCoinView);
        _timeKnitPopup.Show();
    }

    void ShowTimeKnitting(TimeKnittingPopup.CallbackData wish) => GoKnitting(wish, isFinished: false);

    /// <summary>
    /// Finishes the garment on the needles for money. If the player can't pay, both popups stay open.
    /// </summary>
    void FinishTimeKnitting(TimeKnittingPopup.CallbackData wish) =>
        TimeKnittingManager.AccelerateTimeKnitting(wish.referenceGuid, () => GoKnitting(wish, isFinished: true));

    void GoKnitting(TimeKnittingPopup.CallbackData wish, bool isFinished)
    {
        // There is no such popup when the tapped garment is the one on the needles; the call then
        // does nothing.
        DestroyKnitPopup();
        CloseInvitation();
        LeaveFor(Purlpaws.SceneName.Knitting, wish.ToKnittingContext(SceneName, isFinished));
    }

    void DestroyKnitPopup()
    {
        _timeKnitPopup.Alive()?.HideAndDestroy();
        _timeKnitPopup = null;
    }

    /// <param name="then">Not called if the map is left meanwhile.</param>
    void CloseInvitation(Action? then = null)
    {
        _invitationPopup.Alive()?.HideAndDestroy(() =>
        {
            if (_mapFullyLoaded) then?.Invoke();
        });
        // Cleared at once, though the popup may still be hiding, so a second close finds nothing
        // and runs no follow-up. FlyToNewWorld also watches this field to learn that the
        // invitation is over.
        _invitationPopup = null;
    }

    /// <summary>
    /// Ends the lock taken in OpenInvitation: ShowCurtainMenu also sets _acceptInput back to true.
    /// </summary>
    void AfterInvitation()
    {
        ShowCurtainMenu();
        UnlockPlatformButton();
    }
}
