using System.Collections;

namespace Purlpaws;

/// <summary>Leads through a level: from the way in over the offers to the way out.</summary>
public sealed partial class Game : PseudoScene, IBackable
{
    /// <summary>How long the player looks at the end of a level.</summary>
    const float LastLook = 2.5f;

    static Game() => Statics.OnReset(() =>
    {
        CurrentLevel = null;
        CurrentLevelNumber = 0;
    });

    /// <summary>The level being played or about to be; null outside levels.</summary>
    public static LevelProfile? CurrentLevel { get; set; }

    public static int CurrentLevelNumber { get; set; }

    public override string SceneName => Purlpaws.SceneName.Game;
    public override EngineScene Level => EngineScene.Main;

    bool IBackable.CanBack => Core.Get<SceneManager>()!.IsSceneFullyLoaded;
    bool IBackable.CanBackMore => false;

    /// <summary>The player gives up.</summary>
    void IBackable.Back()
    {
        Core.GetOrDefault<SessionAssistant>()?.Abandon();
        Core.Get<SceneManager>()!.LoadScene(Purlpaws.SceneName.Map);
    }

    /// <summary>What the level's engine scene holds.</summary>
    public static void BuildScene()
    {
        new Node("Backdrop") { Layer = Match3Scene.Backdrop }.Add(new SpriteRenderer { Sprite = Art.Get("scenes/windowsill") });
        Match3Scene.Build();
        new Node("Time Scale").Add<TimeScaleServiceInstaller>();
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        if (context is GameSceneContext { LevelProfileAsset: { } asset })
            (CurrentLevel, CurrentLevelNumber) = (asset.profile, asset.levelNumber);
        Core.Get<CameraManager>()!.BoardSetUp();
        Core.Get<UIManager>()?.RegisterBackable(this);

        var (board, session) = (Core.Get<FieldAssistant>()!, Core.Get<SessionAssistant>()!);
        Core.Map<SessionEventBus>(bus =>
        {
            bus.onNoMoreMoves += session.GameLose;
            bus.onReshuffleFailed += session.GameLose;
            bus.onWin += OnWin;
            bus.onLose += OnLose;
        });
        ShowScreen();
        board.StartLevel();
        while (!session.isPlaying) yield return null;
        StartRoutine(Play(session));
    }

    protected override IEnumerator OnBeforeExit()
    {
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        Core.Get<CameraManager>()!.CommonSetUp();
        (CurrentLevel, CurrentLevelNumber) = (null, 0);
        yield break;
    }

    static void ShowScreen()
    {
        if (Helpers.CreateInstance<GameUI>(GameUI.Template) is not { } screen) return;
        screen.SetCatView(CatView.Create("bramble"));
        screen.Activate(() =>
        {
            screen.Fill(level);
            screen.StarDynPos(StarMarks.Of(level.profile.firstStarScore, level.profile.secondStarScore, level.profile.thirdStarScore));
        });
    }

    static IEnumerator Play(SessionAssistant session)
    {
        while (!Core.Get<SceneManager>()!.IsSceneFullyLoaded) yield return null;
        SceneHelper.LogEnableScene(Scene.Game);
        session.OnGameplayStart();
    }

    void OnWin()
    {
        SceneHelper.PlayMusicForScene(Scene.WinScreen);
        if (Core.GetOrDefault<ProfileAssistant>() is { } profile && profile.CurrentLevel == CurrentLevelNumber
            && Core.GetOrDefault<LevelDB>()?.FindLevelInfo(CurrentLevelNumber + 1) != null)
        {
            profile.AddLevel(1);
            SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        }
        StartRoutine(GoToMap());
    }

    void OnLose()
    {
        if (!Core.Get<SceneManager>()!.IsSceneFullyLoaded) return;
        SceneHelper.PlayMusicForScene(Scene.LoseScreen);
        StartRoutine(GoToMap());
    }

    static IEnumerator GoToMap()
    {
        yield return Wait.RealSeconds(LastLook);
        if (Core.Get<SceneManager>() is { IsSceneFullyLoaded: true } screens) screens.LoadScene(Purlpaws.SceneName.Map);
    }
}
