/*
 * Builds the cell for a worn item from the shared shop cell, with a card behind it and four tags
 * at its foot. Register files the builder under Path, by which CatInfoWindow creates its cells;
 * Init later chooses which tags show.
 */
namespace Purlpaws;

public sealed partial class CatInfoTemplateItem
{
    public const string Path = "Contest/Worn Item";

    readonly Node _lockGroup, _specialItemTag, ownedTag, knittedTag;
    readonly TextProxy _lockText;

    CatInfoTemplateItem(UIRect cell) : base(cell, ThingLayout)
    {
        cell.AddOrnament("Card", "shop/card").Fill().Node.MoveFirst();
        _button.Node.Active = false;
        _specialItemTag = _foot.AddFootTag("Special", "star_on", "cat_info/rare").Node;
        ownedTag = _foot.AddFootTag("Owned", "done", "shop/sold_out").Node;
        knittedTag = _foot.AddFootTag("Knitted", "heart", "cat_info/knitted").Node;
        // The text is kept apart from the tag because Init writes the level into it: a
        // RestrictionLevel of 3 reads as 4.
        var padlock = _foot.AddFootTag("Locked", "lock");
        (_lockGroup, _lockText) = (padlock.Node, padlock.AddText("Level", "", Theme.Number));
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var cell = NewCell("Worn Item", ShopCurrencyTemplateItem.Size);
        return cell.Node.Add(new CatInfoTemplateItem(cell)).Node;
    });
}
