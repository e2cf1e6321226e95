namespace Purlpaws.Engine;

/// <summary>Fades, disables or lets touches through for its object and everything below it.</summary>
public sealed class CanvasGroup : Component, ITouchFilter
{
    bool interactable = true;

    /// <summary>Multiplied with that of the groups above.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Off, no control below can be used, and all look disabled.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            if (IsAttached) RefreshControls();
        }
    }

    /// <summary>Off, the pointer meets nothing below and reaches what lies behind.</summary>
    public bool CatchesTouches { get; set; } = true;

    internal static bool AllowsUse(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<CanvasGroup>() is { Enabled: true, interactable: false }) return false;
        return true;
    }

    /// <summary>Whether a group keeps an element from being seen or touched.</summary>
    public static bool Hides(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<CanvasGroup>() is { Enabled: true } group && (group.Alpha <= 0 || !group.CatchesTouches))
                return true;
        return false;
    }

    bool ITouchFilter.LetsTouch(Vector2 worldPoint) => CatchesTouches;

    protected override void OnEnable() => RefreshControls();
    protected override void OnDisable() => RefreshControls();

    void RefreshControls()
    {
        var controls = Scratch<Control>.Take();
        Node.CollectBelow(controls);
        foreach (var control in controls) control.Refresh();
        Scratch<Control>.Return(controls);
    }
}
