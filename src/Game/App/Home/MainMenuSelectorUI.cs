/*
 * Keeps one selection mode, for places, pets or neither, and shows the overlay that belongs to it.
 * OnLocationChangeClick and OnCatChangeClick go through Toggle, which tells the selector to finish
 * or to prepare; UpdateForState then sets the veils, the popup hold and the back handling. Arrows,
 * and swipes in pet mode, are passed on to the selector. It has to be set with SetSelectorHandler
 * before a mode is opened, and is forgotten when that mode is closed.
 */
namespace Purlpaws;

/// <summary>
/// Arrows and swipes to leaf through pets or places one by one. Nothing opens it: the home screen has the
/// <see cref="CatEditUI"/>.
/// </summary>
public sealed class MainMenuSelectorUI : BaseUI, IBackable
{
    /// <summary>Below the home screen's column of buttons, also in a low window.</summary>
    const float ArrowY = -130;

    public enum ESelectionMode { Location = 0, Cat = 1, None = 2 }

    /// <summary>
    /// Taken while a mode is open and let go when it ends or the screen is destroyed.
    /// </summary>
    readonly PopupHold popupHold = new();
    ESelectionMode _currentMode = ESelectionMode.None;

    public event Action? onHideAll, onFullScreenCatClick, onFullScreenLocationClick, onCatConfirmClick;

    public required Node bgCatTransparent { get; init; }
    public required Node bgLocationTransparent { get; init; }
    public required Node selectionUIHolder { get; init; }
    public required Node arrowPanel { get; init; }
    public required Button catConfirmButton { get; init; }
    public required Button leftArrowButton { get; init; }
    public required Button rightArrowButton { get; init; }
    public required SwipeUIDetection swipeUIDetection { get; init; }

    /// <summary>
    /// Null when no selection is prepared; the arrows then do nothing.
    /// </summary>
    public ISelectorHandler? selector { get; private set; }

    /// <summary>
    /// Matches the registration in UpdateForState, which lasts as long as a mode is open.
    /// </summary>
    public bool CanBack => _currentMode != ESelectionMode.None;
    public bool CanBackMore => false;

    public void Back() => OnFullscreenSelectionButtonClick();

    /// <summary>
    /// Only swaps the reference. SelectComplete and PrepareToSelect are called by Toggle.
    /// </summary>
    public void SetSelectorHandler(ISelectorHandler? handler) => selector = handler;
    public void ShowArrowPanel() => arrowPanel.Active = true;
    public void HideArrowPanel() => arrowPanel.Active = false;

    public void OnLocationChangeClick() => Toggle(ESelectionMode.Location);
    public void OnCatChangeClick() => Toggle(ESelectionMode.Cat);
    public void OnLeftArrowClick() => selector?.OnSelectPrevious();
    public void OnRightArrowClick() => selector?.OnSelectNext();
    public void UIOnCatClick() => onCatConfirmClick.SafeInvoke();

    /// <summary>
    /// Raises the event of the open mode but doesn't close it: that takes a second call of
    /// OnLocationChangeClick or OnCatChangeClick. Without a mode nothing is raised.
    /// </summary>
    public void OnFullscreenSelectionButtonClick()
    {
        if (_currentMode == ESelectionMode.Location) onFullScreenLocationClick?.Invoke();
        else if (_currentMode == ESelectionMode.Cat) onFullScreenCatClick?.Invoke();
    }

