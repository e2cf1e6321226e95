/*
 * Builds the wardrobe's node tree and hands its parts to the CollectionUI component. Build adds
 * the room, the pouf with the pet's seat, the cabinet, the rail of tabs and the contest panel,
 * then fills the component's required properties. A tab has two halves in different places: its
 * button stands on the rail, its body lies in the cabinet's lining. CabinetPlace is used here for
 * the first layout and again by FitCabinet whenever the foot of the screen changes.
 */
using static Purlpaws.WardrobeScreen;

namespace Purlpaws;

public sealed partial class CollectionUI
{
    const float RailDepth = 186, CabinetDepth = 392, CabinetWidth = 768, SocialPanelFoot = 36;

    // Where the pet sits on the pouf, from the middle of the screen's foot.
    const float SeatX = -385, SeatY = 640, PetScale = 1.38f;

    /// <summary>The place between the pet's paws.</summary>
    public required Node CatPointer { get; init; }

    /// <summary>
    /// Holds the tabs of clothes only. Fashion power and yarn have bodies of other types and their
    /// own properties, so a loop over this list has to treat them separately.
    /// </summary>
    public required IReadOnlyList<TabData> _tabDatas { get; init; }
    public required FashionPowerTab _fashionPowerTab { get; init; }
    public required WardrobeCoilsTab _coilsTab { get; init; }
    public required UIRect _cabinet { get; init; }
    public required Image _cabinetBackground { get; init; }

    /// <summary>The panel that replaces the bar of tabs for a player who has come from the contest.</summary>
    public required Node _socialPanel { get; init; }

    public required Button _backToFwButton { get; init; }
    public required FashionHutConditionsMetWidgetUI _conditions { get; init; }

    internal static void Register() => Templates.Register(Footprint.Wardrobe, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.Wardrobe, DrawLayers.UI);
        screen.AddImage("Room", Art.Get("wardrobe/room")).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        AddWallThings(screen);
        // The pouf hangs on the seat's constants: it is placed at 640 - 62 = 578, so a change to
        // SeatY moves pet and pouf together.
        screen.AddOrnament("Pouf", "wardrobe/pouf", new(600, 320)).At(Anchor.Bottom, SeatX, SeatY - 62);
        var seat = screen.AddRect("Seat").At(Anchor.Bottom, SeatX, SeatY).Node;
        // The scale is set on the seat, so it applies to whatever is put under CatPointer.
        seat.LocalScale = new Vector2(PetScale);

        var cabinet = screen.AddRect("Cabinet").Fill(CabinetPlace(above: BottomPanelUI.Height));
        // The bodies of the tabs become children of the lining, which keeps them inside the frame:
        // 768 - 30 - 30 leaves them 708 of width.
        var inside = cabinet.AddOrnament("Lining", "wardrobe/lining").Fill(new Edges(30, 30, 92, 90));
        cabinet.AddOrnament("Frame", "wardrobe/cabinet").Fill();

        screen.AddOrnament("Rail", "wardrobe/rail", new(Screen.Width, 44)).At(Anchor.Top, 0, -RailDepth - 20);
        var rail = screen.AddRow("Tabs", 16).WithPivot(Anchor.Top).At(Anchor.Top, 0, -RailDepth);
        var power = WardrobeTabButton.AddTo(rail, WardrobeTabType.FashionPower, "ui/icon_crown");
        // Clothes adds a button to the rail as each element is evaluated, so the order here is the
        // order on the rail. Power is added before and yarn after, which puts them at the two
        // ends.
        TabData[] clothes =
        [
            Clothes(WardrobeTabType.Head, "hat"), Clothes(WardrobeTabType.Neck, "scarf"),
            Clothes(WardrobeTabType.Chest, "jumper"), Clothes(WardrobeTabType.Accessory, "bow"),
            Clothes(WardrobeTabType.Pins, "pin"),
        ];
        var yarn = WardrobeTabButton.AddTo(rail, WardrobeTabType.Coils, "wardrobe/icon_yarn");

        var contest = screen.AddColumn("Contest", Theme.Space.Tiny)
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, SocialPanelFoot);
        // A canvas of its own lets the panel sort in the bottom panel's layer while the rest of
        // the screen stays in the UI layer.
        contest.Node.Add(new Canvas { SortingLayer = DrawLayers.BottomPanel });
        var dressCode = contest.AddDressCode("Dress Code", new(1440, 260), unfolded: new(1440, 340));
        var toContest = contest.AddMainButton("To Contest", "wardrobe/to_contest", icon: "back");
        toContest.Icon.Turned();

        // The initializer has run by the time Add receives the component, so OnCreate can rely on
        // the button and the social panel being set.
        return screen.Node.Add(new CollectionUI
        {
            mainPanel = screen.Node,
            CatPointer = seat,
            _tabDatas = clothes,
            _fashionPowerTab = FashionPowerTab.AddTo(inside, power),
            _coilsTab = WardrobeCoilsTab.AddTo(inside, yarn),
            _cabinet = cabinet,
            _cabinetBackground = inside,
            _socialPanel = contest.Node,
            _backToFwButton = toContest,
            _conditions = dressCode,
        }).Node;

        // Has side effects on both the rail and the lining, so it must run once for a type; a
        // second call would add a second button and body.
        TabData Clothes(WardrobeTabType type, string icon) => new(
            type, WardrobeTabButton.AddTo(rail, type, $"wardrobe/icon_{icon}"), WardrobeTab.AddTo(inside, $"{type}"));
    }

    /// <summary>
    /// The edges are insets from left, right, top and bottom. On a screen 1440 wide the left inset
    /// is 1440 - 768 - 6 = 666. The width is read at each call, so the result must not be kept
    /// across a resize.
    /// </summary>
    static Edges CabinetPlace(float above) => new(Screen.Width - CabinetWidth - 6, 6, CabinetDepth, above);

    /// <summary>Bunting and a shelf fill the wall that a tall window shows above the mirror.</summary>
    static void AddWallThings(UIRect screen)
    {
        // The ornament reaches up to 1750 + 560 = 2310. At the least height of 2560 the rail's row
        // starts at 2560 - 186 = 2374, just above it; on a lower screen they would meet.
        const float foot = 1750, leastScreenHeight = 2560;
        var things = screen.AddOrnament("Wall Things", "wardrobe/wall_things", new(800, 560))
            .WithPivot(Anchor.BottomLeft).At(Anchor.BottomLeft, 0, foot);
        screen.Resized += Fit;
        // Resized tells only of later changes, so the present height is checked once here.
        Fit();

        void Fit() => things.Node.Active = Screen.Height >= leastScreenHeight;
    }
}
