/*
 * Binds an opener's words and button actions to a note by key, and animates it on the unscaled
 * clock. Register builds the tree and gives its parts keys such as "txt-info" and "btn-confirm";
 * Show passes the opener's BindParams to the BindView and grows the panel. No button is wired to
 * Hide here, so the opener has to call it, and the node is destroyed once the panel has shrunk.
 */
namespace Purlpaws;

/// <summary>A note whose words and buttons its opener binds by key; it grows in and shrinks away.</summary>
public sealed class InfoDialogUI : Component, IBackable
{
    const float scaleTime = Theme.Motion.Normal;
    const Ease scaleEase = Theme.Motion.Come, scaleEaseBack = Theme.Motion.Go;

    static readonly Color _defaultShowColor = Theme.Colors.Backdrop, _defaultHideColor = _defaultShowColor.WithAlpha(0);

    bool _showBg;

    public required BindView bindView { get; init; }
    public required Image bg { get; init; }
    public required Node mainPanel { get; init; }
    public required Button closeCross { get; init; }

    /// <summary>
    /// The back key works by clicking the cross, so it is on offer only while the cross is active,
    /// which the opener decides under "btn-closeCrossHolder".
    /// </summary>
    public bool CanBack => closeCross.IsActive;
    public bool CanBackMore => false;

    public void Back() => closeCross.Click();

    public void Show(BindParams bindParams, bool showBg)
    {
        bindView.Bind(bindParams);
        // Remembered for Hide, which fades the backdrop only if it was shown.
        bg.Node.Active = _showBg = showBg;
        if (showBg) SetBg(_defaultShowColor, scaleTime);
        // Without this start at zero the tween would have nothing to grow from.
        mainPanel.LocalScale = Vector2.Zero;
        mainPanel.ScaleTo(1, scaleTime).WithEase(scaleEase).On(Clock.Unscaled);
    }

    public void Hide()
    {
        // A second tap while it shrinks would confirm twice.
        mainPanel.GetOrAdd<CanvasGroup>().CatchesTouches = false;
        if (_showBg) SetBg(_defaultHideColor, scaleTime);
        mainPanel.ScaleTo(0, scaleTime).WithEase(scaleEaseBack).On(Clock.Unscaled).Completed(Node.Destroy);
    }

    public void SetBg(Color color, float animTime, Action? onComplete = null) =>
        bg.TintTo(color, animTime).On(Clock.Unscaled).Completed(onComplete.SafeInvoke);

    internal static void Register() => Templates.Register(Footprint.InfoDialogPopup, static () =>
    {
        var screen = Kit.NewScreen(Footprint.InfoDialogPopup, DrawLayers.PopupTop);
        var dim = screen.AddButton("Backdrop", null).Fill().BindTo("btn-info-field");
        dim.Look = ControlLook.None;
        dim.Node.Add(new Cover());
        var bg = dim.Node.Get<Image>()!;
        // Starts transparent, so that the first Show has something to fade in from.
        bg.Color = _defaultHideColor;

        var note = screen.AddPanel("Note", "notice/title");
        note.AddMessage("info");
        note.Part<TextProxy>("Text").BindTo("txt-info");
        var confirm = note.Buttons.AddMainButton("Confirm", "network/ok");
        confirm.BindTo("btn-confirm").Node.Add(new ObjectActiveBindField { key = "btn-confirm-active" });
        confirm.Caption.BindTo("txt-confirmButton");
        var cross = note.Frame.AddCloseButton().BindTo("btn-closeCross");
        cross.Node.Add(new ObjectActiveBindField { key = "btn-closeCrossHolder" });
        return screen.Node.Add(new InfoDialogUI
        {
            bindView = screen.Node.Add(new BindView()),
            bg = bg,
            mainPanel = note.Frame.Node,
            closeCross = cross,
        }).Node;
    });
}
