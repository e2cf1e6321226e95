/*
 * Builds the board's particle effects and registers them as templates under string keys, by which
 * PoolManager.GetParticles finds them. Small builders such as Flash, Scraps and Sparks give basic
 * settings, and the registering methods vary them by "with", which copies, so a shared part is not
 * altered by its variants. Add turns two lists of parts into one node: first the tinted ones,
 * which PooledParticles gets to colour, then the plain ones over them. The settings are worked out
 * once, at registration, and shared by the nodes a template builds. The belt arrow is the
 * exception: it is a skeleton, not particles.
 */
namespace Purlpaws.Pooling;

#pragma warning disable format // Settings of particles that belong together share a line.

/// <summary>
/// The short effects of the board: light for the strike, then thread, felt and petals that fly and fall. They are over
/// soon and leave the cells beside them readable. Upright and flat ones are turned by whoever shows them.
/// </summary>
static class BoardEffects
{
    /// <summary>
    /// The streaks are measured in it: 1.7 cells make a beam 326.4 long, 1.2 cells one of 230.4.
    /// </summary>
    const float Cell = 192;

    /// <summary>
    /// Gold is also in the default colours of Sparks, and cream is the default of Dust, so a change
    /// here reaches effects that don't name the colour themselves.
    /// </summary>
    public static readonly Color gold = Color.Parse("#FFC83D"), cream = Color.Parse("#FFF6E6"),
        coral = Color.Parse("#FF6F61"), teal = Color.Parse("#2BB5A8");

    /// <summary>The pieces into which each chip bursts, and its light and deep colours.</summary>
    static readonly (string Name, string Light, string Deep, string[] Stuff)[] chips =
    [
        ("red", "#FFC2B4", "#FF6F61", [Thread, Button]),
        ("green", "#B9F08A", "#4DBB3C", [Petal]),
        ("blue", "#9FDBFF", "#2E9BEF", [Thread, Button]),
        ("yellow", "#FFF0A0", "#FFC928", [Star]),
        ("lemon", "#F8FFB0", "#D4E33A", [Drop]),
        ("pink", "#FFC6E0", "#FF74B4", [Felt, Star]),
        ("purple", "#D9B3FF", "#9A55E0", [Felt, Thread]),
        ("dark-blue", "#9DABE8", "#3D4FB5", [Felt, Thread]),
        ("dark-green", "#8FD1B5", "#1F8A68", [Petal, Felt]),
        ("fish", "#FFE2B8", "#E8A05C", [Drop, Star]),
    ];

    /// <summary>
    /// These have to be constants. Static fields are filled in the order in which they are written,
    /// so the table above would read null from ordinary fields that stand below it.
    /// </summary>
    public const string Thread = "board/fx/thread", Petal = "board/fx/petal", Star = "board/fx/star",
        Felt = "board/fx/felt", Drop = "board/fx/bubble_drop", Feather = "board/fx/feather",
        Confetti = "board/fx/confetti", Spark = "board/fx/spark", Glow = "board/fx/glow", Ring = "board/fx/ring",
        Beam = "board/fx/beam", Smoke = "board/fx/smoke", Blossom = "board/fx/blossom",
        Button = "board/fx/button";

    public static void Register()
    {
        RegisterChips();
        RegisterBlockers();
        RegisterSpecials();
        RegisterFlights();
        RegisterBeltArrow();
    }

