namespace Purlpaws;

public sealed partial class ResolveSaveDataUI
{
    static readonly Vector2 cardSize = new(540, 960);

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
        var window = new PopupWindow(Footprint.PopupResolveSave, "save/title", height: 1460);
        window.AddPhrase("Text", "save/text", Theme.Text, new(1060, 210)).At(Anchor.Top, 0, -230);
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

public sealed partial class ResolveSaveConfirmationUI
{
    internal static void Register() => Templates.Register(Footprint.PopupResolveConfirmation, Build);

    static Node Build()
    {
        var window = new PopupWindow(Footprint.PopupResolveConfirmation, "save/sure", height: 1260);
        window.AddCat("pudding", "EMOTION_1_OOOH_SMALL");
        window.AddText("Name", "", Theme.Heading, new(1000, 90)).At(Anchor.Top, 0, -190).BindTo("txt-caption");
        window.AddText("Played", "", Theme.SmallText, new(1000, 60)).At(Anchor.Top, 0, -270).BindTo("txt-playedValue");
        window.AddProgress().At(Anchor.Top, 0, -450);
        window.AddText("Text", "", Theme.Text, new(1000, 240)).At(0, -150).BindTo("txt-description");
        return window.For(new ResolveSaveConfirmationUI
        {
            popupView = window.Node.Add(new BindView()),
            rejectButton = window.AddPlainButton("Reject", "save/back", width: 530).At(Anchor.Bottom, -280, 180),
            confirmButton = window.AddMainButton("Confirm", "save/yes", width: 530).At(Anchor.Bottom, 280, 180),
        });
    }
}

static class SaveProgress
{
    const float Width = 420, RowHeight = 84;

    /// <summary>Level, coins and diamonds, one below the other.</summary>
    public static UIRect AddProgress(this IHasNode parent)
    {
        var rows = parent.AddRect("Progress", new(Width, 3 * RowHeight));
        rows.AddPhrase("Level", "save/level", Theme.Text, new(Width / 2 - 20, RowHeight))
            .At(-Width / 4 - 10, RowHeight);
        rows.AddNumber("txt-currentLevel", RowHeight);
        rows.AddIcon("Coins", "coin", 76).At(-Width / 4, 0);
        rows.AddNumber("txt-coinCount", 0);
        rows.AddIcon("Diamonds", "diamond", 76).At(-Width / 4, -RowHeight);
        rows.AddNumber("txt-gemCount", -RowHeight);
        return rows;
    }

    static void AddNumber(this UIRect rows, string key, float y) =>
        rows.AddText(key, "", Theme.Heading, new(Width / 2 - 20, RowHeight)).At(Width / 4 - 10, y).BindTo(key);
}
