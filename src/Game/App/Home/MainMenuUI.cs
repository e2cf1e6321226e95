/*
 * Turns clicks on the home screen into events and animates its parts, leaving the decisions to
 * those who subscribe. Show records where the top panels rest, so it has to run before
 * DisappearPanels or AppearPanels, which slide them relative to those positions. MoveCatToLocation
 * carries the pet between its normal seat and the selfie seat. Each animation first stops the
 * earlier one on the same target, so quick changes of direction don't pull against each other.
 */
namespace Purlpaws;

/// <summary>The home screen's view: scenery, the pet's seat, its name, the buttons and the edit panel.</summary>
public sealed partial class MainMenuUI : SocialHubUI
{
    public enum MainMenuCatLocation { Default = 0, Selfie = 1 }

    /// <summary>How far the panels leave, and how fast.</summary>
    const float AwayDistance = 600, AwaySpeed = 1200;

    const float NameFadeTime = 0.3f, TopFadeInTime = 0.75f, TopFadeOutTime = 0.5f;

    /// <summary>
    /// The distance between the pet's middle and its corner in a selfie, as a share of the screen's width.
    /// </summary>
    const float SelfieShare = 0.1973f;

    /// <summary>
    /// The resting heights, to which MovePanels adds its distance. They are 0 until Show has run.
    /// </summary>
    float _topPanelDefaultPosition, _topSubstrateDefaultPosition;

    public event Action? photoOnClick, toysOnClick, shareOnClick, editOnClick, completeEditOnClick, onCatEditHide;

    /// <inheritdoc cref="CatEditUI.OnCatSelect"/>
    public event Func<string, bool>? onCatChangeClick;

    public event Action<string>? onLocationChange;

    public required Button photoButton { get; init; }
    public required Button toysButton { get; init; }
    public required Button shareButton { get; init; }

    /// <summary>The buttons at the side.</summary>
    public required UIRect DynamicUI { get; init; }

    public required Node catViewParent { get; init; }
    /// <summary>
    /// Placed anew for each selfie, while catViewParent stays put, so the way back has a fixed end.
    /// </summary>
    public required Node _catViewSelfieParent { get; init; }

    /// <summary>Catches what the buttons don't: taps and strokes for the pet.</summary>
    public required PointerHandler pointerHandler { get; init; }

    public required UIRect accessDragPanel { get; init; }
    public required CanvasGroup topPanelRoot { get; init; }
    public required UIRect _topSubstrate { get; init; }
    public required TextProxy catName { get; init; }
    public required Node coinAnchor { get; init; }
    public required Button _editButton { get; init; }
    public required Node _editPanel { get; init; }
    public required CatEditUI _editUi { get; init; }
    public required InputTextUIHelper NameField { get; init; }
    public required EventRibbonView FashionWeekRibbon { get; init; }
    public required EventRibbonView GoldenFishesRibbon { get; init; }
    public required CatPreviewUIHelper catPreviewUiHelper { get; init; }

    public override void Show(Action? cb = null, params object?[] args)
    {
        // Must be read while the panels are at rest: read when they are 600 away, that height
        // would become their home.
        _topPanelDefaultPosition = topPanelRoot.Node.Rect!.AnchoredPosition.Y;
        _topSubstrateDefaultPosition = _topSubstrate.AnchoredPosition.Y;
        cb?.Invoke();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        // OnDestroy does this too. The second call unloads nothing, as the first has emptied the
        // name of the place.
        ReleaseLocation();
        cb?.Invoke();
    }

    public void SetTopButton(bool withToys) => toysButton.Node.Active = withToys;
    public void HidePhotoButton() => photoButton.Node.Active = false;
    public void SetupCatName(string name) => catName.text = name;

    public void FadeInTopPanel() => Fade(topPanelRoot, isShown: true, TopFadeInTime);
    public void FadeOutTopPanel() => Fade(topPanelRoot, isShown: false, TopFadeOutTime);

    public void UIToysOnShow() => SetButtonsInteractable(false);
    public void UIToysOnHide() => SetButtonsInteractable(true);

    public void ShowEditPanel() => _editPanel.Active = true;
    /// <summary>
    /// Only starts the leaving. The panel's node is switched off when the edit panel raises onHide.
    /// </summary>
    public void HideEditPanel() => _editUi.Disappear();

    public void SetupEditUI(List<CatEditUICarouselCatItem> cats, List<CatEditUICarouselLocationItem> locations)
    {
        // The lists are filled before the panel appears; the node itself is switched on by
        // ShowEditPanel.
        _editUi.Setup(cats, locations);
        _editUi.Appear();
    }

    public void UpdateCatsDataInEditUi(List<CatEditUICarouselCatItem> cats) => _editUi.UpdateCatsData(cats);
    public void BlockCarousel() => _editUi.CarouselInteractable = false;
    public void UnblockCarousel() => _editUi.CarouselInteractable = true;

