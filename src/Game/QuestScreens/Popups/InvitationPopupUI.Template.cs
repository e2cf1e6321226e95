/*
 * Declares the parts of the invitation and builds the template that fills them. Register hands
 * Build to Templates under the popup's footprint. Build makes one column for a party still to come
 * and one for a party that is over, both switched off until ShowText turns on the right one.
 * Texts, buttons and holders meet the code through binding keys, so the keys made here and in
 * AddHolder must match those that GetBindParamsAndSetState and BindItem fill in.
 */
namespace Purlpaws;

public sealed partial class InvitationPopupUI
{
    public required BindView view { get; init; }

    /// <summary>The caption, with {0} for the pet's name. Without a key, the party's story is the caption.</summary>
    public LocalizedString descriptionFormat1 { get; init; } = new();

    /// <summary>The second line, with {0} for the party's name.</summary>
    public required LocalizedString descriptionFormat2 { get; init; }

    /// <summary>All that lies around the panel.</summary>
    public required Button closeButton { get; init; }

    /// <summary>
    /// The nullable parts are optional in a template: the code that uses them skips those that are
    /// null.
    /// </summary>
    public Button? closeButtonSmall { get; init; }
    public required Node goButtonParent { get; init; }
    public required Button goButton { get; init; }
    public required CanvasGroup _buttonGroup { get; init; }
    /// <summary>
    /// The opacity of the button group while a garment is still missing. SetGoButtonActive sets it
    /// back to 1 when all are ready.
    /// </summary>
    public float _buttonInactiveAlpha { get; init; } = 0.55f;

    // While the party is still to come.
    public required Node _availableGroup { get; init; }
    public required Node _godRays { get; init; }
    public TextProxy? _collectDressText { get; init; }
    public Node? _partyNameObject { get; init; }
    public Node? _clothesRoot { get; init; }
    public Node? _coilRewardRoot { get; init; }
    public Node? _loadingClothes { get; init; }
    public Node? _loadingCoils { get; init; }

    // What is shown when the party is over.
    public required Node _unAvailableGroup { get; init; }
    /// <summary>
    /// Build points this at the panel's title, so the name of a party that is over replaces the
    /// popup's heading.
    /// </summary>
    public required TextProxy unAvailableEventName { get; init; }
    public required Node _tapToContinue { get; init; }
    public required Image[] _surfaces { get; init; }
    /// <summary>
    /// Build leaves this unset, so the move to the centre in HandleState has no effect on this
    /// template.
    /// </summary>
    public Node? _popupWindowRoot { get; init; }

    internal static void Register() => Templates.Register(Footprint.InvitationPopup, Build);

