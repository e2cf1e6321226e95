/*
 * Declares the parts of the popup and builds the whole tree of nodes in code. Register hands Build
 * to the templates; Build lays out backdrop, window, sheet and paper, then creates the
 * QuestPopupUI with its required parts in one initialiser. Parts that depend on the kind or state
 * of the quest start switched off, and the Fill and Show methods turn on what they need. The
 * promised and the paid reward are two separate sets of nodes, of which one is used at a time. The
 * computed properties at the end of the declarations reach neighbouring nodes through parents, so
 * they rely on the nesting that Build makes.
 */
namespace Purlpaws;

public partial class QuestPopupUI
{
    /// <summary>All that lies around the paper.</summary>
    public required Button closeButton { get; init; }

    public required KitButton _smallCloseButton { get; init; }
    /// <summary>
    /// Shares its place at the foot with _watchAdButton and _finishQuest. OfferToStart turns on one
    /// of the first two.
    /// </summary>
    public required KitButton _letsGo { get; init; }
    public required KitButton _watchAdButton { get; init; }
    /// <summary>
    /// Turned on at once for a compensation, but for a completed quest only after the box has
    /// opened.
    /// </summary>
    public required KitButton _finishQuest { get; init; }

    // The window, and what the kind of quest adds to it.
    public required Image bg { get; init; }
    /// <summary>
    /// Lies on the window, not on the backdrop: while it catches no touches, a press goes through
    /// to the backdrop.
    /// </summary>
    public required CanvasGroup canvasGroup { get; init; }
    /// <summary>
    /// Has a group of its own, which FadePopup fades. The paid picture hangs beside this node and
    /// so stays in sight.
    /// </summary>
    public required Node _allRoot { get; init; }
    public required Skeleton artShine { get; init; }
    /// <summary>
    /// The light and both boxes, faded by FadeSpineArt.
    /// </summary>
    public required Skeleton[] artToFade { get; init; }
    public required Node _bgRegular { get; init; }
    public required Node _bgSeasonal { get; init; }
    public required Image _decor { get; init; }
    public required Node _streakRoot { get; init; }
    public required Node _partyBgRoot { get; init; }
    public required Image _partyBgImage { get; init; }
    /// <summary>
    /// ShowHeading adds to its height; the paper inside is pinned to its bottom edge and stays put.
    /// </summary>
    public required UIRect Sheet { get; init; }
    public required TextProxy Heading { get; init; }
    public required Node _ribbon { get; init; }
    public required TextProxy _ribbonTxt { get; init; }
    public required Node _timerParent { get; init; }
    public required Node _timeFinished { get; init; }
    public required Node _confetti { get; init; }

    // The target and the story.
    public required UIRect _titlelessContent { get; init; }
    public required Node _questImageParent { get; init; }
    public required TextProxy _tittle { get; init; }
    public required ProgressBar _progressBar { get; init; }
    public required TextProxy _progressCompleteText { get; init; }
    public required TextProxy _story { get; init; }
    public required Node catBodyParent { get; init; }
    public required Button _catButton { get; init; }

    // The reward that is promised.
    public required Node _questRewardRoot { get; init; }
    public required Image _glow { get; init; }
    public required Skeleton _rewardBoxAnimation { get; init; }
    /// <summary>
    /// Its parent is what the bone follower moves. This inner node keeps its own offset and scale,
    /// which a garment changes.
    /// </summary>
    public required Node _questRewardImageParent { get; init; }
    public required TextProxy _questRewardText { get; init; }
    public required TextProxy _questRewardTextMultiple { get; init; }
    public required TextProxy _questRewardDescription { get; init; }
    public required TextProxy _multipleActiveCountText { get; init; }
    public required TextProxy _streakRewardText { get; init; }
    public required TextProxy _partyRewardText { get; init; }

