/*
 * Lays out one wardrobe cell and hands its parts to the view as required members. AddTo builds two
 * groups on the same spot: a placeholder for loading, and the data group with glow, dummy, box and
 * marks. The marks have a canvas of their own, so they stay above the garment. The small Add
 * methods below build the repeated pieces; some of these catch touches themselves, others let them
 * through to the cell, which is a button as a whole.
 */
namespace Purlpaws;

public sealed partial class WardrobeItemView
{
    /// <summary>
    /// Positions count from the middle, so the cell reaches from -175 to 175 across and from -188
    /// to 188 in height. A mark at MarkX ends at 122 + 50 = 172, just inside the edge.
    /// </summary>
    public static readonly Vector2 Size = new(350, 376);

    /// <summary>The top of the shelf, seen from the middle of the cell.</summary>
    public const float ShelfHeight = -133;

    /// <summary>
    /// Tags, timer and buttons share this height, -133 - 22 = -155, so they cover one another if
    /// shown together.
    /// </summary>
    const float LockedAlpha = 0.55f, TagHeight = ShelfHeight - 22;

    /// <summary>The small marks stand on the shelf, left and right of the dummy's foot, clear of the garment.</summary>
    const float MarkSize = 100, MarkX = 122, MarkY = ShelfHeight + 66, WordScale = 0.8f;

    /// <summary>Tags and buttons lie over the garment.</summary>
    const int MarksOrder = 15;

    /// <summary>
    /// Shakes the data group only; the placeholder and the cell's touch area stay still.
    /// </summary>
    public required ShakeAnimation shakeAnimation { get; init; }
    public required ButtonLongTap itemButton { get; init; }

    public required Node loadHolder { get; init; }
    /// <summary>
    /// The placeholder mirrors the real content: an empty dummy here, a closed box in the next
    /// member, both at the same place as their counterparts in the data group.
    /// </summary>
    public required WardrobeItemDummy loadHasInInventory { get; init; }
    public required Node loadNotInInventory { get; init; }

    public required Node dataHolder { get; init; }
    public required WardrobeItemDummy _dummy { get; init; }
    public required Node boxHolder { get; init; }
    public required Node boxRoot { get; init; }
    public required PriceTag price { get; init; }
    public required Node restrictionHolder { get; init; }
    public required TextProxy restrictionText { get; init; }
    public required Node _selectionMark { get; init; }
    public required Node _selectionGlow { get; init; }
    public required Node _newLabel { get; init; }

    /// <summary>The piece is only lent until the next contest begins.</summary>
    public required Node _activeUntilNextFwBage { get; init; }

    public required Button _infoButton { get; init; }
    public required Image knitImage { get; init; }

    /// <summary>Lies under the needles of a garment that has yet to be knitted.</summary>
    public required Node KnitSign { get; init; }

    /// <summary>
    /// Holds the button labelled for knitting again. The sign for a first knitting, KnitSign, is
    /// only a picture, and a tap on it belongs to the cell.
    /// </summary>
    public required Button _knitButton { get; init; }
    public required Button _completeButton { get; init; }
    public required BaseTimer _timer { get; init; }

