/*
 * Builds the popup's window in code and files the builder under TemplatePath, the key by which
 * RateUsService creates the popup, so Register has to run before the first request.
 */
namespace Purlpaws;

public sealed partial class RateUsPopupUI
{
    public const string TemplatePath = "UI/ui-rateUsPopup";

    public static void Register() => Templates.Register(TemplatePath, Build);

    static Node Build()
    {
        // TemplatePath also names the window itself.
        var window = new PopupWindow(TemplatePath, "rate/title");
        window.AddPet(PetMood.Happy);
        window.AddStillLife("Stars", [.. Enumerable.Repeat("ui/icon_star_on", 5)]);
        window.AddPhrase("Text", "rate/text", Theme.Text);
        return window.For(new RateUsPopupUI
        {
            declineButton = window.Buttons.AddPlainButton("Decline", "rate/decline"),
            okButton = window.Buttons.AddMainButton("Ok", "rate/ok"),
            closeButton = window.AddCloseButton(),
        });
    }
}
