namespace Purlpaws;

/// <summary>
/// The base of every screen, window and popup: one way to appear and one to go. Steps that take their time tell
/// their end by the callback; the events around them tell the beginning.
/// </summary>
public class BaseUI : Component
{
    /// <summary>A drawing order above all that a screen draws on canvases of its own.</summary>
    const int OverAll = 1000;

    Action? onceGone;
    bool isLeaving, goesForGood;
    int timesShown;
    Node? cover;
    double coveredSince;
    bool _prevOrvantaButtonState;

    public event Action? OnBeforeShow;

    /// <summary>The showing has begun; an animation may still run.</summary>
    public event Action? OnAfterShow;

    public event Action? OnBeforeHide;

    /// <summary>The hiding has begun; an animation may still run.</summary>
    public event Action? OnAfterHide;

    /// <summary>The view begins to hide, and is switched off or destroyed afterwards.</summary>
    public event Action? OnLeave;

    public Canvas? canvas { get; set; }

    /// <summary>The canvas is shown by the game's cameras: from now on places on the screen can be trusted.</summary>
    public bool initializedCanvas { get; private set; }

    /// <summary>
    /// Whether the platform's menu button gives way while this view shows, and comes back afterwards.
    /// </summary>
    protected virtual bool IsUpdateOverlayOnShow => true;
    protected virtual bool IsUpdateOverlayOnHide => true;
    protected virtual bool IsForceShowOverlayOnShow => false;
    protected virtual bool IsStateLockingEnabled => true;

    /// <param name="args">What this screen needs to know.</param>
    public virtual void Show(Action? cb = null, params object?[] args)
    {
        ComeBack();
        OnBeforeShow.SafeInvoke();
        OnShow(cb, args);
        OnAfterShow.SafeInvoke();
    }

    public virtual void Hide(Action? cb = null, params object?[] args)
    {
        OnBeforeHide.SafeInvoke();
        OnHide(cb, args);
        OnAfterHide.SafeInvoke();
    }

    /// <summary>Switches the view on and shows it.</summary>
    public void Activate(Action? cb = null, params object?[] args)
    {
        Node.Active = true;
        if (canvas is { Floor: not null }) DrawLayers.Raise(canvas);
        Show(cb, args);
    }

    /// <summary>Hides the view, then switches it off.</summary>
    public void Deactivate(Action? cb = null, params object?[] args) => Leave(cb, args, forGood: false);

    /// <summary>Hides the view, then destroys it.</summary>
    public void HideAndDestroy(Action? cb = null, params object?[] args) => Leave(cb, args, forGood: true);

    public void AssignCamera()
    {
        if (canvas.IsAlive() && Core.Exists<CameraManager>()) initializedCanvas = true;
    }

    protected virtual void OnShow(Action? cb, object?[] args)
    {
        HandleOrvantaButtonOnShow();
        cb.SafeInvoke();
    }

    protected virtual void OnHide(Action? cb, object?[] args)
    {
        HandleOrvantaButtonOnHide();
        cb.SafeInvoke();
    }

    protected void HandleOrvantaButtonOnShow()
    {
        if (!IsUpdateOverlayOnShow) return;
        var state = IsStateLockingEnabled ? OrvantaController.OverlayState.Locked : OrvantaController.OverlayState.None;
        _prevOrvantaButtonState = Core.GetOrDefault<OrvantaController>()
            ?.ShowMenuButton(IsForceShowOverlayOnShow, state) ?? false;
    }

    protected void HandleOrvantaButtonOnHide()
    {
        if (!IsUpdateOverlayOnHide) return;
        _prevOrvantaButtonState = Core.GetOrDefault<OrvantaController>()
            ?.ShowMenuButton(_prevOrvantaButtonState, OrvantaController.OverlayState.Unlocked) ?? false;
    }

    protected override void OnCreate()
    {
        canvas ??= Node.GetBelow<Canvas>();
        AssignCamera();
    }

    /// <summary>
    /// Tells those who wait for the end of the view, also when it is destroyed with its scene. Not when the whole game
    /// ends: its services are gone by then, and nobody is to open the next view.
    /// </summary>
    protected override void OnDestroy()
    {
        if (Core.Exists<UIManager>()) TellGone();
    }

    /// <summary>
    /// A second tap or key while the view leaves starts nothing anew; its callback comes with the first one's.
    /// </summary>
    void Leave(Action? cb, object?[] args, bool forGood)
    {
        onceGone += cb;
        goesForGood |= forGood;
        if (isLeaving) return;
        isLeaving = true;
        OnLeave.SafeInvoke();
        CoverUp();
        Hide(Gone, args);
    }

    void Gone()
    {
        // The view may have been shown again while it was closing, or may be shown again by those who are told now.
        if (!isLeaving) return;
        int shown = timesShown;
        LeaveCover();
        TellGone();
        if (!this.IsAlive() || timesShown != shown) return;
        if (goesForGood) Node.Destroy();
        else Node.Active = false;
    }

    void ComeBack()
    {
        TellGone();
        goesForGood = false;
        timesShown++;
    }

    void TellGone()
    {
        isLeaving = false;
        cover?.Destroy();
        cover = null;
        var told = onceGone;
        onceGone = null;
        told.SafeInvoke();
    }

    /// <summary>Keeps fingers and the back key off a view that leaves, and off what lies behind it.</summary>
    void CoverUp()
    {
        if (Node.Rect == null || !canvas.IsAlive()) return;
        // A note that lets presses through still does so as it goes.
        if (!Cover.StopsFinger(Node)) return;
        cover = Cover.MakeLast(Node.AddRect("Cover").Fill().Node);
        cover.Add(canvas.InFront(OverAll));
        coveredSince = Time.Unscaled;
    }

    /// <summary>Keeps the cover after a quick popup for a moment: a second press would hit what lies behind.</summary>
    void LeaveCover()
    {
        double rest = coveredSince + DoublePress.Reaction - Time.Unscaled;
        if (rest <= 0 || Node.Get<Canvas>() is not { Floor: not null } || cover.Alive() is not { } left) return;
        cover = null;
        left.SetParent(null);
        left.DestroyAfter(rest, Clock.Unscaled);
    }
}
