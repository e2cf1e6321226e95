namespace Purlpaws;

/// <summary>
/// Shows popups one at a time, tells others when the player is busy with one, and brings the back key to the view in
/// front.
/// </summary>
public sealed partial class UIManager : SingleCoreController
{
    readonly record struct Waiting(BaseUI Popup, Action? Callback, object?[] Args);

    readonly Queue<Waiting> _popupQueue = new();
    BaseUI? _activePopup;
    int _popupBlockers;

    internal BackKey BackKey { get; } = new();

    /// <summary>
    /// When a <see cref="Cover"/> or the loading screen last disappeared. What lay behind it couldn't be read before.
    /// </summary>
    internal double UncoveredSince { get; set; } = double.NegativeInfinity;

    /// <summary>
    /// The click that ends in this frame only goes on from what has just lain over the screen: a hand that presses the
    /// same spot again and again takes a moment to see what has come there.
    /// </summary>
    public bool IsClickLeftOver
    {
        get
        {
            const double moment = 2;
            return Input.WentUp && UIEvents.SpotBusySince < UncoveredSince
                && UIEvents.LastPress < UncoveredSince + moment;
        }
    }

    /// <summary>Whether a shop is open.</summary>
    public bool ShowsShopUi { get; set; }

    public BaseUI? ActivePopup => _activePopup.Alive();

    public bool IsShowingPopup => _activePopup.IsAlive();

    public bool HasQueuedPopup => _popupQueue.Count > 0;

    /// <summary>
    /// Neither another popup, a message nor the loading screen is in the way. Behind the loading screen, a popup would
    /// begin its show unseen, and the bar of tabs would lie over it.
    /// </summary>
    public bool IsScreenFree => this.IsAlive() && !IsShowingPopup
        && Core.GetOrDefault<MessagePool>() is not { IsTelling: true }
        && Core.GetOrDefault<SceneManager>() is not { IsSceneFullyLoaded: false };

    /// <summary>Ends when <see cref="IsScreenFree"/>. If the game starts afresh meanwhile, it is cancelled.</summary>
    public Task UntilScreenIsFree() => Tasks.Until(() => IsScreenFree, DestroyToken);

    /// <summary>Whether no screen minds a popup that comes of its own accord.</summary>
    public bool CanShowPopup => _popupBlockers == 0;

    /// <summary>The handler gets the back key before all earlier ones.</summary>
    public void RegisterBackable(IBackable handler) => BackKey.Register(handler);
    public void UnRegisterBackable(IBackable handler) => BackKey.Unregister(handler);

    /// <summary>No popup, lesson or other view covers this one.</summary>
    public bool IsInFront(IBackable view) => BackKey.FrontHandler() == view;

    public void OnShopUiShow() => ShowsShopUi = true;
    public void OnShopUiHide() => ShowsShopUi = false;

    /// <summary>Each call needs one <see cref="UnblockPopups"/>. A <see cref="PopupHold"/> sees to that.</summary>
    public void BlockPopups() => _popupBlockers++;

    public void UnblockPopups() => _popupBlockers--;

    /// <summary>Shows a popup now, or when all that came before it are gone.</summary>
    public void ShowPopup(BaseUI popup, Action? cb = null, params object?[] args)
    {
        if (IsShowingPopup && popup == _activePopup)
        {
            GameLogger.Info("Trying to show active popup. No op.");
            return;
        }
        if (IsShowingPopup || HasQueuedPopup)
        {
            GameLogger.Info("UiManager.ShowPopup: another popup ({0}) is showing, so add {1} to queue",
                NameOf(_activePopup), NameOf(popup));
            popup.Node.Active = false;
            _popupQueue.Enqueue(new Waiting(popup, cb, args));
            return;
        }
        ShowNow(new Waiting(popup, cb, args));
    }

    public void ActivatePopup(BaseUI popup, Action? cb = null, params object?[] args)
    {
        popup.Node.Active = true;
        ShowPopup(popup, cb, args);
    }

    public void HidePopup(BaseUI popup, Action? cb = null, params object?[] args) => popup.Deactivate(cb, args);

    protected override void OnFrame()
    {
        SkipLostPopup();
        BackKey.Answer();
    }

    void ShowNow(Waiting next)
    {
        var popup = next.Popup;
        GameLogger.Info("UiManager.ShowPopup: {0}", NameOf(popup));
        _activePopup = popup;
        popup.OnAfterHide += OnHide;
        try
        {
            popup.Activate(next.Callback, next.Args);
        }
        catch (Exception error)
        {
            // Half a popup would block all others.
            GameLogger.Error("{0} cannot be shown: {1}", NameOf(popup), error);
            popup.Node.Destroy();
        }

        void OnHide()
        {
            popup.OnAfterHide -= OnHide;
            // Another listener may have shown the next one already.
            if (popup != _activePopup) return;
            GameLogger.Info("UiManager.OnPopupHide: {0} was hide", NameOf(popup));
            ShowNextPopup();
        }
    }

    /// <summary>A popup that was destroyed or switched off without hiding makes way too.</summary>
    void SkipLostPopup()
    {
        bool isLost = _activePopup != null && (!_activePopup.IsAlive() || !_activePopup.Node.Active);
        if (isLost || (_activePopup == null && HasQueuedPopup)) ShowNextPopup();
    }

    void ShowNextPopup()
    {
        _activePopup = null;
        while (_popupQueue.TryDequeue(out var next))
        {
            if (!next.Popup.IsAlive()) continue;
            GameLogger.Info("UiManager.OnPopupHide: popup queue is not empty, so show whatever comes first");
            ShowNow(next);
            return;
        }
    }

    static string NameOf(BaseUI? popup) => popup?.GetType().Name ?? "none";
}