    // The reward that is paid.
    public required Node _questCompleteRewardRoot { get; init; }
    public required Skeleton _rewardCompleteBoxAnimation { get; init; }
    public required Node _questCompleteRewardImageParent { get; init; }
    /// <summary>
    /// Moved up to WearablePlace when the reward is a garment.
    /// </summary>
    public required UIRect PaidGlow { get; init; }
    public required TextProxy WearableName { get; init; }
    public required TextProxy _questCompleteRewardDescription { get; init; }
    public required TextProxy _multipleFinishCountText { get; init; }
    public required TextProxy _partyRewardCompleteText { get; init; }
    public required Node _confettiOnBoxOpen { get; init; }

    public float _boneFollowerScaleKoef { get; init; } = 1;
    /// <summary>
    /// Seconds that the number of a completed reward waits, so that it comes after the box opens.
    /// Build sets 1.6, so 2.5 holds only where nothing is given.
    /// </summary>
    public float _multipleFinishFadeDelay { get; init; } = 2.5f;

    Node _progressRoot => _progressBar.Node;
    /// <summary>
    /// Adds the group on first use, so hiding a box through its alpha needs no preparation in
    /// Build. The skeleton goes on playing, which an inactive node would not allow.
    /// </summary>
    CanvasGroup _boxView => _rewardBoxAnimation.Node.GetOrAdd<CanvasGroup>();
    CanvasGroup _completeBoxView => _rewardCompleteBoxAnimation.Node.GetOrAdd<CanvasGroup>();
    Node _questRewardImageRoot => _questRewardImageParent.Parent!;
    Node _questCompleteRewardImageRoot => _questCompleteRewardImageParent.Parent!;
    /// <summary>
    /// The patch behind the number. Switching it shows or hides both together.
    /// </summary>
    Node _multipleActiveCountLabel => _multipleActiveCountText.Node.Parent!;
    Node _multipleFinishCountLabel => _multipleFinishCountText.Node.Parent!;
    CanvasGroup _multipleFinishCanvasGroup => _multipleFinishCountLabel.GetOrAdd<CanvasGroup>();

    internal static void Register() => Templates.Register(Footprint.QuestPopup, Build);

