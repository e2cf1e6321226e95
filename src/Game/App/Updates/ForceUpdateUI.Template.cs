/*
 * Builds the two update popups and registers each as a template under its own name. Register hands
 * Templates a factory per name, and both factories go through Build, so the popups differ only in
 * their text keys, the cat's mood and the five pictures that AddStillLife sets out.
 */
namespace Purlpaws;

public sealed partial class ForceUpdateUI
{
    /// <summary>
    /// AddStillLife reads these lists at fromMiddle + 2, from 0 to 4, so each needs at least five
    /// names. The third one becomes the large picture in the middle.
    /// </summary>
    static readonly string[] parcel = ["chips/yellow", "chips/red", "box_5", "toy_bow", "chips/green"];
    static readonly string[] freshYarn = ["chips/blue", "chips/purple", "basket_3", "rainbow", "pincushion_5"];

    public static void Register()
    {
        Templates.Register(Footprint.ForceUpdatePopup,
            () => Build(Footprint.ForceUpdatePopup, "update/app", "EMOTION_1_OOOH", parcel));
        Templates.Register(Footprint.IncomingUpdatePopup,
            () => Build(Footprint.IncomingUpdatePopup, "update/content", "happy", freshYarn));
    }

    static Node Build(string name, string texts, string mood, string[] things)
    {
        var window = new PopupWindow(name, $"{texts}/title", height: 1180);
        window.AddCat("pudding", mood);
        AddStillLife(window, things);
        window.AddPhrase("Text", $"{texts}/text", Theme.Text, new(1020, 270)).At(0, -115);
        return window.For(new ForceUpdateUI
        {
            confirmationButton = window.AddMainButton("Confirm", $"{texts}/confirm", width: 700)
                .At(Anchor.Bottom, 0, 170),
            crossButton = window.AddCloseButton(),
            backgroundButton = window.Backdrop.Node.Add(new Button { Look = ControlLook.None }),
        });
    }

    /// <summary>What has come, side by side: the middle one largest, and all of them sway a little.</summary>
    static void AddStillLife(PopupWindow window, string[] things)
    {
        const float largest = 270, step = 56, distance = 202, sway = 5;
        var field = window.AddInset("News", new(1040, 360)).At(Anchor.Top, 0, -330);
        field.AddImage("Glow", Art.Get("board/fx/glow"), new(720, 350)).Color = Theme.Colors.Reward;
        // From the ends inwards, so that the middle one lies on top.
        foreach (int fromMiddle in (int[])[-2, 2, -1, 1, 0])
        {
            // The middle picture is 270 wide, its neighbours 214 and the outer two 158.
            float size = largest - step * Math.Abs(fromMiddle);
            // Adding half the size lets pictures of different heights stand on one line, 30 above
            // the bottom edge.
            var thing = field.AddImage("Thing", Art.Get($"board/{things[fromMiddle + 2]}"), new(size))
                .At(Anchor.Bottom, fromMiddle * distance, 30 + size / 2);
            // Starting at -5 degrees makes the endless turn to 5 and back swing evenly about the
            // upright. Each swing takes from 1.2 to 1.8 seconds depending on the place, so the
            // pictures drift out of step.
            thing.Node.LocalRotation = -sway;
            thing.Node.TurnTo(sway, 1.5f + 0.15f * fromMiddle).WithEase(Ease.InOutSine).Loops(-1, yoyo: true);
        }
    }
}
