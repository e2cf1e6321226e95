/*
 * Plays the rewards calendar in a running game and checks what the player, the save and the log
 * are left with. The constructor brings a new game to the map for each test; a gift of the test's
 * own is set next, then VisitCalendar puts the clock on a day of the calendar with the listed days
 * already claimed. Most tests then wait for the window, open boxes by tapping and compare
 * Logic.state, the inventory or a Diary. Time passes by MoveClock or by a restart on a later day.
 * The last two tests need no window and feed configuration and notice data directly.
 */
using Purlpaws.Analytic;
using Purlpaws.Native;
using Purlpaws.RewardsCalendar;
using Purlpaws.RewardsCalendar.Data;
using Purlpaws.RewardsCalendar.Models;
using Purlpaws.RewardsCalendar.Views;

namespace Purlpaws.Tests.Events;

public sealed class RewardsCalendarTests : GameTest
{
    /// <summary>
    /// Kept for the tests that restart the game on a later day.
    /// </summary>
    readonly Stage stage;

    public RewardsCalendarTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    /// <summary>
    /// Asked of Core on each use rather than stored, so that lines after a restart do not go on
    /// with an instance from before it. The properties below work the same way.
    /// </summary>
    static RewardsCalendarLogic Logic => Core.Get<RewardsCalendarLogic>()!;
    /// <summary>
    /// Null while no window is on the screen, which is how the tests wait for it to open or close.
    /// </summary>
    static RewardsCalendarView? Window => Nodes.First<RewardsCalendarView>();
    static RewardsCalendarRewardPopup? Gift => Nodes.First<RewardsCalendarRewardPopup>();
    static Inventory Belongings => Core.Get<Inventory>()!;

    /// <summary>
    /// Writes down taken and missed days in the order they are reported, so one list comparison
    /// checks number, order and kind at once.
    /// </summary>
    sealed class Diary : List<string>, IRewardsCalendarLogger
    {
        /// <summary>
        /// The controller passes on to this list what happens in Logic. A diary hears only what
        /// comes after it is made, so the moment a test creates it decides which events can appear
        /// in it.
        /// </summary>
        public Diary() => _ = new RewardsCalendarAnalyticsController(this, Logic);

        /// <summary>
        /// Left empty so that the expected lists need to name only boxes that were taken or missed.
        /// </summary>
        public void LogCalendarReward(string calendarId, int rewardId, int totalRewards) { }
        public void LogRewardCollected(string calendarId, int rewardId) => Add($"took {rewardId}");
        public void LogRewardMissed(string calendarId, int rewardId) => Add($"missed {rewardId}");
    }

    /// <summary>
    /// Waits for the window to exist and then one second more, because a tap soon after it appears
    /// is ignored, as the first test shows.
    /// </summary>
    static void AwaitWindow()
    {
        StepUntil(static () => Window != null, 5);
        Play(1);
    }

    /// <summary>A gift of the test's own in the running calendar.</summary>
    static void SetGift(int day, string item, int amount = 1) =>
        Core.Get<IRewardsCalendarConfigProvider>()!.Config!.GetActiveCalendar(UnbiasedTime.Now)!
            .GetRewardForDay(day)!.reward = new() { rewardGuid = Dresser.Kind(item).guid, amount = amount };

    /// <summary>Opens a box like an impatient player.</summary>
    static void OpenBox()
    {
        // The point is taken once, before the first tap, because later taps go to the same place
        // when the popup covers the button or the window has closed.
        var claim = ScreenAreaOf(Window!.Part<KitButton>("Claim").Node).Center;
        TapAt(claim);
        // The second tap at once must not claim another box; tests that count boxes or coins rely
        // on one call opening just one.
        TapAt(claim);
        StepUntil(static () => Gift != null, 3);
        // Taps through the popup until it is gone. Gift is looked up again after the tap, since
        // that very tap may have closed it.
        StepUntil(() =>
        {
            if (Gift != null) TapAt(claim);
            return Gift == null;
        }, 30);
        Play(0.5);
    }