    static void RegisterChips()
    {
        // The one without a colour in its name: its burst and scraps have no colour of their own
        // here and rely on the tint.
        Add("fx-chip-destroy", [Pop(220), Scraps(8, Thread, Felt)], [Core(130), Sparks(4)]);
        // The name becomes part of two keys, so "red" gives "fx-destroy-red" and "fx-scraps-red".
        // Renaming an entry changes both, and whoever asks for them has to follow.
        foreach (var (name, light, deep, stuff) in chips)
        {
            var (pale, yarn) = (Color.Parse(light), Color.Parse(deep));
            // The deep colour stands in the list twice and the pale one once, to tip the mix
            // towards the deep. The 7 is the count for the whole burst, not for each picture.
            var scraps = Scraps(7, stuff) with
            {
                Size = (72, 108), Speed = (380, 760), Color = StartColor.AnyOf(pale, yarn, yarn),
            };
            // The core of 130 lies on the burst of 230, so the chip's colour remains as a rim
            // around a bright middle.
            Add("fx-destroy-" + name, [Pop(230) with { Color = yarn }, scraps], [Core(130), Sparks(4)]);
            // The same scraps without light or sparks.
            Add("fx-scraps-" + name, [scraps], []);
        }
        // Towards the right.
        Add("fx-swipe-in", [], [
            Streak(Cell * 1.7f, gold) with { Shape = EmitterShape.Line(new Vector2(60, 0), new Vector2(90, 0)) },
            Streak(Cell * 1.2f, Color.White) with { Shape = EmitterShape.Line(new Vector2(60, 0), new Vector2(90, 0)) },
            Sparks(5) with { Shape = EmitterShape.Box(30, 90), Direction = (-12, 12), Speed = (350, 800) },
        ]);
    }

    static void RegisterBlockers()
    {
        var shreds = Scraps(4, Thread, Button) with
        {
            Shape = EmitterShape.Box(150, 150), Size = (72, 108), Lifetime = (0.5f, 0.8f),
        };
        // The shreds come twice, 4 tinted and 4 cream over them, so 8 fly. The sparks borrow the
        // shreds' shape: resizing that box moves them too.
        AddBlast("fx-blockerzone-destroy", [Pop(240), shreds],
            [Core(150), shreds with { Color = cream }, Sparks(5) with { Shape = shreds.Shape }]);
        var stuffing = Scraps(7, Button, Thread) with { Speed = (400, 900), Size = (72, 108), Lifetime = (0.5f, 0.8f) };
        // Here the second set changes its picture as well: 7 buttons and threads in the tint, then
        // 7 bits of cream felt.
        AddBlast("fx-destroy-block-pincushion", [Pop(340), stuffing],
            [Core(220), stuffing with { Sprites = [Felt], Color = cream }, Sparks(8) with { Speed = (250, 800) }]);
        Add("fx-fly-block-pincushion", [Wave(360)],
            [Sparks(12) with { Sprites = [Spark, Star], Speed = (250, 640), Lifetime = (0.4f, 0.8f) }],
            overScreen: true);

        var wrapping = Scraps(12, Felt, Confetti) with
        {
            Speed = (300, 800), Lifetime = (0.5f, 0.8f),
            Color = StartColor.AnyOf(Color.Parse("#E0529A"), Color.Parse("#B8256E"), gold),
        };
        // A hit throws 5 pieces of the wrapping, while opening or cutting the box throws the full
        // 12. Colours and speeds stay the same, so the steps look like one material.
        Add("fx-hit-box", [], [Dust(2), Times(wrapping, 5), Sparks(3)]);
        Add("fx-open-box", [], [Flash(300), Wave(300) with { Color = gold }, wrapping, Sparks(6)]);
        Add("fx-cut-box", [], [Flash(260), Dust(4), wrapping]);
        Add("fx-tear-net", [], [Scraps(10, Thread) with { Color = cream, Lifetime = (0.4f, 0.7f) }, Sparks(3)]);
        Add("fx-crack-egg", [], [Dust(2), Scraps(6, Felt) with { Color = cream }, Sparks(3)]);
        var shell = Scraps(12, Drop, Felt) with
        {
            Speed = (300, 760), Lifetime = (0.5f, 0.8f),
            Color = StartColor.AnyOf(Color.White, Color.Parse("#FFC6E0"), Color.Parse("#F2A7C8")),
        };
        // Follows the box: 5 pieces of shell for a hit, all 12 for the end.
        Add("fx-hit-pearl", [], [Dust(2), Times(shell, 5), Sparks(3)]);
        Add("fx-burst-pearl", [], [Flash(280), Wave(280) with { Color = Color.Parse("#FFC6E0") }, shell, Sparks(6)]);
        Add("fx-burst-bubble", [], [
            Wave(230) with { Color = Color.Parse("#9FDBFF") },
            Scraps(9, Drop) with { Color = Color.Parse("#CFEFFF"), Size = (24, 46), Speed = (250, 600) },
            Sparks(3),
        ]);

        // Feathers drift where other scraps drop: the pull is -220 instead of -900, and they live
        // twice as long, 0.7 to 1.2 seconds instead of 0.35 to 0.6.
        var down = Scraps(9, Feather) with
        {
            Speed = (200, 520), Drag = 3.5f, Gravity = new Vector2(0, -220), Size = (60, 100), Spin = (-110, 110),
            Lifetime = (0.7f, 1.2f), Color = Color.White,
        };
        // The teal burst stands among the plain parts, so a colour passed in doesn't touch it.
        Add("fx-destroy-pillow", [], [Pop(240) with { Color = teal }, Core(140), down, Sparks(3)]);
        Add("fx-moth-dust", [], [Dust(4) with { Color = Color.Parse("#D9B3FF") }, Sparks(5)]);

        // Beads off a string that runs across.
        var beads = Scraps(7, "board/bead") with
        {
            Shape = EmitterShape.Box(170, 10), Direction = (30, 150), Speed = (200, 560), Size = (28, 40),
            Gravity = new Vector2(0, -1700),
        };
        Add("fx_wall_destroy_horizontal_level_2", [], [Streak(Cell * 1.2f, coral), beads]);
        // The bigger of the two: 14 beads instead of 7, a beam of 307.2 instead of 230.4, and
        // thread besides.
        Add("fx_wall_destroy_horizontal_level_1", [], [
            Streak(Cell * 1.6f, coral),
            Scraps(4, Thread) with { Shape = EmitterShape.Box(150, 10), Color = cream },
            Times(beads, 14),
            Sparks(5),
        ]);
    }

