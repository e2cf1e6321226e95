/*
 * Builds the nodes that can stand on a landing place: the zeppelin, the elevator, the elevator's
 * frame and two signs. Register stores the builders by path, and MapView later creates one under a
 * ZeppelinButton. Build makes both craft from one set of drawings, differing in skin and
 * propeller, and hands the controller the parts that its animation, passenger and download ring
 * need.
 */
namespace Purlpaws;

public sealed partial class ZeppelinController
{
    /// <summary>The middle of the zeppelin, seen from its foot, where its object stands.</summary>
    public static readonly Vector2 Middle = new(0, 360);

    /// <summary>
    /// Slots drawn behind the pet; the front half shows all the others, so each slot is seen in
    /// just one half.
    /// </summary>
    static readonly string[] backSlots = ["propeller", "back"];

    /// <summary>
    /// Used for registering and for creating alike, so the two can't disagree on a path.
    /// </summary>
    public static string PathOf(ZeppelinType type) => type == ZeppelinType.Elevator ? "MapElevator" : "MapZeppelin";

    /// <summary>Registers both zeppelins, and all else that may stand on a landing place.</summary>
    internal static void Register()
    {
        foreach (var type in Enum.GetValues<ZeppelinType>()) Templates.Register(PathOf(type), () => Build(type));
        // AddMapPicture gives the picture on a node of its own, so Root leads back to the node
        // that the template must return.
        Templates.Register(Footprint.ElevatorPlaceholderPrefab, static () => MapParts.Root("ElevatorFrame")
            .AddMapPicture("Frame", "elevator_placeholder", MapParts.PropOrder, 0, Middle.Y).Node.Root);
        Templates.Register(Footprint.ZeppelinComingSoon, static () => BuildSign("ComingSoon", "soon"));
        Templates.Register(Footprint.ZeppelinCompleteLevels, static () => BuildSign("CompleteLevels", "levels"));
    }

    /// <summary>
    /// The drawing order is back, pet, front, badge: order, order + 1 (set in CreatePanel), order +
    /// 2 and order + 3. Back and Front must also be made before the pet's seat, as PlayAnim knows
    /// the passenger by its index 2 among the skeletons.
    /// </summary>
    static Node Build(ZeppelinType type)
    {
        const int order = MapParts.CraftOrder;
        bool isElevator = type == ZeppelinType.Elevator;
        var root = MapParts.Root(isElevator ? "Elevator" : "Zeppelin");
        var craft = new Node("Craft", root);

        // One figure twice, so that the pet can sit between its halves.
        var (back, front) = (AddHalf("Back", order), AddHalf("Front", order + 2));
        foreach (var slot in back.Slots) slot.IsHidden = !backSlots.Contains(slot.Name);
        foreach (var slot in front.Slots) slot.IsHidden = backSlots.Contains(slot.Name);
        // Has to come after the loops, which would show the propeller again.
        back.Slot("propeller")?.IsHidden = isElevator;

        var downloading = Following("Downloading", "badge");
        // Empty until SetDownloadingProgress fills it; SetState shows its parent only while
        // downloading.
        var ring = downloading.AddImage("Progress", Art.Get("map/craft_progress"));
        (ring.FillShape, ring.Fill, ring.CatchesTouches) = (FillShape.Clockwise, 0, false);
        foreach (var picture in (Image[])[ring, downloading.AddSpinner("Ball", 116)])
            (picture.SortingLayer, picture.SortingOrder) = (DrawLayers.Map, order + 3);
        // Start and destination hang on the root, not on the craft, or they would move along with
        // it. The root stays on the landing place while the craft rises 2800 in 1.5 seconds.
        return root.Add(new ZeppelinController
        {
            anim = back,
            rootCat = new Node("Pet", Following("Seat", "seat")) { LocalScale = new Vector2(0.6f) },
            downloadingParent = downloading,
            progressImage = ring,
            transformAnimator = craft.Add(new TransformAnimator
            {
                start = new Node("Start", root),
                destination = new Node("Destination", root) { LocalPosition = new Vector2(0, 2800) },
                duration = 1.5f,
                easeType = Ease.InSine,
                playBackEaseType = Ease.OutSine,
            }),
        }).Node;

        // Both halves share data and skin, and PlayAnim gives them the same clips, so they move as
        // one figure.
        Skeleton AddHalf(string name, int place) => new Node(name, craft).Add(new Skeleton
        {
            Data = SkeletonData.Get("map/craft"),
            StartSkin = isElevator ? "elevator" : "zeppelin",
            SortingLayer = DrawLayers.Map,
            SortingOrder = place,
        });

        Node Following(string name, string bone) =>
            new Node(name, craft).Add(new BoneFollower { Skeleton = back, Bone = bone }).Node;
    }

    /// <summary>
    /// The kind picks both picture and text: "soon" gives the picture sign_soon and the text
    /// map/sign_soon.
    /// </summary>
    static Node BuildSign(string name, string kind)
    {
        var sign = MapParts.Root(name);
        sign.AddMapPicture("Board", "sign", MapParts.PropOrder, 0, 235);
        sign.AddMapPicture("Picture", $"sign_{kind}", MapParts.PropOrder, 0, 235);
        sign.AddMapText("Text", Theme.Tab, new(430, 146), MapParts.PropOrder, 0, 205).Say($"map/sign_{kind}");

        // While speech is on, a tap has the sign read out.
        sign.Add(new BoxCollider { Size = new Vector2(520, 400), Offset = new Vector2(0, 235) });
        var speaker = new Node("Speaker", sign) { LocalPosition = new(235, 320), LocalScale = new Vector2(0.7f) };
        speaker.Add(new SpriteRenderer { Sprite = Art.Get("ui/icon_speech"), SortingOrder = MapParts.PropOrder + 1 });
        sign.Add(new MapButtonMultipleTextToSpeech
        {
            _buttonView = speaker,
            _tapArea = sign.Add(new MapClickListener()),
            _textProxiesRoot = sign,
        });
        return sign;
    }
}
