/*
 * Drives the map's view by hand: drags, wheel, taps on buttons, chests and garments, and zeppelin
 * rides, and also tests the arrow, scenery sorting and the parser of location plans. Most tests
 * put the player at a level, feed input at screen points and compare the camera's height or a
 * button's state before and after. PlaceOf turns a node's place into a screen point for the camera
 * as it stands, so it has to be asked again after the map has moved. In the comparisons a last
 * argument of 1 means one decimal place, while 1f allows a difference of one whole unit.
 */
using static Purlpaws.Tools.MapVisit;

namespace Purlpaws.Tests.Maps;

public sealed class MapViewTests : GameTest
{
    /// <summary>
    /// The two places are 600 apart, so a drag from High to Low should raise the camera by about
    /// 600.
    /// </summary>
    static readonly Vector2 Low = new(768, 700), High = new(768, 1300);

    static MapView View => Nodes.First<MapView>()!;
    static float CameraY => View.MapCamera.Node.Position.Y;
    static PersistedData Save => Core.Get<ProfileAssistant>()!.userProfile.persistedData;

    [Fact]
    public void The_map_follows_a_drag_glides_on_and_stops()
    {
        StartAt(15);
        float start = CameraY;
        Swipe(High, Low, frames: 30);
        float released = CameraY;
        Play(2);
        float rested = CameraY;
        Play(0.5);

        // The drag itself gives 600; the room above that allows for a first bit of gliding.
        Assert.InRange(released - start, 590, 680);
        Assert.True(rested > released + 50);
        // Compared exactly: half a second later the glide has to be wholly over, not just slow.
        Assert.Equal(rested, CameraY);
    }

    [Fact]
    public void The_map_follows_a_drag_of_which_a_slow_machine_sees_only_the_ends()
    {
        StartAt(15);
        float start = CameraY;
        // With no frames in between, the map gets only the press and the release and still has to
        // cover the whole distance.
        Swipe(High, Low, frames: 0);
        Assert.InRange(CameraY - start, 590, 680);
    }

    [Fact]
    public void The_map_does_not_jump_as_a_moving_hand_lets_it_go()
    {
        StartAt(15);
        var place = High;
        Input.FeedPress(true, place);
        GameLoop.Step();
        for (int i = 0; i < 5; i++)
        {
            Input.FeedMove(place -= new Vector2(0, 40));
            GameLoop.Step();
        }
        float before = CameraY;
        // The hand moves a last 40 in the very frame in which it lets go. The map has to follow by
        // those 40 and no more.
        Input.FeedPress(false, place - new Vector2(0, 40));
        GameLoop.Step();
        Assert.Equal(40, CameraY - before, 1f);
    }

    [Fact]
    public void The_wheel_goes_from_end_to_end_and_only_near_scenery_is_held()
    {
        StartAt(1);
        float bottom = CameraY;
        Assert.InRange(View.currentLocations.Count, 1, 2);

        for (int i = 0; i < 30; i++) Roll(2);
        var top = View.currentLocations[^1];
        Assert.Equal(4, View.currentLocations.Count);
        // The camera's place is the middle of the screen, so at the end it stands half a screen
        // below the upper edge of the topmost location.
        Assert.Equal(top.Top - Screen.Height / 2, CameraY, 1);
        // The lowest location stays in the list, but its picture has been let go.
        Assert.Null(View.currentLocations[0].Scenery.Sprite);

        for (int i = 0; i < 30; i++) Roll(-2);
        Assert.Equal(bottom, CameraY, 1);

        static void Roll(float notches)
        {
            HomeVisit.Scroll(notches);
            Assert.InRange(View.HeldSceneryCount, 1, 4);
            // Single fails unless exactly one location is the current one, and that one must have
            // its picture after each turn of the wheel.
            Assert.NotNull(View.currentLocations.Single(View.IsCurrent).Scenery.Sprite);
        }
    }

    [Fact]
    public void A_world_does_not_flash_past_on_a_long_way()
    {
        StartAt(39);
        View.ScrollTo(39, force: true, withArrow: false);
        Play(0.1);
        float goal = CameraY;
        View.ScrollToDown(force: true);
        Play(0.1);

        View.ScrollTo(39, force: false, withArrow: false);
        GameLoop.Step(2);
        // Two frames after the start from the world's lower end, less than one screen may be left:
        // the long part is skipped. The lower limit of 1 shows that the camera still glides the
        // rest.
        Assert.InRange(goal - CameraY, 1, Screen.Height);
        Play(0.6);
        Assert.Equal(goal, CameraY, 1);
    }

