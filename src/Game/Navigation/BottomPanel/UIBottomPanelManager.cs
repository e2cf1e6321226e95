using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>
/// Owns the bar of tabs that the menu screens share, and turns its taps into changes of screen. There is one view for
/// the whole game: it is switched off and on, never rebuilt.
/// </summary>
public sealed partial class UIBottomPanelManager : SingleCoreController
{
    public const string PathToUI = "UI/ui-bottom-panel";

    const float SlideTime = 0.5f;

    static readonly string[] _scenesWithoutBottomPanel = [SceneName.Game];
    static Template? _uiPrefab;

    BottomPanelUI? _ui;
    bool _acceptInput = true;

    /// <summary>The bar slides away. A tab that is hit on the way would be selected, and lead nowhere.</summary>
    bool isLeaving;

    int _loadingCalls;
    InventoryEventBus? _inventoryEventBus;

    static UIBottomPanelManager() => Statics.OnReset(static () => _uiPrefab = null);

    /// <summary>The bar of tabs exists and is shown.</summary>
    public bool IsUICreated { get; private set; }

    BottomPanelUI? View => _ui.Alive();

    static IMapScreen? Map => Core.GetOrDefault<SceneManager>()?.SceneByName(SceneName.Map) as IMapScreen;

    /// <summary>Shows the bar with that tab selected. A bar that is shown already stays as it is.</summary>
    public void CreateUi(PanelType tab) => CreateUi(tab, LoadUiPrefab());

    public async Task CreateUiAsync(PanelType tab) => CreateUi(tab, await LoadUiPrefabAsync());

    public void CreateUi(PanelType tab, Template? uiPrefab)
    {
        if (IsUICreated) return;
        if (uiPrefab == null)
        {
            EngineLog.Error("uiPrefab is null!");
            return;
        }
        var ui = _ui = View ?? uiPrefab.Create(ContentAssistant.DontDestroyFolder).Get<BottomPanelUI>()!;
        ShowUI(animated: false);
        ui.Show();

        // A bar that was only hidden still listens.
        StopListening();
        Listen(ui);
        ui.RefreshSwitchStatus(tab, active: true, null);
        SwitchButtonToType(tab, null, saveTab: true, withSound: false);
        Quests?.RefreshQuestBadgeStatus();
    }

    public void ShowUI(bool animated)
    {
        if (View is not { } ui) return;
        isLeaving = false;
        ui.Node.Active = true;
        ui.HandleButtonsState();
        var slide = ui.MoveUp(SlideTime).Completed(() => IsUICreated = true);
        if (!animated) slide.Complete();
    }

    /// <summary>The selected tab and the way back are kept.</summary>
    public void HideUI(bool animated)
    {
        if (View is not { } ui) return;
        // First, as a bar that slides away selects no tab any more, not even the one below the list.
        TryToDisableQuestUi(null, PanelType.None);
        isLeaving = animated;
        if (animated)
        {
            ui.MoveDown(SlideTime).Completed(() => HideUI(animated: false));
            return;
        }
        ui.canvas?.SortingLayer = DrawLayers.BottomPanel;
        ui.Node.Active = false;
        IsUICreated = false;
        // A tab's animation ends with the view, and would never give the input back.
        if (IsButtonPressed) EndSwitch();
    }

    /// <summary>Hides the bar and forgets where the player has been, for a screen that has no bar.</summary>
    public void DestroyUi()
    {
        StopListening();
        HideUI(animated: false);
        View?.RefreshSwitchStatus(_currentSelectedType, active: false, null);
        _currentSelectedType = PanelType.None;
        _lastSelectedTabs.Clear();
        _questOpened = IsUICreated = IsButtonPressed = false;
        _acceptInput = true;
        Core.GetOrDefault<SpriteAtlasManager>()?.ReleaseAll();
    }

    /// <summary>A screen opens the input just before it creates the bar, or its tab wouldn't be selected.</summary>
    public void AcceptInput(bool accept) => _acceptInput = accept;

