/*
 * Builds the window that asks the player to confirm the chosen save. Texts created empty get their
 * content later through their tags, so a tag renamed here must also change in the code that fills
 * it.
 */
namespace Purlpaws;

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
        // The buttons stand 560 apart and are 530 wide, which leaves a gap of 30 between them.
        return window.For(new ResolveSaveConfirmationUI
        {
            popupView = window.Node.Add(new BindView()),
            rejectButton = window.AddPlainButton("Reject", "save/back", width: 530).At(Anchor.Bottom, -280, 180),
            confirmButton = window.AddMainButton("Confirm", "save/yes", width: 530).At(Anchor.Bottom, 280, 180),
        });
    }
}
