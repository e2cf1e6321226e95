/*
 * Builds the level screen's node tree and gives a GameUI component references into it. Register
 * hands Build over as the template, and Build puts the parts together through helpers that add
 * nodes and mostly return the piece the screen has to reach later. The parts begin at rest: the
 * alarm invisible, the bar empty, the gain text inactive. GameUI.Arrange later fits top and board
 * to the screen's shape and Fill sets what depends on the level, so both rely on the anchors and
 * pivots chosen here.
 */
namespace Purlpaws;

public sealed partial class GameUI
{
    // From the top of the screen; the pet sits on a shelf whose front carries the score.
    const float ShelfTop = 420, ShelfEdge = 436, FrontMiddle = 490, TopHeight = 558;

    /// <summary>The height at the lower edge that the board leaves free for boosters and the pet's plate.</summary>
    const float BelowBoard = 225;

    /// <summary>
    /// The score tag ends at 30 + 250 = 280, so a bar starting at 312 keeps a gap of 32. A wider
    /// tag needs a larger BarStart.
    /// </summary>
    const float SideMargin = 30, ScoreWidth = 250, BarStart = 312, BarEnd = 84, BarHeight = 64;
    const float ButtonSize = 156, ButtonsMiddle = 108;

    /// <summary>The plate stands midway between the buttons and the boosters; a full heap stays below the board.
    /// </summary>
    const float PlateMiddle = 650, PlateHeight = 104, PlateSize = 0.84f;

    /// <summary>
    /// GetPlaceBesideGoals and GetPlaceBesideClock measure from frameSize too, so a new size also
    /// shifts the places they return.
    /// </summary>
    static readonly Vector2 frameSize = new(452, 316), tabSize = new(330, 84);

    static readonly TextStyle caption = Theme.Title with { Size = 50, OutlineWidth = 0.08f, Shadow = null };
    static readonly TextStyle number = Theme.Heading with { Size = 176, Thickening = 0.04f };
    static readonly TextStyle scoreNumber = Theme.Heading with { Size = 58 };
    static readonly TextStyle speedNumber = Theme.ButtonText with { Size = 46 };
    static readonly TextStyle gain = Theme.Title with { Size = 68, Color = Theme.Colors.Reward };

    internal static void Register()
    {
        Templates.Register(Template, Build);
        RegisterThreads();
    }