    static void RegisterSpecials()
    {
        // The light is short, because the special may soon fall.
        Add("fx-special-made", [Flash(360) with { Lifetime = 0.2f }, Wave(380) with { Lifetime = 0.25f }],
            [Sparks(10) with { Speed = (400, 1000), Size = (44, 80) }]);

        // Upwards.
        var (yarn, needle) = Dart(90);
        // The sparks keep within 8 degrees of the dart's 90. Their speeds spread from 900 to 3600
        // around its 2600, so they string out along its path instead of flying as a clump.
        var wake = Sparks(8) with { Direction = (82, 98), Speed = (900, 3600), Size = (50, 90) };
        // The yarn is tinted, while the needle and its wake keep their own colours and lie over
        // it.
        AddBlast("PowerupBump", [yarn], [needle, wake]);

        // A dart for each straight side. The list is read twice below, for the yarns and then for
        // the needles, so that no yarn covers a needle.
        var darts = Utils.straightSides.Select(static side => Dart(side.SideToAngle())).ToList();
        AddBlast("fx-line-cross", [.. darts.Select(static dart => dart.Yarn)], [
            .. darts.Select(static dart => dart.Needle), Pop(460) with { Color = gold }, Core(290),
            Sparks(14) with { Sprites = [Star, Spark], Speed = (600, 1600), Size = (60, 100) },
        ]);

        // Only blossoms take the chip's colour. Light and rings are gold: in red they would look like blood.
        var blossoms = Scraps(9, Blossom) with { Speed = (800, 1500), Size = (90, 130), Lifetime = (0.5f, 0.8f) };
        AddBlast("fx-flower-petals", [blossoms], [
            Pop(560) with { Color = gold }, Core(360), Wave(760) with { Color = gold },
            Times(blossoms, 6) with { Color = cream }, Sparks(8) with { Speed = (600, 1500), Size = (50, 90) },
        ]);
        // Reusing the variable leaves the effect above as it is, because its lists already hold
        // the earlier settings and "with" makes new ones.
        blossoms = Times(blossoms, 16) with { Speed = (1000, 2400), Size = (100, 160), Lifetime = (0.6f, 0.9f) };
        // 16 tinted and 12 cream blossoms. The smaller ring starts 0.08 seconds after the larger,
        // so two rings are seen, one inside the other.
        AddBlast("fx-simple-bomb-double", [blossoms], [
            Pop(900) with { Color = gold, Lifetime = 0.34f }, Core(580) with { Lifetime = 0.34f },
            Wave(1200) with { Color = gold }, Wave(850) with { Delay = 0.08f, Color = cream },
            Times(blossoms, 12) with { Color = cream }, Sparks(18) with { Speed = (700, 2400), Size = (60, 120) },
        ]);
        // Nothing in it is tinted, so it looks the same whatever colour is passed.
        AddBlast("fx-board-blast", [], [
            Pop(1000) with { Color = gold, Lifetime = 0.34f }, Core(660) with { Lifetime = 0.34f },
            Sparks(30) with { Speed = (900, 3200), Lifetime = (0.4f, 0.8f) },
        ]);
        Add("fx-feathers", [], [
            Scraps(8, Feather) with
            {
                Speed = (250, 640), Drag = 3.5f, Gravity = new Vector2(0, -260), Size = (70, 110), Spin = (-110, 110),
                Lifetime = (0.8f, 1.4f), Color = StartColor.Between(Color.Parse("#BFE0FF"), Color.White),
            },
        ]);

        // A glowing seam that runs across, along one side of a cell.
        Add("fx-slot-burn", [], [
            Streak(Cell * 1.3f, coral) with { Lifetime = 0.6f },
            Streak(Cell, gold) with { Lifetime = 0.45f },
            Sparks(6) with
            {
                Shape = EmitterShape.Box(180, 6), Direction = (60, 120), Speed = (60, 260), Size = (24, 44),
                Lifetime = (0.3f, 0.7f),
            },
        ]);
    }

