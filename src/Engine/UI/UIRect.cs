namespace Purlpaws.Engine;

/// <summary>
/// Places an object on a canvas: it hangs on anchors (0 to 1) of the rectangle above it, a root on those of the
/// screen. The object's own origin is the rectangle's pivot.
/// </summary>
public sealed class UIRect : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), sizeDelta;
    Vector2 anchorPoint;
    Vector2 startPosition;
    Vector2 size;
    Area knownBelow;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The size beyond what the anchors span.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>The position of the pivot, seen from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => IsAttached ? Node.LocalPosition - anchorPoint : startPosition;
        set
        {
            if (IsAttached) Node.LocalPosition = anchorPoint + value;
            else startPosition = value;
        }
    }

    public Vector2 Size
    {
        get => IsAttached ? size : sizeDelta;
        set => SizeDelta = value - Above.Size * (anchorMax - anchorMin);
    }

    public float Width { get => Size.X; set => Size = Size with { X = value }; }
    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>The rectangle in the object's own space.</summary>
    public Area Local => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    public event Action? Resized;

    Area Above => !IsAttached ? Area.None
        : Node.Parent == null ? Area.Around(Vector2.Zero, Screen.Size)
        : Node.Parent.Rect?.Local ?? Area.None;

    /// <summary>Hangs the rectangle on one point of the one above, that far from it.</summary>
    public void HangAt(Vector2 anchor, Vector2 position)
    {
        anchorMin = anchorMax = anchor;
        if (IsAttached) Recalculate();
        AnchoredPosition = position;
    }

    /// <summary>Fills the rectangle above, less a margin on each side.</summary>
    public void Stretch(Edges margin = default)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = -new Vector2(margin.Across, margin.Down);
        if (IsAttached) Recalculate();
        AnchoredPosition = new Vector2(margin.Left, margin.Bottom) + sizeDelta * pivot;
    }

    /// <summary>
    /// Finds the point of this rectangle's plane that lies under a point of the screen, as a camera shows it (the
    /// topmost one that shows the object, if none is given). Fails if the rectangle is squeezed flat or no camera shows
    /// it.
    /// </summary>
    public bool TryFromScreen(Vector2 screenPoint, out Vector2 local, Camera? camera = null)
    {
        local = default;
        camera ??= Camera.Showing(Node);
        return camera != null && camera.TryScreenToLocal(screenPoint, Node, out local);
    }

    /// <summary>Lets the layout groups that this rectangle takes part in run before the next picture.</summary>
    public void RequestLayout() => UILayout.Request(this);

    internal void Attached()
    {
        Recalculate();
        Node.LocalPosition += startPosition;
    }

    internal void Recalculate()
    {
        var above = Above;
        var span = anchorMax - anchorMin;
        var anchor = above.Min + above.Size * (anchorMin + span * pivot);
        if (anchor != anchorPoint)
        {
            var change = anchor - anchorPoint;
            anchorPoint = anchor;
            Node.LocalPosition += change;
        }

        var oldSize = size;
        size = above.Size * span + sizeDelta;
        if (Local == knownBelow) return;
        knownBelow = Local;
        for (int i = 0; i < Node.Children.Count; i++) Node.Children[i].Rect?.Recalculate();
        if (size == oldSize) return;
        UILayout.SizeChanged(this);
        Guard.Run(Resized, Node);
    }

    // What a layout group keeps on its items while it runs.
    LayoutSize across, down;
    internal bool AwaitsLayout { get; set; }

    internal LayoutSize Measured(Axis axis) => axis == Axis.Across ? across : down;

    internal void SetMeasured(Axis axis, LayoutSize asked)
    {
        if (axis == Axis.Across) across = asked;
        else down = asked;
    }

    /// <summary>The items of a group hang on its upper left corner.</summary>
    internal void HangOn(Axis axis)
    {
        float anchor = Anchor.TopLeft.On(axis);
        if (anchorMin.On(axis) == anchor && anchorMax.On(axis) == anchor) return;
        var kept = size;
        anchorMin = anchorMin.With(axis, anchor);
        anchorMax = anchorMax.With(axis, anchor);
        sizeDelta = sizeDelta.With(axis, kept.On(axis));
        Recalculate();
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        if (IsAttached) Recalculate();
    }
}
