/*
 * Builds the app update and content update popups from one layout: Build takes the text prefix and
 * the cat's mood, and hands the buttons it adds to the ForceUpdateUI that runs the window.
 */
namespace Purlpaws;

public sealed partial class ForceUpdateUI
{
    public static void Register()
    {
        Templates.Register(Footprint.ForceUpdatePopup, () => Build(Footprint.ForceUpdatePopup, "update/app", "EMOTION_1_OOOH"));
        Templates.Register(Footprint.IncomingUpdatePopup, () => Build(Footprint.IncomingUpdatePopup, "update/content", "happy"));
    }

    /// <summary>
    /// The prefix needs three phrases: "update/app" gives "update/app/title", "update/app/text" and
    /// "update/app/confirm".
    /// </summary>
    static Node Build(string name, string texts, string mood)
    {
        var window = new PopupWindow(name, $"{texts}/title", height: 900);
        window.AddCat("pudding", mood);
        window.AddPhrase("Text", $"{texts}/text", Theme.Text, new(1000, 420)).At(0, 60);
        return window.For(new ForceUpdateUI
        {
            confirmationButton = window.AddMainButton("Confirm", $"{texts}/confirm", width: 700).At(Anchor.Bottom, 0, 170),
            crossButton = window.AddCloseButton(),
            backgroundButton = window.Backdrop.Node.Add(new Button { Look = ControlLook.None }),
        });
    }
}
