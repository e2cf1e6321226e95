/*
 * Builds the win screen's node tree in code and moves its pieces between two pages. Register ties
 * Build to the template name and has to run before the screen can be made from it. Build lays out
 * the art, the earnings, the score, the streak's stages and prizes and the buttons, then creates
 * the GameWinUI component and hands it the nodes it works with. Much of the tree starts switched
 * off or transparent, to be revealed later. On the streak page the "collect" clip times the
 * prizes, ArrangeSecondPage makes room for them, and ReturnToFirstPage moves the rosette, the
 * earnings and the pet back.
 */
namespace Purlpaws;

// Places count from the middle of the screen, like those in the skeletons win/back and win/front.
public sealed partial class GameWinUI
{
    /// <summary>
    /// The score sheet and the progress panel both stand at PanelY, and the next, replay and streak
    /// buttons share ButtonsY, so a change moves them together.
    /// </summary>
    const float PanelY = -540, ButtonsY = -900, PetScale = 1.3f;
    const float BadgeScale = 0.8f, PageTime = 0.5f;
    const float BallDistance = 260, StagesWidth = 940;

    /// <summary>
    /// What is won stands in two columns, the stars' yarn to the left of the pet and all else to its right. Each row is
    /// a picture with its count beside it.
    /// </summary>
    const float GiftsX = 462, GiftsY = 375, GiftRow = 165, GiftSize = 136, GiftCountX = 190;

    static readonly TextStyle remark = Theme.Title with { Size = 58, Shadow = null };
    /// <summary>
    /// Shared by the rosette and, 30 higher, the golden fishes, which is why SetupForGoldenFishes
    /// gives way to a streak. ReturnToFirstPage also brings the rosette back here.
    /// </summary>
    static readonly Vector2 badgePlace = new(-632, 892);

    static readonly ParticleSettings sparks = new()
    {
        Bursts = [new Burst(0, 18)], Shape = EmitterShape.Circle(60), Speed = (500, 1000), Drag = 3,
        Sprites = ["board/fx/spark", "board/fx/star"], Size = (36, 76), SizeOverLife = [1, 1, 0],
        Lifetime = (0.5f, 0.9f), Spin = (-200, 200), Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
    };

    /// <summary>
    /// At 9 pieces a second, living 2.5 to 4 seconds, about 29 are in the air at a time. The alpha
    /// is 0 at both ends of a life, so that pieces neither pop in nor vanish abruptly.
    /// </summary>
    static readonly ParticleSettings drizzle = new()
    {
        Loops = true, Rate = 9, Shape = EmitterShape.Box(1500, 1500),
        Direction = (255, 285), Speed = (90, 200), Lifetime = (2.5f, 4), AlphaOverLife = [0, 1, 1, 1, 0],
        Sprites = ["board/fx/confetti", "board/fx/thread", "board/fx/spark"], Size = (34, 62),
        Rotation = (0, 360), Spin = (-120, 120),
        Color = StartColor.AnyOf(Theme.Colors.Blush, Theme.Colors.Mint, Theme.Colors.Reward, Theme.Colors.Lilac),
    };

    internal static void Register() => Templates.Register(Template, Build);

    /// <summary>A burst of sparks at an object's place.</summary>
    internal static Node Sparkle(Node parent) => parent.AddElement("Sparks", default, new Particles(sparks)).Node;

