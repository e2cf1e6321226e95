using System.Collections;

namespace Purlpaws;

/// <summary>One tab of the bar: it springs up when it is selected; a locked one tells when it opens.</summary>
public class BottomPanelButtonAnim : Component
{
    const float PressedScale = 0.85f, SelectedScale = 1.15f, StepTime = 0.15f, DeselectTime = 0.2f;
    const float LabelFadeTime = 1, LabelTime = 2;

    /// <summary>The taps on locked tabs whose labels may still show: a later one is drawn over the others.</summary>
    static int _currentLockedLabelsShowing;

    Routine? _lockDisplayRoutine, selecting;

    /// <summary>How many of <see cref="_currentLockedLabelsShowing"/> were taps on this tab.</summary>
    int _selfIncremement;

    static BottomPanelButtonAnim() => Statics.OnReset(static () => _currentLockedLabelsShowing = 0);

    public required Button button { get; init; }

    /// <summary>The felt behind the icon.</summary>
    public required Image Patch { get; init; }

    public required Image _icon { get; init; }
    public required Node _lockedParent { get; init; }
    public required Node _unlockedParent { get; init; }

    /// <summary>The label that tells when the tab opens.</summary>
    public CanvasGroup? _lockedCanvas { get; init; }

    public TextProxy? _lockedText { get; init; }

    /// <summary>The text of the label, which names the level.</summary>
    public string LockedKey { get; init; } = "nav/locked";

    public bool IsLocked => _lockedParent.Active;

    public virtual void Activate(Action? callback)
    {
        // The bar's creation selects its tab twice in one frame.
        selecting?.Stop();
        selecting = StartRoutine(ActivateRoutine(callback));
    }

    public virtual void Deactivate() => Node.ScaleTo(1, DeselectTime);

    public virtual void Lock(int unlockLevel)
    {
        SetUnlockLevel(unlockLevel);
        SetLocked(true);
    }

    public virtual void Unlock() => SetLocked(false);

    public void SetUnlockLevel(int level) => _lockedText?.Say(LockedKey, level);

    public virtual void SetLocked(bool locked)
    {
        ResetLockedLabel();
        _lockedParent.Active = locked;
        _unlockedParent.Active = !locked;
    }

    public virtual void OnLockedClick()
    {
        if (_lockedCanvas == null) return;
        ResetLockedLabel();
        _lockDisplayRoutine = StartRoutine(ShowLockedLabel(_lockedCanvas));
    }

    protected virtual IEnumerator ActivateRoutine(Action? callback)
    {
        _icon.Node.ScaleTo(PressedScale, StepTime);
        yield return Node.ScaleTo(PressedScale, StepTime);
        _icon.Node.ScaleTo(1, StepTime).WithEase(Ease.OutBack);
        _icon.Nudge();
        yield return Node.ScaleTo(SelectedScale, StepTime).WithEase(Ease.OutBack);
        selecting = null;
        callback.SafeInvoke();
    }

    void ResetLockedLabel()
    {
        if (_lockedCanvas == null) return;
        _lockDisplayRoutine?.Stop();
        _lockDisplayRoutine = null;
        Tweens.Kill(_lockedCanvas);
        _lockedCanvas.Alpha = 0;
    }

    IEnumerator ShowLockedLabel(CanvasGroup label)
    {
        _currentLockedLabelsShowing++;
        _selfIncremement++;
        label.FadeTo(1, LabelFadeTime).WithEase(Ease.OutExpo);
        label.PopIn();
        if (label.Node.Get<Canvas>() is { } own)
        {
            own.SortingLayer = own.Root.SortingLayer;
            own.SortingOrder = own.Root.SortingOrder + 1 + _currentLockedLabelsShowing;
        }
        yield return Wait.Seconds(LabelTime);

        label.FadeTo(0, LabelFadeTime);
        yield return Wait.Seconds(LabelFadeTime);
        _currentLockedLabelsShowing -= _selfIncremement;
        _selfIncremement = 0;
        _lockDisplayRoutine = null;
    }
}
