/*
 * Keeps track of the open tab of the photo booth and reports presses through one event. A tab's
 * click goes through OnTabClicked, which opens or closes it, while the selfie buttons go straight
 * to OnButtonClicked, which marks the tab and raises ButtonClicked. The touch area turns a tap or
 * swipe into a slide, which is then handled as a tab click. The owner decides which arrangement is
 * current and says so through SetSelfieButtonState.
 */
namespace Purlpaws;

/// <summary>
/// The booth's tabs. The last two, backdrop and selfie, are also a switch between its arrangements: they lie under
/// one touch area, which takes taps and swipes.
/// </summary>
public sealed class PhotoBoothBottomPanel : Component
{
    const float dragThreshold = 50;

    PhotoBoothTabButton? _currentTab;
    (PhotoBoothButtonType Tab, double Time) _lastClick;

    /// <summary>The current press may still turn out to be a tap: it has not been taken for a swipe.</summary>
    bool _isPressOpen;

    public event Action<PhotoBoothButtonType>? ButtonClicked;

    public required IReadOnlyList<PhotoBoothBottomButton> _buttons { get; init; }

    /// <summary>The buttons that only the selfie arrangement has.</summary>
    public required IReadOnlyList<PhotoBoothBottomButton> _selfieButtons { get; init; }

    public required PointerHandler pointerHandler { get; init; }

    IEnumerable<PhotoBoothTabButton> Tabs => _buttons.OfType<PhotoBoothTabButton>();
    StatePhotoBoothBottomButton SelfieButton => StateButton(PhotoBoothButtonType.Selfie);
    StatePhotoBoothBottomButton BackgroundButton => StateButton(PhotoBoothButtonType.Background);

    public void SetTabSelection(PhotoBoothButtonType startTab) => SetTabSelection(_buttons, startTab);

    /// <summary>
    /// Clears the look of the other tabs at once, then opens the start tab as a click would, event
    /// included. A tab that is already current raises nothing. None matches no tab, so it clears
    /// the looks and leaves the current tab as it was.
    /// </summary>
    public void SetTabSelection(IEnumerable<PhotoBoothBottomButton> buttons, PhotoBoothButtonType startTab)
    {
        PhotoBoothTabButton? opened = null;
        foreach (var tab in buttons.OfType<PhotoBoothTabButton>())
        {
            if (tab.ButtonType != startTab) tab.Select(false, 0);
            else if (tab != _currentTab) opened = tab;
        }
        if (opened != null) OnButtonClicked(opened.ButtonType);
    }

    public void DeselectTabs() => SelectTab(PhotoBoothButtonType.None);

    /// <summary>Forgets the current tab, which keeps its look.</summary>
    public void Reset() => _currentTab = null;

    public void SetSelfieButtonState(bool active)
    {
        SelfieButton.SetState(active);
        BackgroundButton.SetState(!active);
        // DeselectTabs raises no event, so the owner's change of arrangement does not come back to
        // it as a press.
        if (!active && _currentTab == SelfieButton) DeselectTabs();
    }

    protected override void OnCreate()
    {
        // The selfie tab is left out because it is reached through MakeSlide, which refuses it
        // while its arrangement is current.
        foreach (var tab in Tabs.Where(tab => tab != SelfieButton)) tab.ButtonClicked += OnTabClicked;
        foreach (var button in _selfieButtons) button.ButtonClicked += OnButtonClicked;
        var slider = new ScreenSlider(pointerHandler, SwipeType.Horizontal, Vector2.One, 0);
        slider.onPointerDown += () => _isPressOpen = true;
        slider.onDrag += HandleDrag;
        slider.onPointerUp += HandlePointerUp;
    }

    /// <summary>Opens a tab, or closes it if it is open. A double click counts as one.</summary>
    void OnTabClicked(PhotoBoothButtonType type)
    {
        if (type == _lastClick.Tab && DoublePress.IsSecond(_lastClick.Time)) return;
        _lastClick = (type, Time.Unscaled);
        OnButtonClicked(type == _currentTab?.ButtonType ? PhotoBoothButtonType.None : type);
    }

    void OnButtonClicked(PhotoBoothButtonType type)
    {
        SelectTab(type);
        ButtonClicked.SafeInvoke(type);
    }

    void SelectTab(PhotoBoothButtonType type)
    {
        // None, or a button that is no tab, such as the shutter, finds nothing here and so
        // deselects the tabs.
        _currentTab = Tabs.FirstOrDefault(tab => tab.ButtonType == type);
        foreach (var tab in Tabs) tab.Select(tab == _currentTab, TrayTabs.SelectTime);
    }

    void HandleDrag(Vector2 way)
    {
        // Closing the press limits it to one slide and keeps its release from counting as a tap.
        // With a ReadingWay of 1, a way of -60 goes left to the backdrop; exactly 50 is no swipe
        // yet.
        if (!_isPressOpen || Math.Abs(way.X) <= dragThreshold) return;
        _isPressOpen = false;
        MakeSlide(Kit.ReadingWay * way.X < 0 ? SlideDirection.Left : SlideDirection.Right);
    }

    void HandlePointerUp(Vector2 point)
    {
        if (!_isPressOpen || Input.IsPressLost) return;
        if (IsOn(BackgroundButton)) MakeSlide(SlideDirection.Left);
        else if (IsOn(SelfieButton)) MakeSlide(SlideDirection.Right);

        bool IsOn(Component button) =>
            button.Node.Rect is { } rect && rect.TryFromScreen(point, out var local) && rect.Local.Contains(local);
    }

    void MakeSlide(SlideDirection direction)
    {
        // A slide left has no such check: with the backdrop tab open, it closes that tab.
        if (direction == SlideDirection.Right && SelfieButton.IsActiveState) return;
        var tab = direction == SlideDirection.Left ? BackgroundButton : SelfieButton;
        tab.Pop();
        OnTabClicked(tab.ButtonType);
    }

    StatePhotoBoothBottomButton StateButton(PhotoBoothButtonType type) =>
        _buttons.OfType<StatePhotoBoothBottomButton>().First(button => button.ButtonType == type);
}
