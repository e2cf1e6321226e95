/*
 * Turns each way of leaving the popup into one RatePopupResultType and hands it to whoever listens
 * to OnClosePopup. The buttons are wired in OnCreate, and the back key takes the same path as the
 * close button. Nothing here hides the popup: RateUsService does that when the event reaches it.
 */
namespace Purlpaws;

/// <summary>The question whether the player would rate the game. Whoever showed it closes it.</summary>
public sealed partial class RateUsPopupUI : AnimatedUIBackable
{
    public event Action<RatePopupResultType>? OnClosePopup;

    public required Button closeButton { get; init; }
    public required Button declineButton { get; init; }
    public required Button okButton { get; init; }

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;
    protected override bool ComesUnasked => true;

    public override void Back() => OnCloseBtnClick();

    protected override void OnCreate()
    {
        base.OnCreate();
        closeButton.Interactable = true;
        closeButton.Clicked += OnCloseBtnClick;
        declineButton.Clicked += OnDeclineBtnClick;
        okButton.Clicked += OnOkBtnClick;
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        AudioAssistant.Shot("Confetti");
        base.OnShow(cb, args);
    }

    /// <summary>
    /// Without a listener the click does nothing and the popup stays open.
    /// </summary>
    void OnCloseBtnClick() => OnClosePopup?.Invoke(RatePopupResultType.Cancel);
    void OnDeclineBtnClick() => OnClosePopup?.Invoke(RatePopupResultType.Decline);
    void OnOkBtnClick() => OnClosePopup?.Invoke(RatePopupResultType.Submit);
}
