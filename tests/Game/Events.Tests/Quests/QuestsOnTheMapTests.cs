/*
 * Follows quests across whole screens: what the map shows on arrival and in which order, and which
 * scene a quest's button, row or invitation leads to. Most tests call ArriveAt, prepare quests or
 * news, and then enter the map again or start a quest. They finish by checking that the right
 * scene or map button is in view and that the map accepts input again. Popups, announcements and
 * the progress note compete for the same moment after arrival, so waiting for one before acting on
 * the next is part of each scenario.
 */
using static Purlpaws.Tools.Quester;

namespace Purlpaws.Tests.Quests;

/// <summary>The quests' screens among the others: what the map tells on arrival, and where a quest leads.</summary>
public class QuestsOnTheMapTests : RunningQuestsTest
{
    static Map TheMap => Core.Get<Map>()!;
    static QuestController Controller => Quester.Screens;
    static QuestPopupUI? Popup => Nodes.First<QuestPopupUI>();

    /// <summary>
    /// Waits up to 15 seconds for a T and then lets it play for andThen seconds, by default long
    /// enough for a popup to take presses. Tests that act during the opening pass 0.1 instead. The
    /// type's name is handed to StepUntil to label the wait.
    /// </summary>
    static T Await<T>(double andThen = 1.5) where T : Component
    {
        StepUntil(static () => Nodes.First<T>() != null, seconds: 15, typeof(T).Name);
        Play(andThen);
        return Nodes.First<T>()!;
    }

    /// <summary>
    /// Checks the vertical position alone, the direction in which the map scrolls. The camera that
    /// shows the node converts its position to the screen.
    /// </summary>
    static void AssertInSight(IHasNode? place)
    {
        Assert.NotNull(place);
        var seen = Camera.Showing(place.Node)!.WorldToScreen(place.Node.Position);
        Assert.InRange(seen.Y, 0, Screen.Height);
    }

    /// <summary>
    /// Call this last or rely on its result: it ends by tapping the quests tab and leaves it open.
    /// The tap also proves that no leftover layer swallows input.
    /// </summary>
    static void AssertMapIsFree()
    {
        StepUntil(static () => TheMap.acceptInput, seconds: 10);
        Assert.False(Controller.SomethingShows || Controller.IsQuestUIAlive || TheMap.mapView!.blockScroll);
        Assert.True(CoinView.Current!.IsActive);
        Tap("Tab quests");
        StepUntil(static () => Controller.createdUI, seconds: 3);
    }

    static InvitationPopupUI OpenInvitation()
    {
        OpenTab();
        Nodes.First<PartyQuestCellLayout>()!.button.Click();
        return Await<InvitationPopupUI>();
    }

    static void GoHome(int level)
    {
        HomeVisit.MoveIn();
        MapVisit.Reach(level);
    }

    /// <summary>
    /// Climbs to the level from 1 instead of starting there, and skips achievements so that their
    /// popups do not mix with the ones under test. Clearing lastEventNews lets the next EnterMap
    /// announce something on the same day.
    /// </summary>
    void ArriveAt(int level)
    {
        StartAt(1);
        Stage.SkipAchievements();
        Quester.Reach(level);
        MapVisit.ArriveAt(level);
        // Forgets what was announced on arrival.
        Stage.AwaitSave().importantData.lastEventNews = default;
    }

    [Fact]
    public void On_arrival_come_rewards_then_achievements_then_announcements_and_last_the_note()
    {
        StartAt(21);
        Advance(Dailies[0], Dailies[0].targetProgress);
        // The completed one has left the list: this is the next.
        Advance(Dailies[0], 1);
        Named("birdwatcher").Children[0]!.ForceComplete();
        Schedule(running: ["long_nap"], announced: []);
        StartStreak();
        MapVisit.EnterMap();

        var (popups, seen) = (Core.Get<UIManager>()!, new List<string>());
        // Closes popup after popup with the back key and notes their types until the progress note
        // appears. The note ends the loop unclosed, because it is tapped further down.
        while (seen is not [.., nameof(QuestProgressUpdate)])
        {
            StepUntil(() => popups.IsShowingPopup, seconds: 10, string.Join(", ", seen));
            var popup = popups.ActivePopup!;
            seen.Add(popup.GetType().Name);
            if (popup is QuestProgressUpdate) break;
            Play(3);
            Assert.False(TheMap.acceptInput, $"The map takes input under the last of {string.Join(", ", seen)}");
            PressBack();
            StepUntil(() => !popup.IsAlive(), seconds: 10);
        }
        // The streak started above is missing here: one announcement is made per visit, and the
        // seasonal quest has taken it.
        Assert.Equal(["QuestPopupUI", "AchievementPopupUI", "QuestPopupUI", "QuestProgressUpdate"], seen);

        Play(2);
        Tap(Nodes.First<QuestProgressUpdate>()!._btn);
        StepUntil(static () => Controller.createdUI, seconds: 3);
    }

