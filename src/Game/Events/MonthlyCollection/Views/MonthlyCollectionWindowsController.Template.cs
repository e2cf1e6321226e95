/*
 * Builds the collection's screen from back to front: the scene, the two windows, then the frame
 * with its head and foot. The constructor makes the frame before the windows, because both windows
 * share its slider and the shop also takes the envelope and the title. Each window starts switched
 * off with a transparent panel and stays so until the controller activates it. The buttons are
 * only created here; OnStart connects them.
 */
using Purlpaws.MonthlyCollection.Animations;

namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionWindowsController
{
    internal const float HeadHeight = 250, FootHeight = 280;

    const float TabX = 500;
    /// <summary>
    /// The frame's order within the UI layer. A canvas inside a window that has a higher order in
    /// this layer would be drawn over the buttons.
    /// </summary>
    const int FrameOrder = 40;

    readonly MonthlyCollectionTasksView _tasksWindow;
    readonly MonthlyCollectionShopTab _shopWindow;
    readonly Button _homeButton, _infoButton, _envelopeButton;
    readonly KitButton _shopButton, _tasksButton;

    MonthlyCollectionWindowsController(UIRect screen)
    {
        screen.AddOrnament("Room", "collection/scene", Art.Get("collection/scene").Size)
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        // Added before the frame, although it is filled only at the end of the constructor, so
        // that the windows lie beneath the frame in the tree.
        var windows = screen.AddRect("Windows").Fill();

        var frame = screen.AddRect("Frame").Fill();
        frame.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = FrameOrder });
        // The lists would show between the buttons.
        frame.AddImage("Head", Art.Get("ui/nav/band")).WithPivot(Anchor.Bottom).At(Anchor.Top)
            .Node.LocalScale = new Vector2(1, -1);
        _homeButton = frame.AddIconButton("Home", ButtonKind.Frame, "back").At(Anchor.TopLeft, 110, -116).Mirrored();
        _homeButton.IsSwitch = true;
        _infoButton = frame.AddIconButton("Info", ButtonKind.Plain, "info").At(Anchor.TopRight, -110, -116).Mirrored();
        var ribbon = frame.AddOrnament("Title", "collection/ribbon", new(1080, 200)).At(Anchor.Top, 0, -146);
        var title = ribbon.Node.Add(new CanvasGroup());
        ribbon.AddText("Words", "", Theme.Title with { Size = 72 }, new(820, 110)).At(0, 8).AddCollectionTitle();
        ribbon.AddEventSign("map/ribbon_collection", "collection/icon").At(0, 94);

        // The same band as at the head. Its pivot is on its lower edge, so here it reaches up into
        // the screen; at the head it would reach out of the screen, were it not turned over by the
        // scale of -1.
        frame.AddImage("Band", Art.Get("ui/nav/band")).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        var foot = frame.AddRect("Foot", new(0, FootHeight)).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        // It lies under the button of the open window.
        float tasksX = -TabX * Kit.ReadingWay;
        // With a ReadingWay of 1, tasksX is -500, so the tasks button is on the left and the shop
        // button on the right at 500. A ReadingWay of -1 swaps them, and the light goes along
        // because it uses the same value.
        var light = foot.AddOrnament("Light", "collection/card_glow", new(520, 260)).At(tasksX, 0);
        // Position A is the place of the shop button and B that of the tasks button. Both windows
        // get this same array, so they move one light and not one each.
        MonthlyCollectionHudSlider[] sliders =
        [
            frame.Node.Add(new MonthlyCollectionHudSlider
            {
                Element = light.Node.Rect!,
                AnchorA = Anchor.Center,
                AnchorB = Anchor.Center,
                PositionA = new(-tasksX, 0),
                PositionB = new(tasksX, 0),
            }),
        ];
        _tasksButton = AddTab(foot, "Tasks", "collection/tasks", "collection/icon_tasks", tasksX);
        _shopButton = AddTab(foot, "Shop", "collection/shop", "collection/icon_shop", -tasksX);
        var purse = foot.AddElement("Envelope", new(420, 260), new TouchArea()).At(0, 6);
        _envelopeButton = purse.Node.Add(new Button { IsSwitch = true });
        var envelope = purse.AddFigure("Figure", "envelope", "envelope_coupons_close").Scaled(0.58f);
        var count = purse.AddRect("Count").At(0, -78);
        count.AddCouponsCount("Coupons");

        _tasksWindow = AddWindow("Tasks", window => new MonthlyCollectionTasksView(window, sliders));
        _shopWindow = AddWindow("Shop", window => new MonthlyCollectionShopTab(window, envelope, title, sliders));

        // The view builds its content on the panel but is itself a component of the window's node,
        // so switching that node off takes the view and its content away together. The node must
        // start inactive: OnWindowChanged takes an active node as the sign of a window that has to
        // be hidden first.
        T AddWindow<T>(string name, Func<UIRect, T> view) where T : AnimatedUI
        {
            var window = windows.AddRect(name).Fill();
            var panel = window.AddRect("Panel").Fill();
            window.Node.Add(new UIAnimatorFade { animateOnHide = true });
            panel.Node.Add(new CanvasGroup { Alpha = 0 });
            var made = window.Node.Add(view(panel));
            made.mainPanel = panel.Node;
            window.Node.Active = false;
            return made;
        }
    }

    internal static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.MonthlyCollectionViewUri, DrawLayers.UI);
        return screen.Node.Add(new MonthlyCollectionWindowsController(screen)).Node;
    }

    static KitButton AddTab(IHasNode foot, string name, string key, string icon, float x)
    {
        var tab = foot.AddTextButton(name, ButtonKind.Second, key).At(x, 0);
        tab.Node.Rect!.Size = new(440, Theme.Sizes.ButtonHeight);
        // Moved to the front of the content, so that the icon comes before the label and not after
        // it.
        tab.Content.AddOrnament("Icon", icon, new(120)).Node.MoveFirst();
        return tab;
    }
}
