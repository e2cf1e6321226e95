using System.Collections;

namespace Purlpaws;

/// <summary>
/// Leads through a level: from the way in over the pause to the way out. As long as there is no map, a won level
/// leads straight to the next one, and a lost one to the <see cref="MapBridge"/>, which offers it again.
/// </summary>
public sealed partial class Game : PseudoScene, IBackable
{
    /// <summary>How long the player looks at a board that is won, and at one that is lost.</summary>
    const float LastLook = 1.8f, LostLook = 1;

    const float PauseTime = 0.4f;

    static Game() => Statics.OnReset(() =>
    {
        CurrentLevel = null;
        CurrentLevelNumber = 0;
        CurrentLevelSplit = "";
    });

    GameScreenMenuUI? menu;
    LevelProfileAsset? asset;
    CancellationTokenSource? dressing;

    /// <summary>The player has been shown the goals.</summary>
    public event Action? onTargetPopupHide;

    /// <summary>With the level's number, whether it is an unlimited one, and whether it is won.</summary>
    public event Action<int, bool, bool>? onLevelEnd;

    /// <summary>The level being played or about to be; null outside levels.</summary>
    public static LevelProfile? CurrentLevel { get; set; }

    public static int CurrentLevelNumber { get; set; }

    /// <summary>Which version of the level it is; empty for the one that everybody gets.</summary>
    public static string CurrentLevelSplit { get; set; } = "";

    /// <summary>An old level is played again, because the map has no more.</summary>
    public bool isUnlimitedLevel { get => field && CurrentLevelNumber >= 1; private set; }

    /// <summary>The speed that the player has chosen for the board; null until the profile is known.</summary>
    public static M3TimeScaleService? TimeScaleService =>
        Core.GetOrDefault<TimeScaleServiceInstaller>()?.TimeScaleService;

    public override string SceneName => Purlpaws.SceneName.Game;
    public override EngineScene Level => EngineScene.Main;

    bool IBackable.CanBack => CanPause || boosterPopup.IsAlive();
    bool IBackable.CanBackMore => true;

    static SceneManager Screens => Core.Get<SceneManager>()!;
    static bool CanPause => Screens.IsSceneFullyLoaded
        && (Core.GetOrDefault<SessionAssistant>()?.currentState == SessionAssistant.State.Field
            || Core.GetOrDefault<IBoosterLogic>() is { isInUse: false });

    void IBackable.Back()
    {
        if (!boosterPopup.IsAlive()) MenuOnClick();
        else if (boosterPopup.crossButton.Enabled) boosterPopup.UIOnDeclineClick();
    }

    /// <summary>The speed in force; the usual one while the player's choice isn't known.</summary>
    public static M3TimeScaleData GetTimeScaleData() => TimeScaleService?.CurrentM3Data
        ?? M3TimeScaleService.GetTimeScaleData(M3TimeScaleService.DEFAULT_M3_TIMESCALE_ID);

    /// <summary>What the level's engine scene holds.</summary>
    public static void BuildScene()
    {
        var backdrop = new Node("Backdrop") { Layer = Match3Scene.Backdrop }
            .Add(new SpriteRenderer { Sprite = Art.Get("scenes/windowsill") });
        backdrop.Node.Add(new FieldBackground { image = backdrop });
        Match3Scene.Build();
        new Node("Board Shadow") { Layer = Match3Scene.Layer }.Add<GameSlotsShadowMaker>();
        new Node("Time Scale").Add<TimeScaleServiceInstaller>();
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        asset = (context as GameSceneContext)?.LevelProfileAsset;
        if (asset != null) (CurrentLevel, CurrentLevelNumber) = (asset.level, asset.levelNumber);
        CurrentLevelSplit = asset?.splitName ?? "";
        isUnlimitedLevel = context is GameSceneContext { isUnlimitedLevel: true };
        Core.Get<CameraManager>()!.BoardSetUp();
        Core.Get<UIManager>()?.RegisterBackable(this);

        var (board, session) = (Core.Get<FieldAssistant>()!, Core.Get<SessionAssistant>()!);
        Core.Map<SessionEventBus>(bus =>
        {
            // The board slows down for the pause, and meanwhile the level can be decided.
            bus.onGameEnd += CloseMenu;
            bus.onNoMoreMoves += GiveUp;
            bus.onReshuffleFailed += GiveUp;
            bus.onBoosterStartPurchase += ShowPurchasePopup;
            bus.onWin += OnWin;
            bus.onLose += OnLose;
        });
        OpenLevelSession(Core.GetOrDefault<SessionEventBus>());
        ShowScreen(asset);
        board.StartLevel();
        TrackLevelStart(isUnlimitedLevel);
        while (!session.isPlaying) yield return null;
        StartRoutine(Play(session));
    }

    protected override IEnumerator OnBeforeExit()
    {
        Tweens.Kill(this);
        TimeScaleUtil.TimeScale = 1;
        dressing?.Cancel();
        CatView.Release();
        Core.Map<Character>(static pet => pet.ClearPreBooster());
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        Core.Map<FieldAssistant>(static board => board.ReleaseField());
        Core.Get<CameraManager>()!.CommonSetUp();
        Core.GetOrDefault<ILevelAnalyticsLogger>()?.CloseLevelSession();
        Core.GetOrDefault<LevelDB>()?.UnLoadLevelProfile(asset);
        (asset, CurrentLevel, CurrentLevelNumber) = (null, null, 0);
        yield break;
    }

