namespace Purlpaws;

/// <summary>A patch on an element's corner with a count or a word. It is switched off until it has one.</summary>
public sealed class Badge : Component
{
    internal const float Size = 76, Overhang = 18;

    const int Most = 99;

    public required TextProxy Text { get; init; }

    /// <summary>Shows a count; 0 hides the badge.</summary>
    public void Show(int count) => Show(count <= 0 ? "" : count > Most ? $"{Most}+" : Kit.Digits(count));

    /// <summary>An empty text takes the badge away.</summary>
    public void Show(string text)
    {
        bool wasOn = Node.Active && Text.text != "", isNews = text != Text.text;
        Node.Active = text != "";
        Text.text = text;
        if (!Node.ActiveInHierarchy || !isNews) return;
        if (wasOn) this.Pop();
        else this.PopIn();
    }
}

public static partial class Kit
{
    public static Badge AddBadge(this IHasNode element, string name = "Badge")
    {
        // It grows to the left, so that a long one doesn't reach its element's neighbour.
        var patch = element.AddOrnament(name, "ui/badge", new(Badge.Size))
            .WithPivot(Anchor.Right).Pinned(Anchor.TopRight, Badge.Overhang, -4);
        var row = patch.MakeStack(Axis.Across, 0, new Edges(22, 22, 0, 4));
        patch.Node.Active = false;
        return patch.Node.Add(new Badge { Text = row.AddText("Words", "", Theme.Number with { Size = 44 }) });
    }
}