    static Node Build()
    {
        var screen = Kit.NewScreen(Template, DrawLayers.GameUI);
        var board = AddBoardPlace(screen);
        // On wide windows Arrange scales the top to 0.8 and divides its width by the same number,
        // so it still spans the screen. The upper pivot keeps it at the screen's edge.
        var top = screen.AddRect("Top", new(Screen.Width, TopHeight)).WithPivot(Anchor.Top).At(Anchor.Top);
        var shelf = top.AddImage("Shelf", Art.Get("ui/hud_top")).WithPivot(Anchor.Top).At(Anchor.Top);
        var window = AddCatWindow(top);

        // SetTargetSortingLayer can lift the goals to the tutorial's layer. The frame then takes
        // their order minus one, here -10 - 1 = -11, and stays behind them.
        var goalsFrame = top.AddRect("Lifted").Fill().Node.Add(new Canvas { SortingLayer = DrawLayers.GameUI });
        var goals = AddFrame(goalsFrame, "Goals", Anchor.TopLeft, SideMargin + frameSize.X / 2);
        var level = AddTab(goals, "hud/level");
        // AddTab returns the text, so its parent is the tab. Number and sign share that tab, and
        // Fill shows one or the other.
        var endless = level.Node.Parent!.AddOrnament("Endless", "ui/nav/endless", new(110)).At(0, 4).Node;
        var goalsCanvas = goals.AddRect("Targets", frameSize).Node
            .Add(new Canvas { SortingLayer = DrawLayers.GameUITop, SortingOrder = -10 });

        var limit = AddFrame(top, "Limit", Anchor.TopRight, -SideMargin - frameSize.X / 2);
        var alarm = AddAlarm(limit, out var alarmLight);
        var limitName = AddTab(limit, "hud/moves");
        var moves = limit.AddRect("Moves", frameSize);
        var fish = AddFishCounter(limit);
        var bar = AddBar(top);
        screen.AddImage("Tray", Art.Get("ui/hud_tray")).WithPivot(Anchor.Bottom).At(Anchor.Bottom)
            .CatchesTouches = false;
        // The initializer runs from top to bottom before Add gets the component. Its helpers add
        // nodes as they go, so moving a line also changes the order of siblings, such as fill,
        // gleam and stars.
        screen.Node.Add(new GameUI
        {
            Top = top,
            BoardPlace = board,
            boosterManager = AddBoosters(screen),
            Plate = AddPlate(screen),
            targetHandler = TargetHandler.AddTo(goalsCanvas),
            afterGameCanvas = goalsCanvas,
            GoalsFrame = goalsFrame,
            levelNumberText = level.Node.Get<LocalizedText>()!,
            _unlimLevelIndicator = endless,
            LimitationName = limitName.Node.Get<LocalizedText>()!,
            _goldenFishesCounterParent = fish.Node.Parent!,
            _goldenFishesCounterText = fish,
            _hintAnchor = AddThoughts(top),
            boardCanvas = board.AddRect("Hints").Fill().Node.Add(new Canvas { SortingLayer = DrawLayers.GameUI }),
            FewMoves = alarm,
            movesGroup = alarmLight,
            MovesLabel = AddMoves(moves),
            emptyFill = bar,
            fillImage = AddFill(bar),
            fillFx = AddGleam(bar),
            Stars = [AddStar(bar), AddStar(bar), AddStar(bar)],
            scoreShower = AddScore(top),
            _catFrameRibbons = [AddRibbon(shelf, side: -1), AddRibbon(shelf, side: 1)],
            catRoot = window.AddRect("Home").At(Anchor.Bottom, CatMiddle, ShelfEdge - ShelfTop),
            catRootHidden = window.AddRect("Below").At(Anchor.Bottom, CatMiddle, -460),
            catRootHiddenLeft = window.AddRect("Away").At(Anchor.Bottom, -1.2f * Screen.Width, ShelfEdge - ShelfTop),
            catRootBig = AddBigCatPlace(screen, "Forward", height: 20),
            catRootBigHidden = AddBigCatPlace(screen, "Forward From", height: -1000),
            catRootPowerup = top.AddRect("Ability").At(Anchor.Bottom),
            movesPowerUpPivot = limit.AddRect("Ability").At(Anchor.Bottom, 0, -140),
        });
        // The corner is left to the curtain's button.
        AddSpeedButton(screen).At(Anchor.BottomLeft, 290, ButtonsMiddle);
        return screen.Node;
    }

    /// <summary>Adds the boosters in the corner, so that they don't move whether there is a plate or not.</summary>
    static BoosterButtonManager AddBoosters(IHasNode screen) => BoosterButtonManager.AddTo(
        screen.AddRect("Boosters", new(600, 210)).At(Anchor.BottomRight, -316, ButtonsMiddle));

    static FishBowl AddPlate(IHasNode screen)
    {
        // PlateHeight is how high the plate stands above the lower edge, not its size; only
        // PlateSize changes that.
        var plate = FishBowl.AddTo(screen, ABHelper.IsAutoPlate).At(Anchor.BottomLeft, PlateMiddle, PlateHeight);
        plate.Node.LocalScale = new Vector2(PlateSize);
        return plate;
    }

    static UIRect AddBoardPlace(IHasNode screen)
    {
        // Arrange later replaces only SizeDelta, with -558 - 225 = -783 for the height at full
        // scale. Because the pivot is at the bottom, the lower edge stays at 225 and the rest
        // comes off above; another pivot would shift the board.
        var board = screen.AddRect("Board").WithPivot(Anchor.Bottom).Fill(new Edges { Bottom = BelowBoard });
        board.Node.Add<FieldArea>();
        ComboFeedback.AddTo(board);
        return board;
    }

