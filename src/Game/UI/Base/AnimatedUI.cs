namespace Purlpaws;

/// <summary>A view whose main panel comes and goes as the <see cref="UIAnimator"/> beside it moves it.</summary>
public class AnimatedUI : BaseUI
{
    /// <summary>The object that the animator moves or fades.</summary>
    public Node? mainPanel { get; set; }

    public UIAnimator? uiAnimator { get; private set; }

    /// <summary>Dims what lies behind; it fades away with the panel.</summary>
    public BgTransparencyAnimator? Backdrop { get; set; }

    /// <summary>The panel is still on its way.</summary>
    internal virtual bool IsComing => mainPanel != null && Tweens.IsRunning(mainPanel);

    /// <summary>
    /// It opens by itself, too. Until the panel stands, a press is meant for what was there before, and the backdrop
    /// takes it.
    /// </summary>
    protected virtual bool ComesUnasked => false;

    protected override void OnCreate()
    {
        base.OnCreate();
        uiAnimator = Node.Get<UIAnimator>();
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        HandleOrvantaButtonOnShow();
        Backdrop?.Play();
        uiAnimator ??= Node.Get<UIAnimator>();
        if (ComesUnasked) cb = LockPanel() + cb;
        if (uiAnimator.IsAlive()) uiAnimator.Show(mainPanel, cb, args);
        else cb.SafeInvoke();
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        HandleOrvantaButtonOnHide();
        Backdrop?.FadeOut();
        uiAnimator ??= Node.Get<UIAnimator>();
        if (uiAnimator.IsAlive()) uiAnimator.Hide(mainPanel, cb, args);
        else cb.SafeInvoke();
    }

    /// <returns>What unlocks it.</returns>
    Action LockPanel()
    {
        var panel = mainPanel!.GetOrAdd<CanvasGroup>();
        panel.CatchesTouches = false;
        return () => panel.CatchesTouches = true;
    }
}

/// <summary>A view with an animation that the back key closes.</summary>
public class AnimatedUIBackable : AnimatedUI, IBackable
{
    public virtual bool CanBack => true;
    public virtual bool CanBackMore => false;

    public virtual void Back() => HideAndDestroy();

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        Core.GetOrDefault<UIManager>()?.RegisterBackable(this);
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        base.OnHide(cb, args);
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
    }
}
