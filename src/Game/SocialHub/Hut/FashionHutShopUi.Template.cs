namespace Purlpaws;

public sealed partial class FashionHutShopUi
{
    const float RoomForTheme = 360, SignHeight = 1010, ShelfWidth = 1100, Plank = 90;

    static readonly Template shelf = new("Hut/Shelf", BuildShelf), cell = new(ShopCurrencyTemplateItem.Path);

    internal static FashionHutShopUi AddTo(UIRect room)
    {
        var window = room.AddElement("Goods", default, new RectMask())
            .Fill(new Edges(0, 0, RoomForTheme, BottomPanelUI.Height));
        var list = window.AddRect("Shelves").WithPivot(Anchor.Top).At(Anchor.Top)
            .MakeStack(Axis.Down, Theme.Space.Small, Edges.Of(0, Theme.Space.Normal));
        window.Node.Add(new ScrollView { Content = list.Rect });
        return room.Node.Add(new FashionHutShopUi
        {
            _itemsRoot = list.Node,
            _rawTemplate = shelf,
            _itemTemplate = cell,
            _outOfOrder = AddSign("Sold Out", "hut/shop/sold_out/title", "hut/shop/sold_out/text"),
            _closedUntilNew = AddSign("Closed", "hut/shop/closed/title", "hut/shop/closed/text"),
            theme = room.AddContestTheme("Theme").At(Anchor.Top, 0, -40),
        });

        Node AddSign(string name, string title, string text)
        {
            var sign = room.AddPanel(name, title);
            sign.Frame.At(Anchor.Bottom, 0, SignHeight).Node.Active = false;
            sign.AddPet(PetMood.Calm);
            sign.AddPhrase("Text", text, Theme.Text);
            return sign.Frame.Node;
        }
    }

    static Node BuildShelf()
    {
        var row = new Node("Shelf") { Layer = "UI" }
            .Add(new UIRect { Size = new(ShelfWidth, ShopCurrencyTemplateItem.Size.Y + Plank / 2) });
        row.Node.Add(new Stack { Spacing = Theme.Space.Large, Alignment = Anchor.Top });
        row.AddOrnament("Plank", "contest/shelf", new(ShelfWidth, Plank)).Pinned(Anchor.Bottom, 0, 0);
        return row.Node;
    }
}
