/*
 * Runs the wardrobe scene from entry to exit and passes taps, tab changes and the back key on to
 * the other parts of the class. OnBeforeEnter builds the UI inactive, fills the shelves and places
 * the pet; OnEnter then activates it, and OnBeforeExit undoes the subscriptions and destroys what
 * was built. The flag _acceptInput is the common gate: popups and purchases turn it off while they
 * must not be disturbed. The scene context decides the first tab, the way back and whether there
 * is a bottom bar.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// The screen on which the pet is dressed. It holds the rules; <see cref="CollectionUI"/> is what the player sees.
/// </summary>
public sealed partial class Wardrobe : WardrobeScreen, IBackable
{
    const int CoinViewOrder = 20;
    const float QuestCheckDelay = 0.01f;

    // There from OnBeforeEnter to OnBeforeExit.
    CollectionUI _ui = null!;

    /// <summary>
    /// Null if the scene was entered without a context or with one of another kind. The first tab
    /// and the return scene then fall back to defaults.
    /// </summary>
    WardrobeSceneContext? _wardrobeSceneContext;

    /// <summary>The bar of tabs; null for a player who has come from the contest.</summary>
    UIBottomPanelManager? _btmController;

    CoinView? _coinView;
    TimeKnittingPopup? _timeKnitPopup;
    /// <summary>
    /// Cancels the loading of the pet and of previews. OnDisable disposes it, so OnEnable has to
    /// supply a new one before the next load asks for its token.
    /// </summary>
    CancellationTokenSource _cts = new();
    /// <summary>
    /// _acceptInput is false while the garment popup hides and while a purchase runs. _isInTutorial
    /// keeps the player on the current tab and lets a tap for knitting again act as a plain tap on
    /// the item.
    /// </summary>
    bool _acceptInput = true, _isInTutorial;

    public override string SceneName => Purlpaws.SceneName.Wardrobe;
    public override EngineScene Level => EngineScene.Menu;

    public bool UiCreated => _ui.IsAlive();
    public bool CanBack => _acceptInput && Node.Active && _btmController is not { IsButtonPressed: true };
    /// <summary>
    /// A popup is open, so Back would close that and stay in the wardrobe.
    /// </summary>
    public bool CanBackMore => _clothPopup.IsAlive() || _timeKnitPopup.IsAlive();

    static IFashionWeekController? Contest => Core.GetOrDefault<IFashionWeekController>();

    public override IEnumerator OnEnter(SceneContext? context)
    {
        yield return base.OnEnter(context);
        _ui.Activate(null, context);
        if (context == null) yield break;
        // The delay runs on the unscaled clock, so a stopped game time does not hold it up, and it
        // is tied to the UI that it scrolls.
        Tweens.After(QuestCheckDelay, () =>
        {
            CheckCompletedTasks(afterPurchase: false);
            if (_wardrobeSceneContext is { } asked && ShouldHintItem(asked.TargetType)) ScrollToItem(asked.TabType);
        }, Clock.Unscaled).LivingWith(_ui);
    }

    /// <summary>
    /// Also the way in for ForceSwitch, so a quest can't change the tab during a tutorial either.
    /// </summary>
    public void OnTabSwitch(WardrobeTabType tabType)
    {
        if (_isInTutorial) return;
        if (StepOf(tabType) is { } step) AnalyticHelper.LogFtue(step);
        HideTooltip();
        AudioAssistant.Shot("ChangeTab");
        _ui.SetActiveTab(tabType);
        if (tabType == WardrobeTabType.FashionPower)
        {
            // The bar gets its current value before the tab is animated in.
            _ui.SetupFashionPowerBarValue(Belongings.FashionPowerAmount);
            _ui.AnimatedShowFashionPowerTab(0);
        }
        UpdateScrollView(tabType);
    }

    /// <summary>A quest sends the player to a tab.</summary>
    public void ForceSwitch(WardrobeTabType tabType, QuestTargetType targetType)
    {
        OnTabSwitch(tabType);
        if (ShouldHintItem(targetType)) ScrollToItem(tabType);
    }

    /// <summary>Points out the cheapest thing to buy on that tab.</summary>
    public void ScrollToItem(WardrobeTabType tabType)
    {
        // If every fitting garment is locked, owned or not available in the store, there is no
        // item and the shelf stays where it is.
        if (GetCheapestItem(tabType.ToCharacterSlotType()) is { } item) _ui.ScrollToItem(item);
    }

    /// <summary>
    /// Goes further than setting _acceptInput, as it also covers the scrolling, the bottom bar and
    /// the coin bar. Each call with false needs a later one with true.
    /// </summary>
    public void SetAllInputActive(bool flag)
    {
        _acceptInput = flag;
        _ui.SetScrollActive(flag);
        _btmController?.AcceptInput(flag);
        _coinView.Alive()?.SetInputEnabled(flag);
    }

    public void SetupForTutorial(bool flag)
    {
        _isInTutorial = flag;
        _ui.SetScrollActive(!flag);
    }

    public WardrobeItemView? GetFirstView() => _ui.GetFirstView();

    public void HideTooltip() => _ui.HideTooltip();

    /// <summary>
    /// Without a contest controller nothing is updated. With a controller but no active week the UI
    /// still gets a call, with null texts, so that it can show that state.
    /// </summary>
    public void UpdateFashionConditions()
    {
        if (Contest is not { } contest) return;
        var week = contest.ActiveFashionWeek;
        var look = new CatLook(PlayerSave.Character, Belongings);
        _ui.UpdateFashionConditions(week != null, contest.CatLookPassWeekConditions(look),
            week == null ? null : FashionConditionChecker.Describe(week, look), week?.DetailedConditionText?.value);
    }

    public void ExpandFashionConditions()
    {
        if (Contest is { } contest) _ui.ExpandFashionConditions(contest.ActiveFashionWeek != null);
    }

    public void Goto(string sceneName, SceneContext? context)
    {
        // For any context that is not for knitting the cast gives null, which
        // ModifyKnittingContext ignores.
        ModifyKnittingContext(context as KnittingSceneContext);
        Core.Get<SceneManager>()?.LoadScene(sceneName, context, withFading: true);
    }

    /// <summary>
    /// Closes one thing per call: first the garment popup, then the knitting popup, and with
    /// neither open it leaves the scene.
    /// </summary>
    public void Back()
    {
        if (_clothPopup.IsAlive()) DestroyClothPopup();
        else if (_timeKnitPopup.IsAlive()) DestroyKnitPopup();
        else BackButtonOnClick();
    }

    protected override void OnEnable() => _cts = new CancellationTokenSource();

    protected override void OnDisable()
    {
        _cts.Cancel();
        _cts.Dispose();
    }

    /// <summary>
    /// The order matters: the UI comes first because the later steps work on it, and the context is
    /// stored before FillScreen picks a tab and SetupBottomBar picks the way back. The wait at the
    /// end lasts until the pet is shown.
    /// </summary>
    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        _ui = Helpers.CreateInstance<CollectionUI>(Footprint.Wardrobe, Node)!;
        _ui.Node.Active = false;
        _wardrobeSceneContext = context as WardrobeSceneContext;
        (_acceptInput, _isInTutorial) = (true, false);

        FillScreen();
        CreateCoins();
        SetupBottomBar();
        Core.Get<UIManager>()?.RegisterBackable(this);
        _ui.GetSwipeController().OnItemSwipe += OnItemWasSwiped;
        PlayerSave.Device.wardrobeWasVisited = true;
        Core.GetOrDefault<IQuestOverlay>()?.onForceWardrobeSwitch += ForceSwitch;
        Contest?.ActiveFashionWeekUpdated += OnWeekChanged;
        yield return SetupPet(_cts.Token);
    }

    /// <summary>
    /// Removes this screen from the quest overlay, the contest and the UI manager, which would
    /// otherwise go on calling a wardrobe that has left.
    /// </summary>
    protected override IEnumerator OnBeforeExit()
    {
        ItemViewLoader.StopLoading();
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        // SetupPet has hung the pet below the UI, so it is released before that UI is destroyed.
        CatView.Release();
        Core.GetOrDefault<IQuestOverlay>()?.onForceWardrobeSwitch -= ForceSwitch;
        Contest?.ActiveFashionWeekUpdated -= OnWeekChanged;
        DestroyKnitPopup();
        DestroyClothPopup();
        _ui.HideAndDestroy();
        yield break;
    }

    /// <summary>A new week has another dress code, and takes back what was lent for the old one.</summary>
    void OnWeekChanged()
    {
        // The dress code is refreshed at once, whereas the order of the shelf waits until the
        // garment popup has closed.
        UpdateFashionConditions();
        // Not under an open popup, which sells what its cell holds.
        _ui.WaitFor(() => !_clothPopup.IsAlive(), () =>
        {
            _ui.GetActiveTab()?.UpdateOrdering();
            UpdateNewLabels();
        });
    }

    static bool ShouldHintItem(QuestTargetType target) => target is QuestTargetType.BuyHat or QuestTargetType.BuyScarf
        or QuestTargetType.BuySweater or QuestTargetType.ReachFashionPower;

    /// <summary>
    /// Null for a tab whose opening is not logged, such as the one for pins.
    /// </summary>
    static FTUEEventType? StepOf(WardrobeTabType tab) => tab switch
    {
        WardrobeTabType.Head => FTUEEventType.wardrobe_tap_tab_hats,
        WardrobeTabType.Neck => FTUEEventType.wardrobe_tap_tab_scarves,
        WardrobeTabType.Chest => FTUEEventType.wardrobe_tap_tab_sweaters,
        WardrobeTabType.Accessory => FTUEEventType.wardrobe_tap_tab_accessories,
        _ => null,
    };

    static void CheckCompletedTasks(bool afterPurchase) =>
        Core.GetOrDefault<ICompletedTasks>()?.Check(afterPurchase);

    void FillScreen()
    {
        Belongings.UpdateLastUnlockedClothes();
        var entries = GetWardrobeItems();
        _ui.SetupTabs(OnTabSwitch, entries, new WardrobeCallbackData
        {
            OnItemClick = OnItemClick,
            OnReKnitClick = OnReKnitItemClick,
            OnCompletePress = OnCompletePress,
            OnInfoPress = ShowItemPopup,
            OnDragBegan = HideTooltip,
        });
        _ui.SetupFashionPowerBarValue(Belongings.FashionPowerAmount);
        _ui.SetupCoilsTab();

        // A tab asked for by the context comes first. Otherwise the shelf of the garment on the
        // needles opens: with a sweater running, the tab of the sweater's slot.
        var tab = _wardrobeSceneContext?.TabType ?? TabOfRunningKnitting();
        _ui.SetActiveTab(tab);
        UpdateScrollView(tab);
        UpdateNewLabels();
        // Pins are looked for among all entries, including those not yet owned. Accessories are
        // looked for in the inventory alone, because the entries that are not owned leave them
        // out; wings count as accessories here.
        if (!HasPins(entries)) _ui.DisableTab(WardrobeTabType.Pins);
        if (!HasAccessories()) _ui.DisableTab(WardrobeTabType.Accessory);
    }

    /// <summary>
    /// Can be called at any time after the UI exists: a living bar is kept, and a destroyed one is
    /// replaced.
    /// </summary>
    void CreateCoins()
    {
        if (_coinView.IsAlive()) return;
        // Below a screen that is still off it would wake only later, and then forget its anchor.
        _coinView = CoinView.Prefab.Instantiate();
        _coinView.Node.SetParent(_ui.mainPanel, keepWorld: false);
        _coinView.FpGuideOnClick += OnFpGuideClick;
        SetupCoins(_coinView);
    }

    void SetupCoins(CoinView bar)
    {
        var place = new CoinViewProperties(_ui.canvas!, enabled: true);
        // Relative to the order the properties start with: from 5 the bar would get 25.
        place.sortingOrder += CoinViewOrder;
        bar.SetProperties(place);
        bar.ApplySetupFlags(CoinView.Setups.Coins | CoinView.Setups.FashionPower);
        bar.SetAnchor(CoinView.Anchor.Wardrobe);
    }

    void OnFpGuideClick()
    {
        if (_acceptInput) Contest?.ShowFashionPowerGuide();
    }

    void SetupBottomBar()
    {
        // A player from the contest gets a back panel in place of the tab bar. _btmController
        // stays null then, which is why its uses have to allow for null.
        if (_wardrobeSceneContext?.returnScene == Purlpaws.SceneName.FashionHut)
        {
            _btmController = null;
            _ui.ShowFashionBackPanel();
            _ui.onBackToFwClick += BackButtonOnClick;
            UpdateFashionConditions();
            return;
        }
        _ui.HideFashionBackPanel();
        _btmController = Core.Get<UIBottomPanelManager>();
        _btmController?.AcceptInput(true);
        _btmController?.CreateUi(PanelType.Wardrobe);
        Core.GetOrDefault<PlaylistManager>()?.PlayMusicForScene(Scene.Map);
    }

    /// <summary>
    /// Without a bottom bar the return scene of the context is loaded, or the map if that is null
    /// or empty. With one, the bar chooses the scene, and IsButtonPressed tells afterwards whether
    /// it is really leaving.
    /// </summary>
    void BackButtonOnClick()
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_back_button_wardrobe);
        DestroyClothPopup();
        if (_btmController is not { } bar)
        {
            Goto(_wardrobeSceneContext?.returnScene is { Length: > 0 } scene ? scene : Purlpaws.SceneName.Map, null);
            return;
        }
        bar.GoToPrevScene();
        // If the bar has nowhere to go, it has to stay usable, and so has the back key.
        if (bar.IsButtonPressed) bar.SetupForLoading();
        else Core.Get<UIManager>()?.RegisterBackable(this);
    }
}
