namespace Purlpaws;

// Components that fit their object to the play area, and again whenever the window changes.

/// <summary>Shows its children only while the screen is upright, or only while it is not.</summary>
public sealed class ScreenOrientationMask : Component
{
    public enum ScreenOrientation { Portrait = 0, Landscape = 1 }

    public ScreenOrientation screenOrientation { get; init; }

    public void UpdateContent()
    {
        var now = Screen.Height < Screen.Width ? ScreenOrientation.Landscape : ScreenOrientation.Portrait;
        foreach (var child in Node.Children) child.Active = now == screenOrientation;
    }

    protected override void OnCreate() => UIAssistant.onScreenResize += UpdateContent;
    protected override void OnEnable() => UpdateContent();
    protected override void OnDestroy() => UIAssistant.onScreenResize -= UpdateContent;
}

/// <summary>Scales a canvas that was laid out at 3:4 with the screen's width, its height, or in between.</summary>
public sealed class DynamicCanvasScalerMatch : Component
{
    const float LaidOutHeight = 2048;

    /// <summary>
    /// How the size follows the screen, by its width over its height: 0 follows the width, 1 the height.
    /// </summary>
    public required Curve _matchByAspectRatioCurve { get; init; }

    protected override void OnCreate() => Screen.Fit(this, Match);

    void Match()
    {
        // The width is the same on every screen, so only the height has a say.
        float scale = MathF.Pow(Screen.Height / LaidOutHeight, _matchByAspectRatioCurve.At(Screen.Aspect));
        Node.LocalScale = new Vector2(scale);
        Node.Rect?.Size = Screen.Size / scale;
    }
}

/// <summary>Keeps a panel within the part of the screen that nothing covers.</summary>
public sealed class SetCanvasBounds : Component
{
    public required UIRect panel { get; init; }

    public static Area GetSafeArea()
    {
        var covered = Device.Facts.CoveredEdges;
        return new Area(covered.Left, covered.Bottom, Screen.Width - covered.Across, Screen.Height - covered.Down);
    }

    protected override void OnCreate() => Screen.Fit(this, ApplySafeArea);

    void ApplySafeArea()
    {
        var area = GetSafeArea();
        (panel.AnchorMin, panel.AnchorMax) = (area.Min / Screen.Size, area.Max / Screen.Size);
    }
}
