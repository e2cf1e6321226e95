namespace Purlpaws.Engine;

/// <summary>
/// Words for building screens, so that a template reads like the picture it draws:
/// <code>
/// var panel = screen.AddImage("Panel", Art.Get("ui/panel"), new(1240, 1400));
/// panel.AddLabel("Title", "Pause", Theme.Title).At(Anchor.Top, 0, -90);
/// panel.AddButton("Close", Art.Get("ui/close"), new(140, 140), Close).At(Anchor.TopRight, -80, -80);
/// </code>
/// A new element stands in the middle of the one above until it is placed.
/// </summary>
public static class Building
{
    /// <summary>An element to hang others on.</summary>
    public static UIRect AddRect(this IHasNode parent, string name, Vector2 size = default) =>
        new Node(name, parent.Node).Add(new UIRect { Size = size });

    /// <summary>An element with the given component.</summary>
    public static T AddElement<T>(this IHasNode parent, string name, Vector2 size, T component) where T : Component =>
        parent.AddRect(name, size).Node.Add(component);

    /// <summary>An image, in its sprite's own size unless given.</summary>
    public static Image AddImage(this IHasNode parent, string name, Sprite? sprite, Vector2? size = null) =>
        parent.AddElement(name, size ?? sprite?.Size ?? default, new Image { Sprite = sprite });

    /// <summary>A text on one line, its rectangle as large as itself. Given a size, it wraps and shrinks until it fits:
    /// the same words can be much longer in another language.</summary>
    public static Label AddLabel(this IHasNode parent, string name, string text, TextStyle style, Vector2? size = null)
    {
        bool mustFit = size != null;
        var label =
            parent.AddElement(name, size ?? default, new Label(text, style) { Wraps = mustFit, AutoSize = mustFit });
        if (!mustFit) label.Node.Add(new SizeFitter());
        return label;
    }

    /// <summary>An image that can be clicked.</summary>
    public static Button AddButton(
        this IHasNode parent, string name, Sprite? sprite, Vector2? size = null, Action? clicked = null) =>
        parent.AddImage(name, sprite, size).Node.Add(new Button { Wired = clicked });

    public static RowLayout AddRow(this IHasNode parent, string name, Vector2 size, float spacing = 0) =>
        parent.AddElement(name, size, new RowLayout { Spacing = spacing, Alignment = Anchor.Center });

    public static ColumnLayout AddColumn(this IHasNode parent, string name, Vector2 size, float spacing = 0) =>
        parent.AddElement(name, size, new ColumnLayout { Spacing = spacing, Alignment = Anchor.Center });

    public static GridLayout AddGrid(this IHasNode parent, string name, Vector2 size, Vector2 cell,
        Vector2 spacing = default) =>
        parent.AddElement(name, size, new GridLayout { Cell = cell, Spacing = spacing });

    /// <summary>A window onto a content that the player can drag; put the content's parts into its Content.</summary>
    public static ScrollView AddScrollView(this IHasNode parent, string name, Vector2 size)
    {
        var window = parent.AddElement(name, size, new TouchArea());
        window.Node.Add(new RectMask());
        return window.Node.Add(new ScrollView { Content = window.AddRect("Content") });
    }

    /// <summary>A list that scrolls; its Content grows with the items put into it.</summary>
    public static ScrollView AddList(
        this IHasNode parent, string name, Vector2 size, float spacing = 0, Edges padding = default,
        Axis along = Axis.Down)
    {
        var view = parent.AddScrollView(name, size);
        bool isColumn = along == Axis.Down;
        (view.Horizontal, view.Vertical) = (!isColumn, isColumn);

        var content = view.Content;
        content.Pivot = isColumn ? Anchor.Top : Anchor.Left;
        content.AnchorMin = isColumn ? Anchor.TopLeft : Anchor.BottomLeft;
        content.AnchorMax = isColumn ? Anchor.TopRight : Anchor.TopLeft;
        content.AnchoredPosition = Vector2.Zero;
        content.Node.Add(new LineLayout
        {
            Along = along, Spacing = spacing, Padding = padding, Alignment = content.Pivot,
        });
        content.Node.Add(new SizeFitter { Width = !isColumn, Height = isColumn });
        return view;
    }

    /// <summary>Hangs the element on a point of the one above, its pivot that far from it.</summary>
    public static T At<T>(this T element, Vector2 anchor, float x = 0, float y = 0) where T : IHasNode
    {
        RectOf(element).HangAt(anchor, new Vector2(x, y));
        return element;
    }

    /// <summary>Places the element from the middle of the one above.</summary>
    public static T At<T>(this T element, float x, float y) where T : IHasNode => element.At(Anchor.Center, x, y);

    /// <summary>Lets the element fill the one above, less a margin.</summary>
    public static T Fill<T>(this T element, Edges margin = default) where T : IHasNode
    {
        RectOf(element).Stretch(margin);
        return element;
    }

    /// <summary>Chooses the point by which the element is placed, turned and scaled; the middle by default.</summary>
    public static T WithPivot<T>(this T element, Vector2 pivot) where T : IHasNode
    {
        RectOf(element).Pivot = pivot;
        return element;
    }

    static UIRect RectOf(IHasNode element) => element.Node.Rect ?? element.Node.Add(new UIRect());
}
