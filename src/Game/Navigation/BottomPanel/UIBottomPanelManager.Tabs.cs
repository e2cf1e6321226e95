using Purlpaws.Analytic;
using Purlpaws.DLC;

namespace Purlpaws;

// From a tap to the next screen: first the tab's animation, and at its end the change of screen.
public sealed partial class UIBottomPanelManager
{
    readonly List<PanelType> _lastSelectedTabs = new();
    PanelType _currentSelectedType = PanelType.None;
    Node? cover;

    /// <summary>A switch is accepted, and about to begin.</summary>
    public event Action? OnPanelSwitch;

    /// <summary>A tab is being switched: screens refuse their back key and open nothing meanwhile.</summary>
    public bool IsButtonPressed { get; private set; }

    public PanelType SelectedTab => _currentSelectedType;

    /// <summary>The way back, oldest first.</summary>
    public PanelType[] LastTabs => [.. _lastSelectedTabs];

    // A screen that has loaded opens the input, perhaps in the middle of a switch.
    bool IsIdle => _acceptInput && !IsButtonPressed && !isLeaving;

    /// <summary>On the map Play starts the level, and Quests closes its list.</summary>
    internal static bool AnswersAgain(PanelType type) => type is PanelType.Play or PanelType.Quest;

    /// <summary>Selects a tab without changing the screen. A request that is refused changes nothing.</summary>
    /// <param name="onSwitched">Called when the tab's animation has ended.</param>
    /// <param name="saveTab">The back key will return to the tab that is left.</param>
    public void SwitchButtonToType(PanelType type, Action? onSwitched, bool saveTab, bool withSound)
    {
        var left = _currentSelectedType;
        bool isRepeat = type == left && !AnswersAgain(type);
        if (!IsIdle || isRepeat || View is not { IsActive: true } ui) return;

        OnPanelSwitch.SafeInvoke();
        (_acceptInput, IsButtonPressed) = (false, true);
        // The screen is about to be left or covered, so nothing on it answers any more.
        if (onSwitched != null)
            cover = Cover.MakeLast(Kit.NewScreen("Cover", DrawLayers.Popup, sortingOrder: -1).Node);
        if (withSound) AudioAssistant.Shot("ChangeTab");
        ui.RefreshSwitchStatus(left, active: false, null);
        ui.RefreshSwitchStatus(type, active: true, () =>
        {
            EndSwitch();
            onSwitched.SafeInvoke();
        });
        if (saveTab && left != PanelType.None && left != type) _lastSelectedTabs.Add(left);
        _currentSelectedType = type;

        UpdateShopBadge();
        UpdateCatToyBadge();
        CheckTimer(enable: type != PanelType.Wardrobe);
    }

    public void UiOnShopClick()
    {
        if (!IsIdle || !IsContentThere()) return;
        bool comesFromHome = _currentSelectedType == PanelType.Cat;
        ShowOverlayButton(false);
        GoToTab(PanelType.Shop, null);
        if (comesFromHome) AnalyticHelper.LogFtue(FTUEEventType.tap_shop_button_cat_screen);
    }

    public void UiOnCatClick()
    {
        if (!IsIdle) return;
        GoToTab(PanelType.Cat, null);
        AnalyticHelper.LogFtue(FTUEEventType.tap_home_button);
    }

    public void UiOnPlayClick() => GoToMap(null);

    public void UiOnWardrobeClick()
    {
        if (IsIdle) GoToWardrobe(null);
    }

    public void UiOnQuestClick()
    {
        if (IsIdle) GoToQuestTab();
    }

