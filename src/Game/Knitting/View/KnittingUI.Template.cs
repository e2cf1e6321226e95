/*
 * Lays out the knitting screen and registers it as a template. Build makes the table with its mat,
 * garment, needles and yarn wheel, then the panels for timed knitting and for collecting, and last
 * the KnittingUI component that holds the parts. Places are worked out from the mat's and the
 * wheel's constants, so a change to one of these moves what depends on it. Parts that come and go
 * together share a CanvasGroup, which the rest of the class fades; several of them start switched
 * off and wait for their stage.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class KnittingUI
{
    // The mat's middle lies above the screen's; the wheel's lies below the screen's foot.
    const float MatY = 250, WheelY = -530, WheelRadius = 950, WheelHeight = 600;

    /// <summary>How far the mat comes down when the wheel below it is no longer needed.</summary>
    const float FinishedDrop = 110;

    /// <summary>The garment lies to the left of the mat's middle while its price tags hang beside it.</summary>
    const float GarmentAside = 70;

    /// <summary>The most width for the row of styles, which stands between the two needles.</summary>
    const float StylesWidth = 1100;

    /// <summary>
    /// The linen leaves a border of the mat in sight: 70 at each side and 73 above and below,
    /// before its small shift upwards.
    /// </summary>
    static readonly Vector2 matSize = new(1440, 1040), linenSize = new(1300, 894);
    /// <summary>
    /// The first is where Build puts the wheel. The second lies lower by the wheel's height and 60
    /// more, at -530 - 600 - 60 = -1190, so that nothing of the rim is left in sight.
    /// </summary>
    static readonly Vector2 wheelOriginTarget = new(0, WheelY), wheelFinishTarget = new(0, WheelY - WheelHeight - 60);

    /// <summary>Bursts out of the garment when the needles begin.</summary>
    public static readonly ParticleSettings KnittingParticle = new()
    {
        Bursts = [new(0.8f, 26)],
        Lifetime = (0.6f, 1),
        Shape = EmitterShape.Box(700, 500),
        Speed = (250, 700),
        Drag = 2,
        Size = (50, 110),
        SizeOverLife = [0, 1, 0],
        Spin = (-120, 120),
        Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
    };

    /// <summary>
    /// Loops until StopSpikesParticles. With 7 a second that live 0.4 to 0.7 seconds, about three
    /// to five sparks are in sight at a time.
    /// </summary>
    static readonly ParticleSettings needleSparks = new()
    {
        Loops = true,
        Rate = 7,
        Lifetime = (0.4f, 0.7f),
        Speed = (140, 320),
        Size = (36, 64),
        SizeOverLife = [0, 1, 0],
        Color = Theme.Colors.Reward,
    };

    /// <summary>
    /// Alpha is 0 at both ends of a puff's life, so that none pops in or out while the emitter
    /// loops.
    /// </summary>
    static readonly ParticleSettings fluff = new()
    {
        Loops = true,
        Rate = 4,
        Sprites = ["board/fx/smoke"],
        Lifetime = (1.2f, 1.8f),
        Shape = EmitterShape.Box(800, 120),
        Direction = (70, 110),
        Speed = (40, 110),
        Size = (70, 130),
        SizeOverLife = [0.3f, 1, 1],
        AlphaOverLife = [0, 0.8f, 0],
    };

    /// <summary>
    /// The members from here on are required, so the compiler refuses a Build that leaves one out.
    /// A new part needs a property here and a line in the initializer there.
    /// </summary>
    public required KitButton backButton { get; init; }
    public required KitButton skipButton { get; init; }
    public required KitButton readyButton { get; init; }
    public required KitButton redoButton { get; init; }
    public required KitButton approveButton { get; init; }
    public required KitButton particleButton { get; init; }
    public required PriceButton accelerateButton { get; init; }
    public required KitButton playButton { get; init; }
    public required KitButton stopButton { get; init; }
    public required KitButton collectButton { get; init; }

    /// <summary>Holds the ready button, whose own scale answers the pointer.</summary>
    public required Node readyPulse { get; init; }

    public required UIRect knittingPanel { get; init; }
    /// <summary>
    /// Built with opposite insets of one screen width, which keep its full size but put it a whole
    /// screen to the side, out of sight until it is moved in.
    /// </summary>
    public required UIRect patternsPanel { get; init; }
    public required CanvasGroup timeKnittingPanel { get; init; }
    public required CanvasGroup collectItempanel { get; init; }

    public required ScrollView scrollRect { get; init; }
    public required UIRect wheelAnimator { get; init; }
    /// <summary>
    /// Has the same parent, radius and default place as finishRadialLayout, so yarns lie on the
    /// same arc in either of them.
    /// </summary>
    public required RadialLayout radialLayout { get; init; }
    public required RadialLayout finishRadialLayout { get; init; }
    public required Node movingButtonRoot { get; init; }
    /// <summary>
    /// Not a node of its own: switching it off hides the yarns of the wheel, as KnittingFinishing
    /// does when instant.
    /// </summary>
    public Node knittingTopButtonsRoot => radialLayout.Node;

    public required CanvasGroup mainControlGroup { get; init; }
    public required CanvasGroup finishControlGroup { get; init; }
    public required CanvasGroup readyControlGroup { get; init; }
    public required CanvasGroup addPatternControlGroup { get; init; }
    /// <summary>
    /// The timer, the price button and the row below them are separate groups inside the timed
    /// panel, so each can fade while the others stay.
    /// </summary>
    public required CanvasGroup timeTimer { get; init; }
    public required CanvasGroup timeAccelerateButton { get; init; }
    public required CanvasGroup timeNextButton { get; init; }
    /// <summary>
    /// Its place follows the mat's upper right corner: x = 720 - 140 = 580 and y = 250 + 520 - 116
    /// = 654.
    /// </summary>
    public required CanvasGroup tagGroup { get; init; }
    public required CanvasGroup nameRibbon { get; init; }
    public required CanvasGroup _doubleFp { get; init; }
    public required CanvasGroup _knittingField { get; init; }
    public required CanvasGroup _pillowGroup { get; init; }

    public required Node itemRoot { get; init; }
    public Node tagsRoot => tagGroup.Node;
    public required TextProxy _knittingTitle { get; init; }
    public required TextProxy _itemName { get; init; }
    public required Node colorizeText { get; init; }
    public required Node _extraPriceGo { get; init; }
    public required TextProxy _extraPriceText { get; init; }
    public required TextProxy _doubleFpText { get; init; }
    public required Node _remindText { get; init; }
    public required BaseTimer _timer { get; init; }
    public required PriceTag _acceleratePrice { get; init; }
    /// <summary>
    /// Starts switched off and is held as a node, unlike the needles' sparks, which are started and
    /// stopped through their emitter.
    /// </summary>
    public required Node _timeKnittingSmoke { get; init; }
    public required Node _godrays { get; init; }

    /// <summary>
    /// Its data must have the clips knitting_start, knitting_idle and knitting_fade, which the
    /// needle methods call by name.
    /// </summary>
    public required Skeleton _spokes { get; init; }
    /// <summary>
    /// Built not to play by itself, so it stays still until StartSpikesParticles.
    /// </summary>
    public required Particles _knittingSpikesParticles { get; init; }
    /// <summary>
    /// The point that flying threads aim at. It is the mat's middle, not the garment's first place,
    /// which is 70 further left.
    /// </summary>
    public required Node ParticlePivot { get; init; }
    /// <summary>
    /// The three figures are built alike. What sets them apart is given at each flight: colour and
    /// side by Setup, start and end by Aim.
    /// </summary>
    public required ThreadFlyAnimation _threadsFlyLeft { get; init; }
    public required ThreadFlyAnimation _threadsFlyCntr { get; init; }
    public required ThreadFlyAnimation _threadsFlyRght { get; init; }
    public required Node _threadsProgressParent { get; init; }
    /// <summary>
    /// The order counts: the ball at index 0 plays the clip threads_1, and so on.
    /// </summary>
    public required Skeleton[] _threadsProgress { get; init; }

    public required Node _tutorialPivot { get; init; }
    public required Node _catStartPivot { get; init; }
    public required Node _catEndPivot { get; init; }
    public required Node _catEndWidePivot { get; init; }
    public required Image _abilityCatGlow { get; init; }

    internal static void Register() => Templates.Register(Footprint.Knitting, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.Knitting, DrawLayers.UI);
        screen.AddOrnament("Table", "knitting/table", Art.Get("knitting/table").Size);
        var table = screen.AddRect("Knitting Panel").Fill();

        // What hangs on the field is placed from the mat's middle and fades with it. The garment
        // and the needles hang on the table instead, so they have to add MatY themselves.
        var field = Group(table, "Field").At(0, MatY);
        field.AddOrnament("Mat", "knitting/mat", matSize);
        // The mask cuts the rays to the cloth: their picture is 1300 square, but the linen is only
        // 894 high.
        var linen = field.AddElement("Linen", linenSize, new RectMask()).At(0, 5);
        var rays = linen.AddOrnament("Rays", "ui/rays", new(1300)).Off();
        (rays.Color, rays.EndsWithPlayArea) = (Theme.Colors.Reward, true);
        rays.Node.Add(new AxisRotator { rotationSpeed = -15 });
        var balls = field.AddRect("Balls");
        // FinishKnittingFadeOut moves only x, from -70 to 0; the height of 230 stays.
        var garment = table.AddRect("Garment").At(-GarmentAside, MatY - 20).Node;
        garment.LocalScale = new Vector2(0.88f);
        var needles = table.AddElement("Needles", default, new Skeleton { Data = SkeletonData.Get("knitting/needles") })
            .At(0, MatY);
        // Measured from the mat's lower edge: 250 - 520 + 122 = -148.
        var doubled = Group(table, "Double").At(0, MatY - matSize.Y / 2 + 122).Scaled(0.85f).Off();

        var scroll = AddWheelArea(table);
        // Must agree with wheelOriginTarget, which has the same height.
        var wheel = scroll.AddRect("Wheel").At(Anchor.Bottom, 0, WheelY);
        // The rim hangs on a wheel whose middle is 530 below the foot. Raised by 300 + 530 = 830,
        // its own middle comes to 300 above the foot, so the picture fills the area's 600 exactly.
        wheel.AddOrnament("Rim", "knitting/wheel", new(Screen.Width, WheelHeight)).At(0, WheelHeight / 2 - WheelY);
        var threads = table.AddRect("Threads");

        var ribbon = Group(table, "Name").At(Anchor.Top, 0, -130);
        ribbon.AddOrnament("Ribbon", "ui/ribbon", new(1100, 160));
        var controls = Group(table, "Controls").Fill();
        // The wheel area is 600 high, so the button's middle stands 82 above its top.
        var ready = Group(table, "Ready Group").At(Anchor.Bottom, 0, 682);
        var pulse = ready.AddRect("Pulse");
        var knit = pulse.AddMainButton("Ready", "ui/knitting_button_ok");
        // Lies inside the ready button and starts switched off, as there is no extra price to show
        // yet.
        var extra = knit.Content.AddRow("Missing Yarn", Theme.Space.Small).Off();
        extra.AddIcon("Currency", "coin", 76);
        // Its middle is at half the wheel area's height, the room that is free once the wheel has
        // sunk.
        var finish = Group(table, "Finish Controls").At(Anchor.Bottom, 0, 300).Off();

        // Hangs on the screen, not on the table, so fading the table's groups leaves it alone. The
        // same goes for the collect panel.
        var timed = Group(screen, "Timed Panel").Fill().Off();
        var timer = Group(timed, "Timer").At(Anchor.Bottom, 0, 700);
        var hurry = Group(timed, "Hurry").At(Anchor.Bottom, 0, 530);
        var accelerate = hurry.AddPriceButton("Finish Now", key: "knitting/timed/finish");
        accelerate.IsInTheWay = true;
        var next = Group(timed, "Next").At(Anchor.Bottom, 0, 320);
        var collect = Group(screen, "Collect Panel").Fill().Off();
        // Comes to the same place as the timed panel's heading, 250 + 520 + 10 = 780. The result
        // is dropped because no member holds this one.
        AddHeading(collect, "knitting/finished");

        var pillow = Group(screen, "Pillow");
        // Hidden by its alpha, not switched off, so a fade is enough to bring it in.
        pillow.Alpha = 0;
        // A canvas of its own, one step below PetOrder, puts the pouf right behind the pet
        // whatever the order of the nodes.
        pillow.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = PetOrder - 1 });
        var glow = pillow.AddOrnament("Glow", "board/fx/glow", new(900)).At(0, 260);
        // Transparent in itself as well as through the group, so that it stays dark when the
        // pillow fades in, until its own alpha is raised.
        glow.Color = Theme.Colors.Reward.WithAlpha(0);
        pillow.AddOrnament("Pouf", "wardrobe/pouf", new(410, 220)).At(0, -42);

        // Initializers run in the order written, so the parts made inside this one join their
        // parents in that order, after those made above. Moving a line can therefore change the
        // order of siblings.
        return screen.Node.Add(new KnittingUI
        {
            mainPanel = screen.Node,
            knittingPanel = table,
            patternsPanel = screen.AddRect("Patterns Panel").Fill(new Edges(Screen.Width, -Screen.Width, 0, 0)),
            _knittingField = field,
            _godrays = rays.Node,
            itemRoot = garment,
            nameRibbon = ribbon,
            _itemName = ribbon.AddText("Text", "", Theme.Title with { Size = 74 }, new(880, 110)).At(0, 12),
            tagGroup = Group(table, "Styles").At(matSize.X / 2 - 140, MatY + matSize.Y / 2 - 116),
            colorizeText = table
                .AddPhrase("Hint", "knitting/hint/colorize", Theme.Heading with { Size = 52 }, new(660, 140))
                .At(Anchor.Bottom, 0, 96).Node,
            _doubleFp = doubled,
            _doubleFpText = doubled.AddTag("Sign", "crown").AddText("Text", "", Theme.Number),

            scrollRect = scroll,
            wheelAnimator = wheel,
            radialLayout = scroll.AddElement("Yarns", default, new RadialLayout { Radius = WheelRadius }),
            finishRadialLayout = scroll.AddElement("Finish Yarns", default, new RadialLayout { Radius = WheelRadius }),
            addPatternControlGroup = Group(scroll, "Add Pattern"),

            mainControlGroup = controls,
            backButton = Blockable(controls.AddIconButton("Back", ButtonKind.Frame, "back"))
                .At(Anchor.TopLeft, 118, -122).Mirrored(),
            skipButton = Blockable(controls.AddIconButton("Skip", ButtonKind.Frame, "close"))
                .At(Anchor.TopRight, -118, -122).Mirrored(),
            readyControlGroup = ready,
            readyPulse = pulse.Node,
            readyButton = Blockable(knit, TutorialCustomTags.KnittingFinishButton),
            _extraPriceGo = extra.Node,
            _extraPriceText = extra.AddText("Price", "", Theme.ButtonText),
            finishControlGroup = finish,
            redoButton = Blockable(finish.AddIconButton("Redo", ButtonKind.Plain, "replay")).At(-240, 0),
            approveButton = Blockable(finish.AddIconButton("Approve", ButtonKind.Main, "check"),
                TutorialCustomTags.KnittingApproveButton),
            particleButton = Blockable(finish.AddIconButton("Sparkle", ButtonKind.Second, "star_on")).At(240, 0),

            timeKnittingPanel = timed,
            _knittingTitle = AddHeading(timed, "knitting/timed/title"),
            timeTimer = timer,
            _timer = timer.AddCountdown("Time Left"),
            timeAccelerateButton = hurry,
            accelerateButton = accelerate,
            _acceleratePrice = accelerate.Price,
            timeNextButton = next,
            stopButton = next.AddPlainButton("Stop", "knitting/stop").At(-372, 0),
            playButton = next.AddTextButton("Play On", ButtonKind.Second, "knitting/play_on").At(372, 0),
            _remindText = next.AddPhrase("Reminder", "knitting/remind", Theme.Text, new(1400, 150)).At(0, -180).Node,
            collectItempanel = collect,
            collectButton = collect.AddRect("Place").At(0, MatY - matSize.Y / 2 - 270)
                .AddMainButton("Collect", "knitting/collect"),

            _spokes = needles,
            _knittingSpikesParticles = needles
                .AddElement("Sparks", default, new Particles(needleSparks) { PlaysByItself = false }).At(0, -230),
            _timeKnittingSmoke = table.AddElement("Fluff", default, new Particles(fluff)).At(0, MatY - 200).Off().Node,
            ParticlePivot = table.AddRect("Sparkles").At(0, MatY).Node,
            _threadsFlyLeft = AddThread(threads),
            _threadsFlyCntr = AddThread(threads),
            _threadsFlyRght = AddThread(threads),
            _threadsProgressParent = balls.Node,
            _threadsProgress = [.. Enumerable.Range(0, MostThreads).Select(_ =>
                balls.AddElement("Ball", default, new Skeleton { Data = SkeletonData.Get("knitting/ball") }).Off())],

            _pillowGroup = pillow,
            _abilityCatGlow = glow,
            _tutorialPivot = screen.AddRect("Pet").Node,
            _catStartPivot = AddSeat(screen, y: -4000, scale: 1),
            _catEndWidePivot = AddSeat(screen, y: -700, scale: 1.3f),
            _catEndPivot = AddSeat(screen, y: -880, scale: 1.55f),
            movingButtonRoot = screen.AddRect("Brush").Node,
        }).Node;
    }

    /// <summary>Nothing scrolls in it: the speed of its content turns the wheel.</summary>
    static ScrollView AddWheelArea(IHasNode table)
    {
        // Pivot and anchor are both at the bottom, so the area reaches from the screen's foot up
        // to WheelHeight. The TouchArea gives it something to take the pointer where there is no
        // button.
        var area = table.AddElement("Wheel Area", new(Screen.Width, WheelHeight), new TouchArea())
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        // The content is an empty rect, since only its movement matters. It moves sideways only,
        // and its ends are open because a wheel has none.
        return area.Node.Add(new ScrollView
        {
            Content = area.AddRect("Content"),
            Horizontal = true,
            Vertical = false,
            End = ScrollEnd.Open,
        });
    }

    /// <summary>The text stands on the ribbon itself, which is hidden with it.</summary>
    static TextProxy AddHeading(IHasNode panel, string key) => panel.AddRibbon("Heading", key, 1100)
        .At(0, MatY + matSize.Y / 2 + 10).Node.Add(new TextProxy { autoAssignNestedTexts = false });

    static ThreadFlyAnimation AddThread(IHasNode threads)
    {
        // Switched off until SetupAndPlayThreadFlyAnimations needs it; with fewer than three
        // colours some figures stay off.
        var figure = threads.AddElement("Thread", default, ThreadFlyAnimation.NewFigure()).Off();
        return figure.Node.Add(new ThreadFlyAnimation { _target = figure });
    }

    /// <summary>
    /// An empty node that keeps a place and a scale together. The start seat is far below the
    /// screen at -4000 and at plain size; the two end seats enlarge, by 1.3 at -700 and by 1.55 at
    /// -880.
    /// </summary>
    static Node AddSeat(IHasNode screen, float y, float scale)
    {
        var seat = screen.AddRect("Seat").At(0, y).Node;
        seat.LocalScale = new Vector2(scale);
        return seat;
    }

    /// <summary>
    /// FadeCanvasGroup takes a CanvasGroup, so whatever is to fade as a whole has to be made
    /// through this rather than as a plain rect.
    /// </summary>
    static CanvasGroup Group(IHasNode parent, string name) => parent.AddElement(name, default, new CanvasGroup());

    /// <summary>
    /// Gives back the same button, so that the call can stand inside a chain of placements. The
    /// buttons of the timed and collect panels are made without it.
    /// </summary>
    static KitButton Blockable(KitButton button, TutorialCustomTags tag = TutorialCustomTags.None)
    {
        // The tag is stored as a number. Only the ready and approve buttons pass one of their own;
        // the others keep None.
        button.Node.Add(new BlockableButton { customTag = (int)tag });
        return button;
    }
}
