/*
 * Builds the node tree of the lesson overlay, whose behaviour is in the class's other half. Build
 * adds the darkness, spotlight, outline, tap button, text panel and pointer to one screen, then
 * hands them to a new TutorialUI through its required properties. Both animators start disabled:
 * AnimateStroke switches the outline's on, and SetWhiteCircleAnim the pointer's. AddTextPanel also
 * serves TutorialHint, and BuildShine is the template from which AddShine makes its effects.
 */
namespace Purlpaws;

public sealed partial class TutorialUI
{
    /// <summary>The shapes of the spotlight, for <see cref="SetupGradient"/>; it is round at first.</summary>
    public const string RoundSpot = "tutorial/spot_round", BoxSpot = "tutorial/spot_box";

    /// <summary>Where the board's camera takes over from the strip that covers the boosters.</summary>
    static readonly Vector2 _minAnchor = new(0, 0.12f);

    public required Button freeTapButton { get; init; }
    public required Node canvasObj { get; init; }

    /// <summary>The panel with the text.</summary>
    public required UIRect panel { get; init; }

    /// <summary>
    /// SetupForHint takes this node out of the overlay's tree, so OnDestroy has to destroy it
    /// separately.
    /// </summary>
    public required Canvas _mainCameraCanvas { get; init; }
    /// <summary>
    /// Presses for InWhiteCircleClick are tested against this rectangle, not against the pointer's
    /// picture.
    /// </summary>
    public required UIRect _maskRect { get; init; }
    public required Image _whiteCircle { get; init; }
    public required Image _gradientBackground { get; init; }
    public required Image _stroke { get; init; }
    public required TextProxy _text { get; init; }

    /// <summary>A ball of yarn, shown before texts that have no picture of their own.</summary>
    public required Node Yarn { get; init; }
    /// <summary>
    /// The background and the strip fade as one, or a seam would show where they meet;
    /// AnimateBackground reports completion from the first.
    /// </summary>
    public required Image[] _fadeObjects { get; init; }

    internal static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.TutorialUI, DrawLayers.TutorialUI);
        var dark = Theme.Colors.Backdrop.WithAlpha(Dark);
        // Stays off and empty until SetGradientLayer moves the background into it.
        var below = screen.AddElement("Below", default, new Canvas()).Fill().Off();
        var background = screen.AddImage("Background", null).Fill();

        var overBoosters = screen.AddElement("Main Camera", default,
            new Canvas { SortingLayer = DrawLayers.TutorialUI }).Fill();
        var strip = overBoosters.AddOrnament("Strip", null).Fill();
        // The strip covers the lowest 12% of the height. SetupForHint starts the background at the
        // same anchor, so the two meet without darkening anything twice.
        strip.Node.Rect!.AnchorMax = _minAnchor with { X = 1 };
        background.Color = strip.Color = dark;

        var spot = screen.AddRect("Spotlight");
        background.Node.Add(new SoftMask { Texture = Art.Get(RoundSpot), Over = spot, IsHole = true });

        var stroke = screen.AddOrnament("Stroke", "tutorial/stroke");
        // Fades from 1 to 0.35 and back; equal first and last values let the loop restart without
        // a jump.
        var glimmer = new Clip("glimmer", 1.2f) { Loops = true }.Fade(stroke, (0, 1), (0.6f, 0.35f), (1.2f, 1));
        stroke.Node.Add(new Animator { Clips = { glimmer }, Enabled = false });

        var tap = screen.AddElement("Tap", default, new TouchArea()).Fill().Node
            .Add(new Button { Look = ControlLook.None });
        var (textPanel, text, yarn) = AddTextPanel(screen);
        var pointer = AddPointer(screen);
        var pulse = new Clip("pulse", 1) { Loops = true }.Scale(pointer.Node, (0, 1.1f), (0.35f, 0.85f), (1, 1.1f));
        // The animator sits on the spotlight, where SetWhiteCircleAnim looks for it, although its
        // pulse scales the pointer.
        spot.Node.Add(new Animator { Clips = { new Clip("rest", 0), pulse }, Enabled = false }
            .On(PulseTrigger, play: "pulse"));

        return screen.Node.Add(new TutorialUI
        {
            freeTapButton = tap, canvasObj = below.Node, panel = textPanel, _mainCameraCanvas = overBoosters,
            _maskRect = spot, _whiteCircle = pointer, _gradientBackground = background, _stroke = stroke,
            _text = text, Yarn = yarn.Node, _fadeObjects = [background, strip],
        }).Node;
    }

    internal static (UIRect Panel, TextProxy Text, Image Yarn) AddTextPanel(UIRect screen)
    {
        var size = TutorialUIParams.TextAt(Anchor.Center, 0).sizeDelta;
        var bubble = screen.AddOrnament("Text Panel", "ui/bubble", size);
        // 130 wide around 112, the yarn ends at 177, which leaves 23 before the text's margin of
        // 200.
        var yarn = bubble.AddOrnament("Yarn", "ui/spinner", new(130)).At(Anchor.Left, 112, 6).Mirrored();
        var text = bubble.AddText("Text", "", Theme.Heading with { Size = 62 }, size)
            .Fill(new Edges(200, 64, 28, 40)).Mirrored();
        yarn.KeepTo(text);
        // Off the words and the board's lowest row. Some panels reach the screen's right edge.
        bubble.AddSpeaker(text).At(Anchor.TopRight, -70, 28).Scaled(0.8f);
        return (bubble.Node.Rect!, text, yarn);
    }

    /// <summary>
    /// A ring, and a paw that touches its edge from outside. Without a size, the paw alone touches its place.
    /// </summary>
    static Image AddPointer(UIRect screen)
    {
        var ring = screen.AddOrnament("Pointer", "tutorial/ring");
        // The pivot near the paw's top is pinned to the ring's lower right by anchor, so it
        // follows the ring's size, and the rotation turns the paw about that point.
        ring.AddOrnament("Paw", "tutorial/paw", new(170, 255)).WithPivot(new(0.5f, 0.92f)).At(new(0.75f, 0.1f), 0, 0)
            .Node.LocalRotation = 32;
        return ring;
    }

    /// <summary>
    /// Shines hang under a parent that the caller chooses, so AddShine lists them in _effects for
    /// OnDestroy to remove.
    /// </summary>
    static Node BuildShine()
    {
        var shine = new Node("Shine");
        shine.Add(new SpriteRenderer { Sprite = Art.Get("ui/booster_rays"), Color = Theme.Colors.Reward });
        shine.Add(new AxisRotator { rotationSpeed = -40 });
        return shine;
    }
}
