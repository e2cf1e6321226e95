namespace Purlpaws;

public static partial class Kit
{
    /// <summary>A dark strip with an icon on its end: a row for numbers and times, readable on any ground.</summary>
    /// <param name="key">The words after the icon, if they are always the same.</param>
    public static Stack AddTag(this IHasNode parent, string name, string icon, string? key = null)
    {
        const float iconSize = 112, leastWidth = 300;
        var tag = parent.AddImage(name, Art.Get("ui/tag"))
            .MakeStack(Axis.Across, 0, new Edges(iconSize - 8, Theme.Space.Normal, 0, 2));
        tag.Node.Add(new LayoutElement { MinWidth = leastWidth });
        tag.AddIcon("Icon", icon, iconSize).Pinned(Anchor.Left, iconSize / 2 - 12).Mirrored();
        tag.WithMirroredPadding();
        if (key != null) tag.AddPhrase("Words", key, Theme.Number);
        return tag;
    }

    /// <summary>
    /// "Tap to continue", for what any tap closes: at the foot of a screen, or below its panel. Another phrase says
    /// what else a tap does there.
    /// </summary>
    public static Stack AddTapHint(this IHasNode parent, string key = "hud/tap")
    {
        var hint = parent.AddImage("Tap", Art.Get("ui/tag"));
        hint.CatchesTouches = false;
        var row = hint.MakeStack(Axis.Across, 0, new Edges(Theme.Space.Large, Theme.Space.Large, 4, 8));
        row.AddPhrase("Text", key, Theme.Number);
        return row;
    }
}
