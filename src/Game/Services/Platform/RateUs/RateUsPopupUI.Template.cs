/*
 * Builds the rate-us popup's window in code and registers the builder under the template path, so
 * Register has to run before the popup is created by that path.
 */
namespace Purlpaws;

public sealed partial class RateUsPopupUI
{
    public const string TemplatePath = "UI/ui-rateUsPopup";

    public static void Register() => Templates.Register(TemplatePath, Build);

    static Node Build()
    {
        var window = new PopupWindow(TemplatePath, "rate/title", height: 900);
        window.AddPhrase("Text", "rate/text", Theme.Text, new(1020, 270)).At(0, 100);
        // The two main buttons sit 540 apart and are 500 wide, which leaves a gap of 40.
        return window.For(new RateUsPopupUI
        {
            declineButton = window.AddMainButton("Decline", "rate/decline", width: 500).At(Anchor.Bottom, -270, 170),
            okButton = window.AddMainButton("Ok", "rate/ok", width: 500).At(Anchor.Bottom, 270, 170),
            closeButton = window.AddCloseButton(),
        });
    }
}
