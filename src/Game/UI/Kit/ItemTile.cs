namespace Purlpaws;

/// <summary>A thing and how many of it: a reward, a cost, the content of a pack.</summary>
public sealed class ItemTile : Component
{
    public required Image Picture { get; init; }
    public required TextProxy Count { get; init; }

    /// <param name="count">Null for things that one has or hasn't.</param>
    public void Show(Sprite picture, int? count = null)
    {
        Picture.Sprite = picture;
        Picture.Node.Active = true;
        // The picture makes way for the count, so that neither hides the other.
        Picture.At(0, count == null ? 0 : Node.Rect!.Height * 0.14f);
        Count.text = count is { } many ? "×" + Kit.Digits(many) : "";
    }
}

public static partial class Kit
{
    public static ItemTile AddItem(this IHasNode parent, string name, float size = 240)
    {
        const float countShare = 0.33f;
        var tile = parent.AddImage(name, Art.Get("ui/tile"), new(size));
        var picture = tile.AddOrnament("Picture", null, new(size * 0.64f));
        (picture.KeepsShape, picture.Node.Active) = (true, false);
        var count = tile.AddText("Count", "", Theme.Heading, new(size - Theme.Space.Small, size * countShare))
            .At(Anchor.Bottom, 0, size * countShare / 2 + 4);
        return tile.Node.Add(new ItemTile { Picture = picture, Count = count });
    }

    /// <summary>Makes a cell of a list look like paper, and turns it into a row or a column.</summary>
    public static Stack AddTile(this UIRect cell, Axis along) =>
        cell.AddImage("Tile", Art.Get("ui/tile")).Fill().Node.Add(new Stack
        {
            Along = along,
            Spacing = along == Axis.Across ? Theme.Space.Small : Theme.Space.Tiny,
            Padding = Theme.Space.Small,
            Alignment = Anchor.Center,
        });
}
