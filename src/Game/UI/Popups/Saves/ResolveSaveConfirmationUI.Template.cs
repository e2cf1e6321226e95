/*
 * Builds the window that asks the player to confirm the choice of a save, with a card describing
 * that save and two buttons. The texts start empty and are filled by key through the BindView, so
 * each key here must match the one used when binding.
 */
namespace Purlpaws;

public sealed partial class ResolveSaveConfirmationUI
{
    internal static void Register() => Templates.Register(Footprint.PopupResolveConfirmation, Build);

    static Node Build()
    {
        var window = new PopupWindow(Footprint.PopupResolveConfirmation, "save/sure");
        window.AddPet(PetMood.Surprised);
        var card = window.AddCard("Save");
        card.AddText("Name", "", Theme.Heading).BindTo("txt-caption");
        card.AddText("Last played", "", Theme.SmallText).BindTo("txt-lastPlayCaption");
        card.AddText("Played", "", Theme.SmallText).BindTo("txt-playedValue");
        card.AddLevelTag();
        card.AddRow("Wealth", Theme.Space.Large).AddWealthTags();
        window.AddText("Text", "", Theme.Text).BindTo("txt-description");
        return window.For(new ResolveSaveConfirmationUI
        {
            popupView = window.Node.Add(new BindView()),
            rejectButton = window.Buttons.AddPlainButton("Reject", "save/back"),
            confirmButton = window.Buttons.AddMainButton("Confirm", "save/yes"),
        });
    }
}
