/*
 * Builds the node tree of the hut's screen and hands it to the template registry. Build lays three
 * rooms side by side on a strip, puts a frame with the back button and the tab bar over them, and
 * then creates the lobby component from these parts. Afterwards one number from -1 to 1, the
 * animator's slide parameter, drives everything that moves: the clip shifts the strip, and
 * ShowPlace updates rooms and tabs to match.
 */
namespace Purlpaws;

// Three rooms in a row, of which the screen shows one. Places count from the scenery's floor: a tall window sees more
// of the ceiling.
public sealed partial class FashionHutLobbyUI
{
    /// <summary>
    /// Tabs 276 wide at a pitch of 296 leave gaps of 20. A selected one grows to about 309 and
    /// still clears its neighbours by some 3 units; a larger scale needs a larger pitch.
    /// </summary>
    const float TabPitch = 296, TabHeight = 140, TabIcon = 176, SelectedTabScale = 1.12f;

    /// <summary>The drawing order of the frame, above the pet and the gifts.</summary>
    const int FrameOrder = 60;

    static readonly Vector2 tabSize = new(276, 232);
    static readonly TextStyle tabCaption = Theme.Number with { Size = 46 };

    internal static void Register() => Templates.Register(Footprint.FashionHutLobby, Build);

    static Node Build()
    {
        // Multiplies the horizontal places of rooms, strip and tabs alike, so that they keep
        // matching when the reading direction turns the row round.
        float way = Kit.ReadingWay;
        var screen = Kit.NewScreen(Footprint.FashionHutLobby, DrawLayers.UI);
        // A wide window takes its colours from it while the rooms slide.
        AddScenery(screen, "contest/hut_entrance");
        var strip = screen.AddRect("Rooms").Fill();
        var touch = screen.AddElement("Touch", default, new TouchArea()).Fill();
        // First among its siblings, it leaves taps to the buttons in the rooms. The lobby's
        // OnStart moves it last while a finger is down on it.
        touch.Node.MoveFirst();
        var (shop, entrance, voting) =
            (AddRoom(HutTabs.Shop, "shop"), AddRoom(HutTabs.Entrance, "entrance"), AddRoom(HutTabs.Voting, "voting"));

        var frame = screen.AddRect("Frame").Fill();
        frame.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = FrameOrder });
        var back = frame.AddIconButton("Back", ButtonKind.Frame, "back").At(Anchor.TopLeft, 110, -110).Mirrored();
        back.IsSwitch = true;
        var bar = frame.AddRect("Bar").Fill();
        bar.AddImage("Band", Art.Get("ui/nav/band")).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        // Places count from the middle of the bar: shop at -2 stands 592 units from the entrance
        // tab. They are not HutTabs numbers, as wardrobe and leaders have no room on the strip.
        var (toShop, toWardrobe, toStage) = (AddTab("shop", -2), AddTab("wardrobe", -1), AddTab("entrance", 0));
        var (toLeaders, toVoting) = (AddTab("leaders", 1), AddTab("voting", 2));

        var entranceTab = FashionHutLobbyEntranceTabUI.AddTo(entrance, out var conditions, out var dressUp);
        // The clip moves the strip against the rooms: at -1 it shifts by one screen width and
        // brings the shop, which lies one width the other way, into view. Linear easing keeps the
        // rooms under the finger, since FollowDrag turns pixels into a share of that same width. A
        // drag of a fifth of the width is enough to change the tab.
        var lobby = new FashionHutLobbyUI
        {
            statesAnimator = screen.Node.Add(new Animator()).Follow(SlideProgressParamName, new Clip("Slide", 1)
                .Move(strip.Node, (-1, way * Screen.Width, 0), (0, 0, 0), (1, -way * Screen.Width, 0))
                .WithEase(Ease.Linear).Do(ShowPlace)),
            conditionButton = conditions,
            bottomPanelRoot = bar.Node,
            goToShopButton = toShop,
            goToVotingButton = toVoting,
            goToWardrobeButtons = [toWardrobe, dressUp],
            entranceButtons = [back],
            entranceTab = entranceTab,
            votingTab = FashionHutLobbyVotingTabUI.AddTo(voting),
            shopTab = FashionHutShopUi.AddTo(shop),
            _pointerHandler = touch.Node.Add(new PointerHandler()),
            _referenceResolution = new Vector2(Screen.Width, Screen.Width),
            _slideDelta = 0.2f,
            _slideSpeedTrigger = 40,
        };
        // A swipe may begin anywhere but on a button.
        foreach (var picture in strip.Node.GetAllBelow<Drawable>(inactive: true))
            if (picture is not TouchArea && picture.Node.GetAbove<Control>() == null) picture.CatchesTouches = false;

        // These two are wired here because the lobby keeps no reference to them; it connects the
        // other buttons itself in OnShow.
        toStage.Wired = () => lobby.SetTab(HutTabs.Entrance);
        toLeaders.Wired = lobby.GoToLeaderBoards;
        screen.Node.Add(new FashionHutUI { _uiAnimator = lobby.statesAnimator, treeAttachable = entrance.Node });
        return screen.Node.Add(lobby).Node;

        // Rooms out of sight aren't drawn. The tab of the one in sight swells and turns gold.
        void ShowPlace(float place)
        {
            (UIRect Room, Button Tab)[] all = [(shop, toShop), (entrance, toStage), (voting, toVoting)];
            // The order must follow HutTabs, because index minus one is taken as the room's place.
            foreach (var (i, (room, tab)) in all.Index())
            {
                // At place 0.25 the entrance gets 0.75, the voting 0.25 and the shop 0, so its
                // room goes dark.
                float share = Math.Clamp(1 - Math.Abs(place - (i - 1)), 0, 1);
                room.Node.Get<CanvasGroup>()?.Alpha = share > 0 ? 1 : 0;
                tab.Part<Image>("Selected").Alpha = share;
                // Two neighbours share 1 between them, so no more than one tab is taken; exactly
                // half-way none is.
                tab.ShowTaken(share > 0.5f);
                tab.Node.Parent!.LocalScale = new Vector2(1 + (SelectedTabScale - 1) * share);
            }
        }

        UIRect AddRoom(HutTabs place, string scenery)
        {
            // Opposite insets move the room by x and keep it as wide as the screen.
            float x = way * (int)place * Screen.Width;
            var room = strip.AddRect($"{place}").Fill(new Edges(x, -x, 0, 0));
            room.Node.Add(new CanvasGroup());
            AddScenery(room, $"contest/hut_{scenery}");
            return room;
        }

        Button AddTab(string look, int place)
        {
            // The button sits in a rect of its own, which ShowPlace scales and, for the wardrobe,
            // UpdateUi hides.
            var tab = bar.AddRect($"Tab {look}").At(Anchor.Bottom, way * place * TabPitch, TabHeight)
                .AddButton("Open", Art.Get("ui/nav/tab"), tabSize);
            // ShowPlace finds this picture by its name. Wardrobe and leaders are not in its list,
            // so theirs stays at zero.
            tab.AddOrnament("Selected", "ui/nav/tab_selected", tabSize).Alpha = 0;
            tab.AddOrnament("Icon", $"contest/tab_{look}", new(TabIcon)).At(0, 44);
            tab.AddPhrase("Caption", $"hut/tab/{look}", tabCaption, new(tabSize.X - 44, 64)).At(Anchor.Bottom, 0, 50);
            tab.Node.Add(new ButtonClickSound());
            return tab;
        }
    }

    static void AddScenery(IHasNode room, string art) =>
        room.AddOrnament("Scenery", art, Art.Get(art).Size).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
}
