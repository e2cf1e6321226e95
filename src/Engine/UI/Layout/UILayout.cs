namespace Purlpaws.Engine;

/// <summary>Runs the layout groups whose content has changed, once a frame before the picture is drawn.</summary>
public static class UILayout
{
    /// <summary>A layout may change what another one depends on; what hasn't settled by
    /// then goes on in the next frame.</summary>
    const int MostRounds = 8;

    static List<UIRect> waiting = new(), running = new();
    static UIRect? placing;

    /// <summary>
    /// Lays out at once everything that is due, and the given rectangle in any case. Does nothing while a layout runs.
    /// </summary>
    public static void RunNow(UIRect? rect = null)
    {
        if (placing != null) return;
        if (rect != null) Request(rect);
        Step();
    }

    internal static void Request(UIRect rect)
    {
        if (OutermostFor(rect) is not { AwaitsLayout: false } root) return;
        root.AwaitsLayout = true;
        waiting.Add(root);
    }

    /// <summary>A size that this very layout has given asks for no further one.</summary>
    internal static void SizeChanged(UIRect rect)
    {
        if (placing == null || OutermostFor(rect) != placing) Request(rect);
    }

    internal static void Step()
    {
        for (int round = 0; round < MostRounds && waiting.Count > 0; round++)
        {
            (waiting, running) = (running, waiting);
            foreach (var root in running)
            {
                root.AwaitsLayout = false;
                if (root.IsAlive()) Guard.Run(root, static root => Run(root));
            }
            running.Clear();
        }
        placing = null;
    }

    internal static void Clear()
    {
        foreach (var root in waiting) root.AwaitsLayout = false;
        waiting.Clear();
        running.Clear();
        placing = null;
    }

    static void Run(UIRect root)
    {
        placing = root;
        Measure(root, Axis.Across);
        Place(root, Axis.Across);
        Measure(root, Axis.Down);
        Place(root, Axis.Down);
        placing = null;
    }

    /// <summary>The outermost of the nested groups that a change in a rectangle can
    /// reach; null if no layout cares.</summary>
    static UIRect? OutermostFor(UIRect rect)
    {
        var root = GroupOf(rect.Node) != null || rect.Node.Get<SizeFitter>() != null ? rect : null;
        for (var above = rect.Node.Parent; above != null && GroupOf(above) != null; above = above.Parent)
            root = above.Rect;
        return root;
    }

    static LayoutGroup? GroupOf(Node node) =>
        node.Rect != null && node.Get<LayoutGroup>() is { Enabled: true } group ? group : null;

    static void Measure(UIRect rect, Axis axis)
    {
        var node = rect.Node;
        var size = default(LayoutSize);
        if (GroupOf(node) is { } group)
        {
            foreach (var item in group.CollectItems()) Measure(item, axis);
            size = group.Measure(axis);
        }
        if (node.Get<ILayoutSized>() is { } content)
            size = size with { Preferred = Math.Max(size.Preferred, content.PreferredSize.On(axis)) };
        if (node.Get<LayoutElement>() is { Enabled: true } element) size = element.Override(size, axis);

        rect.SetMeasured(axis, size);
        if (node.Get<SizeFitter>() is { } fitter && fitter.Fits(axis))
            rect.Size = rect.Size.With(axis, Math.Max(size.Min, size.Preferred));
    }

    static void Place(UIRect rect, Axis axis)
    {
        if (GroupOf(rect.Node) is not { } group) return;
        group.Place(axis);
        foreach (var item in group.CollectItems()) Place(item, axis);
    }
}