    internal static void Register() => Templates.Register(Footprint.MainMenuSelectorUI, static () =>
    {
        var screen = Kit.NewScreen(Footprint.MainMenuSelectorUI);
        var holder = screen.AddRect("Selection").Fill();
        var (behindCat, behindPlace) = (Veil("Cat Veil", 0.2f), Veil("Place Veil", 0.08f));
        // Added before the arrows and the confirm button, so that these lie in front and get their
        // own clicks.
        var swipes = holder.AddElement("Swipes", default, new TouchArea()).Fill();
        var arrows = holder.AddRect("Arrows").Fill();
        var right = arrows.AddIconButton("Next", ButtonKind.Second, "back").At(Anchor.Right, -130, ArrowY).Mirrored();
        // Both arrows use the same picture. Multiplying by -1 turns this one round and keeps the
        // size that the icon already has.
        right.Icon.Node.LocalScale *= new Vector2(-1, 1);
        // Starts hidden, in step with the initial mode None.
        holder.Node.Active = false;
        return screen.Node.Add(new MainMenuSelectorUI
        {
            bgCatTransparent = behindCat,
            bgLocationTransparent = behindPlace,
            selectionUIHolder = holder.Node,
            arrowPanel = arrows.Node,
            leftArrowButton =
                arrows.AddIconButton("Previous", ButtonKind.Second, "back").At(Anchor.Left, 130, ArrowY).Mirrored(),
            rightArrowButton = right,
            catConfirmButton = holder.AddMainButton("Confirm", "home/choose_pet", icon: "paw")
                .At(Anchor.Bottom, 0, BottomPanelUI.Height + 130),
            swipeUIDetection = swipes.Node.Add(new SwipeUIDetection
            {
                _swipeHorizontalDirection = SwipeUIDetection.SwipeHorizontalDirection.Both,
            }),
        }).Node;

        // A tinted sheet over the whole screen. The one for pets is denser, 0.2 against 0.08, so a
        // place stays clearer while it is being chosen.
        Node Veil(string name, float alpha)
        {
            var veil = holder.AddOrnament(name, null).Fill();
            veil.Color = Theme.Colors.Backdrop.WithAlpha(alpha);
            return veil.Node;
        }
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        leftArrowButton.Clicked += OnLeftArrowClick;
        rightArrowButton.Clicked += OnRightArrowClick;
        catConfirmButton.Clicked += UIOnCatClick;
        swipeUIDetection.onClick += OnFullscreenSelectionButtonClick;
        swipeUIDetection.OnSwipeUIDetectedHorizontal += OnSwipe;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        selector = null;
        // Takes the screen out of the back handling and lets go of the popup hold, also if it is
        // destroyed with a mode open.
        UpdateForState(ESelectionMode.None);
    }

    void OnSwipe(SwipeUIDetection.SwipeHorizontalResult swipe)
    {
        // Places are changed with the arrows only.
        if (_currentMode != ESelectionMode.Cat) return;
        if (swipe == SwipeUIDetection.SwipeHorizontalResult.None) return;
        // Arabic reverses the direction. Right to left gives true != false, so next, in other
        // languages, but true != true, so previous, in Arabic.
        if (swipe == SwipeUIDetection.SwipeHorizontalResult.RightToLeft != LocalizationAssistant.IsArabic)
            OnRightArrowClick();
        else OnLeftArrowClick();
    }

    /// <summary>
    /// The same mode twice closes it, another one switches. From Location to Cat, the selector gets
    /// SelectComplete and then PrepareToSelect; from Cat to Cat it gets SelectComplete and is
    /// dropped.
    /// </summary>
    void Toggle(ESelectionMode mode)
    {
        bool leaves = mode == _currentMode;
        if (_currentMode != ESelectionMode.None) selector?.SelectComplete();
        if (leaves) selector = null;
        else selector?.PrepareToSelect();
        UpdateForState(leaves ? ESelectionMode.None : mode);
    }

    void UpdateForState(ESelectionMode mode)
    {
        var popups = Core.GetOrDefault<UIManager>();
        // Done for every change, so that a switch between two modes doesn't register the screen
        // twice.
        popups?.UnRegisterBackable(this);
        // Set before onHideAll is raised, so that a listener already finds CanBack false.
        _currentMode = mode;
        // The holder may be gone already when this is called from OnDestroy.
        selectionUIHolder.Alive()?.Active = mode != ESelectionMode.None;
        if (mode == ESelectionMode.None)
        {
            popupHold.LetGo();
            onHideAll?.Invoke();
            return;
        }
        popupHold.Take(this);
        popups?.RegisterBackable(this);
        bgLocationTransparent.Active = mode == ESelectionMode.Location;
        bgCatTransparent.Active = mode == ESelectionMode.Cat;
    }
}
