namespace Purlpaws;

/// <summary>
/// One of a level's goals on the screen: its picture, and what is left of it, or a mark when that is done.
/// </summary>
public sealed class TargetUiObject : Component
{
    bool isDone;

    public Node? imageRoot { get; init; }
    public Node? valueRoot { get; init; }

    /// <summary>The ground on which a pale picture stands out.</summary>
    public Node? Shade { get; init; }

    public Node? completeRoot { get; init; }

    /// <summary>The picture that collected things fly to.</summary>
    public TargetImageLoader? Picture => imageRoot?.Get<TargetImageLoader>();

    LiveLabel? Counter => valueRoot?.Get<LiveLabel>();
    bool IsReached => completeRoot != null && Counter?.Node.Get<TextProxy>()?.text == "0";

    public void SetEnabled(bool value)
    {
        imageRoot?.Active = value;
        Shade?.Active = value;
        valueRoot?.Active = value && !isDone;
        completeRoot?.Active = value && isDone;
    }

    /// <summary>Shows the goal as reached, if it was reached before this was shown.</summary>
    public void MarkIfDone()
    {
        if (!isDone && IsReached) ShowDone();
    }

    /// <summary>Shows the picture alone, where words say how many are missing.</summary>
    public void HideCount()
    {
        valueRoot?.Active = false;
        foreach (var part in (Node?[])[imageRoot, Shade]) part?.Rect?.At(0, part.Rect.AnchoredPosition.Y);
    }

    protected override void OnEnable() => Counter?.onUpdate += OnCount;
    protected override void OnDisable() => Counter?.onUpdate -= OnCount;

    void OnCount(LiveLabel counter)
    {
        if (isDone || !IsReached) return;
        ShowDone();
        AudioAssistant.Shot("ho_target_collect");
    }

    void ShowDone()
    {
        isDone = true;
        SetEnabled(imageRoot?.Active ?? true);
        completeRoot?.Get<TargetCustomAnimator>()?.Play();
    }
}