    [Fact]
    public void A_way_of_little_more_than_a_screen_is_shown_from_its_beginning()
    {
        StartAt(39);
        // Starts 1.3 screens below the goal. This distance is short enough to be shown in full, so
        // after two frames the camera may have moved by 100 at most.
        View.ScrollToLevelWithOffset(39, -1.3f * Screen.Height, force: true);
        Play(0.1);
        float start = CameraY;
        View.ScrollTo(39, force: false, withArrow: false);
        GameLoop.Step(2);
        Assert.InRange(CameraY - start, 0, 100);
    }

    [Fact]
    public void A_blocked_map_stands_still()
    {
        StartAt(15);
        float start = CameraY;
        View.blockScroll = true;
        Swipe(High, Low);
        HomeVisit.Scroll(3);
        Assert.Equal(start, CameraY);
    }

    [Fact]
    public void Only_a_short_tap_on_an_open_button_starts_its_level()
    {
        StartAt(5);
        var started = new List<int>();
        Core.Get<Map>()!.onLevelClick += started.Add;

        // Three tries, of which one counts: level 6 is locked, the press on 4 lasts 30 frames and
        // is no tap, and only 5 is both open and tapped briefly.
        TapAt(PlaceOf(Button(6).Node));
        Swipe(PlaceOf(Button(4).Node), PlaceOf(Button(4).Node), frames: 30);
        TapAt(PlaceOf(Button(5).Node));
        Play(1);

        Assert.Equal([5], started);
    }

    [Fact]
    public void What_is_locked_answers_a_tap()
    {
        StartAt(12);
        var (button, heard) = (Button(14), new List<string>());
        var chain = Button(13).Node.Parent!.GetBelow<LevelExtraRewardStateSwitcher>()!._chainRoot;
        AudioAssistant.Asked += heard.Add;
        foreach (var locked in (Node[])[button.Node, button.partReward.Node, chain])
        {
            // The list is emptied, not replaced, because the handler adds to this very one. Each
            // tap has to bring exactly one sound.
            heard.Clear();
            TapAt(PlaceOf(locked));
            Assert.Equal([Motions.LockedSound], heard);
        }
    }

    [Fact]
    public void A_chained_garment_sways_together_with_its_pillow()
    {
        StartAt(18);
        var garment = Button(20).Clothes!.Node;
        float rest = garment.Position.X, farthest = 0;
        TapAt(PlaceOf(garment));
        for (int frame = 0; frame < 30; frame++)
        {
            GameLoop.Step();
            // Keeps the widest swing of the 30 frames, to either side; by the last frame the
            // garment has to be back at rest.
            farthest = Math.Max(farthest, Math.Abs(garment.Position.X - rest));
        }
        Assert.InRange(farthest, 15, 30);
        Assert.Equal(rest, garment.Position.X, 1);
    }

    [Fact]
    public void The_tag_of_an_open_level_belongs_to_its_button_for_the_mouse_too()
    {
        StartAt(14);
        var (button, started) = (Button(14), new List<int>());
        Core.Get<Map>()!.onLevelClick += started.Add;
        var tag = PlaceOf(button.partReward.Node);
        Input.FeedMove(tag);
        Play(1);
        // The button grows under the mouse, though the mouse is over the tag only.
        Assert.True(button.Node.LocalScale.X > 1);

        TapAt(tag);
        // The second tap comes before the first has taken effect for long, and the level must
        // still be started just once.
        TapAt(tag);
        Play(1);
        Assert.Equal([14], started);
    }

    [Fact]
    public void New_levels_open_one_by_one_and_the_pet_leaps_to_the_last()
    {
        StartAt(3);
        Core.Get<ProfileAssistant>()!.AddLevel(2);
        EnterMap();
        // The profile already stands at 5, but the map opens the levels one after the other, so on
        // entry the button is still locked.
        Assert.True(Button(5).IsLocked);

        StepUntil(static () => !Button(4).IsLocked);
        Assert.True(Button(5).IsLocked);
        StepUntil(static () => !Button(5).IsLocked);
        Assert.Equal(5, Save.importantData.lastClickedLevel);
        Play(1.2);
        Assert.Equal(Button(5).Node.Position, View.avatar!.Node.Position);
    }

