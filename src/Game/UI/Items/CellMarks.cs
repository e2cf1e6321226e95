namespace Purlpaws;

/// <summary>
/// What a cell says of a thing to wear or to buy, in the wardrobe and in all shops: a mark in its upper left corner,
/// and a foot. The foot always has the same place and width; a button can be pressed, a dark strip only informs.
/// </summary>
static class CellMarks
{
    public const float FootHeight = 144;

    /// <summary>A rectangle for all that the foot may say, one thing at a time. Small cells have a small one.</summary>
    public static UIRect AddFoot(this IHasNode cell, Area place)
    {
        float scale = place.Height / FootHeight;
        return cell.AddRect("Foot", place.Size / scale).At(place.Center.X, place.Center.Y).Scaled(scale);
    }

    public static PriceButton AddFootPrice(this UIRect foot)
    {
        var price = foot.AddPriceButton("Price", ButtonKind.Second).On(foot);
        price.OpensCard = true;
        return price;
    }

    public static KitButton AddFootButton(this UIRect foot, string name, ButtonKind kind, string key)
    {
        const float sideMargin = 32;
        var button = foot.AddTextButton(name, kind, key).On(foot);
        // Words need the width that a larger button leaves free.
        button.Content.Fill(new Edges(sideMargin, sideMargin, 0, 2 * KitButton.Thickness));
        return button;
    }

    /// <summary>A dark strip for what only informs, such as a lock or a countdown.</summary>
    public static Stack AddFootTag(this UIRect foot, string name, string icon, string? key = null)
    {
        var tag = foot.AddTag(name, icon, key);
        tag.Node.Get<Image>()!.CatchesTouches = false;
        tag.Node.Get<SizeFitter>()!.Enabled = false;
        tag.Node.Rect!.Size = foot.Size - new Vector2(0, Theme.Space.Small);
        return tag;
    }

    public static Image AddNewMark(this IHasNode cell, float x, float y)
    {
        var badge = cell.AddBadge("New").WithPivot(Anchor.Left).At(Anchor.TopLeft, x, y);
        badge.Text.Say("wardrobe/new");
        return badge.Mirrored().Node.Get<Image>()!;
    }

    /// <summary>A few words on the upper right corner, beside the mark "new".</summary>
    public static TextProxy AddCornerTag(this IHasNode cell, string name)
    {
        var tag = cell.AddOrnament(name, "ui/tag", new(Badge.Size)).WithPivot(Anchor.Right).At(Anchor.TopRight, 2, -14);
        return tag.Mirrored().MakeStack(Axis.Across, 0, new Edges(24, 24, 0, 4))
            .AddText("Words", "", Theme.Number with { Size = 40 });
    }

    static T On<T>(this T button, UIRect foot) where T : KitButton
    {
        button.Node.Rect!.Size = foot.Size;
        return button;
    }
}