    /// <summary>The shelf's edge hides a pet that slips down behind it.</summary>
    static UIRect AddCatWindow(IHasNode top)
    {
        // The window ends 558 - 436 = 122 above the top's lower end, at the shelf's edge. Home is
        // 16 higher, at ShelfTop, while Below lies at -460, where the mask cuts the pet off.
        var window = top.AddRect("Window").Fill(new Edges { Bottom = TopHeight - ShelfEdge });
        window.Node.Add(new RectMask());
        var pet = window.AddElement("Pet", new(460, 400), new TouchArea()).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        pet.Node.Add(new PointerHandler());
        pet.Node.Add(new CatReactionEnabler());
        return window;
    }

    /// <param name="side">-1 for the left one.</param>
    static Image AddRibbon(IHasNode shelf, int side)
    {
        var ribbon = shelf.AddImage("Ribbon", Art.Get("ui/hud_ribbon")).At(Anchor.Top, side * 140, -130);
        // The picture suits the left side as it is: side -1 gives a scale of 1, side 1 gives -1
        // and flips it.
        ribbon.Node.LocalScale = new Vector2(-side, 1);
        return ribbon;
    }

    /// <summary>
    /// Two groups let the glow change apart from the whole. The returned one holds cloth and light
    /// and starts at 0, which hides both.
    /// </summary>
    static CanvasGroup AddAlarm(IHasNode frame, out CanvasGroup light)
    {
        var alarm = frame.AddRect("Few Moves", frameSize);
        alarm.AddImage("Cloth", Art.Get("ui/hud_alarm"));
        light = alarm.AddImage("Light", Art.Get("ui/hud_alarm_glow")).Node.Add(new CanvasGroup());
        return alarm.Node.Add(new CanvasGroup { Alpha = 0 });
    }

    /// <summary>Adds the counter of fish to a frame. It is shown only while the event runs.</summary>
    static TextProxy AddFishCounter(IHasNode frame)
    {
        var tag = frame.AddImage("Golden Fish", Art.Get("ui/hud_tag"), new(190, 88)).At(Anchor.Bottom, 0, 0);
        tag.AddImage("Icon", Art.Get("board/chips/golden_fish"), new(92)).At(Anchor.Left, 44, 3).Mirrored();
        // Build takes this text's parent as the counter to switch on and off, so it has to stay a
        // direct child of the tag.
        return tag.AddText("Count", "+0", scoreNumber, new(100, 76)).At(40, 3).Mirrored();
    }

    static UIRect AddThoughts(IHasNode top)
    {
        var thoughts = top.AddRect("Thoughts").At(Anchor.Top);
        thoughts.Node.Add(new Canvas { SortingLayer = DrawLayers.GameUI, SortingOrder = 10 });
        return thoughts;
    }

    static Button AddSpeedButton(IHasNode screen)
    {
        var button = screen.AddIconButton("Speed", ButtonKind.Second, "speed", size: ButtonSize);
        var icon = button.Icon;
        icon.Pinned(Anchor.Center, 0, 20).Node.LocalScale = new Vector2(0.8f);
        var info = button.AddLabel("Speed", "", speedNumber, new(ButtonSize - 24, 60)).At(0, -34);
        button.IsSwitch = true;
        button.Node.Add(new M3TimeScaleButton { Button = button, Icon = icon, Info = info });
        return button;
    }

    /// <summary>
    /// The position is that of the frame's middle, so the right frame passes a negative x.
    /// Downwards it is -62 - 316 / 2 = -220, which leaves 62 above for the tab.
    /// </summary>
    static Image AddFrame(IHasNode top, string name, Vector2 anchor, float x) =>
        top.AddImage(name, Art.Get("ui/hud_window"), frameSize).At(anchor, x, -62 - frameSize.Y / 2).Mirrored();