    static Node Build()
    {
        var window = new PopupWindow(Footprint.InvitationPopup, "ui/invitation/title");
        window.AddPet(PetMood.Happy);
        var frame = window.Panel.Frame;

        var coming = window.AddColumn("Coming").FullWidth().Off();
        coming.AddText("Caption", "", Theme.Tip).BindTo("txt-caption");
        var name = coming.AddText("Description", "", Theme.Heading with { Size = 58 }).BindTo("txt-description");
        var clothes = coming.AddRow("Clothes").WithEqualLetters();
        // Makes all three places, obj-holder_1 to obj-holder_3, whatever the party asks for.
        // GetBindParamsAndSetState switches off the cards beyond the number of garments: with two
        // garments, the third.
        for (int place = 0; place < Holders; place++) AddHolder(clothes, HolderKey(place));
        // Stays off until SetupCoilReward finds yarn. It switches on the parent of the coil's
        // node, so the coil has to lie directly in this row.
        var reward = coming.AddRow("Reward").Off();
        reward.AddPhrase("Caption", "quest/tab/reward", Theme.Tip);
        var coil = reward.AddRect("Coil", new(120)).Scaled(0.36f);
        var hint = coming.AddPhrase("Hint", "ui/invitation/hint", Theme.SmallText);

        var over = window.AddColumn("Over").FullWidth().Off();
        over.AddStillLife("Picture", "items/quest_envelope");
        over.AddPhrase("Text", "ui/invitation/over", Theme.Text);
        var tap = over.AddTapHint().Off();

        var go = window.Buttons.AddMainButton("Go", "ui/invitation/go");
        return window.For(new InvitationPopupUI
        {
            view = frame.Node.Add(new BindView()),
            descriptionFormat2 = new() { localizationKey = "ui/invitation/dress_code" },
            closeButton = window.Backdrop,
            closeButtonSmall = window.AddCloseButton(),
            goButtonParent = window.Buttons.Node,
            goButton = go,
            _buttonGroup = window.Buttons.Node.Add(new CanvasGroup()),
            // The button turns grey by itself.
            _buttonInactiveAlpha = 1,
            _availableGroup = coming.Node,
            _godRays = window.AddPrizeLight().Off().Node,
            _collectDressText = hint,
            _partyNameObject = name.Node,
            _clothesRoot = clothes.Node,
            _coilRewardRoot = coil.Node,
            _loadingClothes = coming.AddSpinner("Loading Clothes", 160).Pinned(Anchor.Bottom, 0, 340).Off().Node,
            _loadingCoils = coil.AddSpinner("Loading Coil", 160).Off().Node,
            _unAvailableGroup = over.Node,
            unAvailableEventName = window.Panel.Title,
            _tapToContinue = tap.Node,
            _surfaces = [frame.Part<Image>("Paper"), frame.Part<Image>("Title"), over.Part<Image>("Picture")],
        });
    }

    /// <summary>A card with one garment, and below it whichever of four things is to be said about it.</summary>
    static void AddHolder(Stack row, string key)
    {
        // The four parts share one spot, 90 above the card's lower edge. That works because
        // BindItem turns on the part that fits the garment's step.
        const float width = 348, foot = 90;
        var card = row.AddInset("Garment", new(width, 500));
        var picture = card.AddRect("Picture").At(Anchor.Top, 0, -170).Node;
        picture.LocalScale = new Vector2(0.86f);
        // Makes the picture the holder that is found by its key. The garment's copy is hung below
        // this node, and the node above it is switched on or off with the place, so the picture
        // must stay directly in its card.
        picture.Add(new ObjectParentBindField { key = key });

        var find = AddAction("Find", "ui/invitation/find", "collect-patterns");
        // Reads as found/needed: 1/2 when half of a two-part pattern is there, 0/1 when an
        // undivided pattern is missing.
        var count = find.AddOrnament("Count", "ui/badge_gold", new(150, 76)).At(Anchor.TopRight, -60, 20)
            .AddCenteredRow(new Edges(0, 0, 0, 8), 0);
        count.IsNumber = true;
        var digits = Theme.Number with { Size = 46 };
        count.AddText("Current", "", digits).BindTo($"{key}-txt-current");
        count.AddText("Of", "/", digits);
        count.AddText("Total", "", digits).BindTo($"{key}-txt-total");

        AddAction("Knit", "ui/invitation/knit", "knit-item");
        Shown(card.AddIcon("Ready", "done", 140), "ready");
        Shown(card.AddIcon("On Needles", "clock", 140), "on-needles");

        // The step gives both keys of a button. For the first holder, knit-item becomes
        // obj-holder_1-knit-item-btn for the tap and obj-holder_1-knit-item-obj for being visible.
        // The button is 348 - 36 = 312 wide.
        KitButton AddAction(string name, string caption, string step)
        {
            var button = card.AddTextButton(name, ButtonKind.Second, caption);
            button.BindTo($"{key}-{step}-btn").Node.Rect!.Size = new(width - 36, Theme.Sizes.Touch);
            return Shown(button, step);
        }

        // Lets a bound value switch the part on or off. It starts off, so nothing shows before the
        // values are bound.
        T Shown<T>(T part, string step) where T : IHasNode
        {
            part.Node.Add(new ObjectActiveBindField { key = $"{key}-{step}-obj" });
            return part.At(Anchor.Bottom, 0, foot).Off();
        }
    }
}
