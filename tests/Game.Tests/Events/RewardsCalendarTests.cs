/*
 * Plays the rewards calendar on the map of a running game, from the window that opens by itself to
 * the gifts, the missed days and the notices. The constructor brings the game to the map. A test
 * then visits a calendar at a chosen day, with the days already taken, and waits for the window.
 * It opens boxes or moves the clock, and compares the state in Logic with the inventory and the
 * diary of logged events.
 */
using Purlpaws.Analytic;
using Purlpaws.RewardsCalendar;
using Purlpaws.RewardsCalendar.Data;
using Purlpaws.RewardsCalendar.Models;
using Purlpaws.RewardsCalendar.Views;

namespace Purlpaws.Tests.Events;

public sealed class RewardsCalendarTests : GameTest
{
    readonly Stage stage;

    public RewardsCalendarTests()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    static RewardsCalendarLogic Logic => Core.Get<RewardsCalendarLogic>()!;
    static RewardsCalendarView? Window => Nodes.First<RewardsCalendarView>();
    static RewardsCalendarRewardPopup? Gift => Nodes.First<RewardsCalendarRewardPopup>();
    static Inventory Belongings => Core.Get<Inventory>()!;

    sealed class Diary : List<string>, IRewardsCalendarLogger
    {
        /// <summary>
        /// Creating the controller ties this list to Logic, so the diary knows only what happens
        /// from then on. A test that wants to see a day missed has to make it beforehand.
        /// </summary>
        public Diary() => _ = new RewardsCalendarAnalyticsController(this, Logic);

        /// <summary>
        /// Left empty so that the diary holds nothing but days taken and days missed.
        /// </summary>
        public void LogCalendarReward(string calendarId, int rewardId, int totalRewards) { }
        public void LogRewardCollected(string calendarId, int rewardId) => Add($"took {rewardId}");
        public void LogRewardMissed(string calendarId, int rewardId) => Add($"missed {rewardId}");
    }

    static void AwaitWindow()
    {
        StepUntil(static () => Window != null, 5);
        // The window exists before it is ready for taps, so it gets another second.
        Play(1);
    }

    /// <summary>With an impatient hand.</summary>
    static void OpenBox()
    {
        // The place is looked up once, while the window is there, and serves for the popup as
        // well. The second tap falls on a claim under way and must not take another box.
        var claim = ScreenAreaOf(Window!.Part<KitButton>("Claim").Node).Center;
        TapAt(claim);
        TapAt(claim);
        StepUntil(static () => Gift != null, 3);
        // Runs after each step and goes on tapping until the popup is gone, since one tap may not
        // be enough to close it.
        StepUntil(() =>
        {
            if (Gift != null) TapAt(claim);
            return Gift == null;
        }, 30);
        Play(0.5);
    }

    [Fact]
    public void A_new_calendar_explains_itself_and_opens_once_a_day()
    {
        Visitor.VisitCalendar(UnbiasedTime.Now.Day);
        AwaitWindow();
        int coins = Belongings.CoinsItem.quantity;
        Tap("Go");
        Play(1);
        // Today's box and those of the two days before, which can still be made up.
        for (int box = 0; box < 3; box++) OpenBox();
        Assert.Equal(coins + 30, Belongings.CoinsItem.quantity);
        Assert.False(Logic.state!.canClaimReward);
        PressBack();
        MapVisit.PassNews();

        stage.Restart(after: TimeSpan.FromDays(1));
        AwaitWindow();
        // The explanation belongs to the first visit and must not come back the next day.
        Assert.Null(Nodes.First<RewardsCalendarViewInfo>());
        Assert.Equal(5, Logic.state!.minVisibleDay);
        PressBack();
        MapVisit.PassNews();
        // On a second entry on the same day the window stays away, but the button still opens it.
        MapVisit.EnterMap();
        Play(2);
        Assert.Null(Window);
        Tap("Calendar");
        AwaitWindow();
    }

