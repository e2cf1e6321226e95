namespace Purlpaws;

// The Quest tab has no screen: its list opens over the current one, and every other tab first closes it.
public sealed partial class UIBottomPanelManager
{
    bool _questOpened;
    PanelType _beforeQuestPanelType = PanelType.None;
    IQuestOverlay? listenedQuests;

    static IQuestOverlay? Quests => Core.GetOrDefault<IQuestOverlay>();

    /// <summary>Opens the quest list, or closes it if it is open.</summary>
    public void GoToQuestTab()
    {
        if (TryToDisableQuestUi(null, PanelType.None) || !IsIdle || Quests == null) return;
        ShowOverlayButton(false);
        _beforeQuestPanelType = _currentSelectedType;
        // While the tab rises.
        Quests.Preload();
        SwitchButtonToType(PanelType.Quest, OpenQuests, saveTab: true, withSound: true);
    }

    /// <param name="overrideType">The tab to select; none for the one that lay under the list.</param>
    /// <returns>Whether the list was open.</returns>
    public bool TryToDisableQuestUi(Action? onSwitched, PanelType overrideType)
    {
        if (!_questOpened) return false;
        DisableQuestUi(onSwitched, overrideType);
        if (_currentSelectedType == PanelType.Play) ShowOverlayButton(true);
        return true;
    }

    void OpenQuests()
    {
        Quests?.Enable(withUI: true, checkCompleted: false);
        _questOpened = true;
    }

    void DisableQuestUi(Action? onSwitched, PanelType tab)
    {
        // Closed from now on: closing it again while it slides away would take back the tab that was tapped.
        _questOpened = false;
        Quests?.Disable(null);
        if (tab == PanelType.None)
        {
            tab = _beforeQuestPanelType;
            PopTab();
        }
        SwitchButtonToType(tab, onSwitched, saveTab: false, withSound: true);
    }

    /// <returns>Whether the list was open. If so, the caller has nothing more to do.</returns>
    bool LeaveQuestsFor(PanelType tab, SceneContext? context)
    {
        var under = _beforeQuestPanelType;
        return TryToDisableQuestUi(() => PostQuestTabSwitchAction(under, SceneName.FromPanelType(tab), context), tab);
    }

    void PostQuestTabSwitchAction(PanelType under, string sceneName, SceneContext? context)
    {
        if (SceneName.FromPanelType(under) != sceneName) PostSwitchAction(sceneName, context);
        else PopTab();
    }

    void ListenToQuests()
    {
        if ((listenedQuests = Quests) is not { } quests) return;
        quests.onQuestStartClick += OnQuestStartClick;
        quests.onQuestUICloseClick += CloseQuests;
        quests.onForceToWardrobe += ForceWardrobe;
        quests.onForceToMainMenu += ForceMainMenu;
        quests.onForceWardrobeSwitch += OnWardrobeSwitch;
        quests.onForceToMap += ForceMap;
        quests.onMapScrollStart += CloseQuests;
        quests.onFashionWeekClick += OnQuestUiFashionWeekClick;
        quests.onMonthlyCollectionShow += CloseQuests;
        quests.onMonthlyCollectionClick += CloseQuests;
    }

    void StopListeningToQuests()
    {
        if (listenedQuests is not { } quests) return;
        listenedQuests = null;
        quests.onQuestStartClick -= OnQuestStartClick;
        quests.onQuestUICloseClick -= CloseQuests;
        quests.onForceToWardrobe -= ForceWardrobe;
        quests.onForceToMainMenu -= ForceMainMenu;
        quests.onForceWardrobeSwitch -= OnWardrobeSwitch;
        quests.onForceToMap -= ForceMap;
        quests.onMapScrollStart -= CloseQuests;
        quests.onFashionWeekClick -= OnQuestUiFashionWeekClick;
        quests.onMonthlyCollectionShow -= CloseQuests;
        quests.onMonthlyCollectionClick -= CloseQuests;
    }

    void CloseQuests() => TryToDisableQuestUi(null, PanelType.None);

    void OnWardrobeSwitch(WardrobeScreen.WardrobeTabType tab, QuestTargetType target) => CloseQuests();

    /// <summary>Removes the bar when a quest leads to the knitting screen, which has none.</summary>
    void OnQuestStartClick(string guid)
    {
        if (Core.Get<QuestManager>()?.GetQuest(guid) is not { questType: QuestType.KnitCloth }) return;
        CloseQuests();
        // If the needles are busy, a popup asks first, and the player may stay here.
        if (!TimeKnittingManager.IsKnittingNow()) DestroyUi();
    }

    void OnQuestUiFashionWeekClick()
    {
        CloseQuests();
        Core.GetOrDefault<IFashionWeekController>()?.ShowFashionWeekTutorialPopup(goToSocialHubOnFinish: true, null);
    }

    void OnMapProgressClick()
    {
        if (IsIdle) GoToQuestTab();
    }
}
