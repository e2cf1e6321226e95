using System.Collections;

namespace Purlpaws;

/// <summary>
/// The screen on which a garment is coloured and knitted. It holds the rules; <see cref="KnittingUI"/> is what the
/// player sees. It is a service only while it is the current screen.
/// </summary>
public sealed partial class Knitting : PseudoScene, IBackable, IKnittingPrices
{
    public enum EScreenMode { Knitting = 0, FinishKnitting = 1, PatternStore = 2 }

    /// <summary>Seconds in which a layer's stitches appear, and between two layers.</summary>
    const float KnitInTime = 0.7f, KnitInStagger = 0.25f;

    // There from OnBeforeEnter to OnBeforeExit.
    KnittingUI _knittingUI = null!;

    /// <summary>The garment of this visit, and the way back from it.</summary>
    KnittingSceneContext visit = new();

    ItemView? _knittingItemView;
    CancellationTokenSource _cts = new();
    EScreenMode _currentMode;

    /// <summary>How many copies of the garment the player had on entering.</summary>
    int _knittingIteration;

    bool _acceptInput, _firstTimeKnitting;

    public override string SceneName => Purlpaws.SceneName.Knitting;
    public override EngineScene Level => EngineScene.Menu;

    public Item? KnittingItem { get; private set; }

    /// <summary>The piece on the needles; only a timed knitting has one.</summary>
    public InventoryItem? KnittingInventoryItem { get; private set; }

    /// <summary>The GUID of the garment that is knitted after this one; empty for none.</summary>
    public string NextItemGuid { get; set; } = "";

    /// <summary>The screen is set up.</summary>
    public bool OnBeforeComplete { get; private set; }

    public bool IsShowing => _knittingUI.IsAlive() && _knittingUI.Node.ActiveInHierarchy && !isLeaving;

    static Inventory Belongings => Core.Get<Inventory>()!;
    static KnittingCollectGroupDataBase Report => AnalyticHelper.knittingCollectGroupData;

    /// <summary>The tracker of the first knitting; null if the garment has been knitted before.</summary>
    IOnboardingAnalyticsTracker? Onboarding =>
        _firstTimeKnitting ? Core.GetOrDefault<IOnboardingAnalyticsTracker>() : null;

    List<ItemPartView> Parts => _knittingItemView?.parts ?? [];

    /// <summary>The parts that need yarn. Their backs follow them.</summary>
    IEnumerable<ItemPartView> Layers =>
        Parts.Where(static part => part.partName.Contains("layer") && !part.partName.Contains(PartNames.Back));

    IEnumerable<KnittingPriceTag> PriceTags => Parts.Select(static part => part.priceTag).OfType<KnittingPriceTag>();

    /// <summary>The screen from which the player has come.</summary>
    public Scene GetPrevScene() => Core.Get<SceneController>() is not { } scenes ? Scene.Splash
        : scenes.CurrentScene == Scene.Knitting ? scenes.PrevScene : scenes.CurrentScene;

    /// <summary>The colour of each layer that costs yarn, for the analytics.</summary>
    public List<ChipColor> GetKnittingItemColors()
    {
        if (KnittingItem == null) EngineLog.Error("KnittingItem is null!");
        return [.. CostedParts.Select(static part =>
            ColorViewSettings.TryGetColor(part.currentColorType, out _) ? part.currentColorType : ChipColor.None)];
    }

    protected override void OnCreate() => Core.Get<SceneManager>()?.SceneLoaded += Begin;

    protected override void OnEnable()
    {
        _cts = new CancellationTokenSource();
        if (Core.Exists<Knitting>())
        {
            Node.Destroy();
            return;
        }
        Core.Register(this);
        Core.Register<IKnittingPrices>(this);
        Device.Quitting += ReturnUsedMaterials;
    }

    protected override void OnFrame()
    {
        if (!_acceptInput) return;
        KnitByTap();
        WatchTimer();
    }

    protected override void OnDisable()
    {
        _cts.Cancel();
        _cts.Dispose();
        _knittingItemView = null;
        Device.Quitting -= ReturnUsedMaterials;
        if (Core.GetOrDefault<Knitting>() != this) return;
        Core.Unregister(this);
        Core.Unregister<IKnittingPrices>(this);
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        yield return Enter(context as KnittingSceneContext ?? new());
    }

