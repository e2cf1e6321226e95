using System.Collections;

namespace Purlpaws;

/// <summary>
/// Leads through a level. This file is the way in and the way out; <c>Game.Start</c> runs up to the first move,
/// <c>.Menu</c> pauses and quits, <c>.Offer</c> sells moves, <c>.Result</c> records how it ended, <c>.Win</c> and
/// <c>.Loss</c> show that, and <c>.After</c> decides where the player goes next. The object outlives its levels, so
/// each entry resets what the last one has left.
/// </summary>
public sealed partial class Game : PseudoScene, IBackable, IBoosterScreen
{
    /// <summary>Tints the window of a level at night.</summary>
    static readonly Color dusk = Color.Parse("#8E88B4");

    GameUI? _ui;
    CoinView? _coinIcon;
    LevelProfileAsset? _levelProfile;
    CancellationTokenSource? dressing;
    bool _acceptInput, _playingOnCurrentLevel;

    /// <summary>An envelope or a part of a pattern is still to be won in this level.</summary>
    bool haveActiveQuest;

    /// <summary>What the level's envelope has paid.</summary>
    ItemReward? envelopeGift;

    bool haveTutorialQuest;

    /// <summary>Raised with true for the furthest level that the player has reached, and for an endless one.</summary>
    public event Action<bool>? onLevelAboutToCreate;

    public event Action<GameUI>? onGameUICreated;

    // What the board knows, for the screens around it.
    public static LevelProfile? CurrentLevel { get => LevelInPlay.Profile; set => LevelInPlay.Profile = value; }
    public static int CurrentLevelNumber { get => LevelInPlay.Number; set => LevelInPlay.Number = value; }
    public static string CurrentLevelSplit { get => LevelInPlay.Split; set => LevelInPlay.Split = value; }
    public static bool IsEndless => LevelInPlay.IsEndless;
    public bool isUnlimitedLevel => LevelInPlay.IsEndless;
    public static M3TimeScaleService? TimeScaleService => M3TimeScaleService.Current;
    public static M3TimeScaleData GetTimeScaleData() => M3TimeScaleService.GetTimeScaleData();

    /// <summary>Like <see cref="IsEndless"/>, but known to the next screen, when the level is gone.</summary>
    internal bool WasEndless { get; private set; }

    /// <summary>The pet and the popup with the goals wait until a lesson clears this.</summary>
    public bool _waitForTutorial { get; set; }

    public bool isAcceptInput => _acceptInput && Core.GetOrDefault<SessionAssistant>() is { iteraction: true };

    public override string SceneName => Purlpaws.SceneName.Game;
    public override EngineScene Level => EngineScene.Main;

    /// <summary>The player has the first lessons behind them.</summary>
    internal static bool IsFtueCompleted => Profile.persistedData.questProgressData.FTUECompleted;

    // The splash lets nobody into a level before these are there.
    static SceneManager Screens => Core.Get<SceneManager>()!;
    static UserProfile Profile => Core.Get<ProfileAssistant>()!.userProfile;
    static ImportantData Saved => Profile.persistedData.importantData;
    static Inventory Inventory => Core.Get<Inventory>()!;
    static ILessons? Lessons => Core.GetOrDefault<ILessons>();

    // These come with the level's engine scene.
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static SessionEventBus Bus => Core.Get<SessionEventBus>()!;

    /// <summary>The level is the furthest that the player has reached.</summary>
    internal static bool IsCurrentLevel => CurrentLevel != null && Saved.currentLevel == CurrentLevelNumber;

    /// <summary>What the level's engine scene holds.</summary>
    public static void BuildScene()
    {
        var backdrop = new Node("Backdrop") { Layer = Match3Scene.Backdrop }.Add<SpriteRenderer>();
        backdrop.Node.Add(new FieldBackground { image = backdrop });
        backdrop.Node.Add<LoadNight>().OnNightModeChange += isNight => backdrop.Color = isNight ? dusk : Color.White;
        Match3Scene.Build();
        new Node("Board Shadow") { Layer = Match3Scene.Layer }.Add<GameSlotsShadowMaker>();
        new Node("Time Scale").Add<TimeScaleServiceInstaller>();
        new Node("Golden Fishes").Add<GoldenFishesMatch3Switcher>();
        new Node("Multicolour Reward").Add<MulticolorRewardManager>();
    }

