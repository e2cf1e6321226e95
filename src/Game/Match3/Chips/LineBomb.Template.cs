using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

/// <summary>What line bombs show: needles that pull yarn along each arm, as far as the board goes.</summary>
static class LineBombEffects
{
    public const string Row = "fx-row-crush", Column = "fx-column-crush";

    /// <summary>The broad cross of a mix, and its clip.</summary>
    public const string Bump = "CrossBombBumpDouble", BumpClip = "CrossBumpDouble";

    /// <summary>Light gathers while a line and another special get ready.</summary>
    public const string WithFlower = "fx-special-double", WithButton = "fx-special-double-cross",
        WithLine = "fx-special-double-line";

    const string LineClip = "Run", SortingLayer = DrawLayers.SlotFront;
    const float LineTime = 0.7f, BumpTime = 0.4f, GatherTime = 0.7f;

    /// <summary>The share of a clip after which the needles are at the edge, however far that is.</summary>
    const float RunShare = 0.7f;

    /// <summary>The picture of needle and yarn: its size, and how far the needle is ahead of its middle.</summary>
    const float DartScale = 0.8f, NeedleAhead = 270;

    const int PetalCount = 12;

    static float Cell => ProjectParameters.SlotOffset;

    public static void Register()
    {
        Templates.Register(Row, static () => BuildLine(Row, [Side.Left, Side.Right]));
        Templates.Register(Column, static () => BuildLine(Column, [Side.Top, Side.Bottom]));
        Templates.Register(Bump, BuildBump);
        Templates.Register(WithFlower, static () => BuildGathering(WithFlower, Blossom));
        Templates.Register(WithButton, static () => BuildGathering(WithButton, "board/fx/thread"));
        Templates.Register(WithLine, static () => BuildGathering(WithLine, Star));
    }

    static Node BuildLine(string name, Side[] sides)
    {
        var effect = new Node(name) { Layer = Match3Scene.Layer };
        var clip = new Clip(LineClip, LineTime).Call(LineTime, effect.Destroy);
        var yarns = Array.ConvertAll(sides, side => AddNeedle(effect, clip, side, lane: 0));
        effect.Add(new CrossBumpColorizer { renderers = yarns });
        var player = effect.Add(new ClipPlayer { Clips = { clip } });
        effect.Add(new ClipAnimationTimeScaleInitializer { _animation = player, _animationNames = [LineClip] });
        effect.Add(new Particles(Sparks(8)) { SortingLayer = SortingLayer });
        effect.Add<ParticlesTimeScaleIntiailizer>();
        return effect;
    }

    static Node BuildBump()
    {
        var effect = new Node(Bump) { Layer = Match3Scene.Layer };
        var clip = new Clip(BumpClip, BumpTime).Call(BumpTime, effect.Destroy);
        var colored = new List<SpriteRenderer>();
        foreach (var side in Sorrel.Utils.Utils.straightSides)
            for (int lane = -1; lane <= 1; lane++) colored.Add(AddNeedle(effect, clip, side, lane));

        foreach (var (color, size) in ((Color, float)[])[(gold, 1.7f), (cream, 1.1f)])
        {
            var flash = AddPicture(effect, "board/fx/burst");
            (flash.Color, flash.Node.LocalScale) = (color, Vector2.Zero);
            clip.Scale(flash.Node, (0, 0.4f * size), (0.25f * BumpTime, size), (0.8f * BumpTime, 0));
        }

        var petals = Enumerable.Range(0, PetalCount)
            .Select(i => AddPetal(effect, clip, 360f * i / PetalCount)).ToList();
        colored.AddRange(petals);
        effect.Add(new CrossBumpColorizer { renderers = colored, petals = petals.ConvertAll(static it => it.Node) });
        effect.Add(new ClipPlayer { Clips = { clip }, PlaysByItself = false });
        return effect;
    }

