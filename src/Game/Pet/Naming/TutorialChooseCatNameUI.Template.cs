/*
 * Builds the node tree of the naming screen and hands its parts to the TutorialChooseCatNameUI
 * that animates them. Background, naming panel, pet and envelope are separate branches under the
 * screen, so each can fade or stay without the others. Build makes the parts first and the view
 * after them, because the view's required properties take the finished objects.
 */
namespace Purlpaws;

public sealed partial class TutorialChooseCatNameUI
{
    /// <summary>
    /// Both count within DrawLayers.Popup. SetupCat uses the higher PetOrder for the renderers of
    /// the pet.
    /// </summary>
    const int Order = 60, PetOrder = 66;

    public required TransitionAnimation transitionAnimation { get; init; }
    public required Node _catViewParent { get; init; }
    public required CanvasGroup _envelopeObj { get; init; }
    public required TextProxy _caption { get; init; }
    public required TextProxy _title { get; init; }
    public required Skeleton _back { get; init; }
    public required Skeleton _front { get; init; }

    /// <summary>All that has to do with the name.</summary>
    public required CanvasGroup _panelUi { get; init; }

    /// <summary>The background, with the light that turns in it.</summary>
    public required CanvasGroup _backGround { get; init; }

    /// <summary>
    /// Where the flying money starts. Both nodes hang from the envelope's bone, so LetMoneyFly
    /// reads their positions only at take-off.
    /// </summary>
    public required Node _coinStartPosition { get; init; }
    public required Node _gemStartPosition { get; init; }
    /// <summary>
    /// The money inside the envelope, in a group of its own so that it can fade while the envelope
    /// stays.
    /// </summary>
    public required CanvasGroup _rewardIcon { get; init; }
    /// <summary>
    /// Lies inside _panelUi, but is faded earlier: the field goes at confirmation, the title and
    /// pillow only when the envelope opens.
    /// </summary>
    public required CanvasGroup _catNamePanel { get; init; }
    public required InputTextUIHelper _inputTextUI { get; init; }

    internal static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.TutorialChooseCatNameUI, DrawLayers.Popup, Order);
        var background = screen.AddElement("Background", default, new CanvasGroup()).Fill();
        var wall = Windowsill.AddRoom(background);
        Windowsill.AddRays(background);

        // All stands on the windowsill, however tall the window is.
        var naming = screen.AddElement("Naming", default, new CanvasGroup()).Fill();
        var title = Windowsill.AddTitle(naming, "Title", "tutorial/name/title", 0.83f)
            .Part<TextProxy>("Words");
        naming.AddOrnament("Pillow", "map/pillow", new(860, 400)).At(Anchor.Bottom, 0, 780).KeepsShape = true;
        // Hangs from the screen and not from the naming group, so that the pet stays in sight when
        // that group fades.
        var seat = screen.AddRect("Pet").At(Anchor.Bottom, 0, 820).Node;
        seat.LocalScale = new Vector2(1.6f);
        var namePanel = naming.AddElement("Name Panel", default, new CanvasGroup()).At(Anchor.Bottom, 0, 404);
        namePanel.Node.LocalScale = new Vector2(1.2f);
        var field = namePanel.AddNameField(
            "Name", Character.LongestName, wall.Node.Add(new Button { Look = ControlLook.None }));

        var envelope = screen.AddElement("Envelope", default, new CanvasGroup()).At(Anchor.Bottom, 0, 944);
        var back = envelope.AddElement("Back", default, new Skeleton { Data = SkeletonData.Get("win/envelope_back") });
        // Follows the bone "item" of the back skeleton, so the money moves with the envelope's
        // animation. The inner group is what fades as _rewardIcon.
        var gift = envelope.AddElement("Gift", default, new BoneFollower { Skeleton = back, Bone = "item" })
            .AddElement("Money", default, new CanvasGroup());
        // The amounts are only shown here; nothing is credited.
        var (coins, gems) = (AddMoney("coin", -160, InitialDataSettings.GetCoins()),
            AddMoney("diamond", 160, InitialDataSettings.GetGems()));
        var front =
            envelope.AddElement("Front", default, new Skeleton { Data = SkeletonData.Get("win/envelope_front") });

        // Typing lifts the name panel by 50, from 404 to 454. "Resting" repeats the height at
        // which the panel was placed, so sliding back ends where it began; change both together.
        var view = screen.Node.Add(new TutorialChooseCatNameUI
        {
            transitionAnimation = screen.Node.Add(new TransitionAnimation
            {
                targetsUI = [namePanel.Node.Rect!],
                startPosUI = screen.AddRect("Resting").At(Anchor.Bottom, 0, 404),
                endPosUI = screen.AddRect("Typing").At(Anchor.Bottom, 0, 454),
            }),
            _backGround = background, _panelUi = naming, _title = title, _catViewParent = seat,
            _catNamePanel = namePanel, _inputTextUI = field, _envelopeObj = envelope, _back = back, _front = front,
            _rewardIcon = gift, _coinStartPosition = coins, _gemStartPosition = gems,
            _caption = screen.AddText("Caption", "", Theme.Title with { Size = 96 }, new(1040, 220))
                .At(Anchor.Bottom, 0, 1704),
        });
        // Needs the finished view, as it passes its blocking state to one of the view's methods.
        screen.Node.Add(new TutorialNameButtonBlocker { UpdateTutorialBlock = view.SetInputCancelRejectEnabled });
        return screen.Node;

        // Returns the icon's node, whose position serves as the start of the flight; the text
        // hangs 130 below it.
        Node AddMoney(string icon, float x, int amount)
        {
            var money = gift.AddIcon(icon, icon, 280).At(x, 0);
            money.AddText("Amount", Kit.Digits(amount), Theme.Title, new(280, 110)).At(0, -130);
            return money.Node;
        }
    }
}