    static Node Build()
    {
        var screen = Kit.NewScreen(Template);
        // Doesn't play by itself; SetBg starts it.
        var dark = screen.AddPrizeBackdrop(autoPlay: false);
        var main = screen.AddElement("Main", default, new CanvasGroup()).Fill();

        var stage = main.AddRect("Stage").Fill().Off();
        stage.AddPrizeLight().At(0, 330);
        stage.AddOrnament("Bunting", "win/bunting", new(1536, 330)).At(Anchor.Top, 0, -165);
        stage.AddRect("Confetti").At(0, 400).Node.Add(new Particles(drizzle));
        var back = stage.AddElement("Back", default, new Skeleton { Data = WinPopupBase.Default.Back });
        // Added between Back and Front, so that the pet sits between the two drawings. Keep that
        // order when adding nodes to the stage.
        var pet = Riding(stage, "Pet", back, "pet", PetScale).SeatPet(PetMood.Happy);
        var letter = stage.AddRect("Post").At(280, 170)
            .AddElement("Envelope", new(220), new TouchArea()).Node
            .Add(new Skeleton { Data = SkeletonData.Get("win/envelope") }).Off();
        // The scale goes on the Post node around the envelope, so picture and touch area grow
        // together while the envelope's own scale stays untouched.
        letter.Node.Parent!.LocalScale = new Vector2(1.7f);
        var front = stage.AddElement("Front", default, new Skeleton { Data = WinPopupBase.Default.Front });
        var ribbon = Riding(stage, "Ribbon", front, "ribbon", 1);
        // Both titles take the same spot on the ribbon. Setup switches on one of them, depending
        // on whether the level is unlimited.
        var title = AddTitle(ribbon, "Title", "win/title");
        var endlessTitle = AddTitle(ribbon, "Endless", "win/title_endless");
        var coils = stage.AddRect("Coils").Node;
        var remarks = stage.AddRect("Remarks").At(0, -272);

        var earnings = stage.AddRect("Earnings").At(GiftsX, GiftsY);
        var toy = AddToy(earnings);
        var (coins, coinCount) = AddEarning(earnings, "Coins");
        // AddEarning has already added the count, so the icon has to be moved to become the first
        // child.
        coins.AddIcon("Coin", "coin", GiftSize).Node.MoveFirst();
        var (yarn, yarnCount) = AddEarning(earnings, "Daily Yarn");

        var points = main.AddElement("Score", default, new CanvasGroup()).At(0, PanelY).Off();
        points.AddPaper("Sheet", new(760, 290))
            .AddPhrase("Caption", "win/score", Theme.Heading, new(600, 90)).At(0, 66);

        var stages = main.AddPaper("Stages", new(1240, 600)).At(0, 30).Off();
        var prizes = main.AddRect("Prizes").At(0, -520).Off();
        prizes.AddPhrase("Caption", "win/streak_gifts", remark, new(1300, 84)).At(0, 170);
        var streak = main.AddOrnament("Streak", "win/rosette", new(243, 300)).Off()
            .At(badgePlace.X, badgePlace.Y).Scaled(BadgeScale);
        streak.AddOrnament("Tag", "ui/tag", new(290, 76)).At(0, -122)
            .AddPhrase("Caption", "win/streak", Theme.Number with { Size = 42 }, new(246, 60));
        var fishes = main.AddOrnament("Fishes", "board/chips/golden_fish", new(190))
            .At(badgePlace.X, badgePlace.Y + 30).Off();

        // A sibling of Main, not its child, so the buttons have a fade of their own, and
        // SetupForAchievement can cut off their touches with one flag.
        var buttons = screen.AddElement("Buttons", default, new CanvasGroup()).Fill();
        // Both groups start transparent and deaf to touches. To bring one in, its alpha and
        // CatchesTouches both have to be raised.
        var ways = Hidden(buttons.AddRect("Ways Out").Fill());
        var others = Hidden(buttons.AddRect("Others").Fill());
        var next = ways.AddRect("Next Place").At(0, ButtonsY).AddMainButton("Next", "win/next");
        var indicator = next.Content.AddRow("Next Level");
        // As on the map: a gold one would look like a price.
        var disc = indicator.AddOrnament("Disc", "map/button_passed", new(150));
        // The level number is added inside Regular, and HideNextLevelNumber climbs two parents
        // from it, through Regular to Disc, to hide the whole disc. Another node in between would
        // make it hide the wrong one.
        var (regular, endless) = (disc.AddRect("Regular"), AddOnDisc(disc, "Endless", "∞"));
        // Starts disabled and without a clip: the clip calls methods of the view, which doesn't
        // exist yet.
        var animator = screen.Node.Add(new Animator { PlaysByItself = false, Enabled = false });

        // The initializers run from top to bottom and several of them add nodes, so their order is
        // also the order of children. The stage reward, for example, comes after the stages' bar.
        var view = screen.Node.Add(new GameWinUI
        {
            transparentBg = dark,
            mainGroup = main,
            stage = stage.Node,
            arts = [new(ArtType.Back, back), new(ArtType.Front, front)],
            _cat = pet,
            envelope = letter,
            rewardButton = letter.Node.Add(new Button()),
            titleText = title,
            _coilRoots = [.. Enumerable.Range(1, MaxStarsCount).Select(star => coils.AddRect($"Star {star}").Node)],
            toy = remarks.Node,
            toyProxy = toy,
            _rewardTitleText = AddRemark(remarks, "new_yarn"),
            _rewardMaxYarn = AddRemark(remarks, "max_yarn"),
            _rewardNoProgress = AddRemark(remarks, "no_progress"),
            _rewardMaxYarnNoProgress = AddRemark(remarks, "all_yarn_won"),
            reward = earnings,
            coin = coins,
            coinText = coinCount,
            dailyYarnObject = yarn,
            dailyYarnText = yarnCount,
            score = points,
            scoreText = points.AddText("Points", "", Theme.Heading with { Size = 120 }, new(640, 160)).At(0, -34),
            _goldenFishesRoot = fishes.Node,
            _goldenFishesText = fishes.AddText("Count", "", Theme.Title, new(260, 110)).At(0, -110),

            _streakRoot = streak.Node,
            _streakNumber = streak.AddText("Wins", "", Theme.Title with { Size = 100 }, new(130)).At(0, 34),
            _streakProgressUpdParticles = Sparkle(streak.Node).Off(),
            animator = animator,
            _prizesRoot = prizes,
            rewards = [.. Enumerable.Range(0, WinStreaksController.MaxMicroRewardCount).Select(_ => AddBall(prizes))],
            macroReward = stages.Node,
            animatedSliderMacroWinStreak = AddStagesBar(stages),
            StageTitle = stages.Part<TextProxy>("Words"),
            macroRewardItemRoot = stages.AddRect("Stage Reward").At(0, 110).Node,
            _rewardAmountText =
                stages.AddText("Amount", "", Theme.Count with { Size = 84 }, new(400, 110)).At(0, -40).AsTimes(),

            mainButtonsGroup = buttons,
            _buttonsGraphics = [others],
            backReplayCanvasGroup = ways,
            nextButton = next,
            nextButtonText = next.Caption,
            _nextLevelIndicator = indicator.Node,
            nextLevelNumber = AddOnDisc(regular, "Number", ""),
            _regularLevelObjs = [regular.Node, title.Node],
            _unlimLevelObjs = [endless.Node, endlessTitle.Node],
            replayButton = ways.AddIconButton("Replay", ButtonKind.Second, "replay", size: Theme.Sizes.ButtonHeight)
                .At(-510, ButtonsY).Mirrored(),
            smallCloseButton = ways.Node.Rect!.AddCloseButton().At(Anchor.TopRight, -110, -110),
            winStreakNext =
                others.AddRect("Streak Place").At(0, ButtonsY).AddMainButton("Continue", "win/streak_next").Off(),
            _winScreenProgressUI = WinScreenProgressUI.AddTo(screen, PanelY, ButtonsY),
            CancelOnClick = screen.Node.Add(new CancelOnClick()),
        });
        // Has to follow the initializer, because CollectClip counts the balls in rewards.
        animator.Clips.Add(view.CollectClip());
        animator.On("collect", play: "collect");
        return screen.Node;
    }