    [Fact]
    public void Of_two_new_events_one_is_announced_today_and_the_other_tomorrow()
    {
        ArriveAt(21);
        Schedule(running: ["long_nap"], announced: []);
        StartStreak();
        MapVisit.EnterMap();
        Await<QuestPopupUI>();
        MapVisit.PassNews();
        MapVisit.EnterMap();
        MapVisit.PassNews();
        // A second visit on the same day must not announce the streak, so it is still listed as
        // new. Moving the clock by a day releases it.
        Assert.NotEmpty(Saved.NewStreaks);

        MoveClock(TimeSpan.FromDays(1));
        MapVisit.EnterMap();
        MapVisit.PassNews();
        Assert.Empty(Saved.NewStreaks);
    }

    [Fact]
    public void A_click_that_was_meant_for_the_map_follows_no_quest_that_is_just_being_announced()
    {
        ArriveAt(21);
        Schedule(running: ["long_nap"], announced: []);
        MapVisit.EnterMap();
        var popup = Await<QuestPopupUI>(andThen: 0.1);
        // Pressed a tenth of a second after the popup appeared, where the player would still have
        // been aiming at the map. It must do nothing, while the same button works a second later.
        TapAt(ScreenAreaOf(popup._letsGo.Node).Center);
        Play(1);
        Assert.Same(popup, Popup);
        Tap(popup._letsGo);
        Play(1);
        Assert.Null(Popup);
    }

    [Fact]
    public void A_streak_that_the_player_has_found_is_not_announced()
    {
        ArriveAt(21);
        var streak = StartStreak();
        // Opens the streak's popup by way of the tab, as a click on its row would. Having been
        // seen there, the streak must not be announced on the next arrival.
        OpenTab().onCellClick!(new QuestCellData(streak.Id, isMicro: true));
        Await<QuestPopupUI>();
        PressBack();
        Play(1);
        MapVisit.EnterMap();
        Play(1);
        Assert.Null(Popup);
    }

    [Fact]
    public void The_map_waits_for_an_announcement_although_no_streak_is_new()
    {
        ArriveAt(21);
        Advance(Dailies[0], Dailies[0].targetProgress);
        Schedule(running: ["long_nap"], announced: []);
        MapVisit.EnterMap();
        Tap(Await<QuestPopupUI>(andThen: 4)._finishQuest);
        StepUntil(static () => Controller.announceShowing);
        Play(2);
        Assert.True(Controller.SomethingShows);
        // The reward popup has closed and the announcement is up. The map must stay locked across
        // the change, not just under the first popup.
        Assert.False(TheMap.acceptInput);
        Tap(Popup!._letsGo);
        Play(2);
        AssertMapIsFree();
    }

    [Fact]
    public void The_note_gives_way_to_a_popup_that_the_player_asks_for()
    {
        ArriveAt(40);
        Advance(Dailies[1], 1);
        MapVisit.EnterMap();
        Await<QuestProgressUpdate>(andThen: 0.1);
        TheMap.OnEventButtonClick(Nodes.First<EventButton>()!);
        // The limit is the point of the test: left alone, the note stays for more than three
        // seconds, so an invitation within 0.7 seconds shows that it was sent away.
        StepUntil(static () => Nodes.First<InvitationPopupUI>() != null, seconds: 0.7);
    }

