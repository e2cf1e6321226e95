/*
 * Holds the player at the splash until the game's data is ready, then loads the first real scene.
 * On entering, it subscribes to the splash screen and lets it play; the screen's ReadyToContinue
 * event starts ContinueToScene. That routine waits for disk space, the clock, the profile, the
 * quests and the save, completes the opening quests, and chooses between a level, the knitting
 * scene and the map. On leaving, it unsubscribes and moves the splash to the loading layer.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// The first screen: lets the splash play until the game is ready, then decides where the player goes.
/// </summary>
public sealed class Splash : PseudoScene
{
    /// <summary>Quests of the first hour that the start itself completes.</summary>
    static readonly string[] completedAtStart =
    [
        TutorialController.TUTORIAL_TARGET_SCORE_GUID,
        TutorialController.TUTORIAL_SELECT_LEVEL_GUID,
        TutorialController.TUTORIAL_PLAY_BUTTON_GUID,
    ];

    const string ChoosePetQuest = TutorialController.TUTORIAL_SELECT_CAT_GUID;
    const string FirstKnittingQuest = TutorialController.TUTORIAL_SECOND_KNITTING_GUID;

    /// <summary>
    /// A static value would outlive a reset of the game, so the chosen level is cleared with the
    /// other statics.
    /// </summary>
    static Splash() => Statics.OnReset(static () => ChosenLevel = null);

    SplashScreen? _splash;

    /// <summary>A level that was asked for on the command line goes before all others.</summary>
    public static LevelProfileAsset? ChosenLevel { get; set; }

    public override string SceneName => Purlpaws.SceneName.SplashScreen;
    public override EngineScene Level => EngineScene.Splash;

    static SceneManager Screens => Core.Get<SceneManager>()!;

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        // The handler is attached before AllowPlay is set: the splash waits for that flag before
        // it gets to ReadyToContinue, so the event cannot be missed.
        this.WaitForSubsystem<SplashScreen>(splash =>
        {
            _splash = splash;
            splash.ReadyToContinue += OnSplashScreenReadyToContinue;
            splash.AllowPlay = true;
        });
        yield break;
    }

    protected override IEnumerator OnBeforeExit()
    {
        // The splash screen is kept across scenes and outlives this one, so the handler has to be
        // taken off here.
        _splash?.ReadyToContinue -= OnSplashScreenReadyToContinue;
        // Until now it left the notices of the start in sight; the first screen's buttons and popups lie behind it.
        _splash?.Node.Get<Canvas>()?.SortingLayer = DrawLayers.Loading;
        _splash = null;
        yield break;
    }

    void OnSplashScreenReadyToContinue() => StartRoutine(ContinueToScene());

    /// <summary>
    /// The waits come before all else because the code after them takes the quest manager and the
    /// profile for granted, and reads the player's progress from the save.
    /// </summary>
    IEnumerator ContinueToScene()
    {
        // Looked up once; where there is no checker, the start goes on without this wait.
        var disk = Nodes.First<DiskSpaceChecker>();
        while (disk is { enoughSpace: false }) yield return null;
        while (!UnbiasedTime.Synced) yield return null;
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static quests => quests.isInitialised);
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);

        var quests = Core.Get<QuestManager>()!;
        foreach (string guid in completedAtStart) TutorialHelper.CompleteQuest(quests.GetQuest(guid));

        var progress = PlayerSave.Quests;
        // The first match wins: a chosen level goes even before an unfinished tutorial, and a
        // completed one leads to the map whatever step is still stored. Steps other than Knitting
        // and Level lead to the map too.
        if (ChosenLevel != null) Play(ChosenLevel);
        else if (progress.FTUECompleted) GoToMap();
        else if (progress.currentFTUEStep == FTUEStepType.Knitting) GoToKnitting();
        else if (progress.currentFTUEStep == FTUEStepType.Level) yield return GoToLevel();
        else GoToMap();
    }

    static void GoToMap() => Screens.LoadScene(Purlpaws.SceneName.Map, withFading: false);

    async Task GoToLevel()
    {
        int current = Core.Get<ProfileAssistant>()!.CurrentLevel;
        // Without a level database, or without a profile for the current number, this is null and
        // the player lands on the map.
        var level = Core.Get<LevelDB>() is { } levels ? await levels.FindLevelProfileAsset(current) : null;
        // Fast mode also turns off WaitForTutorial in Play, so the pet is given here rather than
        // chosen there.
        if (Helpers.EditorFastMode) Character.GiveFirstPet();
        if (level != null) Play(level);
        else GoToMap();
    }

    /// <summary>
    /// WaitForTutorial is true unless the pet quest is completed: a quest that cannot be found has
    /// no state, which differs from Completed, so it counts as still open. Fast mode makes it false
    /// without asking the quest manager.
    /// </summary>
    static void Play(LevelProfileAsset level) => Screens.LoadScene(Purlpaws.SceneName.Game, new GameSceneContext
    {
        LevelProfileAsset = level,
        WaitForTutorial = !Helpers.EditorFastMode
            && Core.Get<QuestManager>()!.GetQuest(ChoosePetQuest)?.state != Quest.State.Completed,
    }, withFading: false);

    static void GoToKnitting()
    {
        // Without a garment to knit, the player must not be stuck here.
        if (FirstGarment() is { } garment)
            Screens.LoadScene(Purlpaws.SceneName.Knitting, ContextFor(garment), withFading: false);
        else
            GoToMap();
    }

    /// <summary>
    /// Takes the garment from the quest's own success conditions, so it follows the quest data. The
    /// first knitting trigger decides; a missing quest, trigger or item database gives null, which
    /// sends the player to the map.
    /// </summary>
    static Item? FirstGarment()
    {
        foreach (var condition in Core.Get<QuestManager>()!.GetQuest(FirstKnittingQuest)?.successConditions ?? [])
            if (condition is ConditionTrigger { trigger: ItemKnittedTrigger knitted })
                return Core.GetOrDefault<ItemDB>()?.GetItem(knitted.itemGuid);
        return null;
    }

    static KnittingSceneContext ContextFor(Item garment)
    {
        var inventory = Core.Get<Inventory>()!;
        // Looks for a copy of the garment that is already being knitted, so that the scene can
        // resume it. With two copies and just the second in progress, the second's reference GUID
        // is taken; with none, the text stays empty.
        string onNeedles = inventory.GetInventoryItemsByBaseGUID(garment.guid).Where(inventory.HaveParams)
            .FirstOrDefault(static item => TimeKnittingManager.ItemIsKnitting(item.referenceGUID))?.referenceGUID ?? "";
        return new KnittingSceneContext
        {
            InventoryReferenceGuid = onNeedles,
            PatternItem = garment,
            PreviousScene = Purlpaws.SceneName.Game,
            IsFirstTime = TimeKnittingManager.IsFirstTimeKnittingForItem(onNeedles),
            WasAccelerated = TimeKnittingManager.ItemIsReady(onNeedles),
        };
    }
}
