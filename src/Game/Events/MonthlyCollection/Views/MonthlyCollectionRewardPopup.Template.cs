/*
 * Builds the reward screen as a stage of separate layers: the board, the coupon with its task, the
 * envelope with the player's total, and the reward. The constructor hands these layers to the
 * animator along with empty nodes that mark where they start and end. The same skin number picks
 * the coupon's lower half and goes to the animator. Build makes the screen and backdrop around the
 * stage; Setup then fills in the task's texts, and OnShow starts the animation.
 */
using Purlpaws.MonthlyCollection.Animations;

namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionRewardPopup
{
    /// <summary>
    /// Offsets on the stage, shared by the layers and the animator's marks: the coupon's marks go
    /// from 1900 to 110, the envelope's from -1900 to -550.
    /// </summary>
    const float BeyondScreen = 1900, CouponY = 110, EnvelopeX = 165, EnvelopeY = -550, StubY = 289;

    static readonly Vector2 boardSize = new(Theme.Sizes.PanelWidth, 1710);

    static readonly LocalizedString _monthlyText = CollectionKit.Phrase("collection/reward/month");
    static readonly LocalizedString _weeklyText = CollectionKit.Phrase("collection/reward/week");

    readonly BaseTimer _timerInfo;
    readonly Button _closeButton, _closeButtonBig;
    readonly TaskView _taskView;
    readonly RewardDataView _rewardData;
    readonly Stack _earned;
    readonly TextProxy _earnedAmount, _title;
    readonly LiveLabel _couponsCount;
    readonly MonthlyCollectionRewardAnimator _rewardAnimator;

    MonthlyCollectionRewardPopup(UIRect stage)
    {
        // Added first and filling the stage, it lies behind the rest and gets the taps that
        // nothing else catches.
        _closeButtonBig = stage.AddElement("Anywhere", default, new TouchArea()).Fill().Node
            .Add(new Button { Look = ControlLook.None });
        var board = stage.AddPaper("Board", boardSize).At(0, -5);
        // A tap on it is a tap anywhere.
        board.Part<Image>("Paper").CatchesTouches = false;
        board.AddOrnament("Glow", "board/fx/glow", new(1100, 1100)).At(0, 190).Color = Theme.Colors.Reward;
        var rays = stage.AddRect("Rays").At(0, CouponY).Node
            .Add(new Skeleton { Data = SkeletonData.Get("collection/rays"), StartClip = "idle" });
        // Starts switched off, and is given to the animator as a node.
        var confetti = stage.AddRect("Confetti").Off().Node.Add(new Particles(Celebration.Fountain)).Node;

        // The board stands at -5, so -685 on it is -690 on the stage, the height at which the pet
        // sits.
        board.AddOrnament("Floor", "collection/rug", new(1000, 220)).At(0, -685);
        var pet = stage.AddRect("Pet").At(-310, -690).Scaled(0.9f).Node;
        pet.Add(new MonthlyCollectionCatView { _catBodyParent = pet });

        // What the task has paid stays to be read where the coupon's lower half has been.
        _earned = stage.AddRow("Earned").At(0, CouponY - StubY - 20);
        _earnedAmount = _earned.AddText("Amount", "", Theme.Count with { Size = 130 });
        _earned.AddCoupon("Coupon", 190);
        // Hidden until ShowNewTotal, when the animator reports that the coupons have arrived.
        _earned.Off();

        // The task is a child of this node, as the coupon is, so both move as one.
        var top = stage.AddRect("Coupon");
        var coupon = top.AddRect("Figure").Node.Add(new Skeleton { Data = SkeletonData.Get("collection/coupon") });
        _taskView = TaskView.AddBare(top).At(0, 104).Scaled(1.3f);

        var bottom = stage.AddRect("Purse");
        var envelope = bottom.AddRect("Figure").Node
            .Add(new Skeleton { Data = SkeletonData.Get("collection/envelope") });
        var texts = bottom.AddRect("Texts").At(0, -190);
        // Lets the texts fade together, apart from the envelope's figure.
        var envelopeTexts = texts.Node.Add(new CanvasGroup());
        // OnShow blocks this label before the reward is claimed, so it keeps the old total until
        // the animation reaches its target.
        _couponsCount = texts.AddCouponsCount("Coupons");

        var rewardRoot = stage.AddRect("Reward Root");
        var reward = rewardRoot.AddRect("Reward");
        // Read once as the screen is built; without a collection it counts as pack 0.
        int pack = CollectionReady.Logic?.Model.CurrentPackIndex ?? 0;
        // Packs beyond the last skin start over: pack 0 and pack MAX_SKIN_ID both give
        // MIN_SKIN_ID.
        int skin = pack % MonthlyCollectionRewardAnimator.MAX_SKIN_ID + MonthlyCollectionRewardAnimator.MIN_SKIN_ID;
        // In the place of the coupon's own lower half, which vanishes when this one flies away.
        string half = $"collection/coupon_bottom_{skin}";
        // Takes the size of the picture itself, so that it fits the coupon's half without scaling.
        var stub = reward.AddOrnament("Stub", half, Art.Get(half).Size).At(0, StubY);
        _rewardData = reward.Node.Add(new RewardDataView
        {
            _rewardText = reward.AddRect("Middle").Scaled(1.7f).AddCoupons("Coupons"),
        });

        var ribbon = board.AddRibbon("Title", "collection/reward/month", 1016).At(Anchor.Top, 0, -10);
        // Lets a tap on the ribbon through as well, as with the paper.
        ribbon.CatchesTouches = false;
        // The ribbon's phrase is only a start: Setup writes the monthly or weekly title here.
        _title = ribbon.Part<TextProxy>("Words");
        // With a caption, or a player would take the collection's countdown for the task's.
        var until = board.AddRect("Until", new(Theme.Sizes.BodyWidth, 100)).At(Anchor.Top, 0, -192)
            .AddCenteredRow(default, Theme.Space.Small);
        until.AddPhrase("When", "collection/reward/time", Theme.SmallText);
        // Must stay a direct child of the row: Setup and the timer's end switch the timer's
        // parent, which takes the caption along.
        _timerInfo = until.AddCountdown("Time");
        _closeButton = board.AddCloseButton();

        // The marks are empty rects on the stage, so their positions compare directly with those
        // of the containers. The reward starts at CouponY, the coupon's target, so that its stub
        // meets the coupon there.
        _rewardAnimator = stage.Node.Add(new MonthlyCollectionRewardAnimator
        {
            Coupon = coupon,
            Envelope = envelope,
            GodRays = rays,
            Task = _taskView,
            Reward = _rewardData,
            Stub = stub.Node,
            RewardRoot = rewardRoot.Node.Add(new CanvasGroup()),
            EnvelopeTexts = envelopeTexts,
            TopContainer = top.Node,
            BottomContainer = bottom.Node,
            Confetti = confetti,
            TopStart = stage.AddRect("Top Start").At(0, BeyondScreen).Node,
            TopTarget = stage.AddRect("Top Target").At(0, CouponY).Node,
            BottomStart = stage.AddRect("Bottom Start").At(EnvelopeX, -BeyondScreen).Node,
            BottomTarget = stage.AddRect("Bottom Target").At(EnvelopeX, EnvelopeY).Node,
            RewardStart = stage.AddRect("Reward Start").At(0, CouponY).Node,
            ScissorsCutDelay1 = 0.15f,
            ScissorsCutDelay2 = 0.6f,
            SkinId = skin,
        });
    }

    internal static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.MonthlyCollectionRewardUri);
        var dim = screen.AddPrizeBackdrop();
        dim.AddPrizeLight().Node.Add(new PrizeBackdrop.Lit(dim));
        var stage = screen.AddRect("Stage").Fill();
        // The stage starts invisible, so nothing is seen at its unanimated place before the show
        // begins.
        stage.Node.Add(new CanvasGroup { Alpha = 0 });
        screen.Node.Add(new UIAnimatorFade { animateOnHide = true });
        // The stage is the main panel and the backdrop stays outside it, so the two can be handled
        // apart.
        return screen.Node
            .Add(new MonthlyCollectionRewardPopup(stage) { mainPanel = stage.Node, Backdrop = dim }).Node;
    }
}
