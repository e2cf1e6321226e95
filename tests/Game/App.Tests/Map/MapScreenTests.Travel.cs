/*
 * Plays trips between worlds in the running game: the flight after a finished world, rides by
 * zeppelin button, jumps by the level navigator, and the ways back from a party's board. A test
 * sets up its player with StartAt, changes the save or the open screen, and lets game time pass
 * with Play, StepUntil or PassNews before it looks at the map. AddLevel alone moves nothing on
 * screen: the map has to be entered again, and the flight comes during PassNews. The world's index
 * is therefore read on both sides of that call.
 */
using static Purlpaws.Tools.MapVisit;

namespace Purlpaws.Tests.Maps;

public partial class MapScreenTests
{
    [Fact]
    public void The_zeppelin_flies_once_by_itself_when_a_world_is_finished_and_then_both_ways_at_a_tap()
    {
        StartAt(40);
        // The button to the next world is looked up at the top of the map, and its light has to be
        // off while level 40 is unfinished.
        View.ScrollToTop(force: true);
        Play(0.5);
        Assert.False(IsLandingLit());
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        // The player now stands at 41, in world 2. Opening the map at 40 shows world 1 first, so
        // the flight can be seen as a change of index from 1 to 2.
        EnterMap(new MapSceneContext(40, withArrow: false, scrollDown: false));
        Assert.Equal(1, TheMap.CurrentWorld!.index);
        PassNews();
        Assert.Equal(2, TheMap.CurrentWorld!.index);
        Play(3);
        AssertPetOn(41);

        Fly(WorldType.Previous, toWorld: 1);
        Assert.NotNull(TheMap.GetLevelButton(40));
        // The pet sits on level 41, so its node has to be off while world 1 is shown.
        Assert.False(View.avatar!.Node.Active);
        View.ScrollToTop(force: true);
        Play(0.5);
        Assert.True(IsLandingLit());
        Fly(WorldType.Next, toWorld: 2);
        // A further visit must neither fly again nor fall back to world 1.
        EnterMap();
        PassNews();
        Assert.Equal(2, TheMap.CurrentWorld!.index);

        static bool IsLandingLit() => TheMap.GetInitedZeppelinButton(WorldType.Next)!.Node.Find("Light")!.Active;

        static void Fly(WorldType way, int toWorld)
        {
            Play(1);
            TapOn(TheMap.GetInitedZeppelinButton(way)!.Node, above: 300);
            // The lock has to be there right after the tap. Without this check the wait below
            // could end at once, before a flight had begun.
            Assert.False(TheMap.acceptInput);
            StepUntil(static () => TheMap.acceptInput);
            Assert.Equal(toWorld, TheMap.CurrentWorld!.index);
            // The save has to name the new world too, not just the map on screen.
            Assert.Equal(TheMap.CurrentWorld.worldGUID, Saved.mapProgressData.currentWorld);
        }
    }

