namespace Purlpaws.Engine;

/// <summary>
/// Places the direct children of its object. Each axis is first measured from the innermost group out, then placed from
/// the outermost group in; widths are placed before heights are measured, so that wrapped texts know theirs.
/// </summary>
public abstract class LayoutGroup : Component
{
    Edges padding;
    Vector2 alignment = Anchor.TopLeft;

    public Edges Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>The place of the items if there is room to spare.</summary>
    public Vector2 Alignment { get => alignment; set => Set(ref alignment, value); }

    public UIRect Rect => Node.Rect ?? throw new InvalidOperationException($"{this} needs a rectangle to lay out in");

    /// <summary>The elements that take part, in their order: switched on, with a rectangle, not ignored.</summary>
    protected List<UIRect> Items { get; } = new();

    /// <summary>The size that the group needs, padding included. Its items have been measured before.</summary>
    protected internal abstract LayoutSize Measure(Axis axis);

    /// <summary>Places the items; the group has its own size by now.</summary>
    protected internal abstract void Place(Axis axis);

    /// <summary>Places an item, its near side that far from the group's left or upper edge.</summary>
    protected void Put(UIRect item, Axis axis, float start)
    {
        item.HangOn(axis);
        float scaled = item.Size.On(axis) * MathF.Abs(ScaleOf(item, axis));
        float pivot = item.Pivot.On(axis);
        item.AnchoredPosition = item.AnchoredPosition.With(axis,
            axis == Axis.Across ? start + scaled * pivot : -(start + scaled * (1 - pivot)));
    }

    protected void Put(UIRect item, Axis axis, float start, float size)
    {
        item.HangOn(axis);
        item.Size = item.Size.With(axis, size);
        Put(item, axis, start);
    }

    /// <summary>The factor by which an item's size counts.</summary>
    protected virtual float ScaleOf(UIRect item, Axis axis) => 1;

    /// <summary>The alignment on one axis: 0 for the left or top, 1 for the right or bottom.</summary>
    protected float AlignmentOn(Axis axis) => axis == Axis.Across ? alignment.X : 1 - alignment.Y;

    /// <summary>The start of content of that size, aligned within the padding.</summary>
    protected float StartOf(float content, Axis axis) =>
        padding.StartOn(axis) + (Rect.Size.On(axis) - padding.On(axis) - content) * AlignmentOn(axis);

    protected override void OnEnable() => Node.Rect?.RequestLayout();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsAttached) Node.Rect?.RequestLayout();
    }

    internal List<UIRect> CollectItems()
    {
        Items.Clear();
        var children = Node.Children;
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.Active || child.IsDoomed || child.Rect is not { } rect) continue;
            if (child.Get<LayoutElement>() is { Enabled: true, Ignored: true }) continue;
            Items.Add(rect);
        }
        return Items;
    }
}