    /// <summary>
    /// Times the streak page: the flight starts at 0, the progress rises at 0.5, the balls open
    /// from 0.6 on, and the rewards are collected at 1.6. The eleventh ball would fall on 1.6 too,
    /// so more than ten need a later collection and a longer clip.
    /// </summary>
    Clip CollectClip()
    {
        var clip = new Clip("collect", 1.7f).Call(0, OnAnimationFlightMoveStart).Call(0, HideStars)
            .Call(0.5f, IncProgress);
        // Goes over the balls that were built, as the prizes aren't known yet, so ShowPrize is
        // also called for balls that have no entry. The loop variable is new in each round, so
        // each call keeps its own index.
        foreach (int ball in Enumerable.Range(0, rewards.Count)) clip.Call(0.6f + 0.1f * ball, () => ShowPrize(ball));
        return clip.Call(1.6f, CollectStreakRewards);
    }

    /// <summary>Goes back to the first page, as the pet has to be there when a milestone is handed over.</summary>
    void ReturnToFirstPage()
    {
        if (isPetAway)
            foreach (var art in arts) art.anim.Play("winstreak_basket_appear");
        // Undoes the slides and the scaling of the rosette and the earnings from
        // ArrangeSecondPage. The stages and the prizes are popped out by ClaimMilestone before it
        // calls this.
        _streakRoot.Rect!.SlideTo(badgePlace, PageTime).WithEase(Ease.InOutQuad);
        _streakRoot.ScaleTo(BadgeScale, PageTime).WithEase(Ease.InOutQuad);
        reward.SlideYTo(GiftsY, PageTime).WithEase(Ease.InOutQuad);
    }

