using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

// One popup at a time, that of a quest or the invitation to a party, and only when no other feature is showing its own.
public sealed partial class QuestController
{
    QuestPopupUI? _uiQuestPopup;
    InvitationPopupUI? _invitationPopup;

    /// <summary>A quest's popup or an invitation exists, and has not begun to hide.</summary>
    public bool createdPopup { get; private set; }

    /// <summary>The popups of completed quests or of reached stages are being shown.</summary>
    public bool questCompleteShowing { get; private set; }

    public bool announceShowing { get; private set; }

    /// <summary>
    /// A popup of a quest, a party or a streak has been asked for or is open. Not only for streaks, despite the name.
    /// </summary>
    public bool newStreaksShowing { get; private set; }

    public bool doesQuestPopupEixst => _uiQuestPopup.IsAlive();

    public bool SomethingShows => _checkCompleted || questCompleteShowing || newStreaksShowing;

    public bool IsSupportedScene => CurrentSceneName == SceneName.Map;

    /// <summary>Whether a popup that the player has not asked for may come now.</summary>
    public bool CanShowPopup => !SomethingShows && sceneManager is { IsSceneFullyLoaded: true } && IsSupportedScene
        && Core.GetOrDefault<Knitting>() is not { IsShowing: true }
        && Core.GetOrDefault<DailyRewardController>() is not { ShouldShow: true };

    BaseUI? OpenPopup => _uiQuestPopup.Alive() ?? (BaseUI?)_invitationPopup.Alive();

