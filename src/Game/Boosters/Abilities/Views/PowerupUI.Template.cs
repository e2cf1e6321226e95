/*
 * Builds the template of an ability's card, and the sparks that PowerupAppearUI uses too. Picture,
 * lock, texts and star sit under one body with a CanvasGroup, so they can fade together, while
 * glow and sparks lie outside it. Most of the optional parts start switched off, and the view gets
 * references to them to switch on later.
 */
namespace Purlpaws;

public sealed partial class PowerupUI
{
    /// <summary>
    /// Also the measure for scaling: AbilityCards divides the room on a price tag by it to make a
    /// card fit.
    /// </summary>
    public static readonly Vector2 Size = new(280);

    /// <summary>
    /// Shared by the discount badge and the plus text, which take the same place on the picture.
    /// </summary>
    const float NumberY = -88;

    /// <summary>Gold sparks that burst from the middle when their object is switched on.</summary>
    internal static Node AddSparks(IHasNode parent, string name, float reach = 1)
    {
        // The reach widens the ring and quickens the sparks together: 1.3 gives a radius of 143
        // and speeds from 338 to 806. Their number, size and lifetime stay the same.
        var sparks = parent.AddElement(name, default, new Particles(new ParticleSettings
        {
            Bursts = [new Burst(0, 18)], Lifetime = (0.5f, 0.9f),
            Shape = EmitterShape.Circle(110 * reach), Speed = (260 * reach, 620 * reach), Drag = 3,
            Sprites = ["board/fx/spark", "board/fx/star"], Size = (44, 84), Rotation = (0, 360), Spin = (-200, 200),
            Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
        }));
        return sparks.Off().Node;
    }

    internal static void Register() => Templates.Register(Footprint.PowerupUI, static () =>
    {
        var card = new Node(Footprint.PowerupUI) { Layer = "UI" }.Add(new UIRect { Size = Size });
        card.Node.Add(new Canvas());
        var glow = card.AddOrnament("Glow", "board/fx/glow", Size * 2);
        var body = card.AddElement("Body", Size, new CanvasGroup());
        // At 315 against the picture's 280, and added before it, the stroke shows as a rim about
        // 17 wide around the picture.
        var stroke = body.AddOrnament("Stroke", "abilities/card/stroke", Size * 1.125f);
        var picture = body.AddImage("Picture", null, Size);
        // The shade with its padlock and the needed power are separate nodes, so the lock can show
        // without a number.
        var padlock = body.AddOrnament("Lock", "abilities/card/shade", Size);
        padlock.AddIcon("Padlock", "lock", 150).At(0, 22);
        var needs = body.AddElement("Needs", new(Size.X, 70), new CanvasGroup()).At(0, -86);
        // The crown is a child of the number, so it moves and hides with it.
        var power = needs.AddText("Power", "", Theme.Number, new(150, 76)).At(34, 0);
        power.AddIcon("Crown", "crown", 80).At(Anchor.Left, -32, 4);

        var discount = picture.AddBadge("Discount").WithPivot(Anchor.Center).At(0, NumberY).Scaled(1.2f);
        var words = discount.Node.Get<Stack>()!;
        words.Spacing = Theme.Space.Tiny;
        words.Reversed = LocalizationAssistant.IsArabic; // there the word comes before the number

        // Some of these initializers also add nodes, and they run in the order written. The star
        // therefore lands above the rest of the body and the sparks above the whole card;
        // reordering them can change what covers what.
        var view = new PowerupUI
        {
            abbilityGlow = glow.Off(),
            mainGroup = body,
            _stroke = stroke.Off().Node,
            background = picture,
            _clickBtn = picture.Node.Add(new Button { Look = ControlLook.None }),
            Discount = discount,
            _discountSufixText = words.AddPhrase("Off", "ability/card/off", Theme.Number with { Size = 36 }),
            _modifierText =
                picture.AddText("Plus", "", Theme.Number with { Size = 76 }, new(240, 100)).At(0, NumberY).Off(),
            fashionPowerLockRoot = padlock.Off().Node,
            _fashionPowerInfo = needs.Off(),
            _fashionPowerInfoText = power,
            _fashionPowerInfoTextFormat = new LocalizedString { localizationKey = "ability/card/needs" },
            _recommended = body.AddIcon("Recommended", "star_on", 120).At(Anchor.TopRight, -18, -14).Off().Node,
            AbilityFx = AddSparks(card, "Sparks"),
        };
        return card.Node.Add(view).Node;
    });
}
