/*
 * Builds the plate's node tree, effects and animator in code. AddTo makes the place, the
 * constructor hangs the dish, bar, texts and effects below it, and only then is the component
 * added to that same node, so that OnCreate finds the button and the coroutine runner ready. The
 * heaps and effects start switched off; the methods that show filling, shaking and use turn them
 * on later.
 */
namespace Purlpaws;

// What both kinds of plate are made of.
public partial class FishBowl
{
    /// <summary>
    /// DishHeight is how far the dish's middle stands above the plate's centre; the effects and the
    /// landing point sit 40 higher, at 62.
    /// </summary>
    const float FishSize = 112, DishHeight = 22, BarHeight = -74;

    static readonly Vector2 size = new(330, 216), dishSize = new(330, 180), barSize = new(250, 60);
    static readonly TextStyle count = Theme.Number with { Size = 46 }, call = Theme.Title with { Size = 72 };

    /// <summary>The whole heap, in the order in which it grows.</summary>
    static readonly (float X, float Y, float Turn)[] heap =
        [(0, 34, -14), (-70, 40, -38), (72, 40, 30), (-30, 70, -62), (38, 78, 48)];

    static readonly ParticleSettings glitter = new()
    {
        Loops = true, Rate = 7, Shape = EmitterShape.Circle(110), Lifetime = (0.5f, 0.9f), Speed = (20, 70),
        Sprites = ["board/fx/spark"], Size = (40, 70), SizeOverLife = [0, 1, 0], Spin = 60,
        Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
    };

    /// <summary>
    /// Must stay below glitter: static fields are set in textual order, and this one copies
    /// glitter. It keeps the lifetime, size, spin and colours, but replaces the steady rate with
    /// one burst of 22.
    /// </summary>
    static readonly ParticleSettings burst = glitter with
    {
        Loops = false,
        Rate = 0,
        Bursts = [new Burst(0, 22)],
        Shape = EmitterShape.Circle(50),
        Speed = (300, 640),
        Drag = 3,
        Sprites = ["board/fx/spark", "board/fx/star"],
        SizeOverLife = [1, 1, 0],
    };

    protected readonly Animator animator;
    protected readonly Particles BowlUseFx;

    readonly Button button;
    readonly Image progressionImage, glowImage, glowImageWhite, bowlBack, bowlFront;
    readonly CanvasGroup _tapText;
    readonly TextProxy _bowlTextCurrent, _bowlTextTotal;
    readonly Node fishPiecesParent, powerupRoot, BowlShakeFx;
    readonly TargetFXLoader fxLoader;
    readonly BorrowedPaw paw;

    /// <summary>Runs one of the pet's routines at a time.</summary>
    readonly SingleCoroutineBehaviour m_scb;

    /// <summary>A heap for each stage of filling.</summary>
    readonly Node[] goldenFishPieces;
    /// <summary>
    /// Index i shows i + 1 fish. It can't be readonly, because SetupForGoldenFishes swaps in the
    /// golden array.
    /// </summary>
    Node[] fishPieces;

    /// <summary>Builds the plate's parts below the object that it is then added to.</summary>
    public FishBowl(IHasNode place)
    {
        var shown = place.AddElement("Dish", size, new TouchArea());
        glowImage = shown.AddOrnament("Glow", "ui/booster_rays", new(520, 420)).At(0, 40);
        glowImage.Alpha = 0;
        // The offsets put the origin of Bounce at the dish's foot: Body stands at 22 - 60 = -38,
        // and Middle 60 above it, back at 22. The clips animate Bounce, so the dish tilts and
        // squashes from its foot, and its resting position is zero.
        var dish = shown.AddRect("Body").At(0, DishHeight - 60).AddRect("Bounce").AddRect("Middle").At(0, 60);
        bowlBack = dish.AddOrnament("Back", "ui/plate", dishSize);
        fishPiecesParent = dish.AddRect("Fish").Node;
        fishPieces = AddHeaps(fishPiecesParent, material: null);
        goldenFishPieces = AddHeaps(fishPiecesParent, Gold());
        bowlFront = dish.AddOrnament("Front", "ui/plate_front", dishSize);
        glowImageWhite = dish.AddOrnament("Hunger", "ui/plate", dishSize);
        (glowImageWhite.Material, glowImageWhite.Enabled) = (new Material("flat"), false);
        animator = AddAnimator(dish.Node.Parent!);

        var bar = shown.AddOrnament("Bar", "ui/bar_back", barSize).At(0, BarHeight);
        progressionImage = bar.AddOrnament("Fill", "ui/bar_fill").Fill(7);
        var numbers = bar.AddCenteredRow(new Edges(0, 0, 0, 4), 0);
        numbers.IsNumber = true;
        // Stays empty until OnCreate resets the plate, which writes both numbers through
        // ShowCount.
        _bowlTextCurrent = numbers.AddText("Count", "", count);
        numbers.AddText("Of", "/", count);
        _bowlTextTotal = numbers.AddText("Capacity", "", count);

        // The pulse in OnBowlFilled swings between this alpha and 1, and StopGlowing goes back to
        // it.
        _tapText = shown.AddPhrase("Tap", "hud/plate_tap", call, new(300, 100)).At(0, 10).Node
            .Add(new CanvasGroup { Alpha = 0.5f });
        _tapText.Node.Active = false;
        incomingPoint = shown.AddRect("Incoming").At(0, DishHeight + 40).Node;
        powerupRoot = shown.AddRect("Ability").At(0, DishHeight + 40).Node;
        BowlShakeFx = AddEffect(shown, "Shaking", glitter).Node;
        BowlUseFx = AddEffect(shown, "Use", burst);
        var full = AddEffect(shown, "Full", glitter with { Sprites = ["board/fx/star"], Rate = 4 }).Node;
        fxLoader = shown.Node.Add(new TargetFXLoader { fxFish = full, fxMouse = full });

        button = shown.Node.Add(new Button());
        paw = place.Node.Add<BorrowedPaw>();
        m_scb = place.Node.Add<SingleCoroutineBehaviour>();
    }

