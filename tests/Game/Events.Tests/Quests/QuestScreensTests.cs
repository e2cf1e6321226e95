/*
 * Runs the quest controller inside a started game: the run of popups for completed quests, the
 * quests tab and its rows, announcements, and the progress note. A test advances quests or moves
 * the clock, lets the controller react, and compares owned items, saved guid lists and the nodes
 * on screen. Completing a quest shows nothing by itself; CheckCompletedQuests starts the run, and
 * SomethingShows stays true until its last popup has gone. Payments are measured as the difference
 * from a coin count taken beforehand, and several tests restart the game to see what was really
 * saved.
 */
using SkiaSharp;
using static Purlpaws.Tools.Quester;

namespace Purlpaws.Tests.Quests;

public class QuestScreensTests : RunningQuestsTest
{
    /// <summary>
    /// This and the properties below look their object up at each use, so no test holds on to an
    /// old one across Restart or after a popup has been replaced.
    /// </summary>
    static QuestController Controller => Core.Get<QuestController>()!;
    static QuestPopupUI? Popup => Nodes.First<QuestPopupUI>();
    static Quest EasyLevels => Named("easy_levels");

    /// <summary>
    /// Holds one entry per row, so names repeat: three dailies give "NonRegular Row" three times,
    /// and tests count them.
    /// </summary>
    static List<string> Rows => [.. Nodes.All<QuestCellLayout>().Select(static row => row.Node.Name)];

    /// <summary>
    /// Needs an open tab; without such a row the lookup yields null and the test fails here.
    /// </summary>
    static QuestCellLayout FirstDaily => Nodes.Named("NonRegular Row")!.Get<QuestCellLayout>()!;

    static void Complete(Quest quest) => Advance(quest, quest.targetProgress);

    /// <summary>
    /// Waits for the popup to exist and then three seconds more, because presses during its opening
    /// are ignored.
    /// </summary>
    static void AwaitPopup()
    {
        StepUntil(static () => Popup != null);
        Play(3);
    }

    /// <summary>Presses finish twice, and the back key as well.</summary>
    static void FinishImpatiently()
    {
        AwaitPopup();
        // Kept in a variable because Popup may already return the next popup of the run while this
        // one is going; the wait at the end must be for this very one.
        var popup = Popup!;
        popup.FinishQuestOnClick();
        popup.FinishQuestOnClick();
        PressBack();
        StepUntil(() => !popup.IsAlive());
    }

    [Fact]
    public void Completed_quests_are_shown_in_turn_and_each_pays_once()
    {
        StartAt(21);
        // Both quests are fetched before anything is completed: a completed daily leaves the list,
        // and Dailies[1] would then be another quest.
        var (easy, medium) = (EasyLevels, Dailies[1]);
        var told = new List<string>();
        Controller.onQuestFinishClick += told.Add;
        Controller.onQuestCompleteFinish += () => told.Add("last");
        Controller.onNoCompletedQuestFound += () => told.Add("over");
        Complete(easy);
        Complete(medium);
        int coins = Owned("coins");
        Assert.True(QuestController.HaveCompletedQuests());

        Controller.CheckCompletedQuests(afterPurchase: false);
        FinishImpatiently();
        // Two clicks and a back press must add one gift, and the second quest's gift must not be
        // in the sum yet.
        Assert.Equal(coins + GiftOf(EasyLevels), Owned("coins"));
        // Asking again in the middle of a run must not start a second one: told later holds each
        // guid, "last" and "over" just once.
        Controller.CheckCompletedQuests(afterPurchase: false);
        Assert.True(Controller.SomethingShows);
        FinishImpatiently();

        Assert.Equal([easy.guid, medium.guid, "last", "over"], told);
        Assert.False(Controller.SomethingShows || QuestController.HaveCompletedQuests());
    }

    [Fact]
    public void Coins_are_counted_only_as_they_reach_their_counter()
    {
        StartAt(21);
        Complete(EasyLevels);
        Controller.CheckCompletedQuests(afterPurchase: false);
        AwaitPopup();
        string before = CoinView.Current!._coinCount.text;
        Popup!.FinishQuestOnClick();
        Play(0.5);
        // Half a second after the click the bar must still show the old number. It may show the
        // owned amount only when the run has ended, so payment and display are separate steps.
        Assert.Equal(before, CoinView.Current._coinCount.text);
        StepUntil(static () => !Controller.SomethingShows);
        Assert.Equal($"{Owned("coins")}", CoinView.Current._coinCount.text);
    }

