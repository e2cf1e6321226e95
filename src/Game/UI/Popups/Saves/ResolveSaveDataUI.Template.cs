/*
 * Builds the popup that compares two saves, and the card for each of them. Register stores Build
 * as the popup's template, and Build hands the new popup a NewCard delegate tied to its own row.
 * The popup's Fill calls that delegate once per save, then finds "Further" and "Select" by name
 * and binds values to the keys set in AddCard. A name or key changed here has to change there too.
 */
namespace Purlpaws;

public sealed partial class ResolveSaveDataUI
{
    static readonly LocalizedString textCaptionNewGame = new() { localizationKey = "save/new_game" };
    static readonly LocalizedString textCaptionLocalGame = new() { localizationKey = "save/local_game" };
    static readonly LocalizedString textCaptionOnlineGame = new() { localizationKey = "save/online_game" };
    static readonly LocalizedString textConfirmDescription = new() { localizationKey = "save/confirm" };

    public static void Register()
    {
        Templates.Register(Footprint.PopupResolveSave, Build);
        ResolveSaveConfirmationUI.Register();
    }

    static Node Build()
    {
        var window = new PopupWindow(Footprint.PopupResolveSave, "save/title");
        window.AddPhrase("Text", "save/text", Theme.Text);
        var cards = window.AddRow("Cards", Theme.Space.Normal).FullWidth();
        // The row is still empty here. ShowComparison fills it with the local save first, then the
        // remote one.
        return window.For(new ResolveSaveDataUI { NewCard = () => AddCard(cards) });
    }

    static BindView AddCard(IHasNode cards)
    {
        var card = cards.AddCard("Save");
        // First, or the voice would say it between the two cards, as if of the next.
        var flag = card.AddOrnament("Further", "shop/badge@green", new(330, 84)).Pinned(Anchor.TopLeft, 166, -20).Off();
        // The badge starts switched off, and Fill turns it on for the higher level: 7 against 5
        // marks the first card, 5 against 5 marks neither.
        flag.AddPhrase("Words", "save/further", Theme.Number with { Size = 46 }, new(270, 70)).At(-12, 3);
        card.AddImage("Place", null, new(200)).BindTo("img-place");
        // In rows they shrink instead of wrapping, so that both cards stay equally high.
        card.AddRow("Heading").AddText("Name", "", Theme.Heading).BindTo("txt-saveName");
        card.AddRow("Last played").AddText("Words", "", Theme.SmallText).BindTo("txt-lastPlayCaption");
        card.AddRow("Date").AddText("Played", "", Theme.SmallText).BindTo("txt-playedValue");
        var progress = card.AddColumn("Progress", Theme.Space.Normal).FullWidth();
        (progress.Padding, progress.ExpandsWidths) = (Theme.Space.Small, true);
        progress.AddLevelTag();
        progress.AddWealthTags();
        // Fill raises this to the main kind on the card that is further.
        card.AddTextButton("Select", ButtonKind.Second, "save/yes").BindTo("btn-select");
        return card.Node.Add(new BindView());
    }
}
