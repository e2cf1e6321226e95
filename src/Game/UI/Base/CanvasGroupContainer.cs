namespace Purlpaws;

/// <summary>Several canvas groups that fade and lock as one.</summary>
public sealed class CanvasGroupContainer : Component
{
    public required CanvasGroup[] canvasGroups { get; init; }

    public void SetInteractable(bool interactable)
    {
        foreach (var group in canvasGroups) group.Interactable = interactable;
    }

    public void SetAlpha(float alpha)
    {
        foreach (var group in canvasGroups) group.Alpha = alpha;
    }

    /// <returns>The tween of the first group; the others keep its pace.</returns>
    public Tween? FadeTo(float alpha, float seconds)
    {
        if (canvasGroups.Length == 0) return null;
        var first = canvasGroups[0];
        return first.FadeTo(alpha, seconds).Stepped(() => SetAlpha(first.Alpha));
    }
}