    [Fact]
    public void A_daily_that_a_won_level_completes_is_paid_before_the_level_is_left()
    {
        StartAt(21);
        var daily = EasyLevels;
        // One step short of the target, so that winning the level supplies the last one and the
        // popup has to come up over the win screen.
        Advance(daily, daily.targetProgress - 1);
        LevelWay.Enter(21);
        LevelWay.ReachGoal();
        LevelWay.Await<GameWinUI>(seconds: 15);
        Tap("Streak Place/Continue");
        LevelWay.PressNext();
        AwaitPopup();
        Play(3);
        int coins = Owned("coins");
        Tap(Popup!._finishQuest);
        StepUntil(static () => !Controller.SomethingShows);
        Assert.Equal(coins + GiftOf(EasyLevels), Owned("coins"));
        StepUntil(static () => Nodes.First<GameWinUI>() == null);
    }

    /// <summary>
    /// Without a press, the quest is still owed after the restart and its popup comes again. With a
    /// press, the payment must already be saved, and the new check must not pay a second time.
    /// Either way the total rises by one gift.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_closed_over_the_popup_pays_once_all_the_same(bool hasPressed)
    {
        StartAt(21);
        int coins = Owned("coins");
        Complete(EasyLevels);
        Controller.CheckCompletedQuests(afterPurchase: false);
        AwaitPopup();
        if (hasPressed) Popup!.FinishQuestOnClick();

        Restart();
        Controller.CheckCompletedQuests(afterPurchase: false);
        if (!hasPressed) FinishImpatiently();
        MapVisit.PassNews();
        Assert.Equal(coins + GiftOf(EasyLevels), Owned("coins"));
        Assert.Contains(EasyLevels.guid, Saved.consumedQuestsGUIDs);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_stage_of_a_streak_is_saved_as_taken_with_its_payment(bool isStreakOver)
    {
        StartAt(21);
        var streak = StartStreak();
        streak.SetProgress(3);
        if (isStreakOver)
        {
            // Ends the streak now and has the controller take note without waiting for its next
            // update. The stage was reached before the end, so it must still be paid.
            WinStreakSettings.Data.Collection[0]._endTime = new(UnbiasedTime.ServerTime);
            Core.Get<WinStreaksController>()!.CheckStatus();
            Assert.DoesNotContain(streak, Core.Get<WinStreaksController>()!.ActiveStreaks);
        }
        int coins = Owned("coins");
        Controller.CheckCompletedQuests(afterPurchase: false);
        AwaitPopup();
        Popup!.FinishQuestOnClick();

        // No frame is played between the click and the restart, so the coins and the mark that the
        // stage is taken must be saved by the click itself. If only one of them were, the coins or
        // the consumed streak below would be wrong.
        Restart();
        Assert.Equal(coins + 100, Owned("coins"));
        Assert.Equal(3, Assert.Single(Saved.consumedStreaks).progress);
        Assert.Empty(Saved.interimStreaks);
    }

    [Fact]
    public void A_seasonal_quest_is_announced_once_a_day_and_compensated_when_it_ends()
    {
        StartAt(21);
        Schedule(running: ["long_nap"], announced: []);
        Assert.True(Controller.CheckAnnounce());
        AwaitPopup();
        PressBack();
        StepUntil(static () => !Controller.announceShowing);
        Assert.False(Controller.CheckAnnounce());

        var nap = Named("long_nap");
        // Integer division, rounded up: a target of 5 gives 3, a target of 100 gives 50.
        Advance(nap, to: (nap.targetProgress + 1) / 2);
        // Compensation is reckoned in hundredths of the progress, so half the way counts 50 times
        // quantityPerType; with a quantityPerType of 2 that is 100 coins.
        int coins = Owned("coins"), half = 50 * nap.GetCompensationReward()!.quantityPerType;
        // Eight days take the clock past the end of the season, which turns the unfinished quest
        // into one that is owed compensation.
        WaitUntil(UnbiasedTime.Now.AddDays(8));
        Controller.CheckCompletedQuests(afterPurchase: false);
        FinishImpatiently();
        Assert.Equal(coins + half, Owned("coins"));
        Assert.Equal(0, Owned("pattern_lavender"));
        Assert.False(Timed.HaveOverdueSeasonalQuest(out _));
    }

    [Fact]
    public void A_season_to_come_is_announced_as_such_and_its_banner_is_no_button_yet()
    {
        StartAt(21);
        Schedule(running: ["lanterns"], announced: ["sea_yarn"]);
        var list = OpenTab().Node;
        var banners = list.GetAllBelow<SeasonalQuestCellLayout>(inactive: true).ToList();
        Play(2);
        Assert.Equal("Coming soon", list.FindBelow("Separator")!.GetBelow<TextProxy>()!.text);
        // The first banner cannot be pressed and the second can. Comparing the whole list also
        // fixes their number at two.
        Assert.Equal([false, true], banners.ConvertAll(static banner => banner.button.Enabled));
    }

    [Fact]
    public void An_accessory_is_put_on_the_pet_before_the_run_goes_on()
    {
        StartAt(21);
        // Swaps the item inside the quest's own reward, so the normal payment path hands out an
        // accessory and has to run the dressing sequence.
        EasyLevels.GetItemRewards()[0].Item!.DefaultValue =
            new Configuration.Item { ItemGuid = GuidOf("item/accessory_ribbon"), Quantity = 1 };
        Complete(EasyLevels);
        Controller.CheckCompletedQuests(afterPurchase: false);
        AwaitPopup();
        Popup!.FinishQuestOnClick();
        StepUntil(static () => Nodes.First<UiDressingCatSequenceController>() != null);
        Dresser.TapThroughCelebration();
        // The run counts as showing until the celebration has been tapped through; only then is
        // the accessory looked for among the owned items.
        StepUntil(static () => !Controller.SomethingShows);
        Assert.Equal(1, Owned("accessory_ribbon"));
    }

    [Fact]
    public void An_accessory_keeps_its_size_on_the_way_to_the_pet()
    {
        StartAt(21);
        Complete(QuestStage.Reward(EasyLevels, "item/accessory_ribbon", 1));
        Controller.CheckCompletedQuests(afterPurchase: false);
        AwaitPopup();
        var accessory = Popup!.RewardItemView!.Node;
        Popup.FinishQuestOnClick();
        StepUntil(static () => Nodes.First<UiDressingCatSequenceController>() != null);
        // Each frame is compared with the one before it, so a gradual change passes while a jump
        // fails: going from 1.0 to 1.5 in one frame gives a ratio of 1.5, far above 1.05.
        for (int frame = 0; frame < 60; frame++)
        {
            float before = accessory.WorldScale.X;
            GameLoop.Step();
            Assert.InRange(accessory.WorldScale.X / before, 0.95f, 1.05f);
        }
    }

    [Fact]
    public void A_run_waits_for_an_open_popup_and_outlives_one_that_is_swept_away()
    {
        StartAt(21);
        // This popup is opened apart from any run. The run that is started next has to wait for
        // it.
        Controller.InstantiateQuestPopup(Dailies[1].guid, Quest.State.Active, null);
        AwaitPopup();
        Complete(EasyLevels);
        Controller.CheckCompletedQuests(afterPurchase: false);
        Play(1);
        // Destroys the node without closing the popup in the usual way. The waiting run must
        // notice that it has gone rather than wait for a closing event.
        Popup!.Node.Destroy();

        FinishImpatiently();
        Assert.False(Controller.SomethingShows);
        Assert.Contains(EasyLevels.guid, Saved.consumedQuestsGUIDs);
    }

    [Fact]
    public void Rows_stop_being_new_once_seen_and_open_their_popup_again_and_again()
    {
        StartAt(21);
        var daily = EasyLevels;
        Assert.Contains(daily.guid, Saved.newQuestsGUIDs);
        int news = Controller.GetNewQuestCount();
        var list = OpenTab().Node.GetBelow<ScrollView>()!;
        // Scrolls the dailies into view, since a row stops being new by being seen, not by the tab
        // being opened. At least three fewer quests must then count as new.
        list.VerticalPosition = 0.3f;
        Play(0.5);
        Assert.Contains(daily.guid, Saved.activeQuestsGUIDs);
        Assert.True(Controller.GetNewQuestCount() <= news - 3);

        var row = FirstDaily;
        for (int time = 0; time < 2; time++)
        {
            // Two clicks in a row must open one popup. The count below includes inactive nodes, so
            // a hidden second one would be found too.
            row.button.Click();
            row.button.Click();
            AwaitPopup();
            Assert.Single(Nodes.All<QuestPopupUI>(inactive: true));
            PressBack();
            StepUntil(static () => Popup == null);
        }
        Play(0.5);
        // The popup has gone, so this back press reaches the tab and closes it.
        PressBack();
        Assert.False(Controller.IsQuestUIAlive);
    }

    [Fact]
    public void A_streak_leaves_the_open_tab_when_its_time_is_over()
    {
        StartAt(21);
        var streak = StartStreak();
        var end = WinStreakSettings.GetStreakData(streak.Id)!._endTime.DateTime;
        // MoveClock takes a span, not a time: the difference puts the clock five seconds before
        // the end. The rows are still there when the tab opens and must vanish during the eight
        // seconds played later.
        MoveClock(end.AddSeconds(-5) - UnbiasedTime.ServerTime);
        Play(1);
        OpenTab();
        // One for each stage, and one for the small gifts of every win.
        Assert.Equal(streak.Stages.Count + 1, Rows.Count(static row => row == "Streak Row"));
        Play(8);
        Assert.DoesNotContain("Streak Row", Rows);
    }

    [Fact]
    public void A_streak_that_has_just_ended_is_no_longer_on_the_tab()
    {
        StartAt(21);
        // The end lies one second back and CheckStatus is not called, so the tab has to leave the
        // streak out even before the controller's next update.
        WinStreakSettings.GetStreakData(StartStreak().Id)!._endTime = new(UnbiasedTime.ServerTime.AddSeconds(-1));
        OpenTab();
        Assert.DoesNotContain("Streak Row", Rows);
    }

    [Fact]
    public void A_contest_that_ended_out_of_sight_leaves_the_tab_once_its_row_is_seen()
    {
        StartAt(45);
        MoveClock(Entrant.AwaitWeek().End - UnbiasedTime.ServerTime - TimeSpan.FromMinutes(1));
        var list = OpenTab().Node.GetBelow<ScrollView>()!;
        Assert.Contains("FashionWeek Row", Rows);
        // Positions 0 and 1 are the two ends of the list. The row is scrolled out of sight, the
        // contest ends meanwhile, and scrolling back must remove the row instead of showing it.
        list.VerticalPosition = 0;
        Play(0.5);
        MoveClock(TimeSpan.FromMinutes(1));
        Play(2);
        list.VerticalPosition = 1;
        Play(1);
        Assert.DoesNotContain("FashionWeek Row", Rows);
    }

    [Fact]
    public void The_guide_to_fashion_power_opens_over_the_tab()
    {
        StartAt(21);
        var tab = OpenTab();
        Tap("Guide");
        Play(1);
        Assert.NotNull(Nodes.First<FpGuideUI>());
        PressBack();
        Play(1);
        Assert.Null(Nodes.First<FpGuideUI>());
        Assert.True(tab.IsAlive());
    }

    [Fact]
    public void The_open_tab_turns_to_the_new_dailies_at_two()
    {
        StartAt(21);
        var (tab, yesterdays) = (OpenTab(), Dailies);
        // Sets the clock two seconds before the reset: after one second the old tab must still
        // live, and three seconds later it must have been replaced.
        MoveClock(Timed.NextDailyResetTime - UnbiasedTime.Now - TimeSpan.FromSeconds(2));
        Play(1);
        Assert.True(tab.IsAlive());
        Play(3);
        Assert.False(tab.IsAlive());
        Assert.Empty(Dailies.Intersect(yesterdays));
        Assert.Equal(3, Rows.Count(static row => row == "NonRegular Row"));
    }

    [Fact]
    public void The_tab_turns_only_once_the_popup_over_it_has_gone()
    {
        StartAt(21);
        StartStreak();
        var tab = OpenTab();
        Nodes.Named("Streak Row")!.Get<QuestCellLayout>()!.button.Click();
        AwaitPopup();
        MoveClock(Timed.NextDailyResetTime - UnbiasedTime.Now);
        Play(3);
        PressBack();
        Play(2);
        Assert.Null(Popup);
        // A tab exists, but not the one opened above: it was rebuilt after the popup had closed,
        // not beneath it.
        Assert.True(Controller.createdUI && !tab.IsAlive());
    }

    [Fact]
    public void The_popup_of_a_daily_closes_when_its_day_is_over()
    {
        StartAt(21);
        OpenTab();
        FirstDaily.button.Click();
        AwaitPopup();
        WaitUntil(Timed.NextDailyResetTime.AddSeconds(5));
        Play(2);
        Assert.Null(Popup);
        Assert.True(Controller.createdUI);
    }

    [Fact]
    public void The_popup_of_a_streak_closes_when_its_time_is_over()
    {
        StartAt(21);
        var settings = WinStreakSettings.GetStreakData(StartStreak().Id)!;
        OpenTab();
        Nodes.Named("Streak Row")!.Get<QuestCellLayout>()!.button.Click();
        AwaitPopup();
        settings._endTime = new(UnbiasedTime.ServerTime);
        // The controller looks at the streaks at intervals, so a whole interval has to pass, with
        // two seconds left for the popup to close.
        Play(WinStreaksController.UpdateIntervalSec + 2);
        Assert.Null(Popup);
        Assert.True(Controller.createdUI);
    }

    [Fact]
    public void A_row_shows_the_alternative_when_nothing_is_left_to_draw()
    {
        StartAt(21);
        var coins = new Configuration.Item { ItemGuid = GuidOf("item/coins"), Quantity = 70 };
        // A random reward with nothing to draw from, only an alternative. The row must show that
        // item's quantity, 70, and remain clickable.
        EasyLevels.rewards = [new RandomReward { AlternativeItem = new ConfigItem { DefaultValue = coins } }];
        OpenTab().Node.GetBelow<ScrollView>()!.VerticalPosition = 0.3f;
        Play(1);
        Assert.Equal("70", FirstDaily.Part<TextProxy>("Digits").text);
        Assert.True(FirstDaily.button.Enabled);
    }

    [Fact]
    public void The_tab_fills_up_with_what_the_next_levels_bring()
    {
        StartAt(1);
        Quester.Reach(12);
        Assert.Equal([18, 28], Controller.CheckQuests().Keys);
        OpenTab();
        // The party and the pattern being collected are active, which leaves room for two.
        Assert.Equal(["Party Row", "Regular Row", "Regular Row"], Rows);
    }

    [Fact]
    public void A_party_that_is_ready_gilds_the_badge_and_invites_once()
    {
        StartAt(12);
        Assert.Equal(0, Controller.GetCompleteMapQuests());
        KnitPartyOutfit();
        Assert.Equal(1, Controller.GetCompleteMapQuests());

        Assert.True(Controller.CheckAnnounce());
        StepUntil(static () => Nodes.First<InvitationPopupUI>() != null);
        Play(1.5);
        PressBack();
        StepUntil(static () => !Controller.announceShowing);
        // The invitation was closed without an answer, and the party is still ready; having been
        // shown is enough to keep it from being announced again.
        Assert.False(Controller.CheckAnnounce());
    }

    [Fact]
    public void Starting_a_daily_at_home_leads_to_the_map()
    {
        StartAt(21);
        HomeVisit.MoveIn();
        OpenTab();
        FirstDaily.Part<Button>("Play").Click();
        AwaitScreen(SceneName.Map);
        Assert.False(Controller.IsQuestUIAlive);
    }

    [Fact]
    public void Starting_a_knitting_quest_leads_to_the_needles_and_is_reported_once()
    {
        StartAt(12);
        Outfitter.Give("scarf_opinions");
        Controller.StartQuestOnClick(Named("opinions").guid);
        AwaitScreen(SceneName.Knitting);
        // Counts just the entries equal to this name, so other events in the list do no harm, but
        // a second report of the same one does.
        Assert.Single(Stage.AwaitSave().importantData.analytics.dynamicFTUEEvents, "tap_go_quest_opinions");
    }

    [Fact]
    public void Who_has_done_all_is_not_promised_more_further_up_the_road()
    {
        const string promise = "There is more to do";
        StartAt(7);
        Quester.Reach(7);
        Assert.Contains(promise, Note());
        StartAt(21);
        FinishRoad();
        Assert.DoesNotContain(promise, Note());

        // Throws when there is no active note; otherwise the check that the promise is absent
        // would also pass with no note at all.
        static string Note() => OpenTab().noQuestsObj is { Active: true } note
            ? note.GetBelow<TextProxy>()!.text : throw new InvalidOperationException("there is no note");
    }

    [Fact]
    public void The_last_multicolour_chip_pays_over_its_cell()
    {
        StartGame("2");
        AwaitTurn();
        var knack = Named("multicolour_knack");
        // One chip short, so that destroying the bomb placed below completes the quest in the
        // middle of a level.
        Advance(knack, knack.targetProgress - 1);
        int coins = Owned("coins"), gift = GiftOf(knack);

        var slot = Slot.allIndexed.Last(static slot => slot?.chip != null)!;
        Core.Get<FieldAssistant>()!.AddPowerup(slot.coord, ChipType.MultiColorBomb, ChipColor.Red, notify: false);
        Play(1);
        Core.Get<SessionAssistant>()!.EventCounter();
        slot.chip!.DestroyChip();
        StepUntil(static () => Nodes.First<CurrencyBubble>() != null, seconds: 5);
        var bubble = Nodes.First<CurrencyBubble>()!;
        Assert.Equal((gift, coins + gift), (bubble.amount, Owned("coins")));
        // The bubble must rise within 50 units of the destroyed chip's cell.
        Assert.True(Vector2.Distance(PlaceOfCell(slot.coord), ScreenAreaOf(bubble.Node).Center) < 50);
    }

    [Fact]
    public void Coins_that_rise_as_the_menu_opens_stay_below_it()
    {
        var stage = StartGame("2");
        AwaitTurn();
        CurrencyBubble.CurrencyBubbling(Vector2.Zero, PriceType.Coins, 50);
        Play(0.1);
        Tap("Menu");
        Play(1);
        var bubble = Nodes.First<CurrencyBubble>()!;
        // Worked out while the bubble still exists, because the second picture is taken after it
        // is destroyed and must read the same pixel.
        var place = Screen.ToWindow(ScreenAreaOf(bubble.icon.Node).Center);
        var seen = Look();
        bubble.Node.Destroy();
        // If removing the coin leaves the pixel unchanged, the menu was covering it; a coin drawn
        // on top would have given another colour.
        Assert.Equal(Look(), seen);

        SKColor Look()
        {
            using var picture = stage.Take();
            using var pixels = SKBitmap.FromImage(picture);
            return pixels.GetPixel((int)place.X, (int)place.Y);
        }
    }

    [Fact]
    public void The_note_waits_for_popups_counts_up_and_goes()
    {
        StartAt(21);
        var popups = Core.Get<UIManager>()!;
        var note = Helpers.CreateInstance<QuestProgressUpdate>(Footprint.QuestProgressUpdateUI)!;
        _ = note.Setup(Named("long_nap"), currentProgress: 120, previousProgress: 80);
        popups.BlockPopups();
        // Shown while popups are blocked, the note has to wait and appear by itself after
        // UnblockPopups. From then on it shows 80 at 1.8 seconds, 120 at 3.05, and has gone by
        // 4.05.
        note.TryShow();
        Play(1);
        Assert.False(popups.IsShowingPopup);

        popups.UnblockPopups();
        Play(1.8);
        Assert.Equal($"80/{Named("long_nap").targetProgress}", note._progressBar.Text.text);
        Play(1.25);
        Assert.Equal($"120/{Named("long_nap").targetProgress}", note._progressBar.Text.text);
        Play(1);
        Assert.False(note.IsAlive() || popups.IsShowingPopup);
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void The_note_points_to_the_quests_tab(string language)
    {
        StartAt(21);
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
        var note = Helpers.CreateInstance<QuestProgressUpdate>(Footprint.QuestProgressUpdateUI)!;
        Play(0.1);
        var paper = note._btn.Node;
        // A point on the lower edge of the paper, 592/720 or about 82 percent of its width from
        // the left. On screen it must fall between the sides of the quests tab in both languages.
        var tail = paper.Rect!.Local.Min + new Vector2(paper.Rect.Width * 592 / 720, 0);
        var tab = ScreenAreaOf(Nodes.Named("Tab quests")!);
        Assert.InRange(Camera.Showing(paper)!.WorldToScreen(paper.FromLocal(tail)).X, tab.Min.X, tab.Max.X);
    }

    /// <summary>
    /// The press starts 0.1 or 0.5 seconds after the note can first be tapped and is held for 0.3
    /// seconds. The early one was aimed at the map beneath and must be ignored even though it ends
    /// on the note.
    /// </summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.5, true)]
    public void Who_presses_the_map_as_a_quests_note_appears_does_not_follow_it(double moment, bool follows)
    {
        StartAt(21);
        var note = Helpers.CreateInstance<QuestProgressUpdate>(Footprint.QuestProgressUpdateUI)!;
        _ = note.Setup(Named("long_nap"), currentProgress: 120, previousProgress: 80);
        bool isFollowed = false;
        note.OnProgressClick += () => isFollowed = true;
        note.TryShow();
        StepUntil(() => CanTap(note._btn.Node));
        Play(moment);
        var place = ScreenAreaOf(note._btn.Node).Center;
        Input.FeedPress(true, place);
        Play(0.3);
        Input.FeedPress(false, place);
        Play(0.1);
        Assert.Equal(follows, isFollowed);
    }
}