    [Fact]
    public void The_note_does_not_lie_over_the_tab_that_it_points_to()
    {
        ArriveAt(21);
        Advance(Dailies[1], 1);
        MapVisit.EnterMap();
        Await<QuestProgressUpdate>(andThen: 2);
        Tap("Tab quests");
        StepUntil(static () => Controller.createdUI, seconds: 3);
        Assert.Null(Nodes.First<QuestProgressUpdate>());
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_pattern_in_another_world_is_shown_there(bool fromHome, bool hasNews)
    {
        ArriveAt(41);
        if (fromHome) GoHome(41);
        var pattern = Named("puddle_hat_pattern");
        // Moves the place where the pattern is found to level 14, far behind the player at 41, so
        // the map has to travel there.
        Named("puddle_hat_part1").EnableConditions.OfType<ConditionLevel>().First().levelNumber = 14;
        OpenTab();
        if (hasNews) Advance(Dailies[0], Dailies[0].targetProgress);
        Controller.StartQuestOnClick(pattern.guid);
        AwaitScreen(SceneName.Map);
        // The reward popup comes up on arrival and interrupts the journey. The map must still end
        // at level 14 after it is closed.
        if (hasNews) Tap(Await<QuestPopupUI>(andThen: 4)._finishQuest);
        Play(6);
        AssertInSight(TheMap.GetLevelButton(14));
        AssertMapIsFree();
    }

    [Theory]
    [InlineData(12, false)]
    [InlineData(12, true)]
    [InlineData(41, false)]
    [InlineData(41, true)]
    public void The_row_of_a_party_leads_to_its_board(int level, bool fromHome)
    {
        ArriveAt(level);
        if (fromHome) GoHome(level);
        OpenTab();
        Nodes.First<PartyQuestCellLayout>()!.Part<Button>("Play").Click();
        AwaitScreen(SceneName.Map);
        Play(6);
        AssertInSight(Nodes.First<EventButton>());
        AssertMapIsFree();
    }

    [Fact]
    public void A_tab_pressed_on_arrival_takes_no_popup_along()
    {
        ArriveAt(21);
        GoHome(21);
        Tap("Tab shop");
        AwaitScreen(SceneName.Shop);
        // The quest is completed in the shop, so its popup is due on the next arrival, which is
        // home. The tab pressed there at once must carry the player on before it opens.
        Advance(Dailies[0], Dailies[0].targetProgress);
        Tap("Tab home");
        AwaitScreen(SceneName.Cat);
        // A longer click would meet the popup.
        TapAt(ScreenAreaOf(Nodes.Named("Tab wardrobe")!).Center, frames: 1);
        // Checks every frame until the home scene is left, since a popup that flashed up briefly
        // would escape a single check.
        while (Core.Get<SceneManager>()!.CurrentScene!.SceneName == SceneName.Cat)
        {
            Assert.Null(Popup);
            GameLoop.Step();
        }
        Await<QuestPopupUI>();
        Assert.True(Core.Get<SceneManager>()!.IsSceneFullyLoaded);
    }

    [Fact]
    public void The_invitation_shows_where_a_pattern_is_found()
    {
        ArriveAt(12);
        OpenInvitation();
        Tap("Find");
        Play(3);
        AssertInSight(TheMap.GetLevelButton(14));
        AssertMapIsFree();
    }

    [Fact]
    public void An_invitation_to_a_party_that_is_over_closes_at_a_click_anywhere()
    {
        ArriveAt(20);
        var party = Named("lane_party");
        Core.Get<QuestManager>()!.GetQuest(party.PayloadText(EventButton.FINISH_QUEST_PAYLOAD_KEY))!.ForceComplete();
        // Brings the event button of the finished party into view, so that it can be clicked like
        // any other.
        TheMap.ShowMapOnEventButton(party.guid, force: true, withArrow: false);
        Play(3);
        TheMap.OnEventButtonClick(Nodes.First<EventButton>()!);
        var popup = Await<InvitationPopupUI>(andThen: 2);
        foreach (var part in new[]
            { popup.unAvailableEventName.Node, popup._unAvailableGroup.FindBelow("Picture")!, popup._tapToContinue })
            Assert.Same(popup.closeButton.Node, UIEvents.ElementAt(ScreenAreaOf(part).Center));
        TapAt(ScreenAreaOf(popup._tapToContinue).Center);
        StepUntil(() => !popup.IsAlive(), seconds: 2);
        Play(1);
        AssertMapIsFree();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_party_is_gone_to_and_its_row_pays_afterwards(bool isAnnounced)
    {
        ArriveAt(40);
        KnitPartyOutfit();
        if (isAnnounced) MapVisit.EnterMap();
        Tap((isAnnounced ? Await<InvitationPopupUI>() : OpenInvitation()).goButton);
        AwaitScreen(SceneName.MapEvent);
        Play(2);
        Tap("Finish");
        AwaitScreen(SceneName.Map);

        var popup = Await<QuestPopupUI>(andThen: 4);
        string party = Named("lane_party").guid;
        // The quest that pays is another than the party itself: it names the party's guid in its
        // payload under "quest". Single fails if there is none or more than one.
        int gift = GiftOf(Database.All.Single(quest => quest.payload?.GetValueOrDefault("quest") == party));
        int coins = Owned("coins");
        Tap(popup._finishQuest);
        StepUntil(() => !popup.IsAlive());
        Assert.Equal(coins + gift, Owned("coins"));
        Play(1);
        AssertMapIsFree();
        // Depends on AssertMapIsFree having opened the tab just before; with the tab closed there
        // would be no row in any case.
        Assert.Null(Nodes.First<PartyQuestCellLayout>());
    }

    /// <summary>
    /// An empty answer means that the needles are free and no question is expected. Otherwise a
    /// beret is being knitted, and the question is answered with its show or its finish button.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("show")]
    [InlineData("finish")]
    public void The_invitation_leads_to_the_needles_and_asks_first_if_they_are_busy(string answer)
    {
        ArriveAt(20);
        Knitter.Set(Core.Get<Inventory>()!.DiamondsItem, 20);
        Named("teapot_cosy_pattern").ForceComplete();
        if (answer != "") Outfitter.PutOnNeedles("hat_beret", minutes: 30);
        OpenInvitation();
        Tap("Knit");
        if (answer != "")
        {
            Await<TimeKnittingPopup>();
            // The question is dismissed once and asked again, so backing out must leave the
            // invitation usable.
            PressBack();
            Play(1);
            Tap("Knit");
            var question = Await<TimeKnittingPopup>();
            Tap(answer == "show" ? question._showButton : question._finishButton);
        }
        AwaitScreen(SceneName.Knitting);
        Play(2);
        Assert.Equal(answer == "" ? "hat_teapot_cosy" : "hat_beret", Knitter.Table.KnittingItem?.name);
        // With "finish", the beret is still on the table and the cosy is queued behind it as the
        // next item. In the other cases nothing is queued, be it null or empty.
        Assert.Equal(answer == "finish" ? GuidOf("item/hat_teapot_cosy") : "", Knitter.Table.NextItemGuid ?? "");
        Assert.False(Controller.IsQuestUIAlive || Controller.createdPopup);
        if (answer == "finish") return;

        PressBack();
        AwaitScreen(SceneName.Map);
        Play(3);
        AssertInSight(Nodes.First<EventButton>());
        AssertMapIsFree();
    }

    [Fact]
    public void A_general_quest_leads_to_the_wardrobe_also_from_within_it()
    {
        ArriveAt(21);
        var quest = Named("well_turned_out");
        // The first round starts from the map, the second from the wardrobe itself. A single back
        // press afterwards must reach the map, so the second round may not stack another wardrobe
        // on the first.
        for (int time = 0; time < 2; time++)
        {
            OpenTab();
            Controller.StartQuestOnClick(quest.guid);
            AwaitScreen(SceneName.Wardrobe);
            Play(1.5);
            Assert.False(Controller.IsQuestUIAlive);
        }
        PressBack();
        AwaitScreen(SceneName.Map);
    }

    [Theory]
    [InlineData(typeof(ShopPurchaseTrigger), SceneName.Shop)]
    [InlineData(typeof(FashionWeekVoteTrigger), SceneName.FashionHut)]
    [InlineData(typeof(PhotoSharedTrigger), SceneName.Cat)]
    [InlineData(typeof(ItemKnittedTrigger), SceneName.Wardrobe)]
    [InlineData(typeof(JellyCrushTrigger), SceneName.Map)]
    public void Whatever_a_daily_asks_for_its_button_leads_there(Type goal, string place)
    {
        ArriveAt(35);
        GoHome(35);
        var quest = Dailies[0];
        // Replaces what the daily asks for, so one quest serves every row. The trigger type needs
        // a constructor without parameters and must implement ITrigger.
        quest.successConditions = [new ConditionTrigger((ITrigger)Activator.CreateInstance(goal)!, 1)];
        OpenTab();
        Controller.StartQuestOnClick(quest.guid);
        AwaitScreen(place);
        Play(1.5);
        Assert.False(Controller.IsQuestUIAlive);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_quest_to_share_leads_home_and_one_for_a_photo_into_the_booth(bool isPhoto, bool fromHome)
    {
        ArriveAt(21);
        GoHome(21);
        if (!fromHome) MapVisit.ArriveAt(21);
        OpenTab();
        var quest = Named("long_nap");
        quest.questType = QuestType.SocialPromotion;
        // Only the trigger tells the two cases apart: the quest type is SocialPromotion in both. A
        // photo must open the booth with its Emotion Tab, while sharing stays at home and shows
        // the arrow to the map.
        quest.SuccessConditions.OfType<ConditionTrigger>().First().trigger =
            isPhoto ? new PhotoSharedTrigger() : new ShareTrigger();
        Controller.StartQuestOnClick(quest.guid);
        AwaitScreen(SceneName.Cat);
        Play(1);
        Assert.False(Controller.IsQuestUIAlive);
        Assert.Equal(isPhoto, Nodes.Named("Emotion Tab") != null);
        Assert.Equal(PanelType.Cat, Core.Get<UIBottomPanelManager>()!.SelectedTab);
        if (!isPhoto) Assert.NotNull(Nodes.Named("MapArrow"));
    }
}
