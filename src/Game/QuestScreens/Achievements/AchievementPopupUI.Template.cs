/*
 * Builds the popup for a completed achievement part as a tree of nodes, and declares the handles
 * through which the rest of the class reaches that tree. Register hands Build over as the template
 * for the popup's footprint. Build lays out the screen with the description, level message and
 * counts still empty, then adds the popup component to the root node with its handles set. The
 * opening is kept as data: each Entrance names a part, its delay and its starting pose. Prepare
 * has to come before Play, because Play only says where the motion ends.
 */
namespace Purlpaws;

public sealed partial class AchievementPopupUI
{
    const string _idleAnimName = "quest_popup_shine_idle";

    // Seconds after the opening: the level is told, and the reward is there to be taken.
    const float UnlockDelay = 0.6f, RewardDelay = 0.85f, InputDelay = RewardDelay + Theme.Motion.Normal;

    static Sprite _coinSpr => Art.Get("ui/icon_coin");
    static Sprite _gemSpr => Art.Get("ui/icon_diamond");

    public required BgTransparencyAnimator _bg { get; init; }
    public required Skeleton _godRays { get; init; }
    public required UIRect Content { get; init; }
    /// <summary>
    /// Sits on Content, so it covers the paper, medal, reward and buttons but not the backdrop,
    /// which hangs on the screen beside Content.
    /// </summary>
    public required CanvasGroup _globalCanvasGroup { get; init; }
    public required Node Confetti { get; init; }
    public required Entrance[] Entrances { get; init; }

    public required Image _icon { get; init; }
    public required Node[] Rosettes { get; init; }
    public required List<AchievementCellEntry> entries { get; init; }
    public required TextProxy _tittleText { get; init; }
    public required TextProxy _descriptionText { get; init; }
    public required TextProxy _unlockText { get; init; }

    public required Node _currencyReward { get; init; }
    public required Image _rewardTypeImage { get; init; }
    public required TextProxy _rewardCount { get; init; }
    public required Node _itemReward { get; init; }
    public required Node _itemRewardAnchor { get; init; }
    public required TextProxy _itemRewardCount { get; init; }

    /// <summary>An invisible picture that gives a flying booster its first place and size.</summary>
    public required Image BoosterPlace { get; init; }

    public required KitButton _rewardButton { get; init; }
    public required KitButton ShareButton { get; init; }

    /// <summary>
    /// The picture and the count of both reward layouts, which stand at x -110 and 100. The array
    /// is new at each read, so only changes to the rects themselves last.
    /// </summary>
    UIRect[] _arabicReverseList =>
        [_rewardTypeImage.Node.Rect!, _rewardCount.Node.Rect!, _itemRewardAnchor.Rect!, _itemRewardCount.Node.Rect!];

    TextProxy[] _arabicTextLeftAlignment => [_rewardCount, _itemRewardCount];

    /// <summary>How one part of the popup comes in: it fades in while it goes from this scale and angle to its own.
    /// </summary>
    public sealed record Entrance(IHasNode Part, float Delay, float Scale, float Rotation = 0)
    {
        /// <summary>
        /// Sets the starting pose at once, without a tween. A node without a group gets one here,
        /// and Play later fades that same group.
        /// </summary>
        public void Prepare() =>
            (Part.Node.GetOrAdd<CanvasGroup>().Alpha, Part.Node.LocalScale, Part.Node.LocalRotation) =
            (0, new Vector2(Scale), Rotation);

        /// <summary>
        /// The motions end at scale 1 and angle 0, so a part that rests at any other scale or angle
        /// would lose it. The medal, for example, waits 0.2 seconds at scale 0.1 and angle -40,
        /// then fades, grows and turns upright. The unscaled clock keeps this going while game time
        /// stands still.
        /// </summary>
        public void Play()
        {
            var node = Part.Node;
            node.GetOrAdd<CanvasGroup>().FadeTo(1, Theme.Motion.Normal).After(Delay).On(Clock.Unscaled);
            node.ScaleTo(1, Theme.Motion.Slow).WithEase(Theme.Motion.Come).After(Delay).On(Clock.Unscaled);
            node.TurnLocalTo(0, Theme.Motion.Count).WithEase(Theme.Motion.Come).After(Delay).On(Clock.Unscaled);
        }
    }

