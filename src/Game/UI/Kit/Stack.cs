namespace Purlpaws;

/// <summary>
/// A row or a column that is as large as what it holds. Where width runs short, its texts, buttons and inner stacks
/// give way; pictures keep their size. In Arabic a row runs from the right, as it is read.
/// </summary>
public sealed class Stack : LineLayout
{
    /// <summary>A row of digits runs from the left in Arabic, too.</summary>
    public bool IsNumber { get; set; }

    protected override bool StartsWithLast =>
        Reversed != (Along == Axis.Across && !IsNumber && LocalizationAssistant.IsArabic);

    protected override bool SetsSizeOf(UIRect item, Axis axis) => axis == Axis.Across && GivesWay(item.Node);

    static bool GivesWay(Node item) =>
        item.Get<SizeFitter>() is { Width: true } || item.Get<LayoutElement>() is { PreferredWidth: not null };
}

public static partial class Kit
{
    /// <summary>Adds a row. What is added to it stands side by side.</summary>
    public static Stack AddRow(this IHasNode parent, string name, float spacing = Theme.Space.Small) =>
        parent.AddRect(name).MakeStack(Axis.Across, spacing);

    /// <summary>Adds a column. What is added to it stands one below the other.</summary>
    public static Stack AddColumn(this IHasNode parent, string name, float spacing = Theme.Space.Small) =>
        parent.AddRect(name).MakeStack(Axis.Down, spacing);

    /// <summary>Pushes all that is added after it to the far end of a <see cref="FullWidth"/> row.</summary>
    public static void AddGap(this Stack row) => row.AddRect("Gap").FullWidth();

    /// <summary>
    /// Makes an element as wide as its column, or gives it an equal share of what is left of its row.
    /// </summary>
    public static T FullWidth<T>(this T element) where T : IHasNode
    {
        var layout = element.Node.GetOrAdd<LayoutElement>();
        (layout.MinWidth, layout.PreferredWidth, layout.FlexibleWidth) = (0, 0, 1);
        return element;
    }

    /// <summary>
    /// Takes an element out of its row or column, and pins it to a point of that, as a badge to a corner.
    /// </summary>
    public static T Pinned<T>(this T element, Vector2 anchor, float x = 0, float y = 0) where T : IHasNode
    {
        element.Node.GetOrAdd<LayoutElement>().Ignored = true;
        return element.At(anchor, x, y);
    }

    public static T Scaled<T>(this T element, float scale) where T : IHasNode
    {
        element.Node.LocalScale = new Vector2(scale);
        return element;
    }

    /// <summary>Makes an element a stack that takes its size from what it holds.</summary>
    internal static Stack MakeStack(this IHasNode element, Axis along, float spacing, Edges padding = default)
    {
        element.Node.Add(new SizeFitter());
        return element.Node.Add(
            new Stack { Along = along, Spacing = spacing, Padding = padding, Alignment = Anchor.Center });
    }

    /// <summary>A row that fills an element of fixed size and keeps what it holds in the middle.</summary>
    internal static Stack AddCenteredRow(this IHasNode parent, Edges margin, float spacing = Theme.Space.Tiny) =>
        parent.AddElement("Content", default, new Stack { Spacing = spacing, Alignment = Anchor.Center }).Fill(margin);
}