    /// <summary>Where food lands, in the main camera's world.</summary>
    public Node incomingPoint { get; }

    /// <summary>A plate that is seen in levels with food.</summary>
    public static FishBowl AddTo(IHasNode parent, bool isAutomatic)
    {
        var place = parent.AddRect("Plate", size);
        var plate = place.Node.Add(isAutomatic ? new FishBowlAuto(place) : new FishBowl(place));
        place.Node.Add(new CustomMask { controller = plate });
        return plate;
    }

    /// <summary>
    /// Adds the place of the ability's card, at the side of the dish: its middle is left to the player's finger. The
    /// parent is off until there is a card.
    /// </summary>
    protected Node AddCardPlace()
    {
        var front = bowlFront.AddRect("Card").At(116, -12);
        front.Node.Active = false;
        return front.AddRect("Holder").Node;
    }

    static Material Gold()
    {
        var gold = new Material("tint");
        gold.Set("_Color", Theme.Colors.Reward);
        gold.Set("_Lerp", 0.6f);
        return gold;
    }

    /// <summary>
    /// Each stage is a complete picture of 1 to 5 fish, so ShowHeap needs only one of them on at a
    /// time. That makes 1 + 2 + 3 + 4 + 5 = 15 fish for a set.
    /// </summary>
    static Node[] AddHeaps(Node parent, Material? material) => [.. Enumerable.Range(1, heap.Length).Select(fish =>
    {
        var stage = parent.AddRect($"Heap {fish}").Node;
        // Reversed, so that the first fish is added last and lies in front of those that join it
        // in later stages.
        foreach (var (x, y, turn) in heap.Take(fish).Reverse())
        {
            var picture = stage.AddOrnament("Fish", "board/chips/fish", new(FishSize)).At(x, y);
            (picture.Material, picture.Node.LocalRotation) = (material, turn);
            picture.Node.LocalScale = new Vector2(turn > 0 ? -1 : 1, 1);
        }
        stage.Active = false;
        return stage;
    })];

    static Particles AddEffect(IHasNode parent, string name, ParticleSettings settings)
    {
        var effect = parent.AddRect(name).At(0, DishHeight + 40).Node;
        effect.Active = false;
        return effect.Add(new Particles(settings) { SortingLayer = DrawLayers.GameUITop });
    }

    /// <param name="dish">Its origin is the dish's foot.</param>
    Animator AddAnimator(Node dish)
    {
        // Writes position, turn and scale, so that a dish left tilted or squashed by another clip
        // returns to its normal pose.
        var rest = new Clip("rest", 0.1f) { Loops = true }.Move(dish, (0, 0, 0)).Turn(dish, (0, 0)).Scale(dish, (0, 1));
        // The hops end at 0.6 seconds and the rocking at 0.75; the dish then stands still until
        // the loop starts over at 2.4. The sound falls at 0.3, when the dish first lands.
        var jump = new Clip("jump", 2.4f) { Loops = true }
            .Move(dish, (0, 0, 0), (0.15f, 0, 22), (0.3f, 0, 0), (0.45f, 0, 14), (0.6f, 0, 0))
            .Turn(dish, (0, 0), (0.15f, 6), (0.3f, -2), (0.45f, -6), (0.6f, 2), (0.75f, 0))
            .Call(0.3f, OnPlateShakeSoundCallback);
        // The dish squashes to 0.84 of its height, leaps 60 up while stretched, lands at 0.62 and
        // squashes again before it settles. The single turn key levels a dish that jump had
        // tilted.
        var use = new Clip("use", 0.8f)
            .Move(dish, (0, 0, 0), (0.15f, 0, 0), (0.4f, 0, 60), (0.62f, 0, 0))
            .Turn(dish, (0, 0))
            .Scale(dish, (0, 1, 1), (0.15f, 1.12f, 0.84f), (0.4f, 1.1f, 1.2f), (0.66f, 1.1f, 0.9f), (0.8f, 1, 1));
        // The flag switches only between rest and jump, so it can't break off use. When use ends,
        // rest plays, and jump follows if the flag is still set.
        return dish.Add(new Animator { Clips = { rest, jump, use }, FadeSeconds = 0.1f }
            .On(UseAnimTrigger, play: "use")
            .AfterEnd("use", play: "rest")
            .When(static it => it.Flag(ShakingAnimParameter), play: "jump", from: "rest")
            .When(static it => !it.Flag(ShakingAnimParameter), play: "rest", from: "jump"));
    }
}
