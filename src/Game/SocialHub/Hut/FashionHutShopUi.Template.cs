/*
 * Builds the shop corner in code: a clipped window with scrolling shelves, two signs and the
 * week's theme, all handed to a new FashionHutShopUi. AddTo makes these once for a room, while
 * BuildShelf is the pattern for each row that CreateRaw adds later. The signs lie outside the
 * scrolling list, so they can be seen while the shelves are hidden.
 */
namespace Purlpaws;

public sealed partial class FashionHutShopUi
{
    // The stall in the scenery, from its counter to its awning.
    const float StallFoot = 350, StallWidth = 1234, StallHeight = 1260;

    const float SignHeight = 1010, Plank = 90;

    static readonly Template shelf = new("Hut/Shelf", BuildShelf), cell = new(FashionShopCurrencyTemplateItem.Path);

    internal static FashionHutShopUi AddTo(UIRect room)
    {
        // The pivot is at the bottom, so the window reaches from 350 to 350 + 1260 = 1610 above
        // the room's lower edge.
        var window = room.AddElement("Goods", new(StallWidth, StallHeight), new TouchArea())
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, StallFoot);
        window.Node.Add(new RectMask());
        var list = window.AddRect("Shelves").WithPivot(Anchor.Top).At(Anchor.Top)
            .MakeStack(Axis.Down, 0, Edges.Of(0, Theme.Space.Tiny));
        window.Node.Add(new ScrollView { Content = list.Rect });
        return room.Node.Add(new FashionHutShopUi
        {
            _itemsRoot = list.Node,
            _rawTemplate = shelf,
            _itemTemplate = cell,
            _outOfOrder = AddSign("Sold Out", "sold_out", "contest/hat_2", "contest/tab_shop", "contest/hat_3"),
            _closedUntilNew = AddSign("Closed", "closed", "contest/hat_1", "contest/sign_closed", "contest/hat_4"),
            theme = room.AddContestTheme("Theme").At(Anchor.Top, 0, -22).Scaled(0.8f),
        });

        Node AddSign(string name, string key, params string[] things)
        {
            var sign = room.AddPanel(name, $"hut/shop/{key}/title");
            // Signs start hidden until SetVisualState picks one.
            sign.Frame.At(Anchor.Bottom, 0, SignHeight).Node.Active = false;
            sign.AddStillLife("Things", things);
            sign.AddPhrase("Text", $"hut/shop/{key}/text", Theme.Text);
            return sign.Frame.Node;
        }
    }

    static Node BuildShelf()
    {
        // A row is a cell plus half a plank high, 45, so the other half of the plank overlaps the
        // foot of the cells.
        var row = new Node("Shelf") { Layer = "UI" }
            .Add(new UIRect { Size = new(StallWidth, ShopCurrencyTemplateItem.Size.Y + Plank / 2) });
        row.Node.Add(new Stack { Spacing = Theme.Space.Large, Alignment = Anchor.Top });
        row.AddOrnament("Plank", "contest/shelf", new(StallWidth, Plank)).Pinned(Anchor.Bottom, 0, 0);
        return row.Node;
    }
}