    static void RegisterFlights()
    {
        // Sparks(0) leaves an empty burst and a limit of 0, so Most has to be set again for the
        // stream to show. At 70 a second for 0.45 seconds it gives about 31 sparks, well below 60.
        var tail = Sparks(0) with
        {
            Duration = 0.45f, Rate = 70, Most = 60, StaysBehind = true,
            Shape = EmitterShape.Circle(24), Speed = (10, 90), Lifetime = (0.2f, 0.5f),
        };
        // Lives as long as the tail is given out, 0.45 seconds. Keep the two in step when a flight
        // takes longer: "fx-moves-fly" sets both to 0.5 and "fx-yarn-fly" both to 0.8.
        var head = Flash(200) with { Lifetime = 0.45f, AlphaOverLife = [1, 1, 0] };
        Add("fx-multicolor-shot", [head], [
            tail with
            {
                Duration = 0.2f, Rate = 45, Sprites = [Confetti], Size = (40, 66), SizeOverLife = [0.7f, 1, 0.5f],
                Spin = (-300, 300), Color = StartColor.AnyOf(
                    coral, gold, teal, Color.Parse("#2E9BEF"), Color.Parse("#9A55E0"), Color.Parse("#FF74B4")),
            },
        ]);
        Add("fx-moves-fly", [], [head with { Lifetime = 0.5f, Color = gold }, tail with { Duration = 0.5f }],
            overScreen: true);
        // Two tails run together, tinted thread and plain sparks, each with 40 a second for 0.8
        // seconds, so 32 pieces. White replaces the gold that the thread would inherit from
        // Sparks.
        Add("fx-yarn-fly",
            [head with { Lifetime = 0.8f },
                tail with { Sprites = [Thread], Rate = 40, Size = (44, 72), Duration = 0.8f, Color = Color.White }],
            [tail with { Duration = 0.8f, Rate = 40 }], overScreen: true);
        // Has no speed, so the glow hangs where it was given out while the sparks over it scatter.
        var haze = tail with { Sprites = [Glow], Size = (80, 120), Speed = 0, AlphaOverLife = [0.5f, 0.4f, 0] };
        Add("fx-powerup-spin", [], [haze, tail]);
        var welcome = Flash(260) with { Color = cream, AlphaOverLife = [0.6f, 0.4f, 0] };
        // Drawn over the screen, so its place must fit there: SugarChip sends its own through
        // CameraHelper.OverBoard first.
        Add("fx-target-hit", [welcome, Wave(300) with { Color = gold }],
            [Sparks(9) with { Sprites = [Star, Spark], Speed = (300, 760), Size = (34, 60) }], overScreen: true);
    }