    internal static WardrobeItemView AddTo(IHasNode parent)
    {
        var cell = parent.AddElement("Garment", Size, new TouchArea());
        var waiting = cell.AddRect("Loading");
        var data = cell.AddRect("Data");
        var glow = data.AddOrnament("Glow", "board/fx/glow", new(420)).At(0, 20);
        glow.Color = Theme.Colors.Reward;
        var dummy = WardrobeItemDummy.AddTo(data, "Dummy").At(0, ShelfHeight);
        var box = AddBox(data);

        // As large as the cell, so that the words anchored to its left edge and top left corner
        // below are measured from the cell's own edges.
        var marks = data.AddRect("Marks", Size);
        // A separate sorting order is needed because the garment would otherwise be able to cover
        // the marks.
        marks.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = MarksOrder });
        var price = AddShelfPrice(marks);
        var restriction = AddShelfTag(marks, "Lock", "lock");
        var timer = marks.AddCountdown("Timer").At(0, TagHeight);
        timer.Node.LocalScale = new Vector2(0.8f);
        // The whole cell is the button.
        var toKnit = AddShelfFelt(marks, "To Knit", ButtonKind.Second, "wardrobe/knit", besideIcon: 60)
            .At(0, TagHeight);
        // Unlike the sign above, this has its own touch area and so takes the tap away from the
        // cell.
        var reknit = AddShelfButton(marks, "Re-knit", ButtonKind.Second, "wardrobe/reknit", besideIcon: 60);
        var info = AddTouchArea(marks, "Info", new(Theme.Sizes.Touch)).At(MarkX, MarkY);
        info.AddIcon("Icon", "info", MarkSize);

        // The initializers run in the order written, and several of them add children to the
        // marks. The needles come after the knitting felts and so lie on top of them; moving that
        // line before the felts are made would hide them.
        return cell.Node.Add(new WardrobeItemView
        {
            shakeAnimation = cell.Node.Add(
                new ShakeAnimation { _animatedObject = data.Node, _shakeRadius = 12, _duration = 0.3f }),
            itemButton = cell.Node.Add(new ButtonLongTap()),
            loadHolder = waiting.Node,
            loadHasInInventory = WardrobeItemDummy.AddTo(waiting, "Empty Dummy").At(0, ShelfHeight),
            loadNotInInventory = AddBox(waiting),
            dataHolder = data.Node,
            _dummy = dummy,
            boxHolder = box,
            boxRoot = new Node("Contents", box) { LocalPosition = new(0, 186), LocalScale = new(0.6f) },
            price = price,
            restrictionHolder = restriction.Node,
            restrictionText = restriction.AddText("Level", "", Theme.Number with { Size = 40 }),
            _selectionMark = marks.AddIcon("Worn", "done", MarkSize).At(-MarkX, MarkY).Node,
            _selectionGlow = glow.Node,
            _newLabel = AddWord(marks, "New", "wardrobe/new").At(Anchor.Left, 10, MarkY).Node,
            _activeUntilNextFwBage = AddWord(marks, "Lent", "wardrobe/this_week").At(Anchor.TopLeft, 10, -34).Node,
            _infoButton = info,
            KnitSign = toKnit.Node,
            knitImage = marks.AddOrnament("Needles", "wardrobe/needles", new(MarkSize)).At(-MarkX, TagHeight),
            _knitButton = reknit,
            _completeButton = AddShelfButton(marks, "Collect", ButtonKind.Main, "wardrobe/ready"),
            _timer = timer,
        });
    }

    static Node AddBox(IHasNode parent)
    {
        // The box stands 8 below the shelf line. The carton is 180 high around 86, so it ends at
        // 176, and the contents node that AddTo places at 186 begins just above it.
        var box = parent.AddRect("Box").At(0, ShelfHeight - 8);
        box.AddOrnament("Carton", "wardrobe/box", new(270, 180)).At(0, 86);
        return box.Node;
    }

    /// <summary>The whole cell is the button.</summary>
    static PriceTag AddShelfPrice(IHasNode parent)
    {
        var price = parent.AddPriceButton("Price", ButtonKind.Second).At(0, TagHeight).Scaled(0.66f).Price;
        price.Node.Rect!.Size = new(430, 156);
        // Lets a tap on the price reach the cell beneath.
        price.canvasGroup!.CatchesTouches = false;
        price.discountBadgeRoot!.At(Anchor.TopRight, -50, -60).Rect!.Size = new(MarkSize);
        return price;
    }

    static Stack AddShelfTag(IHasNode parent, string name, string icon)
    {
        var tag = parent.AddTag(name, icon).At(0, TagHeight);
        // The minimum width keeps short texts from shrinking the tag; longer ones may still widen
        // it.
        tag.Node.Get<LayoutElement>()!.MinWidth = 230;
        // As with the price, the tap belongs to the cell.
        tag.Node.Get<Image>()!.CatchesTouches = false;
        return tag;
    }

    static Badge AddWord(IHasNode parent, string name, string key)
    {
        // With the pivot on the left, a longer translation grows to the right and the left edge
        // stays where the caller put it.
        var badge = parent.AddBadge(name).WithPivot(Anchor.Left).Scaled(WordScale);
        badge.Text.Say(key);
        return badge;
    }

    /// <summary>A small button on the shelf's edge, with a larger area to hit.</summary>
    static Button AddShelfButton(IHasNode parent, string name, ButtonKind kind, string key, float besideIcon = 0)
    {
        // Only the felt inside is scaled down, so the area to hit keeps its full size.
        var button = AddTouchArea(parent, name, new(270, Theme.Sizes.Touch)).At(0, TagHeight);
        AddShelfFelt(button, "Felt", kind, key, besideIcon);
        return button;
    }

    static Image AddShelfFelt(IHasNode parent, string name, ButtonKind kind, string key, float besideIcon)
    {
        // The picture's name comes from the enum member: ButtonKind.Second gives ui/button_second.
        // Renaming a member therefore needs a renamed picture. At 0.56 the felt is about 269 wide,
        // which fits the 270 of the touch area.
        var felt = parent.AddOrnament(name, $"ui/button_{kind.ToString().ToLowerInvariant()}", new(480, 168))
            .Scaled(0.56f);
        // Makes room for an icon on the left. With besideIcon 60 the text is 350 wide and moves 30
        // to the right, so it spans -145 to 205; with 0 it spans -205 to 205. The right edge stays
        // put.
        felt.AddPhrase("Text", key, Theme.ButtonText with { Size = 80 }, new(410 - besideIcon, 120))
            .At(besideIcon / 2, 8);
        return felt;
    }

    /// <summary>
    /// Has no picture of its own; the caller adds what is seen.
    /// </summary>
    static Button AddTouchArea(IHasNode parent, string name, Vector2 size) =>
        parent.AddElement(name, size, new TouchArea()).Node.Add(new Button());
}
