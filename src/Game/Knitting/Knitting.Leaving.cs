/*
 * Chooses where the player goes after the knitting table and builds the context the next scene
 * starts with. The back, skip and play buttons lead to GotoPreviousScene, which looks at
 * NextItemGuid first and then at visit.PreviousScene; GiveUp does the same for a failed set-up,
 * except that a player from a level goes straight to the map. Each route ends in Goto. isBusy and
 * _acceptInput hold off further presses meanwhile, and OnBeforeExit resets them together with
 * isLeaving.
 */
using Purlpaws.DLC;
using static Purlpaws.WardrobeScreen;

namespace Purlpaws;

// The ways out: to the next garment or level, or back to the screen before.
public sealed partial class Knitting
{
    static readonly LocalizedString cannotKnit = new() { localizationKey = "knitting/cannot_knit" };

    /// <summary>
    /// Set once GotoPreviousScene has decided to leave, so that a second call returns at once.
    /// IsShowing is false from then on.
    /// </summary>
    bool isLeaving;

    public bool CanBack => _acceptInput && !isBusy && !_knittingUI.DressItemSequenceStarted;
    public bool CanBackMore => _currentMode == EScreenMode.PatternStore;

    public void Back() => BackButtonOnClick();

    public static bool HaveComplAchievementsOrQuests() => Core.Get<ICompletedTasks>()!.AreWaiting;

    public static void CheckQuestsAndAchievements(Action then) => Core.Get<ICompletedTasks>()!.ShowAll(then);

    /// <param name="tab">For the way back to the wardrobe.</param>
    public async Task GotoPreviousScene(WardrobeTabType tab)
    {
        // While the garment was shown, something else may have led the player on.
        if (isLeaving || Core.GetOrDefault<SceneManager>() is { IsInTransition: true }) return;
        (isLeaving, _acceptInput) = (true, false);
        _knittingUI.LetGo();
        // The needles hold one garment at a time.
        if (!string.IsNullOrEmpty(NextItemGuid) && !TimeKnittingManager.IsKnittingNow()) GoToNextKnitting();
        else if (visit.PreviousScene == Purlpaws.SceneName.Wardrobe) GoToWardrobe(tab);
        else if (visit.PreviousScene == Purlpaws.SceneName.Game) await GoToGame();
        else if (visit.PreviousScene is Purlpaws.SceneName.Map or "") GoToMap();
        else Goto(visit.PreviousScene, null);
    }

    /// <summary>
    /// With mustStay false, a player from a level gets skip without back, and one from the wardrobe
    /// gets back without skip; both buttons run BackButtonOnClick. With mustStay true, both are
    /// hidden and the screen is not registered as backable.
    /// </summary>
    void OfferWaysOut()
    {
        var from = GetPrevScene();
        // A new player has to knit the first garment: the first star has brought enough yarn for it. Later ones may
        // need more than there is.
        bool mustStay = !PlayerSave.Quests.FTUECompleted && (from == Scene.Splash || from.IsGameScene());
        if (mustStay || from == Scene.Game) _knittingUI.HideBackButton();
        if (mustStay || from != Scene.Game) _knittingUI.HideSkipButton();
        else _knittingUI.ShowSkipButton();
        if (!mustStay) Core.Get<UIManager>()?.RegisterBackable(this);
    }

    /// <summary>Leaves the screen, because nothing could be put on the table. Nothing has been paid.</summary>
    void GiveUp()
    {
        Core.Get<UIManager>()?.ShowInfoPopup(cannotKnit.value, "", showConfirm: false, null);
        // Otherwise GotoPreviousScene could open the next garment instead of going back.
        NextItemGuid = "";
        // A level would take the message away, and could send the player straight back here.
        if (visit.PreviousScene == Purlpaws.SceneName.Game) GoToMap();
        else GotoPreviousScene(WardrobeTabType.Head).Forget();
    }

    void BackButtonOnClick()
    {
        if (!CanBack) return;
        if (_currentMode == EScreenMode.PatternStore)
        {
            ClosePatternShop();
        }
        else if (_currentMode == EScreenMode.Knitting)
        {
            // Keeps CanBack false while quests and achievements are shown, so a second press
            // cannot start another exit.
            isBusy = true;
            CheckQuestsAndAchievements(() =>
            {
                ReturnUsedMaterials();
                GotoPreviousScene(WardrobeTabType.Head).Forget();
            });
        }
        else if (_knittingUI.collectItempanel.Node.Active)
        {
            // While the collect panel is up, going back counts as pressing collect, so the ready
            // garment is not left behind.
            _knittingUI.collectButton.Click();
        }
        else
        {
            // A timed garment keeps its entry in timeKnittingItems, so nothing has to be undone
            // before leaving.
            GotoPreviousScene(WardrobeTabType.Head).Forget();
        }
    }