    static TextProxy AddTab(IHasNode frame, string key)
    {
        var tab = frame.AddImage("Tab", Art.Get("ui/hud_tab"), tabSize).At(Anchor.Top, 0, 4);
        return tab.AddPhrase("Text", key, caption, tabSize - new Vector2(44, 16)).At(0, 4);
    }

    static LiveLabel AddMoves(IHasNode parent)
    {
        var text = parent.AddText("Number", "", number, new(330, 200)).At(0, -16);
        // The name in braces has to match the mask's key. Fill rewrites masks[0].value for timed
        // levels, so this mask has to stay the first.
        return text.Node.Add(new LiveLabel
        {
            text = "{moves}",
            masks = [new LiveLabel.Mask { key = "moves", value = "CurrentMoves" }],
            update = true,
            delay = 0.05f,
            animScale = new(1.12f),
        });
    }

    static UIRect AddBar(IHasNode top)
    {
        var back = top.AddImage("Score Bar", Art.Get("ui/bar_back"));
        var place = back.Node.Rect!;
        (place.AnchorMin, place.AnchorMax, place.SizeDelta) =
            (Anchor.TopLeft, Anchor.TopRight, new(-BarStart - BarEnd, BarHeight));
        // The anchors stretch the bar to the top's width less 312 + 84 = 396. Without this shift
        // of (312 - 84) / 2 = 114 both margins would be 198, and the bar would run under the score
        // tag.
        place.AnchoredPosition = new((BarStart - BarEnd) / 2, -FrontMiddle);
        // Callers get the inner length, 8 inside the back on each side, so fill, gleam and stars
        // share one origin. It is turned, and AddStar turns its icons once more.
        return back.Mirrored().AddRect("Length").Fill(8).Turned();
    }

    static Image AddFill(UIRect bar)
    {
        var fill = bar.AddImage("Fill", Art.Get("ui/bar_fill")).Fill();
        fill.Fill = 0;
        return fill;
    }

    static Image AddGleam(UIRect bar)
    {
        var gleam = bar.AddImage("Gleam", Art.Get("board/fx/glow"), new(120)).At(Anchor.BottomLeft);
        gleam.CatchesTouches = gleam.Enabled = false;
        return gleam;
    }

    static UIRect AddStar(UIRect bar)
    {
        const float size = 128;
        // All three stars begin at this same corner; Arrange ends with PlaceStars, which sets them
        // apart.
        var star = bar.AddRect("Star").At(Anchor.BottomLeft);
        // Their light stays at the upper left.
        star.AddIcon("Empty", "star_off", size).Turned();
        star.AddIcon("Next", "star_next", size).Turned();
        star.AddIcon("Earned", "star_on", size).Turned();
        return star;
    }

    /// <summary>The score on a paper tag, and above it what was won just now.</summary>
    static ScoreShower AddScore(IHasNode top)
    {
        var tag = top.AddImage("Score", Art.Get("ui/hud_tag"), new(ScoreWidth, 88))
            .At(Anchor.TopLeft, SideMargin + ScoreWidth / 2, -FrontMiddle).Mirrored();
        var score = tag.AddText("Number", "0", scoreNumber, new(ScoreWidth - 36, 76)).At(0, 3);
        score.Node.Add(new ScoreCounter { label = score });
        // It keeps clear of the screen's edge when it swells.
        float width = (ScoreWidth + SideMargin) / ScoreShower.Swelling;
        // The gain is centred on the tag, 155 from the screen's side. Fully swollen it is 280
        // wide, so its half of 140 leaves 15 free.
        var text = tag.AddLabel("Gain", "", gain, new(width, 90)).At(Anchor.Top, 0, 34);
        text.Node.Active = false;
        return text.Node.Add(new ScoreShower { text = text });
    }
}