    /// <summary>
    /// Both cases tap at the height of the Claim button: true on the button itself, false near the
    /// left edge of the screen. The first must not open a box and the second must not close the
    /// window.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_click_that_was_meant_for_the_map_opens_no_box_and_leaves_the_calendar_open(bool isOnBox)
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        // Measured in a window that has come to rest, since the one that is tapped later has only
        // just appeared.
        var claim = ScreenAreaOf(Window!.Part<KitButton>("Claim").Node).Center;
        PressBack();
        StepUntil(static () => Window == null);
        // The task is not awaited because the test itself has to step the frames that let it go
        // on.
        Logic.ShowRewardsCalendar(updateState: false, withInfographic: false).Forget();
        StepUntil(static () => Window != null);
        // A quarter of a second stands for a finger that was already on its way to the map when
        // the window came up.
        Play(0.25);
        TapAt(isOnBox ? claim : new Vector2(30, claim.Y));
        Play(1);
        Assert.NotNull(Window);
        Assert.True(Logic.state!.canClaimReward);
    }

    [Fact]
    public void A_new_calendar_explains_itself_and_opens_once_a_day()
    {
        int today = UnbiasedTime.Now.Day;
        // Fills today's box and the two before it, the only ones a first visit can still open: 3
        // boxes of 10 coins make the 30 checked below. The clock's day must be at least 3, or
        // there is no reward to replace.
        for (int day = today - 2; day <= today; day++) SetGift(day, "coins", 10);
        Visitor.VisitCalendar(today);
        AwaitWindow();
        int coins = Belongings.CoinsItem.quantity;
        // Closes the explanation, which a first visit shows over the window and which would
        // otherwise catch the taps meant for the boxes.
        Tap("Go");
        Play(1);
        for (int box = 0; box < 3; box++) OpenBox();
        Assert.Equal(coins + 30, Belongings.CoinsItem.quantity);
        Assert.False(Logic.state!.canClaimReward);
        PressBack();
        MapVisit.PassNews();

        stage.Restart(after: TimeSpan.FromDays(1));
        AwaitWindow();
        // On the second day the window has opened by itself again, but without the explanation.
        Assert.Null(Nodes.First<RewardsCalendarViewInfo>());
        Assert.Equal(today + 1, Logic.state!.minVisibleDay);
        Play(1);
        PressBack();
        MapVisit.PassNews();
        // Coming back to the map on the same day must not open the window again, although a box
        // still waits; only the Calendar button does.
        MapVisit.EnterMap();
        Play(2);
        Assert.Null(Window);
        Tap("Calendar");
        AwaitWindow();
    }

    [Fact]
    public void Two_days_can_be_made_up_and_an_older_one_is_missed_once()
    {
        // Made before the visit, so that the report of the missed day cannot slip by before anyone
        // listens.
        var diary = new Diary();
        Visitor.VisitCalendar(day: 7, 1, 2, 3);
        AwaitWindow();
        // On day 7 with 1 to 3 claimed, the days 4 to 7 are open. Two days back reaches 5, so 4 is
        // lost and three boxes remain.
        for (int box = 0; box < 3; box++) OpenBox();

        // Day 4 stands first and only once, though three claims followed it.
        Assert.Equal(["missed 4", "took 5", "took 6", "took 7"], diary);
        Assert.False(Logic.state!.canClaimReward);
    }

    [Fact]
    public void The_last_box_waits_two_more_days_as_well_and_none_is_promised_after_it()
    {
        Visitor.VisitCalendar(day: 14, 13);
        // The calendar has no box after day 14, so there is no next one to announce, even while
        // today's is still closed.
        Assert.Null(Logic.GetNotices(UnbiasedTime.Now, "")!.NewReward.FireTime);
        // The clock now stands on day 16, and 16 - 2 = 14 is the last moment at which this box can
        // still be made up.
        MoveClock(TimeSpan.FromDays(2));
        Play(1);
        Logic.Refresh();
        Assert.Equal((14, true), (Logic.state!.minVisibleDay, Logic.state.canClaimReward));
    }

    [Fact]
    public void A_damaged_day_in_the_save_keeps_nobody_from_playing()
    {
        Visitor.VisitCalendar(UnbiasedTime.Now.Day, 1);
        Progress().day = 1_000_000;
        // Forced so that the absurd day is in the save before the restart reads it.
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
        stage.Restart(after: TimeSpan.FromDays(1));
        // After a restart the logic and its model arrive only after some frames, so each link may
        // still be null here.
        StepUntil(static () => Core.GetOrDefault<RewardsCalendarLogic>()?.state?.model != null);
        // One more than the number of rewards is allowed, because that is where the next day
        // stands once all boxes are behind the player.
        Assert.InRange(Progress().rewardDay, 1, Logic.state!.model!.rewards.Count + 1);

        // Reads the save anew on each call, since the restart replaces it. Single also demands
        // that there is progress for exactly one calendar.
        static RewardsCalendarProgress Progress() =>
            Stage.AwaitSave().questProgressData.rewardsCalendarData.calendarsProgress.Values.Single();
    }

    [Fact]
    public void The_next_box_opens_at_midnight_also_after_a_sleep()
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        OpenBox();
        Assert.False(Window!.Part<KitButton>("Claim").Node.Active);
        // Moves the clock by just what is left of the day: at 15:00 that would be nine hours.
        MoveClock(UnbiasedTime.Now.Date.AddDays(1) - UnbiasedTime.Now);
        // Nothing calls Logic here, so the open window has to notice the new date by itself.
        Play(2.5);
        Assert.True(Window!.Part<KitButton>("Claim").Node.Active);
    }

    [Fact]
    public void Who_opens_the_box_early_in_the_morning_is_not_told_that_it_waits()
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        // Stops at 9:00 on the next day, an hour before new boxes are announced, so a notice for
        // this very day can still be planned.
        MoveClock(UnbiasedTime.Now.Date.AddHours(24 + 9) - UnbiasedTime.Now);
        Play(2.5);
        // Coming back to the game plans the notices again, now with boxes waiting.
        Device.TellFocus(true);
        var today = Device.Now.Date;
        Assert.Contains(today, DaysTold());
        // Day 4 can still be made up on day 5, so both boxes must be opened before nothing is left
        // to remind of.
        for (int box = 0; box < 2; box++) OpenBox();
        Assert.DoesNotContain(today, DaysTold());

        // Other notices may be planned as well, so those of the calendar are picked out by their
        // text.
        static IEnumerable<DateTime> DaysTold() => DesktopNotifications.Planned
            .Where(static one => one.Text == Logic.GetNotices(UnbiasedTime.Now, "")!.NewReward.Body)
            .Select(static one => one.FireTime.Date);
    }

    [Fact]
    public void A_calendar_that_ends_during_a_sleep_takes_its_ribbon_along()
    {
        Visitor.VisitCalendar(day: 4, 4);
        MapVisit.EnterMap();
        Assert.NotNull(Nodes.First<CalendarRibbonView>());
        // Goes exactly to the end time, which must already count as over. The ribbon has to leave
        // without any call into Logic.
        MoveClock(Logic.state!.model!.EndTime - UnbiasedTime.Now);
        Play(2.5);
        Assert.Null(Nodes.First<CalendarRibbonView>());
    }

    [Fact]
    public void A_box_opened_after_a_wrong_date_is_ticked_in_its_own_place()
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        // A visit five days ahead told of days that have yet to come.
        var saved = Stage.AwaitSave().questProgressData.rewardsCalendarData;
        saved.GetCalendarProgress(Logic.state!.model!.id)!.rewardDay = 7;
        OpenBox();
        // 3 comes from the visit and 4 from the box just opened; the saved 7 must not decide which
        // day is ticked.
        Assert.Equal([3, 4], Logic.state!.claimedDays.Order());
    }

    [Fact]
    public void Boxes_opened_while_the_date_was_ahead_cost_none_of_those_before_them()
    {
        Visitor.VisitCalendar(day: 4, 1, 2, 3, 9, 10);
        AwaitWindow();
        OpenBox();
        // The box goes to day 4 although 9 and 10 are ticked already, so the highest claimed day
        // does not count as the player's position.
        Assert.Equal([1, 2, 3, 4, 9, 10], Logic.state!.claimedDays.Order());
        Assert.False(Logic.state.canClaimReward);

        // Day 4 becomes day 10. Of the days 8 to 10 that can still be opened, 9 and 10 are taken,
        // so a single box is left and 5 to 7 are lost.
        MoveClock(TimeSpan.FromDays(6));
        // The time is read once a frame.
        GameLoop.Step();
        Logic.Refresh();
        OpenBox();
        Assert.Equal([1, 2, 3, 4, 8, 9, 10], Logic.state.claimedDays.Order());
        Assert.False(Logic.state.canClaimReward);
        MoveClock(TimeSpan.FromDays(1));
        GameLoop.Step();
        Logic.Refresh();
        // On day 11 the two days before it are taken, so the first box that shows is today's.
        Assert.Equal((11, true), (Logic.state.minVisibleDay, Logic.state.canClaimReward));
    }

    [Fact]
    public void Who_is_not_far_enough_for_the_calendar_hears_nothing_of_it()
    {
        // The new game of the constructor has not reached the calendar's level yet; the visit
        // below brings the player there.
        Assert.Null(Logic.GetNotices(UnbiasedTime.Now, ""));
        Visitor.VisitCalendar(day: 4, 3);
        Assert.NotNull(Logic.GetNotices(UnbiasedTime.Now, ""));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_garment_that_is_owned_already_gives_way_to_coins(bool isOwned)
    {
        var garment = Dresser.Kind("neck_sunday_best");
        SetGift(10, garment.name);
        // Given before the amounts are noted, so that only what the box brings is counted as
        // gained.
        if (isOwned) Belongings.IncCount(Belongings.GetOrCreateInventoryItemByGUID(garment.guid), 1);
        Visitor.VisitCalendar(day: 10, 9);
        AwaitWindow();
        var (coins, power) = (Belongings.CoinsItem.quantity, Belongings.FashionPowerAmount);
        OpenBox();

        var gained = (Belongings.CoinsItem.quantity - coins, Belongings.FashionPowerAmount - power);
        int instead = Logic.state!.model!.alternativeReward.amount;
        // The two gains exclude each other: either coins and no fashion power, or the garment's
        // power and no coins.
        Assert.Equal(isOwned ? (instead, 0) : (0, garment.FashionPower), gained);
        Assert.Equal(isOwned, Logic.state!.alternativeRewardDays!.Contains(10));
    }

    [Fact]
    public void The_fashion_power_of_a_gift_flies_to_a_counter_that_is_seen()
    {
        SetGift(10, "neck_sunday_best");
        Visitor.VisitCalendar(day: 10, 9);
        AwaitWindow();
        Tap("Claim");
        StepUntil(static () => Nodes.Named("fx-moves-fly") != null, 20);
        // Checked at the moment the power begins to fly: a point that can be tapped has nothing
        // lying over it, so the counter there is visible.
        Assert.True(CanTap(CoinView.Current!.FashionPowerIconPos));
    }

    [Fact]
    public void The_pet_on_the_map_wears_a_gift_at_once()
    {
        SetGift(10, "neck_sunday_best");
        Visitor.VisitCalendar(day: 10, 9);
        AwaitWindow();
        var naked = Nodes.First<PlayerAvatar>()!.art.Sprite;
        OpenBox();
        // Compares the sprite objects themselves. The avatar must have a new one as soon as the
        // popup is gone, without the map being entered again.
        Assert.NotSame(naked, Nodes.First<PlayerAvatar>()!.art.Sprite);
    }

    [Fact]
    public void A_gift_to_wear_leaves_its_place_as_large_as_it_lay_there()
    {
        SetGift(4, "accessory_daisy");
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        Logic.OnRewardCollectClick().Forget();
        StepUntil(static () => Gift != null, 3);
        // Lets the gift come to rest in the popup, since its height is the measure for what
        // follows.
        Play(3);
        float lain = Gift!.Node.FindBelow("Gift")!.GetBelow<Image>()!.Bounds.Height;
        StepUntil(static () => Nodes.First<UiDressingCatSequenceController>() != null);
        // Several item views may lie below the popup, so the tallest one is compared. A tenth more
        // or less is allowed: 200 high in its place may be 180 to 220 when taken.
        float taken = Gift.Node.GetAllBelow<ItemView>()
            .Max(static view => view.Node.GetBelow<SpriteRenderer>()!.Bounds.Height);
        Assert.InRange(taken / lain, 0.9f, 1.1f);
    }

    [Fact]
    public void A_hat_to_knit_goes_to_the_wardrobe_and_the_pet_keeps_its_own()
    {
        SetGift(13, "hat_do_not_open");
        Visitor.VisitCalendar(day: 13, 12);
        AwaitWindow();
        var worn = Outfitter.Give(Outfitter.Hat);
        Core.Get<Character>()!.DressItem(worn);
        // Noted while the pet wears its own hat, so any change would show that the gift was put on
        // or counted as worn.
        int power = Belongings.FashionPowerAmount;
        OpenBox();

        Assert.Equal([worn.referenceGUID], Belongings.GetEquippedItems(CharacterSlotType.Head));
        Assert.Equal(power, Belongings.FashionPowerAmount);
        Assert.NotNull(Belongings.GetInventoryItemByBaseGUID(Dresser.Kind("hat_do_not_open").guid));
    }

    [Fact]
    public void A_hat_to_knit_never_hangs_on_an_empty_screen()
    {
        SetGift(13, "hat_do_not_open");
        Visitor.VisitCalendar(day: 13, 12);
        AwaitWindow();
        Tap("Claim");
        StepUntil(static () => Gift != null, 3);
        // Ends when the popup goes or its stage starts to fade, whichever comes first. Finding no
        // popup then shows that it never stood there with a fading stage.
        StepUntil(static () => Gift is not { } gift || gift.Part<CanvasGroup>("Stage").Alpha < 1, 15);
        Assert.Null(Gift);
    }

    [Fact]
    public void The_last_gift_closes_the_window_and_takes_the_ribbon_away()
    {
        Visitor.VisitCalendar(day: 14, 13);
        AwaitWindow();
        OpenBox();
        Play(1);

        Assert.Null(Window);
        Assert.Null(Nodes.First<CalendarRibbonView>());
        // The menu button must be back as well, since no further tap of the player closes the
        // window.
        Assert.True(Core.Get<OrvantaController>()!.IsMenuButtonVisible);
        MapVisit.PassNews();
    }

    [Fact]
    public void A_gift_whose_popup_is_missing_is_paid_and_counted()
    {
        SetGift(4, "coins", 30);
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        // The popup cannot be loaded from this reference, so the claim has to finish without its
        // animation.
        Logic.state!.model!.rewardPopupRef = "";
        ExpectError("Error loading reward popup");
        // Already includes the gift of 30, so it is the total that both the inventory and the
        // counter on the screen must show.
        int coins = Belongings.CoinsItem.quantity + 30;
        Tap("Claim");
        Play(3);

        Assert.Equal(coins, Belongings.CoinsItem.quantity);
        Assert.Contains(CoinView.Current!.Node.GetAllBelow<TextProxy>(), label => label.text == Kit.Digits(coins));
    }

    [Fact]
    public void Play_leads_into_the_level_and_leaves_nothing_showing()
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        Tap(Window!.Part<KitButton>("Play"));
        AwaitScreen(SceneName.Game);
        Assert.False(Logic.IsShowingRewardsCalendar);
    }

    [Fact]
    public void While_the_pet_has_yet_to_fly_on_play_opens_the_map_without_the_window()
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        var worlds = Core.Get<WorldDB>()!;
        int last = worlds.GetEndLevel(worlds.dataList[0]);
        MapVisit.Reach(last + 1);
        // Puts the pet one level behind the player, on the last level of the first world, so that
        // it still has to fly to the next one.
        PlayerSave.Important.previousAvatarLevel = last;
        Tap(Window!.Part<KitButton>("Play"));
        // The test is on the map already, so waiting for that screen alone would end at once; the
        // change of scenes has to begin first.
        StepUntil(static () => Core.Get<SceneManager>()!.IsInTransition, 3);
        AwaitScreen(SceneName.Map);
        Assert.Null(Window);
        Assert.False(Logic.IsShowingRewardsCalendar);
    }

    [Fact]
    public void A_calendar_ends_although_the_next_one_is_beyond_the_player()
    {
        Visitor.VisitCalendar(day: 13, 12);
        AwaitWindow();
        // Made after the visit, so that it holds only what the end of the calendar brings.
        var diary = new Diary();
        // The next calendar is announced the moment this one ends but asks for level 500. The old
        // one must still be dropped and its unopened days 13 and 14 reported.
        var next = Logic.GetNearestCalendar()!;
        (next.announceDate, next.minLevel) = (Logic.state!.model!.endDate, 500);
        MoveClock(Logic.state.model!.EndTime - UnbiasedTime.Now);
        Play(1);
        Logic.AutoShowRewardsCalendar();

        Assert.Null(Logic.state.model);
        Assert.Equal(["missed 13", "missed 14"], diary);
    }

    [Fact]
    public void Days_beyond_the_last_gift_are_neither_offered_nor_missed()
    {
        Visitor.VisitCalendar(day: 13, 12);
        var diary = new Diary();
        // The end date counts seconds, so this adds ten days in which the calendar runs on without
        // gifts.
        Logic.state!.model!.endDate += 10 * 24 * 3600;
        // Day 17 allows boxes back to day 15, and those have no gift. Days 13 and 14 are too old
        // by then, so they are missed, and 15 to 17 are not mentioned.
        MoveClock(TimeSpan.FromDays(4));
        Play(1);
        Logic.AutoShowRewardsCalendar();

        Assert.False(Logic.state.canClaimReward);
        Assert.Equal(["missed 13", "missed 14"], diary);
    }

    [Theory, InlineData(4), InlineData(14)]
    public void The_window_stays_as_it_is_while_a_box_is_on_its_way(int day)
    {
        Visitor.VisitCalendar(day, day - 1);
        AwaitWindow();
        Tap("Claim");
        // Short enough that the claim has begun but its popup is not there yet.
        Play(0.1);
        // Like the timer, this brings the state up to date.
        Logic.AutoShowRewardsCalendar();
        StepUntil(static () => Gift != null, 3);
        // Even if the calendar ends meanwhile.
        MoveClock(Logic.state!.model!.EndTime - UnbiasedTime.Now);
        Play(1);

        var boxes = Window!.Node.GetAllBelow<RewardView>().Select(static box => box.ID);
        // The claimed box has left the window and all later ones stay: for day 4 these are 5 up to
        // RewardsView.Days.
        Assert.Equal(Enumerable.Range(day + 1, RewardsView.Days - day), boxes.Order());
    }

    [Fact]
    public void A_window_that_waits_for_a_popup_does_not_follow_the_player_into_a_level()
    {
        Visitor.VisitCalendar(day: 4, 4);
        Play(1);
        Core.Get<UIManager>()!.ShowPopup(Helpers.CreateInstance<BaseUI>(Footprint.DogsIntroPopup)!);
        Logic.ShowRewardsCalendar(updateState: true, withInfographic: false);
        // The request counts as showing while the popup holds the window back. Leaving for a level
        // must clear this too, or the calendar would seem open for good.
        Assert.True(Logic.IsShowingRewardsCalendar && Window == null);
        LevelsHelper.PlayCurrentLevel();
        AwaitScreen(SceneName.Game);
        Play(2);

        Assert.Null(Window);
        Assert.False(Logic.IsShowingRewardsCalendar);
    }

    [Fact]
    public void The_explanation_lies_over_the_window_however_late_that_comes()
    {
        Visitor.VisitCalendar(day: 5, 4);
        AwaitWindow();
        PressBack();
        MapVisit.PassNews();
        // Makes the calendar look as if it had never been shown or explained, so that both are due
        // again.
        var saved = Stage.AwaitSave().questProgressData.rewardsCalendarData;
        (saved.seenInfographic, saved.lastPresentationTime) = (false, default);
        var other = Helpers.CreateInstance<BaseUI>(Footprint.DogsIntroPopup)!;
        Core.Get<UIManager>()!.ShowPopup(other);
        Logic.AutoShowRewardsCalendar();
        Play(1);
        other.HideAndDestroy();
        AwaitWindow();

        // Go can be tapped only if the explanation lies on top, and Claim only once it has gone.
        Tap("Go");
        Play(1);
        Tap("Claim");
    }

    [Fact]
    public void The_calendar_and_the_daily_gift_greet_the_player_in_turn()
    {
        Visitor.VisitCalendar(UnbiasedTime.Now.Day);
        var saved = Stage.AwaitSave();
        saved.questProgressData.FTUECompleted = true;
        // With the last daily gift taken now, the restart a day later makes both it and the
        // calendar due at once.
        saved.importantData.dailyRewardLastTime = UnbiasedTime.Now;
        stage.Restart(after: TimeSpan.FromDays(1));
        AwaitScreen(SceneName.Map);

        var (popups, seen) = (Core.Get<UIManager>()!, new HashSet<Type>());
        // Watches 30 seconds in steps of a tenth, and presses back at most once a second, so that
        // each window stands long enough to be seen overlapping another.
        for (int step = 1; step <= 300; step++)
        {
            Play(0.1);
            BaseUI? front = popups.ActivePopup ?? Window;
            if (front == null) continue;
            Assert.False(popups.IsShowingPopup && Logic.IsShowingRewardsCalendar, $"{front} lies over the calendar");
            seen.Add(front.GetType());
            if (step % 10 == 0) PressBack();
        }
        // Other popups may turn up too; only these two must have been among them.
        Assert.Superset(new HashSet<Type> { typeof(RewardsCalendarView), typeof(DailyRewardUI) }, seen);
        MapVisit.PassNews();
    }

    [Fact]
    public void A_calendar_whose_progress_could_not_be_saved_pays_nothing()
    {
        Visitor.VisitCalendar(day: 4, 4);
        // Without an id no progress can be found for the calendar, so the claim must stop before
        // it pays, or the same box could be paid again and again.
        Logic.state!.model!.id = null;
        ExpectError("No active calendars found");
        int coins = Belongings.CoinsItem.quantity;
        Logic.OnRewardCollectClick();

        Assert.Equal(coins, Belongings.CoinsItem.quantity);
    }

    [Fact]
    public void Holes_and_absurd_dates_in_the_document_spoil_nothing_else()
    {
        // Dates count seconds, and 1,800,000,000,000 of them are some 57,000 years, more than a
        // DateTime can hold. Reading them must not throw, nor may the null entries hide the
        // calendar that is running.
        var config = DotNetJsonParser.PolyDeserialize<RewardsCalendarConfig>("""
            { "calendars": [null, { "id": "far", "announceDate": 1800000000000, "startDate": 1800000000000 },
              { "id": "holes", "announceDate": -1800000000000, "endDate": 1800000000000,
                "rewards": [null, { "id": 2 }], "keyedLocalizedStrings": [null] }] }
            """)!;
        var now = UnbiasedTime.Now;
        var running = config.GetActiveCalendar(now)!;

        Assert.Same(running, config.GetCalendar("holes"));
        Assert.Equal((null, 2), (running.GetRewardForDay(1), running.GetRewardForDay(2)!.id));
        Assert.False(new RewardsCalendarNotificationData(null, running, now, "").isUpcoming);
        // The far calendar has no end date, yet it is still found as the next one and counts as
        // upcoming.
        Assert.True(new RewardsCalendarNotificationData(null, config.GetNearestCalendar(now), now, "").isUpcoming);
    }

    /// <summary>
    /// The expected text lists the notices for start, new day, expiry and end; an empty place means
    /// none. They come at 10:00, the expiry at 19:00, and an hour already reached moves a new-day
    /// notice on: at 09 it is 05-10 10, at 10 it is 05-11 10. On the 29th nothing but the end
    /// notice remains for 05-30.
    /// </summary>
    [Theory]
    [InlineData("04-20 12", "05-01 00", 0, "05-01 10, 05-02 10, 05-02 19, 05-30 10")]
    [InlineData("04-20 12", "05-01 16", 0, "05-02 10, 05-02 10, 05-02 19, 05-30 10")]
    [InlineData("05-10 09", "05-01 00", 0, ", 05-11 10, 05-12 19, 05-30 10")]
    [InlineData("05-10 09", "05-01 00", 1, ", 05-10 10, 05-11 19, 05-30 10")]
    [InlineData("05-10 10", "05-01 00", 1, ", 05-11 10, 05-11 19, 05-30 10")]
    [InlineData("05-29 11", "05-01 00", 2, ", , 05-29 19, 05-30 10")]
    [InlineData("05-29 11", "05-01 00", 1, ", , , 05-30 10")]
    public void Notices_come_by_day_and_while_there_is_time(string now, string start, int waiting, string expected)
    {
        const string form = "MM-dd HH";
        var model = new RewardsCalendar.Models.RewardsCalendar
        {
            startDate = Round.Seconds(Read(start)),
            endDate = Round.Seconds(Read("05-31 00")),
            rewards = [.. Enumerable.Range(1, 30).Select(static day => new CalendarReward { id = day })],
        };
        // Turns the number of waiting boxes into the first unclaimed day: on the 10th, 0 waiting
        // gives 11, which is tomorrow, and 1 gives 10, which is today.
        int today = Read(now).Day, first = today + 1 - waiting;
        var state = new RewardsCalendarState(model, today, first, first, null, default, Read(now), null, null, false);

        var data = new RewardsCalendarNotificationData(state, model, Read(now), "");
        DateTime?[] times = [data.startFireTime, data.newDayFireTime, data.expiredFireTime, data.endFireTime];
        // A missing time turns into empty text but keeps its comma, so each notice stays in its
        // place.
        Assert.Equal(expected, string.Join(", ", times.Select(static time => time?.ToString(form, null))));

        static DateTime Read(string time) => DateTime.ParseExact($"2026-{time}", $"yyyy-{form}", null);
    }
}