    /// <summary>
    /// From the press of a tab until the next screen stands. A popup would go along, and lie under the bar.
    /// </summary>
    static bool IsScreenChanging => Bar is { IsButtonPressed: true }
        || Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: false };

    static bool OthersComeFirst => IsScreenChanging || Core.GetOrDefault<MessagePool>() is { IsTelling: true }
        || Core.GetOrDefault<AchievementController>() is { IsShowingRoutine: true }
        || Core.GetOrDefault<DailyRewardController>() is { IsShowing: true } or { CanShow: true, ShouldShow: true };

    public void InstantiateQuestPopup(string guid, Quest.State state, Action? cb) =>
        InstantiateQuestPopup(new QuestCellData(guid), state, cb);

    /// <summary>
    /// Opens the popup of a quest or an invitation. Does nothing while one exists; see <see cref="OpenInTurn"/> for
    /// popups that follow each other.
    /// </summary>
    /// <param name="cb">Called when the popup begins to hide, or if the quest is no longer in that state.</param>
    public void InstantiateQuestPopup(QuestCellData data, Quest.State state, Action? cb)
    {
        if (!doesQuestPopupEixst) StartRoutine(InstantiateQuestPopupRoutine(data, state, cb));
    }

    public void QuestPopupCloseOnClick()
    {
        SubscribeUi();
        DestroyQuestPopups();
        onQuestPopupClose.SafeInvoke();
    }

    public void DestroyQuestPopups()
    {
        // Looked up first: the end of one popup may open the next, which has to stay.
        var invitation = _invitationPopup;
        DestroyQuestPopup();
        if (invitation == _invitationPopup) DestroyInvitationPopup();
    }

    public void DestroyQuestPopup()
    {
        if (_uiQuestPopup.Alive() is not { } popup) return;
        popup.onClosePopupClick -= QuestPopupCloseOnClick;
        popup.onFinishQuestClick -= FinishQuestOnClick;
        popup.onStartQuestClick -= StartQuestOnClick;
        popup.HideAndDestroy();
    }

    public void DestroyInvitationPopup()
    {
        if (_invitationPopup.Alive() is not { } popup) return;
        popup.onCollectPatternClick -= OnInvitationPopupCollectPatternClick;
        popup.onKnittingItemClick -= OnInvitationKnittingItemClick;
        popup.onGoButtonClick -= OnInvitationGoClick;
        popup.HideAndDestroy();
    }

    IEnumerator InstantiateQuestPopupRoutine(QuestCellData data, Quest.State state, Action? cb)
    {
        newStreaksShowing = true;
        while (OthersComeFirst) yield return null;
        if (!createdPopup) yield return Open(data, state, cb);
        else newStreaksShowing = false;
    }

    /// <summary>
    /// Opens a popup like <see cref="InstantiateQuestPopup(QuestCellData, Quest.State, Action?)"/>, but waits until an
    /// open one has gone: in a chain of popups, a refusal would keep the rest from coming.
    /// </summary>
    IEnumerator OpenInTurn(QuestCellData data, Quest.State state, Action cb)
    {
        newStreaksShowing = true;
        while (OthersComeFirst || createdPopup) yield return null;
        yield return Open(data, state, cb);
    }

    IEnumerator Open(QuestCellData data, Quest.State state, Action? cb)
    {
        bool isCompensation = state == Quest.State.None && IsOverdue(data.guid);
        // What a streak has earned can still be collected when its time is over.
        bool isStage = state == Quest.State.Completed && PlayerSave.Quests.interimStreaks.ContainsKey(data.guid);
        newStreaksShowing = isCompensation || isStage || QuestHelpers.IsQuestStateValid(data.guid, state);
        if (!newStreaksShowing)
        {
            cb.SafeInvoke();
            yield break;
        }

        ShownMap?.BlockUnblockMap(TutorialBlockingType.Block, withCoinView: false);
        // A completed party has a reward to pay, which the invitation can't do.
        var party = state == Quest.State.Active ? PartyToInviteTo(data.guid) : null;
        yield return (party == null ? null : TryShowInvitationPopup(party, cb)) ?? ShowQuestPopup(data, state, cb);
    }

    IEnumerator ShowQuestPopup(QuestCellData data, Quest.State state, Action? cb)
    {
        if (Helpers.CreateInstance<QuestPopupUI>(Footprint.QuestPopup) is not { } popup)
        {
            OnPopupGone(cb);
            yield break;
        }

        (_uiQuestPopup, createdPopup, popup.Node.Active) = (popup, true, false);
        onPopupCreated.SafeInvoke();
        popup.onClosePopupClick += QuestPopupCloseOnClick;
        popup.onFinishQuestClick += FinishQuestOnClick;
        popup.onStartQuestClick += StartQuestOnClick;
        WhenGone(popup, () => OnPopupGone(cb));
        if (state == Quest.State.Active) StartRoutine(CloseWhenOver(popup, data.guid));
        yield return ShowWhenSetUp(
            popup, popup.Setup(data.guid, data.isMicro, inventory.FashionPowerAmount, state, data.interimProgress));
    }

    /// <summary>Nobody is sent to work for yesterday's daily, or for a season or a streak that has ended.</summary>
    IEnumerator CloseWhenOver(QuestPopupUI popup, string guid)
    {
        while (popup.IsAlive() && !IsOver()) yield return null;
        if (popup.IsAlive()) QuestPopupCloseOnClick();

        bool IsOver() => questManager.GetQuest(guid) is { } quest
            ? quest.state == Quest.State.None : Streaks?.GetStreak(guid) == null;
    }

    /// <summary>The first part of a party; null if the quest is about something else, or the party is over.</summary>
    Quest? PartyToInviteTo(string guid)
    {
        var quest = questDB?.GetQuest(guid);
        if (quest is { questType: QuestType.VisitMapEvent }
            && quest.description.EndsWith(PART_2_QUEST_PREFIX, StringComparison.Ordinal))
            quest = quest.state == Quest.State.Completed ? null : LinkedQuest(quest);
        return quest is { questType: QuestType.VisitMapEvent } ? quest : null;
    }

    /// <returns>The routine that shows it; null if there is no such popup.</returns>
    IEnumerator? TryShowInvitationPopup(Quest party, Action? cb)
    {
        if (Helpers.CreateInstance<InvitationPopupUI>(Footprint.InvitationPopup) is not { } popup) return null;
        (_invitationPopup, createdPopup, popup.Node.Active) = (popup, true, false);
        popup.onCloseClick += OnInvitationPopupCloseClick;
        popup.onCollectPatternClick += OnInvitationPopupCollectPatternClick;
        popup.onKnittingItemClick += OnInvitationKnittingItemClick;
        popup.onGoButtonClick += OnInvitationGoClick;
        WhenGone(popup, () => OnInvitationPopupAfterHide(cb));
        return ShowWhenSetUp(popup, popup.Setup(party.guid, DrawLayers.Popup, InvitationPopupUI.Order));
    }

    static IEnumerator ShowWhenSetUp(BaseUI popup, Task setup)
    {
        while (!setup.IsCompleted || (popup.IsAlive() && IsScreenChanging)) yield return null;
        if (!popup.IsAlive()) yield break;
        if (setup.IsCompletedSuccessfully)
        {
            Core.Get<UIManager>()?.ShowPopup(popup);
            yield break;
        }
        GameLogger.Quests.Error("{0} cannot be set up: {1}", popup.GetType().Name, setup.Exception?.InnerException);
        popup.Node.Destroy();
    }

    /// <summary>Calls once: when the popup hides, or when it has been destroyed without hiding.</summary>
    void WhenGone(BaseUI popup, Action gone)
    {
        bool isTold = false;
        popup.OnAfterHide += Tell;
        StartRoutine(Watch());

        void Tell()
        {
            if (isTold) return;
            isTold = true;
            gone();
        }

        IEnumerator Watch()
        {
            while (popup.IsAlive()) yield return null;
            Tell();
        }
    }

    void OnPopupGone(Action? cb)
    {
        (_uiQuestPopup, _invitationPopup) = (null, null);
        newStreaksShowing = createdPopup = false;
        ShownMap?.BlockUnblockMap(TutorialBlockingType.Unblock, withCoinView: false);
        cb.SafeInvoke();
    }
}