    /// <summary>
    /// Puts the default command on each layer, both when an unfinished garment is left and on
    /// Device.Quitting. The tasks are not awaited.
    /// </summary>
    void ReturnUsedMaterials()
    {
        foreach (var layer in Layers) KnittingCommandHolder.DefaultCommand.Apply(layer, layer.Node.Position).Forget();
    }

    /// <summary>The needles go on without the player.</summary>
    void PlayOnClick()
    {
        // Stopping the timer check keeps WatchTimer from offering the collection while
        // achievements are shown or the scene changes.
        if (!_acceptInput || isBusy || KnittingItem is not { } item) return;
        (isBusy, _checkTimer) = (true, false);
        if (!visit.CanShowAchievementsAndQuests || !HaveComplAchievementsOrQuests())
        {
            Leave();
            return;
        }
        CoinView.Current?.Destroy();
        _knittingUI.HideKnittingPanel();
        _knittingUI.HideTimedPanel();
        CheckQuestsAndAchievements(Leave);

        void Leave()
        {
            NextItemGuid = "";
            OnFinishKnittingGoPrevScene(item);
        }
    }

    void OnFinishKnittingGoPrevScene(Item item)
    {
        _isInTutorial = false;
        if (visit.PreviousScene != Purlpaws.SceneName.Game)
            AnalyticHelper.LogFtue(FTUEEventType.tap_confirm_knitting_button);
        GotoPreviousScene(CharacterSlotToWardrobeTab(item.charSlotType)).Forget();
    }

    /// <summary>
    /// Hands on this visit's way back, so after several garments in a row the player still returns
    /// to the screen before the first.
    /// </summary>
    void GoToNextKnitting() => Goto(SceneName, new KnittingSceneContext
    {
        PatternItem = Core.Get<ItemDB>()?.GetItem(NextItemGuid),
        PreviousScene = visit.PreviousScene,
        MapLevel = visit.MapLevel,
        MapQuestGuid = visit.MapQuestGuid,
        wardrobeReturnScene = visit.wardrobeReturnScene,
    });

    void GoToWardrobe(WardrobeTabType tab) => Goto(Purlpaws.SceneName.Wardrobe, new WardrobeSceneContext
    {
        TabType = tab,
        nPos = visit.ScrollPosition,
        returnScene = visit.wardrobeReturnScene,
    });

    /// <summary>
    /// A quest wins over a level: with a quest GUID and MapLevel 12 the map gets the quest; without
    /// the GUID it gets level 12; with MapLevel 0 as well it gets no context.
    /// </summary>
    void GoToMap() => Goto(Purlpaws.SceneName.Map,
        !string.IsNullOrEmpty(visit.MapQuestGuid) ? new MapSceneContext(visit.MapQuestGuid) { withArrow = false }
        : visit.MapLevel >= 1 ? new MapSceneContext { level = visit.MapLevel, withArrow = false } : null);

    async Task GoToGame()
    {
        int level = PlayerSave.Important.currentLevel, total = Core.Get<WorldDB>()?.GetTotalLevels() ?? 0;
        // With 50 levels and currentLevel 50, one attempt at level 50 sends the player to the map;
        // with no attempt yet, level 50 can still be loaded.
        bool hasTriedLast = level >= total && Core.Get<ProfileAssistant>()!.userProfile.GetLevelData(total).attemps > 0;
        if (hasTriedLast || LevelsHelper.LeadsOverMap(level)) GoToMap();
        else await LoadLevelAndGoToGame(level);
    }

    /// <summary>
    /// Falls back to the map if the asset or its level is null. Input is already off and isLeaving
    /// set by then, so the player could not leave by another press.
    /// </summary>
    async Task LoadLevelAndGoToGame(int level)
    {
        if (await Core.Get<LevelDB>()!.FindLevelProfileAsset(level) is { level: not null } asset)
        {
            Goto(Purlpaws.SceneName.Game, new GameSceneContext { LevelProfileAsset = asset });
            return;
        }
        GameLogger.Error("Can't load level {0}", level);
        GoToMap();
    }

    static void Goto(string sceneName, SceneContext? context) =>
        Core.Get<SceneManager>()?.LoadScene(sceneName, context, withFading: true);
}