    public void DisappearPanels()
    {
        MovePanels(AwayDistance);
        // The ribbons go at once instead of sliding, and AppearPanels leaves them as they are.
        FashionWeekRibbon.Node.Active = GoldenFishesRibbon.Node.Active = false;
    }

    public void AppearPanels() => MovePanels(0);

    /// <param name="corner">For a selfie: the point of the screen that the pet's corner goes to.</param>
    public void MoveCatToLocation(CatView pet, MainMenuCatLocation place, float duration, Vector2 corner)
    {
        // The way home: the normal seat at scale 1. It is also taken for a selfie if there is no
        // camera manager.
        var (holder, scale) = (catViewParent, 1f);
        if (place == MainMenuCatLocation.Selfie && Core.Get<CameraManager>() is { main: var camera })
        {
            // Measured as on its seat: the pet may still be on its way back from the last selfie.
            var toCorner = pet.BottomRrightAnchorForSelfie.LocalPosition * PetScale;
            (holder, scale) = (_catViewSelfieParent, SelfieShare * Screen.Width / toCorner.X);
            // Puts the seat where the pet's corner meets the given point. With a screen 1000 wide
            // and a corner 100 from the pet's middle, toCorner.X is 185 and scale is 197.3 / 185,
            // about 1.07, so the corner ends up 197.3 from the middle, the wanted share of the
            // width.
            holder.Position = camera.ScreenToWorld(corner) - toCorner * scale;
        }
        Tweens.Kill(pet.Node);
        // Keeps the pet where it is seen, so that the move starts there and glides to the new
        // seat's origin instead of jumping.
        pet.Node.SetParent(holder, keepWorld: true);
        pet.Node.ScaleTo(scale, duration);
        pet.Node.MoveLocalTo(Vector2.Zero, duration);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        photoButton.Clicked += () => photoOnClick?.Invoke();
        toysButton.Node.Add(new ToyStorageButtonUI { Badge = toysButton.AddBadge() });
        toysButton.Clicked += () => toysOnClick.SafeInvoke();
        shareButton.Clicked += () => shareOnClick.SafeInvoke();
        _editButton.Clicked += () => editOnClick.SafeInvoke();
        // Hidden until SetTopButton and ShowEditPanel turn them on.
        toysButton.Node.Active = _editPanel.Active = false;

        // Without a listener the answer is false. With several, the last one's answer counts.
        _editUi.OnCatSelect += guid => onCatChangeClick?.Invoke(guid) ?? false;
        _editUi.OnLocationSelect += name => onLocationChange.SafeInvoke(name);
        _editUi.OnApplyClick += () => completeEditOnClick.SafeInvoke();
        _editUi.onHide += () =>
        {
            // Switched off before the event, so that listeners find the panel closed.
            _editPanel.Active = false;
            onCatEditHide?.Invoke();
        };
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Covers a view that is destroyed without Hide, whose artwork would otherwise stay
        // referenced.
        ReleaseLocation();
    }

    void SetButtonsInteractable(bool isInteractable)
    {
        foreach (var button in (Button[])[photoButton, toysButton, shareButton]) button.Interactable = isInteractable;
    }

    /// <summary>
    /// Zero brings the panels home and a positive distance sends the top up and the side buttons to
    /// the right. 600 at a speed of 1200 takes 0.5 seconds, just the ChangeTime that the home
    /// screen waits before it shows the booth.
    /// </summary>
    void MovePanels(float away)
    {
        Tweens.Kill(this);
        topPanelRoot.Node.Rect!.SlideYTo(_topPanelDefaultPosition + away).AtSpeed(AwaySpeed).Id(this);
        _topSubstrate.SlideYTo(_topSubstrateDefaultPosition + away).AtSpeed(AwaySpeed).Id(this);
        // On before the slide, or the buttons would stay invisible on their way back. At the end
        // they remain on only if they have come home.
        DynamicUI.Node.Active = true;
        DynamicUI.SlideXTo(away).AtSpeed(AwaySpeed).Id(this).Completed(() => DynamicUI.Node.Active = away == 0);
        // The group is added on first use. These parts fade in 0.3 seconds, sooner than the slide
        // ends.
        foreach (var part in (Node[])[_editButton.Node, catName.Node])
            Fade(part.GetOrAdd<CanvasGroup>(), isShown: away == 0, NameFadeTime);
    }

    static void Fade(CanvasGroup group, bool isShown, float seconds)
    {
        Tweens.Kill(group);
        // Changes at once and not at the end of the fade, so a part that is still fading out can't
        // be clicked.
        group.CatchesTouches = isShown;
        group.FadeTo(isShown ? 1 : 0, seconds).Id(group);
    }
}
