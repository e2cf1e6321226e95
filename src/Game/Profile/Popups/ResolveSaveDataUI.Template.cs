/*
 * Builds the popup in which the player chooses between two saves. Build leaves the card row empty
 * and passes on NewCard; a call to it appends one more card to that row and returns the view
 * through which the card's tagged texts, image and button are filled.
 */
namespace Purlpaws;

public sealed partial class ResolveSaveDataUI
{
    /// <summary>
    /// Two cards fill the row: 2 * 540 + 40 spacing = 1120, the width given in Build.
    /// </summary>
    static readonly Vector2 cardSize = new(540, 960);

    static readonly LocalizedString textCaptionNewGame = new() { localizationKey = "save/new_game" };
    static readonly LocalizedString textCaptionLocalGame = new() { localizationKey = "save/local_game" };
    static readonly LocalizedString textCaptionOnlineGame = new() { localizationKey = "save/online_game" };
    static readonly LocalizedString textConfirmDescription = new() { localizationKey = "save/confirm" };

    /// <summary>
    /// Registers the confirmation popup too, so ProfileSetup needs just this one call.
    /// </summary>
    public static void Register()
    {
        Templates.Register(Footprint.PopupResolveSave, Build);
        ResolveSaveConfirmationUI.Register();
    }

    static Node Build()
    {
        var window = new PopupWindow(Footprint.PopupResolveSave, "save/title", height: 1460);
        window.AddPhrase("Text", "save/text", Theme.Text, new(1060, 210)).At(Anchor.Top, 0, -230);
        // 960 / 2 + 90 = 570 is the height of the row's centre, with 90 left free below the cards.
        var cards = window.AddRow("Cards", new(1120, cardSize.Y), spacing: 40)
            .At(Anchor.Bottom, 0, cardSize.Y / 2 + 90);
        return window.For(new ResolveSaveDataUI { NewCard = () => AddCard(cards) });
    }

    static BindView AddCard(IHasNode cards)
    {
        var card = cards.AddInset("Save", cardSize);
        card.AddImage("Place", null, new(180)).At(Anchor.Top, 0, -130).BindTo("img-place");
        card.AddText("Name", "", Theme.Heading, new(460, 90)).At(Anchor.Top, 0, -275).BindTo("txt-saveName");
        card.AddText("Played", "", Theme.SmallText, new(460, 110)).At(Anchor.Top, 0, -375).BindTo("txt-playedValue");
        card.AddProgress().At(Anchor.Top, 0, -560);
        card.AddMainButton("Select", "save/select", width: 450).At(Anchor.Bottom, 0, 130).BindTo("btn-select");
        return card.Node.Add(new BindView());
    }
}