    /// <summary>Puts the rosette in the place of the stars, and makes room for the stages and the gifts.</summary>
    void ArrangeSecondPage()
    {
        const float belowFlags = 660;
        _streakRoot.Rect!.SlideTo(new Vector2(0, 770), PageTime).WithEase(Ease.InOutBack);
        _streakRoot.ScaleTo(1.4f, PageTime).WithEase(Ease.InOutBack);
        reward.SlideYTo(belowFlags, PageTime).WithEase(Ease.InOutQuad);
        HideScore();
        // If neither case holds, the stages and the prizes stay where Build put them, at 30 and
        // -520.
        if (PrizesReplacePet)
        {
            _prizesRoot.At(0, 60);
        }
        else if (KeepsProgressPanel)
        {
            // The progress panel keeps its place below, so both groups move up and shrink: at 0.7
            // the stages' sheet is 420 high instead of 600.
            macroReward.At(0, 210).LocalScale = new Vector2(0.7f);
            _prizesRoot.At(0, -192).Node.LocalScale = new Vector2(0.8f);
        }
        // Until then, the basket or the progress panel is in the way.
        _prizesRoot.Part<TextProxy>("Caption").PopIn(delay: 0.8f);
        // Centres the row whatever its length: three prizes stand at -260, 0 and 260, two at -130
        // and 130. Dividing by 2f keeps the half that an even count needs. There must be at least
        // as many balls as entries.
        for (int i = 0; i < rewardEntries.Count; i++)
            rewards[i].At((i - (rewardEntries.Count - 1) / 2f) * BallDistance, 0);
    }

    /// <summary>
    /// The node follows a bone of the skeleton, so it moves with the art's animation and needs no
    /// place of its own.
    /// </summary>
    static Node Riding(IHasNode parent, string name, Skeleton art, string bone, float scale) =>
        parent.AddElement(name, default, new BoneFollower { Skeleton = art, Bone = bone, ScaleFactor = scale }).Node;

    /// <summary>Hides an element and takes its touches away, without showing its buttons as disabled.</summary>
    static CanvasGroup Hidden(IHasNode element) =>
        element.Node.Add(new CanvasGroup { Alpha = 0, CatchesTouches = false });

    static TextProxy AddTitle(Node ribbon, string name, string key) =>
        ribbon.AddPhrase(name, key, Theme.Title with { Size = 104 }, new(820, 150)).At(0, 8);

    /// <summary>
    /// The name is also the end of the text's key, so renaming the node changes what it says. The
    /// remarks share one place, so only one should be on at a time.
    /// </summary>
    static TextProxy AddRemark(IHasNode parent, string name) =>
        parent.AddPhrase(name, $"win/{name}", remark, new(1300, 84)).Off();