    [Fact]
    public void After_wins_in_two_locations_the_pet_waits_until_its_level_opens()
    {
        ComeFrom19To23(null);
        var seat = View.avatar!.Node.Position;
        // Stops in the first frame in which the pet has moved; by then level 23 must be open.
        StepUntil(() => View.avatar!.Node.Position != seat);
        Assert.False(Button(23).IsLocked);
    }

    [Fact]
    public void After_wins_in_two_locations_the_pet_is_on_its_level_though_the_map_opens_elsewhere()
    {
        // The map opens at level 15, away from where the pet has to go, and the pet must reach 23
        // all the same.
        ComeFrom19To23(new MapSceneContext(15, withArrow: false, scrollDown: false));
        Play(5);
        Assert.Equal(View.GetPositionForLevel(23).Y, View.avatar!.Node.Position.Y);
    }

    [Fact]
    public void A_chest_pays_once_and_gives_the_input_back()
    {
        StartAt(15);
        var gift = LevelsExtraRewardsConfig.GetLevelRewards(13, 13)[13];
        // The item itself is kept, so its quantity can be read again after the chest has been
        // opened.
        var owned = Core.Get<Inventory>()!.GetOrCreateInventoryItemByGUID(gift.rewardItem);
        int before = owned.quantity;
        var chest = Button(13).Node.Parent!.GetBelow<LevelRewardView>()!;

        TapAt(PlaceOf(chest.Node) + new Vector2(0, 100));
        Assert.False(Core.Get<Map>()!.acceptInput);
        // A second click while the chest is opening; the check on the quantity shows that it pays
        // nothing more.
        chest._button.OnClick();
        Play(3);

        Assert.Equal(before + gift.quantity, owned.quantity);
        Assert.True(Core.Get<Map>()!.acceptInput);
        Assert.False(chest.RewardParent.IsAlive());
        EnterMap();
        // On the next visit the emptied chest has no click handler any more.
        Assert.Null(Button(13).Node.Parent!.GetBelow<ColliderClickHandler>());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_garment_that_is_owned_leads_to_the_needles(bool isOnThem)
    {
        StartAt(11);
        if (isOnThem) Outfitter.PutOnNeedles(Outfitter.Scarf, minutes: 9);
        else Outfitter.Give(Outfitter.Scarf);
        EnterMap();
        PassNews();
        View.ScrollTo(10, force: true, withArrow: false);
        Play(0.5);
        var visited = new List<Scene>();
        // Listens only from here on, so the map's own loading isn't in the list, and the tap has
        // to bring exactly one.
        Core.Get<SceneManager>()!.SceneLoading += (_, to) => visited.Add(to);

        TapAt(PlaceOf(Button(10).Clothes!.Node));
        Play(0.2);

        Assert.Equal([Scene.Knitting], visited);
    }

    [Fact]
    public void The_zeppelin_flies_to_the_world_before_and_back_and_the_pet_is_always_in_one_place()
    {
        StartGame().SkipToMap();
        Outfitter.Adopt("cat_red");
        Outfitter.DressUp();
        ArriveAt(41);
        View.ScrollToDown(force: true);

        foreach (int world in (int[])[1, 2])
        {
            PassNews();
            var craft = Assert.Single(Nodes.All<ZeppelinController>());
            TapAt(PlaceOf(craft.Node) + ZeppelinController.Middle);
            StepUntil(() =>
            {
                // Runs in each frame of the flight, as part of the condition, so a pet that is
                // doubled or lost even briefly fails the test. Places are rounded, so two seats at
                // the same spot count as one.
                Assert.Single(PlacesOfPet());
                return Core.Get<Map>() is { acceptInput: true } map && map.CurrentWorld!.index == world;
            });
            Play(0.1);
            // Nothing that was hung on the camera for the flight may stay there.
            Assert.Empty(View.MapCamera.Node.Children);
            Assert.Single(PlacesOfPet());
            // The pet's level is 41, so its seat on the map is in use only in world 2.
            Assert.Equal(world == 2, View.avatar!.Node.Active);
        }

        // Where it changes from one seat to another, it may be seen in both for a moment.
        static IEnumerable<Vector2> PlacesOfPet() => Nodes.All<ZeppelinController>()
            .Where(static craft => craft.rootCat.GetBelow<Skeleton>() is { Enabled: true })
            .Select(static craft => craft.Node).Append(View.avatar!.Node).Where(static seat => seat.Active)
            .Select(static seat => Vector2.Round(seat.Position)).Distinct();
    }

    [Fact]
    public void The_zeppelin_leaves_at_the_click_if_the_pet_is_out_of_sight()
    {
        StartAt(60);
        // Level 60 lies far above the lower end, so the pet is off the screen and there is no
        // boarding to wait for.
        View.ScrollToDown(force: true);
        Play(1);
        TapAt(PlaceOf(Assert.Single(Nodes.All<ZeppelinController>()).Node) + ZeppelinController.Middle);
        Play(0.1);
        Assert.NotNull(Nodes.First<Clouds>());
    }

    [Theory]
    [InlineData(0, 200, 230, -90)]
    [InlineData(5, -195, -225, 90)]
    public void The_arrow_points_from_the_wider_side_and_goes_by_itself(float x, float from, float to, float turn)
    {
        StartAt(1);
        Core.Get<MapArrowProvider>()!.Show(new MapViewArrowBehaviour().SetTargetPosition(new Vector2(x, 0)));
        var arrow = Nodes.Named("MapArrow")!;
        // The arrow starts 200 beside its target and moves 30 further out: a target at 0 gives 200
        // and then 230, one at 5 gives -195 and then -225.
        Assert.Equal(new Vector2(from, 10), arrow.Position);
        Assert.Equal(turn, arrow.Rotation, 1);
        Play(0.5);
        Assert.Equal(to, arrow.Position.X, 0);
        Play(3);
        Assert.False(arrow.Active);
    }

    [Fact]
    public void The_arrow_goes_with_the_screen_that_it_was_shown_on()
    {
        StartAt(1);
        Core.Get<MapArrowProvider>()!.Show(new MapViewArrowBehaviour());
        Core.Get<SceneManager>()!.LoadScene(SceneName.Shop);
        // Holds if the arrow is gone and also if it is merely hidden, and is checked right after
        // the call, with no frame in between.
        Assert.False(Nodes.Named("MapArrow") is { ActiveInHierarchy: true });
    }

    [Fact]
    public void A_backdrop_shows_the_map_once_it_has_been_left()
    {
        StartAt(1);
        // Entering the map again means leaving it once, which is what gives the helper a picture
        // to show.
        EnterMap();
        var picture = Kit.NewScreen("Screen").AddElement("Map", Screen.Size, new RawImage());
        var helper = picture.Node.Add(new MapBackgroundHelper { _targetImage = picture });
        Assert.NotNull(picture.Texture);
        Assert.Null(helper._placeholder);
    }

    [Fact]
    public void Scenery_is_numbered_by_its_group()
    {
        var location = new Node("Meadow");
        var group = new Node("12", new Node(MapEditor.Folder, location));
        var pieces = Array.ConvertAll(["A", "#note", "bg", "B"], name => new Node(name, group).Add<SpriteRenderer>());
        MapEditor.Sort(location);
        // The group's name gives the first number, 12. B gets 14, so just one of the two names
        // between takes up a number, while "#note" ends at 0 and "bg" at -1.
        Assert.Equal([12, 0, -1, 14], pieces.Select(static piece => piece.SortingOrder));
    }

    [Theory]
    [InlineData("level 1 2", "x.txt:1: 'ends' has to come first")]
    [InlineData("ends 100 0\nlevel 1 2\nchest 2 1 2", "x.txt:3: the lines above have no level 2")]
    [InlineData("ends 100 0\n# A remark.\nup balloon 1 2", "x.txt:3: 'up balloon 1 2' is not understood")]
    public void A_faulty_line_of_a_location_is_named(string text, string fault)
    {
        var faults = new List<string>();
        LocationPlan.Parse("x", text, faults.Add);
        Assert.EndsWith(fault, Assert.Single(faults));
    }

    static LevelButton Button(int level) => Core.Get<Map>()!.GetLevelButton(level)!;
    static Vector2 PlaceOf(Node thing) => View.MapCamera.WorldToScreen(thing.Position);

    void StartAt(int level)
    {
        StartGame().SkipToMap();
        ArriveAt(level);
    }

    /// <summary>The map hasn't been seen between these levels.</summary>
    void ComeFrom19To23(MapSceneContext? visit)
    {
        StartAt(19);
        Reach(23);
        // Put back to 19 after the player has reached 23, so the next visit still has levels 20 to
        // 23 to open.
        Save.importantData.lastClickedLevel = Save.importantData.previousAvatarLevel = 19;
        EnterMap(visit);
        PassNews();
    }
}