    /// <summary>Starts to build the board.</summary>
    /// <param name="register">Makes it the <see cref="CurrentLevel"/>.</param>
    public void StartLevel(LevelProfileAsset? asset, bool register)
    {
        if (asset == null) return;
        _levelProfile = asset;
        EngineLog.Info($"[GAME] :: Set last visited level {asset.levelNumber}");
        if (register)
            (CurrentLevel, CurrentLevelNumber, CurrentLevelSplit) = (asset.level, asset.levelNumber, asset.splitName);
        Saved.lastVisitedLevel = isUnlimitedLevel ? Saved.currentLevel - 1 : asset.levelNumber;
        _playingOnCurrentLevel = isUnlimitedLevel
            || (Saved.currentLevel == asset.levelNumber && !LevelsHelper.IsUnlimitedLevels());
        onLevelAboutToCreate.SafeInvoke(_playingOnCurrentLevel);
        Core.Get<FieldAssistant>()!.StartLevel();
        TrackLevelStart();
    }

    public override IEnumerator OnEnter(SceneContext? context)
    {
        yield return base.OnEnter(context);
        if (!Session.isPlaying)
        {
            GameLogger.Match3.Error("Level {0} cannot be started. Returning to Map", CurrentLevelNumber);
            Screens.LoadScene(Purlpaws.SceneName.Map);
            yield break;
        }
        StartRoutine(OnEnterCor());
        Core.GetOrDefault<OrvantaController>()?.CheckUserAuth();
        Core.GetOrDefault<ILevelAnalyticsLogger>()?.OpenLevelSession();
    }

    public override IEnumerator OnExit()
    {
        yield return base.OnExit();
        Core.GetOrDefault<ILevelAnalyticsLogger>()?.CloseLevelSession();
        Session.StopAllRoutines();
        Core.GetOrDefault<LevelDB>()?.UnLoadLevelProfile(_levelProfile);
        (_levelProfile, CurrentLevel, CurrentLevelNumber, CurrentLevelSplit) = (null, null, 0, "");
    }

    /// <summary>Shows the backdrop. Other threads draw it while the board is built.</summary>
    static IEnumerator ShowBackdrop()
    {
        string art = Backdrops.ArtOf(CurrentLevelNumber);
        yield return Art.Preload([art]);
        FieldBackground.background = Art.Get(art);
        Nodes.First<FieldBackground>()?.LoadBackground();
    }

    /// <summary>The level's screens go with its engine scene, and their listeners with them.</summary>
    public override void CleanBeforeSceneDestroyed() =>
        (_ui, PopupUI, _winUi, _noMoreMovesUI, _timeKnitPopup, _coinIcon) = (null, null, null, null, null, null);

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        var entry = context as GameSceneContext;
        _acceptInput = _checkTime = hasBegun = hasChosen = CheckAbilities = IsUnderWay = false;
        _time = 0;
        undoPurchase = null;
        _waitForTutorial = entry is { WaitForTutorial: true } && Lessons is { StartWithPetChoice: true };
        if (_waitForTutorial) Windowsill.Preload();
        LevelInPlay.IsEndless = WasEndless = entry is { isUnlimitedLevel: true };
        StartLevel(entry?.LevelProfileAsset, register: true);
        if (_levelProfile == null) yield break;

        var backdrop = StartRoutine(ShowBackdrop());
        Core.Get<CameraManager>()!.BoardSetUp();
        Core.Get<UIManager>()?.RegisterBackable(this);
        AnalyticHelper.wallClockStartTime = UnbiasedTime.Now;
        Listen(Bus);
        SceneHelper.LogEnableScene(Scene.PreLevel);
        FindQuests();
        CreateHud(_levelProfile);
        TakeCurtainMenu();
        StartRoutine(CreateCatRoutine());