    [Fact]
    public void Two_days_can_be_made_up_and_an_older_one_is_missed_once()
    {
        // Made before the visit, because the miss of day 4 is logged ahead of the claims.
        var diary = new Diary();
        // Today is day 7, and days 1 to 3 are taken. Days 5 and 6 can be made up, which gives
        // three boxes with today's, while day 4 is too old and counts as missed.
        Visitor.VisitCalendar(day: 7, 1, 2, 3);
        AwaitWindow();
        for (int box = 0; box < 3; box++) OpenBox();

        Assert.Equal(["missed 4", "took 5", "took 6", "took 7"], diary);
        Assert.False(Logic.state!.canClaimReward);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_garment_that_is_owned_already_gives_way_to_coins(bool isOwned)
    {
        string garment = Tables.DerivedGuid("item/neck_sunday_best");
        if (isOwned) Belongings.IncCount(Belongings.GetOrCreateInventoryItemByGUID(garment), 1);
        // Day 9 is taken, so the one box left to open is that of day 10, the garment.
        Visitor.VisitCalendar(day: 10, 9);
        AwaitWindow();
        var (coins, power) = (Belongings.CoinsItem.quantity, Belongings.FashionPowerAmount);
        OpenBox();

        // An owned garment brings 80 coins and no fashion power; a new one brings 5 fashion power
        // and no coins.
        Assert.Equal(isOwned ? (80, 0) : (0, 5), (Belongings.CoinsItem.quantity - coins, Belongings.FashionPowerAmount - power));
        Assert.Equal(isOwned, Logic.state!.alternativeRewardDays!.Contains(10));
    }

    [Fact]
    public void The_last_gift_closes_the_window_and_takes_the_ribbon_away()
    {
        // Day 14 has the last gift, and day 13 is taken, so a single box ends the calendar.
        Visitor.VisitCalendar(day: 14, 13);
        AwaitWindow();
        OpenBox();
        Play(1);

        Assert.Null(Window);
        Assert.Null(Nodes.First<CalendarRibbonView>());
        MapVisit.PassNews();
    }

    [Fact]
    public void A_gift_whose_popup_is_missing_is_paid_and_counted()
    {
        Visitor.VisitCalendar(day: 4, 3);
        AwaitWindow();
        Logic.state!.model!.rewardPopupRef = "";
        ExpectError("Error loading reward popup");
        int coins = Belongings.CoinsItem.quantity + 30;
        Tap("Claim");
        Play(3);

        Assert.Equal(coins, Belongings.CoinsItem.quantity);
        // The counter on the screen has to show the new sum too, although no popup was there to
        // hand the coins over.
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
    public void A_calendar_ends_although_the_next_one_is_beyond_the_player()
    {
        Visitor.VisitCalendar(day: 13, 12);
        AwaitWindow();
        // Made after the visit, so days missed before day 13 are not in it.
        var diary = new Diary();
        // The next calendar is announced the moment this one ends, but asks for level 500. The old
        // one must be cleared away even though nothing can follow it.
        var next = Logic.GetNearestCalendar()!;
        (next.announceDate, next.minLevel) = (Logic.state!.model!.endDate, 500);
        MoveClock(TimeSpan.FromDays(2));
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
        // The date is in seconds, so this adds ten days in which there are no gifts. Four days on
        // from day 13 it is day 17: days 13 and 14 are missed, and 15 to 17 leave no trace.
        Logic.state!.model!.endDate += 10 * 24 * 3600;
        MoveClock(TimeSpan.FromDays(4));
        Play(1);
        Logic.AutoShowRewardsCalendar();

        Assert.False(Logic.state.canClaimReward);
        Assert.Equal(["missed 13", "missed 14"], diary);
    }

    /// <summary>
    /// Each row has the present time, the start, the number of boxes waiting, and the four notices
    /// in the order start, new day, expiry, end. A start at 16 is too late for the notice at 10
    /// that day, so it moves to the 2nd. An empty place means no notice.
    /// </summary>
    [Theory]
    [InlineData("04-20 12", "05-01 00", 0, "05-01 10, 05-02 10, 05-02 19, 05-30 10")]
    [InlineData("04-20 12", "05-01 16", 0, "05-02 10, 05-02 10, 05-02 19, 05-30 10")]
    [InlineData("05-10 09", "05-01 00", 0, ", 05-10 10, 05-12 19, 05-30 10")]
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
        // With nothing waiting the first open day is tomorrow; with two boxes waiting on the 29th
        // it is the 28th.
        int today = Read(now).Day, first = today + 1 - waiting;
        var state = new RewardsCalendarState(model, today, first, first, null, default, Read(now), null, null, false);

        var data = new RewardsCalendarNotificationData(state, model, Read(now), "");
        DateTime?[] times = [data.startFireTime, data.newDayFireTime, data.expiredFireTime, data.endFireTime];
        // A missing time becomes an empty text, so a row may begin with a comma.
        Assert.Equal(expected, string.Join(", ", times.Select(static time => time?.ToString(form, null))));

        static DateTime Read(string time) => DateTime.ParseExact($"2026-{time}", $"yyyy-{form}", null);
    }
}
