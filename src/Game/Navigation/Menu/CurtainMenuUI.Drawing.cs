using OverlayState = Purlpaws.OrvantaController.OverlayState;

namespace Purlpaws;

// Opening and closing. From the first move to the last, the curtain holds back the queue of popups.
public sealed partial class CurtainMenuUI
{
    public const string OPEN_CURTAIN_ANIMATION = "curtain_open", CLOSE_CURTAIN_ANIMATION = "curtain_close";

    readonly PopupHold popupHold = new();
    Action? afterClosing;
    bool hasUpdateToShow;

    /// <summary>The floor of the button while the curtain is closed.</summary>
    int? floorBefore;

    public event Action? OnOpenMenuButtonClickEvent, OnOpenMenuAnimationEndEvent;

    /// <summary>The player is going back to the screen; none of the three comes with a quit or a replay.</summary>
    public event Action? OnCloseMenuAnimationStartEvent, OnBackMenuButtonClickEvent, OnCloseMenuAnimationEndEvent;

    /// <summary>Raised when the curtain has closed after that button was pressed.</summary>
    public event Action? OnQuitButtonClickEvent, OnReplayButtonClickEvent;

    public event Action? OnHintMenuButtonClickEvent;

    public required TransitionAnimation transitionAnimation { get; init; }
    public required Skeleton curtainSpineAnimation { get; init; }
    public required Node buttonPanel { get; init; }

    /// <summary>Covers the panel, and takes all taps unless the curtain is fully open.</summary>
    public required Image buttonLocker { get; init; }

    public required Image curtainTransparent { get; init; }
    public required Button fullscreenCurtainButton { get; init; }
    public required Button CloseButton { get; init; }

    public ECurtainMenuStatus MenuStatus
    {
        get;
        private set
        {
            field = value;
            curtainMenuButton.Interactable = value != ECurtainMenuStatus.Animated;
            buttonLocker.CatchesTouches = value != ECurtainMenuStatus.Opened;
        }
    }

    // Refused while the input is off: the key would take it off the stack and leave it open.
    public bool CanBack => MenuStatus != ECurtainMenuStatus.Animated && _acceptsInput;
    public bool CanBackMore => false;

    static OrvantaController? Platform => Core.GetOrDefault<OrvantaController>();

    public void Back() => OnCurtainMenuButtonClick();

    public void OnCurtainMenuButtonClick()
    {
        if (!_acceptsInput || !IsActive) return;
        if (MenuStatus == ECurtainMenuStatus.Opened) GoBackToScreen();
        else if (MenuStatus == ECurtainMenuStatus.Closed && LevelAllowsMenu()) Open();
    }

    /// <summary>Closes an open curtain.</summary>
    public void PlayCloseCurtainAnimation(Action? callback = null)
    {
        if (MenuStatus != ECurtainMenuStatus.Opened) return;
        (MenuStatus, afterClosing) = (ECurtainMenuStatus.Animated, callback);
        curtainSpineAnimation.Play(CLOSE_CURTAIN_ANIMATION);
        transitionAnimation.PlayBackward();
        fullscreenCurtainButton.Enabled = false;
        curtainTransparent.FadeTo(0, transitionAnimation.durationEnd).On(Clock.Unscaled);
    }

    /// <summary>
    /// The level is at rest, so that the menu may open. A booster that is in the hand, but not yet at work, is put
    /// back.
    /// </summary>
    static bool LevelAllowsMenu()
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { currentState: var state }) return true;
        if (state != SessionAssistant.State.Booster) return state == SessionAssistant.State.Field;
        if (Core.GetOrDefault<IBoosterLogic>() is not { } booster) return false;
        if (!booster.isInUse) booster.Cancel();
        return true;
    }

    void Open()
    {
        MenuStatus = ECurtainMenuStatus.Animated;
        buttonPanel.Active = curtainSpineAnimation.Node.Active = curtainTransparent.Node.Active = true;
        floorBefore = canvas!.Floor;
        DrawLayers.Raise(canvas);
        popupHold.Take(this);
        (hasUpdateToShow, badge.Active) = (badge.ActiveInHierarchy, false);

        // The screen may have changed its shape since the last time.
        transitionAnimation.ResetTargetsPositionsToStart();
        curtainSpineAnimation.Play(OPEN_CURTAIN_ANIMATION);
        transitionAnimation.PlayForward();
        fullscreenCurtainButton.Enabled = true;
        curtainTransparent.Alpha = 0;
        curtainTransparent.FadeTo(UIConfig.BgDefaultAlpha, transitionAnimation.durationStart).On(Clock.Unscaled);
        OnOpenMenuButtonClickEvent.SafeInvoke();
    }

    void OnOpened()
    {
        MenuStatus = ECurtainMenuStatus.Opened;
        OnOpenMenuAnimationEndEvent.SafeInvoke();
        Platform?.ShowMenuButton(true, OverlayState.Unlocked);
        Platform?.CheckUserAuth();
        if (hasUpdateToShow) ForceUpdateHelper.ShowIncommingUpdate();
    }

    void GoBackToScreen()
    {
        PlayCloseCurtainAnimation(() => OnCloseMenuAnimationEndEvent.SafeInvoke());
        OnCloseMenuAnimationStartEvent.SafeInvoke();
        if (MenuLocation != ECurtainMenuLocation.Map) HidePlatformButton();
        OnBackMenuButtonClickEvent.SafeInvoke();
    }

    void CloseFor(Action choice) => PlayCloseCurtainAnimation(choice + HidePlatformButton);

    static void HidePlatformButton() => Platform?.ShowMenuButton(false, OverlayState.None);

    void OnClosed()
    {
        ShowClosed();
        var next = afterClosing;
        afterClosing = null;
        next.SafeInvoke();
    }

    void ShowClosed()
    {
        if (MenuStatus != ECurtainMenuStatus.Closed) canvas!.Floor = floorBefore;
        MenuStatus = ECurtainMenuStatus.Closed;
        buttonPanel.Active = curtainSpineAnimation.Node.Active = curtainTransparent.Node.Active = false;
        popupHold.LetGo();
    }
}
