/*
 * Builds the chest screen in code and names the parts that the rest of the class moves and listens
 * to. Register puts Build under the Template name; Build lays out chest, lid, light and tray and
 * returns the screen's node with a ChestUI on it. The light and the tray start far below the
 * middle, and three empty markers give the places that Open and Close move them to. AddSlot serves
 * later, when Fill puts a thing into a page.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class ChestUI
{
    public const string Template = nameof(ChestUI);

    public required Skeleton anim { get; init; }
    public required Node arrowIcon { get; init; }
    public required Badge badge { get; init; }
    public required Button chestButton { get; init; }
    public required Button closeChestButton { get; init; }
    /// <summary>
    /// Not at the left: it fills the whole screen, so that a tap beside the chest and the tray
    /// closes them.
    /// </summary>
    public required Button leftCloseButton { get; init; }
    public required Button rightCloseButton { get; init; }
    public required Button wardrobeButton { get; init; }

    /// <summary>The tray that rises out of the chest.</summary>
    public required Node items { get; init; }

    /// <summary>The light that rises before it.</summary>
    public required Node rawImage { get; init; }

    public required ScrollView rect { get; init; }
    public required IReadOnlyList<ChestPage> toggles { get; init; }
    /// <summary>
    /// Both the light and the tray go here on closing, so it has to stay at the height they start
    /// from.
    /// </summary>
    public required Node panelStartPoint { get; init; }
    public required Node panelEndPoint { get; init; }
    /// <summary>
    /// The goal of the light, level with the chest; the tray goes to panelEndPoint.
    /// </summary>
    public required Node contentEndPoint { get; init; }

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        const float chestY = -420, trayY = 330, hiddenY = -2000;
        var screen = Kit.NewScreen(Template, DrawLayers.UI, sortingOrder: 1);
        var beside = screen.AddElement("Beside", default, new TouchArea()).Fill();
        var light = screen.AddOrnament("Light", "ui/rays", new(1400)).At(0, hiddenY);
        var tray = screen.AddPaper("Tray", new(1240, 780)).At(0, hiddenY);
        tray.AddRibbon("Title", "shop/shelf/clothes", 900).At(Anchor.Top, 0, -10);
        var tabs = tray.AddRow("Pages").At(Anchor.Top, 0, -230);
        var window = tray.AddScrollView("Window", new(1120, 340)).At(0, -160);
        (window.Horizontal, window.Vertical) = (true, false);
        var chest = screen.AddElement("Chest", new(640, 520), new TouchArea()).At(0, chestY);
        // Lies on the same spot as the chest and catches no touches at first. Open and Close
        // switch which of the two does, so one place serves both to open and to close.
        var lid = screen.AddElement("Lid", new(640, 520), new TouchArea { CatchesTouches = false }).At(0, chestY);
        // The outer node holds the offset of 260, because Show moves the inner one in local
        // coordinates, between 0 and 45.
        var arrow = chest.AddRect("Hint").At(0, 260).AddRect("Arrow");
        arrow.AddIcon("Icon", "back", 130).Node.LocalRotation = 90;

        return screen.Node.Add(new ChestUI
        {
            anim = chest.AddRect("Figure").Node.Add(new Skeleton { Data = SkeletonData.Get("ui/chest") }),
            arrowIcon = arrow.Node,
            badge = chest.AddBadge().At(Anchor.Right, -30),
            chestButton = chest.Node.Add(new Button()),
            closeChestButton = lid.Node.Add(new Button()),
            leftCloseButton = beside.Node.Add(new Button { Look = ControlLook.None }),
            rightCloseButton = tray.Node.Rect!.AddCloseButton(),
            wardrobeButton = screen.AddTextButton("To Wardrobe", ButtonKind.Second, "hut/tab/wardrobe")
                .At(0, chestY - 390),
            items = tray.Node,
            rawImage = light.Node,
            rect = window,
            toggles =
            [
                Page(CharacterSlotType.Head, "hat"), Page(CharacterSlotType.Neck, "scarf"),
                Page(CharacterSlotType.Chest, "jumper"), Page(CharacterSlotType.Accessory, "bow"),
            ],
            panelStartPoint = screen.AddRect("Start").At(0, hiddenY).Node,
            panelEndPoint = screen.AddRect("Tray End").At(0, trayY).Node,
            contentEndPoint = screen.AddRect("Light End").At(0, chestY).Node,
        }).Node;

        // Few things stand in the middle; more of them scroll.
        UIRect AddContent(string name)
        {
            var row = window.AddRow(name).WithPivot(Anchor.Left).At(Anchor.Left);
            row.Alignment = Anchor.Center;
            // Slots are 300 wide. Leaving out any gaps, three take 900 of the window's 1120, so
            // the row needs this width to centre them; four take 1200 and run past it.
            row.Node.GetOrAdd<LayoutElement>().MinWidth = window.Node.Rect!.Width;
            return row.Node.Rect!;
        }

        ChestPage Page(CharacterSlotType slot, string icon)
        {
            var tab = tabs.AddImage($"Page {slot}", Art.Get("ui/tile"), new(180));
            var mark = tab.AddOrnament("Mark", "ui/tile_checked").Fill();
            tab.AddOrnament("Icon", $"wardrobe/icon_{icon}", new(140));
            return new ChestPage
            {
                slotType = slot,
                toggle = tab.Node.Add(new Toggle { Mark = mark.Node }),
                content = AddContent($"{slot}"),
                badge = tab.AddBadge(),
            };
        }
    }

    static ChestSlot AddSlot(Node page, string name)
    {
        var tile = page.AddImage(name, Art.Get("ui/tile"), new(300));
        tile.Node.Add(new BlockableButton());
        var isNew = tile.AddBadge().At(Anchor.TopRight, 0, -30);
        isNew.Text.Say("wardrobe/new");
        // RemoveBadge looks for the ChestSlot on the button's own node, so it belongs on the tile.
        return tile.Node.Add(new ChestSlot { Badge = isNew.Node });
    }
}
