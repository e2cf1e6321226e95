namespace Purlpaws;

public sealed partial class CatInfoTemplateItem
{
    public const string Path = "Contest/Worn Item";

    static readonly CellLayout layout = new(
        Icon: new(0, 90), IconSize: default,
        Title: Area.Around(new(0, -130), new(404, 112)),
        TitleStyle: Theme.Heading with { Size = 44, LineSpacing = 1 },
        Button: Area.Around(new(0, -204), new(384, Theme.Sizes.Touch)));

    readonly Node _lockGroup, _specialItemTag;
    readonly TextProxy _lockText;

    CatInfoTemplateItem(UIRect cell) : base(cell, layout)
    {
        cell.AddOrnament("Card", "shop/card").Fill().Node.MoveFirst();
        // Views are fitted into a larger box than the card has room for.
        _icon.Node.Parent?.LocalScale = new Vector2(0.88f);
        _button.Node.Active = false;
        _specialItemTag = _root.AddIcon("Special", "star_on", 110).At(Anchor.TopRight, -70, -66).Node;
        var padlock = _root.AddTag("Locked", "lock").At(8, -232);
        (_lockGroup, _lockText) = (padlock.Node, padlock.AddText("Level", "", Theme.Number with { Size = 48 }));
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var cell = NewCell("Worn Item", ShopCurrencyTemplateItem.Size);
        return cell.Node.Add(new CatInfoTemplateItem(cell)).Node;
    });
}
