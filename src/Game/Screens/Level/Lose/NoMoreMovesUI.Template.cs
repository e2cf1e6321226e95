/*
 * Builds the node tree of the popup shown when the moves run out, and hands its parts to the
 * component in the other half of this partial class. Register passes Build on as the builder of
 * the template. Build makes two columns in one window, the offer and the warning, and gives them
 * out as OfferPage and WarningPage, so that the component can tell them apart. The texts created
 * empty here, such as the amount and the streak, get their content later.
 */
namespace Purlpaws;

public sealed partial class NoMoreMovesUI
{
    const float CardHeight = 430, StakeHeight = 260;

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        var window = new PopupWindow(Template, "offer/title");
        var pet = window.AddPet(PetMood.Worried);

        // On the left what is missing, on the right what is offered.
        var offer = window.AddColumn("Offer", Theme.Space.Normal).FullWidth();
        var cards = offer.AddRow("Cards", Theme.Space.Normal).FullWidth();
        // Two cards and the gap between them fill the body exactly: were the body 900 wide and the
        // gap 20, each card would get 440.
        var card = new Vector2((Theme.Sizes.BodyWidth - Theme.Space.Normal) / 2, CardHeight);
        var missing = cards.AddInset("Missing", card);
        AddCaption(missing, "offer/missing");
        var goals = missing.AddRect("Targets").At(0, -14);
        GameUI.AddTargets(goals);
        var gift = cards.AddInset("Gift", card);
        gift.AddOrnament("Glow", "board/fx/glow", card).Color = Theme.Colors.Reward;
        AddCaption(gift, "offer/given");
        var moves = gift.AddRow("Moves", Theme.Space.Tiny).At(0, -14);
        var bonuses = offer.AddInset("Bonuses", default)
            .MakeStack(Axis.Across, Theme.Space.Large, Theme.Space.Small).FullWidth();

        var warning = window.AddColumn("Warning", Theme.Space.Normal).FullWidth();
        var stake = warning.AddInset("Stake", new(0, StakeHeight)).FullWidth();
        stake.AddOrnament("Glow", "board/fx/glow", new(600, StakeHeight)).Color = Theme.Colors.Reward;

        // Buy is added before the initializer below adds Keep Playing, so it comes first among the
        // window's buttons.
        var buy = window.Buttons.AddPriceButton("Buy", key: "offer/title");
        buy.Node.Get<LayoutElement>()!.PreferredWidth = 780;
        BringOldPriceIn(buy);
        // Below the row, where the price leaves no room.
        var giveUp = window.Panel.Frame.AddPlainButton("Give Up", "offer/give_up");
        giveUp.Node.Get<LayoutElement>()!.PreferredWidth = 480;
        giveUp.Node.Rect!.Height = Theme.Sizes.Touch;
        // This spacing belongs to the whole frame, so it also moves the frame's other children,
        // not just Give Up.
        window.Panel.Frame.Node.Get<Stack>()!.Spacing = Theme.Space.Normal;
        // The initializer runs from top to bottom and many of its lines add nodes, so their order
        // is also the order of siblings: the icon comes before the amount, and the "Nearly" text
        // after the cards and bonuses. Sorting these lines would change the layout.
        return window.For(new NoMoreMovesUI
        {
            Pet = pet,
            noMoreMovesText = window.Panel.Title,
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            OfferPage = offer.Node,
            levelTarget = goals.Node,
            AmountIcon = moves.AddIcon("Icon", "moves", 144),
            Amount = moves.AddText("Amount", "", Theme.Title with { Size = 144, Color = Theme.Colors.Reward }),
            _discountAbilityAnchor = bonuses.Node,
            _missTarget = offer.AddText("Nearly", "", Theme.Heading),
            WarningPage = warning.Node,
            StakePicture = stake.AddOrnament("Picture", null, new(224)),
            _loseStreakText = warning.AddText("Text", "", Theme.Text),
            _streakRoot = StakeTag.AddTo(window, "Streak", StakeTag.Streak),
            _goldenFishesLabelRoot = StakeTag.AddTo(window, "Golden Fishes", StakeTag.Fish),
            noMoreMovesButton = buy,
            _moreMovesBtnTxt = buy.Caption,
            discountAbilityParent = buy.AddRect("Discount Ability").At(Anchor.TopLeft, 24, -8).Node,
            _keepPlayingButton = window.Buttons.AddMainButton("Keep Playing", "pause/back", icon: "play"),
            GiveUpButton = giveUp,
            smallBackIcon = window.AddCloseButton(),
            coinsParent = window.Node.Root.AddRect("Currency Bar").Fill().Node,
        });
    }

    static void AddCaption(Image card, string key) =>
        card.AddPhrase("Caption", key, Theme.SmallText, new(440, 70)).At(Anchor.Top, 0, -56);

    /// <summary>This button is wide enough to have the old price right beside the new one.</summary>
    static void BringOldPriceIn(PriceButton buy)
    {
        // The array is filled before anything moves, so the old price's parent is still the one it
        // was built with. As each part goes to the end in turn, the row finishes with old price,
        // currency, new price.
        foreach (var part in (Node[])[buy.OldAmount.Node.Parent!, buy.Currency.Node, buy.Amount.Node])
        {
            part.SetParent(buy.Content.Node, keepWorld: false);
            part.MoveLast();
        }
        // Without a Label behind the old amount, the style is simply not set.
        buy.OldAmount.Label?.Style = Theme.OldPrice with { Size = 66 };
        // A hairline leaves the digits legible.
        var strike = buy.Part<Image>("Strike");
        (strike.Sprite, strike.Color) = (null, Theme.Colors.Ink);
        // Anchored to the left and right edges of its parent, the line follows that width however
        // many digits the price has.
        var line = strike.Node.Rect!;
        (line.AnchorMin, line.AnchorMax, line.Size) = (Anchor.Left, Anchor.Right, new(12, 5));
    }
}