    static Node Build()
    {
        // The sheet stands on -820 and reaches 820. A heading that adds 120 lifts only its upper
        // edge, to 940.
        const float height = 1640, top = height / 2;
        var screen = Kit.NewScreen(Footprint.QuestPopup);
        // Covers the screen and carries closeButton too, so a press anywhere beside the paper
        // counts as closing, or as collecting when the popup pays.
        var dim = screen.AddCover("Backdrop");
        dim.Color = UIConfig.PopupBgDefault;
        dim.Node.Add(new BgTransparencyAnimator { Target = dim });

        var window = screen.AddRect("Window").At(0, -90);
        var all = window.AddRect("All");
        all.Node.Add(new CanvasGroup());
        var shine = all.AddPrizeLight();
        // The sheet grows upwards for a heading, and nothing on the paper moves.
        var sheet = all.AddPaper("Sheet", new(Theme.Sizes.PanelWidth, height)).WithPivot(Anchor.Bottom).At(0, -top);
        var paper = sheet.AddRect("Paper", sheet.Size).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        var regular = paper.AddOrnament("Regular", "quests/hem", new(1160, 200)).At(Anchor.Bottom, 0, 140);
        // Behind the gift. One that is only promised has a frame of its own, which covers it.
        var seasonal = paper.AddOrnament("Seasonal", "quests/hem_seasonal", new(1080, 186)).Off()
            .At(Anchor.Bottom, 0, 680);

        // Holds target, title, story and pet, so that ShowCompleted can lower them all in one step
        // to make room for the ribbon.
        var content = paper.AddRect("Content");
        var target = content.AddRect("Target").At(-410, 630);
        target.AddOrnament("Tile", "ui/tile", new(280));
        // Has the same size and place as the target's tile, and starts off.
        var party = content.AddOrnament("Party", "items/quest_envelope", new(280)).Off().At(-410, 630);
        party.Node.Add(new SoftMask { Texture = Art.Get("quests/rounded") });
        var bubble = content.AddOrnament("Story", "quests/speech", new(800, 390)).At(160, 275);
        var pet = content.AddRect("Pet").At(-390, 85);
        // Mirrored, so that its tail is not in the way of the story.
        pet.Node.LocalScale = new Vector2(-0.86f, 0.86f);
        var timeOver = content.AddTag("Time Over", "clock", "ui/quest_popup/time_over").Off().At(160, 10);

        var promised = paper.AddInset("Promised", new(Theme.Sizes.BodyWidth, 560)).Off().At(0, -250);
        var glow = promised.AddOrnament("Glow", "board/fx/glow", new(540)).Off().At(-270, 0);
        glow.Color = Theme.Colors.Reward;
        // Box, glow and number share x = -270, so the reward sits on the left and its captions at
        // x = 260 on the right.
        var box = AddBox(promised, -270, -70, 0.9f);

        // Paid parts are placed around the middle instead, as no frame surrounds them.
        var paid = paper.AddRect("Paid").Off().At(0, -360);
        var paidGlow = paid.AddOrnament("Glow", "board/fx/glow", new(900, 600));
        paidGlow.Color = Theme.Colors.Reward;
        var gift = AddBox(paid, 0, -60, 0.9f);
        // Hangs on the sheet's top edge and rises as the sheet grows. The ribbon below belongs to
        // the paper and keeps its height.
        var heading = sheet.AddRibbon("Heading", "quest/tab/regular", 940).Off().At(Anchor.Top, 0, -10);
        var ribbon = paper.AddRibbon("Ribbon", "quest/ribbon_done", 940).Off().At(0, top - 20);

        var view = screen.Node.Add(new QuestPopupUI
        {
            bg = dim,
            closeButton = dim.Node.Add(new Button { Look = ControlLook.None, Interactable = false }),
            canvasGroup = window.Node.Add(new CanvasGroup()),
            _allRoot = all.Node,
            artShine = shine,
            artToFade = [shine, box, gift],
            _bgRegular = regular.Node,
            _bgSeasonal = seasonal.Node,
            _decor = AddSticker("Decor", null),
            _streakRoot = AddSticker("Streak", "quests/streak").Node,
            _partyBgRoot = party.Node,
            _partyBgImage = party,
            Sheet = sheet,
            Heading = heading.Part<TextProxy>("Words"),
            _ribbon = ribbon.Node,
            _ribbonTxt = ribbon.Part<TextProxy>("Words"),
            _timerParent = paper.AddRect("Timer").At(0, top + 14).Node,
            _timeFinished = timeOver.Node,

            _titlelessContent = content,
            _questImageParent = target.Node,
            _tittle = content.AddText("Title", "", Theme.Heading, new(740, 150)).At(140, 685),
            _progressBar = content.AddProgressBar("Progress").At(140, 550),
            _progressCompleteText = content.AddText("Streak Progress", "", Theme.Text, new(740, 90)).Off().At(140, 550),
            _story = bubble.AddText("Words", "", Theme.Text with { Size = 54 }, new(680, 340)).At(20, 4),
            catBodyParent = pet.Node,
            _catButton = pet.AddElement("Touch", new(300, 400), new TouchArea()).At(0, 200).Node
                .Add(new Button { Look = ControlLook.None, Enabled = false }),

            _questRewardRoot = promised.Node,
            _glow = glow,
            _rewardBoxAnimation = box,
            _questRewardImageParent = promised.AddRect("Rider").AddRect("Reward").Node,
            _questRewardText = AddCaption("Caption", "ui/quest_popup/reward", 90).At(260, 90),
            _questRewardDescription = promised.AddText("Name", "", Theme.Heading, new(480, 200)).Off().At(260, -60),
            _questRewardTextMultiple = AddAmount(promised),
            _multipleActiveCountText = AddCount(promised, -270, -200),
            _streakRewardText = AddCaption("Streak", "ui/quest_popup/streak_reward", 440).At(260, 0),
            _partyRewardText = promised.AddText("Party", "", Theme.Text, new(480, 440)).Off().At(260, 0),

            _questCompleteRewardRoot = paid.Node,
            _rewardCompleteBoxAnimation = gift,
            // Beside all that fades: a garment stays, to be put on.
            _questCompleteRewardImageParent = window.AddRect("Rider").AddRect("Reward").Node,
            PaidGlow = paidGlow.Node.Rect!,
            WearableName = paid.AddText("Wearable", "", Theme.Heading, new(900, 100)).Off().At(0, -60),
            _questCompleteRewardDescription = paid.AddText("Name", "", Theme.Heading, new(340, 260)).Off().At(380, 0),
            _multipleFinishCountText = AddCount(paid, 290, 90).AsGain(),
            // A party has no progress bar: these words take its place below the title.
            _partyRewardCompleteText = content.AddText("Party", "", Theme.Text, new(740, 100)).Off().At(140, 555),
            _multipleFinishFadeDelay = 1.6f,

            _letsGo = Foot(paper.AddMainButton("Go", LetsGoTextKey)),
            _watchAdButton = Foot(paper.AddMainButton("Watch", "ui/quest_watch", icon: "play")),
            _finishQuest = Foot(paper.AddMainButton("Collect", "ui/quest_collect")),
            _smallCloseButton = Disabled(sheet.AddCloseButton()),
            _confetti = AddConfetti(paper, top, Celebration.Shower),
            _confettiOnBoxOpen = AddConfetti(paid, 0, Celebration.Fountain),
        });
        // The corner, where other papers have it, is for the stickers.
        paper.AddSpeaker(sheet, view.Heading, view._ribbonTxt, view._tittle).At(Anchor.Bottom, -530, 160);
        // Comes after the initialiser, since title, bar, captions and numbers are added to these
        // two areas there.
        foreach (var part in (UIRect[])[content, promised.Node.Rect!]) part.WithMirroredParts();
        pet.Turned();
        // Its tail points to the pet.
        bubble.Turned();
        view._story.Turned();
        return view.Node;

        // Both stickers take the same corner and start off. The decor gets no picture here.
        Image AddSticker(string name, string? art) =>
            sheet.AddOrnament(name, art, new(190)).Off().At(Anchor.TopLeft, 44, 0);

        // The room is the height of the text: 90 for a single line, 440 for the longer words about
        // a streak.
        TextProxy AddCaption(string name, string key, float room) =>
            promised.AddPhrase(name, key, Theme.Text, new(480, room)).Off();
    }

