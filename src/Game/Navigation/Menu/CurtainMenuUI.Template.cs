/*
 * Builds the curtain menu's tree of nodes in code and gives its parts to a CurtainMenuUI. Register
 * ties Build to the footprint under which Prefab looks the menu up, so it has to run before that.
 * Build sets only the starting state: Init and the code that opens and closes the curtain later
 * move and switch these same nodes.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class CurtainMenuUI
{
    /// <summary>The drawing order, below the popups of the same layer.</summary>
    const int Order = -20;

    const float CurtainHeight = 1760, Inset = 112;

    internal static void Register() => Templates.Register(Footprint.CurtainMenuUI, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.CurtainMenuUI, DrawLayers.Popup, Order);
        var root = screen.AddRect("Root").Fill();
        // Init moves the button between these two: Top for the home and the map, Foot for the
        // level. Only Top is mirrored.
        var (top, foot) = (root.AddRect("Top").At(Anchor.TopLeft, Inset, -Inset).Mirrored(),
            root.AddRect("Foot").At(Anchor.BottomLeft, Inset, Inset));
        var button = top.AddIconButton("Menu", ButtonKind.Second, "gear");
        // Gear and pause share the button; Init hides both, then shows the one listed for the
        // location.
        var pause = button.Content.AddIcon("Pause", "pause", button.Icon.Node.Rect!.Width);
        var badge = button.AddOrnament("Update", "ui/icon_warning", new(80)).At(Anchor.TopRight, -12, -12);
        badge.Node.Active = false;

        var dim = root.AddCover("Backdrop");
        dim.Color = UIConfig.PopupBgDefault;
        // Up and Down only mark the ends of the slide. Up lies 1760 + 112 = 1872 above the top,
        // and the curtain starts from the same offset.
        var up = root.AddRect("Up").At(Anchor.Top, 0, CurtainHeight + Inset);
        var down = root.AddRect("Down").At(Anchor.Top);
        var curtain = root.AddRect("Curtain").At(Anchor.Top, 0, CurtainHeight + Inset);
        // Unscaled, like the fade of the backdrop, so that a changed time scale doesn't part the
        // two.
        var cloth = curtain.AddRect("Cloth").Node
            .Add(new Skeleton { Data = SkeletonData.Get("ui/curtain"), Clock = Clock.Unscaled });

        var panel = curtain.AddPanel("Panel", "curtain/title");
        panel.Frame.At(0, -CurtainHeight / 2 + 70);
        var switches = panel.AddSettingSwitches();
        var others = panel.AddRow("Others");
        AddLanguages(others);
        var support = others.AddTextButton("Support", ButtonKind.Second, "curtain/about", icon: "info");
        var ways = panel.AddRow("Ways");
        var close = panel.Buttons.AddMainButton("Back", "curtain/close", icon: "play");
        // Invisible, yet it takes the taps: MenuStatus lets them through only while the curtain is
        // fully open.
        var locker = panel.Frame.AddImage("Locker", null).Pinned(Anchor.Center).Fill();
        locker.Color = Color.White.WithAlpha(0);

        // Has to be on the menu's own node, where Report looks for the menu.
        screen.Node.Add(new AudioAssistantAnalytics());
        // Init takes the first entry for its location from both lists, so a location without one
        // would throw. Replay and Quit share the row Ways, listed for the level alone, and
        // HideGameQuitButton switches it off as Quit's parent. The button's canvas sorts at -20 -
        // 1 = -21, which OnCreate keeps as the default.
        return screen.Node.Add(new CurtainMenuUI
        {
            _root = root.Node,
            transitionAnimation = screen.Node.Add(new TransitionAnimation
            {
                targetsUI = [curtain],
                startPosUI = up,
                endPosUI = down,
            }),
            curtainSpineAnimation = cloth,
            curtainTransparent = dim,
            fullscreenCurtainButton = dim.Node.Add(new Button { Look = ControlLook.None }),
            buttonPanel = panel.Frame.Node,
            buttonLocker = locker,
            curtainMenuButton = button,
            ButtonCanvas = button.Node.Add(new Canvas { SortingLayer = DrawLayers.Popup, SortingOrder = Order - 1 }),
            badge = badge.Node,
            supportButton = support,
            CloseButton = close,
            gsHintButton = switches.Hint,
            gsReplayButton = ways.AddPlainButton("Replay", "curtain/replay", icon: "replay"),
            gsQuitButton = ways.AddPlainButton("Quit", "curtain/quit", icon: "quit"),
            blockableObjects = [button.Node.Add(new BlockableButton())],
            menuPlacementsHelper =
            [
                new(ECurtainMenuLocation.MainMenu, top),
                new(ECurtainMenuLocation.Map, top),
                new(ECurtainMenuLocation.Game, foot),
            ],
            objectsPlacementHelper =
            [
                new(ECurtainMenuLocation.MainMenu, [button.Icon.Node]),
                new(ECurtainMenuLocation.Map, [button.Icon.Node]),
                new(ECurtainMenuLocation.Game, [pause.Node, ways.Node]),
            ],
        }).Node;
    }

    static void AddLanguages(IHasNode row)
    {
        const float rowHeight = Theme.Sizes.Touch, margin = Theme.Space.Small;
        var (felt, content) = KitButton.AddWideFelt(row, "Language");
        felt.Get<Image>()!.Sprite = Art.Get("ui/button_second");
        content.AddIcon("Icon", "language", 100);
        var caption = content.AddText("Text", "", Theme.ButtonText).Label!;
        felt.Add(new DropDown
        {
            Caption = caption,
            Padding = margin,
            BuildPanel = static cover =>
            {
                cover.AddImage("Shade", null).Fill().Color = Theme.Colors.Backdrop;
                return cover.AddImage("Paper", Art.Get("ui/panel"));
            },
            BuildRow = (list, language) =>
            {
                var line = list.AddElement(language, new(440, rowHeight), new TouchArea());
                // A machine without its letters would show nothing but dots, here and in the whole game.
                line.Node.Active = Label.CanShow(language);
                line.AddText("Text", language, Theme.Heading, new(420, rowHeight));
                // Compared as the row is built, so the caption has to hold the language exactly as
                // the list names it.
                if (language == caption.Text) line.AddIcon("Tick", "done", 60).At(Anchor.Left, 30);
                line.Node.Add(new ButtonClickSound());
                return line.Node.Add(new Button());
            },
        });
        felt.Add(new LanguagesDropdownMenu());
    }
}