    static Node BuildGathering(string name, string scrap)
    {
        var effect = new Node(name) { Layer = Match3Scene.Layer };
        var inwards = Sparks(18) with
        {
            Sprites = [scrap, "board/fx/spark"],
            Shape = EmitterShape.Circle(330),
            Speed = (-420, -260),
            Drag = 0,
            Lifetime = GatherTime,
            Size = (56, 96),
            Rotation = (0, 360),
        };
        var ring = Wave(760) with
        {
            Lifetime = GatherTime,
            Color = gold,
            SizeOverLife = [1, 0.75f, 0.1f],
            AlphaOverLife = [0, 1, 1],
        };
        effect.Add(new Particles(inwards));
        effect.Add(new ParticleEffect { sortingLayer = SortingLayer });
        var heart = Pop(260) with { Lifetime = GatherTime, Spin = 420, SizeOverLife = [0, 0, 0.1f, 0.6f, 1] };
        foreach (var part in (ParticleSettings[])[ring, heart with { Color = gold }, heart with { Size = 160 }])
            effect.Add(new Particles(part) { SortingLayer = SortingLayer });
        effect.Add<KeptOnBoard>();
        return effect;
    }

    /// <param name="lane">Cells to the left of the arm's middle.</param>
    /// <returns>The yarn behind it.</returns>
    static SpriteRenderer AddNeedle(Node effect, Clip clip, Side side, int lane)
    {
        var arm = new Node("Arm", effect) { LocalRotation = side.SideToAngle() };
        var runner = new Node("Runner", arm) { Active = false };
        var yarn = AddPicture(runner, "board/fx/dart_yarn");
        // With it comes a second, cream strand: plain red would look like blood.
        AddPicture(yarn.Node, "board/fx/dart");
        (yarn.Node.LocalPosition, yarn.Node.LocalScale) = (new(-NeedleAhead * DartScale, 0), new(DartScale));

        clip.Do(time =>
        {
            var start = arm.FromLocal(new Vector2(0, lane * Cell));
            float reach = WayToEdge(start, side), share = time / clip.Length;
            float way = MathF.Min(share / RunShare, 1) * reach;
            // The yarn grows out of the bomb, and at the edge it is pulled in.
            float size = MathF.Min(MathF.Min(way / (2 * Cell), 1), (1 - share) / (1 - RunShare));
            runner.Active = size > 0;
            runner.LocalPosition = new Vector2(way, lane * Cell);
            runner.LocalScale = new Vector2(size, MathF.Sqrt(size));
        });
        return yarn;
    }

    /// <summary>
    /// The distance from a place to the middle of the board's last cell on a side; 0 if the place is beside the board.
    /// </summary>
    static float WayToEdge(Vector2 from, Side side)
    {
        if (Slot.folder is { } board) from = board.ToLocal(from);
        var corner = Vector2.Abs(Slot.PlaceOf(int2.zero));
        bool isBeside = MathF.Abs(from.X) > corner.X + Cell / 2 || MathF.Abs(from.Y) > corner.Y + Cell / 2;
        return isBeside ? 0 : Vector2.Dot(corner, Vector2.Abs(side.Step())) - Vector2.Dot(from, side.Step());
    }

    static SpriteRenderer AddPetal(Node effect, Clip clip, float angle)
    {
        var petal = AddPicture(new Node("Petal", effect) { LocalRotation = angle }, Blossom);
        petal.Node.LocalScale = Vector2.Zero;
        clip.Move(petal.Node, (0, 0, 60), (BumpTime, 0, 2.2f * Cell)).WithEase(Ease.OutCubic)
            .Scale(petal.Node, (0, 0.4f), (0.3f * BumpTime, 0.9f), (BumpTime, 0));
        return petal;
    }

    static SpriteRenderer AddPicture(Node parent, string art) =>
        new Node(art, parent).Add(new SpriteRenderer { Sprite = Art.Get(art), SortingLayer = SortingLayer });
}