    void ShowScreen(LevelProfileAsset? level)
    {
        if (Helpers.CreateInstance<GameUI>(GameUI.Template) is not { } screen) return;
        screen.menuOnClick += MenuOnClick;
        ShowPet(screen);
        screen.Activate(() =>
        {
            screen.Fill(level);
            if (level != null) screen.StarDynPos(StarMarks.Of(level.level));
        });
    }

    /// <summary>The accessories that stand beside it stay at home.</summary>
    void ShowPet(GameUI screen)
    {
        var view = CatView.Get();
        view.ResetInterruptionAnimations();
        screen.SetCatView(view);
        dressing = new CancellationTokenSource();
        Core.Get<Character>()?.ShowPet(view, AccessorySortMask.Neck | AccessorySortMask.Head, dressing.Token).Forget();
    }

    IEnumerator Play(SessionAssistant session)
    {
        while (!Screens.IsSceneFullyLoaded) yield return null;
        // TODO(level-flow): when the popup with the goals has gone
        onTargetPopupHide.SafeInvoke();
        LayPlate();
        SceneHelper.LogEnableScene(Scene.Game);
        CountAttempt();
        LogLevelBegin();
        session.OnGameplayStart();
    }

    /// <summary>The game stands still until the player has decided.</summary>
    void MenuOnClick()
    {
        if (!CanPause || menu.IsAlive()) return;
        Core.GetOrDefault<IBoosterLogic>()?.Cancel();
        menu = Helpers.CreateInstance<GameScreenMenuUI>(GameScreenMenuUI.Template);
        if (menu == null) return;
        PlayTimescaleTween(0);
        menu.backOnClick = CloseMenu;
        menu.quitOnClick = () =>
        {
            CloseMenu();
            Quit();
        };
        menu.Activate();
    }

    void CloseMenu()
    {
        if (menu == null) return;
        PlayTimescaleTween(1);
        menu.HideAndDestroy();
        menu = null;
    }

    void PlayTimescaleTween(float to)
    {
        Tweens.Kill(this);
        Tweens.Value(TimeScaleUtil.TimeScale, to, PauseTime, static scale => TimeScaleUtil.TimeScale = scale)
            .On(Clock.Unscaled).Id(this).LivingWith(this);
    }

    void Quit()
    {
        LogQuit();
        // In this order: whoever leaves needs no comfort.
        Screens.LoadScene(Purlpaws.SceneName.Map);
        Core.GetOrDefault<SessionAssistant>()?.Abandon();
    }

    void OnWin()
    {
        onLevelEnd.SafeInvoke(CurrentLevelNumber, isUnlimitedLevel, true);
        SceneHelper.PlayMusicForScene(Scene.WinScreen);
        LogLevelEnd(ELevelResultName.complete);
        TrackWin(Core.Get<SessionAssistant>()!);
        SaveProgress(Math.Max(1, GetStarsEarned()));
        StartRoutine(GoOn(CurrentLevelNumber + 1));
    }

    static int GetStarsEarned()
    {
        var level = CurrentLevel!;
        int score = Core.Get<SessionAssistant>()!.score;
        if (score >= level.thirdStarScore) return 3;
        return score >= level.secondStarScore ? 2 : score >= level.firstStarScore ? 1 : 0;
    }

    static void SaveProgress(int stars)
    {
        if (Core.GetOrDefault<ProfileAssistant>() is not { } profile) return;
        int best = profile.userProfile.GetStars(CurrentLevelNumber);
        profile.userProfile.SetStars(CurrentLevelNumber, stars);
        TellNewStars(best, stars);
        if (profile.CurrentLevel == CurrentLevelNumber
            && Core.GetOrDefault<LevelDB>()?.FindLevelInfo(CurrentLevelNumber + 1) != null)
            profile.AddLevel(1);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>After the save has them: quests count the three-star levels there.</summary>
    static void TellNewStars(int best, int stars)
    {
        if (stars <= best || Core.GetOrDefault<SessionEventBus>() is not { } bus) return;
        var ability = Core.Get<SessionAssistant>()!.userStats.SelectedActiveAbilityType;
        for (int star = best + 1; star <= stars; star++) bus.GetStar((StarType)star, ability);
        if (stars == 3) bus.Win3Stars();
    }

    static void GiveUp()
    {
        Core.Get<SessionEventBus>()!.GameScreenEvent(GameScreenEventType.Lose);
        AudioAssistant.Shot("YouLose");
        Core.Get<SessionAssistant>()!.GameLose();
    }

    void OnLose()
    {
        LogLevelEnd(ELevelResultName.fail);
        onLevelEnd.SafeInvoke(CurrentLevelNumber, isUnlimitedLevel, false);
        TrackLoss();
        if (!Screens.IsSceneFullyLoaded) return;
        SceneHelper.PlayMusicForScene(Scene.LoseScreen);
        StartRoutine(GoToMap());
    }

    static IEnumerator GoOn(int next)
    {
        yield return Wait.RealSeconds(LastLook);
        var levels = Core.Get<LevelDB>()!;
        var search = levels.FindLevelInfo(next) == null ? null : levels.FindLevelProfileAsset(next);
        yield return search;
        if (search?.Result is { } level)
            Screens.LoadScene(Purlpaws.SceneName.Game,
                new GameSceneContext { LevelProfileAsset = level, ForceReloadEngineScene = true });
        else
            Screens.LoadScene(Purlpaws.SceneName.Map);
    }

    static IEnumerator GoToMap()
    {
        int level = CurrentLevelNumber;
        yield return Wait.RealSeconds(LostLook);
        if (!Screens.IsSceneFullyLoaded) yield break;
        Screens.LoadScene(Purlpaws.SceneName.Map, new MapSceneContext { previousLevel = level });
    }
}