        // The board is built behind the loading screen, and the popup counts its goals on it.
        while (Core.Get<FieldAssistant>()!.loading) yield return null;
        yield return backdrop;
        if (Session.isPlaying) CreateStartPopup();
    }

    protected override IEnumerator OnBeforeExit()
    {
        _playingOnCurrentLevel = false;
        preDefinedSlot = null;
        DeactivateCurtainMenu();
        dressing?.Cancel();
        CatView.Release();
        Core.Map<Character>(static pet => pet.ClearPreBooster());
        UserStats.Current.SelectedActiveAbility = null;
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        Core.Map<FieldAssistant>(static board => board.ReleaseField());
        Core.Get<CameraManager>()!.CommonSetUp();
        yield break;
    }

    /// <summary>
    /// Subscribes to the level's events. The bus is removed with the level, so nothing has to be unsubscribed.
    /// </summary>
    void Listen(SessionEventBus bus)
    {
        bus.onWin += GameOnWin;
        bus.onTargetReached += TryCancelNoMoreMoves;
        bus.onNoMoreMoves += GameOnNoMoreMoves;
        bus.onLose += GameOnLose;
        // The board slows down for the pause, and meanwhile the level can be decided.
        bus.onGameEnd += EndPause;
        bus.onStateChange += OnSessionAssistantStateChange;
        bus.onBoosterStartPurchase += ShowPurchasePopup;
        Session.DebugWinStarted += static () => DebugProfileAssistant.CompleteEnvelopes(CurrentLevelNumber);
        ListenForAnalytics(bus);
    }

    void OnSessionAssistantStateChange(SessionAssistant.State last, SessionAssistant.State now)
    {
        if (now != SessionAssistant.State.BonusGame) return;
        _acceptInput = false;
        SceneHelper.PlayMusicForScene(Scene.BonusGame);
    }

    void FindQuests()
    {
        var open = Core.GetOrDefault<QuestManager>()?.GetAllQuestsForLevel(CurrentLevelNumber)
            .FindAll(static quest => quest.state != Quest.State.Completed) ?? [];
        haveActiveQuest = open.Exists(IsPrizeQuest);
        envelopeGift = null;
        haveTutorialQuest = open.Exists(static quest => Lessons?.HasLesson(quest.guid) == true);
    }

    static bool IsPrizeQuest(Quest quest) => quest.questType is QuestType.AcquirePatternPart or QuestType.Envelope;

    void CreateHud(LevelProfileAsset asset)
    {
        if ((_ui = Helpers.CreateInstance<GameUI>(GameUI.Template)) is not { } hud) return;
        onGameUICreated.SafeInvoke(hud);
        hud.menuOnClick += () => _curtainMenuUI?.OnCurtainMenuButtonClick();
        hud.Activate(() =>
        {
            hud.Fill(asset, isUnlimitedLevel);
            hud.StarDynPos(StarMarks.Of(asset.level));
        });
    }

    /// <summary>Creates the pet on its shelf. Accessories that would stand beside it stay at home.</summary>
    IEnumerator CreateCatRoutine()
    {
        while (_waitForTutorial) yield return null;
        var view = CatView.Get();
        view.ResetInterruptionAnimations();
        _ui?.SetCatView(view);
        dressing = new CancellationTokenSource();
        DressPet(view, dressing.Token).Forget();
    }

    async Task DressPet(CatView view, CancellationToken token)
    {
        if (Core.Get<Character>() is not { } pet) return;
        await pet.ShowPet(view, AccessorySortMask.Neck | AccessorySortMask.Head, token);
        if (token.IsCancellationRequested) return;
        view.MoveClothesUnderRoot();
        _ui?.FitCat();
    }

    /// <summary>A currency bar of the level's own, above a popup and its backdrop.</summary>
    /// <param name="showCurrency">The gems, or no counter at all.</param>
    void CreateCoinView(BaseUI popup, Node parent, CoinViewAnchor anchor, bool showCurrency)
    {
        _coinIcon = CoinView.Prefab.Instantiate(parent);
        _coinIcon.SetAnchor(anchor);
        _coinIcon.ApplySetupFlags(showCurrency ? CoinView.Setups.Gems : CoinView.Setups.None);
        if (popup.canvas is { } below)
            _coinIcon.SetProperties(new(below, enabled: true) { sortingOrder = below.SortingOrder + 1 });
    }

    /// <summary>Tells a player who is short of money how much is missing.</summary>
    static void OfferCurrency(Package package, int discount, string reason)
    {
        int missing = Core.Get<StoreManager>()!.GetMissingCurrencyAmount(package, 1, discount);
        Core.Get<UIManager>()?.InstantiateBuyCoins(null, package.Price.type, missing);
        AnalyticsIapReasons.Set(reason);
    }
}
