namespace Purlpaws;

public sealed partial class NoMoreMovesUI
{
    const float CardHeight = 400;

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        var window = new PopupWindow(Template, "offer/title");
        var pet = window.AddPet(PetMood.Worried);

        // On the left what is missing, on the right what is offered.
        var offer = window.AddColumn("Offer", Theme.Space.Normal).FullWidth();
        var cards = offer.AddRow("Cards", Theme.Space.Normal).FullWidth();
        var card = new Vector2((Theme.Sizes.BodyWidth - Theme.Space.Normal) / 2, CardHeight);
        var missing = cards.AddInset("Missing", card);
        missing.AddPhrase("Caption", "offer/missing", Theme.SmallText, new(card.X - 60, 70)).At(Anchor.Top, 0, -56);
        var goals = missing.AddRect("Targets").At(0, -14);
        GameUI.AddTargets(goals);
        var gift = cards.AddInset("Gift", card);
        gift.AddOrnament("Glow", "board/fx/glow", card).Color = Theme.Colors.Reward;
        var things = gift.AddColumn("Things", 0);
        var moves = things.AddRow("Moves", Theme.Space.Tiny);

        var warning = window.AddColumn("Warning", Theme.Space.Normal).FullWidth();
        var stake = warning.AddInset("Stake", new(0, CardHeight)).FullWidth();
        stake.AddOrnament("Glow", "board/fx/glow", new(760, CardHeight)).Color = Theme.Colors.Reward;

        var buy = window.Buttons.AddPriceButton("Buy", key: "offer/title");
        buy.Node.Get<LayoutElement>()!.PreferredWidth = 820;
        return window.For(new NoMoreMovesUI
        {
            Pet = pet,
            noMoreMovesText = window.Panel.Title,
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            OfferPage = offer.Node,
            levelTarget = goals.Node,
            AmountIcon = moves.AddIcon("Icon", "moves", 160),
            Amount = moves.AddText("Amount", "", Theme.Title with { Size = 160, Color = Theme.Colors.Reward }),
            _discountAbilityAnchor = things.AddRow("Bonuses").Node,
            _missTarget = offer.AddText("Nearly", "", Theme.Heading),
            WarningPage = warning.Node,
            StakePicture = stake.AddOrnament("Picture", null, new(320)),
            _loseStreakText = warning.AddText("Text", "", Theme.Text),
            _streakRoot = StakeTag.AddTo(window, "Streak", StakeTag.Streak),
            _goldenFishesLabelRoot = StakeTag.AddTo(window, "Golden Fishes", StakeTag.Fish),
            noMoreMovesButton = buy,
            _moreMovesBtnTxt = buy.Caption,
            discountAbilityParent = buy.AddRect("Discount Ability").At(Anchor.Left, -84, 0).Node,
            _keepPlayingButton = window.Buttons.AddMainButton("Keep Playing", "pause/back", icon: "play"),
            smallBackIcon = window.AddCloseButton(),
            coinsParent = window.Node.Root.AddRect("Currency Bar").Fill().Node,
        });
    }
}
