/*
 * Registers three kinds of carousel tiles that differ in name and width only. Build stacks
 * picture, checked frame, lock and spinner on one node and hands them to the CarouselItemView,
 * which switches them on and off as its state changes.
 */
namespace Purlpaws;

public partial class CarouselItemView
{
    /// <summary>The height of all kinds of thumbnails; only their widths differ.</summary>
    public const float Height = 280;

    internal static void Register()
    {
        Templates.Register(Footprint.DefaultCarouselItem, () => Build(Footprint.DefaultCarouselItem, width: 280));
        Templates.Register(Footprint.CatCarouselItem, () => Build(Footprint.CatCarouselItem, width: 300));
        Templates.Register(Footprint.LocationCarouselItem, () => Build(Footprint.LocationCarouselItem, width: 360));
    }

    static Node Build(string name, float width)
    {
        const float margin = 20, markSize = 96, zoom = 1.2f;
        var tile = new Node(name) { Layer = "UI" }.Add(new UIRect { Size = new(width, Height) });
        tile.Node.Add(new Image { Sprite = Art.Get("ui/tile") });
        // Items are drawn smaller than a tile, and a picture is never stretched beyond its own size.
        var room = new Vector2(width - 2 * margin, Height - 2 * margin - 8);
        // For a width of 280 the room is 240 by 232, so the picture gets 200 by about 193 and the
        // scale of 1.2 brings it back to the room. The view takes this unscaled size as its limit
        // for sprites.
        var picture = tile.AddOrnament("Picture", null, room / zoom).At(0, 4);
        picture.Node.LocalScale = new Vector2(zoom);
        picture.KeepsShape = true;

        var frame = tile.AddOrnament("Checked", "ui/tile_checked").Fill(-8);
        tile.Node.Add(new ButtonClickSound());
        // A child of the frame, so the view shows and hides both by switching the frame's node.
        frame.AddIcon("Check", "check", markSize).At(Anchor.TopRight, -markSize / 3, -markSize / 3);
        return tile.Node.Add(new CarouselItemView
        {
            _button = tile.Node.Add(new Button { IsSwitch = true }),
            _image = picture,
            _checkedImage = frame.Node,
            _lockerRoot = tile.AddIcon("Lock", "lock", 120).At(Anchor.BottomRight, -64, 72).Node,
            _loaderRoot = tile.AddSpinner("Loader", 120).Node,
        }).Node;
    }
}
