namespace Purlpaws;

public sealed partial class CatInfoTemplateItem
{
    public const string Path = "Contest/Worn Item";

    readonly Node _lockGroup, _specialItemTag, ownedTag, knittedTag;
    readonly TextProxy _lockText;

    CatInfoTemplateItem(UIRect cell) : base(cell, ThingLayout)
    {
        cell.AddOrnament("Card", "shop/card").Fill().Node.MoveFirst();
        // Views are fitted into a larger box than the card has room for.
        _icon.Node.Parent?.LocalScale = new Vector2(0.88f);
        _button.Node.Active = false;
        (_specialItemTag, ownedTag, knittedTag) = (AddTag("Special", "star_on", "cat_info/rare"),
            AddTag("Owned", "done", "shop/sold_out"), AddTag("Knitted", "heart", "cat_info/knitted"));
        var padlock = _foot.AddFootTag("Locked", "lock");
        (_lockGroup, _lockText) = (padlock.Node, padlock.AddText("Level", "", Theme.Number));

        Node AddTag(string name, string icon, string key)
        {
            var tag = _foot.AddFootTag(name, icon);
            tag.AddPhrase("Words", key, Theme.Number);
            return tag.Node;
        }
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var cell = NewCell("Worn Item", ShopCurrencyTemplateItem.Size);
        return cell.Node.Add(new CatInfoTemplateItem(cell)).Node;
    });
}
