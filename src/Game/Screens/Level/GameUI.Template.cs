/*
 * Builds the level screen's tree of nodes in code, under the path that Register gives it. Build
 * lays out the board's area, then hangs the pet's window, the two frames and the score bar on the
 * top shelf, and hands the finished parts to a new GameUI. The Add methods each make one piece and
 * return what GameUI or TargetHandler has to hold. Some lookups go by the order of children, so
 * moving an added node can break them: AddBar reads the last child of the shelf, and EarnedPart
 * the last child of a star.
 */
namespace Purlpaws;

public sealed partial class GameUI
{
    // From the top of the screen.
    const float ShelfTop = 414, FramesMiddle = 196, BarMiddle = 446;

    /// <summary>What the board leaves free at the lower edge, as a share of the height: boosters and the pet's plate stand there.</summary>
    const float BelowBoard = 0.11f;

    /// <summary>
    /// FrameSide runs from the screen's side to the middle of a frame: 264 less half of the 452
    /// leaves a gap of 38.
    /// </summary>
    const float BoardTop = 500, FrameSide = 264, BarLength = 1090, BarHeight = 62;
    static readonly Vector2 frameSize = new(452, 300);

    static readonly TextStyle caption = Theme.SmallText with { Size = 44 };
    static readonly TextStyle number = Theme.Heading with { Size = 150, Thickening = 0.04f };
    static readonly TextStyle goalNumber = Theme.Title with { Size = 76, Shadow = null };
    static readonly TextStyle scoreNumber = Theme.Title with { Size = 64, Shadow = null, OutlineWidth = 0.08f };