    /// <summary>Glides along a belt from time to time.</summary>
    static void RegisterBeltArrow() => Templates.Register("conveyor-arrow", () =>
    {
        var node = new Node("conveyor-arrow") { Layer = Match3Scene.Layer };
        // Lies in the layer of the slots, unlike the particles, which Add puts in front of them.
        var arrow = node.Add(new Skeleton
        {
            Data = SkeletonData.Get("board/conveyor_arrow"),
            SortingLayer = DrawLayers.Slots, SortingOrder = Jelly.OrderAbove,
        });
        node.Add(new PooledSpineAnimation { Animation = arrow });
        return node;
    });

    // What the effects are made of. The board is light, so they cover it instead of adding light.

    static readonly ParticleSettings once = new() { Duration = 0 };

    /// <summary>
    /// Sets the burst and the limit together, because the part may come with another count:
    /// Times(wrapping, 5) turns both from 12 to 5. With only the burst raised, the old limit would
    /// still hold it back.
    /// </summary>
    public static ParticleSettings Times(ParticleSettings part, int count) =>
        part with { Bursts = [new Burst(0, count)], Most = count };

    /// <summary>
    /// Size is not the largest it gets: 300 starts at 150 and ends at 345, by then faded out.
    /// </summary>
    public static ParticleSettings Flash(float size) => Times(once, 1) with
    {
        Sprites = [Glow], Lifetime = 0.28f, Size = size, SizeOverLife = [0.5f, 1, 1.15f], AlphaOverLife = [1, 0.8f, 0],
    };

    /// <summary>
    /// Size is where the ring ends. One of 1200 starts at 300 and reaches 840 by the next step, so
    /// it leaps out and then slows.
    /// </summary>
    public static ParticleSettings Wave(float size) => Times(once, 1) with
    {
        Sprites = [Ring], Lifetime = 0.35f, Size = size, SizeOverLife = [0.25f, 0.7f, 0.9f, 1],
        AlphaOverLife = [1, 0.6f, 0],
    };

    /// <summary>A star of felt that springs open. It shrinks away: fading, it would look like a stain.</summary>
    public static ParticleSettings Pop(float size) => Times(once, 1) with
    {
        Sprites = ["board/fx/burst"], Lifetime = 0.26f, Size = size, Rotation = (0, 360), Spin = 120,
        SizeOverLife = [0.4f, 1, 1, 0.75f, 0], AlphaOverLife = [1, 1],
    };

    /// <summary>The bright middle of a <see cref="Pop"/>.</summary>
    public static ParticleSettings Core(float size) => Pop(size) with { Color = Color.Parse("#FFFBE0") };

    /// <summary>A needle shoots off and pulls yarn behind it: the yarn, to be tinted, and the needle.</summary>
    static (ParticleSettings Yarn, ParticleSettings Needle) Dart(float angle)
    {
        // Direction and Rotation share the angle, so the picture has to point right when unturned.
        // With no drag set, 2600 a second for 0.9 seconds carries it 2340, a little over 12 cells.
        var yarn = Times(once, 1) with
        {
            Sprites = ["board/fx/dart_yarn"], Direction = angle, Rotation = angle, Speed = 2600, Lifetime = 0.9f,
            Size = 680, SizeOverLife = [0.2f, 0.8f, 1, 1, 1, 1, 1, 1, 1, 1], AlphaOverLife = [1, 1],
        };
        // Only the picture differs. Speed, life and growth have to stay equal, or the needle comes
        // off its yarn.
        return (yarn, yarn with { Sprites = ["board/fx/dart"] });
    }

