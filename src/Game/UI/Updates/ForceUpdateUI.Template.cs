/*
 * Registers the templates of two popups that share one layout and one class, and differ in pet,
 * still life and texts. Build hands the buttons to the ForceUpdateUI, whose OnCreate wires their
 * clicks; what they lead to is set by ForceUpdateHelper for each popup it creates.
 */
namespace Purlpaws;

public sealed partial class ForceUpdateUI
{
    static readonly string[] parcel = ["chips/yellow", "chips/red", "box_5", "toy_bow", "chips/green"];
    static readonly string[] freshYarn = ["chips/blue", "chips/purple", "basket_3", "rainbow", "pincushion_5"];

    public static void Register()
    {
        Templates.Register(Footprint.ForceUpdatePopup,
            () => Build(Footprint.ForceUpdatePopup, "update/app", PetMood.Surprised, parcel));
        Templates.Register(Footprint.IncomingUpdatePopup,
            () => Build(Footprint.IncomingUpdatePopup, "update/content", PetMood.Happy, freshYarn));
    }

    static Node Build(string name, string texts, PetMood mood, string[] things)
    {
        // The prefix in texts has to have three entries below it: "update/app" needs
        // "update/app/title", "update/app/text" and "update/app/confirm".
        var window = new PopupWindow(name, $"{texts}/title");
        window.AddPet(mood);
        window.AddStillLife("News", [.. things.Select(static thing => $"board/{thing}")]);
        window.AddPhrase("Text", $"{texts}/text", Theme.Text);
        return window.For(new ForceUpdateUI
        {
            confirmationButton = window.Buttons.AddMainButton("Confirm", $"{texts}/confirm"),
            crossButton = window.AddCloseButton(),
            backgroundButton = window.Backdrop,
        });
    }
}
