namespace Purlpaws;

// Rows run from the right in Arabic by themselves. What was placed by hand has to be told.
public static partial class Kit
{
    /// <summary>1, or -1 where one reads from the right.</summary>
    internal static float ReadingWay => LocalizationAssistant.IsArabic ? -1 : 1;

    /// <summary>In Arabic, moves an element as far from the right as it was from the left.</summary>
    public static T Mirrored<T>(this T element) where T : IHasNode
    {
        if (!LocalizationAssistant.IsArabic || element.Node.Rect is not { } rect) return element;
        var place = rect.AnchoredPosition;
        (rect.AnchorMin, rect.AnchorMax) = (new(1 - rect.AnchorMax.X, rect.AnchorMin.Y),
            new(1 - rect.AnchorMin.X, rect.AnchorMax.Y));
        rect.Pivot = new(1 - rect.Pivot.X, rect.Pivot.Y);
        rect.AnchoredPosition = new(-place.X, place.Y);
        if (element.Node.Get<Label>() is { } label) label.Alignment = new(1 - label.Alignment.X, label.Alignment.Y);
        return element;
    }

    /// <summary>In Arabic, all that lies directly in an element changes sides.</summary>
    public static T WithMirroredParts<T>(this T element) where T : IHasNode
    {
        foreach (var part in element.Node.Children) part.Mirrored();
        return element;
    }

    /// <summary>In Arabic, an arrow to one side points to the other, and a bar fills up from the right.</summary>
    public static T Turned<T>(this T picture) where T : IHasNode
    {
        picture.Node.LocalScale *= new Vector2(ReadingWay, 1);
        return picture;
    }
}
