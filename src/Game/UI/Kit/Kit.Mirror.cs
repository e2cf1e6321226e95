namespace Purlpaws;

// Rows run from the right in Arabic by themselves. What was placed by hand has to be told.
public static partial class Kit
{
    /// <summary>1 where one reads from the left, -1 where one reads from the right.</summary>
    internal static float ReadingWay => LocalizationAssistant.IsArabic ? -1 : 1;

    /// <summary>In Arabic, moves an element as far from the right as it was from the left.</summary>
    public static T Mirrored<T>(this T element) where T : IHasNode =>
        element.ForReadingWay(static node =>
        {
            if (node.Rect is not { } rect) return;
            var place = rect.AnchoredPosition;
            (rect.AnchorMin, rect.AnchorMax) = (new(1 - rect.AnchorMax.X, rect.AnchorMin.Y),
                new(1 - rect.AnchorMin.X, rect.AnchorMax.Y));
            rect.Pivot = new(1 - rect.Pivot.X, rect.Pivot.Y);
            rect.AnchoredPosition = new(-place.X, place.Y);
            if (node.Get<Label>() is { } label) label.Alignment = new(1 - label.Alignment.X, label.Alignment.Y);
        });

    /// <summary>In Arabic, moves all direct children of an element to the other side.</summary>
    public static T WithMirroredParts<T>(this T element) where T : IHasNode
    {
        foreach (var part in element.Node.Children) part.Mirrored();
        return element;
    }

    /// <summary>In Arabic, moves a row's room for an icon to its other end.</summary>
    internal static Stack WithMirroredPadding(this Stack row) => row.ForReadingWay(_ =>
        row.Padding = row.Padding with { Left = row.Padding.Right, Right = row.Padding.Left });

    /// <summary>
    /// In Arabic, turns a picture round, so that an arrow points to the other side, and a bar fills from the right.
    /// </summary>
    public static T Turned<T>(this T picture) where T : IHasNode =>
        picture.ForReadingWay(static node => node.LocalScale *= new Vector2(-1, 1));

    /// <summary>Does something in Arabic that undoes itself the second time, when the player leaves Arabic.</summary>
    internal static T ForReadingWay<T>(this T element, Action<Node> turn) where T : IHasNode
    {
        element.Node.Add(new ReadingSide(turn)).Refresh();
        return element;
    }
}

/// <summary>Turns its element round whenever the player changes to Arabic or from it.</summary>
sealed class ReadingSide(Action<Node> turn) : Component, ILocalized
{
    bool isFromRight;

    public void Refresh()
    {
        if (isFromRight == LocalizationAssistant.IsArabic) return;
        isFromRight = !isFromRight;
        turn(Node);
    }
}
