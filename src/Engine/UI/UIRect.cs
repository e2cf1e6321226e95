namespace Purlpaws.Engine;

/// <summary>
/// Places an object on a canvas: it hangs on anchors (0 to 1) of the rectangle above it. The object's own
/// origin is the rectangle's pivot.
/// </summary>
public sealed class UIRect : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), sizeDelta;
    Vector2 anchorPoint;
    Vector2 startPosition;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The size beyond what the anchors span.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>Where the pivot stands, seen from the anchors.</summary>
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
        get => size;
        set => SizeDelta = value - AnchorSpan;
    }

    Vector2 size;

    public float Width { get => size.X; set => Size = new Vector2(value, size.Y); }
    public float Height { get => size.Y; set => Size = new Vector2(size.X, value); }

    /// <summary>The rectangle in the object's own space.</summary>
    public Area Local => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    /// <summary>After the size has changed.</summary>
    public event Action? Resized;

    Vector2 AnchorSpan => IsAttached && Node.Parent?.Rect is { } above ? above.size * (anchorMax - anchorMin) : Vector2.Zero;

    /// <summary>Fills the rectangle above, less a margin on each side.</summary>
    public void Stretch(float margin = 0)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = new Vector2(-2 * margin);
        Recalculate();
        AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Has the layout groups that this rectangle takes part in run in this frame.</summary>
    public void RequestLayout() => UILayout.Request(this);

    internal void Attached()
    {
        Recalculate();
        Node.LocalPosition += startPosition;
    }

    internal void Recalculate()
    {
        var above = Node.Parent?.Rect;
        var aboveSize = above?.size ?? Vector2.Zero;
        var aboveCorner = above?.Local.Min ?? Vector2.Zero;
        var anchor = aboveCorner + aboveSize * (anchorMin + (anchorMax - anchorMin) * pivot);
        if (anchor != anchorPoint)
        {
            Node.LocalPosition += anchor - anchorPoint;
            anchorPoint = anchor;
        }

        var newSize = aboveSize * (anchorMax - anchorMin) + sizeDelta;
        bool changed = newSize != size;
        size = newSize;
        foreach (var child in Node.Children) child.Rect?.Recalculate();
        if (!changed) return;
        RequestLayout();
        Resized?.Invoke();
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        if (IsAttached) Recalculate();
    }
}
