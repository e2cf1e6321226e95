namespace Purlpaws;

public sealed partial class WardrobeItemView
{
    public static readonly Vector2 Size = new(354, 450);

    /// <summary>The top of the shelf, seen from the middle of the cell.</summary>
    public const float ShelfHeight = -79;

    const float LockedAlpha = 0.55f, InfoAtRest = 0.5f;
    const float MarkSize = 92, MarkX = 14, MarkY = -48;

    /// <summary>The area of the cell's foot: on the shelf's front, where it covers nothing.</summary>
    static readonly Area footPlace = Area.Around(new(0, ShelfHeight - 82), new(322, 110));

    /// <summary>Marks and buttons lie over the garment.</summary>
    const int MarksOrder = 15;

    public required ShakeAnimation shakeAnimation { get; init; }
    public required ButtonLongTap itemButton { get; init; }

    public required Node loadHolder { get; init; }
    public required WardrobeItemDummy loadHasInInventory { get; init; }
    public required Node loadNotInInventory { get; init; }

    public required Node dataHolder { get; init; }
    public required WardrobeItemDummy _dummy { get; init; }
    public required Node boxHolder { get; init; }
    public required Node boxRoot { get; init; }

    // In the upper left corner, one below the other.
    public required Node _selectionMark { get; init; }
    public required Node _newLabel { get; init; }

    public required Node _selectionGlow { get; init; }

    // On the foot, one at a time.
    public required PriceTag price { get; init; }
    public required Node restrictionHolder { get; init; }
    public required TextProxy restrictionText { get; init; }
    public required KitButton _knitButton { get; init; }
    public required KitButton _completeButton { get; init; }
    public required BaseTimer _timer { get; init; }

    /// <summary>
    /// The piece is only lent until the next contest begins. It stands above the foot if that has more to say.
    /// </summary>
    public required Node _activeUntilNextFwBage { get; init; }

    /// <summary>Opens the popup about the garment. Its icon is faint until the pointer is on the cell.</summary>
    public required Button _infoButton { get; init; }

    public required Image _infoImage { get; init; }

    internal static WardrobeItemView AddTo(IHasNode parent)
    {
        const float infoX = -62, infoY = -62;
        var cell = parent.AddElement("Garment", Size, new TouchArea());
        var waiting = cell.AddRect("Loading");
        var data = cell.AddRect("Data");
        var glow = data.AddOrnament("Glow", "board/fx/glow", new(460)).At(0, 50);
        glow.Color = Theme.Colors.Reward;
        var dummy = WardrobeItemDummy.AddTo(data, "Dummy").At(0, ShelfHeight);
        var box = AddBox(data);

        var marks = data.AddRect("Marks", Size);
        marks.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = MarksOrder });
        var worn = marks.AddIcon("Worn", "done", MarkSize).WithPivot(Anchor.Left).At(Anchor.TopLeft, MarkX, MarkY);
        var info = marks.AddElement("Info", new(Theme.Sizes.Touch), new TouchArea()).At(Anchor.TopRight, infoX, infoY);
        var infoIcon = info.AddIcon("Icon", "info", MarkSize);

        var foot = marks.AddFoot(footPlace);
        var price = foot.AddFootPrice();
        // The whole cell is the button.
        price.Price.canvasGroup!.CatchesTouches = false;
        var restriction = foot.AddFootTag("Lock", "lock");
        var timer = foot.AddFootTag("Timer", "clock");
        var lent = foot.AddFootTag("Lent", "clock", "wardrobe/this_week");

        var knit = foot.AddFootButton("Needles", ButtonKind.Second, "wardrobe/knit");
        knit.Content.AddOrnament("Icon", "wardrobe/needles", new(96)).Node.MoveFirst();
        return cell.Node.Add(new WardrobeItemView
        {
            shakeAnimation = cell.Node.Add(
                new ShakeAnimation { _animatedObject = data.Node, _shakeRadius = 12, _duration = 0.3f }),
            itemButton = cell.Node.Add(new ButtonLongTap { IsSwitch = true }),
            loadHolder = waiting.Node,
            loadHasInInventory = WardrobeItemDummy.AddTo(waiting, "Empty Dummy").At(0, ShelfHeight),
            loadNotInInventory = AddBox(waiting),
            dataHolder = data.Node,
            _dummy = dummy,
            boxHolder = box,
            boxRoot = new Node("Contents", box) { LocalPosition = new(0, 54) },
            _selectionMark = worn.Mirrored().Node,
            _newLabel = marks.AddNewMark(MarkX, MarkY).Node,
            _selectionGlow = glow.Node,
            price = price.Price,
            restrictionHolder = restriction.Node,
            restrictionText = restriction.AddText("Level", "", Theme.Number),
            _knitButton = knit,
            _completeButton = foot.AddFootButton("Collect", ButtonKind.Main, "wardrobe/ready"),
            _timer = timer.AddDigits(Theme.Number, timer.Node),
            _activeUntilNextFwBage = lent.Node,
            _infoButton = info.Mirrored().Node.Add(new Button()),
            _infoImage = infoIcon,
        });
    }

    static Node AddBox(IHasNode parent)
    {
        var box = parent.AddRect("Box").At(0, ShelfHeight - 8);
        box.AddOrnament("Carton", "wardrobe/box", new(290, 136)).At(0, 66);
        return box.Node;
    }
}