    /// <summary>Adds the toy that the level gives.</summary>
    static ToyProxy AddToy(IHasNode parent)
    {
        var place = parent.AddRect("Toy").Off();
        var picture = place.AddOrnament("Picture", null, new(GiftSize));
        // Until the toy is loaded, it would be a white square.
        (picture.KeepsShape, picture.Enabled) = (true, false);
        return place.Node.Add(new ToyProxy { image = picture, counter = AddGiftCount(place).AsGain() });
    }

    static TextProxy AddOnDisc(IHasNode disc, string name, string text) =>
        disc.AddText(name, text, Theme.Number with { Size = 62 }, new(98, 88)).At(0, 6);

    static (CanvasGroup Group, TextProxy Count) AddEarning(IHasNode parent, string name)
    {
        var group = Hidden(parent.AddRect(name));
        // Zero scale comes on top of the zero alpha from Hidden, so showing an earning means
        // raising both.
        group.Node.LocalScale = Vector2.Zero;
        return (group, AddGiftCount(group));
    }

    static TextProxy AddGiftCount(IHasNode gift)
    {
        // The box is 220 wide around 190, so its left edge is at 80, just clear of the picture,
        // which ends at 68.
        var count = gift.AddText("Count", "", Theme.Title with { Size = 72 }, new(220, 110)).At(GiftCountX, 0);
        // Aligned to the left, so longer numbers grow away from the picture.
        count.Label!.Alignment = Anchor.Left;
        return count;
    }

    /// <param name="rowsAbove">How many rows above it are empty: it moves up into them.</param>
    static UiBaseCoil AddCoil(Node root, int rowsAbove)
    {
        var coil = UiBaseCoil.AddTo(root).Off();
        // Brings the coil to the height of the other gifts: one drawn twice as high as GiftSize
        // gets a scale of 0.5.
        coil.viewRoot.LocalScale = new Vector2(GiftSize / UiBaseCoil.Size.Y);
        // If only the third star pays, CreateCoils passes 2 and the coil rises by 2 * 165 = 330,
        // to the top of the column. The count is raised by the same amount on the next line, and
        // the two have to stay equal.
        coil.viewRoot.LocalPosition = new Vector2(0, rowsAbove * GiftRow);
        coil.countValue.At(GiftCountX + 10, rowsAbove * GiftRow).Scaled(1.2f);
        coil.countValue.Label!.Alignment = Anchor.Left;
        return coil;
    }

    /// <summary>
    /// Gets no place here; ArrangeSecondPage sets it once the number of prizes is known.
    /// </summary>
    static Skeleton AddBall(IHasNode parent) => parent.AddElement("Ball", default,
        new Skeleton { Data = SkeletonData.Get(DailyRewardUI.BallSkeleton), StartSkin = "grey" }).Off();

    /// <summary>
    /// As wide as the distance between two balls, so the boxes of neighbouring amounts meet but
    /// don't overlap.
    /// </summary>
    static TextProxy AddPrizeAmount(Node prize) =>
        prize.AddText("Amount", "", Theme.Title with { Size = 72 }, new(BallDistance, 96)).At(0, -120);

    static AnimatedSliderMacroWinStreakView AddStagesBar(IHasNode paper)
    {
        paper.AddRibbon("Title", "win/streak_stages", 900).At(Anchor.Top, 0, 10);
        paper.AddOrnament("Glow", "board/fx/glow", new(620, 380)).At(0, 90).Color = Theme.Colors.Reward;
        var groove = paper.AddGroove("Bar", StagesWidth).At(0, -165);
        // Serves the view twice, its rectangle as filed and the bar itself as slider. The root for
        // the points is added after it, in the initializer, and so follows it among the groove's
        // children.
        var filling = groove.AddFilling("Wins");
        return groove.Node.Add(new AnimatedSliderMacroWinStreakView
        {
            winStreacksRoot = groove.AddRect("Points").Node,
            filed = filling.Node.Rect!,
            slider = filling,
            pointY = 0,
            sliderEase = Ease.InOutSine,
        });
    }
}
