/*
 * Registers one builder for each of three network popups. Each builder makes a PopupWindow, fills
 * it with a pet, a picture and a phrase, and hands the popup component its buttons through For.
 * What the buttons do is wired in the OnCreate of the component's own class.
 */
namespace Purlpaws;

/// <summary>The popups about the network look alike: a worried pet, the mishap in wool, and what can be done.</summary>
static class NetworkPopups
{
    public static void Register()
    {
        Templates.Register(Footprint.NetworkErrorPopup, BuildError);
        Templates.Register(Footprint.NoConnectionPopup, BuildNoConnection);
        Templates.Register(Footprint.ProtocolMismatchPopup, BuildProtocolMismatch);
    }

    static Node BuildError()
    {
        var window = new PopupWindow(Footprint.NetworkErrorPopup, "network/title");
        window.AddPet(PetMood.Worried);
        // Object initializers run from top to bottom, so their order is also the order in which
        // these elements are added to the window. Picture and text are only a start, as Init sets
        // both to suit the error; it also leaves either Ok active, or Cancel and Retry.
        return window.For(new NetworkErrorPopup
        {
            Picture = window.AddPicture("Picture", "ui/picture_unknown"),
            text = window.AddPhrase("Text", "network/unknown", Theme.Text).Node.Get<LocalizedText>()!,
            okButton = window.Buttons.AddMainButton("Ok", "network/ok"),
            cancelButton = window.Buttons.AddPlainButton("Cancel", "network/cancel"),
            retryButton = window.Buttons.AddMainButton("Retry", "network/retry"),
        });
    }

    static Node BuildNoConnection()
    {
        var window = new PopupWindow(Footprint.NoConnectionPopup, "network/title");
        window.AddPet(PetMood.Worried);
        window.AddPicture("Picture", "ui/picture_no_connection");
        // Kept in a variable because SetRetry later changes its words, when a second try has
        // failed too.
        var message = window.AddPhrase("Text", "network/no_connection", Theme.Text);
        return window.For(new NoConnectionPopup
        {
            Message = message,
            closeButton = window.Buttons.AddPlainButton("Close", "network/cancel"),
            retryButton = window.Buttons.AddMainButton("Retry", "network/retry"),
        });
    }

    static Node BuildProtocolMismatch()
    {
        var window = new PopupWindow(Footprint.ProtocolMismatchPopup, "update/app/title");
        window.AddPet(PetMood.Surprised);
        window.AddStillLife("Picture", "board/chips/red", "board/box_5", "board/toy_bow");
        window.AddPhrase("Text", "update/protocol/text", Theme.Text);
        return window.For(new ProtocolMismatchPopup
        {
            confirmButton = window.Buttons.AddPlainButton("Later", "update/protocol/later"),
            downloadButton = window.Buttons.AddMainButton("Download", "update/app/confirm"),
        });
    }
}
