/*
 * Builds the window of the offer of more moves as a template. The offer and the warning are two
 * columns in the same window, and the other part of the class switches between them, so both are
 * built here along with the buttons of each. The parts are handed over as properties at the end,
 * and the behaviour finds them only through those.
 */
namespace Purlpaws;

public sealed partial class NoMoreMovesUI
{
    const float CardHeight = 400, ExtrasWidth = 628, StakeHeight = 260;

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        // The headroom keeps space above the panel for the view of the player's gems.
        var window = new PopupWindow(Template, "offer/title") { Headroom = CoinView.Height - Theme.Space.Large };
        var pet = window.AddPet(PetMood.Worried);

        // First what is missing, then what comes with the moves.
        var offer = window.AddColumn("Offer", Theme.Space.Normal).FullWidth();
        var cards = offer.AddRow("Cards", Theme.Space.Normal).FullWidth();
        var missing = cards.AddInset("Missing", new(0, CardHeight)).FullWidth();
        var caption = AddCaption(missing, "offer/missing");
        // Lies almost where the caption does, as only one of the two is shown: this one when
        // little is missing.
        var nearly = missing.AddText("Nearly", "", Theme.Heading with { Size = 58 }, new(400, 80))
            .At(Anchor.Top, 0, -60);
        var goals = missing.AddRect("Targets").At(0, -14);
        // The handler sits on this very node, where ShowCloseness and OnShow look for it through
        // levelTarget.
        TargetHandler.AddTo(goals);
        // Off until something is found to come with the moves. It has a fixed width, and the card
        // of what is missing fills the row.
        var gift = cards.AddInset("Gift", new(ExtrasWidth, CardHeight)).Off();
        gift.AddOrnament("Glow", "board/fx/glow").Fill().Color = Theme.Colors.Reward;
        AddCaption(gift, "offer/extras");

        // Takes the place of the offer when the player is about to give up. OnCreate hides it, so
        // the popup opens on the offer.
        var warning = window.AddColumn("Warning", Theme.Space.Normal).FullWidth();
        var stake = warning.AddInset("Stake", new(0, StakeHeight)).FullWidth();
        stake.AddOrnament("Glow", "board/fx/glow", new(600, StakeHeight)).Color = Theme.Colors.Reward;

        var buy = window.Buttons.AddPriceButton("Buy", key: "offer/title");
        buy.Node.Get<LayoutElement>()!.PreferredWidth = 780;
        // Holds until the player comes back from the warning; HideKeepPlaying then clears it, as
        // the price has been asked for.
        buy.ComesUnasked = true;
        // Below the row of buttons, as the price leaves no room in it.
        var giveUp = window.Panel.Frame.AddPlainButton("Give Up", "offer/give_up");
        giveUp.Node.Get<LayoutElement>()!.PreferredWidth = 480;
        giveUp.Node.Rect!.Height = Theme.Sizes.Touch;
        window.Panel.Frame.Node.Get<Stack>()!.Spacing = Theme.Space.Normal;
        // The title is handed over as well, because levels played against time change its words,
        // and the backdrop's image because SetBg fades it.
        return window.For(new NoMoreMovesUI
        {
            Pet = pet,
            noMoreMovesText = window.Panel.Title,
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            OfferPage = offer.Node,
            levelTarget = goals.Node,
            GiftCard = gift.Node,
            _discountAbilityAnchor = gift.AddRow("Extras", Theme.Space.Tiny).At(0, -26).Node,
            MissingCaption = caption,
            _missTarget = nearly,
            WarningPage = warning.Node,
            StakePicture = stake.AddOrnament("Picture", null, new(224)),
            _loseStreakText = warning.AddText("Text", "", Theme.Text),
            _streakRoot = StakeTag.AddTo(window, "Streak", StakeTag.Streak),
            _goldenFishesLabelRoot = StakeTag.AddTo(window, "Golden Fishes", StakeTag.Fish),
            noMoreMovesButton = buy,
            _moreMovesBtnTxt = buy.Caption,
            discountAbilityParent = buy.Price.discountBadgeRoot!,
            _keepPlayingButton = window.Buttons.AddMainButton("Keep Playing", "pause/back", icon: "play"),
            GiveUpButton = giveUp,
            smallBackIcon = window.AddCloseButton(),
            coinsParent = window.AddCurrencyPlace(),
        });
    }

    /// <summary>
    /// Both cards get their caption from here, so that the two line up.
    /// </summary>
    static TextProxy AddCaption(Image card, string key) =>
        card.AddPhrase("Caption", key, Theme.SmallText, new(400, 70)).At(Anchor.Top, 0, -56);
}