    [Fact]
    public void News_never_come_between_a_finished_world_and_the_flight_to_the_next()
    {
        StartAt(40);
        var dailies = Quester.Dailies;
        dailies.ForEach(static daily => daily.ForceComplete());
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        EnterMap();
        PassNews();
        Assert.Equal(2, TheMap.CurrentWorld!.index);
        // The flight has come, yet the finished dailies still wait in the save; only the next
        // visit pays them.
        Assert.All(dailies, static daily => Assert.True(IsUnpaid(daily)));
        EnterMap();
        PassNews();
        Assert.DoesNotContain(dailies, IsUnpaid);

        // A finished quest's guid stays in this list until its reward has been handed out.
        static bool IsUnpaid(Quest daily) => Saved.questProgressData.completedQuestsGUIDs.Contains(daily.guid);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void From_a_worlds_last_level_every_way_leads_past_its_open_party_to_the_flight(bool byCross)
    {
        StartAt(40);
        // A first star would bring the page of a win streak.
        Core.Get<ProfileAssistant>()!.userProfile.SetStars(40, 1);
        LevelWay.Enter(40);
        // Unless this scarf is on the needles, it bars the way.
        Outfitter.PutOnNeedles("scarf_tape_measure", minutes: 30);
        LevelWay.Win(stars: 3);
        LevelWay.Await<GameWinUI>(seconds: 4);
        // The cross and the next button must both end on the map, still in world 1, with the
        // invitation coming before the flight.
        if (byCross) PressBack();
        else LevelWay.PressNext();
        AwaitScreen(SceneName.Map);
        Assert.Equal(1, TheMap.CurrentWorld!.index);
        LevelWay.Await<InvitationPopupUI>(seconds: 2);
        PassNews();
        Assert.Equal(2, TheMap.CurrentWorld!.index);
    }

    [Fact]
    public void Play_at_home_leads_to_the_flight_too_and_to_the_map_s_own_tab()
    {
        StartAt(40);
        HomeVisit.GoHome();
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        // A popup with that button can be opened from the quests, too.
        Quester.OpenTab();
        // The current level is 41, in a world not yet flown to, so this call has to end on the map
        // instead of in the game.
        LevelsHelper.PlayCurrentLevel();
        AwaitScreen(SceneName.Map);
        var bar = Core.Get<UIBottomPanelManager>()!;
        Assert.Equal(PanelType.Play, bar.SelectedTab);
        Assert.DoesNotContain(PanelType.Quest, bar.LastTabs);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_navigator_jumps_to_a_level_of_another_world_also_from_behind_clouds(bool hasClouds)
    {
        StartAt(45);
        if (hasClouds) View.ShowDLCClouds(force: true).Forget();
        Play(0.2);
        new LevelNavigator().GoToLevel(14);
        Assert.False(TheMap.acceptInput);
        // Input and clouds are awaited together, as the jump is over only when both conditions
        // hold in the same frame.
        StepUntil(static () => TheMap.acceptInput && !View.HasClouds);
        // IsVisible answers with a number, and 0 means that the node is in view.
        Assert.Equal(0, View.IsVisible(TheMap.GetLevelButton(14)!.Node));
        Assert.False(View.avatar!.Node.Active);
    }

    [Fact]
    public void On_the_way_to_another_world_the_counters_open_nothing()
    {
        StartAt(45);
        var crown = TheMap.MapCoinView!._fpButton;
        new LevelNavigator().GoToLevel(14);
        Play(0.2);
        // This tap goes to the button's place on the screen during the trip and must have no
        // effect. The later tap on the same button shows that it does work once the trip is over.
        TapAt(ScreenAreaOf(crown.Node).Center);
        StepUntil(static () => TheMap.acceptInput);
        Assert.Null(Nodes.First<FpGuideUI>());
        Tap(crown);
        LevelWay.Await<FpGuideUI>();
    }

    [Fact]
    public void A_jump_that_begins_during_the_greeting_keeps_the_input_to_its_own_end()
    {
        StartAt(45);
        Saved.importantData.hasSeenDogsIntroPopup = false;
        EnterMap();
        var dogs = LevelWay.Await<DogsIntroPopup>(seconds: 1);
        // The jump starts while the popup is still open. Closing the popup then ends the greeting
        // in mid-jump, and that end must not hand back the input which the jump still holds.
        new LevelNavigator().GoToLevel(14);
        ABHelper.MarkDogsIntroPopupSeen();
        dogs.Node.Destroy();
        Play(0.3);
        TapAt(ScreenAreaOf(Nodes.Named("Tab shop")!).Center);
        Assert.False(TheMap.acceptInput || TheMap.IsOpeningSomething);

        StepUntil(static () => TheMap.acceptInput);
        Assert.False(View.HasClouds);
        Tap("Tab shop");
        AwaitScreen(SceneName.Shop);
    }

    [Fact]
    public void Leaving_in_the_middle_of_a_trip_leaves_nothing_locked_or_loaded()
    {
        StartAt(41);
        Play(1);
        // Called directly, so the trip is surely under way when the shop is loaded one second
        // later.
        TheMap.OnMoveToPrevWorld(TheMap.GetInitedZeppelinButton(WorldType.Previous));
        Play(1);
        Core.Get<SceneManager>()!.LoadScene(SceneName.Shop);
        AwaitScreen(SceneName.Shop);
        // Scenery is held under names that begin with "location/"; none of it may outlive the
        // broken-off trip.
        Assert.DoesNotContain(Assets.Held, static held => held.StartsWith("location/"));

        EnterMap();
        PassNews();
        Tap("Tab play");
        AwaitScreen(SceneName.Game);
    }

    [Fact]
    public void After_a_party_in_an_earlier_world_the_map_stays_at_its_board()
    {
        StartAt(45);
        KnitForParty();
        // The player is at 45, in world 2, but the map is opened at 40 to reach the board in world
        // 1. The return from the party has to keep that world.
        EnterMap(new MapSceneContext(40, withArrow: false, scrollDown: false));
        PassNews();
        TheMap.ShowMapOnEventButton(Party.guid, force: true, withArrow: false);
        Play(1);
        TapOn(Nodes.First<EventButton>()!.Node, above: 200);
        Play(3);
        Tap(Nodes.First<InvitationPopupUI>()!.goButton);
        AwaitScreen(SceneName.MapEvent);
        Play(2);
        Tap("Finish");
        AwaitScreen(SceneName.Map);
        PassNews();
        Assert.Equal(1, TheMap.CurrentWorld!.index);
        Assert.Equal(0, View.IsVisible(Nodes.First<EventButton>()!.Node));
    }

    [Fact]
    public void A_partys_gift_comes_right_after_it_before_the_flight_and_whatever_was_told_today()
    {
        StartAt(40);
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        TheMap.greetings.HasPlayed = false;
        TheMap.greetings.Watch("the daily gift");
        TheMap.greetings.Watch("the calendar");
        FinishParty();
        // The gift's popup has to appear while world 1 is still shown; the flight follows in
        // PassNews.
        LevelWay.Await<QuestPopupUI>(seconds: 2);
        Assert.Equal(1, TheMap.CurrentWorld!.index);
        PassNews();
        Assert.Equal(2, TheMap.CurrentWorld!.index);
        Assert.Empty(Saved.questProgressData.completedQuestsGUIDs);
    }

    [Fact]
    public void Whoever_is_sent_elsewhere_by_a_popup_is_not_flown_away()
    {
        StartAt(80);
        Core.Get<ProfileAssistant>()!.AddLevel(1);
        Saved.importantData.hasSeenDogsIntroPopup = false;
        EnterMap();
        var dogs = LevelWay.Await<DogsIntroPopup>(seconds: 2);
        // Two moves now compete: the flight due after level 80 and this jump to 14. The jump has
        // to win, with level 14 still in view after the news.
        new LevelNavigator().GoToLevel(14);
        ABHelper.MarkDogsIntroPopupSeen();
        dogs.Node.Destroy();
        PassNews();
        Play(1);
        Assert.Equal(1, TheMap.CurrentWorld!.index);
        Assert.Equal(0, View.IsVisible(TheMap.GetLevelButton(14)!.Node));
    }

    [Theory]
    [InlineData("Box 1")]
    [InlineData("Finish")]
    public void The_board_invites_to_the_party_which_pays_everything_once_at_the_first_click(string first)
    {
        var stage = StartAt(40);
        KnitForParty();
        Saved.questProgressData.shownReadyPartyQuests.Add(Party.guid);
        TheMap.ShowMapOnEventButton(Party.guid, force: true, withArrow: false);
        Play(1);
        TapOn(Nodes.First<EventButton>()!.Node, above: 200);
        Play(2);
        // The first invitation is turned down, so the second tap proves that the board invites
        // again.
        PressBack();
        Play(0.5);

        TapOn(Nodes.First<EventButton>()!.Node, above: 200);
        Play(3);
        Tap(Nodes.First<InvitationPopupUI>()!.goButton);
        AwaitScreen(SceneName.MapEvent);
        // Taken before the first click: what is owned plus what is due. With 2 owned and a gift of
        // 3, the entry is 5. ToDictionary throws on a repeated key, so the rewards must name
        // distinct items.
        var due = Party.GetItemRewards().ToDictionary(
            static gift => gift.ItemGuid!, static gift => Owned(gift.ItemGuid!) + gift.Quantity);
        Play(2);
        Tap(first);
        // Whoever closes the game now has all that comes out of the boxes.
        AssertPaid();
        Play(4);
        if (first != "Finish") Tap("Finish");
        // The same totals must still hold after the remaining boxes and the finish; a second
        // payment would raise them.
        AssertPaid();
        AwaitScreen(SceneName.Map);
        Assert.True(Core.Get<UIManager>()!.CanShowPopup || Popups.IsShowingPopup);

        stage.Restart();
        stage.SkipToMap();
        GoToParty();
        Play(2);
        // Closes the popup of the party's own quest, which is over too.
        PressBack();
        Play(2);
        // AssertPaid reads this variable when it is called, so from here on it compares with what
        // is owned now. Leaving the party a second time must add nothing.
        due = due.Keys.ToDictionary(static item => item, Owned);
        PressBack();
        AwaitScreen(SceneName.Map);
        AssertPaid();

        void AssertPaid() => Assert.Equal(due, due.Keys.ToDictionary(static item => item, Owned));

        // An item that the inventory doesn't know counts as 0.
        static int Owned(string item) => Core.Get<Inventory>()!.GetInventoryItemByBaseGUID(item)?.quantity ?? 0;
    }

    static void FinishParty()
    {
        KnitForParty();
        // Goes to the party without board or invitation, by handing the scene its quest directly.
        // It ends on the map, before any news have been passed.
        Core.Get<SceneManager>()!.LoadScene(SceneName.MapEvent, new EventSceneContext
        {
            QuestGuid = Party.guid,
            MapQuestGuid = Party.guid,
        });
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        AwaitScreen(SceneName.MapEvent);
        Play(2);
        Tap("Finish");
        AwaitScreen(SceneName.Map);
    }
}
