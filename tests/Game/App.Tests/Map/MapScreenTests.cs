/*
 * Checks what the player meets on arriving at the map and on leaving it: the pet's hop after a
 * win, greetings and the input lock around them, finished knitting, and endless play after the
 * last level. StartAt brings a fresh game to a level, LevelWay plays levels, and a return to the
 * map is followed by PassNews wherever greetings have to be out of the way. Results are read from
 * the live Map and MapView and from the save. Some tests load the map scene directly, because they
 * look at it while it is still busy or expect it to lead elsewhere.
 */
using static Purlpaws.Tools.MapVisit;

namespace Purlpaws.Tests.Maps;

public partial class MapScreenTests : GameTest
{
    /// <summary>
    /// Looked up at each use, so it follows the map from one visit to the next. Off the map there
    /// is nothing to find, and the "!" checks nothing at run time, so use it only while the map is
    /// open.
    /// </summary>
    static Map TheMap => Core.Get<Map>()!;
    static MapView View => TheMap.mapView!;
    static PersistedData Saved => Stage.AwaitSave();
    static UIManager Popups => Core.Get<UIManager>()!;

    [Fact]
    public void After_a_win_the_pet_hops_to_the_next_button_which_then_starts_its_level()
    {
        StartAt(11);
        LevelWay.Enter(11);
        LevelWay.Win(stars: 3);
        LevelWay.Await<GameWinUI>(seconds: 4);
        PressBack();
        AwaitScreen(SceneName.Map);
        // On arrival the pet still sits on the level just won; it hops to 12 only once the news
        // are through.
        AssertPetOn(11);
        PassNews();
        Play(5);
        AssertPetOn(12);

        // Level 13 is still locked and must start nothing. It is tried first, because the tap on
        // 12 leaves the map.
        TapOn(TheMap.GetLevelButton(13)!.Node);
        Assert.False(Core.Get<SceneManager>()!.IsInTransition);
        TapOn(TheMap.GetLevelButton(12)!.Node);
        AwaitScreen(SceneName.Game);
        Assert.Equal(12, Game.CurrentLevelNumber);
        Assert.False(Core.Exists<Map>());
    }

    [Theory]
    [InlineData(SceneName.Game)]
    [InlineData(SceneName.Knitting)]
    public void After_a_win_the_map_shows_the_pet_s_whole_way_to_the_next_level_however_long_it_is(string from)
    {
        StartAt(10);
        LevelWay.Enter(10);
        LevelWay.Win(stars: 2);
        LevelWay.Await<GameWinUI>(seconds: 4);
        if (from == SceneName.Knitting)
        {
            LevelWay.PressNext();
            AwaitScreen(from);
            Play(2);
        }
        PressBack();
        AwaitScreen(SceneName.Map);
        AssertPetOn(10);
        // The pet has to be in view both before the hop and after it, so the camera must follow
        // the way.
        Assert.Equal(0, View.IsVisible(View.avatar!.Node));
        PassNews();
        Play(5);
        AssertPetOn(11);
        Assert.Equal(0, View.IsVisible(View.avatar!.Node));
    }

    [Fact]
    public void The_first_visit_scrolls_by_itself_once_and_gives_the_input_back()
    {
        StartAt(10);
        // Clearing the flags makes this a first visit again, which brings the scroll.
        Saved.questProgressData.questFlags = QuestFlags.None;
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        StepUntil(static () => Core.Get<SceneManager>()!.IsSceneFullyLoaded);
        // Looked at as soon as the scene is loaded, while the scroll still holds both locks.
        Assert.True(View.blockScroll && !TheMap.acceptInput);
        StepUntil(static () => TheMap.acceptInput);
        Assert.True(UIEvents.Enabled);
        Assert.False(Map.CanShowMapScroll() || View.blockScroll);
        Tap("Tab play");
        AwaitScreen(SceneName.Game);
    }

    [Fact]
    public void What_greets_the_player_comes_one_at_a_time_and_nobody_unlocks_the_map_in_between()
    {
        StartAt(18);
        Reach(19);
        Saved.importantData.hasSeenDogsIntroPopup = false;
        EnterMap();
        Play(2);
        Assert.IsType<ShopPromotionUI>(Popups.ActivePopup);
        Assert.Null(Nodes.First<DogsIntroPopup>());
        // Asking for the input in the middle of the greetings must have no effect; it comes back
        // when the last popup is closed.
        TheMap.SetAcceptInput(true);
        Assert.False(TheMap.acceptInput);

        PressBack();
        StepUntil(static () => Popups.ActivePopup is DogsIntroPopup);
        ABHelper.MarkDogsIntroPopupSeen();
        Popups.ActivePopup!.HideAndDestroy();
        StepUntil(static () => TheMap.acceptInput);

        // With nothing left to tell, the second visit has to be open to input at once.
        EnterMap();
        Assert.True(TheMap.acceptInput);
    }