    /// <summary>Goes to the map; on the map itself, starts the player's level.</summary>
    public void GoToMap(MapSceneContext? context)
    {
        if (!IsIdle || !IsContentThere() || LeaveQuestsFor(PanelType.Play, context)) return;
        if (_currentSelectedType == PanelType.Play)
        {
            ShowOverlayButton(true);
            SwitchButtonToType(PanelType.Play, static () => Map?.StartCurrentLevel(), saveTab: true, withSound: true);
            return;
        }

        var knitting = ReadyKnitting();
        SwitchButtonToType(PanelType.Play, () =>
        {
            if (knitting == null)
            {
                PostSwitchAction(SceneName.Map, context);
                return;
            }
            PostSwitchAction(SceneName.Knitting, knitting);
            DestroyUi();
        }, saveTab: true, withSound: true);
        AnalyticHelper.LogFtue(FTUEEventType.tap_play_button);
    }

    public void GoToWardrobe(WardrobeSceneContext? context) => GoToTab(PanelType.Wardrobe, context);

    public void GoToMainMenu(MainMenuSceneContext? context)
    {
        if (_currentSelectedType == PanelType.Cat) TryToDisableQuestUi(null, PanelType.None);
        else GoToTab(PanelType.Cat, context);
    }

    public void ForceMap(MapSceneContext context) => GoToMap(context);

    public void ForceMainMenu(MainMenuSceneContext context) => GoToMainMenu(context);

    public void ForceWardrobe(WardrobeScreen.WardrobeTabType tab, QuestTargetType target) =>
        GoToWardrobe(new WardrobeSceneContext { TabType = tab, TargetType = target });

    /// <summary>The back key: to the tab before, and in the end home; while that is locked, to the map.</summary>
    public void GoToPrevScene()
    {
        if (!IsIdle) return;
        var tab = PopTab() ?? (View is { Tabs._catButton.IsLocked: true } ? PanelType.Play : PanelType.Cat);
        if (tab == _currentSelectedType) return;
        SwitchButtonToType(
            tab, () => PostSwitchAction(SceneName.FromPanelType(tab), null), saveTab: false, withSound: true);
    }

    public void Goto(string sceneName, SceneContext? context)
    {
        // While the tab was moving up, the player may have opened something else.
        if (!IsIdle || Core.Get<SceneManager>() is not { IsInTransition: false } scenes) return;
        Core.GetOrDefault<SpriteAtlasManager>()?.ReleaseAll();
        scenes.LoadScene(sceneName, context, withFading: true);
    }

    void GoToTab(PanelType tab, SceneContext? context)
    {
        if (LeaveQuestsFor(tab, context)) return;
        SwitchButtonToType(
            tab, () => PostSwitchAction(SceneName.FromPanelType(tab), context), saveTab: true, withSound: true);
    }

    void EndSwitch()
    {
        (_acceptInput, IsButtonPressed) = (true, false);
        cover.Alive()?.Destroy();
    }

    void PostSwitchAction(string sceneName, SceneContext? context)
    {
        TryToDisableQuestUi(null, PanelType.None);
        if (sceneName != SceneName.Quest) Goto(sceneName, context);
    }

    PanelType? PopTab()
    {
        if (_lastSelectedTabs is not [.., var last]) return null;
        _lastSelectedTabs.RemoveAt(_lastSelectedTabs.Count - 1);
        return last;
    }

    /// <summary>A garment that has become ready is shown on the way to the map.</summary>
    static KnittingSceneContext? ReadyKnitting()
    {
        if (!TimeKnittingManager.HaveReadyKnitting()) return null;
        string reference = TimeKnittingManager.GetFirstTimeKnitItem()!.itemRefGuid;
        // The map drops an entry whose garment is gone.
        if (Core.Get<Inventory>()?.GetInventoryItemByGUID(reference) is not { } garment) return null;
        return new KnittingSceneContext
        {
            CanShowAchievementsAndQuests = false,
            PatternItem = garment.item,
            PreviousScene = SceneName.Map,
            InventoryReferenceGuid = reference,
            WasAccelerated = true,
        };
    }

    static bool IsContentThere()
    {
        if (Core.Get<Resolver>() is { IsDownloadRequiredContent: true }) return true;
        EngineLog.Info("Can not execute desired action as Resolver status is not ok");
        return false;
    }

    static void ShowOverlayButton(bool visible) =>
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(visible, OrvantaController.OverlayState.None);
}