    public void DisableEnableButtons(bool block) =>
        BlockBottomPanel(block ? TutorialBlockingType.Block : TutorialBlockingType.Unblock);

    public void BlockBottomPanel(TutorialBlockingType type)
    {
        foreach (var part in GetPanelBlockObjs())
        {
            if (type == TutorialBlockingType.Block) part.Block();
            else if (type == TutorialBlockingType.Unblock) part.Unblock();
        }
    }

    public List<BlockableObject> GetPanelBlockObjs() => View?.BlockableObjects ?? [];

    public bool ShouldChangeLayerOnLoading(string sceneName) => !_scenesWithoutBottomPanel.Contains(sceneName);

    /// <summary>The bar stays in sight above the loading screen, and takes no taps.</summary>
    public void SetupForLoading() => SetInputAndLayer(accept: false, DrawLayers.Loading);

    public void SetupAfterLoading() => SetInputAndLayer(accept: true, DrawLayers.BottomPanel);

    /// <summary>Shows the spinner; each call needs one <see cref="HideLoading"/>.</summary>
    public void ShowLoading()
    {
        _loadingCalls++;
        View?.ShowLoading();
    }

    public void HideLoading()
    {
        _loadingCalls = Math.Max(_loadingCalls - 1, 0);
        if (_loadingCalls == 0) View?.HideLoading();
    }

    public Vector2 GetUiButtonPosition(PanelType type, bool localCoords) =>
        View?.GetButtonPosition(type, localCoords) ?? Vector2.Zero;

    /// <summary>A likeness of the bar for a screen that has none. The caller shows and destroys it.</summary>
    public BottomPanelPopupUI? CreatePopup() => Helpers.CreateInstance<BottomPanelPopupUI>(Footprint.BottomPanelPopup);

    protected override void OnRegister() => this.WaitForSubsystem<InventoryEventBus>(bus =>
    {
        _inventoryEventBus = bus;
        bus.onItemAdded += OnItemAdded;
    });

    protected override void OnUnregister()
    {
        StopListening();
        _inventoryEventBus?.onItemAdded -= OnItemAdded;
        _inventoryEventBus = null;
    }

    static Template? LoadUiPrefab() => _uiPrefab ??= Helpers.GetPrefab(PathToUI);

    static async Task<Template?> LoadUiPrefabAsync() => _uiPrefab ??= await Helpers.GetPrefabAsync(PathToUI);

    void Listen(BottomPanelUI ui)
    {
        ui.onShopButtonClick += UiOnShopClick;
        ui.onCatButtonClick += UiOnCatClick;
        ui.onPlayButtonClick += UiOnPlayClick;
        ui.onWardrobeButtonClick += UiOnWardrobeClick;
        ui.onQuestButtonClick += UiOnQuestClick;
        ui.onUiDestroy += DestroyUi;
        Map?.OnProgressClick += OnMapProgressClick;
        ListenToQuests();
    }

    void StopListening()
    {
        StopListeningToQuests();
        Map?.OnProgressClick -= OnMapProgressClick;
        if (_ui == null) return;
        _ui.onShopButtonClick -= UiOnShopClick;
        _ui.onCatButtonClick -= UiOnCatClick;
        _ui.onPlayButtonClick -= UiOnPlayClick;
        _ui.onWardrobeButtonClick -= UiOnWardrobeClick;
        _ui.onQuestButtonClick -= UiOnQuestClick;
        _ui.onUiDestroy -= DestroyUi;
    }

    void SetInputAndLayer(bool accept, string sortingLayer)
    {
        _acceptInput = accept;
        if (IsUICreated) View?.canvas?.SortingLayer = sortingLayer;
    }

    /// <summary>A second pet or a first hat opens a tab before its level.</summary>
    void OnItemAdded(InventoryItem item, int amount, Payload payload)
    {
        if (IsUICreated) View?.HandleButtonsState();
    }
}
