/*
 * Assembles the node tree of a pet view and offers it as templates. Register hands Templates two
 * builders, one of them for panels, while BuildExtra puts a view straight under a parent. All of
 * them rely on Build, which creates the nodes in drawing order and passes them to the CatView
 * component. The clothes anchors take their places from anchorOffsets, a table that the height
 * calculation reads too.
 */
namespace Purlpaws;

public sealed partial class CatView
{
    const float BadgeSize = 0.5f;

    static readonly Dictionary<CharacterSlotType, Vector2> anchorOffsets = Enum.GetValues<CharacterSlotType>()
        .ToDictionary(static slot => slot, static slot => PetField.ToView(PetField.SeatOf(slot)));

    internal static void Register()
    {
        Templates.Register(Footprint.CatView, static () => Build(isExtra: false));
        Templates.Register(Footprint.PanelPet, BuildForPanel);
    }

    /// <summary>Builds a second view, for the template of a popup that has a pet of its own.</summary>
    internal static CatView BuildExtra(Node parent)
    {
        // An extra view doesn't destroy itself when a shared one exists, so the popup's pet can
        // live beside it.
        var view = Build(isExtra: true);
        view.SetParent(parent, keepWorld: false);
        return view.Get<CatView>()!;
    }

    // Back to front.
    static Node Build(bool isExtra)
    {
        var view = new Node(Footprint.CatView);
        var anchors = new Node("Anchors", view);
        var clothes = new Node("Clothes", anchors);
        var body = new Node("Art", view);
        var accessories = new Node("Accessories", view);
        // Made before the head's front, so that what hangs at the neck lies behind it; the other
        // two sub-anchors are made later, in the initializer below, and lie over it.
        var atNeck = Sub(AccessorySortType.Neck);
        var head = new Node("Head Front", accessories).Add(new SkeletonFront { Slots = PetBody.HeadInFront });
        var badge = new Node("Badge", view) { Active = false };
        // The pin halves whatever hangs on it: when ShowBadge scales the booster's own node from
        // 0.5 to 1, it is seen growing from 0.25 to 0.5.
        var pin = new Node("Pin", badge) { LocalPosition = new(72, -60), LocalScale = new(BadgeSize) };

        view.Add(new OnePet { Group = view.Add(new CanvasGroup()) });
        view.Add(new CatView
        {
            isExtra = isExtra,
            anchors = anchors,
            clothAnchorsHolder = clothes,
            wingsAnchorPoint = Anchor(CharacterSlotType.Wings),
            chestAnchorPoint = Anchor(CharacterSlotType.Chest),
            neckAnchorPoint = Anchor(CharacterSlotType.Neck),
            headAnchorPoint = Anchor(CharacterSlotType.Head),
            artHolder = body,
            accessoryAnchorPoint = accessories,
            subAnchors = [Sub(AccessorySortType.Static), atNeck, Sub(AccessorySortType.Head)],
            atNeck = atNeck.anchor,
            headInFront = head,
            pawsInFront = new Node("Paws", accessories).Add(new SkeletonFront { Slots = PetBody.PawsInFront }),
            headPowerUpAnchor = Point("Head Power", 0, 330),
            neckPowerUpAnchor = Point("Neck Power", 0, 125),
            chestPowerUpAnchor = Point("Chest Power", 0, 70),
            wingsPowerUpAnchor = Point("Wings Power", -150, 150),
            BottomRrightAnchorForSelfie = Point("Selfie Corner", 170, 40),
            preBoosterAnchor = badge,
            preBoostFxAppear = AddGlow(pin),
            preBoosterSprite = new Node("Booster", pin).Add(new SpriteRenderer()),
            _animationCollidersRoot = PetTouch.AddAreas(view),
        });
        // Comes after the whole tree is built, since a node added later would miss the layer.
        view.SetLayerRecursively("UI");
        return view;

        Node Anchor(CharacterSlotType slot) => new($"{slot}", clothes) { LocalPosition = anchorOffsets[slot] };
        AccessorySubAnchor Sub(AccessorySortType type) => new(type, new Node($"{type}", accessories));
        Node Point(string name, float x, float y) => new(name, view) { LocalPosition = new(x, y) };
    }

    static Node AddGlow(Node badge)
    {
        var glow = new Node("Glow", badge) { Active = false }
            .Add(new SpriteRenderer { Sprite = Art.Get("board/fx/glow") });
        // Over 0.7 seconds the glow grows from 0.3 to 2.2; it stays opaque for the first 0.3
        // seconds and has faded out by the end.
        var flares = new Clip("flare", 0.7f)
            .Scale(glow.Node, (0, 0.3f), (0.7f, 2.2f))
            .Fade(glow, (0, 1), (0.3f, 1), (0.7f, 0));
        return glow.Node.Add(new ClipPlayer { Clips = { flares } }).Node;
    }
}
