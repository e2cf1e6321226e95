namespace Purlpaws;

public abstract partial class ShopCurrencyTemplateBase
{
    /// <summary>
    /// For a single thing, for sale or not. It is shrunk, as its view is fitted into a larger box than the card has.
    /// </summary>
    protected static readonly CellLayout ThingLayout = new(
        Icon: new(0, 132), IconSize: default,
        Title: Area.Around(new(0, -33), new(376, 104)),
        TitleStyle: Theme.Heading with { Size = 44, LineSpacing = 1 },
        Button: Area.Around(new(0, -184), new(384, 126)), IconScale: 0.77f);

    /// <summary>Shown when the view has loaded; until then <see cref="_loadingRoot"/> is.</summary>
    protected readonly Node _root, _loadingRoot;

    protected readonly TextProxy _title, _badgeText;
    protected readonly Image _badgeSecondLine;
    protected readonly UIRect _foot;
    protected readonly PriceButton _button;

    /// <summary>The button that covers the whole cell.</summary>
    protected readonly Button _bigButton;

    protected readonly Image _icon, _badgeRoot;

    /// <summary>The parts that every cell has, over whatever ground the kind adds first in the cell.</summary>
    protected ShopCurrencyTemplateBase(UIRect cell, CellLayout layout)
    {
        cell.Node.Add(new TouchArea());
        cell.Node.Add(new ButtonClickSound());
        _bigButton = cell.Node.Add(new Button());

        var ball = cell.AddOrnament("Loading", "ui/spinner", new(Theme.Sizes.Touch)).At(layout.Icon.X, layout.Icon.Y);
        ball.Alpha = 0.3f;
        _loadingRoot = ball.Node;

        _root = cell.AddRect("Content").Fill().Node;
        _icon = _root.AddRect("Stand").At(layout.Icon.X, layout.Icon.Y).Scaled(layout.IconScale)
            .AddOrnament("Picture", null, layout.IconSize);
        _icon.KeepsShape = true;
        _title = _root.AddText("Title", "", layout.TitleStyle, layout.Title.Size)
            .At(layout.Title.Center.X, layout.Title.Center.Y);

        _foot = _root.AddFoot(layout.Button);
        _button = _foot.AddFootPrice();

        _badgeRoot = _root.AddOrnament("Badge", "shop/badge", new(290, 84)).At(Anchor.TopLeft, 144, -48);
        _badgeRoot.Node.LocalRotation = 4;
        _badgeText = _badgeRoot.AddText("Words", "", Theme.Number with { Size = 44 }, new(240, 70)).At(-12, 3);
        _badgeSecondLine = _badgeRoot.AddOrnament("Second Line", "shop/badge@purple", new(230, 76)).At(-30, -76);
        _badgeSecondLine.AddPhrase("Words", "shop/offer/off", Theme.Number with { Size = 44 }, new(180, 66)).At(-10, 3);
        _root.Active = false;
    }

    protected static UIRect NewCell(string name, Vector2 size) =>
        new Node(name) { Layer = "UI" }.Add(new UIRect { Size = size });

    /// <summary>Where the parts stand, from the cell's middle.</summary>
    protected sealed record CellLayout(
        Vector2 Icon, Vector2 IconSize, Area Title, TextStyle TitleStyle, Area Button, float IconScale = 1);
}