    [Fact]
    public void A_finished_knitting_takes_the_player_to_the_needles_unless_its_garment_is_gone()
    {
        StartAt(11);
        var needles = Saved.characterData.timeKnittingItems;
        // Finished a minute ago, but no garment has this guid. The entry has to be dropped, and
        // the player stays on the map.
        needles.Add(new() { itemRefGuid = "gone", finishKnitTime = UnbiasedTime.Now.AddMinutes(-1) });
        EnterMap();
        Assert.True(TheMap.acceptInput);
        Assert.Empty(needles);

        string scarf = Outfitter.Give(Outfitter.Scarf).referenceGUID;
        needles.Add(new() { itemRefGuid = scarf, finishKnitTime = UnbiasedTime.Now.AddMinutes(-1) });
        // Asks for the map, yet the scarf is owned and finished, so the knitting screen has to
        // come instead.
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        AwaitScreen(SceneName.Knitting);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_garment_that_gets_ready_while_the_player_looks_on_can_be_taken_off_the_needles(int hoursAsleep)
    {
        StartAt(11);
        // One minute is left over in both cases: 5 hours asleep give 301 minutes, of which the
        // clock skips 300. The 62 seconds played below cover the rest.
        Outfitter.PutOnNeedles(Outfitter.Scarf, minutes: 1 + 60 * hoursAsleep);
        EnterMap();
        View.ScrollTo(10, force: true, withArrow: false);
        var pillow = TheMap.GetLevelButton(10)!.Node.Parent!.GetBelow<LevelClothRewardStateSwitcher>()!;
        Assert.Equal((true, false), (pillow._timer.Node.Active, pillow.Plate.Active));

        MoveClock(TimeSpan.FromHours(hoursAsleep));
        Play(62);
        // Timer and plate have to change places during this same visit, without the map being
        // entered again.
        Assert.Equal((false, true), (pillow._timer.Node.Active, pillow.Plate.Active));
        TapOn(pillow.Plate);
        AwaitScreen(SceneName.Knitting);
    }

    [Fact]
    public void A_missing_level_keeps_the_player_on_the_map()
    {
        StartAt(3);
        ExpectError("Level 999 not associated with Level button");
        TheMap.OnLevelButtonClick(999, isUnlimited: false);
        Play(1);
        Assert.NotNull(Nodes.First<NetworkErrorPopup>());
        Assert.True(TheMap.acceptInput);
    }

    [Fact]
    public void Endless_play_offers_each_level_of_the_second_half_once_before_any_repeats()
    {
        StartAtTheEnd();
        // Whole-number division: with 101 levels the second half would run from 51 to 101.
        int last = LastLevel, first = last / 2 + 1;
        Assert.False(LevelsHelper.IsUnlimitedLevels());
        Core.Get<ProfileAssistant>()!.userProfile.SetStars(last, 1);
        // Sorted, one round equals the whole range, so each level was drawn exactly once, in
        // whatever order.
        Assert.Equal(Enumerable.Range(first, last - first + 1), Round().Order());
        // These are the second and third rounds, as each call draws anew; the order has to repeat.
        Assert.Equal(Round(), Round());
        Assert.Equal(371857150, LevelsHelper.StableHash(""));

        // Read after the rounds, as each draw moves it on. The endless tab has to start just this
        // level.
        int offered = Saved.importantData.currentUnlimLevel;
        EnterMap();
        PassNews();
        Assert.Equal(View.GetUnlimButtonPosition(), View.GetAvatarPosition(last, checkUnlim: true));
        Assert.True(TheMap.IsLastLevelPassed());
        Tap("Tab endless");
        AwaitScreen(SceneName.Game);
        Assert.Equal(offered, Game.CurrentLevelNumber);
        Assert.True(Core.Get<SceneManager>()!.GetScene<Game>()!.isUnlimitedLevel);

        int[] Round() =>
            [.. Enumerable.Range(first, last - first + 1)
                .Select(static _ => LevelsHelper.GetNextUnlimitedLevelNumber())];
    }

    [Fact]
    public void Endless_play_begins_anywhere_in_the_second_half()
    {
        StartAtTheEnd();
        Core.Get<ProfileAssistant>()!.userProfile.SetStars(LastLevel, 1);
        var begins = Enumerable.Range(0, 400).Select(static player =>
        {
            // With the data cleared and a new id, each of the 400 draws is the first one of a
            // different player.
            Saved.mapProgressData.unlimLevelData.Clear();
            Saved.commonData.tovariUserId = $"player {player}";
            return LevelsHelper.GetNextUnlimitedLevelNumber();
        });
        // A quarter of the levels has to be drawn by about a quarter of the players.
        int half = LastLevel / 2, quarter = half / 4;
        // Min puts the remainder into the last quarter: with 210 levels, half is 105 and quarter
        // 26, so level 210 gives 104 / 26 = 4 and is counted under 3. An empty quarter would form
        // no group, but the 400 draws would then average over 133 in the other three and break the
        // limit of 130.
        foreach (var levels in begins.GroupBy(level => Math.Min(3, (level - half - 1) / quarter)))
            Assert.InRange(levels.Count(), 70, 130);
    }

    [Fact]
    public void After_the_last_level_too_the_way_out_of_an_old_one_leads_back_beside_it()
    {
        const int old = 30;
        StartAtTheEnd();
        Core.Get<ProfileAssistant>()!.userProfile.SetStars(LastLevel, 1);
        LevelWay.Enter(old);
        LevelWay.Win(stars: 1);
        LevelWay.Await<GameWinUI>(seconds: 4);
        PressBack();
        AwaitScreen(SceneName.Map);
        // The progress stands at the last level, yet the map has to open in the world of the level
        // just left.
        Assert.Equal(Core.Get<WorldDB>()!.GetWorldWithLevel(old), TheMap.CurrentWorld);
    }

    [Fact]
    public void The_way_out_of_an_endless_level_leads_back_to_its_button()
    {
        StartAtTheEnd();
        Core.Get<ProfileAssistant>()!.userProfile.SetStars(LastLevel, 1);
        EnterMap();
        PassNews();
        float before = View.MapCamera.Node.Position.Y;
        Tap("Tab endless");
        AwaitScreen(SceneName.Game);
        Play(1);
        PressBack();
        AwaitScreen(SceneName.Map);
        Assert.Equal(before, View.MapCamera.Node.Position.Y, 1f);
    }

    [Theory]
    [InlineData(17)]
    [InlineData(39)]
    public void The_pet_hides_neither_under_the_events_badges_nor_the_next_levels_number(int level)
    {
        const float mapLeft = -768, headRadius = 90, numberRadius = 45;
        StartAt(level);
        // The pet's head has to fit between the badges on the left and the next number on the
        // right. With the next button at x = 200, the seat may be at 65 at most.
        Assert.InRange(View.avatar!.Seat.Position.X, mapLeft + EventColumn.Reach + headRadius,
            View.GetPositionForLevel(level + 1).X - numberRadius - headRadius);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    public void At_a_worlds_end_the_map_stays_there_in_a_wider_window(int level)
    {
        StartGame().SkipToMap();
        // The window has to be narrow before the player arrives, which is why StartAt isn't used
        // here.
        Screen.SetWindow(540, 960);
        ArriveAt(level);
        Screen.SetWindow(720, 960);
        Play(0.1);
        float height = View.MapCamera.Node.Position.Y;
        if (level == 1) View.ScrollToDown(force: true);
        else View.ScrollToTop(force: true);
        // If widening the window already left the camera at the world's end, scrolling there
        // changes nothing.
        Assert.Equal(height, View.MapCamera.Node.Position.Y, 1f);
    }

    /// <summary>
    /// The last level is reached but has no star yet, so endless play is still closed; tests that
    /// need it set the star themselves.
    /// </summary>
    void StartAtTheEnd()
    {
        StartGame().SkipToMap();
        ArriveAt(LastLevel);
    }

    [Fact]
    public void Asked_again_for_one_quest_the_navigator_goes_further_back_until_the_player_advances()
    {
        StartAt(8);
        var profile = Core.Get<ProfileAssistant>()!;
        for (int level = 1; level <= 9; level++)
            profile.userProfile.GetLevelData(level).stars = level is 2 or 5 ? 1 : 3;
        var navigator = new LevelNavigator();
        // Levels 5 and 2 lack stars, so they come first, going back from level 8. With none left
        // the current level is offered, and then the round starts over.
        Assert.Equal([5, 2, 8, 5], [Ask(), Ask(), Ask(), Ask()]);
        profile.AddLevel(1);
        // Without the new level the next answer would be 2; advancing makes the navigator begin
        // again at 5.
        Assert.Equal([5, 2], [Ask(), Ask()]);
        Assert.Equal(9, navigator.GetLevelForConditions("other", []));

        int Ask() => navigator.GetLevelForTrigger("quest", new GetStarTrigger(StarType.Any));
    }

    Stage StartAt(int level)
    {
        var stage = StartGame();
        stage.SkipToMap();
        ArriveAt(level);
        return stage;
    }

    /// <summary>
    /// The height is added in the map's own units before the camera turns the place into a screen
    /// point, so the thing has to be in view by now.
    /// </summary>
    static void TapOn(Node thing, float above = 0) =>
        TapAt(View.MapCamera.WorldToScreen(thing.Position + new Vector2(0, above)));

    static void AssertPetOn(int level) =>
        Assert.InRange(Vector2.Distance(View.avatar!.Node.Position, View.GetPositionForLevel(level)), 0, 40);
}
