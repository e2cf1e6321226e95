/*
 * Runs the home screen from entry to exit. OnBeforeEnter finds or creates the view, connects its
 * events, has the pet dressed and then waits for the content; OnCatReady and OnContentReady finish
 * the work. _acceptInput gates leaving, going back and opening the booth, and _isBottomPanelHided
 * tells whether the buttons have been sent away. DisappearButtons and AppearButtons are the pair
 * that clears and refills the stage. OnBeforeExit closes whatever is still open before it destroys
 * the view, since the closing steps need it.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// The home screen: the pet in its place, with the ways to the photo booth, the toys and the choice of pet and place.
/// It is a service while it is the current screen.
/// </summary>
public sealed partial class MainMenu : PseudoScene, IBackable, IPetHome
{
    /// <summary>Two things have to come: the pet, which opens the input already, and the content.</summary>
    const int StepsToEnter = 2;

    /// <summary>
    /// May point to a view that has been destroyed; View gives null in that case, so other code
    /// should read that.
    /// </summary>
    MainMenuUI? _ui;
    CurtainMenuUI? _uiCurtainMenu;
    bool _acceptInput, _isBottomPanelHided;
    /// <summary>
    /// Counted up by CountStep and set to zero at each entry.
    /// </summary>
    int _stepsDone;

    public override string SceneName => Purlpaws.SceneName.Cat;
    public override EngineScene Level => EngineScene.Menu;

    public bool CanBack => _acceptInput && Node.Active && !Bar.IsButtonPressed;
    public bool CanBackMore => true;

    MainMenuUI? View => _ui.Alive();

    // These three services start before the first screen.
    static UIBottomPanelManager Bar => Core.Get<UIBottomPanelManager>()!;
    static Character Pet => Core.Get<Character>()!;
    static UIManager Popups => Core.Get<UIManager>()!;

    /// <summary>
    /// An open editing popup is closed first. Otherwise it goes to the previous scene, unless the
    /// buttons are away, when nothing happens.
    /// </summary>
    public void Back()
    {
        if (!_acceptInput) return;
        if (IsShowingCatEditingPopup) EditComplete();
        else if (!_isBottomPanelHided) Bar.GoToPrevScene();
    }

    /// <summary>
    /// Ends in UpdateCatName and not in OnCatReady, so that no step is counted: a third one would
    /// make 3 == 2 false in CountStep and shut the input.
    /// </summary>
    public void SetupCatView() => this.WaitForSubsystem<Character>(_ => ShowPet(UpdateCatName));

    /// <summary>
    /// Has to run while the view is alive, because the drag subscription hangs on its pointer
    /// handler.
    /// </summary>
    public void DestroyCatView()
    {
        if (View is { } view) Core.GetOrDefault<Character>()?.UnSubscribeDrag(view.pointerHandler);
        CatView.Release();
    }

    /// <summary>
    /// With inWorldPositions the pet stays where it is seen and only changes its parent; without
    /// it, it jumps to the seat's origin.
    /// </summary>
    public void SetCatViewParent(CatView view, bool inWorldPositions)
    {
        if (View == null) EngineLog.Error("Parent object is null!");
        view.Node.SetParent(View?.catViewParent, inWorldPositions);
        if (!inWorldPositions) view.Node.LocalPosition = Vector2.Zero;
    }

    public void UpdateCatName() => View?.SetupCatName(Pet.GetCurrentCatName());

    /// <summary>
    /// A request that comes while input is off is dropped, not kept for later.
    /// </summary>
    public void Goto(string sceneName, SceneContext? context)
    {
        if (_acceptInput) Core.Get<SceneManager>()?.LoadScene(sceneName, context);
    }

    public void OnAlbumClick() => Bar.DestroyUi();
    public void FadeOutPanel() => View?.FadeOutTopPanel();
    public void FadeInPanel() => View?.FadeInTopPanel();
    public void MoveLocationRoot(Vector2 offset) => View?.MoveLocationRoot(offset);
    public void RestoreLocationRoot() => View?.RestoreLocationRoot();

    protected override void OnCreate()
    {
        _photoController = Node.Add(new PhotoController());
        _photoController.onClose += PhotoScreenOnClose;
        DebugPanel.AddDelegate("Knit available", static () => Knitting.KnitAllAvailable(
            (ChipColor)RandomSource.Shared.Range((int)ChipColor.Red, (int)ChipColor.DarkGreen)));
    }

    protected override void OnEnable()
    {
        // Only one home may be registered. A second one removes itself before it gets to register.
        if (Core.Exists<MainMenu>())
        {
            Node.Destroy();
            return;
        }
        Core.Register(this);
        Core.Register<IPetHome>(this);
    }

    protected override void OnDisable()
    {
        // A second home that destroys itself also comes through here, and must not unregister the
        // first.
        if (Core.GetOrDefault<MainMenu>() != this) return;
        Core.Unregister(this);
        Core.Unregister<IPetHome>(this);
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        (_acceptInput, _stepsDone) = (false, 0);
        Core.Get<CameraManager>()?.CommonSetUp();
        Popups.RegisterBackable(this);
        // A view that is still alive is used again, then one found among the nodes; a new one is
        // made only if both fail.
        _ui = View ?? Nodes.First<MainMenuUI>() ?? Helpers.CreateInstance<MainMenuUI>(Footprint.MainMenu)!;
        WatchEvents();
        Connect(_ui);
        WhenContentIsThere(SetCurrentLocation);
        if (AppDestroyer.WasDestroyed) Core.Get<FadeController>()?.InstantShow(FadeController.LoadScreenType.GetReady);

        // Waits for any dressing already under way, as ShowPet starts one of its own.
        yield return Helpers.WaitForSubsystemCor<Character>(static pet => !pet.CatIsDressing);
        ShowPet(OnCatReady);
        // The content is asked for only when the dressing that ShowPet began is over, so a photo
        // request finds a dressed pet.
        yield return Wait.While(static () => Pet.CatIsDressing);
        WhenContentIsThere(() => OnContentReady(context as MainMenuSceneContext));
    }

    protected override IEnumerator OnBeforeExit()
    {
        Toys?.HideUI();
        AbandonEditing();
        // Comes before input is switched off, because PhotoScreenOnClose switches it on.
        if (_isBoothOpen) _photoController.Close();
        _acceptInput = false;
        _photoController.TryDestroyView();
        // Closing the booth only schedules the return of the buttons, so they are brought back
        // here at once; the bottom bar is shown again with them.
        if (_isBottomPanelHided) AppearButtons();
        DestroyCatView();
        UnwatchEvents();
        Popups.UnRegisterBackable(this);
        ReleaseCurtain();
        // The view's events go with it.
        View?.HideAndDestroy();
        _ui = null;
        yield break;
    }

    void Connect(MainMenuUI view)
    {
        view.FashionWeekRibbon.OnRibbonClick += OnFashionWeekButtonClick;
        view.GoldenFishesRibbon.OnRibbonClick += OnGoldenFishesButtonClick;
        // Wrapped because the event has no arguments: a click neither forces the booth open nor
        // shows the arrow.
        view.photoOnClick += () => PhotoOnClick();
        view.toysOnClick += ToysOnClick;
        view.shareOnClick += ShareOnClick;
        view.editOnClick += EditOnClick;
        view.completeEditOnClick += EditComplete;
        view.onCatEditHide += OnCatEditHide;
        view.onCatChangeClick += OnChangeCatClick;
        view.onLocationChange += OnSelectLocation;

        // A hand that strokes the pet passes over the buttons without lighting them up.
        var touch = view.pointerHandler;
        // The last child lies in front. The touch area covers the buttons during a stroke and goes
        // behind them on release, so that they can be clicked again.
        touch.onPointerDown += _ => touch.Node.MoveLast();
        touch.onPointerUp += _ => touch.Node.MoveFirst();
    }

    /// <summary>
    /// The action may run at once or much later, so it must not count on the view being there.
    /// </summary>
    void WhenContentIsThere(Action action) =>
        this.WaitForSubsystem<Resolver>(static resolver => resolver.IsDownloadRequiredContent, _ => action());

    void ShowPet(Action done)
    {
        if (View is not { } view) return;
        Pet.InstantiateCatView(view.pointerHandler, view.accessDragPanel);
        Pet.PutOnDressOnGameStart(done);
    }

    void OnCatReady()
    {
        CountStep();
        UpdateCatName();
        CatView.current?.StartMenuIdleCoroutine();
        if (View is { } view) SetUpCatScreen(view);
    }

    void OnContentReady(MainMenuSceneContext? context)
    {
        CountStep();
        // The step is counted first, yet the request is forced, so it doesn't depend on the input
        // being open.
        if (context is { ShowPhotoPopup: true }) ForceShowPhoto();
        if (context is { ShowShareArrow: true }) ShowArrowOnShare();
    }

    /// <summary>
    /// The first step gives 1 == 2, so input is shut; the second gives 2 == 2 and opens it. After
    /// the pet's step, SetUpCatScreen opens it ahead of the count.
    /// </summary>
    void CountStep() => Bar.AcceptInput(_acceptInput = ++_stepsDone == StepsToEnter);

    void SetUpCatScreen(MainMenuUI view)
    {
        view.SetTopButton(HasToys);
        view.Activate();
        TakeCurtain();
        Core.GetOrDefault<AchievementController>()?.OnCatScreenEnter();
        Core.GetOrDefault<QuestController>()?.CheckCompletedQuests(afterPurchase: false);
        // Overrides the false that CountStep has just set, so the player need not wait for the
        // content.
        Bar.AcceptInput(_acceptInput = true);
        Bar.CreateUi(PanelType.Cat);
        if (!PhotoAreReady()) view.HidePhotoButton();
    }

    /// <summary>Clears the stage for the booth or the edit panel.</summary>
    void DisappearButtons()
    {
        _isBottomPanelHided = true;
        Bar.HideUI(animated: true);
        _uiCurtainMenu?.DisappearToLeft();
        View?.DisappearPanels();
    }

    void AppearButtons()
    {
        _isBottomPanelHided = false;
        Bar.ShowUI(animated: true);
        _uiCurtainMenu?.AppeareFromLeft();
        View?.AppearPanels();
        // Freed here and not at the close: if the booth is opened again within ChangeTime, the
        // stopped routine never gets this far and the assets stay loaded.
        _photoController.UnloadAllAssets();
    }
}