    /// <summary>
    /// Has to run before the screen is asked for by its path.
    /// </summary>
    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Template, sortingLayer: "GameUI");
        // Its anchors stretch it from BelowBoard to the top of the screen, and SizeDelta then
        // takes BoardTop off the height. On a screen 2000 high it starts at 220 and is 1780 - 500
        // = 1280 high, so it ends at 1500.
        var board = screen.AddRect("Board");
        (board.AnchorMin, board.AnchorMax, board.SizeDelta) = (new(0, BelowBoard), Anchor.TopRight, new(0, -BoardTop));
        // With the pivot at the bottom, the whole cut comes off the upper end. A centred pivot
        // would take 250 off each end and lift the lower edge.
        board.WithPivot(Anchor.Bottom).AnchoredPosition = Vector2.Zero;
        board.Node.Add<FieldArea>();

        var top = screen.AddImage("Top", Art.Get("ui/hud_top")).WithPivot(Anchor.Top).At(Anchor.Top);
        // The shelf's edge hides a pet that slips down behind it.
        var window = top.AddRect("Window", new(Screen.Width, ShelfTop + 6)).WithPivot(Anchor.Top).At(Anchor.Top);
        // Cuts the window's contents at its edges. Home lies at the shelf, just inside; Below lies
        // 460 lower and Away a full screen width to the left, both outside.
        window.Node.Add(new RectMask());

        var goals = AddFrame(top, "Goals", -Screen.Width / 2 + FrameSide);
        var level = goals.AddPhrase("Level", "hud/level", caption, new(380, 60)).At(Anchor.Top, 0, -58);
        // The goals get a canvas of their own, so that SetTargetSortingLayer can lift them without
        // their frame.
        var goalsCanvas = goals.AddRect("Targets", frameSize).Node.Add(new Canvas { SortingLayer = "GameUITop", SortingOrder = -10 });

        var limit = AddFrame(top, "Limit", Screen.Width / 2 - FrameSide);
        // Only a first caption: Fill changes the key on a timed level.
        var limitName = limit.AddPhrase("Caption", "hud/moves", caption, new(380, 60)).At(Anchor.Top, 0, -58);
        // The number has its own node with a CanvasGroup, so the glow fades it and leaves the
        // frame and the caption alone.
        var moves = limit.AddRect("Moves", frameSize);

        var bar = AddBar(top);
        return screen.Node.Add(new GameUI
        {
            targetHandler = AddTargets(goalsCanvas),
            afterGameCanvas = goalsCanvas,
            levelNumberText = level.Node.Get<LocalizedText>()!,
            LimitationName = limitName.Node.Get<LocalizedText>()!,
            movesGroup = moves.Node.Add(new CanvasGroup()),
            MovesLabel = AddMoves(moves),
            emptyFill = bar,
            fillImage = AddFill(bar),
            fillFx = AddGleam(bar),
            Stars = [AddStar(bar), AddStar(bar), AddStar(bar)],
            scoreShower = AddShower(top),
            catRoot = window.AddRect("Home").At(Anchor.Top, -14, -ShelfTop),
            catRootHidden = window.AddRect("Below").At(Anchor.Top, -14, -ShelfTop - 460),
            catRootHiddenLeft = window.AddRect("Away").At(Anchor.Top, -Screen.Width, -ShelfTop),
        }).Node;
    }

    /// <summary>
    /// Here x counts from the middle of the shelf, which is why the left frame passes a negative
    /// one.
    /// </summary>
    static Image AddFrame(IHasNode top, string name, float x) =>
        top.AddImage(name, Art.Get("ui/hud_window"), frameSize).At(Anchor.Top, x, -FramesMiddle);

    static LiveLabel AddMoves(IHasNode parent)
    {
        var text = parent.AddText("Number", "", number, new(400, 170)).At(0, -30);
        // Fill rewrites the word of masks[0], so the counter's mask has to stay the first.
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
        // The text is added before the argument of Add is evaluated, so it is already the shelf's
        // last child when the counter looks for its label there.
        top.AddText("Score", "0", scoreNumber, new(300, 80)).At(Anchor.TopLeft, 184, -BarMiddle).Node
            .Add(new ScoreCounter { label = top.Node.Children[^1].Get<TextProxy>()! });
        var back = top.AddImage("Score Bar", Art.Get("ui/bar_back"), new(BarLength + 24, BarHeight)).At(Anchor.TopRight, -BarLength / 2 - 74, -BarMiddle);
        // The length that counts is 1090, while the picture behind it is 24 wider. Stars, fill and
        // gleam are measured along this inner part, so its width must match what the player sees
        // as full.
        return back.AddRect("Length", new(BarLength, BarHeight - 16));
    }

    static Image AddFill(UIRect bar)
    {
        var fill = bar.AddImage("Fill", Art.Get("ui/bar_fill")).Fill();
        // FillScore tweens from the present fill, so the first bar grows from nothing.
        fill.Fill = 0;
        return fill;
    }

    static Image AddGleam(UIRect bar)
    {
        // Anchored at the left end, because ShowFill sets its place as a distance from there.
        var gleam = bar.AddImage("Gleam", Art.Get("board/fx/glow"), new(120)).At(Anchor.Left);
        // Stays off until ShowFill meets a share between 0 and 1.
        gleam.CatchesTouches = gleam.Enabled = false;
        return gleam;
    }

    static UIRect AddStar(UIRect bar)
    {
        var star = bar.AddRect("Star").At(Anchor.Left);
        // The order matters: the earned icon covers the empty one, and EarnedPart finds it as the
        // last child.
        star.AddIcon("Empty", "star_off", 108);
        star.AddIcon("Earned", "star_on", 108);
        return star;
    }

    static ScoreShower AddShower(IHasNode top)
    {
        var text = top.AddLabel("Gain", "", scoreNumber, new(300, 80)).At(Anchor.TopLeft, 184, -BarMiddle - 70);
        // Hidden from the start; the gain has its place 70 below the score.
        text.Node.Active = false;
        return text.Node.Add(new ScoreShower { text = text });
    }

    /// <summary>
    /// Makes a target for each way a goal can be shown, one over another in the same frame; the
    /// mask on each names the goals it is meant for.
    /// </summary>
    static TargetHandler AddTargets(IHasNode parent)
    {
        // None and Color are left out because they have targets of their own: points for None,
        // yarn for Color.
        FieldTarget[] things = [.. Enum.GetValues<FieldTarget>().Except([FieldTarget.None, FieldTarget.Color])];
        Vector2 one = new(-84, -26), left = new(-98, -8), right = new(98, -8);
        return parent.Node.Add(new TargetHandler
        {
            scoreTarget = AddScoreTarget(parent),
            objectTarget = AddTarget(parent, "Thing", one, new ModeMask { visibleMask = things, recursive = false }),
            yarnTargetSingle = AddTarget(parent, "Yarn", one, new ChipColorTargetMask { recursive = false }),
            yarnTarget_1 = AddTarget(parent, "First Yarn", left, new ChipColorTargetMask { singleTarget = false, recursive = false }),
            yarnTarget_2 = AddTarget(parent, "Second Yarn", right,
                new ChipColorTargetMask { singleTarget = false, colorIndex = 1, recursive = false }, index: 1),
        });
    }

    static TargetUiObject AddTarget(IHasNode parent, string name, Vector2 at, AMask mask, int index = 0)
    {
        // A goal that stands alone gets a picture of 176 with its number at the right; one of a
        // pair gets 128 with the number below. The check mark takes the number's place in both
        // cases.
        bool isAlone = mask is ModeMask or ChipColorTargetMask { singleTarget: true };
        float size = isAlone ? 176 : 128;
        var target = parent.AddRect(name).At(at.X, at.Y);
        var picture = target.AddRect("Picture");
        var figure = picture.Node.Add(new Skeleton { Data = SkeletonData.Get("board/target"), StartClip = "static" });
        // Scales the figure from a base of 192: 176 gives about 0.92, and 128 about 0.67.
        picture.Node.LocalScale = new Vector2(size / 192);

        var count = target.AddText("Count", "", isAlone ? number with { Size = 120 } : goalNumber, new(190, 130));
        count.At(isAlone ? 172 : 0, isAlone ? 0 : -78);
        var label = count.Node.Add(new LiveLabel { text = "{n}", masks = [new LiveLabel.Mask { key = "n", value = "TargetScore" }], update = true, delay = 0.05f, doAnim = false });
        // The same index goes to the number and to the picture, and has to agree with the mask's
        // colorIndex, or a target would mix two colours.
        count.Node.Add(new TargetLiveLabel { targetYarnColorsIndex = index });
        count.Node.Add(new TargetCustomAnimator { label = label, MethodToCall = TargetEffect.TargetDigitUpdate });

        picture.Node.Add(new TargetImageLoader { Figure = figure, targetYarnColorsIndex = index });
        picture.Node.Add(new TargetCustomAnimator { label = label, MethodToCall = TargetEffect.TargetIconUpdate });

        var done = target.AddIcon("Done", "check", isAlone ? 150 : 110).At(isAlone ? 172 : 0, isAlone ? 0 : -78);
        done.Node.Add(new TargetCustomAnimator { MethodToCall = TargetEffect.CheckMarkAppear });
        // Hidden while the goal is open; TargetUiObject holds it as completeRoot.
        done.Node.Active = false;
        target.Node.Add(mask);
        return target.Node.Add(new TargetUiObject { imageRoot = picture.Node, valueRoot = count.Node, completeRoot = done.Node });
    }

    /// <summary>Points that are still wanted, with a star.</summary>
    static TargetUiObject AddScoreTarget(IHasNode parent)
    {
        var target = parent.AddRect("Points").At(0, -26);
        var star = target.AddIcon("Picture", "star_on", 130).At(-140, 0);
        var count = target.AddText("Count", "", goalNumber with { Size = 92 }, new(280, 130)).At(64, 0);
        // ScoreToGo stops at 0: of 5000 points wanted, 3200 made leave 1800, and 5400 made leave
        // 0.
        count.Node.Add(new LiveLabel { text = "{n}", masks = [new LiveLabel.Mask { key = "n", value = "ScoreToGo" }], update = true, doAnim = false });
        var done = target.AddIcon("Done", "check", 140).At(64, 0);
        done.Node.Add(new TargetCustomAnimator { MethodToCall = TargetEffect.CheckMarkAppear });
        done.Node.Active = false;
        // None stands for a level without a goal on the field, so the points show there.
        target.Node.Add(new ModeMask { visibleMask = [FieldTarget.None], recursive = false });
        return target.Node.Add(new TargetUiObject { imageRoot = star.Node, valueRoot = count.Node, completeRoot = done.Node });
    }
}