    static Skeleton AddBox(IHasNode area, float x, float y, float scale)
    {
        var place = area.AddRect("Box").At(x, y).Node;
        // The scale lies on the node that also carries the skeleton, so whatever follows a bone of
        // the box has to allow for it through _boneFollowerScaleKoef.
        place.LocalScale = new Vector2(scale);
        return place.Add(new Skeleton { Data = SkeletonData.Get("quests/gift_box") });
    }

    /// <summary>Adds the words for a reward of several pieces: a caption, and the name below it.</summary>
    static TextProxy AddAmount(IHasNode area)
    {
        var amount = area.AddText("Amount", "", Theme.Heading, new(480, 200));
        // A child of the name, so one switch serves both. At 150 above -60 it lands on y = 90,
        // where the caption for a single piece stands.
        amount.AddPhrase("Caption", "ui/quest_popup/reward", Theme.Text, new(480, 90)).At(0, 150);
        return amount.Off().At(260, -60);
    }

    /// <summary>The number on a gold patch; the patch is its parent.</summary>
    static TextProxy AddCount(IHasNode area, float x, float y) =>
        area.AddOrnament("Count", "quests/count", new(210, 120)).Off().At(x, y)
            .AddText("Number", "", Theme.Number with { Size = 72 }, new(170, 100)).At(0, 6);

    /// <summary>
    /// Returns the node with the particles, still off; setting it active is what lets the confetti
    /// fly.
    /// </summary>
    static Node AddConfetti(IHasNode area, float y, ParticleSettings settings) =>
        area.AddRect("Confetti").Off().At(0, y).Node.Add(new Particles(settings)).Node;

    /// <summary>
    /// All three main buttons get this one place and start off, so no more than one should be
    /// active at a time.
    /// </summary>
    static KitButton Foot(KitButton button) => button.Off().At(Anchor.Bottom, 0, 160);

    /// <summary>
    /// Keeps the corner button dead while the popup appears; AcceptInput enables it.
    /// </summary>
    static KitButton Disabled(KitButton button)
    {
        button.Enabled = false;
        return button;
    }
}