    protected override IEnumerator OnBeforeExit()
    {
        CatView.Release();
        Report.Clear();
        KnittingCommandHolder.Reset();
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        // The garment and the patterns give their assets back as the screen goes.
        _knittingUI.Alive()?.Node.Destroy();
        (Coils, NextItemGuid) = ([], "");
        (KnittingItem, KnittingInventoryItem, _currentButton, missingYarnPopup) = (null, null, null, null);
        _acceptInput = _checkTimer = _isInTutorial = OnBeforeComplete = isBusy = isLeaving = false;
        yield break;
    }

    async Task Enter(KnittingSceneContext context)
    {
        (visit, KnittingItem, NextItemGuid) = (context, context.PatternItem, context.NextItemGuid);
        (_acceptInput, _currentMode) = (false, EScreenMode.Knitting);
        KnittingCommandHolder.Reset();
        Core.Get<CameraManager>()?.CommonSetUp();
        CreateScreen();
        if (KnittingItem is not { } item || !CanResume() || !await PutOnTable(item)) return;

        string resumed = context.InventoryReferenceGuid;
        _firstTimeKnitting = context.IsFirstTime || Belongings.GetItemWithParamsByBaseGUID(item.guid) == null
            || TimeKnittingManager.IsFirstTimeKnittingForItem(resumed);
        _knittingUI.SetupItemCaption(item.localizedName.value);
        await FillKnittingButtonsInitial();
        _knittingUI.ResolveButtonTittle(_firstTimeKnitting);
        foreach (var tag in PriceTags) tag.Wiggle();
        // A lesson hides the text, too, but only once the curtain is open.
        if (Coils.Count <= 1 || PlayerSave.Character.swappedYarn
            || Core.GetOrDefault<ILessons>()?.HasLessonWaitingAt(Purlpaws.SceneName.Knitting) == true)
            _knittingUI.DisableColoriseText();

        if (string.IsNullOrEmpty(resumed)) await RandomColoring();
        else await SetupUiForTimeKnit(resumed, context.WasAccelerated);
        OfferWaysOut();
        _knittingUI.Show();
        OnBeforeComplete = true;

        Onboarding?.TrackStartKnitting(OnboardingAction.Start);
        (Report.openColors, Report.openFrom) = (GetKnittingItemColors(), GetPrevScene().ToAnalyticSctring());
    }

    void CreateScreen()
    {
        var ui = _knittingUI = Helpers.CreateInstance<KnittingUI>(Footprint.Knitting, Node)!;
        ui.onBackButtonClick += BackButtonOnClick;
        ui.onSkipButtonClick += BackButtonOnClick;
        ui.onReadyButtonClick += PressReady;
        ui.onTraceriesShopButtonClick += TraceriesShopButtonOnClick;
        ui.onPurchaseButtonClick += package => PurchasePatternOnClick(package).Forget();
        ui.onParticleButtonClick += PrepareFinishParticles;
        ui.onPlayClick += PlayOnClick;
        ui.onAccelerateClick += AccelerateOnClick;
        ui.onStopClick += StopOnClick;
        ui.onCollectClick += CollectOnClick;
        ui.MoveToScreen(EScreenMode.Knitting, animate: false);
    }

    /// <returns>False if there is nothing to knit.</returns>
    async Task<bool> PutOnTable(Item item)
    {
        _knittingIteration = Belongings.GetBaseItemsCount(item.guid);
        try
        {
            if ((_knittingItemView = await ItemLease.Load(item, _cts.Token)) is not { } view) return false;
            KnittingUI.SetKnittingItem(view, _knittingUI.itemRoot);
            view.Setup(item, EItemPartViewMode.KnittingView);
            // Without a layer of its own it is drawn where it stands on the canvas: over the mat, under the needles.
            foreach (var picture in view.Node.GetAllBelow<Drawable>(inactive: true)) picture.SortingLayer = null;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"The garment {item.name} cannot be put on the needles: {error.Message}");
            return false;
        }
        if (!Layers.Any()) EngineLog.Error($"The garment {item.name} has no layers to knit");
        return Layers.Any();
    }

    /// <summary>The player sees the table.</summary>
    void Begin(Scene scene)
    {
        if (scene != Scene.Knitting || !IsActive) return;
        if (!OnBeforeComplete)
        {
            GiveUp();
            return;
        }
        _acceptInput = true;
        if (KnittingInventoryItem != null) return;
        KnitLayersIn();
        if (Layers.Any(static layer => layer.IsColored)) _knittingUI.PlayKnittingSound("UseColor");
    }

    void KnitLayersIn()
    {
        foreach (var (index, layer) in Layers.Index()) layer.KnitIn(KnitInTime).After(index * KnitInStagger);
    }
}