    internal static void Register() => Templates.Register(Footprint.AchievementPopup, Build);

    static Node Build()
    {
        // Only the paper and the ribbon follow this number: 1560 / 2 - 10 puts the ribbon at 770,
        // near the paper's upper edge. The other positions are fixed and need adjusting by hand if
        // it changes.
        const float height = 1560;
        var screen = Kit.NewScreen(Footprint.AchievementPopup, sortingOrder: 2);
        var backdrop = screen.AddPrizeBackdrop();
        var content = screen.AddRect("Content").At(0, -110);
        var rays = content.AddPrizeLight();
        rays.Node.Add(new PrizeBackdrop.Lit(backdrop));
        var paper = content.AddPaper("Paper", new(Theme.Sizes.PanelWidth, height));
        paper.AddOrnament("Glow", "board/fx/glow", new(900, 700)).At(0, 370).Color = Theme.Colors.Reward;
        var ribbon = content.AddRibbon("Title", "achievement/title", 1100).At(0, height / 2 - 10);

        var medal = content.AddRect("Medal").At(0, 370);
        var (rosettes, icon) = medal.AddMedal(600);
        var description = paper.AddText("Description", "", Theme.Text, new(Theme.Sizes.BodyWidth, 90)).At(0, 20);
        // Hangs on the content and not on the paper like the description, because it has an
        // entrance of its own; the description simply comes in with the paper.
        var unlock = content.AddText("Unlocked", "", Theme.Heading, new(Theme.Sizes.BodyWidth, 100)).At(0, -80);
        var levels = content.AddRect("Levels").At(0, -225);

        var reward = content.AddInset("Reward", new(560, 180)).At(0, -425);
        // Both reward layouts fill the same inset with a picture on the left and a count on the
        // right, so they start off and would overlap if both were on.
        var currency = reward.AddRect("Currency").Off();
        var booster = reward.AddRect("Booster").Off();
        var anchor = booster.AddRect("Anchor").At(-110, 0);
        // Whatever is placed under the anchor shrinks with it. The scale survives the opening
        // because the entrance animates the whole inset, not this node.
        anchor.Node.LocalScale = new Vector2(0.7f);
        var buttons = content.AddRect("Buttons").At(0, -630);

        // In the entrances below, the reward's fade ends at RewardDelay + Theme.Motion.Normal,
        // which is InputDelay, so the two move together.
        return screen.Node.Add(new AchievementPopupUI
        {
            _bg = backdrop,
            _godRays = rays,
            Content = content,
            _globalCanvasGroup = content.Node.Add(new CanvasGroup()),
            _icon = icon,
            Rosettes = rosettes,
            entries = levels.AddLevelCells(190),
            _tittleText = ribbon.Part<TextProxy>("Words"),
            _descriptionText = description,
            _unlockText = unlock,
            _currencyReward = currency.Node,
            _rewardTypeImage = currency.AddIcon("Icon", "coin", 160).At(-110, 0),
            _rewardCount = AddCount(currency),
            _itemReward = booster.Node,
            _itemRewardAnchor = anchor.Node,
            _itemRewardCount = AddCount(booster),
            BoosterPlace = anchor.AddOrnament("Place", null).Off(),
            _rewardButton = buttons.AddMainButton("Collect", "ui/quest_collect"),
            ShareButton = buttons.AddIconButton("Share", ButtonKind.Second, "share", size: Theme.Sizes.ButtonHeight)
                .At(-480, 0),
            Confetti = content.AddRect("Confetti").At(0, 370).Off().Node.Add(new Particles(Celebration.Fountain)).Node,
            Entrances =
            [
                new(paper, 0, 0.8f), new(ribbon, 0.1f, 0.5f), new(medal, 0.2f, 0.1f, Rotation: -40),
                new(levels, 0.5f, 0.6f), new(unlock, UnlockDelay, 1.6f),
                new(reward, RewardDelay, 0.4f), new(buttons, RewardDelay + 0.1f, 0.6f),
            ],
        }).Node;

        static TextProxy AddCount(IHasNode layout) =>
            layout.AddText("Count", "", Theme.Heading with { Size = 96 }, new(250, 140)).At(100, 0).AsGain();
    }
}