    /// <summary>
    /// No rotation is set, so the beam lies across; for an upright one the whole node is turned.
    /// </summary>
    public static ParticleSettings Streak(float length, Color color) => Times(once, 1) with
    {
        Sprites = [Beam], Lifetime = 0.3f, Size = length, SizeOverLife = [0.4f, 1, 1], AlphaOverLife = [1, 1, 0],
        Color = color,
    };

    /// <summary>
    /// The common stock of flying pieces. Speed throws them out, drag brakes them and gravity pulls
    /// them down, so a variant that changes one often needs the others adjusted too.
    /// </summary>
    public static ParticleSettings Scraps(int count, params string[] sprites) => Times(once, count) with
    {
        Sprites = sprites, Shape = EmitterShape.Circle(36), Speed = (250, 700), Drag = 3.5f,
        Gravity = new Vector2(0, -900), Lifetime = (0.35f, 0.6f), Rotation = (0, 360), Spin = (-360, 360),
        Size = (50, 84), SizeOverLife = [0.6f, 1, 0.9f, 0.5f], AlphaOverLife = [1, 1, 1, 0],
    };

    /// <summary>
    /// They go by shrinking to nothing, which is why the opacity may end at 0.6.
    /// </summary>
    public static ParticleSettings Sparks(int count) => Times(once, count) with
    {
        Sprites = [Spark], Shape = EmitterShape.Circle(40), Speed = (200, 620), Drag = 4, Lifetime = (0.2f, 0.45f),
        Size = (34, 64), SizeOverLife = [0.4f, 1, 0], AlphaOverLife = [1, 1, 0.6f],
        Color = StartColor.AnyOf(gold, Color.White),
    };

    /// <summary>
    /// Starts half transparent and spreads as it fades, so a puff of 150 ends at 180.
    /// </summary>
    public static ParticleSettings Dust(int count) => Times(once, count) with
    {
        Sprites = [Smoke], Shape = EmitterShape.Circle(50), Speed = (60, 200), Drag = 3, Lifetime = (0.4f, 0.7f),
        Rotation = (0, 360), Color = cream,
        Size = (90, 150), SizeOverLife = [0.5f, 1, 1.2f], AlphaOverLife = [0.5f, 0.3f, 0],
    };

    /// <param name="tinted">Parts that take the colour of the moment.</param>
    /// <param name="plain">Parts over them that keep their own.</param>
    /// <param name="overScreen">It is drawn over the level's screen, not on the board.</param>
    public static void Add(string key, ParticleSettings[] tinted, ParticleSettings[] plain, bool overScreen = false,
        bool staysOnBoard = false) =>
        Templates.Register(key, () =>
        {
            // The node's layer and the sorting layer below hang on the same flag and have to
            // change together.
            var node = new Node(key) { Layer = overScreen ? "UI" : Match3Scene.Layer };
            string sortingLayer = overScreen ? DrawLayers.UI : DrawLayers.SlotFront;
            Particles Show(ParticleSettings part) => node.Add(new Particles(part) { SortingLayer = sortingLayer });

            // The order matters: the parts share one sorting layer, and the tinted ones must come
            // first to lie beneath. ConvertAll adds them at once; a lazy Select would add them
            // only when read, after the plain ones.
            var colored = Array.ConvertAll(tinted, Show);
            foreach (var part in plain) Show(part);
            // Gets the tinted parts alone, which is what keeps a passed colour off the plain ones.
            node.Add(new PooledParticles { ColoredParts = colored });
            if (!overScreen) node.Add<SparksTimeScaleInitializer>();
            if (staysOnBoard) node.Add<KeptOnBoard>();
            return node;
        });

    /// <summary>An effect that reaches far, and so has to end at the board's frame.</summary>
    public static void AddBlast(string key, ParticleSettings[] tinted, ParticleSettings[] plain) =>
        Add(key, tinted, plain, staysOnBoard: true);
}
