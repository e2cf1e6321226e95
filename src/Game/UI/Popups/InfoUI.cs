/*
 * Shows a short text until its time runs out or something ends it early. ShowUI fills the toast
 * and starts the timer; Back, a tap and the close button only set _wasTerminated, and OnFrame does
 * the closing, so every way out takes the same path. HideUI then fades the toast out and destroys
 * its node, which is how MessagePool learns that the next message may come.
 */
namespace Purlpaws;

/// <summary>A toast: a few words that go after their time, or at a tap.</summary>
public sealed class InfoUI : BaseUI, IPointerClick, IBackable
{
    const float scaleTime = Theme.Motion.Normal, DimAlpha = 0.25f;
    const Ease fadeEase = Ease.OutQuad, fadeEaseBack = Theme.Motion.Go;

    float _showTimer;
    /// <summary>
    /// _isShowing stays false until ShowUI, so that the timer's initial 0 doesn't close the toast
    /// before it has any text.
    /// </summary>
    bool _wasTerminated, _isShowing, _showBg, _allowCloseButton;

    public required CanvasGroup Group { get; init; }
    public required TextProxy infoText { get; init; }
    public required Image bg { get; init; }
    public required Node mainPanel { get; init; }
    public required Button closeButton { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    /// <summary>Closes the popup, as a tap does.</summary>
    public void Back() => _wasTerminated = true;

    public void ShowUI(string text, bool showBg, float showTime, bool allowCloseButton)
    {
        (_showBg, _allowCloseButton) = (showBg, allowCloseButton);
        bg.Node.Active = showBg;
        if (showBg) bg.FadeTo(DimAlpha, scaleTime).On(Clock.Unscaled);
        closeButton.Node.Active = allowCloseButton;
        Group.Alpha = 0;
        Group.FadeTo(1, scaleTime).WithEase(fadeEase).On(Clock.Unscaled);
        mainPanel.PopIn();
        infoText.text = text;
        (_showTimer, _wasTerminated, _isShowing) = (showTime, false, true);
    }

    public void HideUI()
    {
        _isShowing = false;
        if (_showBg) bg.FadeTo(0, scaleTime).On(Clock.Unscaled);
        Group.FadeTo(0, scaleTime).WithEase(fadeEaseBack).On(Clock.Unscaled).Completed(Node.Destroy);
    }

    /// <summary>
    /// With the button not allowed this changes nothing, and thanks to the "or" it can't undo an
    /// earlier request to close. A tap that reaches OnPointerClick closes the toast either way.
    /// </summary>
    public void CloseButtonClick() => _wasTerminated |= _allowCloseButton;

    public void OnPointerClick(PointerEvent pointer) => _wasTerminated = true;

    internal static void Register() => Templates.Register(Footprint.InfoPopup, static () =>
    {
        var screen = Kit.NewScreen(Footprint.InfoPopup, DrawLayers.PopupTop);
        var dim = screen.AddCover("Backdrop");
        dim.Color = Theme.Colors.Backdrop.WithAlpha(0);
        // Most toasts are about a photo: below the pet, also in a low window.
        var note = screen.AddNote("Note", "info").WithPivot(Anchor.Bottom)
            .At(Anchor.Bottom, 0, Theme.Sizes.TabBar);
        return screen.Node.Add(new InfoUI
        {
            bg = dim,
            mainPanel = note.Node,
            Group = note.Node.Add(new CanvasGroup()),
            infoText = note.Part<TextProxy>("Text"),
            closeButton = note.Node.Rect!.AddCloseButton(),
        }).Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        closeButton.Clicked += CloseButtonClick;
    }

    protected override void OnFrame()
    {
        // HideUI clears _isShowing, so this runs once although frames go on during the fade. The
        // check comes before the subtraction: with a showTime of 2, the toast closes in the first
        // frame that finds at least 2 already counted off.
        if (_isShowing && (_showTimer <= 0 || _wasTerminated))
        {
            Hide();
            HideUI();
        }
        _showTimer -= Time.Delta;
    }
}
