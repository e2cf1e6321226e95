/*
 * Builds the garment popup's nodes and hands them to ClothItemUI. Register files Build under the
 * popup's footprint. Parts that outside code fills or switches get a bind field with a string key,
 * which the popup's BindView serves; the rest are passed as properties and driven by ClothItemUI's
 * own methods. The keys are thus a contract with whoever binds them, and renaming one here breaks
 * its binding without a compile error.
 */
namespace Purlpaws;

public sealed partial class ClothItemUI
{
    /// <summary>
    /// Starting heights, which ClothItemUI multiplies later. The showcase shrinks by 0.9 to 594 for
    /// knitting, and the origin line grows by 1.2 to 168 for a shop garment; a repeated call
    /// multiplies again.
    /// </summary>
    const float ShowcaseHeight = 660, OriginHeight = 140;

    internal static void Register() => Templates.Register(Footprint.PopupCloth, Build);

    static Node Build()
    {
        var window = new PopupWindow(Footprint.PopupCloth, buyItemString.localizationKey);
        window.Panel.Title.BindTo(CaptionKey);
        // A tap on the backdrop raises the close button's own field, so both run whatever is bound
        // to that key.
        window.Backdrop.Wired = window.AddCloseButton().BindTo(CrossKey).Node.Get<ButtonBindField>()!.Raise;

        var showcase = window.AddInset("Showcase", new(0, ShowcaseHeight)).FullWidth();
        var glow = AddLight(showcase, out var wingsGlow);
        ShownBy("img-pattern-active", showcase.AddOrnament("Needles", "wardrobe/needles", new(150))
            .At(Anchor.BottomRight, -100, 100), isOn: false);
        showcase.AddRect("Preview").Node.Add(new ObjectParentBindField { key = "obj-preview" });
        showcase.AddText("Name", "", Theme.Text).BindTo("txt-name").At(Anchor.Bottom, 0, 50);
        var power = showcase.AddTag("Fashion Power", "crown").WithPivot(Anchor.Left).At(Anchor.TopLeft, 44, -76);
        var justIn = showcase.AddBadge("Just In").At(Anchor.TopRight, -36, -76);
        justIn.Text.Say("cloth/just_in");
        var timer = showcase.AddCountdown("Offer").At(Anchor.Bottom, 0, 10);

        var tags = window.AddRow("Tags", TagsOffset);
        var colors = window.AddRow("Colours", ColorsOffset);
        colors.AddPhrase("Caption", "cloth/colours", Theme.SmallText);
        // Both rows stay hidden until SetupTags or AddColorTag has something to put in them.
        tags.Node.Active = colors.Node.Active = false;
        var origin = window.AddText("Origin", "", Theme.Text, new(Theme.Sizes.BodyWidth, OriginHeight));
        ShownBy("img-description-active", origin.AddIcon("Hint", "info", 70).At(Anchor.Left), isOn: false);

        var buttons = window.Buttons;
        // The way back and the purchase are shown from the start; the other buttons wait for their
        // holder keys.
        Bind("btn-back", buttons.AddPlainButton("Later", "cloth/later"), isOn: true);
        Bind("btn-info", buttons.AddMainButton("Lovely", "cloth/ok"));
        Bind("btn-find", buttons.AddMainButton("Find", "cloth/find"));
        Bind("btn-knit", buttons.AddMainButton("Knit", "wardrobe/knit"));
        Bind("btn-reknit", buttons.AddMainButton("Knit Again", "wardrobe/reknit"));
        var buy = buttons.AddPriceButton("Buy", key: "shop/buy");
        Bind(PurchaseKey, buy, isOn: true);
        // The button's content has a key of its own, so FillItemInfo can hide the price and leave
        // the button's node alone.
        ShownBy("img-buy-active", buy.Content, isOn: true);

        var screen = window.Node.Root;
        return window.For(new ClothItemUI
        {
            bindView = screen.Add(new BindView()),
            PriceTag = buy.Price,
            _background = screen.Part<Image>("Backdrop"),
            _showcase = showcase.Node.Rect!,
            _glow = glow,
            _wingsGlow = wingsGlow,
            _ribbonPanel = power.Node,
            _fashionPowerDescription = power.AddText("Power", "", Theme.Number),
            _buyPanel = buy.Node,
            _discountText = justIn.Node,
            _timer = timer,
            _tagRoot = tags,
            _colorRoot = colors,
            _specialRoot = origin.Node.Rect!,
            _origin = origin,
            _specialRibbon = showcase.AddIcon("Special", "star_on", 150).At(Anchor.BottomLeft, 100, 100).Node,
        });
    }

    /// <summary>Rays that turn slowly behind the garment.</summary>
    static UIRect AddLight(Image showcase, out Node wingsGlow)
    {
        const float degreesPerSecond = -8;
        // The mask clips the light, whose rays at 1200 are far taller than the showcase.
        var light = showcase.AddElement("Light", default, new RectMask()).Fill(12);
        var glow = light.AddOrnament("Glow", "board/fx/glow", new(1000, 800));
        glow.Color = Theme.Colors.Reward;
        var rays = light.AddOrnament("Rays", "ui/rays", new(1200));
        rays.EndsWithPlayArea = true;
        rays.Node.Add(new AxisRotator { rotationSpeed = degreesPerSecond });
        // Stays off until SetupForWings turns it on for the wings.
        var extra = light.AddOrnament("Wings Glow", "board/fx/glow", new(1100, 700));
        (extra.Color, extra.Node.Active, wingsGlow) = (Theme.Colors.Ice, false, extra.Node);
        // SetupForReknit shrinks this glow along with the showcase, here from 800 to 720.
        return glow.Node.Rect!;
    }

    /// <summary>
    /// Gives a button two keys: "btn-knit" binds the button itself, and "btn-knit-holder" whether
    /// it is shown.
    /// </summary>
    static void Bind(string key, Button button, bool isOn = false) =>
        ShownBy($"{key}-holder", button.BindTo(key), isOn);

    /// <summary>
    /// The given state holds until a value is bound to the key.
    /// </summary>
    static void ShownBy(string key, IHasNode part, bool isOn)
    {
        part.Node.Active = isOn;
        part.Node.Add(new ObjectActiveBindField { key = key });
    }
}
