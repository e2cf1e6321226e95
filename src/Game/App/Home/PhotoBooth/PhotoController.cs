/*
 * Holds the booth's state and steers its view. Show opens a session by creating _cts and
 * subscribing to the view; a press on a bottom button then arrives in ViewOnButtonClicked, which
 * stores the choices of the open tab and passes on to a tab, a mode switch or a photo. Hide ends
 * the session and unsubscribes, while Close also resets the mode and the choices. Work that
 * finishes late tells from _cts whether the booth is still open, and _currentMode decides which
 * effect pictures are used and how a photo is labelled.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// The photo booth: turns the buttons of <see cref="PhotoBoothUI"/> into moods, effects, backdrops and photos. The
/// pet and the places are the home screen's, which owns this controller and listens to its events.
/// </summary>
public partial class PhotoController : Component, IBackable
{
    /// <summary>The pet before the booth's curtain, where the player poses it, or in its place.</summary>
    public enum ScreenMode { Selfie = 0, CatLook = 1 }

    public const string PHOTO_BOOTH_NAME = "ui-photo-booth";

    const float InputDelay = 0.5f, ArrowDelay = 1;

    readonly MainMenuArrowBehaviour _arrowBehaviour = new();
    readonly SelectedPhotoSettings _selectedPhotoSettings = new();
    readonly PopupHold popupHold = new();

    PhotoBoothUI? _view;
    CatView? _catView;
    ScreenMode _currentMode = ScreenMode.CatLook;
    /// <summary>
    /// Guards only the way back, through CanBack; the bottom buttons don't ask for it.
    /// </summary>
    bool _acceptInput;

    /// <summary>A photo waits for its art, and the booth has to stay as it is.</summary>
    bool _isExposing;

    /// <summary>Null while the booth is closed: what is still loading then changes nothing.</summary>
    CancellationTokenSource? _cts;

    /// <summary>The choice of the tab that was shown last: one of those in the selected settings.</summary>
    List<IThumb> _currentTabSelectedItems = [];

    public event Action? onClose, BackgroundChanged, ExitSelfieMode;
    public event Action<string>? LocationChanged;

    /// <summary>Raised with the point of the screen that the pet's lower right corner moves to.</summary>
    public event Action<Vector2>? EnterSelfieMode;

    /// <summary>The screen that opens the booth.</summary>
    public Scene prevScene { get; set; }

    public bool CanBack => _acceptInput && !_isExposing && Node.Active;
    public bool CanBackMore => true;

    /// <summary>
    /// Read this rather than _view, and again after an await: null means that there is no view to
    /// work on.
    /// </summary>
    PhotoBoothUI? View => _view.Alive();

    public void Show()
    {
        // A second call while the booth is open does nothing, which keeps the view's events from
        // being subscribed twice.
        if (_cts != null) return;
        _cts = new();
        // A view that is left from an earlier visit is used again; Hide has taken the handlers off
        // it, so they are added anew below.
        _view = View ?? Helpers.CreateInstance<PhotoBoothUI>(Footprint.PhotoBoothUI)!;
        _catView = CatView.Get();
        _view.BackButtonClicked += ViewOnBackButtonClicked;
        _view.BottomButtonClicked += ViewOnButtonClicked;
        _view.Show();
        // Leaving becomes possible half a second after opening, on the unscaled clock, so a slowed
        // or paused game time doesn't stretch it. If the booth is closed when the timer fires,
        // input stays off.
        Tweens.After(InputDelay, () => _acceptInput = _cts != null, Clock.Unscaled).LivingWith(this);
        StartRoutine(LogSceneEnable());
        Core.Get<UIManager>()?.RegisterBackable(this);
        popupHold.Take(this);
    }

    public void Hide(Action? onComplete = null)
    {
        // The session is ended only once, but the view is hidden and onClose raised at every call,
        // so listeners must bear it when the booth was not open.
        if (_cts != null)
        {
            _cts.Cancel();
            _cts = null;
            Core.Get<MapArrowProvider>()?.Hide();
            Core.Get<UIManager>()?.UnRegisterBackable(this);
            popupHold.LetGo();
        }
        if (View is { } view)
        {
            ClearBackground(view);
            view.BackButtonClicked -= ViewOnBackButtonClicked;
            view.BottomButtonClicked -= ViewOnButtonClicked;
            view.Hide(onComplete);
            // The next read asks the main menu for the places again and so picks up any that were
            // unlocked since. The moods and effects stay as they were built.
            _backgrounds.Clear();
        }
        onClose?.Invoke();
    }

    /// <summary>Does what the view's arrow does: from a selfie, that doesn't lead out of the booth.</summary>
    public void Back() => View?.StepBack();

    /// <summary>Hides the booth and forgets all that the player has chosen in it.</summary>
    public void Close()
    {
        // Raised in either mode, so a listener may hear it when the pet was never moved to the
        // curtain.
        OnExitSelfieMode();
        (_acceptInput, _isExposing, _currentMode) = (false, false, ScreenMode.CatLook);
        Hide();
        _selectedPhotoSettings.Clear();
    }

    public void ShowArrowOnShare() => StartRoutine(ShowArrowOnShareRoutine());

    public IEnumerator ShowArrowOnShareRoutine()
    {
        yield return Wait.Seconds(ArrowDelay);
        // The booth or its view may have gone during the delay.
        if (_cts == null || View?._shareButton.Node.Position is not { } button) yield break;
        // Both points share the button's x. For a button at y 500 the arrow starts at 200 and aims
        // at 400, 100 short of the button.
        Core.Get<MapArrowProvider>()?.Show(_arrowBehaviour.SetTargetPosition(button - new Vector2(0, 100))
            .SetInitialPosition(button - new Vector2(0, 300)).SetInitialRotation(180).SetLayer("UI"));
    }

    public bool TryDestroyView()
    {
        if (View is not { } view) return false;
        // Closing comes first, because Hide needs the living view to unsubscribe and clear the
        // backdrop, and the pictures are released only after that.
        if (_cts != null) Close();
        UnloadAllAssets();
        view.Node.Destroy();
        _view = null;
        return true;
    }

    protected virtual void OnEnterSelfieMode(Vector2 righBottomScreenPosition) =>
        EnterSelfieMode?.Invoke(righBottomScreenPosition);

    protected virtual void OnExitSelfieMode() => ExitSelfieMode?.Invoke();

    protected virtual void OnBackgroundChanged() => BackgroundChanged?.Invoke();

    IEnumerator LogSceneEnable()
    {
        // Waits for the previous scene's own entry, so that the photo scene is logged after it,
        // and not at all if the booth has closed by then.
        yield return SceneHelper.WaitForSceneEnabled(prevScene);
        if (_cts != null) SceneHelper.LogEnableScene(Scene.Photo);
    }

    void ViewOnBackButtonClicked()
    {
        // The view's arrow can be pressed at any time, so the press is dropped in the first half
        // second and while a photo is being made.
        if (!CanBack) return;
        Close();
        SceneHelper.LogEnableScene(prevScene);
    }

    void ViewOnButtonClicked(PhotoBoothButtonType type)
    {
        if (_isExposing || View is not { } view) return;
        // _currentTabSelectedItems is one of the lists in the selected settings, not a copy, so
        // this writes the carousel's choice back before another tab replaces it. The view's
        // CarouselSelectedItems must be a different list, or clearing would empty it too.
        _currentTabSelectedItems.Clear();
        _currentTabSelectedItems.AddRange(view.CarouselSelectedItems);
        switch (type)
        {
            case PhotoBoothButtonType.None: view.HideCarousel(); break;
            case PhotoBoothButtonType.Emotion: ShowEmotions(); break;
            // Effects can be combined freely, from none to all of them; the other two tabs keep
            // exactly one choice.
            case PhotoBoothButtonType.Effect: ShowTab(Effects, 0, Effects.Count, _selectedPhotoSettings.Effects); break;
            case PhotoBoothButtonType.Background: ShowBackgrounds(view); break;
            case PhotoBoothButtonType.Selfie: SwitchToSelfieMode(view); break;
            case PhotoBoothButtonType.CatSolo: SwitchToPhotoMode(view); break;
            // Has to stand before the case below, which also matches TakePhoto: the first press
            // freezes the picture, and a press on a taken one returns to the live view.
            case PhotoBoothButtonType.TakePhoto when view.CurrentMode != PhotoBoothUI.Mode.PhotoTaken:
                view.HideCarousel();
                view.TakeSelfie();
                view.SetMode(PhotoBoothUI.Mode.PhotoTaken);
                break;
            case PhotoBoothButtonType.TakePhoto or PhotoBoothButtonType.Retake:
                view.SetMode(PhotoBoothUI.Mode.Selfie);
                break;
            case PhotoBoothButtonType.SaveToAlbum: Expose(view, SaveToAlbumButtonOnClick); break;
            case PhotoBoothButtonType.Share: Expose(view, ShareButtonOnClick); break;
            // A new button type needs a case of its own here, or pressing it throws.
            default: throw new ArgumentOutOfRangeException(nameof(type), type, null);
        }
    }

    /// <summary>
    /// Asks the view for the finished photo and passes it to the save or share method. Until the
    /// photo arrives, _isExposing blocks the buttons and the way back, so the mode read in the
    /// callback is still the one that was photographed. Only the callback or Close lifts the block.
    /// </summary>
    void Expose(PhotoBoothUI view, Action<ScreenMode, Sprite> use)
    {
        _isExposing = true;
        view.TakePhoto(photo =>
        {
            _isExposing = false;
            use(_currentMode, photo);
        });
    }

    void ShowEmotions()
    {
        var chosen = _selectedPhotoSettings.Emotions;
        // The tab wants exactly one choice, so the first mood is chosen and applied as if it had
        // been tapped. With an empty list the pattern fails and nothing is chosen.
        if (chosen.Count == 0 && Emotions is [var first, ..])
        {
            chosen.Add(first);
            first.OnCheck?.Invoke();
        }
        ShowTab(Emotions, 1, 1, chosen);
    }

    void ShowBackgrounds(PhotoBoothUI view)
    {
        // The curtain would hide them.
        if (_currentMode == ScreenMode.Selfie) SwitchToPhotoMode(view);
        var chosen = _selectedPhotoSettings.Backgrounds;
        string home = MainMenu.GetCurrentLocationName();
        // Marks the place where the pet already is, without applying anything; if no thumbnail
        // bears its name, the first one is marked.
        if (chosen.Count == 0 && Backgrounds is [var first, ..])
            chosen.Add(Backgrounds.Find(thumb => thumb.Tag == home) ?? first);
        ShowTab(Backgrounds, 1, 1, chosen, PoolManager.GetLocationCarouselItem);
    }

    void ShowTab(List<IThumb> items, int least, int most, List<IThumb> chosen, Func<CarouselItemView>? getter = null)
    {
        View?.FillCarousel(items, least, most, chosen, getter);
        // Keeps the reference, so that the next button press writes the player's choice into this
        // very list.
        _currentTabSelectedItems = chosen;
    }

    void SwitchToSelfieMode(PhotoBoothUI view)
    {
        view.HideCarousel();
        view.SetMode(PhotoBoothUI.Mode.Selfie);
        // Must be set before UpdateEffects, whose loads pick the pictures by the current mode.
        _currentMode = ScreenMode.Selfie;
        UpdateEffects().Forget();
        OnEnterSelfieMode(view.SelfieCorner);
    }

    void SwitchToPhotoMode(PhotoBoothUI view)
    {
        view.SetMode(PhotoBoothUI.Mode.Screenshot);
        _currentMode = ScreenMode.CatLook;
        // The effects are laid again because some have a different picture for each mode; the
        // switch doesn't wait for them.
        UpdateEffects().Forget();
        SceneHelper.LogEnableScene(Scene.Photo);
        AnalyticHelper.LogFtue(FTUEEventType.tap_selfie_polaroid);
        OnExitSelfieMode();
    }

    sealed class SelectedPhotoSettings
    {
        public readonly List<IThumb> Emotions = [], Effects = [], Backgrounds = [];

        /// <summary>
        /// Empties the lists in place rather than replacing them, since _currentTabSelectedItems
        /// may still point to one.
        /// </summary>
        public void Clear()
        {
            Emotions.Clear();
            Effects.Clear();
            Backgrounds.Clear();
        }
    }
}
