/*
 * Shows the photo booth's controls for the current mode and passes presses on as events, without
 * acting on them itself. The listener answers by calling back, for instance SetMode or
 * FillCarousel. Show measures the photo, borrows the pet from the home and starts in Screenshot;
 * Hide undoes this and returns the pet. ShowControls decides what each mode reveals, and the
 * carousel is refilled by a routine that first lets the old thumbnails fade.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The photo booth's view. It reports every press to the <see cref="PhotoController"/>.</summary>
public partial class PhotoBoothUI : BaseUI
{
    /// <summary>
    /// Hidden is for ShowControls only: SetMode refuses it, so CurrentMode still holds the last
    /// mode after Hide.
    /// </summary>
    public enum Mode { Screenshot = 0, Selfie = 1, PhotoTaken = 2, Hidden = 3 }

    /// <summary>Seconds in which the pet gets from its seat to the curtain, or back.</summary>
    public const float PetMoveTime = 0.4f;

    const float FadeTime = 0.1f, HideTime = 0.3f, TrayAway = -360;
    const PhotoBoothButtonType _startTab = PhotoBoothButtonType.Emotion;

    Routine? _filling;
    TooltipUI? _tooltip;

    /// <summary>The choice of the tab whose thumbnails are not in the carousel yet.</summary>
    List<IThumb>? _comingSelection;

    public event Action? BackButtonClicked, SaveButtonClicked;
    public event Action<PhotoBoothButtonType>? BottomButtonClicked;

    public required Button _backButton { get; init; }
    public required Button _saveButton { get; init; }
    public required Button _shareButton { get; init; }

    /// <summary>The button that takes the selfie, and afterwards discards it.</summary>
    public required MultiPhotoBoothBottomButton _shutter { get; init; }

    public required PhotoBoothBottomPanel _bottomPanel { get; init; }
    public required ThumbCarousel _carousel { get; init; }

    /// <summary>Keeps touches from the home screen.</summary>
    public required Node _shield { get; init; }

    public required Node _posingHint { get; init; }

    public Mode CurrentMode { get; private set; }

    /// <summary>
    /// While a fill waits for the old thumbnails to fade, the carousel still holds the former
    /// choice, so the coming one is given instead.
    /// </summary>
    public IReadOnlyList<IThumb> CarouselSelectedItems => _comingSelection ?? [.. _carousel.SelectedItems];

    public override void Show(Action? cb = null, params object?[] args)
    {
        _bottomPanel.SetTabSelection(PhotoBoothButtonType.None);
        // Must come before TakePet: the bubbles are moved to the photo's middle only while no pet
        // is held, and they keep that place when they are attached to the pet.
        CalculateRenderParams();
        TakePet();
        SetMode(Mode.Screenshot);
        // Once the controls stand, so that the first photo finds most of its art made.
        Tweens.After(HideTime, _catModule.Prepare).LivingWith(_catModule);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        ShowControls(Mode.Hidden);
        // A fill that is still waiting would otherwise bring the carousel back after it has gone.
        _filling?.Stop();
        _comingSelection = null;
        _carousel.Disappear(HideTime);
        _carousel.ClearSelected();
        // Comes before SetSelfieMode, which would otherwise visibly deselect a current selfie tab.
        // It also lets the next opening select the same tab again and raise its event.
        _bottomPanel.Reset();
        foreach (var effect in _effects) Clear(effect);
        SetSelfieMode(false);
        ReturnPet();
        base.Hide(cb, args);
    }

    public void SetMode(Mode mode)
    {
        if (mode is not (Mode.Screenshot or Mode.Selfie or Mode.PhotoTaken))
            throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        ShowControls(mode);
        // A taken selfie leaves the arrangement alone, so the curtain and pose stay behind the
        // save and retake buttons.
        if (mode != Mode.PhotoTaken) SetSelfieMode(mode == Mode.Selfie);
        if (mode == Mode.Selfie) _selfieModule.Capture(true);
        CurrentMode = mode;
    }

    /// <param name="itemGetter">Null for the usual thumbnails.</param>
    public void FillCarousel(IReadOnlyList<IThumb> items, int minCheckedCount, int maxCheckedCount,
        IEnumerable<IThumb> selectedItems, Func<CarouselItemView>? itemGetter)
    {
        // Copied at once, so the choice no longer depends on the caller's sequence when the
        // routine reads it after the fade.
        _comingSelection = [.. selectedItems];
        // Only the latest fill may finish; two quick tab changes would otherwise both set up the
        // carousel.
        _filling?.Stop();
        _filling = StartRoutine(Fill());

        IEnumerator Fill()
        {
            if (_carousel.Node.Active)
            {
                _carousel.Disappear(FadeTime);
                yield return Wait.Seconds(FadeTime);
            }
            _carousel.Node.Active = true;
            _carousel.Setup(items, minCheckedCount, maxCheckedCount, _comingSelection, itemGetter);
            _comingSelection = null;
            ShowCarousel();
        }
    }

    public void ShowCarousel() => _carousel.Appear(FadeTime);

    public void HideCarousel()
    {
        _filling?.Stop();
        _carousel.Disappear(FadeTime);
    }

    public void ShowLockedLocationTooltip(string tooltipText) =>
        _tooltip = LockedPlaceTooltip.Show(tooltipText, _carousel, replaces: _tooltip);

    public void SetSaveButtonEnabled(bool isEnabled) => _saveButton.Enabled = isEnabled;
    /// <summary>
    /// Acts like a press on the tab, event included, unless that tab is already current.
    /// </summary>
    public void SelectDefaultTab() => _bottomPanel.SetTabSelection(_startTab);
    public void DeselectAllTabs() => _bottomPanel.DeselectTabs();

    protected virtual void OnBackButtonClicked() => BackButtonClicked?.Invoke();
    protected virtual void OnSaveButtonClicked() => SaveButtonClicked?.Invoke();
    protected virtual void OnBottomButtonClicked(PhotoBoothButtonType type) => BottomButtonClicked?.Invoke(type);

    protected override void OnCreate()
    {
        base.OnCreate();
        _effects.AddRange(_effectsParent.GetAllBelow<SpriteRenderer>(inactive: true));
        _backButton.Clicked += StepBack;
        _saveButton.Clicked += () => OnBottomButtonClicked(PhotoBoothButtonType.SaveToAlbum);
        _shareButton.Clicked += () => OnBottomButtonClicked(PhotoBoothButtonType.Share);
        _bottomPanel.ButtonClicked += OnBottomButtonClicked;
        Screen.Resized += CalculateRenderParams;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Without this, a resize would still call into the destroyed view.
        Screen.Resized -= CalculateRenderParams;
        ReleaseSpineBackground();
    }

    /// <summary>From a taken selfie to its pose, from there to the booth, and from the booth out.</summary>
    public void StepBack()
    {
        // The mode does not change here; it changes when the listener answers the event with
        // SetMode.
        if (CurrentMode == Mode.Screenshot) OnBackButtonClicked();
        else OnBottomButtonClicked(
            CurrentMode == Mode.Selfie ? PhotoBoothButtonType.CatSolo : PhotoBoothButtonType.Retake);
    }

    void ShowControls(Mode mode)
    {
        // Screenshot counts as both: the booth's picture can be changed and saved at the same
        // time, while a selfie must be taken before it can be saved.
        bool isPosing = mode is Mode.Screenshot or Mode.Selfie, hasPhoto = mode is Mode.Screenshot or Mode.PhotoTaken;
        // Stops the tweens of the previous mode, which carry this view as their id, so that they
        // do not pull against the new ones.
        Tweens.Kill(this);
        _shield.Active = mode != Mode.Hidden;
        _bottomPanel.Node.MoveLocalYTo(mode == Mode.Hidden ? TrayAway : 0, HideTime).WithEase(Ease.OutCubic).Id(this);
        // Makes room for the save button, which stands at MainX and is shown beside the shutter
        // once a selfie is taken.
        _shutter.Node.Rect!.SlideXTo(mode == Mode.PhotoTaken ? 0 : Kit.ReadingWay * TrayTabs.MainX, HideTime).Id(this);
        _shutter.SwitchMode(
            mode == Mode.PhotoTaken ? PhotoBoothButtonType.Retake : PhotoBoothButtonType.TakePhoto, instant: false);
        foreach (var tab in _bottomPanel._buttons) Reveal(tab.Node, isPosing);
        Reveal(_bottomPanel.pointerHandler.Node, isPosing);
        Reveal(_shutter.Node, mode is Mode.Selfie or Mode.PhotoTaken);
        Reveal(_saveButton.Node, hasPhoto);
        Reveal(_shareButton.Node, hasPhoto);
        Reveal(_backButton.Node, mode != Mode.Hidden);
        Reveal(_posingHint, mode == Mode.Selfie);

        void Reveal(Node control, bool isShown)
        {
            var group = control.GetOrAdd<CanvasGroup>();
            // Touches switch at once while the fade takes 0.3 seconds, so a button on its way out
            // can no longer be pressed.
            group.CatchesTouches = isShown;
            group.FadeTo(isShown ? 1 : 0, HideTime).Id(this);
        }
    }
}
